/*
 * Runs the three synthesis slots from the overview to the handing over of results. A tap on a slot
 * starts a task on the controller, which either opens the choice of materials or collects a
 * finished synthesis. Both ways, and the shortening of a running one, can lead to
 * StartSynthesisFinishEffect(). They share the result list in the store: it is emptied on entry,
 * filled by replies of the server and emptied again when the result window is closed, so a filled
 * list means that there is something left to show.
 */
#include "room/synthesis/synthesis_top.h"

#include "data/master/server_now.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/dialog.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/indoor_training_place.h"
#include "room/synthesis/synthesis_windows.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace House;

namespace Home {

using Top = ItemSynthesisTopController;

static const KnownComponent<Top> knownTop;
static const KnownComponent<ItemSynthesisSlot> knownSlot;

// If it isn't empty, a reply has already completed a synthesis.
static SynthesisResultItemInfo& Result() { return *Store().synthesis_result_item_info; }

// ---- a slot

TimeSpan ItemSynthesisSlot::Remaining() const {
  return Store().GetTimeDifference(Store().synthesis_info->GetInfo(saveSlotId).end_time);
}

SynthesisStatus ItemSynthesisSlot::Status() const { return Store().synthesis_info->GetInfo(saveSlotId).StatusNow(); }

void ItemSynthesisSlot::OnUpdate() {
  // Redraws once per second instead of once per frame: 12.3 and 12.9 seconds both give 12. This is
  // also what turns a slot to complete when its time runs out, without a request.
  const int64_t second = ServerNow().Ticks() / TimeSpan::ticksPerSecond;
  if (std::exchange(shownSecond, second) != second) SwitchSlotUI();
}

void ItemSynthesisSlot::SwitchSlotUI() {
  const SynthesisStatus status = Status();
  beforeSynthesisObj->SetActive(status == SynthesisStatus::NotComplete);
  synthesizeingObj->SetActive(status == SynthesisStatus::Synthesizing);
  completeObj->SetActive(status == SynthesisStatus::Complete);
  slotTitleText->SetText(fmt::format("アイテム合成 {}", saveSlotId));
  if (status != SynthesisStatus::Synthesizing) return;
  remainingTimeText->SetText(TimeText::Countdown(Remaining(), 1));
}

void ItemSynthesisSlot::SelectSlot() {
  // A slot that is still running ignores the tap; it has OnShortTime() instead. The tasks belong
  // to the controller, since they replace the whole overview and not just this slot.
  if (Status() == SynthesisStatus::NotComplete) top->StartTask(top->ShowItemSynthesisSelect(saveSlotId));
  if (Status() == SynthesisStatus::Complete) top->StartTask(top->StartSynthesisFinishEffect(saveSlotId));
}

void ItemSynthesisSlot::OnShortTime() { top->OpenTimeShorteringWindow(saveSlotId); }

void ItemSynthesisSlot::Describe(Description& d) {
  using T = ItemSynthesisSlot;
  d.Members<&T::saveSlotId, &T::beforeSynthesisObj, &T::synthesizeingObj, &T::completeObj, &T::slotTitleText,
            &T::remainingTimeText, &T::SelectSlot, &T::OnShortTime>();
}

// ---- the overview

Task<> Top::Visit(Ref<IndoorTrainingPlaceController> within) {
  place = within;
  // The same controller can be visited again, and a signal left over from the last visit would end
  // this one at once.
  left = {};
  // Leftover results would make StartSynthesisFinishEffect() skip its request and show the old
  // items.
  Result().ClearResultList();
  // The handlers of a slot go through top, so it is set before the screen can be tapped.
  for (const auto& slot : slotArray) slot->top = *this;
  co_await ShowItemSynthesisTop();
  if (HouseInfo().NeedIndoorTrainingTutorial()) OpenTutorial();
  co_await left;
  const TapBlock untilGone = place->BlockTaps();
  co_await FadeGroup(*thisCanvas, false);
}

Task<> Top::ShowItemSynthesisTop() {
  const TapBlock untilShown = place->BlockTaps();
  // Also runs on the return from the choice of materials, so a slot that was just started is
  // redrawn before it fades in. The back action is set again because that screen had put in its
  // own.
  for (const auto& slot : slotArray) slot->SwitchSlotUI();
  place->SetBackButtonAction({*this, [this] { left.Give(); }});
  place->SwitchHomeButton(true);
  co_await FadeGroup(*thisCanvas, true);
}

Task<> Top::ShowItemSynthesisSelect(int slot_id) {
  {
    const TapBlock untilGone = place->BlockTaps();
    place->SetBackButtonAction({});
    place->SwitchHomeButton(false);
    if (const auto& guide = MiniTutorialController::Instance()) guide->ReleaseAllHighlight();
    co_await FadeGroup(*thisCanvas, false);
  }
  // A new screen for each visit, so the places start out empty and no shortening item is chosen.
  auto& selection = Instantiate<ItemSynthesisSelectController>(&object);
  co_await selection.Visit(place, slot_id);
  Destroy(selection.object);
  co_await ShowItemSynthesisTop();
  // If the reply to the start already brought results, they are shown right away, without another
  // tap on the slot.
  if (!Result().GetInfoList().empty()) co_await StartSynthesisFinishEffect(slot_id);
}

Task<> Top::StartSynthesisFinishEffect(int slot_id) {
  // Asks the server only if no earlier reply has brought the results. If the request fails, the
  // slot stays as it is and can be tapped again.
  if (Result().GetInfoList().empty() && !co_await PostAndWait(ItemSyntyhesisEndAPI(slot_id))) co_return;
  co_await Instantiate<SynthesisFinishAnimationController>(&place->WindowParent()).Play(Result().GetItemIDList());
  // Slot numbers start at 1 and the array at 0, so slot 3 is slotArray[2]. The array has to be in
  // the order of saveSlotId.
  slotArray[slot_id - 1]->SwitchSlotUI();
  // The window reads its rows from the result list, so the list may be cleared only when it is
  // closed.
  Instantiate<ItemSynthesisResultWindow>(&place->WindowParent()).Init([] { Result().ClearResultList(); });
}

void Top::OpenTimeShorteringWindow(int slot_id) {
  if (place->IsNotTimeShorteringItem()) return;
  Instantiate<TimeShorteningConfirmWindow>(&place->WindowParent())
      .Init(slotArray[slot_id - 1]->Remaining(),
            {*this, [=, this](ItemID item) { StartTask(ResetSlot(slot_id, item)); }});
}

Task<> Top::ResetSlot(int slot_id, ItemID item) {
  const ItemSynthesisSlot& slot = *slotArray[slot_id - 1];
  // The synthesis may have ended while the confirmation was open. In that case no request is sent,
  // so no item is spent.
  if (slot.Status() != SynthesisStatus::Synthesizing)
    co_return Dialog::Alert("確認", "アイテム合成時間を超過しました。\n時間短縮は行われず、\nアイテムも使用されません")
        .Show();
  // Has to be read before the request, whose reply can change the end time. The window below
  // compares it with the time left afterwards.
  const TimeSpan before = slot.Remaining();
  if (!co_await PostAndWait(ItemSynthesisTimeShortAPI(item, slot_id))) co_return;
  Instantiate<IndoorTrainingResultWindow>(&place->WindowParent())
      .TimeShorteningInit(before, slot.Remaining(),
                          {*this, [=, this] { StartTask(StartSynthesisFinishEffect(slot_id)); }});
}

void Top::OpenTutorial() {
  // Called from Visit() alone, so coming back from the choice of materials doesn't start these
  // explanations again.
  place->ContinueTutorial({{.serifu = "見ての通り、アイテム合成のスロットは\n３つある。つまり。アイテム合成は一度に\n３"
                                      "つを同時に行う事ができるのじゃ。",
                            .mini_pos = {-220, IfTall(-728, -597)},
                            .serifu_pos_ref = PosRef::up,
                            .return_all_images = true},
                           {.serifu = "まずは一番上のスロットを\nポチッ！としてみるがよい。ポチッと！！",
                            .mini_pos = {-220, -310},
                            .arrow_pos = {0, IfTall(122, 80)},
                            .serifu_pos_ref = PosRef::down,
                            .highlight_images = {slotArray[0]->object},
                            .restrict_tap_highlight = true}});
}

void Top::Describe(Description& d) { d.Members<&Top::thisCanvas, &Top::slotArray>(); }

}  // namespace Home
