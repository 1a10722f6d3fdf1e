/*
 * Builds the list of the current event's dungeons with the player's clear counts, and works out
 * the party's strength, the locks and the keys held. The constructor joins the event's table rows
 * with the player's records and restores the saved selection. After that, the selection is an
 * index that moves around the list as a ring, and the key and lock questions are answered from the
 * list and the store.
 */
#include "former/caulis/dungeons.h"

#include "core/contains.h"
#include "data/caulis/caulis_battle_info.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "data/mission/my_mini.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace CaulisEvent {

using Data = ContinuousBattlePreScreenData;

static const CaulisBattleInfo::UserDungeonData& OfPlayer() { return Store().continuousBattleInfo->userDungeonData; }

bool IsChallenging() { return OfPlayer().Status != CaulisBattleInfo::UserDungeonData::mayStart; }

// ---- a dungeon

bool ContinuousBattleDungeon::IsEnoughChar(std::span<const MissionCharaId> characters) const {
  return key_mission_chara_id <= MissionCharaId::none || Contains(characters, key_mission_chara_id);
}

// ---- the party

ContinuousBattleParty::ContinuousBattleParty(std::vector<int> rows) : rowIds(std::move(rows)) {
  // Missing places are filled and surplus rows cut off, so later code can rely on a fixed number
  // of places.
  rowIds.resize(caulisPartySize, noPartyMember);
  for (const int row : rowIds) {
    if (row == noPartyMember) continue;
    MaxHp += EventCaulisEventInfo::GetBasicHpOfMissionChara(row);
    Power += CalcBasePower(row);
  }
}

bool ContinuousBattleParty::IsCompletePartyMember() const { return !Contains(rowIds, noPartyMember); }

std::vector<MissionCharaId> ContinuousBattleParty::GetMissionCharaIds() const {
  std::vector<MissionCharaId> forms;
  for (const int row : rowIds)
    forms.push_back(row == noPartyMember ? MissionCharaId::none : Store().my_mini->GetCardInfo(row)->card_id);
  return forms;
}

// Score times PlusPower over MinusPower, plus the base, plus the event bonus as a percentage of
// the base, rounded up once at the end. With PlusPower 3, MinusPower 2, score 101, base 50 and
// bonus 20: 151.5 + 50 + 10 = 211.5, so 212. The bonus counts only if the card's event is the
// current one.
int ContinuousBattleParty::CalcBasePower(int rowId) {
  const auto value = [](DungeonGlobalId id) { return Store().dungeonGlobal->GetValue(id); };
  const auto card = Store().my_mini->GetCardInfo(rowId);
  const int base = value(DungeonGlobalId::BasePower);
  const float bonus = card->effective_event_id == Store().event_info->GetEventId() ? card->special_bonus : 0;
  return int(std::ceil(float(value(DungeonGlobalId::PlusPower) * card->score) /
                           float(std::max(1, value(DungeonGlobalId::MinusPower))) +
                       float(base) + bonus / 100 * float(base)));
}

// ---- the choice

Data::ContinuousBattlePreScreenData() : Party(OfPlayer().DungeonParty) {
  const int saved = Util::LoadInt(Util::PPKeys::SelectedDungeonId, 0);
  for (const EventDungeon::Info& row : Store().eventDungeonTable->GetInfoList(Store().event_info->GetEventId())) {
    ContinuousBattleDungeon dungeon{row};
    for (const auto& record : OfPlayer().DungeonClearRecordInfo)
      if (record.DungeonId == int(row.id)) dungeon.clearCount = record.ClearCount;
    // The size before push_back is the index this dungeon is about to get. If no id matches the
    // saved one, the first dungeon stays selected.
    if (int(row.id) == saved) selected = int(dungeons.size());
    dungeons.push_back(std::move(dungeon));
  }
}

const ContinuousBattleDungeon& Data::Neighbour(int offset) const {
  // Adding count keeps the remainder from going negative: with 5 dungeons and the first selected,
  // offset -1 gives (0 - 1 + 5) % 5 = 4. The list must not be empty.
  const int count = int(dungeons.size());
  return dungeons[size_t((selected + offset + count) % count)];
}

void Data::AddSelectDungeonNumber(int num) {
  const int count = int(dungeons.size());
  selected = (selected + num + count) % count;
}

void Data::SaveSelectDungeon() const {
  // The id is stored rather than the index, because the constructor looks the dungeon up by id.
  Util::SaveInt(Util::PPKeys::SelectedDungeonId, int(Dungeon().id));
  Util::Save();
}

const ContinuousBattleDungeon* Data::GetDungeon(int id) const {
  const auto found = std::ranges::find(dungeons, id, [](const auto& dungeon) { return int(dungeon.id); });
  return found == dungeons.end() ? nullptr : &*found;
}

bool Data::IsUnlocked(const ContinuousBattleDungeon& dungeon) const {
  const ContinuousBattleDungeon* key = GetDungeon(dungeon.key_dungeon);
  // An unknown key dungeon counts as cleared 0 times, so a dungeon that demands 0 clears is open
  // without one.
  return (key ? key->clearCount : 0) >= dungeon.key_clear_count;
}

// ---- keys

ItemID Data::PaidKey() { return ItemID(Store().dungeonGlobal->GetValue(DungeonGlobalId::PaidItemId)); }
int Data::GetKeyPaidCount() { return Held(PaidKey()); }
int Data::GetKeyFreeCount() const { return Held(ItemID(Dungeon().challenge_item_id)); }

}  // namespace CaulisEvent
