/*
 * Runs the invitation mode on the state in own, which is also what is saved. Before each choice,
 * PrepareChoice either hands the invited cats out anew or places cats on the interactions. A
 * successful interaction then pays the bonus if an invitation is running, and otherwise may find a
 * cat or grass. ExecOsasoi moves the held cats into bonusCats and starts the invitation, which
 * ends with the next interaction or rest, whatever its result.
 */
#include "training/modes/invitation/osasoi_data_manager.h"

#include "data/training/part_result_info.h"
#include "data/training/user_training_data.h"
#include "training/rules/card_traits.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Invitation {

static void Fields(SaveArchive& a, Cat& cat) {
  a(0, cat.type);
  a(1, cat.param);
}

void OsasoiDataManager::SetUpMode() {
  // A resumed run keeps its state instead of being given empty slots and zero bonuses.
  if (IsComeback) return;
  own->haveCats.resize(MaxHaveCatCount);
  for (const ParamType commu : ParamTypeList) own->commuButtonCat.Add(commu, CatType::None);
  for (const PartnerType partner : GetPartnerTypeList()) own->partnerSpecialBonus.Add(partner, 0);
}

void OsasoiDataManager::Fields(SaveArchive& a) {
  OsasoiDataStorage& run = *own;
  a(163, run.catItemCount);
  a(164, run.commuButtonCat);
  a(165, run.haveCats);
  a(166, run.partnerSpecialBonus);
  a(167, run.duringOsasoi);
  a(168, run.duringOsasoiBonusPartner);
  a(169, run.bonusCats);
  if (!a.IsReading()) return;
  const auto isKnown = [](CatType type) { return type >= CatType::N && type <= CatType::None; };
  // HasFreeSlot reads the last slot and ExecOsasoi the first three, so a save with another number
  // of slots or an unknown type of cat is refused.
  if (run.haveCats.size() != MaxHaveCatCount || !std::ranges::all_of(run.haveCats, isKnown, &Cat::type) ||
      !std::ranges::all_of(run.commuButtonCat, [&](const auto& entry) { return isKnown(entry.second); }))
    throw BadSave("not three cats");
}

// ---- the partners

ParamType OsasoiDataManager::GetPartnerParamType(PartnerType partner) {
  return AttributeOf(State().partnerCharacterCardIDDic.at(partner));
}

CatType OsasoiDataManager::PartnerAttributeSameCatParam(PartnerType partner) {
  const ParamType attribute = GetPartnerParamType(partner);
  // Rare comes first, so a partner who likes both a rare and a normal cat is reported with the
  // rare one.
  for (const CatType type : {CatType::R, CatType::N})
    if (Contains(own->haveCats, Cat{type, attribute})) return type;
  return CatType::None;
}

bool OsasoiDataManager::IsFriend(PartnerType partner) const {
  const auto& training = *Store().user_training_data;
  // The friend's card is matched by number: with five partners it can only be the partner whose
  // value is 5.
  return training.support_card && training.support_isFriend && size_t(partner) == Partners().size();
}

std::vector<PartnerType> OsasoiDataManager::RewardedPartners() {
  std::vector<PartnerType> rewarded = GetPartnerTypeList();
  std::erase_if(rewarded, [this](PartnerType partner) { return IsFriend(partner); });
  return rewarded;
}

// ---- before each choice of an action, also in a sub-turn

StageResult OsasoiDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  // The common part runs first, so that the cats are drawn from the state it leaves behind.
  StageResult result = common();
  if (stage == ComebackTimingType::OnSubTurn) PrepareChoice();
  return result;
}

Notices OsasoiDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  PrepareChoice();
  return {};
}

void OsasoiDataManager::PrepareChoice() {
  // While an invitation runs, the holders are drawn again before each choice. The cats on the
  // interactions are cleared in any case and return only if there is grass to lure them and a slot
  // to keep them.
  if (DuringOsasoi()) RandomOsasoiBonusPartner();
  for (auto& [commu, cat] : own->commuButtonCat) cat = CatType::None;
  if (!DuringOsasoi() && CatItemCount() > 0 && HasFreeSlot()) RandomCommuButtonCat();
}

