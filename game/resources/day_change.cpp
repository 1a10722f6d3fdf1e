// What happens as the game's day changes, and as the app leaves and returns.
#include "resources/day_change.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/master/server_now.h"
#include "data/mission/my_mini.h"
#include "data/social/friend_info.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/training/user_training_data.h"
#include "engine/standstill.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "net/story_api.h"
#include "resources/held_edits.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"
#include "util/storage/settings.h"

namespace Manager {

static Work notice;

bool IsDayOver() { return notice.IsRunning(); }

bool SceneManager::CheckDate() {
  const DateTime known = GameData::lastCheckTimeDay;
  if (known == DateTime::Min || GameData::StartOfDay(ServerNow()) <= known) return false;
  GameData::BeginDay();  // so that the player is only told once
  if (!Util::IsDevelopmentEnvironment() || !ApiManager::Instance()->dev_ignore_date_change_window) return true;
  Debug::LogWarning("日付変わったが日付変更チェック不要なのでスキップ");
  return false;
}

// The game stands still behind the notice: nothing may end there unseen, and the new day may not begin.
static Task<> LeadToTitle() {
  const Standstill standstill;
  co_await Dialog("確認", "日付が変わりました\nタイトルへ戻ります")
      .Button("タイトルへ", Dialog::pink)
      .ClosesWith(1)
      .OrTapBeside()
      .Ask()
      .Quietly();  // if another dialog leads to the title, this one is cancelled, but the task goes on
  SceneManager::Instance()->LoadScene("Title");
  co_await Until([] { return SceneManager::Instance()->State() == SceneManager::Fasing::Ready; });
}

bool SceneManager::DateChangeCheck() {
  if (IsDayOver()) return true;
  if (!CheckDate()) return false;
  SendPendingEdits();  // the log-in at the title replaces these edits by the server's state
  change.Stop();
  state = Fasing::Ready;
  notice = StartTask(LeadToTitle());
  return true;
}

// In these scenes the player may finish first.
bool SceneManager::IsDateChangeCheckScene() const {
  return actualScene != "Ikusei" && actualScene != "Mission" && actualScene != "AF2026MainGame";
}

void SceneManager::OnAppPause(bool paused) {
  if (paused) {
    Util::Save();
    SendPendingEdits();
    return;
  }
  Device().CloseShownNotifications();
  if (IsDateChangeCheckScene()) DateChangeCheck();
}

// SceneManager is destroyed when the app ends: the last chance to save changed settings.
void SceneManager::OnDestroy() {
  Util::Save();
  SingletonComponent::OnDestroy();
}

// Sends all edits of the player that are still pending, because the player may not come back.
void SceneManager::SendPendingEdits() {
  HeldEdits::SendAll();
  const DataManager& store = Store();
  ApiManager& api = *ApiManager::Instance();
  const bool isChoosingPartner = store.user_training_data->is_home_partner_selecting;
  if (!store.my_card->changed_card_rowids.empty() && !isChoosingPartner) api.Post(TrainingPartyUpdateApi());
  if (!store.my_mini->changed_card_rowids.empty()) api.Post(DisaseterPartyUpdateApi());
  if (store.scenario_favorites_info->IsChangeFavorite()) api.Post(ScenarioFavoritesAPI());
  store.FriendInfo->UpdateFriendApi({}, false);
  Features::SendPendingAprilEdits();
}

}  // namespace Manager
