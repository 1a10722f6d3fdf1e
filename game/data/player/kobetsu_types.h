// Every kind of a feature's tutorial, in ascending order.
#pragma once

#include "data/player/tutorial_util.h"

namespace TutorialUtil {

// The lambda keeps the using enum to itself and lets std::array deduce its length. A new
// KobetsuType must be added here by hand, at the place that its number gives it.
constexpr auto allKobetsuTypes = [] {
  using enum KobetsuType;
  return std::array{PreMission, Mission,          MissionOsaraiWindow, Story,       PartySelectorCard, CardSeichou,
                    CardWakare, MiniParty,        PartySelectorMini,   MiniKyouka,  MiniWakare,        Present,
                    Friend,     CookingFryingPan, CookingPan,          CookingOven, CookingAll,        SageBook,
                    phonograph, PreCardSeichou,   IkuseiSpot,          Ikusei};
}();

}  // namespace TutorialUtil
