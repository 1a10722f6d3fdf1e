// TeapartyDataManager: the rules of the tea party mode. Interactions and gains fill a gauge; when it is full, the
// player serves a tea, or two at the highest level, each perhaps with a sweet that makes it less tiring. The levels of
// the interactions raise that of the tea party, which offers more kinds of tea.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Teaparty {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand; value2 and value3 are the teas.
enum class TeapartyNoticeType : int32_t { ExecTeaparty };
enum class TeaType : int32_t { None = -1, Straight, Ice, Herb, Blended, Specialty };
enum class TeaItemType : int32_t { None = -1, Trifle, Shortbread, MincePie, Scone };  // the sweets
constexpr int teaTypes = 5, teaItemTypes = 4;

enum Constant {
  Cost_Stamina_Tea1,                // the stamina for the first tea; the next four are for the others
  EffectValue1 = 5,                 // added to the gauge for a successful interaction
  EffectValue2,                     // added to the gauge for a failed interaction
  EffectValue3,                     // added to the gauge for each other gain of parameters
  Required_TeaLevel2,               // the levels of all interactions that make level 2; then those for levels 3 to 5
  Tea5_Probability_TeaLevel1 = 12,  // the chance of a Specialty tea at level 1; then those at levels 2 to 4
  Tea1_Bonus = 16,
  Tea2_Bonus,
  Tea4_Bonus,
  Tea5_Bonus,
  Sweet_Match_Bonus,
  Sweet_Normal_Bonus,
};

struct TeaInfo {
  std::string_view TeaName, Description, DetailDescription;
  int bonus = -1;  // the constant that the description mentions; -1: none
};
const TeaInfo& GetTeaInfo(TeaType tea);
struct TeaItemInfo {
  std::string_view TeaItemName, DetailDescription;
};
const TeaItemInfo& GetTeaItemInfo(TeaItemType teaItem);
bool IsMatching(TeaType tea, TeaItemType teaItem);

struct Cup {
  TeaType tea = TeaType::None;
  TeaItemType teaItem = TeaItemType::None;
  bool operator==(const Cup&) const = default;
};
using Cups = std::array<Cup, 2>;  // the second cup is for the highest level only

class TeapartyDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxTeapartyLv = 5, specialMaxTeaTurn = 3, fullGauge = 100;

  int JunnbiGauge() { return own->junnbiGauge; }  // the preparation of the next party, from 0 to fullGauge
  int SpecialTeaEffectTurn() { return own->specialTeaEffectTurn; }  // for how many turns the Specialty still works
  int MaxCommuLevel() override { return 10; }

  // ---- the level, and how far the interactions' levels lead towards the next
  int TeapartyLevel() { return own->teapartyLevel; }
  float CommuLevelPer();            // a share from 0 to 1
  std::string CommuLevelPerText();  // "12/20", or "MAX"
  std::string GetTeaDescription(TeaType tea) const;

  // ---- choosing, for the terminal. While an effect is running, nothing can be chosen
  const Cups& Choice() const { return choice; }
  Cups DuringTeas() { return own->during; }
  bool IsEffectRunning() { return DuringTeas() != Cups(); }
  void ResetSelectTeaAndTeaItem() { choice = {}; }
  void SelectTea(TeaType tea);
  void SelectTeaItem(TeaItemType teaItem);
  void CancelTea(size_t cup) { choice.at(cup).tea = TeaType::None; }
  void CancelTeaItem(size_t cup) { choice.at(cup).teaItem = TeaItemType::None; }
  bool IsOffered(TeaType tea) { return own->activeTeaDic.Get(tea); }
  bool CanSelect(TeaType tea);
  bool CanSelect(TeaItemType teaItem);
  int CountLeft(TeaItemType teaItem);  // how many the player has besides those that are chosen already
  int SpecialCommandConsumeStamina(Cup cup) const;
  bool CanExecTeaparty();
  Notices ExecTeaparty();  // triggers no skills or items

  // ---- what the mode changes
  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  Notices ExecRest() override;
  void ChangeCommuEffectBySpecialCommand(ParamValue& c, ParamType type) override;
  void AddCurrentParamByIndex(int idx, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem,
                              bool isMemories) override;
  void AddCurrentParams(ParamValue c, ParamUpType upType, bool isEffectedSkillAndItem, bool isMemories) override;
  SpecialCommandMessages CountGain(const NoticeInfo& notice) override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  std::vector<IkuEpiId> GetCurrentFrameEpisode(IkuEpiFrame frame) override;
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  std::string Prepare(int points);        // returns the text about it; empty if the gauge hasn't moved
  int GainsIn(const NoticeInfo& notice);  // that help to prepare the party
  int GetSumCommuLevel();
  int GetTeapartyLvMinValue(int level) const;
  void CalcTeapartyLevel();
  void EndShortEffects() { own->isActiveHerbTeaEffect = own->isActiveBlendedTeaEffect = false; }
  void ClearFinishedTeas();
  void OfferTeas(int levelBefore);
  std::vector<ParamType> GetNonMaxCommuLevelParamList();
  template <class T>
  T* FreePlace(T Cup::* place);
  NoticeInfo GetTeaEffect(TeaType tea);
  NoticeInfo RaiseCommuLevel(int levels);

  const ModeConstants constant{SpecialCommandId::Teaparty};

  struct TeapartyDataStorage {
    int junnbiGauge = 0, beforeJunnbiGauge = 0;
    int teapartyLevel = 1;
    OrderedMap<TeaType, bool> activeTeaDic;  // contains all teas; true: the tea is offered
    OrderedMap<TeaItemType, int> haveTeaItemDic;
    bool isActiveHerbTeaEffect = false, isActiveBlendedTeaEffect = false;  // these two work on the next interaction
    int specialTeaEffectTurn = 0;
    bool alreadyGetEpiParam = false;  // the gauge has been raised in this frame of episodes
    bool randomSpecialFlag = false;   // whether the Specialty tea is offered must be drawn again
    Cups during;                      // the cups whose effects are running
  };
  ModeState<TeapartyDataStorage> own{*this};

  Cups choice;
};

}  // namespace Ikusei::Teaparty
