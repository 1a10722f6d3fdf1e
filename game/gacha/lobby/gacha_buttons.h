// The buttons that start a draw, and the panel with these buttons in the lobby.
#pragma once

#include "data/gacha/gacha_info.h"
#include "engine/asset.h"
#include "engine/component.h"

class Image;
class SelectiveGachaButton;
class Sprite;
class Text;

// Starts a draw of one card or ten, or the next step of a draw with steps. On the result screen, it repeats the draw.
class GachaButton : public Component {
 public:
  // `windows` becomes the parent of the confirmation window.
  void Init(const GachaData::GachaButtonTable::Info& gachaButtonInfo, const GachaData::GachaInfo::Info& gacha_api_info,
            Object& windows);
  void GachaPushButton();
  static void Describe(Description& d);

 private:
  void ShowFace(GachaData::GachaButtonColor colour, const std::string& title);
  void ShowMarks(GachaData::GachaButtonTypeId guarantee, int step);

  bool is_result = false;  // whether the button is on the result screen
  Ref<Image> gachaButtonImg, iconImage, gachaButtonType, step_view;
  Ref<Text> title_tmp, costCountText, step_num;
  // The button in each GachaButtonColor, and the mark of each guarantee (GachaButtonTypeId), both from the value 1.
  std::vector<Asset<Sprite>> buttonSprite, kakuteiSprite;
  std::vector<Colour> outlineColours;  // for each GachaButtonColor
  Ref<Object> parent;
  Manager::GachaId gacha_id{};
  GachaData::GachaButtonId button_id{};
};

// The buttons of the selected draw. The line above them shows how many of the required item the player holds, or the
// text of the current step.
class GachaButtons : public Component {
 public:
  void SetButton(Manager::GachaId id);
  void ShowStock();  // shows how many of the required item the player holds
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
  Manager::ItemID costItem{};  // the item whose number is shown
};
