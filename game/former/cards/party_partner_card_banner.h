// PartyPartnerCardBanner: one slot of the open party as a wide strip (480 x 160).
#pragma once

#include "cards/training/model/party_draft.h"
#include "engine/callback.h"
#include "engine/component.h"

class CardFace;
class Image;
class Sprite;
class Text;
class Z8Button;

namespace party {

class PartyPartnerCardBanner : public Component {
 public:
  // clickAction gets the slot, longClickAction the card's row id. While the party is in a run, taps are ignored.
  void Init(const Manager::MyCardInfo& info, PartnerNo partnerNo, Callback<PartnerNo> clickAction,
            Callback<int> longClickAction);
  void Clear();
  static void Describe(Description& d);

 private:
  void SetInfo(const Manager::MyCardInfo& info, PartnerNo partnerNo);

  Ref<Z8Button> cardBannerButton;
  Ref<CardFace> face;
  Ref<Image> picture;
  Asset<Sprite> emptyBanner;
  Ref<Object> emptyMark, banMask, trainingIcon, bannedIcon, paramObj, friendCardObj;
  std::vector<Ref<Text>> paramsText;  // passion to pride
};

}  // namespace party
