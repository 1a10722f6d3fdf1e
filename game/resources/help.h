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

// The callback runs when the window has closed, or when there is nothing to show. closeButtonActive: false lets the
// player close it only from the last page.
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
// Returns the address of a web page. htmlName: its folder and name without ending, as in "help/help".
std::string GetURLFromHTMLName(std::string_view htmlName);

// Returns the address parameters that tell the contact form about player and device. id: 2 for the
// form about a lost account, which asks for more of the player's data; any other number for the other forms.
std::string GetInquryURLParam(int id);

}  // namespace Util
