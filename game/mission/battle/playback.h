// Playback: the battle that the scene "Mission" shows, and its timeline. All views of the scene share it. Steps that
// haven't run are cancelled when the player skips to the result.
#pragma once

#include "engine/component.h"
#include "mission/battle/schedule.h"

class Particles;

namespace Mission {

class MissionCharactersView;
class MissionGaugeView;

struct Playback {
  void At(double seconds, std::function<void()> step) const;  // runs the step after so many seconds of game time

  Battle battle;
  Schedule schedule{battle};
  Ref<Component> owner;  // owns the steps that haven't run yet
  Ref<MissionCharactersView> characters;
  Ref<MissionGaugeView> gauge;
};

void PlaySE(std::string_view name);
void PlayVoice(CharaId speaker, std::string_view line);

// Adds a copy of the effect to `parent`, hidden until it is played; null without a source. `order` is added to its draw
// order.
Ref<Particles> PlaceEffect(const Ref<Particles>& source, Object& parent, int order, Vec2 position = {});

}  // namespace Mission
