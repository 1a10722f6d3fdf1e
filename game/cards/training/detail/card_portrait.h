// CardPortrait: a card's illustration in its frame, with name plate and emblem. It measures 720 x 1280; hosts scale it.
#pragma once

#include "data/cards/character_card_table.h"
#include "engine/component.h"

class Image;

class CardPortrait : public Component {
 public:
  void Show(const Manager::CharacterCardTable::Info& card);
  void OnDestroy() override { Release(); }
  static void Describe(Description& d);

 private:
  void Release();

  Ref<Image> CardIllust, CardIllustFrame, CardIllustName, CardIllustIcon;
  std::string ownIllust;  // loaded for this portrait only, and unloaded with it
};
