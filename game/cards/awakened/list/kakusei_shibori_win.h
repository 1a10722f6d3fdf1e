// KakuseiShiboriWin: the window that filters and sorts a list of awakened characters. It edits a copy of the store's
// record, and offers only what suits the kind of screen for which the current model was made.
#pragma once

#include "data/filters/mission_shibori.h"
#include "figures/filters/filter_window.h"

class CharacteristicChooser;
class CountryChooser;

namespace party {

class KakuseiShiboriWin : public FilterWindow {
 public:
  // Opens at the tab filterTab or sortTab. end_callback runs when the new choices are in the store.
  void Init(Callback<> end_callback, int tab_id);
  static void Describe(Description& d);

 private:
  void BindFilters();
  void BindSkills();
  void BindSorts();
  void OfferWhatSuits();
  void OpenSkillWin(bool isDisaster);
  void ResetFilters() override { cache_shibori_info.ShiborikomiReset(); }
  void ResetSort() override { cache_shibori_info.SetDefaultValue(cache_shibori_info.actual_view); }
  void Apply() override;

  Ref<ChipGroup> rarity, position, skill, favorite, tokkou, sortType, sortBonus, caulisSortType, caulisAddStatus;
  Ref<CountryChooser> kuni;
  Ref<CharacteristicChooser> tokusei;
  Ref<Text> totalPowerText;
  Manager::MissionShibori cache_shibori_info;
  Manager::ForgingPartyViewMode screen{};
};

}  // namespace party
