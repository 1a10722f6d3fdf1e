// The master data that a run depends on. The rules take it as an argument, so that simulated runs work without a
// client.
#pragma once

namespace Manager {
class CaulisBeastBlessingBonusTable;
class CaulisCharacteristicGroupTable;
class CaulisDisasterGroupTable;
class CaulisDisasterRankTable;
class CaulisDisasterTable;
class CaulisDropGroup;
class CaulisDungeonData;
class CaulisDungeonDisasterTable;
class CaulisEventDataTable;
class CaulisEventDungeonDropGroupTable;
class CaulisGlobalTable;
class CaulisQuestBeastInteractionTable;
class CaulisQuestSkillTable;
class CaulisSympathyTable;
class CharacteristicTable;
}  // namespace Manager

namespace CaulisEvent {

struct RunTables {
  const Manager::CaulisGlobalTable& constants;
  const Manager::CaulisEventDataTable& events;
  const Manager::CaulisDungeonData& dungeons;
  const Manager::CaulisDungeonDisasterTable& battles;
  const Manager::CaulisDisasterGroupTable& disasterGroups;
  const Manager::CaulisDisasterTable& disasters;
  const Manager::CaulisDisasterRankTable& disasterRanks;
  const Manager::CaulisCharacteristicGroupTable& traitGroups;
  const Manager::CharacteristicTable& traits;
  const Manager::CaulisEventDungeonDropGroupTable& dungeonDrops;
  const Manager::CaulisDropGroup& dropGroups;
  const Manager::CaulisQuestSkillTable& skills;
  const Manager::CaulisQuestBeastInteractionTable& meetings;
  const Manager::CaulisSympathyTable& sympathy;
  const Manager::CaulisBeastBlessingBonusTable& blessings;
};

}  // namespace CaulisEvent
