/*
 * Fills the label of a featured character from a single number, which holds both the character and
 * the kind of pick-up. Colours and name come from the character alone.
 */
#include "shell/pickup_character.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "util/colours.h"

using Manager::CharaId;

static const KnownComponent<PickupCharacter> knownPickupCharacter;

void PickupCharacter::SetInit(int pickUpCharaId) {
  object.SetActive(pickUpCharaId > 0);
  if (pickUpCharaId <= 0) return;
  // Ids run from 1, so 1 is taken off before the remainder and added again after it. With CharaMax
  // at 21, id 21 gives character 21 with "PU", and id 22 gives character 1 with "SP".
  const CharaId character{(pickUpCharaId - 1) % CharaMax + 1};
  const std::string& name = Manager::Store().chara_info_table->GetCharaInfo(character).chara_name;
  const std::string_view kind = pickUpCharaId > CharaMax ? "SP" : "PU";
  baseImage->SetColour(Util::GetCharacterColor(character));
  pickUpCharaText->SetText(isOfLogo ? fmt::format("{}{}!", name, kind) : fmt::format("{} {}", name, kind));
  pickUpCharaText->object.Get<Outline>()->SetColour(Util::GetSkillNameOutlineColor(character));
}

void PickupCharacter::Describe(Description& d) {
  using T = PickupCharacter;
  d.Members<&T::baseImage, &T::pickUpCharaText, &T::isOfLogo>();
}
