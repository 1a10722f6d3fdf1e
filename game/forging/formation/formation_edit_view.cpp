/*
 * Runs the screen where a party is formed, either for a stage or as an editor within Home. Init or
 * InitEditor arranges the layout, then SetUp binds the controls and loads the first tab. From
 * there info.party is the working copy: edits change it, start UpdateParty and redraw through
 * Refresh. OK checks the party and saves it, then starts a battle against the computer or asks the
 * server for rivals. The first practice shows a borrowed party instead and goes straight to the
 * rivals.
 */
#include "forging/formation/formation_edit_view.h"

#include "battle/mp_meter.h"
#include "cards/awakened/character_views.h"
#include "cards/awakened/characters.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_draft.h"
#include "data/data_manager.h"
#include "data/forging/picks.h"
#include "data/forging/stage_tables.h"
#include "data/forging/stored_stages.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/my_mini.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/input_field.h"
#include "figures/filters/filter_window.h"
#include "forging/constraints/constraints_window.h"
#include "forging/constraints/remove_character_window.h"
#include "forging/formation/battle_start.h"
#include "forging/formation/formation_screens.h"
#include "forging/formation/hensei_char_select_view.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/members/member_tile.h"
#include "forging/members/skill_detail_window.h"
#include "forging/practice/rival_list.h"
#include "forging/stages/stage_detail_window.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/whole_screen.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/forging_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/storage/pp_keys.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

void OpenFormation(Object& parent, const Stage& stage) { Instantiate<FormationEditView>(&parent).Init(stage); }

// ---- opening

void FormationEditView::Init(const Stage& stage) {
  info.stage = stage;
  AudioManager::Instance()->PlayBgm(CommonBGM::kunren);
  UseWholeScreen(*area);
  placeImage->object.SetActive(true);
  StartTask(ShowAwaitedSprite(placeImage, fmt::format("forging_place_{}", stage.environment.place_id)));
  forgingCommonHeaderView->SetupHeaderInfo(stage.environment);
  // The meter is needed only where the battle starts from this screen. Otherwise OK leads to the
  // rivals, and its label says so. ShowFigures later reads whether the meter is active, so this
  // must be settled before SetUp.
  const bool startsHere = FightsComputer();
  meterArea->SetActive(startsHere);
  if (startsHere)
    mpMeter->Init(stage.mp_cost, stage.mode == Mode::limited ? Util::PPKeys::LimitStageAllSkip : std::string_view());
  okLabel->SetText(startsHere ? "挑戦する" : "ライバル選択へ");
  SetUp();
}

void FormationEditView::InitEditor(Callback<> onClosed) {
  closed = std::move(onClosed);
  // OnDisable shows these controls again when the editor goes away.
  HomeSceneController::Instance()->SetActiveUpUI(false);
  UseHeadersPlace(*area);
  forgingCommonHeaderView->object.SetActive(false);
  detailButton->SetActive(false);
  meterArea->SetActive(false);
  // The shift is relative to the present place, so this may run once per instance: a second run
  // would move the parts by 188 instead of 94.
  for (Object* part : {&*tabs, &partyNameInput->object, &*powerArea})  // these take the place of the stage's controls
    part->SetAnchoredPosition(part->AnchoredPosition() + Vec2{0, 94});
  SetUp();
}

void FormationEditView::SetUp() {
  // Practice has five parties, a limited stage three, and a trial a single one without tabs or a
  // name. For a limited stage, chips 0 to 2 show and chips 3 and 4 are hidden.
  const int tabCount = info.stage.mode == Mode::practice ? 5 : info.stage.mode == Mode::limited ? 3 : 0;
  tabs->SetActive(tabCount > 0);
  partyNameInput->object.SetActive(tabCount > 0);
  for (int tab = 0; tab < 5; ++tab) partyTabs->ShowChip(tab, tab < tabCount);
  partyTabs->Bind([this](int tab) { return saveTabId == tab; }, [this](int tab) { OnTabButton(tab); });
  partyNameInput->editingEnded.Add(*this, [this](const std::string& text) { OnEditPartyName(text); });
  isTutorial = info.stage.mode == Mode::practice && !IsEditor() && TutorialUtil::IsEndPracticeTutorial();
  if (isTutorial) {
    SetTutorialCardData();
    // Returning here skips the handlers and the loading of a saved party, so the borrowed one
    // isn't overwritten.
    return window->Open([this] { OpenPreMissionTutorial(); });
  }
  BindRows();
  // Trials come through here too: tab 0 loads party 1, although no tab is shown.
  OnTabButton(0);
  window->Open();
}

