#pragma once
#include <string>

// The settings of this device, kept in the store under their own names. Behind each name stands its default.

#define INT_SETTINGS(SETTING)                                                                                          \
    SETTING(OPTION_MESSAGE, 1)             /* receive messages */                                                      \
    SETTING(SOUND_EFF, 1)                  /* sound effects and clicks */                                              \
    SETTING(SOUND_VOICE, 1)                /* table voices */                                                          \
    SETTING(SOUND_BGM, 1)                  /* background music */                                                      \
    SETTING(SOUND_MINI_DICE, 1)            /* Tai Xiu window */                                                        \
    SETTING(SOUND_MINI_SNAIL, 1)           /* snail-race window */                                                     \
    SETTING(BONE_COLOR, 1)                 /* colour of the Domino bones */                                            \
    SETTING(FACEBOOKLOGIN_BEFORE, 0)       /* the last login was by Facebook */                                        \
    SETTING(OPTION_PUSH, 1)                /* push notifications */                                                    \
    SETTING(FRIST_CHECK_3GPHOTODOWN, 0)    /* the question about photos on mobile data has been asked */               \
    SETTING(OPTION_3GPHOTODOWN_CONFIRM, 1) /* load player photos on mobile data */                                     \
    SETTING(FULL_SCREEN, 0)                /* desktop: 0 full screen, 1 windowed */                                    \
    SETTING(TUTORIAL_SHOW_GAME_01, 0)      /* the tutorial question of the game has been answered */                   \
    SETTING(TUTORIAL_SHOW_GAME_02, 0)                                                                                  \
    SETTING(TUTORIAL_SHOW_GAME_03, 0)                                                                                  \
    SETTING(FIXED_SCREEN, 1) /* the UI keeps its 1280 x 720 on every screen */                                         \
    SETTING(GUIDE_CHECK, 0)  /* "do not show again" of the table guide */                                              \
    SETTING(GAME_AUTO, 0)    /* Hold'em shows the hole cards by itself */                                              \
    SETTING(DM_GUIDE, 0)                                                                                               \
    SETTING(SOUND_AREA, 0)            /* which set of table voices */                                                  \
    SETTING(OPTION_KEYBOARDCHANGE, 0) /* typing: 0 the client composes Vietnamese letters, 1 plain */                  \
    SETTING(LOGINFAILED, 0)           /* refused logins since the last solved captcha */                               \
    SETTING(QUEST_WEEK, 0)                                                                                             \
    SETTING(QUEST_MONTH, 0)                                                                                            \
    SETTING(DICE_BETLIST, 0) /* the open panels of the Tai Xiu window */                                               \
    SETTING(DICE_CHAT, 0)                                                                                              \
    SETTING(DICE_RANKING, 0)                                                                                           \
    SETTING(DICE_HISTORY, 0)                                                                                           \
    SETTING(DICE_HISTORY_INFO, 0)                                                                                      \
    SETTING(DICE_LASTBET_CHECK, 1) /* 0 from a bet until its result was shown */                                       \
    SETTING(SNAIL_BETLIST, 0)      /* the same of the snail race */                                                    \
    SETTING(SNAIL_CHAT, 0)                                                                                             \
    SETTING(SNAIL_RANKING, 0)                                                                                          \
    SETTING(SNAIL_HISTORY, 0)                                                                                          \
    SETTING(SNAIL_HISTORY_INFO, 0)                                                                                     \
    SETTING(SNAIL_LASTBET_CHECK, 1)

#define STRING_SETTINGS(SETTING)                                                                                       \
    SETTING(LOGIN_ID, "")                                                                                              \
    SETTING(LOGIN_PASS, "") /* stored encrypted; reads as "" on any other device */                                    \
    SETTING(LAST_TRANSACTIONID, "0")                                                                                   \
    SETTING(REC_SHOP_RECOMMEND, "")             /* the last shop recommendation seen */                                \
    SETTING(MACROCHAT_01, "Xin chào mấy cưng!") /* phrases of the table chat */                                        \
    SETTING(MACROCHAT_02, "Hay không bằng hên.")                                                                       \
    SETTING(MACROCHAT_03, "Nghĩ thật lâu, đánh con thật ngu")                                                          \
    SETTING(MACROCHAT_04, "Tay nhanh hơn não")                                                                         \
    SETTING(MACROCHAT_05, "Liều ăn nhiều")                                                                             \
    SETTING(MACROCHAT_06, "Không phải dạng vừa đâu")                                                                   \
    SETTING(MACROCHAT_07, "")                                                                                          \
    SETTING(MACROCHAT_08, "")                                                                                          \
    SETTING(MACROCHAT_09, "")                                                                                          \
    SETTING(MACROCHAT_10, "")                                                                                          \
    SETTING(GUIDE_URL, "")         /* page of the table guide */                                                       \
    SETTING(VERSION, "")           /* of the main asset bundles */                                                     \
    SETTING(DICE_LASTBET_GAME, "") /* round of the last bet */                                                         \
    SETTING(SNAIL_LASTBET_GAME, "")

#define NAME(name, otherwise) name,
enum class CONFIGIDX { INT_SETTINGS(NAME) INTTYPE_MAX, STRING_SETTINGS(NAME) C_MAX };
#undef NAME

// A setting of the other type reads as 0 or "" and is not written.
class Config {
  public:
    static int getInt(CONFIGIDX);
    static void setInt(CONFIGIDX, int);
    static std::string getString(CONFIGIDX);
    static void setString(CONFIGIDX, const std::string &);
};
