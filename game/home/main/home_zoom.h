// HomeZoom: the slider that brings the partner's model closer, in place of the main screen's buttons; and, in test
// builds, a view without any controls.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;
class HomePartner;
class PartnerVoice;
class Slider;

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
  void CrossFade(float sliderAlpha, float buttonsAlpha, double seconds);

  void HideAllUi();
  void ShowAllUi();
  void CharacterOtherTap();

  Ref<HomePartner> partner;
  Ref<PartnerVoice> voice;
  Ref<Slider> resize_slider;
  Ref<CanvasGroup> slider_canvas_group, fade_ui_canvas_group;
  Ref<Object> otherTapArea;
  Sequence slider_seq;
  Work continuousTap;  // runs for a second after a first tap beside the partner
};
