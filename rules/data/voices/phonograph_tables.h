// The voices of the phonograph, on which the player listens to the characters' lines.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/voices/voice_type.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class PhonographVoiceTable {
 public:
  static constexpr int soldInPack = 2;  // a value of sell_type
  struct Info {
    int tab = 0;  // the tab that lists the voice
    int sell_type = 0;
    int release_year = 0;  // the year of the game in which it came out, from 1; 0: none
    int icon = 0;          // the number of its icon
    std::string name;
    int ticket_count = 0;  // the tickets that unlock it
    DateTime start_time;
  };

  PhonographVoiceTable() = default;
  explicit PhonographVoiceTable(const Sheet& sheet);

  const OrderedMap<PhonographId, Info>& GetDict() const { return dict; }
  const Info& GetInfo(PhonographId phonograph_id) const;  // an empty row, and a logged error, for an unknown voice
  // The voices of the list that the tab shows at this time.
  std::vector<PhonographId> GetIdList(const std::vector<PhonographId>& list, int tab, DateTime accessTime) const;
  std::vector<Info> GetInfoList(const std::vector<PhonographId>& list) const;

 private:
  OrderedMap<PhonographId, Info> dict;
};

// For each character, the line that plays while the player hasn't chosen a voice.
class PhonographDefaultVoiceTable {
 public:
  struct Info {
    VoiceType type{};
    int num = 0;  // the line's number within the occasion
    std::string voice_name;
  };

  PhonographDefaultVoiceTable() = default;
  explicit PhonographDefaultVoiceTable(const Sheet& sheet);
  const Info& GetInfo(CharaId id) const { return dict.Get(id); }

 private:
  OrderedMap<CharaId, Info> dict;
};

}  // namespace Manager
