// Selective draws: the player unlocks some of several draws ("titles"), either with an item for each or up to a fixed
// number. An unlocked title is then an ordinary draw.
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

// The lobby's button for a selective draw. It replaces the buttons that start a draw.
class SelectiveGachaButton : public Component {
 public:
  void Init(const GachaData::SelectiveGachaInfo::Info& info, Object& windows);
  void OpenList();
  static void Describe(Description& d);

 private:
  Ref<Image> buttonImage, iconImage;
  Ref<Text> costCountText;
  Ref<Object> textImageObj, windows;
  std::array<Asset<Sprite>, 2> buttonSprites;  // for draws that need an item to unlock a title, and for others
  Manager::GachaId gacha{};
};

class SelectiveGachaListContent : public LoopContentBase<TargetGachaTitle> {
 public:
  // funcList: what a tap on the row does, and what a tap on its details does.
  void Init(const FuncList& funcList) override;
  // number: the title's position in the player's selection, from 1; 0 if it isn't selected.
  void Show(const TargetGachaTitle& title, bool isTouchable, bool isMasked, int number);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button, detailButton;
  Ref<GachaBannerPicture> banner;
  Ref<Image> typeImage;
  std::array<Asset<Sprite>, 2> typeSprite;  // the labels for picked-up cards (tag 1) and for reprints
  Ref<Object> InactiveObj, multiSelectFrame, openText;
  Ref<Text> selectNo, gachaNameText;
};

class SelectiveGachaListContentLoop : public ContentLoopVertical<TargetGachaTitle, SelectiveGachaListContent> {
 public:
  void ContentSetInfo(SelectiveGachaListContent& row, const TargetGachaTitle& title) override;

  std::optional<Manager::OrderedChoice<Manager::GachaId>> choice;  // empty in a list that only shows titles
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

// Tells the player that they have too few items to unlock a title.
class SelectiveGachaConfirmWindow : public PassingWindow {
 public:
  void SetShortage(Manager::ItemID item);
  static void Describe(Description& d);

 private:
  Ref<Text> descriptionShortage, itemValueText;
  Ref<Image> itemFrame, itemIcon;
};

// Asks for confirmation, and then unlocks the selected titles.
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
