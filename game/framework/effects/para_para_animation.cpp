/*
 * Plays a flip-book of sprites while the object is enabled, and can let it bob and emit particles
 * meanwhile. OnEnable starts these parts and OnDisable stops them, but index is kept, so the
 * pictures go on from where they were.
 */
#include "framework/effects/para_para_animation.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/particles/particles.h"

static const KnownComponent<ParaParaAnimation> knownParaParaAnimation;

constexpr double bobSeconds = 0.8;

void ParaParaAnimation::OnEnable() {
  if (imgs.empty() || !render) return;
  flipping = StartRoutine(Flip());
  if (move) bobbing = MoveAnchoredYTo(*rect, y_max, bobSeconds).SetEase(Ease::Linear).SetLoops(-1, Loop::BackAndForth);
  if (particle) particle->Play();
}

// Puts the object back to where it began; otherwise it would bob less each time.
void ParaParaAnimation::OnDisable() {
  flipping.Stop();
  // Must come before Kill: Restart is what jumps back to the first position, and Kill then leaves
  // the object there.
  bobbing.Restart();
  bobbing.Kill();
  if (particle) particle->Stop();
}

Task<> ParaParaAnimation::Flip() {
  for (;;) {
    if (index >= int(imgs.size())) index = 0;
    render->SetSprite(imgs[index]);
    // The first picture rests longer, as both waits add up: with wait_speed 2 and speed 0.1 it
    // stays for 2.1 seconds, the others for 0.1.
    if (index == 0) co_await Seconds(wait_speed);
    ++index;
    co_await Seconds(speed);
  }
}

void ParaParaAnimation::Describe(Description& d) {
  using T = ParaParaAnimation;
  d.Members<&T::imgs, &T::render, &T::move, &T::speed, &T::wait_speed, &T::y_max>();
  d.OptionalMembers<&T::rect, &T::particle>();
}
