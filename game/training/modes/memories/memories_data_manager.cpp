/*
 * Remembers the last successful interaction and plays it again as a talk. Interactions and
 * sub-episodes fill the gauge, while SaveNoticeAtCommuSuccess keeps the notices and skill cut-ins
 * that a talk needs. CanExec decides whether a talk is possible, and ExecMemories builds it by
 * going through the stored notices and applying their gains anew. An ordinary talk is stored in
 * turn, as the source for a later repeat. The stored notices also supply the stamina cost, so
 * their order and content matter beyond display.
 */
#include "training/modes/memories/memories_data_manager.h"

#include "core/text.h"
#include "training/rules/rules.h"
#include "training/saves/ikusei_save_data.h"

namespace Ikusei::Memories {

// Each number identifies a field in the save, so changing or reusing one would break the reading
// of existing saves.
void MemoriesDataManager::Fields(SaveArchive& a) {
  a(131, own->memoryGauge);
  a(132, own->execNum);
  a(133, own->subEpiHappenedTurn);
  a(134, own->lastCommuNotices);
  a(135, own->lastCommuSkillCutIn);
  a(136, own->lastCommuExecTurn);
  a(137, own->lastExecNotices);
  a(138, own->lastExecSkillCutIn);
}

// ---- the gauge

Border MemoriesDataManager::GetBorder() {
  int level = int(Border::Lv1);
  // Adds one level per threshold reached: if the counts for levels 2 and 3 are met but not that
  // for 4, the result is 1 + 2 = 3.
  for (const Constant count : {Count_Lv2, Count_Lv3, Count_Lv4}) level += own->execNum >= constant[count];
  return Border(level);
}

NoticeInfo MemoriesDataManager::AddMemoryGauge(int gain) {
  const int before = MemoryGauge();
  // The inner min stops the gauge at its end, and the outer max keeps it from falling if it is
  // already beyond that. From 95 with a gain of 10 and an end of 100, it rises by 5. At the end
  // the rise is 0, and an empty notice is returned.
  own->memoryGauge = std::max(before, std::min(before + gain, GetBorderNum()));
  const int rise = MemoryGauge() - before;
  return rise == 0 ? NoticeInfo() : NoticeInfo(fmt::format("メモリー +{}", rise));
}

Notices MemoriesDataManager::SuccessedCommu(ParamType type) {
  return SuccessedCommuWith(type, {AddMemoryGauge(constant[Get_Memory1])});
}

std::optional<NoticeInfo> MemoriesDataManager::ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) {
  if (!IsSubEpi(id)) return {};
  // Two sub-episodes in one turn store the same number twice. That does no harm to IsSpecial,
  // which just asks whether a turn is contained.
  own->subEpiHappenedTurn.push_back(GetCurrentTurnSerialNumber());
  return AddMemoryGauge(constant[Get_Memory2]);
}

// A resumed run shows none of the stored notices again.
void MemoriesDataManager::SaveNoticeAtCommuSuccess(const Notices& notices, const std::vector<SkillCutInInfo>& cutIns) {
  own->lastCommuExecTurn = GetCurrentTurnSerialNumber();
  own->lastCommuNotices = notices;
  for (NoticeInfo& notice : own->lastCommuNotices) notice.isNeededComeback = false;
  own->lastCommuSkillCutIn = cutIns;
}

// ---- the conditions for a talk

int MemoriesDataManager::GetConsumeStamina(bool isSpecial) {
  // A skill may restore stamina before the interaction, so the cost is looked up after the result.
  const Notices& notices = isSpecial ? own->lastExecNotices : own->lastCommuNotices;
  // If there is no result, this is the end of the list, the next search finds nothing either, and
  // the cost is 0.
  const auto result = std::ranges::find(notices, NoticeType::CommuResult, &NoticeInfo::type);
  const auto cost = std::find_if(result, notices.end(), [](const auto& n) { return n.type == NoticeType::Stamina; });
  if (cost == notices.end()) return 0;
  // The notice holds the stamina before and after. A change from 80 to 65 costs 15, and a repeat
  // costs 7, as the division rounds down.
  return (cost->value1 - cost->value2) / (isSpecial ? 2 : 1);
}

// Counts back from the newest turn until one without a sub-episode. If turns 3 and 4 had one, turn
// 2 had none and the current turn is 5, the count is 2 and a repeat is possible. With turn 2
// included it would be 3, which is odd.
bool MemoriesDataManager::IsSpecial() {
  const std::vector<int> turns = State().elapsedTurnSerialNoList, &happened = own->subEpiHappenedTurn;
  int inARow = 0;
  for (auto turn = turns.rbegin(); turn != turns.rend(); ++turn) {
    if (*turn == GetCurrentTurnSerialNumber()) continue;
    if (!Contains(happened, *turn)) break;
    ++inARow;
  }
  // A repeat needs an earlier talk, as lastExecNotices is empty before the first one.
  return own->execNum > 0 && Stamina() >= GetConsumeStamina(true) && inARow > 0 && inARow % 2 == 0;
}

