// PartnerKyaraImg: the small picture of a training card with its level and marks; a tap opens the card's details.
// It measures 128 x 128. Create it with "Icon use:PartnerKyaraImg scale=0.75 -> icon" in a template, or with
// Instantiate<PartnerKyaraImg>(&parent).
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "util/ids.h"

class AlternatingMarks;
class Image;
class Sprite;
class Text;
class Z8Button;

// The common part of all small pictures of cards; its template has the style "card.face".
class CardFace : public Component {
 public:
  void ShowCard(Manager::CardId id);               // shows the card's icon, as soon as it is loaded, and its attribute
  void ShowPicture(const Asset<Sprite>& picture);  // shows a picture instead of a card, without any marks
  void SetLv(bool isActive, int lv);
  // A limitBreakCount of 0 hides that mark. isEventMask greys out the mark of an event bonus that doesn't count.
  void ShowBonusMarks(Manager::CardId id, int limitBreakCount, bool isEventMask = false);
  const Asset<Sprite>& AttributeSprite(size_t index) const { return attributeSprite.at(index); }
  static void Describe(Description& d);

 private:
  Ref<Image> icon, attributeIcon, eventIcon;
  Ref<Text> lvText, limitBreakText;
  Ref<AlternatingMarks> bonusMarks;
  std::array<Asset<Sprite>, 5> attributeSprite;
  std::array<Asset<Sprite>, 2> eventSprite;  // for an event that is running, and one in preparation
};

class PartnerKyaraImg : public Component {
 public:
  // exp_set: ignores `level` and shows the level for the experience that this picture was last given. isFriend: shows
  // it as another player's card, without its limit breaks.
  void Init(Manager::CardId cardId, int level, bool can_tap, bool exp_set, int limit_break_count, bool isFriend);
  void Init(Manager::CardId cardId, int exp, int limit_break_count, bool can_tap);  // for another player's card
  void UpdateExp(int exp, int maxLevel);
  void NormalClick();
  static void Describe(Description& d);

 private:
  Ref<CardFace> face;
  Ref<Z8Button> button;
  Manager::CardId cardId{};
  Manager::Rarity rarity{};
  int exp = 0, limit_break_count = 0;
  bool is_friend = true;
};
