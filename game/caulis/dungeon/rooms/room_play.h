// RoomPlay: what happens in a room, step by step. A RoomStage shows it: the scene, or nobody in a simulated run.
// What a room brings is saved before it is shown, so that nobody can undo it by leaving.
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

  virtual void Save() = 0;                      // the run, to the device
  virtual Task<> Walk(DungeonPlace place) = 0;  // to the next room
  virtual Task<> PlayCutin(CutinData data, bool enableSkip) = 0;
  virtual Task<> AnimateTreasure(std::vector<bool> isRareList) = 0;
  virtual Task<> ShowTrap(int member, int lost) = 0;  // lost: the HP that this has cost
  virtual Task<> ShowBattle() = 0;                    // the one that the save holds
  // The disaster, or without one a trap, has defeated all members. It ends when the player has paid to go on.
  virtual Task<> Lose(std::optional<DungeonRun::Disaster> disaster, int remainHp) = 0;
  // Gives the choice to `keep`, then shows what came of it.
  virtual Task<> ChooseBlessing(Manager::CaulisBeastBlessingType offered, KeepBlessing keep) = 0;

  virtual void Sound(DungeonSeType) {}
  virtual void Voice(DungeonVoiceType, std::vector<Manager::CharaId>) {}
  virtual void ShowHeal(DungeonRun::HpGain) {}
  virtual void ShowDone(DungeonPlace) {}  // that room is over
  virtual void ShowParty() {}             // as it is now
  virtual Task<> ShowSkill(Manager::CaulisSkillType, bool /*isNew*/) { co_return; }
  virtual void ShowBlessing() {}
  virtual void ShowSympathy(int /*exp*/) {}
};

class RoomPlay {
 public:
  using RoomDetail = DungeonRun::RoomDetail;

  RoomPlay(DungeonRun& run, RoomStage& stage) : run(run), stage(stage) {}

  // Walks to a chosen room and plays all on the way. True when that was the last one: the run is won.
  Task<bool> DecisionRoom(DungeonPlace target);
  Task<> RecoverFallen();  // when a trap has felled the last member, also in a run that was left then

 private:
  Task<> PlayRoom(MapRow room);
  void Conclude(const RoomDetail& detail);
  Task<> PlayBossBattle(MapRow room);
  Task<> BattleDisaster(int rank, int weakTrait);  // ends with the victory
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
