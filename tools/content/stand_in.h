// Pictures that stand in for those that nobody has drawn yet.
#pragma once

namespace Content {

// A friendly card with its name, or a small scenery when it is as large as a background. Its looks follow from the
// name.
std::string StandInSvg(std::string_view name, int width, int height);

}  // namespace Content
