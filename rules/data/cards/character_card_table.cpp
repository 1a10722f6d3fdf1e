/*
 * Turns the sheet of training cards into records keyed by card id and answers lookups on them. The
 * constructor fills the map; the lookups then pass over cards whose start time hasn't come, so
 * answers can change while the map stays the same. Starting parameters are interpolated from a
 * record's own columns.
 */
#include "data/cards/character_card_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/conversions.h"

namespace Manager {

static const SheetOf<&MasterTables::character_card_table> characterCardSheet(7);

// A rarity outside n to ssr is read as n, so a loaded record stays within the known range.
static Rarity KnownRarity(Rarity rarity) { return rarity >= Rarity::n && rarity <= Rarity::ssr ? rarity : Rarity::n; }

static std::vector<int> Between(const std::vector<int>& first, const std::vector<int>& last, int level, int top) {
  const float share = Util::ShareOf(level - 1, top - 1);
  std::vector<int> values;
  // Stops at the shorter list. The cast drops the fraction: halfway from 10 to 21 is 15.5, which
  // gives 15.
  for (size_t i = 0; i < std::min(first.size(), last.size()); ++i)
    values.push_back(int(float(first[i]) + share * float(last[i] - first[i])));
  return values;
}

// The scale ends at the cap after all limit breaks, not at the card's present one: with max_level
// 40 and release 4, the limit values belong to level 60.
std::vector<int> CharacterCardTable::Info::LeastStartParams(int level) const {
  return Between(first_iku_MIN, limit_iku_MIN, level, LevelCap(release));
}

std::vector<int> CharacterCardTable::Info::MostStartParams(int level) const {
  return Between(first_iku_MAX, limit_iku_MAX, level, LevelCap(release));
}

CharacterCardTable::CharacterCardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .name = row[2],
             .chara_id = row[3],
             .rarity = KnownRarity(row[4]),
             .kuni = row[5],
             .skill_id = row[6],
             .effective_skill = row[7],
             .max_level = row[8],
             .release = row[9],
             .first_iku_MIN = row[10],
             .first_iku_MAX = row[11],
             .limit_iku_MIN = row[12],
             .limit_iku_MAX = row[13],
             .bonus_rate = row[14],
             .commu_level_prob = row[15],
             .base_sugar = row[16],
             .model_name = row[17],
             .attribute = row[18],
             .ban_scenario_card_flag = row[19].IfPresent(),
             .adult_flag = row[20].IfPresent(),
             .start_time = row[21].Optional(),
             .position_y = row[22].Optional(),
             .cardVisualType = row[23].Optional(),
             .home_position_size = row[24].Or(100),
             .home_position_x = row[25].Optional(),
             .home_position_y = row[26].Optional(),
             .serif_position = row[27].Optional(),
             .cardType = row[28].Or(CardGachaType::None)});
}

const CharacterCardTable::Info& CharacterCardTable::GetInfo(CardId id) const { return GetStarted(dict, id); }

std::vector<CardId> CharacterCardTable::GetInfoList() const { return StartedIds(dict); }

// Built on GetInfoList, so a card that hasn't started doesn't count, however high its id. Without
// started cards it is 0.
int CharacterCardTable::GetBiggestCardId() const {
  int biggest = 0;
  for (const CardId id : GetInfoList()) biggest = std::max(biggest, int(id));
  return biggest;
}

std::vector<CharacterCardTable::Info> CharacterCardTable::GetCardDatabyCharaId(CharaId id) const {
  return StartedRows(dict, [id](const Info& card) { return card.chara_id == id; });
}

}  // namespace Manager
