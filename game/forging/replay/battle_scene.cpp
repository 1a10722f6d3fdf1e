// The scene "ForgingBattle": it replays a battle that the server has decided, then shows the outcome. Players can
// choose to skip the replays of practice and limited stages.
#include "data/data_manager.h"
#include "data/forging/battle.h"
#include "data/mission/mission_character_table.h"
#include "engine/time.h"
#include "figures/mini/mini_chara_util.h"
#include "forging/replay/battle_replay.h"
#include "forging/replay/battle_result.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/debug.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Forging {

// Runs the whole scene as one task, begun in OnStart. Play guards the flow and picks the next
// scene; ShowBattle does the work in order: load, replay, result. Both read the global
// currentBattle, which must be set before the scene starts.
class ForgingBattleSceneController : public Component {
 public:
  void OnStart() override { StartTask(Play()); }
  static void Describe(Description& d) {
    using T = ForgingBattleSceneController;
    d.Members<&T::replay, &T::result>();
  }

 private:
  Task<> Play();
  Task<> ShowBattle();
  Task<> LoadResourceAsync(bool isAllSkip);

  Ref<ForgingBattle> replay;
  Ref<ForgingBattleResult> result;
  // Filled when Play begins and not emptied by this class, so it lasts as long as the component.
  std::optional<PopupPause> popupPause;
};
static const KnownComponent<ForgingBattleSceneController> knownForgingBattleSceneController;

namespace {

// Practice and limited stages each have a setting of their own. If nothing is stored, the default
// of 0 means that the replay is shown, and other modes show it whatever the settings say.
bool IsReplaySkipped(Mode mode) {
  if (mode == Mode::practice) return Util::LoadInt(Util::PPKeys::TrainingAllSkip, 0) == 1;
  return mode == Mode::limited && Util::LoadInt(Util::PPKeys::LimitStageAllSkip, 0) == 1;
}

// Empty slots are left out. A form that occurs twice in the team is listed twice.
std::vector<MissionCharaId> FormsOf(const Team& team) {
  std::vector<MissionCharaId> forms;
  for (const Team::Members& members : team.positions)
    for (const Fighter& fighter : members)
      if (fighter.IsThere()) forms.push_back(fighter.form);
  return forms;
}

std::string FigureOf(MissionCharaId form) { return fmt::format("mission_chara_{}", int(form)); }

// Gathers the names of what one fighter needs in the replay. Figures and attack effects depend on
// the form, voices on the character, so both ids are used. The names must match those asked for
// during the replay.
void AddEffects(ResourceManager::Names& names, MissionCharaId form) {
  using enum MiniCharaUtil::ParticleResourceType;
  const CharaId chara = Store().mission_character_table->GetInfo(form).chara_id;
  names.push_back(FigureOf(form));
  for (const bool isSkill : {false, true}) {
    const AttackEffects effects = AttackEffects::Of(form, isSkill);
    // An attack need not have all three effects; a missing one has an empty name and must not be
    // requested.
    for (const std::string& name : {effects.charge, effects.move, effects.anniversary})
      if (!name.empty()) names.push_back(name);
  }
  for (const std::string_view kind : {"attack", "buff", "debuff", "gauge"})
    names.push_back(fmt::format("voice_forging_skill_{}_{}", kind, int(chara)));
  for (const auto effect : {TeamSkillBg, BattleMagicCircle})  // for the skill's cut-in
    names.push_back(MiniCharaUtil::GetParticleResourceName(chara, effect, form));
  names.push_back(fmt::format("{}_teamskill_{:02}", MiniCharaUtil::GetCharaPrefixName(chara), int(form)));
}

}  // namespace

Task<> ForgingBattleSceneController::LoadResourceAsync(bool isAllSkip) {
  ResourceManager::Names objects{"yakusai_bgm", "mission_win_se", "mission_lose_se"};
  // Without the replay only the result is shown, and it uses just the player's figures, the music
  // and the two outcome sounds. The rival's figures and all effects can stay unloaded.
  if (isAllSkip) {
    for (const MissionCharaId form : FormsOf(currentBattle->own)) objects.push_back(FigureOf(form));
    co_return co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(objects));
  }
  for (const std::string_view sound :
       {"mission_leader_skillcutin_se", "mission_skillcutin1_se", "mission_skillcutin2_se", "mission_attack_se",
        "mission_skill_attack_se", "mission_buff_se", "mission_debuff_se", "mission_gauge2_se",
        "mission_position_start_se", "mission_position_start_sky_se", "mission_position_start_land_se",
        "mission_position_start_marine_se", "mission_position_finish1_se", "mission_position_finish2_se",
        "mission_position_finish3_se", "devereru_duobattle_greate_success_exp_se"})
    objects.emplace_back(sound);
  // Effects are needed for the rival's team too, since both sides act in the replay.
  for (const Side side : bothSides)
    for (const MissionCharaId form : FormsOf(currentBattle->TeamOf(side))) AddEffects(objects, form);
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(objects));

  ResourceManager::Names sprites;
  for (const StatusType type :
       {StatusType::StatusBuff, StatusType::SkillActivateRateBuff, StatusType::SkillEffectBuff,
        StatusType::StatusDebuff, StatusType::SkillActivateRateDebuff, StatusType::SkillEffectDebuff})
    sprites.push_back(IconOf(type));
  // Only positions in the log are played, so only their backgrounds are loaded. The name comes
  // from the same PictureOf that Show uses later, which keeps the two in step.
  for (const BattleLog::PositionLog& position : currentBattle->log.PositionLogs)
    sprites.push_back(ForgingBattleBackground::PictureOf(position.Position));
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(sprites));
}

Task<> ForgingBattleSceneController::ShowBattle() {
  const bool isAllSkip = IsReplaySkipped(currentBattle->stage.mode);
  // Must finish before the music starts, as the music is among the objects loaded here.
  co_await LoadResourceAsync(isAllSkip);
  AudioManager::Instance()->PlayBgm("yakusai_bgm");
  // ForgingBattle::Play is not run in this case, so the curtain has to be opened here.
  if (isAllSkip)
    SceneManager::Instance()->FadeCurtainOut();
  else
    co_await replay->Play();
  // The replay's objects have to be gone before the result appears in the same scene.
  replay->object.SetActive(false);
  co_await result->Display();
}

// A battle that can't be replayed has been fought all the same: the player returns to Home, where the popups tell the
// outcome.
static void Leave() {
  // An exception can break off the replay while it runs at another speed, and Home must not
  // inherit that.
  Time::SetScale(1);
  currentBattle = nullptr;
  SceneManager::Instance()->LoadScene("Home");
}

Task<> ForgingBattleSceneController::Play() {
  popupPause.emplace();
  // An exception from loading, the replay or the result ends here, so the player is not left in a
  // broken scene. Leave is a plain function because C++ allows no co_await inside a handler.
  try {
    // Checked first because ShowBattle dereferences currentBattle at once.
    if (!currentBattle) throw std::runtime_error("there is no battle to show");
    co_await ShowBattle();
    SceneManager::Instance()->LoadScene("ForgingResult");
  } catch (const std::exception& error) {
    Debug::LogError(error.what());
    Leave();
  }
}

}  // namespace Forging
