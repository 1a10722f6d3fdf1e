// ShiboriInfo: how the player filters and sorts their training cards. Each view of the list keeps its own choices.
// A field "..._subete" means all of a kind, "..._shibori" holds those that are chosen. Of two flags, as for favourites,
// the first one shows only those with the property, the second one only those without it.
#pragma once

#include "data/filters/filter_file.h"
#include "util/ids.h"

namespace Manager {

struct MyCardInfo;

enum class KyaraViewMode : int32_t { none, party, ichiran, wakare, kyoka, kyoka_select, party_scenario };
enum class SortType : int32_t { rearity, kyara, zukan_num, get_time, level, limit_count, none = 255 };

struct ShiboriInfo {
  using Flags = FilterFile::Flags;

  bool jun_direction = true;  // true: type_sort or bonus_sort sorts in descending order
  SortType type_sort = SortType::none;
  SortBonus bonus_sort = SortBonus::none;  // if set, sorts by this bonus instead of by type_sort
  bool rarity_subete = true;
  Flags rarity_shibori = Flags(4);
  bool kuni_subete = true;
  Flags kuni_shibori = Flags(6);  // the last one stands for characters beside the main cast
  Flags favorite_shibori = Flags(2);
  bool skill_subete = true;
  Flags skill_shibori = Flags(10);
  Flags chara_shibori = Flags(22);
  bool attribute_subete = true;
  Flags attribute_shibori = Flags(5);
  bool tokusei_subete = true;
  OrderedMap<CharacteristicId, bool> tokusei_shibori;
  Flags tokusei_type_subete = Flags(6);
  std::string free_word_shibori;
  Flags tokkou_shibori = Flags(2);

  // What the file holds, in this order.
  static constexpr auto places =
      std::tuple(&ShiboriInfo::jun_direction, &ShiboriInfo::type_sort, &ShiboriInfo::bonus_sort,
                 &ShiboriInfo::rarity_subete, &ShiboriInfo::rarity_shibori, &ShiboriInfo::kuni_subete,
                 &ShiboriInfo::kuni_shibori, &ShiboriInfo::favorite_shibori, &ShiboriInfo::skill_subete,
                 &ShiboriInfo::skill_shibori, &ShiboriInfo::chara_shibori, &ShiboriInfo::attribute_subete,
                 &ShiboriInfo::attribute_shibori, &ShiboriInfo::tokusei_subete, &ShiboriInfo::tokusei_shibori,
                 &ShiboriInfo::tokusei_type_subete, &ShiboriInfo::free_word_shibori, &ShiboriInfo::tokkou_shibori);

  KyaraViewMode actual_view = KyaraViewMode::ichiran;

  void ShiboriKomiReset();                   // resets the filters, but not the sorting
  void SetDefaultValue(KyaraViewMode view);  // resets the sorting to what is usual in this view
  void SetView(KyaraViewMode view);          // call it on the store's record: loads the choices of that view

  bool shibori_check() const;       // whether any filter is set
  bool IsSkillTypeShibori() const;  // whether kinds of skills are chosen
  std::vector<std::shared_ptr<MyCardInfo>> SortInfo(
      std::vector<std::shared_ptr<MyCardInfo>> cards) const;  // filters and sorts

  // ---- the files; what is loaded goes into the store's record
  static std::string GetPath(KyaraViewMode view);
  void SaveShibori(const ShiboriInfo& info) const { FilterFile::Save(GetPath(actual_view), info); }
  void LoadShibori() const;
  static void SetCacheShiboriInfo(const ShiboriInfo& info);  // copies these choices into the store's record
  static void DeleteShiboriInfo();
};

}  // namespace Manager
