// The trained character's motions and voices during a run, and the scenes of a rest.
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager {

// The trained character's pose while the player chooses. `tere` is the blush. A motion type is 0, or 1 for a
// character's adult form.
class IkuCharaMotionTable {
 public:
  struct Info {
    int stamina = 0;  // a bracket of the stamina, 1 to 3: see StaminaBracket
    Ikusei::ConditionType condition{};
    std::string face, motion, tere;
    int motion_type = 0;
  };

  IkuCharaMotionTable() = default;
  explicit IkuCharaMotionTable(const Sheet& sheet);
  // stamina: the value itself, not its bracket. Returns an empty pose if no row matches.
  Info GetInfo(CharaId id, int stamina, Ikusei::ConditionType condition, int motionType) const;

  static constexpr int StaminaBracket(int stamina) { return stamina < 30 ? 1 : stamina < 80 ? 2 : 3; }

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

// The trained character's pose at the result of a commu.
class IkuCharaMotionCutinTable {
 public:
  struct Info {
    CharaId chara_id{};
    Ikusei::CommuResultType cutin_type{};
    std::string face, motion, tere;
    int motion_type = 0;
  };

  IkuCharaMotionCutinTable() = default;
  explicit IkuCharaMotionCutinTable(const Sheet& sheet);
  Info GetInfo(CharaId id, Ikusei::CommuResultType type, int motionType) const;  // a random one of those that match

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

// The voice lines that a card must not use, and their replacements.
class IkuVoiceBanTable {
 public:
  struct Info {
    CardId card_id{};
    std::string name, alternative_voice;
  };

  IkuVoiceBanTable() = default;
  explicit IkuVoiceBanTable(const Sheet& sheet);
  const std::vector<Info>& GetBanVoiceInfo(CardId cardId) const { return dict.Get(cardId); }

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

enum class IkuRestStoryType : int32_t { None = 1, Text, Episode };
enum class RestTextId : int32_t {};

class IkuRecoveryTable {
 public:
  struct Info {
    int Id = 0;
    Manager::CharaId CharaId{};
    bool AdultFlag = false;  // not used when the scene is drawn
    RestResult RecoveryAmount{};
    IkuRestStoryType Type{};
    RestTextId TextId{};
    IkuseiData::IkuEpiId EpisodeId{};
    int LotteryRate = 0;
    std::vector<ResinId> ResinIdList;  // the spots where the scene can play; none: all
  };

  IkuRecoveryTable() = default;
  explicit IkuRecoveryTable(const Sheet& sheet);
  // Draws a scene by weight; null, and a logged error, if there is none.
  const Info* GetRandomInfo(CharaId charaId, RestResult restResult, ResinId resinId) const;

 private:
  std::vector<Info> _list;
};

class IkuRecoveryTextTable {
 public:
  struct Info {
    RestTextId Id{};
    int No = 0;  // not used: the lines have the order of the sheet
    std::string Text, VoiceName, Face, Motion;
    bool Tere = false;  // blushing
  };

  IkuRecoveryTextTable() = default;
  explicit IkuRecoveryTextTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(RestTextId id) const { return dict.Get(id); }

 private:
  OrderedMap<RestTextId, std::vector<Info>> dict;
};

}  // namespace Manager
