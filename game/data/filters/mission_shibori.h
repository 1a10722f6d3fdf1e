// MissionShibori: how the player filters and sorts their mission characters. See also shibori_info.h.
#pragma once

#include "data/characters/character_info_table.h"
#include "data/filters/shibori_info.h"

namespace Manager {

enum class MissionViewMode : int32_t {
  none = 1,
  ichiran,
  wakare,
  ikkatsu_select,
  kyoka_select,
  CaulisEvent,
  CaulisEventTowerExplore,
  TrainingHensei,
  ChallengeHensei,
  ForgingLimitHensei,
};
enum class MissionSortType : int32_t {
  rearity,
  kyara,
  zukan_num,
  get_time,
  score,
  tokkou,
  caulisHp,
  caulisRearity,
  caulisKyara,
  caulisTokkou = 10,
  hp,
  power,
  totalPower,
  totalPowerRank,
  none = 255,
};
enum class SortAddStatus : int32_t { none, power, hp };  // in the Caulis event: what decides among equals
// What is written on the characters' icons. PaVal to PrVal: one of the five parameters; AllVal: their sum.
enum class IconDisplayType : int32_t {
  Rarity,
  Rank,
  AllVal,
  PaVal,
  HaVal,
  ReVal,
  CoVal,
  PrVal,
  Hp,
  Power,
  None = 255,
  TotalPower = 10000,
  RarityHensei,
  LeaderSkill,
  MemberSkill,
};

// The kind of screen that shows a list: Training, Challenge and ForgingLimit choose characters for a practice, trial or
// limited stage, PartyTraining edits the practice parties, Party stands for plain lists, and Yakusai for the editors of
// disaster parties.
enum class ForgingPartyViewMode : int32_t { Training, Challenge, Party, PartyTraining, Yakusai, ForgingLimit };

constexpr bool IsOfTrainingGround(ForgingPartyViewMode screen) {
  return screen != ForgingPartyViewMode::Party && screen != ForgingPartyViewMode::Yakusai;
}
// Only stages evaluate a character's power in their own way.
constexpr MissionSortType PowerSortOf(ForgingPartyViewMode screen) {
  const bool hasStage = IsOfTrainingGround(screen) && screen != ForgingPartyViewMode::PartyTraining;
  return hasStage ? MissionSortType::totalPower : MissionSortType::totalPowerRank;
}

struct MyMiniInfo;
struct MissionListContext {
  ForgingPartyViewMode screen = ForgingPartyViewMode::Training;
  // Compute the keys of a character for sorting by totalPower and by totalPowerRank.
  std::function<int(const MyMiniInfo&)> evaluation, powerRank;
};

struct MissionShibori {
  using Flags = FilterFile::Flags;

  bool jun_direction = true;  // true: type_sort or bonus_sort sorts in descending order
  MissionSortType type_sort = MissionSortType::none;
  SortBonus bonus_sort = SortBonus::none;  // if set, sorts by this bonus instead of by type_sort
  bool rarity_subete = true;
  Flags rarity_shibori = Flags(4);
  bool kuni_subete = true;
  Flags kuni_shibori = Flags(5);
  Flags favorite_shibori = Flags(2);
  bool chara_subete = true;
  Flags chara_shibori = Flags(mainCharaCount);
  bool position_subete = true;
  Flags position_shibori = Flags(3);
  bool tokusei_subete = true;
  OrderedMap<CharacteristicId, bool> tokusei_shibori;
  Flags tokusei_type_subete = Flags(6);
  bool skill_subete = true;
  Flags skill_shibori = Flags(10);
  std::string free_word_shibori;
  Flags tokkou_shibori = Flags(2);
  IconDisplayType display_type = IconDisplayType::None;
  SortAddStatus sort_add_status = SortAddStatus::power;
  // The skills for the training ground; those above are for disasters.
  bool skill_hensei_subete = true;
  Flags leader_skill_hensei_shibori = Flags(4);
  Flags member_skill_hensei_shibori = Flags(8);
  std::string free_word_hensei_shibori;

  // What the file holds, in this order.
  static constexpr auto places = std::tuple(
      &MissionShibori::jun_direction, &MissionShibori::type_sort, &MissionShibori::bonus_sort,
      &MissionShibori::rarity_subete, &MissionShibori::rarity_shibori, &MissionShibori::kuni_subete,
      &MissionShibori::kuni_shibori, &MissionShibori::favorite_shibori, &MissionShibori::chara_subete,
      &MissionShibori::chara_shibori, &MissionShibori::position_subete, &MissionShibori::position_shibori,
      &MissionShibori::tokusei_subete, &MissionShibori::tokusei_shibori, &MissionShibori::tokusei_type_subete,
      &MissionShibori::skill_subete, &MissionShibori::skill_shibori, &MissionShibori::free_word_shibori,
      &MissionShibori::tokkou_shibori, &MissionShibori::display_type, &MissionShibori::sort_add_status,
      &MissionShibori::skill_hensei_subete, &MissionShibori::leader_skill_hensei_shibori,
      &MissionShibori::member_skill_hensei_shibori, &MissionShibori::free_word_hensei_shibori);

  MissionViewMode actual_view{};

  bool shibori_check() const;      // whether any filter is set
  bool AsksDisasterSkill() const;  // whether it filters by skills for disasters
  bool AsksForgingSkill() const;   // whether it filters by skills for the training ground
  // Filters and sorts the characters. Two screens of the training ground share a file, but each sorts by its own power,
  // and none has event bonuses. So an order by any of these is first changed to one by the screen's power.
  std::vector<std::shared_ptr<MyMiniInfo>> SortInfo(std::vector<std::shared_ptr<MyMiniInfo>> characters,
                                                    const MissionListContext& context);

  void LoadView(MissionViewMode view);         // call it on the store's record: loads the choices of that view
  void ShiborikomiReset();                     // resets the filters, but not the sorting
  void SetDefaultValue(MissionViewMode view);  // resets the sorting to what is usual in this view

  // ---- the files. What is loaded goes into the store's record
  static std::string GetPath(MissionViewMode view);
  void SaveShibori(const MissionShibori& info) const { FilterFile::Save(GetPath(actual_view), info); }
  void LoadShibori() const;
  static void SetCacheShiboriInfo(const MissionShibori& info);      // copies these choices into the store's record
  static void SetCacheShiboriSortInfo(const MissionShibori& info);  // copies only the sorting and what the icons show
};

}  // namespace Manager
