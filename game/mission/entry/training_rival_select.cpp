/*
 * Loads the rivals for the stage in the store, lists them and starts the battle against the chosen
 * one. The list stays hidden until the reply arrives; then a tap on a row opens the confirmation
 * and a long press the rival's party, and a successful start request loads the Mission scene. The
 * windows hand on the party number, rival_num and the items, and look up the rest in
 * Manager::Store(). Before the first mission the guide fixes the order: long press, close the
 * party window, tap the first row, start.
 */
#include "mission/entry/training_rival_select.h"

#include "battle/mp_meter.h"
#include "battle/refresh_button.h"
#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/mission/my_mini_parties.h"
#include "data/mission/stage_gains.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "mission/battle/battle.h"
#include "mission/entry/tutorial_rivals.h"
#include "net/mission_api.h"
#include "net/post_and_wait.h"
#include "resources/icons.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/colours.h"
#include "util/servers/environment.h"

using namespace Manager;
using party::WindowLayer;
using TutorialUtil::KnowsNoMissions;

static const KnownComponent<MissionTeamView> knownTeam;
static const KnownComponent<RivalController> knownRow;
static const KnownComponent<TrainingRivalSelectController> knownList;
static const KnownComponent<TrainingStartConfirmWindow> knownStart;
static const KnownComponent<party::MiniRivalPartyWin> knownParty;

// Read from the store at each call, since a refresh can replace the rivals. StageController::Pick
// puts the stage into story_to_read, which has to happen before these windows open.
static const MissionSelectInfo& Battles() { return *Store().mission_select_info; }
static MissionStageId StageId() { return Store().story_to_read->miss_info.mission_stage_id; }
static const MissionStageTableP::Info& Stage() { return Store().mission_stage_table->GetInfo(StageId()); }

// The list and the confirmation both set up their meter here, so they show the same cost. A player
// who knows no missions gets a free one.
static void ShowCost(MpMeter& meter) {
  KnowsNoMissions() ? meter.InitFree() : meter.Init(Battles().GetUseMpConst(StageId()));
}

static int OwnTotal(int partyNo) {
  return Awakened::Sum(party::MiniPartyDraft::SumOf(Store().my_mini_parties->GetPartyRowIds(partyNo)));
}

static void ShowTeamRank(int total, Image& icon, Text& name) {
  const MissionTeamRank rank = Store().global_info->GetMissionTeamRank(total);
  party::ShowMark(icon, fmt::format("team_rank_{}", int(rank)));
  name.SetText(std::string(GlobalInfo::GetTeamRankText(rank)));
}

static void ShowStageIcon(Image& image) {
  ShowSprite(image, fmt::format("mission_hint_talk_stage_icon_{}", int(StageId())));
}

// ---- a side

namespace {
struct RankColours {
  int plate, back;
};
}  // namespace

// Each group has its colours: beginners, bronze, silver, gold and platinum.
static RankColours ColoursOf(MissionTeamRank rank) {
  // Maps a rank to its colour group. Rank 4 gives groups[4] = 2, which is silver: plate 0x2f4e5f,
  // back 0xdce9f1. A new rank needs an entry here, or it falls back to group 0.
  constexpr std::array groups{0, 1, 1, 2, 2, 3, 3, 3, 4, 4, 4};
  constexpr std::array<RankColours, 5> colours{
      {{0x2e5a1b, 0xdff2d2}, {0x764a2a, 0xf6dfcb}, {0x2f4e5f, 0xdce9f1}, {0x69541b, 0xfbeeba}, {0x5f2899, 0xeadcfb}}};
  // The cast to size_t turns a negative rank into a huge number, so this one comparison covers
  // both ends of the array.
  return colours[size_t(size_t(rank) < groups.size() ? groups[size_t(rank)] : 0)];
}

void MissionTeamView::ShowOwn(int partyNo) {
  // Slot 0 is the leader. Its character is dereferenced below, so the party must have a leader
  // that the player owns.
  const Awakened::Slots rows = Store().my_mini_parties->GetPartyRowIds(partyNo);
  Show(Store().main_info->NickName, Store().main_info->title_id, OwnTotal(partyNo), *Awakened::Owned(rows[0]));
}

void MissionTeamView::ShowRival(const MissionSelectInfo::MissionRivalInfo& rival) {
  // The total is looked up by rival_num, while the leader is the first of the rival's characters.
  // A rival without characters gets a default MyMiniInfo.
  Show(rival.username, rival.shougou_id, Battles().GetRivalPartyAllParam(rival.rival_num),
       rival.mission_characters.empty() ? MyMiniInfo() : rival.mission_characters[0]);
}

