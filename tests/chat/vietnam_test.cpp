#include "chat/vietnam.hpp"
#include <gtest/gtest.h>
#include <sstream>

namespace {
std::string typed(const std::string &keys) { // one by one, as they come from a keyboard
    cVietnam composer;
    std::string text;
    for (char key : keys)
        text = composer.type(text, std::string_view(&key, 1));
    return text;
}
} // namespace

TEST(Vietnam, TypesTelex) {
    std::istringstream cases( // keys and text
        "vieetj việt  tieengs tiếng  nguwowif người  thuwowngf thường  ddieeuf điều  nguyeenx nguyễn  "
        "quyeenf quyền  baans bấn  bans bán  hoas hóa  toans toán  quas quá  gias giá  gif gì  dd đ  ddd dd  "
        "ddi đi  did did  w ư  ww w  W W  uw ư  uww w  uow uơ  uwow ươ  aw ă  aww aw  awa â  awsw áư  ow ơ  "
        "oow ơ  owo ô  ew eư  aa â  aaa aa  Aa Â  AAa Aa  as á  ass as  asf à  asff af  aas ấ  aass âs  "
        "asa ấ  aasa áa  aws ắ  awss ăs  aase ấe  aases âes  aaas aa  ix ĩ  ixx ix  ixf ì  ixxs ix  a6 a6  "
        "z z  az az  baana bana  DDUWOWNGF ĐƯỜNG  Aaw Ă  "
        // A closed syllable has its tone on the last vowel; a w reaches the u of "uo" and "ua".
        "hoangf hoàng  toasn toán  toanss toans  huynhf huỳnh  hoaf hòa  hoaif hoài  dduowcj được  cuowcj cược  "
        "nguowif người  ruowuj rượu  dduocwj được  DDUOWCJ ĐƯỢC  thuowr thuở  quowns quớn  muaw mưa  chuaw chưa  "
        "cuawr cửa  cuarw cửa  muaww muaw  quawng quăng  muaan muân  hoawcj hoặc  "
        "giuwax giữa  giuawx giữa  huowu hươu  hoafn hoàn  khuaays khuấy  khuyur khuỷu  cuowif cười  chuoois chuối  "
        // A key taken back is a plain letter from then on, so that any word can be typed.
        "wwww. www.  classs class  difffs diffs");
    for (std::string keys, text; cases >> keys >> text;)
        EXPECT_EQ(typed(keys), text) << keys;
    EXPECT_EQ(typed("banf "), "bàn ");
    EXPECT_EQ(typed("vaan s"), "vân s");
    EXPECT_EQ(typed("vaan\ns"), "vân\ns");
    EXPECT_EQ(typed("bye, 2!"), "bye, 2!");
}

TEST(Vietnam, GoesByTheTextBeforeTheCaret) {
    cVietnam composer;
    EXPECT_EQ(composer.type("", "vieetj"), "việt");
    EXPECT_EQ(composer.type("việ", "cs"), "viếc");         // after a backspace
    EXPECT_EQ(composer.type("bá", "a"), "bấ");             // in another input
    EXPECT_EQ(composer.type("Xin chao", "f"), "Xin chào"); // pasted
    EXPECT_EQ(composer.type("😀 a", "s😀"), "😀 á😀");
    EXPECT_EQ(composer.type("", "s"), "s");
}
