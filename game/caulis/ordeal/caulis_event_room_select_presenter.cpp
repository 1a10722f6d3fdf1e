/*
 * Shows the ordeal rooms as a ring of doors and leads on to the screens that belong to the chosen
 * room. Initialize builds the list of rooms, picks the index to start from and draws the doors;
 * AfterBind then plays the opening steps one after another. Turning the ring changes
 * selectRoomIndex through the scroll's callback, which also redraws the doors, so the buttons and
 * the animations only ask RoomScroll to move. The flag IsNeedPlayReleaseEffect keeps a newly
 * opened room looking locked until its animation has run.
 */
#include "caulis/ordeal/caulis_event_room_select_presenter.h"

#include "caulis/ordeal/room_scroll.h"
#include "caulis/party/caulis_event_character_select_view.h"
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "core/contains.h"
#include "core/format.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/pictures.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "shell/screen_asleep.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

using Presenter = CaulisEventRoomSelectPresenter;
using Scroll = CaulisEventRoomScroll;

static const KnownComponent<Presenter> knownPresenter;

static constexpr HelpWindowId roomHelp{1};

void Presenter::Initialize() {
  screenAnimator->Initialize();
  RoomScroll->ValueChangeCallbackForScroll = {*this, [this](float ratio) { SwingDoors(doors, ratio); }};
  // The sign is reversed: a value of -1 raises the index by one. This is the only place where the
  // index changes after the opening, so whoever waits for a scroll can rely on it having been
  // updated here.
  const auto turn = [this](int value) {
    AudioManager::Instance()->PlaySe("caulis_dungeon_select_se");
    selectRoomIndex = NeighbourOf(selectRoomIndex, -value);
    UpdateRoomImage();
  };
  RoomScroll->ValueChangeCallbackForIndex = {*this, turn};
  releaseEffectObject->SetActive(false);
  // The order matters. The list has to exist before an index can be chosen in it, UpdateScreen
  // searches it for the daily room, and UpdateRoomImage needs both the list and the index.
  CacheDungeonSelectInfos();
  SetSelectRoomIndexOnOpenScreen();
  UpdateScreen();
  UpdateRoomImage();
  SwingDoors(doors, 0);
  // Each arrow drifts 10 units outwards and back without end: the previous one to the left, the
  // next one to the right.
  for (const auto& [cursor, way] : {std::pair(previousCursor, -10.f), std::pair(nextCursor, 10.f)})
    MoveAnchoredXTo(*cursor, cursor->AnchoredPosition().x + way, 0.35).SetLoops(-1, Loop::BackAndForth);
  ShowSprite(*pointIcon, Format(Util::item_icon_outline_prefix, int(Store().event_info->GetEventPointID())));
  StartTask(AfterBind());
}

// ---- the rooms

// Marks the rooms that have opened since the player last looked; an animation then shows them opening. Rooms without a
// condition are never marked.
void Presenter::CacheDungeonSelectInfos() {
  using Shown = OrderedMap<EventId, std::vector<DungeonId>>;
  constexpr std::string_view key = Util::PPKeys::CaulisEventReleasedOrdealRoomId;
  const EventId event = Store().event_info->GetEventId();
  const Shown stored = Util::LoadDict<EventId, std::vector<DungeonId>>(key);
  std::vector<DungeonId> released = stored.Get(event);

  for (const auto& room : Store().caulisDungeonData->GetAllInfos()) {
    const CaulisInfo& player = *Store().caulis_info;
    RoomSelectInfo info{&room, LockOf(room, player.GetClearCountPerDay(room.dungeon_id),
                                      player.GetTotalClearCount(DungeonId(room.key_dungeon)))};
    // A room still locked by its key dungeon is not recorded, so it can be marked on a later visit
    // once it has opened. A room without a condition has no key_dungeon above 0: it is recorded
    // but gets no animation.
    if (!info.lock.isByKey && !Contains(released, room.dungeon_id)) {
      info.IsNeedPlayReleaseEffect = room.key_dungeon > 0;
      released.push_back(room.dungeon_id);
    }
    rooms.push_back(info);
  }
  // The index, the neighbours and the order of the opening animations all rest on this sorting, so
  // it must come before an index is chosen.
  std::ranges::stable_sort(rooms, {}, [](const auto& info) { return info.room->dungeon_id; });
  // Writes a new dictionary with this event alone, which drops the lists stored for other events.
  // It is saved before the animations run, so a room is marked on one visit only.
  Util::SaveDict(key, Shown{{event, released}});
}

void Presenter::SetSelectRoomIndexOnOpenScreen() {
  // Takes the first marked room in the order of ids. PlayReleasedRooms goes through the list in
  // the same order and so meets this room first.
  if (const auto opened = std::ranges::find_if(rooms, &RoomSelectInfo::IsNeedPlayReleaseEffect);
      opened != rooms.end()) {
    // Starts one door before the new room, so that the ring then turns to it.
    selectRoomIndex = NeighbourOf(int(opened - rooms.begin()), -1);
    return;
  }
  const auto last = std::ranges::find(rooms, DungeonId(Store().caulis_info->dungeon_data.last_dungeon_id),
                                      [](const auto& info) { return info.room->dungeon_id; });
  // Without a new room, the screen starts at the dungeon visited last, or at the first door if
  // that dungeon is not in the list.
  selectRoomIndex = last == rooms.end() ? 0 : int(last - rooms.begin());
}

