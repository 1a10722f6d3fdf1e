// The characters of a special voice, each with the card that the player has last dressed them in.
#pragma once

#include "engine/ref.h"
#include "util/ids.h"

class CharaModelControllerZ8;

// One choice holds for all voices of the same character and form.
struct SpecialVoiceLayered2dCharacter {
  SpecialVoiceLayered2dCharacter(Manager::CharaId chara, bool isAdult);

  Manager::CharaId CharaId{};
  bool IsAdult = false;
  Manager::CardId CardId{};  // none: the usual model
  int CurrentRowId = 0;      // of the owned card; 0: none
  int SelectRowId = 0;       // chosen, but not worn yet
  Ref<CharaModelControllerZ8> Layered2DCtrl;

  std::string Layered2dDefaultName() const;  // by which scripts call them, whatever they wear
  std::string Layered2dFileName() const;
  bool CanWear(Manager::CardId card) const;  // the twins' cards show either of their forms
  bool UpdateSelectCard();                   // wears the choice and stores it; false if it is worn already

 private:
  void Wear(int rowId);
};
