// What the window's title and the desktop's notifications call the game.
#pragma once

inline constexpr const char* gameName = "ほしあかりの栞";
