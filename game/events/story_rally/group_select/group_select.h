// GroupSelect: the lift in which a walk of the story rally begins. The player chooses a country, and the doors open
// onto it. A group is a country.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "data/events/story_rally/rally_tables.h"
#include "engine/answer.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Text;
class Z8Button;
class Z8Window;

namespace StoryRally {

// The country that the game recommends: the first in the recommended order that is open and that the player hasn't
// visited yet. -1 if there is none.
int CalcRecommendGroupId(const std::vector<Manager::EventStoryRallyGroupTable::Info>& groups,
                         const Manager::EventStoryRallyCourseTable& courses,
                         const Manager::EventStoryRallyInfo& progress, DateTime now);

class GroupSelectButton : public Component {
 public:
  // needsEffect: the country looks locked until PlayUnlockEffect.
  void Init(const Manager::EventStoryRallyGroupTable::Info& group, bool isRecommended, bool needsEffect);
  Task<> PlayUnlockEffect();
  void SetUnlockedButtonEnabled(bool enabled);  // has no effect while the country waits for its opening date

  Ref<Z8Button> button;
  static void Describe(Description& d);

 private:
  void SetLockDisplay(bool isLocked);

  Ref<Image> countryImage;
  Ref<Text> countryText, dateText;
  Ref<Object> recommendedImage, unlockParticle;
  Ref<CanvasGroup> dateLock;
  bool isDateLocked = false, isRecommended = false;
};

class GroupSelect : public Component {
 public:
  // Opens the scene's curtain and returns the chosen country. Ends when the screen is white.
  Task<int> Choose(std::shared_ptr<Manager::EventStoryRallyInfo> progress);
  Task<> FadeOut();
  void Skip();  // hides everything at once, for a resumed walk

  static void Describe(Description& d);

 private:
  void MakeButtons(const Manager::EventStoryRallyInfo& progress);
  Task<> PlayUnlockEffects();
  Task<int> AwaitChoice();
  Task<> PlayVoice(int group);
  Task<> PlayTransition(int group);
  void OnBack();

  Ref<Z8Window> window;
  Ref<Object> buttonParent, leftDoor, rightDoor, needle, lift;
  Ref<CanvasGroup> layer, white;
  Ref<Z8Button> backButton;
  std::vector<Ref<GroupSelectButton>> buttons;
  std::vector<int> newGroups;  // countries that have opened since the last visit, and still need their unlock animation
  Answer<int> tapped;
};

}  // namespace StoryRally
