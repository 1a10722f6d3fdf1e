#include "training/modes/search/sagasu_data_manager.h"

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/mission/characteristic_table.h"
#include "data/training/part_result_info.h"
#include "training/rules/card_traits.h"
#include "training/rules/param_gains.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"
#include "util/names.h"

namespace Ikusei::Search {

void SagasuDataManager::Fields(SaveArchive& a) {
  a(68, own->lostCharacterIdx);
  a(69, own->isLostMainCharacter);
  a(70, own->findBonusFlag);
  a(71, own->lostPartnerCharacterList);
  a(72, own->commuBonusUpElapsedTurnList);
  a(73, own->gatherBonusPartSet);
}

StageResult SagasuDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  if (stage == ComebackTimingType::OnStartActionSelect) ApplyLostCharacterData();
  if (stage == ComebackTimingType::OnEndPart && GetLostCount() == 0) own->gatherBonusPartSet.Add(CurrentPartNo());
  return common();
}

void SagasuDataManager::ExecSpecialCommandProcessOnStartTurn() {
  LotteryLostCharacter();
  RestoreCommuBonus();
}

// ---- getting lost

int SagasuDataManager::GetLostCount() { return IsLostMainCharacter() + int(own->lostPartnerCharacterList.size()); }

void SagasuDataManager::LotteryLostCharacter() {
  const bool isWeak = Condition() == ConditionType::Injury || Condition() == ConditionType::Cold;
  if (!RandomManager::Judge(constant[isWeak ? lostProbAtInjuryOrCold : lostProbAtNormal])) return;
  const int weights = isWeak ? partnerCharacterLostLotteryRateAtInjuryOrCold : partnerCharacterLostLotteryRateAtNormal;
  const auto isMain = RandomManager::Lottery(std::array{constant[weights], constant[weights + 1]});
  if (isMain == 1) {
    if (!IsLostMainCharacter()) own->lostCharacterIdx = mainCharacter;
    return;
  }
  std::vector<PartnerType> candidates = GetPartnerTypeList();
  std::erase_if(candidates, [&](PartnerType partner) { return Contains(own->lostPartnerCharacterList, partner); });
  if (!candidates.empty()) own->lostCharacterIdx = int(RandomManager::OneOf(candidates));
}

int SagasuDataManager::ApplyLostCharacterData() {
  const int lost = std::exchange(own->lostCharacterIdx, nobody);
  if (lost == mainCharacter) own->isLostMainCharacter = true;
  if (lost > mainCharacter) own->lostPartnerCharacterList.push_back(PartnerType(lost));
  return lost;
}

bool SagasuDataManager::IsForceOutCommuSpecialCommandData(PartnerType partner) {
  return own->lostCharacterIdx == int(partner) || Contains(own->lostPartnerCharacterList, partner);
}

// ---- the effects on later turns

int SagasuDataManager::GetCommuGreatSuccessProb(ParamType type) {
  return std::exchange(own->findBonusFlag, false) ? 100 : IkuseiDataManager::GetCommuGreatSuccessProb(type);
}

int SagasuDataManager::GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner) {
  const int bonus = IkuseiDataManager::GetPartnerCharacterCommuBonus(commu, partner);
  return own->commuBonusUpElapsedTurnList.contains(partner) ? bonus * constant[commuBonusUpValue] : bonus;
}

void SagasuDataManager::RestoreCommuBonus() {
  auto& raised = own->commuBonusUpElapsedTurnList;
  for (auto entry = raised.begin(); entry != raised.end();)
    entry = ++entry->second > constant[commuBonusUpTurnNum] ? raised.erase(entry) : std::next(entry);
}

// ---- a search

Notices SagasuDataManager::ExecSagasuCommand() {
  AddActionNum(KeyActionType::Special);
  Notices notices{AddStamina(-constant[consumeStamina])};
  if (IsLostMainCharacter()) Append(notices, FindMainCharacter());
  if (!own->lostPartnerCharacterList.empty())
    Append(notices, RandomManager::Judge(constant[normalEffectProb]) ? ExecNormalEffect() : ExecSpecialEffect());
  return notices;
}

Notices SagasuDataManager::FindMainCharacter() {
  own->isLostMainCharacter = false;
  own->findBonusFlag = true;
  ParamGains gains(*this);
  for (const ParamType type : ParamTypeList) gains.Add(type, constant[givenParam]);
  return {NoticeInfo(MainCharacterName + "が見つかった。"),
          NoticeType::ShowMainCharacter,
          gains.Notice(),
          {NoticeType::SpecialCommand, SagasuNoticeType::MainCharaFind}};
}

