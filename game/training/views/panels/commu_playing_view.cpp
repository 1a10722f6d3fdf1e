#include "training/views/panels/commu_playing_view.h"

#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei {

constexpr float moveWidth = 850, faceDistance = 117, hopHeight = 30;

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
  const Curve lingers{{0, 0, 0, 5}, {0.2, 0.49, 0.03, 0.03}, {0.84, 0.51, 0.03, 0.03}, {1, 1, 6, 0}};
  slideTweener = Sequence(*this).Append(MoveAnchoredXTo(band, moveWidth, 2).SetEase(lingers));
  PlaceFaces(joinPartner);

  const Skippable skip;
  co_await skip.Play(Slide(skip));
  slideTweener.Kill();
  band.SetActive(false);
}

void CommuPlayingView::PlaceFaces(const std::vector<PartnerType>& joinPartner) {
  for (const auto& face : faceImages) face->object.SetActive(false);
  const Curve hops{{0, 0, 0, 4}, {0.5, 1}, {1, 0, -4, 0}};
  for (size_t k = 0; k < joinPartner.size(); ++k) {
    Object& face = Face(joinPartner[k]).object;
    face.SetAnchoredPosition({(float(k) - float(joinPartner.size() - 1) / 2) * faceDistance, 0});
    face.SetActive(true);
    slideTweener.Insert(0.5 + 0.1 * double(k), MoveAnchoredYTo(face, hopHeight, 0.5).SetEase(hops));
  }
}

Task<> CommuPlayingView::Slide(Skippable skip) {
  co_await Seconds(1);
  skip.EnableSkip();
  co_await slideTweener;
}

void CommuPlayingView::Describe(Description& d) {
  using T = CommuPlayingView;
  d.Members<&T::baseImage, &T::icon, &T::title, &T::faceImages>();
}
static const KnownComponent<CommuPlayingView> known;

}  // namespace Ikusei
