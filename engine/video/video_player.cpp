/*
 * Plays a film into a texture, with its sound on an audio source. The player goes from Closed
 * through Preparing to Resting, and then between Resting and Playing; Stop closes it from any
 * state. Play and Prepare only start the decoder or note a wish, and OnUpdate carries it out once
 * the film is open. Position counts on over all rounds, as the decoder's times do, while Time is
 * the place within the current round.
 */
#include "engine/video/video_player.h"

#include <epoxy/gl.h>

#include "core/log.h"
#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/sound/audio_source.h"
#include "engine/video/film_decoder.h"
#include "engine/world.h"

static const KnownComponent<VideoPlayer> knownVideoPlayer;

// The mixer's clock drives the film, so the pictures keep to the sound.
static Nanoseconds SoundTime() { return World::Current().mixer->Now(); }

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::SetPath(std::string path) {
  Stop();
  path_ = std::move(path);
}

void VideoPlayer::SetTarget(Asset<RenderTexture> target) {
  target_ = std::move(target);
  if (!target_) return;
  target_->DrawInto();  // clears it, because a borrowed texture contains an old picture
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

// ---- its course

void VideoPlayer::Prepare() {
  if (state_ != State::Closed) return;
  // When the clock is stepped by hand, the decoder blocks until pictures are there, so a frame
  // doesn't depend on the thread's speed.
  decoder_ = std::make_unique<FilmDecoder>(path_, !World::Current().clock.followsRealTime);
  state_ = State::Preparing;
}

void VideoPlayer::Play() {
  Prepare();
  isToPlay_ = !IsPlaying();
}

void VideoPlayer::Pause() {
  isToPlay_ = false;
  if (!IsPlaying()) return;
  // Must come before the change of state, because Position adds the time since since_ only while
  // playing.
  restedAt_ = Position();
  state_ = State::Resting;
  if (audio) audio->Stop();
}

void VideoPlayer::Stop() {
  Pause();
  if (audio && IsPrepared()) audio->SetClip(nullptr);
  decoder_.reset();
  state_ = State::Closed;
  restedAt_ = round_ = 0;
}

double VideoPlayer::Length() const { return IsPrepared() ? decoder_->Length() : 0; }
double VideoPlayer::Position() const { return restedAt_ + (IsPlaying() ? 1e-9 * double(SoundTime() - since_) : 0); }
double VideoPlayer::Time() const { return std::clamp(Position() - round_ * Length(), 0.0, Length()); }

// Listeners may change the player, so each step reads the state again.
void VideoPlayer::OnUpdate() {
  if (state_ == State::Preparing && decoder_->IsOpen()) FinishPreparing();
  if (state_ == State::Resting && isToPlay_) Begin();
  if (IsPrepared()) ShowPicture();
  if (decoder_ && HasFailed()) return;
  if (IsPlaying() && Time() >= Length() - timeSlack) EndRound();
}

void VideoPlayer::FinishPreparing() {
  state_ = State::Resting;
  Bytes sound = decoder_->TakeSound();
  if (audio) audio->SetClip(sound.empty() ? nullptr : LoadAudioClip(path_, std::move(sound)));
  prepared.Raise();
}

void VideoPlayer::Begin() {
  // A film that rests at its end starts a new round: with a length of 10 and restedAt_ at 10,
  // round_ becomes 1 and Time() falls from 10 to 0.
  if (Time() >= Length() - timeSlack) restedAt_ = ++round_ * Length();
  isToPlay_ = false;
  state_ = State::Playing;
  since_ = SoundTime();
  if (audio) {
    audio->SetLoops(loop);
    audio->PlayFrom(Time());
  }
  started.Raise();
}

void VideoPlayer::ShowPicture() {
  if (!target_ || World::Current().renderer->paintsNothing) return;
  // The decoder would go on with the next round's first picture, so without loop the time stops 1
  // ms before the end: at 9.999 for a film of 10 s.
  const double last = (round_ + 1) * Length() - 0.001;
  const double time = loop ? Position() : std::min(Position(), last);
  if (const Bitmap* picture = decoder_->PictureAt(time, target_->Size())) target_->Show(*picture);
}

void VideoPlayer::EndRound() {
  if (loop) {
    // Computed rather than counted up, as a long frame may pass several ends: position 20.3 in a
    // film of 10 s gives round 2.
    round_ = int((Position() + timeSlack) / Length());
  } else {
    Pause();
    // Pause has stored the position, which may lie past the end; this puts it exactly there.
    restedAt_ = (round_ + 1) * Length();
  }
  ended.Raise();
}

bool VideoPlayer::HasFailed() {
  const std::optional<std::string> error = decoder_->Error();
  if (!error) return false;
  // Closed before listeners hear of it, so that they may set another path or play again. The
  // message is a copy and outlives the decoder.
  Stop();
  Log::Error("film {}: {}", path_, *error);
  failed.Raise(*error);
  return true;
}

void VideoPlayer::Describe(Description& d) {
  using T = VideoPlayer;
  d.Members<&T::loop, &T::prepared, &T::started, &T::ended, &T::failed>();
  d.OptionalMembers<&T::audio>();
}
