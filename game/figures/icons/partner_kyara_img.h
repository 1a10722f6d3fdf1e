// PartnerKyaraImg: the small picture of a training card with its level and marks; a tap opens the card's details.
// It is 128 x 128: "Icon use:PartnerKyaraImg scale=0.75 -> icon", or Instantiate<PartnerKyaraImg>(&parent).
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "util/ids.h"

class AlternatingMarks;
class Image;
class Sprite;
class Text;
class Z8Button;

// What every picture of a card consists of; its template is of the style "card.face".
class CardFace : public Component {
 public:
  void ShowCard(Manager::CardId id);               // its icon, which may come later, and its attribute
  void ShowPicture(const Asset<Sprite>& picture);  // in place of a card, without any mark
  void SetLv(bool isActive, int lv);
  // A limitBreakCount of 0 hides that mark. isEventMask greys out a bonus that doesn't count.
  void ShowBonusMarks(Manager::CardId id, int limitBreakCount, bool isEventMask = false);
  const Asset<Sprite>& AttributeSprite(size_t index) const { return attributeSprite.at(index); }
  static void Describe(Description& d);

 private:
  Ref<Image> icon, attributeIcon, eventIcon;
  Ref<Text> lvText, limitBreakText;
  Ref<AlternatingMarks> bonusMarks;
  std::array<Asset<Sprite>, 5> attributeSprite;
  std::array<Asset<Sprite>, 2> eventSprite;  // running, in preparation
};

class PartnerKyaraImg : public Component {
 public:
  // exp_set: the level follows from the experience that is stored, not from `level`.
  void Init(Manager::CardId cardId, int level, bool can_tap, bool exp_set, int limit_break_count, bool isFriend);
  void Init(Manager::CardId cardId, int exp, int limit_break_count, bool can_tap);  // another player's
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
