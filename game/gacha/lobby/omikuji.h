// The fortune slip (omikuji) that comes with some draws and can win an item. The server has already drawn it; this
// shows it above the draw's result.
#pragma once

#include "data/gacha/gacha_info.h"
#include "framework/windows/passing_window.h"
#include "gacha/gacha_widgets.h"

class OmikujiController : public Component {
 public:
  void Init(GachaData::GachaInfo::LotteryReward fortune);
  static void Describe(Description& d);

 private:
  Task<> Present(GachaData::GachaInfo::LotteryReward fortune);
  Task<> PlayAnimation(int rarity);

  Ref<Object> curtain, obj;
};

class OmikujiResultWindow : public PassingWindow {
 public:
  void Init(const GachaData::GachaInfo::LotteryReward& fortune, Callback<> callBack);
  void Confirm();
  static void Describe(Description& d);

 private:
  Ref<Text> wordingText;
  Ref<Image> resultImageIcon;
  Ref<Object> prizes, itemRectTransform;
  Callback<> callBackAction;
};
