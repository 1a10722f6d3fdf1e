/*
 * Moves a clip's time on frame by frame and queues the operations whose moments it passes. Start
 * sets the time and marks the course as fresh; Pass then advances it and has CallBetween search
 * the stretch just covered. The time grows on over the loops, and TimeInClip folds it back into
 * the clip.
 */
#include "engine/motion/clip_course.h"

#include "core/log.h"
#include "engine/description.h"
#include "engine/motion/clip.h"
#include "engine/world.h"

double ClipCourse::Length() const { return clip ? clip->length : 0; }
double ClipCourse::Share() const { return Length() > 0 ? time / Length() : 1; }
// Clips shorter than a millisecond don't repeat, which keeps the divisions by the length away from
// 0.
bool ClipCourse::Repeats() const { return loops && Length() >= 0.001; }
bool ClipCourse::IsOver() const { return !Repeats() && time >= Length() - timeSlack; }
double ClipCourse::TimeInClip() const { return Repeats() ? std::fmod(time, Length()) : std::min(time, Length()); }

void ClipCourse::Start(double share) {
  time = share * Length();
  startFrame_ = World::Current().clock.frame;
  isFresh_ = true;
}

static void CallLater(const Clip::Call& call, Object& object) {
  Component* const target = FindComponent(
      object, [&](Component& one) { return one.Type().Members().FindOperation(call.operation) != nullptr; });
  if (!target) return Log::Error("{}: a clip calls {}, which no component here has", object.Path(), call.operation);
  World::Current().clipCalls.push_back({target, call.operation, call.argument});
}

double ClipCourse::Pass(double playerSpeed, Object& object) {
  const Clock& clock = World::Current().clock;
  const double seconds = startFrame_ == clock.frame ? 0 : 1e-9 * double(clock.delta) * playerSpeed;
  // A stretch excludes its start and includes its end. Both lie timeSlack late, so that successive
  // stretches join without calling twice; a fresh course starts timeSlack early to include a call
  // at its very first moment.
  const double from = std::exchange(isFresh_, false) ? time - timeSlack : time + timeSlack;
  time = std::max(time + seconds * speed, 0.0);
  if (clip && !clip->calls.empty()) CallBetween(from, time + timeSlack, object);
  return seconds;
}

void ClipCourse::CallBetween(double from, double to, Object& object) const {
  const auto loopAt = [&](double moment) { return Repeats() ? std::floor(std::max(moment, 0.0) / Length()) : 0; };
  // With a length of 0.5, a stretch from 0.9 to 1.2 touches loops 1 and 2; a call at 0.1 falls at
  // 0.6 and 1.1, and only 1.1 counts. After a huge step, only the latest loops are searched.
  for (double loop = std::max(loopAt(from), loopAt(to) - 100); loop <= loopAt(to); ++loop)
    for (const Clip::Call& call : clip->calls)
      if (const double at = loop * Length() + call.time; at > from && at <= to) CallLater(call, object);
}
