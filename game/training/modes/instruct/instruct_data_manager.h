// InstructDataManager: the rules of the instruction book. The player chooses a form to aim for, and the book grades
// each parameter by what that form asks for. Better grades bring ink, with which a wanted characteristic is written
// into the run or any other erased from it.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Instruct {

// From far below the form's range to just below it, within it, and beyond.
enum class InstructHyouka : int32_t {
  None,
  Hyouka_1,
  Hyouka_2,
  Hyouka_3,
  Hyouka_4,
  Hyouka_5,
  Hyouka_6,
  Open
};  // Open: any value will do
enum class InstructBookNoticeType : int32_t { Write, Delete };  // value1 of the mode's own notices; value2: what

class InstructDataManager : public IkuseiDataManager {
 public:
  MissionCharaId TargetMissionCharaId() { return own->targetMissionCharaId; }  // none until it is chosen
  void SetTargetMissionChara(MissionCharaId id);                               // once in a run
  std::vector<MissionCharaId> GetMissionIdList();

  // ---- grades, always those of the moment
  using Grades = std::array<InstructHyouka, 5>;  // from Passion to Pride
  Grades GetHyoukaList();
  static std::pair<int, int> GetHyoukaValue(const Grades& grades);  // their total, and how many exceed the form's range
  int GetHyoukaRank();                                              // 1 to 5

  // ---- ink
  int InkCount() { return own->inkCount; }
  NoticeInfo CheckGetInk();
  bool HasInkToCome() { return std::ranges::count(own->isInkGetList, false) > 0; }

  // ---- characteristics
  struct Necessary {
    CharacteristicId id{};
    bool isHeld = false, isErased = false;
  };
  std::vector<Necessary> GetNecessaryCharacteristicList();
  std::vector<CharacteristicId> GetUnNecessaryCharacteristicList();   // held, though the form refuses them
  std::vector<CharacteristicId> GetOtherPossessCharacteristicList();  // held, and all the same to the form
  int WriteCost() const { return constant[Cost_Stamina]; }
  bool CanWriteCharacteristic();
  bool CanDeleteCharacteristic();
  Notices WriteSpecialCommand();
  Notices DeleteSpecialCommand(CharacteristicId id);

  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  static constexpr size_t inks = 4;
  enum Constant {
    Ink_Get_Rating1,  // the totals that bring ink
    Cost_Stamina = 4,
    Need_Param_AdjustValue1,  // how far below the form's range the lower grades begin
    Need_Param_AdjustValue2,
    Need_Param_AdjustValue3,
    Rank2_Value,        // the totals of the ranks up to 4
    Rank1_N_RL = 11,    // the weights of the characteristics' ranks from N to SSR, for each rank of the book
    Add_SSR_RL_1 = 31,  // in the best condition
    Add_SR_RL_1,
    Add_SSR_RL_2,  // in a good one
    Add_SR_RL_2,
    Add_R_RL_2,
  };

  void CheckDeleteCharacteristicList();
  std::vector<CharacteristicId> CharacteristicTerms(bool areWanted);
  std::vector<CharacteristicId> WriteCandidates();
  std::array<int, 4> GetCharacteristicRankWeights();
  CharacteristicId GetRandomCharacteristicId();

  const ModeConstants constant{SpecialCommandId::InstructBook};

  struct InstructDataStorage {
    MissionCharaId targetMissionCharaId{};
    int inkCount = 0;
    std::vector<CharacteristicId> deleteCharacteristicIdList;  // erased, and not held again since
    std::vector<bool> isInkGetList = std::vector<bool>(inks);  // each total brings its ink once
  };
  ModeState<InstructDataStorage> own{*this};
};

}  // namespace Ikusei::Instruct
