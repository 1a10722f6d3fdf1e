// The player's stamps of the stamp rally.
#pragma once

#include "data/stories/stamp_rally_tables.h"

class Json;

namespace Manager::HomeData {

// The player's stamps. A stamp is new until the stamp rally's window has shown it. Home replies don't change this
// record.
class StampRallyInfo {
 public:
  using Ids = std::vector<int>;

  const Ids& AlreadyGetStampIds() const { return alreadyGetStampIds; }
  const Ids& NewStampIds() const { return newStampIds; }
  // The stamps that the player has earned by reading, but hasn't been told about yet. They are saved on the device.
  static Ids StoryReadStamps();
  static void ClearScenarioReadStamps();

  bool AlreadyStampIdContain(int stampId) const;
  bool NewStampIdContain(int stampId) const;

  void SetNewStampIds(const Ids& ids, bool scenarioRead);  // scenarioRead: adds them to StoryReadStamps, too
  void SetAlreadyGetStampIds(Ids ids);                     // adds these stamps, which are then no longer new

  // ---- by card
  // The card's stamps, each with whether it is shown as earned (new ones aren't yet).
  std::vector<std::pair<int, bool>> GetStampClearState(int page_id) const;
  Ids GetNewStampIds(int page_id) const;
  bool IsPageAllClear(float part_id) const;  // whether the player has the stamp for completing this part of the story

  // The window requests the stamps again only when the number of open cards has changed since its last request.
  void SetCalledStampRallyInfoApi(int pageCount) { calledPageCount = pageCount; }
  bool GetCalledStampRallyInfoApi(int pageCount) const { return calledPageCount == pageCount; }

 private:
  int calledPageCount = -1;
  Ids alreadyGetStampIds, newStampIds;
};

// The part of the last home reply about the stamp rally. Home's notice doesn't depend on this, but on the setting
// STAMP_REWARDS_TO_TELL, which later replies don't reset.
struct StampRallyPresentInfo {
  StampRallyPresentInfo() = default;
  explicit StampRallyPresentInfo(const Json& user);

  bool stamp_rally_present_flag = false;  // whether the player has got a reward for a completed card
  void SetStampRallyPresentFlag() { stamp_rally_present_flag = false; }  // resets it, despite the name
};

}  // namespace Manager::HomeData
