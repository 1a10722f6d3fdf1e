/*
 * Shows the companion flying in on a broom while a scene loads. FadeIn returns only after the
 * minimum time, and FadeOut puts the picture back to its start for the next use.
 */
#include "events/story_rally/scene/wizard_loading.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/widgets/canvas_group.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/scene/rally_scene.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<WizardLoadingAnimation> knownWizardLoadingAnimation;

constexpr double fadeAnimationDuration = 0.5, minimumDisplayDuration = 2.5;

Task<> WizardLoadingAnimation::FadeIn() {
  // A fade-out that is still running would otherwise hide the object again when it completes.
  KillTweensOf(*canvasGroup);
  canvasGroup->SetAlpha(0);
  // Without the rally scene there is no walk to ask, so companion 1 is shown.
  const int companion = StoryRallySceneManager::Instance() ? StoryRallySceneManager::Instance()->run.companion : 1;
  ShowSprite(*wizardImage, fmt::format("common_chara_7th_broomride_{}", companion));
  object.SetActive(true);
  AudioManager::Instance()->StopBgm(fadeAnimationDuration);
  // Not awaited: at 3.5 seconds it outlasts the 2.5 seconds of FadeIn, so the picture is still
  // moving when the wait ends.
  MoveAnchoredTo(wizardImage->object, {40, 40}, minimumDisplayDuration + 1).SetEase(Ease::OutSine);
  co_await FadeTo(*canvasGroup, 1, fadeAnimationDuration);
  AudioManager::Instance()->PlaySe(fmt::format("rally_storygroup_end_{}_se", int(ResourceEvent())));
  co_await Seconds(minimumDisplayDuration - fadeAnimationDuration);
}

void WizardLoadingAnimation::FadeOut() {
  FadeTo(*canvasGroup, 0, fadeAnimationDuration).OnComplete([this] {
    wizardImage->SetSprite({});
    wizardImage->object.SetAnchoredPosition({-260, -60});
    object.SetActive(false);
  });
}

void WizardLoadingAnimation::Describe(Description& d) {
  using T = WizardLoadingAnimation;
  d.Members<&T::canvasGroup, &T::wizardImage>();
}

}  // namespace StoryRally
