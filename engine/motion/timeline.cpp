#include "engine/motion/timeline.h"

Timeline::~Timeline() {
  for (const Part& part : parts_) part.tween->Kill();  // ends the waits for this part
}

void Timeline::Add(double at, std::shared_ptr<TweenState> tween) {
  if (tween->loops < 0) tween->loops = int(endless / std::max(tween->length, 1e-3));
  tween->BecomePart();
  const double start = at + std::exchange(tween->delay, 0);
  const double end = start + tween->WholeLength();
  parts_.insert(std::ranges::upper_bound(parts_, start, {}, &Part::start), {std::move(tween), start, end});
  lastStart_ = at;
  sequence_.length = end_ = std::max(end_, end);
}

void Timeline::Wait(double seconds) {
  lastStart_ = end_;
  sequence_.length = end_ += seconds;
}

// Returns the next time at which a part starts or ends. None is skipped, so that long frames change nothing: each tween
// starts from the values that earlier ones have left, and calls run in their order.
double Timeline::NextEdge() const {
  double next = std::numeric_limits<double>::infinity();
  for (const Part& part : parts_)
    for (const double edge : {part.start, part.end})
      if (edge > now_) next = std::min(next, edge);
  return next;
}

void Timeline::Show(double share) {
  const double to = share * end_;
  const int changes = sequence_.Changes();
  while (sequence_.GoesOn(changes)) {
    const double edge = NextEdge();
    if (edge > to + timeSlack) break;
    Forward(edge);
  }
  if (!sequence_.GoesOn(changes)) return;
  if (to > now_) Forward(to);
  if (to < now_ - timeSlack) Back(to);
}

void Timeline::Forward(double to) {
  now_ = to;
  const int changes = sequence_.Changes();
  for (size_t i = 0; i < parts_.size() && parts_[i].start <= to && sequence_.GoesOn(changes); ++i) Show(parts_[i], to);
}

void Timeline::Back(double to) {
  now_ = to;
  for (size_t i = parts_.size(); i-- > 0;)
    if (parts_[i].shown >= 0) Show(parts_[i], to);
}

void Timeline::Show(Part& part, double time) {
  const double shown = std::clamp(time, part.start, part.end) - part.start;
  if (std::exchange(part.shown, shown) != shown) part.tween->GoTo(shown);
}

void Timeline::Rewind() {
  for (size_t i = parts_.size(); i-- > 0;) {
    parts_[i].tween->Rewind();
    parts_[i].shown = -1;
  }
  now_ = -1;
}

void Timeline::EndLoop(double share, bool startsAnew) {
  const int changes = sequence_.Changes();
  Show(share);
  if (startsAnew && sequence_.GoesOn(changes)) Rewind();
}
