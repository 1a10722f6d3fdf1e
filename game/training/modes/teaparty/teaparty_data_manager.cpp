/*
 * Runs the tea party mode around a gauge of preparation, a party level and up to two cups.
 * Interactions and parameter gains fill the gauge through Prepare. At the start of each action
 * selection the finished teas are cleared, the party level is recalculated from the sum of the
 * interaction levels, and the offer of teas is renewed. The player fills choice with teas and
 * sweets, and ExecTeaparty turns it into effects, costs and an empty gauge. Teas with a lasting
 * effect leave a flag or a turn counter in own, which the overridden interaction and parameter
 * methods read and use up.
 */
#include "training/modes/teaparty/teaparty_data_manager.h"

#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Teaparty {

constexpr std::array teas{TeaType::Straight, TeaType::Ice, TeaType::Herb, TeaType::Blended, TeaType::Specialty};

void TeapartyDataManager::SetUpMode() {
  // A resumed training already has its state, and going on would put the starting values over it.
  if (IsComeback) return;
  CalcTeapartyLevel();
  for (const TeaType tea : teas) own->activeTeaDic.Add(tea, tea == TeaType::Straight);
  // Every sweet gets an entry, even at 0, so later code can count on finding it.
  for (int sweet = 0; sweet < teaItemTypes; ++sweet) own->haveTeaItemDic.Add(TeaItemType(sweet), 0);
}

void TeapartyDataManager::Fields(SaveArchive& a) {
  a(170, own->junnbiGauge);
  a(171, own->teapartyLevel);
  a(172, own->haveTeaItemDic);
  a(173, own->isActiveHerbTeaEffect);
  a(174, own->isActiveBlendedTeaEffect);
  a(175, own->specialTeaEffectTurn);
  a(176, own->beforeJunnbiGauge);
  a(177, own->activeTeaDic);
  a(178, own->alreadyGetEpiParam);
  a(179, own->randomSpecialFlag);
  a(180, own->during[0].tea);
  a(181, own->during[1].tea);
  a(182, own->during[0].teaItem);
  a(183, own->during[1].teaItem);
  // The level is used to reach into the constants, so a value out of range is pulled back before
  // anything reads it.
  own->teapartyLevel = std::clamp(own->teapartyLevel, 1, MaxTeapartyLv);
  // Teas and sweets also serve as indexes. Unlike the level they have no sensible nearest value,
  // so the save is refused.
  for (const auto& [tea, teaItem] : own->during)
    if (tea < TeaType::None || int(tea) >= teaTypes || teaItem < TeaItemType::None || int(teaItem) >= teaItemTypes)
      throw BadSave("there is no such tea");
}

// ---- the gauge

std::string TeapartyDataManager::Prepare(int points) {
  // The former value is kept beside the new one, so both ends of the change are known.
  own->beforeJunnbiGauge = own->junnbiGauge;
  own->junnbiGauge = std::clamp(own->junnbiGauge + points, 0, fullGauge);
  // Reports the change that really took place. With a full gauge of 100, adding 10 to 95 gives +5;
  // if nothing moved, the text is empty. Only the plus sign is added by hand, as a negative number
  // brings its own.
  const int change = own->junnbiGauge - own->beforeJunnbiGauge;
  return change == 0 ? "" : fmt::format("準備 {}{}%", change > 0 ? "+" : "", change);
}

// Returns how many gains the notice is worth, which can be more than 1 for ParamMultiple. Asking
// has a side effect for episodes, so call it once for each notice.
int TeapartyDataManager::GainsIn(const NoticeInfo& notice) {
  using enum IkuSkillTriggerTime;
  constexpr IkuEffectType raisesParams{3};
  switch (notice.type) {
    case NoticeType::ParamAtSkill:
    case NoticeType::ParamByDuplicationCharacteristic:
      return 1;
    case NoticeType::ParamAtEpisode:  // only the first in each frame of episodes counts
      // The exchange sets the flag and returns its old value: the first notice gives 1 and later
      // ones 0, until GetCurrentFrameEpisode clears the flag.
      return std::exchange(own->alreadyGetEpiParam, true) ? 0 : 1;
    case NoticeType::ParamMultiple:
      // Both ends count: before_action_1 and before_action_3 are inside the range.
      if (CurrentTiming() < before_action_1 || CurrentTiming() > before_action_3) return 0;
      return GetActivateSkillCountByIkuEffectType(raisesParams);
    default:
      return 0;
  }
}

