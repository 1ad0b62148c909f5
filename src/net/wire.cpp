#include "net/wire.hpp"
#include <boost/nowide/utf/utf.hpp>

static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in memory");

String valid_utf8(std::string_view text) {
    namespace utf = boost::nowide::utf;
    String valid;
    const char *good = text.data(), *const end = good + text.size(); // good: not yet copied
    for (const char *at = good; at != end;) {
        const char *const letter = at;
        const utf::code_point code = utf::utf_traits<char>::decode(at, end);
        if (code == utf::illegal || code == utf::incomplete) {
            valid.append(good, letter).append("\uFFFD");
            good = at = letter + 1;
        }
    }
    return valid.append(good, end);
}
