#pragma once
#include "games/common/shared_messages.hpp"

// Who I am and which room the lobby has named last, as the server of any table wants to hear it.
S_CONNECT_INFO<1> connect_info();
