// How particles look at each moment of their lives.
#include "engine/particles/particles.h"

constexpr int steps = 64;  // the number of moments of a life for which the factors are stored

static float At(const Curve& curve, double share) { return curve.IsEmpty() ? 1 : float(curve.At(share)); }

// Adds up the speed at the middle of each step, so way is the distance flown before moment i.
// Without a speed curve it rises evenly from 0 to 1.
void Particles::ReadMoments() {
  moments_.resize(steps + 1);
  float way = 0;
  for (int i = 0; i <= steps; ++i) {
    const double share = double(i) / steps;
    moments_[size_t(i)] = {At(sizeOverLife, share), way, colourOverLife.At(float(share))};
    way += At(speedOverLife, share + 0.5 / steps) / steps;
  }
}

Particles::Moment Particles::MomentOf(const Particle& one, float age) const {
  const float at = age / one.life * steps;
  // The cap keeps index + 1 within the 65 moments even if age reaches life. At age 0.51 of a life
  // of 2, at is 16.32: size and way are blended 0.32 of the way from moment 16 to 17, while the
  // colour is that of 16.
  const size_t index = std::min(size_t(at), size_t(steps - 1));
  const Moment &before = moments_[index], &after = moments_[index + 1];
  const float share = at - float(index);
  return {Mix(before.size, after.size, share), Mix(before.way, after.way, share), before.colour};
}

// Returns the part of the sprite that a particle shows, if the sprite contains several pictures.
static Rect PictureOf(Rect all, Vec2 sheet, float frame) {
  const int columns = std::max(int(sheet.x), 1), rows = std::max(int(sheet.y), 1);
  // Frames past the last start over, and negative ones count as 0. On a sheet of 4 by 2, frame 9.5
  // gives index 1: second column, top row, as rows are counted downwards but y upwards.
  const int index = int(std::fmod(std::max(frame, 0.f), float(columns * rows)));
  const Vec2 size{all.width / float(columns), all.height / float(rows)};
  return {all.x + size.x * float(index % columns), all.y + size.y * float(rows - 1 - index / columns), size.x, size.y};
}

// The middle of a particle's picture, and the vectors from there to its right and upper edge.
struct Frame {
  Vec2 centre, right, up;
};

static Frame Turned(Vec2 centre, float radians, Vec2 half) {
  const Vec2 right{std::cos(radians), std::sin(radians)};
  return {centre, right * half.x, Vec2{-right.y, right.x} * half.y};
}

// Half the way is added to the half height, so the picture covers both ends: from y 0 to 10 with a
// half height of 2, it reaches from -2 to 12. Without a way it stands upright.
static Frame DrawnOut(Vec2 from, Vec2 to, Vec2 half) {
  const Vec2 way = to - from;
  const float length = way.Length();
  const Vec2 ahead = length > 0 ? way / length : Vec2{0, 1};
  return {(from + to) / 2, Vec2{ahead.y, -ahead.x} * half.x, ahead * (half.y + length / 2)};
}

static Quad QuadOf(const Frame& in, Rect uv, uint32_t colour) {
  const Vec2 low = uv.Min(), high = uv.Max();
  return {Vertex{in.centre - in.right - in.up, low, colour},
          Vertex{in.centre - in.right + in.up, {low.x, high.y}, colour},
          Vertex{in.centre + in.right + in.up, high, colour},
          Vertex{in.centre + in.right - in.up, {high.x, low.y}, colour}};
}

Vec2 Particles::PositionOf(const Particle& one, float age, float pull) const {
  return one.from + one.velocity * (one.life * MomentOf(one, age).way) - Vec2{0, pull * age * age / 2};
}

void Particles::Draw(Mesh& mesh) {
  mesh.Use(sprite ? sprite->texture : nullptr);
  const Rect all = sprite ? sprite->Uv() : Rect{0, 0, 1, 1};
  // One picture's height for a width of 1: a sprite of 400 by 200 with 4 columns holds pictures of
  // 100 by 200, which gives 2.
  const float height = sprite ? sprite->size.y / sprite->size.x * sheet.x / sheet.y : 1;
  const Affine fromWorld = staysBehind ? object.ToWorld().Inverse() : Affine();
  const float pull = staysBehind ? gravity * object.WorldScale().y : gravity;
  for (const Particle& one : particles_) {
    const Moment now = MomentOf(one, one.age);
    const float width = one.tumble == 0 ? 1 : std::cos(one.tumble * one.age * degree);
    const Vec2 half = Vec2{width, height} * (one.size * now.size / 2), position = PositionOf(one, one.age, pull);
    // Clamped to the birth, so a young particle isn't stretched back to before it appeared.
    Frame frame = trail > 0 ? DrawnOut(PositionOf(one, std::max(one.age - trail, 0.f), pull), position, half)
                            : Turned(position, (one.angle + one.spin * one.age) * degree, half);
    if (staysBehind)
      frame = {(fromWorld * Vec3(frame.centre)).Flat(), fromWorld.Turn(Vec3(frame.right)).Flat(),
               fromWorld.Turn(Vec3(frame.up)).Flat()};
    const float picture = one.frame + cycles * sheet.x * sheet.y * one.age / one.life;
    mesh.Add(QuadOf(frame, PictureOf(all, sheet, picture), PackColour(one.colour * now.colour)));
  }
}
