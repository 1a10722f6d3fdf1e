// The characters in a special voice, and the clothes that the player has chosen for them by selecting a card.
#pragma once

#include "engine/ref.h"
#include "util/ids.h"

class CharaModelControllerZ8;

// The choice is stored per character and form, and applies to all special voices.
struct SpecialVoiceLayered2dCharacter {
  SpecialVoiceLayered2dCharacter(Manager::CharaId chara, bool isAdult);

  Manager::CharaId CharaId{};
  bool IsAdult = false;
  Manager::CardId CardId{};  // none: the character's usual clothes
  int CurrentRowId = 0;      // the row of the worn card; 0: none
  int SelectRowId = 0;       // a selected card that the character isn't wearing yet
  Ref<CharaModelControllerZ8> Layered2DCtrl;

  std::string Layered2dDefaultName() const;  // the name by which scripts refer to the character, whatever they wear
  std::string Layered2dFileName() const;
  // A twin can wear a card only in the form that it shows; other characters wear any of their cards.
  bool CanWear(Manager::CardId card) const;
  // Puts on the selected card and stores the choice; returns false if the character is already wearing it.
  bool UpdateSelectCard();

 private:
  void Wear(int rowId);
};
