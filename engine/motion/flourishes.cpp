/*
 * Builds tweens whose value takes a detour between start and end. The public functions choose a
 * property and describe a way as a plan, which turns the start value into a route from share to
 * value. RouteMotion calls the plan in Begin and the route in each Show, so a plan always works
 * from the value found at the start of the motion. Jumps and paths make their own plans; punches
 * and shakes make lists of offsets, which Visit turns into a plan.
 */
#include "engine/motion/flourishes.h"

#include "core/random.h"
#include "engine/object.h"

namespace {

// A getter and setter of Object that belong together, so that one motion serves position, rotation
// and scale alike.
struct Property {
  Vec3 (Object::*get)() const;
  void (Object::*set)(Vec3);
};
constexpr Property position{&Object::LocalPosition, &Object::SetLocalPosition};
constexpr Property worldPosition{&Object::WorldPosition, &Object::SetWorldPosition};
constexpr Property rotation{&Object::LocalRotation, &Object::SetLocalRotation};
constexpr Property scale{&Object::LocalScale, &Object::SetLocalScale};

using Route = std::function<Vec3(float share)>;

// Moves a property on a route that is planned once its start is known.
class RouteMotion final : public Motion {
 public:
  using Plan = std::function<Route(Vec3 start)>;
  RouteMotion(Object& object, Property property, Plan plan)
      : object_(object), property_(property), plan_(std::move(plan)) {}

  // Must run before Show: until then the route is an empty function, and calling it would throw.
  void Begin() override { route_ = plan_((object_.*property_.get)()); }
  void Show(double share) override { (object_.*property_.set)(route_(float(share))); }

 private:
  Object& object_;
  Property property_;
  Plan plan_;
  Route route_;
};

Tween Follow(Object& object, Property property, double seconds, RouteMotion::Plan plan) {
  return Tween(object, seconds, std::make_unique<RouteMotion>(object, property, std::move(plan)));
}

// Each arc is a parabola on top of the straight way: 4 * arc * (1 - arc) is 0 at both ends and 1
// in the middle. With 2 jumps, share 0.25 gives arc 0.5 and so the full height; share 1 gives arc
// 0, so the object lands on `end`.
Tween Jump(Object& object, Property property, Vec3 end, float height, int jumps, double seconds) {
  const auto plan = [=](Vec3 start) -> Route {
    return [=](float share) {
      const float arc = std::fmod(share * float(std::max(jumps, 1)), 1.f);
      return Between(start, end, share) + Vec3{0, 4 * height * arc * (1 - arc)};
    };
  };
  // Replaces the default out-quad, so that all jumps take equally long. The caller can still set
  // another ease on the result.
  return Follow(object, property, seconds, plan).SetEase(Ease::Linear);
}

// Returns the curve through the points, as short straight pieces.
std::vector<Vec3> CatmullRom(const std::vector<Vec3>& points) {
  // Three points make two segments, so 20 pieces with 21 corners.
  constexpr int piecesPerSegment = 10;
  std::vector<Vec3> curve;
  for (size_t i = 0; i + 1 < points.size(); ++i) {
    // The first and last point stand in for the neighbours that they lack.
    const Vec3 a = points[i == 0 ? 0 : i - 1], b = points[i], c = points[i + 1];
    const Vec3 d = points[std::min(i + 2, points.size() - 1)];
    for (int piece = 0; piece < piecesPerSegment; ++piece) {
      const float t = float(piece) / piecesPerSegment;
      curve.push_back(b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + ((b - c) * 3 + d - a) * t) * t) * (t / 2));
    }
  }
  // The loop stops at t = 0.9 of the last segment, so the end is added here. `points` must not be
  // empty.
  curve.push_back(points.back());
  return curve;
}

// Turns the line into a route by distance rather than by corner, since corners may lie unevenly
// far apart. distances[i] is the length of the line up to corner i.
Route AtEvenSpeed(std::vector<Vec3> line) {
  std::vector<float> distances{0};
  for (size_t i = 1; i < line.size(); ++i) {
    const Vec3 piece = line[i] - line[i - 1];
    distances.push_back(distances.back() + std::hypot(piece.x, piece.y, piece.z));
  }
  return [line = std::move(line), distances = std::move(distances)](float share) {
    const float distance = std::max(share, 0.f) * distances.back();
    // The first corner beyond the distance. For distances 0, 3, 3, 7 and a distance of 5 that is
    // corner 3, and the mix is (5 - 3) / (7 - 3) = 0.5. As it lies strictly farther than the
    // corner before, the division is never by zero, even where corners coincide.
    const size_t next = size_t(std::ranges::upper_bound(distances, distance) - distances.begin());
    // At the end, or when an ease goes beyond it, no corner is farther.
    if (next == line.size()) return line.back();
    return Mix(line[next - 1], line[next], (distance - distances[next - 1]) / (distances[next] - distances[next - 1]));
  };
}

