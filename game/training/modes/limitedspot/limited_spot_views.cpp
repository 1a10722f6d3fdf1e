/*
 * Draws the terminal of the limited spot from the run's data and the current plan. Initialize must
 * run first: it connects the place buttons and creates the partner icons that Show later updates.
 * Show then redraws places, partners and baskets completely, so the views need no record of what
 * changed. Clicks travel the other way, as events that carry a place or a partner, and nothing
 * here edits the plan itself.
 */
#include "training/modes/limitedspot/limited_spot_views.h"

#include "engine/motion/flourishes.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::LimitedSpot {

using Place = LimitedSpotParamPlace;

static const KnownComponent<LimitedSpotTerminalPlace> knownPlace;

constexpr Colour plain{1, 1, 1, 1}, grey = Util::ConvertHexColorToColor(0x8a8a9c),
                                    used = Util::ConvertHexColorToColor(0x777788, 0.5f);

static Asset<Sprite> FaceOf(const IkuseiDataManager::Partner& partner) {
  return IkuseiUtil::GetFaceIcon(partner.charaId, false, partner.isAdult);
}

// ---- a place

void LimitedSpotTerminalPlace::Initialize(Place place, Callback<> onClick) {
  // The sprite's name ends in the number of the place, so place 3 uses run_shell_3.
  spotIcon->SetSprite(ViewSprite(fmt::format("run_shell_{}", int(place))));
  tapButton->OnClick.Add(std::move(onClick));
}

void LimitedSpotTerminalPlace::SetEnableButton(bool isEnabled) { tapButton->SetOn(isEnabled); }

void LimitedSpotTerminalPlace::SetClearPlaceInfo() {
  nothingInfo->SetActive(true);
  departureInfo->SetActive(false);
}

// Used for planned and departed partners alike. It undoes SetClearPlaceInfo, and the caller then
// adds the details with ShowPlan or ShowDepartureInfo.
void LimitedSpotTerminalPlace::ShowPartner(Asset<Sprite> face, ParamType attribute) {
  nothingInfo->SetActive(false);
  departureInfo->SetActive(true);
  faceIcon->SetSprite(std::move(face));
  paramIcon->SetSprite(ParamSprite(attribute));
}

// Shows a choice that hasn't departed yet. The same view may have shown a departure before, so the
// basket colours and the departure icon are reset here.
void LimitedSpotTerminalPlace::ShowPlan(DeparturePlan::Entry entry, bool isCurrent, bool isMatch) {
  SetCurrent(isCurrent);
  // The number of baskets is also the number of turns: three baskets are shown as three turns.
  turnText->SetText(fmt::format("{}ターン", entry.itemCount));
  ShowFirst(itemIcons, entry.itemCount);
  for (const auto& basket : itemIcons) basket->SetColour(plain);
  sameParamIcon->SetActive(isMatch);
  departureIcon->SetActive(false);
  // Since each edit redraws the terminal, the icon shakes again after every edit while a suitable
  // partner is planned for the current place.
  if (isMatch && isCurrent) SetActiveIconAnimation();
}

// One basket fades for each turn that has passed.
void LimitedSpotTerminalPlace::ShowDepartureInfo(const ParamSpotInfo& info) {
  SetCurrent(false);
  turnText->SetText(fmt::format("<size=17>あと</size> {}ターン", info.remainTurn));
  ShowFirst(itemIcons, info.takeItemCount);
  // With four baskets taken and one turn left, basket 0 stays plain and baskets 1 to 3 fade. Icons
  // past the taken count get a colour too, but ShowFirst has dealt with their visibility.
  for (size_t i = 0; i < itemIcons.size(); ++i) itemIcons[i]->SetColour(int(i) < info.remainTurn ? plain : used);
  sameParamIcon->SetActive(false);
  departureIcon->SetActive(true);
}

void LimitedSpotTerminalPlace::ShowStay(int turns) {
  stayText->SetText(turns > 0 ? fmt::format("<size=17>残り</size> {}ターン", turns) : "");
}

void LimitedSpotTerminalPlace::SetActiveIconAnimation() {
  // A running shake is finished first. Otherwise the new one would start from a tilted angle and
  // could leave the icon askew.
  shake.Complete();
  shake = PunchRotation(spotIcon->object, {0, 0, 15}, 0.5);
}

void LimitedSpotTerminalPlace::Describe(Description& d) {
  using T = LimitedSpotTerminalPlace;
  d.Members<&T::tapButton, &T::currentSelectFrame, &T::departureInfo, &T::sameParamIcon, &T::departureIcon,
            &T::spotIcon, &T::faceIcon, &T::paramIcon, &T::nothingInfo, &T::turnText, &T::stayText, &T::itemIcons>();
}

// ---- a partner

void LimitedSpotTerminalPartner::Initialize(Asset<Sprite> face, ParamType attribute, Callback<> onClick) {
  characterIcon->SetSprite(std::move(face));
  paramIcon->SetSprite(ParamSprite(attribute));
  tapButton->OnClick.Add(std::move(onClick));
}

