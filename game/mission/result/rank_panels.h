// The panels that count up what a mission has earned towards a rank: the player's own, or that of the sage league.
#pragma once

#include "engine/component.h"
#include "mission/result/mission_outcome.h"

class Image;
class Text;

class MissionResultRankPanel : public Component {
 public:
  void SetData(const MissionOutcome& outcome);  // as it was before the battle
  Task<> PlayAnimation();
  void OnCompleteAnimation();  // as it is now, at once
  static void Describe(Description& d);

 protected:
  struct Range {  // the points of a rank, up to where the next begins
    int rank = 0, from = 0, next = 0;
    bool isTop = false;
  };
  virtual Range RangeAt(int points) const = 0;
  virtual void Read(const MissionOutcome& outcome) = 0;  // sets first, last and the bonus
  virtual int CountTo(const Range&) const { return last; }
  virtual void OnRankUp() {}

  int first = 0, last = 0;
  std::string bonus;  // beside the gain; may be empty

 private:
  void Show(int points);
  void RankUpAnimation();

  Ref<Text> rankText, plusText, remainingText, bonusText;
  Ref<Image> gauge, rankUpImage;
  Ref<Object> remaining, rankMaxImage;
  int shownRank = -1;
};

class MissionDisasterResultUserRank : public MissionResultRankPanel {
  Range RangeAt(int exp) const override;
  void Read(const MissionOutcome& outcome) override;
  void OnRankUp() override;  // the leader congratulates, once

  int partyNo = 0;
  bool hasSpoken = false;
};

class MissionDisasterResultSageLeagueRank : public MissionResultRankPanel {
  Range RangeAt(int points) const override;
  void Read(const MissionOutcome& outcome) override;
  int CountTo(const Range& range) const override { return range.isTop ? last : std::min(range.next, last); }
};
