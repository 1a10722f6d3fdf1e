#include "cards/awakened/list/party_mini_chara_data_manager.h"

#include "cards/awakened/characters.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/explore_rules.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/mission/awakening_tables.h"

namespace party {

using namespace Awakened;
using namespace Manager;

PartyMiniCharaDataManager& PartyScreenManager::InitPartyKakuseiScreenData() {
  auto& model = Instance().miniCharaData = std::make_shared<PartyMiniCharaDataManager>();
  model->context.powerRank = [](const MyMiniInfo& character) { return int(PowerRankOf(character)); };
  return *model;
}

const std::shared_ptr<PartyMiniCharaDataManager>& MiniData() {
  if (!PartyScreenManager::Instance().miniCharaData) PartyScreenManager::InitPartyKakuseiScreenData();
  return PartyScreenManager::Instance().miniCharaData;
}

MissionShibori& MiniFilter() { return *Store().mission_shibori_info; }

// ---- the bulk selection

bool MiniBulkSelection::IsFull() const { return std::ssize(rows) >= limit; }

int MiniBulkSelection::NumberOf(int rowId) const {
  const auto found = std::ranges::find(rows, rowId);
  return found == rows.end() ? 0 : int(found - rows.begin()) + 1;
}

void MiniBulkSelection::Toggle(int rowId) {
  if (!std::erase(rows, rowId) && !IsFull()) rows.push_back(rowId);
}

// ---- the views

bool MiniListRules::IsInAnyParty(const MyMiniInfo& character) {
  const Engagements held = EngagementsOf(character.row_id);
  return held.IsInOwnParty() || held.stageParty;
}

bool MiniListRules::IsInAnyEventParty(const MyMiniInfo& character) {
  return EngagementsOf(character.row_id).eventParty;
}

void PartyMiniCharaDataManager::SetViewMode(MissionViewMode mode) { MiniFilter().LoadView(_viewMode = mode); }

void PartyMiniCharaDataManager::CommonInit(MissionViewMode mode, MiniListRules viewRules) {
  SetViewMode(mode);
  rules = std::move(viewRules);
  context.screen = ForgingPartyViewMode::Party;
}

void PartyMiniCharaDataManager::InitMiniCharaList() { CommonInit(MissionViewMode::ichiran, {}); }

void PartyMiniCharaDataManager::InitLeave() {
  CommonInit(MissionViewMode::wakare, {.isMasked = [this](const MyMiniInfo& one) {
               return GetContentClickInfo(one.row_id) || (bulk.IsFull() && !bulk.NumberOf(one.row_id));
             }});
}

void PartyMiniCharaDataManager::InitGrowth() {
  CommonInit(MissionViewMode::kyoka_select, {.isLowered = CheckEndOfGrowth, .isMasked = [](const MyMiniInfo& one) {
                                               return CheckEndOfGrowth(one) || EngagementsOf(one.row_id).dungeon;
                                             }});
}

void PartyMiniCharaDataManager::InitPartyEdit() {
  SetViewMode(MissionViewMode::ikkatsu_select);
  draft.CopyDummyPartyInfo();
  countsEventBonus = GetIsShowTokkou();
  rules.isInEventParty = MiniListRules::Never;
}

void PartyMiniCharaDataManager::InitPartyCharaSelect(MissionCharaPosition position, const NineSlots& members,
                                                     int selectPos) {
  rules.isLowered = rules.isMasked = [position](const MyMiniInfo& one) { return !MayTake(one, position); };
  // Another member has to leave first.
  if (selectPos == NineSlots::bulk && !members.CheckNullCardInMissionPos(position))
    rules.isMasked = [=](const MyMiniInfo& one) { return !members.Holds(position, one.row_id); };
  if (_viewMode == MissionViewMode::ikkatsu_select)
    rules.isInParty = [this](const MyMiniInfo& one) { return draft.Holds(one.row_id); };
  rules.head = members.MembersFrom(position);
  std::erase_if(rules.head, [this](int row) { return rules.isLowered(*Owned(row)); });
  if (selectPos != NineSlots::bulk || !IsOfTrainingGround(context.screen)) rules.head.insert(rules.head.begin(), noRow);
  if (MiniFilter().display_type == IconDisplayType::None) SetDefaultIconDisplayType();
}

// Members come first. A character can't join while another form of the same character stays in the party.
static MiniListRules EventPartyRules(const std::vector<int>& members, int selectPos) {
  MiniListRules rules{.head = {noRow}, .isInParty = MiniListRules::Never};
  rules.isInEventParty = [members](const MyMiniInfo& one) { return std::ranges::count(members, one.row_id) > 0; };
  for (const MyMini::Card& one : AllOwned())
    if (rules.isInEventParty(*one)) rules.head.push_back(one->row_id);

  std::vector<int> staying = members;
  if (size_t(selectPos) < staying.size()) staying.erase(staying.begin() + selectPos);
  rules.isMasked = [staying](const MyMiniInfo& one) {
    return std::ranges::any_of(
        staying, [&](int row) { return row != one.row_id && FormOf(*Owned(row)).chara_id == FormOf(one).chara_id; });
  };
  return rules;
}

void PartyMiniCharaDataManager::InitContinuousBattle(const std::vector<int>& members, int selectPos) {
  CommonInit(MissionViewMode::CaulisEvent, EventPartyRules(members, selectPos));
  if (MiniFilter().display_type == IconDisplayType::None) SetDefaultIconDisplayType();
}

static bool ExploresAnotherSlot(int rowId, int slotId) {
  return std::ranges::any_of(Store().EventCaulisEventInfo->caulis_explore_party, [&](const auto& party) {
    return party.slot_id != slotId && std::ranges::count(party.party_chars, rowId);
  });
}

void PartyMiniCharaDataManager::InitExploreParty(const std::vector<int>& members, int selectPos, CharaId eventCharacter,
                                                 int slotId) {
  CommonInit(MissionViewMode::CaulisEventTowerExplore, EventPartyRules(members, selectPos));
  countsEventBonus = false;
  rules.isLowered = [isAlone = members.size() == 1, eventCharacter](const MyMiniInfo& one) {
    return !MayExplore(FormOf(one), isAlone, eventCharacter);
  };
  rules.reason = [is = rules, slotId](const MyMiniInfo& one) -> std::string_view {
    if (is.isMasked(one) && !is.isLowered(one)) return "同キャラ\n編成中";
    if (is.isInEventParty(one)) return "";
    if (ExploresAnotherSlot(one.row_id, slotId)) return "他パーティ\n編成中";
    return is.isLowered(one) ? "条件\n未達成" : "";
  };
  rules.isMasked = [reason = rules.reason](const MyMiniInfo& one) { return !reason(one).empty(); };
}

// ---- the list

void PartyMiniCharaDataManager::CalculateShiborikomiAndSort() {
  MyMini::Cards sortable, notAchieved, lowered;
  for (const MyMini::Card& one : AllOwned()) {
    if (std::ranges::count(rules.head, one->row_id)) continue;
    (rules.isLowered(*one) ? lowered : rules.isNotAchieved(*one) ? notAchieved : sortable).push_back(one);
  }
  showCardRowIdList = rules.head;
  for (const MyMini::Cards& part : {MiniFilter().SortInfo(std::move(sortable), context), notAchieved, lowered})
    for (const MyMini::Card& one : part) showCardRowIdList.push_back(one->row_id);
}

bool PartyMiniCharaDataManager::IsNotSearchCard() const {
  return std::ranges::all_of(showCardRowIdList, [](int row) { return row == noRow; });
}

// ---- the sort order

void PartyMiniCharaDataManager::SaveShibori() { MiniFilter().SaveShibori(MiniFilter()); }

void PartyMiniCharaDataManager::OnSortButton() {
  MiniFilter().jun_direction = !MiniFilter().jun_direction;
  SaveShibori();
}

void PartyMiniCharaDataManager::SetIconDisplayType(IconDisplayType type) {
  MiniFilter().display_type = type;
  SaveShibori();
}

void PartyMiniCharaDataManager::SetDefaultIconDisplayType() const {
  using Display = IconDisplayType;
  const SortBonus bonus = MiniFilter().bonus_sort;
  const bool byRarity = MiniFilter().type_sort == MissionSortType::rearity;
  if (bonus == SortBonus::all) return SetIconDisplayType(Display::AllVal);
  if (bonus <= SortBonus::pride) return SetIconDisplayType(Display(int(Display::PaVal) + int(bonus)));
  if (IsOfTrainingGround(context.screen))
    return SetIconDisplayType(byRarity ? Display::RarityHensei : Display::TotalPower);
  SetIconDisplayType(byRarity ? Display::Rarity : Display::Rank);
}

std::string_view PartyMiniCharaDataManager::GetSearchButtonText() const {
  constexpr std::string_view bonuses[] = {"パッション", "ハッピー", "リラックス", "クール", "プライド", "", "総合力"};
  constexpr std::string_view types[] = {"レアリティ", "キャラクター", "図鑑No.",    "獲得日時",     "スコア",
                                        "特効",       "HP",           "レアリティ", "キャラクター", "",
                                        "特効",       "HP",           "攻撃力",     "総合パワー",   "パワーランク"};
  const MissionShibori& filter = MiniFilter();
  if (filter.actual_view == MissionViewMode::CaulisEvent && filter.type_sort == MissionSortType::score) return "攻撃力";
  if (size_t(filter.type_sort) < std::size(types)) return types[size_t(filter.type_sort)];
  if (size_t(filter.bonus_sort) < std::size(bonuses)) return bonuses[size_t(filter.bonus_sort)];
  return types[size_t(MissionSortType::get_time)];
}

// ---- single characters

bool PartyMiniCharaDataManager::GetContentClickInfo(int rowId) {
  const MyMini::Card character = Owned(rowId);
  const Engagements held = EngagementsOf(rowId);
  return character->row_id == noRow || character->lock_ || character->favorite || held.IsInOwnParty() ||
         held.eventParty;
}

GrowthPlan PartyMiniCharaDataManager::PlanFor(const MyMiniInfo& info) {
  const DataManager& store = Store();
  return {info,
          {FormOf(info), *store.mission_chara_need_point_table, *store.mission_chara_tokusei_table, *store.item_table,
           *store.item_effect_table, *store.global_info, [&](ItemID id) { return store.my_item->GetitemCount(id); }}};
}

bool PartyMiniCharaDataManager::CheckEndOfGrowth(const MyMiniInfo& info) {
  const bool isAtItsLimits = std::ranges::equal(info.commu_bonus, info.commu_limit, std::greater_equal());
  // The first check saves the plans for most characters of a long list.
  return isAtItsLimits && PlanFor(info).IsFullyGrown();
}

}  // namespace party
