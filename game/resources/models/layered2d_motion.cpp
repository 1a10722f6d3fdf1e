/*
 * Turns the cues of a voice line into calls on a character model. PlayMotion looks up the list
 * once, then WalkCues waits for the start times and passes the cues on, to make the model vanish,
 * act or leave the moment to the magic hook. Whether the model is faded out is remembered by the
 * caller behind the hooks, so this can outlast a single line.
 */
#include "resources/models/layered2d_motion.h"

#include "data/data_manager.h"
#include "data/home/home_tables.h"
#include "resources/models/chara_model_controller.h"

namespace Layered2DMotion {
namespace {

using Cue = Manager::CharacterHomeMotionTable::Info;

constexpr double layered2d_anim_speed = 0.45, fadeTime = 0.1;
constexpr std::string_view layered2d_face_command = "-1";

std::vector<Cue> CuesOf(const std::string& voice, Manager::CardId card) {
  const Manager::DataManager& store = Manager::Store();
  // A card's own list replaces the common one entirely; the two aren't merged.
  const auto* const own = store.character_home_motion_override_table->GetInfoList(int(card)).Find(voice);
  if (!own) return store.character_home_motion_table->GetInfoList(voice);
  for (const Cue& cue : *own)
    Debug::LogFormat("MotionOverride\nbody:{}, face:{}, tere:{}", cue.body, cue.face, cue.tere);
  return *own;
}

void Vanish(CharaModelControllerZ8* model, const Hooks& hooks) {
  if (model) model->Fade(0, fadeTime, Ease::Linear);
  if (hooks.setFadedOut) hooks.setFadedOut(true);
  if (hooks.on_kieru) hooks.on_kieru();
}

void Act(const Cue& cue, CharaModelControllerZ8* model, const Hooks& hooks) {
  // Without an isFadedOut hook a vanished model isn't faded in again here.
  if (hooks.isFadedOut && hooks.isFadedOut() && model) model->Fade(1, fadeTime, Ease::Linear);
  if (hooks.setFadedOut) hooks.setFadedOut(false);
  if (!model) return;
  model->PlayAnimation(cue.body, layered2d_anim_speed);
  model->PlayExpression(cue.face, layered2d_anim_speed);
  model->PlayTere(cue.tere);
}

}  // namespace

Task<> PlayMotion(std::string voice_name, Ref<CharaModelControllerZ8> model, Manager::CardId home_card_id,
                  Hooks hooks) {
  // The lambda may capture by reference, because the parameters live in this coroutine until the
  // walk ends. Cues out of order end the walk early and quietly.
  co_await WalkCues(CuesOf(voice_name, home_card_id), [&](const Cue& cue) {
    // The body is tested first, so a cue with the command in both body and tere makes the model
    // vanish.
    if (cue.body == layered2d_face_command)
      Vanish(model.Get(), hooks);
    else if (cue.tere != layered2d_face_command)
      Act(cue, model.Get(), hooks);
    else if (hooks.on_magic)
      hooks.on_magic();
  });
}

void PlayIdleMotion(const Ref<CharaModelControllerZ8>& model) {
  if (!model || !model->object.IsActive()) return;
  model->Fade(1, fadeTime, Ease::Linear);
  model->PlayAnimation("idle_basic", 0.7);
  model->PlayExpression("exp_normal01", 0.6);
  model->PlayTere("");
}

}  // namespace Layered2DMotion
