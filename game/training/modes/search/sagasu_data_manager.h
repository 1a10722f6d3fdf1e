// SagasuDataManager: the rules of the search mode. At a turn's start the trained character or a partner may get lost.
// While the trained character is lost, nothing but a search is possible. A search finds them, and the next interaction
// is a great success. If partners are lost, it either brings some back, with more love and a better bonus, or meets
// another of the player's cards, which teaches a characteristic.
#pragma once

#include "training/modes/search/sagasu_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Search {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class SagasuNoticeType : int32_t { MainCharaFind = 1, PartnerCharaFind };

class SagasuDataManager : public IkuseiDataManager {
 public:
  static constexpr int nobody = -1, mainCharacter = 0;         // used instead of a partner's slot
  static constexpr IkuEpiId lostEpisode{-3}, backEpisode{-4};  // these aren't in the table of episodes

  // The character that was drawn at the turn's start gets lost now. Returns the partner's slot, mainCharacter or
  // nobody.
  int ApplyLostCharacterData();
  bool IsLostMainCharacter() { return own->isLostMainCharacter; }
  std::vector<PartnerType> GetLostPartnerCharacterList() { return own->lostPartnerCharacterList; }
  int GetLostCount();
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  Notices ExecSagasuCommand();

  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  void ExecSpecialCommandProcessOnStartTurn() override;
  bool CanShowMainCharacter() override { return !IsLostMainCharacter(); }
  bool IsForceOutCommuSpecialCommandData(PartnerType partner) override;
  int GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner) override;
  int GetCommuGreatSuccessProb(ParamType type) override;  // 100% once, after the trained character was found
  std::string GetEpisodeFileName(IkuEpiId id) override;
  std::vector<std::string> GetAllEpisodeFileName() override;
  bool IsShowEpisodeTitleCutIn(IkuEpiId id) override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  void LotteryLostCharacter();
  void RestoreCommuBonus();
  Notices FindMainCharacter();
  Notices ExecNormalEffect();
  Notices ExecSpecialEffect();
  Notices Meet(CardId card, CharacteristicId gift);
  DropItemType LotteryItemDropReturnPartner() const;

  const ModeConstants constant{SpecialCommandId::Sagasu};

  struct SagasuDataStorage {
    int lostCharacterIdx = nobody;                            // drawn by lot, but not yet lost
    bool isLostMainCharacter = false, findBonusFlag = false;  // findBonusFlag: the next interaction is a great success
    std::vector<PartnerType> lostPartnerCharacterList;
    // The partners with a raised bonus, and for how many turns they have had it.
    OrderedMap<PartnerType, int> commuBonusUpElapsedTurnList;
    OrderedSet<int> gatherBonusPartSet;  // the parts at whose end nobody was lost, which are rewarded
  };
  ModeState<SagasuDataStorage> own{*this};
};

}  // namespace Ikusei::Search
