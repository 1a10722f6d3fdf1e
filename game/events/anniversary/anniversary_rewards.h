// What the shows of all anniversaries share.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class Z8MiniKyara;

namespace Anniversary {

std::string RewardText();  // the day's rewards, one a line, and where they are
int DaysLeft();            // whole days until the period's end

// Loads sounds and templates, at most so many at a time, until the scene changes.
Task<> LoadInChunks(std::vector<std::string> names, size_t chunkSize = 10);

constexpr int ordersOfFigure = 50;  // the most parts that a figure may have
std::string FigureName(int miniCharaId);
// From its loaded template; null when that couldn't be loaded. Of two figures, the one of the higher rank lies in
// front.
Z8MiniKyara* AddFigure(int miniCharaId, Object& parent, float scale, int rank);
// The same, on a broom.
Z8MiniKyara* AddRider(int miniCharaId, Object& parent, float scale, int rank);

}  // namespace Anniversary

// AnniversaryRewardController: the panel with the day's rewards that closes a show.
class ClipPlayer;
class Image;
class Text;

class AnniversaryRewardController : public Component {
 public:
  void Initialize();    // hides it until PlayAnimation
  void LoadResource();  // makes the icons and the text
  void PlayAnimation();
  void HideCurtain();  // what lies behind the panel is no longer dimmed

  const std::vector<Ref<Object>>& RewardItems() const { return rewardItemList; }
  const std::vector<Ref<Object>>& RewardRoots() const { return rewardRoot; }

  static void Describe(Description& d);

 private:
  Ref<Object> root, rewardDayImage;
  Ref<Image> curtain;
  std::vector<Ref<Object>> rewardRoot;      // the icons' places
  std::vector<Ref<Object>> rewardItemList;  // the icons
  Ref<Text> rewardText, rewardDay;
  Ref<ClipPlayer> rewardAnimation;
};
