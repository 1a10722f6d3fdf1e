/*
 * Carries out the script commands for animated character models. Show generates a model and enters
 * it in dict under its system name, and the other commands reach it by that name. Closing one
 * model, closing all and clearing with a fade go through the same Close, which lets the model fade
 * out before its object is destroyed.
 */
#include "story/stage/z8_layered2d_story_controller.h"

#include "core/text.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "story/script/story_info.h"
#include "util/debug.h"

namespace story {

static const KnownComponent<Z8Layered2DStoryController> knownZ8Layered2DStoryController;

void Z8Layered2DStoryController::Init() { dict.Forget(); }

CharaModelControllerZ8* Z8Layered2DStoryController::Find(const std::string& systemName) const {
  return dict.Find(systemName);
}

void Z8Layered2DStoryController::PlayCommand(const Command& command) {
  using C = Commands;
  Dispatch<C::Show, C::Move, C::Anim, C::Expression, C::Scale, C::Layer, C::Close, C::AllClose>(
      command, [this](const auto& one) { Play(one); });
}

void Z8Layered2DStoryController::Play(const Commands::Show& show) {
  // Models are requested by the lower-case form of the file name. The result may be null, and then
  // nothing is entered in dict.
  CharaModelControllerZ8* const model = Manager::CharaModelManager::Instance()->GenerateCharaModel(
      Strings::Lower(show.filename), object, StoryInfo::GetPosbyInputVector(show.pos), Manager::CharaModelScene::story,
      true);
  if (model) {
    model->SetSortingLayer("UI");
    model->SetLayer(sortingOrderBase + show.layer);
    model->Fade(1, ParseFadeTime(show.time), Ease::Linear);
    if (dict.Replace(show.systemName, *model)) ReportDuplicate("キャラ 重複", show.systemName, 1);
  }
  // With two or more children, the models found under this object get RenderReset, not only the
  // new one. This also happens if no model could be generated.
  if (object.Children().size() < 2) return;
  for (CharaModelControllerZ8* one : object.GetAllInChildren<CharaModelControllerZ8>(false)) one->RenderReset();
}

void Z8Layered2DStoryController::Play(const Commands::Move& move) {
  CharaModelControllerZ8* const model = Find(move.systemName);
  if (!model)
    return Debug::LogErrorFormat("Story Error : The dictionary key is not present(Kyara).move.systemName:{}",
                                 move.systemName);
  model->Move(StoryInfo::GetPosbyInputVector(move.pos), ParseFadeTime(move.time));
}

void Z8Layered2DStoryController::Play(const Commands::Anim& anim) {
  constexpr float crossFade = 0.75;
  if (CharaModelControllerZ8* model = Find(anim.systemName)) model->PlayAnimation(anim.animationName, crossFade);
}

// An empty expression name makes the whole command do nothing, so tere isn't applied either.
void Z8Layered2DStoryController::Play(const Commands::Expression& expression) {
  constexpr float crossFade = 0.35;
  CharaModelControllerZ8* const model = Find(expression.systemName);
  if (!model || expression.expressionName.empty()) return;
  model->PlayExpression(expression.expressionName, crossFade);
  model->PlayTere(expression.tere);
}

// An unknown name is ignored here without a log entry, unlike in Move.
void Z8Layered2DStoryController::Play(const Commands::Scale& scale) {
  if (CharaModelControllerZ8* model = Find(scale.systemName)) model->SetScale(scale.size, ParseFadeTime(scale.time));
}

void Z8Layered2DStoryController::Play(const Commands::Layer& layer) {
  if (CharaModelControllerZ8* model = Find(layer.systemName)) model->SetLayer(sortingOrderBase + layer.layer);
}

void Z8Layered2DStoryController::Play(const Commands::AllClose& close) {
  for (const std::string& name : dict.Names()) Close(name, ParseFadeTime(close.time));
}

// The object is destroyed in the callback at the end of the fade, so the model stays visible until
// then. An unknown name does nothing.
void Z8Layered2DStoryController::Close(const std::string& name, float seconds) {
  if (CharaModelControllerZ8* model = dict.Close(name))
    model->Fade(0, seconds, Ease::Linear, {*model, [model] { Destroy(model->object); }});
}

// With 0 or less, everything is cleared at once without a fade. Otherwise the seconds go to Close
// as they are, without ParseFadeTime.
void Z8Layered2DStoryController::ClearLayered2D(float fadeSeconds) {
  if (fadeSeconds <= 0) return dict.Clear();
  for (const std::string& name : dict.Names()) Close(name, fadeSeconds);
}

}  // namespace story