// ---- the layout around the party

// The figures stand between the party's name and its rows, as large as there is room: the three members of the only
// position, or the leaders of several.
void FormationEditView::ShowFigures(const Team& team) {
  constexpr float rowHeight = 158, figureHeight = 215;
  const auto& positions = info.stage.positions;
  std::vector<const Fighter*> leading;
  // Slot 0 is the leader, so the order 1, 0, 2 puts him in the middle of the three.
  if (positions.size() == 1)
    for (const size_t slot : {1, 0, 2}) leading.push_back(&team.At(positions[0])[slot]);
  else
    for (const MissionCharaPosition position : positions) leading.push_back(&team.At(position)[0]);

  // The margins depend on which controls are active, so this must run after they are switched on
  // or off. With tabs, no meter and three rows, feet is 112 + 3 * 158 = 586. On an area 1136 high,
  // room is 1136 - 320 - 586 = 230, and the scale about 1.07.
  const float bottom = meterArea->IsActiveSelf() ? 220 : 112, top = IsEditor() ? 226 : tabs->IsActiveSelf() ? 320 : 256;
  const float feet = bottom + rowHeight * float(positions.size());
  const float room = area->Size().y - top - feet;
  const float scale = std::min(1.9f, room / figureHeight);
  // When there is too little room the figures are hidden rather than drawn very small; a negative
  // room ends up here as well.
  const bool fits = scale > 0.8f;
  rowsArea->SetAnchoredPosition({0, bottom});
  if (info.stage.mode == Mode::trial) powerArea->SetAnchoredPosition({-26, -206});
  stands->SetActive(fits);
  glow->SetActive(fits);
  stands->SetAnchoredPosition({0, feet + 16});
  stands->SetLocalScale(scale);
  glow->SetAnchoredPosition({0, feet - 8});
  // The distance is meant to be scaled afterwards. At scale 1.9 it is about 112, or 212 once
  // scaled; at scale 1 the limit of 150 applies.
  const float distance = std::min(150.f, 212 / scale);
  for (size_t i = 0; i < figures.size(); ++i) {
    const bool isThere = i < leading.size();
    figures[i]->Show(isThere ? leading[i]->form : MissionCharaId{}, isThere ? leading[i]->medal : MedalId{});
    // Centres the figures that are there: three stand at -1, 0 and 1 times the distance, two at
    // -0.5 and 0.5. Figures without a fighter are given empty ids above.
    figures[i]->object.SetLocalPosition({(float(i) - float(leading.size() - 1) / 2) * distance, 0, 0});
  }
}

void FormationEditView::BindRows() {
  // Moving each row to the end in turn leaves the rows in the order of the stage's positions,
  // which may differ from that of allPositions.
  for (const MissionCharaPosition position : info.stage.positions) rows[Awakened::IndexOf(position)]->SetAsLast();
  for (const MissionCharaPosition position : Stage::allPositions) {
    const size_t row = Awakened::IndexOf(position);
    rows[row]->SetActive(info.stage.Uses(position));
    for (int slot = 0; slot < Awakened::slotsPerPosition; ++slot) {
      // Same layout as in Refresh: row 2, slot 1 is tile 7.
      Z8Button& button = tiles[row * 3 + size_t(slot)]->Button();
      button.OnClick.Add(*this, [=, this] { OpenCharSelect(position, slot); });
      // The member is looked up when the tile is pressed, not when it is bound, because tabs and
      // edits change the party while the handlers stay. An empty place does nothing.
      button.OnLongClick.Add(*this, [=, this] {
        const int member = info.party.members.At(position)[size_t(slot)];
        if (member == Awakened::noRow) return;
        Store().ShowMiniShousai(member, {*this, [this] { Refresh(); }}, &party::WindowLayer(object), {});
      });
    }
  }
}

