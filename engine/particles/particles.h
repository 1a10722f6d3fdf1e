// Particles: many small pictures that fly and fade: sparks, petals, a glow. Objects below may have more of them; all
// together are one effect.
//
//   template LevelUp
//     + Particles sprite=particle_star bursts=14 life=0.4,0.8 speed=150,400 size=16,40 sizeOverLife="0,1 1,0"
//
// Lengths are in the units of the object, angles in degrees, times in seconds of the game.
#pragma once

#include "core/random.h"
#include "engine/draw/sprite.h"
#include "engine/draw/visual.h"
#include "engine/event.h"
#include "engine/motion/ease.h"
#include "engine/particles/values.h"

enum class EmissionShape {
  Point,   // in all directions
  Circle,  // from anywhere in it, outwards
  Box,     // from anywhere in it, upwards
  Cone,    // from a line, upwards in its middle and leaning more and more to the sides
};
std::span<const EnumName<EmissionShape>> NamesOf(EmissionShape);

enum class OnStop { Nothing, Hide, Destroy };  // what happens to the object when the last particle is gone
std::span<const EnumName<OnStop>> NamesOf(OnStop);

class Particles : public Visual {
 public:
  Particles() { SetTakesTaps(false); }

  // ---- the whole effect, with all that lies below
  void Play();  // starts the effect, or continues after a pause
  void Stop();  // no new particles appear
  void Pause();
  void Clear();                     // removes all particles, and stops
  void SimulateTo(double seconds);  // shows the effect as if it had played for this long
  bool IsPlaying() const;           // true until the last particle is gone

  bool playsWhenShown = true;
  float simulationSpeed = 1;
  OnStop onStop = OnStop::Nothing;
  Event<> stopped;
  int seed = 0;  // with the same seed, the effect looks the same each time; 0: different each time
  int SeedInUse() const { return seed ? seed : int(object.Id()); }

  // ---- when particles come
  float duration = 1;  // the length of one round
  bool loop = false;
  float delay = 0;             // seconds before the first round
  float rate = 0;              // new particles each second
  float rateOverDistance = 0;  // new particles for each unit of the world that the object moves
  std::vector<Burst> bursts;   // particles that appear together, in each round
  int most = 1000;             // the highest number of particles at a time

  // ---- from where, and how they fly
  EmissionShape shape = EmissionShape::Point;
  Vec2 area;          // the size of a circle or box; the width of a cone
  float spread = 30;  // for a cone: how far its sides lean
  Range speed;
  float gravity = 0;         // the downward acceleration, in units per second squared
  bool staysBehind = false;  // whether particles stay behind when the object moves

  // ---- what they look like
  Asset<Sprite> sprite;
  Vec2 sheet{1, 1};  // the sprite's columns and rows, if it contains several pictures
  Range frame;       // the number of the picture that is shown first
  float cycles = 1;  // how often all pictures are shown during a life
  Range life = 1, size = 20;
  Range angle, spin;     // the first angle, and how far a particle turns each second
  Range tumble;          // how far it turns about its upright axis each second, as a falling leaf does
  Gradient startColour;  // each particle gets a colour from it
  float trail = 0;       // stretches particles over the way that they fly in this many seconds

  // ---- factors over their life, from 0 to 1; read when it begins to play
  Curve sizeOverLife, speedOverLife;
  Gradient colourOverLife;

  bool IsHitAt(Vec2) const override { return false; }  // particles never take touches
  void OnEnable() override;
  void OnDisable() override { Reset(); }
  void OnAnimate() override;
  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;

 private:
  struct Particle {
    float age, life;
    Vec2 from, velocity;  // in the object's space, or in the world's if they stay behind
    float size, angle, spin, tumble, frame;
    Colour colour;
  };
  struct Moment {     // the look of a particle at one moment of its life
    float size, way;  // way: flown until then, as a share of what the first speed would have led to in all
    Colour colour;
  };

  static constexpr float degree = std::numbers::pi_v<float> / 180;

  std::vector<Particles*> Effect() const { return object.GetAllInChildren<Particles>(); }
  void Begin();
  void Reset();
  void End();
  bool IsAlive() const { return isEmitting_ || !particles_.empty(); }
  void Advance(double seconds);
  void Emit(double seconds);
  void EmitInRound(double seconds, double ageAtEnd);
  void Add(double age);
  void PutInWorld(Particle& one) const;
  int Limit() const { return std::min(most, 20'000); }

  void ReadMoments();
  Moment MomentOf(const Particle& one, float age) const;
  Vec2 PositionOf(const Particle& one, float age, float pull) const;

  bool isEmitting_ = false, isPaused_ = false, isToEnd_ = false, isFirst_ = true;
  double time_ = 0;                       // the time in the current round; negative before the first one
  double due_ = 0, dueOverDistance_ = 0;  // how much of the next particle has accumulated
  std::optional<Vec3> former_;            // the object's position in the last step; none before the first
  Vec3 moved_;                            // the object's way since the last step
  double step_ = 0;                       // the length of this step in seconds
  Random random_{0};
  std::vector<Particle> particles_;
  std::vector<Moment> moments_;
};
