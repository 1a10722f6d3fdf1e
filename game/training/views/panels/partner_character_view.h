// PartnerCharacterView: the partners, their love for the trained character, and how likely each joins the selected
// interaction.
#pragma once

#include "core/ordered_map.h"
#include "training/views/fading_panel.h"
#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

class IkuseiDataManager;

// The gauge of a partner's love, which starts again in another colour at 21, 51 and 81.
struct LoveGauge {
  int stage = 0;  // 0 to 3: green, yellow, orange, pink
  float fill = 0;
  static LoveGauge Of(int love);
};

int JoinArrowCount(int joinProb);  // shows the chance in three grades: 0, 2 or 3 arrows

class PartnerCharacterInfo : public Component {
 public:
  void Initialize(Asset<Sprite> normal, Asset<Sprite> cold);
  void SetLoveValue(int love, bool doAniamte);
  void SetJoinProb(int percent);
  void KillAnimation() { seq.Kill(); }
  void SetConditionIcon(PartnerConditionType type);
  void SetIconColor(Colour colour) { icon->SetColour(colour); }
  static void Describe(Description& d);

 private:
  void SetLoveGauge(int love);

  Ref<Image> icon, background, loveBar;
  std::vector<Ref<Image>> arrowImages;
  Ref<Object> oyasumi;
  Asset<Sprite> normalIcon, coldIcon;
  int loveValue = 0;
  Tween loveValueTweener;
  Sequence seq;
};

class PartnerCharacterView : public Component {
 public:
  using ShowInfo = OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>>;

  Event<> onClickBaseImage;

  void Initialize(IkuseiDataManager& data);
  void Show(const ShowInfo& partnerShowInfoDic);
  void Hide();
  void SetLoveValue(const OrderedMap<PartnerType, int>& loveValueDic);

  PartnerCharacterInfo* GetPartnerInfo(PartnerType partner) const;  // null for an empty slot
  Object& GetTransform() { return panel->object; }                  // contains the object "plate_ikusei_partnerchara"
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> panel;
  Ref<Z8Button> baseButton;
  std::vector<Ref<PartnerCharacterInfo>> partners;
};

}  // namespace Ikusei
