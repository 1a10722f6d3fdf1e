// RoomPlay: carries out what happens in a room, step by step, and tells a RoomStage to show it: the scene, or a stage
// that shows nothing in simulated runs. Each result is saved before it is shown, so that players can't undo it by
// leaving.
#pragma once

#include "caulis/dungeon/rooms/cutin_data.h"
#include "caulis/dungeon/rooms/sounds.h"
#include "caulis/dungeon/rules/dungeon_run.h"
#include "engine/task.h"

namespace CaulisEvent {

using KeepBlessing = std::function<void(Manager::CaulisBeastBlessingType chosen)>;

class RoomStage {
 public:
  virtual ~RoomStage() = default;

  virtual void Save() = 0;                                        // saves the run on the device
  virtual Task<> Walk(DungeonPlace place) = 0;                    // to the next room
  virtual Task<> PlayCutin(CutinData data, bool enableSkip) = 0;  // enableSkip: a tap closes the banner
  virtual Task<> AnimateTreasure(std::vector<bool> isRareList) = 0;
  virtual Task<> ShowTrap(int member, int lost) = 0;  // lost: the HP that the trap has cost
  virtual Task<> ShowBattle() = 0;                    // shows the battle that the save contains
  // All members have been defeated, by the disaster or, if there is none, by a trap. Ends when the player has paid to
  // continue.
  virtual Task<> Lose(std::optional<DungeonRun::Disaster> disaster, int remainHp) = 0;
  // Lets the player choose between the held blessing and the offered one. Passes the choice to `keep`, then shows the
  // result.
  virtual Task<> ChooseBlessing(Manager::CaulisBeastBlessingType offered, KeepBlessing keep) = 0;

  virtual void Sound(DungeonSeType) {}
  virtual void Voice(DungeonVoiceType, std::vector<Manager::CharaId>) {}
  virtual void ShowHeal(DungeonRun::HpGain) {}
  virtual void ShowDone(DungeonPlace) {}  // marks the room as finished
  virtual void ShowParty() {}             // shows the party's current HP
  virtual Task<> ShowSkill(Manager::CaulisSkillType, bool /*isNew*/) { co_return; }
  virtual void ShowBlessing() {}
  virtual void ShowSympathy(int /*exp*/) {}
};

class RoomPlay {
 public:
  using RoomDetail = DungeonRun::RoomDetail;

  RoomPlay(DungeonRun& run, RoomStage& stage) : run(run), stage(stage) {}

  // Walks to the chosen room and plays all rooms on the way. Returns true after the last room: the run is won.
  Task<bool> DecisionRoom(DungeonPlace target);
  // Lets the player pay to continue if a trap has defeated all members, maybe before the game was restarted.
  Task<> RecoverFallen();

 private:
  Task<> PlayRoom(MapRow room);
  void Conclude(const RoomDetail& detail);
  Task<> PlayBossBattle(MapRow room);
  // Ends when the party has won; defeats lead to RoomStage::Lose and another attempt.
  Task<> BattleDisaster(int rank, int weakTrait);
  Task<> BattleRoom(RoomDetail detail, MapRow room);
  Task<> ShowBeastRecovery(DungeonRun::HpGain recovery);
  Task<> HealRoom(RoomDetail detail);
  Task<> ResurrectionRoom(RoomDetail detail);
  Task<> ContactRoom(RoomDetail detail);
  Task<> TreasureRoom(RoomDetail detail);
  Task<> TrapRoom(RoomDetail detail);
  Task<> BlessingRoom(RoomDetail detail);
  Task<> SkillRoom(RoomDetail detail, Manager::CaulisRoomType type);

  std::vector<Manager::CharaId> CharaIds(bool onlyAlive) const;

  DungeonRun& run;
  RoomStage& stage;
};

}  // namespace CaulisEvent