int Presenter::NeighbourOf(int index, int offset) const {
  const int count = int(rooms.size());
  // Adding count keeps the sum from going negative, as % would then give a negative result. With 5
  // rooms, index 0 and offset -1 give (0 - 1 + 5) % 5 = 4, the last room. The offset must not be
  // below -count, and the list must not be empty.
  return (index + offset + count) % count;
}

// ---- what is shown

void Presenter::UpdateScreen() {
  const EventInfo& events = *Store().event_info;
  totalEventPointText->SetText(Util::Get3DigitSring(events.GetEventPointCount()) + "pt");
  const ItemID key{Store().caulisEventDataTable->GetCaulisKeyId(events.GetEventId())};
  possessionKeyCountText->SetText(Util::Get3DigitSring(Held(key)));
  const int exchangeable = Held(Util::dungeon_item);
  ExchangeKeyButton->SetActive(exchangeable > 0);
  exchangeResourceKeyCountText->SetText(Util::Get3DigitSring(exchangeable));

  const auto& daily = Store().caulisDungeonData->GetDailyInfo();
  const auto info = std::ranges::find(rooms, daily.dungeon_id, [](const auto& one) { return one.room->dungeon_id; });
  // The button for the daily room needs both a door in the ring to turn to and at least one run
  // left.
  const bool isOffered = info != rooms.end() && info->lock.remaining > 0;
  DailyDungeonButton->SetActive(isOffered);
  if (isOffered) dailyButtonText->SetText(fmt::format("{}へ\nあと{}回", daily.name, info->lock.remaining));
}

void Presenter::UpdateRoomImage() {
  for (int i = 0; i < int(doors.size()); ++i) {
    // The doors 0, 1 and 2 get the offsets -1, 0 and 1, so the middle one shows the selected room.
    // With 5 rooms and index 4, they show the rooms 3, 4 and 0.
    const RoomSelectInfo& info = rooms[size_t(NeighbourOf(selectRoomIndex, i - 1))];
    // A room that waits for its animation keeps its mask although its key condition is met;
    // PlayReleasedRooms clears the flag and calls this method again to lift it.
    doorMasks[size_t(i)]->object.SetActive(info.IsNeedPlayReleaseEffect || !info.lock.IsOpen());
    const Asset<Sprite> door = FindAsset<Sprite>(fmt::format("caulis_door_{}", int(info.room->dungeon_id)));
    for (const Ref<Image>& picture : {doorImages[size_t(i)], doorMasks[size_t(i)]}) picture->SetSprite(door);
  }
  ShowChosenRoom();
}

void Presenter::ShowChosenRoom() {
  // The names are bound by position, so they must follow the order of the members of
  // RoomSelectInfo.
  const auto& [room, lock, isOpening] = Chosen();
  roomNameText->SetText(room->name);
  keyCostText->SetText(fmt::format("-{}", room->key_cost));
  lockObject->SetActive(isOpening || !lock.IsOpen());
  releaseConditionText->object.SetActive(lock.isByKey && !isOpening);
  releaseConditionText->SetText(fmt::format("{}を{}回\nクリアで解放",
                                            Store().caulisDungeonData->GetInfo(DungeonId(room->key_dungeon)).name,
                                            room->key_clear_count));
  // Either the condition or the remaining runs can show, not both, since one needs isByKey and the
  // other its opposite. While a room waits for its animation, both stay hidden.
  remainClearText->object.SetActive(!isOpening && !lock.isByKey && (lock.isByDay || lock.remaining > 0));
  remainClearText->SetText(lock.isByDay ? "今日の挑戦は終わりました。4:00にまた開きます"
                                        : fmt::format("あと{}回挑戦できます", lock.remaining));
  // Depends on the lock alone, not on the pending animation.
  SetUsable(*goButton, lock.IsOpen());
}

// ---- opening

Task<> Presenter::AfterBind() {
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync({"bg_tower"});
  ShowSprite(*backdrop, "bg_tower");
  co_await screenAnimator->ShowScreenAnimation(true);
  // Lives until the coroutine ends, and so covers the help, the conversation and the opening of
  // the rooms.
  const ScreenAsleep screenAsleep(touchBlocker);
  co_await OpenHelpWindowOnFirstPlay();
  co_await CaulisEventManager::Instance()->OpenMiniConversationScreen(
      CaulisEvent::CaulisEventReleasedMiniTalkManager::GetCacheReleasedMiniTalkId());
  // Cleared only after the conversation has been awaited, because the call above still needs the
  // id.
  CaulisEvent::CaulisEventReleasedMiniTalkManager::ClearCacheReleasedMiniTalkId();
  co_await PlayReleasedRooms();
}

