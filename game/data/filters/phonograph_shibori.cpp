/*
 * Narrows lists of phonograph ids by favorite, ownership and year. LoadView fills the choices from
 * the file or resets them, then works out shibori_check; it has to be called on the store's
 * record, because stored choices go there while the reset and the check act on the object itself.
 */
#include "data/filters/phonograph_shibori.h"

#include "data/data_manager.h"
#include "data/voices/phonograph.h"

namespace Manager {

using Ids = PhonographShibori::Ids;

static bool IsOn(const FilterFile::Flags& pair) { return pair[0] || pair[1]; }
// With neither flag set everything passes, and so it does with both. With only the second set,
// just the ids without the property pass.
static bool Matches(const FilterFile::Flags& pair, bool is) { return !IsOn(pair) || pair[is ? 0 : 1]; }

// The result is kept in a field, so it has to be worked out again after the choices change.
void PhonographShibori::SetShiboriCheck() { shibori_check = IsOn(get) || IsOn(favorite) || !year_subete; }

void PhonographShibori::Reset() {
  get = favorite = Flags(2);
  for (auto& [year, isChosen] : year_shibori) isChosen = false;
  year_subete = true;
}

Ids PhonographShibori::FavoriteShibori(Ids infoList, const Favorites& favoriteDic) const {
  std::erase_if(infoList, [&](PhonographId id) { return !Matches(favorite, favoriteDic.Get(id)); });
  return infoList;
}

Ids PhonographShibori::GetShibori(Ids infoList) const {
  const PhonographVoiceInfo& owned = *Store().phonographVoiceInfo;
  std::erase_if(infoList, [&](PhonographId id) { return !Matches(get, owned.IsVoice(id)); });
  return infoList;
}

Ids PhonographShibori::YearShibori(Ids infoList) const {
  if (year_subete) return infoList;
  const PhonographVoiceTable& voices = *Store().phonographVoiceTable;
  std::erase_if(infoList, [&](PhonographId id) { return !year_shibori.Get(voices.GetInfo(id).release_year); });
  return infoList;
}

// Each step only removes ids, so the rest keep their order.
Ids PhonographShibori::Shibori(Ids infoList, const Favorites& favoriteDic) const {
  return YearShibori(GetShibori(FavoriteShibori(std::move(infoList), favoriteDic)));
}

// ---- the file

static std::string Path() { return FilterFile::PathOf("phonograph_path"); }

void PhonographShibori::LoadView() {
  LoadShibori();
  SetShiboriCheck();
}

void PhonographShibori::LoadShibori() {
  if (const auto stored = FilterFile::Load<PhonographShibori>(Path())) return SetCacheShiboriInfo(*stored);
  Reset();
}

void PhonographShibori::SeveShibori(const PhonographShibori& info) { FilterFile::Save(Path(), info); }

void PhonographShibori::SetCacheShiboriInfo(const PhonographShibori& info) {
  FilterFile::CopyStored(info, *Store().phonographShibori);
}

}  // namespace Manager
