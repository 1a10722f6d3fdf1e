// The cards on the table. They follow the two hands in InGameInfo: a card that is missing on the table is dealt.
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"
#include "minigames/af2024/table/ui_element.h"

class Image;
class Sprite;
class Text;

namespace Af2024::InGame {

class Af2024InGameCardView : public Component {
 public:
  void SetFace(Asset<Sprite> picture) { face = std::move(picture); }
  void Turn(bool isAtOnce);  // turns the card face up; isAtOnce: without an animation
  void Move(Vec2 position, double seconds);
  void SetIsGrayOut(bool isGray);
  void SetIsGlowing(bool isGlowing);  // for a natural: 21 with the first two cards
  void SetIsSoft(bool isSoft);        // marks an ace that counts as 11
  static void Describe(Description& d);

 private:
  Ref<Image> cardImage;
  Ref<Object> glow, softMark;
  Asset<Sprite> face;
};

// The arms that reach over the table to move a card.
class Af2024InGameArm : public Component {
 public:
  void Initialize(Manager::CharaId charId);
  void Reach(bool isUser, Vec2 target);  // isUser: the player's arm reaches there, otherwise the dealer's
  void Rest();
  static void Describe(Description& d);

 private:
  Ref<Image> charImage;
  std::vector<Asset<Sprite>> charSprites;  // by character
  Ref<Object> userArm, charArm;
};

class Af2024InGameCardController : public UIElement {
 public:
  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  static void Describe(Description& d);

 private:
  struct Side {
    std::vector<Ref<Af2024InGameCardView>> cards;
    bool isOpen = false;
  };
  Side& Of(bool isUser) { return isUser ? userSide : characterSide; }
  bool HasNatural() const { return data->IsUserNaturalBlackJack || data->IsCharacterNaturalBlackJack; }
  const CardHand& HandOf(bool isUser) const { return isUser ? info->hands->user : info->hands->character; }

  void AllReset();
  Task<> FirstDraw();
  Task<> Draw(bool isQuick);
  bool DealMissing(bool isUser);
  Vec2 PlaceOfLast(bool isUser);
  Task<> CharacterOpen();
  void UpdateUI();
  void ShowSide(bool isUser, Text& sum);
  void TellOfSum();
  Asset<Sprite> GetImage(GameCard card) const;

  Ref<Object> cardTemplate, table, dealerPosition;
  std::vector<Asset<Sprite>> cardImages;  // ten for each suit: the tens and the face cards share a picture
  Ref<Text> UserCardSum, CharacterCardSum;
  Ref<Af2024InGameArm> arm;

  Side userSide, characterSide;
  int lastSum = 0;
};

}  // namespace Af2024::InGame
