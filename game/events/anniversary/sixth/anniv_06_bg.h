// The sky behind the sixth anniversary's stairs. What scrolls is counted in the units of the layers' parent, in which
// the screen is 10 high.
#pragma once

#include "core/random.h"
#include "engine/component.h"

class ClipPlayer;
class Image;

// Scrolls the backdrop, the constellations and the stairs, each at its own rate, while a clip asks for it.
class Anniv06_bgDirector : public Component {
 public:
  void Initialize(std::string_view main, std::string_view sub);  // the pictures' names
  void OnStart() override;
  void OnLateUpdate() override;
  static void Describe(Description& d);

 private:
  void LoopKaidanPart(Object& part) const;

  float KaidanScrollMultiplier = 0.01f, SeizaScrollMultiplier = 0.005f, BgScrollMultiplier = 0.001f;
  float scrollValue = 0, lastScrollValue = 0;
  float scrollSpeed = 0;  // a frame
  bool activeScrollAnimation = false;
  Ref<Image> bg01, bg02;
  Ref<Object> bgRoot, kaidanRoot, seizaRoot;
  Ref<Object> kaidan_parts01, kaidan_parts02;  // take turns, so that the stairs never end
};

// Lets the steps below it sway out of time with each other.
class Anniv06_kaidanAnim : public Component {
 public:
  void OnStart() override;
  static void Describe(Description&) {}
  static float GenerateRandomRatioWithSpacing(std::optional<float> lastRatio, Random& random);  // 0 to 1

 private:
  static void ApplyRandomPlayback(ClipPlayer& targetAnimation, float ratio);
};
