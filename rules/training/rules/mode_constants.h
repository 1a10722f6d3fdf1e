// ModeConstants: the constants of one training mode. Each mode has an enumeration that names their positions in the
// table, at least those of the first in each group and of the last; the build compares it with content/plans/modes/.
// Chances are in per cent, and weights belong to a draw among several results. Most modes have consumeTurn (1: the
// mode's command ends the turn) and consumeStamina (what the command costs):
//
//   enum Constant { consumeTurn, consumeStamina, necessaryPoint };
//   const ModeConstants constant{SpecialCommandId::Dreaming};
//   ... AddStamina(-constant[consumeStamina]) ...
#pragma once

#include "data/training/constant_tables.h"

namespace Ikusei {

class ModeConstants {
 public:
  using Table = Manager::IkuseiData::SpecialCommandConstant;
  using Mode = Manager::IkuseiData::SpecialCommandId;

  explicit ModeConstants(Mode mode);  // defined in game/: takes the table in the store
  ModeConstants(const Table& table, Mode mode) : table(&table), mode(mode) {}

  int operator[](int place) const { return int(Float(place)); }  // rounds towards zero
  float Float(int place) const { return table->GetValue(mode, place); }

 private:
  const Table* table;
  Mode mode;
};

}  // namespace Ikusei
