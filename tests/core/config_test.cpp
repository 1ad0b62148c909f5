/*
 * Checks that settings reach the store under the names of their enum entries, come back after a
 * restart, and fall back to defaults when their type or their stored form is wrong. Config is
 * tested together with EncryptedPlayerPrefs, which keeps a check and a key number beside a value.
 * The password depends on a further key in the file device.key. The tests share one global store,
 * which the fixture points at a temporary folder.
 */
#include "core/config.hpp"
#include "core/encrypted_player_prefs.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/store.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

using enum CONFIGIDX;

// The destructor's body runs before the members are destroyed, so the store is replaced by an
// empty one while its folder still exists. Calling reopen() in the middle of a test plays the part
// of a restart.
struct ConfigTest : testing::Test {
    TemporaryFolder folder;
    ConfigTest() { reopen(); }
    ~ConfigTest() { store() = Store(); }
    void reopen() { store().open(folder.path); }
};

TEST_F(ConfigTest, NamesNumbersAndDefaultsStandAsOtherVersionsStoredThem) {
    // The numbers are written out because an entry put in the middle would shift all that follow.
    // INTTYPE_MAX at 36 is the border between the types: REC_SHOP_RECOMMEND at 40 lies above it
    // and holds text.
    const std::pair<CONFIGIDX, int> numbers[] = {
        {OPTION_MESSAGE, 0},      {FULL_SCREEN, 11}, {LOGINFAILED, 21},        {INTTYPE_MAX, 36}, {LOGIN_ID, 37},
        {REC_SHOP_RECOMMEND, 40}, {GUIDE_URL, 51},   {SNAIL_LASTBET_GAME, 54}, {C_MAX, 55}};
    for (auto [setting, number] : numbers)
        EXPECT_EQ(int(setting), number);
    EXPECT_EQ(Config::getInt(SOUND_EFF), 1);
    EXPECT_EQ(Config::getInt(FULL_SCREEN), 0);
    EXPECT_EQ(Config::getInt(SNAIL_LASTBET_CHECK), 1);
    EXPECT_EQ(Config::getString(MACROCHAT_03), "Nghĩ thật lâu, đánh con thật ngu");
    EXPECT_EQ(Config::getString(LAST_TRANSACTIONID), "0");
    Config::setInt(SOUND_AREA, -5);
    EXPECT_EQ(store().get("SOUND_AREA", 0), -5);
    reopen();
    EXPECT_EQ(Config::getInt(SOUND_AREA), -5);
}

TEST_F(ConfigTest, ASettingOfTheOtherTypeIsLeftAlone) {
    // Writes with the wrong type or an index out of range are dropped, and reads of that kind give
    // 0 or an empty text. Both border entries, INTTYPE_MAX and C_MAX, count as out of range.
    Config::setInt(REC_SHOP_RECOMMEND, 3);
    Config::setString(SOUND_AREA, "3");
    Config::setInt(CONFIGIDX(-1), 3);
    Config::setInt(INTTYPE_MAX, 3);
    Config::setString(C_MAX, "3");
    for (auto idx : {CONFIGIDX(-1), INTTYPE_MAX, REC_SHOP_RECOMMEND, C_MAX})
        EXPECT_EQ(Config::getInt(idx), 0);
    for (auto idx : {CONFIGIDX(-1), SOUND_AREA, INTTYPE_MAX, C_MAX})
        EXPECT_EQ(Config::getString(idx), "");
    EXPECT_FALSE(store().has("REC_SHOP_RECOMMEND") || store().has("SOUND_AREA"));
}

TEST_F(ConfigTest, WhatWasEditedByHandReadsAsTheDefault) {
    using Prefs = EncryptedPlayerPrefs;
    // One of the three stored parts is changed at a time. The text "7" has the right digits but
    // the wrong type, and has to be refused as well.
    const std::pair<const char *, Store::Value> edits[] = {
        {"K", 8}, {"K", "7"}, {"K_encryption_check", std::string(32, '0')}, {"K_used_key", 5}, {"K_used_key", -1},
    };
    for (auto &[key, value] : edits) {
        // Sets an intact value again, so that a round does not fail merely because of the edit
        // before it.
        Prefs::SetInt("K", 7);
        ASSERT_EQ(Prefs::GetInt("K", 1), 7);
        store().set(key, value);
        EXPECT_EQ(Prefs::GetInt("K", 1), 1) << key;
    }
    Prefs::SetFloat("F", 0.1f);
    EXPECT_EQ(Prefs::GetFloat("F", 1), 0.1f);
    Prefs::DeleteKey("F");
    EXPECT_EQ(Prefs::GetFloat("F", 1), 1);
    EXPECT_FALSE(store().has("F") || store().has("F_encryption_check") || store().has("F_used_key"));
    EXPECT_EQ(Prefs::Md5("Nghĩ"), "f71651579a61286b8f10771ca7f7f303");
}

TEST_F(ConfigTest, ThePasswordOpensOnThisDeviceOnly) {
    const std::string secret = "mật khẩu & 123";
    Config::setString(LOGIN_PASS, secret);
    reopen();
    EXPECT_EQ(Config::getString(LOGIN_PASS), secret);
    // Reading past Config gives the stored form, in which the plain password must not be found.
    std::string stored = EncryptedPlayerPrefs::GetString("LOGIN_PASS");
    EXPECT_EQ(stored.find(secret), stored.npos);
    EXPECT_EQ(status(folder.path / "device.key").permissions(), std::filesystem::perms(0600));

    // Cut off after 20 characters, with another first character, and with another ending: damage
    // in any of these places must give an empty password, not a garbled one.
    for (std::string broken :
         {stored.substr(0, 20), "x" + stored.substr(1), stored.substr(0, stored.size() - 2) + "zz"}) {
        EncryptedPlayerPrefs::SetString("LOGIN_PASS", broken);
        EXPECT_EQ(Config::getString(LOGIN_PASS), "");
    }
    // The intact value goes back first, so that the replaced key is the one thing left that can
    // make the reading fail.
    EncryptedPlayerPrefs::SetString("LOGIN_PASS", stored);
    std::ofstream(folder.path / "device.key") << std::string(32, 'k');
    EXPECT_EQ(Config::getString(LOGIN_PASS), "") << "the key of another device";

    std::filesystem::remove(folder.path / "device.key");
    // A folder of this name keeps the new key from being written. The password must still work
    // until the program ends, and the log has to mention the trouble.
    std::filesystem::create_directory(folder.path / "device.key.new"); // in the way of a new one
    const LogCapture log;
    Config::setString(LOGIN_PASS, secret);
    EXPECT_EQ(Config::getString(LOGIN_PASS), secret) << "for this run";
    EXPECT_NE(log.text(), "");
}
