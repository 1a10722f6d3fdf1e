/*
 * Opens the top screen and decides what the player meets first: the story, the first coins, the
 * help, a notice about a lost game, or the unfinished game itself. InitializeAsync fetches the
 * server's data and then runs these steps one after another, guided by CheckPlayStatus, which
 * weighs the game saved on the device against the server's status. The screen reads the shared
 * data of Af2024Util, so the coin text is set again after requests that may change the coins.
 */
#include "minigames/af2024/top/af2024_out_game_controller.h"

#include "core/random.h"
#include "data/april/af_util.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/stories/story_to_read_info.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/dialog.h"
#include "minigames/af2024/af2024_character_view.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/debug/in_game_debug.h"
#include "minigames/af2024/member_card/member_card_button.h"
#include "minigames/af2024/table/blackjack_data.h"
#include "minigames/shell/april_game.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "net/seen_replies.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Af2024 {

using namespace Af2024OutGameUtil;
using ApiResult = ApiManager::APIResult;

static AfMiniGameControllerBase& Create() { return Instantiate<Af2024OutGameController>(); }
static const AprilGame game({.year = AfYear::Y24,
                             .create = Create,
                             .doorSound = DoorTapSe,
                             .titleVoice = TitleVoice,
                             .titleFiles = GetTitleLoadResourceFiles});

std::vector<std::string> Af2024OutGameUtil::GetTitleLoadResourceFiles() {
  std::vector<std::string> files = AfUtil::AprilFoolDay() ? OfEachCharacter(TitleVoice) : std::vector<std::string>();
  files.emplace_back(DoorTapSe);
  return files;
}

// ---- opening

Task<> Af2024OutGameController::InitializeAsync() {
  // The steps below read the data that this request brings. If it fails, the opening ends before
  // OpenTitleWindow calls ShowGame.
  if (co_await ApiManager::Instance()->PostAsync(Af2024InfoAPI(false)) != ApiResult::Success) co_return;
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({"24af_minigame_tap_se", "24af_minigame_cancel_se",
                                                               std::string(OutGameBgm), "24af_minigame_enter_se",
                                                               "24af_minigame_membercard_open_se"});
  Data& data = Af2024Util::TheData();
  if (SceneManager::Instance()->actualScene == "Home") Store().homeScreenDisplayInfo->screen_name = "AfMiniGame";

  // Also true on a device that hasn't stored a visit yet, even if the player knows the game. That
  // is why the status is checked along with it below.
  const bool isFirstVisit = data.InitialFlag || !AfUtil::OncePlayedMiniGame();
  const PlayStatus status = CheckPlayStatus();
  // Only a player without an unfinished or lost game gets the story. Returning here skips
  // SetPlayed, so the visit isn't stored before the story has ended.
  if (status == PlayStatus::Ready && isFirstVisit) co_return ShowAfMiniTalk();
  AfUtil::SetPlayed();

  SetCoinText();
  memberCardButton->SetMemberCardButtonSprite();
  co_await OpenTitleWindow();
  if (isFirstVisit && status == PlayStatus::Lost) {  // the player already knows the game from another device
    // Sets the key that IsFirstTime checks below, so it must come before that check to spare this
    // player the forced help.
    Util::SaveInt(Util::PPKeys::AF2024_IS_TOP_FORCED_HELP, 1);
    Util::Save();
  }
  co_await OpenFirstCoinWindow();
  if (Util::IsFirstTime(Util::PPKeys::AF2024_IS_TOP_FORCED_HELP)) co_await Af2024Util::OpenForceHelp(HelpType::AFTop);
  if (status == PlayStatus::Lost) co_await OpenStatusErrorWindow();
  // Comes last because it leaves this screen; the coin window and the help have been awaited by
  // then.
  if (status == PlayStatus::Resumed) SceneManager::Instance()->LoadScene("MiniGame");
}

Af2024OutGameController::PlayStatus Af2024OutGameController::CheckPlayStatus() const {
  const Data& data = Af2024Util::TheData();
  // Checked before the saved game, so with this flag even a save that matches the server counts as
  // lost.
  if (data.TransferFlag) return PlayStatus::Lost;
  switch (InGame::ComebackOf(InGame::BlackJackData::Saved(), data.Info.game_status)) {
    case InGame::Comeback::None:
      return PlayStatus::Ready;
    case InGame::Comeback::Lost:
      return PlayStatus::Lost;
    // Every comeback other than None and Lost leads back to the table, and so would a value newly
    // added to Comeback.
    default:
      return PlayStatus::Resumed;
  }
}

