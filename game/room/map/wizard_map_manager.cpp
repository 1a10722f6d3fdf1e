/*
 * Shows one of five floors at a time, with six places on each; the number in FloorData decides
 * what a place shows and what a tap on it opens. Load fetches the data, connects the buttons and
 * then chooses how to begin: a tutorial, an invited character's room, the phonograph or the plain
 * floor. After that, status decides which input counts: panning, zooming and long taps need
 * ViewFloor, and room taps are ignored in InRoom. Floor is the floor whose pictures are set, and
 * changes only in UpdateRoomSprite. Rooms and the phonograph both end in OnRoomClosed, which
 * brings the map back.
 */
#include "room/map/wizard_map_manager.h"

#include "data/player/story_texts.h"
#include "data/player/tutorial_util.h"
#include "data/voices/phonograph.h"
#include "engine/assets.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "room/magicalhouse/house.h"
#include "room/phonograph/phonograph_controller.h"
#include "room/wizard_room/room_controller.h"
#include "shell/destinations.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/storage/of_account.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace House;
using Map = WizardMapManager;
using Util::PPKeys::WuzardMap_CharaViewIcon, Util::PPKeys::WuzardMap_Floor;

namespace {

const KnownComponent<Map> knownMap;

// The occupants of each floor: a character's id, or one of these constants. content/generate/house.py draws the rooms.
constexpr int vacant = -1, sage = -2, noRoom = -3, storeroom = 100;
constexpr int floorCount = 5, slotCount = 6;
// Floors count from 1 and places from 0, so a place is FloorData[Floor - 1][slot]. Numbers below 0
// can't be opened, so the storeroom needs a positive one that no character has.
constexpr int FloorData[floorCount][slotCount] = {{7, 19, noRoom, 4, 21, 18},
                                                  {11, 12, noRoom, 2, sage, 3},
                                                  {20, 13, noRoom, 16, 17, noRoom},
                                                  {10, storeroom, noRoom, 14, 15, vacant},
                                                  {5, 9, vacant, noRoom, 1, 8}};
// These must follow the table: FloorData[3][1] is the storeroom, and FloorData[1][3] is character
// 2, whom the tutorial visits.
constexpr int storeroomFloor = 4, storeroomSlot = 1, tutorialFloor = 2, tutorialSlot = 3;

constexpr float m_miniScale = 1, m_maxScale = 2, slideDistance = 1000;
constexpr double roomUpdateWaitTime = 0.5, slideTime = 0.35;

Asset<Sprite> Loaded(std::string_view name) { return ResourceManager::Instance()->GetSpriteDirect(name); }

// Must not be called with noRoom, which would give the name "house_face_-3"; UpdateRoomSprite
// skips such places.
Asset<Sprite> IconOf(int resident) {
  if (resident == vacant) return Loaded("kuusitu_icon");
  if (resident == sage) return Loaded("myhouse");
  return FindAsset<Sprite>(resident == storeroom ? "house_phonograph" : fmt::format("house_face_{}", resident));
}

std::string RoomName(int resident) {
  if (resident == vacant) return "空室";
  if (resident == sage) return "賢者の部屋";
  if (resident == storeroom) return "不思議な物置部屋";
  // The twins' shared room is opened under kettra's id, so that id gets both names.
  return (CharaId(resident) == kettra ? "ケトラ・ドリン" : NameOf(CharaId(resident))) + "の部屋";
}

Util::OfAccount<CharaId> invitation;  // the character whose room the next map opens

bool NeedsPhonographTutorial() { return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::phonograph); }

}  // namespace

void Map::Visit(CharaId host) {
  // Stored outside the component, because the map that will read it doesn't exist until its scene
  // has loaded.
  invitation = host;
  Home::GoTo::HouseMap();
}

