// The trained character's motions and voices during a run, and the scenes of a rest.
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager {

// The idle look. A motion type is 0, or 1 for a character's adult form.
class IkuCharaMotionTable {
 public:
  struct Info {
    int stamina = 0;  // 1 to 3: see StaminaBracket
    Ikusei::ConditionType condition{};
    std::string face, motion, tere;
    int motion_type = 0;
  };

  IkuCharaMotionTable() = default;
  explicit IkuCharaMotionTable(const Sheet& sheet);
  Info GetInfo(CharaId id, int stamina, Ikusei::ConditionType condition, int motionType) const;

  static constexpr int StaminaBracket(int stamina) { return stamina < 30 ? 1 : stamina < 80 ? 2 : 3; }

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

// The look at the result of a commu.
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
  Info GetInfo(CharaId id, Ikusei::CommuResultType type, int motionType) const;  // one of them, by chance

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

// Lines that a card doesn't speak, and their replacements.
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
    bool AdultFlag = false;  // the draw doesn't ask for it
    RestResult RecoveryAmount{};
    IkuRestStoryType Type{};
    RestTextId TextId{};
    IkuseiData::IkuEpiId EpisodeId{};
    int LotteryRate = 0;
    std::vector<ResinId> ResinIdList;  // none: at every spot
  };

  IkuRecoveryTable() = default;
  explicit IkuRecoveryTable(const Sheet& sheet);
  const Info* GetRandomInfo(CharaId charaId, RestResult restResult, ResinId resinId) const;  // null is logged

 private:
  std::vector<Info> _list;
};

class IkuRecoveryTextTable {
 public:
  struct Info {
    RestTextId Id{};
    int No = 0;  // the lines keep the sheet's order all the same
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
