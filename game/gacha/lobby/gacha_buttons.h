// The buttons that start draws, and the lobby's panel of them.
#pragma once

#include "data/gacha/gacha_info.h"
#include "engine/asset.h"
#include "engine/component.h"

class Image;
class SelectiveGachaButton;
class Sprite;
class Text;

// A single draw, ten, a step, or the result's "once more".
class GachaButton : public Component {
 public:
  // `windows` becomes the parent of its confirmation.
  void Init(const GachaData::GachaButtonTable::Info& gachaButtonInfo, const GachaData::GachaInfo::Info& gacha_api_info,
            Object& windows);
  void GachaPushButton();
  static void Describe(Description& d);

 private:
  void ShowFace(GachaData::GachaButtonColor colour, const std::string& title);
  void ShowMarks(GachaData::GachaButtonTypeId guarantee, int step);

  bool is_result = false;
  Ref<Image> gachaButtonImg, iconImage, gachaButtonType, step_view;
  Ref<Text> title_tmp, costCountText, step_num;
  std::vector<Asset<Sprite>> buttonSprite, kakuteiSprite;  // by colour and by guarantee, from 1
  std::vector<Colour> outlineColours;                      // by colour
  Ref<Object> parent;
  Manager::GachaId gacha_id{};
  GachaData::GachaButtonId button_id{};
};

// The buttons of the draw that the lobby shows, below a line with the stock of its cost item or the text of its step.
class GachaButtons : public Component {
 public:
  void SetButton(Manager::GachaId id);
  void ShowStock();  // of the cost item
  void OpenGachaTutorial();
  static void Describe(Description& d);

 private:
  void SetSelectiveButton(const GachaData::GachaTable::Info& gacha);
  void SetNormalButtons(const GachaData::GachaTable::Info& gacha);
  void SetGachaCostView(Manager::ItemID item);
  void SetStepGachaCostView(const std::string& text);

  std::vector<Ref<GachaButton>> gachaButtons;
  Ref<SelectiveGachaButton> selectGachaButton;
  Ref<Object> selectPUButton, selectedCardButton, windows;
  Ref<Object> itemLine, stepLine;
  Ref<Image> item_cost_img;
  Ref<Text> item_cost_name, item_cost_count, step_info_text;
  Manager::ItemID costItem{};  // whose stock is shown
};
