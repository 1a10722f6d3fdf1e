// PartResultView: where the run stands at the end of a part, and how it shall go on.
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
    int score = 0, characteristicScore = 0;
    bool isHighScore = false;
    std::string characterName;  // of the card
    bool isFinalPart = false;
    int partNum = 0;
    std::vector<Manager::MedalId> beforeTurnMedalIds, currentMedalIds;
  };

  Event<> onClickPartResultButton;  // before any of its buttons is handled
  Event<> onLook;                   // at a characteristic's explanation, or at the diagram's other side
  Event<> showHintWindow, onAskInterruption;
  Event<PartResultClickType> onFinish;

  void Initialize(IkuseiDataManager& data);
  virtual void Show(const Result& result);
  void Hide(Callback<> onHidden);  // also when it isn't shown
  void TellAutoStopped();          // and that it can go on with the next part, if there is one; also before Show
  void ShowEndReleaseResinWin(Callback<> onClickOk);

  // ---- for tutorials to point at and light up
  Ref<Object> scoreObject, powerRankTransform, hintButton, kakuseiButton;
  Ref<ParamDiagram> diagram;
  Ref<CharacteristicList> characteristics;
  void SetActiveTutorialWhiteImage(int idx, bool isActive);  // behind score, rank, diagram, characteristics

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
