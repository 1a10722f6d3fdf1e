// CommuPlayingView: an interaction in progress: a band crosses the screen, the partners who have joined hop on it, and
// an object that suits the lesson moves above.
#pragma once

#include "training/views/marks.h"
#include "training/views/skippable.h"

namespace Ikusei {

class IkuseiDataManager;

class CommuPlayingView : public Component {
 public:
  void Initialize(IkuseiDataManager& data);
  // Can be skipped with a touch.
  Task<> Animate(ParamType type, std::string titleText, std::vector<PartnerType> joinPartner);
  Object& GetPartnerInfoTransform(PartnerType partner) { return Face(partner).object; }
  static void Describe(Description& d);

 private:
  Image& Face(PartnerType partner) { return *faceImages.at(size_t(partner) - 1); }
  void PlaceFaces(const std::vector<PartnerType>& joinPartner);
  void MoveProp(ParamType type);
  Task<> Slide(Skippable skip);

  Ref<Image> baseImage, icon, prop;
  Ref<Text> title;
  std::vector<Ref<Image>> faceImages;
  Sequence slideTweener;
};

}  // namespace Ikusei
