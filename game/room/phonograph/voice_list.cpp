/*
 * Fills the rows of the voice lists and keeps the selectable rows in step with the player's data.
 * ContentSetInfo() writes a row's texts and icon through Show(), then its lock, frame and marks
 * through ShowState(). When just the state has changed, Redraw() repeats the second half on the
 * existing rows. isFavorite has to be set before a row is filled, since calling an empty
 * std::function throws.
 */
#include "room/phonograph/voice_list.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/voices/phonograph.h"
#include "framework/controls/z8_button.h"
#include "resources/show_sprite.h"
#include "room/phonograph/phonograph_rules.h"

using namespace Manager;

static const KnownComponent<PhonographPackVoiceContentLoopVertical> knownPackList;
static const KnownComponent<PhonographVoiceContentLoopVertical> knownList;

// 0 is for the seasons, then follow the main characters; from 100 on, the sage and the types of rewards.
static std::string IconName(int icon) {
  // Numbers between the two ranges are refused as well. 104 gives "phonograph_icon-104", while 105
  // gives a warning and an empty name.
  if ((icon >= 0 && icon <= mainCharaCount) || (icon >= 100 && icon <= 104))
    return fmt::format("phonograph_icon-{}", icon);
  Debug::LogWarningFormat("SetIconSprite Out of range {0}", icon);
  return "";
}

void PhonographPackContent::Show(PhonographId id) {
  const PhonographVoiceTable::Info& voice = Store().phonographVoiceTable->GetInfo(id);
  titleText->SetText(voice.name);
  voiceText->SetText(Phonograph::GetVoiceText(id));
  yearText->SetText(fmt::format("{}年目", voice.release_year));
  // Hiding the parent takes whatever surrounds the year with it, so a release_year of 0 doesn't
  // leave "0年目" on the row.
  yearText->object.Parent()->SetActive(voice.release_year > 0);
  ShowSprite(*iconImage, IconName(voice.icon));
}

void PhonographPackContent::Describe(Description& d) {
  using T = PhonographPackContent;
  LoopContent::Describe(d);
  d.Members<&T::iconImage, &T::titleText, &T::voiceText, &T::yearText>();
}

void PhonographContent::Init(const FuncList& funcList) {
  // One button does two jobs. The mask is read at the time of the tap, so after a purchase
  // ShowState() is enough to turn unlocking into choosing, without wiring the button again.
  button->OnClick.Add(*this, [this, choose = Calls(funcList, 0), unlock = Calls(funcList, 2)] {
    maskObj->IsActiveSelf() ? unlock() : choose();
  });
  favoritesButton->OnClick.Add(Calls(funcList, 1));
}

void PhonographContent::ShowState(bool isFavorite) {
  const PhonographVoiceInfo& voices = *Store().phonographVoiceInfo;
  const bool isOwned = voices.HasVoice(Info()), isChosen = Info() == Store().phonographData->selectPhonographId;
  const bool isUnplayed = isOwned && std::ranges::count(voices.GetNewList(), Info()) == 0;
  const bool isUnseen = std::ranges::count(voices.GetNewAppearanceList(), Info()) == 0;
  maskObj->SetActive(!isOwned);
  favoritesButton->object.SetActive(isOwned);
  favoriteMark->SetActive(isFavorite);
  selectFrameObj->SetActive(isChosen);
  // At most one mark shows: being chosen hides the other two, and the second hides the third. Only
  // the third can appear on a voice that isn't owned.
  marks[0]->SetActive(isChosen);
  marks[1]->SetActive(!isChosen && isUnplayed);
  marks[2]->SetActive(!isChosen && !isUnplayed && isUnseen);
}

void PhonographContent::Describe(Description& d) {
  using T = PhonographContent;
  PhonographPackContent::Describe(d);
  d.Members<&T::button, &T::maskObj, &T::favoritesButton, &T::favoriteMark, &T::selectFrameObj, &T::marks>();
}

void PhonographVoiceContentLoopVertical::ContentSetInfo(PhonographContent& row, const PhonographId& id) {
  row.Show(id);
  row.ShowState(isFavorite(id));
}

void PhonographVoiceContentLoopVertical::Redraw() {
  for (const auto& row : contentClones) row->ShowState(isFavorite(row->Info()));
}
