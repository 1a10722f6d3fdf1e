/*
 * Shows the partner that the store names, either as a model or as an illustration.
 * SetHomeCharaInfo clears the old partner, reads the new one and starts Load, which hands an
 * illustration to IllustrationView or else loads and spawns the model. The load runs as a task
 * held in loading, so Clear can stop it midway and UntilLoaded can wait for it. SetUiActive and
 * ResizeKyara store their values, which therefore also apply to a partner that appears later.
 */
#include "home/partner/home_partner.h"

#include "data/data_manager.h"
#include "data/training/user_training_data.h"
#include "home/partner/home_effect_controller.h"
#include "home/partner/illustration_view.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_position.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "util/platform/screen.h"

using namespace Manager;
using namespace Layered2dPositionController;

static const KnownComponent<HomePartner> knownHomePartner;

void HomePartner::SetHomeCharaInfo() {
  Clear();
  partner = Home::CurrentPartner(Store());
  // Which tap button is shown depends on the new partner, so the last UI state has to be applied
  // again.
  SetUiActive(isUiActive);
  homeEffectController->InactiveEffect(!partner.illustration);
  loading = StartTask(Load());
}

// Updates what depends on the time: special illustrations and the weather. The app may have been paused for hours.
void HomePartner::OnAppPause(bool paused) {
  if (paused || Store().user_training_data->is_home_partner_selecting) return;
  if (!partner.illustration) return homeEffectController->CheckHomeEffect();
  const std::optional<Home::Illustration> now = Home::CurrentPartner(Store()).illustration;
  // The file name of a special illustration contains the time of day, so a different name means
  // that another version is due. A card's picture has no such part and isn't reloaded as time
  // passes.
  if (now && now->still != partner.illustration->still) SetHomeCharaInfo();
}

Task<> HomePartner::Load() {
  if (partner.illustration) co_return co_await illustration->Show(*partner.illustration);
  if (partner.model.empty()) co_return;
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({partner.model});
  co_await SpawnModel();
}

// Checks loading anew in each frame, so it also waits for a load that has replaced the first one.
Task<> HomePartner::UntilLoaded() const {
  while (!IsLoaded()) co_await NextFrame();
}

Task<> HomePartner::SpawnModel() {
  layered2d_is_adult = partner.model.contains("adult");
  const Vec2 place{GetKyaraXPos(partner.chara, layered2d_is_adult), GetKyaraYPos(partner.chara, layered2d_is_adult)};
  home_layered2d = CharaModelManager::Instance()->GenerateCharaModel(partner.model, *layered2DParent, place,
                                                                     CharaModelScene::home, true);
  if (!home_layered2d) co_return;
  PlaceTapAreas(*head_tap, hand_tap, body_tap, partner.chara, layered2d_is_adult);
  // The headroom is measured at zoom 0 and with no earlier headroom, so the wanted zoom is put
  // aside and applied once the result is there.
  const float wanted = std::exchange(zoom, 0);
  headroom = 0;
  ResizeKyara(zoom);
  headroom = co_await HeadroomBelow(Util::IfTall(622, 532), home_layered2d);  // the height of Home's header
  ResizeKyara(wanted);
  home_layered2d->Fade(1, 0.25, Ease::Linear);
}

void HomePartner::FadeOut() {
  if (home_layered2d) home_layered2d->Fade(0, 0.15, Ease::Linear);
}

void HomePartner::Clear() {
  // Comes first, as a load that is still running could otherwise bring back a model or picture
  // after the clean-up.
  loading.Stop();
  illustration->Clear();
  if (const auto model = std::exchange(home_layered2d, nullptr)) Destroy(model->object);
  CheatLayered2DLookButton->SetActive(false);
}

void HomePartner::SetUiActive(bool active) {
  isUiActive = active;
  serifu_tap_button->SetActive(active && !partner.illustration);
  card_voice_tap_button->SetActive(active && partner.illustration);
  illustration->object.SetActive(active);
}

void HomePartner::ResizeKyara(float to) {
  zoom = std::clamp(to, 0.f, 1.f);
  if (home_layered2d)
    ZoomModel(*home_layered2d, *serifu_tap_button, partner.chara, layered2d_is_adult, zoom, {.headroom = headroom});
}

void HomePartner::Layered2DLookAddLookFunction() {
  if (home_layered2d) home_layered2d->AddLookFunction({0, 0.35f, 0});
  CheatLayered2DLookButton->SetActive(false);
}

void HomePartner::Describe(Description& d) {
  using T = HomePartner;
  d.Members<&T::illustration, &T::homeEffectController, &T::layered2DParent, &T::serifu_tap_button,
            &T::card_voice_tap_button, &T::head_tap, &T::hand_tap, &T::body_tap, &T::CheatLayered2DLookButton, &T::Tap,
            &T::Layered2DLookAddLookFunction>();
}
