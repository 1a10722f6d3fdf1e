/*
 * Lets the player choose filters and a sort order on a copy of the store's shibori_info. Init
 * takes the copy and binds the chips to its fields, so a tap changes the copy and leaves the store
 * alone until Apply writes it back. Skill types and the free word are chosen in a second window,
 * which edits the same copy and can have it put back as it was.
 */
#include "cards/training/list/partner_shibori_win.h"

#include "data/data_manager.h"
#include "data/training/skill_tables.h"
#include "engine/widgets/input_field.h"
#include "figures/filters/choosers.h"
#include "framework/windows/z8_window.h"

namespace party {

using namespace Manager;

// Indexed by chip.
constexpr SortBonus bonusSorts[] = {SortBonus::passion, SortBonus::happy, SortBonus::relax,
                                    SortBonus::cool,    SortBonus::pride, SortBonus::all};

// The free word counts as a skill filter of its own. Chip 0 of the skill row and skill_subete both
// follow this answer.
static bool AsksNoSkill(const ShiboriInfo& filter) {
  return !filter.IsSkillTypeShibori() && filter.free_word_shibori.empty();
}

// Writes each change straight into the filter it was given, so the opener has to keep an earlier
// copy if the changes are to be undone.
class SkillChoiceWindow : public FilterSubWindow {
 public:
  void Init(ShiboriInfo& filter) {
    // The ninth type has no chip. A stored filter in which it is set counts as damaged.
    const auto flagOf = [](int chip) { return size_t(chip < 8 ? chip : int(IkuseiData::IkuSkillType::other) - 1); };
    // Chip 3 flips flag 3, but chip 8 passes over flag 8 and flips that of IkuSkillType::other,
    // which lies at its enum value less one.
    types->Bind([&filter, flagOf](int chip) -> bool { return filter.skill_shibori[flagOf(chip)]; },
                [&filter, flagOf](int chip) { filter.skill_shibori[flagOf(chip)].flip(); });
    // The stored word goes in before the listener is added, so filling the field isn't taken for
    // typing.
    free_word_input_field->SetQuietly(filter.free_word_shibori);
    free_word_input_field->changed.Add(*this, [&filter](const std::string& word) { filter.free_word_shibori = word; });
  }

  static void Describe(Description& d) {
    using T = SkillChoiceWindow;
    FilterSubWindow::Describe(d);
    d.Members<&T::types, &T::free_word_input_field>();
  }

 private:
  Ref<ChipGroup> types;
  Ref<InputField> free_word_input_field;
};

void PartnerShiboriWin::Init(Callback<> end_callback, int tab_id) {
  cache_shibori_info = *Store().shibori_info;
  // Just one of the two orders may be set, or both chip rows would show a choice. A stored record
  // with level and happy becomes none and happy.
  if (cache_shibori_info.bonus_sort != SortBonus::none) cache_shibori_info.type_sort = SortType::none;
  BindFilters();
  BindSorts();
  Open(std::move(end_callback), tab_id);
}

void PartnerShiboriWin::BindFilters() {
  ShiboriInfo& filter = cache_shibori_info;
  rarity->Bind({filter.rarity_subete, filter.rarity_shibori});
  attribute->Bind({filter.attribute_subete, filter.attribute_shibori});
  favorite->BindPair(filter.favorite_shibori);
  tokkou->BindPair(filter.tokkou_shibori);
  kuni->Bind({filter.kuni_subete, filter.kuni_shibori, filter.chara_shibori, Filter::HasMetOtherCharacters()},
             *main_win);
  tokusei->Bind({filter.tokusei_subete, filter.tokusei_type_subete, filter.tokusei_shibori}, *main_win);
  // Chip 0 is lit while no skill is asked for, the other chip while one is. A tap on the other
  // chip changes nothing itself, it opens the skill window.
  skill->Bind([&filter](int chip) { return AsksNoSkill(filter) == (chip == 0); },
              [this, &filter](int chip) {
                if (chip != 0) return OpenSkillWin();
                // The flags and the word must both be reset: a word left behind would keep chip 0
                // unlit.
                Filter::FlagGroup{filter.skill_subete, filter.skill_shibori}.ChooseAll();
                filter.free_word_shibori.clear();
              });
}

void PartnerShiboriWin::BindSorts() {
  // Sets both fields at once, so that a choice in one row clears the other row, and redraws
  // because chips in both rows may change.
  const auto choose = [this](SortType type, SortBonus bonus) {
    cache_shibori_info.type_sort = type;
    cache_shibori_info.bonus_sort = bonus;
    Refresh();
  };
  sortType->Bind([this](int chip) { return cache_shibori_info.type_sort == SortType(chip); },
                 [choose](int chip) { choose(SortType(chip), SortBonus::none); });
  sortBonus->Bind([this](int chip) { return cache_shibori_info.bonus_sort == bonusSorts[chip]; },
                  [choose](int chip) { choose(SortType::none, bonusSorts[chip]); });
}

void PartnerShiboriWin::Offer(const std::vector<ShiboriType>& shibori_Type, const std::vector<SortType>& sort_type,
                              const std::vector<SortBonus>& sort_bonus_type) {
  // The order follows ShiboriType, which starts at 1: index 0 is rarithy and index 5 is tokusei.
  // One loop can serve all three rows because there are six sections, and six chips are handled in
  // each sort row.
  Object* const sections[] = {rarity->object.Parent(), skill->object.Parent(),     favorite->object.Parent(),
                              &kuni->object,           attribute->object.Parent(), &tokusei->object};
  for (int i = 0; i < int(std::size(sections)); ++i) {
    sections[i]->SetActive(std::ranges::count(shibori_Type, ShiboriType(i + 1)));
    sortType->ShowChip(i, std::ranges::count(sort_type, SortType(i)));
    sortBonus->ShowChip(i, std::ranges::count(sort_bonus_type, bonusSorts[i]));
  }
  sortBonus->object.Parent()->SetActive(!sort_bonus_type.empty());
}

void PartnerShiboriWin::OpenSkillWin() {
  auto& window = Instantiate<SkillChoiceWindow>(&object);
  window.Init(cache_shibori_info);
  // The first callback restores the record as it was on opening. It assigns in place, so the
  // chips' references to its fields stay valid. The second has only to redraw, as the edits are in
  // the copy already.
  window.Open(main_win, {*this, [this, before = cache_shibori_info] { cache_shibori_info = before; }},
              {*this, [this] { Refresh(); }});
}

void PartnerShiboriWin::Apply() {
  // The skill window changes flags and word but not skill_subete, so it is derived here before the
  // copy is stored. A free word alone makes it false.
  cache_shibori_info.skill_subete = AsksNoSkill(cache_shibori_info);
  Store().shibori_info = cache_shibori_info;
}

void PartnerShiboriWin::Describe(Description& d) {
  using T = PartnerShiboriWin;
  FilterWindow::Describe(d);
  d.Members<&T::rarity, &T::attribute, &T::skill, &T::favorite, &T::tokkou, &T::sortType, &T::sortBonus, &T::kuni,
            &T::tokusei>();
}

}  // namespace party
