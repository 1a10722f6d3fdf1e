/*
 * Shows one banner at a time and makes its caller wait until it is over. PlayCutin fills in the
 * texts and the look, then waits for a signal that either Skip or a timer gives. ShowFigure can
 * put a figure beside the text, which goes when the banner ends.
 */
#include "caulis/dungeon/rooms/cutin_banner.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/resource_manager.h"

namespace CaulisEvent {

static const KnownComponent<CutinBanner> knownCutinBanner;

Task<> CutinBanner::PlayCutin(CutinTexts texts, CutinLook look) {
  // A new signal for each banner; one given already would end this banner at once.
  skipped = {};
  cutinTitleText->SetText(texts.title);
  // The title's whole frame goes when the title is empty.
  cutinTitleText->object.Parent()->SetActive(!texts.title.empty());
  cutinText_1->SetText(texts.first);
  cutinText_2->SetText(texts.second);
  cutinIconImage->SetSprite(look.icon);
  cutinIconImage->object.SetActive(look.icon != nullptr);
  cutinBaseImage->SetColour(look.isOfBeast ? Colour{1, 0.86f, 0.92f, 1} : Colour{1, 1, 1, 1});
  object.SetActive(true);
  cutinWindowButton->SetActive(look.enableSkip);
  caulis_effect_recovery_cutin->SetActive(look.heals);
  banner->SetLocalScale({1, 0.1f, 1});
  ScaleTo(*banner, 1, 0.18).SetEase(Ease::OutBack);

  const double end = cutinHideWait;
  // The timer holds its own handle to this banner's signal, so it can't end a later one.
  const Tween clock = DelayedCall(end, Unowned{[signal = skipped] { signal.Give(); }});
  co_await skipped;
  // After a tap the timer is still pending.
  clock.Kill();
  object.SetActive(false);
  DestroyChildren(*figureParent);
}

Task<> CutinBanner::ShowFigure(std::string file, float scale) {
  const Manager::LoadingScreen untilThere;
  figure = co_await Manager::ResourceManager::Instance()->InstantiateMiniCharaAsync(std::move(file), figureParent,
                                                                                    {scale, scale, scale}, {}, false);
  // Loading may yield no figure; FigureAttacks then does nothing.
  if (figure) figure->SetOrderInLayer(612, "Default");
}

void CutinBanner::FigureAttacks() {
  if (figure) figure->PlayAnimation(MiniKyaraAnimation::attack);
}

void CutinBanner::Describe(Description& d) {
  using T = CutinBanner;
  d.Members<&T::cutinTitleText, &T::cutinText_1, &T::cutinText_2, &T::cutinIconImage, &T::cutinBaseImage, &T::banner,
            &T::figureParent, &T::cutinWindowButton, &T::caulis_effect_recovery_cutin, &T::cutinHideWait, &T::Skip>();
}

}  // namespace CaulisEvent
