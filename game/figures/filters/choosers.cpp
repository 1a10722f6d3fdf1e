/*
 * Connects chips and the windows behind them to the fields of a filter. Bind() gives a chip group
 * one function that tells whether a chip is chosen and one that handles a tap; taps go to the
 * choice objects, which write straight into the filter record. Some chips open a window for single
 * characters or characteristics, which edits the same fields at once and is given a function that
 * puts the old values back. Once it has closed, the chooser refreshes its chips. Bind() must come
 * before a tap, as it sets choice and mainPanel.
 */
#include "figures/filters/choosers.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "figures/icons/tokusei_icon.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

using namespace Manager;
using Filter::IsChosen;

static const KnownComponent<CountryChooser> knownCountries;
static const KnownComponent<CharacteristicChooser> knownCharacteristics;

// Holds the parts of one character's button; the window below adds the click and shows the check.
class CharacterToggle : public Component {
 public:
  static void Describe(Description& d) {
    using T = CharacterToggle;
    d.Members<&T::button, &T::face, &T::name, &T::check>();
  }

  Ref<Z8Button> button;
  Ref<Image> face;
  Ref<Text> name;
  Ref<Object> check;
};

// Init() must run before Open(), since it fills choice, which the handlers dereference.
class CharacterChoiceWindow : public FilterSubWindow {
 public:
  void Init(Filter::CountryChoice bound) {
    choice.emplace(bound);
    // Here chip 0 is the first country, unlike in CountryChooser, where it is "all". While "all"
    // is chosen, the country flags are clear and no chip counts as chosen.
    countries->Bind([bound](int country) { return IsChosen(bound.countries, country); },
                    [this](int country) {
                      choice->TapKuni(country);
                      // Everything is shown anew, because a tap on a country also clears
                      // characters, and a tap on a character can change a country.
                      Refresh();
                    });
    // The last row is for the characters beside the main cast; its parent is switched so that what
    // surrounds the row goes too.
    rows.back()->Parent()->SetActive(bound.offersOthers);
    const CharacterInfoTable& table = *Store().chara_info_table;
    // offersOthers counts as 1, so it adds one id after the main cast. Going up from id 1 without
    // gaps puts the character with id n at toggles[n - 1], on which Refresh() relies.
    for (int id = 1; id <= mainCharaCount + bound.offersOthers; ++id) AddToggle(table.GetCharaInfo(CharaId(id)));
    Refresh();
  }

  static void Describe(Description& d) {
    using T = CharacterChoiceWindow;
    FilterSubWindow::Describe(d);
    d.Members<&T::countries, &T::rows, &T::ResetKyara>();
  }

 private:
  void ResetKyara() {
    choice->ResetKyara();
    Refresh();
  }

  void AddToggle(const CharacterInfoTable::CharacterInfo& character) {
    const int row = character.sub_chara_flg ? Filter::otherCharacters : int(character.kuni) - 1;
    auto& toggle = Instantiate<CharacterToggle>(rows.at(size_t(row)).Get());
    toggle.name->SetText(character.chara_name);
    ShowSprite(*toggle.face, fmt::format("common_icon_chara_{}", int(character.id)));
    toggle.button->OnClick.Add(*this, [this, index = int(character.id) - 1] {
      choice->TapKyara(index);
      Refresh();
    });
    toggles.emplace_back(toggle);
  }

  void Refresh() {
    countries->Refresh();
    for (int i = 0; i < int(toggles.size()); ++i) toggles[i]->check->SetActive(IsChosen(choice->characters, i));
  }

  Ref<ChipGroup> countries;
  std::vector<Ref<Object>> rows;  // the rows for each country's characters
  std::vector<Ref<CharacterToggle>> toggles;
  std::optional<Filter::CountryChoice> choice;
};

class CharacteristicChoiceWindow : public FilterSubWindow {
 public:
  void Init(Filter::CharacteristicChoice bound, int type) {
    // Indexed by the type's value less one, so type must be 0 to 5.
    constexpr const char* tokusei_type_str[] = {"白", "赤", "緑", "青", "紫", "イベント"};
    choice.emplace(bound);
    tokuseiTypeText->SetText(tokusei_type_str[type]);
    // The chip's number is ignored, as the window deals with one fixed type.
    wholeType->Bind([bound, type](int) { return IsChosen(bound.types, type); },
                    [this, type](int) {
                      choice->TapTokuseiType(type);
                      Refresh();
                    });
    for (const CharacteristicId id : bound.Offered(type)) {
      auto& toggle = Instantiate<ShiboriTokusei>(tokuseiParent.Get());
      toggle.Init(id, {*this, [this, type, id] {
                         choice->TapTokusei(type, id);
                         Refresh();
                       }});
      tokuseiList.emplace_back(toggle);
    }
    Refresh();
  }

