#include "framework/controls/back_key_manager.h"

#include "engine/app/app.h"
#include "engine/draw/screen.h"
#include "engine/input/hits.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/standstill.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/dropdown.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/player_waits.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"

static const KnownComponent<BackKeyManager> knownBackKeyManager;
static const KnownComponent<BackKeyShowWindow> knownBackKeyShowWindow;

using enum BackKeyManager::PosType;
static Ref<CanvasGroup> opening;
constexpr BackKeyManager::PosType searchOrder[] = {OverScene, OverSceneAndOutside, Normal, NormalRaycastCenter,
                                                   Outside};

static bool CanPressAt(Vec2 point) {
  Object* const hit = TopmostAt(point);
  if (!hit || !hit->InGroups().interactable) return false;
  if (hit->GetInParents<BackKeyShowWindow>()) return true;
  const Object* const clicked = Pointer::FindHandler(Hook::PointerClick, hit);
  if (!clicked) return Pointer::FindHandler(Hook::PointerDown, hit) || Pointer::FindHandler(Hook::Drag, hit);
  const auto* const button = clicked->Get<Z8Button>();
  return !button || !button->OnClick.IsEmpty();  // without an operation it only keeps taps from what lies behind
}

// Where nothing can be pressed, a screen comes or goes, or a show leads on by itself.
static bool CanPressAny() {
  constexpr int columns = 18, rows = 32;  // no button is small enough to lie between them
  for (int i = 0; i < columns * rows; ++i)
    if (CanPressAt(Screen::Size() * Vec2{(i % columns + 0.5f) / columns, (i / columns + 0.5f) / rows})) return true;
  return false;
}

void BackKeyManager::OnUpdate() {
  if (!Keyboard::BackWentDown()) return;
  Debug::Log("back key");
  if (Dropdown::CloseOpenList()) return;
  if (!ButtonUmpire::isEnabled()) return;
  if (opening && opening->object.IsActive() && !opening->TakesTaps()) return;
  if (FindReachable(nothingHappensButtons)) return;
  Z8Button* const button = FindReachable(buttons);
  const bool isBlocked = button ? !button->object.InGroups().interactable : PlayerWaits::IsAny() || !CanPressAny();
  if (isBlocked) return;
  if (!button) return ShowQuitWindow();
  button->PlayClickSE();
  button->OnClick.Raise();
}

Z8Button* BackKeyManager::FindReachable(const Registrations& among) {
  for (const PosType posType : searchOrder)
    for (const Registration& one : among)
      if (one.posType == posType && CheckRaycast(one.button, posType)) return one.button.Get();
  return nullptr;
}

static bool IsOnTop(const Object& object) { return ButtonUmpire::IsHit(object, Pointer::ScreenPoint(object)); }

bool BackKeyManager::CheckRaycast(const Ref<Z8Button>& button, PosType posType) {
  if (!button || !button->object.IsActive()) return false;
  Object& object = button->object;
  if (posType != Outside && posType != OverSceneAndOutside) return IsOnTop(object);
  const Vec3 place = object.LocalPosition();
  object.SetWorldPosition({0, 0, object.WorldPosition().z});
  const bool isOnTop = IsOnTop(object);
  object.SetLocalPosition(place);
  return isOnTop;
}

// Behind the question nothing comes to its end unseen.
static Task<> AskToQuit() {
  const Standstill standstill;
  const Dialog question = Dialog::Confirm("確認", "ゲームを終了します。\nよろしいですか？", App::Quit);
  co_await question.Ask();
}

void BackKeyManager::ShowQuitWindow() { StartGlobalTask(AskToQuit()); }

void BackKeyManager::WaitFor(CanvasGroup& window) { opening = window; }

// ---- registrations

void BackKeyManager::SetBackButton(Z8Button& button, PosType posType) { buttons.push_back({posType, button}); }

void BackKeyManager::SetNothingHappensButton(Z8Button& button, PosType posType) {
  nothingHappensButtons.push_back({posType, button});
}

void BackKeyManager::Remove(Registrations& from, const Z8Button& button, PosType posType) {
  const auto found = std::ranges::find_if(
      from, [&](const Registration& one) { return one.posType == posType && one.button.Get() == &button; });
  if (found != from.end()) from.erase(found);
}

void BackKeyManager::RemoveBackButton(const Z8Button& button, PosType posType) { Remove(buttons, button, posType); }

void BackKeyManager::RemoveNothingHappensButton(const Z8Button& button, PosType posType) {
  Remove(nothingHappensButtons, button, posType);
}