// ---- parties

Team FormationEditView::GetTeam() const {
  constexpr int TutorialPartyNo = 1;
  // Code that must also work in the first practice calls this one; info.GetTeam() knows nothing of
  // the borrowed party.
  return isTutorial ? TutorialParty(TutorialPartyNo).team : info.GetTeam();
}

void FormationEditView::OnTabButton(int tab) {
  if (saveTabId == tab) return;
  // The former party must be handed over before saveTabId and info.party change. On the first call
  // the id is negative and there is nothing to keep.
  if (saveTabId >= 0) StartTask(UpdateParty());
  saveTabId = tab;
  info.Load(tab + 1);
  if (info.party.name.empty()) info.party.name = DefaultName();
  partyTabs->Refresh();
  Refresh();
  // Comes last because it judges the party that has just been loaded and may offer to empty it.
  CheckNeedResetPartyInfo();
}

void FormationEditView::Refresh() {
  for (const MissionCharaPosition position : Stage::allPositions)
    for (size_t slot = 0; slot < 3; ++slot)
      tiles[Awakened::IndexOf(position) * 3 + slot]->Show(info.party.members.At(position)[slot],
                                                          info.stage.environment);
  ShowFigures(info.GetTeam());
  partyNameInput->SetQuietly(info.party.name);
  teamTotalPowerText->SetText(IntExtension::ToSeparate(info.CalcTotalPowerAverage()));
  // Dimming is a hint. OnOkButton still runs CheckParty, which tells the player what is wrong.
  Dim(*okButton->object.Get<Image>(),
      info.CheckMemberShort() || !info.GetConstraints().CheckChallengeConditions(info.GetTeam()));
}

void FormationEditView::OnEditPartyName(const std::string& text) {
  std::string& name = info.party.name;
  // An accepted name is taken over, an empty text gives the default name, and any other refused
  // text keeps the former name. Refresh then puts the result back into the field.
  name = party::CheckPartyName(text).value_or(text.empty() ? DefaultName() : name);
  Refresh();
}

// The server's reply contains all practice parties. Parties of limited stages and trials stay on this device.
Task<bool> FormationEditView::SaveParty() {
  if (info.stage.mode == Mode::practice) co_return co_await PostAndWait(ForgingPracticePartyUpdateAPI(info.party));
  info.Save();
  co_return true;
}

// Saves a name and members that the player is still choosing. The request has no callback, so it outlives the screen.
void FormationEditView::SaveEdits() const {
  // In the first practice there are no tabs.
  if (saveTabId < 0 || !DataManager::Instance() || !ApiManager::Instance()) return;
  // Parties kept on the device are simply written again. A practice party costs a request, so it
  // is first compared with the stored copy and posted only if its name or members differ.
  if (info.stage.mode != Mode::practice) return info.Save();
  const Party& saved = Store().user_forging_practice_party->GetInfo(info.party.party_no);
  if (info.party.name != saved.name || info.party.members != saved.members)
    ApiManager::Instance()->Post(ForgingPracticePartyUpdateAPI(info.party));
}

void FormationEditView::OnDisable() {
  // Home's controller may already be gone when the scene is torn down, so it is tested before use.
  if (const auto& home = HomeSceneController::Instance(); home && IsEditor()) home->SetActiveUpUI(true);
}

// Home's tab bar destroys the editor without closing it first.
void FormationEditView::OnDestroy() {
  if (IsEditor()) SaveEdits();
}

// ---- members

// A party that breaks more conditions than the limit of power was saved before the conditions changed.
void FormationEditView::CheckNeedResetPartyInfo() {
  const auto misfits = info.FindMisfits();
  // Members who merely have the wrong power don't cost the player the whole party;
  // CheckAndShowRemoveCharacterWindow deals with them later.
  if (misfits.rows.empty() || misfits.onlyByPower) return;
  const auto reset = [this] {
    info.party.members = {};
    StartTask(UpdateParty());
    Refresh();
  };
  Dialog::Alert("確認", "データが更新されました。\nパーティの編成をリセットします。", {*this, reset}).Show();
}

