// The login bonuses that show their rewards in a layout of slots: by day, on a board with a stamp, or in boxes.
#pragma once

#include "data/home/login_bonus_info.h"
#include "engine/asset.h"
#include "home/daily/login_bonus/login_bonus_screen.h"

class Sprite;
class Text;
class Z8Window;

namespace Home {

enum class TrackDay;

// A slot with a day or a reward.
class LoginBonusSlot : public Component {
 public:
  void ShowReward(const Manager::RewardInfo& reward);
  void ShowBox(int rarity);  // shows a box instead of an icon, for several rewards
  // name: the text for the day. isStartDash: a start dash or comeback bonus, whose labels are orange.
  void ShowDay(const std::string& name, TrackDay state, bool isStartDash = false);

  Ref<Object> itemIconParent, getImage, mask;
  static void Describe(Description& d);

 private:
  Ref<Text> dayText;
  Ref<Image> dayTextBG, frame, box;
};

// Shows yesterday, today and tomorrow, and a mini character who walks to today's slot.
class DailyLoginBonus : public LoginBonusScreen {
 public:
  // day: how many days the player has logged in. rewards: those of yesterday, today and tomorrow.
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

// A board with two rows of slots, and a large stamp that covers them all.
class BoardLoginBonus : public LoginBonusScreen {
 public:
  static void Describe(Description& d);

 protected:
  std::vector<Ref<LoginBonusSlot>> AddSlots(int count, bool isOneDay);
  Task<> ShowAtOnce(Rewards rewards);  // shows the slots and stamps them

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

// The player opens one of several boxes, which all contain the same rewards.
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

// For a round number of login days. It is shown directly in front of Home.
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
