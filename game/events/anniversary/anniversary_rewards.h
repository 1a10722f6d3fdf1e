// What the shows of all anniversaries share (see AnniversaryLoginBonusManager).
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class Z8MiniKyara;

namespace Anniversary {

std::string RewardText();  // lists the day's rewards, one per line, and says where the player finds them
int DaysLeft();            // whole days until the end of the anniversary's period

// Loads sounds and templates, chunkSize at a time. They stay loaded until the scene changes.
Task<> LoadInChunks(std::vector<std::string> names, size_t chunkSize = 10);

constexpr int ordersOfFigure = 50;  // the range of sorting orders reserved for each figure; no figure has more parts
std::string FigureName(int miniCharaId);
// Creates a mini character from its loaded template; null if that couldn't be loaded. A figure with a higher rank is
// drawn in front of one with a lower rank.
Z8MiniKyara* AddFigure(int miniCharaId, Object& parent, float scale, int rank);
// Does the same for a mini character who flies on a broom.
Z8MiniKyara* AddRider(int miniCharaId, Object& parent, float scale, int rank);

}  // namespace Anniversary

// AnniversaryRewardController: the panel with the day's rewards at the end of a show.
class ClipPlayer;
class Image;
class Text;

class AnniversaryRewardController : public Component {
 public:
  void Initialize();    // hides the panel until PlayAnimation
  void LoadResource();  // creates the icons and the text
  void PlayAnimation();
  void HideCurtain();  // removes the dark curtain behind the panel

  const std::vector<Ref<Object>>& RewardItems() const { return rewardItemList; }
  const std::vector<Ref<Object>>& RewardRoots() const { return rewardRoot; }

  static void Describe(Description& d);

 private:
  Ref<Object> root, rewardDayImage;
  Ref<Image> curtain;
  std::vector<Ref<Object>> rewardRoot;      // the places for the icons
  std::vector<Ref<Object>> rewardItemList;  // the icons
  Ref<Text> rewardText, rewardDay;
  Ref<ClipPlayer> rewardAnimation;
};
