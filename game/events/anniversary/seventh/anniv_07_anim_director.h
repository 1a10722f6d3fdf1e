// Anniv07AnimDirector: directs the show of the seventh anniversary. The scene's animation clip calls the functions
// below at certain moments. The clip pauses while the characters perform a group of steps, while it waits for a tap,
// and while the rewards are shown.
#pragma once

#include "engine/answer.h"
#include "events/anniversary/seventh/anniv_07_step_runner.h"

class Animator;
class AnniversaryRewardController;
class CanvasGroup;
class Z8Button;

namespace Anniv07LoginBonus {

class Anniv07RewardEffectController;

class Anniv07AnimDirector : public Component {
 public:
  Task<> Play(Anniv07CountryData data, Slots characterSlots);  // ends with the player's last tap

  // ---- called by the animation clips; groupIndex: the index in Anniv07CountryData::Groups

  // Pauses the clip until the group ends, or until one of its steps resumes the clip.
  void StartEntryGroup(int groupIndex);
  void PlayEntryGroup(int groupIndex);  // plays the group while the clip continues
  void WaitTap();
  void ShowTitle() { FadeTitle(true); }
  void HideTitle() { FadeTitle(false); }
  void PlayPose();  // all characters stand in their places and cheer
  void StartReward();
  void EndDirection();  // the next tap ends the show
  void ShowFinalScene();
  void PlaySeByName(std::string seName);

  static void Describe(Description& d);

 private:
  Animator& Clip() const;
  void HoldFor(Task<> sequence);  // pauses the clip during `sequence`, and resumes it even if the sequence fails
  Task<> RunHeld(Task<> sequence);
  Task<> RunGroupAsync(int groupIndex, bool isAwaitedWhole);
  Task<> RewardSequenceAsync();
  Task<> TapOnAsync();
  Task<> EndAsync();
  void FadeTitle(bool isShow);

  Ref<Z8Button> firstTapScreen, lastTapScreen;
  Ref<AnniversaryRewardController> rewardController;
  Ref<Anniv07RewardEffectController> rewardEffectController;
  Ref<CanvasGroup> titleObject;
  Ref<Object> finalTitleObject, finalBackgroundObject;
  Anniv07CountryData countryData;
  Slots slots;
  Signal ended;
};

}  // namespace Anniv07LoginBonus
