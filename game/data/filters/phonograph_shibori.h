// PhonographShibori: how the player filters the phonograph's voices. The store holds the filter in use; the filter
// window edits a copy.
#pragma once

#include "data/filters/filter_file.h"
#include "util/ids.h"

namespace Manager {

struct PhonographShibori {
  using Flags = FilterFile::Flags;
  using Ids = std::vector<PhonographId>;
  using Favorites = OrderedMap<PhonographId, bool>;

  // Pairs of flags: show voices that are obtained (or favourites), and those that aren't. If neither flag is set, all
  // are shown.
  Flags get = Flags(2), favorite = Flags(2);
  OrderedMap<int, bool> year_shibori;  // for each year of release: whether it is chosen
  bool year_subete = false;            // all years

  // What the file holds, in this order.
  static constexpr auto places =
      std::tuple(&PhonographShibori::get, MessagePack::unused, &PhonographShibori::favorite, MessagePack::unused,
                 &PhonographShibori::year_shibori, &PhonographShibori::year_subete);

  bool shibori_check = false;  // whether any filter was set at the last SetShiboriCheck
  void SetShiboriCheck();
  void Reset();
  void SetYearDic(int num) { year_shibori.Add(num, false); }  // adds this year to the choices

  // ---- these return the voices that pass, in the same order
  Ids FavoriteShibori(Ids infoList, const Favorites& favoriteDic) const;
  Ids GetShibori(Ids infoList) const;  // filters by whether the player owns a voice
  Ids YearShibori(Ids infoList) const;
  Ids Shibori(Ids infoList, const Favorites& favoriteDic) const;  // applies all three filters

  // ---- the file
  void LoadView();     // call it on the store's record: loads the file, and updates shibori_check
  void LoadShibori();  // loads the file into the store's record; if that fails, resets this one
  static void SeveShibori(const PhonographShibori& info);
  static void SetCacheShiboriInfo(const PhonographShibori& info);  // copies these choices into the store's record
};

}  // namespace Manager
