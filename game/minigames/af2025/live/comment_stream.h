// CommentStream: which comments come when, apart from how they are shown. It runs on a clock of its own, which waits at
// each question for the story, or catches up with it.
#pragma once

#include "core/random.h"
#include "minigames/af2025/live/live_comment_data.h"

namespace AF2025 {

class CommentStream {
 public:
  struct FanLine {
    std::string name, text;
  };
  struct News {  // of a frame
    std::vector<FanLine> fanLines;
    std::optional<LiveComment> characterComment;  // the last, if several fall due at once
  };

  // The same player reads the same lines in the same live.
  CommentStream(LiveCommentPlan plan, std::string_view playerName, int liveId);

  News Step(double seconds, int lastChoice);
  void CheckCommentLagAndDoSelectProcessing();  // the story has come to a question: so have the comments
  void Select() { isSelected = true; }          // it has been answered

  double StoryTime() const { return storyTime; }
  double GetStoryTimeWithLag() const { return storyTime - storyTimeLag; }

 private:
  bool IsNextGroupHasSelectGroup() const { return list.HasVariants(nowGroupId + 1); }
  bool IsHeld(double now) const;  // until a question is answered
  void UpdateCharacterComment(double old, double now, int choice, News& news);
  void PrepareSelectProcessing(News& news);
  void UpdateRandomComments(double now, int choice, News& news);
  void AddRandomComment(double now, int choice, News& news);

  LiveCommentList list;
  Random random;
  double storyTime = 0, storyTimeLag = 0;
  double afterSelectTime = 0;  // when the current group ends
  double waitSelectTimeLag = 0;
  bool isSelected = false;
  int nowGroupId = -1;

  bool isPreparedSelectComment = false;  // the group's characters have said all before the question
  int showedCharacterCommentCount = 0, needShowCharacterCommentAllCount = 0;

  double realTimeAccumulator = 0, effectiveTime = 0, effectiveAccumulator = 0;
};

}  // namespace AF2025
