// The gauge of understanding ("rikaido"), its periods, and the announcement of its rewards.
#include "room/wizard_room/room_controller.h"

#include "data/characters/costume_table.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "engine/widgets/canvas_group.h"
#include "net/api_request.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "net/seen_replies.h"
#include "resources/audio_manager.h"
#include "room/magicalhouse/house.h"
#include "room/wizard_room/face_choice_panel.h"
#include "room/wizard_room/room_windows.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/debug.h"

using namespace Manager;
using namespace House;
using Room = RoomController;

namespace {

RoomCharaInfo& Rooms() { return *Store().room_chara_info; }
bool IsPeriodUsedUp() { return Rooms().understanding_count_per_period >= raisesPerPeriod; }
// The cast comes before the division, because dividing the integers would give 0 for a degree
// below degreesPerCount.
float FillOf(const RoomCharaInfo::Info& room) { return float(room.understanding_degree) / degreesPerCount; }

// A row passes if its value is in the list for its type; a type other than face is looked up among
// the costumes.
std::vector<RoomRewardTable::Info> RewardsAmong(CharaId chara, const std::vector<int>& faces,
                                                const std::vector<int>& costumes) {
  return RowsWhere(Store().room_reward_table->GetInfoList(chara), [&](const RoomRewardTable::Info& reward) {
    return Contains(reward.reward_type == RoomRewardType::face ? faces : costumes, reward.reward_value);
  });
}

// Returns none if the master data lacks the reward.
std::optional<std::string> ReleaseMessage(const RoomRewardTable::Info& reward) {
  const CharaId chara = reward.chara_id;
  if (reward.reward_type == RoomRewardType::face) {
    const auto* face = FindRow(Store().room_reward_motion_table->GetInfo(chara), &RoomRewardMotionTable::Info::no,
                               reward.reward_value);
    if (face) return fmt::format("「表情：{}」が開放されました", face->motion_name);
  } else if (const CostumeId costume{reward.reward_value}; Store().costume_table->IsCostumeData(chara, costume)) {
    return fmt::format("「{}」が開放されました\n開放された衣装は<color=#002EFF>着せ替え</color>でご確認ください",
                       CostumeName(Store().costume_table->GetCostumeIconId(chara, costume)));
  }
  // Reached from both branches: for a face without a motion row, and for a costume that the
  // character's data lacks.
  Debug::LogErrorFormat(
      "異常です。room_reward.reward_value が {} で見つからないエラー。charaId:{}, room_reward.reward_value:{}",
      reward.reward_type == RoomRewardType::face ? "room_reward_motion.no" : "costumeList.costume_id", int(chara),
      reward.reward_value);
  return {};
}

}  // namespace

// ---- the gauge

void Room::UpdateRikaidImage() {
  rikaidoImage->SetFillAmount(FillOf(roomCharaInfo()));
  ShowPeriod();
}

// Redraws what depends on the period from the stored data, so it has to run after a reply has been
// stored. With a count of 2, icons 0 and 1 are lit and the rest are off.
void Room::ShowPeriod() {
  for (int i = 0; i < int(rikaidoMiniIcons.size()); ++i)
    rikaidoMiniIcons[i]->SetSprite(i < Rooms().understanding_count_per_period ? miniRikaidoOn : miniRikaidoOff);
  rikaidoIcon->SetActive(!IsPeriodUsedUp());
  rikaidoMaxIcon->SetActive(IsPeriodUsedUp());
  resetChanceCountText->SetText(fmt::format("所持数 × {}", HouseInfo().understanding_reset_count));
  resetTimeText->SetText(Rooms().understanding_next_reset_time.ToText("H'時'"));
  const bool isOfNoUse = !IsPeriodUsedUp() && !isTutorialTime;  // during the tutorial, the button must stay usable
  // This closes the window after a successful reset: ResetRikaido redraws the gauge, and the count
  // is then below raisesPerPeriod again.
  if (isOfNoUse && rikaidoWindow->object.IsActiveSelf()) rikaidoWindow->Close();
}

// Here answer is the voice line of the reaction that earned the raise. It is handed on so that the
// tutorial can wait until the line has been spoken.
Task<> Room::AddRikaido(std::string answer) {
  if (IsPeriodUsedUp()) co_return;
  Destroy(Instantiate(*rikaidoSlidePar, particleParent.Get()), 4);
  // The room may have been hidden during the request, so this is checked after the wait and before
  // anything is animated.
  if (!co_await PostAndWait(UpUnderstandingAPI(charaId)) || !object.IsActive()) co_return;
  // An earlier animation may still be in its closing wait; left running, its fade-out could hide
  // the gauge in the middle of the new one.
  gaugeAnimation.Stop();
  gaugeAnimation = StartTask(AnimateGauge());
  if (HouseInfo().IsTutorialHalfDone()) tutorial = StartTask(CheckTutorial(std::move(answer)));
  // A remainder of 0 straight after a raise means that the gauge has just been completed.
  if (roomCharaInfo().understanding_degree % degreesPerCount == 0) ShowRewardReleaseWindow();
}

