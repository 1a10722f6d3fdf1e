// The scene "WizardRoomMap": a map with the five floors of the magical house. The characters' rooms and the phonograph
// open above it.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"
#include "util/platform/screen.h"

class CanvasGroup;
class PhonographController;
class RoomController;
class Z8Button;
class Z8TabButton;

class WizardMapManager : public Component {
 public:
  void OnStart() override { StartTask(Load()); }
  void OnUpdate() override;  // handles zooming with two fingers
  void OnDrag(PointerEvent& event) override;
  void OnAppPause(bool paused) override;
  static void Describe(Description& d);
  static void Visit(Manager::CharaId host);  // for other scenes: opens the map and this character's room

 private:
  enum class Status { Tutorial, PhonographTutorial, ViewFloor, ViewRoom, InRoom };

  Task<> Load();
  Task<> ShowSky();
  Task<> FollowHour();
  void Initialize();
  void HelpButton();
  void Close();

  // ---- floors
  void RoomSelectTabButton(int num);
  void UpdateTabButton(int num);
  void UpdateRoomSprite(int selectfloor);
  Task<> UpdateFloor(int num);
  void IconViewButton();
  void ShowFloorView();

  // ---- rooms
  void onRoomButton(int num);
  void onLongRoomButton(int num);
  void OpenRoom(int chara);
  bool OpenPhonograph();
  void OnRoomClosed();
  void ShowView(bool isShown);

  // ---- pan and zoom
  void ScalingRect(float change);
  void DragChangedPos(Vec2 delta);
  void ResetScale();

  // ---- tutorials
  bool IsGuided() const { return status == Status::Tutorial || status == Status::PhonographTutorial; }
  void PlayMapTutorial();
  void CloseTutorial();
  void PlayPhonographTutorial();
  void SetLongTap(bool isOn);

  Ref<Image> background, corridor, pickupImage, pickupIcon;
  Ref<CanvasGroup> roomGroup, pickupGroup;
  std::vector<Ref<Object>> view;    // hidden while a room covers it
  std::vector<Ref<Object>> stairs;  // shown instead of a room
  Ref<Object> zoomRect, cursor, tabCurtain, closeButton, roomParent;
  Ref<Text> floorName;
  std::vector<Ref<Z8Button>> roomButtons;
  std::vector<Ref<Image>> roomIcons;
  std::vector<Ref<Z8TabButton>> floorTabs;
  Ref<Z8TabButton> iconTab;
  Ref<RoomController> room;
  Ref<PhonographController> phonograph;

  std::string_view hour;  // the time of day, as the ending of the names of the pictures
  Status status = Status::ViewFloor;
  int Floor = 1, RoomNumber = 0;  // RoomNumber: the highlighted place on the floor
  bool IconViewFlag = true;
  bool isTutorialVisit = false;
  std::optional<Util::MultiTouch> multiTouch;  // for zooming with two fingers
};
