// Earlier forms of the training screen's views, over the same pieces as the present ones. No screen holds them now.
#pragma once

#include "training/views/gauges.h"
#include "training/views/panels/commu_buttons_view.h"

class Z8TabButton;
class Z8Window;

namespace Ikusei {

class CharacteristicList;
class IkuseiDataManager;
class ParamDiagram;

class StaminaView : public Component {
 public:
  Ref<SlidingPanel> view;
  Ref<StaminaGauge> gauge;
  static void Describe(Description& d);
};

class DropView : public Component {
 public:
  void DropItem(DropItemType kind, Callback<> onFinish);  // counts one more
  void SetDropNumNoParicle(int numN, int numR) { counter->SetDropNum(numN, numR); }

  Ref<SlidingPanel> view;
  Ref<TreasureCounter> counter;
  static void Describe(Description& d);
};

// A panel that stays below the screen.
class BottomBaseView : public Component {
 public:
  void Show(bool /*isAnimate*/, const Callback<>& onFinish) { onFinish(); }
  void Hide(bool /*isAnimate*/) {}
  Object& GetTransform() { return object; }
};

// Changes of parameters slide in at the left edge, one below the other.
class LeftNoticeView : public Component {
 public:
  void NoticeParamChange(ParamValue val);  // those that have risen
  void NoticeParamChange(const NoticeInfo& info);
  void NoticeParamChange(const std::string& name, int param);  // it waits for a free slot
  void CompleteParamChange();
  static void Describe(Description& d);

 private:
  std::vector<Ref<Text>> paramText;  // each on its plate
  std::vector<Tween> seqList;
  size_t paramNoticeNum = 0, paramNoticeIdx = 0;
  double beforeNoticeTime = -1;
};

// The two largest gains of an interaction.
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

// The parameters and characteristics in a window. It destroys itself when it has closed.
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

// The score and what it is made of. It destroys itself when it has closed.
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

// The same on a panel that slides up; its numbers and grades take turns.
class CharaInfoView : public Component {
 public:
  void Show(bool isCommuSelectView);  // then with an interaction's title instead of the tabs, and only numbers
  void Hide(Callback<> onFinish);
  void ShowOpenButton();
  void HideOpenButton();
  void SetParam(ParamValue param);
  void SetExpParam(ParamValue exp);  // previews gains
  void SetParamTextColor(const std::vector<ParamType>& typeList, Colour c);
  void SetCommuTitle(ParamType type, const std::string& name, int failedPer);

  Ref<CharacteristicList> tokusei;
  static void Describe(Description& d);

 private:
  void SelectTab(bool isParameter);
  void Slide(bool up);
  void MoveParts(double seconds);
  void OnClickOpenAndCloseButton();  // only finishes a running slide

  Ref<SlidingPanel> baseImage, openAndCloseButton;
  Ref<Object> parameter, tabs, openArrow, closeArrow;
  Ref<Z8TabButton> paramButton, tokuseiButton;
  Ref<Image> commuTitleImage;
  Ref<Text> commuTitleText;
  std::vector<Ref<Text>> values;
  std::vector<Ref<Image>> grades;
  ParamValue current;
  Sequence fadeSeq;
  Tween hidden;  // reports the end of Hide
  bool isUp = false;
};

}  // namespace Ikusei
