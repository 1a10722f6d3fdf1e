// A first template for a class: every field and operation is there, in styles that fit, so that its screen works on the
// day its code is written.
#pragma once

// Throws BadValue when no component has that name.
std::string MakeSkeleton(std::string_view className);
