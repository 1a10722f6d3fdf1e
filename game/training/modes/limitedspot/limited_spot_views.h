// The terminal of the limited spot: six places, the partners, and the baskets that they take along.
#pragma once

#include "training/modes/limitedspot/limited_spot_data_manager.h"
#include "training/views/mode_views.h"

namespace Ikusei::LimitedSpot {

class LimitedSpotTerminalPlace : public Component {
 public:
  void Initialize(LimitedSpotParamPlace place, Callback<> onClick);
  void SetEnableButton(bool isEnabled);
  void SetCurrent(bool isCurrent) { currentSelectFrame->SetActive(isCurrent); }
  void SetClearPlaceInfo();
  // isMatch: the partner's card suits the place.
  void ShowPlan(DeparturePlan::Entry entry, bool isCurrent, bool isMatch);
  void ShowDepartureInfo(const ParamSpotInfo& info);
  void ShowPartner(Asset<Sprite> face, ParamType attribute);
  void ShowStay(int turns);  // for how long the place itself stays; 0: hides that
  static void Describe(Description& d);

 private:
  void SetActiveIconAnimation();

  Ref<Z8Button> tapButton;
  Ref<Object> currentSelectFrame, nothingInfo, departureInfo, sameParamIcon, departureIcon;
  Ref<Image> spotIcon, faceIcon, paramIcon;
  Ref<Text> turnText, stayText;
  std::vector<Ref<Image>> itemIcons;
  Tween shake;
};

class LimitedSpotTerminalPartner : public Component {
 public:
  void Initialize(Asset<Sprite> face, ParamType attribute, Callback<> onClick);
  // isSelecting: planned for the current place; isSelected: planned for any place; isAway: has departed already.
  void ChangeCharacterIcon(bool isSelecting, bool isSelected, bool isAway, bool canSelect);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> tapButton;
  Ref<Image> partnerBg, characterIcon, paramIcon;
  Ref<Text> stateText;
};

class LimitedSpotTerminal : public ModeTerminal {
 public:
  Event<LimitedSpotParamPlace> onClickPlace;
  Event<PartnerType> onClickPartner;
  Ref<Z8Button> execSpecialCommandButton, plusButton, minusButton;

  void Initialize(LimitedSpotDataManager& data);
  void Show(LimitedSpotDataManager& data, const DeparturePlan& plan);
  static void Describe(Description& d);

 private:
  void ShowPlace(LimitedSpotParamPlace place, LimitedSpotDataManager& data, const DeparturePlan& plan);
  void ShowItemCount(const DeparturePlan& plan);

  std::vector<Ref<LimitedSpotTerminalPlace>> areaButtons;  // the special place is the last
  std::vector<Ref<Image>> itemIcons;
  Ref<Object> partnerIconParent, items, itemNothinIcon;
  OrderedMap<PartnerType, Ref<LimitedSpotTerminalPartner>> partnerIcons;
};

}  // namespace Ikusei::LimitedSpot
