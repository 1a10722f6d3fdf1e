// CaulisEventRoomSelectPresenter: the choice of an ordeal room. The rooms form a ring of doors, and the one in the
// middle is selected. An ordeal room is a dungeon that a party of three runs through.
#pragma once

#include "data/caulis/caulis_rules.h"
#include "story/talk/presenter.h"

class CaulisEventRoomScroll;
class Image;
class Text;
class Z8Button;

namespace Home {

class CaulisEventRoomSelectPresenter : public CaulisEventPresenterBase, public IUpdateScreen {
 public:
  void Initialize() override;
  void UpdateScreen() override;

  void OnHelpButton();
  void OnBackButton();
  void OnPartyButton();
  void OnTaskRewardInfoButton();
  void OnKeyExchangeButton();
  void OnOpenChallengePreparationButton();
  void OnDailyDungeonButton();
  void OnCursorButton(int direction);  // -1 selects the door on the left, 1 the one on the right
  static void Describe(Description& d);

 private:
  struct RoomSelectInfo {
    const Manager::CaulisDungeonData::Info* room;
    Manager::RoomLock lock;
    bool IsNeedPlayReleaseEffect = false;
  };

  void CacheDungeonSelectInfos();
  void SetSelectRoomIndexOnOpenScreen();
  int NeighbourOf(int index, int offset) const;
  const RoomSelectInfo& Chosen() const { return rooms[size_t(selectRoomIndex)]; }

  void UpdateRoomImage();
  void ShowChosenRoom();

  Task<> AfterBind();
  Task<> OpenHelpWindowOnFirstPlay();
  Task<> PlayReleasedRooms();
  Task<> ScrollTo(int index);

  Ref<CaulisEvent::CaulisEventScreenAnimator> screenAnimator;
  Ref<CaulisEventRoomScroll> RoomScroll;
  std::vector<Ref<Object>> doors;  // left, middle, right
  std::vector<Ref<Image>> doorImages, doorMasks;
  Ref<Image> backdrop, pointIcon;
  Ref<Text> totalEventPointText, possessionKeyCountText, exchangeResourceKeyCountText;
  Ref<Text> roomNameText, keyCostText, releaseConditionText, remainClearText, dailyButtonText;
  Ref<Object> lockObject, releaseEffectObject, touchBlocker;
  Ref<Object> ExchangeKeyButton, DailyDungeonButton, previousCursor, nextCursor;
  Ref<Z8Button> goButton;

  std::vector<RoomSelectInfo> rooms;  // ordered by id
  int selectRoomIndex = 0;
};

}  // namespace Home
