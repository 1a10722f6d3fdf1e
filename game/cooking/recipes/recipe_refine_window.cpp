/*
 * Narrows the recipe book by character, taste, cookware and day. Each tap changes the filter
 * through Choices and then redraws the buttons from it, so what is lit follows from the filter and
 * is not stored separately. Characters have their own rules, because a whole country can be chosen
 * as well as one person, while the other three groups share Flip and ShowGroup. Init has to build
 * all the faces before ShowCharacters runs, since that method looks them up by character id.
 */
#include "cooking/recipes/recipe_refine_window.h"

#include "cooking/common/pictures.h"
#include "data/filters/recipe_shibori.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"

using namespace Manager;

namespace Cooking {

using RefineWindow = RecipeRefineWindow;

static RecipeShibori& Choices() { return *Store().cooking_recipe_shibori; }

constexpr int countries = 5;

// One character's button.
class RefineFace : public Component {
 public:
  void Init(CharaId chara, Callback<> onTap) {
    face->SetSprite(FaceOf(chara));
    object.Get<Z8Button>()->OnClick.Add(*this, [onTap] { onTap(); });
  }
  void SetSelected(bool isSelected) { chosen->SetActive(isSelected); }
  static void Describe(Description& d) { d.Members<&RefineFace::face, &RefineFace::chosen>(); }

