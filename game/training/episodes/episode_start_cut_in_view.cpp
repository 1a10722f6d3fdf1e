/*
 * Plays the title card of an episode: two frame halves slide in and part, a mask opens between
 * them, and the texts fade in before the whole card fades out. AnimateCutIn sets style and texts,
 * lets Animate fill a sequence and waits until it has run or is skipped. The layout saved by
 * OnCreate is what the animation returns to, so the card can be played again and again.
 */
#include "training/episodes/episode_start_cut_in_view.h"

#include "core/text.h"
#include "engine/widgets/canvas_group.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/skippable.h"
#include "util/colours.h"

namespace Ikusei {

static const KnownComponent<EpisodeStartCutInView> knownEpisodeStartCutInView;

// Has to run before the first cut-in, because Animate moves and shrinks these objects. Values read
// later could come from the middle of an animation.
void EpisodeStartCutInView::OnCreate() {
  originalTopPos = top->object.LocalPosition();
  originalBottomPos = bottom->object.LocalPosition();
  originalTitlePos = titleLines->LocalPosition();
  originalMaskSize = maskTransform->Size();
  originalUnderlineSize = underline->Size();
}

Task<> EpisodeStartCutInView::AnimateCutIn(EpisodeType type, std::string typeText, std::string subject,
                                           std::string title) {
  SetStyle(type);
  text1->SetText(std::move(typeText));
  text2->SetText(std::move(subject));
  SetTitle(title);

  const Skippable skip;
  const Sequence seq(*this);
  Animate(seq);
  // The texts are fully visible after 0.9 seconds; from 1.378 on a touch may cut short the rest,
  // which would last until about 2.53. Complete then takes the sequence to its end, where the card
  // is hidden.
  seq.CallAt(1.378, [skip] { skip.EnableSkip(); });
  if (co_await skip.Play(seq.End())) seq.Complete();
}

void EpisodeStartCutInView::SetStyle(EpisodeType type) {
  constexpr Colour textColor[] = {Util::ConvertHexColorToColor(0xD9A01E), Util::ConvertHexColorToColor(0x4A9C6D)};
  // The comparison gives 0 for characters and cards and 1 for everything else, such as Rest, and
  // serves as the index into the colours and sprites. A new episode type falls under 1 unless it
  // is added here.
  const size_t style = type != EpisodeType::CharaMain && type != EpisodeType::CharaSub && type != EpisodeType::Card;
  for (const Ref<Text>& text : {text1, text2}) text->SetColour(textColor[style]);
  for (const Ref<Image>& frame : {top, bottom}) frame->SetSprite(frameSprite[style]);
  for (const Ref<Image>& line : lineImage) line->SetSprite(lineSprite[style]);
  flower->SetSprite(flowerSprite[style]);
}

// Centres a single line in the space for two.
void EpisodeStartCutInView::SetTitle(const std::string& title) {
  // Both kinds of line break count. "A<br>B" puts A at 30 and the underline at -112; "A" alone
  // sits at 0 with the underline at -88. Lines after the second are dropped.
  const std::string plain = Strings::Replace(title, "<br>", "\n");
  const auto lines = Strings::Split(plain, "\n");
  const bool hasTwo = lines.size() > 1;
  text3->SetText(std::string(lines[0]));
  text4->SetText(hasTwo ? std::string(lines[1]) : "");
  text3->object.SetAnchoredPosition({0, hasTwo ? 30.f : 0.f});
  underline->SetAnchoredPosition({0, hasTwo ? -112.f : -88.f});
}

void EpisodeStartCutInView::Animate(const Sequence& seq) {
  constexpr Vec3 topMoveStartPos{795, 326, 0}, bottomMoveStartPos{-795, -321, 0}, topMoveInPos{0, 75, 0},
      bottomMoveInPos{0, -75, 0}, titleTextMove{4, 14, 0};
  constexpr double slide = 7. / 30, open = 1. / 3, textsAt = slide + open;
  // The starting state is set while the card is still hidden, or its first frame could show the
  // finished layout. The mask starts without height and the underline without width, so each grows
  // in one direction only.
  top->object.SetLocalPosition(topMoveStartPos);
  bottom->object.SetLocalPosition(bottomMoveStartPos);
  titleLines->SetLocalPosition(originalTitlePos + titleTextMove);
  maskTransform->SetSize({originalMaskSize.x, 0});
  underline->SetSize({0, originalUnderlineSize.y});
  texts->SetAlpha(0);
  cutInCanvasGroup->SetAlpha(1);
  cutInCanvasGroup->object.SetActive(true);
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameEpiCutin1);

  // In seconds: both halves slide in until 0.23. The bottom one moves on to its place at once, the
  // top one from 0.33 to 0.57. The mask opens from 0.23 to 0.57, when the texts and the underline
  // begin. The card fades from 2.33 and is switched off at the end, ready for the next call.
  seq.Insert(0, MoveTo(top->object, topMoveInPos, slide))
      .Insert(0, MoveTo(bottom->object, bottomMoveInPos, slide))
      .Insert(slide, ResizeTo(*maskTransform, originalMaskSize, open))
      .Insert(slide, MoveTo(bottom->object, originalBottomPos, slide))
      .Insert(open, MoveTo(top->object, originalTopPos, slide))
      .CallAt(textsAt, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameEpiCutin2); })
      .Insert(textsAt, FadeTo(*texts, 1, open))
      .Insert(textsAt, ResizeTo(*underline, originalUnderlineSize, open))
      .Insert(textsAt, MoveTo(*titleLines, originalTitlePos, open))
      .Insert(7. / 3, FadeTo(*cutInCanvasGroup, 0, 0.2))
      .Call([this] { cutInCanvasGroup->object.SetActive(false); });
}

void EpisodeStartCutInView::Describe(Description& d) {
  using T = EpisodeStartCutInView;
  d.Members<&T::cutInCanvasGroup, &T::texts, &T::maskTransform, &T::underline, &T::titleLines, &T::top, &T::bottom,
            &T::flower, &T::lineImage, &T::text1, &T::text2, &T::text3, &T::text4, &T::frameSprite, &T::lineSprite,
            &T::flowerSprite>();
}

}  // namespace Ikusei
