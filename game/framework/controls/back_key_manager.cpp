/*
 * Checks for the back key in each update and turns a press into at most one action: closing a
 * dropdown, clicking a button or asking whether to quit. OnUpdate runs through its conditions by
 * priority and stops at the first that settles the matter. The buttons come from two static lists
 * of registrations, which FindReachable searches with the same rules. Whether a button counts as
 * visible is decided by a hit test at its point on the screen, so whatever covers it also keeps
 * the key from it.
 */
#include "framework/controls/back_key_manager.h"

#include "engine/app/app.h"
#include "engine/draw/screen.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/standstill.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/dropdown.h"
#include "engine/world.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/player_waits.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"

static const KnownComponent<BackKeyManager> knownBackKeyManager;

using enum BackKeyManager::PosType;
// The window last passed to WaitFor; a new call replaces it. It holds the key back only while its
// object is active and takes no taps, so it need not be cleared afterwards.
static Ref<CanvasGroup> opening;
// FindReachable tries only the types listed here, so a new PosType must be added or its buttons
// are never found.
constexpr BackKeyManager::PosType searchOrder[] = {OverScene, OverSceneAndOutside, Normal, NormalRaycastCenter,
                                                   Outside};

static bool IsOnTop(const Object& object) { return ButtonUmpire::IsHit(object, Pointer::ScreenPoint(object)); }

// Returns whether the player can press this control, or drag or stroke it.
static bool CanPress(const Component* control) {
  const Object& object = control->object;
  const auto* const button = object.Get<Z8Button>();
  // A control that doesn't react to a finger coming down doesn't count, nor does a Z8Button whose
  // click has no listener.
  if (!control->Type().Has(Hook::PointerDown) || (button && button->OnClick.IsEmpty())) return false;
  const bool isOnScreen = Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(Pointer::ScreenPoint(object));
  return isOnScreen && object.InGroups().interactable && IsOnTop(object);
}

// If the player can't press anything, a scene is changing, or a show runs that goes on by itself.
static bool CanPressAny() {
  World& world = World::Current();
  return std::ranges::any_of(std::array{&world.Scene(), &world.Kept(), &world.Overlay()}, [](const Object* root) {
    return std::ranges::any_of(root->GetAllInChildren<Component>(false), CanPress);
  });
}

void BackKeyManager::OnUpdate() {
  if (!Keyboard::BackWentDown()) return;
  Debug::Log("back key");
  if (Dropdown::CloseOpenList()) return;
  if (!ButtonUmpire::isEnabled()) return;
  if (opening && opening->object.IsActive() && !opening->TakesTaps()) return;
  // This comes before the search for back buttons, so a reachable button of this list swallows the
  // key even if a back button could be reached too.
  if (FindReachable(nothingHappensButtons)) return;
  Z8Button* const button = FindReachable(buttons);
  // A button that was found but is disabled by its groups blocks the key; it doesn't fall through
  // to the quit window. Without a button, the window is withheld while a PlayerWaits exists or
  // nothing can be pressed.
  const bool isBlocked = button ? !button->object.InGroups().interactable : PlayerWaits::IsAny() || !CanPressAny();
  if (isBlocked) return;
  if (!button) return ShowQuitWindow();
  button->PlayClickSE();
  // The search through the lists is over by now, so the click may register or remove buttons
  // without disturbing a loop.
  button->OnClick.Raise();
}

// Within one type, the earliest registration that passes the check wins.
Z8Button* BackKeyManager::FindReachable(const Registrations& among) {
  for (const PosType posType : searchOrder)
    for (const Registration& one : among)
      if (one.posType == posType && CheckRaycast(one.button, posType)) return one.button.Get();
  return nullptr;
}

bool BackKeyManager::CheckRaycast(const Ref<Z8Button>& button, PosType posType) {
  if (!button || !button->object.IsActive()) return false;
  Object& object = button->object;
  if (posType != Outside && posType != OverSceneAndOutside) return IsOnTop(object);
  // A button off the screen can't be hit where it lies. It is moved to the world's origin for the
  // test, keeping its depth, and put back before the function returns.
  const Vec3 place = object.LocalPosition();
  object.SetWorldPosition({0, 0, object.WorldPosition().z});
  const bool isOnTop = IsOnTop(object);
  object.SetLocalPosition(place);
  return isOnTop;
}

// While the dialog is open the game stands still, so that nothing ends behind it unseen.
static Task<> AskToQuit() {
  const Standstill standstill;
  const Dialog question = Dialog::Confirm("確認", "ゲームを終了します。\nよろしいですか？", App::Quit);
  // Both locals live until the question is answered, so the standstill lasts as long as the wait.
  co_await question.Ask();
}

void BackKeyManager::ShowQuitWindow() { StartGlobalTask(AskToQuit()); }

void BackKeyManager::WaitFor(CanvasGroup& window) { opening = window; }

// ---- registrations

void BackKeyManager::SetBackButton(Z8Button& button, PosType posType) { buttons.push_back({posType, button}); }

void BackKeyManager::SetNothingHappensButton(Z8Button& button, PosType posType) {
  nothingHappensButtons.push_back({posType, button});
}

// Erases the first entry with this type and button, so a button that was registered twice must be
// removed twice. Without a match nothing happens.
void BackKeyManager::Remove(Registrations& from, const Z8Button& button, PosType posType) {
  const auto found = std::ranges::find_if(
      from, [&](const Registration& one) { return one.posType == posType && one.button.Get() == &button; });
  if (found != from.end()) from.erase(found);
}

void BackKeyManager::RemoveBackButton(const Z8Button& button, PosType posType) { Remove(buttons, button, posType); }

void BackKeyManager::RemoveNothingHappensButton(const Z8Button& button, PosType posType) {
  Remove(nothingHappensButtons, button, posType);
}
