// The result of a draw, which the draw tab shows after the animation.
#pragma once

#include "data/gacha/gacha_info.h"
#include "engine/asset.h"
#include "framework/windows/passing_window.h"
#include "gacha/gacha_widgets.h"

class GachaButton;
class GridLayout;
class OmikujiController;
class Sprite;

// One drawn card; a tap opens its details.
class GachaGetKyara : public Component {
 public:
  void Init(Manager::CardId card_id, bool is_new);
  void GetKyaraDetail();
  static void Describe(Description& d);

 private:
  void ShowMarks(bool is_new);  // shows the marks once the card is visible

  Ref<Image> cardIcon, attribute_img;
  Ref<Object> newImage, m_ssrFrame;
  std::array<Asset<Sprite>, 5> attribute_spr;
  Manager::CardId card_id{};
};

class GachaResultController : public PassingWindow {
 public:
  void Init();  // reads the result from the store
  void OnUpdate() override;
  void OKButton();
  static void Describe(Description& d);

 private:
  using Offer = GachaData::GachaInfo::Info;
  // First tells the player about cards that exceeded the limit, then runs `next`.
  static void CheckLimitCardError(Callback<> next);
  void ShowCards();
  void ShowNextStep(const Offer& offer);
  void ShowRetry(const Offer& offer);
  void ShowStock();
  void ShowBonus();
  void OpenGachaTutorial();

  Manager::ItemID retryCost = Manager::ItemID::none;  // what repeating the draw costs; none if it can't be repeated
  Ref<Image> Bg;
  Asset<Sprite> SSR_BG;
  Ref<Object> ssrEffect, windows;
  Ref<GridLayout> gridLayoutGroup;
  Ref<GachaButton> RetryButton;
  Ref<Object> costCount_parent, rewardCountObj, stepInfoRect, puStepInfoRect;
  Ref<Image> useItemIcon, rewardItemIcon;
  Ref<Text> costCountText, costCountText_item, costCountText_paid, rewardItemCount, myItemCountText;
  Ref<Text> stepInfoText, puStepInfoText, puStepText;
  Ref<OmikujiController> omikujiController;
  Ref<Object> tutorialNoTapArea, tutorialGachaText;
};