 private:
  Ref<Image> face;
  Ref<Object> chosen;
};

void RefineWindow::Init(Callback<> onOK, Callback<> onCancel) {
  okCallback = std::move(onOK);
  cancelCallback = std::move(onCancel);
  // Countries count from 1, but their parents from 0. The faces are added in order of id and
  // ShowCharacters finds character 7 at index 6, so the ranges must start at 1 and follow each
  // other without a gap.
  for (int kuni = 1; kuni <= countries; ++kuni) {
    const auto [first, last] = RecipeShibori::GetCharaId(KuniType(kuni));
    for (int id = first; id <= last; ++id) {
      auto& face = Instantiate<RefineFace>(characterParents[size_t(kuni) - 1].Get());
      face.object.SetName(fmt::format("Chara{}", id));
      face.Init(CharaId(id), {*this, [this, id] { SetCharacter(CharaId(id)); }});
      charaList.emplace_back(face);
    }
  }
  ShowCharacters();
  ShowGroups();
  OnTabButton(0);
  window->Open();
}

void RefineWindow::OnTabButton(int tab) {
  saveTabId = tab;
  SelectTab(selectTab, tab);
  ShowOnly(selectTabContents, tab);
}

// ---- characters; if all are selected, nothing is filtered and no button is lit

void RefineWindow::ShowCharacters() {
  const bool isOff = Choices().HasAllCharacters();
  for (int kuni = 1; kuni <= countries; ++kuni) {
    // A whole country lights its own button instead of its faces. Faces light up only in a country
    // that is partly selected.
    const bool isWhole = Choices().GetTerms(KuniType(kuni));
    allSelectKuni[size_t(kuni) - 1]->SetTab(isWhole && !isOff);
    const auto [first, last] = RecipeShibori::GetCharaId(KuniType(kuni));
    for (int id = first; id <= last; ++id)
      charaList[size_t(id) - 1]->SetSelected(!isWhole && Choices().GetTerms(CharaId(id)));
  }
}

static void ChooseCountries(bool isOn) {
  for (int kuni = 1; kuni <= countries; ++kuni) Choices().SetTerms(isOn, KuniType(kuni));
}

// Compares only the upper ends, which works as long as the ranges ascend with the country number.
// The last country needs no test, since it takes whatever is left.
static KuniType CountryOf(CharaId chara) {
  for (int kuni = 1; kuni < countries; ++kuni)
    if (int(chara) <= RecipeShibori::GetCharaId(KuniType(kuni)).second) return KuniType(kuni);
  return KuniType(countries);
}

void RefineWindow::SetCharacter(CharaId chara) {
  RecipeShibori& filter = Choices();
  const bool wasOff = filter.HasAllCharacters();
  // With no filter or a whole country, the character is already selected although the face is
  // unlit. The tap then means this character alone, so the selection around it is cleared first; a
  // plain switch would turn the character off instead.
  if (wasOff || filter.GetTerms(CountryOf(chara))) {
    wasOff ? ChooseCountries(false) : filter.SetTerms(false, CountryOf(chara));
    filter.SetTerms(true, chara);
  } else {
    filter.SetTerms(!filter.GetTerms(chara), chara);
    // Switching off the last character would leave nobody to filter by, so everyone is selected
    // again, which turns the filter off.
    if (std::ranges::find(filter.kyara_shibori, true) == filter.kyara_shibori.end()) ChooseCountries(true);
  }
  ShowCharacters();
}

void RefineWindow::SetAllCharacters(int kuni) {
  RecipeShibori& filter = Choices();
  // With no filter, the tap keeps this country alone instead of removing it from the full
  // selection.
  if (filter.HasAllCharacters()) {
    ChooseCountries(false);
    filter.SetTerms(true, KuniType(kuni));
  } else {
    filter.SetTerms(!filter.GetTerms(KuniType(kuni)), KuniType(kuni));
    bool hasWhole = false;
    for (int one = 1; one <= countries; ++one) hasWhole |= filter.GetTerms(KuniType(one));
    if (!hasWhole) ChooseCountries(true);
  }
  ShowCharacters();
}

// ---- tastes, cookware and days; a group filters nothing if all its values are selected, or none

template <class Value>
void RefineWindow::Flip(Value value) {
  // If all values are on, they are cleared first, so the switch below turns the tapped one back on
  // and leaves it alone. Otherwise only the tapped value changes.
  if (Choices().GetTerms(Value::All)) Choices().SetTerms(false, Value::All);
  Choices().SetTerms(!Choices().GetTerms(value), value);
  ShowGroups();
}

void RefineWindow::SetTaste(int taste) { Flip(Taste(taste)); }
void RefineWindow::SetCookware(int tool) { Flip(Cooktool(tool)); }
void RefineWindow::SetDay(int day) { Flip(Cookday(day)); }

// The group numbers follow the order of allButtons in ShowGroups: 0 for taste, 1 for cookware, 2
// for the day.
void RefineWindow::SetAll(int group) {
  if (group == 0) Choices().SetTerms(true, Taste::All);
  if (group == 1) Choices().SetTerms(true, Cooktool::All);
  if (group == 2) Choices().SetTerms(true, Cookday::All);
  ShowGroups();
}

template <class Value>
void RefineWindow::ShowGroup(const Tabs& buttons, Z8TabButton& all) {
  const bool isOff = Choices().GetTerms(Value::All);
  all.SetTab(isOff);
  // The buttons must stand in the order of the enum, as button 0 shows value 1. While isOff is
  // true, value++ is skipped too, which doesn't matter because no button is lit then.
  for (int value = 1; const auto& button : buttons) button->SetTab(!isOff && Choices().GetTerms(Value(value++)));
}

void RefineWindow::ShowGroups() {
  ShowGroup<Taste>(tasteButtons, *allButtons[0]);
  ShowGroup<Cooktool>(cooktoolButtons, *allButtons[1]);
  ShowGroup<Cookday>(cooktypeButtons, *allButtons[2]);
}

// ---- the end

void RefineWindow::OnResetButton() {
  // Tab 0 holds the characters, so the reset depends on which tab is open.
  Choices().Reset(saveTabId == 0 ? RecipeShibori::ResetType::Character : RecipeShibori::ResetType::Recipe);
  ShowCharacters();
  ShowGroups();
}

void RefineWindow::OnOkButton() {
  okCallback();
  Close();
}

void RefineWindow::OnCancelButton() {
  cancelCallback();
  Close();
}

void RefineWindow::Describe(Description& d) {
  using T = RefineWindow;
  PassingWindow::Describe(d);
  d.Members<&T::selectTab, &T::tasteButtons, &T::cooktoolButtons, &T::cooktypeButtons, &T::allButtons,
            &T::allSelectKuni, &T::selectTabContents, &T::characterParents, &T::OnTabButton, &T::SetAllCharacters,
            &T::SetTaste, &T::SetCookware, &T::SetDay, &T::SetAll, &T::OnResetButton, &T::OnOkButton,
            &T::OnCancelButton>();
}

}  // namespace Cooking
