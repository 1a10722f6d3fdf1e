// MpMeter: the player's MP before a battle, what the battle costs, and the toggle that skips its replay.
#pragma once

#include "engine/component.h"

class Image;
class Text;
class Toggle;

class MpBar : public Component {
 public:
  void OnStart() override;
  void Show(bool isFilled, bool blinks);
  static void Describe(Description& d);

 private:
  Ref<Image> fill, glow;
};

class MpMeter : public Component {
 public:
  // mpCost: none shows no cost. skipKey: the setting that stores the toggle; empty hides the toggle.
  void Init(std::optional<int> mpCost, std::string_view skipKey = {});
  void InitFree();  // for a battle of the tutorial, which costs no MP
  void Refresh();   // call it after the player's MP have changed

  // Whether the battle may start now. Otherwise it offers to restore MP.
  bool CheckStart();

  static void Describe(Description& d);

 private:
  Task<> CountDown();
  void OnSkip(bool isOn);

  int useMp = 0;
  std::string skipKey;
  std::vector<Ref<MpBar>> mpBars, mpOverBars;  // a bar for each point, up to the maximum and beyond it
  Ref<Text> useMpText, mpBarText, mpRecoverTimeText;
  Ref<Toggle> skipCheck;
  Work counting;
};
