/*
 * Pins down the wire format byte by byte and what reading makes of bodies that do not keep to it.
 * The structs here are made up for the tests: bytes_of() writes their fields in order and read()
 * fills them in the same order. Reading does not fail on a short or senseless body but leaves the
 * remaining fields at their defaults; received() also puts a line in the log.
 */
#include "engine/basics/log.hpp"
#include "net/wire.hpp"
#include <gtest/gtest.h>

using namespace std::string_literals;

namespace {

enum class Button { hidden, enabled, greyed };

struct Photo {
    String szPHOTO;
    Byte nBIG_PHOTO;
};
struct Numbers {
    Byte a;
    Short b;
    Long c;
    bool operator==(const Numbers &) const = default;
};
struct Everything {
    List<Photo> lPHOTO;
    ShortList<String> lORDER;
    Money stMONEY;
    ByteArray raw;
};
struct Family {
    List<Family> children;
};
struct Texts {
    String first, second;
    Byte last;
};

TEST(Wire, NumbersAreLittleEndianAndCutToTheirWidth) {
    // 300 is 0x12C and keeps 2C; 70000 is 0x11170 and keeps 70 11; 154321 is 0x25AD1 and fits.
    EXPECT_EQ(bytes_of(Numbers{300, 70000, 154321}), "\x2C\x70\x11\xD1\x5A\x02\x00"s);
    EXPECT_EQ(bytes_of(Numbers{-1, -2, -2}), "\xFF\xFE\xFF\xFE\xFF\xFF\xFF"s);
    // A Byte is read without a sign and a Short with one: FF is 255, but 40 9C, which is 40000,
    // becomes -25536.
    EXPECT_EQ(read<Numbers>("\xFF\x40\x9C\xFE\xFF\xFF\xFF"s), (Numbers{255, -25536, -2}));
}

TEST(Wire, NumbersActLikeInts) {
    Byte state;
    EXPECT_EQ(state, 0);
    state = Button::greyed;
    EXPECT_TRUE(state == Button::greyed && state != Button::hidden && state == 2 && state > 1);
    EXPECT_EQ(Button(state), Button::greyed);
    state -= 1;
    ++state;
    switch (state) {
    case 2: break;
    default: FAIL();
    }
    // A Byte and an int must also go together in a conditional expression.
    EXPECT_EQ(state ? state : 7, 2);
}

TEST(Wire, Texts) {
    EXPECT_EQ(bytes_of(Texts{"Xin chào", "", 1}), "\x09\0Xin ch\xC3\xA0o\0\0\x01"s);
    const auto back = read<Texts>("\x09\0Xin ch\xC3\xA0o\0\0\x01"s);
    EXPECT_EQ(back.first, "Xin chào");
    EXPECT_EQ(back.last, 1);
    // C3 begins a letter of two bytes, but the bracket cannot continue it, and FF is never valid
    // in UTF-8. Both are replaced, and the bracket stays.
    EXPECT_EQ(read<Texts>("\x04\0a\xC3(\xFF"s).first, "a\uFFFD(\uFFFD");

    std::string letters; // 20000 letters of two bytes: the text is cut between two of them
    for (int i = 0; i < 20000; ++i)
        letters += "à";
    const auto cut = read<Texts>(bytes_of(Texts{letters, "next"}));
    // A signed 16-bit length allows 32767 bytes, which would split a letter, so 16383 whole ones
    // are kept. The length written must match the cut, or the second text would be read from the
    // wrong place.
    EXPECT_EQ(cut.first, letters.substr(0, 32766));
    EXPECT_EQ(cut.second, "next");
}

TEST(Wire, TheLogTellsOnceOfABodyThatIsShorterOrLongerThanItsFields) {
    const std::string list = bytes_of(std::vector<Numbers>{{}, {}}), text = bytes_of(Texts{"secret", "", 1});
    const struct {
        int id; // made up
        std::string body;
        bool texts;
        const char *expected;
    } cases[] = {
        {900'001, text, true, ""},
        {900'001, text + "secret", true, "message 900001 of a server is longer than its fields\n"},
        {900'001, "", true, ""},
        {900'002, text.substr(0, 5), true, "message 900002 of a server is shorter than its fields\n"},
        {900'003, list, false, ""},
        {900'003, list.substr(0, 11), false, "message 900003 of a server is shorter than its fields\n"}}; // one of two
    // The cut list has 11 bytes: 4 for the count and 7 for one record. The empty body brings no
    // line, under an id that has already been reported.
    for (const auto &[id, body, texts, expected] : cases) {
        const LogCapture log;
        if (texts)
            received<Texts>(id, body);
        else
            received<std::vector<Numbers>>(id, body);
        EXPECT_EQ(log.text(), expected) << id;
    }
}

TEST(Wire, ListsRecordsAndMoney) {
    const Everything all{
        .lPHOTO = {{"a", 1}, {"", 2}}, .lORDER = {"x"}, .stMONEY = Money::of(300'000'005), .raw = {{7}, {8}}};
    // A List has a count of four bytes, a ShortList and a ByteArray one of two. Money is split at
    // a hundred million: 300,000,005 becomes 3 and 5.
    const auto bytes =
        "\x02\0\0\0\x01\0a\x01\0\0\x02"s + "\x01\0\x01\0x"s + "\x03\0\0\0\x05\0\0\0"s + "\x02\0\x07\x08"s;
    EXPECT_EQ(bytes_of(all), bytes);
    EXPECT_EQ(bytes_of(read<Everything>(bytes)), bytes);

    // The values lie on both sides of that split, below zero, and near the top, where the upper
    // part is 1,234,567,890 and still fits a Long.
    for (int64_t value : {0ll, 99'999'999ll, 100'000'000ll, -123'456'789'012ll, 123'456'789'012'345'678ll})
        EXPECT_EQ(read<Everything>(bytes_of(Everything{.stMONEY = Money::of(value)})).stMONEY.value(), value);
}

TEST(Wire, AMemberThatDoesNotFitEndsTheBody) {
    EXPECT_EQ(read<Numbers>(""), Numbers{});
    // The one byte left for b is not enough, so b and c both stay 0.
    EXPECT_EQ(read<Numbers>("\x01\x02"s), (Numbers{1, 0, 0}));
    const auto texts = read<Texts>("\x05\0ABC"s);
    EXPECT_EQ(texts.first + texts.second, "");
    EXPECT_EQ(texts.last, 0);
    EXPECT_EQ(read<Everything>("\xFF\xFF\xFF\x7F\x01\0a\x01\0\0\x02"s).lPHOTO.size(), 2u);
    // A count of -1 is an empty list and does not end the body: the next list is still read.
    EXPECT_EQ(read<Everything>("\xFF\xFF\xFF\xFF\x01\0\x01\0x"s).lORDER.size(), 1u);

    std::string deep; // a million generations
    for (int i = 0; i < 1'000'000; ++i)
        deep += "\x01\0\0\0"s;
    // Each level takes four bytes, so fewer than 50 may be left. Without a limit on depth, the
    // recursion would use up the stack.
    EXPECT_LT(bytes_of(read<Family>(deep)).size(), 200u);
}

} // namespace
