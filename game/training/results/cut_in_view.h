// CutInView: the banners of a run. Each task ends when its cut-in has ended or been skipped.
#pragma once

#include "engine/particles/particles.h"
#include "training/views/marks.h"
#include "training/views/skippable.h"

namespace Ikusei {

class IkuseiDataManager;

// A band that opens across the screen, with a large line and perhaps a small one.
class PartTurnCutInView : public Component {
 public:
  static constexpr double ANIMATION_TIME = 2.25;
  void Show(const std::string& large, const std::string& small = "", double seconds = ANIMATION_TIME);
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Object> band;
  Ref<CanvasGroup> words;
  Ref<Text> largeText, smallText;
  Sequence seq;
};

class SkillCutInView : public Component {
 public:
  void AnimateSkillCutIn(const SkillCutInInfo& info);
  void PauseAnimateSkillCutInLater() { skillCutInSeq.Pause(); }
  void RestartAnimateSkillCutIn() { skillCutInSeq.Play(); }
  void HideSkillCutIn();
  static void Describe(Description& d);

 private:
  Ref<Image> magicCircle;
  Ref<Text> skillNameText, skillDescriptionText;
  Sequence skillCutInSeq;
};

// Shows a heart that rises and breaks.
class CommuFailedCutIn : public Component {
 public:
  static constexpr double duration = 2.6;
  void Play();
  void SkipAnimation();
  static void Describe(Description& d);

 private:
  Ref<Object> heart, heartLeft, heartRight;
  std::vector<Ref<Text>> letters;
  Sequence seq;
};

class ScenarioStartCutIn : public Component {
 public:
  void Initialize(IkuseiDataManager& data);
  Task<> Show();
  static void Describe(Description& d);

  // true: a banner opens; false: two lines slide through, amid sparks in the country's colour.
  bool is2024Renovate = true;

 private:
  Task<> SlideTexts(float x);

  Ref<Image> bg;
  std::vector<Ref<Object>> curtains;
  Ref<PartTurnCutInView> banner;
  std::array<Ref<Text>, 2> texts;
  std::vector<Ref<Particles>> kuniParticle;
  std::string spotText;
};

class CutInView : public Component {
 public:
  void Initialize(IkuseiDataManager& data) { scenarioStart->Initialize(data); }

  Task<> ShowScenarioStart() { return scenarioStart->Show(); }
  Task<> ShowPartStart(int partNum, int turnRemainingNum);
  Task<> ShowPartEnd(int partNum);
  // Does nothing right after a part's start, whose cut-in has shown the turn already. isAuto: ends early, like a touch.
  Task<> ShowTurnStartCutIn(int remainingTurn, bool isAuto);
  Task<> ShowSubTurnStartCutIn(bool isAuto) { return ShowTurn("サブターン発生！", isAuto); }

  // The effect behind the result of an interaction or a mode's action. IkuseiViewManager adds the character.
  void ShowCommuResult(CommuResultType result);
  void SkipResultCutIn();

  Ref<SkillCutInView> skillCutInView;
  Object& GetTransform() { return object; }
  static void Describe(Description& d);

 private:
  Task<> ShowTurn(std::string text, bool isAuto);

  Ref<PartTurnCutInView> partTurnCutInView;
  Ref<CommuFailedCutIn> commuFailed;
  Ref<ScenarioStartCutIn> scenarioStart;
  Ref<Object> commuGreatSuccessParticle, successParticle;
  bool isShowPartTurnSameTime = false;
};

}  // namespace Ikusei
