/*
 * Loads the card filter of a view: SetView notes the view, then LoadShibori reads the file that
 * GetPath names and fills the store's record, not the object it is called on.
 */
#include "data/filters/library_shibori_info.h"

#include "data/data_manager.h"

namespace Manager {

void LibraryShiboriInfo::ShiboriKomiReset() {
  *this = {.jun_direction = jun_direction, .type_sort = type_sort, .actual_view = actual_view};
}

void LibraryShiboriInfo::SetDefaultValue() {
  type_sort = SortType::zukan_num;
  jun_direction = true;
}

void LibraryShiboriInfo::SetView(LibraryViewMode view) {
  actual_view = view;
  LoadShibori();
}

constexpr std::string_view files[] = {"lib_home", "lib_kisekae", "lib_phonograph", "lib_specialVoice", "t"};

std::string LibraryShiboriInfo::GetPath(LibraryViewMode view) { return FilterFile::PathOf(files, view); }

void LibraryShiboriInfo::LoadShibori() const {
  if (const auto stored = FilterFile::Load<LibraryShiboriInfo>(GetPath(actual_view)))
    return SetCacheShiboriInfo(*stored);
  // Without a usable file the filters and the sorting are both reset, so nothing of the previous
  // view's choices stays.
  LibraryShiboriInfo& cache = *Store().library_shibori_info;
  cache.ShiboriKomiReset();
  cache.SetDefaultValue();
}

void LibraryShiboriInfo::SetCacheShiboriInfo(const LibraryShiboriInfo& info) {
  FilterFile::CopyStored(info, *Store().library_shibori_info);
}

}  // namespace Manager
