/*
 * Turns interactions into a gauge and the gauge into a single draw. ExecCommu remembers the type,
 * SuccessedCommu adds points, and ExecDreaming spends them all, win or lose. The number of
 * attempts, saved with the rest, then sets both the size of the gain and the extra stamina change
 * of interactions.
 */
#include "training/modes/dreaming/dreaming_data_manager.h"

#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Dreaming {

void DreamingDataManager::Fields(SaveArchive& a) {
  a(65, own->dreamingPoint);
  a(66, own->dreamingExecNum);
  a(67, own->lastCommuType);
  own->dreamingPoint = std::clamp(own->dreamingPoint, 0, maxPoint);
}

Notices DreamingDataManager::ExecCommu(ParamType type) {
  own->lastCommuType = type;
  return IkuseiDataManager::ExecCommu(type);
}

Notices DreamingDataManager::SuccessedCommu(ParamType type) {
  const int before = DreamingPoint();
  own->dreamingPoint = std::min(before + constant[givenPointAtCommu], maxPoint);
  // Measured after the cap, so the notice tells the real rise: from 95, a gain of 10 shows 5, and
  // a full gauge shows nothing.
  const int rise = DreamingPoint() - before;
  return SuccessedCommuWith(type, rise > 0 ? Notices{NoticeInfo(fmt::format("夢 +{}%", rise))} : Notices());
}

int DreamingDataManager::GetConsumeStaminaAtCommuBaseValue(ParamType type) {
  return IkuseiDataManager::GetConsumeStaminaAtCommuBaseValue(type) +
         own->dreamingExecNum * constant[addConsumeStamina];
}

// ExecDreaming counts the attempt first, so the first dream reads givenParam1. From the tenth on,
// the last entry is used.
int DreamingDataManager::GetGivenParam() { return constant[givenParam1 + std::clamp(own->dreamingExecNum, 1, 10) - 1]; }

Notices DreamingDataManager::ExecDreaming() {
  AddActionNum(KeyActionType::Special);
  Notices notices{AddStamina(-constant[consumeStamina])};
  ++own->dreamingExecNum;
  if (!RandomManager::Judge(std::exchange(own->dreamingPoint, 0))) {
    Append(notices, {{NoticeType::SpecialCommand, DreamingNoticeType::Failed},
                     NoticeInfo("夢から醒めてしまった。"),
                     NoticeInfo(MainCharacterName + "は疲れやすくなった")});
    return notices;
  }

  const ParamType last = own->lastCommuType;
  // RollDice counts from zero, so adding 1 skips None.
  const ParamType type = last == ParamType::None ? ParamType(RandomManager::RollDice(5) + 1) : last;
  const int before = GetCurrentParam(type);
  AddCurrentParam(type, GetGivenParam(), ParamUpType::Special, true, false);
  Append(notices, {{NoticeType::SpecialCommand, DreamingNoticeType::Success},
                   NoticeInfo("夢を見た。"),
                   {NoticeType::ParamAtSpecial, type, before, GetCurrentParam(type)}});
  return notices;
}

}  // namespace Ikusei::Dreaming
