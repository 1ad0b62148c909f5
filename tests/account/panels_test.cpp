#include "account/people/forms.hpp"
#include "account/people/friend_rows.hpp"
#include "account/people/friends.hpp"
#include "account/people/game_records.hpp"
#include "account/people/profile.hpp"
#include "account/shop/iap_manager.hpp"
#include "account/shop/purchase_dialogs.hpp"
#include "account/shop/save_money.hpp"
#include "account/shop/shop.hpp"
#include "core/config.hpp"
#include "engine/device/options.hpp"
#include "engine/scene/layout.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_option.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "lobbyproto/messages_session.hpp"
#include "tests/lobby/lobby.hpp"
#include "ui/popup_manager.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

// What the panels make of messages that the stand-in servers never send, and what exactly they ask. The scripts
// tests/screens/account-*.drive play them with a server.
struct AccountPanels : GameLobby {
    template <class Message> void open(const Message &message) {
        tell(message);
        run(.3);
    }
    void press(const std::string &path) { // and whatever it has opened or closed is done
        tap("account/" + path);
        run(.3);
    }
    std::string words(const std::string &path) const { return text("account/" + path); }
    bool has(const std::string &path) const { return shown("account/" + path); }
    std::string sprite(const std::string &path) const { return Sprite(&at("account/" + path)).sprite(); }
};

TEST_F(AccountPanels, GoodsTellTheirBonusAndPrice) {
    EXPECT_EQ(bonus_text(1050), "Thưởng +10.5%");
    EXPECT_EQ(bonus_text(1005), "Thưởng +10%");
    EXPECT_EQ(price_text({.nDIAMONDTYPE = {1}, .nDIAMONDVALUE = Money::of(2'200'000)}), "22,000 VND");
    EXPECT_EQ(price_text({.nDIAMONDTYPE = {0}, .nDIAMONDVALUE = Money::of(40)}), "40 C");
    EXPECT_EQ(price_text({.nDIAMONDTYPE = {2}}), "");
}

TEST_F(AccountPanels, TheShopRecommendsItselfOnceADayAndListsOnlyWhileOpen) {
    const std::string row = "shop/frame/list/content/Item0";
    Config::setString(CONFIGIDX::REC_SHOP_RECOMMEND, "");
    tell(R_00_REF_GOODSLIST01{0, {{"early"}}});
    open(R_00_SHOW_SHOP{.nRECOMMEND = 1});
    EXPECT_FALSE(has(row));
    tell(R_00_REF_GOODSLIST01{int(__GOODSTYPE::SMS), {{"sms"}}});
    press(row + "/pay");
    EXPECT_FALSE(has("forms/question"));
    PANEL_Shop::Instance->OnClose();

    open(R_00_SHOW_SHOP{.nSILVER = Money::of(7), .nRECOMMEND = 1});
    EXPECT_FALSE(has("shop"));
    EXPECT_EQ(cGlobalInfos::_g_pacLobbyMyInfo->nSILVER.value(), 7);
    open(R_00_SHOW_SHOP{});
    EXPECT_TRUE(has("shop"));
    EXPECT_FALSE(has(row));
}

TEST_F(AccountPanels, TheAnswerToAPurchaseWithSilverBringsMoneyOrAWord) {
    PANEL_QuestionPurchase::Instance->ReturnBuyGoldFunc(true, "0|done");
    EXPECT_THAT(asked(), ElementsAre(100));
    PANEL_QuestionPurchase::Instance->ReturnBuyGoldFunc(true, "7|Not enough");
    run(.5);
    EXPECT_THAT(asked(), IsEmpty());
    EXPECT_EQ(text("dialogs/scroll-message/line/text"), "Not enough");
}

TEST_F(AccountPanels, SilverIsBoughtOnThePageThatTheServerNames) {
    std::string opened;
    const auto device = std::exchange(JavaCallTest::activity, [&](auto &, auto &address) { opened = address; });
    open(R_00_SHOW_SHOP{.nBTN_SILVER = 1, .szSILVER_URL = "https://portal.example/silver"});
    press("shop/frame/silver");
    EXPECT_EQ(opened, "https://portal.example/silver");
    JavaCallTest::activity = device;
}

