/*
 * Links the input fields of an overlay to settings that battles share, such as damageOverrides and
 * stageOverrides, and starts test battles. DebugUIController chooses the visible panels by name; a
 * panel fills its fields in OnEnable, and most write them back only in OnDisable, so an edit has
 * no effect while its panel is still open. The start buttons therefore fold the overlay first and
 * then run a global task, which awaits Title::SendHome before it uses the player's data or changes
 * the scene.
 */
#include "boot/debug/overlay/debug_ui.h"

#include "boot/debug/menu/tutorial_skips.h"
#include "cards/awakened/editor/mini_party_mission_win.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/forging/picks.h"
#include "data/forging/stage_progress.h"
#include "data/mission/my_mini.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/toggle.h"
#include "forging/formation/trial_test.h"
#include "mission/battle/mission_debug_manager.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace Z8 {

static const KnownComponent<DebugUIController> controller;
static const KnownComponent<DebugUI_00_forging_training> training;
static const KnownComponent<DebugUI_01_forging_trial> trial;
static const KnownComponent<DebugUI_02_forging_shootin_mode> filming;
static const KnownComponent<DebugUI_03_forging_limit> limited;
static const KnownComponent<DebugUI_04_forging_limit_view_status> rivals;
static const KnownComponent<DebugUI_05_forging_limit_stage> stage;
static const KnownComponent<DebugUI_06_mission> mission;

// Works as a switch: a second call with the same parent removes the overlay that the first one
// created. Outside debug mode it does nothing and returns false, the same result as after a
// removal.
bool DebugUI::CreateDebugUI(Object& parent) {
  if (!Util::IsDebug()) return false;
  DebugUI* const existing = parent.GetInChildren<DebugUI>();
  if (existing)
    Destroy(existing->object);
  else
    Instantiate<DebugUI>(&parent);
  // Only tests whether the pointer was null; the overlay it pointed to may be gone by now.
  return !existing;
}

void DebugUI::OnClick_Disp() { rootObj->SetActive(!rootObj->IsActiveSelf()); }
void DebugUI::Describe(Description& d) {
  d.Members<&DebugUI::rootObj, &DebugUI::debugUIButton_canvasGroup, &DebugUI::OnClick_Disp>();
}

// Filters the panels before DrawRoot becomes active, so only those whose names contain "all_reset"
// can appear at first.
void DebugUIController::OnCreate() {
  ActiveDraw("all_reset");
  DrawRoot->SetActive(true);
}

// The match is by substring, so one index can show several panels. A visible panel that matches is
// still switched off first, which makes it store its fields and read them again.
void DebugUIController::ActiveDraw(std::string_view index) {
  for (Object* panel : DrawRoot->Children()) {
    panel->SetActive(false);
    if (panel->Name().contains(index)) panel->SetActive(true);
  }
}

void DebugUIController::Describe(Description& d) {
  d.Members<&DebugUIController::DrawRoot, &DebugUIController::OnClick_Select>();
}

// Needs at least as many values as inputs, because it indexes the values without a check.
static void ShowValues(std::span<const Ref<InputField>> inputs, std::span<const int> values) {
  for (size_t i = 0; i < inputs.size(); ++i) inputs[i]->SetText(std::to_string(values[i]));
}

// ---- damage

void DamagePanel::OnEnable() { ShowValues(inputs, Param().values); }
// Changes only the fields; the defaults reach the shared settings when the panel is hidden.
void DamagePanel::OnClick_Reset() { ShowValues(inputs, DamageOverrides().values); }

void DamagePanel::OnDisable() {
  // A field that holds no number is stored as notSet, so clearing a field removes its override
  // rather than keeping the former value.
  for (size_t i = 0; i < inputs.size(); ++i)
    Param().values[i] = Strings::ToInt(inputs[i]->GetText()).value_or(DamageOverrides::notSet);
}

void DamagePanel::Describe(Description& d) { d.Members<&DamagePanel::inputs, &DamagePanel::OnClick_Reset>(); }

