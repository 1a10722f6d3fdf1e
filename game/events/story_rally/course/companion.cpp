/*
 * Shows the companion's figure and plays their comments, each a text in a balloon with an optional
 * voice. Two tasks do the work: `saying` carries one comment from start to end, and `waiting`
 * sleeps until an idle comment is due and then hands over to `saying`. Show has to come first,
 * because it sets the companion whose comments are looked up. Comments and the waiting time are
 * read from the tables under ResourceEvent.
 */
#include "events/story_rally/course/companion.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/master/rows.h"
#include "engine/answer.h"
#include "engine/text/text.h"
#include "events/story_rally/common/rally_services.h"
#include "figures/mini/raw_image_viewer.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<EffectiveSelectCharacterController> knownEffectiveSelectCharacterController;

using Controller = EffectiveSelectCharacterController;

constexpr float figureScale = 1.4f;

void Controller::Show(int companion) {
  this->companion = companion;
  object.SetActive(true);
  balloon->SetActive(false);
  const auto* row = Store().eventStoryRallyEffectiveSelectTable->GetInfo(ResourceEvent(), companion);
  if (row) viewer->InstantiateMiniChara(MissionCharaId(row->mission_chara_id), *figureParent, 0);
  viewer->SetScale(figureScale);
  PrefetchVoices();
}

void Controller::PrefetchVoices() const {
  for (const Type type : {Type::EffectiveSelectVoice, Type::TapComment, Type::IdleVoice})
    for (const auto& comment : Store().eventStoryRallyVoiceCommentTable->GetInfos(ResourceEvent(), companion, type))
      ResourceManager::Instance()->PrefetchObjects({comment.voiceFileName});
}

void Controller::SetFrame(Object& frame) {
  if (Object* const picture = viewer->RowImageTransform()) picture->SetParent(frame);
}

void Controller::PlayWinAnimation() const {
  if (viewer->miniChara) viewer->miniChara->PlayAnimation(MiniKyaraAnimation::win);
}

// ---- comments

void Controller::SayChosen() { Say(Type::EffectiveSelectVoice); }

void Controller::OnTap() {
  if (saying.IsRunning()) return;
  // Read before Stop, because a tap only restarts a wait that was under way. If a window has
  // stopped the wait, the tap doesn't begin a new one.
  const bool isWaiting = waiting.IsRunning();
  waiting.Stop();
  Say(Type::TapComment);
  if (isWaiting) waiting = StartTask(WaitAsync());
}

void Controller::WaitForMove() {
  if (!object.IsActive() || saying.IsRunning()) return;
  waiting.Stop();
  waiting = StartTask(WaitAsync());
}

Task<> Controller::WaitAsync() {
  using enum EventStoryRallyGlobalTable::InfoType;
  const auto rows = Store().eventStoryRallyGlobalTable->GetInfos(ResourceEvent(), NoMoveVoiceWaitTime);
  if (rows.empty()) co_return;
  // After a tap the comment is still running, so the time counts from its end: with value1 =
  // 15000, the idle comment comes 15 seconds after the balloon has gone.
  co_await Until([this] { return !saying.IsRunning(); });
  co_await Seconds(rows.front().value1 / 1000.0);
  Say(Type::IdleVoice);
}

void Controller::Say(Type type) {
  const auto comments = Store().eventStoryRallyVoiceCommentTable->GetInfos(ResourceEvent(), companion, type);
  if (comments.empty()) return;
  saying.Stop();
  // The upper bound is excluded: three comments give the index 0, 1 or 2. SayAsync takes its
  // comment by value, because this list is gone before the task ends.
  saying = StartTask(SayAsync(comments[size_t(Random::Shared().Int(0, int(comments.size())))]));
}

Task<> Controller::SayAsync(EventStoryRallyVoiceCommentTable::Info comment) {
  commentText->SetText(comment.comment);
  balloon->SetActive(true);
  if (!comment.voiceFileName.empty()) {
    // Loaded first, because Stop has no effect on a voice that is still loading.
    co_await ResourceManager::Instance()->GetObjectAsync(comment.voiceFileName);
    const Signal ended;
    const auto end = [ended] { ended.Give(); };
    // Both callbacks give the same signal, so the task goes on whichever of them is called.
    AudioManager::Instance()->PlayVoice(comment.voiceFileName, {}, Unowned{end}, Unowned{end});
    co_await ended;
  }
  // Without a voice, these two seconds are the whole time that the balloon is shown.
  co_await Seconds(2);
  balloon->SetActive(false);
}

void Controller::StopWaiting() { waiting.Stop(); }

void Controller::Stop() {
  saying.Stop();
  waiting.Stop();
  AudioManager::Instance()->StopVoice();
  // The stopped task can no longer hide the balloon itself.
  balloon->SetActive(false);
}

void Controller::Describe(Description& d) {
  using T = Controller;
  d.Members<&T::viewer, &T::figureParent, &T::balloon, &T::commentText, &T::OnTap>();
}

}  // namespace StoryRally
