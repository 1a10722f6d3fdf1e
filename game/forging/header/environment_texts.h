// The texts and icons for a stage's environment. The server may still have to draw it by lot, so a text shows one
// value, the icons of all candidates, or a question mark.
#pragma once

#include "data/forging/stage_tables.h"

namespace Forging {

struct Candidates {  // the values that are possible. An environment that has been drawn has one of each
  std::vector<int> countries, weathers, places;
  std::vector<int> positiveParams, negativeParams;  // repeats count: two groups may favour the same parameter

  static Candidates Of(const Environment& environment);
  // From the client's tables, before the draw.
  static Candidates Of(const Manager::ForgingLimitedStageTable::Info& stage);
  static Candidates Of(const Stage& stage);  // before or after the draw
  bool HasOneOfEach() const;
};

std::string CountryText(const std::vector<int>& ids);
std::string WeatherText(const std::vector<int>& ids);
std::string PlaceText(const std::vector<int>& ids);  // two lines at most
std::string ParamText(const std::vector<int>& ids);

}  // namespace Forging
