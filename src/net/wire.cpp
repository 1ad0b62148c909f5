/*
 * Reads and writes strings as a 16-bit length and their bytes, and logs odd messages. Strings that
 * come in are repaired to valid UTF-8, and those that go out are cut between letters if they are
 * too long.
 */
#include "net/wire.hpp"
#include "engine/basics/log.hpp"
#include <bit>
#include <boost/nowide/utf/utf.hpp>
#include <set>

static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in memory");

static bool skip_letter(const char *&at, const char *end) {
    using namespace boost::nowide::utf;
    if (uint8_t(*at) < 0x80) {
        ++at;
        return true;
    }
    const code_point code = utf_traits<char>::decode(at, end);
    return code != illegal && code != incomplete;
}

static String valid_utf8(std::string_view text) {
    String valid;
    const char *good = text.data(), *const end = good + text.size(); // good: the rest that is not yet copied
    for (const char *at = good; at != end;)
        if (const char *const letter = at; !skip_letter(at, end)) {
            valid.append(good, letter).append("\uFFFD");
            // Only one byte is given up, and decoding starts again right behind it: 41 FF 42
            // becomes A, U+FFFD, B.
            good = at = letter + 1;
        }
    return valid.append(good, end);
}

void BodyReader::get(String &text) {
    const size_t size = number<uint16_t>();
    if (const char *bytes = take(size))
        text = valid_utf8({bytes, size});
}

void BodyWriter::put(const String &text) {
    size_t size = std::min<size_t>(text.size(), 32767);
    // If a two-byte letter fills bytes 32766 and 32767, the cut at 32767 would split it, so the
    // size goes back to 32766.
    while (size > 0 && size < text.size() && (text[size] & 0xC0) == 0x80) // not within a letter
        --size;
    number(int16_t(size));
    body.append(text, 0, size);
}

void log_odd_message(int id, const char *what) {
    constexpr size_t most = 500; // a server can make up any number of numbers
    static std::set<int> known;
    if (known.size() < most && known.insert(id).second)
        log_line("message {} of a server {}", id, what);
}
