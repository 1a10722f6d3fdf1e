/*
 * Runs the shop's mood, its guests and their effects on top of the common rules. When the choice
 * of an action begins, AtStage counts down the lasting effects and draws how far each interaction
 * and the rest would move the mood; ExecCommu and ExecRest then apply that. ExecOmotenashi takes
 * the stamina, applies the guest's treat, may raise the level and finally picks another mood with
 * new guests. Lasting effects are kept as counters and sums in the saved state, where the
 * overridden hooks look them up.
 */
#include "training/modes/hospitality/omotenashi_data_manager.h"

#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Hospitality {

// ---- beginning and saving

void OmotenashiDataManager::SetUpMode() {
  // A resumed run keeps the state that it already has.
  if (IsComeback) return;
  for (const ParamType commu : ParamTypeList) own->commuMood.Add(commu, 0);
  // The upper end comes first. The order must be that of MoodType, because GetTargetMood finds a
  // range by the mood's number.
  own->targetMoodRanges = {{MoodType::VeryQuiet, -70, -100},
                           {MoodType::SoQuiet, -30, -60},
                           {MoodType::Flat, 15, -15},
                           {MoodType::SoLively, 60, 30},
                           {MoodType::VeryLively, 100, 70}};
}

// One list serves both writing and reading; the checks at the end concern just what was read.
void OmotenashiDataManager::Fields(SaveArchive& a) {
  a(111, own->currentMood);
  a(112, own->commuMood);
  a(113, own->restMood);
  a(114, own->restType);
  a(115, own->targetMoodType);
  a(116, own->targetMoodRanges);
  a(117, own->commandLevel);
  a(118, own->execNumDic);
  a(119, own->remainingTurnConditionVeryGood);
  a(120, own->remainingTurnCommuGreatSuccessUp);
  a(121, own->remainingTurnJoinPartnerUp);
  a(122, own->paramUpDic);
  a(123, own->activatedEffectList);
  a(162, own->targetCharacterList);
  if (!a.IsReading()) return;
  own->currentMood = Limited(own->currentMood);
  // The level must stay within 1 to 5, since it selects places among the constants.
  own->commandLevel = std::clamp(own->commandLevel, 1, maxCommandLevel);
  // These values can't be mended by a limit: the target mood is an index into the ranges, the kind
  // of rest selects constants, and GuestOf throws for an id that isn't a guest.
  if (own->targetMoodRanges.size() != moodTypes.size() || own->targetMoodType < MoodType::None ||
      own->targetMoodType > moodTypes.back() || own->restType < RestType::None || own->restType > RestType::Big ||
      !std::ranges::all_of(own->targetCharacterList, IsGuest) ||
      !std::ranges::all_of(own->activatedEffectList, IsGuest, &std::pair<CharaId, std::string>::first))
    throw BadSave("a shop has five moods, and guests who come to it");
}

// ---- the mood

OmotenashiDataManager::MoodRange OmotenashiDataManager::GetTargetMood() {
  // Without a target the range is 0 to 0. The moods count from 1 after None, so Flat, the third,
  // is found at index 2.
  if (own->targetMoodType == MoodType::None) return {};
  const auto& [mood, upper, lower] = own->targetMoodRanges[size_t(own->targetMoodType) - 1];
  return {upper, lower};
}

bool OmotenashiDataManager::IsInsideTargetRange() {
  const auto [upper, lower] = GetTargetMood();
  return lower <= CurrentMood() && CurrentMood() <= upper;
}

// Two neighbouring constants are the bounds, and the upper one isn't reached: 5 and 10 give 5 to
// 9.
int OmotenashiDataManager::DrawMood(int place) const {
  return constant[place] + RandomManager::RollDice(constant[place + 1] - constant[place]);
}

StageResult OmotenashiDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  if (stage == ComebackTimingType::OnStartActionSelect) {
    UpdataEffectRemainingTurn();
    ChangeButtonMood();
  }
  return common();
}

void OmotenashiDataManager::ChangeButtonMood() {
  if (own->targetMoodType == MoodType::None) {  // a new shop must leave its neutral mood first
    // Flat is left out because a new shop's mood of 0 already lies within its range.
    constexpr std::array first{MoodType::VeryQuiet, MoodType::SoQuiet, MoodType::VeryLively, MoodType::SoLively};
    own->targetMoodType = first[size_t(RandomManager::RollDice(int(first.size())))];
    own->targetCharacterList = RandomSelectTargetCharacter(own->targetMoodType);
  }
  // The first kind is random. From then on the kinds follow each other as Small, Middle, Big,
  // Small; the step below is taken in the first turn too, so a drawn Big starts with Small.
  if (own->restType == RestType::None) own->restType = RestType(RandomManager::RollDice(3) + 1);
  own->restType = own->restType == RestType::Big ? RestType::Small : RestType(int(own->restType) + 1);
  // Each kind has a pair of bounds, so Big reads the third pair. The stored change is negative and
  // ExecRest can simply add it.
  own->restMood = -DrawMood(restMoodMin1 + 2 * (int(own->restType) - 1));
  SetCommuMood();
}

