// IllustrationView: shows an illustration with its movie or effect, or as a still when those can't be had.
// The movie stops while the view is hidden, and begins anew when it is shown.
#pragma once

#include "engine/component.h"
#include "home/partner/partner_choice.h"

class Image;
class RawImage;
class VideoPlayer;

class IllustrationView : public Component {
 public:
  Task<> Show(Home::Illustration picture);  // always ends: when it is seen, or has fallen back
  void Clear();

  void OnCreate() override;
  void OnUpdate() override;
  void OnDisable() override;
  void OnAppPause(bool paused) override;
  static void Describe(Description& d);

 private:
  Task<> ShowMovie(Home::Illustration picture);
  Task<> ShowEffect(Home::Illustration picture);
  void ReleaseMovieTexture();

  Ref<Image> still;
  Ref<RawImage> output_image;
  Ref<VideoPlayer> vp;
  Ref<Object> effectObject;
  bool isMovieDue = false;  // it starts with the next frame in which the view is seen
};
