/*
 * Creates, ages and removes particles, and asks for a redraw after each step. Once a system has
 * begun, OnAnimate passes the scaled time to Advance, which ages the old particles, measures the
 * object's move and lets Emit add new ones. Begin must come first, since it fills the moments that
 * drawing reads; moved_ and step_ must be set before Emit, since PutInWorld uses them. A system
 * ends once it and the systems below it are done.
 */
#include "engine/particles/particles.h"

#include "engine/description.h"
#include "engine/time.h"

static const KnownComponent<Particles> knownParticles;

// ---- the whole effect

void Particles::Play() {
  // A paused system only continues, and one that still emits isn't restarted. One that was stopped
  // begins anew, while its old particles fly on.
  for (Particles* one : Effect())
    if (!std::exchange(one->isPaused_, false) && !one->isEmitting_ && one->IsRunning()) one->Begin();
}

void Particles::Stop() {
  for (Particles* one : Effect()) one->isEmitting_ = false;
}

void Particles::Pause() {
  // A finished system isn't marked as paused, or the next Play would only unmark it instead of
  // beginning it.
  for (Particles* one : Effect()) one->isPaused_ = one->IsAlive();
}

void Particles::Clear() {
  for (Particles* one : Effect()) one->Reset();
}

void Particles::SimulateTo(double seconds) {
  Clear();
  Play();
  for (Particles* one : Effect()) one->Advance(seconds);
}

bool Particles::IsPlaying() const { return std::ranges::any_of(Effect(), &Particles::IsAlive); }

// ---- one system

void Particles::OnEnable() {
  if (playsWhenShown) Begin();
}

void Particles::Begin() {
  // Without a seed, only the first start sets random_; later ones go on with its sequence and so
  // look different.
  if (seed || isFirst_) random_ = Random(SeedInUse());
  isFirst_ = false;
  isEmitting_ = isToEnd_ = true;
  time_ = -delay;
  due_ = dueOverDistance_ = 0;
  former_.reset();
  ReadMoments();
}

void Particles::Reset() {
  isEmitting_ = isPaused_ = isToEnd_ = false;
  particles_.clear();
  Redraw();
}

void Particles::OnAnimate() {
  if (!isToEnd_ || isPaused_) return;
  if (IsAlive()) Advance(Time::Delta() * simulationSpeed);
  if (!IsAlive() && !IsPlaying()) End();
}

void Particles::End() {
  isToEnd_ = false;
  if (onStop == OnStop::Hide) object.SetActive(false);
  if (onStop == OnStop::Destroy) Destroy(object);
  stopped.Raise();
}

void Particles::Advance(double seconds) {
  constexpr double longest = 600;  // limits the work, whatever a template or caller asks for
  seconds = std::min(seconds, longest);
  if (seconds <= 0) return;
  for (Particle& one : particles_) one.age += float(seconds);
  std::erase_if(particles_, [](const Particle& one) { return one.age >= one.life; });
  step_ = seconds;
  const Vec3 position = object.WorldPosition();
  moved_ = position - std::exchange(former_, position).value_or(position);
  Emit(seconds);
  Redraw();
}

// ---- emission

// Adds `amount` to `due`, and calls `add` for each whole particle that is complete by then, with the share of the
// amount that was needed for it.
template <class Add>
static void AddWholes(double& due, double amount, int most, Add add) {
  // With due at 0.4 and an amount of 2, two are added, at shares 0.3 and 0.8, and 0.4 stays due.
  // Wholes beyond most are dropped, not kept for later.
  const double before = due;
  due += amount;
  const double wholes = std::floor(due);
  due -= wholes;
  for (int i = 1; i <= std::min<double>(wholes, most); ++i) add((i - before) / amount);
}

void Particles::Emit(double seconds) {
  if (isEmitting_ && time_ >= 0)
    AddWholes(dueOverDistance_, moved_.Flat().Length() * rateOverDistance, Limit(),
              [&](double share) { Add(seconds * (1 - share)); });
  // The minimum keeps a looping system with a duration of 0 from going round forever.
  const double length = std::max(duration, 0.01f);
  while (seconds > 0 && isEmitting_) {
    // A part ends where the delay or the round does: with length 1, time_ 0.8 and 0.5 seconds to
    // go, 0.2 finish this round and 0.3 are left for the next.
    const double part = std::min(seconds, time_ < 0 ? -time_ : length - time_);
    seconds -= part;
    if (time_ >= 0) EmitInRound(part, seconds);
    time_ += part;
    if (time_ < length) continue;
    time_ = 0;
    isEmitting_ = loop;
  }
}