SpecialCommandMessages TeapartyDataManager::CountGain(const NoticeInfo& notice) {
  const int gains = GainsIn(notice);
  const std::string text = gains == 0 ? "" : Prepare(gains * constant[EffectValue3]);
  // No gain and a gauge that didn't move look the same here, and neither gives a message.
  return text.empty() ? SpecialCommandMessages{} : SpecialCommandMessages{{.text = text, .startNewLine = true}};
}

std::vector<IkuEpiId> TeapartyDataManager::GetCurrentFrameEpisode(IkuEpiFrame frame) {
  // Asking for a frame's episodes marks its beginning, so the next episode gain counts again.
  own->alreadyGetEpiParam = false;
  return IkuseiDataManager::GetCurrentFrameEpisode(frame);
}

// ---- interactions, rest, and the teas that work on them

Notices TeapartyDataManager::SuccessedCommu(ParamType type) {
  constexpr int levelsByHerbTea = 2;
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // The exchange uses the herb tea up with this one success. The levels are added after the base
  // class has dealt with the interaction.
  if (std::exchange(own->isActiveHerbTeaEffect, false)) AddCommuLevel(type, levelsByHerbTea);
  notices.emplace_back(Prepare(constant[EffectValue1]));
  return notices;
}

Notices TeapartyDataManager::FailedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::FailedCommu(type);
  EndShortEffects();
  // After a failure, a gauge that is already full is left alone.
  if (JunnbiGauge() < fullGauge) notices.emplace_back(Prepare(constant[EffectValue2]));
  return notices;
}

Notices TeapartyDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  // The roll is used directly as a sweet, and sweets are numbered from 0.
  const auto sweet = TeaItemType(RandomManager::RollDice(teaItemTypes));
  ++own->haveTeaItemDic[sweet];
  notices.emplace_back(std::string(GetTeaItemInfo(sweet).TeaItemName) + "を手に入れた！");
  EndShortEffects();
  return notices;
}

void TeapartyDataManager::ChangeCommuEffectBySpecialCommand(ParamValue& c, ParamType) {
  // Changes the caller's value through the reference. The flag is cleared at the same time, so the
  // blended tea works for one interaction only.
  if (std::exchange(own->isActiveBlendedTeaEffect, false)) c = c * PlusPercent(constant[Tea4_Bonus]);
}

void TeapartyDataManager::AddCurrentParamByIndex(int idx, int plusValue, ParamUpType upType,
                                                 bool isEffectedSkillAndItem, bool) {
  // Raises that skills and items don't affect get no bonus from the specialty tea. The product is
  // rounded down: at 15 percent, 7 becomes 8.05 and then 8.
  if (SpecialTeaEffectTurn() >= 1 && isEffectedSkillAndItem)
    plusValue = FloorToInt(PlusPercent(constant[Tea5_Bonus]) * float(plusValue));
  IkuseiDataManager::AddCurrentParamByIndex(idx, plusValue, upType, isEffectedSkillAndItem, false);
}

void TeapartyDataManager::AddCurrentParams(ParamValue c, ParamUpType upType, bool isEffectedSkillAndItem, bool) {
  if (SpecialTeaEffectTurn() >= 1) c = c * PlusPercent(constant[Tea5_Bonus]);
  IkuseiDataManager::AddCurrentParams(c, upType, isEffectedSkillAndItem, false);
}

StageResult TeapartyDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  // Counts down before the common steps of the turn's end, so these already see the new number.
  // The test keeps it from falling below 0.
  if (stage == ComebackTimingType::OnEndTurn && own->specialTeaEffectTurn >= 1) --own->specialTeaEffectTurn;
  return common();
}

