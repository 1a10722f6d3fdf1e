// How taps change a filter. Each type is a view of some fields of a filter record, which must outlive it.
#pragma once

#include "core/ordered_map.h"
#include "data/filters/flags.h"
#include "util/ids.h"

namespace Filter {

// Any number of a few choices. Choosing none or all of them is the same as "all".
struct FlagGroup {
  bool& all;
  Flags& flags;

  void ChooseAll() const;
  void Toggle(int index) const;
};

// Toggles one of a pair, of which at most one can be chosen.
void ToggleExclusive(Flags& pair, int index);

// Whole countries and single characters; indices are their ids less one. A country stands for all its characters.
struct CountryChoice {
  bool& all;
  Flags& countries;
  Flags& characters;
  bool offersOthers = false;  // also offers a sixth group: the characters beside the main cast

  void TapKuniSubete() const;  // chooses "all"
  void TapKuni(int country) const;
  void TapKyara(int character) const;
  void ResetKyara() const;  // drops the single characters, but not the countries

 private:
  void Normalise() const;  // chooses "all" if no country or character is chosen, or all countries are
};
// Whether the player has, or has had, a training card of a character beside the main cast.
bool HasMetOtherCharacters();

// Whole types of characteristics and single ones; a type's index is its value less one.
struct CharacteristicChoice {
  bool& all;
  Flags& types;
  OrderedMap<Manager::CharacteristicId, bool>& chosen;
  bool offersUnsearchable = false;  // also offers the characteristics that no training card gives

  void TapTokuseiSubete() const;  // chooses "all"
  void TapTokuseiType(int type) const;
  void TapTokusei(int type, Manager::CharacteristicId id) const;
  std::vector<Manager::CharacteristicId> Offered(int type) const;  // in the order in which they are shown
  bool HasSomeOf(int type) const;  // whether single characteristics of this type are chosen

 private:
  void ClearType(int type) const;
  void Normalise() const;  // chooses "all" if nothing is chosen, or all types are
};

}  // namespace Filter
