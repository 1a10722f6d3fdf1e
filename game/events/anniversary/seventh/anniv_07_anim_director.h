// Anniv07AnimDirector: joins the clip of the seventh anniversary's scene to the steps of its characters. The clip calls
// the operations below at its moments, and stands still while a group of steps, the player or the rewards take their
// time.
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
  Task<> Play(Anniv07CountryData data, Slots characterSlots);  // until the player's last tap

  // ---- what the clips call
  void StartEntryGroup(int groupIndex);  // holds the clip until the group lets it go on
  void PlayEntryGroup(int groupIndex);   // beside the clip
  void WaitTap();
  void ShowTitle() { FadeTitle(true); }
  void HideTitle() { FadeTitle(false); }
  void PlayPose();  // all stand in their places and cheer
  void StartReward();
  void EndDirection();  // the next tap is the last
  void ShowFinalScene();
  void PlaySeByName(std::string seName);

  static void Describe(Description& d);

 private:
  Animator& Clip() const;
  void HoldFor(Task<> sequence);  // the clip stands still meanwhile, and goes on whatever fails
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
