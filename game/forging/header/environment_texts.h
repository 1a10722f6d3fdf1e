// How a stage's environment reads, drawn or not: one value with its icon, the candidates' icons, or a question mark.
#pragma once

#include "data/forging/stage_tables.h"

namespace Forging {

struct Candidates {  // an environment that is drawn has one of each
  std::vector<int> countries, weathers, places;
  std::vector<int> positiveParams, negativeParams;  // repeats count: two groups may favour the same

  static Candidates Of(const Environment& environment);
  static Candidates Of(const Manager::ForgingLimitedStageTable::Info& stage);  // by the client's tables
  static Candidates Of(const Stage& stage);                                    // drawn or not
  bool HasOneOfEach() const;
};

std::string CountryText(const std::vector<int>& ids);
std::string WeatherText(const std::vector<int>& ids);
std::string PlaceText(const std::vector<int>& ids);  // of two lines at most
std::string ParamText(const std::vector<int>& ids);

}  // namespace Forging
