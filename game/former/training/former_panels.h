// Former versions of the training screen's views.
#pragma once

#include "training/views/gauges.h"
#include "training/views/panels/commu_buttons_view.h"

class Z8TabButton;
class Z8Window;

namespace Ikusei {

class CharacteristicList;
class IkuseiDataManager;
class MenuView;
class ParamDiagram;

class StaminaView : public Component {
 public:
  Ref<SlidingPanel> view;
  Ref<StaminaGauge> gauge;
  static void Describe(Description& d);
};

class DropView : public Component {
 public:
  void DropItem(DropItemType kind, Callback<> onFinish);  // adds one to the count
  void SetDropNumNoParicle(int numN, int numR) { counter->SetDropNum(numN, numR); }

  Ref<SlidingPanel> view;
  Ref<TreasureCounter> counter;
  static void Describe(Description& d);
};

// A panel that always stays below the screen.
class BottomBaseView : public Component {
 public:
  void Show(bool /*isAnimate*/, const Callback<>& onFinish) { onFinish(); }
  void Hide(bool /*isAnimate*/) {}
  Object& GetTransform() { return object; }
};

// Changes of parameters slide in at the left edge, one below the other.
class LeftNoticeView : public Component {
 public:
  void NoticeParamChange(ParamValue val);  // shows the parameters that have risen
  void NoticeParamChange(const NoticeInfo& info);
  void NoticeParamChange(const std::string& name, int param);  // waits for a free slot
  void CompleteParamChange();
  static void Describe(Description& d);

 private:
  std::vector<Ref<Text>> paramText;  // each has a plate of its own
  std::vector<Tween> seqList;
  size_t paramNoticeNum = 0, paramNoticeIdx = 0;
  double beforeNoticeTime = -1;
};

// Shows the two largest gains of an interaction.
class CommuInfoView : public Component {
 public:
  void Show(ParamType param, const std::string& title, int prob, ParamValue currentParam, ParamValue getParam);
  void Hide(Callback<> onFinish);
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> panel;
  Ref<Image> commuTitleBaseImage, happeningProbImage;
  Ref<Text> commuTitle, happeningProb;
  std::vector<Ref<RankBar>> bars;
  std::vector<Ref<Image>> paramIcon;
  Sequence growBarSeq;
};

// The parameters and characteristics in a window, which destroys itself when it has closed.
class CharaInfoWindow : public Component {
 public:
  void Open(IkuseiDataManager& data, Callback<> onClose);
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Z8Window> window;
  Ref<Text> cardNameText;
  Ref<ParamDiagram> diagram;
  Ref<CharacteristicList> characteristics;
  Callback<> onClose;
};

// The scores for parameters (score1) and characteristics (score2), and their sum, in a window, which destroys itself
// when it has closed.
class ScoreWindow : public Component {
 public:
  void ShowSocreWindow(int score1, int score2, Callback<> onClose);
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Z8Window> window;
  Ref<Text> baseScore, characteristicScore, totalScore;
  Callback<> onClose;
};

// The run's menu once had buttons for these two. It reappears when they close.
void OpenCharaInfoWindow(MenuView& menu, IkuseiDataManager& data);
void ShowSocreWindow(MenuView& menu, int score1, int score2);

// Parameters and characteristics on a panel that slides up. Numbers and grades are shown in turns.
class CharaInfoView : public Component {
 public:
  // isCommuSelectView: shows an interaction's title instead of the tabs, and only numbers.
  void Show(bool isCommuSelectView);
  void Hide(Callback<> onFinish);
  void ShowOpenButton();
  void HideOpenButton();
  void SetParam(ParamValue param);
  void SetExpParam(ParamValue exp);  // shows a preview of gains
  void SetParamTextColor(const std::vector<ParamType>& typeList, Colour c);
  void SetCommuTitle(ParamType type, const std::string& name, int failedPer);

  Ref<CharacteristicList> tokusei;
  static void Describe(Description& d);

 private:
  void SelectTab(bool isParameter);
  void Slide(bool up);
  void MoveParts(double seconds);
  void OnClickOpenAndCloseButton();  // while the panel slides, this only completes the slide

  Ref<SlidingPanel> baseImage, openAndCloseButton;
  Ref<Object> parameter, tabs, openArrow, closeArrow;
  Ref<Z8TabButton> paramButton, tokuseiButton;
  Ref<Image> commuTitleImage;
  Ref<Text> commuTitleText;
  std::vector<Ref<Text>> values;
  std::vector<Ref<Image>> grades;
  ParamValue current;
  Sequence fadeSeq;
  Tween hidden;  // runs the callback of Hide
  bool isUp = false;
};

}  // namespace Ikusei
