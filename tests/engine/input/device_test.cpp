/*
 * Feeds SDL events to HandleInput and checks what reaches the pointer, the keyboard and a text
 * field. Each test makes a hidden App, whose world has to Step after an event before its effect
 * can be read.
 */
#include "engine/input/device.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/app/app.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/widgets/input_field.h"

namespace {

TEST(DeviceTest, TouchesMouseAndKeysArrive) {
  App app({.width = 560, .height = 640, .isHidden = true});  // the picture is 360 wide, between bars of 100
  // One frame for each event, as WentDown and WentUp hold for a single frame.
  const auto handle = [&](const SDL_Event& event) {
    HandleInput(event);
    app.world.Step(0.02);
  };
  // SDL gives touches as fractions of the window: 190 pixels less the bar of 100 is 90, and a
  // quarter of 640 from the top is 480 from the bottom.
  handle({.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 77, .x = 190 / 560.f, .y = 0.25f}});
  EXPECT_TRUE(Pointer::WentDown());
  EXPECT_EQ(Pointer::Position(), (Vec2{90, 480}));  // the device counts downwards
  handle({.tfinger = {.type = SDL_FINGERUP, .fingerId = 77, .x = 190 / 560.f, .y = 0.5f}});
  EXPECT_TRUE(Pointer::WentUp());
  EXPECT_EQ(Pointer::Position(), (Vec2{90, 320}));

  const uint32_t window = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
  // The mouse comes in window pixels instead: 136 - 100 = 36 and 640 - 64 = 576.
  SDL_MouseButtonEvent button{SDL_MOUSEBUTTONDOWN, 0, window, 0, SDL_BUTTON_LEFT, SDL_PRESSED, 1, 0, 136, 64};
  handle({.button = button});
  EXPECT_TRUE(Pointer::WentDown());
  EXPECT_EQ(Pointer::Position(), (Vec2{36, 576}));
  button.type = SDL_MOUSEBUTTONUP;
  handle({.button = button});
  button.type = SDL_MOUSEBUTTONDOWN;
  button.x = 96;
  handle({.button = button});
  EXPECT_FALSE(Pointer::IsHeld()) << "on a bar beside the picture";
  button.x = 136;
  button.which = SDL_TOUCH_MOUSEID;  // a touch that pretends to be the mouse as well
  handle({.button = button});
  EXPECT_FALSE(Pointer::IsHeld());

  SDL_Event key{.type = SDL_KEYDOWN};
  key.key.keysym.sym = SDLK_AC_BACK;
  handle(key);
  EXPECT_TRUE(Keyboard::BackWentDown());
}

TEST(DeviceTest, ALongCompositionArrivesWhole) {
  App app({.width = 360, .height = 640, .isHidden = true});
  // SDL sends long compositions whole only with this hint; a plain editing event has room for 32
  // bytes, and the text below takes 12 * 3 = 36.
  EXPECT_TRUE(SDL_GetHintBoolean(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, SDL_FALSE));
  auto& field = Object::Create("Field").Add<InputField>();
  field.Select();
  // The receiver of an extended event frees its text with SDL_free, so it has to come from SDL's
  // own allocator.
  HandleInput({.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("ほしぞらのたびびととねこ")}});
  app.world.Step(0.02);
  // The composition is still open here, and leaving the field must keep it.
  field.Deselect();
  EXPECT_EQ(field.GetText(), "ほしぞらのたびびととねこ");
}

TEST(DeviceTest, ControlAndVPasteWhatTheClipboardHolds) {
  App app({.width = 360, .height = 640, .isHidden = true});
  auto& field = Object::Create("Field").Add<InputField>();
  field.Select();
  SDL_SetClipboardText("123-456\n");
  SDL_Event key{.type = SDL_KEYDOWN};
  key.key.keysym.sym = SDLK_v;
  // V alone is tried first: a key press neither pastes nor types, since letters arrive as text
  // events. With control the text goes in without its line break.
  for (const uint16_t mod : {KMOD_NONE, KMOD_LCTRL}) {
    key.key.keysym.mod = mod;
    HandleInput(key);
    app.world.Step(0.02);
    EXPECT_EQ(field.GetText(), mod == KMOD_NONE ? "" : "123-456");
  }
}

}  // namespace
