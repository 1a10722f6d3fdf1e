// GachaStage: what all parts of the draw animation share: the view, the white cover, taps on the screen, and skipping.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class AudioSource;
class Image;

// A sound effect that can be stopped early.
class StoppableSe {
 public:
  // `owner` must be the component that contains this object; stops the previous sound.
  void Play(Component& owner, std::string_view name);
  void Stop();

 private:
  Ref<AudioSource> source;
};

class GachaStage : public Component {
 public:
  // ---- skipping: a tap skips one step, and the skip button all cards up to the next new SR or SSR
  bool isskip = false, SuperSkip = false;
  bool IsNew = false;  // whether the current card is an SR or SSR that the player didn't have before
  bool isSkip() const { return isskip || (SuperSkip && !IsNew); }
  Task<> PlayOrSkip(Tween timeline);  // ends when the timeline has finished, or when the player skips it

  void SetScreenButtonAction(std::function<void()> action);  // runs the action once, at the next tap
  void RemoveScreenButtonAction();
  void TapScreen();
  Ref<Object> skipButtonObj;

  // ---- the view: works like a camera, but moves and scales the stage instead of the scene's camera
  struct View {
    Vec2 centre;     // in units of 128 canvas units
    float size = 0;  // half the visible height, in the same units
  };
  static constexpr float unit = 128;
  static View WholeView();
  void SetView(View view);
  Tween ViewTo(View view, double seconds);

  // ---- the cover: a plain colour in front of the stage
  Image& WhiteBg() const { return *whiteBgImage; }
  void Cover(Colour colour = {1, 1, 1, 1});

  // ---- effects
  Object& Emit(const Ref<Object>& effect, Vec2 position = {});
  void DeleteParticles();

  static void Describe(Description& d);

 private:
  Ref<Object> set, particleObjTrans, screenButtonObj;
  Ref<Image> whiteBgImage;
  View view;
  std::function<void()> tapAction;
};

// The base class of the parts of the draw animation. They must be descendants of the stage.
class GachaPresentation : public Component {
 public:
  void OnCreate() override { stage = object.GetInParents<GachaStage>(); }

 protected:
  Ref<GachaStage> stage;
};
