/*
 * Runs the present box, whose two views, unreceived and history, are both drawn from the one list
 * in the store. Every change ends in ShowWin, which filters that list afresh and redraws the
 * counter, the buttons and the rows. Taps come back through the two callbacks that Init gives to
 * the list. Receiving one present and receiving all share Receive, and the reply opens the reward
 * windows through ShowsRewards and OpenGetPresent.
 */
#include "home/daily/presents/present_controller.h"

#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/quick_taps.h"
#include "framework/windows/dialog.h"
#include "home/daily/presents/present_rows.h"
#include "net/api_manager.h"
#include "popup/windows/present_get_win.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

namespace Home {

// Filters and sorts its own copy, so the store's list keeps its contents and order.
static std::vector<Present> PresentsThatAre(bool received) {
  std::vector<Present> presents = Store().present_info->GetList();
  std::erase_if(presents, [received](const Present& present) { return present->received != received; });
  // History runs from the newest receipt to the oldest. Presents received at the same moment are
  // ordered by the higher id: (10:00, 5), (10:00, 8) and (9:00, 9) come out as 8, 5, 9. Unreceived
  // presents keep the order of the store.
  if (received)
    std::ranges::sort(presents, std::greater(),
                      [](const Present& one) { return std::pair(one->received_time, one->id); });
  return presents;
}

// Clears the stored mark and saves before the notice appears, so each setting of the mark is told
// once. A missing mark counts as 0 and shows nothing.
static void CheckExpiredPresent() {
  if (Util::LoadInt(Util::PPKeys::PRESENT_EXPIRE, 0) != 1) return;
  Util::SaveInt(Util::PPKeys::PRESENT_EXPIRE, 0);
  Util::Save();
  Dialog::Notice("確認", "受け取り期限を超えたプレゼントが\n削除されました").Show();
}

void PresentController::Init() {
  const auto receive = [this](Present present) { ClickGetPresent(present); };
  const auto explain = [this, receive](Present present) {
    // Captures receive and present by value, because the window's button runs this long after the
    // tap on the row has been handled.
    Instantiate<PresentInfoWin>(&object).OpenWin(present, {*this, [receive, present] { receive(present); }});
  };
  // SinglePresent::Init picks these by position: 0 for the details, 1 for receiving. The list
  // starts empty, and OnChangeButton then fills it.
  list->Init({}, {explain, receive});
  OnChangeButton(int(PresentView::UnreceivedView));
  OpenPage([this] {
    CheckExpiredPresent();
    if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Present)) OpenTutorial();
  });
}

void PresentController::OnClosing() {
  HomePage::OnClosing();
  Store().present_info->UpdateIsNew();
}

// ---- the list

void PresentController::OnChangeButton(int num) {
  // num is a PresentView as an int: 0 for the unreceived presents, 1 for the history. Another
  // number would hide both groups of parts.
  actual_view = PresentView(num);
  for (const Ref<Object>& part : unreceived_show_obj) part->SetActive(actual_view == PresentView::UnreceivedView);
  for (const Ref<Object>& part : received_show_obj) part->SetActive(actual_view == PresentView::ReceivedView);
  ShowWin();
}

void PresentController::ShowWin() {
  const bool isHistory = actual_view == PresentView::ReceivedView;
  std::vector<Present> presents = PresentsThatAre(isHistory);
  info_list_count_text->SetText(fmt::format("{}/1000", presents.size()));
  m_noPresentText->SetActive(presents.empty());
  get_all_button->SetActive(!isHistory && !presents.empty());
  buttonMaskObject->SetActive(AreAllOverLimit(presents));
  // Must stay last: the presents are moved away here, while the lines above still need their count
  // and contents.
  list->RefreshInfoList(std::move(presents));
}

// ---- receiving

void PresentController::ClickGetPresent(const Present& present) {
  // A present that has already been received sends no request.
  if (!present->received) Receive(PresentReceiveApi(present->id, ShowsRewards()));
}

void PresentController::GetAllItem() { Receive(PresentReceiveApi(ShowsRewards())); }

PresentReceiveApi::GetCallback PresentController::ShowsRewards() {
  return {*this, [this](Rewards received, Rewards left) { OpenGetPresent(received, left); }};
}

// Updates the list only after the whole reply has been processed, because received presents may bring new ones.
void PresentController::Receive(PresentReceiveApi request) {
  ApiManager::Instance()->Post(std::move(request), {*this, [this] { list->RefreshInPlace([this] { ShowWin(); }); }});
}

// Shows what was received first and what was left behind second. With two rewards received and one
// left, the second window waits for the callback of the first. If both lists are empty, as for a
// mere message, no window opens.
void PresentController::OpenGetPresent(const Rewards& received, const Rewards& left) {
  if (received.empty()) {
    // Without a reward window, the next present moves up at once and could be tapped by mistake.
    QuickTaps::NoteChange(list->object);
    OpenUnreceivedPresent(left);
  } else {
    // left is copied into the callback, since the reference may be gone by the time the callback
    // runs.
    Instantiate<PresentGetWin>(&object).Init(received, {*this, [this, left] { OpenUnreceivedPresent(left); }});
  }
  HomeSceneController::Instance()->home_screen->RefreshGachaBikkuri();
}

void PresentController::OpenUnreceivedPresent(const Rewards& left) {
  if (!left.empty()) PresentGetWin::CreateForUnreceived(&object).Init(left);
}

// The lists are parallel: entry 0 belongs to the first row, entry 1 to the history button, so a
// new step needs an entry in each. On an iPhone X the first text moves from y 90 to 180 and the
// second from -326 to -409.
void PresentController::OpenTutorial() {
  const float up = Util::IsIphoneX() ? 90 : 0, down = Util::IsIphoneX() ? -83 : 0;
  Store().InitTutorialController({{.text = {"プレゼント受け取り期間（60日）\n60日が過ぎたものは自動的に消滅する",
                                            "過去に受け取った\nプレゼントの確認が可能"},
                                   .text_pos = {{-90, 90 + up}, {-170, -326 + down}},
                                   .point_pos = {{-250, 165 + up}, {-200, -392 + down}},
                                   .point_rotation = {90, 90},
                                   .highlight_images = {list->GetContentsList().front()->object, historyButton},
                                   .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::Present); }}},
                                 object.Parent());
}

void PresentController::Describe(Description& d) {
  using T = PresentController;
  PassingWindow::Describe(d);
  d.Members<&T::list, &T::info_list_count_text, &T::m_noPresentText, &T::get_all_button, &T::buttonMaskObject,
            &T::historyButton, &T::unreceived_show_obj, &T::received_show_obj, &T::OnChangeButton, &T::GetAllItem>();
}

}  // namespace Home
