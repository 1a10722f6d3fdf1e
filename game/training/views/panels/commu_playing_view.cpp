/*
 * Plays the short scene of an interaction as one timed sequence, slideTweener. Animate sets up the
 * band and creates the sequence, then PlaceFaces and MoveProp insert their tweens into it, so both
 * have to run after that. Slide waits for the sequence to end, unless a touch cuts the wait short.
 * Either way, Animate then kills the sequence and hides the band and the prop.
 */
#include "training/views/panels/commu_playing_view.h"

#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei {

constexpr float moveWidth = 850, faceDistance = 117, hopHeight = 30;

namespace {

// The prop swings from -tilt to tilt and rises by height; each movement takes beat seconds one
// way.
struct PropMotion {
  float tilt, height;
  double beat;
};
// The movements of a flame, a note, a leaf, a quill and a wand.
constexpr PropMotion propMotions[] = {{5, 14, 0.2}, {5, 30, 0.25}, {18, 12, 0.7}, {6, 14, 0.3}, {20, 20, 0.3}};

}  // namespace

void CommuPlayingView::Initialize(IkuseiDataManager& data) {
  for (const auto& [slot, partner] : data.Partners())
    Face(slot).SetSprite(IkuseiUtil::GetFaceIcon(partner.charaId, false, partner.isAdult));
}

Task<> CommuPlayingView::Animate(ParamType type, std::string titleText, std::vector<PartnerType> joinPartner) {
  baseImage->SetColour(ParamColour(type));
  icon->SetSprite(ParamSprite(type));
  title->SetText(std::move(titleText));

  Object& band = baseImage->object;
  band.SetAnchoredPosition({-moveWidth, 0});
  band.SetActive(true);
  // The middle of the curve is almost flat: from 0.4 s to 1.68 s of the 2 s, the band creeps from
  // x = -17 to 17.
  const Curve lingers{{0, 0, 0, 5}, {0.2, 0.49, 0.03, 0.03}, {0.84, 0.51, 0.03, 0.03}, {1, 1, 6, 0}};
  slideTweener = Sequence(*this).Append(MoveAnchoredXTo(band, moveWidth, 2).SetEase(lingers));
  PlaceFaces(joinPartner);
  MoveProp(type);

  const Skippable skip;
  co_await skip.Play(Slide(skip));
  slideTweener.Kill();
  band.SetActive(false);
  prop->object.SetActive(false);
}

void CommuPlayingView::PlaceFaces(const std::vector<PartnerType>& joinPartner) {
  for (const auto& face : faceImages) face->object.SetActive(false);
  const Curve hops{{0, 0, 0, 4}, {0.5, 1}, {1, 0, -4, 0}};
  for (size_t k = 0; k < joinPartner.size(); ++k) {
    Object& face = Face(joinPartner[k]).object;
    // Centres the row: three partners stand at x = -117, 0 and 117, two at -58.5 and 58.5.
    face.SetAnchoredPosition({(float(k) - float(joinPartner.size() - 1) / 2) * faceDistance, 0});
    face.SetActive(true);
    slideTweener.Insert(0.5 + 0.1 * double(k), MoveAnchoredYTo(face, hopHeight, 0.5).SetEase(hops));
  }
}

void CommuPlayingView::MoveProp(ParamType type) {
  constexpr double seconds = 1.8, pop = 0.3;
  const auto& [tilt, height, beat] = propMotions[IndexOf(type)];
  prop->SetSprite(ViewSprite(fmt::format("run_prop_{}", int(type))));
  Object& object = prop->object;
  object.SetAnchoredPosition({0, 0});
  object.SetLocalRotation({0, 0, -tilt});
  object.SetLocalScale(0);
  object.SetActive(true);
  // Rounded down, so that the swings end within the 1.8 s: a beat of 0.25 gives 7 loops, or 1.75
  // s.
  const int beats = int(seconds / beat);
  slideTweener.Insert(0, ScaleTo(object, 1, pop).SetEase(Ease::OutBack))
      .Insert(0, RotateTo(object, tilt, beat).SetEase(Ease::InOutSine).SetLoops(beats, Loop::BackAndForth))
      .Insert(0, MoveAnchoredYTo(object, height, beat).SetEase(Ease::OutQuad).SetLoops(beats, Loop::BackAndForth))
      .Insert(seconds - pop, ScaleTo(object, 0, pop).SetEase(Ease::InBack));
}

Task<> CommuPlayingView::Slide(Skippable skip) {
  // The first second can't be skipped.
  co_await Seconds(1);
  skip.EnableSkip();
  co_await slideTweener;
}

void CommuPlayingView::Describe(Description& d) {
  using T = CommuPlayingView;
  d.Members<&T::baseImage, &T::icon, &T::title, &T::faceImages, &T::prop>();
}
static const KnownComponent<CommuPlayingView> knownCommuPlayingView;

}  // namespace Ikusei
