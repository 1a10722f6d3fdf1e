/*
 * Resets, loads and copies the mission filters. LoadShibori chooses between three results:
 * everything from the view's file, only its sorting, or the view's defaults. Each of them goes
 * into the store's record, while the object it is called on only tells the view and so the file.
 */
#include "data/filters/mission_shibori.h"

#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"

namespace Manager {

// ---- the choices

void MissionShibori::ShiborikomiReset() {
  MissionShibori fresh{.jun_direction = jun_direction,
                       .type_sort = type_sort,
                       .bonus_sort = bonus_sort,
                       .display_type = display_type,
                       .sort_add_status = sort_add_status,
                       .actual_view = actual_view};
  // The new record's map starts empty, so each characteristic gets an entry that is not chosen.
  for (const CharacteristicId id : Store().characteristic_table->GetAllId()) fresh.tokusei_shibori.Add(id, false);
  *this = std::move(fresh);
}

// For example, wakare sorts by rarity in ascending order, kyoka_select by rarity in descending
// order.
void MissionShibori::SetDefaultValue(MissionViewMode view) {
  using enum MissionViewMode;
  const bool byRarity = view == wakare || view == kyoka_select;
  type_sort = byRarity              ? MissionSortType::rearity
              : view == CaulisEvent ? MissionSortType::score
                                    : MissionSortType::get_time;
  jun_direction = view != wakare;
  bonus_sort = SortBonus::none;
}

// ---- the files

constexpr std::string_view missionFiles[] = {
    "mt", "mt",           "mi_ichiran",       "mi_wakare", "mi_party", "mi_kyo_select", "mi_caulis", "mi_caulis_tower",
    "mt", "mi_challenge", "mi_forging_limit", "mt"};

std::string MissionShibori::GetPath(MissionViewMode view) { return FilterFile::PathOf(missionFiles, view); }

void MissionShibori::LoadShibori() const {
  MissionShibori& cache = *Store().mission_shibori_info;
  const auto stored = FilterFile::Load<MissionShibori>(GetPath(actual_view));
  // A count of 0 stands for a missing file or one without these flags; the latter is still taken
  // whole, since CopyStored adds the flags. With 4 flags in the record, a file with 6 gives only
  // its sorting.
  const size_t leaderSkills = stored ? stored->leader_skill_hensei_shibori.size() : 0;
  if (stored && (leaderSkills == 0 || leaderSkills == cache.leader_skill_hensei_shibori.size()))
    return SetCacheShiboriInfo(*stored);
  cache.ShiborikomiReset();
  // The file may be from a version with other skills, so only its sorting is used.
  if (stored) return SetCacheShiboriSortInfo(*stored);
  // SetDefaultValue leaves display_type alone, so it is set separately.
  cache.SetDefaultValue(actual_view);
  cache.display_type = IconDisplayType::None;  // None: party editors choose what suits the sorting
}

void MissionShibori::SetCacheShiboriInfo(const MissionShibori& info) {
  FilterFile::CopyStored(info, *Store().mission_shibori_info);
}

void MissionShibori::SetCacheShiboriSortInfo(const MissionShibori& info) {
  MissionShibori& cache = *Store().mission_shibori_info;
  cache.jun_direction = info.jun_direction;
  cache.type_sort = info.type_sort;
  cache.bonus_sort = info.bonus_sort;
  cache.display_type = info.display_type;
  cache.sort_add_status = info.sort_add_status;
}

}  // namespace Manager
