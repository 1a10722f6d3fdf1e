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

using Window = RecipeRefineWindow;

static RecipeShibori& Filter() { return *Store().cooking_recipe_shibori; }

constexpr int countries = 5;

// One character's button.
class RefineFace : public Component {
 public:
  void Init(CharaId chara, Callback<> onTap) {
    face->SetSprite(FaceOf(chara));
    object.Get<Z8Button>()->OnClick.Add([onTap] { onTap(); });
  }
  void SetSelected(bool isSelected) { chosen->SetActive(isSelected); }
  static void Describe(Description& d) { d.Members<&RefineFace::face, &RefineFace::chosen>(); }

 private:
  Ref<Image> face;
  Ref<Object> chosen;
};

void Window::Init(Callback<> onOK, Callback<> onCancel) {
  okCallback = std::move(onOK);
  cancelCallback = std::move(onCancel);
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

void Window::OnTabButton(int tab) {
  saveTabId = tab;
  SelectTab(selectTab, tab);
  ShowOnly(selectTabContents, tab);
}

// ---- characters. With all of them chosen nothing is filtered, and no button is lit

void Window::ShowCharacters() {
  const bool isOff = Filter().HasAllCharacters();
  for (int kuni = 1; kuni <= countries; ++kuni) {
    const bool isWhole = Filter().GetTerms(KuniType(kuni));
    allSelectKuni[size_t(kuni) - 1]->SetTab(isWhole && !isOff);
    const auto [first, last] = RecipeShibori::GetCharaId(KuniType(kuni));
    for (int id = first; id <= last; ++id)
      charaList[size_t(id) - 1]->SetSelected(!isWhole && Filter().GetTerms(CharaId(id)));
  }
}

static void ChooseCountries(bool isOn) {
  for (int kuni = 1; kuni <= countries; ++kuni) Filter().SetTerms(isOn, KuniType(kuni));
}

static KuniType CountryOf(CharaId chara) {
  for (int kuni = 1; kuni < countries; ++kuni)
    if (int(chara) <= RecipeShibori::GetCharaId(KuniType(kuni)).second) return KuniType(kuni);
  return KuniType(countries);
}

void Window::SetCharacter(CharaId chara) {
  RecipeShibori& filter = Filter();
  const bool wasOff = filter.HasAllCharacters();
  if (wasOff || filter.GetTerms(CountryOf(chara))) {
    wasOff ? ChooseCountries(false) : filter.SetTerms(false, CountryOf(chara));
    filter.SetTerms(true, chara);
  } else {
    filter.SetTerms(!filter.GetTerms(chara), chara);
    if (std::ranges::find(filter.kyara_shibori, true) == filter.kyara_shibori.end()) ChooseCountries(true);
  }
  ShowCharacters();
}

void Window::SetAllCharacters(int kuni) {
  RecipeShibori& filter = Filter();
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

// ---- tastes, cookware and days: a group whose values are all alike filters nothing

template <class Value>
void Window::Flip(Value value) {
  if (Filter().GetTerms(Value::All)) Filter().SetTerms(false, Value::All);
  Filter().SetTerms(!Filter().GetTerms(value), value);
  ShowGroups();
}

void Window::SetTaste(int taste) { Flip(Taste(taste)); }
void Window::SetCookware(int tool) { Flip(Cooktool(tool)); }
void Window::SetDay(int day) { Flip(Cookday(day)); }

void Window::SetAll(int group) {
  if (group == 0) Filter().SetTerms(true, Taste::All);
  if (group == 1) Filter().SetTerms(true, Cooktool::All);
  if (group == 2) Filter().SetTerms(true, Cookday::All);
  ShowGroups();
}

template <class Value>
void Window::ShowGroup(const Tabs& buttons, Z8TabButton& all) {
  const bool isOff = Filter().GetTerms(Value::All);
  all.SetTab(isOff);
  for (int value = 1; const auto& button : buttons) button->SetTab(!isOff && Filter().GetTerms(Value(value++)));
}

void Window::ShowGroups() {
  ShowGroup<Taste>(tasteButtons, *allButtons[0]);
  ShowGroup<Cooktool>(cooktoolButtons, *allButtons[1]);
  ShowGroup<Cookday>(cooktypeButtons, *allButtons[2]);
}

// ---- the end

void Window::OnResetButton() {
  Filter().Reset(saveTabId == 0 ? RecipeShibori::ResetType::Character : RecipeShibori::ResetType::Recipe);
  ShowCharacters();
  ShowGroups();
}

void Window::OnOkButton() {
  okCallback();
  Close();
}

void Window::OnCancelButton() {
  cancelCallback();
  Close();
}

void Window::Describe(Description& d) {
  using T = Window;
  PassingWindow::Describe(d);
  d.Members<&T::selectTab, &T::tasteButtons, &T::cooktoolButtons, &T::cooktypeButtons, &T::allButtons,
            &T::allSelectKuni, &T::selectTabContents, &T::characterParents, &T::OnTabButton, &T::SetAllCharacters,
            &T::SetTaste, &T::SetCookware, &T::SetDay, &T::SetAll, &T::OnResetButton, &T::OnOkButton,
            &T::OnCancelButton>();
}

}  // namespace Cooking
