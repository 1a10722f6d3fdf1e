/*
 * Resets, loads and deletes the choices of the card list, which has one file per view. LoadShibori
 * picks the file by this object's actual_view but puts the result into the store's record, so
 * SetView belongs on that record. Without a usable file, the record gets reset filters and the
 * view's usual sorting.
 */
#include "data/filters/shibori_info.h"

#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"

namespace Manager {

// ---- the choices

void ShiboriInfo::ShiboriKomiReset() {
  // Fields not named here return to their defaults. The map of characteristics has none, so it is
  // filled again from the table.
  ShiboriInfo fresh{
      .jun_direction = jun_direction, .type_sort = type_sort, .bonus_sort = bonus_sort, .actual_view = actual_view};
  const CharacteristicTable& table = *Store().characteristic_table;
  for (const CharacteristicId id : table.GetAllId())
    if (table.GetInfo(id).search_flag != 1) fresh.tokusei_shibori.Add(id, false);
  *this = std::move(fresh);
}

void ShiboriInfo::SetDefaultValue(KyaraViewMode view) {
  using enum KyaraViewMode;
  const bool byRarity = view == wakare || view == kyoka || view == kyoka_select;
  // This gives wakare and kyoka rarity ascending, kyoka_select rarity descending, and the other
  // views the latest first.
  type_sort = byRarity ? SortType::rearity : SortType::get_time;
  jun_direction = view != wakare && view != kyoka;
  bonus_sort = SortBonus::none;
}

void ShiboriInfo::SetView(KyaraViewMode view) {
  actual_view = view;
  LoadShibori();
}

// ---- the files

constexpr std::string_view cardFiles[] = {"t",         "ik_party",      "ik_ichiran",        "ik_wakare",
                                          "ik_kyouka", "ik_kyo_select", "ik_party_scenario", "t"};

std::string ShiboriInfo::GetPath(KyaraViewMode view) { return FilterFile::PathOf(cardFiles, view); }

void ShiboriInfo::LoadShibori() const {
  constexpr size_t invalidSkillValue = 8;  // a choice that the list doesn't offer any more
  const auto stored = FilterFile::Load<ShiboriInfo>(GetPath(actual_view));
  // The size is checked first, because a stored list may be too short to have this flag.
  const bool isInvalid =
      stored && stored->skill_shibori.size() > invalidSkillValue && stored->skill_shibori[invalidSkillValue];
  // This deletes the files of the other views as well.
  if (isInvalid) DeleteShiboriInfo();
  if (stored && !isInvalid) return SetCacheShiboriInfo(*stored);
  ShiboriInfo& cache = *Store().shibori_info;
  cache.ShiboriKomiReset();
  cache.SetDefaultValue(actual_view);
}

void ShiboriInfo::SetCacheShiboriInfo(const ShiboriInfo& info) { FilterFile::CopyStored(info, *Store().shibori_info); }

void ShiboriInfo::DeleteShiboriInfo() {
  // Skips the first and last names, which belong to no real view.
  FilterFile::Delete(FilterFile::Names(cardFiles).subspan(1, 6));
  Store().shibori_info->ShiboriKomiReset();
}

}  // namespace Manager