Task<> Presenter::OpenHelpWindowOnFirstPlay() {
  if (!CaulisEvent::CaulisHelpUtil::IsForcedHelp(int(roomHelp))) co_return;
  const Signal closed;
  Util::OpenHelpWindow(roomHelp, Unowned{[closed] { closed.Give(); }}, true, CommonSE::tap, CommonSE::cancel, true);
  // Waits for the window's callback to give the signal. The help is saved as seen only afterwards,
  // so it is forced again if the player never closes it.
  co_await closed;
  CaulisEvent::CaulisHelpUtil::SaveHelpId(int(roomHelp));
}

Task<> Presenter::PlayReleasedRooms() {
  constexpr double ScrollToReleaseRoomTime = 0.3;
  for (size_t i = 0; i < rooms.size(); ++i) {
    if (!rooms[i].IsNeedPlayReleaseEffect) continue;
    co_await Seconds(0.6);
    // Each scroll raises the index by one through the callback set in Initialize, which ends this
    // loop. If the rooms 2 and 5 are new, the ring starts at 1, takes one step to 2 and later
    // three steps to 5.
    while (selectRoomIndex != int(i))
      co_await RoomScroll->PlayScrollAnimation(Scroll::ScrollDirection::Left, ScrollToReleaseRoomTime);
    co_await Seconds(0.8);
    AudioManager::Instance()->PlaySe("caulis_dungeon_unlock_se");
    releaseEffectObject->SetActive(true);
    co_await Seconds(0.2);
    // The flag has to be cleared before the redraw, which would otherwise put the mask and the
    // lock back. The effect has been visible for 0.2 seconds by then.
    rooms[i].IsNeedPlayReleaseEffect = false;
    UpdateRoomImage();
    co_await Seconds(1);
    releaseEffectObject->SetActive(false);
  }
}

// ---- buttons

Task<> Presenter::ScrollTo(int index) {
  const int count = int(rooms.size());
  // Counts the steps both ways round the ring and takes the shorter one. With 7 rooms, going from
  // 1 to 6 is 5 steps forward or 2 backward, so it scrolls Right twice. A tie also goes Right, and
  // the room already selected needs no step.
  const int forward = (index - selectRoomIndex + count) % count, backward = (selectRoomIndex - index + count) % count;
  const auto direction = forward >= backward ? Scroll::ScrollDirection::Right : Scroll::ScrollDirection::Left;
  for (int step = std::min(forward, backward); step > 0; --step)
    co_await RoomScroll->PlayScrollAnimation(direction, 0.1);
}

void Presenter::OnCursorButton(int direction) {
  using enum Scroll::ScrollDirection;
  // The ring moves against the arrow: to select the door on the left, the doors slide to the
  // right.
  RoomScroll->StartTask(RoomScroll->PlayScrollAnimation(direction < 0 ? Right : Left, 0.1));
}

void Presenter::OnDailyDungeonButton() {
  const DungeonId daily = Store().caulisDungeonData->GetDailyInfo().dungeon_id;
  const auto info = std::ranges::find(rooms, daily, [](const auto& one) { return one.room->dungeon_id; });
  if (info != rooms.end()) StartTask(ScrollTo(int(info - rooms.begin())));
}

void Presenter::OnOpenChallengePreparationButton() {
  // The choice is stored before the next screen opens, so that it is already in place there.
  Store().caulisEventOrdealRoomData->selectRoomId = Chosen().room->dungeon_id;
  CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::OrdealRoomInfo);
}

void Presenter::OnPartyButton() {
  // The automatic party prefers the traits of this room.
  Store().caulisEventOrdealRoomData->selectRoomId = Chosen().room->dungeon_id;
  Instantiate<CaulisEventCharacterSelectView>(&object).Open(ContinuousBattlePartyPos::Leader);
}

void Presenter::OnHelpButton() { Util::OpenHelpWindow(roomHelp); }
void Presenter::OnBackButton() { CaulisEventManager::Instance()->GoToTopScreen(screenAnimator.Get()); }
void Presenter::OnTaskRewardInfoButton() {
  CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::RewardListFromOrdeal);
}
void Presenter::OnKeyExchangeButton() { CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::KeyExchange); }

void Presenter::Describe(Description& d) {
  using T = Presenter;
  d.Members<&T::screenAnimator, &T::RoomScroll, &T::doors, &T::doorMasks, &T::doorImages, &T::backdrop,
            &T::totalEventPointText, &T::possessionKeyCountText, &T::exchangeResourceKeyCountText, &T::roomNameText,
            &T::keyCostText, &T::releaseConditionText, &T::remainClearText, &T::dailyButtonText, &T::lockObject,
            &T::releaseEffectObject, &T::touchBlocker, &T::ExchangeKeyButton, &T::DailyDungeonButton, &T::OnHelpButton,
            &T::OnBackButton, &T::OnPartyButton, &T::OnTaskRewardInfoButton, &T::OnKeyExchangeButton,
            &T::OnOpenChallengePreparationButton, &T::OnDailyDungeonButton, &T::OnCursorButton, &T::previousCursor,
            &T::nextCursor, &T::goButton, &T::pointIcon>();
}

}  // namespace Home
