/*
 * Opens the service's page for linking or for handing over, and acts on what it answers. The base
 * class checks that a browser tab is available, puts the address together and passes the result to
 * the WebViewCallbackResult of the derived class. Linking only leads to another window, after the
 * state of the link has been fetched if the store doesn't have it yet. Handing over replaces the
 * ids, deletes the user data and restores the tutorials, strictly in this order, before
 * OnSuccessProcess runs.
 */
#include "daily/account_link/dedo_id_web_views.h"

#include "core/http.h"
#include "data/account/dedo_id.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/player/tutorial_util.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "popup/popup_manager.h"
#include "util/platform/device.h"
#include "util/platform/screen.h"
#include "util/storage/identity.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/storage/user_data.h"

using namespace Manager;
using namespace Dedo::DedoID::Link;

namespace dedo {

static const KnownComponent<DedoIdHandOverWebView> knownDedoIdHandOverWebView;

static std::string HandoverQuery() {
  // AddressOf appends this text unchanged, so each value is escaped here.
  return fmt::format("os_version={0}&opengl_version={1}&device={2}", Http::Escape(Device().System()),
                     Http::Escape(Util::GetOpenGLVersion()), Http::Escape(Device().Model()));
}

// The service ignores the date that developers have set: it uses today's date in Japan.
static DateTime ServiceNow() {
  // Nine hours are Japan's distance from UTC all year: 20:00 UTC gives 05:00 of the next day, and
  // so the next date.
  return ApiManager::Instance()->DeveloperTime() ? DateTime::UtcNow() + TimeSpan::FromHours(9) : ServerNow();
}

// Browsers don't send the part after the #, so no server logs it with the address.
static std::string ProofOfDevice() { return "#" + LinkProof(Util::Did(), Util::Uid(), ServiceNow()); }

void DedoIdWebViewBase::Open(Callback<> notSuppportCallback) {
  constexpr std::string_view notSupportMessage =
      "<size=19>お使いのブラウザではご利用いただけません。\nブラウザアプリをインストールして再度開いてください。\n"
      "サポートされているブラウザー：Safari/GooglChrome/Firefox</size>";
  if (!Device().IsSafeBrowsingSupported())
    return Dialog::Notice("確認", notSupportMessage, std::move(notSuppportCallback)).Sound(CommonSE::cancel).Show();
  const bool isLink = pageType == PageType::Link;
  const std::string address = DedoIdWebView::AddressOf(Util::GetCurrentServerData().dedoIdLink.domainEnvironment,
                                                       pageType, Util::Uid(), isLink ? "" : HandoverQuery());
  // Linking sends the proof and handing over sends the device's data, never both. The proof goes
  // behind the finished address because a # ends the query: parameters after it wouldn't reach the
  // server.
  DedoIdWebView::Show(address + (isLink ? ProofOfDevice() : ""),
                      {*this, [this](LinkResult result) { WebViewCallbackResult(result); }});
}

void DedoIdWebViewBase::Describe(Description& d) {
  d.Members<&DedoIdWebViewBase::successWin, &DedoIdWebViewBase::errorWin>();
}

// ---- linking

namespace {

// Only needs the state of the link from the reply, so it sends the present box's request, whose reply has no one-time
// news.
struct HomeApiSendOnly : PresentApi {
  // Stores nothing but the link's state, and keeps the former state if the reply doesn't mention
  // the flag.
  void SetResponse(const Json& api_data) override {
    if (api_data["user"].Has("dedo_id_link_flag")) Store().dedoIdInfo = DedoIdInfo(api_data["user"]);
  }
};

}  // namespace

void DedoIdLinkWebView::WebViewCallbackResult(const LinkResult& result) {
  if (result.Type == LinkResultType::LinkFailed) return errorWin->Open();
  if (result.Type == LinkResultType::Other) return BackupWindowOpen();
  if (result.Type == LinkResultType::Canceled) return OnCloseWindow();
  // The results of a hand-over don't concern this page and change nothing.
  if (result.Type != LinkResultType::LinkSuccess) return;
  // The page can report success while the store still holds the state from before. In that case
  // the state is fetched first, and the success window opens only when the request has been
  // answered.
  if (Store().dedoIdInfo->IsDedoIdLinked()) return successWin->Open();
  const auto showSuccess = [this] {
    PopupManager::Instance()->PushPopup();
    successWin->Open();
  };
  ApiManager::Instance()->Post(HomeApiSendOnly(), {*this, showSuccess});
}

void DedoIdLinkWebView::LinkedWindowOpen() { linkedWin->Open(); }

void DedoIdLinkWebView::BackupWindowOpen() {
  // The ordinary transfer is opened first, because OnCloseWindow closes this window and schedules
  // the end of this object.
  NormalBackupWindowOpen();
  OnCloseWindow();
}

void DedoIdLinkWebView::OnCloseWindow() {
  thisWindow->Close();
  // The delay of half a second gives the window time to close before its object is gone.
  Destroy(object, 0.5);
}

void DedoIdLinkWebView::Describe(Description& d) {
  using T = DedoIdLinkWebView;
  // Without this call, successWin and errorWin would be missing from the description.
  DedoIdWebViewBase::Describe(d);
  d.Members<&T::thisWindow, &T::linkedWin, &T::BackupWindowOpen, &T::OnCloseWindow, &T::DedoIDLinkOpen>();
}

// ---- handing over

static void RestoreTutorials(const LinkResult& result) {
  using namespace TutorialUtil;
  using namespace Util::PPKeys;
  // The tutorial functions below take JSON, so the four numbers are packed again under the names
  // they had in the deep link.
  const Json statuses = Json::Object({{"force_tutorial_status", result.force_tutorial_status},
                                      {"ikusei_tutorial_status", result.ikusei_tutorial_status},
                                      {"mission_tutorial_status", result.mission_tutorial_status},
                                      {"mahosha_tutorial_status", result.mahosha_tutorial_status}});
  SetForceTutorialValue(tutorial_end_value);
  CheckLocalForceStatus(statuses);
  SaveTransferExecApiData(statuses);
  std::vector<KobetsuType> done;
  // The set drops duplicates and sorts the ids: 7, 3, 7 becomes 3, 7.
  for (const int id : std::set(result.individual_tutorials.begin(), result.individual_tutorials.end()))
    done.push_back(KobetsuType(id));
  if (!done.empty()) SaveKobetuFlagTransfer(done);
  ProcessIkuseiOsaraiWindow();

  // Features that were unlocked on the former device aren't announced again.
  if (!NeedKobetsuTutorial(KobetsuType::Ikusei)) Util::SaveInt(CARD_GROW_TEST_FLAG, 1);
  if (CanMahousha()) Util::SaveInt(MAHOUSHA_TEST_FLAG, 1);
  if (result.mahosha_tutorial_status == 30) Util::SaveInt(ShowPhonographReleasePopup, 1);
  Util::Save();
}

void DedoIdHandOverWebView::WebViewCallbackResult(const LinkResult& result) {
  if (result.Type == LinkResultType::HandoverFailed) return errorWin->Open();
  if (result.Type == LinkResultType::AccountNotLinked) return noLinkErrorWin->Open();
  // A cancelled hand-over, like any other remaining result, ends here, before the ids are touched,
  // so the device keeps its account.
  if (result.Type != LinkResultType::HandoverSuccess) return;
  Util::SetUid(result.UserId);
  Util::SetDid(result.DeviceId);
  Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  Util::Save();  // saved at once, so that both ids match even if the game ends here
  // Deletes the data of the account that was on this device. This has to come before
  // RestoreTutorials, so that the progress written there isn't exposed to the deletion.
  Util::DeleteUserData();
  RestoreTutorials(result);
  // The success window isn't opened here but handed to OnSuccessProcess; if none is set, no window
  // appears, although the account has been taken over.
  if (OnSuccessProcess) OnSuccessProcess(*successWin);
}

void DedoIdHandOverWebView::CloseErrors() {
  // Serves both error windows, so it closes only those that are open.
  for (const Ref<Z8Window>& window : {errorWin, noLinkErrorWin})
    if (window->object.IsActiveSelf()) window->Close();
}

void DedoIdHandOverWebView::Describe(Description& d) {
  DedoIdWebViewBase::Describe(d);
  d.Members<&DedoIdHandOverWebView::noLinkErrorWin, &DedoIdHandOverWebView::CloseErrors>();
}

}  // namespace dedo
