/*
 * Takes the player through a run on screen, from the start or resumption to the result. Begin
 * obtains the run, sets up the view and finally allows taps; from then on each decided room goes
 * through PlayOn, which blocks taps while play works on it. The run's record in run->save is the
 * shared state: the display methods read it or get amounts from their caller, so it must be
 * changed before they are called. A run is left through Rest, which keeps it, GiveUp, which ends
 * it, or OpenResult.
 */
#include "caulis/dungeon/scene/caulis_scene_controller.h"

#include "caulis/dungeon/battle/disaster_battle_view.h"
#include "caulis/dungeon/battle/superior_battle.h"
#include "caulis/dungeon/map/dungeon_map_controller.h"
#include "caulis/dungeon/party/dungeon_party_chara.h"
#include "caulis/dungeon/result/caulis_result_controller.h"
#include "caulis/dungeon/rooms/cutin_banner.h"
#include "caulis/dungeon/rooms/windows.h"
#include "caulis/dungeon/scene/dungeon_door.h"
#include "caulis/dungeon/scene/run_setting.h"
#include "caulis/ordeal/beast_detail_window.h"
#include "caulis/shell/caulis_util.h"
#include "core/contains.h"
#include "core/random.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/dialog.h"
#include "framework/windows/loading_curtain.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "training/results/result_widgets.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using Scene = CaulisSceneController;

static const KnownComponent<Scene> knownScene;

constexpr int helpId = 2;

static void GoHome() {
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

std::string Scene::RoomName() const {
  return Store().caulisDungeonData->GetInfo(Store().caulis_info->playDungeonId).name;
}

static std::string BackgroundName() {
  return fmt::format("event_bg_dungeon_{}", int(Store().event_info->GetReplayEventId()));
}

// ---- the start

Task<> Scene::Begin() {
  co_await NextFrame();
  if (!co_await StartOrResume()) co_return;
  play.emplace(*run, *this);
  co_await Load();
  dungeonNameText->SetText(RoomName());
  // Adds to the shown counts, so the saved totals may be passed only once; AnimateTreasure later
  // passes just the gains.
  CountTreasures(run->save.NormalItemCount, run->save.RareItemCount);
  partyCharaController->Init(*run);
  mapController->Init(
      *run, [this](DungeonPlace place) { OnClickRoom(place); }, [this](DungeonPlace place) { OnLongClickRoom(place); });
  // The door has to hide the map before the curtain opens, or the map would be seen ahead of the
  // door's animation.
  if (isNew) door->Cover(run->save.playDungeonId, RoomName());
  SceneManager::Instance()->FadeCurtainOut();
  if (isNew) {
    PlayVoice(DungeonVoiceType::DungeonStart, mapController->mapCharaId);
    co_await door->StartAnimation();
  }
  co_await mapController->ShowNowPhasePos(0.2);
  co_await play->RecoverFallen();
  CommentOnWay();
  // A resumed run whose chosen room isn't finished goes on with that room, without another tap.
  if (run->save.nextPhaseId != DungeonSaveData::none) co_await PlayOn({run->save.nextPhaseId, run->save.nextRoomId});
  SetResting(true);
  if (CaulisHelpUtil::IsForcedHelp(helpId)) {
    Util::OpenHelpWindow(HelpWindowId(helpId), {}, true, CommonSE::tap, CommonSE::cancel, true);
    CaulisHelpUtil::SaveHelpId(helpId);
  }
}

// Returns false if there is no run; the player has then seen a dialog, or another scene is loading.
Task<bool> Scene::StartOrResume() {
  const CaulisInfo& player = *Store().caulis_info;
  // Saved first: if the game closes before the reply arrives, the start is requested again.
  if (!player.dungeon_data.start_flag)
    CaulisDungeonSaveController::Save({.playDungeonId = int(player.playDungeonId), .useKeyRate = player.useKeyId});
  // If the bare choice has just been written above, it is read back here and leads to StartRun.
  // Load also puts the saved choice into the store, from which StartRun builds its request, so it
  // must come first.
  auto save = CaulisDungeonSaveController::Load();
  if (!save) co_return co_await DropUnreadableRun();
  if (!save->HasBegun()) co_return co_await StartRun();
  // A new run finds its map id in the store after the server's reply. A resumed run sends no start
  // request, so the saved id is put there instead.
  Store().caulisDungeonInfo->SetMapIds({save->mapId});
  run.emplace(TablesOfStore(), SettingOfStore(), Random::Shared());
  run->save = std::move(*save);
  co_return true;
}

Task<bool> Scene::StartRun() {
  CaulisInfo& player = *Store().caulis_info;
  const CaulisDungeonStart request(player.playDungeonId, player.useKeyId);
  // On failure the save still holds the bare choice, so the next Begin requests the start again.
  if (!co_await PostAndWait(request)) co_return false;
  // While this is set, StartOrResume doesn't overwrite the save with a bare choice.
  player.dungeon_data.start_flag = true;
  run.emplace(TablesOfStore(), SettingOfStore(), Random::Shared());
  const int map = Store().caulisDungeonInfo->map_ids.at(0);
  auto rooms = Store().caulis_dungeon_map->GetMap(MapId(map));
  if (rooms.empty()) co_return co_await DropUnreadableRun();
  run->Begin(map, player.useKeyId, std::move(rooms));
  isNew = true;
  // Replaces the bare choice with the drawn map, so that a restart resumes this very run.
  Save();
  co_return true;
}

// Ends a run that can't be used, and always returns false so that Begin stops. It opens the
// curtain itself because Begin won't get that far, and hides the map and ingameObject, which have
// no run to show.
Task<bool> Scene::DropUnreadableRun() {
  ingameObject->SetActive(false);
  mapController->object.SetActive(false);
  ShowSprite(*background, BackgroundName());
  SceneManager::Instance()->FadeCurtainOut();
  // Selects the message: once the result is due, the rewards have already been received and only
  // the result can't be shown; otherwise the progress is lost.
  const bool hasCounted = Store().caulis_info->dungeon_data.is_result_due;
  co_await Dialog::Notice("確認", hasCounted ? "試練の間の結果を読み込めませんでした。\n"
                                               "獲得した報酬は受け取り済みです。"
                                             : "試練の間の進行状況を読み込めませんでした。\n"
                                               "読み込めなかった試練の間のプレイデータは削除されます。\n\n\n"
                                               "※カウリスの鍵は消費されません。")
      .BlueTitle()
      .Ask();
  // There may be no readable save to take the map id from, so -1 is sent where GiveUp sends the
  // real id.
  const CaulisDungeonStop request(MapId(-1));
  if (co_await PostAndWait(request)) GoHome();
  co_return false;
}

Task<> Scene::Load() {
  ResourceManager::Names figures;
  for (const RunMember& member : run->setting.party)
    figures.push_back(fmt::format("mission_chara_{}", int(member.form)));
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(figures));
  if (run->setting.hasBeast)
    co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("minitalk_icon_sheet");
  ShowSprite(*background, BackgroundName());
  AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
}