// Draws two different indexes with two rolls. The second roll covers 0 to 3, and 4 replaces a
// repeat: rolls of 2 and 2 give 2 and 4. The other four stay equally likely.
static std::pair<size_t, size_t> TwoOfFive() {
  const int first = RandomManager::RollDice(5), second = RandomManager::RollDice(4);
  return {size_t(first), size_t(second == first ? 4 : second)};
}

// Rolls until the index is new, which ends because three of the five are free.
static size_t AnotherThan(size_t first, size_t second) {
  for (;;)
    if (const auto drawn = size_t(RandomManager::RollDice(5)); drawn != first && drawn != second) return drawn;
}

// Two interactions always calm the shop. From part to part, up to the fourth, their effects differ more.
void OmotenashiDataManager::SetCommuMood() {
  // After the fourth part the interactions keep the changes that were drawn last.
  if (CurrentPartNo() > 4) return;
  const auto calming = TwoOfFive();
  // Part 1 uses size 2 throughout. Part 2 raises two interactions to 3, part 3 sets one to 1 and
  // one to 3, and part 4 also sets another to 4. Which two calm the shop is drawn independently of
  // the sizes.
  std::array sizes{2, 2, 2, 2, 2};
  if (CurrentPartNo() > 1) {
    const auto [first, second] = TwoOfFive();
    sizes[first] = CurrentPartNo() == 2 ? 3 : 1;
    sizes[second] = 3;
    if (CurrentPartNo() > 3) sizes[AnotherThan(first, second)] = 4;
  }
  for (size_t i = 0; i < sizes.size(); ++i) {
    const int change = DrawMood(commuMoodMin1 + 2 * (sizes[i] - 1));
    own->commuMood[ParamTypeList[i]] = i == calming.first || i == calming.second ? -change : change;
  }
}

Notices OmotenashiDataManager::ExecCommu(ParamType type) {
  // The mood moves before the common rules run, and to the same value that GetAfterMoodNum gives
  // for a preview.
  own->currentMood = GetAfterMoodNum(type);
  return IkuseiDataManager::ExecCommu(type);
}

Notices OmotenashiDataManager::ExecRest() {
  own->currentMood = Limited(own->currentMood + own->restMood);
  return IkuseiDataManager::ExecRest();
}

// ---- the choice of guests

int OmotenashiDataManager::GetExecNum() {
  int total = 0;
  for (const auto& [guest, count] : own->execNumDic) total += count;
  return total;
}

// How often a guest can come in a run; 0: any number of times.
int OmotenashiDataManager::LimitNum(CharaId guest) const {
  // The default of one visit also covers LivelyLove, although QuietLove allows two.
  switch (GuestOf(guest).treat) {
    case Treat::QuietLevel:
    case Treat::LivelyLevel:
    case Treat::Stamina:
      return 0;
    case Treat::QuietLove:
      return 2;
    case Treat::Condition:
      return constant[limitCondition];
    case Treat::GreatSuccess:
      return constant[limitGreatSuccess];
    case Treat::PartnerJoin:
      return constant[limitPartnerJoin];
    default:
      return 1;
  }
}

bool OmotenashiDataManager::IsTargetOmotenashi(CharaId id) {
  // IsGuest must be asked first, because LimitNum throws for other characters. The main character
  // can't be her own guest.
  if (!IsGuest(id) || id == MainCharacterCharaId) return false;
  const int limit = LimitNum(id);
  return limit == 0 || own->execNumDic.Get(id) < limit;
}

// Partners get the remaining seats.
std::vector<CharaId> OmotenashiDataManager::RandomSelectTargetCharacter(MoodType mood) {
  constexpr size_t seats = 5;
  const auto isAway = [this](CharaId id) { return !IsTargetOmotenashi(id); };
  // Those who like the mood are seated first. No mood has more than five such guests, so the
  // partners can only fill seats up to the limit.
  std::vector<CharaId> chosen = GuestsOf(mood);
  std::erase_if(chosen, isAway);
  std::vector<CharaId> others;
  for (const auto& [slot, partner] : Partners())
    if (!isAway(partner.charaId) && !Contains(chosen, partner.charaId)) others.push_back(partner.charaId);
  while (!others.empty() && chosen.size() < seats) {
    chosen.push_back(RandomManager::OneOf(others));
    std::erase(others, CharaId(chosen.back()));
  }
  return chosen;
}

