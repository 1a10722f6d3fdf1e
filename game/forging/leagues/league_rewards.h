// The rewards for ranks in the training ground's leagues.
#pragma once

#include "data/forging/stage_tables.h"
#include "data/items/rewards.h"
#include "engine/asset.h"
#include "framework/windows/passing_window.h"

class Image;
class Sprite;
class Text;
class Z8TabButton;

namespace Manager {
struct LeagueRank;
}

namespace Forging {

class LeagueRewardRow : public Component {
 public:
  void Show(int rank, Asset<Sprite> emblem, Manager::RewardGroupId reward);
  void ShowPoint(int point);
  void ShowOwnRank(bool isOwn);
  void ShowReceived();  // marks the rewards as received; their icons then take no taps
  static void Describe(Description& d);

 private:
  Ref<Image> leagueImage;
  Ref<Text> rankText, pointText;
  Ref<Object> itemParent, nowRankFrameObject, isClearImage;
};

// The rewards of both leagues for reaching a rank for the first time.
class LeagueFirstAchieveRow : public Component {
 public:
  void Create(int rank);
  // league: 0 for the sage league, 1 for the practice winners' league.
  void SetData(int league, Manager::RewardGroupId reward, bool isReceived);
  static void Describe(Description& d);

 private:
  Ref<Text> rankText;
  std::vector<Ref<Object>> itemParents, receivedMarks;
};

class LeagueRewardWindow : public PassingWindow {
 public:
  static void Describe(Description& d);

 protected:
  void OnTabButton(int tab);

  std::vector<Ref<Z8TabButton>> tabButtons;
  std::vector<Ref<Object>> pages, lists;  // indexed by tab

 private:
  int openTab = -1;
};

// Three tabs: the sage league's weekly rewards, the practice winners' monthly ones, and those for reaching a rank for
// the first time.
class LeagueItemWindow : public LeagueRewardWindow {
 public:
  void Open();

 private:
  void ShowFirstAchievements();
};

// The rewards of a campaign's league: at its end, and for reaching a rank.
class EventLeagueRewardWindow : public LeagueRewardWindow {
 public:
  void Open(const Manager::ForgingLimitedCampaignTable::Info& campaign, const Asset<Sprite>& emblem);
  static void Describe(Description& d);

 private:
  Ref<Text> titleText, nowPointText;
};

}  // namespace Forging