// Both sides pass through here, so they get their colours and rank by the same rule: from the
// total alone, not from the title or the leader.
void MissionTeamView::Show(const std::string& name, ShougouId title, int total, const MyMiniInfo& leaderInfo) {
  const RankColours colours = ColoursOf(Store().global_info->GetMissionTeamRank(total));
  back->SetColour(Util::ConvertHexColorToColor(colours.back));
  plate->SetColour(Util::ConvertHexColorToColor(colours.plate));
  nameText->SetText(name);
  ShowSprite(*titleImage, Icons::OfTitle(title));
  ShowTeamRank(total, *rankImage, *rankText);
  totalText->SetText(std::to_string(total));
  leader->Show(leaderInfo.card_id, leaderInfo.set_medal_id);
  const bool hasMedal = leaderInfo.set_medal_id != MedalId{};
  ShowSprite(*medalImage, hasMedal ? fmt::format("medal_icon_{}", int(leaderInfo.set_medal_id)) : "");
}

void MissionTeamView::Describe(Description& d) {
  using T = MissionTeamView;
  d.Members<&T::leader, &T::nameText, &T::rankText, &T::totalText, &T::back, &T::plate, &T::titleImage, &T::rankImage,
            &T::medalImage>();
}

// ---- the list

void RivalController::SetRival(const MissionSelectInfo::MissionRivalInfo& rival, Callback<int> onTap,
                               Callback<> partyClosed) {
  rivalNum = rival.rival_num;
  tap = std::move(onTap);
  tutorialCallback = std::move(partyClosed);
  object.SetName(fmt::format("Rival{}", rivalNum));
  object.Get<MissionTeamView>()->ShowRival(rival);
}

// While the guide leads to the first mission, a tap does nothing until the flag is set on this
// row, which AddPreMissionTutorial2 arranges for the first one. At other times a tap goes straight
// through.
void RivalController::OnRivalButton() {
  if (!MiniTutorialController::LeadsToFirstMission() || tutorialClickFlag) tap(rivalNum);
}

// The counterpart of OnRivalButton: in the guided run a long press works until the flag is set,
// and a tap from then on.
void RivalController::OnLongRivalButton() {
  if (MiniTutorialController::LeadsToFirstMission() && tutorialClickFlag) return;
  // The party window goes beside the enclosing window, not under this row, which ShowRivals
  // destroys when it rebuilds the list.
  Instantiate<party::MiniRivalPartyWin>(object.GetInParents<Z8Window>()->object.Parent())
      .Init(rivalNum, tutorialCallback);
}

void RivalController::Describe(Description& d) {
  d.Members<&RivalController::OnRivalButton, &RivalController::OnLongRivalButton>();
}

void TrainingRivalSelectController::SetTrainingRivalSelect(int partyNo, const ItemSelectSetData::ItemIds& useItems) {
  party = partyNo;
  items = useItems;
  // Hidden while the request runs; LoadAndOpen shows the object again or destroys it.
  object.SetActive(false);
  StartTask(LoadAndOpen());
}

Task<> TrainingRivalSelectController::LoadAndOpen() {
  // The last argument is true while the store holds no rivals, as after StageController::Pick has
  // emptied them. If the list is opened again with rivals still held, it is false, whereas Refresh
  // passes true in either case. After a failure the object is destroyed, or it would remain hidden
  // in the scene.
  if (!co_await PostAndWait(MissionRivalList(StageId(), party, Battles().GetRivals().empty())))
    co_return Destroy(object);
  if (KnowsNoMissions()) SetTutorialRivalData();
  object.SetActive(true);
  ShowCost(*mpMeter);
  ShowStageIcon(*countryImage);
  ShowTeamRank(OwnTotal(party), *teamRankIconImage, *teamRankText);
  allAttackText->SetText(std::to_string(OwnTotal(party)));
  ShowRivals();
  z8Window->Open([this] {
    if (KnowsNoMissions()) AddPreMissionTutorial();
  });
}

void TrainingRivalSelectController::ShowRivals() {
  // The old rows go first, or a refresh would add the new rivals after them. Each row gets the
  // guide's callback, but MiniRivalPartyWin::Close calls it only on the way to the first mission.
  DestroyChildren(*list);
  for (const auto& rival : Battles().GetRivals())
    Instantiate<RivalController>(list.Get())
        .SetRival(rival, {*this, [this](int no) { OpenConfirmWindow(no); }},
                  {*this, [this] { AddPreMissionTutorial2(); }});
}

void TrainingRivalSelectController::OnRefresh() { StartTask(Refresh()); }

