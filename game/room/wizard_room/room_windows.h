// The confirmations of a wizard's room.
#pragma once

#include "data/house/room_records.h"

class Z8Window;

// What the two windows for gauge resets share: buttons whose actions their opener sets. Unknown numbers are ignored.
class RikaidoWindowBase : public Component {
 public:
  static constexpr int cancelBtnNo = 0, confirmBtnNo = 1;

  void SetButtonAction(int no, Callback<int> action);  // it gets the number of resets, or -1 from the cancel button
  void SetButtonEnable(int no, bool isEnabled, bool isPlain);  // not plain: grey
  void Close();
  static void Describe(Description& d);

 protected:
  void OnTapButton(int no);

  Ref<Z8Window> window;
  int useItemCount = 1;

 private:
  static bool IsButton(int no) { return no == cancelBtnNo || no == confirmBtnNo; }

  std::array<Ref<Image>, 2> buttons;
  std::array<Callback<int>, 2> actions;
};

// Confirms the use of a single gauge reset.
class RikaidoWindow : public RikaidoWindowBase {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  void OnTapCurtain() { OnTapButton(cancelBtnNo); }

  Ref<Text> itemNowCountText, itemRemainCountText;
};

// Refreshes the period's raises with up to three gauge resets.
class RikaidoWindow2 : public RikaidoWindowBase {
 public:
  void Open(bool isTutorial);  // then its curtain doesn't cancel, and it leaves room for the guide
  static void Describe(Description& d);

 private:
  void SetData(int count);
  void OnTapPlusMinusButton(bool isMinus) { SetData(useItemCount + (isMinus ? -1 : 1)); }
  void OnTapCurtain();

  Ref<Object> frame;
  Ref<Text> detailText, useItemCountText, remainCount_now, remainCount_next, useItemCount_now, useItemCount_next;
  Ref<Image> minusImage, plusImage;
  bool isRikaidoTutorial = false;
};

// Spends a droplet on a character; for a player without one it leads to the shop.
class DropletConfirmWindow : public Component {
 public:
  void Init(Manager::CharaId chara, Callback<> onUsed);
  static void Describe(Description& d);

 private:
  void OnOkButton() { StartTask(Use()); }
  Task<> Use();
  void OnShop();
  void Close();

  Ref<Z8Window> window;
  Ref<Text> detailText, currentItemCount, nextItemCount;
  Ref<Object> iconParent, lackPanel, confirmPanel;
  Manager::CharaId charaId{};
  Callback<> callback;
};

namespace House {
const Manager::RoomCharaInfo::Info& RoomOf(Manager::CharaId chara);
std::string_view CostumeName(int iconId);
void ShowReleaseCondition(Manager::CharaId chara, int needed);
}  // namespace House
