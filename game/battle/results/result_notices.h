// The windows that announce what a battle has changed: new ranks in leagues, and rewards. Each shows itself over parent
// and is gone when the player has closed it:
//
//   co_await RankUpNotice::Show(object, {{League::Sage, gain.CurrentLeagueRank}}, leader);
//   co_await RewardNotice::Show(object, "賢者リーグ 初到達報酬", RewardsOfGroups(gain.FirstRewardGroupIds));
#pragma once

#include "engine/asset.h"
#include "popup/windows/popup_window.h"

class Image;
class Sprite;
class Text;

std::vector<Manager::RewardInfo> RewardsOfGroups(const std::vector<int>& rewardGroups);

class RankUpNotice : public PopupWindow {
 public:
  enum class League { Sage, PracticeWinner, Event };
  struct NewRank {
    League league{};
    int rank = 0;
    int campaign = 0;  // the campaign of an event league
  };

  // The leader, if there is one, calls out at a new rank in the sage league.
  static Task<> Show(Ref<Object> parent, std::vector<NewRank> ranks, Manager::CharaId leader);
  static void Describe(Description& d);

 private:
  void Fill(const std::vector<NewRank>& ranks);
  Task<> ShowLogo(Ref<Image> image, int campaign);

  std::array<Asset<Sprite>, 2> leagueSprites;  // the emblems of the sage league and the practice winners' league
  std::vector<Ref<Object>> blocks;             // the new ranks; one or two are shown, side by side
  std::vector<Ref<Image>> emblems;
  std::vector<Ref<Text>> names, numbers;
};

class RewardNotice : public PopupWindow {
 public:
  static Task<> Show(Ref<Object> parent, std::string title, std::vector<Manager::RewardInfo> rewards);
  static void Describe(Description& d);

 private:
  void Fill(std::string title, const std::vector<Manager::RewardInfo>& rewards);

  Ref<Text> titleText;
  Ref<Object> itemSlotParent;
};

class RewardLine : public Component {  // "陽だまりの葉 × 3" beside its icon
 public:
  void SetItemSlot(const Manager::RewardInfo& reward);
  static void Describe(Description& d);

 private:
  Ref<Object> itemIconParent;
  Ref<Text> itemText;
};
