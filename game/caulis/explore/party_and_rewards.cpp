/*
 * Draws the two pieces that the preparation and details screens share: a party place with a
 * character's face, and the list of expected gains. Each Show overwrites what the previous one
 * displayed, so a screen can call it again whenever the choice changes.
 */
#include "caulis/explore/party_and_rewards.h"

#include "cards/awakened/character_views.h"
#include "caulis/explore/slots.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "resources/item_sprite_loader.h"

using namespace Manager;

namespace Explore {

static const KnownComponent<PartyMiniCharacterView> knownPlace;
static const KnownComponent<ExploreRewards> knownRewards;

// ---- a place

void PartyMiniCharacterView::Show(int rowId) {
  row_id = rowId;
  const bool isSet = rowId != Awakened::noRow;
  if (tap_obj) tap_obj->SetActive(!isSet);
  // An empty place shows the empty card slot instead of a face; Owned is not asked about a row
  // that doesn't exist.
  isSet ? face->Show(*Awakened::Owned(rowId), {.rarity = true}, false) : face->Clear("card_slot");
}

void PartyMiniCharacterView::LongClick() {
  // An empty place has no character whose details could open.
  if (row_id != Awakened::noRow) Store().ShowMiniShousai(row_id, {}, nullptr, {});
}

void PartyMiniCharacterView::Describe(Description& d) {
  using T = PartyMiniCharacterView;
  d.Members<&T::face, &T::LongClick>();
  d.OptionalMembers<&T::tap_obj>();
}

// ---- rewards

void ExploreRewards::Show(const ExploreGains& gains) {
  const ItemID key{Event().caulis_key_id};
  // Show may run many times, but the tap handler is added once, or a single tap would open the
  // item's details repeatedly. isBound stays false while there is no button.
  if (_rewardItemIcon->thisbutton && !std::exchange(isBound, true))
    _rewardItemIcon->thisbutton->OnClick.Add(*this, [key] { Store().OpenItemInfo(key); });
  _rewardItemIcon->object.SetActive(gains.keys > 0);
  ItemSpriteLoader::ShowItem(*_rewardItemIcon, key, gains.keys);
  _userRankExp->SetActive(gains.rankExp > 0);
  _rewardRankExpText->SetText(std::to_string(gains.rankExp));
  // Shows no more than the beast can still take: a gain of 30 with 12 left reads 12, and with 0
  // left the sympathy entry disappears.
  const int sympathy = std::min(gains.sympathy, SympathyLeft());
  _sympathyExp->SetActive(sympathy > 0);
  _sympathyExpText->SetText(std::to_string(sympathy));
}

void ExploreRewards::Describe(Description& d) {
  using T = ExploreRewards;
  d.Members<&T::_rewardItemIcon, &T::_userRankExp, &T::_sympathyExp, &T::_rewardRankExpText, &T::_sympathyExpText>();
}

}  // namespace Explore
