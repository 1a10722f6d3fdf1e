// TitleWindow: selects a title ("shougou", a badge of honour) for one of the two slots in the player's profile.
#pragma once

#include "framework/lists/content_loop_vertical.h"
#include "home/menu/profile/profile_edits.h"

class Z8Button;
class Z8TabButton;

using WornTitles = std::array<Manager::ShougouId, 2>;

// Puts a title into slot 0 or 1. If the other slot contains it, the titles swap places, unless that would leave the
// first slot empty.
WornTitles WearTitle(WornTitles worn, size_t slot, Manager::ShougouId id);
void ShowTitleIcon(Image& image, Manager::ShougouId id);  // id 0 shows the blank badge

class TitleContent : public LoopContentBase<Manager::ShougouId> {
 public:
  void Init(const FuncList& funcList) override;  // funcList: what a tap does, and what a long press does
  void ShowTitle(bool isOwned, bool isNew);
  void SetSelect(const WornTitles& worn);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> shougouButton;
  Ref<Image> shougouImage;
  Ref<Object> newImage;
  std::array<Ref<Object>, 2> slotMarks;
};

class TitleContentLoopVertical : public ContentLoopVertical<Manager::ShougouId, TitleContent> {
 public:
  void ContentSetInfo(TitleContent& cell, const Manager::ShougouId& id) override;
  void RedrawShougou();

  std::vector<Manager::ShougouId> newGetShouguList;
  WornTitles worn{};
};

class TitleWindow : public ProfileDialog {
 public:
  // selectShougou: the slot, 1 or 2. The callback runs when the new titles have been saved.
  void Init(int selectShougou, Callback<> callback);
  void OKButton();
  static void Describe(Description& d);

 private:
  void TapShougou(Manager::ShougouId id);
  void LongTapShougou(Manager::ShougouId id);
  void OnGetOnlyAppearButton();
  void CancelButton();
  void SaveGetShougou();

  Ref<TitleContentLoopVertical> contentLoop;
  Ref<Image> getButtonImage;
  Ref<Text> getButtonText, slotText;
  Ref<Object> noneObject;
  std::array<Asset<Sprite>, 2> getButtonSprites;
  std::vector<Manager::ShougouId> alreadyGetShouguList;
  size_t slot = 0;
  bool isGetOnly = false;
};

class ShougouDetailWindow : public ProfileDialog {
 public:
  void SettingInit(Manager::ShougouId id);     // for a title that the player owns
  void NoSyougouInit(Manager::ShougouId id);   // for a title that the player lacks, with its reward
  void GetSyougouInit(Manager::ShougouId id);  // for a title that the player has just earned
  static void Describe(Description& d);

 private:
  void Show(Manager::ShougouId id, bool showsIcon, std::string state);
  void ShowReward(Manager::ShougouId id, bool showsCount);

  Ref<Image> shougouImage;
  Ref<Text> getText, getConditionText, itemNameText;
  Ref<Object> thisWindowRect, getRewardObject, itemParent;
};
