// LoginBonusScreen: the base of the screens that present a bonus. Each has a task Play, which ends with the player's
// last tap.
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
  Task<> Leave();  // fades out, and is destroyed
  static void Describe(Description& d);

 protected:
  using Rewards = std::vector<Manager::RewardInfo>;

  Task<bool> LoadBackground(std::string name);  // false: there is no such picture
  Task<> FadeIn();
  Task<> UntilTapped();  // anywhere
  // Until the player has closed the list.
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
