// InstructDataManager: the rules of the instruction book. The player chooses a form to aim for, and the book grades
// each parameter by what that form asks for. Better grades bring ink, with which a wanted characteristic is written
// into the run or any other erased from it.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Instruct {

// How a parameter compares with the form's range: 1 (far below) to 4 (up to its minimum), 5 within it, 6 above it.
enum class InstructHyouka : int32_t {
  None,
  Hyouka_1,
  Hyouka_2,
  Hyouka_3,
  Hyouka_4,
  Hyouka_5,
  Hyouka_6,
  Open
};  // Open: the form accepts any value
// What this mode's notices announce: value1 of NoticeType::SpecialCommand; value2 is the characteristic.
enum class InstructBookNoticeType : int32_t { Write, Delete };

class InstructDataManager : public IkuseiDataManager {
 public:
  // `none` until the player has chosen a form.
  MissionCharaId TargetMissionCharaId() { return own->targetMissionCharaId; }
  void SetTargetMissionChara(MissionCharaId id);   // possible once in a run
  std::vector<MissionCharaId> GetMissionIdList();  // all forms of the trained character

  // ---- grades, computed from the present parameters
  using Grades = std::array<InstructHyouka, 5>;  // from Passion to Pride
  Grades GetHyoukaList();
  // The sum of the grades, and the number of parameters above the form's range or open; each of these adds only 4.
  static std::pair<int, int> GetHyoukaValue(const Grades& grades);
  int GetHyoukaRank();  // 1 to 5; 5: all parameters are above the form's range or open

  // ---- ink
  int InkCount() { return own->inkCount; }
  NoticeInfo CheckGetInk();  // gives the ink that the present grades have earned; the notice is empty if there is none
  bool HasInkToCome() { return std::ranges::count(own->isInkGetList, false) > 0; }

  // ---- characteristics
  struct Necessary {
    CharacteristicId id{};
    bool isHeld = false, isErased = false;
  };
  std::vector<Necessary> GetNecessaryCharacteristicList();
  std::vector<CharacteristicId> GetUnNecessaryCharacteristicList();  // characteristics in the run that the form refuses
  // Characteristics in the run that don't matter to the form.
  std::vector<CharacteristicId> GetOtherPossessCharacteristicList();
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
    Ink_Get_Rating1,  // the sums of grades that bring ink
    Cost_Stamina = 4,
    Need_Param_AdjustValue1,  // how far below the form's range the lower grades begin
    Need_Param_AdjustValue2,
    Need_Param_AdjustValue3,
    Rank2_Value,        // the least sums of grades for the ranks 2 to 4; rank 5 needs no sum
    Rank1_N_RL = 11,    // the weights of characteristics from N to SSR, for each rank of the book
    Add_SSR_RL_1 = 31,  // added in the best condition
    Add_SR_RL_1,
    Add_SSR_RL_2,  // added in a good condition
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
    std::vector<CharacteristicId> deleteCharacteristicIdList;  // erased, and not gained again since
    // Whether each sum of grades has brought its ink, which happens once.
    std::vector<bool> isInkGetList = std::vector<bool>(inks);
  };
  ModeState<InstructDataStorage> own{*this};
};

}  // namespace Ikusei::Instruct