// Opens the story of the first visit. At its end, it stores the visit on this device and returns to the title or to
// Home.
void Af2024OutGameController::ShowAfMiniTalk() {
  SeenReplies::NoteNotice("initial_flag");
  const bool isTitle = SceneManager::Instance()->actualScene == "Title";
  Store().story_to_read = {.story_type = StoryType::AfMiniTalk,
                           .script_name = "scenario_2024af_minigame",
                           .is_voice = true,
                           .sceneName = isTitle ? "Title" : ""};
  SceneManager::Instance()->LoadScene("Story");
}

Task<> Af2024OutGameController::OpenTitleWindow() {
  const auto anyone = CharaId(Random::Shared().Int(1, mainCharaCount + 1));
  // Awaited before ShowGame, so the screen appears with its character in place. The debug tools
  // also need the finished view.
  co_await characterView->Init(anyone, CharacterViewType::AFTop);
  if (Util::IsDebug()) Instantiate<InGame::Af2024InGameStartDebug>(&object).Init(*characterView);
  AudioManager::Instance()->PlayBgm(OutGameBgm);
  ShowGame();
}

Task<> Af2024OutGameController::OpenFirstCoinWindow() {
  const Data& data = Af2024Util::TheData();
  if (data.InitialCoinGetWindowFlag) co_return;
  if (co_await ApiManager::Instance()->PostAsync(Af2024InfoAPI(true)) != ApiResult::Success) co_return;
  SetCoinText();
  const std::string coins = Af2024Util::Get3DigitString(data.Global->FirstGetCoin);
  co_await Dialog::Alert("確認", coins + "コインを受け取りました").BlueTitle().Sound(CommonSE::af2024_enter_se).Ask();
  // Noted only after the player has answered the dialog. A failed request returns above without
  // it, so the window can come up again at a later opening.
  SeenReplies::NoteNotice("initial_coin_get_window_flag");
}

Task<> Af2024OutGameController::OpenStatusErrorWindow() {
  ApiManager& api = *ApiManager::Instance();
  // Reads the member card anew on each call, because the reset can settle the lost game and raise
  // these totals. Draws count as well as wins: 12 wins and 3 draws make 15, and if the second call
  // gives 16, the lost game was paid.
  const auto paidHands = [] {
    const MemberCardInfo& card = *Af2024Util::TheData().MemberCard;
    return card.TotalWinNum + card.TotalDrawNum;
  };
  const int before = paidHands();
  if (co_await api.PostAsync(AF2024ResetAPI()) != ApiResult::Success) co_return;
  // Deleted only once the server has accepted the reset. After a failure the save remains, and
  // CheckPlayStatus judges it again at the next opening.
  InGame::BlackJackData::Delete();
  // Fetches the data again for the coin text and for the second count of paid hands.
  if (co_await api.PostAsync(Af2024InfoAPI(false)) != ApiResult::Success) co_return;
  SetCoinText();
  const bool isPaid = paidHands() > before;  // the player had won with the first two cards
  co_await Dialog::Notice(
      "確認", std::string("ちびちびテーブルの進行状況を\n読み込めませんでした。\n"
                          "読み込めなかったプレイ中の\n対戦データを削除しました。\n\n") +
                  (isPaid ? "※勝っていた勝負のコインは受け取りました" : "※賭けていたコインは削除されました"))
      .BlueTitle()
      .Sound(CommonSE::af2024_enter_se)
      .Ask();
}

// ---- the top

void Af2024OutGameController::SetCoinText() {
  // Limits only the text to nine digits: 1234567890 coins appear as 999999999, while
  // currentCoinCount keeps its value.
  constexpr int most = 999'999'999;
  coinText->SetText(Af2024Util::Get3DigitString(std::min(Af2024Util::TheData().Info.currentCoinCount, most)));
}

void Af2024OutGameController::Play() {
  AudioManager::Instance()->PlaySe(CommonSE::af2024_enter_se);
  // The table opens only if the check finds no change of date; otherwise the player doesn't get
  // there from here.
  if (!Af2024Util::DateChangeCheck(true)) SceneManager::Instance()->LoadScene("MiniGame");
}

void Af2024OutGameController::Leave() {
  characterView->Delete();
  Close();
}

void Af2024OutGameController::Describe(Description& d) {
  using T = Af2024OutGameController;
  d.Members<&T::characterView, &T::coinText, &T::memberCardButton, &T::Play, &T::Leave>();
}

}  // namespace Af2024
