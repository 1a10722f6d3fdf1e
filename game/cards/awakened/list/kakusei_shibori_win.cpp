/*
 * Lets the player filter and sort the awakened characters, working on a copy of the shared filter
 * that only Apply writes back. Init takes the copy, ties the chips to its fields, and then hides
 * the choices that don't suit the current screen and view. The kinds of skills are chosen in a
 * second window that edits the same copy directly and can put back its earlier state. The sort
 * groups share one pair of fields, so a choice in one of them replaces the choice in another.
 */
#include "cards/awakened/list/kakusei_shibori_win.h"

#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "engine/widgets/input_field.h"
#include "figures/filters/choosers.h"
#include "framework/windows/z8_window.h"

namespace party {

using namespace Manager;

namespace {
// The values are the positions of the chips in their groups, so they must follow the order of the
// chips on the screen.
enum SkillChip { allSkills, forgingSkills, disasterSkills };
enum SortChip { eventBonusChip = 5, powerChip };
}  // namespace

// The window for choosing kinds of skills, in one or two sections, and a word to search for.
class SkillKindsWindow : public FilterSubWindow {
 public:
  // The chips and the input field keep pointers to the caller's flags and word and change them at
  // once. Both must therefore outlive this window, and undoing a choice is up to the caller.
  // `kinds` needs at least as many groups as there are sections.
  void Init(std::initializer_list<Filter::Flags*> sections, std::string& word) {
    for (size_t i = 0; Filter::Flags * flags : sections)
      kinds.at(i++)->Bind([flags](int chip) { return Filter::IsChosen(*flags, chip); },
                          [flags](int chip) {
                            // Toggle needs an "all" flag, but its result is dropped here, because
                            // KakuseiShiboriWin::Apply works those flags out from the choices.
                            bool isAll = false;
                            Filter::FlagGroup{isAll, *flags}.Toggle(chip);
                          });
    freewordInputField->SetQuietly(word);
    freewordInputField->changed.Add(*this, [&word](const std::string& typed) { word = typed; });
  }

  static void Describe(Description& d) {
    FilterSubWindow::Describe(d);
    d.Members<&SkillKindsWindow::kinds, &SkillKindsWindow::freewordInputField>();
  }

