#pragma once
#include "games/common/tienlen_messages.hpp"

TIENLEN_MESSAGES(02)