// Three guests who can always come like different moods, so there is always another mood with a guest.
void OmotenashiDataManager::ChangeTarget() {
  const MoodType former = own->targetMoodType;
  // Repeats until the mood differs from the former one and someone can come. Drawing the former
  // mood again doesn't draw guests, as that result would be rejected anyway.
  do {
    own->targetMoodType = moodTypes[size_t(RandomManager::RollDice(int(moodTypes.size())))];
    if (own->targetMoodType != former) own->targetCharacterList = RandomSelectTargetCharacter(own->targetMoodType);
  } while (own->targetMoodType == former || own->targetCharacterList.empty());
}

OmotenashiDataManager::Face OmotenashiDataManager::FaceOf(CharaId id) {
  for (const auto& [slot, partner] : Partners())
    if (partner.charaId == id) return {true, HasPartnerCold(slot), partner.isAdult};
  return {};
}

// ---- the costs and effects of guests

int OmotenashiDataManager::GetBonusNum(CharaId guest) {
  // Levels 1 and 2 share the first of a treat's three constants, and levels 4 and 5 the last.
  // QuietLevel has the number 2, so at level 3 it reads paramBonus1 + 6 + 1. Reordering Treat
  // would therefore mix up the bonuses.
  const int stage = CommandLevel() < 3 ? 0 : CommandLevel() == 3 ? 1 : 2;
  return constant[paramBonus1 + 3 * int(GuestOf(guest).treat) + stage];
}

int OmotenashiDataManager::GetConsumeStamina(CharaId guest) {
  const int discount = CommandLevel() == 1 ? 0 : constant[levelDiscount2 + CommandLevel() - 2];
  // The discounts multiply, and rounding down happens once at the end: a cost of 30 with 10 and
  // then 20 per cent off is 27, then 21.6, and finally 21.
  float cost = float(100 - discount) / 100 * float(constant[costParam + int(GuestOf(guest).treat)]);
  if (FaceOf(guest).isPartner) cost = cost * float(100 - constant[partnerDiscount]) / 100;
  return FloorToInt(cost);
}

// Refuses a guest whose treat would have no effect now: one who needs a partner when there is
// none, raises a full level or helps an injury that doesn't exist. Stamina equal to the cost is
// enough. The limit of visits was already applied when the guests were seated.
bool OmotenashiDataManager::CanExec(CharaId guest) {
  const Treat treat = GuestOf(guest).treat;
  const bool needsPartner = ChoiceOf(treat) == Choice::Partner || treat == Treat::PartnerJoin;
  const bool raisesLevel = treat == Treat::QuietLevel || treat == Treat::LivelyLevel;
  if (needsPartner && Partners().empty()) return false;
  if (raisesLevel && CommandLevel() == maxCommandLevel) return false;
  if (treat == Treat::AllParams && Condition() != ConditionType::Injury) return false;
  return Stamina() >= GetConsumeStamina(guest);
}

std::string OmotenashiDataManager::GetEffectText(CharaId guest) {
  return fmt::format(fmt::runtime(GuestOf(guest).text), GetBonusNum(guest));
}

int OmotenashiDataManager::GetRaisedCommuLevel(CharaId guest, ParamType commu) {
  return std::min(GetCommuLevel(commu) + GetBonusNum(guest), MaxCommuLevel());
}

// ---- entertaining

Notices OmotenashiDataManager::ExecOmotenashi(CharaId id, int choice) {
  AddActionNum(KeyActionType::Special);
  const Guest& guest = GuestOf(id);
  // Both are read before anything changes, so a level gained through this visit affects neither
  // its bonus nor its characteristic.
  const int formerLevel = CommandLevel(), bonus = GetBonusNum(id);
  // The cost is taken before the treat, so a guest who restores stamina adds to what is left.
  Notices notices{{NoticeType::SpecialCommand, OmotenashiNoticeType::CutIn, id}, AddStamina(-GetConsumeStamina(id))};
  Append(notices, Entertain(guest, bonus, choice));

  ++own->execNumDic[id];
  // The count must match exactly, so each threshold raises the level once, whatever the level is
  // by then. If a guest's treat has already lifted the shop to 3, reaching the count for level 2
  // makes it 4.
  for (int level = 2; level <= maxCommandLevel; ++level)
    if (GetExecNum() == constant[levelCount2 + level - 2]) {
      Append(notices, LevelUp());
      break;
    }
  notices.push_back(AddCharacteristicAtCommand(formerLevel));
  // Comes after the visit is counted, so a guest who has reached the limit isn't seated again.
  ChangeTarget();
  return notices;
}

