// The status codes with which the game server refuses a request, and their dialogs.

#include "core/contains.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/social/friend_info.h"
#include "framework/windows/dialog.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/local_notification_manager.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/json_extension.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"
#include "util/storage/user_data.h"
#include "util/time_texts.h"

namespace Manager {

namespace {

using enum Status;

// ---- what buttons do

void Stay() {}
void Home() { SceneManager::Instance()->LoadScene("Home"); }
void Title() { SceneManager::Instance()->LoadScene("Title"); }

void HomeWithoutBattles() {
  // Cleared before leaving, so that the home screen doesn't find the battle selection still marked
  // as open.
  Store().homeScreenDisplayInfo->continuous_battle_select_open = false;
  ErrorManager::GoHomeAnew();
}

void ChooseFriendAgain() {
  Store().FriendInfo->UpdateFriendApi({}, true);
  Store().training_friend_info->ResetList();  // an empty list is fetched again
}
// Takes away the loading window but loads no scene, so the player stays in the shop where the
// purchase was refused.
void StopWaiting() { SceneManager::Instance()->loading_win->SetActive(false); }

// Opens the app store. A player who comes back without the update finds the title, because the refused request may have
// left a screen that only waits.
void OpenStore() {
  Device().OpenUrl(Util::StoreURL());
  Title();
}

void StartOver() {
  // The data must be gone before the title loads, since the title would otherwise start with the
  // user whom the server didn't recognise.
  Util::DeleteLocalUserData();
  Title();
}

// ---- what depends on the moment

const std::string& Scene() { return SceneManager::Instance()->actualScene; }

// Without the reply, nobody can go on behind a curtain, nor where all waits for the result of a story, run or battle.
// Only these scenes always leave something to tap.
void StayIfPossible() {
  constexpr std::string_view scenes[] = {"Title", "Home", "WizardRoomMap"};
  // An uncovered map leaves the player there, a covered Title loads the title again, and a story
  // or battle scene leads home.
  if (SceneManager::Instance()->IsCovered() || !Contains(scenes, Scene())) Scene() == "Title" ? Title() : Home();
}

// Asks once more before the user is deleted. Both buttons end at the title, but only OK deletes
// first.
void OfferNewGame() {
  const auto startAnew = [] {
    Util::DeleteUser();
    Title();
  };
  Dialog("確認", "この端末で新しいゲームデータを\n作成することができます。\n新しいゲームデータを作成しますか？")
      .Button("キャンセル", Dialog::blue, Title)
      .Button("OK", Dialog::pink, startAnew)
      .Show();
}

// On the title screen the button "close" would lead back to the same place, so the dialog offers
// two ways instead: the title, or a new game by way of OfferNewGame. The first button keeps the
// action of its row.
void AdaptToTitle(ErrorWinInfo& info) {
  if (Scene() != "Title") return;
  info.wintext =
      "このゲームデータは新しい端末に\n引き継ぎが完了しています。\nお心当たりがない場合は、\n"
      "「お問い合わせ」よりご連絡ください。";
  info.buttons[0].label = "タイトルへ";
  info.buttons[1].label = "OK";
  info.buttons[1].action = OfferNewGame;
  // Undoes the row's backKey, so that the back key doesn't choose between two buttons for the
  // player.
  info.closeFuncNo = 0;
}

void AdaptToDuoBattle(ErrorWinInfo& info) {
  // Replaces all that ShowDialog has filled in, button and title included. In other scenes the row
  // stands, with the general text.
  if (Scene() == "DuoBattle") info = Features::DuoBattleFailure();
}

void AdaptToTutorial(ErrorWinInfo& info) {
  // While this tutorial is still due, the player is sent to the title rather than asked to choose
  // a friend again. The back key is turned off along with that, against the row's flag.
  if (!TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei)) return;
  info.wintext = "正常にフレンドの情報を取得することが\nできませんでした。\nタイトルに戻ります。";
  info.buttons[0].action = Title;
  info.closeFuncNo = 0;
}

void AdaptToAprilGame(ErrorWinInfo& info) {
  // The row leaves its text empty, so the general text stands here until this line replaces it.
  info.wintext = AfUtil::GetEndEventWindowMainText();
  info.buttons[0].sound = AfUtil::GetEndEventWindowButtonSE();
  AfUtil::ResetTopOpenFlag();
}

void AddEventEnd(ErrorWinInfo& info) {
  const DataManager& data = Store();
  const DateTime end = data.eventTable->GetEventEnd(data.event_info->GetEventId());
  // The row's text stops inside an open colour tag. The end of the event is added to it, and the
  // tag is closed here, so that row's text must keep its open end.
  info.wintext += TimeText::MinuteInWords(end) + "まで</color>";
}

// Changes nothing in the dialog: it uses the hook to play the sound as the dialog is about to
// open.
void PlayTap(ErrorWinInfo&) { AudioManager::Instance()->PlaySe(CommonSE::tap); }

// ---- dialogs

struct Button {
  // What a row says about its button. A row that gives just the text, like {"閉じる"}, gets a pink
  // button with white letters and the usual sound.
  std::string_view text;
  WinButtonColor colour = WinButtonColor::pink;
  WinButtonTextColor textColour = WinButtonTextColor::white;
  CommonSE sound = CommonSE::none;  // none: the usual sound of the colour
};
constexpr Button ok{"OK"}, toTitle{"タイトルへ"}, close{"閉じる", WinButtonColor::white, WinButtonTextColor::black},
    toHome{"ホームへ", WinButtonColor::orange, WinButtonTextColor::black, CommonSE::cancel};

// Flags to be joined with |. With none of them the dialog closes by its button alone, has a
// curtain and a pink title, and shows the status code. backKey | noTapBeside keeps the back key
// but drops the tap beside the dialog.
enum Look : unsigned {
  backKey = 1,  // the back key and a tap beside the dialog press the button
  noTapBeside = 2,
  noCode = 4,
  blue = 8,
};

// One row of the table: which codes it answers, what the dialog says, and what its button does. A
// row may end after `then`; one that needs `adapt` without any flag has to write 0 for `look`, as
// the row of NoDuoBattle does.
struct Refusal {
  // Up to three codes share a row. Places left out hold the value 0, so FindRefusal expects a code
  // other than 0, which would match the first row with a spare place.
  std::array<Status, 3> codes;
  std::string_view title, text;  // empty: the general text
  Button button;
  // A plain function pointer, which keeps the table constexpr; functions with captures don't fit
  // here.
  void (*then)();
  unsigned look = 0;
  // Runs last in ShowDialog and may change whatever the row has set, for cases that depend on the
  // scene or the moment.
  void (*adapt)(ErrorWinInfo& info) = nullptr;
};

// One row on each line, however long its text is.
constexpr Refusal refusals[] = {
    {{MovedToOtherDevice},
     "確認",
     "このゲームデータは新しい端末に\n引き継ぎが完了しています。\nゲームの続きは新しい端末で\nお楽しみください。",
     close,
     Title,
     backKey,
     AdaptToTitle},
    {{NoDuoBattle}, "エラー", "", toTitle, Title, 0, AdaptToDuoBattle},
    {{SpotIsClosed}, "エラー", "選択されたスポットが見つかりませんでした。\nホームへ戻ります", ok, Home},
    {{LenderIsGone},
     "エラー",
     "正常にフレンドの情報を取得することが\nできませんでした。\nもう一度選択してください。",
     ok,
     ChooseFriendAgain,
     backKey,
     AdaptToTutorial},
    {{RivalIsGone, RivalIsGone10058, RivalIsGone10061},
     "エラー",
     "正常にライバルの情報を\n取得することができませんでした。\nもう一度選択してください。",
     ok,
     Home,
     backKey},
    {{StageIsClosed}, "エラー", "選択されたステージが見つかりませんでした。\nホームへ戻ります", ok, Home},
    {{SaleIsOver}, "購入エラー", "購入可能な期間を過ぎています。\nホームへ戻ります", ok, Home},
    {{DrawIsClosed}, "エラー", "公開期間を過ぎています。\nホームへ戻ります", ok, ErrorManager::GoHomeAnew, 0, PlayTap},
    {{TimeIsOver}, "討伐失敗", "制限時間を超過したため\n厄災討伐に失敗しました", {"閉じる"}, ErrorManager::GoHomeAnew},
    {{EventIsOver}, "確認", "イベントは終了しました\nホームへ戻ります", ok, Home},
    {{TaskIsOver}, "確認", "受け取り期限が過ぎている依頼があります\nホームへ戻ります", ok, Home},
    {{ItemExpired},
     "エラー",
     "使用期限を過ぎたため、\nアイテムを使うことができませんでした。\nホームへ戻ります",
     ok,
     Home},
    {{ItemsExpired}, "確認", "使用期限が過ぎたアイテムがあります。\nホームへ戻ります", ok, Home},
    {{EventIsOver10032, EventIsOver10039, EventIsOver10050},
     "確認",
     "イベントは終了しました。\nホームへ戻ります",
     ok,
     Home},
    {{DataHasChanged, DataHasChanged10063}, "確認", "データが更新されました。\nホームへ戻ります", ok, Home},
    {{ItemWouldExpire},
     "確認",
     "合成完了時間が完成するアイテムの\n使用期限を超過しています\nこの合成を行うには時間短縮をしてください",
     ok,
     Stay,
     backKey | noCode},
    {{AprilGameIsOver}, "確認", "", toTitle, Title, backKey | noCode | blue, AdaptToAprilGame},
    {{BattlesAreOver}, "確認", "イベントは終了しました。\nホームへ戻ります", ok, HomeWithoutBattles},
    {{NewTerms}, "確認", "利用規約が改定されました\nタイトルへ戻ります", toTitle, Title, backKey | noCode},
    {{EndsAfterEvent},
     "確認",
     "塔の探索の完了予定時間が\nイベント開催期間外となるため\n探索を開始することができません\n\n<color=#ff1568>イベント開催期間:",
     close,
     Stay,
     backKey | noCode,
     AddEventEnd},
    {{ShareRewardIsTaken}, "確認", "シェア報酬は既に獲得しています", close, Home, backKey | noCode | blue},
    {{WelcomeCampaignIsOver},
     "キャンペーン期間エラー",
     "招待キャンペーンは終了しました",
     ok,
     Home,
     backKey | noTapBeside | noCode},
    {{CampaignIsOver, CampaignIsOver10056}, "確認", "キャンペーン期間は終了しました", toHome, Home, noCode | blue},
    {{NobodyFound}, "検索失敗", "検索結果がありませんでした", ok, Stay, backKey | noCode},
    {{TooManyFollowers},
     "確認",
     "ユーザーはフォロワーが上限に達しているため\nフォローできませんでした",
     close,
     Stay,
     backKey},
    {{Failed}, "エラー", "処理が正常に行われませんでした\nホームへ戻ります", ok, Home, backKey},
    {{FriendIsGone},
     "エラー",
     "正常にフレンドの情報を\n取得することができませんでした。\nホームへ戻ります",
     ok,
     Home,
     backKey},
    {{CardIsInPresentBox},
     "確認",
     "プレゼントボックスに育成カードが存在するため、\nガチャをプレイすることができません\n\nプレゼントボックスより育成カードを\nお受け取りください",
     ok,
     Features::AllowNextDraw,
     backKey | noCode,
     PlayTap},
    {{WrongCode}, "招待コードエラー", "\n\n入力された内容に誤りがあります\n", ok, Stay, backKey | noTapBeside | noCode},
    {{UnusableCode},
     "招待コードエラー",
     "\n\nこの招待コードは使用できません。\n",
     ok,
     Stay,
     backKey | noTapBeside | noCode},
    {{WrongInput}, "入力エラー", "入力された内容に誤りがあります", ok, StayIfPossible, backKey | noCode},
    {{AllowanceIsUsedUp}, "購入エラー", "今月の購入限度額を超過しています。", close, StopWaiting, backKey},
    {{PurchaseFailed}, "購入エラー", "処理が正常に行われませんでした。", close, StopWaiting, backKey},
    {{NewApp},
     "確認",
     "新しいバージョンのアプリがあります\nストアよりアップデートしてください",
     {"ストアへ"},
     OpenStore,
     noCode},
    {{UnknownPlayer},
     "エラー",
     "正常にユーザーデータを\n取得することができませんでした。\n\nアプリを再起動します。",
     ok,
     StartOver,
     backKey},
    {{PurchaseArrived}, "確認", "購入内容が反映されました\nタイトルへ戻ります", toTitle, Title, backKey | noCode},
    {{CodeArrived}, "確認", "シリアルコードが反映されました\nタイトルへ戻ります", toTitle, Title, backKey | noCode},
};
// clang-format on
constexpr Refusal unknown{{}, "エラー", "", toTitle, Title};

// The first row with the code wins, so a code should stand in one row. A code without a row gets
// `unknown`: the general text, the code's number and the way to the title. The result refers to
// constants and stays valid.
const Refusal& FindRefusal(Status code) {
  const auto has = [&](const Refusal& refusal) { return Contains(refusal.codes, code); };
  const auto found = std::ranges::find_if(refusals, has);
  return found == std::end(refusals) ? unknown : *found;
}

// These return the value, or an empty one if the reply lacks it or is malformed.
Json MemberOf(const Json* reply, std::string_view name) {
  Json member;
  // A null reply is allowed and gives an empty value, so callers needn't check for it.
  if (reply) JsonExtension::TryGetJsonData(*reply, name, member);
  return member;
}
std::string TextOf(const Json& json, std::string_view name) {
  std::string text;
  JsonExtension::TryGetString(json, name, text);
  return text;
}

std::string GeneralText(const Json* reply) {
  // The server's own message is looked up in debug builds alone; players get the general text, as
  // does a debug build whose reply has no message.
  const std::string forDevelopers = Util::IsDebug() ? TextOf(MemberOf(reply, "debug"), "message") : "";
  return forDevelopers.empty() ? "サーバーエラーが発生しました。" : forDevelopers;
}

// Builds the dialog in layers: the defaults, then the row's values, then the row's `adapt`. The
// order matters, because `adapt` extends or replaces what the row has put there, and the window is
// opened from the final state.
void ShowDialog(Status code, const Json* reply) {
  const Refusal& refusal = FindRefusal(code);
  ErrorWinInfo info = ErrorWinInfo::Defaults();
  // Fills the first button; the others keep their defaults, unless `adapt` gives them a label as
  // AdaptToTitle does.
  info.buttons[0] = {.label = std::string(refusal.button.text),
                     .colour = refusal.button.colour,
                     .labelColour = refusal.button.textColour,
                     .sound = refusal.button.sound,
                     .action = refusal.then};
  info.WinTitleColor = refusal.look & blue ? WinTitleBackColor::blue : WinTitleBackColor::pink;
  // The conditional yields a string_view, which may point into the temporary from GeneralText. It
  // is copied within this statement; kept in a view of its own, it would dangle.
  info.wintext = refusal.text.empty() ? GeneralText(reply) : refusal.text;
  if (!(refusal.look & noCode)) info.errorNum = std::to_string(int(code));
  info.titleText = refusal.title;
  // 1 makes the back key press the first button, 0 gives it no action.
  info.closeFuncNo = refusal.look & backKey ? 1 : 0;
  info.IsCurtainActive = !(refusal.look & noTapBeside);
  if (refusal.adapt) refusal.adapt(info);
  ErrorManager::Instance()->InstanceWindow(info);
}

// ---- what is more than a dialog

void ShowMaintenance(const Json* reply) {
  // If the reply lacks this member, the three messages come out empty and the window opens
  // nevertheless.
  const Json mainte = MemberOf(reply, "mainte");
  Debug::LogFormat("今メンテです！{}", mainte.Write());
  Features::OpenMaintenanceWindow(TextOf(mainte, "message1"), TextOf(mainte, "message2"), TextOf(mainte, "message3"));
}

}  // namespace

