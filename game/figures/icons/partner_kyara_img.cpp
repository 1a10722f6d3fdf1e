/*
 * Fills the small picture of a card. PartnerKyaraImg keeps the card's id, rarity, experience and
 * limit breaks, and leaves the drawing to its CardFace. Level and experience are derived from each
 * other through the card level table, so that a tap can pass the experience on to the details.
 */
#include "figures/icons/partner_kyara_img.h"

#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "figures/icons/alternating_marks.h"
#include "framework/controls/z8_button.h"
#include "framework/pictures.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "util/colours.h"

using namespace Manager;

static const BuiltInPictures pictures("cards");
static const KnownComponent<CardFace> knownFace;
static const KnownComponent<PartnerKyaraImg> knownIcon;

// ---- CardFace

void CardFace::ShowCard(CardId id) {
  ShowSprite(*icon, Icons::OfCard(id));
  // Attributes count from 1, so attribute 1 uses sprite 0. An attribute of 0 wraps round to a huge
  // number, fails the range check and hides the icon.
  const size_t attribute = size_t(Store().character_card_table->GetInfo(id).attribute) - 1;
  attributeIcon->object.SetActive(attribute < attributeSprite.size());
  if (attribute < attributeSprite.size()) attributeIcon->SetSprite(attributeSprite[attribute]);
}

void CardFace::ShowPicture(const Asset<Sprite>& picture) {
  ShowSprite(*icon, "");  // cancels a load in progress
  icon->SetSprite(picture);
  icon->SetOn(true);
  attributeIcon->object.SetActive(false);
  SetLv(false, 0);
  // An empty list leaves all bits at 0, which hides every mark.
  bonusMarks->Show({});
}

void CardFace::SetLv(bool isActive, int lv) {
  lvText->object.Parent()->SetActive(isActive);
  if (isActive) lvText->SetText(fmt::format("Lv.{}", lv));
}

void CardFace::ShowBonusMarks(CardId id, int limitBreakCount, bool isEventMask) {
  const bool isPreparation = Store().eventEffective->IsCardEventPreparation(int(id));
  // The flags follow the order of the children of bonusMarks: the event first, then the limit
  // breaks. An event in preparation also counts.
  bonusMarks->Show({isPreparation || Store().eventEffective->IsCardEvent(int(id)), limitBreakCount > 0});
  eventIcon->SetSprite(eventSprite[isPreparation]);
  eventIcon->SetColour(isEventMask ? Util::ButtonUnActiveColor : Util::ButtonActiveColor);
  if (limitBreakCount > 0) limitBreakText->SetText(std::to_string(limitBreakCount));
}

void CardFace::Describe(Description& d) {
  using T = CardFace;
  d.Members<&T::icon, &T::attributeIcon, &T::eventIcon, &T::lvText, &T::limitBreakText, &T::bonusMarks,
            &T::attributeSprite, &T::eventSprite>();
}

// ---- PartnerKyaraImg

void PartnerKyaraImg::Init(CardId id, int level, bool can_tap, bool exp_set, int limitBreaks, bool isFriend) {
  object.SetActive(true);
  button->SetOn(can_tap);
  cardId = id;
  rarity = Store().character_card_table->GetInfo(id).rarity;
  limit_break_count = limitBreaks;
  is_friend = isFriend;
  const CardLevelTable& levels = *Store().card_level_table;
  if (exp_set) {
    // Reads the member exp, which must be set before this call, and overwrites the level passed
    // in.
    level = levels.GetInfoByExp(exp, int(rarity)).level;
  } else {
    const auto row = levels.GetInfoByRank(level, int(rarity));
    // Derives an experience total that belongs to the level: with next_lv_exp_sum 300 and
    // this_lv_exp_diff 100, exp becomes 201.
    exp = row.next_lv_exp_sum - row.this_lv_exp_diff + 1;
  }
  face->ShowCard(id);
  face->SetLv(true, level);
  // Another player's limit breaks are hidden here, yet limit_break_count keeps them for
  // NormalClick.
  face->ShowBonusMarks(id, isFriend ? 0 : limitBreaks);
}

void PartnerKyaraImg::Init(CardId id, int totalExp, int limitBreaks, bool can_tap) {
  // Must precede Init, which derives the level from exp; the 1 passed as level is ignored.
  exp = totalExp;
  Init(id, 1, can_tap, true, limitBreaks, true);
}

void PartnerKyaraImg::UpdateExp(int totalExp, int maxLevel) {
  exp = totalExp;
  // Only the level shown is capped; exp keeps the full total. The rarity comes from Init, so that
  // has to run first.
  face->SetLv(true, std::min(Store().card_level_table->GetInfoByExp(exp, int(rarity)).level, maxLevel));
}

void PartnerKyaraImg::NormalClick() { Store().ShowCardShosai(cardId, exp, limit_break_count, true, !is_friend, false); }

void PartnerKyaraImg::Describe(Description& d) {
  using T = PartnerKyaraImg;
  d.Members<&T::face, &T::button, &T::NormalClick>();
}
