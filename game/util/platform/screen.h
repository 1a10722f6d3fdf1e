// The shape of the device's screen, and how the game runs on it.
#pragma once

#include "core/geometry.h"

class Object;

namespace Util {

constexpr int DEFAULT_SCREEN_WIDTH = 720, DEFAULT_SCREEN_HEIGHT = 1280;
constexpr int IPHONE_X_WIDTH = 720, IPHONE_X_HEIGHT = 1560;  // the size of a tall screen

bool IsIphoneX();                            // whether the screen is tall
float IfTall(float tall, float normal = 0);  // the value for this screen
// Returns whether the screen is tall; if so, gives the rectangle a tall screen's size.
bool CheckIsUseIphoneXScreenSize(Object& rectTransform);
bool CheckIsCloserDefaultScreenRatio();  // whether the screen's shape is nearer to 9 : 16 than to a tall screen's
bool IsMultiResolutionScreenSize();      // whether the screen has another shape than the default

// Converts pixels of this screen into pixels of a phone's screen, which is 1080 wide. Gestures are measured in those,
// so that they don't need longer strokes in a small window than on a phone.
float OnPhone(float pixels);
Vec2 OnPhone(Vec2 pixels);

// These fit a rectangle on the main canvas. The black box is SceneManager::BlackBox, the area in which scenes are
// shown.
void FitUpSafeAreaSize(Object& rectTransform);  // to the whole screen below its notch
// To the whole screen below its notch, too; but a rectangle that is higher than the black box, or with isFitHorizontal
// wider, gets the box's size.
void FitBlackBoxSize(Object& rectTransform, bool isFitHorizontal = false);
void FitBlackBoxSizeForce(Object& rectTransform);  // to the black box

void SetFrameRate(bool isHalf);  // isHalf: 30 frames a second instead of 60, to save energy

// What a screen asks of the device, for as long as the StayAwake or MultiTouch lives. Make it a member of the screen,
// so that it ends however the player leaves:
//   std::optional<Util::StayAwake> awake;
//   awake.emplace();
class StayAwake {  // keeps the device's screen from going dark
 public:
  StayAwake();
  ~StayAwake();
  StayAwake(const StayAwake&) = delete;
};
class MultiTouch {  // lets all fingers touch the screen, not only the first
 public:
  MultiTouch();
  ~MultiTouch();
  MultiTouch(const MultiTouch&) = delete;
};

bool MultiTouchEnabled();
constexpr int NeverSleep = -1, SleepAsSystem = -2;
int ScreenSleepTimeout();  // returns one of the two values above

// Returns the OpenGL ES version that the server records for this device: "3.2", "3.0" or "2.0". With show_win a device
// of "2.0" also warns the player that the game may run slowly.
std::string GetOpenGLVersion(bool show_win = false);

}  // namespace Util
