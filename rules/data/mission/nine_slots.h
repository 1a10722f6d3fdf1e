// NineSlots: a party of the training ground, three characters each for sky, land and sea.
#pragma once

#include <array>

#include "data/mission/character_rules.h"

class Json;

namespace Awakened {

constexpr int slotsPerPosition = 3;

// The index of sky, land or marine.
constexpr size_t IndexOf(MissionCharaPosition position) { return size_t(position) - 1; }

struct NineSlots {
  // For selectPos: no certain slot. The character takes the position's first empty slot, or leaves the position.
  static constexpr int bulk = -1;

  std::array<std::array<int, slotsPerPosition>, 3> rows{
      {{noRow, noRow, noRow}, {noRow, noRow, noRow}, {noRow, noRow, noRow}}};

  // Reads and writes the form that replies and files have: lists of row ids named "sky", "land" and "marine". A short
  // list leaves slots empty; more than three members are an error.
  static NineSlots Read(const Json& party);
  Json Write() const;
  void WriteTo(Json& party) const;

  const std::array<int, slotsPerPosition>& At(MissionCharaPosition position) const {
    return rows.at(IndexOf(position));
  }
  // Puts the character there; it leaves the slot that it had.
  void UpdateRowId(MissionCharaPosition position, int selectPos, int rowId);
  // Whether the character is in the party already, but in another slot; with bulk, at another position.
  bool CheckDiffPos(MissionCharaPosition position, int selectPos, int rowId) const;
  bool Holds(MissionCharaPosition position, int rowId) const;
  bool Holds(int rowId) const;
  bool CheckNullCardInMissionPos(MissionCharaPosition position) const { return Holds(position, noRow); }
  std::vector<int> Members() const { return MembersFrom(MissionCharaPosition::sky); }
  // The row ids of all members, those of this position first.
  std::vector<int> MembersFrom(MissionCharaPosition first) const;
  // isGone: whether the character with this row id must leave the party.
  void EmptyWhere(const std::function<bool(int)>& isGone);

  bool operator==(const NineSlots&) const = default;
};

}  // namespace Awakened
