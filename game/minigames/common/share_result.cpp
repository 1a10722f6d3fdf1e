#include "minigames/common/share_result.h"

#include "engine/draw/screen.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"
#include "resources/sharing.h"
#include "util/platform/screen.h"

namespace {

struct Rows {  // of a picture, from below
  int first, count;
};

// The buttons lie at the bottom, on tall screens above an empty border.
Rows WithoutButtons(Vec2 size) {
  const int height = int(size.y);
  if (Util::IsIphoneX()) return {int(size.y * 0.18f), int(size.y * 0.73f)};
  if (size.x / size.y <= 0.55f) return {0, height};
  const int kept = int(size.y * 0.86f);
  return {height - kept, kept};
}

Bitmap Cut(const Bitmap& picture, Rows rows) {
  Bitmap part(picture.Width(), rows.count);
  std::copy_n(picture.Pixels() + rows.first * picture.Width(), rows.count * picture.Width(), part.Pixels());
  return part;
}

}  // namespace

Task<> ShareResult(Ref<CanvasGroup> screen, double seconds, std::string text) {
  const TapBlock untilShared(screen);
  co_await Seconds(seconds);
  co_await EndOfFrame();
  const Bitmap picture = Screen::Capture();
  const Vec2 size{float(picture.Width()), float(picture.Height())};
  Util::ShareToSocialMedia(text, "", Cut(picture, WithoutButtons(size)));
}
