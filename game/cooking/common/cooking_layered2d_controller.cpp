/*
 * Brings a character's model onto the stage and drives its face, motions, voice and gaze. Invite
 * has to come first, because it stores the model and the character that the other methods rely on.
 * If no model could be made, those methods do nothing, so callers needn't check for a guest. A
 * voice and its motions are linked by the voice's name, which is saved when the voice is requested
 * and looked up again when the motions start.
 */
#include "cooking/common/cooking_layered2d_controller.h"

#include "core/random.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/house/room_records.h"
#include "data/house/room_tables.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_motion.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "room/magicalhouse/house.h"

using namespace Manager;

namespace Cooking {

using Model = CookingLayered2DController;

static const KnownComponent<Model> knownModel;

// A character who wears the clothes of a card that shows them as an adult comes in their main clothes instead.
static std::string GuestModelOf(CharaId chara) {
  const RoomCharaInfo::Info& room = Store().room_chara_info->GetInfo(chara);
  // The adult flag belongs to the card whose clothes are worn, not to the character, so it has to
  // be looked up through the room's record.
  const bool isAdult = Store().character_card_table->GetInfo(room.wearing_card_id).adult_flag;
  return isAdult ? House::MainModelOf(chara) : House::ModelOf(chara);
}

Task<bool> Model::Invite(CharaId chara, CharaModelScene scene) {
  // The room records are fetched just once, when the store has none yet. GuestModelOf reads them,
  // so this has to come before it.
  if (Store().room_chara_info->dict.empty() && !co_await PostAndWait(WizardRoomInfoAPI())) co_return false;
  const std::string model = GuestModelOf(chara);
  co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(model));
  // Sulk picks its pose by this number, which must be from 1 to mainCharaCount.
  saveCharaId = chara;
  layered2d = CharaModelManager::Instance()->GenerateCharaModel(model, *stage, {}, scene, true);
  // A missing model still counts as success, since false is kept for a refused request. Callers
  // can go on with an empty stage.
  if (!layered2d) co_return true;
  layered2d->object.SetActive(true);
  layered2d->ResetAlpha();
  co_await Layered2dPositionController::ShowWholeHat(layered2d);
  co_return true;
}

void Model::Act(std::string_view face, std::string_view motion, std::string_view blush) {
  if (!layered2d) return;
  layered2d->PlayAnimation(motion, 0.75);
  layered2d->PlayExpression(face, 0.35);
  layered2d->PlayTere(blush);
}

// Only BadMood and Animation return running work. The other types take effect at once and return
// an empty Work.
Work Model::PlayLayered2D(Layered2DType type) {
  if (!layered2d) return {};
  if (type == Layered2DType::Show) layered2d->Fade(1, 0.3, Ease::Linear);
  if (type == Layered2DType::LookOn) layered2d->AddLookFunction({0, 0.35f, 0});
  if (type == Layered2DType::LookOff) layered2d->RemoveLookFunction();
  if (type == Layered2DType::BadMood) return StartTask(Sulk());
  if (type != Layered2DType::Animation) return {};
  const auto act = [this](const MahoushaCharaMotionTable::Info& cue) { Act(cue.face, cue.motion, cue.tere); };
  // The inner lambda captures nothing and takes the cues and the player by value, so the
  // coroutine's own frame keeps them after this statement ends. Captures would die with the
  // temporary lambda at the first wait.
  return StartTask([](auto cues, auto play) -> Task<> { co_await Layered2DMotion::WalkCues(cues, play); }(
                                                Store().mahousha_chara_motion_table->GetInfo(saveVoiceName), act));
}

// Plays an annoyed face and motion if the player doesn't serve the dish for a while.
Task<> Model::Sulk() {
  struct Pose {
    std::string_view face, motion;
  };
  constexpr Pose hitei{"exp_trouble01", "ac_hitei01"}, jushin{"exp_trouble01", "ac_jushin01"};
  // One pose per character, in the order of their numbers: character 1 has the first entry, and
  // character 3 has poses[2], which is hitei.
  constexpr Pose poses[mainCharaCount] = {{"exp_angry01", "ac_koutei01"},
                                          jushin,
                                          hitei,
                                          {"exp_angry01", "ac_hitei01"},
                                          hitei,
                                          hitei,
                                          {"exp_angry02", "ac_hitei01"},
                                          {"exp_trouble01", "ac_hitei02"},
                                          {"exp_angry01", "ac_jushin03"},
                                          {"exp_trouble01", "ac_koutei02"},
                                          {"exp_angry01", "ac_jushin02"},
                                          hitei,
                                          jushin,
                                          hitei,
                                          {"exp_cry01", "ac_jushin01"},
                                          {"exp_trouble01", "ac_jushin02"},
                                          {"exp_cry01", "ac_jushin02"},
                                          {"exp_surprise01", "ac_relax01"},
                                          {"exp_trouble02", "ac_jushin02"},
                                          {"exp_cry01", "ac_koutei02"},
                                          jushin};
  // The wait comes first, so the character stays calm for at least ten seconds after BadMood is
  // requested.
  co_await Seconds(Random::Shared().Int(10, 16));
  const Pose& pose = poses[size_t(saveCharaId) - 1];
  Act(pose.face, pose.motion);
}

void Model::SetLookFunctionPos(Vec2 offset) {
  if (layered2d) layered2d->SetLookFunctionPlusVec(offset, stage->Size());
}

Task<> Model::PlayVoiceAndAnimation(std::string voiceName, Callback<AudioSource&> onVoice) {
  // Saved before the load, because the Animation step below finds its cues by this name.
  saveVoiceName = voiceName;
  co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(voiceName));
  // Without a guest the voice is loaded but not played, and onVoice isn't called.
  if (!layered2d) co_return;
  layered2d->PlayVoice(voiceName, onVoice);
  PlayLayered2D(Layered2DType::Animation);
}

void Model::Describe(Description& d) { d.Members<&Model::stage>(); }

}  // namespace Cooking
