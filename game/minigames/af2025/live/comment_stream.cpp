/*
 * Turns elapsed time into the character comments and fan lines of one frame. Step advances the
 * story's clock, derives the comments' clock from it, and returns without news while a question
 * holds that clock. Otherwise it handles the characters first, since this may move the list on to
 * the next group, and then produces fan lines in fixed ticks. Both parts share one
 * LiveCommentList, whose current group supplies the characters' comments and sets the fans' pace.
 */
#include "minigames/af2025/live/comment_stream.h"

namespace AF2025 {

// A hash that is the same on all devices and in all versions.
static uint32_t HashOf(std::string_view text) {
  uint32_t hash = 2166136261;
  // Without the cast, bytes above 127 would be sign-extended where char is signed, and the hash
  // would differ between platforms.
  for (const char letter : text) hash = (hash ^ uint8_t(letter)) * 16777619;
  return hash;
}

static int SeedOf(std::string_view playerName, int liveId) {
  constexpr int seeds[] = {123, 456, 789, 101112};
  // Live 2 mixes in 456; an id outside 1 to 4, such as 5, falls back to 123.
  return int(HashOf(playerName)) ^ (liveId >= 1 && liveId <= std::ssize(seeds) ? seeds[liveId - 1] : seeds[0]);
}

CommentStream::CommentStream(LiveCommentPlan plan, std::string_view playerName, int liveId)
    : list(std::move(plan)), random(SeedOf(playerName, liveId)) {}

CommentStream::News CommentStream::Step(double seconds, int lastChoice) {
  News news;
  storyTime += seconds;
  realTimeAccumulator += seconds;
  const double now = GetStoryTimeWithLag();
  constexpr double waitSelectMaxTimeLag = 2;
  if (waitSelectTimeLag >= waitSelectMaxTimeLag && list.HasVariants(nowGroupId)) {
    waitSelectTimeLag = 0;
    isSelected = true;
  }
  // The list isn't asked for a group during the wait, so it can't enter a variant chosen by the
  // previous answer.
  if (IsHeld(now)) {
    waitSelectTimeLag = now - afterSelectTime;
    return news;
  }
  // After an answer the window opens at the old group's end, not one frame ago. If that end was 30
  // and the clock now shows 33, a comment at second 1 of the new group is still found.
  const bool isAnswered = afterSelectTime > 0 && std::exchange(isSelected, false);
  UpdateCharacterComment(isAnswered ? afterSelectTime : now - seconds, now, lastChoice, news);
  UpdateRandomComments(now, lastChoice, news);
  return news;
}

// ---- questions

void CommentStream::CheckCommentLagAndDoSelectProcessing() {
  waitSelectTimeLag = 0;
  // With the group's end at 30, a story at 33 gives a lag of 3 and a story at 28 gives -2; both
  // put the comments' clock at 30.
  storyTimeLag = storyTime - afterSelectTime;
}

bool CommentStream::IsHeld(double now) const {
  return afterSelectTime > 0 && now > afterSelectTime && IsNextGroupHasSelectGroup() && !isSelected;
}

// ---- characters

void CommentStream::UpdateCharacterComment(double old, double now, int choice, News& news) {
  constexpr double prepareSelectShowCharacterTime = 3;
  const std::vector<LiveComment> due = list.GetCharacterList(old, now, choice);
  const LiveCommentGroup* group = list.GetLastCacheGroup();
  if (!group) return;
  // nowGroupId starts at -1, so the first group counts as a change too. Adding up the lengths
  // keeps afterSelectTime at the current group's end.
  if (std::exchange(nowGroupId, group->GroupId) != group->GroupId) {
    needShowCharacterCommentAllCount += int(group->CharacterList.size());
    isPreparedSelectComment = false;
    afterSelectTime += group->TimeSec;
  }
  if (isPreparedSelectComment) return;
  showedCharacterCommentCount += int(due.size());
  if (!due.empty()) news.characterComment = due.back();
  if (afterSelectTime - now <= prepareSelectShowCharacterTime && IsNextGroupHasSelectGroup())
    PrepareSelectProcessing(news);
}

// Shows the group's last character comment now if some are still due, so that no character speaks after the question.
void CommentStream::PrepareSelectProcessing(News& news) {
  isPreparedSelectComment = true;
  // Both counts run on across groups. With 5 needed and 3 shown, 2 are left: the one with the
  // latest Second is shown, and the counts are then made equal.
  const int left = needShowCharacterCommentAllCount - showedCharacterCommentCount;
  if (left <= 0) return;
  const auto& comments = list.GetLastCacheGroup()->CharacterList;
  const auto last = std::ranges::max_element(comments, {}, &LiveComment::Second);
  if (last == comments.end() || last->Second <= 0) return;
  news.characterComment = *last;
  showedCharacterCommentCount = needShowCharacterCommentAllCount;
}

// ---- fans

void CommentStream::UpdateRandomComments(double now, int choice, News& news) {
  constexpr double ticksASecond = 60, slowest = 0.5, fastest = 0.05;  // slowest and fastest: seconds between two lines
  constexpr float mostExcitement = 100;
  constexpr int mostInTick = 10;
  for (; realTimeAccumulator >= 1 / ticksASecond; realTimeAccumulator -= 1 / ticksASecond) {
    const float excitement = list.GetCommentVolume(effectiveTime);
    effectiveTime += 1 / ticksASecond;
    if (excitement <= 0) continue;
    effectiveAccumulator += 1 / ticksASecond;
    // Excitement 50 gives 0.275 s between lines; 100 or more gives 0.05 s.
    const double interval = std::lerp(slowest, fastest, std::min(excitement / mostExcitement, 1.f));
    for (int i = 0; i < mostInTick && effectiveAccumulator >= interval; ++i) {
      effectiveAccumulator -= interval;
      AddRandomComment(now, choice, news);
    }
  }
}

void CommentStream::AddRandomComment(double now, int choice, News& news) {
  // The draws come from one seeded sequence, so changing their order or number changes the later
  // lines as well.
  const int name = random.Int(0, INT32_MAX), text = random.Int(0, INT32_MAX), ratio = random.Int(0, 100);
  news.fanLines.push_back({list.GetRandomNormalName(name), list.GetRandomNormalComment(text, ratio, now, choice)});
}

}  // namespace AF2025
