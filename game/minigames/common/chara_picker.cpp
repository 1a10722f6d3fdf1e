/*
 * Shows the characters of one country as buttons and keeps the mini figure of the chosen one. A
 * tap goes through Pick to Choose, which switches to the character's country, updates the marks
 * and loads the figure in a task. The page is always derived from `country`, while `chosen` may
 * belong to another country.
 */
#include "minigames/common/chara_picker.h"

#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "resources/resource_manager.h"

using namespace Manager;

static const KnownComponent<CharaPicker> knownCharaPicker;

std::string AprilFigureName(std::string_view prefix, CharaId id) { return fmt::format("{}{:02}", prefix, int(id)); }

static const CharacterInfoTable& Cast() { return *Store().chara_info_table; }

std::vector<CharaId> CharaPicker::Natives() const { return Cast().GetCharaIdByKuni(country); }

void CharaPicker::OnCreate() {
  // Each handler captures its own copy of the position, counted from 0, and Pick looks up the
  // character when the tap comes. The handlers thus stay valid when the country changes.
  for (int place = 0; const Ref<Z8Button>& button : buttons)
    button->OnClick.Add(*this, [this, place = place++] { Pick(place); });
  if (tapSound == CommonSE::none) return;
  for (Z8Button* button : object.GetAllInChildren<Z8Button>()) button->SetClickSe(tapSound);
}

void CharaPicker::ShowCountry(int kuni) {
  country = KuniType(kuni);
  const std::vector<CharaId> natives = Natives();
  // More characters than placesOfFour has entries, such as five for four places, switch to the
  // other layout.
  const auto& places = natives.size() > placesOfFour.size() ? placesOfFive : placesOfFour;
  ShowFirst(buttons, int(natives.size()));
  for (size_t i = 0; i < natives.size() && i < buttons.size(); ++i) {
    buttons[i]->object.SetAnchoredPosition(places.at(i));
    // Character ids start at 1 and the faces at 0, so character 7 uses faces[6]. The tabs below
    // are shifted in the same way.
    icons[i]->SetSprite(faces.at(int(natives[i]) - 1));
  }
  SelectTab(tabs, kuni - 1);
  MarkChosen();
}

void CharaPicker::MarkChosen() {
  const std::vector<CharaId> natives = Natives();
  // Marks beyond the country's characters are switched off too. No mark is lit while the player
  // looks at a country without the chosen character.
  for (size_t i = 0; i < marks.size(); ++i) marks[i]->SetActive(i < natives.size() && natives[i] == chosen);
}

void CharaPicker::ShowChosenCountry() { ShowCountry(int(Cast().GetCharaInfo(chosen).kuni)); }

void CharaPicker::Choose(CharaId id) {
  // Choosing the same character again only refreshes the page, unless there is no figure yet; then
  // loading starts anew.
  const bool isNew = std::exchange(chosen, id) != id || !figure;
  ShowChosenCountry();
  if (!isNew) return;
  loading.Stop();  // only the latest choice is loaded
  loading = StartTask(LoadFigure(id));
}

void CharaPicker::ChooseAnyone() {
  // The upper bound is exclusive, so this gives 1 to 5.
  country = KuniType(Random::Shared().Int(1, countries + 1));
  const std::vector<CharaId> natives = Natives();
  Choose(natives.at(Random::Shared().Int(0, int(natives.size()))));
}

void CharaPicker::Pick(int place) {
  if (const std::vector<CharaId> natives = Natives(); place < int(natives.size())) Choose(natives[place]);
}

Task<> CharaPicker::LoadFigure(CharaId id) {
  const FigureRef made = co_await WithLoadingScreen(ResourceManager::Instance()->InstantiateMiniCharaAsync(
      AprilFigureName(figureNames, id), stand, {figureScale, figureScale, 1}, {}, false));
  // The former figure stays until its successor is ready, and also if this task is stopped while
  // loading. HasFigure returns false in the meantime.
  if (figure) Destroy(figure->object);
  figure = made;
}

void CharaPicker::TakeBack() {
  if (!figure) return;
  PutFigure(*stand, {}, figureScale);
  figure->ForceReset();
}

void CharaPicker::PutFigure(Object& parent, Vec3 position, float scale) const {
  // The figure must exist, as it isn't checked here. Position and scale are set after the parent
  // because they are relative to it.
  figure->object.SetParent(parent);
  figure->object.SetLocalPosition(position);
  figure->object.SetLocalScale({scale, scale, 1});
  figure->object.SetActive(true);
}

void CharaPicker::Describe(Description& d) {
  using T = CharaPicker;
  d.Members<&T::figureNames, &T::figureScale, &T::tapSound, &T::placesOfFour, &T::placesOfFive, &T::faces, &T::buttons,
            &T::icons, &T::marks, &T::tabs, &T::stand>();
  d.Members<&T::NextCountry, &T::PreviousCountry, &T::ShowCountry>();
}
