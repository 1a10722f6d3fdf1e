// Ids and enumerations of the Caulis event. A tower offers the player "ordeal rooms": dungeons in which a party walks
// from room to room to a last battle. A beast that lives there helps those who have won its sympathy. Parties can also
// explore the tower, which only takes time.
#pragma once

namespace Manager {

enum class BeastId : int32_t {};
enum class DungeonId : int32_t {};  // an ordeal room; 0 until the player has chosen one
enum class MapId : int32_t {};

enum class CaulisRoomType : int32_t {
  none,
  start,
  little_break,  // nothing happens here
  battle,
  heal,
  resurrection,
  beast_contact,
  tresure,  // a treasure or a trap
  skill,    // on a new run's map, a random one of skill_1 to skill_4 takes its place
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
// The ways in which the beast helps during a run.
enum class CaulisResonanceEffectType : int32_t { None, SurpriseAttack, PickUpTreasure, RoomRecovery };
}  // namespace CaulisEvent
