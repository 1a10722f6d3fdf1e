/*
 * Fills the tower screen with its slot views and plays its opening. Initialize sorts the slots
 * from the store, hands one to each view, clears stored choices that no longer fit, and only then
 * starts OpenScreen, which goes on asynchronously with the sprites, the animation and the help.
 * OpenScreen switches bars on, and both ways out, back and home, switch it off before they close
 * the screen.
 */
#include "caulis/explore/explore_top_presenter.h"

#include "caulis/explore/explore_top_slot_view.h"
#include "caulis/explore/slots.h"
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "caulis/shell/hides_home_bars.h"
#include "data/data_manager.h"
#include "engine/widgets/canvas_group.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "shell/home_scene_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;

namespace Home {

using Top = ExploreTopPresenter;

static const KnownComponent<Top> knownTop;

static constexpr int HelpWindowOfTower = 4;

void Top::Initialize() {
  _screenAnimator->Initialize();
  std::vector<Explore::Slot> slots = Store().caulisExploreSlotTable->GetInfoList();
  // Negating the type puts higher types first, and within a type the ids rise. Slots given as
  // type/id 1/3, 2/5, 1/2 come out as 5, 2, 3.
  std::ranges::stable_sort(slots, {}, [](const auto& slot) { return std::pair(-slot.slot_type, slot.slot_id); });
  for (size_t i = 0; i < _slotArray.size(); ++i) {
    // A view without a slot is hidden and never initialized; slots beyond the last view are not
    // shown.
    _slotArray[i]->object.SetActive(i < slots.size());
    if (i < slots.size()) _slotArray[i]->Initialize(slots[i].slot_id, *this);
  }
  CheckCaulisExploreSetting();
  StartTask(OpenScreen());
}

Task<> Top::OpenScreen() {
  // The beast's icon comes from this atlas, so it is loaded before the screen appears.
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("minitalk_icon_sheet", true);
  bars->SetOn(true);
  co_await _screenAnimator->ShowScreenAnimation(true);
  if (!CaulisEvent::CaulisHelpUtil::IsForcedHelp(HelpWindowOfTower)) co_return;
  Util::OpenHelpWindow(HelpWindowId(HelpWindowOfTower), {}, true, CommonSE::tap, CommonSE::cancel, true);
  CaulisEvent::CaulisHelpUtil::SaveHelpId(HelpWindowOfTower);
}

// Deletes the stored choices of slots that are gone or whose number now belongs to another slot.
void Top::CheckCaulisExploreSetting() {
  using namespace Util::PPKeys;
  Explore::SlotNames now;
  for (const Explore::Slot& slot : Store().caulisExploreSlotTable->GetInfoList()) now[slot.slot_id] = slot.slot_name;
  // The names saved by the last visit must be read before SaveDict replaces them below. If slot 3
  // was "A" and is now "B", both settings that end in 3 are deleted; a slot that is new this time
  // has no earlier name and loses nothing.
  const auto before = Util::LoadDict<int, std::string>(CaulisExplorationPreviousIDs);
  for (const int slot : Explore::OutdatedSlots(before, now))
    for (const std::string_view key : {CaulisExplorationTimeIdSetting, CaulisExplorationBoostSetting})
      Util::Delete(fmt::format("{}{}", key, slot));
  Util::SaveDict(CaulisExplorationPreviousIDs, now);
}

void Top::OnBackButton() {
  bars->SetOn(false);
  CaulisEventManager::Instance()->GoToTopScreen(_screenAnimator.Get());
}

void Top::OnHomeButton() {
  bars->SetOn(false);
  CaulisEventManager::Instance()->CloseScreen(_screenAnimator.Get(), {});
  HomeSceneController::Instance()->ChangeScreen("Home");
}

void Top::OnHelpButton() { Util::OpenHelpWindow(HelpWindowId(HelpWindowOfTower)); }

void Top::Describe(Description& d) {
  using T = Top;
  d.Members<&T::_screenAnimator, &T::bars, &T::_rootCanvasGroup, &T::_slotArray, &T::windows, &T::OnBackButton,
            &T::OnHomeButton, &T::OnHelpButton>();
}

}  // namespace Home
