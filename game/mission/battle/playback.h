// Playback: the battle that the scene "Mission" shows, and its timeline. All views of the scene share it. Whatever is
// still to come ends when the player skips to the result.
#pragma once

#include "engine/component.h"
#include "mission/battle/schedule.h"

class Particles;

namespace Mission {

class MissionCharactersView;
class MissionGaugeView;

struct Playback {
  void At(double seconds, std::function<void()> step) const;  // from now on, in game time

  Battle battle;
  Schedule schedule{battle};
  Ref<Component> owner;  // of all that is still to come
  Ref<MissionCharactersView> characters;
  Ref<MissionGaugeView> gauge;
};

void PlaySE(std::string_view name);
void PlayVoice(CharaId speaker, std::string_view line);

// An effect of the scene's own, hidden until it is played. Orders are those of the view in which it lies.
Ref<Particles> PlaceEffect(const Ref<Particles>& source, Object& parent, int order, Vec2 position = {});

}  // namespace Mission