static Task<> StartFirstTrial() {
  constexpr int firstTrial = 1;
  co_await Title::SendHome();  // the title hasn't loaded Home's data, and a cheat may have changed it
  const DataManager& store = Store();
  // A party that still contains Awakened::noRow counts as missing. The trial starts only with a
  // full party and an open first stage; otherwise the message names both conditions.
  const bool hasParty = !Forging::ForgingTrialTest::AutoAssembleCharacter(*store.my_mini).Holds(Awakened::noRow);
  if (hasParty && store.forging_trial_stages->IsStageOpen(firstTrial))
    co_return co_await Forging::ForgingTrialTest::CallApi();
  ErrorManager::Instance()->DisplayLog("先に「試練全クリア」と「覚醒キャラ」が必要です", 5);
}

void DebugUI_01_forging_trial::OnClick_Start() {
  object.GetInParents<DebugUI>()->Fold();  // hiding the panel stores its values
  // The task is global and not the panel's own, because the panel has just been hidden.
  StartGlobalTask(StartFirstTrial());
}

void DebugUI_01_forging_trial::Describe(Description& d) {
  DamagePanel::Describe(d);
  d.Members<&DebugUI_01_forging_trial::OnClick_Start>();
}

// ---- filming

void DebugUI_02_forging_shootin_mode::OnEnable() { shootin_toggle->SetChecked(shootinMode); }

// The button's alpha changes at once, but isFilming follows only when the panel is hidden. The
// button's object stays active; it merely can't be seen.
void DebugUI_02_forging_shootin_mode::OnMode(bool isOn) {
  shootinMode = isOn;
  object.GetInParents<DebugUI>()->debugUIButton_canvasGroup->SetAlpha(isOn ? 0 : 1);
}

void DebugUI_02_forging_shootin_mode::Describe(Description& d) {
  using T = DebugUI_02_forging_shootin_mode;
  d.Members<&T::shootin_toggle, &T::OnMode>();
}

// ---- the rivals of the last limited pick

static std::string TextOf(const Forging::Fighter& member) {
  return fmt::format("ID: {}　パラメータ: {}　スコア: {}", int(member.form), fmt::join(member.parameters, ","),
                     member.score);
}

void DebugUI_04_forging_limit_view_status::OnClickTab(int index) {
  const auto numberIn = [](const std::optional<int>& value) { return value ? std::to_string(*value) : ""; };
  const auto& picked = Store().forging_limited_rival_pick_info;
  // The cast turns a negative index into a huge one, so this single comparison rejects both ends
  // of the range. Without a pick, or with an index beyond the list, rival is null and the panel
  // stays blank.
  const Forging::Rival* rival =
      picked && size_t(index) < picked->rival_list.size() ? &picked->rival_list[size_t(index)] : nullptr;
  for (const auto& text : {self_ave_base_text, rival_title, rival_ave_base_text}) text->object.SetActive(rival);
  // Hides the lines before the early return, so that none from a previously chosen tab remains.
  for (const Ref<Text>& line : rivalInfoObjects) line->object.SetActive(false);
  if (!rival) return;
  self_ave_base_text->SetText("自分の平均基礎評価点: " + numberIn(picked->debugSelfAveBasePt));
  rival_title->SetText(fmt::format("ライバルチーム {}", index + 1));
  rival_ave_base_text->SetText("平均基礎評価点: " + numberIn(rival->debug_ave_base_pt));
  for (size_t i = 0; i < rivalInfoObjects.size(); ++i) {
    const Forging::Fighter& member = rival->team.positions[i / 3][i % 3];
    // An empty position hides its line but keeps its place, so the following lines don't move up.
    rivalInfoObjects[i]->object.SetActive(member.IsThere());
    rivalInfoObjects[i]->SetText(TextOf(member));
  }
}

void DebugUI_04_forging_limit_view_status::Describe(Description& d) {
  using T = DebugUI_04_forging_limit_view_status;
  d.Members<&T::self_ave_base_text, &T::rival_title, &T::rival_ave_base_text, &T::rivalInfoObjects, &T::OnClickTab>();
}

// ---- the limited stage

constexpr std::array firstStage{1, 1, 1, 1};