// ---- rooms

void Scene::OnClickRoom(DungeonPlace place) {
  const auto& map = run->save.mapInfos;
  // Limits how far ahead a tap may reach: if movablePhases were 2, a party in phase 3 could pick
  // phase 5 but not phase 6.
  const bool isNear = place.phase <= run->save.actualPhaseid + movablePhases;
  if (!canMapMove || !isNear || !IsMiddleSize(map, place)) return;
  if (GetRoomAndPath(map, run->save.Position(), place).empty()) return;
  // The first tap only selects a room; a second tap on the same room plays it.
  if (!mapController->IsSelecting(place)) return mapController->SelectRoom(place);
  StartTask(PlayOn(place));
}

void Scene::OnLongClickRoom(DungeonPlace place) {
  // Unlike a tap, this ignores canMapMove and the distance, so details open for any room on the
  // map, even while another is being played.
  const MapRow* room = RoomAt(run->save.mapInfos, place);
  if (!room) return;
  PlaySe(DungeonSeType::TapSe);
  Instantiate<RoomDetailWindow>(windows.Get()).Open(*room, *run);
}

Task<> Scene::PlayOn(DungeonPlace target) {
  // Comes before the first wait, so that no further tap on the map can start a second PlayOn
  // meanwhile.
  SetResting(false);
  mapController->ShowDecision(target);
  // True means that the run is over: the result then takes the place of the map's update.
  if (co_await play->DecisionRoom(target)) {
    co_await OpenResult();
    co_return;
  }
  mapController->UpdatePhaseState();
  co_await mapController->ShowNowPhasePos(0.1);
  CommentOnWay();
  SetResting(true);
}

void Scene::SetResting(bool rests) {
  canMapMove = rests;
  for (const auto& buttons : restingButtons) buttons->SetTakesTaps(rests);
}

