// The sky and the stairs in the background of the sixth anniversary's show. Scroll positions are in the units of the
// layers' parent, in which the screen is 10 high.
#pragma once

#include "core/random.h"
#include "engine/component.h"

class ClipPlayer;
class Image;

// Scrolls the sky, the constellations and the stairs at different speeds while an animation clip asks for it.
class Anniv06_bgDirector : public Component {
 public:
  void Initialize(std::string_view main, std::string_view sub);  // the names of the two background pictures
  void OnStart() override;
  void OnLateUpdate() override;
  static void Describe(Description& d);

 private:
  void LoopKaidanPart(Object& part) const;

  float KaidanScrollMultiplier = 0.01f, SeizaScrollMultiplier = 0.005f, BgScrollMultiplier = 0.001f;
  float scrollValue = 0, lastScrollValue = 0;
  float scrollSpeed = 0;  // the distance per frame
  bool activeScrollAnimation = false;
  Ref<Image> bg01, bg02;
  Ref<Object> bgRoot, kaidanRoot, seizaRoot;
  Ref<Object> kaidan_parts01, kaidan_parts02;  // alternate, so that the stairs never end
};

// Starts the animations of the steps below this object at different times, so that they don't sway in unison.
class Anniv06_kaidanAnim : public Component {
 public:
  void OnStart() override;
  static void Describe(Description&) {}
  // Returns a value from 0 to 1 that differs clearly from the last one.
  static float GenerateRandomRatioWithSpacing(std::optional<float> lastRatio, Random& random);

 private:
  static void ApplyRandomPlayback(ClipPlayer& targetAnimation, float ratio);
};
