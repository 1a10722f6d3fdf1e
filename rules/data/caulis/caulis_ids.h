// Ids and enumerations of the Caulis event: the tower with its ordeal rooms, and the beast that lives there.
#pragma once

namespace Manager {

enum class BeastId : int32_t {};
enum class DungeonId : int32_t {};  // an ordeal room; 0 before the first choice
enum class MapId : int32_t {};

enum class CaulisRoomType : int32_t {
  none,
  start,
  little_break,
  battle,
  heal,
  resurrection,
  beast_contact,
  tresure,  // or a trap
  skill,    // which one is drawn when the run builds its map: one of skill_1 to skill_4
  beast_skill,
  skill_1 = 700001,
  skill_2,
  skill_3,
  skill_4,
  sympathy_recovery = 80001,
  sympathy_tresure,
};

enum class CaulisSkillType : int32_t { Attack = 1, Defence, Evasion, Accuracy };
enum class CaulisBeastBlessingType : int32_t { None, JewelIncrease, ResonanceIncrease, CaulisKeyReturn };
enum class ContinuousBattlePartyPos : int32_t { None = -1, Leader, Member1, Member2 };

}  // namespace Manager

namespace CaulisEvent {
// How the beast has helped during a run.
enum class CaulisResonanceEffectType : int32_t { None, SurpriseAttack, PickUpTreasure, RoomRecovery };
}  // namespace CaulisEvent
