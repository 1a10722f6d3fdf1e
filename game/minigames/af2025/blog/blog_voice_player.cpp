/*
 * Plays one clip and is stopped, playing or paused, which isPlaying and pausedAt tell apart; they
 * are never both set. PlayFrom, the pause button and OnPlayFinish switch between these states
 * together with the buttons, and OnUpdate moves the gauge and notices the end.
 */
#include "minigames/af2025/blog/blog_voice_player.h"

#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "minigames/af2025/af2025_util.h"

namespace AF2025 {

static const KnownComponent<BlogVoicePlayer> knownBlogVoicePlayer;

// The clip must not be null, since OnPlayFinish, which sets up the stopped state here, reads its
// length.
void BlogVoicePlayer::Initialize(Asset<AudioClip> audioClip, std::function<void()> stopGiftVoice) {
  audioSource->SetClip(std::move(audioClip));
  stopOthers = std::move(stopGiftVoice);
  OnPlayFinish();
}

double BlogVoicePlayer::Length() const { return audioSource->Clip()->Length(); }

bool BlogVoicePlayer::IsAudioPlay() const { return isPlaying || pausedAt; }

std::string BlogVoicePlayer::GetAudioTime(double seconds) {
  // Fractions are cut off: 65.9 seconds become 65, shown as "01:05".
  const int whole = int(seconds);
  return fmt::format("{:02}:{:02}", whole / 60, whole % 60);
}

void BlogVoicePlayer::PlayFrom(double seconds) {
  audioSource->PlayFrom(seconds);
  isPlaying = true;
  pausedAt.reset();
  playButton->SetActive(false);
  pauseButton->SetActive(true);
  SetUsable(*restartButton, true);
}

void BlogVoicePlayer::OnClickPlayButton() {
  stopOthers();
  // Resuming after a pause isn't a new play, and neither is a restart.
  if (!pausedAt) ++FanClub().TopInfo.TmpData().TmpVoicePlayCount;
  PlayFrom(pausedAt.value_or(0));
}

void BlogVoicePlayer::OnClickPauseButton() {
  pausedAt = audioSource->Time();
  // If this stayed true, OnUpdate would take the silent source for a finished one and drop the
  // paused position.
  isPlaying = false;
  audioSource->Stop();
  playButton->SetActive(true);
  pauseButton->SetActive(false);
}

// The gift's voice needn't be stopped here: before it plays, StopVoice() resets this player, which
// disables the restart button.
void BlogVoicePlayer::OnClickRestartButton() { PlayFrom(0); }

void BlogVoicePlayer::StopVoice() {
  if (!IsAudioPlay()) return;
  audioSource->Stop();
  OnPlayFinish();
}

void BlogVoicePlayer::OnPlayFinish() {
  isPlaying = false;
  pausedAt.reset();
  playButton->SetActive(true);
  pauseButton->SetActive(false);
  SetUsable(*restartButton, false);
  gauge->SetFillAmount(0);
  // While stopped, the text shows the whole length; while playing, the current position.
  timeText->SetText(GetAudioTime(Length()));
}

void BlogVoicePlayer::OnUpdate() {
  if (!isPlaying) return;
  // The source went silent without a pause or a stop, so the clip has reached its end.
  if (!audioSource->IsPlaying()) return OnPlayFinish();
  gauge->SetFillAmount(float(audioSource->Time() / Length()));
  timeText->SetText(GetAudioTime(audioSource->Time()));
}

void BlogVoicePlayer::Describe(Description& d) {
  using T = BlogVoicePlayer;
  d.Members<&T::audioSource, &T::gauge, &T::timeText, &T::playButton, &T::pauseButton, &T::restartButton>();
  d.Members<&T::OnClickPlayButton, &T::OnClickPauseButton, &T::OnClickRestartButton>();
}

}  // namespace AF2025
