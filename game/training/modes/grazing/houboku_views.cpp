/*
 * Draws the flocks, the grass and the pastures, both beside the actions and in the terminal where
 * a move is chosen. The views hold no rules: what they show comes from HoubokuDataManager and the
 * pasture table and is as old as the last call that filled them. In the terminal a tap reports the
 * candidate's index through onSelect, and that index fits only the list that the last Show copied.
 */
#include "training/modes/grazing/houboku_views.h"

#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Grazing {

static const KnownComponent<HoubokuMiniInfo> knownInfo;
static const KnownComponent<BokusoutiView> knownPasture;

// None would get the white picture too, so it has to be filtered out first, as ShowSheep does.
Asset<Sprite> SheepSprite(SheepType type) {
  return ViewSprite(type == SheepType::Black ? "run_sheep_black" : "run_sheep_white");
}

void ShowSheep(Image& image, SheepType type) {
  image.object.SetActive(type != SheepType::None);
  if (type != SheepType::None) image.SetSprite(SheepSprite(type));
}

// The picture follows the enum's number: WetLand is run_pasture_8. Reordering HoubokuPlace would
// swap the pictures.
static Asset<Sprite> PlaceSprite(HoubokuPlace place) { return ViewSprite(fmt::format("run_pasture_{}", int(place))); }

static Colour GrassColour(int percent) {
  // One colour for each result of GrassBand, 0 to 4: 70% is band 1 and takes the second. The
  // colour thus changes at the same borders as the growth of the flocks.
  constexpr int colours[] = {0x5cb848, 0x9cb83c, 0xe8b030, 0xe85c48, 0x8c8c8c};
  return Util::ConvertHexColorToColor(colours[GrassBand(percent)]);
}

// ---- beside the actions

void HoubokuActionButton::SetPercent(int per) {
  // The gauge takes a fraction: 65% becomes 0.65.
  SetGauge(float(per) / 100, fmt::format("{}%", per));
  feedBar->SetColour(GrassColour(per));
}

void HoubokuActionButton::Describe(Description& d) {
  // The base class lists its own members; without this call they would be left out.
  GaugeActionButton::Describe(d);
  d.Members<&HoubokuActionButton::feedBar>();
}

void HoubokuCommuButton::Describe(Description& d) { d.Members<&HoubokuCommuButton::sheep>(); }

void HoubokuSheepCountView::Show(HoubokuDataManager& data) {
  const auto count = [&](SheepType type) { return fmt::format("{}<size=16>頭</size>", data.SheepCount(type)); };
  whiteSheepCount->SetText(count(SheepType::White));
  blackSheepCount->SetText(count(SheepType::Black));
  // The badge stands for an announced change, not for the weather of this turn.
  weatherBadge->SetActive(data.NextChangeWeather());
}

void HoubokuSheepCountView::Describe(Description& d) {
  using T = HoubokuSheepCountView;
  d.Members<&T::whiteSheepCount, &T::blackSheepCount, &T::weatherBadge>();
}

// ---- pastures

void BokusoutiView::Show(const BokusoutiInfo& info, int consumeFeedByTurn) {
  ShowSheep(*sheepIcon, info.mainSheep);
  placeIcon->SetSprite(PlaceSprite(info.houbokuPlace));
  placeName->SetText(std::string(info.placeName));
  // `consumeFeedByTurn` is the amount in per cent here, while the field of that name in `info` is
  // the index of a constant. Callers look the amount up with ConsumeFeed.
  consumeFeed->SetText(fmt::format("ー{}%", consumeFeedByTurn));
  description->SetText(std::string(info.description));
}

void BokusoutiView::Describe(Description& d) {
  using T = BokusoutiView;
  d.Members<&T::sheepIcon, &T::placeIcon, &T::placeName, &T::consumeFeed, &T::description>();
}

void HoubokuMiniInfo::Show(const BokusoutiInfo& info) {
  ShowSheep(*sheepIcon, info.mainSheep);
  placeIcon->SetSprite(PlaceSprite(info.houbokuPlace));
  placeName->SetText(std::string(info.placeName));
  // The same cell is filled again for other pastures, so an old selection must go.
  SetSelected(false);
}

