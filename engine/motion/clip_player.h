// ClipPlayer: plays single clips on its object. For several states and the ways between them there is Animator.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "engine/motion/clip_course.h"

class Pose;

class ClipPlayer : public Component {
 public:
  ClipPlayer();
  ~ClipPlayer() override;

  std::vector<ClipCourse>& Clips() { return clips_; }  // the clips, each with its speed and time

  void Play(std::string_view clip = {});  // plays a clip from its start; without a name, the first clip
  void Stop();                            // the object stays as the clip has left it
  bool IsPlaying() const { return playing_ >= 0; }
  void Sample();  // applies the clip at its current time at once, without waiting for the next frame

  ClipCourse* Playing() { return IsPlaying() ? &clips_[playing_] : nullptr; }
  float speed = 1;    // the speed of all its clips
  Event<> completed;  // raised when a clip that doesn't loop has shown its end

  bool PlaysAtOnce() const { return playsAtOnce_; }  // whether it plays its first clip whenever it is enabled
  void SetPlaysAtOnce(bool plays) { playsAtOnce_ = plays; }

  void OnEnable() override;
  void OnAnimate() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  std::vector<ClipCourse> clips_;
  int playing_ = -1;
  bool playsAtOnce_ = true;
  std::unique_ptr<Pose> pose_;  // the properties that the playing clip moves
};
