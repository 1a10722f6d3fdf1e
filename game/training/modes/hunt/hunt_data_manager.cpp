/*
 * Keeps the player's trinkets and derives the mode's other rules from them. ExecHunt draws the
 * finds and updates three saved values: the number of hunts, the count of each type and the finds
 * in each part. The remaining methods compute from these on every call, so a find takes effect at
 * once. Kinds of one metal scale the results of the base class, the number of hunts raises the
 * odds of drops, and the finds of past parts decide when the market is closed and how likely
 * brooches are.
 */
#include "training/modes/hunt/hunt_data_manager.h"

#include "data/training/part_result_info.h"
#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Hunt {

constexpr int kindsOfAMetal = 3;

std::string GetHuntItemName(HuntItemType type) {
  constexpr std::string_view metals[] = {"金", "銀", "銅"}, trinkets[] = {"ブローチ", "ペンダント", "指輪"};
  if (int(type) < 1 || int(type) > huntItemTypes) return "";
  return fmt::format("{}の{}", metals[size_t(MetalOf(type))], trinkets[size_t(TrinketOf(type))]);
}

void HuntDataManager::SetUpMode() {
  // After a comeback the counts are those that went through Fields, so no zeros are put in.
  if (IsComeback) return;
  for (int type = 1; type <= huntItemTypes; ++type) own->huntItemPossessionDic.Add(HuntItemType(type), 0);
}

void HuntDataManager::Fields(SaveArchive& a) {
  a(79, own->huntNum);
  a(80, own->huntItemPossessionDic);
  a(81, own->huntItemNumEachPart);
}

// ---- the market

bool HuntDataManager::WasEmptied(int partNo) {
  // Asking about a part without finds, or about part 0 or -1, gives null and so false. The
  // comparison is >= because one hunt can find several trinkets and pass the limit.
  const int* found = own->huntItemNumEachPart.Find(partNo);
  return found && *found >= constant[maxHuntItemNum];
}

int HuntDataManager::GetAddLotteryRateBroochHunt() {
  // Starts two parts back because the part right after an emptied one is closed. If part 1 was
  // emptied, the bonus holds from part 3 on; emptying more parts doesn't add to it.
  for (int part = CurrentPartNo() - 2; part >= 1; --part)
    if (WasEmptied(part)) return constant[addLotteryRateBrooch];
  return 0;
}

HuntItemType HuntDataManager::LotteryDropHuntItem() {
  std::vector<int> weights;
  // The rates are read by offset from goldBroochRate, so those constants must stand in the order
  // of HuntItemType. Types start at 1 and kinds at 0, hence the + 1; a lottery without a result
  // falls back to type 1.
  for (int kind = 0; kind < huntItemTypes; ++kind)
    weights.push_back(constant[goldBroochRate + kind] +
                      (TrinketOf(HuntItemType(kind + 1)) == Trinket::Brooch ? GetAddLotteryRateBroochHunt() : 0));
  return HuntItemType(RandomManager::Lottery(weights).value_or(0) + 1);
}

NoticeInfo HuntDataManager::FindItem() {
  const HuntItemType type = LotteryDropHuntItem();
  const int count = ++own->huntItemPossessionDic[type], countInPart = ++own->huntItemNumEachPart[CurrentPartNo()];
  std::string message = "「" + GetHuntItemName(type) + "」を手に入れた。\n";
  // Only the first trinket of a type can change the effect. The count has already been raised, so
  // the text describes the new strength.
  if (count == 1) message += GetHuntItemEffect(MetalOf(type)) + "\n";
  return NoticeInfo(NoticeType::SpecialCommand, HuntNoticeType::GetItem, type, count, countInPart)
      .WithText(message + "アイテムドロップ率アップ");
}

Notices HuntDataManager::ExecHunt() {
  AddActionNum(KeyActionType::Special);
  ++own->huntNum;
  Notices notices{FindItem()};
  // The first find is certain. Each further one needs another successful draw, and the first
  // failure ends the hunt: with a maximum of 3, at most two draws are made.
  for (int more = constant[maxHuntItemDropNum] - 1; more > 0 && RandomManager::Judge(constant[huntItemDropProb]);
       --more)
    notices.push_back(FindItem());
  notices.emplace_back(NoticeType::SpecialCommand, HuntNoticeType::Hide);
  // The cost is computed after the finds, so a new kind of silver trinket already counts for this
  // hunt.
  notices.push_back(AddStamina(-ConsumeStamina()));
  return notices;
}

int HuntDataManager::ConsumeStamina() {
  return FloorToInt(Coefficient(Metal::Silver) * float(constant[consumeStaminaBase]));
}

// ---- the effects of a metal's trinkets

