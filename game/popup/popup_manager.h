// PopupManager: queues the popups that replies carry, until there is time to show them.
#pragma once

#include <map>

#include "core/json.h"
#include "framework/singleton_component.h"

namespace Manager {

class PopupManager : public SingletonComponent<PopupManager> {
 public:
  enum class PopupType : int32_t {
    Highscore = 1,
    Spot,
    Story,
    EventVoteResult,
    Title,
    OldMissionSageClass,
    ExchangeItem,
    Task,
    RankPack,
    CaulisExploreReward,
    TaskCaulisReceived,
    WelcomeCpVeteranReward,
    SageLeague,
    PracticeWinner,
    LastEventLeague,
  };

  // Keeps the popups of a reply and, if wished, shows all that are kept.
  ::Task<> SetPopup(Json data, bool show_popup);
  std::vector<Json> GetData(PopupType type) const;  // one entry for each reply that brought some
  bool PopUpShowing = false;                        // screens wait until they have all been seen

 private:
  std::map<PopupType, std::vector<Json>> cacheData;
};

}  // namespace Manager
