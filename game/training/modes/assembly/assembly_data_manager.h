// AssemblyDataManager: the rules of the assembly mode. Interactions bring machine parts of five levels. Each part that
// is put in raises the risk of an accident, which scraps the machine. A machine that is completed runs for some turns,
// and improves one thing for each level of its parts.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Assembly {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class AssemblyNoticeType : int32_t { MalfunctionCutIn = 1, FailedCutIn, CompleteCutIn };

enum class PartsType : int32_t { Lv1 = 1, Lv2, Lv3, Lv4, Lv5 };
constexpr std::array partsTypes{PartsType::Lv1, PartsType::Lv2, PartsType::Lv3, PartsType::Lv4, PartsType::Lv5};
// The outcome of adding a part. Favorable: the next parts bear no risk. Malfunction, or Failed when the risk has
// reached 100%: the machine is lost.
enum class PartsAssemblyType : int32_t { Success = 1, Favorable, Malfunction, Failed };

// A part in the machine, with x and y of its place on the terminal, in tenths of a canvas unit.
using PlacedParts = std::vector<std::tuple<PartsType, int, int>>;

enum Constant {
  costStamina,
  // The next four are for parts of level 1. Each is followed by those for the other levels.
  lotteryRate1,       // the weight when a part is found
  bonusValue1 = 6,    // by how much a part improves a running machine's effect, in per cent
  bonusMax1 = 11,     // the most that all of them can improve it
  accidentMin1 = 16,  // by how much a part of level 1 raises the risk: least and most; then the same for levels 2 to 5
  accidentAtRise = 26,  // caps the accident rate when parts of the levels 2, 3, 4 and 5 are added in this order
  accidentAtFall,       // caps it when parts of the levels 5, 4 and 3 are added in this order
  luckProbability,      // the chance of a favorable outcome
  luckBonus,            // how many parts then bear no risk
  unluckProbability,    // the chance of a malfunction in the danger zone
  accidentZone,         // the risk at which this zone begins
  firstZone,            // from how many parts on the zone grows
  getZone1,             // by how much a part of level 1 extends it; the next four are for levels 2 to 5
  secondPartRate = 38,  // the chance to find two parts at once
};

class AssemblyDataManager : public IkuseiDataManager {
 public:
  // ---- the machine
  int AccidentPercent() { return own->accidentPercent; }
  int AccidentZone() { return own->accidentZone; }  // from this rate on, a part may break the machine
  PlacedParts AssembledPartsList() { return own->assembledPartsList; }    // the parts up to the last completion
  PlacedParts AssemblingPartsList() { return own->assemblingPartsList; }  // the parts since the last completion
  int OperationRemainingTurnNum() { return own->operationRemainingTurnNum; }
  // The number of parts that can still be added without any risk.
  int FavorableRemainingNum() { return own->favorableRemainingNum; }
  int FavorableTurn() const { return constant[luckBonus]; }  // how many parts bear no risk after a favorable outcome
  int Cost() const { return constant[costStamina]; }         // the stamina for a completion, and for a failure
  bool CanExec() { return Stamina() >= Cost(); }
  bool IsAssembling() { return !own->assemblingPartsList.empty(); }
  bool IsOperating() { return own->operationRemainingTurnNum > 0; }

  // ---- a level of parts
  int MyPartsNum(PartsType parts) { return own->myPartsNumDic.Get(parts); }
  int GetPartsAccidentMin(PartsType parts) const { return constant[accidentMin1 + 2 * IndexOf(parts)]; }
  int GetPartsAccidentMax(PartsType parts) const {  // the constant is one more than the highest rise
    return std::max(constant[accidentMin1 + 2 * IndexOf(parts) + 1] - 1, GetPartsAccidentMin(parts));
  }
  int GetPartsBonus(PartsType parts);
  std::string GetPartsEffect(PartsType parts) const;
  std::vector<std::pair<PartsType, std::string>> GetActivatedEffectTextList();

  // ---- actions. Adding parts and taking the machine apart are free; a failure or the completion ends the turn
  PartsAssemblyType ExecPartsAssembly(PartsType parts, int xTenths, int yTenths);
  // isMalfunction: the outcome was Malfunction, not Failed.
  Notices ExecFailed(bool isMalfunction);
  Notices ExecComplate();
  void ExecDisassembly();

  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  Notices SuccessedCommu(ParamType type) override;

  // ---- what a running machine improves, from level 1 to level 5
  void ChangeGetCharacteristicProbFromSpecialCommand(float& prob) override;
  int CharaSubEpiProb() override { return IkuseiDataManager::CharaSubEpiProb() + RunningBonus(PartsType::Lv2); }
  int SpotSubEpiProb() override { return IkuseiDataManager::SpotSubEpiProb() + RunningBonus(PartsType::Lv2); }
  int GetCommuBonus(ParamType type) override;
  int GetConsumeStaminaAtCommuBaseValue(ParamType type) override;
  void ChangeCommuEffectBySpecialCommand(ParamValue& c, ParamType type) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  static constexpr int IndexOf(PartsType parts) { return int(parts) - 1; }
  void GainPart();
  bool EndsWith(std::initializer_list<PartsType> levels);
  void CapAccident(PartsType parts);
  void Scrap();
  int RunningBonus(PartsType parts) { return IsOperating() ? GetPartsBonus(parts) : 0; }

  const ModeConstants constant{SpecialCommandId::Assembly};

  struct AssemblyDataStorage {
    PlacedParts assembledPartsList, assemblingPartsList;
    int accidentPercent = 0, accidentZone = 0;
    OrderedMap<PartsType, int> myPartsNumDic;
    int operationRemainingTurnNum = 0, favorableRemainingNum = 0;
  };
  ModeState<AssemblyDataStorage> own{*this};
};

}  // namespace Ikusei::Assembly
