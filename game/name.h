// The game's name: in the window's title, and in the desktop's notifications and dock.
#pragma once

inline constexpr const char *gameName = "ほしあかりの栞", *latinGameName = "Hoshiakari no Shiori";
