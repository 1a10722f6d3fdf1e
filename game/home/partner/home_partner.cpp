#include "home/partner/home_partner.h"

#include "data/data_manager.h"
#include "home/partner/home_effect_controller.h"
#include "home/partner/illustration_view.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_position.h"
#include "resources/resource_manager.h"
#include "util/screen.h"

using namespace Manager;
using namespace Layered2dPositionController;

static const KnownComponent<HomePartner> known;

static bool IsAmong(CharaId chara, std::initializer_list<int> ids) { return std::ranges::count(ids, int(chara)) > 0; }

void HomePartner::SetHomeCharaInfo() {
  Clear();
  partner = Home::CurrentPartner(*DataManager::Instance());
  SetUiActive(isUiActive);
  homeEffectController->InactiveEffect(!partner.illustration);
  loading = StartTask(Load());
}

Task<> HomePartner::Load() {
  if (partner.illustration) co_return co_await illustration->Show(*partner.illustration);
  if (partner.model.empty()) co_return;
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({partner.model});
  SpawnModel();
}

Task<> HomePartner::UntilLoaded() const {
  while (!IsLoaded()) co_await NextFrame();
}

void HomePartner::SpawnModel() {
  layered2d_is_adult = partner.model.contains("adult");
  const Vec2 place{GetKyaraXPos(partner.chara, layered2d_is_adult), GetKyaraYPos(partner.chara, layered2d_is_adult)};
  home_layered2d = CharaModelManager::Instance()->GenerateCharaModel(partner.model, *layered2DParent, place,
                                                                     CharaModelScene::home, true);
  if (!home_layered2d) return;
  home_layered2d->Fade(1, 0.25, Ease::Linear);
  ResizeKyara(zoom);
  AdjustKyaraTapArea();
}

void HomePartner::FadeOut() {
  if (home_layered2d) home_layered2d->Fade(0, 0.15, Ease::Linear);
}

void HomePartner::Clear() {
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
  if (!home_layered2d) return;
  constexpr float minLayered2DSize = 1, maxLayered2DSize = 2.2f;
  const CharaId chara = partner.chara;
  const bool isAdult = layered2d_is_adult;
  const float scale = std::lerp(minLayered2DSize, maxLayered2DSize, zoom);
  const Vec2 whole{GetKyaraXPos(chara, isAdult), GetKyaraYPos(chara, isAdult)};
  const Vec2 near{GetKyaraXPos_Resize(chara, isAdult), GetKyaraYPos_Resize(chara, isAdult)};
  home_layered2d->SetScale(scale, Time::Delta());
  home_layered2d->Move(Mix(whole, near, zoom), Time::Delta());

  const float base = (Util::IsIphoneX() ? 63 : 0) + (isAdult && IsAmong(chara, {5, 6}) ? 179.2f : 0);
  serifu_tap_button->SetLocalPosition({0, std::lerp(base, GetKyaraTapAreaYPos(chara, isAdult), zoom), 0});
  serifu_tap_button->SetLocalScale({scale, scale, 1});
}

void HomePartner::AdjustKyaraTapArea() {
  hand_tap[2]->SetActive(IsAmong(partner.chara, {4, 10, 19}));
  body_tap[1]->SetActive(IsAmong(partner.chara, {5, 6, 10, 19}));
  SetHeadTapSizePos(*head_tap, partner.chara, layered2d_is_adult);
  SetHandTapSizePos(hand_tap, partner.chara, layered2d_is_adult);
  SetBodyTapSizePos(body_tap, partner.chara, layered2d_is_adult);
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
