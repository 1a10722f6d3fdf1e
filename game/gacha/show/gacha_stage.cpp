#include "gacha/show/gacha_stage.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "resources/audio_manager.h"
#include "util/platform/screen.h"

using Manager::AudioManager;

static const BuiltInPictures pictures("gacha_show");
static const KnownComponent<GachaStage> knownGachaStage;

void StoppableSe::Play(Component& owner, std::string_view name) {
  Stop();
  AudioManager::Instance()->PlaySe(name, {owner, [this](AudioSource& playing) { source = playing; }});
}

void StoppableSe::Stop() {
  if (const auto playing = std::exchange(source, {}); playing && playing->IsPlaying())
    AudioManager::Instance()->StopSe(playing, false);
}

// ---- taps and skipping

Task<> GachaStage::PlayOrSkip(Tween timeline) {
  co_await Until([this, timeline] { return isSkip() || !timeline.IsPlaying(); });
  timeline.Kill();
}

void GachaStage::SetScreenButtonAction(std::function<void()> action) {
  tapAction = std::move(action);
  screenButtonObj->SetActive(true);
}

void GachaStage::RemoveScreenButtonAction() {
  tapAction = nullptr;
  screenButtonObj->SetActive(false);
}

void GachaStage::TapScreen() {
  const auto action = tapAction;
  RemoveScreenButtonAction();
  if (action) action();
}

// ---- the view

GachaStage::View GachaStage::WholeView() { return {.size = Util::IsIphoneX() ? 6.1f : 5.f}; }

void GachaStage::SetView(View to) {
  view = to;
  const float zoom = WholeView().size / view.size;
  set->SetLocalScale(zoom);
  set->SetAnchoredPosition(view.centre * (-unit * zoom));
}

Tween GachaStage::ViewTo(View to, double seconds) {
  const auto get = [](GachaStage& stage) { return Vec3{stage.view.centre.x, stage.view.centre.y, stage.view.size}; };
  const auto put = [](GachaStage& stage, Vec3 value) { stage.SetView({{value.x, value.y}, value.z}); };
  return TweenTo(*this, get, put, {to.centre.x, to.centre.y, to.size}, seconds);
}

// ---- the cover, and effects

void GachaStage::Cover(Colour colour) {
  KillTweensOf(*whiteBgImage);
  whiteBgImage->SetColour(colour);
}

Object& GachaStage::Emit(const Ref<Object>& effect, Vec2 position) {
  Object& copy = Instantiate(*effect, particleObjTrans.Get());
  copy.SetAnchoredPosition(position);
  return copy;
}

void GachaStage::DeleteParticles() { DestroyChildren(*particleObjTrans); }

void GachaStage::Describe(Description& d) {
  using T = GachaStage;
  d.Members<&T::set, &T::particleObjTrans, &T::screenButtonObj, &T::whiteBgImage, &T::skipButtonObj, &T::TapScreen>();
}
