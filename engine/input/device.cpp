/*
 * Translates SDL events into calls to Pointer and Keyboard, and opens or closes text input for a
 * field. HandleInput sorts the events by type; positions pass through PixelOf, which turns window
 * points counted from the top into screen pixels counted from the bottom. ShowKeyboard goes the
 * opposite way, to tell SDL where the field is.
 */
#include "engine/input/device.h"

#include <SDL.h>

#include "core/geometry.h"
#include "engine/app/letterbox.h"
#include "engine/draw/screen.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/object.h"

// The size of the window in points. SDL measures events in points from the top left, and a point may have several
// pixels.
static Vec2 WindowSize() {
  // They start at 1, so that a size which SDL doesn't fill in is not 0 when it is divided by.
  int width = 1, height = 1;
  SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
  return {float(width), float(height)};
}

static Vec2 PixelOf(Vec2 point) {
  const Rect picture = PictureIn(WindowSize(), Screen::Size());
  // If the picture starts at 100 and is 800 points wide on a screen of 1600 pixels, point 500
  // becomes pixel 800. Subtracting from 1 turns the y axis round.
  return Vec2{(point.x - picture.x) / picture.width, 1 - (point.y - picture.y) / picture.height} * Screen::Size();
}
static Vec2 PixelOf(int x, int y) { return PixelOf(Vec2{float(x), float(y)}); }
// SDL gives touches as shares of the window, from 0 to 1, so they are scaled to points first.
static Vec2 PixelOf(const SDL_TouchFingerEvent& touch) { return PixelOf(Vec2{touch.x, touch.y} * WindowSize()); }

// Unlike Press, this also returns points on the window's bars, which lie outside the screen's
// pixels.
std::optional<Vec2> PressedPoint(const SDL_Event& event) {
  if (event.type == SDL_FINGERDOWN) return PixelOf(event.tfinger);
  if (event.type == SDL_MOUSEBUTTONDOWN) return PixelOf(event.button.x, event.button.y);
  return std::nullopt;
}

// Parts of widgets that are outside the picture aren't visible on the window's bars, and can't be touched there.
static bool IsInPicture(Vec2 pixel) { return Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(pixel); }

// Presses alone are checked. Moves and releases pass from anywhere, so a drag that leaves the
// picture still goes on and ends.
static void Press(Vec2 pixel, int64_t finger = 0) {
  if (IsInPicture(pixel)) Pointer::Press(pixel, finger);
}

static void HandleTouch(const SDL_TouchFingerEvent& touch) {
  if (touch.type == SDL_FINGERDOWN) return Press(PixelOf(touch), touch.fingerId);
  // A lifted finger is moved too, so that the release happens at its final point.
  Pointer::Move(PixelOf(touch), touch.fingerId);
  if (touch.type == SDL_FINGERUP) Pointer::Release(touch.fingerId);
}

static void HandleMouse(const SDL_Event& event) {
  if (event.type == SDL_MOUSEMOTION) {
    const SDL_MouseMotionEvent& motion = event.motion;
    // SDL can also report touches as mouse events under this id. HandleTouch deals with the
    // fingers, so handling these as well would count a touch twice.
    if (motion.which != SDL_TOUCH_MOUSEID) Pointer::Move(PixelOf(motion.x, motion.y));
    return;
  }
  const SDL_MouseButtonEvent& button = event.button;
  if (button.which == SDL_TOUCH_MOUSEID || button.button != SDL_BUTTON_LEFT) return;
  if (button.type == SDL_MOUSEBUTTONDOWN)
    Press(PixelOf(button.x, button.y));
  else
    Pointer::Release();
}

static bool IsPaste(const SDL_Keysym& key) {
  return (key.sym == SDLK_v && (key.mod & KMOD_CTRL)) || (key.sym == SDLK_INSERT && (key.mod & KMOD_SHIFT));
}

bool CanPaste() { return SDL_HasClipboardText() == SDL_TRUE; }

void Paste() {
  // SDL allocates the text, so it has to be freed with SDL_free, here on every way out.
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  if (text) Keyboard::Type(text.get());
}

static void HandleKey(const SDL_Keysym& pressed, bool isRepeated) {
  static constexpr std::pair<SDL_Keycode, Key> keys[] = {{SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
                                                         {SDLK_LEFT, Key::Left},           {SDLK_RIGHT, Key::Right},
                                                         {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},
                                                         {SDLK_RETURN, Key::Enter},        {SDLK_KP_ENTER, Key::Enter}};
  const SDL_Keycode code = pressed.sym;
  if (code == SDLK_TAB) return Keyboard::Press(pressed.mod & KMOD_SHIFT ? Key::BackTab : Key::Tab);
  if (IsPaste(pressed)) return Paste();
  if (code == SDLK_a && (pressed.mod & KMOD_CTRL)) return Keyboard::Press(Key::SelectAll);
  // Holding the key down counts once, or it would go back through several screens.
  if (code == SDLK_AC_BACK || code == SDLK_ESCAPE) return isRepeated ? void() : Keyboard::PressBack();
  // Keys that aren't in the table do nothing here; typed characters arrive as SDL_TEXTINPUT.
  for (const auto& [known, key] : keys)
    if (known == code) Keyboard::Press(key);
}

void HandleInput(const SDL_Event& event) {
  switch (event.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return HandleTouch(event.tfinger);
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return HandleMouse(event);
    case SDL_MOUSEWHEEL:
      return Pointer::Scroll(PixelOf(event.wheel.mouseX, event.wheel.mouseY),
                             {event.wheel.preciseX, event.wheel.preciseY});
    case SDL_KEYDOWN:
      return HandleKey(event.key.keysym, event.key.repeat != 0);
    case SDL_TEXTINPUT:
      return Keyboard::Type(event.text.text);
    case SDL_TEXTEDITING:
      return Keyboard::Compose(event.edit.text);
    case SDL_TEXTEDITING_EXT:  // a longer text, which we have to free
      Keyboard::Compose(event.editExt.text);
      return SDL_free(event.editExt.text);
    default:
      return;
  }
}

void ShowKeyboard(const Object& field) {
  // Without SDL's video part there is no window to measure and no text input to start.
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  const Vec2 middle = Pointer::ScreenPoint(field);
  const Rect picture = PictureIn(WindowSize(), Screen::Size());
  // Undoes PixelOf: y is turned round, then pixels are scaled to points. One factor serves both
  // axes, so the picture must have the screen's proportions. With 800 points for 1600 pixels, x
  // 400 becomes 200, and the picture's own offset is added below.
  const Vec2 point = Vec2{middle.x, Screen::Size().y - middle.y} * (picture.width / Screen::Size().x);
  const SDL_Rect caret{int(picture.x + point.x), int(picture.y + point.y), 1, 1};
  // Set before text input starts, so that the system knows the place to keep in view when the
  // keyboard opens.
  SDL_SetTextInputRect(&caret);
  SDL_StartTextInput();
}

void HideKeyboard() {
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

// Ends the current input session before a new one begins at the field's present place.
void RestartKeyboard(const Object& field) {
  HideKeyboard();
  ShowKeyboard(field);
}