bool MemoriesDataManager::CanExec() {
  if (IsSpecial()) return true;
  const std::vector<int>& turns = State().elapsedTurnSerialNoList;
  // Takes the last entry as the current turn, so the one before it must be the turn of the stored
  // interaction. The size check protects the index.
  const bool isFresh = turns.size() >= 2 && turns[turns.size() - 2] == own->lastCommuExecTurn;
  return isFresh && MemoryGauge() >= GetBorderNum() && Stamina() >= GetConsumeStamina(false);
}

// ---- talking it over

StageResult MemoriesDataManager::ExecMemories() {
  SetCurrentTiming(IkuSkillTriggerTime::before_action_report);
  StageResult talk{.notices = ActivateItem(), .next = ComebackTimingType::OnEndActionSelect};
  AddActionNum(KeyActionType::Special);
  // Kept in a local, because raising execNum below could change the answer of IsSpecial in the
  // middle of a talk.
  const bool isSpecial = IsSpecial();
  const int cost = GetConsumeStamina(isSpecial);
  // A repeat neither counts as a talk nor empties the gauge.
  if (!isSpecial) {
    ++own->execNum;
    own->memoryGauge = 0;
  }
  talk.notices.emplace_back(NoticeType::SpecialCommand, MemoriesNoticeType::CutIn,
                            isSpecial ? CutInType::Excite : CutInType::Talk);
  talk.cutIns = isSpecial ? own->lastExecSkillCutIn : own->lastCommuSkillCutIn;
  DescribeSkills(talk.cutIns);

  // Replay applies the gains while it builds the notices, so it must run once per talk.
  Notices replay = Replay(isSpecial ? own->lastExecNotices : own->lastCommuNotices, isSpecial);
  Append(talk.notices, replay);
  if (isSpecial) talk.notices.push_back(BringCloser());
  const NoticeInfo stamina = AddStamina(-cost);
  talk.notices.push_back(stamina);
  // A repeat leaves the stored talk untouched, so that its halved cost isn't halved again next
  // time.
  if (isSpecial) return talk;

  // Replay drops old stamina notices, so this talk's own is appended. GetConsumeStamina(true)
  // looks for it after the result.
  replay.push_back(stamina);
  own->lastExecNotices = std::move(replay);
  own->lastExecSkillCutIn = own->lastCommuSkillCutIn;
  return talk;
}

// Restores the descriptions, which aren't saved.
void MemoriesDataManager::DescribeSkills(std::vector<SkillCutInInfo>& cutIns) {
  for (SkillCutInInfo& cutIn : cutIns)
    for (const auto& [key, skill] : State().skillInfoDic)
      if (skill.possessionPartnerCharacter == cutIn.partner && skill.data.skill_name == cutIn.skillName) {
        cutIn.skillDescription = Manager::IkuseiData::TrainingSkillEffectTable::GetValueReplacedDescription(
            skill.data.description, skill.effectList, true);
        break;
      }
}

Notices MemoriesDataManager::Replay(const Notices& source, bool isSpecial) {
  Notices replay;
  for (const NoticeInfo& notice : Notices(source)) switch (notice.type) {
      case NoticeType::CharaSpeak:
        replay.push_back(notice);
        // The stored talk already contains these waits, and a repeat copies them through the
        // WaitTouch case. Adding them again would make the player tap twice.
        if (!isSpecial) replay.push_back(NoticeType::WaitTouch);
        break;
      case NoticeType::CommuResult:
      case NoticeType::ClearMessage:
      case NoticeType::WaitTouch:
      case NoticeType::ShowPartnerCharacter:
      case NoticeType::HidePartnerCharacter:
      case NoticeType::MoveLeftMainCharacter:
      case NoticeType::MoveCenterMainCharacter:
      case NoticeType::PlayVoice:
      case NoticeType::SetCommuParamGetParticle:
      case NoticeType::CommuResultPartner:
        replay.push_back(notice);
        break;
      case NoticeType::Characteristic:
      case NoticeType::ParamByDuplicationCharacteristic:
        replay.push_back(AddCharacteristic(CharacteristicId(notice.value1), true));
        break;
      case NoticeType::ParamAtCommu:
        replay.push_back(ReplayGains(notice));
        break;
      default:
        break;
    }
  return replay;
}

// Applies the recorded difference, not the recorded totals: a rise from 100 to 112 adds 12 to the
// present value. The new notice is built from the parameters before and after this gain.
NoticeInfo MemoriesDataManager::ReplayGains(const NoticeInfo& recorded) {
  const auto [from, to] = IkuseiUtil::ConvertCommuParamChange(recorded);
  const ParamValue before = GetCurrentParam();
  AddCurrentParams(to - from, ParamUpType::Special, true, true);
  return IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), Strings::ToInt(recorded.text1).value_or(0));
}

NoticeInfo MemoriesDataManager::BringCloser() {
  const std::vector<PartnerType> partners = GetPartnerTypeList();
  if (partners.empty()) return {};
  // Chooses the partner with the lowest love value, and the first in the list on a tie. The
  // minimum of an empty list is undefined, hence the check above.
  const PartnerType partner =
      std::ranges::min(partners, {}, [this](PartnerType type) { return GetPartnerCharacterLoveValue(type); });
  AddPartnerCharacterLoveValue(partner, constant[EffectValue1]);
  return NoticeInfo(GetPartnerCharacterName(partner) + "ともっと仲良くなった！");
}

}  // namespace Ikusei::Memories
