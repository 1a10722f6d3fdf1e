/*
 * Flips through a list of pictures while the object is enabled and, if set, bobs it up and down
 * and plays particles. Disabling stops all three; the place in the list is kept, so the flipping
 * resumes there.
 */
#include "framework/para_para_animation.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/particles/particles.h"

static const KnownComponent<ParaParaAnimation> known;

constexpr double bobSeconds = 0.8;

void ParaParaAnimation::OnEnable() {
  if (imgs.empty() || !render) return;
  flipping = StartRoutine(Flip());
  // Bobbing needs rect, which the template may otherwise leave out.
  if (move) bobbing = MoveAnchoredYTo(*rect, y_max, bobSeconds).SetEase(Ease::Linear).SetLoops(-1, Loop::BackAndForth);
  if (particle) particle->Play();
}

// It goes back to where it began, or it would bob less each time.
void ParaParaAnimation::OnDisable() {
  flipping.Stop();
  // Restart has to come before Kill, while the tween still knows its start. Stopped at 6 on the
  // way from 0 to 10, it would otherwise bob between 6 and 10 next time.
  bobbing.Restart();
  bobbing.Kill();
  if (particle) particle->Stop();
}

Task<> ParaParaAnimation::Flip() {
  for (;;) {
    if (index >= int(imgs.size())) index = 0;
    render->SetSprite(imgs[index]);
    // The first picture rests longer: with a wait_speed of 2 and a speed of 0.1 it stays for 2.1
    // seconds, the others for 0.1.
    if (index == 0) co_await Seconds(wait_speed);
    ++index;
    co_await Seconds(speed);
  }
}

void ParaParaAnimation::Describe(Description& d) {
  d.Field("imgs", &ParaParaAnimation::imgs);
  d.Field("render", &ParaParaAnimation::render);
  d.OptionalField("rect", &ParaParaAnimation::rect);
  d.OptionalField("particle", &ParaParaAnimation::particle);
  d.Field("move", &ParaParaAnimation::move);
  d.Field("speed", &ParaParaAnimation::speed);
  d.Field("wait_speed", &ParaParaAnimation::wait_speed);
  d.Field("y_max", &ParaParaAnimation::y_max);
}
