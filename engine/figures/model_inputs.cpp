#include "engine/figures/model_inputs.h"

#include "engine/sound/audio_source.h"

void Eyelids::Reset() { untilBlink_ = random_.Float(2, 5); }

float Eyelids::Step(float seconds) {
  constexpr float closing = 0.07f, closed = 0.05f, opening = 0.12f;
  if (!isOn || (!blinks && untilBlink_ > 0)) return 1;  // but a blink that has begun is finished
  untilBlink_ -= seconds;
  const float since = -untilBlink_;
  if (since > closing + closed + opening) Reset();
  return std::clamp(std::max(1 - since / closing, (since - closing - closed) / opening), 0.f, 1.f);
}

static float Approach(float value, float goal, float seconds, float timeConstant) {
  return Mix(value, goal, 1 - std::exp(-seconds / timeConstant));
}

// Opens the mouth while the voice gets louder, and closes it while it fades. By loudness alone it would stay open,
// because syllables run into each other.
void Mouth::Listen(float seconds) {
  constexpr float gain = 7;  // speech has only about a seventh of the full loudness
  const float loudness = voice->Loudness();
  usualLoudness_ = Approach(usualLoudness_, loudness, seconds, 0.1f);
  const float swell = std::clamp(0.45f + 2.5f * (loudness / std::max(usualLoudness_, 0.001f) - 1), 0.f, 1.f);
  opening = Approach(opening, std::min(loudness * gain, 1.f) * swell, seconds, 0.02f);
}

float Mouth::Step(float seconds, float fromClips) {
  if (!isOn) return fromClips;
  if (std::exchange(isHearing_, bool(voice)) && !voice) opening = 0;  // the voice has ended or was cut off
  if (voice) Listen(seconds);
  return blend == Blend::Override ? opening : fromClips + opening;
}

void Swaying::Step(float seconds) {
  strength_ = std::clamp(strength_ + (isOn ? seconds : -seconds), 0.f, 1.f);
  turns_ = std::fmod(turns_ + seconds / period, 1.f);
}

float Swaying::At(float phase) const { return strength_ * std::sin((turns_ + phase) * 2 * std::numbers::pi_v<float>); }

Vec2 Gaze::Step(float seconds) {
  Vec2 goal = isOn && targetLife_.IsAlive() && target_->IsActive() ? target_->GetPosition().Flat() : Vec2{};
  if (goal != Vec2{}) goal += offset;
  goal = {std::clamp(goal.x, -1.f, 1.f), std::clamp(goal.y, -1.f, 1.f)};
  // A critically damped spring, solved exactly.
  const float pace = 2 / std::max(damping, 0.001f), decay = std::exp(-pace * seconds);
  const Vec2 away = direction_ - goal, push = (speed_ + away * pace) * seconds;
  speed_ = (speed_ - push * pace) * decay;
  return direction_ = goal + (away + push) * decay;
}