// Looking at the last slot is enough, because NewCatGet fills them from the front.
bool OsasoiDataManager::HasFreeSlot() { return own->haveCats.back().type == CatType::None; }

void OsasoiDataManager::RandomCommuButtonCat() {
  std::vector candidates(ParamTypeList.begin(), ParamTypeList.end());
  // Puts cats on two different interactions; erasing the first from the candidates keeps it from
  // being drawn twice. Each is rare or normal by its own draw.
  for (int cats = 2; cats > 0; --cats) {
    const ParamType commu = RandomManager::OneOf(candidates);
    own->commuButtonCat[commu] = RandomManager::Judge(constant[RareCat_Probability]) ? CatType::R : CatType::N;
    std::erase(candidates, commu);
  }
}

void OsasoiDataManager::RandomOsasoiBonusPartner() {
  // Each interaction gets its own distribution of the full set of cats, so a partner can hold one
  // at several of them. Only one interaction is carried out, so only its holders count.
  for (const ParamType commu : ParamTypeList) {
    std::vector<CatGuest> guests;
    for (const auto& [partner, join] : GetPartnerCharacterCommuJoinInfoDic(commu))
      guests.emplace_back(partner, GetPartnerParamType(partner), join.joinProb, IsMaxBonus(partner));
    own->duringOsasoiBonusPartner[commu] = HandOutCats(guests, own->bonusCats);
  }
}

// ---- an invitation

Notices OsasoiDataManager::ExecOsasoi() {
  AddActionNum(KeyActionType::Special);
  own->duringOsasoi = true;
  // Empties the slots and keeps the old cats in one step. The new vector has the full three slots,
  // as HasFreeSlot and NewCatGet rely on them. Nobody holds a cat yet: that happens in the next
  // PrepareChoice.
  own->bonusCats = std::exchange(own->haveCats, std::vector<Cat>(MaxHaveCatCount));
  const auto& cats = own->bonusCats;
  return {{NoticeType::SpecialCommand, OsasoiNoticeType::ExecOsasoi, cats[0].type, cats[1].type, cats[2].type}};
}

// ExecCommu gives this chance to those whom a cat leads.
IkuseiDataManager::PartnerShowInfo OsasoiDataManager::GetPartnerShowInfo(ParamType param) {
  PartnerShowInfo shown = IkuseiDataManager::GetPartnerShowInfo(param);
  for (const auto& [partner, cat] : CatHoldersOf(param))
    if (!IsForceOutCommu(partner)) shown[partner].first.joinProb = constant[JoinCommuRate];
  return shown;
}

Notices OsasoiDataManager::ExecCommu(ParamType type) {
  // Has to come before the base's ExecCommu, so that it already works with the changed chances.
  for (const auto& [partner, cat] : CatHoldersOf(type))
    ChangePartnerJoinProb(partner, type, constant[JoinCommuRate], false);
  return IkuseiDataManager::ExecCommu(type);
}

void OsasoiDataManager::AddOsasoiBonus(ParamType type) {
  const CatHolders holders = CatHoldersOf(type);
  for (const auto& [partner, cat] : holders) {
    if (!Joins(partner, type)) continue;
    // The constants alternate normal and rare for one, two and three holders. With three holders,
    // a rare cat reads offset 2 * 2 + 1 = 5. Holders who didn't join earn nothing but still count
    // towards the number.
    const int points = constant[NormalCat_Bonus1 + 2 * (int(holders.size()) - 1) + int(cat)];
    int& bonus = own->partnerSpecialBonus[partner];
    bonus = std::min(bonus + points, constant[Max_Bonus]);
  }
}

void OsasoiDataManager::ResetOsasoiBonusPartner() {
  own->duringOsasoi = false;
  own->duringOsasoiBonusPartner.clear();
}

// The cats that were sent out don't return.
Notices OsasoiDataManager::EndInvitation(Notices notices) {
  // The base's action has already run when its notices arrive here, so it still saw the invitation
  // as active.
  if (DuringOsasoi()) ResetOsasoiBonusPartner();
  return notices;
}

