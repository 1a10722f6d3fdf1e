// MemoriesDataManager: the rules of the memories mode. Successful interactions and sub-episodes fill a gauge; when it
// is full, the interaction of the turn before can be talked over, which repeats its gains. After an even number of
// turns in a row with a sub-episode, the last such talk can be repeated for half its stamina.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"
#include "training/rules/stages.h"

namespace Ikusei::Memories {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class MemoriesNoticeType : int32_t { CutIn = 1 };
enum class CutInType : int32_t { Talk = 1, Excite };     // value2 of that notice. Excite: the last talk is repeated
enum class Border : int32_t { Lv1 = 1, Lv2, Lv3, Lv4 };  // the gauge gets longer with the number of talks

class MemoriesDataManager : public IkuseiDataManager {
 public:
  int MemoryGauge() { return own->memoryGauge; }
  Border GetBorder();
  // The cost of a talk, which is also the end of the gauge.
  int GetBorderNum() { return constant[Cost_Memory1 + int(GetBorder()) - 1]; }
  // isSpecial: to repeat the last talk.
  int GetConsumeStamina(bool isSpecial);
  bool IsSpecial();  // whether the last talk can be repeated now
  bool CanExec();

  // The turn's action. It triggers items, and shows the skills of the remembered interaction again.
  StageResult ExecMemories();

  Notices SuccessedCommu(ParamType type) override;
  void SaveNoticeAtCommuSuccess(const Notices& notices, const std::vector<SkillCutInInfo>& cutIns) override;
  std::optional<NoticeInfo> ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  enum Constant {
    Get_Memory1,  // for an interaction
    Get_Memory2,  // for a sub-episode
    Count_Lv2,    // how many talks lead to the second length of the gauge; the others follow
    Count_Lv3,
    Count_Lv4,
    Cost_Memory1,      // the gauge that a talk costs at level 1; the next three are for levels 2 to 4
    EffectValue1 = 9,  // the love that a partner gains when a talk is repeated
  };

  NoticeInfo AddMemoryGauge(int gain);
  void DescribeSkills(std::vector<SkillCutInInfo>& cutIns);
  Notices Replay(const Notices& source, bool isSpecial);
  NoticeInfo ReplayGains(const NoticeInfo& recorded);
  NoticeInfo BringCloser();

  const ModeConstants constant{SpecialCommandId::Memories};

  struct MemoriesDataStorage {
    int memoryGauge = 0, execNum = 0;     // execNum: doesn't count the repeated talks
    std::vector<int> subEpiHappenedTurn;  // the serial numbers of their turns, one for each sub-episode
    Notices lastCommuNotices, lastExecNotices;
    std::vector<SkillCutInInfo> lastCommuSkillCutIn, lastExecSkillCutIn;
    int lastCommuExecTurn = 0;  // the serial number of the turn
  };
  ModeState<MemoriesDataStorage> own{*this};
};

}  // namespace Ikusei::Memories
