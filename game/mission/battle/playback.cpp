/*
 * Small helpers that put steps on the battle's timeline, play sounds and voices, and place effect
 * copies in the scene.
 */
#include "mission/battle/playback.h"

#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "figures/mini/mini_chara_util.h"
#include "resources/audio_manager.h"

namespace Mission {

void Playback::At(double seconds, std::function<void()> step) const {
  // Schedule shifts can be negative when playback begins at a later part, so a time below 0 is
  // raised to 0.
  DelayedCall(*owner, std::max(seconds, 0.0), std::move(step));
}

void PlaySE(std::string_view name) { Manager::AudioManager::Instance()->PlaySe(name); }

void PlayVoice(CharaId speaker, std::string_view line) {
  Manager::AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceName(speaker, line));
}

Ref<Particles> PlaceEffect(const Ref<Particles>& source, Object& parent, int order, Vec2 position) {
  Particles* const effect = MiniCharaUtil::InstantiateParticleNotDestroy(source.Get(), parent, order, 0);
  if (effect) effect->object.SetLocalPosition(position);
  return effect;
}

}  // namespace Mission