// ---- the level

int TeapartyDataManager::GetSumCommuLevel() {
  int sum = 0;
  for (const ParamType param : ParamTypeList) sum += GetCommuLevel(param);
  return sum;
}

int TeapartyDataManager::GetTeapartyLvMinValue(int level) const {
  // The constants start with level 2, hence the - 2: level 2 reads the first and level 3 the
  // second. Levels above the maximum get the requirement of the maximum.
  return level == 1 ? 0 : constant[Required_TeaLevel2 + std::min(level, MaxTeapartyLv) - 2];
}

// Climbs from level 1 for as long as the sum meets the next requirement. If levels 2 and 3 need 10
// and 20, a sum of 15 gives level 2.
void TeapartyDataManager::CalcTeapartyLevel() {
  const int sum = GetSumCommuLevel();
  int level = 1;
  while (level < MaxTeapartyLv && sum >= GetTeapartyLvMinValue(level + 1)) ++level;
  own->teapartyLevel = level;
}

float TeapartyDataManager::CommuLevelPer() {
  const int level = TeapartyLevel(), least = GetTeapartyLvMinValue(level);
  // Must come before the division: past the top, both requirements are the same and the divisor
  // would be 0. Below it, a sum of 15 between 10 and 20 gives 0.5.
  if (level >= MaxTeapartyLv) return 1;
  return float(GetSumCommuLevel() - least) / float(GetTeapartyLvMinValue(level + 1) - least);
}

std::string TeapartyDataManager::CommuLevelPerText() {
  if (TeapartyLevel() >= MaxTeapartyLv) return "MAX";
  return fmt::format("{}/{}", GetSumCommuLevel(), GetTeapartyLvMinValue(TeapartyLevel() + 1));
}

std::vector<ParamType> TeapartyDataManager::GetNonMaxCommuLevelParamList() {
  std::vector<ParamType> params;
  for (const ParamType param : ParamTypeList)
    if (GetCommuLevel(param) < MaxCommuLevel()) params.push_back(param);
  return params;
}

// ---- the offer of teas

Notices TeapartyDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // The order matters: cups are cleared by the effects that have ended, and the old level is noted
  // before it is recalculated, because both the offer and the news compare the two.
  ClearFinishedTeas();
  const int before = TeapartyLevel();
  CalcTeapartyLevel();
  OfferTeas(before);
  if (TeapartyLevel() <= before) return {};
  // Level n brings the tea with the value n - 1, but the highest level brings the second cup
  // instead. After a jump over several levels, only the last one is announced.
  const std::string news =
      TeapartyLevel() == MaxTeapartyLv
          ? "一度に2つの紅茶を扱えるようになった！"
          : std::string(GetTeaInfo(TeaType(TeapartyLevel() - 1)).TeaName) + "が扱えるようになった！";
  return {NoticeInfo("お茶会レベルが上がった！"), NoticeInfo(news)};
}

void TeapartyDataManager::ClearFinishedTeas() {
  // Each lasting tea has its own sign that it is over: a cleared flag or a counter at 0. Straight
  // and ice tea never get here, since ExecTeaparty doesn't store them.
  for (Cup& cup : own->during)
    if ((cup.tea == TeaType::Herb && !own->isActiveHerbTeaEffect) ||
        (cup.tea == TeaType::Blended && !own->isActiveBlendedTeaEffect) ||
        (cup.tea == TeaType::Specialty && own->specialTeaEffectTurn == 0))
      cup = {};
}

