/*
 * The screen on which the player sets up a party for a training mission or against a disaster; the
 * mission type in the store decides which of the two it is. Init prepares the shared party data,
 * hands callbacks to the shared editor, shows the stage and opens the editor last. Changes come
 * back through RefreshPlayButton. The play button saves the party and only then goes on to the
 * choice of a rival or to the disaster's confirmation window, which also gets the party's power.
 */
#include "mission/entry/mission_party_edit_view.h"

#include "battle/hint_talk/hint_window.h"
#include "battle/hint_talk/stage_hints.h"
#include "battle/stage_names.h"
#include "cards/awakened/editor/mini_party_mission_win.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/mission/my_mini_parties.h"
#include "data/mission/stage_gains.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "forging/header/environment_texts.h"
#include "framework/controls/usable.h"
#include "mission/entry/party_edit_mission_tutorial_controller.h"
#include "mission/entry/training_rival_select.h"
#include "mission/entry/visitation_start_confirm_window.h"
#include "resources/audio_manager.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/colours.h"
#include "util/features.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

namespace party {

using namespace Manager;
using TutorialUtil::KnowsNoMissions;

static const KnownComponent<MiniCharaMissionPartyEditView> knownMiniCharaMissionPartyEditView;

static const MissionStartInfo& Start() { return Store().story_to_read->miss_info; }
static bool IsDisaster() { return Start().mission_type == MissionStartType::yakusai; }
// Gives a reference into the store, so that a change of the stage there shows up in the next call.
static const HomeData::MissionStagePickInfo& Stage() {
  return IsDisaster() ? Store().mission_select_info->GetSingleYakusai().butai_info : *Store().mission_stage_pick_info;
}

// The party's damage to the disaster for one MP, without items and skills.
static Awakened::StagePower GetYakusaiTotalValue(const Awakened::Slots& rows) {
  Awakened::StagePower sum;
  for (const int row : rows) {
    const MyMini::Card member = Awakened::Owned(row);
    const bool hasBonus = EventEffective().IsMissionCharaEventStarted(row, MissionViewMode::none);
    const Awakened::StagePower power =
        Awakened::PowerOn(Stage(), member->commu_bonus, member->tokusei,
                          hasBonus ? EventEffective().GetEffectiveBonus(int(member->card_id)) : 0);
    sum.total += power.total;
    sum.eventBonus += power.eventBonus;
  }
  return sum;
}

void MiniCharaMissionPartyEditView::Open(Object& parent) {
  // When this flag is set, the other window takes the place of the whole view. The return callback
  // is looked up when it is needed, not when the window opens.
  if (MiniPartyMissionWin::isUsed)
    return MiniPartyMissionWin::Open(parent, Unowned{[] { Start().GetReturnCallback()(); }});
  // The party data is set up before the view is made, because Init changes it and the editor works
  // on it.
  PartyScreenManager::InitPartyKakuseiScreenData().InitPartyEdit();
  Instantiate<MiniCharaMissionPartyEditView>(&parent).Init();
}

void MiniCharaMissionPartyEditView::Init() {
  AudioManager::Instance()->PlayBgm(IsDisaster() ? CommonBGM::mission : CommonBGM::kunren);
  // The bonus is shown only against a disaster, and only if the current event's content is the
  // disaster itself.
  const bool showsBonus =
      IsDisaster() &&
      Store().event_info->GetEventMainInfo(Store().event_info->GetEventId()).contentsId == EventContentsId::yakusai;
  // Only training switches the bonus off; for a disaster the flag stays as it was.
  if (!IsDisaster()) MiniData()->countsEventBonus = false;
  if (KnowsNoMissions() && !IsDisaster()) MiniData()->draft.OpenLeaderSlot();
  // Assigned before Init and Open, so the editor has the callback from the start.
  common->tutorial = {*tutorialController, [this] { tutorialController->AddPreMissionFinalTutorial(); }};
  common->Init([] { Start().GetReturnCallback()(); }, showsBonus, {*this, [this] { RefreshPlayButton(); }});

  titleText->SetText(IsDisaster() ? "討伐編成" : "訓練編成");
  playText->SetText(IsDisaster() ? "討伐へ" : "ライバル選択へ");
  ShowStage();

  itemSelectSet->SetWindowParent(*object.Parent());
  // Keeps the latest choice of items here until OnPlayButton hands it on with the party.
  itemSelectSet->Init(ItemType::mission, ResinId::none, [this](const auto& ids) { useItemIds = ids; });
  // Comes last, when the texts, the stage and the item choice are ready; the guide waits for the
  // editor's callback.
  common->Open({*this, [this] {
                  if (KnowsNoMissions()) Guide();
                }});
}

void MiniCharaMissionPartyEditView::ShowStage() {
  const HomeData::MissionStagePickInfo& stage = Stage();
  // Kept in the shared data too, apart from the marks drawn below.
  MiniData()->stageBuffs = stage.magnification;
  // A weather below 1 is shown as weather 1.
  butaiNameText->SetText(
      fmt::format("{}　｜　{}", NameOfPlace(stage.place), Forging::WeatherText({std::max(stage.weather, 1)})));
  const std::vector<int> marks = ParameterMarks(stage.magnification);
  // Stops at the shorter of the two lists, so a missing mark or value is never read.
  for (size_t i = 0; i < std::min(marks.size(), stageBuffMarks.size()); ++i) stageBuffMarks[i]->ShowAnim(marks[i]);

  // A disaster's stage shows only place and weather. Training adds a coloured name plate, and the
  // text moves right by half the plate's width: 100 for a plate of 200.
  if (IsDisaster()) return;
  const MissionStageTableP::Info& info = Store().mission_stage_table->GetInfo(Start().mission_stage_id);
  nameBack->object.SetActive(true);
  nameBack->SetColour(Util::ConvertHexColorToColor(info.colour));
  stageName->SetText(info.name);
  butaiNameText->object.SetAnchoredPosition({nameBack->object.Size().x / 2, 0});
}

void MiniCharaMissionPartyEditView::Guide() {
  if (!IsDisaster()) return tutorialController->OpenPreMissionTutorial();
  const bool isNew = !Store().mission_select_info->GetSingleYakusai().IsFighting();
  // The first-time check stands last, so it isn't made until the disaster is new and the party is
  // full. A player who arrives with an empty slot can therefore still get the guide on a later
  // visit.
  if (isNew && common->Draft().CheckAllSetCards() && Util::IsFirstTime(Util::PPKeys::DISASTER_PARTY_GUIDE))
    tutorialController->OpenDisasterTutorial();
}

void MiniCharaMissionPartyEditView::RefreshPlayButton() {
  const bool hasVacancy = !common->Draft().CheckAllSetCards();
  // The dimmed button and the note depend on the same check, so the player sees why he can't go
  // on.
  Dim(*playButton, hasVacancy);
  vacancyNote->SetActive(hasVacancy);
}

void MiniCharaMissionPartyEditView::OnHintWindowButton() {
  const auto endTutorial = [this] { tutorialController->EndHintTutorial(); };
  Instantiate<HintWindow>(object.Parent()).Init({*tutorialController, endTutorial});
}

void MiniCharaMissionPartyEditView::OnPlayButton() {
  // Checked here as well as in RefreshPlayButton, so a tap with an empty slot does nothing even if
  // it gets this far.
  if (!common->Draft().CheckAllSetCards()) return;
  // A guide that is still running is ended before a disaster; in training it is left alone.
  if (IsDisaster()) MiniTutorialController::SkipIfRunning();
  // The next screen opens from the callback of the update, because it reads the party by its
  // number and not from the draft.
  common->Draft().CallPartyUpdateApi(
      {*this,
       [this] { Features::OpenMissionStart(*object.Parent(), common->Draft().GetActualPartyTab(), useItemIds); }});
}

void MiniCharaMissionPartyEditView::Describe(Description& d) {
  using T = MiniCharaMissionPartyEditView;
  d.Members<&T::common, &T::playButton, &T::vacancyNote, &T::nameBack, &T::stageName, &T::butaiNameText, &T::titleText,
            &T::playText, &T::stageBuffMarks, &T::itemSelectSet, &T::tutorialController, &T::OnHintWindowButton,
            &T::OnPlayButton>();
}

}  // namespace party

// Defined here because it needs this file's static helpers. Training goes to the choice of a rival
// without computing any power. For a disaster the power comes from the stored party's rows, so the
// party must have been saved before this call.
void Features::OpenMissionStart(Object& parent, int party, const ItemSelectSetData::ItemIds& items) {
  if (!party::IsDisaster())
    return Instantiate<TrainingRivalSelectController>(&parent).SetTrainingRivalSelect(party, items);
  const Awakened::StagePower power =
      party::GetYakusaiTotalValue(Manager::Store().my_mini_parties->GetPartyRowIds(party));
  Instantiate<VisitationStartConfirmWindow>(&parent).Init(party, items, power);
}
