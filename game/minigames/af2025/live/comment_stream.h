// CommentStream: decides which comments of a live stream appear when, without showing them. Its clock waits at each
// question until the player has answered, or skips ahead if the story has reached the question first.
#pragma once

#include "core/random.h"
#include "minigames/af2025/live/live_comment_data.h"

namespace AF2025 {

class CommentStream {
 public:
  struct FanLine {
    std::string name, text;
  };
  struct News {  // the new comments of a frame
    std::vector<FanLine> fanLines;
    std::optional<LiveComment> characterComment;  // the last one, if several are due at once
  };

  // The random lines depend only on the player's name and the live, so they are the same each time.
  CommentStream(LiveCommentPlan plan, std::string_view playerName, int liveId);

  News Step(double seconds, int lastChoice);  // lastChoice: the player's latest answer
  // Call it when the story reaches a question; moves the comments' clock to the same point.
  void CheckCommentLagAndDoSelectProcessing();
  void Select() { isSelected = true; }  // call it when the player has answered

  // Seconds since the start, by the story's clock and by the comments' clock.
  double StoryTime() const { return storyTime; }
  double GetStoryTimeWithLag() const { return storyTime - storyTimeLag; }

 private:
  bool IsNextGroupHasSelectGroup() const { return list.HasVariants(nowGroupId + 1); }
  bool IsHeld(double now) const;  // whether the comments wait for an answer
  void UpdateCharacterComment(double old, double now, int choice, News& news);
  void PrepareSelectProcessing(News& news);
  void UpdateRandomComments(double now, int choice, News& news);
  void AddRandomComment(double now, int choice, News& news);

  LiveCommentList list;
  Random random;
  double storyTime = 0, storyTimeLag = 0;
  double afterSelectTime = 0;  // the end of the current group
  double waitSelectTimeLag = 0;
  bool isSelected = false;
  int nowGroupId = -1;

  bool isPreparedSelectComment = false;  // all comments of characters before the question have been shown
  int showedCharacterCommentCount = 0, needShowCharacterCommentAllCount = 0;

  double realTimeAccumulator = 0, effectiveTime = 0, effectiveAccumulator = 0;
};

}  // namespace AF2025
