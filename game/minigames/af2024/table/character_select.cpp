/*
 * Lets the player browse the dealers by group and hands the chosen one to the caller of Open. Open
 * shows the screen and waits on the signal chosen, while the buttons change group and charaId.
 * Confirm gives the signal, and Open then returns whatever charaId holds.
 */
#include "minigames/af2024/table/character_select.h"

#include "data/april/af_util.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "minigames/af2024/af2024_character_view.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/table/sounds.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Af2024::InGame {

static const KnownComponent<Af2024InGameCharacterSelect> knownAf2024InGameCharacterSelect;

void Af2024InGameCharacterSelect::OnCreate() {
  // Each handler keeps its own copy of the index, a place in the shown group and not a character.
  for (int index = 0; const auto& button : characterButtons)
    button->OnClick.Add(*this, [this, index = index++] { CharacterButton(index); });
}

Task<CharaId> Af2024InGameCharacterSelect::Open(CharaId defaultCharaId) {
  object.SetActive(true);
  const PlaceInGroup place = PlaceOf(defaultCharaId);
  group = place.group;
  // Goes through the place instead of using defaultCharaId, so an unknown id selects the first red
  // character, 14, and matches the icons.
  Choose(CharacterAt(group, place.index));
  RefreshCharaIconWithGroup();
  if (Util::IsFirstTime(Util::PPKeys::AF2024_IS_CHARACTER_SELECT_FORCED_HELP))
    StartTask(Af2024Util::OpenForceHelp(HelpType::CharacterSelect));
  co_await chosen;
  object.SetActive(false);
  co_return charaId;
}

void Af2024InGameCharacterSelect::ShowGroup(int shown) {
  PlaySE(SE::tap_se);
  group = CharacterGroup(shown);
  // A change of group also selects its first character. The callers wrap around: from group 3 the
  // next is 3 % 3 + 1 = 1, and from 1 the previous is 2 % 3 + 1 = 3.
  Choose(CharacterAt(group, 0));
  RefreshCharaIconWithGroup();
}

void Af2024InGameCharacterSelect::CharacterButton(int index) {
  if (CharacterAt(group, index) == charaId) return;
  Choose(CharacterAt(group, index));
  RefreshCharaIconWithGroup();
}

void Af2024InGameCharacterSelect::Choose(CharaId id) {
  charaId = id;
  nameText->SetText(Store().chara_info_table->GetCharaInfo(id).chara_name);
  // Not awaited, so the name and the marks change without waiting for the figure.
  StartTask(characterView->Init(id, CharacterViewType::CharacterSelect));
}

void Af2024InGameCharacterSelect::RefreshCharaIconWithGroup() {
  for (int index = 0; index < groupSize; ++index) {
    const CharaId id = CharacterAt(group, index);
    // Ids start at 1 and the sprites at 0: character 14 has sprite 13.
    icons[index]->SetSprite(charaIconSprites.at(int(id) - 1));
    marks[index]->SetActive(id == charaId);
  }
}

void Af2024InGameCharacterSelect::Confirm() {
  // If the check returns true, the signal isn't given and Open goes on waiting.
  if (!Af2024Util::DateChangeCheck(true)) chosen.Give();
}

void Af2024InGameCharacterSelect::Leave() {
  if (!AfUtil::EventEndTimeCheck()) Af2024Util::ReturnOpenTopScene();
}

void Af2024InGameCharacterSelect::Describe(Description& d) {
  using T = Af2024InGameCharacterSelect;
  d.Members<&T::characterView, &T::charaIconSprites, &T::characterButtons, &T::icons, &T::marks, &T::nameText>();
  d.Members<&T::NextGroup, &T::PreviousGroup, &T::Confirm, &T::Leave>();
}

}  // namespace Af2024::InGame
