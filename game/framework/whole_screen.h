// For screens that Home shows between its bars and other scenes without them.
#pragma once

class Object;

void UseWholeScreen(Object& area);  // one of the style "screen.area" becomes as large as "screen.whole"