// The toggle mirrors whether param has a value. Without one, the fields show the first stage, but
// nothing is stored unless the toggle is switched on.
void DebugUI_05_forging_limit_stage::OnEnable() {
  debugSetStageToggle->SetQuietly(param.has_value());
  ShowValues(inputs, param ? param->values : firstStage);
}

// With the toggle off, typed values are dropped. A field that holds no number keeps its stored
// value, unlike in the damage panels: stored 1, 1, 1, 1 and typed "2", "x", "3", "x" give 2, 1, 3,
// 1.
void DebugUI_05_forging_limit_stage::OnDisable() {
  if (!param) return;
  for (size_t i = 0; i < inputs.size(); ++i)
    param->values[i] = Strings::ToInt(inputs[i]->GetText()).value_or(param->values[i]);
}

void DebugUI_05_forging_limit_stage::onToggle_SetStage(bool isOn) {
  // Switching on keeps values that exist already and otherwise starts from the defaults; the typed
  // ones follow in OnDisable. Switching off discards the stored values but leaves the fields as
  // they are.
  param = isOn ? std::optional(param.value_or(StageOverrides())) : std::nullopt;
}

void DebugUI_05_forging_limit_stage::OnClick_Reset() {
  param.reset();
  // With param empty, this unchecks the toggle and shows the first stage again.
  OnEnable();
}

void DebugUI_05_forging_limit_stage::Describe(Description& d) {
  using T = DebugUI_05_forging_limit_stage;
  d.Members<&T::debugSetStageToggle, &T::inputs, &T::onToggle_SetStage, &T::OnClick_Reset>();
}

// ---- a mission's battle

static int NumberIn(const Ref<InputField>& input, int otherwise) {
  return Strings::ToInt(input->GetText()).value_or(otherwise);
}

// The disaster toggle starts unchecked each time the panel appears, while the editor's toggle
// shows the shared flag, which OnEarlierEditor changes at once.
void DebugUI_06_mission::OnEnable() {
  disaster->SetQuietly(false);
  earlierEditor->SetQuietly(party::MiniPartyMissionWin::isUsed);
}

void DebugUI_06_mission::OnEarlierEditor(bool isOn) { party::MiniPartyMissionWin::isUsed = isOn; }

// Takes the battle by value, so that it outlives the click handler while Home's data loads. If
// that request fails, `next` stays untouched and the scene doesn't change.
static Task<> OpenMission(Mission::MissionDebugManager battle) {
  co_await Title::SendHome();  // the title has loaded neither the master data nor the player's characters
  Mission::MissionDebugManager::next = battle;
  SceneManager::Instance()->LoadScene("Mission");
}

void DebugUI_06_mission::OnClick_Start(int timing) {
  using namespace Mission;
  // Forces the form into 1 to 3: a typed 7 becomes 3, a typed 0 becomes 1, and a field without a
  // number gives 1.
  const auto form = [](const Ref<InputField>& input) { return DisasterFormType(std::clamp(NumberIn(input, 1), 1, 3)); };
  MissionDebugManager battle{.startTiming = StartTiming(timing),
                             .mode = disaster->IsChecked() ? ModeType::Disaster : ModeType::Training,
                             .rivalLeader = MissionCharaId(NumberIn(rivalLeader, 0)),
                             .disasterModel = NumberIn(disasterModel, 1),
                             .startForm = form(startForm),
                             .endForm = form(endForm)};
  for (size_t place = 0; place < members.size(); ++place) {
    battle.members[place] = MissionCharaId(NumberIn(members[place], 0));
    // Looks for the place's number anywhere in the text, so order and separators don't matter:
    // "7,1" means the same as "17". This is unambiguous only while places have a single digit.
    battle.activateSkill[place] = skills->GetText().contains(std::to_string(place));
  }
  object.GetInParents<DebugUI>()->Fold();
  StartGlobalTask(OpenMission(battle));
}

void DebugUI_06_mission::Describe(Description& d) {
  using T = DebugUI_06_mission;
  d.Members<&T::disaster, &T::earlierEditor, &T::OnEarlierEditor, &T::members, &T::rivalLeader, &T::skills,
            &T::disasterModel, &T::startForm, &T::endForm, &T::OnClick_Start>();
}

}  // namespace Z8