Task<> Map::Load() {
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  co_await ShowSky();
  co_await PostAndWait(WizardRoomInfoAPI());  // if this fails, the room requests the data again
  for (int slot = 0; slot < slotCount; ++slot) {
    // slot is captured by value, as each handler needs its own number after the loop has ended.
    roomButtons[slot]->OnClick.Add(*this, [=, this] { onRoomButton(slot); });
    roomButtons[slot]->OnLongClick.Add(*this, [=, this] { onLongRoomButton(slot); });
  }

  // Kept for the whole visit, so OnRoomClosed still treats it as a tutorial even if HouseInfo()
  // changes meanwhile. Initialize needs it too.
  isTutorialVisit = HouseInfo().GetIsTutorial();
  Initialize();
  // Taken out before the branches, so an invitation is used up even when a tutorial comes first,
  // and can't open a room on a later visit.
  const CharaId host = std::exchange(*invitation, {});
  if (HouseInfo().IsTutorialHalfDone()) {
    OpenRoom(FloorData[tutorialFloor - 1][tutorialSlot]);
    // The curtain is still closed here, so the room gets another second before it becomes visible.
    co_await Seconds(1);
  } else if (isTutorialVisit) {
    PlayMapTutorial();
  } else if (int(host) != 0) {
    // The twins share a room, which opens with the one whom the player saw last.
    OpenRoom(int(host == dorrin ? kettra : host));
  } else if (NeedsPhonographTutorial()) {
    // If the phonograph isn't released yet, the player just sees the floor.
    if (PhonographVoiceInfo::IsRelease()) PlayPhonographTutorial();
  } else if (Store().homeScreenDisplayInfo->GetMagicalHouseStatus() != ScreenStatus::MagicalHouseMap) {
    UpdateTabButton(storeroomFloor);  // another screen has sent the player to the phonograph, which is on this floor
    UpdateRoomSprite(storeroomFloor);
    // Opens it as a tap would, with the same release check. UpdateRoomSprite has to come first,
    // because it sets Floor to 4, and FloorData[3][1] is then the storeroom.
    onRoomButton(storeroomSlot);
    SetScreenName(ScreenStatus::MagicalHouseMap);
  }
  SceneManager::Instance()->FadeCurtainOut();
}

Task<> Map::ShowSky() {
  const std::string_view now = Util::GetBGTimeString();
  const std::string sky = fmt::format("mahousha_map_bg{}", now);
  const ResourceManager::Names pictures{sky, "mahousya_map"};
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(pictures);
  background->SetSprite(Loaded(sky));
  // Set only once the pictures have loaded. UpdateRoomSprite puts it into picture names, so Load
  // awaits this method before Initialize. It is a view, so the text it points to must outlive it.
  hour = now;
}

void Map::OnAppPause(bool paused) {
  if (!paused && hour != Util::GetBGTimeString()) StartTask(FollowHour());
}

Task<> Map::FollowHour() {
  co_await ShowSky();
  UpdateRoomSprite(Floor);
  // Copied from the room's button, so it must follow UpdateRoomSprite, which gives the button its
  // new picture.
  pickupImage->SetSprite(roomButtons[RoomNumber]->TargetImage()->GetSprite());
}

void Map::Initialize() {
  // The tutorial starts on floor 1, as it has the player tap the tab of floor 2. The saved number
  // is used as an index, so it is clamped: 0 becomes 1, and 9 becomes 5.
  const int floor = isTutorialVisit ? 1 : std::clamp(Util::LoadInt(WuzardMap_Floor, 1), 1, floorCount);
  UpdateTabButton(floor);
  UpdateRoomSprite(floor);
  iconTab->SetTab(true);
  SetLongTap(!isTutorialVisit);
  status = isTutorialVisit ? Status::Tutorial : Status::ViewFloor;
  if (isTutorialVisit) return;
  // IconViewFlag starts as true, so a single toggle brings it to the saved "off".
  if (Util::LoadInt(WuzardMap_CharaViewIcon, 1) == 0) IconViewButton();
  MoveAnchoredYTo(*cursor, cursor->AnchoredPosition().y - 8, 1).SetLoops(-1, Loop::BackAndForth);
  multiTouch.emplace();
}

void Map::HelpButton() { Util::OpenHelpWindow(Util::HelpType::MagicalHouse); }

void Map::Close() {
  SetScreenName(ScreenStatus::MagicalHouseTop);
  // Closing a highlighted room only goes back to its floor. The scene is left from ViewFloor or
  // Tutorial, and in the other states nothing closes.
  if (status == Status::ViewRoom) return ShowFloorView();
  if (status != Status::ViewFloor && status != Status::Tutorial) return;
  // A tutorial visit never reads the saved choice, so saving the flag would overwrite it with the
  // default.
  if (!isTutorialVisit) Util::SaveInt(WuzardMap_CharaViewIcon, IconViewFlag);
  Util::Save();
  MiniTutorialController::Dismiss();
  Store().homeScreenDisplayInfo->SetMagicalHouseScreen();
  SceneManager::Instance()->LoadScene("Home");
}

// ---- floors

