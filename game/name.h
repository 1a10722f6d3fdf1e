// What the window's title, the desktop's notifications and its docks call the game.
#pragma once

inline constexpr const char *gameName = "ほしあかりの栞", *latinGameName = "Hoshiakari no Shiori";
