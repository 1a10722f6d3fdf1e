// PartResultView: where the run stands at the end of a part, and how it shall go on.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class PartResultView : public Component {
 public:
  enum class PartResultClickType : int32_t { Next = 1, Kakusei, Interrupt };
  struct Result {
    ParamValue commuParams;
    std::vector<CharacteristicId> characteristicIdList;
    int score = 0, characteristicScore = 0;
    bool isHighScore = false;
    std::string characterName;  // of the card
    bool isFinalPart = false;
    int partNum = 0;
    std::vector<Manager::MedalId> beforeTurnMedalIds, currentMedalIds;
  };

  Event<> onClickPartResultButton;  // before any of its buttons is handled
  Event<> showHintWindow, onAskInterruption;
  Event<PartResultClickType> onFinish;

  void Initialize(IkuseiDataManager&) {}
  virtual void Show(const Result&) {}
  void Hide(std::function<void()> onHidden) { onHidden(); }  // also when it isn't shown
  void ShowEndReleaseResinWin(std::function<void()> onClickOk) { onClickOk(); }
};

}  // namespace Ikusei
