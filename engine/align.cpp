/*
 * Lists the names under which templates write the Align values; the unnamed argument only selects
 * the overload by its type.
 */
#include "engine/align.h"

std::span<const EnumName<Align>> NamesOf(Align) {
  // Static, because the returned span still points into it after the call.
  static constexpr EnumName<Align> names[] = {{"top-left", Align::TopLeft},        {"top", Align::Top},
                                              {"top-right", Align::TopRight},      {"left", Align::Left},
                                              {"centre", Align::Centre},           {"right", Align::Right},
                                              {"bottom-left", Align::BottomLeft},  {"bottom", Align::Bottom},
                                              {"bottom-right", Align::BottomRight}};
  return names;
}
