// MagicalHouseGameScreen: the tab of the magical house. It shows the top view, or in its place one of its sub-screens,
// which join from their own files:
//
//   static const HouseSubScreenOf<CookingSelectController> kitchen(HouseScreen::Cooking);
#pragma once

#include <map>

#include "data/home/home_screen_display_info.h"
#include "framework/controls/tap_block.h"
#include "shell/home_game_screen.h"

class AudioSource;
class MagicalHouseGameScreen;
class MagicalHouseTopController;

using HouseScreen = Manager::HomeScreenDisplayInfo::MagicalHouseScreenStatus;

// It is made when the player goes there, and destroyed when they leave. Its root has a transparent CanvasGroup.
class HouseSubScreen : public Component {
 public:
  virtual Task<> Prepare() = 0;  // loads, while the top view is still seen
  virtual Task<> Open() = 0;     // fades in. To leave, it calls the tab's SwitchMagicalHouseTopScreen
  virtual bool HasCalmMusic() const { return true; }  // false: Home's music goes on

  Ref<MagicalHouseGameScreen> gameScreen;
};

class MagicalHouseGameScreen : public HomeGameScreen {
 public:
  using Factory = HouseSubScreen& (*)(Object& parent);
  static void Register(HouseScreen screen, Factory create);

  Task<> OpenScreen() override;
  Task<> CloseScreen() override;

  bool SwitchScreen(HouseScreen screen);  // false: there is no such sub-screen
  void SwitchMagicalHouseTopScreen();
  TapBlock BlockTaps() const { return TapBlock(dontTouchCurtain); }

  // ---- one character speaks at a time
  bool IsVoicePlaying() const;
  void SetAudioSource(const Ref<AudioSource>& source);
  void StopChatVoice() { SetAudioSource(nullptr); }

  static void Describe(Description& d);

 private:
  static bool CheckShowGreeting(float percent);
  Task<> Enter();
  Task<> Return();
  void DropSubScreen();

  Ref<MagicalHouseTopController> topController;
  Ref<Object> subScreenParent, dontTouchCurtain;
  Ref<HouseSubScreen> subScreen;
  Ref<AudioSource> audioSource;
  Work switching;
  float meetPercent = 10;
};

template <class T>
struct HouseSubScreenOf {
  explicit HouseSubScreenOf(HouseScreen screen) {
    MagicalHouseGameScreen::Register(screen, [](Object& parent) -> HouseSubScreen& { return Instantiate<T>(&parent); });
  }
};
