// GachaSelectController: the lobby of the draws. It shows the selected draw with its buttons, above a row with the
// banners of all draws.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "gacha/gacha_widgets.h"

class CanvasGroup;
class GachaBannerAnimation;
class GachaButtons;
class GachaCarousel;
class UITextGradient;

class GachaSelectController : public Component {
 public:
  void Init(Manager::GachaId show_gacha_id);  // shows this draw, or the first one if it isn't available
  void Close();

  void OpenGachaInfo();
  void OpenStepGachaInfo();
  void OpenExchangeShop();
  void OpenGachaList();
  void OpenPUSelectWindow();
  void OpenPUCardWindow();
  void BackScreen();
  static void Describe(Description& d);

 private:
  using Gacha = GachaData::GachaTable::Info;
  void Refresh();
  void ListDraws(std::vector<Manager::GachaId> draws, Manager::GachaId shown);
  void OpenGacha(Manager::GachaId gachaId);
  void ShowLogo(const Gacha& gacha);
  void SetGradiationText(const std::string& gradientColor);  // two colours, from top to bottom: "RRGGBB#RRGGBB"
  void ShowPeriod(const Gacha& gacha);
  void SetPremiumStoneObj();  // shows how many the player holds of the item that comes with each draw
  void FadeInAnimation();
  void MarkDrawsAsSeen();

  Ref<Z8Window> this_win;
  Ref<Object> drawParts, emptyNotice, subWindowParent;
  Ref<GachaBannerAnimation> gachaBannerAnimation;
  Ref<GachaCarousel> carousel;
  Ref<GachaButtons> gachaButtons;
  Ref<Object> sentaku_particle, gachaInfoButton, rePrintIconGacha;
  Ref<CanvasGroup> eventLogoObj, gachaTextObj, item_cost_view_canvas;
  Ref<Image> eventLogo_img;
  Ref<UITextGradient> logoGachaText;
  Ref<PickupCharacter> pickupCharaText;
  Ref<Text> gachaText, kaisai_date;
  Ref<Object> premium_stone_parent;
  Ref<Image> premium_stone_icon;
  Ref<Text> premium_stone_count;

  std::vector<Manager::GachaId> actual_gacha_ids;
  Manager::GachaId selected_gachaid{};
  Sequence fadeIn;
};
