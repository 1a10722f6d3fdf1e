// The turns of a training run, and its episodes: short stories that play during the run, and that depend on the spot,
// the trained card and the partners. (iku: training)
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager::IkuseiData {

class IkuEpiTable {
 public:
  struct Info {
    IkuEpiId id{};
    int lottery_rate = 0;  // its weight among the sub episodes
    IkuEpiFrame frame{};
    int open_turn = 0, close_turn = 0;  // the first and last turn in which it may play, counted over all parts
    int limit_num = 0;                  // how often a sub episode may play in one run
    int get_cold = 0;                   // the chance in per cent that it ends with a cold
    // The episode plays only in this part, at this spot, and if this group of conditions holds (see IkuKeyTable). 0: no
    // condition.
    IkuPartId key_partID{};
    ResinId key_resin{};
    IkuKeyGroupId key_groupID{};
    std::string title;
    Ikusei::EpisodeType type{};
    // Where the story selection lists the episode: under which character or event, and at which place.
    CharaId chara_id{};
    EventId event_id{};
    int order = 0;
  };

  IkuEpiTable() = default;
  explicit IkuEpiTable(const Sheet& sheet);

  const Info& GetInfo(IkuEpiId id) const { return dict.Get(id); }
  std::vector<Info> GetInfoList(CharaId id) const;
  std::vector<Info> GetInfoListByEventId(EventId id) const;
  bool HasEpiByEventId(EventId id, Ikusei::EpisodeType epiType) const;

  // The player's own episodes (the "sage wizard" is the player): those of the magical house that belong to no character
  // or event. Defined in game/, which looks into the table of spots.
  std::vector<Info> GetSageWizardInfoList() const;
  bool IsSageWizardIkuEpiId(IkuEpiId id) const;
  // isSageWizard: the player's own episodes, whatever the id.
  std::vector<Info> GetInfoListByType(CharaId id, Ikusei::EpisodeType epiType, bool isSageWizard) const;

 private:
  std::vector<Info> Where(const std::function<bool(const Info&)>& isWanted) const;

  OrderedMap<IkuEpiId, Info> dict;
};

enum class IkuKeyTarget : int32_t { main_chara = 1, support_chara };

// Conditions of episodes. A group holds if all its rows hold. A row holds if for any index i the value that code[i]
// names is between value_min[i] and value_max[i].
class IkuKeyTable {
 public:
  struct Info {
    IkuKeyGroupId id{};
    IkuKeyTarget target{};
    IkuKeyParamType param_type{};
    std::vector<int> code, value_min, value_max;
  };

  IkuKeyTable() = default;
  explicit IkuKeyTable(const Sheet& sheet);
  const std::vector<Info>& GetList(IkuKeyGroupId id) const { return dict.Get(id); }

 private:
  OrderedMap<IkuKeyGroupId, std::vector<Info>> dict;
};

class IkuTurnTable {
 public:
  struct Info {
    IkuPartId id{};
    int turn_No = 0;
    std::string turn_bg;  // empty: as in the turn before
    // The actions that the player can choose; if sub_command isn't empty, a second choice (sub-turn) follows.
    std::vector<Ikusei::CommandType> command, sub_command;
  };

  IkuTurnTable() = default;
  explicit IkuTurnTable(const Sheet& sheet);
  const std::vector<Info>& GetList(IkuPartId id) const { return dict.Get(id); }

 private:
  OrderedMap<IkuPartId, std::vector<Info>> dict;
};

// The episodes that the trained card brings.
class IkuScenarioTable {
 public:
  struct Info {
    CardId id{};
    std::vector<IkuEpiId> main_epi_array, sub_epi_array;
    // The chance in per cent, at each occasion, that a sub episode of the card, or of the spot, plays.
    int sub_epi_prob = 0, spot_sub_epi_prob = 0;
  };

  IkuScenarioTable() = default;
  explicit IkuScenarioTable(const Sheet& sheet);
  const Info& GetList(CardId id) const { return dict.Get(id); }
  CardId GetCardIdByEpiId(IkuEpiId id) const;  // the first card that brings it

 private:
  OrderedMap<CardId, Info> dict;
};

// Sub episodes that a partner card makes likelier.
class CardSubEpiTable {
 public:
  struct Info {
    CardId id{};
    IkuEpiId epi_id{};
    int lottery_rate = 0;  // is added to the episode's weight
  };

  CardSubEpiTable() = default;
  explicit CardSubEpiTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(CardId id) const { return dict.Get(id); }

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

}  // namespace Manager::IkuseiData