// The treat decides what the bonus means: an amount, a chance in per cent or a number of turns.
// The choice is read as a partner or as an interaction, and just for the treats that ask for one.
Notices OmotenashiDataManager::Entertain(const Guest& guest, int bonus, int choice) {
  switch (guest.treat) {
    case Treat::Param:
      return AddParams({&guest.param, 1}, bonus);
    case Treat::AllParams:
      return AddParams(ParamTypeList, bonus);
    case Treat::LastingParam:
      // Bonuses for the same parameter add up; GetCommuEffectParam pays the sum with each
      // interaction of that kind.
      own->paramUpDic[guest.param] += bonus;
      NoteEffect(guest, bonus);
      return {};
    case Treat::QuietLevel:
    case Treat::LivelyLevel:
      return RandomManager::Judge(bonus) ? LevelUp() : Notices();
    case Treat::Condition:
      Prolong(guest, bonus);
      return {ChangeCondition(ConditionType::VeryGood)};
    case Treat::QuietLove:
    case Treat::LivelyLove:
      AddPartnerCharacterLoveValue(PartnerType(choice), bonus);
      return {NoticeInfo(GetPartnerCharacterName(PartnerType(choice)) + "ともっと仲良くなった！")};
    case Treat::GreatSuccess:
      return {NoticeInfo(fmt::format("{}ターンの間大成功率がアップ！", Prolong(guest, bonus)))};
    case Treat::PartnerJoin:
      return {NoticeInfo(fmt::format("{}ターンの間パートナーの参加率がアップ！", Prolong(guest, bonus)))};
    case Treat::Stamina:
      return {AddStamina(bonus)};
    case Treat::CommuLevel:
    case Treat::SecondCommuLevel:
      return {AddCommuLevel(ParamType(choice), bonus)};
  }
}

Notices OmotenashiDataManager::AddParams(std::span<const ParamType> params, int bonus) {
  // The notice compares the values before and after, so it shows what was really gained rather
  // than the bonus asked for. There must be at least one parameter, as the last line reads the
  // first.
  const ParamValue before = GetCurrentParam();
  ParamValue asked;
  for (const ParamType param : params) {
    AddCurrentParam(param, bonus, ParamUpType::Special, true, false);
    asked.AddVal(param, bonus);
  }
  if (params.size() > 1)
    return {IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(asked))};
  return {{NoticeType::ParamAtSpecial, params[0], before.GetVal(params[0]), GetCurrentParam(params[0])}};
}

void OmotenashiDataManager::NoteEffect(const Guest& guest, int bonus) {
  // A guest has one entry at most: a further visit replaces the older text and moves it to the
  // end.
  std::erase_if(own->activatedEffectList, [&](const auto& effect) { return effect.first == guest.id; });
  own->activatedEffectList.emplace_back(guest.id, fmt::format(fmt::runtime(guest.text), bonus));
}

NoticeInfo OmotenashiDataManager::AddCharacteristicAtCommand(int level) {
  // Level 3 asks for 1 and 2, level 4 for 2 and 3, level 5 for 3 and 4. Below level 3 the notice
  // is empty.
  return level < 3 ? NoticeInfo() : AddPartnerCharacteristic(std::vector{level - 2, level - 1});
}

// Doesn't check the stamina itself; CanChange answers that beforehand.
Notices OmotenashiDataManager::ExecChange() {
  AddActionNum(KeyActionType::Special);
  ChangeTarget();
  return {NoticeInfo("目指すお店の雰囲気を変えることにした"), AddStamina(-CostOfChange())};
}

// ---- levels

Notices OmotenashiDataManager::LevelUp() {
  if (CommandLevel() == maxCommandLevel) return {};
  // The level must rise before the ranges shrink, because their new width depends on it.
  ++own->commandLevel;
  ShrinkTargetRangeAtCommandLevelUp();
  return {NoticeInfo("おもてなしのレベルが上がった！"),
          NoticeInfo(fmt::format("おもてなしのレベルが{}になった！", CommandLevel()))};
}

