// CutInView: the banners of a run. Each task ends when its cut-in has, or has been skipped.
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

// A heart rises, and breaks.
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

  bool is2024Renovate = true;  // a banner opens; else two lines slide through, amid sparks of the country's colour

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
  Task<> ShowTurnStartCutIn(int remainingTurn, bool isAuto);  // nothing right after a part's start, which has shown it
  Task<> ShowSubTurnStartCutIn(bool isAuto) { return ShowTurn("サブターン発生！", isAuto); }

  // The effect behind a result of a mode's action; the view manager adds the character.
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
