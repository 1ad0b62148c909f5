#pragma once
#include "games/common/show/coin_count.hpp"
#include "games/common/show/number.hpp"
#include "games/common/show/sound.hpp"
#include "games/common/social/panel_chat.hpp"
#include "games/common/social/panel_guide.hpp"
#include "games/common/social/user_info_panel.hpp"

// What Domino takes from the tables' base as it is.

using NumSet_07 = Number;
using Sound_07 = Sound;
using Panel_Chat_07 = Panel_Chat;
using Panel_Guide_07 = Panel_Guide;
using UserInfoPanel_07 = UserInfoPanel;
