// PopupManager: queues the popups that replies carry, and shows them one at a time in the order of popup_steps.h.
//
//   PopupManager::Instance()->PushPopup();  // when a result has been presented
//   co_await PopupManager::Instance()->UntilShown();
#pragma once

#include <deque>
#include <map>

#include "core/json.h"
#include "popup/popup_entries.h"
#include "util/singleton_component.h"

namespace Manager {

struct PopupStep;
struct RewardGroup;

// While there is one, popups stay with the manager: for a scene that presents a battle first.
struct PopupPause {
  PopupPause() { ++count; }
  ~PopupPause() { --count; }
  PopupPause(const PopupPause&) = delete;
  // Outlives accounts: its objects end with their screens.
  inline static int count = 0;
};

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
    TrainingAuto,
  };

  // Keeps the popups of a reply and, if wished, shows all that are kept. The key is that of its request.
  void SetPopup(const Json& data, bool show_popup, std::string_view key = {});
  std::vector<Json> GetData(PopupType type) const;  // one entry for each reply that brought some
  void Close(PopupType type, size_t count);         // so many notices, the first ones, have been seen

  // With nothing to show these end inside the call. While popups are being shown, the request waits for its turn.
  void PushPopup() { Ask({}); }  // the result behind them has been seen, even if there are none
  void PushPopupAmidResult() { Ask({.isAmidResult = true}); }  // more of it follows, and then PushPopup
  void PushPopupSkipShowRankPack() { Ask({.skipShowRankPack = true}); }
  void PushPopup(PopupType type) { Ask({.only = type}); }

  ::Task<> Run(PopupStep step);  // those of one kind, at once

  // Closes what is shown and drops all requests. What hasn't been seen stays for the next one, unless it is forgotten.
  void End();
  void Forget();

  bool PopUpShowing = false;
  ::Task<> UntilShown();  // doesn't wait when none are showing

  // Runs once, after the rank-up and its packs, instead of the rest. PopUpShowing then stays set until
  // PushPopupSkipShowRankPack has shown that.
  Callback<> TutorialSpotInterruptCancel;

  // ---- notices that Home shows as it opens, in a task of its own
  Work openingNotices;
  static ::Task<> OpenHasCharaUpWin();
  static ::Task<> ShowRankPackNotification();
  static ::Task<> ShowCaulisEpilogueNotification();
  static ::Task<> ShowCollectItemGetReward(double count, RewardGroup rewardGroup);

 private:
  struct Request {
    std::optional<PopupType> only;
    bool skipShowRankPack = false, isAmidResult = false;
    bool operator==(const Request&) const = default;
  };

  void Push(Request request);
  void Ask(Request request);
  ::Task<> ServeRequests();
  ::Task<> ShowPopup(Request request);
  ::Task<> ShowOnly(PopupType type);
  bool Interrupt();

  std::map<PopupType, std::vector<PopupEntries::Entries>> cacheData;  // by reply
  std::deque<Request> requests;
  bool isServing = false, isInterrupted = false;
  Work serving;
};

}  // namespace Manager
