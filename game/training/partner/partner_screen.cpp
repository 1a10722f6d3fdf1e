/*
 * Runs what the two forms of the partner screen share: setup, refresh, the event bonus display and
 * the popups for skills and the sage book. PrefabInit must come first, because it stores the Data
 * pointer that the refresh and the popups use. It also subscribes ViewUpdate to the shared data's
 * viewUpdate, so a change made in one area reaches the slots, the party tabs and the view tabs
 * together. The party form at the end adds a button for clearing the party and leaves the work to
 * the Party area.
 */
#include "training/partner/partner_screen.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/master/rows.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/web/common_web_view_button.h"
#include "framework/windows/z8_window.h"
#include "shell/home_scene_controller.h"
#include "training/partner/party_area.h"
#include "training/partner/view_tabs.h"
#include "training/sage_book/tabs.h"

using namespace Manager;
using party::IkuData;

namespace {

const EventInfo& Events() { return *Store().event_info; }

// False without an event or once it has ended. The continuous battle and Caulis types count as
// having bonuses if their own table has an entry for the event; other types need at least one
// bonus row of type card.
bool HasCardBonuses() {
  const EventId id = Events().GetEventId();
  if (id == EventId{} || Events().IsEndEvent(id)) return false;
  const EventType type = Events().GetEventType();
  if (type == EventType::continuousBattle || type == EventType::CaulisEvent || type == EventType::ReplayCaulisEvent)
    return !Store().caulisEventEffective->GetInfos(id).empty();
  const EventEffective effective;
  const EventBonuses& bonuses = type == EventType::multipleReplayEvent ? effective.GetActualReplayEventInfo(id)
                                                                       : effective.GetActualEventInfo(id);
  return FindRow(bonuses, &EventEffectiveInfo::type, EventEffectiveType::card) != nullptr;
}

}  // namespace

void PartnerCard24Screen::PrefabInit(PartnerCard24Data& data) {
  Data = &data;
  Party->Init(data);
  partySelect->Init(data);
  viewTabTypeController->Init();
  webViewButton->Init({fmt::format("eventchara/event_bonus_{}", int(Events().GetReplayEventId()))});
  eventEffective->SetActive(HasCardBonuses() && !data.IsTutorialSpot());  // runs for a goal bring no event points
  // The lambda calls the virtual ViewUpdate, so a derived form's override runs as well.
  data.viewUpdate.Add(*this, [this] { ViewUpdate(); });
  if (const auto& home = HomeSceneController::Instance())
    home->onStockChanged.Add(*this, [this] { Data->ViewUpdate(); });  // an event's pass raises the bonuses
}

void PartnerCard24Screen::Open(Callback<> action) { window->Open(std::move(action)); }
void PartnerCard24Screen::Close(std::function<void()> closeComplete) { window->Close(std::move(closeComplete)); }

void PartnerCard24Screen::ViewUpdate() {
  Party->ViewUpdate();
  partySelect->ViewUpdate();
  viewTabTypeController->ViewUpdate(*Data);
  // PrefabInit decides once whether this display is active, so the total is worked out only when
  // it can be seen.
  if (eventEffective->IsActiveSelf()) totalText->SetText(fmt::format("{}%", IkuData().party.GetTotalTokkouValue()));
}

void PartnerCard24Screen::OpenSkillDetailWindow() {
  Instantiate<PartnerCard24SkillDetailWindow>(Data->popupParent.Get()).Open(Data->Partners);
}

void PartnerCard24Screen::OpenSageBook() {
  // The window is made at the first call and reused, so its callback is registered once.
  if (!sageBook) {
    sageBook = Instantiate<SageBookMissionCharacter::SageBookWindow>(Data->popupParent.Get());
    // The characteristics are grouped by the form in the sage book's memo.
    sageBook->Init({*this, [this] { Data->ViewUpdate(); }});
  }
  sageBook->Open();
}

void PartnerCard24Screen::Describe(Description& d) {
  using T = PartnerCard24Screen;
  d.Members<&T::window, &T::Party, &T::partySelect, &T::viewTabTypeController, &T::eventEffective, &T::totalText,
            &T::webViewButton, &T::OpenSkillDetailWindow, &T::OpenSageBook>();
}

// ---- the editor

void PartnerCard24ScreenParty::ViewUpdate() {
  // The base refresh has to be called explicitly; without it only the clear button would follow
  // changes.
  PartnerCard24Screen::ViewUpdate();
  SetUsable(*clearPartnerButton, !IkuData().party.IsTrainingOpenParty() && IkuData().party.CanClearParty());
}

void PartnerCard24ScreenParty::ClearParty() { Party->OpenClearPartyWindow(); }

void PartnerCard24ScreenParty::Describe(Description& d) {
  using T = PartnerCard24ScreenParty;
  PartnerCard24Screen::Describe(d);
  d.Members<&T::clearPartnerButton, &T::ClearParty, &T::CloseFunction>();
}