TEST_F(AccountPanels, AnEmptyListRegistersTheTestProducts) {
    struct : Billing {
        std::vector<std::string> products;
        void Initialize(const std::vector<std::string> &named, Listener &) override { products = named; }
        std::optional<std::string> Price(const std::string &) const override { return {}; }
        void InitiatePurchase(const std::string &) override {}
        void ConfirmPendingPurchase(const Purchase &) override {}
    } phone;
    Billing::store = &phone;
    open(R_00_SHOW_SHOP{});
    PANEL_Shop::Instance->TestInitProduct();
    tell(R_00_REF_GOODSLIST01{});
    Billing::store = nullptr;
    ASSERT_EQ(phone.products.size(), 9u);
    EXPECT_EQ(phone.products.back(), "c1gold08ac");
}

TEST_F(AccountPanels, AGiversPhotoLeadsToAProfileUnlessItIsThePortals) {
    const st00_GIFTDATA01 portals{.szNICK = "Lumaven", .nSEX = system_sex}, players{.szNICK = "Lan"};
    open(R_00_SHOW_GIFTBOX01{.lGIFTLIST = {portals, players}});
    press("gifts/frame/list/content/Item0/photo");
    press("gifts/frame/list/content/Item1/photo");
    EXPECT_EQ(only<S_00_REQ_USERINFO01>().szNICK, "Lan");
}

TEST_F(AccountPanels, AReceiptIsCutByItsKeys) {
    const InappLogInfo info = IAPManager_UI::ConvertProductToSendingInfo(
        {R"({"json":"{\"orderId\":\"GPA.12-3\",\"packageName\":\"a.b\",\"productId\":\"gold\",\"purchaseTime\":1,)"
         R"(\"purchaseState\":0,\"purchaseToken\":\"t.k\",\"quantity\":1}"})"});
    EXPECT_THAT((std::array{info.orderId, info.packageName, info.productId, info.androidProductKey}),
                ElementsAre("12-3", "a.b", "gold", "t.k"));
    EXPECT_EQ(IAPManager_UI::ConvertProductToSendingInfo({"nonsense"}).orderId, "");
    EXPECT_EQ(IAPManager_UI::ConvertProductToSendingInfo({R"("purchaseToken":"t.k"})"}).androidProductKey, "");
}

TEST_F(AccountPanels, AnOpenPurchaseAtTheStoreKeepsTheQuestionBack) {
    open(R_00_SHOW_SHOP{});
    PANEL_Shop &shop = *PANEL_Shop::Instance;
    shop.DoneCheckUncompletedPurchase(true, true);
    EXPECT_TRUE(has("shop/frame/retry"));
    shop.DoneCheckUncompletedPurchaseForOnItmeClick(true, true);
    run(.3);
    EXPECT_FALSE(has("forms/question"));
    EXPECT_EQ(text("dialogs/message-box/frame/message"), LTEXTUI::get(LTEXTUIIDX::IAP_FAILED_PURCHASE));
    shop.DoneCheckUncompletedPurchaseForOnItmeClick(true, false);
    EXPECT_TRUE(has("forms/question"));
}

TEST_F(AccountPanels, TheOfferGivesWayToTheQuestionTheShopOrTheSuccess) {
    const R_00_SHOW_MYFEEBUY01 offer{.nDIAMONDSILVER = Money::of(2'200'000)};
    open(offer);
    PANEL_SaveMoney::Instance->SaveMoneyInit(true);
    run(.3);
    EXPECT_FALSE(has("offer"));
    EXPECT_EQ(words("forms/question/frame/price"), "22,000 VND");
    press("forms/question/frame/buy");
    PANEL_SaveMoney::Instance->SaveMoneyInit(false);
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_SHOPINFO01::ID));

    for (const std::string button : {"ok", "close"}) {
        open(offer);
        PANEL_SuccessPurchase::Instance->Show({.nRECVALUE = Money::of(500)});
        run(.3);
        EXPECT_EQ(words("forms/success/frame/message"), "Success Receive500");
        press("forms/success/frame/" + button);
        EXPECT_FALSE(has("offer"));
        EXPECT_EQ(has("get-gold/effect"), button == "close");
    }
}