void Map::RoomSelectTabButton(int num) {
  if (const auto& guide = MiniTutorialController::Instance(); guide && IsGuided()) {
    guide->ReleaseAllHighlight();
    // 0.5 + 0.35 + 0.1 = 0.95 s: UpdateFloor fades for 0.5 s and slides for 0.35 s, so the next
    // step comes once the new floor is in place.
    DelayedCall(*this, roomUpdateWaitTime + slideTime + 0.1, &MiniTutorialController::SkipIfRunning);
  }
  if (num == Floor) return;
  // Only the tab and the title change now. Floor keeps the old number until UpdateFloor has faded
  // the old floor out, and the direction of the slide depends on that.
  UpdateTabButton(num);
  StartTask(UpdateFloor(num));
}

void Map::UpdateTabButton(int num) {
  SelectTab(floorTabs, num - 1);
  floorName->SetText(fmt::format("{}階", num));
  // Only x changes, because an endless animation moves the cursor's y.
  cursor->SetAnchoredPosition({floorTabs[num - 1]->object.AnchoredPosition().x, cursor->AnchoredPosition().y});
  AudioManager::Instance()->PlaySe("floor_change_se");
}

void Map::UpdateRoomSprite(int selectfloor) {
  Floor = selectfloor;
  for (int slot = 0; slot < slotCount; ++slot) {
    const int resident = FloorData[Floor - 1][slot];
    roomButtons[slot]->object.SetActive(resident != noRoom);
    stairs[slot]->SetActive(resident == noRoom);
    // A place without a room shows stairs. Its hidden button keeps its old pictures.
    if (resident == noRoom) continue;
    // The names count places from 1: floor 2, slot 3 is "floor_2_4" and the ending for the hour.
    roomButtons[slot]->TargetImage()->SetSprite(Loaded(fmt::format("floor_{}_{}{}", Floor, slot + 1, hour)));
    roomIcons[slot]->SetSprite(IconOf(resident));
  }
  corridor->SetSprite(Loaded(Floor == 3 ? "rouka_2" : "rouka_1"));
}

// Slides the old floor out, and the new one in from the opposite side.
Task<> Map::UpdateFloor(int num) {
  // From floor 1 to 2, the old floor moves to y = -1000 and the new one comes from 1000. Going
  // down is the reverse.
  const float exit = num > Floor ? -slideDistance : slideDistance;
  const TapBlock untilChanged(tabCurtain);
  CanvasGroup& leaving = status == Status::ViewRoom ? *pickupGroup : *roomGroup;
  // The last fade-in takes 0.5 s, but taps are blocked only for the 0.35 s of the slide, so it may
  // still be running and would work against the fade-out.
  KillTweensOf(leaving);
  MoveYTo(leaving.object, exit, slideTime);
  co_await FadeTo(leaving, 0, roomUpdateWaitTime);
  UpdateRoomSprite(num);
  // After UpdateRoomSprite, because it writes the title from Floor and would otherwise show the
  // old number.
  if (status == Status::ViewRoom) ShowFloorView();
  ResetScale();
  roomGroup->SetAlpha(0);
  roomGroup->object.SetLocalPosition({0, -exit, 0});
  FadeTo(*roomGroup, 1, 0.5);
  co_await MoveYTo(roomGroup->object, 0, slideTime);
}

void Map::IconViewButton() {
  IconViewFlag = !IconViewFlag;
  iconTab->SetTab(IconViewFlag);
  pickupIcon->object.SetActive(IconViewFlag);
  for (const auto& icon : roomIcons) icon->object.SetActive(IconViewFlag);
}

void Map::ShowFloorView() {
  // Callers that need another status must set it after this call, as OpenRoom, OpenPhonograph and
  // PlayPhonographTutorial do.
  status = Status::ViewFloor;
  roomGroup->object.SetActive(true);
  pickupGroup->object.SetActive(false);
  floorName->SetText(fmt::format("{}階", Floor));
}

// ---- rooms

void Map::onRoomButton(int num) {
  if (const auto& guide = MiniTutorialController::Instance(); guide && IsGuided()) {
    guide->ReleaseAllHighlight();
    guide->SkipToNextPass();
  }
  // While a room is highlighted, the tap counts for that room, whatever num is.
  const int resident = FloorData[Floor - 1][status == Status::ViewRoom ? RoomNumber : num];
  if (resident < 0 || status == Status::InRoom) return;
  // If the phonograph is refused or its tutorial starts instead, nothing is saved.
  if (resident == storeroom && !OpenPhonograph()) return;
  if (resident != storeroom) OpenRoom(resident);
  Util::SaveInt(WuzardMap_Floor, Floor);
  Util::SaveInt(WuzardMap_CharaViewIcon, IconViewFlag);
  Util::Save();
  ResetScale();
}

