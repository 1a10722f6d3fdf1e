// MagicalHouseGameScreen: Home's tab with the magical house. It shows the hall or one of the sub-screens. A sub-screen
// registers itself in its own .cpp file:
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

// The base class of the sub-screens. A sub-screen is created when the player opens it, and destroyed when they leave.
// Its root object needs a transparent CanvasGroup.
class HouseSubScreen : public Component {
 public:
  virtual Task<> Prepare() = 0;                       // loads what it needs, while the hall is still visible
  virtual Task<> Open() = 0;                          // fades in; to leave, it must call SwitchMagicalHouseTopScreen
  virtual bool HasCalmMusic() const { return true; }  // false: Home's music continues

  Ref<MagicalHouseGameScreen> gameScreen;
};

class MagicalHouseGameScreen : public HomeGameScreen {
 public:
  using Factory = HouseSubScreen& (*)(Object& parent);
  static void Register(HouseScreen screen, Factory create);

  Task<> OpenScreen() override;
  Task<> CloseScreen() override;

  bool SwitchScreen(HouseScreen screen);  // returns false if there is no such sub-screen
  void SwitchMagicalHouseTopScreen();
  TapBlock BlockTaps() const { return TapBlock(dontTouchCurtain); }

  // ---- only one character speaks at a time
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