// If the controls are hidden, shows only the gauge for a moment.
Task<> Room::AnimateGauge() {
  const float fill = FillOf(roomCharaInfo());
  if (views->Current() == View::Bare) FadeGroup(*rikaido_canvas_group, true, 0.25);
  co_await Seconds(0.4);
  AudioManager::Instance()->PlaySe("understanding_increase_se");
  // A gauge that has just been completed has a fill of 0, so it first grows to 1;
  // UpdateRikaidImage then sets it back to empty.
  co_await FillTo(*rikaidoImage, fill == 0 ? 1 : fill, 0.25);
  UpdateRikaidImage();
  if (IsPeriodUsedUp()) AudioManager::Instance()->PlaySe("understanding_max_se");
  co_await Seconds(1.4);
  // The view is read again, because it may have changed during the waits; once the controls are
  // back, the gauge must stay visible.
  if (views->Current() == View::Bare) FadeGroup(*rikaido_canvas_group, false, 0.25);
}

void Room::OnTapRikaido() {
  Reset1minitus();
  if (views->Current() != View::Controls) return;
  // LockRefreshWindow sets this flag. Clearing it while reading it makes the tutorial's tap count
  // once, and that tap opens the window even if the period isn't used up.
  if (std::exchange(isRikaidoPopupTutorial, false)) {
    rikaidoWindow->Open(true);
    return MiniTutorialController::SkipIfRunning();
  }
  if (!IsPeriodUsedUp()) return;
  const auto confirm = [this](int count) {
    if (IsPeriodUsedUp()) StartTask(ResetRikaido(count));  // ignores a second tap while the window is closing
  };
  // Set at each normal opening, since the tutorial leaves empty actions behind.
  rikaidoWindow->SetButtonAction(RikaidoWindow2::cancelBtnNo, {*this, [this](int) { rikaidoWindow->Close(); }});
  rikaidoWindow->SetButtonAction(RikaidoWindow2::confirmBtnNo, {*this, confirm});
  rikaidoWindow->Open(false);
}

Task<> Room::ResetRikaido(int useItemCount) {
  if (co_await PostAndWait(ResetUnderstandingAPI(charaId, useItemCount))) UpdateRikaidImage();
}

// ---- the end of a period, which also counts while the map is shown

Task<> Room::CountDownResetTime() {
  // Prevents requests in quick succession if the reply names a time that has already passed.
  constexpr double shortestPeriod = 60;
  for (DateTime handled;; co_await UnscaledSeconds(1)) {
    const DateTime end = Rooms().understanding_next_reset_time;
    // The exchange runs only once the end has passed, so one end time leads to one request. After
    // a request for 12:00, the loop idles until a different end time is stored and reached.
    if (ServerNow() < end || std::exchange(handled, end) == end) continue;
    co_await APIUpdateRemainTime();
    co_await UnscaledSeconds(shortestPeriod);
  }
}

void Room::OnAppPause(bool paused) {
  // The period may have ended while the app was paused, so the state is fetched at once on return.
  if (!paused) StartTask(APIUpdateRemainTime());
}

// Waits until no other request is running. If a lost request were retried after this one, its newly unlocked rewards
// would not be announced.
Task<> Room::APIUpdateRemainTime() {
  while (ApiRequest::IsAnyOpen()) co_await NextFrame();
  // A copy, not a reference, because the request may replace the dictionary. Putting it back lets
  // ShowRewardReleaseWindow still find what it hasn't announced.
  const auto unannounced = Rooms().item_difference_dic;
  if (!co_await PostAndWait(WizardRoomInfoAPI())) co_return;
  Rooms().item_difference_dic = unannounced;
  UpdateRikaidImage();
}

// ---- rewards

void Room::NewRoomReward() {
  const RoomNewRewardInfo::Info& unseen = Store().room_new_reward_info->GetInfo(charaId);
  // RewardsAmong builds a new vector, so Announce can remove stored entries while it works through
  // its own list.
  StartTask(Announce(SortedBy(RewardsAmong(charaId, unseen.facial_expression_ids, unseen.costume_ids),
                              &RoomRewardTable::Info::reward_type)));
}

void Room::ShowRewardReleaseWindow() {
  const auto& added = Rooms().item_difference_dic;
  // The rows must be collected before the reset, because added refers to the dictionary that the
  // reset clears. The reset keeps a later call from announcing the same rewards again.
  StartTask(Announce(RewardsAmong(charaId, added.Get(RoomRewardType::face), added.Get(RoomRewardType::costume))));
  Rooms().ResetItemDifferenceDic();
}

// Stores the announcements on the device until the player has closed each one, so the server needn't repeat them.
Task<> Room::Announce(std::vector<RoomRewardTable::Info> rewards) {
  std::vector<std::string> messages;
  // Messages are prepared before the first notice opens; a single reward without one ends the
  // whole announcement here.
  for (const auto& reward : rewards) {
    const std::optional<std::string> message = ReleaseMessage(reward);
    if (!message) co_return;
    if (reward.reward_type == RoomRewardType::face) AddNewFaceId(charaId, reward.reward_value);
    messages.push_back(*message);
  }
  if (rewards.empty()) co_return;
  Store().room_new_reward_info->Add(rewards);
  SeenReplies::NoteNotice("new_room_reward_info");
  // Entries are removed one at a time. If the app ends during the second of three notices, the
  // second and third are still stored, and NewRoomReward can announce them later.
  for (size_t i = 0; i < rewards.size(); ++i) {
    co_await AwaitNotice(messages[i]);
    Store().room_new_reward_info->RemoveDictInfo(rewards[i]);
  }
}
