#include "boot/download/hitsuji_animation_controller.h"

#include "core/random.h"
#include "engine/description.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/object.h"

static const KnownComponent<HitsujiAnimationController> knownHitsujiAnimationController;

// Plays one clip after another, with either of the two or both. The last clip has no room for both.
void HitsujiAnimationController::OnPhysicsStep() {
  if (HitsujiAnimation[0]->IsPlaying()) return;
  const auto& clips = HitsujiAnimation[0]->Clips();
  const int index = Random::Shared().Int(0, int(clips.size()));
  for (const auto& animation : HitsujiAnimation) animation->Play(clips[size_t(index)].clip->name);
  const bool hasRoomForBoth = index + 1 < int(clips.size());
  const int who = Random::Shared().Int(0, hasRoomForBoth ? 3 : 2);
  hitsujiImage->SetActive(who != 1);
  companionImage->SetActive(who != 0);
}

void HitsujiAnimationController::Describe(Description& d) {
  using T = HitsujiAnimationController;
  d.Members<&T::HitsujiAnimation, &T::hitsujiImage, &T::companionImage>();
}
