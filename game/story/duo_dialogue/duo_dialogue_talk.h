// DuoDialogueTalk: the speech bubbles above the characters of a duo dialogue. Lines with the same number form a group:
// they are shown together, until the player taps.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

class CanvasGroup;
class Text;

namespace DuoDialogue {

class DuoDialogueCharacters;
class DuoDialogueLogWindow;
class TouchScreen;

struct BalloonPlace {
  int slot = 0;  // the speaker's place, from 0
  Vec2 position;
  float width = 0;
};
// Returns the places for the bubbles of characters who speak together, so that no bubble covers another's text.
// charaCount: the number of characters on the stage.
std::vector<BalloonPlace> PlaceBalloons(int charaCount, const std::vector<int>& slots);

class DuoDialogueBalloon : public Component {
 public:
  void PlaceAt(Vec2 position, float width, float speakerX);  // speakerX: where the bubble's tail points
  void Show(const std::string& text);
  void Fade();
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> canvasGroup;
  Ref<Text> quoteContent;
  Ref<Object> tail;
};

class DuoDialogueTalk : public Component {
 public:
  using ChangeBackground = std::function<Task<>(std::string name)>;

  // Call it when the characters have been created. `log` and `changeBackground` may be empty.
  void Initialize(const DuoDialogueData& data, DuoDialogueCharacters& characters, DuoDialogueLogWindow* log,
                  ChangeBackground changeBackground);
  void SetPage(Lines lines);
  Task<> TalkAsync();      // ends when the player has tapped the last group; cancelling it removes the bubbles
  void AddRemainingLog();  // adds the groups of the page that haven't been shown to the log

  static void Describe(Description& d);

 private:
  using Group = std::span<const DuoDialogueLineData>;
  Group NextGroup() const;
  void Log(Group group);
  void PlaceGroup(Group group);
  void ShowGroup(Group group);
  DuoDialogueBalloon* GetBalloon(const DuoDialogueLineData& line) const;
  Task<> TalkThrough();
  void HideBalloons(void (DuoDialogueBalloon::*hide)());

  Ref<DuoDialogueCharacters> duoDialogueCharacters;
  Ref<DuoDialogueLogWindow> duoDialogueLogWindow;
  Ref<Object> balloonParent;
  Ref<TouchScreen> touchScreen;
  Ref<DuoDialogueBalloon> playerBalloon;

  std::vector<Ref<DuoDialogueBalloon>> balloons;  // by slot
  bool canUsePlayerBalloon = false;
  ChangeBackground changeBackgroundAsync;
  Lines pageLines;
  size_t notLoggedIndex = 0;
};

}  // namespace DuoDialogue
