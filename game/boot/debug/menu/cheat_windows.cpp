/*
 * Turns typed ids and button presses into cheat requests. In the item and card windows, typing an
 * id shows its name, and the add buttons look the name up again before they post, so that an id
 * without a name isn't sent. The account window does without that lookup: it adds rank experience,
 * or erases the account on this device and signs up a new one. That sign-up is a chain of requests
 * in a fixed order, which ends early if the title, sign-up, secret or version request fails.
 */
#include "boot/debug/menu/cheat_windows.h"

#include "boot/debug/menu/title_debug_controller.h"
#include "boot/debug/menu/tutorial_skips.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/background_table.h"
#include "data/items/item_tables.h"
#include "data/master/server_now.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "framework/windows/dialog.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "net/cheat_api.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"
#include "util/storage/user_data.h"

using namespace Manager;

namespace Title {

static const KnownComponent<DebugItemWindow> items;
static const KnownComponent<DebugCardWindow> cards;
static const KnownComponent<DebugUserWindow> user;

// These lookups read the master data, so they have to run inside ActionCheckedMstData, as they do
// in ReflectionToIDName and CheckIDAndPost.
static std::string ItemName(int id) { return Store().item_table->GetInfo(ItemID(id)).name; }
static std::string BackgroundName(int id) {
  return Store().background_table->GetInfo(BackgroundId(id)).background_name;
}
static std::string CardName(int id) { return Store().character_card_table->GetInfo(CardId(id)).name; }

// ---- items and backgrounds

void DebugItemWindow::ClearItemInfo() {
  for (const auto& input : {anyitem_id, anyitem_count, background_id_inputfield}) input->SetText("");
  for (const auto& name : {item_name_text, background_result_text}) name->SetText("");
  add_item_result_text->SetText(emptyResult);
}

void DebugItemWindow::OnChangeAddItemId(std::string text) { ReflectionToIDName(*item_name_text, text, ItemName); }

void DebugItemWindow::OnAddItemButton() {
  const std::optional<int> id = NumberIn(*anyitem_id), count = NumberIn(*anyitem_count);
  Text& result = *add_item_result_text;
  // Both fields are tested together first, because each of the later tests names only one missing
  // field.
  if (!id && !count) return result.SetText("追加失敗：未入力項目があります");
  if (!id) return result.SetText("追加失敗：IDが未入力です");
  if (!count) return result.SetText("追加失敗：アイテム数が未入力です");
  // The name is known only after the lookup, so the request and its text are built in this
  // function, which isn't called for an id without a name.
  CheckIDAndPost(*id, result, ItemName, [id = *id, count = *count](const std::string& name) {
    return Cheat{CheatAddAnyItem(id, count), fmt::format("{}(id:{})を{}個追加", name, id, count)};
  });
}

void DebugItemWindow::ClickCheatItemButton() { Post(*add_item_result_text, {CheatItem(), "全アイテムを2000を追加"}); }

void DebugItemWindow::OnChangeAddBackgroundBg(std::string text) {
  ReflectionToIDName(*background_result_text, text, BackgroundName);
}

void DebugItemWindow::OnAddBackgroundButton() {
  const std::optional<int> id = NumberIn(*background_id_inputfield);
  // A missing id must not get as far as CheatBackground, where having no id stands for all
  // backgrounds, as in ClickCheatBackgroundButton.
  if (!id) return add_item_result_text->SetText("追加失敗：背景IDが未入力です");
  CheckIDAndPost(*id, *add_item_result_text, BackgroundName, [id](const std::string& name) {
    return Cheat{CheatBackground(id), fmt::format("{}(id:{})を追加", name, *id)};
  });
}

void DebugItemWindow::ClickCheatBackgroundButton() {
  Post(*add_item_result_text, {CheatBackground(std::nullopt), "全背景を追加"});
}

void DebugItemWindow::Describe(Description& d) {
  using T = DebugItemWindow;
  // The base class adds Close, which the window inherits.
  DebugWindow::Describe(d);
  d.Members<&T::anyitem_id, &T::anyitem_count, &T::background_id_inputfield, &T::item_name_text,
            &T::background_result_text, &T::add_item_result_text>();
  d.Members<&T::ClearItemInfo, &T::OnChangeAddItemId, &T::OnAddItemButton, &T::ClickCheatItemButton,
            &T::OnChangeAddBackgroundBg, &T::OnAddBackgroundButton, &T::ClickCheatBackgroundButton>();
}

// ---- cards

void DebugCardWindow::ClearCardCharaInfo() {
  card_cheat->SetText("");
  card_name_text->SetText("");
  add_card_result_text->SetText(emptyResult);
}

void DebugCardWindow::EditCardCheat(std::string text) { ReflectionToIDName(*card_name_text, text, CardName); }

void DebugCardWindow::OnCardCheatButton() {
  // Text that isn't a number becomes id 0. No message of its own is needed, since the failure text
  // of CheckIDAndPost speaks of a missing id as well as an unknown one.
  const int id = NumberIn(*card_cheat).value_or(0);
  CheckIDAndPost(id, *add_card_result_text, CardName, [id](const std::string& name) {
    return Cheat{CheatCard(id), fmt::format("キャラ:{}(id:{})のカードを追加", name, id)};
  });
}

void DebugCardWindow::Describe(Description& d) {
  using T = DebugCardWindow;
  DebugWindow::Describe(d);
  d.Members<&T::card_cheat, &T::card_name_text, &T::add_card_result_text, &T::ClearCardCharaInfo, &T::EditCardCheat,
            &T::OnCardCheatButton>();
}

// ---- the account

void DebugUserWindow::ClickUserRankExp() {
  // HasUser comes last because it shows a message: where debugging is off or the field is empty,
  // the click does nothing visible.
  if (!Util::IsDebug() || user_rank_exp_field->GetText().empty() || !HasUser()) return;
  const std::optional<int> exp = NumberIn(*user_rank_exp_field);
  // An amount of 0 is accepted; a negative one, or text that isn't a number, fails without a
  // request.
  if (!exp || *exp < 0) return user_result_text->SetText("失敗");
  const Callback<> success{*this, [this] { user_result_text->SetText("成功"); }};
  const Callback<> failure{*this, [this] { user_result_text->SetText("失敗"); }};
  // Captures copies, because this may run after the method has returned, when the master data has
  // to be loaded first.
  ActionCheckedMstData({*this, [=] { ApiManager::Instance()->Post(CheatAddRankExp(*exp), success, failure, true); }});
}

void DebugUserWindow::OnClick_UserControlleGuard(Ref<Object> guard) { guard->SetActive(false); }

void DebugUserWindow::DeleteUser() {
  Util::DeleteUser();
  // RefreshLabels reads the user id again, so it has to come after the deletion. The window has to
  // be placed below the object that holds the TitleDebugController.
  object.GetInParents<TitleDebugController>()->RefreshLabels();
}

void DebugUserWindow::ClickUserDeleteButton() {
  if (!Util::IsDebug()) return;
  DeleteUser();
  ApiManager::Instance()->Post(TitleAPI());
}

void DebugUserWindow::ClickUserCreateButton() {
  if (Util::IsDebug()) StartTask(CreateUser());
}

// Reduces the result of a request to a bool, so that CreateUser can leave at the first failure.
static Task<bool> Succeeds(ApiRecord record) {
  co_return co_await ApiManager::Instance()->PostAsync(record) == ApiManager::APIResult::Success;
}

static SignUpApi SignUpOfTester() {
  const DateTime today = ServerNow();
  return {today.Month(), today.Day(), 1, "ハル", "テスト", "テスト", Util::DIDGenerate()};
}

// The old account is gone from the first step on, so leaving early doesn't bring it back.
Task<> DebugUserWindow::CreateUser() {
  DeleteUser();
  // The date check runs only once the title request has succeeded; if it returns true, no account
  // is signed up.
  if (!co_await Succeeds(TitleAPI()) || SceneManager::Instance()->DateChangeCheck()) co_return;
  if (!co_await Succeeds(SignUpOfTester())) co_return;
  // The home screen is reset only after the sign-up has succeeded, so a failed one leaves this
  // data as it was.
  Store().homeScreenDisplayInfo->ResetInfo();
  Store().homeScreenDisplayInfo->ResetStoryScreen();
  if (!co_await Succeeds(S3SecretAPI()) || !co_await Succeeds(CheckAppVersionAPI())) co_return;
  // The skips are awaited one after the other, so the dialog below appears only when both have
  // finished.
  co_await TutorialSkips::SkipKyouseiTutorial(TutorialSkips::Whole);
  co_await TutorialSkips::ClickSkipKobetsuTutorial();
  Dialog("確認", "ユーザー作成が完了しました\n更新のためタイトルに戻ります")
      .Button("タイトルへ", Dialog::pink, ToScene("Title"))
      .ClosesWith(1)
      .Show();
}

void DebugUserWindow::Describe(Description& d) {
  using T = DebugUserWindow;
  DebugWindow::Describe(d);
  d.Members<&T::user_rank_exp_field, &T::user_result_text, &T::ClickUserRankExp, &T::OnClick_UserControlleGuard,
            &T::ClickUserDeleteButton, &T::ClickUserCreateButton>();
}

}  // namespace Title