TEST_F(AccountPanels, RewardsWaitForTheirTurnAndEndOnTheNewestGold) {
    tell(R_00_SHOW_MONEYREWARD01{"second", "", 9, Money::of(100), Money::of(300)});
    tell(R_00_SHOW_MONEYREWARD01{"first", "", 2, Money::of(0), Money::of(100)});
    run(1);
    EXPECT_FALSE(has("reward"));
    run(1.5);
    tell(R_00_SHOW_MONEYREWARD01{"", "", 60, Money::of(100), Money::of(300)});
    EXPECT_EQ(words("reward/frame/subtitle"), "first");
    EXPECT_EQ(text("me/money"), "0");
    press("reward/frame/ok");
    EXPECT_FALSE(has("reward"));
    run(1.2);
    EXPECT_EQ(words("reward/frame/subtitle"), "Thông báo") << "what came meanwhile has waited long enough";
    press("reward/frame/ok");
    run(3);
    EXPECT_FALSE(has("reward"));

    show("One");
    run(3);
    show("Lobby");
    run(1.5);
    EXPECT_EQ(words("reward/frame/subtitle"), "second");
    tell(R_00_REF_AUTHINFO01{"me, as the server writes it", "new"});
    tell(R_00_SHOW_MONEYREWARD01{"third", "", 60, Money::of(300), Money::of(300)});
    show("Lobby"); // nobody has read it
    run(1.5);
    EXPECT_EQ(words("reward/frame/subtitle"), "second");
    tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me", .nMYMONEY = Money::of(250)});
    asked(); // the circle goes
    press("reward/frame/ok");
    run(3);
    EXPECT_EQ(text("me/money"), "250");
    EXPECT_EQ(words("reward/frame/subtitle"), "third");
    write("Login", "");
    show("Login");
    show("Lobby");
    run(3);
    EXPECT_FALSE(has("reward")) << "another player's";
}

TEST_F(AccountPanels, TheWheelSendsWhatIsUnderItsArrow) {
    for (const int speed : {200, 0}) {
        open(R_00_SHOW_FREECHALLENGERFORM01{1, 1000, 5000, speed, 1, 0});
        run(.4);
        press("wheel/frame/stop");
        const float angle = at("account/wheel/frame/wheel/arrow").angle;
        EXPECT_GT(angle, 0);
        EXPECT_NEAR(only<S_00_REQ_FREECHALLENGER01>().nSHOT_MONEY_L, 1000 + angle / 360 * 4000, 1);
    }
    open(R_00_SHOW_FREECHALLENGERFORM01{1, 1000, 5000, 200, 1, 66});
    EXPECT_EQ(words("wheel/frame/time"), "01 : 05");
    EXPECT_FALSE(enabled("account/wheel/frame/stop"));
}

TEST_F(AccountPanels, AWheelWithoutAnAnswerCanBeStoppedAgainOrLeft) {
    open(R_00_SHOW_FREECHALLENGERFORM01{1, 1000, 5000, 200, 1, 0});
    press("wheel/frame/stop");
    const int amount = only<S_00_REQ_FREECHALLENGER01>().nSHOT_MONEY_L;
    run(.1);
    EXPECT_TRUE(enabled("account/wheel/frame/close"));
    run(34.2);
    press("wheel/frame/stop");
    EXPECT_EQ(only<S_00_REQ_FREECHALLENGER01>().nSHOT_MONEY_L, amount);
    run(.1);
    press("wheel/frame/close");
    tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me", .nMYMONEY = Money::of(77)}); // nothing holds it back any more
    run(1);
    EXPECT_FALSE(has("wheel"));
    EXPECT_EQ(text("me/money"), "77");
}

TEST_F(AccountPanels, TheWheelsAnswerNeedNotNameTheGold) {
    open(R_00_SHOW_FREECHALLENGERFORM01{1, 1000, 5000, 200, 1, 0});
    press("wheel/frame/stop");
    tell(R_00_REF_LOBBYMYINFO01{.szNICK = "me", .nMYMONEY = Money::of(777)});
    tell(R_00_SUCC_FREECHALLENGER01{.nREMAINTIME = 60});
    PANEL_Loading::StopLoading();
    run(4);
    press("wheel/frame/close");
    run(5);
    EXPECT_EQ(text("me/money"), "777");
}