// The first teas raise the levels of interactions, so they aren't offered once all levels are at their maximum.
void TeapartyDataManager::OfferTeas(int levelBefore) {
  // A tea with the value n needs level n + 1, which is what level > int(tea) tests.
  const int level = TeapartyLevel();
  const bool canRaise = !GetNonMaxCommuLevelParamList().empty();
  for (const TeaType tea : {TeaType::Straight, TeaType::Ice, TeaType::Herb})
    own->activeTeaDic[tea] = canRaise && level > int(tea);
  own->activeTeaDic[TeaType::Blended] = level > int(TeaType::Blended);

  // The specialty tea is drawn again only after a party, or when the level has risen while it
  // wasn't on offer. Otherwise the last draw stands.
  const bool isNewChance = level > levelBefore && !IsOffered(TeaType::Specialty);
  // The exchange comes first, so the flag is cleared whatever isNewChance says.
  if (!std::exchange(own->randomSpecialFlag, false) && !isNewChance) return;
  // At the highest level the draw can't fail; below it, each level has its own chance, read from
  // consecutive constants.
  own->activeTeaDic[TeaType::Specialty] =
      RandomManager::Judge(level == MaxTeapartyLv ? 100 : constant[Tea5_Probability_TeaLevel1 + level - 1]);
}

std::string TeapartyDataManager::GetTeaDescription(TeaType tea) const {
  // A negative bonus means that the description has no number to fill in. Otherwise it is the
  // index of the constant to put there.
  const TeaInfo& info = GetTeaInfo(tea);
  return info.bonus < 0 ? std::string(info.Description)
                        : fmt::format(fmt::runtime(info.Description), constant[info.bonus]);
}

// ---- choosing

// Returns the first cup without a tea, or the first plate without a sweet.
template <class T>
T* TeapartyDataManager::FreePlace(T Cup::* place) {
  // The second cup opens at the highest level. The member pointer lets the same search serve teas
  // and sweets; the result points into choice, so writing through it makes the selection.
  const size_t cups = TeapartyLevel() == MaxTeapartyLv ? choice.size() : 1;
  for (Cup& cup : std::span(choice).first(cups))
    if (cup.*place == T::None) return &(cup.*place);
  return nullptr;
}

void TeapartyDataManager::SelectTea(TeaType tea) {
  // With no free cup the selection is ignored.
  if (TeaType* place = FreePlace(&Cup::tea)) *place = tea;
}

void TeapartyDataManager::SelectTeaItem(TeaItemType teaItem) {
  if (TeaItemType* place = FreePlace(&Cup::teaItem)) *place = teaItem;
}

bool TeapartyDataManager::CanSelect(TeaType tea) {
  // The same tea can't fill both cups, and nothing can be chosen while an earlier effect is
  // running.
  return !IsEffectRunning() && FreePlace(&Cup::tea) && std::ranges::count(choice, tea, &Cup::tea) == 0;
}

// Sweets on a plate leave the stock only at the party, so they are subtracted here. With 2 owned
// and 1 on a plate, 1 is left.
int TeapartyDataManager::CountLeft(TeaItemType teaItem) {
  return own->haveTeaItemDic.Get(teaItem) - int(std::ranges::count(choice, teaItem, &Cup::teaItem));
}

bool TeapartyDataManager::CanSelect(TeaItemType teaItem) {
  return !IsEffectRunning() && FreePlace(&Cup::teaItem) && CountLeft(teaItem) > 0;
}

int TeapartyDataManager::SpecialCommandConsumeStamina(Cup cup) const {
  if (cup.tea == TeaType::None) return 0;
  const int cost = constant[Cost_Stamina_Tea1 + int(cup.tea)];
  if (cup.teaItem == TeaItemType::None) return cost;
  // A sweet saves a percentage of the cost, with a different rate if it matches the tea. At 30
  // percent, a cost of 25 becomes 17.5 and is cut to 17.
  const int saved = constant[IsMatching(cup.tea, cup.teaItem) ? Sweet_Match_Bonus : Sweet_Normal_Bonus];
  return int(float(100 - saved) / 100 * float(cost));
}

