/*
 * Keeps what Home needs to reopen a tab where the player left it. The setters note a tab and its
 * details before a change of screen. Some getters, such as GetGachaScreenInfo, hand their value
 * over once and reset the stored state with it, so a second call returns the reset value. The last
 * training spot is different: it is kept in the device's settings and survives these resets.
 */
#include "data/home/home_screen_display_info.h"

#include "data/data_manager.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "util/storage/settings.h"

namespace Manager {

// Leaves the story id, scroll position and mission details alone; ResetStoryScreen and
// ResetMissionScreen clear those.
void HomeScreenDisplayInfo::ResetTabs() {
  ResetScreenName();
  menuScreenStatus = {};
  // Differs from a new object, whose gacha_id is value-initialized rather than noGacha.
  gacha_id = noGacha;
  party_select_row_id = -1;
  iku_next_kuni = {};
  story_screen_name = {};
  mission_screen_name = {};
}

// Adds the members that GetMenuStatus has to leave in place.
void HomeScreenDisplayInfo::ResetInfo() {
  ResetTabs();
  party_show_status = {};
  iku_next_resin = {};
  specialVoiceId = {};
  magical_house_screen_name = {};
  indoor_training_screen_name = {};
}

// ---- stories

void HomeScreenDisplayInfo::SetStoryScreenName(StoryScreenName screen, int story_id, bool move_event_top) {
  story_screen_name = screen;
  actual_story_id = story_id;
  next_event_top_move = move_event_top;
}

// Doesn't touch next_event_top_move, which has its own reset.
void HomeScreenDisplayInfo::ResetStoryScreen() {
  story_screen_name = {};
  actual_story_id = 0;
  scroll_value = 1;
}

// ---- parties

void HomeScreenDisplayInfo::SetPartyScreen(PartyShowStatus status, int row_id) {
  screen_name = "Party";
  party_show_status = status;
  party_select_row_id = row_id;
}

// ---- training

void HomeScreenDisplayInfo::SetScreenIkuseiScreen(KuniType next_country, ResinId next_resinId) {
  screen_name = "Ikusei";
  iku_next_kuni = next_country;
  iku_next_resin = next_resinId;
}

// Copies both values before ResetInfo clears them. The tab returns to "Home" as well, so the
// caller must keep the result.
std::pair<KuniType, ResinId> HomeScreenDisplayInfo::GetNextIkuseiResinOrCountry() {
  const std::pair next(iku_next_kuni, iku_next_resin);
  ResetInfo();
  return next;
}

void HomeScreenDisplayInfo::SetPlayedLastResin(ResinId resinId) {
  Util::SaveInt(Util::PPKeys::LAST_IKUSEI_RESIN, int(resinId));
  Util::Save();
}

// Tries the spot of the run in progress first, then the stored one. If the current spot has
// closed, the stored id still gets its chance.
ResinId HomeScreenDisplayInfo::GetPlayedLastResin() {
  const ResinTable& spots = *Store().resin_table;
  // Open means that the release has started and not yet ended.
  const auto isOpen = [&](ResinId id) { return spots.IsStartReleaseResin(id) && !spots.IsEndReleaseResin(id); };
  const UserTrainingData& training = *Store().user_training_data;
  if (training.IsIkusei() && isOpen(training.resin_id)) return training.resin_id;
  const auto last = ResinId(Util::LoadInt(Util::PPKeys::LAST_IKUSEI_RESIN, 0));
  // Only event spots are checked for being open; other stored ids are returned as they are,
  // including the default 0 if it is no event.
  return spots.IsEvent(last) && !isOpen(last) ? ResinId::none : last;
}

// ---- the training ground

void HomeScreenDisplayInfo::SetMissionScreenName(MissionScreenName screen, int tab, int mission_stage_id) {
  mission_screen_name = screen;
  mission_actual_tab = tab;
  if (mission_stage_id != 0) save_mission_id = mission_stage_id;
}

void HomeScreenDisplayInfo::ResetMissionScreen() {
  mission_screen_name = {};
  // The tab and the MP go back to 1, although a new object starts them at 0.
  mission_actual_tab = save_use_mp = 1;
  save_mission_id = save_forging_country = save_limited_campaign_id = 0;
}

// ---- draws

void HomeScreenDisplayInfo::SetScreenGacha(GachaId id) {
  screen_name = "Gacha";
  gacha_id = id;
}

// The copy is needed because ResetInfo overwrites gacha_id with noGacha.
GachaId HomeScreenDisplayInfo::GetGachaScreenInfo() {
  const GachaId id = gacha_id;
  ResetInfo();
  return id;
}

// ---- the menu and shops

void HomeScreenDisplayInfo::SetMenuScreen(Home::MenuScreenStatus status) {
  screen_name = "Menu";
  menuScreenStatus = status;
}

Home::MenuScreenStatus HomeScreenDisplayInfo::GetMenuStatus() {
  const Home::MenuScreenStatus status = menuScreenStatus;
  ResetTabs();
  return status;
}

void HomeScreenDisplayInfo::SetItemShop(int current_id, bool warning, bool ignore_warning) {
  actual_shop_current_id = current_id;
  warning_flag = warning;
  ignore_warning_flag = ignore_warning;
}

}  // namespace Manager
