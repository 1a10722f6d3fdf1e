// The voice lines of characters and cards, and the periods in which the lines for certain occasions play. Lookups
// without a result return an empty row.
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
    int num = 0;  // the line's number within the occasion
    std::string text;
    bool adult_flag = false;  // a line of the character's adult form
    PhonographId phonograph_id{};
  };

  CharacterVoiceTable() = default;
  explicit CharacterVoiceTable(const Sheet& sheet);

  const std::vector<Info>& GetList(CharaId id) const { return dict.Get(id); }
  std::vector<Info> GetList(CharaId id, VoiceType voice_type, bool adult_flag) const;
  std::vector<Info> GetList(VoiceType voice_type) const;  // of all characters

  Info GetInfo(CharaId id, VoiceType voice_type, bool adult_flag) const;  // a random line
  const Info& GetInfo(CharaId id, VoiceType voice_type, int voice_num, bool adult_flag) const;
  bool IsInfo(CharaId id, VoiceType voice_type, int voice_num, bool adult_flag) const;

  const Info& GetInfo(PhonographId id) const;  // the line that the phonograph plays as this voice
  // The character's voices in the phonograph. isHasOnly: only those that the player owns. Defined in game/.
  std::vector<PhonographId> GetPhonographIdList(CharaId id, bool isHasOnly) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

class VoicePlayListDate {
 public:
  struct Info {
    DateTime start, end;  // both inclusive
    VoiceType voice_type{};
    int type_no = 0;            // the number of the line to play
    int priority_group_no = 0;  // the occasion with the lowest number is the most urgent
  };

  VoicePlayListDate() = default;
  explicit VoicePlayListDate(const Sheet& sheet);

  // The occasions whose period is now, with their priority.
  std::vector<std::pair<VoiceType, int>> GetActualVoiceList() const;
  // Both return -1 outside the occasion's periods.
  int GetVoiceNum(VoiceType type) const;  // the number of the line to play; for 5, at random 5 or 6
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
