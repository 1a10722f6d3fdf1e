// The comments of a live stream, from a file such as "af2025_live_001". They are divided into groups that follow one
// another. After a question to the player, there is a variant of the next group for each answer.
#pragma once

class Json;

namespace AF2025 {

struct LiveComment {  // a comment by a character
  double Second = 0;  // since the group's start
  int CharacterID = 0;
  std::string Comment;
};

struct LiveCommentGroup {
  int GroupId = 0;        // counted from 1
  int StorySelectId = 0;  // the answer that selects this variant
  double TimeSec = 0;     // how long the group lasts
  float Raito = 0;        // the share of fans' lines that come from NormalCommentList, in per cent
  // How often fans comment at the start and at the end of the group, from 0 to 100.
  float ExcitementS = 50, ExcitementE = 50;
  std::vector<LiveComment> CharacterList;
  std::vector<std::string> NormalCommentList;
};

struct LiveCommentPlan {
  LiveCommentPlan() = default;  // a live without comments
  explicit LiveCommentPlan(const Json& data);

  int volume_BGM = 100, volume_SE = 100, volume_VOICE = 100;  // in percent
  std::vector<LiveCommentGroup> GroupList;
  std::vector<std::string> MobNameList, MobTempComList;  // the fans' names, and the lines that fit any group
};

// The comments while they are shown. Times are in seconds since the first group began; `choice` is the last answer.
class LiveCommentList {
 public:
  explicit LiveCommentList(LiveCommentPlan plan) : plan(std::move(plan)) {}

  // Goes on to the next group if its time has come, and returns the current one; null before the first one.
  const LiveCommentGroup* CurrentGroupData(double time, int choice);
  // Returns the current group without going on to the next one.
  const LiveCommentGroup* GetLastCacheGroup() const { return entered.empty() ? nullptr : entered.back(); }
  bool HasVariants(int groupId) const;  // whether an answer selects the variant of this group

  // Returns the comments from oldTimeSec up to, but not including, currentTimeSec. May go on to the next group.
  std::vector<LiveComment> GetCharacterList(double oldTimeSec, double currentTimeSec, int choice);
  float GetCommentVolume(double time) const;  // how often fans comment, from 0 to 100; 0 before the first group
  // rand: any number; picks the name or the line. randRaitoValue: 0 to 99; up to Raito, the line is the group's own.
  std::string GetRandomNormalName(int rand) const;
  std::string GetRandomNormalComment(int rand, int randRaitoValue, double time, int choice);

 private:
  LiveCommentPlan plan;
  std::vector<const LiveCommentGroup*> entered;
  double currentGroupTimeMax = 0;  // the end of the last group in `entered`
};

}  // namespace AF2025
