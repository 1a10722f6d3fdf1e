// ClipPlayer: plays single clips on its object. For several states and the ways between them there is Animator.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

struct Clip;

class ClipPlayer : public Component {
 public:
  struct State {
    Asset<Clip> clip;
    double speed = 1;
    double time = 0;  // seconds into the clip
    double Length() const;
  };
  std::vector<State>& States() { return states_; }  // one for each clip

  void Play(std::string_view clip = {});  // from its start; the first one without a name
  void Stop();                            // what it shows stays
  bool IsPlaying() const { return playing_ >= 0; }
  void Sample();  // shows the playing clip as of now; otherwise that happens once a frame

  bool PlaysAtOnce() const { return playsAtOnce_; }  // whenever it is enabled
  void SetPlaysAtOnce(bool plays) { playsAtOnce_ = plays; }

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  std::vector<State> states_;
  int playing_ = -1;
  bool playsAtOnce_ = true;
};
