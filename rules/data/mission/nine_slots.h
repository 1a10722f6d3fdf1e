// NineSlots: a party of the training ground, three characters each for sky, land and sea. It needs no store, so the
// server shares it.
#pragma once

#include <array>

#include "data/mission/character_rules.h"

class Json;

namespace Awakened {

constexpr int slotsPerPosition = 3;

constexpr size_t IndexOf(MissionCharaPosition position) { return size_t(position) - 1; }  // of sky, land or marine

struct NineSlots {
  static constexpr int bulk = -1;  // as a select position: taps fill and empty the position's slots in turn

  std::array<std::array<int, slotsPerPosition>, 3> rows{
      {{noRow, noRow, noRow}, {noRow, noRow, noRow}, {noRow, noRow, noRow}}};

  // As replies and files hold it: "sky", "land" and "marine". A missing place is empty, a fourth one an error.
  static NineSlots Read(const Json& party);
  Json Write() const;
  void WriteTo(Json& party) const;

  const std::array<int, slotsPerPosition>& At(MissionCharaPosition position) const {
    return rows.at(IndexOf(position));
  }
  void UpdateRowId(MissionCharaPosition position, int selectPos, int rowId);         // it leaves the place that it had
  bool CheckDiffPos(MissionCharaPosition position, int selectPos, int rowId) const;  // it has such a place
  bool Holds(MissionCharaPosition position, int rowId) const;
  bool Holds(int rowId) const;
  bool CheckNullCardInMissionPos(MissionCharaPosition position) const { return Holds(position, noRow); }
  std::vector<int> Members() const { return MembersFrom(MissionCharaPosition::sky); }
  std::vector<int> MembersFrom(MissionCharaPosition first) const;  // this position first, then the others
  void EmptyWhere(const std::function<bool(int)>& isGone);         // by row

  bool operator==(const NineSlots&) const = default;
};

}  // namespace Awakened
