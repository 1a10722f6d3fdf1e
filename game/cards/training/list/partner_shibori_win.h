// PartnerShiboriWin: the window that filters and sorts the list of training cards. It edits a copy of the store's
// record.
#pragma once

#include "data/filters/shibori_info.h"
#include "figures/filters/filter_window.h"

class CharacteristicChooser;
class CountryChooser;

namespace party {

enum class ShiboriType : int32_t { rarithy = 1, skill, favorite, kuni, attribute, tokusei };

class PartnerShiboriWin : public FilterWindow {
 public:
  // Opens at the tab filterTab or sortTab. end_callback runs when the new choices are in the store.
  void Init(Callback<> end_callback, int tab_id);
  // Offers only these filters and sort orders.
  void Offer(const std::vector<ShiboriType>& shibori_Type, const std::vector<Manager::SortType>& sort_type,
             const std::vector<Manager::SortBonus>& sort_bonus_type);
  static void Describe(Description& d);

 private:
  void BindFilters();
  void BindSorts();
  void OpenSkillWin();
  void ResetFilters() override { cache_shibori_info.ShiboriKomiReset(); }
  void ResetSort() override { cache_shibori_info.SetDefaultValue(cache_shibori_info.actual_view); }
  void Apply() override;

  Ref<ChipGroup> rarity, attribute, skill, favorite, tokkou, sortType, sortBonus;
  Ref<CountryChooser> kuni;
  Ref<CharacteristicChooser> tokusei;
  Manager::ShiboriInfo cache_shibori_info;
};

}  // namespace party