Task<> TrainingRivalSelectController::Refresh() {
  // The rows are hidden during the request, so an old rival can't be tapped meanwhile. They come
  // back in either case: rebuilt after success, unchanged after a failure.
  list->SetActive(false);
  if (co_await PostRefresh(MissionRivalList(StageId(), party, true), updateRivalButton, refreshIcon)) ShowRivals();
  list->SetActive(true);
}

void TrainingRivalSelectController::OpenConfirmWindow(int rival_num) {
  Instantiate<TrainingStartConfirmWindow>(object.Parent()).Init(party, rival_num, items);
}

void TrainingRivalSelectController::OnBackButton() { CloseAndDestroy(*z8Window, object); }

constexpr Vec2 besideList{-220, -470};

// Needs at least one row, since the last one is highlighted and the arrow is placed 210 above its
// middle: a middle at y = 100 gives 310.
void TrainingRivalSelectController::AddPreMissionTutorial() {
  list->Get<GridLayout>()->SetOn(false);  // rows that the guide highlights keep their places
  std::vector<Ref<Object>> rows;
  for (Object* row : list->Children()) rows.emplace_back(row);
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "こやつらがそなたの\n訓練相手であるライバルたちじゃな。",
        .mini_pos = besideList,
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = "画面をよく見るが良い。\nこちらがそなたのランクと総合力で、", .highlight_images = TutorialPass1},
       {.serifu = "あちらがライバルのランクと総合力じゃ。", .highlight_images = rows, .return_all_images = true},
       {.serifu = "これらを参考にライバルを好きに選ぶんじゃ。\nちなみに、長くライバルに触れると\n"
                  "もっと詳しい情報を知ることもできる。"},
       {.serifu = "うーむ、誰を選ぶか悩ましいが……。\nまずはこやつを確認してみるかのう。",
        .highlight_images = {rows.back()},
        .return_all_images = true},
       {.serifu = "そら、長押しじゃ！　ポチッ！！",
        .arrow_pos = MiddleOf(*rows.back(), WindowLayer(object)) + Vec2{0, 210},
        .arrow_pos_ref = PosRef::down,
        .restrict_tap_highlight = true}},
      &WindowLayer(object));
}

void TrainingRivalSelectController::AddPreMissionTutorial2() {
  // This is the first row, while the guide had the player look at the last. Its flag is set from
  // the page's click callback, and OnRivalButton ignores taps until then. The callback is bound to
  // the row because the lambda holds a reference to it.
  Object& first = *list->Children().front();
  const auto choose = [&first] { first.Get<RivalController>()->SetTutorialClickFlag(true); };
  MiniTutorialController::GoOnWith({{.mini_pos = {-220, -600}, .return_all_images = true, .end_auto_next_pass = true},
                                    {.serifu = "うむ。\nこやつならばちょうど良いな。\nさあ、賢者よ。訓練を始めよう。",
                                     .arrow_pos = MiddleOf(first, WindowLayer(object)) + Vec2{0, 210},
                                     .arrow_pos_ref = PosRef::down,
                                     .highlight_images = {first},
                                     .restrict_tap_highlight = true,
                                     .click_callback = {first, choose}}});
}

void TrainingRivalSelectController::Describe(Description& d) {
  using T = TrainingRivalSelectController;
  d.Members<&T::z8Window, &T::mpMeter, &T::teamRankText, &T::allAttackText, &T::teamRankIconImage, &T::countryImage,
            &T::list, &T::updateRivalButton, &T::refreshIcon, &T::TutorialPass1, &T::OnRefresh, &T::OnBackButton>();
}

// ---- the start

void TrainingStartConfirmWindow::Init(int partyNo, int rival_num, const ItemSelectSetData::ItemIds& useItems) {
  party = partyNo;
  rivalNum = rival_num;
  items = useItems;
  ShowStageIcon(*countryImage);
  stageText->SetText(Stage().name);
  own->ShowOwn(party);
  rival->ShowRival(Battles().GetSingleRival(rivalNum));
  ShowCost(*mpMeter);
  // Start also asks whether the toggle's object is active, so a toggle hidden here has no effect
  // even if it is checked.
  superKakuseiModeToggle->object.SetActive(Util::IsDebug());
  z8Window->Open([this] {
    if (MiniTutorialController::LeadsToFirstMission()) AddPreMissionTutorial();
  });
}

void TrainingStartConfirmWindow::OnOKButton() {
  // When CheckStart refuses, no request is sent and this window stays open.
  if (mpMeter->CheckStart()) StartTask(Start());
}