void Map::onLongRoomButton(int num) {
  if (status != Status::ViewFloor) return;
  status = Status::ViewRoom;
  RoomNumber = num;
  ResetScale();
  roomGroup->object.SetActive(false);
  pickupGroup->object.SetActive(true);
  // UpdateFloor may have left this group moved away and transparent, so both its position and
  // alpha are restored.
  pickupGroup->object.SetLocalPosition({});
  pickupGroup->SetAlpha(1);
  pickupImage->SetSprite(roomButtons[num]->TargetImage()->GetSprite());
  pickupIcon->SetSprite(roomIcons[num]->GetSprite());
  floorName->SetText(RoomName(FloorData[Floor - 1][num]));
}

void Map::OpenRoom(int chara) {
  ShowFloorView();
  status = Status::InRoom;
  multiTouch.reset();
  // Created at the first visit and reused; Initialize gives it the new character each time.
  if (!room) room = Instantiate<RoomController>(roomParent.Get());
  room->Initialize(CharaId(chara), {*this, [this] { ShowView(false); }}, {*this, [this] { OnRoomClosed(); }});
}

bool Map::OpenPhonograph() {
  if (!PhonographVoiceInfo::IsRelease()) {
    PhonographVoiceInfo::OpenTimedReleaseErrorWin();
    return false;
  }
  // The first tap starts the tutorial instead. Its last step asks for a tap on the same room, and
  // by then status lets the call through.
  if (NeedsPhonographTutorial() && status != Status::PhonographTutorial) {
    PlayPhonographTutorial();
    return false;
  }
  ShowFloorView();
  // PlayPhonographTutorial has switched long taps off.
  SetLongTap(true);
  status = Status::InRoom;
  multiTouch.reset();
  if (phonograph) {
    phonograph->Open();
  } else {
    phonograph = Instantiate<PhonographController>(roomParent.Get());
    phonograph->Init({*this, [this] { OnRoomClosed(); }});
  }
  return true;
}

void Map::OnRoomClosed() {
  ShowView(true);
  status = isTutorialVisit ? Status::Tutorial : Status::ViewFloor;
  // Two-finger input was released when the room opened. In a tutorial visit it stays off, and the
  // guide points at the close button instead.
  if (!isTutorialVisit) multiTouch.emplace();
  if (isTutorialVisit) CloseTutorial();
}

void Map::ShowView(bool isShown) {
  for (const auto& part : view) part->SetActive(isShown);
}

// ---- pan and zoom

void Map::OnUpdate() {
  constexpr float pixelsPerScale = 800;
  // A pinch of 80 changes the scale by 0.1.
  if (const float pinch = Pointer::Pinch(); pinch != 0 && status == Status::ViewFloor)
    ScalingRect(Util::OnPhone(pinch) / pixelsPerScale);
}

void Map::OnDrag(PointerEvent& event) {
  // With two fingers down the gesture is a pinch, so it mustn't pan as well.
  if (status == Status::ViewFloor && Pointer::Touches().size() <= 1) DragChangedPos(Util::OnPhone(event.delta) / 3);
}

void Map::ScalingRect(float change) {
  zoomRect->SetLocalScale(std::clamp(zoomRect->LocalScale().x + change, m_miniScale, m_maxScale));
  // A smaller scale leaves less room to move, so the position is clamped again even without a
  // drag.
  DragChangedPos({});
}

void Map::DragChangedPos(Vec2 delta) {
  const float scale = zoomRect->LocalScale().x;
  // The map may move by half of what the zoom adds: 600 wide at scale 1.5 gives 150 to each side,
  // and at scale 1 it stays at 0. The movement grows with the scale, so a delta of 10 at scale 2
  // moves it by 20.
  const Vec2 play = zoomRect->Size() * ((scale - 1) / 2), place = zoomRect->AnchoredPosition() + delta * scale;
  zoomRect->SetAnchoredPosition({std::clamp(place.x, -play.x, play.x), std::clamp(place.y, -play.y, play.y)});
}

