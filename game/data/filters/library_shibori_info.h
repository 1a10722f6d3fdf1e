// LibraryShiboriInfo: how the player filters and sorts cards where they choose a character. See also shibori_info.h.
#pragma once

#include "data/filters/shibori_info.h"

namespace Manager {

enum class LibraryViewMode : int32_t { home, kisekae, phonograph, specialVoice };

struct LibraryShiboriInfo {
  using Flags = FilterFile::Flags;

  bool jun_direction = true;  // true: type_sort sorts in descending order
  SortType type_sort = SortType::none;
  bool rarity_subete = true;
  Flags rarity_shibori = Flags(4);
  bool kuni_subete = true;
  Flags kuni_shibori = Flags(6);  // the last one stands for characters beside the main cast
  Flags chara_shibori = Flags(22);

  // What the file holds, in this order.
  static constexpr auto places =
      std::tuple(&LibraryShiboriInfo::jun_direction, &LibraryShiboriInfo::type_sort, &LibraryShiboriInfo::rarity_subete,
                 &LibraryShiboriInfo::rarity_shibori, &LibraryShiboriInfo::kuni_subete,
                 &LibraryShiboriInfo::kuni_shibori, &LibraryShiboriInfo::chara_shibori);

  LibraryViewMode actual_view{};

  void ShiboriKomiReset();
  void SetDefaultValue();              // resets the sorting, which is the same in every view
  void SetView(LibraryViewMode view);  // call it on the store's record: loads the choices of that view

  bool shibori_check() const;  // whether any filter is set
  std::vector<std::shared_ptr<MyCardInfo>> SortInfo(
      std::vector<std::shared_ptr<MyCardInfo>> cards) const;  // filters and sorts

  // ---- the files. What is loaded goes into the store's record
  static std::string GetPath(LibraryViewMode view);
  void SaveShibori(const LibraryShiboriInfo& info) const { FilterFile::Save(GetPath(actual_view), info); }
  void LoadShibori() const;
  static void SetCacheShiboriInfo(const LibraryShiboriInfo& info);  // copies these choices into the store's record
};

}  // namespace Manager