void Scene::CommentOnWay() {
  // At most one of the two speaks: the line about the route is left out if the party's controller
  // has already played a voice.
  if (!partyCharaController->CheckPlayVoiceRowHpChara())
    PlayVoice(DungeonVoiceType::RootSelect, mapController->mapCharaId);
}

void Scene::Save() { CaulisDungeonSaveController::Save(run->save); }

Task<> Scene::Walk(DungeonPlace place) { co_await mapController->MoveMiniChara(place); }

static bool Heals(CaulisRoomType type) {
  using enum CaulisRoomType;
  return type == heal || type == resurrection || type == sympathy_recovery;
}

// For help from the beast, the banner shows its figure instead of an icon.
static Asset<Sprite> CutinIcon(const CutinData& data) {
  using enum CaulisRoomType;
  if (data.roomType == sympathy_recovery || data.roomType == sympathy_tresure) return {};
  return data.roomType == beast_skill ? FindAsset<Sprite>(fmt::format("caulis_blessing_{}", int(data.blessingType)))
                                      : RoomIcon(data.roomType);
}

Task<> Scene::PlayCutin(CutinData data, bool enableSkip) {
  // GetText gets a skill value and a heal value for every banner. SkillOf is asked only for skill
  // rooms; the others pass 0.
  const int skill =
      IsSkillRoom(data.roomType) ? run->tables.skills.GetInfo(run->setting.dungeon, SkillOf(data.roomType)).value : 0;
  const bool isOfBeast =
      data.roomType == CaulisRoomType::sympathy_recovery || data.roomType == CaulisRoomType::sympathy_tresure;
  if (isOfBeast) {
    const int beast = int(run->tables.events.GetBeastId(run->setting.event));
    co_await cutinController->ShowFigure(fmt::format("beast_{}_idle", beast), 9);
  }
  const int heal = run->tables.constants.GetHealValue();
  const CutinLook look{
      .icon = CutinIcon(data), .isOfBeast = isOfBeast, .heals = Heals(data.roomType), .enableSkip = enableSkip};
  co_await cutinController->PlayCutin(GetText(data, skill, heal), look);
}

Task<> Scene::ShowTrap(int member, int lost) {
  // The rank only decides which figure appears; the damage is given by the caller. The draw comes
  // from the same shared generator that the run was given.
  const int rank = Random::Shared().Int(1, 4);
  PlaySe(DungeonSeType::Mass_TresureTrap);
  Instantiate(TemplateNamed("CaulisTrap"), &mapController->MapChara());
  co_await Seconds(0.5);
  co_await cutinController->ShowFigure(fmt::format("mission_yakusai_{}_1", run->GetDisasterInfo(rank).model_no), 12);
  PlaySe(DungeonSeType::Mass_TresureCutIn);
  const std::string name = run->setting.party.at(size_t(member)).name;
  const CutinTexts texts{"宝箱マス", name + "のHP " + StringExtension::ToBlue(fmt::format("-{}", lost)),
                         "宝箱は罠だった！\n魔法使いの1人がダメージを受けた..."};
  // Runs beside the banner, not before it: the damage appears 0.2 seconds after the start, while
  // PlayCutin is awaited below.
  const Sequence hit = Sequence(*this).Wait(0.2).Call([this, member, lost] {
    ShowDamage(member, lost);
    cutinController->FigureAttacks();
  });
  co_await cutinController->PlayCutin(texts, {.enableSkip = true});
  hit.Complete();  // finishes the hit at once if the player has closed the banner early
}

Task<> Scene::AnimateTreasure(std::vector<bool> isRareList) {
  if (isRareList.empty()) co_return;
  // One chest flies for the whole list, and a single rare entry makes it a rare one. For {false,
  // true, false}, a rare chest flies to the rare counter, and then the counts rise by 2 normal and
  // 1 rare.
  const bool isRare = Contains(isRareList, true);
  PlaySe(isRare ? DungeonSeType::TresureGold : DungeonSeType::TresureNormal);
  PlayVoice(DungeonVoiceType::TresureOrSkillGet, mapController->mapCharaId);
  Object& counter = isRare ? *tresureboxR : *tresureboxN;
  // Shares the counter's parent, so that the counter's local position is a valid target for MoveTo
  // below.
  Object& chest = Instantiate(TemplateNamed("CaulisTreasureChest"), counter.Parent());
  chest.Get<Image>()->SetSprite(Ikusei::TreasureBoxSprite(isRare));
  chest.SetWorldPosition(mapController->MapChara().WorldPosition());
  const Ref<Object> flying = chest;
  ScaleTo(chest, 1.2f, 0.3).SetEase(Ease::OutBack);
  co_await Seconds(0.6);
  MoveTo(chest, counter.LocalPosition(), 0.5).SetEase(Ease::InOutQuad);
  // Waiting for the scaling is enough: the move was started just before and takes the same 0.5
  // seconds.
  co_await ScaleTo(chest, 0.4f, 0.5);
  if (flying) Destroy(*flying);
  const int rare = int(std::ranges::count(isRareList, true));
  CountTreasures(int(isRareList.size()) - rare, rare);
}

