// Filters and sorts lists of awakened characters.
#include "core/contains.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/filters/flags.h"
#include "data/filters/mission_shibori.h"
#include "data/filters/sorter.h"
#include "data/forging/forging_skill_tables.h"
#include "data/mission/character_rules.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_skill_tables.h"
#include "data/mission/my_mini.h"

namespace Manager {

using Awakened::Form;
using Filter::AnyChosen;
using Filter::HasWord;
using Filter::IsChosen;

static const Form& FormOf(const MyMiniInfo& character) {
  return Store().mission_character_table->GetInfo(character.card_id);
}

// The view is set first because LoadShibori picks the file by it. It is not among the stored
// places, so loading leaves it as set here.
void MissionShibori::LoadView(MissionViewMode view) {
  actual_view = view;
  LoadShibori();
}

// For rarity and position the flags count, not rarity_subete or position_subete: if one of these
// is off but none of its flags is set, that alone does not make SortInfo filter.
bool MissionShibori::shibori_check() const {
  return !kuni_subete || !chara_subete || !tokusei_subete || AnyChosen(rarity_shibori) || AnyChosen(favorite_shibori) ||
         AnyChosen(chara_shibori) || AnyChosen(position_shibori) || AnyChosen(tokkou_shibori) || AsksDisasterSkill() ||
         AsksForgingSkill();
}

// ---- skills

bool MissionShibori::AsksDisasterSkill() const { return AnyChosen(skill_shibori) || !free_word_shibori.empty(); }

bool MissionShibori::AsksForgingSkill() const {
  return AnyChosen(leader_skill_hensei_shibori) || AnyChosen(member_skill_hensei_shibori) ||
         !free_word_hensei_shibori.empty();
}

// An effect may fall into several categories, and one chosen category is enough. An effect of type
// 3 with target 1, for example, matches at least flags 1, 2 and 9.
static bool IsOfChosenCategory(const Filter::Flags& chosen, const MissionSkillEffectTable::Info& effect) {
  const auto isAmong = [](int value, std::initializer_list<int> values) { return std::ranges::count(values, value); };
  // The position in this array is the index into skill_shibori, which is kept in the player's
  // file, so reordering the entries would change what stored choices mean.
  const bool categories[] = {isAmong(effect.effect_type, {1, 2}) > 0,
                             isAmong(effect.target, {1, 2, 4, 6, 8}) > 0,  // skills that support the own party
                             isAmong(effect.target, {1, 3, 5, 7, 9}) > 0,  // skills that hinder the opponent
                             !effect.key_contry.empty(),
                             !effect.key_position.empty(),
                             !effect.key_characteristic_type.empty() || !effect.key_characteristic.empty(),
                             !effect.key_character.empty(),
                             !effect.key_weather.empty(),
                             !effect.key_place.empty(),
                             isAmong(effect.effect_type, {3, 4, 5, 6}) > 0};
  for (int i = 0; i < int(std::size(categories)); ++i)
    if (categories[i] && IsChosen(chosen, i)) return true;
  return false;
}

// The chosen category and the search word may be matched by different skills of the character.
static bool IsPartySkill(const MissionShibori& filter, const MyMiniInfo& character, const Form& form) {
  const std::string& word = filter.free_word_shibori;
  bool hasCategory = false, hasWord = false;
  for (const auto [id, level] : {std::pair(form.disaster_leader_skill_id, character.disaster_leader_skill_lv),
                                 {form.disaster_member_skill_id, character.disaster_member_skill_lv}}) {
    hasCategory |=
        IsOfChosenCategory(filter.skill_shibori, Store().mission_skill_effect_table->GetSkillInfoByLevel(id, level));
    // An empty word is ruled out first, since every description contains it.
    hasWord |= !word.empty() && HasWord(Store().mission_skill_table->GetSkillinfoByLevel(id, level).description, word);
  }
  // Without a word, a category has to match. With a word, the word has to match, and a category
  // too if one is chosen. With neither, nothing passes.
  return word.empty() ? hasCategory : hasWord && (hasCategory || !AnyChosen(filter.skill_shibori));
}

// Gives the index into member_skill_hensei_shibori. Raising and lowering take a pair of flags for
// each target: target 1 gives 2 and 3, target 3 gives 6 and 7, the last of the eight. Other skills
// give -1, which IsChosen turns into a huge size_t and so counts as not chosen.
static int FlagOf(const ForgingMemberSkillTable::Info& skill) {
  constexpr int attack = 1, raise = 2, lower = 3, gauge = 4, none = -1;
  if (skill.SkillType == attack) return 0;
  if (skill.SkillType == gauge) return 1;
  const int target = skill.BuffTarget.value_or(0);
  const bool isBuff = (skill.SkillType == raise || skill.SkillType == lower) && target >= 1;
  return isBuff ? 2 * target + (skill.SkillType == lower) : none;
}

// Here, unlike in IsPartySkill, one and the same skill has to have both the word and the chosen
// category.
static bool IsHenseiSkill(const MissionShibori& filter, const MyMiniInfo& character, const Form& form) {
  const auto* leader = Store().forging_leader_skill_table->GetInfo(int(form.forging_leader_skill_id));
  const auto* member = Store().forging_member_skill_table->GetInfo(int(form.forging_member_skill_id));
  const std::string& word = filter.free_word_hensei_shibori;
  // A missing skill gives false, which also keeps the last statement from reading through a null
  // pointer. An empty word is found in every description, so without a search word this only tells
  // whether the skill exists.
  const bool leaderHasWord =
      leader && HasWord(leader->GetLeaderSkillDescription(character.forging_leader_skill_lv), word);
  const bool memberHasWord =
      member && HasWord(member->GetMemberSkillDescription(character.forging_member_skill_lv), word);
  const bool asksLeader = AnyChosen(filter.leader_skill_hensei_shibori);
  const bool asksMember = AnyChosen(filter.member_skill_hensei_shibori);
  // With a word alone, either skill may have it. Once categories are chosen for both leader and
  // member, both skills have to match.
  if (!asksLeader && !asksMember) return leaderHasWord || memberHasWord;
  return (!asksLeader || (leaderHasWord && IsChosen(filter.leader_skill_hensei_shibori, leader->SkillType - 1))) &&
         (!asksMember || (memberHasWord && IsChosen(filter.member_skill_hensei_shibori, FlagOf(*member))));
}

// ---- filtering

static bool HasEventBonus(const MissionShibori& filter, const MyMiniInfo& character) {
  return Store().eventEffective->IsMissionCharaEventStarted(character.row_id, filter.actual_view);
}

// All conditions have to hold. Checking stops at the first failure, so the skills, last in line,
// are looked up only for characters that passed everything else.
static bool Matches(const MissionShibori& filter, const MyMiniInfo& character) {
  const Form& form = FormOf(character);
  const auto isChosenPosition = [&](MissionCharaPosition position) {
    return IsChosen(filter.position_shibori, int(position) - 1) &&
           Awakened::MayTake(character.acquired_positions, form, position);
  };
  // A characteristic passes through its whole type or through its own entry.
  const auto isChosenCharacteristic = [&](CharacteristicId id) {
    return IsChosen(filter.tokusei_type_subete, int(Store().characteristic_table->GetInfo(id).type) - 1) ||
           filter.tokusei_shibori.Get(id);
  };
  // The characters' flags widen the choice of countries: with kuni_subete off, a character passes
  // if their country or they themselves are chosen; with it on, these flags change nothing. For
  // tokkou_shibori, AnyChosen spares the event lookup when neither flag is set.
  return Filter::Passes(filter.rarity_subete, filter.rarity_shibori, form.rarity) &&
         (Filter::Passes(filter.kuni_subete, filter.kuni_shibori, form.kuni) ||
          IsChosen(filter.chara_shibori, int(form.chara_id) - 1)) &&
         Filter::PassesPair(filter.favorite_shibori, character.favorite) &&
         (!AnyChosen(filter.tokkou_shibori) ||
          Filter::PassesPair(filter.tokkou_shibori, HasEventBonus(filter, character))) &&
         (filter.position_subete || std::ranges::any_of(Awakened::memberPositions, isChosenPosition)) &&
         (filter.tokusei_subete || std::ranges::any_of(character.tokusei, isChosenCharacteristic)) &&
         (filter.skill_subete || IsPartySkill(filter, character, form)) &&
         (filter.skill_hensei_subete || IsHenseiSkill(filter, character, form));
}

// ---- sorting

static Sorter::Order<MyMini::Card> OrderOf(const MissionShibori& filter, const MissionListContext& context) {
  using Card = MyMini::Card;
  using Key = std::function<int64_t(const Card&)>;
  const Key rarity = [](const Card& one) { return int(FormOf(*one).rarity); };
  const Key chara = [](const Card& one) { return int(FormOf(*one).chara_id); };
  const Key form = [](const Card& one) { return int(one->card_id); };
  const Key time = [](const Card& one) { return one->get_time.Ticks(); };
  const Key total = [](const Card& one) { return Awakened::TotalOf(*one); };
  const Key score = [](const Card& one) { return one->score; };
  // This key and some below refer to filter or context, so the order may be used only while both
  // exist.
  const Key parameter = [&](const Card& one) { return Awakened::ParameterOf(*one, filter.bonus_sort); };
  // The sort keys are integers, so the bonus is scaled and rounded: 0.15 becomes 1500. Without an
  // event for the character it counts as 0.
  const Key eventBonus = [&](const Card& one) {
    return HasEventBonus(filter, *one) ? std::lround(one->special_bonus * 1e4) : 0;
  };
  // If the caller gives no function, all characters tie at 0 and the next keys decide.
  const Key evaluation = [&](const Card& one) { return context.evaluation ? context.evaluation(*one) : 0; };
  const Key powerRank = [&](const Card& one) { return context.powerRank ? context.powerRank(*one) : 0; };
  // For the Caulis orders: power compares score before total, the other settings total before
  // score.
  const auto [first, second] =
      filter.sort_add_status == SortAddStatus::power ? std::pair(score, total) : std::pair(total, score);

  // Earlier keys decide first. Keys with way follow the player's direction, while down and up stay
  // fixed: by rearity, equals show the higher total first in both directions.
  const bool way = filter.jun_direction, down = Sorter::descending, up = Sorter::ascending;
  if (filter.bonus_sort != SortBonus::none) return {{parameter, way}, {rarity, down}, {form, way}, {time, way}};
  using Type = MissionSortType;
  switch (filter.type_sort) {
    case Type::rearity:
      return {{rarity, way}, {total, down}, {form, up}, {time, way}};
    case Type::kyara:
      return {{chara, way}, {rarity, down}, {form, way}, {total, down}, {time, way}};
    case Type::zukan_num:
      return {{form, way}, {total, down}, {time, down}};
    case Type::get_time:
      return {{time, way}};
    case Type::score:
      return {{score, way}, {total, down}, {rarity, down}, {form, way}, {time, way}};
    case Type::tokkou:
      return {{eventBonus, way}, {total, down}, {rarity, down}, {form, way}, {time, way}};
    case Type::caulisHp:
      return {{total, way}, {score, way}, {rarity, way}, {form, way}, {time, way}};
    case Type::caulisRearity:
      return {{rarity, way}, {first, way}, {second, way}, {form, way}, {time, way}};
    case Type::caulisKyara:
      return {{chara, way}, {rarity, way}, {form, way}, {first, way}, {second, way}, {time, way}};
    case Type::caulisTokkou:
      return {{eventBonus, way}, {first, way}, {second, way}, {rarity, way}, {form, way}, {time, way}};
    case Type::totalPower:
      return {{evaluation, way}, {rarity, down}, {form, way}, {time, way}};
    case Type::totalPowerRank:
      return {{powerRank, way}, {rarity, down}, {form, way}, {time, way}};
    // Types without a case, such as hp, power and none, give no keys.
    default:
      return {};
  }
}

MyMini::Cards MissionShibori::SortInfo(MyMini::Cards characters, const MissionListContext& context) {
  if (shibori_check()) std::erase_if(characters, [this](const MyMini::Card& one) { return !Matches(*this, *one); });
  using enum MissionSortType;
  // This changes the record itself and has to come before OrderOf, which reads type_sort. For
  // example, tokkou becomes totalPowerRank on PartyTraining and totalPower on Challenge.
  if (IsOfTrainingGround(context.screen) && Contains(std::array{tokkou, totalPower, totalPowerRank}, type_sort))
    type_sort = PowerSortOf(context.screen);
  Sorter::SortBy(characters, OrderOf(*this, context));
  return characters;
}

}  // namespace Manager