// The scale is at most 2, so subtracting 2 gives 0 or less, which is clamped to 1. The position
// then returns to 0.
void Map::ResetScale() { ScalingRect(-m_maxScale); }

// ---- tutorials

void Map::SetLongTap(bool isOn) {
  for (const auto& button : roomButtons) button->long_click = isOn;
}

void Map::PlayMapTutorial() {
  const std::string& host = NameOf(CharaId(FloorData[tutorialFloor - 1][tutorialSlot]));
  // The text names floor 2 literally, while the highlights use tutorialFloor and tutorialSlot, so
  // both must be changed together.
  Store().InitTutorialController(
      elderGuide,
      {{.serifu =
            "これは我らが作った魔法舎のマップじゃ。\n魔法使いたちは皆、己の部屋で\nだらだらと過ごしておるようじゃな。",
        .mini_pos = {-240, -375}},
       {.serifu = fmt::format(
            "賢者よ、{}の部屋を訪ねてみるかの。\n2階のタブをタップしてから、\n部屋をタップするのじゃ。", host)},
       {.serifu = "タップ！",
        .arrow_pos = {-83, IfTall(-530, -440)},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {floorTabs[tutorialFloor - 1]->object},
        .restrict_tap_highlight = true},
       {.serifu = "タップ！",
        .mini_pos = {-240, -480},
        .arrow_pos = {-186, 430},
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {roomButtons[tutorialSlot]->object},
        .restrict_tap_highlight = true}},
      &object);
}

void Map::CloseTutorial() {
  // OnRoomClosed has already set the status to Tutorial, in which Close leaves the scene.
  Store().InitTutorialController(
      elderGuide,
      {{.arrow_pos = {-300, IfTall(530, 440)}, .highlight_images = {closeButton}, .restrict_tap_highlight = true}},
      &object);
}

void Map::PlayPhonographTutorial() {
  ShowFloorView();
  // The arrows have fixed positions, so the map must be at its normal scale and place. With status
  // changed below, it can't be zoomed or panned during the tutorial.
  ResetScale();
  status = Status::PhonographTutorial;
  multiTouch.reset();
  SetLongTap(false);
  std::vector<MiniTutorialStep> steps{
      {.serifu = "賢者よ、\n実はそなたに見せたいものがあってのう。", .mini_pos = {-240, IfTall(100, 70)}}};
  // On floor 4 the steps that send the player to its tab are left out.
  if (Floor != storeroomFloor)
    steps.insert(steps.end(),
                 {{.serifu = "それは魔法舎の\nとある部屋に置いてあるのじゃ。\n覚悟ができたら4階に来るが良い。"},
                  {.arrow_pos = {163, IfTall(-530, -440)},
                   .arrow_pos_ref = PosRef::down,
                   .highlight_images = {floorTabs[storeroomFloor - 1]->object},
                   .restrict_tap_highlight = true},
                  {.serifu = "待っておったぞ、賢者よ。"}});
  // The ids are written out and must follow FloorData: the fourth row begins with 10 and the
  // storeroom, which the text calls neighbours.
  steps.insert(
      steps.end(),
      {{.serifu = fmt::format("{}の部屋のとなりに空き部屋があるじゃろう。\n皆は『不思議な物置部屋』と呼んでおる。",
                              NameOf(CharaId(10)))},
       {.serifu =
            fmt::format("皆で暮らすようになってから、\n{}が私物を置いていくようになってのう。", NameOf(CharaId(15)))},
       {.serifu = "実はあそこに面白いものが……。\nもとい、賢者が好みそうな\n魔法道具があるのを発見したのじゃ。"},
       {.serifu = "そら、さっそく中に入るとしよう。"},
       {.serifu = "タップ！",
        .arrow_pos = {186, 175},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {roomButtons[storeroomSlot]->object},
        .return_all_images = true,
        .restrict_tap_highlight = true}});
  Store().InitTutorialController(elderGuide, steps, &object);
}

void Map::Describe(Description& d) {
  using T = Map;
  d.Members<&T::background, &T::corridor, &T::pickupImage, &T::pickupIcon, &T::roomGroup, &T::pickupGroup, &T::zoomRect,
            &T::view, &T::stairs, &T::cursor, &T::tabCurtain, &T::closeButton, &T::roomParent, &T::floorName,
            &T::roomButtons, &T::roomIcons, &T::floorTabs, &T::iconTab, &T::HelpButton, &T::Close,
            &T::RoomSelectTabButton, &T::IconViewButton, &T::onRoomButton>();
}