Notices OsasoiDataManager::FailedCommu(ParamType type) { return EndInvitation(IkuseiDataManager::FailedCommu(type)); }
Notices OsasoiDataManager::ExecCommuForceRest() { return EndInvitation(IkuseiDataManager::ExecCommuForceRest()); }
Notices OsasoiDataManager::ExecRest() { return EndInvitation(IkuseiDataManager::ExecRest()); }

// ---- finding cats

Notices OsasoiDataManager::SuccessedCommu(ParamType type) {
  if (!DuringOsasoi()) return SuccessedCommuWith(type, {FindCatOrGrass(type)});
  // The bonus must be added before the reset, which clears the holders it is calculated from.
  AddOsasoiBonus(type);
  ResetOsasoiBonusPartner();
  return SuccessedCommuWith(type, {});
}

NoticeInfo OsasoiDataManager::FindCatOrGrass(ParamType type) {
  const CatType shown = CommuButtonCat(type);
  // At most one thing is found, in this order: a joined partner lures a rare cat without using up
  // grass, the waiting cat comes for one grass, or new grass may turn up. With all slots full,
  // only the first is ruled out here.
  const bool isWaiting = CatItemCount() > 0 && shown != CatType::None;
  const PartnerType friendOfCats = HasFreeSlot() ? RandomUseCatItemByCatLoveChara(type) : PartnerType::None;
  if (friendOfCats != PartnerType::None) {
    // If a cat was waiting, the partner's cat takes the parameter of the interaction, even where a
    // normal one was shown; otherwise it takes the partner's own.
    NewCatGet(CatType::R, isWaiting ? type : GetPartnerParamType(friendOfCats));
    return NoticeInfo(GetPartnerCharacterName(friendOfCats) + "に誘い出されたようだ");
  }
  if (isWaiting) {
    NewCatGet(shown, type);
    --own->catItemCount;
    return NoticeInfo(GetCharacterName(MainCharacterCharaId) + "が猫舞の穂で誘い出した");
  }
  if (!RandomManager::Judge(constant[Grass_Probability])) return {};
  ++own->catItemCount;
  return NoticeInfo("猫舞の穂 +1");
}

static size_t LoveForCats(CharaId chara) {  // 0 is the highest
  // The result serves both as an index into byLove and as an offset from Favorite_Bonus1: 8 gives
  // 0, 9 gives 1, and a character in neither list, such as 3, gives 2.
  constexpr std::array high{2, 8, 10, 13, 15, 20, 21}, normal{4, 6, 9, 11, 16, 17, 19};
  return Contains(high, int(chara)) ? 0 : Contains(normal, int(chara)) ? 1 : 2;
}

PartnerType OsasoiDataManager::RandomUseCatItemByCatLoveChara(ParamType type) {
  std::array<std::vector<PartnerType>, 3> byLove;
  for (const PartnerType partner : GetJoinedPartners(type))
    byLove[LoveForCats(GetPartnerCharacterCharaId(partner))].push_back(partner);
  // Those who love cats most are tried first, in random order within a group. Each has one try, as
  // a failure removes them, so the loop ends with a success or with nobody left.
  for (size_t love = 0; love < byLove.size(); ++love)
    while (!byLove[love].empty()) {
      const PartnerType partner = RandomManager::OneOf(byLove[love]);
      if (RandomManager::Judge(constant.Float(Favorite_Bonus1 + int(love)))) return partner;
      std::erase(byLove[love], partner);
    }
  return PartnerType::None;
}

void OsasoiDataManager::NewCatGet(CatType cat, ParamType param) {
  // Taking the first empty slot keeps the empty ones last. If all are full, the cat is dropped
  // without a notice.
  const auto slot = std::ranges::find(own->haveCats, CatType::None, &Cat::type);
  if (slot != own->haveCats.end()) *slot = {cat, param};
}

Manager::IkuseiData::SpecialCommandInfo OsasoiDataManager::GetSpecialCommandInfo() {
  Manager::IkuseiData::SpecialCommandInfo info;
  // The rates carry no partner, so their order is what links them to the partners: that of
  // RewardedPartners, with zeros included.
  for (const PartnerType partner : RewardedPartners())
    info.invite_card_exp_bonus_rates.push_back(SpecialBonus(partner));
  return info;
}

}  // namespace Ikusei::Invitation