Task<> TrainingStartConfirmWindow::Start() {
  // Assigned at each start, so the mode of an earlier battle doesn't carry over, and before
  // LoadScene, so that it is set when the Mission scene loads.
  Mission::isSuperKakuseiMode = superKakuseiModeToggle->object.IsActive() && superKakuseiModeToggle->IsChecked();
  if (co_await PostAndWait(MissionTrainingStart(StageId(), rivalNum, party, items)))
    SceneManager::Instance()->LoadScene("Mission");
}

void TrainingStartConfirmWindow::OnCancel() { CloseAndDestroy(*z8Window, object); }

void TrainingStartConfirmWindow::OnLongRivalTap() {
  Instantiate<party::MiniRivalPartyWin>(object.Parent()).Init(rivalNum);
}

void TrainingStartConfirmWindow::AddPreMissionTutorial() {
  MiniTutorialController::GoOnWith(
      {{.serifu = "通常の訓練ではそなたのMPが消費されるが、\n今回は特別にMP消費なしで\n訓練を行えるようにしておいた。",
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = "……これですべての準備は整った。\n魔法使いたちの訓練を行うとしよう。",
        .arrow_pos = MiddleOf(*TutorialPass1[0], WindowLayer(object)) + Vec2{0, 100},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = TutorialPass1,
        .return_all_images = true,
        .restrict_tap_highlight = true}});
}

void TrainingStartConfirmWindow::Describe(Description& d) {
  using T = TrainingStartConfirmWindow;
  d.Members<&T::z8Window, &T::own, &T::rival, &T::countryImage, &T::stageText, &T::mpMeter, &T::superKakuseiModeToggle,
            &T::TutorialPass1, &T::OnOKButton, &T::OnCancel, &T::OnLongRivalTap>();
}

// ---- a rival's party

namespace party {

// The total and the rank are looked up by rival_num, while the parameter texts are added up here
// from the members' commu_bonus.
void MiniRivalPartyWin::Init(int rival_num, Callback<> onClose) {
  tutorialCallback = std::move(onClose);
  const auto& rival = Battles().GetSingleRival(rival_num);
  const int total = Battles().GetRivalPartyAllParam(rival_num);
  userName->SetText(rival.username);
  totalText->SetText(std::to_string(total));
  ShowTeamRank(total, *teamRankImage, *teamRankText);
  std::vector<int> sums(Awakened::parameterCount);
  // The number of banners decides, not the number of characters. With ten banners and seven
  // characters, indexes 7 to 9 get a default MyMiniInfo. A member whose row_id is noRow adds
  // nothing to the sums.
  for (size_t i = 0; i < members.size(); ++i) {
    const MyMiniInfo member = i < rival.mission_characters.size() ? rival.mission_characters[i] : MyMiniInfo();
    members[i]->RivalInit(member);
    if (member.row_id != Awakened::noRow) Awakened::Raise(sums, member.commu_bonus);
    if (i == 0) leader->Show(member.card_id, member.set_medal_id);
  }
  // The texts follow the order of the sums, and there must be no more of them than
  // Awakened::parameterCount.
  for (size_t i = 0; i < paramsText.size(); ++i) paramsText[i]->SetText(std::to_string(sums[i]));
  z8Window->Open([this] {
    if (MiniTutorialController::LeadsToFirstMission()) AddPreMissionTutorial();
  });
}

void MiniRivalPartyWin::AddPreMissionTutorial() {
  MiniTutorialController::GoOnWith(
      {{.serifu = "……ふむふむ。\nやはり、こやつは今のそなたには、\n少し手に余りそうじゃのう。",
        .mini_pos = {-220, -600},
        .serifu_pos_ref = PosRef::up,
        .highlight_images = TutorialPass1,
        .return_all_images = true},
       {.serifu = "しかし、悲しむ必要はない。\nそなたが強い覚醒キャラを\n育成すれば、必ずや勝てる相手じゃ。",
        .arrow_pos = MiddleOf(*TutorialPass2[0], WindowLayer(object)) + Vec2{0, 100},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = TutorialPass2,
        .return_all_images = true,
        .restrict_tap_highlight = true}});
}

void MiniRivalPartyWin::Close() {
  // Called before the window is destroyed, since the callback is a member of this component. From
  // the list it leads to AddPreMissionTutorial2, which goes on with the guide.
  if (MiniTutorialController::LeadsToFirstMission()) tutorialCallback();
  CloseAndDestroy(*z8Window, object);
}

void MiniRivalPartyWin::Describe(Description& d) {
  using T = MiniRivalPartyWin;
  d.Members<&T::z8Window, &T::userName, &T::totalText, &T::teamRankText, &T::teamRankImage, &T::leader, &T::members,
            &T::paramsText, &T::TutorialPass1, &T::TutorialPass2, &T::Close>();
}

}  // namespace party