void HoubokuMiniInfo::SetSelected(bool isSelected) {
  iconSelectFrame->SetActive(isSelected);
  placeName->SetColour(isSelected ? Util::pink_color : Util::black_color);
}

void HoubokuMiniInfo::Describe(Description& d) {
  using T = HoubokuMiniInfo;
  d.Members<&T::button, &T::sheepIcon, &T::placeIcon, &T::placeName, &T::iconSelectFrame>();
}

// ---- the terminal

void HoubokuTerminal::Initialize(HoubokuDataManager& run) {
  data = &run;
  // The handler keeps the slot's number and not its pasture, so it fits whatever Show puts there
  // later.
  for (size_t i = 0; i < bokusoutiInfos.size(); ++i)
    bokusoutiInfos[i]->button->OnClick.Add(*this, [this, i] { OnClickCandidate(int(i)); });
}

void HoubokuTerminal::Show() {
  const int feed = data->HaveFeedPer();
  const BokusoutiInfo& current = data->CurrentBokusouti();
  currentBokusouti->Show(current, data->ConsumeFeed(current));
  haveFeedText->SetText(fmt::format("{}%", feed));
  haveFeedBarImage->SetFillAmount(float(feed) / 100);
  haveFeedBarImage->SetColour(GrassColour(feed));
  const auto count = [&](SheepType type) { return fmt::format("{}<size=18>頭</size>", data->SheepCount(type)); };
  haveWhiteSheepCount->SetText(count(SheepType::White));
  haveBlackSheepCount->SetText(count(SheepType::Black));
  whiteSheepHyouka->SetSprite(ViewSprite(fmt::format("run_flock_{}", int(data->CurrentWhiteHyouka()))));
  blackSheepHyouka->SetText(std::to_string(data->CurrentBlackHyouka()));

  moveCost->SetText(StaminaCost(data->MoveCost(), data->Stamina()));
  // No slot has this number, so the first tap on slot 0 selects it instead of opening its details.
  selectedIdx = -1;
  candidates = data->HaveBokusoutiList();
  notHaveKouhotiImage->SetActive(candidates.empty());
  for (size_t i = 0; i < bokusoutiInfos.size(); ++i) {
    // With two candidates, slots 0 and 1 are shown and the others hidden, which keeps taps within
    // the list.
    bokusoutiInfos[i]->object.SetActive(i < candidates.size());
    if (i < candidates.size()) bokusoutiInfos[i]->Show(GetBokusoutiInfoById(candidates[i]));
  }
  // A move needs a selected pasture, so the button waits for OnClickCandidate.
  IkuseiUtil::SetEnabledGrayscaleButton(*doMoveBokusoutiButton, false);
}

// The first tap selects a pasture, the second shows its details.
void HoubokuTerminal::OnClickCandidate(int idx) {
  onSelect.Raise(idx);
  if (idx == selectedIdx) {
    const BokusoutiInfo& info = GetBokusoutiInfoById(candidates.at(size_t(idx)));
    detailBokusouti->Show(info, data->ConsumeFeed(info));
    return placeDetailWin->Open();
  }
  selectedIdx = idx;
  for (size_t i = 0; i < bokusoutiInfos.size(); ++i) bokusoutiInfos[i]->SetSelected(int(i) == idx);
  // Exactly enough stamina will do: a cost of 20 with 20 left enables the button.
  IkuseiUtil::SetEnabledGrayscaleButton(*doMoveBokusoutiButton, data->CanExecSpecialCommand());
}

void HoubokuTerminal::CloseDetail() { placeDetailWin->Close(); }

void HoubokuTerminal::Describe(Description& d) {
  using T = HoubokuTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::doMoveBokusoutiButton, &T::currentBokusouti, &T::detailBokusouti, &T::placeDetailWin,
            &T::haveFeedBarImage, &T::whiteSheepHyouka, &T::haveFeedText, &T::haveWhiteSheepCount,
            &T::haveBlackSheepCount, &T::blackSheepHyouka, &T::moveCost, &T::bokusoutiInfos, &T::notHaveKouhotiImage,
            &T::CloseDetail>();
}

}  // namespace Ikusei::Grazing
