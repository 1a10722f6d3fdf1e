/*
 * Creates, places, sizes and removes the models of the characters in Characters. A character's
 * Layered2DCtrl is null while there is no model, which is why the methods test it before use.
 * SetLayered2DShow rebuilds the usual pose from scratch and sizes it by the slider, while
 * PlayWaitCommand changes single models, which a script addresses by their default names.
 */
#include "specialvoice/scene/special_voice_models.h"

#include "engine/time.h"
#include "engine/widgets/slider.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_motion.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "story/script/story_info.h"

using namespace Manager;
using Models = SpecialVoiceLayered2DController;

static const KnownComponent<Models> knownModels;

constexpr double appearSeconds = 0.25, motionFade = 0.75, faceFade = 0.35;

void Models::Connect(Slider& size, Object& tapAreas) {
  layered2dSlider = size;
  serifu_tap_button = tapAreas;
  size.changed.Add(*this, [this](float) { Resize(); });
}

// ---- the usual pose

Task<> Models::SetLayered2DShow() {
  // Of two characters, the first stands in front. Of three, the one in the middle does, as the others would hide them.
  const std::array<int, 3> layered2dLayer =
      Characters.size() == 3 ? std::array{30001, 30002, 30000} : std::array{30002, 30000, 30001};
  // The old models go first. The files of all characters are then loaded before the loop, because
  // Make creates a model without waiting for anything.
  co_await AllClose();
  std::vector<std::string> files;
  for (const Character& one : Characters) files.push_back(one.Layered2dFileName());
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(files);
  for (size_t i = 0; i < Characters.size(); ++i) {
    Make(Characters[i], DefaultPlace(i), false);
    // A higher layer is nearer to the viewer: two characters get 30002 and 30000, three get 30001,
    // 30002 and 30000. The remainder keeps the index inside the array if there are more than
    // three, whose layers then repeat.
    if (const auto& model = Characters[i].Layered2DCtrl) model->SetLayer(layered2dLayer[i % std::size(layered2dLayer)]);
  }
  // Headroom is measured with the model at zoom 0 and without the shift from an earlier
  // measurement. The Resize below then applies the slider's value together with the new headroom,
  // so it has to come after.
  headroom = 0;
  Zoom(0);
  if (Characters.size() == 1)
    headroom = co_await Layered2dPositionController::HeadroomOnScreen(Characters[0].Layered2DCtrl);
  Resize();
  for (const Character& one : Characters)
    if (one.Layered2DCtrl) one.Layered2DCtrl->Fade(1, appearSeconds, Ease::Linear);
  co_await Seconds(appearSeconds * double(Characters.size()));
}

void Models::Make(Character& one, Vec2 place, bool isForScript) {
  one.Layered2DCtrl = CharaModelManager::Instance()->GenerateCharaModel(
      one.Layered2dFileName(), object, place, isForScript ? CharaModelScene::story : CharaModelScene::home, true);
}

void Models::Remove(Character& one) {
  // The reference is cleared before the object is destroyed, so the null tests elsewhere treat the
  // character as gone at once.
  if (const auto model = std::exchange(one.Layered2DCtrl, nullptr)) Destroy(model->object);
}

Vec2 Models::DefaultPlace(size_t index) const {
  constexpr float centre = 0.5f;
  // Shares of the screen's width, one row for each number of characters. The third of three gets x
  // = 0.785 and y = 0.5. With four or more, all of them stand in the centre, as there is no row
  // for them. The index must be smaller than the number of characters.
  constexpr float places[][3] = {{centre}, {0.25f, 0.75f}, {0.215f, centre, 0.785f}};
  const size_t count = Characters.size();
  const bool isKnown = count >= 1 && count <= std::size(places);
  return story::StoryInfo::GetPosbyInputVector({isKnown ? places[count - 1][index] : centre, centre});
}

void Models::Resize() { Zoom(layered2dSlider->Value()); }

// Enlarges several characters less than a single one, so that they stay on the screen. Three characters stand further
// back, and the middle one lower, so that their head and hat don't cover the others' faces.
void Models::Zoom(float share) {
  // With the slider at 0.5, a single character gets a zoom of 0.5, two get 0.5 * 0.43 = 0.215 and
  // three get 0.5 * 0.28 = 0.14. Larger groups use the slider's value as it is.
  constexpr float reach[] = {1, 0.43f, 0.28f};
  const size_t count = Characters.size();
  const float zoom = share * (count >= 1 && count <= std::size(reach) ? reach[count - 1] : 1);
  const bool isTrio = count == 3;
  for (size_t i = 0; i < count; ++i)
    if (const Character& one = Characters[i]; one.Layered2DCtrl)
      Layered2dPositionController::ZoomModel(*one.Layered2DCtrl, *serifu_tap_button, one.CharaId, one.IsAdult, zoom,
                                             {.scale = isTrio ? 0.7f : 1,
                                              .lowering = isTrio && i == 1 ? 110.f : 0,
                                              .headroom = headroom,
                                              .x = DefaultPlace(i).x});
}

