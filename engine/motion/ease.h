// How a value goes from its start to its end.
#pragma once

template <class E>
struct EnumName;

// Data files store these numbers, so don't change them.
enum class Ease : int {
  Default,  // out-quad; a sequence as a whole runs evenly
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InElastic,
  OutElastic,
  InOutElastic,
  InBack,
  OutBack,
  InOutBack,
  InBounce,
  OutBounce,
  InOutBounce,
  Flash,  // blinks: to the end and back, in turns
  InFlash,
  OutFlash,
  InOutFlash,
};
std::span<const EnumName<Ease>> NamesOf(Ease);  // "linear", "outBack", as templates write them

// An ease with the values that shape it; 0 stands for the usual shape. `overshoot` is how far `back` goes beyond the
// end, how wide `elastic` swings, or how many ways `flash` goes: 2 is there and back.
struct Easing {
  Ease ease = Ease::Default;
  double overshoot = 0;
  double period = 0;  // the length of one swing of `elastic`, as a share of the whole

  double At(double share) const;  // share: 0 to 1. Returns 0 at the start and 1 at the end; some eases go beyond them
};

// A curve through keys. As an ease it runs from time 0 to 1 and may end anywhere: a shake ends at 0.
class Curve {
 public:
  struct Key {
    double time, value;
    double in = 0, out = 0;  // how steeply the curve arrives at the key and leaves it
  };
  Curve() = default;
  Curve(std::initializer_list<Key> keys) : keys_(keys) {}
  explicit Curve(std::vector<Key> keys) : keys_(std::move(keys)) {}

  bool IsEmpty() const { return keys_.empty(); }
  double At(double time) const;  // before the first key and after the last its value stays

 private:
  std::vector<Key> keys_;  // in order of time
};
void ReadValue(std::string_view text, Curve& value);  // "0,0,3.5,3.5 0.5,1.2 1,1": time, value, in, out
