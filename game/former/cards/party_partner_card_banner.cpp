/*
 * Fills one party slot's strip with a card's banner, level and bonus rates, or with the empty
 * look. Init starts from Clear, decides the lock marks from the party's state, calls SetInfo only
 * for a filled slot, and last binds the button. It can be called again on the same strip, because
 * both the look and the handlers are reset first.
 */
#include "former/cards/party_partner_card_banner.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/cards/card_abilities.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/z8_button.h"
#include "resources/show_sprite.h"
#include "util/names.h"

namespace party {

using namespace Manager;

static const KnownComponent<PartyPartnerCardBanner> knownPartyPartnerCardBanner;

void PartyPartnerCardBanner::Init(const MyCardInfo& info, PartnerNo partnerNo, Callback<PartnerNo> clickAction,
                                  Callback<int> longClickAction) {
  Clear();
  const bool isTraining = IkuData().party.IsTrainingOpenParty();
  // The ban is tested only outside a run, so the two icons never appear together, while the mask
  // covers both cases.
  const bool isBanned = !isTraining && info.row_id != noCard && IkuData().IsBanCard(info.row_id);
  banMask->SetActive(isTraining || isBanned);
  trainingIcon->SetActive(isTraining);
  bannedIcon->SetActive(isBanned);
  // The friend mark belongs to the fifth slot alone, while that is empty or holds the friend's
  // card.
  friendCardObj->SetActive(partnerNo == PartnerNo::Partner_5 && (info.row_id == noCard || info.row_id == friendsCard));
  if (info.row_id != noCard) SetInfo(info, partnerNo);

  // Without clearing, a second Init would add handlers to the old ones, and one tap would report
  // twice.
  cardBannerButton->OnClick.Clear();
  cardBannerButton->OnLongClick.Clear();
  if (!isTraining) cardBannerButton->OnClick.Add(*this, [=] { clickAction(partnerNo); });
  cardBannerButton->OnLongClick.Add(*this, [longClickAction, rowId = info.row_id] { longClickAction(rowId); });
}

void PartyPartnerCardBanner::SetInfo(const MyCardInfo& info, PartnerNo partnerNo) {
  face->ShowCard(info.card_id);
  ShowSprite(*picture, fmt::format("{}{}", Util::card_banner, int(info.card_id)));  // shown instead of the square icon
  face->SetLv(true, info.level);
  const bool isEventCard = IkuData().ConversionPartyCardInfo(info, partnerNo).isEventCard;
  // The limit break count is passed on only for an event card of the player's own; otherwise the
  // marks get 0.
  face->ShowBonusMarks(info.card_id, isEventCard && info.row_id != friendsCard ? info.limit_break_count : 0,
                       isEventCard && !IkuData().party.IsActiveEventEffect(info.row_id));
  emptyMark->SetActive(false);
  paramObj->SetActive(true);
  // The position of a text picks its bonus, so the order of paramsText must match SortBonus.
  for (size_t i = 0; i < paramsText.size(); ++i)
    paramsText[i]->SetText(fmt::format("{}%", BonusRateOf(info, SortBonus(i))));
}

void PartyPartnerCardBanner::Clear() {
  face->ShowPicture(emptyBanner);
  emptyMark->SetActive(true);
  for (const auto& part : {banMask, trainingIcon, bannedIcon, paramObj, friendCardObj}) part->SetActive(false);
}

void PartyPartnerCardBanner::Describe(Description& d) {
  using T = PartyPartnerCardBanner;
  d.Members<&T::cardBannerButton, &T::face, &T::picture, &T::emptyBanner, &T::emptyMark, &T::banMask, &T::trainingIcon,
            &T::bannedIcon, &T::paramObj, &T::friendCardObj, &T::paramsText>();
}

}  // namespace party
