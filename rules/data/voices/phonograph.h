// The phonograph, on which the player listens to the characters' voice lines: all its voices, and those that the player
// owns.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/voices/voice_type.h"
#include "util/ids.h"

class Json;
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

// The state of the phonograph's screen, kept while the game runs.
struct PhonographData {
  bool isResize = false;              // whether the screen restores the character's saved size when it opens
  PhonographId selectPhonographId{};  // the voice that the player has set to play

  void SetIsResize(bool flag) { isResize = flag; }
  bool IsResize() const { return isResize; }
  void SetSelectPhonographId(PhonographId id) { selectPhonographId = id; }
  PhonographId GetSelectPhonographId() const { return selectPhonographId; }
};

class PhonographVoiceInfo {
 public:
  struct Info {
    int id = 0;
    bool favorite = false;
  };

  PhonographVoiceInfo() = default;
  PhonographVoiceInfo(const Json& data, std::string_view key);

  // ---- the voices that the player owns, each with whether it is a favourite
  const OrderedMap<PhonographId, bool>& Getdic() const { return dict; }
  bool IsVoice(PhonographId id) const { return dict.contains(id); }
  bool HasVoice(PhonographId id) const { return IsVoice(id); }
  bool IsFavorite(PhonographId id) const { return dict.Get(id); }
  // Both of these add or update the voices that the reply lists under "voices", and keep all others.
  void UpdatePhonographVoiceInfo(const Json& data) { SetVoices(data, "voices"); }
  void UpdateFavorite(const Json& data) { SetVoices(data, "voices"); }
  void AddVoice(PhonographId id) {  // a voice that the player owns already stays a favourite
    if (!HasVoice(id)) dict[id] = false;
  }

  // ---- voices without a "new" mark: owned ones that the player has played, and listed ones that they have seen
  void SetNewList(PhonographId id);
  const std::vector<PhonographId>& GetNewList() const { return newList; }
  void SetNewAppearanceList(const std::vector<PhonographId>& list);
  const std::vector<PhonographId>& GetNewAppearanceList() const { return newAppearanceList; }

  static bool IsRelease();                 // whether the phonograph is available yet
  static void OpenTimedReleaseErrorWin();  // tells the player from when on it is available

 private:
  void SetVoices(const Json& data, std::string_view key);

  OrderedMap<PhonographId, bool> dict;
  std::vector<PhonographId> newList, newAppearanceList;
};

}  // namespace Manager
