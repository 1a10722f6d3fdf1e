// HomeZoom: the slider with which the player enlarges the partner's model. While it is shown, the main screen's buttons
// are hidden. Test builds can also hide all controls.
#pragma once

#include "engine/component.h"

class HomePartner;
class PartnerVoice;
class Slider;
class ViewSwitch;

class HomeZoom : public Component {
 public:
  void Init(HomePartner& shown, PartnerVoice& speech);
  void ResizeInit();    // applies the saved zoom and hides the slider
  void ResizeSlider();  // applies the saved zoom
  void SaveIfShown() const;
  void Forget();  // resets the zoom for a new partner

  static void Describe(Description& d);

 private:
  void Zoom();
  void ExpandHomeKyara();
  void ShowExpandSlider();
  void UnShowExpandSlider();
  void OnBackkey() { UnShowExpandSlider(); }

  void HideAllUi();
  void ShowSurroundings(bool areShown, double seconds);

  Ref<HomePartner> partner;
  Ref<PartnerVoice> voice;
  Ref<Slider> resize_slider;
  Ref<Object> sliderFrame;
  Ref<ViewSwitch> views;
};
