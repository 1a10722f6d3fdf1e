#include "story/reader/mission_views.h"

namespace story {

static const KnownComponent<MissionHeaderObj> knownHeader;
static const KnownComponent<MissionPartyHeaderObj> knownPartyHeader;
static const KnownComponent<MissionTitleObj> knownTitle;

void MissionHeaderObj::Describe(Description& d) {
  using T = MissionHeaderObj;
  d.Members<&T::bodyCanvas, &T::areaNameText, &T::countryNameText, &T::weatherNameText, &T::weatherImage>();
}

void MissionTitleObj::OnTapScreen() {
  if (!std::exchange(isTap, true)) tapScreenObj->SetActive(false);
}

void MissionTitleObj::Describe(Description& d) {
  using T = MissionTitleObj;
  d.Members<&T::bodyCanvas, &T::stageNameText, &T::areaNameText, &T::weatherNameText, &T::stageIconImage,
            &T::weatherImage, &T::placeImage, &T::stampImage, &T::tapScreenObj, &T::OnTapScreen>();
}

}  // namespace story