void Particles::EmitInRound(double seconds, double ageAtEnd) {
  const double end = time_ + seconds;
  // A part includes its start but not its end, so a burst on the border of two parts comes only
  // once.
  for (const Burst& burst : bursts)
    if (burst.time >= time_ && burst.time < end)
      for (int i = 0; i < std::min(burst.count, Limit()); ++i) Add(ageAtEnd + end - burst.time);
  AddWholes(due_, seconds * rate, Limit(), [&](double share) { Add(ageAtEnd + seconds * (1 - share)); });
}

// Returns the direction at an angle: 0 is up, a quarter turn is to the right.
static Vec2 Towards(float radians) { return {std::sin(radians), std::cos(radians)}; }

// Adds a particle that appeared `age` seconds ago.
void Particles::Add(double age) {
  if (int(particles_.size()) >= Limit()) return;
  const auto any = [&](Range range) { return random_.Float(range.from, range.to); };
  Vec2 position, direction{0, 1};
  if (shape == EmissionShape::Box) {
    position = area * Vec2{any({-0.5f, 0.5f}), any({-0.5f, 0.5f})};
  } else if (shape == EmissionShape::Cone) {
    const float lean = any({-1, 1});
    position.x = area.x / 2 * lean;
    direction = Towards(spread * lean * degree);
  } else {
    direction = Towards(any({0, 360}) * degree);
    // The root spreads particles evenly; without it they would crowd in the middle. area is the
    // full width, hence the half.
    if (shape == EmissionShape::Circle) position = direction * area * (std::sqrt(any({0, 1})) / 2);
  }
  // Braces are evaluated from left to right, so the random numbers are drawn in a fixed order;
  // another order would change how seeded effects look.
  Particle one{float(age), any(life),   position,   direction * any(speed),     any(size), any(angle),
               any(spin),  any(tumble), any(frame), startColour.At(any({0, 1}))};
  if (!(one.age < one.life)) return;
  if (staysBehind) PutInWorld(one);
  particles_.push_back(one);
}

void Particles::PutInWorld(Particle& one) const {
  const Affine& toWorld = object.ToWorld();
  // The object was further back when the particle appeared: if that was half a step ago, by half
  // of moved_.
  one.from = (toWorld * Vec3(one.from)).Flat() - moved_.Flat() * (one.age / step_);
  one.velocity = toWorld.Turn(Vec3(one.velocity)).Flat();
  one.size *= object.WorldScale().x;
  one.angle += std::atan2(toWorld.xAxis.y, toWorld.xAxis.x) / degree;
}

// ---- description

std::span<const EnumName<EmissionShape>> NamesOf(EmissionShape) {
  using enum EmissionShape;
  // Must be static, as the returned span points to it.
  static constexpr EnumName<EmissionShape> names[] = {
      {"point", Point}, {"circle", Circle}, {"box", Box}, {"cone", Cone}};
  return names;
}

std::span<const EnumName<OnStop>> NamesOf(OnStop) {
  using enum OnStop;
  static constexpr EnumName<OnStop> names[] = {{"nothing", Nothing}, {"hide", Hide}, {"destroy", Destroy}};
  return names;
}

void Particles::Describe(Description& d) {
  using T = Particles;
  Visual::Describe(d);
  d.Members<&T::playsWhenShown, &T::simulationSpeed, &T::onStop, &T::stopped, &T::seed, &T::duration, &T::loop,
            &T::delay, &T::rate, &T::rateOverDistance, &T::bursts, &T::most, &T::shape, &T::area, &T::spread, &T::speed,
            &T::gravity, &T::staysBehind, &T::sprite, &T::sheet, &T::frame, &T::cycles, &T::life, &T::size, &T::angle,
            &T::spin, &T::tumble, &T::startColour, &T::trail, &T::sizeOverLife, &T::speedOverLife,
            &T::colourOverLife>();
  d.Members<&T::Play, &T::Stop, &T::Pause, &T::Clear>();
}
