// HomePartner: shows the character on Home's main screen, as a model with areas to tap or as an illustration.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "home/partner/partner_choice.h"

class CharaModelControllerZ8;
class HomeEffectController;
class IllustrationView;

class HomePartner : public Component {
 public:
  enum class Touch { body, head, hand };
  Event<Touch> touched;

  void SetHomeCharaInfo();  // starts loading the partner that the store names
  const Home::Partner& Shown() const { return partner; }
  bool IsLoaded() const { return !loading.IsRunning(); }  // also true if there is nothing to show
  Task<> UntilLoaded() const;
  void FadeOut();
  void Clear();

  void ResizeKyara(float zoom);   // zoom: from 0 to 1
  void SetUiActive(bool active);  // shows or hides the tap areas and the illustration; a model stays visible
  const Ref<CharaModelControllerZ8>& Model() const { return home_layered2d; }
  Object& ModelParent() const { return *layered2DParent; }

  void OnAppPause(bool paused) override;
  static void Describe(Description& d);

 private:
  Task<> Load();
  Task<> SpawnModel();
  void Layered2DLookAddLookFunction();
  void Tap(int touch) { touched.Raise(Touch(touch)); }

  Home::Partner partner;
  Work loading;
  float zoom = 0, headroom = 0;
  bool layered2d_is_adult = false, isUiActive = true;
  Ref<CharaModelControllerZ8> home_layered2d;
  Ref<IllustrationView> illustration;
  Ref<HomeEffectController> homeEffectController;
  Ref<Object> layered2DParent, serifu_tap_button, card_voice_tap_button, head_tap, CheatLayered2DLookButton;
  std::vector<Ref<Object>> hand_tap, body_tap;
};
