// GachaStage: what all parts of the draw animation share: the view, the cover, the tap on the screen, and skipping.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class AudioSource;
class Image;

// A sound effect that can be cut short.
class StoppableSe {
 public:
  void Play(Component& owner, std::string_view name);  // the owner holds this object; the sound before is stopped
  void Stop();

 private:
  Ref<AudioSource> source;
};

class GachaStage : public Component {
 public:
  // ---- skipping. A tap ends one step; the skip button all cards up to the next new SR or SSR
  bool isskip = false, SuperSkip = false;
  bool IsNew = false;  // the current card is a new SR or SSR
  bool isSkip() const { return isskip || (SuperSkip && !IsNew); }
  Task<> PlayOrSkip(Tween timeline);  // until it has ended; kills it when the player skips

  void SetScreenButtonAction(std::function<void()> action);  // runs on the next tap, once
  void RemoveScreenButtonAction();
  void TapScreen();
  Ref<Object> skipButtonObj;

  // ---- the view. It scales and moves the set, as a camera would, and leaves the scene's own camera alone
  struct View {
    Vec2 centre;     // in units of 128 canvas units
    float size = 0;  // half the height that is seen, in those units
  };
  static constexpr float unit = 128;
  static View WholeView();
  void SetView(View view);
  Tween ViewTo(View view, double seconds);

  // ---- the cover lies over the set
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

// The base of a part of the show, which lies below the stage.
class GachaPresentation : public Component {
 public:
  void OnCreate() override { stage = object.GetInParents<GachaStage>(); }

 protected:
  Ref<GachaStage> stage;
};
