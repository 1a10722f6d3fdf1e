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

// While an object of this type exists, the manager shows no popups: for a scene that presents a battle first.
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
    OldMissionSageClass,  // the sage league's class of a week; the stand-in server sends only SageLeague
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

  // Stores the popups of a reply and, with show_popup, shows all that are stored. `key` is the key of the reply's
  // request: the client reports to the server under this name which notices the player has seen (net/seen_replies.h).
  void SetPopup(const Json& data, bool show_popup, std::string_view key = {});
  std::vector<Json> GetData(PopupType type) const;  // one entry for each reply that had notices of this type
  void Close(PopupType type, size_t count);         // the player has seen the first `count` notices of this type

  // These start to show the stored popups, or wait for their turn while others are shown. If there is nothing to show,
  // PopUpShowing is false again when the call returns.
  void PushPopup() { Ask({}); }  // call it when the player has seen a result, even if it has brought no popups
  // For a result that is shown in several parts: call this after an earlier part, and PushPopup after the last one.
  // Only then do its replies count as seen.
  void PushPopupAmidResult() { Ask({.isAmidResult = true}); }
  // Leaves new rank packs, offers of the mana-stone shop that come with a new rank, for Home to show later.
  void PushPopupSkipShowRankPack() { Ask({.skipShowRankPack = true}); }
  void PushPopup(PopupType type) { Ask({.only = type}); }

  ::Task<> Run(PopupStep step);  // shows the popups of one step, without waiting for a turn

  // Closes what is shown and drops all requests. Popups that haven't been seen stay for the next request, unless Forget
  // drops them.
  void End();
  void Forget();

  bool PopUpShowing = false;
  ::Task<> UntilShown();  // returns at once when none are being shown

  // Set it to show a window of your own among the popups. It runs once, after those for a new rank and its packs; the
  // others wait until the window calls PushPopupSkipShowRankPack, and PopUpShowing stays true meanwhile.
  Callback<> TutorialSpotInterruptCancel;

  // ---- notices that Home shows as it opens, in a task of its own. They are defined in home/, like their windows
  Work openingNotices;
  static ::Task<> OpenHasCharaUpWin();
  static ::Task<> ShowRankPackNotification();
  static ::Task<> ShowCaulisEpilogueNotification();
  // count: how many items all players have collected together.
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

  std::map<PopupType, std::vector<PopupEntries::Entries>> cacheData;  // a list for each reply
  std::deque<Request> requests;
  bool isServing = false, isInterrupted = false;
  Work serving;
};

}  // namespace Manager
