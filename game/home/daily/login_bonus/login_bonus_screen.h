// LoginBonusScreen: the base class of the screens that present a login bonus. Each has a task Play, which ends with the
// player's last tap.
#pragma once

#include "data/items/rewards.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Z8Button;

namespace Home {

constexpr const char* eventBonusTitle = "イベントログインボーナス";

std::string LoginBackgroundName(int login_bonus_id);

class LoginBonusScreen : public Component {
 public:
  Task<> Leave();  // fades the screen out and destroys it
  static void Describe(Description& d);

 protected:
  using Rewards = std::vector<Manager::RewardInfo>;

  Task<bool> LoadBackground(std::string name);  // returns false if the picture doesn't exist
  Task<> FadeIn();
  Task<> UntilTapped();  // ends when the player taps anywhere
  // Shows the rewards in a window; ends when the player has closed it.
  Task<> ShowRewards(Rewards rewards, std::string title,
                     std::string text = "以下のアイテムを獲得しました！\nプレゼントボックスから、お受け取りください。");

  Ref<CanvasGroup> canvasGroup;

 private:
  void UnloadBackground();

  Ref<Image> backgroundImage;
  Ref<Z8Button> screenButton;
  std::string bg_name;
};

}  // namespace Home
