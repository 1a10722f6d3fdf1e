// All training cards of the game. Lookups ignore a card until its start time, unless they say otherwise.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

namespace IkuseiData {
enum class IkuSkillId : int32_t;
}

enum class CardAttribute : int32_t { passion = 1, happy, relax, cool, pride };
enum class CardGachaType : int32_t { None = -1, Other = 1, Anniversary, Party, Limited, Normal };
// Illust: a still picture; Animation: a movie; Effect: a picture with an effect.
enum class CardVisualType : int32_t { Illust, Animation, Effect };

constexpr int levelsPerLimitBreak = 5;

class CharacterCardTable {
 public:
  struct Info {
    CardId id{};
    std::string name;
    CharaId chara_id{};
    Rarity rarity = Rarity::n;
    KuniType kuni{};
    std::vector<IkuseiData::IkuSkillId> skill_id;
    int effective_skill = 0;  // not used
    int max_level = 0;        // without limit breaks
    int release = 0;          // how many limit breaks it allows
    // The range of each parameter at the start of a run, for a card of level 1.
    std::vector<int> first_iku_MIN, first_iku_MAX;
    // The same for a card of the highest level, after all limit breaks.
    std::vector<int> limit_iku_MIN, limit_iku_MAX;
    std::vector<int> bonus_rate;  // the card's bonus as a partner: percent for each parameter, before growth
    // The weights of levels 1, 2 ... when the server draws those with which a run's commus begin.
    std::vector<int> commu_level_prob;
    int base_sugar = 0;  // the base of its sale price
    std::string model_name;
    CardAttribute attribute{};
    bool ban_scenario_card_flag = false;  // it can only be a partner
    bool adult_flag = false;              // it shows the character's adult form, which has other voices and motions
    DateTime start_time;
    int position_y = 0;  // by how much the name plate is moved up when the card is drawn
    CardVisualType cardVisualType{};
    int home_position_size = 100;                  // percent
    int home_position_x = 0, home_position_y = 0;  // where the home screen shows the picture, in canvas units
    int serif_position = 0;                        // 1: the home screen shows the speech balloon above the character
    CardGachaType cardType = CardGachaType::None;  // the kind of draw from which it comes, for filters

    int LevelCap(int limitBreaks) const { return max_level + levelsPerLimitBreak * limitBreaks; }
    // The bounds of the parameters with which a run begins. They rise evenly up to the level after all limit breaks.
    std::vector<int> LeastStartParams(int level) const;
    std::vector<int> MostStartParams(int level) const;
  };

  CharacterCardTable() = default;
  explicit CharacterCardTable(const Sheet& sheet);

  const Info& GetInfo(CardId id) const;  // an empty row, with id none, for an unknown or unreleased card
  std::vector<CardId> GetInfoList() const;
  int GetInfoCount() const { return int(GetInfoList().size()); }
  int GetBiggestCardId() const;
  std::vector<Info> GetCardDatabyCharaId(CharaId id) const;

  const OrderedMap<CardId, Info>& AllRows() const { return dict; }  // all cards, released or not

 private:
  OrderedMap<CardId, Info> dict;
};

}  // namespace Manager