void Scene::CountTreasures(int normal, int rare) {
  tresureboxNCountText->SetText(std::to_string(tresureboxNCount += normal));
  tresureboxRCountText->SetText(std::to_string(tresureboxRCount += rare));
}

Task<> Scene::ShowBattle() {
  // The caller must have set both battleInfo and battleResult; they are used without a check.
  const DungeonSaveData& save = run->save;
  mapController->object.SetActive(false);
  if (save.battleInfo->isSuperiorDisaster)
    co_await ShowSuperiorBattle();
  else
    co_await disasterController->ShowBattle(*save.battleInfo, *save.battleResult, save.disasterRank,
                                            run->setting.beastName, partyCharaController);
  // After a defeat, the player continues the battle or the run ends.
  mapController->object.SetActive(save.battleResult->isWin());
}

Task<> Scene::ShowSuperiorBattle() {
  LoadingCurtain& curtain = *SceneManager::Instance()->GetCurtain();
  curtain.object.SetActive(true);
  curtain.Show();
  co_await Seconds(0.5);
  auto& battle = Instantiate<CaulisSuperiorDisasterBattle>(&object);
  co_await battle.Battle(*run->save.battleInfo, *run->save.battleResult, BackgroundName());
  Destroy(battle.object);
  // After a defeat the player may continue in the dungeon, so its music returns. After a win, this
  // method leaves the music alone.
  if (!run->save.battleResult->isWin()) AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
}

Task<> Scene::Lose(std::optional<DungeonRun::Disaster> disaster, int remainHp) {
  auto& window = Instantiate<CaulisLoseWindow>(windows.Get());
  window.onRest = {*this, [this] { Rest(); }};
  window.onGiveup = {*this, [this] { OnClickGiveup(); }};
  // The battle view stays until the window has opened, so the player doesn't see a gap between the
  // two.
  window.onOpened = {*this, [this] { disasterController->Close(); }};
  co_await window.OpenWaitClose(std::move(disaster), remainHp, *run);
  // Takes over the count from the store, which may have grown while the window was open. Only the
  // record in memory changes here; storing it takes a call of Save.
  run->save.usedRetries = Store().caulis_info->dungeon_data.retry_count;
}

Task<> Scene::ChooseBlessing(CaulisBeastBlessingType offered, KeepBlessing keep) {
  co_await Instantiate<BlessingChoice>(windows.Get()).Choose(offered, *run, std::move(keep));
}

void Scene::ShowHeal(DungeonRun::HpGain gain) {
  partyCharaController->Member(gain.member).ShowHeal(gain.gained);
  ShowMember(gain.member);
}
void Scene::ShowDamage(int member, int lost) {
  partyCharaController->Member(member).PlayMotion(MiniKyaraAnimation::damage);
  partyCharaController->Member(member).ShowDamage(lost);
  ShowMember(member);
}
void Scene::ShowMember(int member) {
  // The HP comes from the save, not from the gained or lost amount. The rules must therefore have
  // changed partyHp before ShowHeal or ShowDamage is called, or the old value is shown. A member
  // outside the party throws.
  partyCharaController->Member(member).SetRemainHp(run->save.partyHp.at(size_t(member)));
  mapController->UpdateMapChara();
}
void Scene::ShowDone(DungeonPlace place) { mapController->SetDone(place); }
void Scene::ShowParty() {
  partyCharaController->ShowParty();
  mapController->UpdateMapChara();
}
Task<> Scene::ShowSkill(CaulisSkillType type, bool isNew) {
  partyCharaController->UpgradeSkill(type);
  // This isNew is the parameter, which hides the scene's member of the same name. A new skill only
  // updates the party's display; the arrow and the pause are for a skill that the party already
  // had.
  if (isNew) co_return;
  Instantiate(TemplateNamed("CaulisCharaArrow"), &mapController->MapChara());
  co_await Seconds(0.5);
}
void Scene::ShowBlessing() { partyCharaController->ShowBlessing(); }
// Started without waiting, so the caller goes on while the sympathy is being shown.
void Scene::ShowSympathy(int exp) { StartTask(partyCharaController->UpSympathy(exp)); }

