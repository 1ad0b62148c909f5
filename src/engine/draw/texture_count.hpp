#pragma once

int living_textures(); // all that have been made and not yet destroyed
