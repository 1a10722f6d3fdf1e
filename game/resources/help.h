// Help: windows of pictures to page through, and the addresses of the web pages that explain more.
#pragma once

#include "engine/callback.h"
#include "util/common_se.h"
#include "util/ids.h"

namespace Util {

enum class HelpType : int32_t {
  Tutorial,
  Mission,
  MissionLeague,
  PartyCard = 4,
  PartyMini,
  Ikusei,
  Event = 8,
  Cook,
  EventTop,
  HomeLogin,
  Aprilfool2020,
  MagicalHouse,
  IndoorTraining,
  Aprilfool2021,
  IkuseiSkill,
  IkuseiHappening,
  IkuseiCommu,
  IkuseiCondition,
  IkuseiSee,
  IkuseiPart,
  IkuseiFriend,
  IkuseiPartBonus,
  IkuseiGuide,
  IkuseiGuideSetting,
  IkuseiGuideTips,
  IkuseiKobetsuEnd,
  Phonograph,
  StampRally,
  Aprilfool2022,
  ReprintEvent,
  BattleEventRoomSelect,
  BattleEvent,
  BattleEventCharaSelect,
  AprilFool2023,
  PartyCooking,
  SpecialVoicePlayerView,
  SpecialVoiceShop,
  TrainingAutoRecovery,
};

// The callback runs when the window has closed, or when there is nothing to show.
void OpenHelpWindow(HelpType type, Callback<> end_callback = {}, bool closeButtonActive = true,
                    Manager::CommonSE click_slide_se = Manager::CommonSE::tap,
                    Manager::CommonSE close_button_se = Manager::CommonSE::cancel);
// Opens a window whose pages the master data lists. isOnlyHelpKyousei: shows only the pages of the forced tutorial, and
// can't be closed before the last one.
void OpenHelpWindow(Manager::HelpWindowId help_window_id, Callback<> end_callback = {}, bool closeButtonActive = true,
                    Manager::CommonSE click_slide_se = Manager::CommonSE::tap,
                    Manager::CommonSE close_button_se = Manager::CommonSE::cancel, bool isOnlyHelpKyousei = false);

// The names of the windows' pictures.
std::vector<std::string> HelpPages(HelpType type);
std::vector<std::string> HelpPages(Manager::HelpWindowId id, bool isOnlyHelpKyousei = false);

constexpr std::string_view TRANSACTIONS_WEB_VIEW_URL = "oshirase/specified_commercial_transactions_law";
std::string GetURLFromHTMLName(std::string_view htmlName);  // "help/help"

// Returns the address parameters that tell the contact form about player and device. Id 2 is the form for a lost
// account.
std::string GetInquryURLParam(int id);

}  // namespace Util
