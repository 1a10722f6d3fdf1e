// RoundImage: the picture of a round button. It takes taps only within the ellipse that fills its rectangle, so that
// buttons can stand close together.
#include "engine/description.h"
#include "engine/draw/image.h"

class RoundImage : public Image {
 public:
  bool IsHitAt(Vec2 point) const override {
    const Rect rect = object.LocalRect();
    const Vec2 way = point - rect.Centre(), half = rect.Size() / 2;
    return rect.Contains(point) && Vec2{way.x / half.x, way.y / half.y}.Length() <= 1;
  }
  static void Describe(Description& d) { Image::Describe(d); }
};
static const KnownComponent<RoundImage> knownRoundImage;
