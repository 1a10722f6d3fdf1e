// Selective draws: the player opens some of their titles, for an item each or within an allowance. An opened title is
// an ordinary draw.
#pragma once

#include "data/gacha/gacha_info.h"
#include "engine/asset.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "gacha/choice/choices.h"
#include "gacha/gacha_widgets.h"

class Sprite;
class Z8Button;
using TargetGachaTitle = GachaData::SelectiveGachaInfo::TargetGachaTitle;

// In the lobby, in place of the draw buttons.
class SelectiveGachaButton : public Component {
 public:
  void Init(const GachaData::SelectiveGachaInfo::Info& info, Object& windows);
  void OpenList();
  static void Describe(Description& d);

 private:
  Ref<Image> buttonImage, iconImage;
  Ref<Text> costCountText;
  Ref<Object> textImageObj, windows;
  std::array<Asset<Sprite>, 2> buttonSprites;  // with an opening item, and without
  Manager::GachaId gacha{};
};

class SelectiveGachaListContent : public LoopContentBase<TargetGachaTitle> {
 public:
  void Init(const FuncList& funcList) override;  // a tap on the row, and on its details
  void Show(const TargetGachaTitle& title, bool isTouchable, bool isMasked, int number);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button, detailButton;
  Ref<GachaBannerPicture> banner;
  Ref<Image> typeImage;
  std::array<Asset<Sprite>, 2> typeSprite;
  Ref<Object> InactiveObj, multiSelectFrame, openText;
  Ref<Text> selectNo, gachaNameText;
};

class SelectiveGachaListContentLoop : public ContentLoopVertical<TargetGachaTitle, SelectiveGachaListContent> {
 public:
  void ContentSetInfo(SelectiveGachaListContent& row, const TargetGachaTitle& title) override;

  std::optional<Manager::OrderedChoice<Manager::GachaId>> choice;  // none in a list that only shows titles
};

class SelectiveGachaListWindowController : public PassingWindow {
 public:
  void Init(Manager::GachaId selectGachaId);
  void OKClick();
  void ChosenCancelClick();
  static void Describe(Description& d);

 private:
  int SelectableCount() const;
  void SetGachaOpenCost();
  void GachaClick(const TargetGachaTitle& title);
  void ShowChoice();

  Ref<SelectiveGachaListContentLoop> contentLoop;
  Ref<Object> closeButton, choiceButtons, okButtonMask, noItemObj, needItemObj;
  Ref<Z8Button> okButton;
  Ref<Text> openLimitText, costItemName, costItemCountText;
  Ref<Image> costItemImg;
  GachaData::SelectiveGachaInfo::Info gachaInfo;
};

// The notice that the player has too few items to open a title.
class SelectiveGachaConfirmWindow : public PassingWindow {
 public:
  void SetShortage(Manager::ItemID item);
  static void Describe(Description& d);

 private:
  Ref<Text> descriptionShortage, itemValueText;
  Ref<Image> itemFrame, itemIcon;
};

// Asks whether to open the chosen titles, and opens them.
class SelectiveGachaMultiConfirmWindow : public PassingWindow {
 public:
  void Init(Manager::GachaId selectGachaId, std::vector<TargetGachaTitle> titles);
  void PostGachaOpen();
  static void Describe(Description& d);

 private:
  void SetCostObject(int count);
  Task<> ShowOpened(std::vector<Manager::GachaId> titles);

  Ref<SelectiveGachaListContentLoop> contentLoop;
  Ref<Object> itemValueObj, openCountObj;
  Ref<Image> itemMiniIcon;
  Ref<Text> descriptionConfirm, beforeValueText, aferValueText, openCountText;
  GachaData::SelectiveGachaInfo::Info selectGachaData;
};