TEST_F(AccountPanels, AWheelWhoseAnswerComesAfterTheCirclePaysOutBeforeItCloses) {
    open(R_00_SHOW_FREECHALLENGERFORM01{1, 1000, 5000, 200, 1, 0});
    press("wheel/frame/stop");
    PANEL_Loading::StopLoading();
    run(.1);
    tell(R_00_SUCC_FREECHALLENGER01{Money::of(0), Money::of(2000), 0, 2});
    EXPECT_FALSE(enabled("account/wheel/frame/close"));
    run(4);
    EXPECT_TRUE(enabled("account/wheel/frame/close"));
    EXPECT_FALSE(has("wheel/frame/again"));
    run(2);
    EXPECT_FALSE(enabled("account/wheel/frame/stop"));
    EXPECT_TRUE(has("wheel/frame/again"));
}

TEST_F(AccountPanels, NewsOfSingleFriendsCountsForTheTabThatIsShown) {
    const auto &friends = at("account/friends/frame/pages/friends/list").get<FriendList>()->dictItemList;
    open(R_00_SHOW_FRIENDFRAME01{});
    tell(R_00_REF_FRIENDLIST01{{{"one"}, {"two"}}});
    tell(R_00_REF_ADDFRIEND01{{"three"}});
    tell(R_00_SUCC_USERBLOCK01{"one"});
    tell(R_00_REF_DELFRIEND01{"three"});
    tell(R_00_REF_DELFRIEND01{"nobody"});
    ASSERT_EQ(friends.size(), 1);
    EXPECT_EQ(friends[0].szNICK, "two");
    tell(R_00_REF_BLOCKLIST01{});
    tell(R_00_REF_ADDFRIEND01{{"four"}});
    EXPECT_THAT(friends, IsEmpty());
}

TEST_F(AccountPanels, AListMayComeBeforeItsPanelAndGoesWithIt) {
    const std::string record = "profile/frame/records/content/Item0",
                      row = "friends/frame/pages/friends/list/content/Item0";
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    tell(R_00_REF_USERINFO_GAME02{{{"03", 12}}});
    tell(R_00_SHOW_USERINFO_FRAME01{.szNICK = "you"});
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
    run(.3);
    ASSERT_TRUE(has(record));
    EXPECT_EQ(words(record + "/won"), "12");
    PANEL_UserInfo::Instance->OnTabGame3();
    EXPECT_TRUE(has(record));
    tap("account/profile/frame/other/like");
    run(.4);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive()) << "the server need not take it down";
    PANEL_UserInfo::Instance->OnClose();
    open(R_00_SHOW_USERINFO_FRAME01{.szNICK = "another"});
    EXPECT_FALSE(has(record));

    tell(R_00_REF_FRIENDLIST01{{{"one"}}});
    open(R_00_SHOW_FRIENDFRAME01{});
    EXPECT_TRUE(has(row));
    PANEL_Friend::Instance->OnClose();
    open(R_00_SHOW_FRIENDFRAME01{});
    EXPECT_FALSE(has(row));
}

TEST_F(AccountPanels, EnterBeginsANewLineOfAMail) {
    PANEL_SendMessage::Instance->Show("you", false);
    run(.3);
    press("forms/write/frame/text");
    for (const KeyPress key : {KeyPress{Key::letter, 'b'}, {Key::enter}, {Key::enter}, {Key::letter, 'c'}})
        stage.input({InputEvent::key, {}, 0, key});
    run(.1);
    EXPECT_THAT(asked(), IsEmpty());
    press("forms/write/frame/send");
    EXPECT_EQ(only<S_00_REQ_SENDMESSAGE01>().szMESSAGE, "b  c");
    PANEL_SendMessage::Instance->Show("another", false);
    run(.3);
    EXPECT_EQ(Input(stage.find("account/forms/write/frame/text")).text(), "");
}

TEST_F(AccountPanels, ADesktopOpensTheUploadPageOnlyWhenAsked) {
    int pages = 0;
    const auto platform = std::exchange(cGlobalInfos::_g_ePlatformCode, __PLATFORMCODE::PC);
    const auto device = std::exchange(JavaCallTest::activity, [&](auto &, auto &) { pages++; });
    cWWWManager::ReadServerInfo(
        R"({"jsonrtn0":"0","jsonrtn1":"","jsonrtn2":"http://127.0.0.1:1","jsonrtn3":"http://127.0.0.1:1"})");
    open(R_00_SHOW_USERINFO_FRAME01{.nISME = 1});
    press("profile/frame/tabs/second");
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_PHOTOSTATE01::ID));
    tell(R_00_REF_PHOTOSTATE01{});
    tell(R_00_REF_PHOTOSTATE01{});
    EXPECT_EQ(pages, 1);
    EXPECT_FALSE(has("profile/frame/new-photo"));
    cWWWManager::ReadServerInfo(R"({"jsonrtn0":"1"})");
    JavaCallTest::activity = device;
    cGlobalInfos::_g_ePlatformCode = platform;
}

