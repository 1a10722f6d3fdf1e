/*
 * Takes the comments that are due from a CommentStream and animates them. Initialized must have
 * finished before StartComment or Stream is used, as ReadPlan creates the stream. Lines of fans,
 * including the player's own, go through SwitchComment into messageQueue; a line pushed out of it
 * fades and then waits in `idle` to be used again. A character's comment is a new object each
 * time, which destroys itself after Hide.
 */
#include "minigames/af2025/live/comment_controller.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/common/json_record.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/debug.h"

using namespace Manager;

namespace AF2025 {

static const KnownComponent<CommentController> knownCommentController;

constexpr size_t maxFanMessages = 3;
constexpr float fanMessageOffset = 80;  // the distance between two lines

// ---- loading; without a file, the live stream has no comments

Task<LiveCommentPlan> CommentController::Initialized(const LiveData& live) {
  liveData = &live;
  return ReadPlan();
}

Task<LiveCommentPlan> CommentController::ReadPlan() {
  // For playingId 7 this is "af2025_live_007".
  const std::string name = fmt::format("af2025_live_{:03}", liveData->playingId);
  const Asset<TextAsset> text = co_await ResourceManager::Instance()->GetObjectAsync(name);
  const OrError<LiveCommentPlan> plan = ReadJsonRecord<LiveCommentPlan>(text);
  if (!plan) Debug::LogErrorFormat("{}: {}", name, plan.error());
  // Created even if the file can't be read, then with an empty plan, because OnUpdate uses the
  // stream without a check.
  stream.emplace(plan.value_or(LiveCommentPlan()), FanClub().TopInfo.PlayerName, liveData->playingId);
  co_return plan.value_or(LiveCommentPlan());
}

void CommentController::OnUpdate() {
  constexpr double charaCommentDisplayDuration = 10;
  // While commenting is stopped, the stream stands still, and so does the time after which a
  // character's comment disappears.
  if (!isCommenting) return;
  elapsedCharaDisplayTime += Time::UnscaledDelta();
  // The reference is cleared before the comment fades, so that ShowNewCharaComment doesn't hide
  // the same comment again.
  if (currentCharaComment && elapsedCharaDisplayTime >= charaCommentDisplayDuration)
    std::exchange(currentCharaComment, {})->Hide();
  const CommentStream::News news = stream->Step(Time::UnscaledDelta(), liveData->GetLastChoiceData());
  // Skips lines that would be pushed out at once: of 5 new lines the first 2 are dropped. Taking
  // the maximum first keeps the unsigned subtraction from wrapping around when there are fewer
  // than 3.
  const size_t unseen = std::max(news.fanLines.size(), maxFanMessages) - maxFanMessages;
  for (const auto& line : news.fanLines | std::views::drop(unseen)) SwitchComment(line);
  if (news.characterComment) ShowNewCharaComment(*news.characterComment);
}

// ---- fans

void CommentController::AddSelfComment(const std::string& text) { SwitchComment({FanClub().TopInfo.PlayerName, text}); }

FanComment& CommentController::IdleFanComment() {
  if (idle.empty()) return Instantiate<FanComment>(&*fanCommentParent);
  FanComment& line = *idle.back();
  idle.pop_back();
  line.object.SetActive(true);
  // A reused line takes the last place among its siblings, since it is now the newest.
  line.object.SetAsLast();
  return line;
}

void CommentController::SwitchComment(const CommentStream::FanLine& words) {
  constexpr double fanCommentMinSpeed = 0.5, fanCommentDifferenceRatio = 2;
  const double since = Time::Now() - std::exchange(fanMessageLastMessageTimeInSeconds, Time::Now());
  // This is a duration in seconds. Lines that arrive 0.4 seconds apart move in 0.2 seconds, so
  // that the motion keeps up with a busy chat; after a longer silence it takes 0.5 seconds.
  fanCommentSpeed = std::min(fanCommentMinSpeed, since / fanCommentDifferenceRatio);

  FanComment& line = IdleFanComment();
  line.SetComment(words.name, words.text);
  // A reused line can still be moving: the fade that puts it into `idle` takes half as long as its
  // move.
  KillTweensOf(line.object);
  KillTweensOf(*line.canvasGroup);
  // The lowest of the three places, at -160. RefreshMessagesPosition gives the newest line the
  // same place, so it fades in where it stands.
  line.object.SetAnchoredPosition({0, -fanMessageOffset * (maxFanMessages - 1)});
  line.canvasGroup->SetAlpha(0);
  FadeTo(*line.canvasGroup, 1, fanCommentSpeed);
  messageQueue.emplace_back(line);
  if (messageQueue.size() > maxFanMessages) {
    // Copied rather than referenced, because erase removes the element and the callback below
    // needs the line later.
    const Ref<FanComment> oldest = messageQueue.front();
    messageQueue.erase(messageQueue.begin());
    // The line leaves from wherever it is, even in the middle of a move, and its fade-in must not
    // go on against the fade-out.
    KillTweensOf(oldest->object);
    KillTweensOf(*oldest->canvasGroup);
    MoveAnchoredYTo(oldest->object, fanMessageOffset, fanCommentSpeed);
    // The line becomes free when it is invisible, not earlier, so IdleFanComment can't take one
    // that is still fading.
    FadeTo(*oldest->canvasGroup, 0, fanCommentSpeed / 2).OnComplete([this, oldest] {
      oldest->object.SetActive(false);
      idle.push_back(oldest);
    });
  }
  // Comes after the oldest line was removed, as the places are worked out from the queue's size.
  RefreshMessagesPosition();
}

// Moves each line up by one place. If a line is still moving from before, it first jumps to its goal.
void CommentController::RefreshMessagesPosition() {
  // With three lines, `slot` runs 0, -1, -2, which gives the heights 0, -80 and -160 from oldest
  // to newest. A single line starts with -2 and so stands at the bottom.
  for (int slot = int(messageQueue.size()) - int(maxFanMessages); const Ref<FanComment>& line : messageQueue) {
    CompleteTweensOf(line->object);
    MoveAnchoredYTo(line->object, fanMessageOffset * float(slot--), fanCommentSpeed / 2);
  }
}

void FanComment::SetComment(const std::string& name, const std::string& comment) {
  nameText->SetText(name);
  commentText->SetText(comment);
}

void FanComment::Describe(Description& d) {
  d.Members<&FanComment::canvasGroup, &FanComment::nameText, &FanComment::commentText>();
}

// ---- characters

void CommentController::ShowNewCharaComment(const LiveComment& comment) {
  // The old comment fades out on its own while the new one slides in.
  if (currentCharaComment) currentCharaComment->Hide();
  currentCharaComment = Instantiate<CharaComment>(&*charaCommentParent);
  currentCharaComment->Show(comment);
  elapsedCharaDisplayTime = 0;
}

void CharaComment::Show(const LiveComment& comment) {
  constexpr float aside = -760;
  ShowSprite(*avatarImage, fmt::format("{}{}", AF2025Util::AF2025_LIVE_COMMENT_ICON, comment.CharacterID));
  nameText->SetText(FanClub().CharacterTable.GetCharacterDisplayName(comment.CharacterID));
  commentText->SetText(comment.Comment);
  backgroundImage->SetColour(Util::GetSkillNameOutlineColor(CharaId(comment.CharacterID)));
  canvasGroup->SetAlpha(0);
  // Starts 760 to the left of its place and slides in within a second, fully visible after half of
  // that time.
  object.SetAnchoredPosition({aside, 0});
  MoveAnchoredXTo(object, 0, 1).SetEase(Ease::OutCubic);
  FadeTo(*canvasGroup, 1, 0.5).SetEase(Ease::InCubic);
}

void CharaComment::Hide() {
  // Stops a fade-in that may still be running, so that it doesn't work against the fade-out.
  KillTweensOf(*canvasGroup);
  // The object is destroyed once the fade is over, so callers must not use the comment after Hide.
  FadeTo(*canvasGroup, 0, 0.2).OnComplete([this] { Destroy(object); });
}

void CharaComment::Describe(Description& d) {
  using T = CharaComment;
  d.Members<&T::backgroundImage, &T::avatarImage, &T::nameText, &T::commentText, &T::canvasGroup>();
}

void CommentController::Describe(Description& d) {
  using T = CommentController;
  d.Members<&T::fanCommentParent, &T::charaCommentParent>();
}

}  // namespace AF2025
