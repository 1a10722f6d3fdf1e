// StoryRallyMiniGameManager: the tea minigame of the story rally. Tea rises in a cup, and the player stops it with a
// tap, as close as possible to the line that the companion likes. Leaving before the tea is judged gives no rank.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/rally_tables.h"
#include "engine/answer.h"
#include "engine/motion/tween.h"
#include "events/story_rally/tea_game/tea_rules.h"

class AudioSource;
class CanvasGroup;
class Image;
class Text;
class Z8Button;

namespace StoryRally {

class StoryRallyMiniGameDebugWindow;

class StoryRallyMiniGameManager : public Component {
 public:
  Task<StoryRallyMiniGameRank> Play(int companion);  // starts and ends behind the closed curtain
  Task<> PlayDebug();                                // for developers; ends when they return to the title
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  using Comment = Manager::EventStoryRallyVoiceCommentTable::VoiceCommentType;
  const Manager::EventStoryRallyGroupTable::Info& Group() const;  // the companion's country
  Task<> Load();
  void Prepare();
  Task<> PlayThrough();
  Task<> PourAgain(Ref<StoryRallyMiniGameDebugWindow> window);
  void Stop();
  void PlaceGoal(int lowestPercent, int highestPercent);
  void ShowGoal(bool isShown);  // also shows or hides the instruction
  Task<> PlayCutIn();
  Task<> SlideCutIn();
  Task<> PlayTalk();
  Task<> ShowGuide();
  Task<> CountDown();
  Task<> Pour(int milliseconds);
  Task<> ShowResult(StoryRallyMiniGameRank rank);
  Task<> ShowVerdict(StoryRallyMiniGameRank rank);
  Task<> ShowBonus(int bonus);
  std::string Say(Comment type);  // plays the voice and returns its text
  void SetLiquidFillAmount(float level);
  void PlayStopEffect();
  void ListenTo(std::optional<Signal> signal);  // the signal that a tap gives; none: ignores taps
  void OnTapScreen();
  void OnCloseButton();

  Ref<Image> backgroundImage, companionImage, liquid, charaIcon, resultCharaIcon;
  Ref<Object> fallingLiquid, stream, clearArea, greatArea, textFrame, startCutIn, startGuide, result, clearEffect,
      bonusFukidashi, touch, cup, talk;
  Ref<Text> startGuideText, startGuideCharaText, countdownText, resultText, resultCharaText, resultBonusText;
  std::vector<Ref<Text>> charaNames;
  Ref<CanvasGroup> stopFlash, resultChara;
  Ref<Z8Button> closeButton;
  Manager::EventStoryRallyEffectiveSelectTable::Info info;
  TalkChooser talks;
  TeaBands bands;
  float level = 0;
  StoryRallyMiniGameRank lastPlayRank{};
  Tween pour;
  Ref<AudioSource> pourSound;
  std::optional<Signal> tapped;
  Signal closed;
};

}  // namespace StoryRally
