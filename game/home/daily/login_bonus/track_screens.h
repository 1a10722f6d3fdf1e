// The bonuses that lay their rewards out: by day, under a stamp, or in boxes.
#pragma once

#include "data/home/login_bonus_info.h"
#include "engine/asset.h"
#include "home/daily/login_bonus/login_bonus_screen.h"

class Sprite;
class Text;
class Z8Window;

namespace Home {

enum class TrackDay;

// One day of a track, or one reward.
class LoginBonusSlot : public Component {
 public:
  void ShowReward(const Manager::RewardInfo& reward);
  void ShowBox(int rarity);  // for several rewards
  void ShowDay(const std::string& name, TrackDay state, bool isStartDash = false);

  Ref<Object> itemIconParent, getImage, mask;
  static void Describe(Description& d);

 private:
  Ref<Text> dayText;
  Ref<Image> dayTextBG, frame, box;
};

// Yesterday, today and tomorrow, and a mini character that walks to today.
class DailyLoginBonus : public LoginBonusScreen {
 public:
  Task<> Play(int day, Rewards rewards);
  static void Describe(Description& d);

 private:
  void DailyItenIconSetting(int day, const Rewards& rewards);
  Task<> KyaraMoveAnim();
  Task<> Announce(Manager::RewardInfo reward, std::string title, std::string text);

  std::vector<Ref<LoginBonusSlot>> slots;
  Ref<Object> miniKyaraParent, startMark;
  Ref<Text> loginSerif;
};

// A board with two rows of slots, and a large stamp for all of them.
class BoardLoginBonus : public LoginBonusScreen {
 public:
  static void Describe(Description& d);

 protected:
  std::vector<Ref<LoginBonusSlot>> AddSlots(int count, bool isOneDay);
  Task<> ShowAtOnce(Rewards rewards);  // lays them out and stamps them

 private:
  Ref<Object> board, oneDayGetImage;
  std::vector<Ref<Object>> item_row;
};

class EventLoginBonus : public BoardLoginBonus {
 public:
  Task<> Play(Manager::EventLoginBonusInfo bonus, std::string title);
  static void Describe(Description& d);

 private:
  Task<> ShowDays(Manager::EventLoginBonusInfo bonus);

  Ref<Text> oneDayText;
};

class WelcomeLoginBonus : public BoardLoginBonus {
 public:
  Task<> Play(Rewards rewards);
};

// The player opens one of some boxes; all hold the same.
class SelectLoginBonus : public LoginBonusScreen {
 public:
  Task<> Play(Manager::EventLoginBonusInfo bonus);
  static void Describe(Description& d);

 private:
  Task<> OpenTreasureBox();

  std::vector<Ref<Z8Button>> treasureBoxButtons;
  Ref<Text> hint;
  Ref<Object> treasureBoxTapGuard, treasureBoxOpenAnimCurtain, closedBox, openBox;
};

// A round number of days, announced before Home itself.
class SpecialLoginBonus : public LoginBonusScreen {
 public:
  Task<> Play(int day, Manager::RewardInfo reward);
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  Ref<Text> dayNumber, description;
  Ref<Object> itemIcon;
};

}  // namespace Home
