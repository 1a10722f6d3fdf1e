// PartResultView: the state of the run at the end of a part, and the choice how to continue.
#pragma once

#include "training/views/fading_panel.h"
#include "training/views/marks.h"

namespace Ikusei {

class CharacteristicList;
class IkuseiDataManager;
class ParamDiagram;

class PartResultView : public Component {
 public:
  enum class PartResultClickType : int32_t { Next = 1, Kakusei, Interrupt };
  struct Result {
    ParamValue commuParams;
    std::vector<CharacteristicId> characteristicIdList;
    int score = 0, characteristicScore = 0;  // characteristicScore is contained in score
    bool isHighScore = false;
    std::string characterName;  // the name of the card
    bool isFinalPart = false;
    int partNum = 0;
    // The run's medals at the end of the part before, and now.
    std::vector<Manager::MedalId> beforeTurnMedalIds, currentMedalIds;
  };

  Event<> onClickPartResultButton;  // raised before the handler of any of its buttons
  Event<> onLook;  // the player looks at a characteristic's explanation, or at the other side of the diagram
  Event<> showHintWindow, onAskInterruption;
  Event<PartResultClickType> onFinish;

  void Initialize(IkuseiDataManager& data);
  virtual void Show(const Result& result);
  void Hide(Callback<> onHidden);  // also calls back if the view isn't shown
  // Says that auto play has stopped and, if there is a next part, can go on there. May be called before Show.
  void TellAutoStopped();
  void ShowEndReleaseResinWin(Callback<> onClickOk);  // says that the spot has closed, so the character awakens now

  // ---- controls that tutorials point at or highlight
  Ref<Object> scoreObject, powerRankTransform, hintButton, kakuseiButton;
  Ref<ParamDiagram> diagram;
  Ref<CharacteristicList> characteristics;
  // Switches the light behind the score (0), the rank (1), the diagram (2) or the characteristics (3).
  void SetActiveTutorialWhiteImage(int idx, bool isActive);

  static void Describe(Description& d);

 protected:
  virtual void OnClickKakuseiButton();
  std::string mainCharaName;

 private:
  void ShowScore(const Result& result);
  void OnClickNextButton();
  void OnClickHintButton();
  void OnClickInterruptionButton();

  Ref<FadingPanel> panel;
  Ref<Text> heading, characterName, totalScore, characteristicBonusText, nextButtonText;
  Ref<Image> powerRankIcon, scoreRankIcon;
  Ref<Object> highScoreImage, nextButton, interruptButton, autoNote;
  std::vector<Ref<Object>> tutorialWhiteImage;
};

}  // namespace Ikusei
