/*
 * Opens the list, farewell, growth and party views for awakened characters below a parent that the
 * caller gives. Each entry point first takes the model from InitPartyKakuseiScreenData and
 * prepares it for its task, then creates the view and opens it. The party view also borrows the
 * shared draft: the caller's party goes in, and the stored one returns when the view closes.
 */
#include "former/cards/mission_kyara_view_window.h"

#include "cards/awakened/characters.h"
#include "cards/awakened/editor/select_mini_chara_view.h"
#include "cards/awakened/farewell/mini_chara_leave_view.h"
#include "cards/awakened/growth/mini_chara_growth_view.h"
#include "cards/awakened/list/mini_chara_list_view.h"
#include "cards/training/model/party_screen_manager.h"

namespace party::MissionKyaraViewWindow {

using namespace Awakened;

template <class View>
static void Show(Object& parent, Callback<> callback, auto... arguments) {
  auto& view = Instantiate<View>(&parent);
  view.Init(std::move(callback));
  view.Open(arguments...);
}

static bool CheckEndOfGrowth(const MyMiniInfo& character) {
  // True only if each bonus has reached its limit, both skill levels are at the maximum and no
  // unlock is missing. The lower level decides: 10 and 9 with a maximum of 10 is not the end.
  return std::ranges::equal(character.commu_bonus, character.commu_limit, std::greater_equal()) &&
         std::min(character.forging_leader_skill_lv, character.forging_member_skill_lv) >= character.skill_lv_max &&
         std::ranges::none_of(PartyMiniCharaDataManager::PlanFor(character).Unlocks(), &GrowthPlan::Unlock::Missing);
}

void InitIchiran(Object& parent, Callback<> callback) {
  PartyScreenManager::InitPartyKakuseiScreenData().InitMiniCharaList();
  Show<MiniCharaListView>(parent, std::move(callback));
}

void InitWakare(Object& parent, int show_row_id, Callback<> callback) {
  PartyMiniCharaDataManager& model = PartyScreenManager::InitPartyKakuseiScreenData();
  model.InitLeave();
  model.bulk.limit = 10;
  Show<MiniCharaLeaveView>(parent, std::move(callback), show_row_id);
}

void InitKyoka(Object& parent, Callback<> callback) {
  PartyMiniCharaDataManager& model = PartyScreenManager::InitPartyKakuseiScreenData();
  model.InitGrowth();
  model.rules.isLowered = model.rules.isMasked = CheckEndOfGrowth;
  Show<MiniCharaGrowthView>(parent, std::move(callback), noRow);
}

// The trio is placed first, so the others can't take its slots. Each of them gets the first free
// slot from the start of its position on, and is left out if there is none.
static Slots PartyOf(Trio trio, MissionCharaPosition pos, const std::vector<Member>& others) {
  Slots party = emptyParty;
  for (int slot = 0; slot < slotCount; ++slot)
    if (GetMissionCharaPosition(slot) == pos) party[slot] = trio[SelectPosOf(slot)];
  for (const auto& [row, position] : others) {
    const auto free = std::find(party.begin() + GetMissionCharaPositionNum(position), party.end(), noRow);
    if (free != party.end()) *free = row;
  }
  return party;
}

void IkkatsuViewOpen(Object& parent, Callback<Trio, std::vector<int>> callback, Trio actual_3_kyara,
                     const std::vector<Member>& others, MissionCharaPosition pos, int select_pos_index) {
  PartyScreenManager::InitPartyKakuseiScreenData().InitPartyEdit();
  MiniData()->context.screen = Manager::ForgingPartyViewMode::Yakusai;
  MiniPartyDraft& draft = MiniData()->draft;
  draft.SetActualPartyTab(draft.LoadTabNum());
  const Slots stored = std::exchange(draft.Rows(), PartyOf(actual_3_kyara, pos, others));
  // Captures copies, since it runs after this function has returned.
  const auto handBack = [=, model = MiniData()] {
    // The view saves its draft when it closes, so the draft gets the stored party back.
    const Slots edited = std::exchange(model->draft.Rows(), stored);
    std::vector<int> removed;
    // Compares by old position: a member that was moved into `pos` is missing from its former
    // place, so it counts as removed and also appears in the trio.
    for (const auto& [row, position] : others)
      if (!std::ranges::count(RowsOf(edited, position), row)) removed.push_back(row);
    callback(RowsOf(edited, pos), removed);
  };
  auto& view = Instantiate<SelectMiniCharaView>(&parent);
  view.Init(select_pos_index, pos, {view, handBack});
  view.Open();
}

}  // namespace party::MissionKyaraViewWindow
