// The phonograph, which plays the lines that the player has unlocked: its voices, and which of them they own.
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
  static constexpr int soldInPack = 2;  // a sell_type
  struct Info {
    int tab = 0;
    int sell_type = 0;
    int release_year = 0;  // from 1; 0: none
    int icon = 0;
    std::string name;
    int ticket_count = 0;  // that unlock it
    DateTime start_time;
  };

  PhonographVoiceTable() = default;
  explicit PhonographVoiceTable(const Sheet& sheet);

  const OrderedMap<PhonographId, Info>& GetDict() const { return dict; }
  const Info& GetInfo(PhonographId phonograph_id) const;  // a miss is logged
  // The voices of the list that the tab shows at this time.
  std::vector<PhonographId> GetIdList(const std::vector<PhonographId>& list, int tab, DateTime accessTime) const;
  std::vector<Info> GetInfoList(const std::vector<PhonographId>& list) const;

 private:
  OrderedMap<PhonographId, Info> dict;
};

// The line that a character says while no voice is chosen.
class PhonographDefaultVoiceTable {
 public:
  struct Info {
    VoiceType type{};
    int num = 0;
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
  bool isResize = false;              // as it opens, it restores the character's stored size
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
  void UpdatePhonographVoiceInfo(const Json& data) { SetVoices(data, "voices"); }
  void UpdateFavorite(const Json& data) { SetVoices(data, "voices"); }
  void AddVoice(PhonographId id) {  // one that they own already stays a favourite
    if (!HasVoice(id)) dict[id] = false;
  }

  // ---- the marks that they have seen: of new voices, and of newly listed ones. The list of voices saves both
  void SetNewList(PhonographId id);
  const std::vector<PhonographId>& GetNewList() const { return newList; }
  void SetNewAppearanceList(const std::vector<PhonographId>& list);
  const std::vector<PhonographId>& GetNewAppearanceList() const { return newAppearanceList; }

  static bool IsRelease();  // the phonograph's day has come
  static void OpenTimedReleaseErrorWin();

 private:
  void SetVoices(const Json& data, std::string_view key);

  OrderedMap<PhonographId, bool> dict;
  std::vector<PhonographId> newList, newAppearanceList;
};

}  // namespace Manager
