// The player's voices for the phonograph, and the state of its screen.
#pragma once

#include "data/voices/phonograph_tables.h"

class Json;

namespace Manager {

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
