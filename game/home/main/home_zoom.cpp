#include "home/main/home_zoom.h"

#include "engine/widgets/canvas_group.h"
#include "engine/widgets/slider.h"
#include "home/partner/partner_voice.h"
#include "home/shell/home_scene_controller.h"
#include "home/shell/notice.h"
#include "util/environment.h"
#include "util/pp_keys.h"
#include "util/settings.h"

static const KnownComponent<HomeZoom> known;

static void SaveZoom(float zoom) {
  Util::SaveFloat(Util::PPKeys::HOME_CHARA_ZOOM, zoom);
  Util::Save();
}

void HomeZoom::Init(HomePartner& shown, PartnerVoice& speech) {
  partner = shown;
  voice = speech;
  speech.asked.Add(*this, [this] {
    if (slider_canvas_group->Alpha() >= 1) UnShowExpandSlider();
  });
}

void HomeZoom::ResizeInit() {
  ResizeSlider();
  slider_seq.Kill();
  fade_ui_canvas_group->SetAlpha(1);
  fade_ui_canvas_group->object.SetActive(true);
  slider_canvas_group->SetAlpha(0);
  slider_canvas_group->object.SetActive(false);
}

void HomeZoom::ResizeSlider() {
  resize_slider->SetQuietly(Util::LoadFloat(Util::PPKeys::HOME_CHARA_ZOOM, 0));
  Zoom();
}

void HomeZoom::Zoom() { partner->ResizeKyara(resize_slider->Value()); }

void HomeZoom::SaveIfShown() const {
  if (resize_slider->object.IsActive()) SaveZoom(resize_slider->Value());
}

void HomeZoom::Forget() {
  SaveZoom(0);
  ResizeInit();
}

// ---- the slider comes and goes

void HomeZoom::ExpandHomeKyara() {
  if (slider_canvas_group->Alpha() <= 0.1f) ShowExpandSlider();
  if (slider_canvas_group->Alpha() >= 1) UnShowExpandSlider();
}

// An illustration can't be zoomed: then only the buttons go.
void HomeZoom::ShowExpandSlider() {
  slider_canvas_group->object.SetActive(!partner->Shown().illustration);
  CrossFade(1, 0, 0.3);
}

void HomeZoom::UnShowExpandSlider() {
  SaveIfShown();
  CrossFade(0, 1, 0.3);
}

// What has faded out is hidden.
void HomeZoom::CrossFade(float sliderAlpha, float buttonsAlpha, double seconds) {
  slider_seq.Kill();
  if (buttonsAlpha > 0) fade_ui_canvas_group->object.SetActive(true);
  slider_seq = Sequence(*this)
                   .Append(FadeTo(*slider_canvas_group, sliderAlpha, seconds))
                   .Join(FadeTo(*fade_ui_canvas_group, buttonsAlpha, seconds))
                   .Call([=, this] {
                     if (sliderAlpha == 0) slider_canvas_group->object.SetActive(false);
                     if (buttonsAlpha == 0) fade_ui_canvas_group->object.SetActive(false);
                   });
}

// ---- the view without controls

constexpr float uiFadeSeconds = 0.25f;

void HomeZoom::HideAllUi() {
  if (!Util::IsTest()) return;
  voice->canShowSerifu = false;
  voice->HideBubble();
  continuousTap.Stop();
  otherTapArea->SetActive(true);
  Home::Notice("確認", "キャラ以外のところを2回タップすると、\n元に戻ります").BlueTitle().Show();
  CrossFade(0, 0, uiFadeSeconds);
  HomeSceneController::Instance()->FadeMainUi(0, uiFadeSeconds);
}

void HomeZoom::CharacterOtherTap() {
  if (continuousTap.IsRunning()) return ShowAllUi();
  continuousTap = DelayedCall(*this, 1, [] {});
}

void HomeZoom::ShowAllUi() {
  voice->canShowSerifu = true;
  continuousTap.Stop();
  otherTapArea->SetActive(false);
  CrossFade(0, 1, uiFadeSeconds);
  HomeSceneController::Instance()->FadeMainUi(1, uiFadeSeconds);
}

void HomeZoom::Describe(Description& d) {
  using T = HomeZoom;
  d.Members<&T::resize_slider, &T::slider_canvas_group, &T::fade_ui_canvas_group, &T::otherTapArea, &T::Zoom,
            &T::ExpandHomeKyara, &T::OnBackkey, &T::HideAllUi, &T::CharacterOtherTap>();
}
