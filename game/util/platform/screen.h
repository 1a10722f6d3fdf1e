// The shape of the device's screen, and how the game runs on it.
#pragma once

#include "core/geometry.h"

class Object;

namespace Util {

constexpr int DEFAULT_SCREEN_WIDTH = 720, DEFAULT_SCREEN_HEIGHT = 1280;
constexpr int IPHONE_X_WIDTH = 720, IPHONE_X_HEIGHT = 1560;  // the size of a tall screen

bool IsIphoneX();                                         // whether the screen is tall
float IfTall(float tall, float normal = 0);               // the value for this screen
bool CheckIsUseIphoneXScreenSize(Object& rectTransform);  // then the rectangle gets a tall screen's size
bool CheckIsCloserDefaultScreenRatio();  // whether the screen's shape is nearer to 9 : 16 than to a tall screen's
bool IsMultiResolutionScreenSize();      // whether the screen has another shape than the default

// Turns screen pixels into those of a phone, whose screen is 1080 wide. Gestures are measured in them, so that a small
// window asks for no longer strokes than a phone.
float OnPhone(float pixels);
Vec2 OnPhone(Vec2 pixels);

// Rectangles on the main canvas. The black box is the area of SceneManager::BlackBox.
void FitUpSafeAreaSize(Object& rectTransform);                              // the whole screen below its notch
void FitBlackBoxSize(Object& rectTransform, bool isFitHorizontal = false);  // the same, but no larger than the box
void FitBlackBoxSizeForce(Object& rectTransform);

void SetFrameRate(bool isHalf);  // saves energy

// A screen's requests to the device: each lasts as long as its object lives. Keep it as a member, so that it ends
// however the player leaves:
//   std::optional<Util::StayAwake> awake;
//   awake.emplace();
class StayAwake {  // the device's screen doesn't go dark
 public:
  StayAwake();
  ~StayAwake();
  StayAwake(const StayAwake&) = delete;
};
class MultiTouch {  // all fingers count, not only the first
 public:
  MultiTouch();
  ~MultiTouch();
  MultiTouch(const MultiTouch&) = delete;
};

bool MultiTouchEnabled();
constexpr int NeverSleep = -1, SleepAsSystem = -2;
int ScreenSleepTimeout();  // one of these

// The graphics card's level for the server: "3.2", "3.0" or "2.0". For "2.0" this may warn the player, too.
std::string GetOpenGLVersion(bool show_win = false);

}  // namespace Util