int HuntDataManager::KindsOf(Metal metal) {
  int kinds = 0;
  // Counts types, not trinkets: five of the same type are still one kind.
  for (const auto& [type, count] : own->huntItemPossessionDic) kinds += MetalOf(type) == metal && count > 0;
  return kinds;
}

float HuntDataManager::Coefficient(Metal metal) {
  // One entry for each metal, in the order of Metal. The constants for two and three kinds must
  // follow the first directly, as two kinds read first + 1. Without any kind the factor is 1,
  // which changes nothing.
  constexpr int first[] = {huntItemCoeffCommuGreatSuccess1, huntItemCoeffConsumeStamina1, huntItemCoeffCommuBonus1};
  const int kinds = std::min(KindsOf(metal), kindsOfAMetal);
  return kinds == 0 ? 1 : constant.Float(first[size_t(metal)] + kinds - 1);
}

std::string HuntDataManager::GetHuntItemEffect(Metal metal) {
  constexpr std::string_view effects[] = {"交流大成功率 {}アップ", "消費スタミナ {}ダウン",
                                          "パートナーボーナス {}アップ"};
  constexpr std::string_view sizes[] = {"小", "中", "大"};
  const int kinds = std::min(KindsOf(metal), kindsOfAMetal);
  // The format string is picked at run time, so fmt can't check it during compilation and needs
  // fmt::runtime.
  return kinds == 0 ? "" : fmt::format(fmt::runtime(effects[size_t(metal)]), sizes[kinds - 1]);
}

int HuntDataManager::GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner) {
  // The explicit call to the base class gives the unscaled value; the product is rounded down, so
  // 1.5 times 5 becomes 7.
  return FloorToInt(Coefficient(Metal::Copper) *
                    float(IkuseiDataManager::GetPartnerCharacterCommuBonus(commu, partner)));
}

int HuntDataManager::GetConsumeStaminaAtCommuBaseValue(ParamType type) {
  return FloorToInt(Coefficient(Metal::Silver) * float(IkuseiDataManager::GetConsumeStaminaAtCommuBaseValue(type)));
}

int HuntDataManager::GetCommuGreatSuccessProb(ParamType type) {
  return FloorToInt(Coefficient(Metal::Gold) * float(IkuseiDataManager::GetCommuGreatSuccessProb(type)));
}

// ---- drops. A brooch counts as a rare one, a pendant as a normal one

bool HuntDataManager::JudgeDropR() {
  return RandomManager::Judge(float(DropProbR) + constant.Float(dropUpProbR) * float(own->huntNum));
}

bool HuntDataManager::JudgeDropN() {
  return RandomManager::Judge(float(DropProbN) + constant.Float(dropUpProbN) * float(own->huntNum));
}

int HuntDataManager::CountOf(Trinket trinket) {
  int total = 0;
  // Unlike KindsOf, this adds up the trinkets: three gold brooches and one silver make 4.
  for (const auto& [type, count] : own->huntItemPossessionDic) total += TrinketOf(type) == trinket ? count : 0;
  return total;
}

int HuntDataManager::GetAPISendDropNum(DropItemType type) {
  const int trinkets = type == DropItemType::Rare     ? CountOf(Trinket::Brooch)
                       : type == DropItemType::Normal ? CountOf(Trinket::Pendant)
                                                      : 0;
  return IkuseiDataManager::GetAPISendDropNum(type) + trinkets;
}

std::vector<DropItemType> HuntDataManager::GetDropItemShownScenarioResult() {
  std::vector<DropItemType> drops = IkuseiDataManager::GetDropItemShownScenarioResult();
  // One entry for each trinket, with the same mapping as GetAPISendDropNum; the two must change
  // together, or the drops shown would differ from the number sent.
  drops.insert(drops.end(), size_t(CountOf(Trinket::Brooch)), DropItemType::Rare);
  drops.insert(drops.end(), size_t(CountOf(Trinket::Pendant)), DropItemType::Normal);
  return drops;
}

// ---- the report

std::pair<int, int> HuntDataManager::GetResultBonus(HuntItemType type) {
  const int count = own->huntItemPossessionDic.Get(type);
  // The money constants must follow the order of the types too: type 1 reads goldBroochToYen
  // itself.
  return {count, count * constant[goldBroochToYen + int(type) - 1]};
}

Manager::IkuseiData::SpecialCommandInfo HuntDataManager::GetSpecialCommandInfo() {
  Manager::IkuseiData::SpecialCommandInfo info;
  // Types the player doesn't own are listed as well, so a type's count is found at its number
  // minus 1.
  for (int type = 1; type <= huntItemTypes; ++type)
    info.flea_market_items.push_back(own->huntItemPossessionDic.Get(HuntItemType(type)));
  return info;
}

}  // namespace Ikusei::Hunt
