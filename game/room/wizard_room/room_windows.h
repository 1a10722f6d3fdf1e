// The confirmations of a wizard's room.
#pragma once

#include "data/ids.h"

class Z8Window;

// Refreshes the period's raises with up to three gauge resets.
class RikaidoWindow2 : public Component {
 public:
  void Open(Callback<int> onConfirm);  // with the number of resets
  void OpenForTutorial();              // nothing closes it, until:
  void AllowCancel(Callback<> onCancel);

  static void Describe(Description& d);

 private:
  void SetData(int count);
  void Step(int by) { SetData(useItemCount + by); }
  void Confirm();
  void Cancel();
  void OnTapCurtain();

  Ref<Z8Window> window;
  Ref<Text> detailText, useItemCountText, remainCount_next, useItemCount_now, useItemCount_next;
  Ref<Image> minusImage, plusImage, okImage;
  Callback<int> confirmed;
  Callback<> cancelled;
  int useItemCount = 1;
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
std::string_view CostumeName(int iconId);
void ShowReleaseCondition(Manager::CharaId chara, int needed);  // of a face or a costume
}  // namespace House
