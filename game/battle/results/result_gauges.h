// What the results of all kinds of battles share: gauges that count up to the player's new rank and standing in a
// league, and the list of what was won. Each shows the state before the battle until it plays.
//
//   rank->Init(before, after, rate, leader);
//   league->Init(gain, LeagueSteps::Of(*Store().sage_league_rank_table), BonusOf(gain, steps));
//   drops->Init(en, growPoint, rewards);
//   co_await PlayInTurn({rank, league, drops}, skip.Token());  // the sound "exp_up_se" has been loaded
#pragma once

#include "data/battle/leagues.h"
#include "data/items/rewards.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Text;

// ---- rules

struct LeagueSteps {
  std::vector<int> needs;  // the points at which the ranks from 1 on begin

  template <class Info>
  static LeagueSteps Of(const Manager::LeagueRanks<Info>& ranks) {
    LeagueSteps steps;
    for (const Info& info : ranks.GetAllInfos()) steps.needs.push_back(info.NeedLeaguePoint);
    return steps;
  }
  int Last() const { return int(needs.size()); }
  int Need(int rank) const { return rank < 1 || needs.empty() ? 0 : needs[size_t(std::min(rank, Last())) - 1]; }
  float ShareOf(int rank, int points) const;  // the progress to the next rank, from 0 to 1; 1 at the last rank
};

struct LeagueBonus {
  std::string caption;  // empty: there is none
  int points = 0;
  float rate = 1;  // the factor of a campaign
};
LeagueBonus BonusOf(const Manager::SageLeagueGain& gain, const LeagueSteps& steps);
LeagueBonus BonusOf(const Manager::PracticeWinnerGain& gain);  // event leagues use this, too

bool IsItem(const Manager::RewardInfo& reward, Manager::ItemID item);

// ---- components

class ResultPart : public Component {
 public:
  virtual Task<> Play() = 0;
  virtual void Complete() = 0;  // shows the state after the battle, however far Play has come. May be called again
};

// Plays the parts one after another. A skip shows all final states at once.
Task<> PlayInTurn(std::vector<Ref<ResultPart>> parts, CancelToken skip);

class ResultGauge : public ResultPart {
 public:
  static void Describe(Description& d);

 protected:
  void Begin(bool wasAtLast);  // hides all marks. wasAtLast: the last rank had been reached before
  void Show(int rank, int gained, int left, float share);
  void ShowBonus(const LeagueBonus& bonus);
  void ShowLast(bool isNew);
  void ShowRankUp();    // the mark rises
  void ShowRankedUp();  // the mark has risen

  Ref<Image> gauge;

 private:
  Ref<Text> rankText, plusText, leftText, bonusText;
  Ref<Object> left, maxMark, alreadyMaxMark, bonus;
  Ref<CanvasGroup> rankUpMark;
};

class UserRankGauge : public ResultGauge {
 public:
  // bonusRate: the factor by which a campaign has raised the experience; none without a campaign.
  void Init(int beforeExp, int afterExp, const std::optional<float>& bonusRate, Manager::CharaId leader);
  Task<> Play() override;
  void Complete() override;
  static void Describe(Description& d) { ResultGauge::Describe(d); }

 private:
  void ShowExp(int exp);

  int before = 0, after = 0, shownRank = 0;
  Manager::CharaId leader{};  // the character who calls out at a rank-up
  bool hasCalled = false;
};

class LeagueGauge : public ResultGauge {
 public:
  void Init(const Manager::LeagueGain& leagueGain, LeagueSteps leagueSteps, const LeagueBonus& leagueBonus);
  Task<> Play() override;
  void Complete() override;
  static void Describe(Description& d);

 private:
  void ShowPoints(int rank, int points);

  Manager::LeagueGain gain;
  LeagueSteps steps;
};

class DropList : public ResultPart {
 public:
  // en, growPoint: the money and the growth points that were won. `drops` may include both, and experience: these get
  // no icon.
  void Init(int en, int growPoint, const std::vector<Manager::RewardInfo>& drops);
  Task<> Play() override;
  void Complete() override;
  static void Describe(Description& d);

 private:
  Ref<Text> enText, growPointText;
  Ref<Image> growPointIcon;
  Ref<Object> itemParent, empty;
  std::vector<Ref<CanvasGroup>> icons;
};
