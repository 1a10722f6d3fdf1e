// ExplorationDetailsPresent: the window with a running exploration: who is exploring, and what they will bring back.
// The player can cancel it here.
#pragma once

#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Explore {
class ExploreRewards;
class PartyMiniCharacterView;
}  // namespace Explore

namespace Home {

class ExplorationDetailsPresent : public PassingWindow {
 public:
  void Open(int slotId, Callback<> onGivenUp);
  void OpenConfirmationWin();
  static void Describe(Description& d);

 private:
  void OnGiveUpOnClick();

  std::vector<Ref<Explore::PartyMiniCharacterView>> _miniCharaButtons;
  Ref<Image> _beastIcon;
  Ref<Text> _beastName;
  Ref<Object> boostObj;
  Ref<Explore::ExploreRewards> rewards;
  Callback<> onGivenUp;
  int slotId = 0;
};

}  // namespace Home
