// LoginBonus: presents the day's bonuses one after the other, before a curtain that hides Home. It only shows what the
// server has granted already. When it ends it does the rest of Home's loading: popups, news and the greeting.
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
  Manager::LoginBonusInfo bonuses;  // a copy: any home reply replaces the store's
  Manager::LoginBonusType currentStatus{};
  bool main_screen_active = false;
};

}  // namespace Home
