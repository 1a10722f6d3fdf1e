// For screens that appear in Home, between its bars, and in other scenes without the bars. `area` is an object with the
// style "screen.area".
#pragma once

class Object;

void UseWholeScreen(Object& area);   // fills the screen, for scenes without the bars
void UseHeadersPlace(Object& area);  // leaves room for Home's tab bar below, but covers the upper bar
