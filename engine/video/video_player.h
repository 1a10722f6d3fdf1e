// VideoPlayer: plays a film into a render texture, and its sound through an audio source.
//
//   player.SetPath(path);
//   player.SetTarget(texture);     // which a RawImage shows
//   player.ended.Add(*this, [this] { Close(); });
//   player.Play();
//
// Another thread decodes. Picture and sound keep the mixer's time, so the game's speed doesn't matter to them, and late
// pictures are dropped. Hiding its object stops it. A missing or damaged film raises `failed`, never `ended`.
#pragma once

#include "engine/component.h"
#include "engine/draw/texture.h"
#include "engine/event.h"
#include "engine/time.h"

class AudioSource;

class VideoPlayer : public Component {
 public:
  VideoPlayer();
  ~VideoPlayer() override;

  const std::string& Path() const { return path_; }
  void SetPath(std::string path);  // stops what plays
  const Asset<RenderTexture>& Target() const { return target_; }
  void SetTarget(Asset<RenderTexture> target);  // the film covers it, cropped if their shapes differ

  Ref<AudioSource> audio;  // plays the film's sound; unset: silent. Set its volume and group as you like
  bool loop = false;

  void Prepare();  // opens the film, so that Play begins at once
  void Play();     // prepares if need be; goes on after a pause; begins again after the end
  void Pause();
  void Stop();  // closes the film; the target keeps its last picture

  bool IsPrepared() const { return state_ >= State::Resting; }
  bool IsPlaying() const { return state_ == State::Playing; }
  double Time() const;    // seconds
  double Length() const;  // 0 until it is prepared

  // All are raised in a later frame than the call that leads to them.
  Event<> prepared, started;
  Event<> ended;  // at the end of each round, if it loops
  Event<std::string> failed;

  void OnUpdate() override;
  void OnDisable() override { Stop(); }
  static void Describe(Description& d);

 private:
  enum class State { Closed, Preparing, Resting, Playing };
  void FinishPreparing();
  void Begin();
  double Position() const;  // in the decoder's time, which goes on beyond the film's length
  void ShowPicture();
  void EndRound();
  bool HasFailed();

  std::string path_;
  Asset<RenderTexture> target_;
  std::unique_ptr<class FilmDecoder> decoder_;
  State state_ = State::Closed;
  bool isToPlay_ = false;
  int round_ = 0;
  double restedAt_ = 0;    // the position from which it last went on
  Nanoseconds since_ = 0;  // the mixer's time then
};
