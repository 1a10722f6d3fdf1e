// LoginBonus: presents the day's login bonuses one after another, in front of a curtain that hides Home. The server has
// already granted them. Afterwards, it completes the loading of Home: popups, news and the partner's greeting.
#pragma once

#include "data/home/login_bonus_info.h"
#include "util/singleton_component.h"

class CanvasGroup;
class LoadingCurtain;

namespace Home {

class LoginBonus : public SingletonComponent<LoginBonus> {
 public:
  void LoginBonusInit();
  static void Describe(Description& d);

 private:
  Task<> Run();
  Task<> Present(Manager::LoginBonusType type);
  template <class Screen, class... Args>
  Task<> Play(bool isLastOfType, Args... args);
  void OperateBG();
  void ShowBack();
  Task<> FadeDestroy();

  Ref<Object> curtainParent;
  Ref<CanvasGroup> canvasGroup;
  Ref<LoadingCurtain> curtain;
  Manager::LoginBonusInfo bonuses;  // a copy, because any reply with Home's data replaces the store's
  Manager::LoginBonusType currentStatus{};
  bool main_screen_active = false;
};

}  // namespace Home
