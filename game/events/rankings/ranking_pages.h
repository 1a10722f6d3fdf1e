// An event's ranking and its rewards. The league service that would provide the ranking has closed. So players don't
// see these pages, unless an event has the reward type "none".
#pragma once

#include "data/mission/mission_select_info.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;

// Shows the text. If it is too long, cuts it and adds "...".
namespace TextExtension {
void SetTextWithEllipsis(Text& textComponent, const std::string& value);
}

namespace Events {

using Player = Manager::HomeData::MissionSelectInfo::LeaguePlayerInfo;

struct RankedPlayer : Player {
  bool operator==(const RankedPlayer& o) const { return uniqueId == o.uniqueId && pos == o.pos; }
};

class EventRankingUserInfoController : public LoopContentBase<RankedPlayer> {
 public:
  void Show(const RankedPlayer& player);
  static void Describe(Description& d);

 private:
  Ref<Image> charaIcon, rankImage, styleImage;
  Ref<Text> userNameText, rankText, rankingText, eventPointText;
  std::vector<Ref<Object>> crowns;  // for the first three places
};

class RankingList : public ContentLoopVertical<RankedPlayer, EventRankingUserInfoController> {};

class RankingPage : public Component {
 public:
  void Show();  // shows the ranking of the league service
  void Show(Player own, std::vector<Player> players);
  void OnTop100Button();
  void OnMyRankingButton();
  void OnLeftButton() { ShowClass(showRankingPage - 1); }
  void OnRightButton() { ShowClass(showRankingPage + 1); }
  static void Describe(Description& d);

 private:
  void ShowClass(int sageClass);
  void ShowOwnIcon();

  Ref<RankingList> list;
  Ref<Image> myCharaIcon;
  Ref<Text> userNameText, userRankingText, pointText;
  std::vector<Ref<Object>> crowns;
  std::string userUniqueId;
  int showRankingPage = 0;  // the player class (sage class) whose ranking is shown, from 0 to 10
};

struct RankReward {
  int ranking = 0, point = 0;  // the place, and the points shown beside it
  Manager::RewardGroupId rewards{};
  bool operator==(const RankReward&) const = default;
};

class EventRankingRewardInfoController : public LoopContentBase<RankReward> {
 public:
  void Show(const RankReward& reward);
  static void Describe(Description& d);

 private:
  Ref<Text> rankText, pointText;
  Ref<Object> itemParent;
  std::vector<Ref<Object>> badges;  // for the first three places, and one for all others
};

class RankingRewardList : public ContentLoopVertical<RankReward, EventRankingRewardInfoController> {};

class RankingRewardPage : public Component {
 public:
  void Show();
  void Show(const Player& own, std::vector<RankReward> rewards);
  static void Describe(Description& d);

 private:
  Ref<RankingRewardList> list;
  Ref<Text> nowRankingText, nowGetPointText;
};

}  // namespace Events
