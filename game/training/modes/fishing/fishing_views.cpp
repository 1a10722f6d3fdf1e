/*
 * Puts the state of the fishing mode into pictures, texts and button states. The views keep no
 * copy of the rules' values: whoever changes the data has to call the matching Set or Show method
 * again. In the terminal, confirming a feed closes the window and then raises onUseFeed, whose
 * listener changes the data and calls Show.
 */
#include "training/modes/fishing/fishing_views.h"

#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Fishing {

static Asset<Sprite> FishSprite(FishingFishType fish) {
  // Only Gold has its own picture. None also yields the ordinary fish, so SetButton has to hide
  // the image when there is no fish.
  return ViewSprite(fish == FishingFishType::Gold ? "run_fish_2" : "run_fish_1");
}

void FishingActionButton::SetButton(bool onButton, FishingFishType fish) {
  // After this step the flag is also the index of the button's sprite: 1 with a fish at the spot,
  // 0 otherwise, even if the caller passed true together with None.
  onButton &= fish != FishingFishType::None;
  GetSpecialButton().TargetImage()->SetSprite(buttonSprite[onButton]);
  fishImage->object.SetActive(onButton);
  fishImage->SetSprite(FishSprite(fish));
}

void FishingActionButton::Describe(Description& d) {
  // Describe is static, so the base's version does not run by itself and its members would be left
  // out.
  BasicActionButton::Describe(d);
  d.Members<&FishingActionButton::buttonSprite, &FishingActionButton::fishImage>();
}

void FishingCommuButton::SetFish(bool isHere, ArrowType arrow, FishingFishType fish, bool isDarkening) {
  fishImage->object.SetActive(isHere);
  fishImage->SetSprite(FishSprite(fish));
  // The material is set in both cases, because the image is reused and would otherwise stay grey.
  fishImage->SetMaterial(isDarkening ? IkuseiUtil::GetGrayscaleMaterial() : nullptr);
  rightArrow->SetActive(isHere && (arrow == ArrowType::Right || arrow == ArrowType::Both));
  leftArrow->SetActive(isHere && (arrow == ArrowType::Left || arrow == ArrowType::Both));
}

void FishingCommuButton::Describe(Description& d) {
  using T = FishingCommuButton;
  d.Members<&T::fishImage, &T::rightArrow, &T::leftArrow>();
}

// ---- the band

static std::string NameOf(FishingFishType fish) { return fish == FishingFishType::Gold ? "金の魚" : "魚"; }

Task<> FishingCutIn::ShowFindCutIn(FishingFishType fish) {
  fishImage->SetSprite(FishSprite(fish));
  // Undoes the mirroring that an earlier ShowLostCutIn left on the same image.
  fishImage->object.SetLocalScale({1, 1, 1});
  return Show("<color=#ff1568>" + NameOf(fish) + "</color>を見つけた！",
              IkuseiSoundManager::SENameSpecialCommandSuccess);
}

Task<> FishingCutIn::ShowLostCutIn(FishingFishType fish) {
  fishImage->SetSprite(FishSprite(fish));
  fishImage->object.SetLocalScale({-1, 1, 1});  // mirrored, since the fish swims away
  return Show(NameOf(fish) + "は逃げてしまった…", IkuseiSoundManager::SENameSpecialCommandFailure);
}

void FishingCutIn::Describe(Description& d) {
  ModeBand::Describe(d);
  d.Members<&FishingCutIn::fishImage>();
}

// ---- the terminal

void FishingTerminal::Show(FishingDataManager& data) {
  constexpr std::string_view sizes[] = {"<size=46>小</size>さい", "<size=46>中</size>くらい", "<size=46>大</size>きい",
                                        "<size=46>特大</size>"};
  const bool canFishing = data.CanFishing();
  const int feedNum = data.FeedNum();
  fishImage->SetSprite(FishSprite(data.FishType()));
  turnNumText->SetText(fmt::format("<size=46>{}</size>ターン目", data.TurnNum()));
  // Sizes count from 1, so 1 picks the first text and 4 the last. The size must lie in this range,
  // as the index is not checked.
  sizeText->SetText(std::string(sizes[size_t(data.GetFishSize()) - 1]));
  ShowComponents(data.GetFishComponentList());
  ShowProb(data.GetFishingSuccessProb());

  cost->SetText(StaminaCost(data.FishingCost(), data.Stamina()));
  feedButtonNumText->SetText(std::to_string(feedNum));
  feedNumBeforeText->SetText(std::to_string(feedNum));
  // With 3 feeds the window shows 3 before and 2 after; with none it shows 0 twice instead of -1.
  feedNumAfterText->SetText(std::to_string(std::max(feedNum - 1, 0)));
  // Feeding needs a feed in stock and also that fishing is possible, while the fishing button
  // needs only the latter.
  IkuseiUtil::SetEnabledGrayscaleButton(*feedButton, feedNum >= 1 && canFishing);
  IkuseiUtil::SetEnabledGrayscaleButton(*execButton, canFishing);
}

void FishingTerminal::ShowComponents(const std::vector<ParamType>& fishComponentList) {
  constexpr int colours[] = {0xFF565A, 0xFFAE43, 0x7FC229, 0x25AFE9, 0x9975F5};
  for (size_t i = 0; i < paramImage.size(); ++i) {
    // The list fills the places from the front: with three components, places 0 to 2 are shown and
    // 3 to 9 are hidden. Entries beyond the tenth are not drawn.
    const bool isGathered = i < fishComponentList.size();
    paramBaseImage[i]->object.SetActive(isGathered);
    if (!isGathered) continue;
    paramBaseImage[i]->SetColour(Util::ConvertHexColorToColor(colours[IndexOf(fishComponentList[i])]));
    paramImage[i]->SetSprite(ParamSprite(fishComponentList[i]));
  }
}

void FishingTerminal::ShowProb(int prob) {
  constexpr int colours[] = {0x1D6194, 0x4CA225, 0xDB861A, 0xE25058};
  // The upper bounds belong to their band: 40 is still in the first, 41 and 60 are in the second,
  // 90 is in the third and 91 in the last.
  const int band = prob <= 40 ? 0 : prob <= 60 ? 1 : prob <= 90 ? 2 : 3;
  probBaseImage->SetColour(Util::ConvertHexColorToColor(colours[band]));
  probText->SetText(fmt::format("{}%", prob));
}

void FishingTerminal::OpenFeedWindow() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  feedUseWindow->Open();
}

void FishingTerminal::CloseFeedWindow() { feedUseWindow->Close(); }

void FishingTerminal::UseFeed() {
  // The event is raised from the window's closing callback, not directly. CloseFeedWindow passes
  // no callback, so leaving the window that way uses no feed.
  feedUseWindow->Close([this] { onUseFeed.Raise(); });
}

void FishingTerminal::Describe(Description& d) {
  using T = FishingTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::execButton, &T::feedButton, &T::fishImage, &T::probBaseImage, &T::feedButtonNumText, &T::turnNumText,
            &T::sizeText, &T::probText, &T::feedNumBeforeText, &T::feedNumAfterText, &T::cost, &T::paramBaseImage,
            &T::paramImage, &T::feedUseWindow, &T::OpenFeedWindow, &T::CloseFeedWindow, &T::UseFeed>();
}

}  // namespace Ikusei::Fishing
