#include "mission/entry/training_rival_select.h"

#include "battle/mp_meter.h"
#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/mission/my_mini_parties.h"
#include "data/mission/stage_gains.h"
#include "data/player/player_main_info.h"
#include "data/stories/story_to_read_info.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/mission_api.h"
#include "net/post_with_retry.h"
#include "resources/scene_manager.h"

using namespace Manager;

static const KnownComponent<MissionTeamView> knownTeam;
static const KnownComponent<RivalController> knownRow;
static const KnownComponent<TrainingRivalSelectController> knownList;
static const KnownComponent<TrainingStartConfirmWindow> knownStart;
static const KnownComponent<party::MiniRivalPartyWin> knownParty;

static const MissionSelectInfo& Battles() { return *Store().mission_select_info; }
static MissionStageId StageId() { return Store().story_to_read->miss_info.mission_stage_id; }

// ---- a side

void MissionTeamView::Show(const std::string& name, int total, const MyMiniInfo& leaderInfo) {
  const MissionTeamRank rank = Store().global_info->GetMissionTeamRank(total);
  leader->RivalInit(leaderInfo);
  nameText->SetText(name);
  rankText->SetText(std::string(GlobalInfo::GetTeamRankText(rank)));
  totalText->SetText(std::to_string(total));
  party::ShowMark(*rankImage, fmt::format("team_rank_{}", int(rank)));
}

static void ShowOwn(MissionTeamView& view, int partyNo) {
  const Awakened::Slots rows = Store().my_mini_parties->GetPartyRowIds(partyNo);
  view.Show(Store().main_info->NickName, Awakened::Sum(party::MiniPartyDraft::SumOf(rows)), *Awakened::Owned(rows[0]));
}

static void ShowRival(MissionTeamView& view, const MissionSelectInfo::MissionRivalInfo& rival) {
  view.Show(rival.username, Battles().GetRivalPartyAllParam(rival.rival_num),
            rival.mission_characters.empty() ? MyMiniInfo() : rival.mission_characters[0]);
}

void MissionTeamView::Describe(Description& d) {
  using T = MissionTeamView;
  d.Members<&T::leader, &T::nameText, &T::rankText, &T::totalText, &T::rankImage>();
}

// ---- the list

void RivalController::SetRival(const MissionSelectInfo::MissionRivalInfo& rival, Callback<int> onTap) {
  rivalNum = rival.rival_num;
  tap = std::move(onTap);
  object.SetName(fmt::format("Rival{}", rivalNum));
  ShowRival(*object.Get<MissionTeamView>(), rival);
}

void RivalController::OnLongRivalButton() {
  Instantiate<party::MiniRivalPartyWin>(object.GetInParents<Z8Window>()->object.Parent()).Init(rivalNum);
}

void RivalController::Describe(Description& d) {
  d.Members<&RivalController::OnRivalButton, &RivalController::OnLongRivalButton>();
}

void TrainingRivalSelectController::SetTrainingRivalSelect(int partyNo, const ItemSelectSetData::ItemIds& useItems) {
  party = partyNo;
  items = useItems;
  object.SetActive(false);
  StartTask(LoadAndOpen());
}

Task<> TrainingRivalSelectController::LoadAndOpen() {
  if (!co_await PostWithRetry(MissionRivalList(StageId(), party, Battles().GetRivals().empty()))) co_return;
  object.SetActive(true);
  ShowOwn(*own, party);
  ShowRivals();
  z8Window->Open();
}

void TrainingRivalSelectController::ShowRivals() {
  DestroyChildren(*list);
  for (const auto& rival : Battles().GetRivals())
    Instantiate<RivalController>(list.Get()).SetRival(rival, {*this, [this](int no) { OpenConfirmWindow(no); }});
}

void TrainingRivalSelectController::OnRefresh() { StartTask(Refresh()); }

Task<> TrainingRivalSelectController::Refresh() {
  if (co_await PostWithRetry(MissionRivalList(StageId(), party, true))) ShowRivals();
}

void TrainingRivalSelectController::OpenConfirmWindow(int rival_num) {
  Instantiate<TrainingStartConfirmWindow>(object.Parent()).Init(party, rival_num, items);
}

void TrainingRivalSelectController::OnBackButton() { CloseAndDestroy(*z8Window, object); }

void TrainingRivalSelectController::Describe(Description& d) {
  using T = TrainingRivalSelectController;
  d.Members<&T::z8Window, &T::own, &T::list, &T::OnRefresh, &T::OnBackButton>();
}

// ---- the start

void TrainingStartConfirmWindow::Init(int partyNo, int rival_num, const ItemSelectSetData::ItemIds& useItems) {
  party = partyNo;
  rivalNum = rival_num;
  items = useItems;
  ShowOwn(*own, party);
  ShowRival(*rival, Battles().GetSingleRival(rivalNum));
  mpMeter->Init(Battles().GetUseMpConst(StageId()));
  z8Window->Open();
}

void TrainingStartConfirmWindow::OnOKButton() {
  if (mpMeter->CheckStart()) StartTask(Start());
}

Task<> TrainingStartConfirmWindow::Start() {
  if (co_await PostWithRetry(MissionTrainingStart(StageId(), rivalNum, party, items)))
    SceneManager::Instance()->LoadScene("Mission");
}

void TrainingStartConfirmWindow::OnCancel() { CloseAndDestroy(*z8Window, object); }

void TrainingStartConfirmWindow::Describe(Description& d) {
  using T = TrainingStartConfirmWindow;
  d.Members<&T::z8Window, &T::own, &T::rival, &T::mpMeter, &T::OnOKButton, &T::OnCancel>();
}

// ---- a rival's party

namespace party {

void MiniRivalPartyWin::Init(int rival_num) {
  const auto& rival = Battles().GetSingleRival(rival_num);
  userName->SetText(rival.username);
  totalText->SetText(std::to_string(Battles().GetRivalPartyAllParam(rival_num)));
  std::vector<int> sums(Awakened::parameterCount);
  for (size_t i = 0; i < members.size(); ++i) {
    const MyMiniInfo member = i < rival.mission_characters.size() ? rival.mission_characters[i] : MyMiniInfo();
    members[i]->RivalInit(member);
    if (member.row_id != Awakened::noRow) Awakened::Raise(sums, member.commu_bonus);
  }
  for (size_t i = 0; i < paramsText.size(); ++i) paramsText[i]->SetText(std::to_string(sums[i]));
  z8Window->Open();
}

void MiniRivalPartyWin::Close() { CloseAndDestroy(*z8Window, object); }

void MiniRivalPartyWin::Describe(Description& d) {
  using T = MiniRivalPartyWin;
  d.Members<&T::z8Window, &T::userName, &T::totalText, &T::members, &T::paramsText, &T::Close>();
}

}  // namespace party