 private:
  std::vector<Ref<ChipGroup>> kinds;
  Ref<InputField> freewordInputField;
};
// These two add nothing of their own; the type given to Instantiate is what tells the two windows
// apart.
class DisasterSkillKindsWindow : public SkillKindsWindow {};
class ForgingSkillKindsWindow : public SkillKindsWindow {};

void KakuseiShiboriWin::Init(Callback<> end_callback, int tab_id) {
  screen = MiniData()->context.screen;
  cache_shibori_info = MiniFilter();
  // The chips compare type and bonus as a pair, in which one side is none. If both were set, no
  // sort chip would be lit, so the bonus wins.
  if (cache_shibori_info.bonus_sort != SortBonus::none) cache_shibori_info.type_sort = MissionSortType::none;
  BindFilters();
  BindSkills();
  BindSorts();
  OfferWhatSuits();
  Open(std::move(end_callback), std::min(tab_id, sortTab));
}

void KakuseiShiboriWin::BindFilters() {
  // The groups bind to fields inside this member. Replacing its contents, as OpenSkillWin's
  // cancelling does, keeps the bindings valid.
  MissionShibori& filter = cache_shibori_info;
  rarity->Bind({filter.rarity_subete, filter.rarity_shibori});
  position->Bind({filter.position_subete, filter.position_shibori});
  favorite->BindPair(filter.favorite_shibori);
  tokkou->BindPair(filter.tokkou_shibori);
  kuni->Bind({filter.kuni_subete, filter.kuni_shibori, filter.chara_shibori}, *main_win);
  tokusei->Bind({filter.tokusei_subete, filter.tokusei_type_subete, filter.tokusei_shibori, true}, *main_win);
}

void KakuseiShiboriWin::BindSkills() {
  MissionShibori& filter = cache_shibori_info;
  const bool offersDisaster = !IsOfTrainingGround(screen), offersForging = screen != ForgingPartyViewMode::Yakusai;
  // A kind that isn't offered on this screen doesn't count, even if the filter asks for it. On
  // Yakusai a filter for forging skills alone therefore lights the "all" chip, not a hidden one.
  const auto isChosen = [=, &filter](int chip) {
    const bool disaster = offersDisaster && filter.AsksDisasterSkill();
    const bool forging = offersForging && filter.AsksForgingSkill();
    return chip == disasterSkills ? disaster : chip == forgingSkills ? forging : !disaster && !forging;
  };
  skill->Bind(isChosen, [=, this, &filter](int chip) {
    // The chips for the two kinds don't switch anything themselves; they open the window in which
    // the kinds are chosen.
    if (chip != allSkills) return OpenSkillWin(chip == disasterSkills);
    for (Filter::Flags* flags : {&filter.leader_skill_hensei_shibori, &filter.member_skill_hensei_shibori})
      Filter::FlagGroup{filter.skill_hensei_subete, *flags}.ChooseAll();
    filter.free_word_hensei_shibori.clear();
    // Where disaster skills aren't offered, their choices and search word stay as they were.
    if (!offersDisaster) return;
    Filter::FlagGroup{filter.skill_subete, filter.skill_shibori}.ChooseAll();
    filter.free_word_shibori.clear();
  });
  skill->ShowChip(forgingSkills, offersForging);
  skill->ShowChip(disasterSkills, offersDisaster);
}

void KakuseiShiboriWin::OpenSkillWin(bool isDisaster) {
  MissionShibori& filter = cache_shibori_info;
  SkillKindsWindow* window = nullptr;
  if (isDisaster) {
    window = &Instantiate<DisasterSkillKindsWindow>(&object);
    window->Init({&filter.skill_shibori}, filter.free_word_shibori);
  } else {
    window = &Instantiate<ForgingSkillKindsWindow>(&object);
    window->Init({&filter.leader_skill_hensei_shibori, &filter.member_skill_hensei_shibori},
                 filter.free_word_hensei_shibori);
  }
  // `before` is a full copy, made before the player can change anything. It is needed because the
  // window edits the filter directly, and the first callback restores it.
  window->Open(main_win, {*this, [this, before = filter] { cache_shibori_info = before; }},
               {*this, [this] { Refresh(); }});
}

void KakuseiShiboriWin::BindSorts() {
  using Type = MissionSortType;
  using Order = std::pair<Type, SortBonus>;
  const auto bind = [this](ChipGroup& chips, std::function<Order(int chip)> orderOf) {
    // std::tie holds references, and copying it into the lambdas copies the references, so the
    // chips compare with the current order and not with the one at binding.
    const auto order = std::tie(cache_shibori_info.type_sort, cache_shibori_info.bonus_sort);
    chips.Bind([=](int chip) { return Order(std::get<0>(order), std::get<1>(order)) == orderOf(chip); },
               [=, this](int chip) {
                 // Both fields are set together, so choosing a type clears the bonus and choosing
                 // a bonus clears the type.
                 std::tie(cache_shibori_info.type_sort, cache_shibori_info.bonus_sort) = orderOf(chip);
                 Refresh();
               });
  };
  // Indexed by chip. It is static, so the stored lambda can use it after this function has
  // returned.
  static constexpr Type caulisSorts[] = {Type::score,       Type::caulisHp, Type::caulisRearity,
                                         Type::caulisKyara, Type::get_time, Type::caulisTokkou};
  // Apart from the power chip, a chip's position is the number of its MissionSortType, so the
  // enum's first values must keep the order of the chips. The power chip depends on the screen.
  bind(*sortType,
       [this](int chip) { return Order(chip == powerChip ? PowerSortOf(screen) : Type(chip), SortBonus::none); });
  // The first five chips stand for one parameter each, and the one after them for all.
  bind(*sortBonus,
       [](int chip) { return Order(Type::none, chip < Awakened::parameterCount ? SortBonus(chip) : SortBonus::all); });
  bind(*caulisSortType, [](int chip) { return Order(caulisSorts[chip], SortBonus::none); });
  // The chips count from 0 and SortAddStatus is used from 1, hence the shift in both directions.
  caulisAddStatus->Bind([this](int chip) { return cache_shibori_info.sort_add_status == SortAddStatus(chip + 1); },
                        [this](int chip) { cache_shibori_info.sort_add_status = SortAddStatus(chip + 1); });
}

void KakuseiShiboriWin::OfferWhatSuits() {
  // Hides the parent, so that whatever stands with the chips in it goes too.
  const auto offer = [](ChipGroup& chips, bool isOffered) { chips.object.Parent()->SetActive(isOffered); };
  const bool isCaulis = cache_shibori_info.actual_view == MissionViewMode::CaulisEvent;
  const bool explores = cache_shibori_info.actual_view == MissionViewMode::CaulisEventTowerExplore;
  const bool isGround = IsOfTrainingGround(screen), countsEventBonus = !isGround && !explores;
  offer(*tokkou, countsEventBonus);
  offer(*position, !isCaulis);
  offer(*skill, !isCaulis && !explores);
  offer(*sortType, !isCaulis);
  offer(*sortBonus, !isCaulis && !isGround);
  offer(*caulisSortType, isCaulis);
  offer(*caulisAddStatus, isCaulis);
  // Single chips are hidden within a group that stays: the event bonus on training grounds and in
  // the tower, and the power on Yakusai.
  sortType->ShowChip(eventBonusChip, countsEventBonus);
  sortType->ShowChip(powerChip, screen != ForgingPartyViewMode::Yakusai);
  totalPowerText->SetText(PowerSortOf(screen) == MissionSortType::totalPowerRank ? "パワーランク" : "総合パワー");
}

void KakuseiShiboriWin::Apply() {
  // The skill window leaves these flags alone, so they are set from what the filter now asks,
  // before the copy is stored. Without this an old "all" could stand beside chosen kinds.
  cache_shibori_info.skill_subete = !cache_shibori_info.AsksDisasterSkill();
  cache_shibori_info.skill_hensei_subete = !cache_shibori_info.AsksForgingSkill();
  MiniFilter() = cache_shibori_info;
}

void KakuseiShiboriWin::Describe(Description& d) {
  using T = KakuseiShiboriWin;
  FilterWindow::Describe(d);
  d.Members<&T::rarity, &T::position, &T::skill, &T::favorite, &T::tokkou, &T::sortType, &T::sortBonus,
            &T::caulisSortType, &T::caulisAddStatus, &T::kuni, &T::tokusei, &T::totalPowerText>();
}

}  // namespace party