// The character who got lost first always returns.
Notices SagasuDataManager::ExecNormalEffect() {
  std::vector<PartnerType> returned;
  for (const PartnerType partner : own->lostPartnerCharacterList)
    if (returned.empty() || RandomManager::Judge(constant[returnProb])) returned.push_back(partner);
  for (const PartnerType partner : returned) {
    AddPartnerCharacterLoveValue(partner, constant[partnerCharacterGivenLoveValue]);
    own->commuBonusUpElapsedTurnList[partner] = 0;
    std::erase(own->lostPartnerCharacterList, partner);
  }
  const DropItemType drop = LotteryItemDropReturnPartner();
  storage().dropItemList.push_back(drop);
  return {{NoticeType::SpecialCommand, SagasuNoticeType::PartnerCharaFind,
           IkuseiUtil::ConvertPartnerFlagFromList(returned)},
          {NoticeType::ItemDrop, drop, GetDropNum(drop)},
          NoticeInfo("5ターンの間パートナーボーナスが2倍！！")};
}

DropItemType SagasuDataManager::LotteryItemDropReturnPartner() const {
  return RandomManager::Lottery(std::array{DropProbN, DropProbR}) == 1 ? DropItemType::Rare : DropItemType::Normal;
}

// The partners stay lost. Instead, another character of whom the player has a card joins, if there is any.
Notices SagasuDataManager::ExecSpecialEffect() {
  std::vector<CharaId> ofRun{MainCharacterCharaId};
  for (const PartnerType partner : GetPartnerTypeList()) ofRun.push_back(GetPartnerCharacterCharaId(partner));
  Manager::MyCard::Cards strangers = Store().my_card->GetAll();
  std::erase_if(strangers, [&](const auto& card) {
    return Contains(ofRun, Store().character_card_table->GetInfo(card->card_id).chara_id);
  });
  if (strangers.empty()) return ExecNormalEffect();
  const auto& stranger = *RandomManager::OneOf(strangers);

  CharacteristicRankDic ranks;
  for (const GivenCharacteristic& gift : GiftsOf(stranger.card_id, stranger.level))
    ranks[Store().characteristic_table->GetInfo(gift.tokusei_id).rank].push_back(gift.tokusei_id);
  if (ranks.empty()) {
    IkuseiUtil::DisplayLogIfDebugOrEditor(
        fmt::format("特殊効果が発動しましたが\ncard_give_characteristicが設定されていません\ncard_id : {}",
                    int(stranger.card_id)),
        5);
    return {};
  }
  return Meet(stranger.card_id, LotteryCharacteristicRankDic(ranks));
}

Notices SagasuDataManager::Meet(CardId card, CharacteristicId gift) {
  using enum NoticeType;
  const CharaId chara = Store().character_card_table->GetInfo(card).chara_id;
  Notices scene{MoveLeftMainCharacter,
                {ShowNonPartyCharacter, card},
                NoticeInfo("森の中で" + GetCharacterName(chara) + "と遭遇した。"),
                WaitTouch};
  Append(scene, Teach(gift, chara, int(chara)));
  Append(scene, {{HideNonPartyCharacter, card}, MoveCenterMainCharacter});
  return scene;
}

// ---- its episodes

static bool IsOwn(IkuEpiId id) { return id == SagasuDataManager::lostEpisode || id == SagasuDataManager::backEpisode; }

std::string SagasuDataManager::GetEpisodeFileName(IkuEpiId id) {
  if (!IsOwn(id)) return IkuseiDataManager::GetEpisodeFileName(id);
  return fmt::format("{}{}{}{}", id == lostEpisode ? "iku_lost_epi_" : "iku_back_epi_", int(MainCharacterCharaId),
                     GetMainCharacterIsAdult() ? "_1" : "", IkuseiUtil::EpisodeFileSuffix);
}

std::vector<std::string> SagasuDataManager::GetAllEpisodeFileName() {
  std::vector<std::string> names = IkuseiDataManager::GetAllEpisodeFileName();
  for (const IkuEpiId id : {lostEpisode, backEpisode}) names.push_back(GetEpisodeFileName(id));
  return names;
}

bool SagasuDataManager::IsShowEpisodeTitleCutIn(IkuEpiId id) {
  return !IsOwn(id) && IkuseiDataManager::IsShowEpisodeTitleCutIn(id);
}

Manager::IkuseiData::SpecialCommandInfo SagasuDataManager::GetSpecialCommandInfo() {
  return {.gather_bonus_count = int(own->gatherBonusPartSet.size())};
}

}  // namespace Ikusei::Search
