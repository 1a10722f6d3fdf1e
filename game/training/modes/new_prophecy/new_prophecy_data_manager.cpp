/*
 * Keeps the number of wishes made in a run and turns it into thresholds, cut-in forms and notices.
 * The level is the only state saved here, and it also serves as an index into the mode's
 * constants, so it must stay between 0 and stages.
 */
#include "training/modes/new_prophecy/new_prophecy_data_manager.h"

#include "data/training/part_result_info.h"
#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::NewProphecy {

void NewProphecyDataManager::Fields(SaveArchive& a) {
  a(214, own->StrongWishLevel);
  // A level equal to stages is valid and means that no threshold is left.
  if (own->StrongWishLevel < 0 || own->StrongWishLevel > stages) throw BadSave("a run has no such wish");
}

int NewProphecyDataManager::GetCurrentParamBorder() {
  // After the last stage there is no further constant to read, so the border is 0.
  return StrongWishLevel() < stages ? constant[paramBorder1 + StrongWishLevel()] : 0;
}

// Each character has ten forms, in the same order.
MissionCharaId NewProphecyDataManager::GetCutInMissionCharaId(int level) const {
  constexpr int formsOfACharacter = 10;
  // Levels count from 1, characters too. For character 3 at level 2, this is the second constant
  // plus 20.
  return MissionCharaId(constant[missionCharaCutInId1 + level - 1] +
                        (int(MainCharacterCharaId) - 1) * formsOfACharacter);
}

Notices NewProphecyDataManager::ExecNewProphecy() {
  AddActionNum(KeyActionType::Special);
  // Raised first, so that GetExcludeRarity in the notice below already reflects the new wish.
  const int level = ++own->StrongWishLevel;
  Notices notices{{NoticeType::SpecialCommand, NewProphecyNoticeType::ExecNewProphecy, level, GetExcludeRarity()},
                  AddStamina(-GetConsumeStamina()),
                  NoticeType::WaitTouch};
  if (!IsActiveBorderFinish())
    notices.emplace_back(NoticeType::SpecialCommand, NewProphecyNoticeType::AnnounceNextBorder, level + 1);
  return notices;
}

Notices NewProphecyDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  if (GetCurrentTurnSerialNumber() != 1) return {};
  return {NoticeType::WaitTouch,  // otherwise the book would cover the results of skills
          {NoticeType::SpecialCommand, NewProphecyNoticeType::AnnounceNextBorder, StrongWishLevel()}};
}

Manager::IkuseiData::SpecialCommandInfo NewProphecyDataManager::GetSpecialCommandInfo() {
  return {.strong_wish_level = StrongWishLevel()};
}

}  // namespace Ikusei::NewProphecy