// Returns true if the window was opened, and the caller must then stop. Nothing has been removed
// at that point: the party changes when the player agrees.
bool FormationEditView::CheckAndShowRemoveCharacterWindow() {
  const auto misfits = info.FindMisfits();
  if (misfits.rows.empty()) return false;
  // The ids are copied into the callback, because misfits ends with this function while the window
  // stays open.
  const auto remove = [this, rows = misfits.rows] {
    info.Remove(rows);
    StartTask(UpdateParty());
    Refresh();
  };
  Instantiate<ForgingRemoveCharacterWindow>(&party::WindowLayer(object)).Init(info, misfits.rows, {*this, remove});
  return true;
}

void FormationEditView::OpenCharSelect(MissionCharaPosition position, int slot) {
  // Misfits have to go before anyone else can be chosen; the player taps again afterwards.
  if (CheckAndShowRemoveCharacterWindow()) return;
  // Choosing changes the working copy alone; the update and the redraw wait until the selection
  // closes.
  const auto choose = [this](Awakened::NineSlots members) { info.party.members = members; };
  const auto close = [this] {
    StartTask(UpdateParty());
    Refresh();
  };
  Instantiate<HenseiCharSelectView>(&party::WindowLayer(object))
      .Init(info, position, slot, {*this, choose}, {*this, close});
}

void FormationEditView::OnBulkButton(int position) {
  if (isTutorial) return;
  // The button passes its position as a number, and bulk stands in for the slot.
  OpenCharSelect(MissionCharaPosition(position), Awakened::NineSlots::bulk);
}

void FormationEditView::OnAutoHenseiButton() {
  if (isTutorial) return;
  Dialog::Confirm("確認",
                  IsEditor() ? "オート編成は総合ランクを元に行われます"
                             : "オート編成はステージ情報を加味した総合パワーと\n挑戦条件を元に行われます",
                  {*this, [this] { ReloadData(); }})
      .Show();
}

void FormationEditView::ReloadData() {
  if (!info.AutoHensei()) {
    // Tells two causes apart. If the stage allows 9 members and the player owns 8, the text adds
    // how to get more; with 9 or more, the conditions alone are to blame. The party is unchanged
    // in both cases.
    const bool ownsTooFew = int(Awakened::AllOwned().size()) < info.stage.GetMaxMemberCount();
    Dialog shortage = Dialog::Notice(
        "確認",
        std::string("挑戦条件を満たす覚醒キャラの\n所持数が不足しているため、\nオート編成が行われませんでした") +
            (ownsTooFew ? "\n\n覚醒キャラは、育成を終えると\n仲間になります" : ""));
    if (info.stage.mode == Mode::trial)
      shortage.Button("詳細へ", Dialog::orange, {*this, [this] { OnDetailButton(); }});
    return shortage.Show();
  }
  StartTask(UpdateParty());
  Refresh();
}

void FormationEditView::OnSkillDetailButton() {
  // Uses the view's own GetTeam, so the first practice shows the skills of the borrowed party.
  Instantiate<SkillDetailWindow>(&party::WindowLayer(object)).Init(GetTeam(), info.stage);
}

void FormationEditView::OnDetailButton() {
  Instantiate<StageDetailWindow>(&party::WindowLayer(object)).Init(info.stage, false);
}

// ---- leaving

void FormationEditView::OnBackButton() { StartTask(Leave()); }

// The update is awaited before the screen or its scene goes away. The first practice has no party
// of the player's to keep.
Task<> FormationEditView::Leave() {
  if (!isTutorial) co_await UpdateParty();
  if (IsEditor()) {
    // The callback belongs to this object, so it is called before the object is destroyed.
    closed();
    CloseAndDestroy(*window, object);
    co_return;
  }
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  if (info.stage.mode == Mode::trial) home.SetScreenMissionChallenge();
  if (info.stage.mode == Mode::practice) home.SetScreenMission();
  if (info.stage.mode == Mode::limited) {
    // If the check reports that the campaign is over, Home isn't loaded from here.
    if (ErrorManager::Instance()->CheckLimitStageEndWin(info.stage.campaign_id)) co_return;
    home.SetScreenMissionLimitedStage();
  }
  SceneManager::Instance()->LoadScene("Home");
}

