/*
 * Keeps track of the card whose clothes a character wears and derives the name of the model from
 * it. The constructor restores the stored choice. Later, SelectRowId holds a new selection until
 * UpdateSelectCard puts it on and saves it, and Layered2dFileName then follows the new card.
 */
#include "specialvoice/scene/special_voice_cast.h"

#include "core/text.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using Util::PPKeys::SpecialVoice_choiceCardDict;

// For example "ketra_adult".
static std::string NameOf(const SpecialVoiceLayered2dCharacter& one) {
  // Serves both as the key of the stored choice and as the start of the default model's name, so
  // changing its form would lose the choices already saved.
  return Strings::Lower(Store().chara_info_table->GetCharaInfo(one.CharaId).romaji_name) +
         (one.IsAdult ? "_adult" : "");
}

SpecialVoiceLayered2dCharacter::SpecialVoiceLayered2dCharacter(Manager::CharaId chara, bool isAdult)
    : CharaId(chara), IsAdult(isAdult) {
  // NameOf reads CharaId and IsAdult, which the initializers have already set. The default 0 means
  // that nothing is stored.
  SelectRowId = Util::LoadDictValue(SpecialVoice_choiceCardDict, NameOf(*this), 0);
  if (SelectRowId != 0) Wear(SelectRowId);
}

std::string SpecialVoiceLayered2dCharacter::Layered2dDefaultName() const { return NameOf(*this) + "_main"; }

std::string SpecialVoiceLayered2dCharacter::Layered2dFileName() const {
  const std::string& model = Store().character_card_table->GetInfo(CardId).model_name;
  // A card without a model of its own shows the default one.
  return model.empty() ? Layered2dDefaultName() : model;
}

bool SpecialVoiceLayered2dCharacter::CanWear(Manager::CardId card) const {
  const bool isTwin = int(CharaId) == 5 || int(CharaId) == 6;
  return !isTwin || Store().character_card_table->GetInfo(card).adult_flag == IsAdult;
}

// If the player no longer owns the card, the character wears their usual clothes.
void SpecialVoiceLayered2dCharacter::Wear(int rowId) {
  CardId = Store().my_card->GetCardInfo(rowId)->card_id;
  CurrentRowId = rowId;
}

bool SpecialVoiceLayered2dCharacter::UpdateSelectCard() {
  if (SelectRowId == CurrentRowId) return false;
  Wear(SelectRowId);
  // Comes after Wear, which has just set CurrentRowId to the new row.
  Util::SaveDictValue(SpecialVoice_choiceCardDict, NameOf(*this), CurrentRowId);
  Util::Save();
  return true;
}
