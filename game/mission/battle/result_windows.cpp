/*
 * Shows the windows after a battle's result one at a time: each is awaited before the next opens.
 * A new rank and first-reached league rewards can follow either kind of battle, while event
 * points, their rewards, the end of a reprint and the next disaster follow only a disaster. The
 * numbers come from the last outcome and the store, so both must be up to date before this runs.
 */
#include "mission/battle/result_windows.h"

#include "battle/results/result_notices.h"
#include "core/format.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "engine/answer.h"
#include "engine/templates/templates.h"
#include "framework/windows/z8_window.h"
#include "mission/result/mission_outcome.h"
#include "popup/popup_manager.h"
#include "popup/windows/event_point_rewards.h"
#include "popup/windows/reward_windows.h"
#include "resources/audio_manager.h"
#include "util/features.h"
#include "util/names.h"

namespace Mission {

using namespace Manager;

static Task<> ShowEventPoints(Ref<Object> parent, int before, int after, int specialBonus) {
  // A reprint gives points even if the player hasn't chosen its event yet.
  const ItemID item = EventInfo::GetEventPointID(Store().event_info->GetEventId());
  const std::string icon = Format(Util::item_icon_outline_prefix, int(item));
  // The close action holds a copy of this signal, and giving it there resumes the co_await below.
  const Signal closed;
  auto& points = Instantiate<EventPointGetWindow>(parent.Get());
  points.Initialize();
  points.Open(after, before, specialBonus, icon, Store().item_table->GetInfo(item).name, 0);
  points.SetCloseAction(Unowned{[closed, window = Ref(points.GetEventPointGetWindow())] {
    // A second call of the close action does nothing, so the window isn't closed and destroyed
    // twice.
    if (closed.IsGiven()) return;
    closed.Give();
    // The window is destroyed only when it has finished closing. The signal was given before that,
    // so the caller needn't wait for it.
    window->Close([window] { Destroy(window->object); });
  }});
  points.GetEventPointGetWindow().Open();
  co_await closed;
}

// Returns at once unless a reprint event is still running and its last reward has just been taken.
static Task<> ShowReprintFinish(Ref<Object> parent) {
  const EventInfo& events = *Store().event_info;
  if (events.GetEventType() != EventType::multipleReplayEvent || events.IsEndEvent() ||
      !Store().yakusai_result_info->GetResult().is_last_reward_just_flag)
    co_return;
  // The mark is cleared before the window opens, so the same reward doesn't announce the finish
  // again.
  Store().yakusai_result_info->ResetRewardJustTaken();
  const Signal closed;
  Features::ShowReprintFinish(*parent, Unowned{[closed] { closed.Give(); }});
  co_await closed;
}

Task<> ShowResultWindows(Ref<Object> parent, CharaId leader) {
  PopupManager::Instance()->PushPopup();
  co_await PopupManager::Instance()->UntilShown();
  const MissionOutcome outcome = MissionOutcome::Last();
  const int rankBefore = outcome.league.BeforeLeagueRank, rank = outcome.league.CurrentLeagueRank;
  // A rank of 0 before the battle gives no notice: 0 to 3 shows nothing, 2 to 3 shows the new
  // rank.
  if (rankBefore != 0 && rankBefore != rank)
    co_await RankUpNotice::Show(parent, {{RankUpNotice::League::Sage, rank}}, leader);
  if (!outcome.league.FirstRewardGroupIds.empty())
    co_await RewardNotice::Show(parent, "賢者リーグ初到達報酬", RewardsOfGroups(outcome.league.FirstRewardGroupIds));
  if (!outcome.isDisaster) co_return;
  if (Store().event_info->IsEvent()) {
    const auto& result = Store().yakusai_result_info->GetResult();
    const int before = result.last_event_point, after = Store().event_info->GetEventPointCount();
    // Without new points both windows are left out, but the end of a reprint is still checked
    // below.
    if (before < after) {
      co_await ShowEventPoints(parent, before, after, result.special_bonus_event_pt);
      co_await ShowEventPointRewards(*parent, before, after,
                                     {.text = "pt達成報酬を獲得しました", .ownedSteps = result.owned_event_steps});
    }
    co_await ShowReprintFinish(parent);
  }
  // This one isn't awaited: the task ends while the disasters are on screen, and the callback
  // starts the result's music again.
  if (Store().yakusai_result_info->GetResult().next_yakusai.Exist())  // the next disaster is shown with its own music
    Features::ShowRemainingDisasters(*parent,
                                     Unowned{[] { AudioManager::Instance()->PlayBgm(CommonBGM::result, {}, 0.7f); }});
}

}  // namespace Mission
