/*
 * Turns the share of time that has passed into the share of the way covered, and evaluates curves
 * given by keys. Easing::At splits an ease's number into a family and a form; InOf knows only the
 * in form, from which ShapeOf makes the others by mirroring. The flash eases go through Flash,
 * which runs a shape there and back. Curve::At works apart from these, on the keys that ReadValue
 * takes from text.
 */
#include "engine/motion/ease.h"

#include <cmath>
#include <numbers>

#include "engine/field_value.h"

std::span<const EnumName<Ease>> NamesOf(Ease) {
  static constexpr std::string_view names[] = {
      "default",    "linear",       "inSine",     "outSine",   "inOutSine", "inQuad",     "outQuad",   "inOutQuad",
      "inCubic",    "outCubic",     "inOutCubic", "inQuart",   "outQuart",  "inOutQuart", "inQuint",   "outQuint",
      "inOutQuint", "inExpo",       "outExpo",    "inOutExpo", "inCirc",    "outCirc",    "inOutCirc", "inElastic",
      "outElastic", "inOutElastic", "inBack",     "outBack",   "inOutBack", "inBounce",   "outBounce", "inOutBounce",
      "flash",      "inFlash",      "outFlash",   "inOutFlash"};
  static const auto all = [] {
    std::array<EnumName<Ease>, std::size(names)> made;
    // The position of a name is the number of its ease, so the names must keep the order of the
    // enum.
    for (size_t i = 0; i < made.size(); ++i) made[i] = {names[i], Ease(i)};
    return made;
  }();
  return all;
}

namespace {

// The families in the order of their numbers; each has the forms in, out and in-out.
enum Family { Sine, Quadratic, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };
enum Form { In, Out, InOut, Even };

// A sine wave that grows exponentially towards the end. The shift places it so that it arrives at
// exactly 1; its arcsine needs a width of at least 1. The ends are returned directly, because the
// exponential is still about 0.001 at 0.
double InElastic(double t, double swing, double period) {
  if (t == 0 || t == 1) return t;
  const double width = std::max(swing, 1.0);
  const double turn = 2 * std::numbers::pi / period;
  const double shift = std::asin(1 / width) / turn;
  return -width * std::exp2(10 * (t - 1)) * std::sin((t - 1 - shift) * turn);
}

// Four bounces. Each is a parabola, and the last one ends at 1.
double OutBounce(double t) {
  constexpr double steepness = 7.5625;
  // Times are in units of 1/2.75: each pair holds the middle of a bounce and its lowest value. At
  // 0.5, which is 1.375 units, the second bounce applies: 0.125 units from its middle, it gives
  // 0.015625 + 0.75 = 0.765625.
  constexpr std::pair<double, double> bounces[] = {{0, 0}, {1.5, 0.75}, {2.25, 0.9375}, {2.625, 0.984375}};
  constexpr double ends[] = {1, 2, 2.5, 2.75};
  size_t i = 0;
  while (i < 3 && t >= ends[i] / 2.75) ++i;
  const double middle = t - bounces[i].first / 2.75;
  return steepness * middle * middle + bounces[i].second;
}

double InOf(Family family, double t, const Easing& easing, bool isHalf) {
  switch (family) {
    case Sine:
      return 1 - std::cos(t * std::numbers::pi / 2);
    case Quadratic:
      return t * t;
    case Cubic:
      return t * t * t;
    case Quart:
      return t * t * t * t;
    case Quint:
      return t * t * t * t * t;
    case Expo:
      return t == 0 ? 0 : std::exp2(10 * (t - 1));
    case Circ:
      return 1 - std::sqrt(1 - t * t);
    case Elastic: {
      const double period = easing.period > 0 ? easing.period : isHalf ? 0.45 : 0.3;
      return InElastic(t, easing.overshoot, period);
    }
    case Back: {
      const double back = (easing.overshoot > 0 ? easing.overshoot : 1.70158) * (isHalf ? 1.525 : 1);
      return t * t * ((back + 1) * t - back);
    }
    case Bounce:
      return 1 - OutBounce(1 - t);
  }
  return t;
}

double ShapeOf(Family family, Form form, double t, const Easing& easing) {
  switch (form) {
    case In:
      return InOf(family, t, easing, false);
    case Out:
      return 1 - InOf(family, 1 - t, easing, false);
    case InOut:
      return t < 0.5 ? InOf(family, 2 * t, easing, true) / 2 : 1 - InOf(family, 2 - 2 * t, easing, true) / 2;
    case Even:
      return t;
  }
  return t;
}

// Goes to the end and back in turns, as often as `overshoot` says. The way back is the way there in reverse.
double Flash(Form form, double t, const Easing& easing) {
  const double ways = easing.overshoot > 0 ? std::max(std::round(easing.overshoot), 1.0) : 2;
  // With 4 ways, a share of 0.6 is 2.4 ways: 0.4 into the third, which leads forward. The limit
  // keeps a share of 1 at the end of the last way; after an even number of ways that is the
  // starting point.
  const double way = std::min(std::floor(t * ways), ways - 1);
  const double share = t * ways - way;
  return ShapeOf(Quadratic, form, std::fmod(way, 2) == 0 ? share : 1 - share, easing);
}

}  // namespace

double Easing::At(double share) const {
  // The flash eases come before the check of the ends, because they may end at 0 instead of 1.
  if (ease == Ease::Flash) return Flash(Even, share, *this);
  if (ease > Ease::Flash && ease <= Ease::InOutFlash) return Flash(Form(int(ease) - int(Ease::InFlash)), share, *this);
  if (share <= 0 || share >= 1) return share <= 0 ? 0 : 1;
  if (ease == Ease::Linear) return share;
  const bool isNamed = ease > Ease::Linear && ease < Ease::Flash;  // data files may contain any number
  // Three forms follow one another in each family. OutQuad is 4 places after InSine, so 4 / 3
  // gives Quadratic and 4 % 3 gives Out. The default ease and unknown numbers count as OutQuad,
  // too.
  const int index = int(isNamed ? ease : Ease::OutQuad) - int(Ease::InSine);
  return ShapeOf(Family(index / 3), Form(index % 3), share, *this);
}

// ---- curves

double Curve::At(double time) const {
  if (keys_.empty()) return 0;
  // Finds the first key later than the time. Before the first key and from the last one on, the
  // curve keeps the value of that key.
  const auto after = std::ranges::upper_bound(keys_, time, {}, &Key::time);
  if (after == keys_.begin()) return keys_.front().value;
  if (after == keys_.end()) return keys_.back().value;
  const Key &a = after[-1], &b = *after;
  const double length = b.time - a.time;
  const double t = (time - a.time) / length;
  const double t2 = t * t, t3 = t2 * t;
  // A cubic Hermite curve: it meets both values with the slopes `out` and `in`. These are per unit
  // of time, hence the factor `length`.
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * length * b.in;
}

void ReadValue(std::string_view text, Curve& value) {
  std::vector<Curve::Key> keys;
  while (!text.empty()) {
    const size_t end = std::min(text.find(' '), text.size());
    if (end > 0) {
      auto key = ReadNumbers(text.substr(0, end), 2, 4);
      // Slopes that the text leaves out become 0, so the curve is flat at that key.
      key.resize(4);
      // Equal times are refused as well, since Curve::At divides by the distance between two keys.
      if (!keys.empty() && key[0] <= keys.back().time) throw BadValue("the times of a curve must rise");
      keys.push_back({key[0], key[1], key[2], key[3]});
    }
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  // Assigned only after all keys were read, so that a bad text leaves the old curve as it was.
  value = Curve(std::move(keys));
}