Task<> Models::AllClose() {
  for (Character& one : Characters) Remove(one);
  co_await NextFrame();
}

Task<> Models::Fade(float alpha, double seconds) {
  // The fades run one after another, so several models take a multiple of the given seconds. The
  // scenario player calls this only with fewer than two characters.
  for (const Character& one : Characters)
    if (one.Layered2DCtrl) co_await one.Layered2DCtrl->Fade(alpha, seconds, Ease::Linear);
}

Models::Character* Models::Find(const std::string& defaultName) {
  // The result points into Characters, so it must not be kept when that vector is filled anew.
  const auto found = std::ranges::find(Characters, defaultName, &Character::Layered2dDefaultName);
  return found == Characters.end() ? nullptr : &*found;
}

CharaModelControllerZ8* Models::FindModel(const std::string& defaultName) {
  const Character* one = Find(defaultName);
  return one ? one->Layered2DCtrl.Get() : nullptr;
}

void Models::StopReadText() {
  for (const Character& one : Characters)
    if (one.Layered2DCtrl) one.Layered2DCtrl->StopReadText();
}

// ---- a script's commands

Task<> Models::PlayWaitCommand(story::Command command) {
  using C = Commands;
  // Only the two closing commands are waited for. The others start their fade or movement and
  // return at once, so the script goes on while the models are still moving. Types missing from
  // the Visit list end up in the log.
  if (const auto* close = command.As<C::Close>()) co_return co_await Close(close->systemName, close->time);
  if (const auto* close = command.As<C::AllClose>()) co_return co_await CloseAll(close->time);
  if (!command.Visit<C::Show, C::Move, C::Anim, C::Expression, C::Scale, C::Layer>(
          [this](const auto& one) { Play(one); }))
    command.LogUnregistered();
}

void Models::Play(const Commands::Show& show) {
  Character* const one = Find(show.systemName);
  if (!one) return;
  // A model that already exists stays where it is, and show.pos is ignored. This is how a single
  // character that Close has faded out comes back at its old place; only its layer and visibility
  // are set.
  if (!one->Layered2DCtrl) Make(*one, story::StoryInfo::GetPosbyInputVector(show.pos), true);
  if (!one->Layered2DCtrl) return;
  one->Layered2DCtrl->SetLayer(show.layer);
  one->Layered2DCtrl->Fade(1, show.time, Ease::Linear);
}

void Models::Play(const Commands::Move& move) {
  if (auto* model = FindModel(move.systemName)) model->Move(story::StoryInfo::GetPosbyInputVector(move.pos), move.time);
}

void Models::Play(const Commands::Anim& anim) {
  auto* const model = FindModel(anim.systemName);
  // An empty name leaves the current motion running.
  if (model && !anim.animationName.empty()) model->PlayAnimation(anim.animationName, motionFade);
}

void Models::Play(const Commands::Expression& expression) {
  auto* const model = FindModel(expression.systemName);
  // Without the name of an expression, the command's tere value is ignored as well.
  if (!model || expression.expressionName.empty()) return;
  model->PlayExpression(expression.expressionName, faceFade);
  model->PlayTere(expression.tere);
}

void Models::Play(const Commands::Scale& scale) {
  if (auto* model = FindModel(scale.systemName)) model->SetScale(scale.size, scale.time);
}

void Models::Play(const Commands::Layer& layer) {
  if (auto* model = FindModel(layer.systemName)) model->SetLayer(layer.layer);
}

// A single character only becomes invisible, so that they can reappear at the same place.
Task<> Models::Close(std::string name, double seconds) {
  Character* const one = Find(name);
  if (!one || !one->Layered2DCtrl) co_return;
  co_await one->Layered2DCtrl->Fade(0, seconds, Ease::Linear);
  if (Characters.size() < 2) co_return;
  Remove(*one);
  co_await NextFrame();
}

Task<> Models::CloseAll(double seconds) {
  // The closes are collected and awaited together, so all characters vanish within the same
  // seconds instead of one after another. Close empties a character's model but leaves the vector
  // itself alone.
  std::vector<Task<>> all;
  for (const Character& one : Characters)
    if (one.Layered2DCtrl) all.push_back(Close(one.Layered2dDefaultName(), seconds));
  if (!all.empty()) co_await All(std::move(all));
}