TEST_F(AccountPanels, QuestsShowTheirIconsAndMarks) {
    open(R_00_SHOW_QUESTFRAME01{
        "", {{1, 1, 5, 0}, {2, 1, 4, 0}}, {{"a", "PLTM_WK", "", "", 1, 0}, {"b", "JH06"}, {"c", "ELSE__MT"}}});
    const std::string row = "quests/frame/list/content/Item";
    EXPECT_THAT((std::array{sprite(row + "0/icon"), sprite(row + "1/icon"), sprite(row + "2/icon")}),
                ElementsAre("ICON_PLAY", "ICON_HUNT_PHOM", ""));
    EXPECT_THAT((std::array{sprite(row + "0/count"), sprite(row + "1/count"), sprite(row + "2/count")}),
                ElementsAre("LABEL_5", "", "LABEL_25"));
    EXPECT_EQ(Sprite(&at("account/" + row + "0/progress")).fill(), 0);
    EXPECT_FALSE(has("quests/frame/tabs/day/new"));
    EXPECT_TRUE(has("quests/frame/tabs/week/new"));
    EXPECT_EQ(words("quests/frame/tabs/special/count"), "( 0 / 0 ) ");
}

TEST_F(AccountPanels, TheRewardForFriendsComesWhenItsTimeIsOver) {
    const std::string take = "account/gifts/frame/invited/take";
    open(R_00_SHOW_GIFTBOX01{1, {50, 5'000, 2'000'000, 2}});
    tell(R_00_SUCC_FBFRIENDREWARD01{{50, 5'000, 2'000'000, 3725}});
    run(3);
    EXPECT_EQ(words("gifts/frame/invited/time/value"), "1H : 02M");
    EXPECT_FALSE(enabled(take));
    tell(R_00_SUCC_FBFRIENDREWARD01{{50, 5'000, 2'000'000, 2}});
    run(2.2);
    EXPECT_TRUE(enabled(take));
    EXPECT_EQ(words("gifts/frame/invited/gold/value"), "10,000,000K");
    EXPECT_NE(words("gifts/frame/invited/notice").find("50"), std::string::npos);
    tell(R_00_SUCC_FBFRIENDREWARD01{{0, 0, 2'000, 0}});
    EXPECT_FALSE(enabled(take));
    EXPECT_EQ(words("gifts/frame/invited/notice"), "") << "no limit is named";
}

TEST_F(AccountPanels, LongMailsAreCutBetweenLetters) {
    const auto letters = [](size_t count) { return std::string(count, 'a'); };
    const std::tuple<int, std::string, std::string> cases[] = {{0, letters(70), letters(70)},
                                                               {0, letters(71), letters(67) + "..."},
                                                               {2, letters(101), letters(97) + "..."},
                                                               {0, letters(67) + "\u0301aaa", letters(66) + "..."}};
    open(R_00_SHOW_FRIENDFRAME01{});
    for (const auto &[type, whole, cut] : cases) {
        tell(R_00_REF_MESSAGELIST01{50, 1, {{.nMSGTYPE = {type}, .szMESSAGE = whole}}});
        EXPECT_EQ(words("friends/frame/pages/messages/list/content/Item0/text"), cut);
    }
}

TEST_F(AccountPanels, ABlockEndsOnlyAfterAYes) {
    const std::pair<const char *, std::vector<int>> cases[] = {
        {"other/friend", {43}}, {"other/beg", {85, 42}}, {"tabs/second", {44, 85}}, {"other/write", {85}}};
    for (const auto &[button, requests] : cases) {
        SCOPED_TRACE(button);
        open(R_00_SHOW_USERINFO_FRAME01{.nISBLOCKEDUSER = 1, .szNICK = "[b]", .nBTN_GIFT = 1});
        for (const char *answer : {"no", "yes"}) {
            EXPECT_THAT(asked(), IsEmpty());
            press(std::string("profile/frame/") + button);
            tap(std::string("dialogs/message-box/frame/") + answer);
            run(.3);
        }
        EXPECT_EQ(asked(), requests);
        EXPECT_TRUE(enabled("account/profile/frame/other/block"));
    }
    Input(&at("account/forms/write/frame/text")).set_text("one");
    press("forms/write/frame/send");
    EXPECT_EQ(only<S_00_REQ_SENDMESSAGE01>().nUNBLOCK, 1);
}

TEST_F(AccountPanels, TheOwnProfileReportsOnlyWhatHasChanged) {
    const R_00_SHOW_USERINFO_FRAME01 mine{.nISME = 1, .szSTATUSMSG = std::string(150, 'a')};
    for (const int taps : {0, 2, 3}) {
        open(mine);
        for (int i = 0; i < taps; i++)
            press("profile/frame/own/voice");
        tap(Vec2{-620, 0});
        run(.3);
        EXPECT_FALSE(has("profile"));
        EXPECT_EQ(asked().size(), taps % 2) << taps;
    }
}

TEST_F(AccountPanels, PresentsAddUpToWhatThePlayerHas) {
    open(R_00_SHOW_USERINFO_FRAME01{.szNICK = "you", .nBTN_GIFT = 1});
    tell(R_00_REF_SENDGIFTFORM01{Money::of(150'000), 0, 10, 5500, List<st00_ADJMONEYITEM01>(7, {Money::of(100'000)})});
    EXPECT_FALSE(enabled("account/profile/frame/present/send"));
    press("profile/frame/present/presets/6");
    press("profile/frame/present/presets/1");
    EXPECT_EQ(words("profile/frame/present/fee"), "7,500");
    press("profile/frame/present/send");
    EXPECT_EQ(only<S_00_REQ_SENDGIFT01>().nGAMEMONEY.value(), 150'000);
}

TEST_F(AccountPanels, APresentWaitsForTheAnswerToTheOneBefore) {
    const auto send_to = [this](const char *nick) {
        open(R_00_SHOW_USERINFO_FRAME01{.szNICK = nick, .nBTN_GIFT = 1});
        tell(R_00_REF_SENDGIFTFORM01{Money::of(900), 0, 10, 0, {{Money::of(100)}}});
        press("profile/frame/present/presets/1");
        press("profile/frame/present/send");
    };
    send_to("one");
    EXPECT_EQ(only<S_00_REQ_SENDGIFT01>().szNICK, "one");
    press("profile/frame/close");
    for (const char *nick : {"one", "two"}) {
        send_to(nick);
        EXPECT_THAT(asked(), IsEmpty());
    }
    tell(R_00_SUCC_SENDGIFT01{Money::of(800), 1, 10});
    press("profile/frame/present/presets/1");
    press("profile/frame/present/send");
    EXPECT_EQ(only<S_00_REQ_SENDGIFT01>().szNICK, "two");
}

TEST_F(AccountPanels, WhatMovesGoldGoesOutOnceUntilItIsAnsweredOrRefused) {
    const auto open_present = [this] {
        open(R_00_SHOW_USERINFO_FRAME01{.szNICK = "you", .nBTN_GIFT = 1});
        tell(R_00_REF_SENDGIFTFORM01{Money::of(900), 0, 10, 0, {{Money::of(100)}}});
    };
    const auto open_safe = [this] { open(R_00_SHOW_SAFE01{"", Money::of(500), Money::of(900), 9, {}}); };
    const auto open_gifts = [this] {
        open(R_00_SHOW_GIFTBOX01{1, {1, 1, 1, 0}, {st00_GIFTDATA01{.nIDX = Int64::of(7), .nBTN_RECEIVE = 1}}});
    };
    const auto open_quests = [this] {
        open(R_00_SHOW_QUESTFRAME01{"", {}, {st00_QUEST01{.szQUESTCODE = "a", .nQUESTSTATE = 1}}});
    };
    const auto open_wheel = [this] {
        open(R_00_SHOW_FREECHALLENGERFORM01{1, 1000, 5000, 200, 1, 0});
        run(.4);
    };
    const struct {
        std::function<void()> open;
        const char *first, *button;
        int request;
    } cases[]{{open_present, "profile/frame/present/presets/1", "profile/frame/present/send", S_00_REQ_SENDGIFT01::ID},
              {open_safe, nullptr, "safe/frame/safe/deposit-all", S_00_REQ_SAFEINOUT01::ID},
              {open_gifts, nullptr, "gifts/frame/list/content/Item0/take", S_00_REQ_RECEIVEGIFT01::ID},
              {open_gifts, nullptr, "gifts/frame/all", S_00_REQ_RECEIVEGIFT01::ID},
              {open_gifts, nullptr, "gifts/frame/invited/take", S_00_REQ_FBFRIENDREWARD01::ID},
              {open_quests, nullptr, "quests/frame/list/content/Item0/take", S_00_REQ_QUESTREWARD01::ID},
              {open_wheel, nullptr, "wheel/frame/stop", S_00_REQ_FREECHALLENGER01::ID}};
    const std::function<void()> refusals[]{
        [this] {
            tell(R_00_SHOW_NOTICEMSG01{.szMESSAGE = "Không được"});
            run(.3);
            tap("dialogs/system-message-box/frame/ok");
            run(4.5);
        },
        [this] {
            tell(R_00_SHOW_NOTICEMSG01{int(__MESSAGEFORM::TOPSCROLL), 1, "", "Không được"});
            run(4.5);
        },
        [this] { run(35); }};
    for (const auto &each : cases) {
        SCOPED_TRACE(each.button);
        const auto count = [&] { return std::ranges::count(asked(), each.request); };
        each.open();
        asked();
        if (each.first)
            press(each.first);
        press(each.button);
        EXPECT_EQ(count(), 1);
        for (const auto &refuse : refusals) {
            tell(R_00_OFF_LOADINGCIRCLE01{}); // another message's
            tell(R_00_SHOW_NOTICEMSG01{int(__MESSAGEFORM::TOPSCROLL), 0, "", "Cho mọi người"});
            run(8);
            press(each.button);
            EXPECT_EQ(count(), 0);
            refuse();
            press(each.button);
            EXPECT_EQ(count(), 1) << "after refusal " << &refuse - refusals;
        }
        cPopupManager::get().DeleteHighPopup();
        run(.5);
    }
}

TEST_F(AccountPanels, TheSafeKeepsItsSessionAndPagesItsHistory) {
    open(R_00_SHOW_SAFE01{"key", Money::of(5), Money::of(9), 1, {{Money::of(60'000'000'000)}}});
    press("safe/frame/safe/deposit");
    EXPECT_THAT(asked(), IsEmpty());
    press("safe/frame/safe/presets/1");
    press("safe/frame/safe/presets/1");
    EXPECT_EQ(words("safe/frame/safe/amount"), "99,999,999K");

    tell(R_00_REF_SAFEHISTORY01{0, 2, {{"first"}}});
    press("safe/frame/history/more");
    EXPECT_EQ(only<S_00_REQ_SAFEHISTORYMORE01>().nREQPAGE, 1);
    tell(R_00_ADD_SAFEHISTORY01{1, 2, {{"second"}}});
    EXPECT_EQ(words("safe/frame/history/list/content/Item1/date"), "second");
    EXPECT_FALSE(enabled("account/safe/frame/history/more"));

    tell(R_00_REF_SAFESAFE01{Money::of(6), Money::of(8)});
    press("safe/frame/safe/withdraw-all");
    const auto move = only<S_00_REQ_SAFEINOUT01>();
    EXPECT_EQ(std::tuple(move.szSAFESESSIONID, move.nMOVETYPE.v, move.nMOVEMONEY.value()), std::tuple("key", 3, 6));
}

TEST_F(AccountPanels, EachButtonOfTheSafeMovesItsOwnAmountItsOwnWay) {
    const struct {
        const char *button;
        __SAFEMOVETYPE way;
        int64_t amount;
    } cases[]{{"deposit", __SAFEMOVETYPE::DEPOSIT, 300'000'000},
              {"withdraw", __SAFEMOVETYPE::RETRIEVAL, 300'000'000},
              {"deposit-all", __SAFEMOVETYPE::DEPOSITALL, 9'000'000'001},
              {"withdraw-all", __SAFEMOVETYPE::RETRIEVALALL, 5'000'000'002}};
    for (const auto &[button, way, amount] : cases) {
        open(R_00_SHOW_SAFE01{"", Money::of(5'000'000'002), Money::of(9'000'000'001), 9, {{Money::of(300'000'000)}}});
        press("safe/frame/safe/presets/1");
        press(std::string("safe/frame/safe/") + button);
        const auto move = only<S_00_REQ_SAFEINOUT01>();
        EXPECT_EQ(std::pair(move.nMOVETYPE.v, move.nMOVEMONEY.value()), std::pair(int(way), amount)) << button;
    }
}

TEST_F(AccountPanels, EveryAmountThatIsOfferedStandsInItsOwnPlace) {
    const auto figure = [this](const std::string &path) { return Digits(&at("account/" + path)).text(); };
    const std::string row = "/frame/list/content/Item0/";
    open(R_00_SHOW_SHOP{});
    tell(R_00_REF_GOODSLIST01{0, {{"a", "", 1, 500, 0, 0, Money::of(2'100'000), Money::of(40), Money::of(100'000)}}});
    EXPECT_EQ(figure("shop" + row + "gold"), "2,100K");
    EXPECT_EQ(words("shop" + row + "basic"), "+ 100,000");
    EXPECT_EQ(words("shop" + row + "pay/label"), "40 C");

    open(R_00_SHOW_MYFEEBUY01{.nRECGOLD = Money::of(600), .nRECGOLDBONUS = Money::of(1'800)});
    EXPECT_EQ(figure("offer/frame/deals/before/gold") + " " + figure("offer/frame/deals/after/gold"), "600 1,800");
    open(R_00_SHOW_QUESTFRAME01{"", {}, {{.nREWARDMONEY = Money::of(5'000)}}});
    EXPECT_EQ(words("quests" + row + "take/gold"), "5,000");
}

TEST_F(AccountPanels, UntouchedOptionsGoBackAsTheServerGaveThem) {
    const int screen = Config::getInt(CONFIGIDX::FULL_SCREEN);
    for (const int messages : {0, 1}) {
        open(R_00_SHOW_OPTION01{.nRECEIVEMESSAGE = messages, .nRECEIVEPUSH = 1 - messages});
        tap(Vec2{-620, 0});
        const auto report = only<S_00_REQ_OPTIONCHANGE01>();
        EXPECT_EQ(report.nRECEIVEMESSAGE, messages);
        EXPECT_EQ(report.nRECEIVEPUSH, 1 - messages);
    }
    EXPECT_EQ(Config::getInt(CONFIGIDX::FULL_SCREEN), screen);
}

TEST_F(AccountPanels, TheOptionsLeadToThePortalsPages) {
    using enum __PLATFORMCODE;
    const std::tuple<__PLATFORMCODE, std::string, std::string, const char *> cases[] = {
        {PC, "customer/home", "openWeb", "home_page"},
        {PC, "customer/social", "openWeb", "social_page"},
        {PC, "privacy", "openWeb", "privacy_page"},
        {PC, "questions", "openWeb", "questions_page"},
        {ANDROID, "customer/mail", "runEMAIL", "support_email"},
        {ANDROID, "privacy", "openWebClient", "privacy_page_mobile"}};
    std::string opened;
    const auto platform = cGlobalInfos::_g_ePlatformCode;
    const auto device =
        std::exchange(JavaCallTest::activity, [&](auto &method, auto &address) { opened = method + " " + address; });
    for (const auto &[on, button, method, page] : cases) {
        cGlobalInfos::_g_ePlatformCode = on;
        open(R_00_SHOW_OPTION01{});
        press("options/frame/tabs/info");
        press("options/frame/pages/info/" + button);
        EXPECT_EQ(opened, method + " " + setting(page));
    }
    JavaCallTest::JavaCookieReset();
    JavaCallTest::activity = device;
    cGlobalInfos::_g_ePlatformCode = platform;
}

TEST_F(AccountPanels, BestHandsTakeWhatFits) {
    Object &hands = stage.scene().adopt(build_layout("best-hands"));
    hands.get<cUserJokbo>()->SetInfo({.szGAMECODE = "03",
                                      .szBESTWINMONEYJOKBO = "card-1,,card-2",
                                      .nBESTWINMONEY = Money::of(500),
                                      .lJOKBOCOUNTLIST = {{1}, {2}, {3}, {4}, {5}, {6}}});
    EXPECT_FALSE(hands.find("hands/alone")->active());
    EXPECT_EQ(Label(hands.find("hands/month/money")).text(), "-");
    const auto &cards = hands.find("hands/win/cards")->children();
    EXPECT_EQ(cards[1]->position.x, 147);
    EXPECT_FALSE(cards[2]->active());
    EXPECT_EQ(Label(hands.find("counts")->children().front().get()).text(), "5");
}