// Moves the property from its start by each of the offsets in turn, and back to the start.
Tween Visit(Object& object, Property property, std::vector<Vec3> offsets, double seconds) {
  // With a zero offset at both ends there are at least two entries, and the way ends exactly at
  // the start value.
  offsets.insert(offsets.begin(), Vec3{});
  offsets.emplace_back();
  const auto plan = [offsets](Vec3 start) -> Route {
    return [=](float share) {
      // Eases may go beyond 0 and 1, which would lead outside the list. With 5 entries, share 0.6
      // gives position 2.4: 0.4 of the way from entry 2 to entry 3.
      const float position = std::clamp(share, 0.f, 1.f) * float(offsets.size() - 1);
      // At share 1 the position is the last entry, which has no successor; the cap makes it the
      // end of the last leg instead.
      const size_t from = std::min(size_t(position), offsets.size() - 2);
      return start + Between(offsets[from], offsets[from + 1], Easing{Ease::InOutSine}.At(position - float(from)));
    };
  };
  return Follow(object, property, seconds, plan).SetEase(Ease::Linear);
}

// One less than the number of legs: 10 per second for 0.5 seconds gives 4 points, and the 5 legs
// between them take 0.1 seconds each.
int TurningPoints(int perSecond, double seconds) { return std::max(int(perSecond * seconds) - 1, 1); }

Tween Punch(Object& object, Property property, Vec3 by, double seconds, Swings swings) {
  std::vector<Vec3> offsets;
  const int count = TurningPoints(swings.perSecond, seconds);
  // With 4 points and elasticity 1 the factors are 1, -0.75, 0.5 and -0.25. With elasticity 0
  // every second point is the start itself.
  for (int i = 0; i < count; ++i)
    offsets.push_back(by * (float(count - i) / float(count) * (i % 2 == 0 ? 1 : -swings.elasticity)));
  return Visit(object, property, std::move(offsets), seconds);
}

}  // namespace

Tween JumpTo(Object& object, Vec3 end, float height, int jumps, double seconds) {
  return Jump(object, position, end, height, jumps, seconds);
}
Tween JumpWorldTo(Object& object, Vec3 end, float height, int jumps, double seconds) {
  return Jump(object, worldPosition, end, height, jumps, seconds);
}

Tween MoveAlong(Object& object, std::vector<Vec3> points, double seconds) {
  return Follow(object, position, seconds, [points = std::move(points)](Vec3 start) {
    // Works on a copy, because the plan keeps its points for another call.
    std::vector<Vec3> all = points;
    // Without points the line is just the start, and the object stays there.
    if (all.empty() || all.front() != start) all.insert(all.begin(), start);
    return AtEvenSpeed(CatmullRom(all));
  });
}

Tween PunchPosition(Object& object, Vec3 by, double seconds, Swings swings) {
  return Punch(object, position, by, seconds, swings);
}
Tween PunchRotation(Object& object, Vec3 degrees, double seconds, Swings swings) {
  return Punch(object, rotation, degrees, seconds, swings);
}
Tween PunchScale(Object& object, Vec3 by, double seconds, Swings swings) {
  return Punch(object, scale, by, seconds, swings);
}

Tween ShakePosition(Object& object, Vec2 strength, double seconds, int perSecond) {
  constexpr float halfTurn = std::numbers::pi_v<float>;
  // Must come before Visit, which lists the new tween: that one would be completed as well.
  CompleteTweensOf(object);
  // The offsets are drawn now, not when the motion begins, so a restarted shake repeats the same
  // jerks.
  std::vector<Vec3> offsets;
  const int count = TurningPoints(perSecond, seconds);
  float angle = Random::Shared().Float(0, 2 * halfTurn);
  for (int i = 0; i < count; ++i) {
    offsets.emplace_back(Vec2{std::cos(angle), std::sin(angle)} * strength * (float(count - i) / float(count)));
    // Turns by 90 to 270 degrees.
    angle += halfTurn * Random::Shared().Float(0.5f, 1.5f);  // the next jerk goes roughly to the other side
  }
  return Visit(object, position, std::move(offsets), seconds);
}
