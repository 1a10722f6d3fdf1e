// DuoDialogueTalk: the speech bubbles over the figures of a duo dialogue. Lines with the same number are shown
// together, and each such group waits for a touch.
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
  int slot = 0;  // from 0, as the figures stand
  Vec2 position;
  float width = 0;
};
// Where the bubbles of those stand who speak together, on a stage of so many figures: none covers another's text.
std::vector<BalloonPlace> PlaceBalloons(int charaCount, const std::vector<int>& slots);

class DuoDialogueBalloon : public Component {
 public:
  void PlaceAt(Vec2 position, float width, float speakerX);  // its tail points to the speaker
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

  // For a conversation whose figures are there. The log and the change of the background may be missing.
  void Initialize(const DuoDialogueData& data, DuoDialogueCharacters& characters, DuoDialogueLogWindow* log,
                  ChangeBackground changeBackground);
  void SetPage(Lines lines);
  Task<> TalkAsync();      // ends when the last group has been touched away. Cancelled, it takes the bubbles away
  void AddRemainingLog();  // the groups of the page that haven't been shown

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