// In the first practice no check or request is made. In the editor OK is the same as going back,
// except that the party must pass CheckParty first.
void FormationEditView::OnOkButton() {
  if (isTutorial) {
    MiniTutorialController::SkipIfRunning();
    return OpenRivals();
  }
  if (!CheckParty()) return;
  if (IsEditor()) return OnBackButton();
  // Keeps a second tap from sending the requests twice while Confirm waits.
  SetUsable(*okButton, false);
  StartTask(Confirm());
}

// The order matters: FindMisfits passes over empty places, so those are reported first. Then come
// members who don't fit, and last the conditions on the party as a whole. At most one window opens
// per call.
bool FormationEditView::CheckParty() {
  if (info.CheckMemberShort()) {
    Dialog::Notice("確認", "パーティに空きがあります。\nすべてのポジションに\n覚醒キャラを編成してください。").Show();
    return false;
  }
  if (CheckAndShowRemoveCharacterWindow()) return false;
  if (info.GetConstraints().CheckChallengeConditions(info.GetTeam())) return true;
  Instantiate<ConstraintsWindow>(&party::WindowLayer(object)).InitConditions(info);
  return false;
}

void FormationEditView::OpenRivals() {
  SetUsable(*okButton, false);
  // The borrowed party has no number of its own and is marked with -1. OK stays unusable until the
  // list calls back.
  OpenRivalList(*object.Parent(),
                {.stage = info.stage,
                 .own = GetTeam(),
                 .party_no = isTutorial ? -1 : info.party.party_no,
                 .isTutorial = isTutorial},
                {*this, [this] { SetUsable(*okButton, true); }});
}

// If a request fails, the screen stays usable.
Task<> FormationEditView::Confirm() {
  const Stage& stage = info.stage;
  const bool isLimited = stage.mode == Mode::limited;
  // The server would choose rivals for the former party.
  if (!co_await SaveParty()) co_return SetUsable(*okButton, true);
  if (isLimited && ErrorManager::Instance()->CheckLimitStageEndWin(stage.campaign_id)) co_return;
  // The practice request names the party by its number, so the server must have the saved version
  // by now; the limited one sends the row ids themselves. The result of StartBattle isn't needed:
  // whether it was refused or the meter stopped the start, control reaches the last line and OK
  // works again.
  if (FightsComputer()) {
    if (mpMeter->CheckStart())
      co_await StartBattle({.stage = stage, .own = info.GetTeam(), .rival = ComputerRivalOn(stage)});
  } else if (co_await PostAndWait(
                 isLimited ? ApiRecord(ForgingLimitedRivalPickAPI(stage.campaign_id, stage.id, GetTeam().Rows()))
                           : ApiRecord(ForgingPracticeRivalPickAPI(info.party.party_no, false)))) {
    OpenRivals();
    // Leaves before the last line, because OpenRivals has just made OK unusable and its callback
    // will release it.
    co_return;
  }
  SetUsable(*okButton, true);
}

void FormationEditView::Describe(Description& d) {
  using T = FormationEditView;
  d.Members<&T::window, &T::forgingCommonHeaderView, &T::tabs, &T::detailButton, &T::area, &T::rowsArea, &T::powerArea,
            &T::meterArea, &T::stands, &T::glow, &T::placeImage, &T::figures, &T::partyTabs, &T::partyNameInput,
            &T::teamTotalPowerText, &T::okLabel, &T::mpMeter, &T::rows, &T::tiles, &T::okButton, &T::lentPlate,
            &T::tutorialMembers, &T::tutorialPositions, &T::tutorialPower, &T::tutorialHeader, &T::tutorialAuto,
            &T::OnBulkButton, &T::OnAutoHenseiButton, &T::OnSkillDetailButton, &T::OnDetailButton, &T::OnBackButton,
            &T::OnOkButton>();
}

}  // namespace Forging