bool TeapartyDataManager::CanExecTeaparty() {
  if (JunnbiGauge() < fullGauge || SpecialTeaEffectTurn() >= 1) return false;
  // Both cups are paid together, so the stamina must cover their sum. An empty cup costs 0.
  if (Stamina() < SpecialCommandConsumeStamina(choice[0]) + SpecialCommandConsumeStamina(choice[1])) return false;
  const auto hasTea = [](const Cup& cup) { return cup.tea != TeaType::None; };
  // A sweet without its tea blocks the party, while an empty cup beside a filled one doesn't.
  const auto lacksTea = [&](const Cup& cup) { return cup.teaItem != TeaItemType::None && !hasTea(cup); };
  return std::ranges::any_of(choice, hasTea) && std::ranges::none_of(choice, lacksTea);
}

// ---- the party

Notices TeapartyDataManager::ExecTeaparty() {
  // Relies on the caller to have asked CanExecTeaparty, as neither the gauge nor the stamina is
  // checked here.
  SetCurrentTiming(IkuSkillTriggerTime::before_action_report);
  AddActionNum(KeyActionType::Special);
  // Lets the next OfferTeas draw the specialty tea anew.
  own->randomSpecialFlag = true;
  Notices notices{{NoticeType::SpecialCommand, TeapartyNoticeType::ExecTeaparty, choice[0].tea, choice[1].tea}};
  // Takes off exactly what is there, which leaves 0. The returned text is dropped, so no message
  // tells of the loss.
  Prepare(-JunnbiGauge());
  // Goes through both places even if one is empty; that one adds an empty effect and costs no
  // stamina.
  for (size_t i = 0; i < choice.size(); ++i) {
    const Cup& cup = choice[i];
    notices.push_back(GetTeaEffect(cup.tea));
    notices.push_back(AddStamina(-SpecialCommandConsumeStamina(cup)));
    if (cup.teaItem != TeaItemType::None) --own->haveTeaItemDic[cup.teaItem];
    own->during[i] = cup.tea >= TeaType::Herb ? cup : Cup();  // the other teas work at once
  }
  if (std::ranges::any_of(choice, [](const Cup& cup) { return cup.teaItem != TeaItemType::None; }))
    notices.emplace_back("お菓子を食べて紅茶がよりおいしくなった。");
  return notices;
}

// Straight and ice tea raise a level at once. The others only set a flag or counter, which takes
// effect later in the interaction and parameter methods.
NoticeInfo TeapartyDataManager::GetTeaEffect(TeaType tea) {
  switch (tea) {
    case TeaType::Straight:
      return RaiseCommuLevel(constant[Tea1_Bonus]);
    case TeaType::Ice:
      return RaiseCommuLevel(constant[Tea2_Bonus]);
    case TeaType::Herb:
      own->isActiveHerbTeaEffect = true;
      return NoticeInfo("次のターンに行った交流科目のレベル+2！");
    case TeaType::Blended:
      own->isActiveBlendedTeaEffect = true;
      return NoticeInfo(fmt::format("次のターン、交流の効果+{}%アップ！", constant[Tea4_Bonus]));
    case TeaType::Specialty:
      // The extra turn is taken off by AtStage at the end of the present turn.
      own->specialTeaEffectTurn = specialMaxTeaTurn + 1;  // including this turn
      return NoticeInfo(fmt::format("3ターンの間全パラメータ獲得時に+{}%のボーナス！", constant[Tea5_Bonus]));
    case TeaType::None:
      return {};
  }
  return {};
}

NoticeInfo TeapartyDataManager::RaiseCommuLevel(int levels) {
  const std::vector<ParamType> params = GetNonMaxCommuLevelParamList();
  // With every interaction at its maximum there is nothing to draw from, and the tea gives an
  // empty notice.
  if (params.empty()) return {};
  const ParamType param = RandomManager::OneOf(params);
  const int before = GetCommuLevel(param);
  AddCommuLevel(param, levels);
  // The text gives the difference read back from the level and not the number asked for, so it
  // stays true if the raise turns out smaller.
  return NoticeInfo(fmt::format("{}のレベルが{}上がった！", GetCommuTitle(param), GetCommuLevel(param) - before));
}

}  // namespace Ikusei::Teaparty
