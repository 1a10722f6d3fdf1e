/*
 * Answers questions about the screen's shape, fits rectangles to it, and passes wishes about frame
 * rate, touch and sleep on to the engine and SDL. Shapes are compared as width divided by height.
 * MultiTouch and StayAwake objects share two counters, so that overlapping screens can ask for the
 * same thing.
 */
#include "util/platform/screen.h"

#include <SDL_video.h>
#include <epoxy/gl.h>

#include "core/contains.h"
#include "engine/app/app.h"
#include "engine/draw/gpu.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "util/features.h"

namespace Util {

constexpr float defaultRatio = 9.f / 16, tallRatio = 720.f / 1550;

static float Ratio() { return Screen::Size().x / Screen::Size().y; }

bool IsIphoneX() { return Screen::IsTall(); }
float IfTall(float tall, float normal) { return IsIphoneX() ? tall : normal; }

bool CheckIsUseIphoneXScreenSize(Object& rectTransform) {
  if (IsIphoneX()) rectTransform.SetSize({IPHONE_X_WIDTH, IPHONE_X_HEIGHT});
  return IsIphoneX();
}

bool CheckIsCloserDefaultScreenRatio() { return std::abs(Ratio() - defaultRatio) < std::abs(Ratio() - tallRatio); }
bool IsMultiResolutionScreenSize() { return IsIphoneX() || !CheckIsCloserDefaultScreenRatio(); }

// In a window 540 pixels wide, a stroke of 50 pixels counts as 100.
float OnPhone(float pixels) { return pixels * 1080 / Screen::Size().x; }
Vec2 OnPhone(Vec2 pixels) { return {OnPhone(pixels.x), OnPhone(pixels.y)}; }

// ---- rectangles

void FitUpSafeAreaSize(Object& rectTransform) {
  // The upper anchor is the safe area's upper edge as a share of the height: with y = 50 and
  // height = 1850 on a screen of 2000 it is 0.95. The lower anchor stays at 0, so the strip under
  // the safe area is covered too.
  const Rect safe = Screen::SafeArea();
  rectTransform.SetAnchors({{0, 0}, {1, (safe.y + safe.height) / Screen::Size().y}});
  rectTransform.SetSizeDelta({});
  rectTransform.SetAnchoredPosition({});
}

void FitBlackBoxSize(Object& rectTransform, bool isFitHorizontal) {
  FitUpSafeAreaSize(rectTransform);
  // The size follows from the anchors, so it is read after they are set.
  const Vec2 size = rectTransform.Size(), most = Features::BlackBox()->Size();
  if (size.y > most.y || (isFitHorizontal && size.x > most.x)) FitBlackBoxSizeForce(rectTransform);
}

void FitBlackBoxSizeForce(Object& rectTransform) {
  rectTransform.SetAnchors({});
  rectTransform.SetAnchoredPosition({});
  rectTransform.SetSize(Features::BlackBox()->Size());
}

// ---- how the game runs

void SetFrameRate(bool isHalf) { App::SetFrameRate(isHalf ? 30 : 60, !isHalf); }

bool MultiTouchEnabled() { return Pointer::IsMultiTouch(); }

// Outlives accounts: its objects end with their screens.
static int touchScreens = 0, wakefulScreens = 0;

MultiTouch::MultiTouch() {
  // Only the change from 0 to 1 switches it on, and only the change back to 0 switches it off. If
  // a second screen opens before the first one ends, the count goes 1, 2, 1 and nothing flickers.
  if (touchScreens++ == 0) Pointer::SetMultiTouch(true);
}
MultiTouch::~MultiTouch() {
  if (--touchScreens == 0) Pointer::SetMultiTouch(false);
}

StayAwake::StayAwake() {
  if (wakefulScreens++ == 0) SDL_DisableScreenSaver();
}
StayAwake::~StayAwake() {
  if (--wakefulScreens == 0) SDL_EnableScreenSaver();
}
int ScreenSleepTimeout() { return wakefulScreens > 0 ? NeverSleep : SleepAsSystem; }

std::string GetOpenGLVersion(bool show_win) {
  // The queries below need a current OpenGL context.
  NeedGpu();
  GLint count = 0;
  glGetIntegerv(GL_NUM_COMPRESSED_TEXTURE_FORMATS, &count);
  std::vector<GLint> formats(static_cast<size_t>(count));
  glGetIntegerv(GL_COMPRESSED_TEXTURE_FORMATS, formats.data());
  // The version is inferred from the compressed texture formats that the driver lists, the most
  // demanding first.
  if (Contains(formats, GL_COMPRESSED_RGBA_ASTC_4x4_KHR)) return "3.2";
  if (Contains(formats, GL_COMPRESSED_RGBA8_ETC2_EAC)) return "3.0";
  if (show_win) Features::WarnOfWeakDevice();
  return "2.0";
}

}  // namespace Util
