/*
 * Plays one clip at a time and applies it to the object through a Pose. Play chooses the clip and
 * starts its course; OnAnimate then advances and samples it, and at the end of a clip that doesn't
 * repeat it stops and raises `completed`.
 */
#include "engine/motion/clip_player.h"

#include "core/log.h"
#include "engine/motion/pose.h"
#include "engine/object.h"

static const KnownComponent<ClipPlayer> knownClipPlayer;

static void ReadValue(std::string_view text, ClipCourse& course) { ReadValue(text, course.clip); }

void ClipPlayer::Describe(Description& d) {
  d.Field("clips", &ClipPlayer::clips_);
  d.Field("completed", &ClipPlayer::completed);
  d.Property("plays", &ClipPlayer::PlaysAtOnce, &ClipPlayer::SetPlaysAtOnce);
}

ClipPlayer::ClipPlayer() : pose_(std::make_unique<Pose>(object)) {}
ClipPlayer::~ClipPlayer() = default;

void ClipPlayer::Play(std::string_view clip) {
  // Entries without a clip are skipped, so an empty name finds the first entry that has one.
  const auto found = std::ranges::find_if(
      clips_, [&](const ClipCourse& one) { return one.clip && (clip.empty() || one.clip->name == clip); });
  if (found == clips_.end()) return Log::Error("{}: there is no clip {}", object.Path(), clip);
  playing_ = int(found - clips_.begin());
  found->loops = found->clip->loops;
  found->Start();
  pose_->Forget();
}

void ClipPlayer::Stop() { playing_ = -1; }

void ClipPlayer::Sample() {
  if (!IsPlaying()) return;
  pose_->Begin();
  pose_->Add(clips_[playing_].clip, clips_[playing_].TimeInClip(), 1);
  pose_->EndLayer(1);
  pose_->Write();
}

void ClipPlayer::OnEnable() {
  // A clip that was started before the enabling goes on instead of being replaced by the first
  // one.
  if (playsAtOnce_ && !IsPlaying() && !clips_.empty()) Play();
}

void ClipPlayer::OnAnimate() {
  if (!IsPlaying()) return;
  ClipCourse& course = clips_[playing_];
  course.Pass(speed, object);
  const bool isOver = course.IsOver();
  // The last frame is sampled, too, so that the object is left at the clip's end.
  Sample();
  if (!isOver) return;
  // Stopped before the event, so that a listener can play the next clip from it.
  Stop();
  completed.Raise();
}

void ClipPlayer::OnDisable() { Stop(); }