// Each range moves a little, but stays within the previous one.
void OmotenashiDataManager::ShrinkTargetRangeAtCommandLevelUp() {
  // The width is 26 at level 2 and 11 at level 5. It falls by at least 4 each time and the shift
  // is 4 at most, which keeps the new range inside the old one. With a shift of 3 at level 2, 30
  // to 60 becomes 31 to 57 from the top or 33 to 59 from the bottom.
  const int width = 36 - 5 * CommandLevel();
  for (auto& [mood, upper, lower] : own->targetMoodRanges) {
    const bool keepsToTop = RandomManager::Judge(50);
    const int shift = RandomManager::RollDice(5);
    upper = keepsToTop ? upper - shift : lower + shift + width;
    lower = upper - width;
  }
}

// ---- lasting effects

int* OmotenashiDataManager::TurnsOf(Treat treat) {
  // Gives the address of the saved counter so that callers can change it in place. Prolong and the
  // countdown use it unchecked, so they may pass just these three treats.
  switch (treat) {
    case Treat::Condition:
      return &own->remainingTurnConditionVeryGood;
    case Treat::GreatSuccess:
      return &own->remainingTurnCommuGreatSuccessUp;
    case Treat::PartnerJoin:
      return &own->remainingTurnJoinPartnerUp;
    default:
      return nullptr;
  }
}

// The current turn is added, unless the effect is active already; for the joining of partners it is always added.
int OmotenashiDataManager::Prolong(const Guest& guest, int bonus) {
  NoteEffect(guest, bonus);
  int& turns = *TurnsOf(guest.treat);
  const bool countsThisTurn = turns == 0 || guest.treat == Treat::PartnerJoin;
  // A bonus of 3 on an inactive effect stores 4 and returns 3. With 2 turns left it stores 5, or 6
  // for the joining of partners.
  turns += bonus + countsThisTurn;
  return turns - 1;
}

void OmotenashiDataManager::UpdataEffectRemainingTurn() {
  for (const Treat treat : {Treat::Condition, Treat::GreatSuccess, Treat::PartnerJoin}) {
    int& turns = *TurnsOf(treat);
    turns = std::max(turns - 1, 0);
  }
}

std::vector<OmotenashiDataManager::ActivatedEffect> OmotenashiDataManager::GetActivatedEffectList() {
  std::vector<ActivatedEffect> effects;
  // Effects that have run out stay in the saved list and are skipped here. Those without a counter
  // last until the run ends.
  for (const auto& [id, text] : own->activatedEffectList) {
    const int* turns = TurnsOf(GuestOf(id).treat);
    if (!turns)
      effects.push_back({id, text});
    else if (*turns > 0)
      effects.push_back({id, text, *turns});
  }
  return effects;
}

// Any other condition ends the protection of the excellent condition.
void OmotenashiDataManager::SetCondition(ConditionType value) {
  IkuseiDataManager::SetCondition(value);
  // Checks the condition that results, not the one that was asked for.
  if (Condition() != ConditionType::VeryGood) own->remainingTurnConditionVeryGood = 0;
}

int OmotenashiDataManager::GetChangeConditionProbTurnStart() {
  const bool isProtected = own->remainingTurnConditionVeryGood > 0 && Condition() == ConditionType::VeryGood;
  return isProtected ? 0 : IkuseiDataManager::GetChangeConditionProbTurnStart();
}

bool OmotenashiDataManager::CanChangeIkuGetCondition() {
  // The counter alone is enough here, since SetCondition clears it as soon as the condition is no
  // longer VeryGood.
  return own->remainingTurnConditionVeryGood == 0 && IkuseiDataManager::CanChangeIkuGetCondition();
}

int OmotenashiDataManager::GetCorrectionCommuBigSuccess() {
  return own->remainingTurnCommuGreatSuccessUp > 0 ? constant[correctionCommuBigSuccess]
                                                   : IkuseiDataManager::GetCorrectionCommuBigSuccess();
}

// Whether partners join is drawn at the turn's start, before the turns are counted down.
float OmotenashiDataManager::ChangePartnerLoveCoeffAtCommuJoin(float coeff) {
  // A counter of 1 is about to drop to 0 in this turn, so it no longer counts. A stored 4 is seen
  // as 4, 3 and 2 at the next three draws, which makes three turns.
  return own->remainingTurnJoinPartnerUp > 1 ? constant.Float(partnerJoinCoeff) : coeff;
}

// Adds the sum gathered from LastingParam guests, and just to the parameter of the interaction
// itself.
ParamValue OmotenashiDataManager::GetCommuEffectParam(ParamType param) {
  ParamValue gains = IkuseiDataManager::GetCommuEffectParam(param);
  gains.AddVal(param, own->paramUpDic.Get(param));
  return gains;
}

}  // namespace Ikusei::Hospitality
