/*
 * Runs one slot of the tower through its cycle of free, exploring and finished. ResetSlot is the
 * hub: it reads the state from the store and switches the objects to match, and departure, giving
 * up, the end of the countdown and collecting lead back to it. Collect is the longest path, from
 * the server call through voice, banner and result window to the notices that follow. Initialize
 * has to run first, because the other methods rely on slotId and screen.
 */
#include "caulis/explore/explore_top_slot_view.h"

#include "caulis/explore/exploration_details_present.h"
#include "caulis/explore/explore_ready_presenter.h"
#include "caulis/explore/explore_result_present.h"
#include "caulis/explore/explore_top_presenter.h"
#include "caulis/explore/scenery.h"
#include "caulis/explore/slots.h"
#include "caulis/shell/caulis_event_manager.h"
#include "core/random.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/caulis/explore_results.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/mission/my_mini.h"
#include "engine/answer.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "net/received_rewards.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/item_sprite_loader.h"

using namespace Manager;

namespace Home {

using SlotView = ExploreTopSlotView;
using Explore::Explorations;

static const KnownComponent<SlotView> knownSlotView;

void SlotView::Initialize(int id, ExploreTopPresenter& owner) {
  slotId = id;
  screen = owner;
  slotNameText->SetText(Explore::SlotOf(slotId).slot_name);
  // Both banners start hidden; PlayBanner shows one for a moment and hides it again.
  for (const auto& banner : {startObj, clearObj}) banner->SetActive(false);
  ShowRewards();
  ResetSlot();
}

void SlotView::ShowRewards() {
  // The reward marks are judged by the first exploration length, as the player has not necessarily
  // chosen one yet.
  const Explore::SlotTime& time = Explore::TimeOf(slotId, 1);
  const ItemID key{Explore::Event().caulis_key_id};
  ItemSpriteLoader::ShowItem(*_rewardCaulisKey, key);
  if (_rewardCaulisKey->thisbutton)
    _rewardCaulisKey->thisbutton->OnClick.Add(*this, [key] { Store().OpenItemInfo(key); });
  _rewardCaulisKey->object.SetActive(time.caulis_key_count > 0);
  _rewardRankExp->SetActive(time.user_exp > 0);
  beastMark->SetActive(Explore::SlotOf(slotId).IsForBeast());
}

// ---- the slot's state

void SlotView::ResetSlot() {
  using enum EventCaulisEventInfo::SlotState;
  const auto state = Explorations().IsSlotExploring(slotId);
  // Ends an earlier countdown before the state is shown anew, so that repeated resets don't leave
  // several running for one slot.
  counting.Stop();
  detailButton->SetActive(state == Exploring);
  timeObj->SetActive(state != Free);
  _timeLeft->SetActive(state == Exploring);
  _clearTime->SetActive(state == Finished);
  completionObj->SetActive(state == Finished);
  preparationObj->SetActive(state == Free);
  freePlace->SetActive(state == Free);
  // Both limit displays start hidden; ShowFree turns one on if the slot is free and has a daily
  // limit.
  limitCountTextObj->SetActive(false);
  limitCountObj->SetActive(false);
  scenery->object.SetActive(state != Free);
  const bool mayRaiseSympathy = Explore::SlotOf(slotId).IsForBeast() && Explore::TimeOf(slotId, 1).sympathy_exp > 0;
  // The sympathy mark needs a beast slot, a first length that gives sympathy, and a beast that can
  // still gain some.
  _rewardKyoumei->SetActive(mayRaiseSympathy && Explore::SympathyLeft() > 0);
  // A free slot has no finish time or party to draw, so it leaves before the scenery is shown.
  if (state == Free) return ShowFree();
  scenery->Show(slotId, state == Exploring, Explorations().GetExploreSlotFinishTimeInfo(slotId).mp_boost_flag);
  if (state == Exploring) counting = StartTask(CountDown());
}

void SlotView::ShowFree() {
  scenery->Clear();
  const std::optional<int> left = Explore::RewardsLeftIn(slotId);
  // Without a limit, the preparation objects stay as ResetSlot has just set them.
  if (!left) return;
  // With 2 rewards left, the count and the preparation objects show. With 0, limitCountObj takes
  // their place, so the slot offers no start.
  limitCountText->SetText(std::to_string(*left));
  limitCountTextObj->SetActive(*left > 0);
  limitCountObj->SetActive(*left == 0);
  preparationObj->SetActive(*left > 0);
  freePlace->SetActive(*left > 0);
}

Task<> SlotView::CountDown() {
  const DateTime finish = Explorations().GetExploreSlotFinishTimeInfo(slotId).finish_time;
  // The first pass runs at once and the wait comes after each pass, so the text is right from the
  // start. The time left is worked out anew from the server's clock each time, so late wake-ups
  // don't add up. With 1 hour, 2 minutes and 5 seconds left it reads 1:02:05.
  for (;; co_await Seconds(1)) {
    const TimeSpan left = finish - ServerNow();
    if (left <= TimeSpan()) break;
    timeLeftText->SetText(fmt::format("{}:{:02}:{:02}", left.Hours(), left.Minutes(), left.Seconds()));
  }
  // The time is up, so the state is read again from the store to replace the countdown.
  ResetSlot();
}

// Shows a banner until 1.5 seconds have passed or OnSkipButton sets isSkipped. The banner and the
// sound name are taken by value because the coroutine outlives the call that started it.
Task<> SlotView::PlayBanner(Ref<Object> banner, std::string sound) {
  constexpr double length = 1.5;
  // Clears a tap left over from an earlier banner, which would otherwise end this one immediately.
  isSkipped = false;
  banner->SetActive(true);
  AudioManager::Instance()->PlaySe(sound);
  const double end = Time::Now() + length;
  co_await Until([this, end] { return isSkipped || Time::Now() >= end; });
  banner->SetActive(false);
}

// ---- starting an exploration

void SlotView::OnReadyButton() {
  // Depart runs only when the preparation window calls back; until then the slot keeps its free
  // look.
  Instantiate<ExploreReadyPresenter>(screen->Windows()).Open(slotId, {*this, [this] { StartTask(Depart()); }});
}

Task<> SlotView::Depart() {
  // The slot changes to its exploring look only after the banner has gone.
  co_await PlayBanner(startObj, "caulis_start_se");
  ResetSlot();
}

void SlotView::OnDetailButton() {
  const auto giveUp = [this] {
    // Removes the characters of the abandoned exploration first; otherwise a later Show would find
    // them and reuse them.
    scenery->Clear();
    ResetSlot();
  };
  Instantiate<ExplorationDetailsPresent>(screen->Windows()).Open(slotId, {*this, giveUp});
}

// ---- collecting its rewards

void SlotView::SetCharaSe() const {
  // For each character, the number of the "commu_success" voice that also suits a return.
  constexpr int se_num[] = {2, 3, 2, 2, 2, 2, 3, 2, 1, 1, 2, 1, 3, 3, 2, 2, 2, 2, 1, 2, 1};
  // PartyOf never returns an empty list, so there is always a place to draw.
  const std::vector<int> party = Explore::PartyOf(slotId);
  const int row = party[size_t(Random::Shared().Int(0, int(party.size())))];
  const int chara = int(Store().mission_character_table->GetInfo(Store().my_mini->GetCardInfo(row)->card_id).chara_id);
  // The table covers characters 1 to 21, and others stay silent. Character 2 reads entry 1, which
  // is 3, and plays voice_2_commu_success_3.
  if (chara < 1 || chara > int(std::size(se_num))) return;
  AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_commu_success_{}", chara, se_num[chara - 1]));
}

void SlotView::OnCompleteButton() { StartTask(Collect()); }

Task<> SlotView::Collect() {
  // Lives as long as this coroutine, so the slots refuse taps through the server call, the banner
  // and the windows. Leaving early on a failed call releases it too, and the slot still shows as
  // finished, ready for another try.
  const TapBlock untilCollected = screen->BlockSlots();
  if (co_await ApiManager::Instance()->PostAsync(CaulisExploreEndAPI(slotId)) != ApiManager::APIResult::Success)
    co_return;
  SetCharaSe();
  co_await PlayBanner(clearObj, "caulis_finish_se");
  const Signal closed;
  Instantiate<ExploreResultPresent>(screen->Windows()).Open(slotId, Unowned{[closed] { closed.Give(); }});
  // Waits here until the result window reports that it has closed, so the slot is not emptied
  // behind it and the next notices don't overlap it.
  co_await closed;
  scenery->Clear();
  ResetSlot();
  if (Store().caulisExploreResultInfo->hasOverflow) co_await ReceivedRewards::TellOfOverflow();
  const auto [before, after] = std::pair(Store().caulisExploreResultInfo->before_sympathy_exp,
                                         Store().caulisExploreResultInfo->after_sympathy_exp);
  const CaulisSympathyTable& levels = *Store().caulisSympathyTable;
  // The experience is compared, not the level: a gain within one level opens the conversation too,
  // with the same level passed twice.
  if (before != after)
    co_await CaulisEventManager::Instance()->OpenMiniConversationScreen(levels.GetLevelToExp(before),
                                                                        levels.GetLevelToExp(after));
  PopupManager::Instance()->PushPopup();
}

void SlotView::Describe(Description& d) {
  d.Members<&SlotView::scenery, &SlotView::slotNameText, &SlotView::timeLeftText, &SlotView::limitCountText,
            &SlotView::beastMark, &SlotView::freePlace, &SlotView::timeObj, &SlotView::_timeLeft, &SlotView::_clearTime,
            &SlotView::limitCountTextObj, &SlotView::limitCountObj, &SlotView::detailButton, &SlotView::preparationObj,
            &SlotView::completionObj, &SlotView::startObj, &SlotView::clearObj, &SlotView::_rewardCaulisKey,
            &SlotView::_rewardRankExp, &SlotView::_rewardKyoumei, &SlotView::OnReadyButton, &SlotView::OnDetailButton,
            &SlotView::OnCompleteButton, &SlotView::OnSkipButton>();
}

}  // namespace Home
