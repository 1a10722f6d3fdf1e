// The lines of characters and cards, and the occasions that are in season. A miss gives an empty row.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/voices/voice_type.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class CharacterVoiceTable {
 public:
  struct Info {
    CharaId id{};  // the speaker
    VoiceType type{};
    int num = 0;  // within the occasion
    std::string text;
    bool adult_flag = false;
    PhonographId phonograph_id{};
  };

  CharacterVoiceTable() = default;
  explicit CharacterVoiceTable(const Sheet& sheet);

  const std::vector<Info>& GetList(CharaId id) const { return dict.Get(id); }
  std::vector<Info> GetList(CharaId id, VoiceType voice_type, bool adult_flag) const;
  std::vector<Info> GetList(VoiceType voice_type) const;  // of all characters

  Info GetInfo(CharaId id, VoiceType voice_type, bool adult_flag) const;  // one by chance
  const Info& GetInfo(CharaId id, VoiceType voice_type, int voice_num, bool adult_flag) const;
  bool IsInfo(CharaId id, VoiceType voice_type, int voice_num, bool adult_flag) const;

  const Info& GetInfo(PhonographId id) const;  // the line that this voice is
  std::vector<PhonographId> GetPhonographIdList(CharaId id, bool isHasOnly) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

class VoicePlayListDate {
 public:
  struct Info {
    DateTime start, end;  // both count
    VoiceType voice_type{};
    int type_no = 0;  // the line to play
    int priority_group_no = 0;
  };

  VoicePlayListDate() = default;
  explicit VoicePlayListDate(const Sheet& sheet);

  std::vector<std::pair<VoiceType, int>> GetActualVoiceList() const;  // the occasions in season, with their priority
  // Both are -1 out of season.
  int GetVoiceNum(VoiceType type) const;  // line 5 stands for 5 or 6, by chance
  int GetVoicePriority(VoiceType type) const;

 private:
  std::vector<Info> InSeason() const;

  std::vector<Info> list;
};

class CardVoiceTextTable {
 public:
  struct Info {
    CardId id{};
    CardVoiceType type{};
    int num = 0;
    std::string text;
  };

  CardVoiceTextTable() = default;
  explicit CardVoiceTextTable(const Sheet& sheet);

  const std::vector<Info>& GetList(CardId id) const { return dict.Get(id); }
  const Info& GetInfo(CardId id, CardVoiceType card_voice_type) const;  // the first
  Info GetInfoRandom(CardId id, CardVoiceType card_voice_type) const;
  bool CardHasVoice(CardId id, CardVoiceType card_voice_type) const;

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

}  // namespace Manager
