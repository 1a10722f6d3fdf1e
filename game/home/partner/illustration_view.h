// IllustrationView: shows an illustration with its film or effect. If that isn't available, shows only the picture. The
// film stops when the view is hidden and restarts when it is shown again.
#pragma once

#include "engine/component.h"
#include "home/partner/partner_choice.h"

class Image;
class RawImage;
class VideoPlayer;

class IllustrationView : public Component {
 public:
  // Ends when the illustration is visible, or when only the picture could be shown.
  Task<> Show(Home::Illustration picture);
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
  bool isMovieDue = false;  // the film starts in the next frame in which the view is visible
};
