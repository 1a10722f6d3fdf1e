/*
 * Scales the partner by a slider whose value is stored between visits. ViewSwitch decides which
 * controls are visible; its change event hides the speech bubble and Home's surroundings in the
 * bare view. The value is saved when the slider closes or the screen does, and Init must run
 * first, as it supplies the partner and the voice.
 */
#include "home/main/home_zoom.h"

#include "engine/widgets/slider.h"
#include "framework/controls/view_switch.h"
#include "home/partner/partner_voice.h"
#include "shell/home_scene_controller.h"
#include "util/servers/environment.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using View = ViewSwitch::View;

static const KnownComponent<HomeZoom> knownHomeZoom;

static void SaveZoom(float zoom) {
  Util::SaveFloat(Util::PPKeys::HOME_CHARA_ZOOM, zoom);
  Util::Save();
}

void HomeZoom::Init(HomePartner& shown, PartnerVoice& speech) {
  partner = shown;
  voice = speech;
  // When speech is asked for, an open slider is closed and its value saved.
  speech.asked.Add(*this, [this] {
    if (views->IsSliderShown()) UnShowExpandSlider();
  });
  views->changed.Add(*this, [this](View view, double seconds) { ShowSurroundings(view != View::Bare, seconds); });
}

void HomeZoom::ResizeInit() {
  ResizeSlider();
  views->Reset();
}

void HomeZoom::ResizeSlider() {
  // The value is set without notice, so Zoom has to be called by hand. With nothing stored, it is
  // 0.
  resize_slider->SetQuietly(Util::LoadFloat(Util::PPKeys::HOME_CHARA_ZOOM, 0));
  Zoom();
}

void HomeZoom::Zoom() { partner->ResizeKyara(resize_slider->Value()); }

void HomeZoom::SaveIfShown() const {
  // A hidden slider saves nothing, so the stored value stays.
  if (resize_slider->object.IsActive()) SaveZoom(resize_slider->Value());
}

void HomeZoom::Forget() {
  // Zero is stored first because ResizeInit reads the stored value back.
  SaveZoom(0);
  ResizeInit();
}

// ---- showing and hiding the slider

void HomeZoom::ExpandHomeKyara() {
  // While the slider is neither gone nor fully shown, a tap does nothing.
  if (views->IsSliderGone()) return ShowExpandSlider();
  if (views->IsSliderShown()) UnShowExpandSlider();
}

// An illustration can't be zoomed, so there is no slider for it.
void HomeZoom::ShowExpandSlider() {
  views->Show(View::Zoom, ViewSwitch::zoomFade);
  sliderFrame->SetActive(!partner->Shown().illustration);
}

void HomeZoom::UnShowExpandSlider() {
  SaveIfShown();
  views->Show(View::Controls, ViewSwitch::zoomFade);
}

// ---- the view without controls

void HomeZoom::HideAllUi() {
  if (Util::IsTest()) views->HideControls();
}

// Shows or hides the partner's speech bubble, and Home's header and tab bar.
void HomeZoom::ShowSurroundings(bool areShown, double seconds) {
  // Stores the new state and compares the former one, so a change between two views with
  // surroundings starts no second fade.
  if (std::exchange(voice->canShowSerifu, areShown) == areShown) return;
  if (!areShown) voice->HideBubble();
  HomeSceneController::Instance()->FadeMainUi(areShown, float(seconds));
}

void HomeZoom::Describe(Description& d) {
  using T = HomeZoom;
  d.Members<&T::resize_slider, &T::sliderFrame, &T::views, &T::Zoom, &T::ExpandHomeKyara, &T::OnBackkey,
            &T::HideAllUi>();
}
