// The confirmation windows of a character's room.
#pragma once

#include "data/house/room_records.h"

class Z8Window;

// The base class of the windows that reset the gauge of understanding ("rikaido"). The opener sets the actions of the
// buttons; unknown button numbers are ignored.
class RikaidoWindowBase : public Component {
 public:
  static constexpr int cancelBtnNo = 0, confirmBtnNo = 1;

  // The action receives the number of resets to use, or -1 for the cancel button.
  void SetButtonAction(int no, Callback<int> action);
  void SetButtonEnable(int no, bool isEnabled, bool isPlain);  // isPlain: false greys the button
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

// Lets the player use up to three resets, each of which allows one more rise of the gauge in the current period.
class RikaidoWindow2 : public RikaidoWindowBase {
 public:
  void Open(bool isTutorial);  // isTutorial: tapping outside doesn't cancel, and the window leaves space for the guide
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

// Confirms the use of a droplet, an item for having tea with the character. If the player has none, leads to the shop.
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
void ShowReleaseCondition(Manager::CharaId chara, int needed);  // needed: the understanding that unlocks something
}  // namespace House
