// VoiceCpDataTable: the background and the card that the voice campaign shows with each voice.
#pragma once

#include "util/ids.h"

class Sheet;

namespace Manager {

class VoiceCpDataTable {
 public:
  struct Info {
    PhonographId phonograph_id{};
    BackgroundId background_id{};
    std::optional<int> background_time;  // 1 to 3: day, evening, night; without it the server's clock decides
    CardId card_id{};
  };

  VoiceCpDataTable() = default;
  explicit VoiceCpDataTable(const Sheet& sheet);

  const Info* GetInfo(PhonographId id) const;  // or null

  // Defined in game/, which looks into other tables:
  std::string GetBackgroundName(PhonographId id) const;  // empty without a row
  static CharaId GetCharaId(PhonographId id);            // the speaker

 private:
  std::vector<Info> table;
};

}  // namespace Manager