// Entry point for a refused request. Codes that need a window of their own, a download or an extra
// request are handled here, and the rest goes to the table through ShowDialog. `json` may be null.
void ErrorManager::CheckApiStatusCode(Status statusCode, const Json* json) {
  Debug::LogFormat("サーバーAPI Error 発生{}", int(statusCode));
  switch (statusCode) {
    case MovedToOtherDevice:  // the notified events will happen on the new device
      LocalNotificationManager::CancelScheduledNotifications();
      return ShowDialog(statusCode, json);
    case CollectionIsOver:
      return Features::OpenCollectItemFinishAlert();
    case Maintenance:
      return ShowMaintenance(json);
    case NewFiles:
      return OpenDownloadWin();
    case AccountIsBanned:
    case AccountIsBanned90007:
      return Features::OpenViolationAccountWindow();
    case PurchaseArrived:
    case CodeArrived:  // the server repeats these codes until they are acknowledged
      // The dialog waits for the reply to the acknowledgement. Its callback copies the code and
      // passes no reply, so it doesn't depend on `json` still existing; the rows of both codes
      // have texts of their own and don't need one.
      return ApiManager::Instance()->Post(DedoIdPurchaseReflectDialogNotificationAPI(),
                                          Unowned{[statusCode] { ShowDialog(statusCode, nullptr); }});
    default:
      return ShowDialog(statusCode, json);
  }
}

}  // namespace Manager
