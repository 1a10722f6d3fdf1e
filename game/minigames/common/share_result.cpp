/*
 * Captures the screen, cuts out the card's rectangle and hands the picture to the sharing dialog.
 */
#include "minigames/common/share_result.h"

#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"
#include "resources/sharing.h"

static Rect PixelsOf(const Object& card) {
  // Converts canvas units to pixels: on a screen 1080 pixels wide with a canvas of 720, a width of
  // 400 becomes 600.
  const Vec2 size = card.LocalRect().Size() * (Screen::Size().x / Screen::CanvasSize().x);
  const Vec2 corner = Pointer::ScreenPoint(card) - size / 2;
  return {corner.x, corner.y, size.x, size.y};
}

Task<> ShareResult(Ref<CanvasGroup> card, double seconds, std::string text) {
  const TapBlock untilShared(card);
  Object& buttons = *card->object.Find("Buttons");
  co_await Seconds(seconds);
  buttons.SetActive(false);
  // The frame must be drawn without the buttons before the screen is captured.
  co_await EndOfFrame();
  Bitmap picture = Util::Cut(Screen::Capture(), PixelsOf(card->object));
  buttons.SetActive(true);
  Util::ShareToSocialMedia(text, "", std::move(picture));
}
