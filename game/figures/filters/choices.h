// How taps change a filter. Each type is a view of some fields of a filter record, which must outlive it.
#pragma once

#include "core/ordered_map.h"
#include "data/filters/flags.h"
#include "util/ids.h"

namespace Filter {

// Any of a few choices. None and all of them both become "all".
struct FlagGroup {
  bool& all;
  Flags& flags;

  void ChooseAll() const;
  void Toggle(int index) const;
};

// At most one of two.
void ToggleExclusive(Flags& pair, int index);

// Whole countries and single characters; indices are their ids less one. A country stands for all its characters.
struct CountryChoice {
  bool& all;
  Flags& countries;
  Flags& characters;
  bool offersOthers = false;  // the characters beside the main cast are a sixth group

  void TapKuniSubete() const;
  void TapKuni(int country) const;
  void TapKyara(int character) const;
  void ResetKyara() const;

 private:
  void Normalise() const;
};
bool HasMetOtherCharacters();  // the player has, or has had, a training card of one

// Whole types of characteristics and single ones; a type's index is its value less one.
struct CharacteristicChoice {
  bool& all;
  Flags& types;
  OrderedMap<Manager::CharacteristicId, bool>& chosen;
  bool offersUnsearchable = false;  // also those that no training card gives

  void TapTokuseiSubete() const;
  void TapTokuseiType(int type) const;
  void TapTokusei(int type, Manager::CharacteristicId id) const;
  std::vector<Manager::CharacteristicId> Offered(int type) const;  // in the order in which they are shown
  bool HasSomeOf(int type) const;

 private:
  void ClearType(int type) const;
  void Normalise() const;
};

}  // namespace Filter