  static void Describe(Description& d) {
    using T = CharacteristicChoiceWindow;
    FilterSubWindow::Describe(d);
    d.Members<&T::tokuseiTypeText, &T::wholeType, &T::tokuseiParent>();
  }

 private:
  void Refresh() {
    wholeType->Refresh();
    // Toggles are matched by id, not by position, because Offered() sets their order and may leave
    // some out.
    for (const auto& toggle : tokuseiList) toggle->ShowCheckObj(choice->chosen.Get(toggle->ID()));
  }

  Ref<Text> tokuseiTypeText;
  Ref<ChipGroup> wholeType;
  Ref<Object> tokuseiParent;
  std::vector<Ref<ShiboriTokusei>> tokuseiList;
  std::optional<Filter::CharacteristicChoice> choice;
};

// Returns a function that resets the fields to their present values.
template <class... Field>
static auto Restorer(Field&... fields) {
  // Takes the addresses of the caller's fields and copies of their values at the time of the call.
  // If all was true then and a tap has since made it false, running the function sets it to true
  // again. The fields must outlive the function.
  return [... field = &fields, ... before = fields] { ((*field = before), ...); };
}

void OpenCharacterChoice(Filter::CountryChoice choice, Object& parent, Ref<Z8Window> mainPanel, Callback<> onClosed) {
  auto& window = Instantiate<CharacterChoiceWindow>(&parent);
  window.Init(choice);
  // choice is a parameter, but its members are references, so the restorer points into the filter
  // record and not at this function's copy. It is made before the player can tap anything.
  window.Open(std::move(mainPanel), {window, Restorer(choice.all, choice.countries, choice.characters)},
              std::move(onClosed));
}

// ---- CountryChooser

void CountryChooser::Bind(Filter::CountryChoice bound, Z8Window& panel) {
  // Chip 0 is "all", and country n has chip n + 1. With five countries, the other characters have
  // chip 6 and the opener chip 7.
  constexpr int others = 1 + Filter::otherCharacters, opener = others + 1;
  choice.emplace(bound);
  mainPanel = panel;
  chips->ShowChip(others, bound.offersOthers);
  const auto isChosen = [bound](int chip) {
    if (chip == 0) return bound.all;
    // The opener counts as chosen when there are single characters, so the player can see that the
    // window holds a choice.
    return !bound.all && (chip == opener ? Filter::AnyChosen(bound.characters) : IsChosen(bound.countries, chip - 1));
  };
  chips->Bind(isChosen, [this](int chip) {
    if (chip == opener) return OpenKyaraWin();
    chip == 0 ? choice->TapKuniSubete() : choice->TapKuni(chip - 1);
  });
}

void CountryChooser::OpenKyaraWin() {
  // The refresh on closing is needed because the window may have changed countries as well as
  // characters.
  OpenCharacterChoice(*choice, *mainPanel->object.Parent(), mainPanel, {*this, [this] { Refresh(); }});
}

void CountryChooser::Refresh() { chips->Refresh(); }
void CountryChooser::Describe(Description& d) { d.Members<&CountryChooser::chips>(); }

// ---- CharacteristicChooser

void CharacteristicChooser::Bind(Filter::CharacteristicChoice bound, Z8Window& panel) {
  choice.emplace(bound);
  mainPanel = panel;
  // After chip 0, each type has two chips: an odd one for the whole type and an even one that
  // opens its window. Chips 1 and 2 give type 0, chips 3 and 4 type 1.
  const auto typeOf = [](int chip) { return (chip - 1) / 2; };
  const auto isOpener = [](int chip) { return chip % 2 == 0; };
  // A type with nothing to offer loses its opener, but keeps the chip for the whole type.
  for (int type = 0; type < int(bound.types.size()); ++type)
    chips->ShowChip(2 * type + 2, !bound.Offered(type).empty());
  const auto isChosen = [=](int chip) {
    if (chip == 0) return bound.all;
    return isOpener(chip) ? bound.HasSomeOf(typeOf(chip)) : !bound.all && IsChosen(bound.types, typeOf(chip));
  };
  chips->Bind(isChosen, [=, this](int chip) {
    if (chip == 0) return choice->TapTokuseiSubete();
    isOpener(chip) ? OpenTokuseiWin(typeOf(chip)) : choice->TapTokuseiType(typeOf(chip));
  });
}

void CharacteristicChooser::OpenTokuseiWin(int type) {
  auto& window = Instantiate<CharacteristicChoiceWindow>(mainPanel->object.Parent());
  window.Init(*choice, type);
  // All three fields are saved, since one tap in the window can change every one of them, as when
  // it ends "all".
  window.Open(mainPanel, {*this, Restorer(choice->all, choice->types, choice->chosen)}, {*this, [this] { Refresh(); }});
}

void CharacteristicChooser::Refresh() { chips->Refresh(); }
void CharacteristicChooser::Describe(Description& d) { d.Members<&CharacteristicChooser::chips>(); }
