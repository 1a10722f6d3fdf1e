// The views of the invitation mode: the cats on its button, on interactions and on partners, the terminal, the band,
// and the bonus on the final result.
#pragma once

#include "training/modes/invitation/osasoi_data_manager.h"
#include "training/views/mode_partner_views.h"

namespace Ikusei::Invitation {

class OsasoiActionButton : public BasicActionButton {
 public:
  void SetCatActive(const std::vector<Cat>& cats);
  static void Describe(Description& d);

 private:
  std::array<Ref<Image>, OsasoiDataManager::MaxHaveCatCount> catIcons;
  std::array<Asset<Sprite>, 2> iconSprites;  // normal and rare
};

// A small picture of a cat, beside a button or a partner.
class CatIcon : public Component {
 public:
  void SetCat(CatType cat);  // None hides it
  static void Describe(Description& d);

 private:
  Ref<Image> catImage;
};
class OsasoiCommuButton : public CatIcon {};
class OsasoiPartnerCat : public CatIcon {};

class OsasoiItemView : public ModeBadge {};

class OsasoiTerminalPartner : public Component {
 public:
  void SetPartnerInfo(OsasoiDataManager& data, PartnerType partner);
  static void Describe(Description& d);

 private:
  void StartMaxTextAnimation();

  Ref<Image> partnerIcon, paramIcon, partnerParamSameIcon;
  Ref<Object> paramSame, partnerInfo, friendInfo, maxExpText;
  Ref<Text> partnerExpText;
  Ref<CanvasGroup> partnerExpCanvasGroup, maxExpCanvasGroup;
  std::array<Tween, 2> maxTweens;
};

class OsasoiTerminal : public ModeTerminal {
 public:
  Ref<Z8Button> execButton;
  void Initialize(const OsasoiDataManager& data);
  void Show(OsasoiDataManager& data);
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> cats;
  std::vector<Ref<Image>> catImage, catParamImage;
  Ref<Object> partnerParent;
  OrderedMap<PartnerType, Ref<OsasoiTerminalPartner>> partnerList;
};

class OsasoiCutIn : public ModeBand {
 public:
  Task<> ShowCats(const std::vector<CatType>& cats);
  static void Describe(Description& d);

 private:
  std::vector<Ref<Image>> catImage;
};

class OsasoiBonusResult : public Component {
 public:
  // One element for each rewarded partner: the bonus in per cent, and the experience that it brings. `exps` may be
  // shorter: then it shows 0.
  void Show(const std::vector<int>& bonuses, const std::vector<int>& exps);
  static void Describe(Description& d);

 private:
  Ref<Object> cardExpParent;
};

}  // namespace Ikusei::Invitation
