// The comment plan of a live, "af2025_live_001": its volumes, and groups of comments that follow each other. Where the
// player answers a question, the next group has a variant for each answer.
#pragma once

class Json;

namespace AF2025 {

struct LiveComment {  // of a character
  double Second = 0;  // since its group began
  int CharacterID = 0;
  std::string Comment;
};

struct LiveCommentGroup {
  int GroupId = 0;        // from 1 on
  int StorySelectId = 0;  // the answer that it belongs to
  double TimeSec = 0;
  float Raito = 0;  // in percent: how many of the fans' lines are the group's own
  float ExcitementS = 50, ExcitementE = 50;
  std::vector<LiveComment> CharacterList;
  std::vector<std::string> NormalCommentList;
};

struct LiveCommentPlan {
  LiveCommentPlan() = default;  // a live without comments
  explicit LiveCommentPlan(const Json& data);

  int volume_BGM = 100, volume_SE = 100, volume_VOICE = 100;  // in percent
  std::vector<LiveCommentGroup> GroupList;
  std::vector<std::string> MobNameList, MobTempComList;  // of the fans
};

// A plan in use. Times are in seconds since the comments began; `choice` is the last answer.
class LiveCommentList {
 public:
  explicit LiveCommentList(LiveCommentPlan plan) : plan(std::move(plan)) {}

  const LiveCommentGroup* CurrentGroupData(double time, int choice);  // may enter the next group; null without any
  const LiveCommentGroup* GetLastCacheGroup() const { return entered.empty() ? nullptr : entered.back(); }
  bool HasVariants(int groupId) const;  // an answer chooses it

  // Those that fall due between two times, the second excluded. It may enter the next group.
  std::vector<LiveComment> GetCharacterList(double oldTimeSec, double currentTimeSec, int choice);
  float GetCommentVolume(double time) const;  // the excitement: 0 before the first group
  std::string GetRandomNormalName(int rand) const;
  std::string GetRandomNormalComment(int rand, int randRaitoValue, double time, int choice);

 private:
  LiveCommentPlan plan;
  std::vector<const LiveCommentGroup*> entered;
  double currentGroupTimeMax = 0;  // when the last of them ends
};

}  // namespace AF2025
