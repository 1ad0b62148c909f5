/*
 * Expands the shared TIENLEN_MESSAGES macro with 02 as its argument.
 */
#pragma once
#include "games/tienlencommon/tienlen_messages.hpp"

TIENLEN_MESSAGES(02)