// The flags can overlap, so their order matters: the partner of the current place counts as
// planned as well, and isSelecting is therefore tested before isSelected.
void LimitedSpotTerminalPartner::ChangeCharacterIcon(bool isSelecting, bool isSelected, bool isAway, bool canSelect) {
  tapButton->SetOn(canSelect);
  partnerBg->object.SetActive(isSelected || isAway);
  partnerBg->SetColour(Util::ConvertHexColorToColor(isSelecting ? 0xffb8cc : isSelected ? 0xffe9a8 : 0xc8c4d0));
  stateText->SetText(isSelecting ? "選択中" : isAway ? "おでかけ中" : "");
  // The icons follow canSelect and not isAway, so they are grey exactly when the button is off.
  for (Image* icon : {&*characterIcon, &*paramIcon}) icon->SetColour(canSelect ? plain : grey);
}

void LimitedSpotTerminalPartner::Describe(Description& d) {
  using T = LimitedSpotTerminalPartner;
  d.Members<&T::tapButton, &T::partnerBg, &T::characterIcon, &T::paramIcon, &T::stateText>();
}

// ---- the terminal

static Place PlaceAt(size_t button) { return Place((button + 1) % places); }

// Meant to run once per terminal, since another call would add further click handlers and partner
// icons. Icons are made for the partners that the run has at this moment.
void LimitedSpotTerminal::Initialize(LimitedSpotDataManager& data) {
  // Each handler stores its place by value, because the loop index is gone by the time of a click.
  for (size_t i = 0; i < areaButtons.size(); ++i)
    areaButtons[i]->Initialize(PlaceAt(i), {*this, [this, place = PlaceAt(i)] { onClickPlace.Raise(place); }});
  for (const auto& [slot, partner] : data.Partners()) {
    auto& icon = Instantiate<LimitedSpotTerminalPartner>(partnerIconParent.Get());
    icon.Initialize(FaceOf(partner), data.GetPartnerParamType(slot),
                    {*this, [this, slot] { onClickPartner.Raise(slot); }});
    partnerIcons.Add(slot, icon);
  }
}

void LimitedSpotTerminal::Show(LimitedSpotDataManager& data, const DeparturePlan& plan) {
  for (int place = 0; place < places; ++place) ShowPlace(Place(place), data, plan);
  for (const auto& [partner, icon] : partnerIcons)
    icon->ChangeCharacterIcon(plan.Current().partner == partner, plan.IsPlanned(partner), !plan.IsAtHome(partner),
                              plan.CanSelectPartner(partner));
  ShowItemCount(plan);
  IkuseiUtil::SetEnabledGrayscaleButton(*execSpecialCommandButton, plan.GetCanExecSpecialCommand());
}

// Draws one place in one of three states: a partner is already there, one is planned, or it is
// empty. A departure in the data is tested first and so takes precedence over the plan.
void LimitedSpotTerminal::ShowPlace(Place place, LimitedSpotDataManager& data, const DeparturePlan& plan) {
  // The inverse of PlaceAt. Adding places - 1 avoids a negative index: with six places, place 0
  // gives 5 and place 1 gives 6 % 6 = 0.
  LimitedSpotTerminalPlace& view = *areaButtons[size_t(int(place) + places - 1) % places];
  const bool isSpecial = place == Place::Special;
  view.object.SetActive(!isSpecial || data.AppearRandomAreaState() != RandomParamPlaceState::DisAppear);
  view.ShowStay(isSpecial ? data.ProgressRandomAreaTurn() : 0);
  view.SetEnableButton(plan.IsSelectable(place));
  if (const ParamSpotInfo info = data.ParamPlaceDic().Get(place); info.partnerType != PartnerType::None) {
    view.ShowPartner(FaceOf(data.Partners().Get(info.partnerType)), info.cardParamType);
    return view.ShowDepartureInfo(info);
  }
  const DeparturePlan::Entry entry = plan.SelectingInfoDic().Get(place);
  // The plan's current place gets the frame only if it can be selected.
  const bool isCurrent = plan.IsSelectable(place) && place == plan.currentSelectingPlace;
  if (entry.partner == PartnerType::None) {
    view.SetClearPlaceInfo();
    // The frame has to be set here, because an empty place never reaches ShowPlan, which sets it
    // otherwise.
    return view.SetCurrent(isCurrent);
  }
  const ParamType attribute = data.GetPartnerParamType(entry.partner);
  view.ShowPartner(FaceOf(data.Partners().Get(entry.partner)), attribute);
  view.ShowPlan(entry, isCurrent, Suits(place, attribute));
}

// Baskets that are planned already are bright.
void LimitedSpotTerminal::ShowItemCount(const DeparturePlan& plan) {
  const int held = plan.HeldItems(), planned = plan.GetAmountSelectingItem();
  items->SetActive(held > 0);
  itemNothinIcon->SetActive(held == 0);
  ShowFirst(itemIcons, held);
  // The planned baskets are the last of the held ones. With five held and two planned, icons 0 to
  // 2 are dimmed and icons 3 and 4 are plain.
  for (size_t i = 0; i < itemIcons.size(); ++i) itemIcons[i]->SetColour(int(i) >= held - planned ? plain : used);
  IkuseiUtil::SetEnabledGrayscaleButton(*plusButton, plan.CanAddItem());
  IkuseiUtil::SetEnabledGrayscaleButton(*minusButton, plan.CanRemoveItem());
}

void LimitedSpotTerminal::Describe(Description& d) {
  using T = LimitedSpotTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::execSpecialCommandButton, &T::plusButton, &T::minusButton, &T::areaButtons, &T::itemIcons,
            &T::partnerIconParent, &T::items, &T::itemNothinIcon>();
}

}  // namespace Ikusei::LimitedSpot
