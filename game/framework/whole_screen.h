// For screens that Home shows between its bars and other scenes without them. An area is one of the style
// "screen.area".
#pragma once

class Object;

void UseWholeScreen(Object& area);   // makes it as large as "screen.whole"
void UseHeadersPlace(Object& area);  // only Home's tab bar is seen