// ---- the ways out

void Scene::OpenMenu() {
  auto& menu = Instantiate<CaulisDungeonMenuWindow>(windows.Get());
  menu.onHelp = {*this, [this] { OpenHelpWindw(); }};
  menu.onRest = {*this, [this] { Rest(); }};
  menu.onGiveup = {*this, [this] { OnClickGiveup(); }};
  menu.Open(RoomName());
}

void Scene::OpenHelpWindw() { Util::OpenHelpWindow(HelpWindowId(helpId)); }

void Scene::OpenSkillWindow() {
  // Until StartOrResume has made a run, a tap opens nothing.
  if (run) Instantiate<CaulisSkillDetailWindow>(windows.Get()).Open(*run);
}

void Scene::CreateBeastDetailWindow() {
  if (run)
    Instantiate<BeastDetailWindow>(windows.Get()).Open(run->GetBeastBlessingType(), run->GetBeastBlessingLevel());
}

// Neither saves nor tells the server: the run later resumes from what Save stored last.
void Scene::Rest() {
  const std::string name = RoomName();
  Dialog::Confirm("ひと休み確認",
                  fmt::format("{0}を<color=#ff1568>ひと休み</color>して\nイベントTOPに戻りますか？\n\n"
                              "※挑戦中の{0}は、\nイベントTOPより再開できます。",
                              name),
                  GoHome)
      .Show();
}

void Scene::OnClickGiveup() {
  Dialog::Confirm("挑戦中止確認",
                  fmt::format("{}への挑戦を<color=#ff1568>中止</color>しますか？\n\n"
                              "<color=#ff1568>※挑戦中のデータは失われます\nカウリスの鍵は消費されません</color>",
                              RoomName()),
                  {*this, [this] { StartTask(GiveUp()); }})
      .Show();
}

// Unlike Rest, this ends the run on the server; if the request fails, the scene stays open.
Task<> Scene::GiveUp() {
  const CaulisDungeonStop request(MapId(run->save.mapId));
  if (co_await PostAndWait(request)) GoHome();
}

Task<> Scene::OpenResult() {
  const CaulisDungeonResult request(run->Report());
  // If the report doesn't get through, start_flag stays set and the save is kept, so the run can
  // still be resumed.
  if (!co_await PostAndWait(request)) co_return;
  // The run is closed: the next StartOrResume overwrites its save with the new choice.
  Store().caulis_info->dungeon_data.start_flag = false;
  // The old level has to be worked out from the experience before the run, as the store's
  // sympathy_level is already the present one.
  const int before = Store().caulisDungeonInfo->sympathyData.before_sympathy_exp;
  CaulisEventReleasedMiniTalkManager::SetReleasedMiniTalkId(Store().caulisSympathyTable->GetLevelToExp(before),
                                                            Store().caulis_info->caulis_common.sympathy_level);
  door->Cover(run->save.playDungeonId, RoomName());
  co_await door->EndAnimation();
  mapController->object.SetActive(false);
  ingameObject->SetActive(false);
  co_await resultController->OpenResult(*run);
  co_await door->FadeBlackOut();
  const auto& points = Store().caulisDungeonInfo->event_point_data;
  // Play gets the points from before this run: with a total of 1500, of which 200 are new, that is
  // 1300.
  co_await resultController->Play(points.total_event_pt - points.get_event_pt);
}

void Scene::Describe(Description& d) {
  d.Members<&Scene::background, &Scene::mapController, &Scene::partyCharaController, &Scene::cutinController,
            &Scene::disasterController, &Scene::door, &Scene::resultController, &Scene::ingameObject, &Scene::windows,
            &Scene::tresureboxN, &Scene::tresureboxR, &Scene::dungeonNameText, &Scene::tresureboxNCountText,
            &Scene::tresureboxRCountText, &Scene::restingButtons, &Scene::OpenMenu, &Scene::OpenSkillWindow,
            &Scene::CreateBeastDetailWindow, &Scene::Rest>();
}

}  // namespace CaulisEvent
