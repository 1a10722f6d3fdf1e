/*
 * Opens the campaign's page and decides what it shows. Open requests the welcome data, loads the
 * pictures and only then shows the page. ShowWindowWithTopType turns the stored data into a state,
 * writes the matching deadline and hands the chosen view its host. Through that host, a view can
 * run the same method again when the data has changed.
 */
#include "events/campaigns/welcome/welcome_campaign_window.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/tasks/irai_table.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/welcome_api.h"
#include "resources/resource_manager.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;

namespace WelcomeCp {

using namespace WelcomeCpUtil;
using enum WelcomeCpTopType;

// Taking part counts for more than the clock: a veteran with a published code stays in
// VeteranAfterCode when invitations have ended. The type also tells which player data may be read,
// so the veteran's must be present for 0 and the beginner's for 1. Other types end in
// NoneAfterInviteTime.
WelcomeCpTopType TopTypeOf(const WelcomeInfo& welcome, bool isInviteOpen) {
  if (welcome.welcome_type == 0) {
    if (!welcome.veteranWelcomeInfo->welcome_code.empty()) return VeteranAfterCode;
    if (isInviteOpen) return VeteranBeforeCode;
  }
  if (welcome.welcome_type == 1) {
    if (welcome.beginnerWelcomeInfo->welcome_status > 0) return BeginnerAfterCode;
    if (isInviteOpen) return BeginnerBeforeCode;
  }
  return NoneAfterInviteTime;
}

// If the tasks finish on the 10th and the campaign ends on the 20th, a beginner reads on the 5th
// that the tasks last until the 10th, and on the 12th that rewards can be received until the 20th.
std::string EndTimeTextOf(const Campaign& cpInfo, bool hasRecord, std::optional<DateTime> tasksFinish, DateTime now) {
  const auto until = [](std::string_view period, DateTime end) {
    return fmt::format("{}:{}まで", period, TimeText::MinuteInWords(end));
  };
  // Tasks may be set to finish after the campaign, so the earlier end is shown.
  if (tasksFinish && *tasksFinish > now) return until("依頼挑戦期間", std::min(*tasksFinish, cpInfo.end_time));
  if (tasksFinish) return until("報酬受取期間", cpInfo.end_time);
  return hasRecord && now <= cpInfo.date1 ? until("招待期間", cpInfo.date1) : until("開催期間", cpInfo.end_time);
}

static DateTime FinishOfLastTask() {
  const auto& tasks = BeginnerInfo().welcome_tasks;
  // DateTime::Min has always passed, so a beginner without tasks gets the text about receiving
  // rewards. Otherwise the last entry is taken without comparing dates, which relies on the order
  // of the list.
  return tasks.empty() ? DateTime::Min : Store().irai_table->GetInfo(tasks.back().unique_id).finish;
}

static Task<> LoadPicture(Ref<Image> image, std::string name) {
  const LoadingScreen untilThere;
  // Without a sprite, the image stays as it is and the page still opens.
  if (const auto sprite = co_await ResourceManager::Instance()->GetSpriteAsync(name)) image->SetSprite(sprite);
}

Task<> WelcomeCampaignWindow::Open() {
  object.SetActive(false);
  cpInfo = OpenCampaign();
  // The period is checked first, so no request is sent when no campaign is running.
  if (!IsWelcomeCpOpen() || !co_await Manager::PostAndWait(WelcomeInfoAPI())) co_return Destroy(object);
  co_await LoadPicture(parentBg, fmt::format(WELCOME_BG_FILE_NAME, cpInfo.id));
  co_await LoadPicture(logoIcon, fmt::format(WELCOME_LOGO_FILE_NAME, cpInfo.id));
  // The page may have been closed during the waits above and mustn't open after that.
  if (IsClosing()) co_return;
  OpenPage();
  ShowWindowWithTopType();
}

void WelcomeCampaignWindow::ShowWindowWithTopType() {
  const WelcomeInfo& welcome = *Store().welcome_info;
  const WelcomeCpTopType type = TopTypeOf(welcome, IsWelcomeCpInviteOpen());
  // BeginnerInfo throws for a veteran, so the tasks are read in this state alone.
  const auto tasksFinish = type == BeginnerAfterCode ? std::optional(FinishOfLastTask()) : std::nullopt;
  endTimeText->SetText(EndTimeTextOf(cpInfo, !welcome.IsEmpty(), tasksFinish, ServerNow()));
  ShowOnly(topWindows, int(type));
  if (type == NoneAfterInviteTime) return;
  topWindows[size_t(type)]->Get<WelcomeView>()->Init({.winParent = object,
                                                      .close = {*this, [this] { Close(); }},
                                                      .refresh = {*this, [this] { ShowWindowWithTopType(); }}});
  // This also runs after a refresh, so the popup comes again if the player still has no code. A
  // judge_condition of -1 suppresses it.
  if ((type == VeteranBeforeCode || type == BeginnerBeforeCode) && welcome.judge_condition != -1)
    Instantiate<WelcomeCpFirstWindow>(&object).Init(cpInfo);
}

void WelcomeCampaignWindow::Describe(Description& d) {
  using T = WelcomeCampaignWindow;
  HomePage::Describe(d);
  d.Members<&T::parentBg, &T::logoIcon, &T::endTimeText, &T::topWindows>();
}

void WelcomeCpFirstWindow::Init(const Campaign& cpInfo) {
  const DataManager& store = Store();
  const bool isVeteran = store.welcome_info->welcome_type == 0;
  rankObj->SetActive(store.welcome_info->judge_condition == 0);
  cpText->object.SetActive(store.welcome_info->judge_condition == 1);
  rankText1->SetText(fmt::format("現在のユーザーRANK {0}", store.main_info->rank));
  const std::string side =
      StringExtension::ToRed(isVeteran ? "＜ベテラン賢者＞" : "＜ビギナー賢者＞") + "として登録されました！";
  // value2 is the lowest rank of a veteran, so the beginner's text names the rank below it: with
  // 50, veterans read "50 or more" and beginners "49 or less".
  rankText2->SetText(isVeteran ? fmt::format("ユーザーRANKが{0}以上のため\n{1}", cpInfo.value2, side)
                               : fmt::format("ユーザーRANKが{0}以下のため\n{1}", cpInfo.value2 - 1, side));
  cpText->SetText("これまでの参加状況にあわせて\n" + side);
  if (!isVeteran)
    rankText3_beginner->SetText(fmt::format(
        "※キャンペーン期間中\nユーザーRANK{0}以上になった場合でも\n引き続き依頼に挑戦できます", cpInfo.value2));
  window->Open();
}

void WelcomeCpFirstWindow::Describe(Description& d) {
  using T = WelcomeCpFirstWindow;
  PassingWindow::Describe(d);
  d.Members<&T::rankObj, &T::cpText, &T::rankText1, &T::rankText2, &T::rankText3_beginner>();
}

}  // namespace WelcomeCp
