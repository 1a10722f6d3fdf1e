/*
 * Loads a draw's background pictures and replaces the previous ones, with a slide show if there
 * are several. SetBackgroundImages counts the loaded pictures, and the last one starts
 * ShowBackgrounds, which creates a view for each. ShowSlide then moves one view while the one
 * before it fades, and starts its own successor. The slide must be stopped before the list of
 * views is emptied, because it works on those views by index.
 */
#include "gacha/lobby/gacha_backgrounds.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"

static const KnownComponent<GachaBannerAnimation> knownGachaBannerAnimation;

constexpr float slideScale = 1.07f;
constexpr double slideSeconds = 7, fadeSeconds = 0.5, replaceSeconds = 0.3;

// ---- one picture

void GachaBackgroundView::Init(std::string_view picture, bool isDefault, Vec2 position, bool isGradation) {
  backgroundImageCanvasGroup->SetAlpha(0);
  backgroundImage->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(picture));
  backgroundImage->SetNativeSize();
  backgroundImage->object.SetLocalScale(isDefault ? 1 : slideScale);
  backgroundImage->object.SetAnchoredPosition(restPosition = position);
  gradationImg->SetActive(isGradation);
  if (!isGradation) return;
  ShowSprite(*gradationImageUpper, Util::gacha_grad_top);
  ShowSprite(*gradationImageLower, Util::gacha_grad_bottom);
}

float GachaBackgroundView::GetBackgroundAlpha() const { return backgroundImageCanvasGroup->Alpha(); }

Tween GachaBackgroundView::DoFade(float alpha, double seconds) {
  // Ends a fade that is still running, so that two tweens don't set the same alpha in turn.
  KillTweensOf(*backgroundImageCanvasGroup);
  return FadeTo(*backgroundImageCanvasGroup, alpha, seconds);
}

Tween GachaBackgroundView::Slide(bool zooms) {
  constexpr Vec2 drift{20, 0};
  Object& picture = backgroundImage->object;
  backgroundImageCanvasGroup->SetAlpha(0);
  picture.SetLocalScale(slideScale);
  // A zoom shrinks the picture from 1.07 to 1 at its resting place. A drift keeps it at 1.07 and
  // starts 20 to the left: with a resting x of 100 it moves from 80 to 100.
  picture.SetAnchoredPosition(zooms ? restPosition : restPosition - drift);
  return Sequence(*this)
      .Append(zooms ? ScaleTo(picture, 1, slideSeconds) : MoveAnchoredTo(picture, restPosition, slideSeconds))
      .Join(DoFade(1, fadeSeconds));
}

void GachaBackgroundView::Describe(Description& d) {
  using T = GachaBackgroundView;
  d.Members<&T::backgroundImage, &T::gradationImageUpper, &T::gradationImageLower, &T::backgroundImageCanvasGroup,
            &T::gradationImg>();
}

// ---- the slideshow

void GachaBannerAnimation::SetBackgroundImages(const GachaData::GachaTable::Info& gacha) {
  // Both callbacks below are tied to this newest request, so pictures that arrive for a draw the
  // player has already left don't replace the current ones.
  const Watched& latest = request.Renew();
  // Shared because the callbacks outlive this method. It starts at the full number, so a picture
  // that is ready at once can't bring it to 0 too early: three pictures count 2, 1, 0.
  const auto missing = std::make_shared<size_t>(gacha.banner_name.size());
  for (const std::string& name : gacha.banner_name)
    Manager::ResourceManager::Instance()->GetSprite(name, {latest, [=, this](const auto&) {
                                                             if (--*missing == 0) ShowBackgrounds(gacha);
                                                           }});
  constexpr double noticeable = 0.5;
  const auto showMark = [=, this] {
    if (*missing == 0) return;
    StopSlideshow();
    FadeOutOldViews();  // otherwise, players would take the previous draw's characters for those of this one
    comingMark->SetActive(true);
  };
  // Pictures that load within half a second replace the old ones without the mark ever appearing.
  DelayedCall(noticeable, {latest, showMark});
}

void GachaBannerAnimation::ShowBackgrounds(const GachaData::GachaTable::Info& gacha) {
  // Must be read before FadeOutOldViews empties the list. It is also true if the mark was shown,
  // as that had removed the old views; a single picture then takes 0.5 seconds to appear instead
  // of 0.3.
  const bool isFirst = _backgroundImageList.empty();
  const size_t count = gacha.banner_name.size();
  StopSlideshow();
  FadeOutOldViews();
  comingMark->SetActive(false);
  for (size_t i = 0; i < count; ++i) {
    auto& view = Instantiate<GachaBackgroundView>(bgTransform.Get());
    // The three lists are read with the same index, so positions and gradient flags need an entry
    // for each picture name.
    view.Init(gacha.banner_name[i], count == 1, gacha.banner_pos[i], gacha.gradation_flag[i]);
    _backgroundImageList.emplace_back(view);
  }
  if (count == 1) _backgroundImageList.front()->DoFade(1, isFirst ? fadeSeconds : replaceSeconds);
  if (count > 1) ShowSlide(0, false);
}

void GachaBannerAnimation::StopSlideshow() {
  slide.Kill();
  // A flash that is cut off halfway would otherwise stay on the screen.
  if (effImage) effImage->SetAlpha(0);
}

// Fades out the most visible picture and removes the others at once.
void GachaBannerAnimation::FadeOutOldViews() {
  const auto views = std::exchange(_backgroundImageList, {});
  const auto outgoing =
      std::ranges::max_element(views, {}, [](const auto& view) { return view->GetBackgroundAlpha(); });
  // The chosen view is destroyed after the time that its fade takes. With alphas of 0.2, 0.8 and
  // 0, the second one fades and the others go at once.
  for (const auto& view : views) Destroy(view->object, view == *outgoing ? replaceSeconds : 0);
  // With no views, max_element returns the end, which must not be dereferenced; the loop above
  // doesn't run in that case.
  if (outgoing != views.end()) (*outgoing)->DoFade(0, replaceSeconds);
}

void GachaBannerAnimation::ShowSlide(size_t index, bool zooms) {
  const size_t count = _backgroundImageList.size();
  slide = Sequence(*this)
              .Append(_backgroundImageList[index]->Slide(zooms))
              .Join(_backgroundImageList[(index + count - 1) % count]->DoFade(0, fadeSeconds))
              .Join(FadeTo(*effImage, 1, fadeSeconds))
              .Insert(fadeSeconds, FadeTo(*effImage, 0, fadeSeconds));
  // The movement alternates from slide to slide. With an even number of pictures each one keeps
  // its movement in every round; with an odd number it changes.
  slide.OnComplete([=, this] { ShowSlide((index + 1) % count, !zooms); });
}

void GachaBannerAnimation::Describe(Description& d) {
  using T = GachaBannerAnimation;
  d.Members<&T::bgTransform, &T::comingMark, &T::effImage>();
}
