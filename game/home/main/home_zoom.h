// HomeZoom: the slider that brings the partner's model closer, in place of the main screen's buttons; and, in test
// builds, a view without any controls.
#pragma once

#include "engine/component.h"

class HomePartner;
class PartnerVoice;
class Slider;
class ViewSwitch;

class HomeZoom : public Component {
 public:
  void Init(HomePartner& shown, PartnerVoice& speech);
  void ResizeInit();    // the saved zoom, with the slider hidden
  void ResizeSlider();  // the saved zoom
  void SaveIfShown() const;
  void Forget();  // for a new partner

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
