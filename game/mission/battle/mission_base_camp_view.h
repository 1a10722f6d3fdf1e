// MissionBaseCampView: the player's camp, where the battle begins and ends: the stage's name and weather, a disaster's
// entrance, the leader's skill, and at last the outcome.
#pragma once

#include "engine/component.h"
#include "mission/battle/playback.h"

class BattleTitle;
class CanvasGroup;
class DigitRow;
class Image;
class Particles;
class Sprite;
class Text;

namespace Mission {

class MissionDisasterStartCutIn;
class MissionLeaderSkillCutInView;

// The parameter that the stage favours most or least.
class MissionEffectIcon : public Component {
 public:
  // percent: how the stage changes the parameter with this index. Shown only for a gain (isPlus) or a loss (!isPlus).
  void Initialize(int parameter, int percent, bool isPlus);
  void Animate();
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Image> paramIcon;
  Ref<Text> arrow, percentText;
  std::vector<Asset<Sprite>> paramSprite;
  bool showFlag = true;
};

class MissionBaseCampResultView : public Component {
 public:
  void Initialize(const Playback& playback);
  void PlayAnimation();
  void Hide() { object.SetActive(false); }
  static void Describe(Description& d);

 private:
  void PlayWin();
  void PlayLose();
  void PlayContinue();

  Ref<BattleTitle> title;
  Ref<CanvasGroup> continueGroup, scoreGroup;
  Ref<DigitRow> scoreNum;
  Ref<Object> highScoreMask;
  const Playback* playback = nullptr;
};

class MissionBaseCampView : public Component {
 public:
  Task<> Initialize(const Playback& playback, Vec2 screen);  // screen: the canvas's size
  void PlayAnimation();
  void SkipToResult();
  void HideBaseCampResult();
  static void Describe(Description& d);

 private:
  Task<> SetUp(Vec2 screen);
  void ShowStage();
  void PlayStartBand();
  void PlayLeaderSkill();
  void ShowResult();

  Ref<Image> backgroundImage, leaderSkillBlackCurtainImage, missionStartStageImage, weatherImage;
  Ref<Object> leaderSkillMahoujinParticleParent, missionStartBand, missionStartMissionImage, missionStartStartImage,
      cutInParent;
  Ref<CanvasGroup> infoCanvasGroup, bandCanvasGroup;
  Ref<Text> placeText, weatherText;
  std::vector<Asset<Sprite>> weatherSprite;
  std::vector<Ref<MissionEffectIcon>> effectIcon;  // the most favoured parameter, the least favoured one
  Ref<MissionLeaderSkillCutInView> leaderSkillCutInView;
  Ref<MissionBaseCampResultView> baseCampResultView;

  const Playback* playback = nullptr;
  Ref<MissionDisasterStartCutIn> disasterStartCutIn;
  Ref<Particles> leaderSkillMahoujinParticle;
};

}  // namespace Mission
