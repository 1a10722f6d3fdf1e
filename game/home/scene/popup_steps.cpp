/*
 * Shows the popups that follow from server replies and stored news, one after the other. The table
 * of steps pairs a type of reply with the coroutine that shows it, and often with a function that
 * decides how many replies share a window. Steps with showStored read the store instead. A step
 * typically waits until its window is closed and only then clears its data and notes the notice as
 * seen. Some steps depend on earlier ones, so their order matters. The PopupManager methods at the
 * end show notices for Home in the same way.
 */
#include "popup/popup_steps.h"

#include "cards/training/growth/card_tutorial_controller.h"
#include "daily/item_get_windows.h"
#include "data/account/dedo_id.h"
#include "data/caulis/event_tables.h"
#include "data/caulis/explore_results.h"
#include "data/data_manager.h"
#include "data/home/home_news_image_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/login_bonus_info.h"
#include "data/items/owned_ids.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/player/shown_rank.h"
#include "data/player/tutorial_util.h"
#include "data/social/welcome_info.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/scenario_select_info.h"
#include "data/tasks/irai_info.h"
#include "data/training/resin_tables.h"
#include "events/campaigns/welcome/veteran_rewards.h"
#include "framework/windows/dialog.h"
#include "home/shop/mana/dedo_id_windows.h"
#include "home/shop/mana/mana_windows.h"
#include "net/seen_replies.h"
#include "popup/popup_entries.h"
#include "popup/popup_stage.h"
#include "popup/windows/league_windows.h"
#include "popup/windows/notice_windows.h"
#include "popup/windows/reward_windows.h"
#include "popup/windows/story_windows.h"
#include "popup/windows/user_rank_up_controller.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/story_kinds.h"
#include "storyselect/story_bookmark.h"
#include "storyselect/story_launch.h"
#include "util/features.h"
#include "util/storage/of_account.h"
#include "util/storage/settings.h"
#include "util/text.h"

namespace Manager {

namespace {

using PopupStage::Show;
using enum PopupStage::Place;
using Type = PopupManager::PopupType;

Dialog Announcement(std::string_view title, std::string_view text) { return Dialog::Notice(title, text).BlueTitle(); }

// ---- higher ranks, and the packs that they unlock

Task<> ShowRankUp(int before, int after) {
  // This function is no coroutine and returns at once, so the lambda has to copy before and after.
  // The lambdas below that capture by reference are awaited in place, which keeps their variables
  // alive.
  return Show<UserRankUpController>([=](auto& window, auto done) { window.InitRankUp(before, after, done); },
                                    OwnCanvas);
}

Task<> ShowRaisedRankCap() {
  PlayerMainInfo& player = *Store().main_info;
  // A limited_before_rank of 0 means that no cap was raised.
  if (player.limited_before_rank == 0) co_return;
  // Copied before the wait. If the rank rises again while the window is open, last_rank gets the
  // rank that was shown, and ShowNewRank can still show the rest.
  const int rank = player.rank;
  co_await ShowRankUp(player.limited_before_rank, rank);
  // Also keeps ShowNewRank, a later step, from showing the same rise again. With 200 before and
  // 205 now, last_rank becomes 205 and that step finds nothing new.
  ShownRank::Save(player.last_rank = rank);
  player.limited_before_rank = 0;
  co_await PopupStage::Ask(Dialog::Alert("確認", "ユーザーランク上限解放に伴い\nランクがアップしました"));
  SeenReplies::NoteNotice("user/params/previous_rank");
}

Task<> ShowNewRank() {
  PlayerMainInfo& player = *Store().main_info;
  const int rank = player.rank;
  if (rank == player.last_rank) co_return;
  co_await ShowRankUp(player.last_rank, rank);
  ShownRank::Save(player.last_rank = rank);
}

Task<> NotePacks(Json entry) {
  // Only stores the packs. SilentPackStep uses this as it is, while ShowRankPacks adds the window.
  Store().ManaShopPackInfo->CheckNotification(entry);
  co_return;
}

Task<> ShowRankPacks(Json entry) {
  co_await NotePacks(entry);
  if (SceneManager::Instance()->actualScene != "Home")  // Home shows the packs itself, at another moment
    co_await PopupManager::ShowRankPackNotification();
}

// ---- records and unlocked features

Task<> ShowHighscore(Json entry) {
  for (const PopupEntries::HighScore& score : PopupEntries::HighScores(entry))
    co_await Show<ResinHighScoreRewardWindow>(
        [&](auto& window, auto done) { window.Init(score.point, score.reward, done); });
}

// Returns the training spots in all entries. A new rank may unlock several spots and a chapter at once, which share one
// window.
std::vector<ResinId> SpotsIn(const std::vector<Json>& entries) {
  std::vector<ResinId> spots;
  // ToList throws a JsonError if an entry is invalid, which is what CanBeRead tests for.
  for (const Json& entry : entries) std::ranges::copy(Reply::ToList<ResinId>(entry), std::back_inserter(spots));
  return spots;
}

std::string NamesOf(const std::vector<ResinId>& spots) {
  std::string names;
  // Each name ends with a line break, also the last one. Two spots A and B give "「A」", a break,
  // "「B」" and another break.
  for (const ResinId id : spots) names += fmt::format("「{}」\n", Store().resin_table->GetInfo(id).name);
  return names;
}

bool CanBeRead(const std::vector<Json>& spots) {
  try {
    // The list itself is thrown away; only whether it can be built matters.
    return SpotsIn(spots), true;
  } catch (const JsonError&) {
    return false;
  }
}

// Returns how many of the replies the next window with spots covers: all of them, or none if the window for newly
// unlocked stories already lists the spots. If an entry is invalid, each reply gets a window of its own.
size_t TakeSpots(std::vector<PopupEntries::Entries>& replies) {
  // With a window for each reply, an invalid entry can't take the valid ones down with it.
  if (!CanBeRead(PopupManager::Instance()->GetData(Type::Spot))) return 1;
  const auto opensAny = [](const Json& entry) { return !PopupEntries::StoryGroups(entry).empty(); };
  // Looks ahead to the story replies, whose step comes later in the table. Returning 0 leaves the
  // spots in place for ShowStories to list. A story reply that opens no stories doesn't count, as
  // it would bring no window.
  return std::ranges::any_of(PopupManager::Instance()->GetData(Type::Story), opensAny) ? 0
                                                                                       : PopupEntries::TakeAll(replies);
}

Task<> ShowSpots(Json entry) {
  const std::string text = fmt::format("育成スポット\n\n{}\nが解放されました", NamesOf(SpotsIn({entry})));
  co_await PopupStage::Ask(Announcement("育成スポット解放", text).OrTapBeside());
}

// Whether the popup can offer to open the story: after a training run for the main story, and while cards are being
// strengthened for others. Elsewhere, and in tutorials, the player would lose what they are doing.
bool CanRead(StoryType type) {
  if (!TutorialUtil::TutorialEnd() || party::CardTutorialController::IsRunCardTutorial()) return false;
  // The main story can be offered only in the scene "Ikusei", and a Kyara story only on the Party
  // tab. Other types are never offered, for instance Caulis stories.
  return type == StoryType::MainStory ? SceneManager::Instance()->actualScene == "Ikusei"
                                      : type == StoryType::Kyara && Features::HomeScreenName() == "Party";
}

// The story that the player wants to read once they have seen the other popups.
Util::OfAccount<std::optional<PopupEntries::StoryGroup>> toRead;

Task<> ShowStories(PopupEntries::StoryGroup group) {
  // These are the spots that TakeSpots has left for this window. If there are none, the extra
  // heading is left out as well.
  const std::vector<ResinId> spots = SpotsIn(PopupManager::Instance()->GetData(Type::Spot));
  const std::string others = spots.empty() ? "" : "\n【育成スポット】\n" + NamesOf(spots);
  co_await Show<StoryOpenWindow>([=](auto& window, auto done) {
    window.Init(group.type, group.ids, done, others);
    // The button only stores the wish. Opening the story right here would cut off the popups that
    // are still waiting, so GoOnReading picks it up later.
    if (CanRead(group.type)) window.OfferReading(Unowned{[group] { toRead = group; }});
  });
  PopupManager::Instance()->Close(Type::Spot, spots.size());
}

Task<> ShowStory(Json entry) {
  // Has to come before the windows and before FirstUnread, which looks up the unread stories in
  // the same store.
  Store().scenario_select_info->AddInfo(entry);
  for (const PopupEntries::StoryGroup& group : PopupEntries::StoryGroups(entry)) co_await ShowStories(group);
}

// The first unread story of the main story or of the card.
int FirstUnread(const PopupEntries::StoryGroup& opened) {
  const auto& stories = *Store().scenario_select_info;
  // Needs a group with at least one id. The id also serves as the answer if nothing unread is
  // found.
  const int id = opened.ids.front();
  // Reading goes on where the player stopped, not at the newest chapter. If 12 has just opened
  // while 10 is still unread, this returns 10.
  if (opened.type == StoryType::MainStory)
    return stories.GetMainUnreadIds().empty() ? id : std::ranges::min(stories.GetMainUnreadIds());
  // For a card, the opened id leads to its row, the row to all stories of that card, and the first
  // unread one in that list is taken.
  const auto& row = Store().chara_scenario_table->GetSingleScenario(id);
  const auto& ofCard = Store().chara_scenario_table->GetScenarioListByCardId(row.chara_id, row.cardId);
  const auto first = std::ranges::find_if(ofCard, [&](const auto& one) { return !stories.CharaStoryIsRead(one.id); });
  return first == ofCard.end() ? id : first->id;
}

Task<> GoOnReading() {
  // Emptied at once, so the wish is followed at most one time, even if the check below turns it
  // down.
  const auto group = std::exchange(*toRead, {});
  // Asked again, because the player may have moved to another screen since the button was offered.
  if (!group || !CanRead(group->type)) co_return;
  const int next = FirstUnread(*group);
  const std::string script = story::KindOf(group->type).ScriptName(next);
  co_await Show<Home::VoiceConfirmWindow>([&](auto& window, auto) { window.Init(group->type, next, script, false); },
                                          OwnCanvas);
}

Task<> ShowTitle(Json entry) {
  for (const ShougouId id : Reply::ToList<ShougouId>(entry)) {
    // The title is added before its window opens, so the player has it even if the window is never
    // closed.
    Store().shougou_info->AddTitle(id);
    co_await Show<ShougouGettingWindow>([&](auto& window, auto done) { window.Init(id, done); });
  }
}

Task<> ShowReleasedAutoTraining(Json isReleased) {
  Util::Save();  // done here, as this step shows no window: PopupStage saves before its windows
  if (isReleased.Bool()) co_await WindowsUtil::ShowTrainingAutoReleasePopup();
}

Task<> StoreTaskProgress(Json tasks) {
  Store().irai_info->CheckIraiProgress(tasks);  // its notices don't delay other popups
  co_return;
}

// ---- the Caulis event

Task<> ShowCaulisExploreRewardPop(Json entry) {
  // The entry only says that there is something to show. The amounts come from the table, which
  // may be empty.
  if (!PopupEntries::HasContent(entry) || Store().caulisExploreEewardTable->GetCaulisExploreReward().empty()) co_return;
  int rankExp = 0, keys = 0;
  RewardInfo exchanged;
  std::vector<RewardInfo> drops;
  // Adds all explorations up for a single window. Two rewards with 50 and 30 experience and one
  // key each give 80 and 2, and their drops are joined into one list.
  for (const auto& reward : Store().caulisExploreEewardTable->GetCaulisExploreReward()) {
    rankExp += reward.userRankExp;
    keys += reward.caulisKeyCount;
    exchanged.id = reward.exchangeRewardItem.id;
    exchanged.count += reward.exchangeRewardItem.count;
    drops.insert(drops.end(), reward.dropItems.begin(), reward.dropItems.end());
  }
  // Cleared before the wait, as the window works with the sums above. Rewards that arrive while it
  // is open are thus kept for the next time.
  Store().caulisExploreEewardTable->ClearCaulisExploreReward();
  co_await Show<ReceivingTowerRewardsPopup>([&](auto& window, auto done) {
    window.Initialized(rankExp, keys, ItemID(exchanged.id), exchanged.count, drops, done);
  });
}

Task<> ShowReceivedCaulisTask(Json task) {
  // A task that opens a story gets the story window instead of the task window. CanRead is false
  // for this type, so the window doesn't offer to read it.
  if (task.Has("caulis_scenario_id"))
    co_return co_await ShowStories({StoryType::Caulis, {task.Int("caulis_scenario_id")}});
  const CaulisTaskTable::Info row = Store().caulisTaskTable->GetInfoByIdAndNo(task.Int("task_id"), task.Int("no"));
  AudioManager::Instance()->PlaySe("window_popup_se");
  // Tasks without a reward group are valid. The window then gets no group at all, not a group with
  // id 0.
  const auto reward =
      task.Has("reward_group_id") ? std::optional(RewardGroupId(task.Int("reward_group_id"))) : std::nullopt;
  co_await Show<CaulisTaskReceivedWindow>(
      [&](auto& window, auto done) { window.Init(row.tab, row.description, reward, done); });
}

Task<> ShowReceivedCaulisTasks(Json tasks) {
  for (const Json& task : tasks.Items()) co_await ShowReceivedCaulisTask(task);
}

// ---- votes and leagues

Task<> ShowEventVoteResult(Json entry) {
  const PopupEntries::VoteResult vote = PopupEntries::VoteResultOf(entry);
  co_await Show<EventVoteWinnerTeamWindow>(
      [&](auto& window, auto done) {
        window.Init(vote.theme, vote.event_id, vote.win_team_no, vote.win_team_name, done);
      },
      OwnCanvas);
}

Task<> ShowOldMisionSageClass(Json entry) {
  // A reply without the field means that there is no class to show.
  if (!entry.Has("week_sage_class")) co_return;
  co_await Show<WeeklyClassUpWindow>([&](auto& window, auto done) { window.Init(entry.Int("week_sage_class"), done); },
                                     OwnCanvas);
}

// Shared by the two leagues below, which differ only in the logged name and in the method init
// that fills the window.
Task<> ShowLeagueRank(Json entry, std::string league, void (ForgingRankRewardPopup::*init)(int, Callback<>)) {
  if (!entry.Has("last_league_rank")) co_return;
  const int rank = entry.Int("last_league_rank");
  Debug::LogFormat("{}：{}", league, rank);
  // A rank of 0 or less brings no window, though it has been logged.
  if (rank > 0)
    co_await Show<ForgingRankRewardPopup>([&](auto& window, auto done) { (window.*init)(rank, done); }, OwnCanvas);
}

Task<> ShowSageLeagueClass(Json entry) {
  // The entry is moved into the parameters of the returned task. It therefore lives on after this
  // function, which doesn't wait itself, has returned.
  return ShowLeagueRank(std::move(entry), "賢者ランク", &ForgingRankRewardPopup::InitSageLeague);
}

Task<> ShowPracticeWinnerLeagueClass(Json entry) {
  return ShowLeagueRank(std::move(entry), "訓練ウィナーランク", &ForgingRankRewardPopup::InitPracticeWinnerLeague);
}

Task<> ShowEventLeagueClass(Json entry) {
  if (!PopupEntries::HasContent(entry)) co_return;
  // One reply may list several leagues, and each gets its own window. An entry without
  // expired_type counts as type 1.
  for (const Json& league : entry.Items()) {
    const EventLeagueResult result{league.Int("campaign_id"), league.Int("rank"), league.Int("expired_type", 1)};
    co_await Show<ForgingRankRewardPopup>([&](auto& window, auto done) { window.InitEventLeague(result, done); },
                                          OwnCanvas);
  }
}

// ---- news and gifts

Task<> ShowDedoIdNews() {
  // A copy, so that both checks go by the state at the start, whatever arrives while the first
  // window is open.
  const DedoIdInfo link = *Store().dedoIdInfo;
  if (link.IsNewPurchaseExist()) {
    co_await Show<Home::DedoIdNewPurchaseWindow>([](auto& window, auto done) { window.Init(done); });
    SeenReplies::NoteNotice("user/dedo_id_new_purchase_list");
  }
  if (link.IsNewSerialCodeEntered()) {
    co_await Show<Home::DedoIdNewSerialCodeEnteredWindow>([](auto& window, auto done) { window.Init(done); });
    SeenReplies::NoteNotice("user/dedo_id_new_serial_code_entry_flag");
  }
  Store().dedoIdInfo->Clear();
}

Task<> ShowNewsImages() {
  if (!TutorialUtil::TutorialEnd() || Store().home_news_image_info->NewsImageNum() == 0) co_return;
  // The help window knows nothing of coroutines. Await gives it a callback and resumes this step
  // when that is called.
  co_await PopupStage::Await([](Callback<> done) { Util::OpenHelpWindow(Util::HelpType::HomeLogin, done, false); });
  Store().home_news_image_info->Read();
}

Task<> ShowWelcomeRewards() {
  auto& rewards = Store().welcome_reward_info->welcomeRewardList;
  if (rewards.empty()) co_return;
  // Goes through a copy, since the stored list may change while a window is open and would make
  // the loop's iterators invalid.
  for (const WelcomeRewardInfo::Info& reward : std::vector(rewards)) {
    co_await Show<WelcomeCp::WelcomeCpVeteranRewardWindow>([&](auto& window, auto done) { window.Init(reward, done); });
    // Noted one by one, so if the player leaves halfway, only the rewards already shown count as
    // seen.
    SeenReplies::Note(reward.notice);
  }
  rewards.clear();
}

Task<> ShowWelcomeRewardsAtHome() {
  // The check applies to the step in the table. WelcomeStep calls ShowWelcomeRewards directly and
  // works on any screen.
  if (Features::HomeScreenName() == "Home") co_await ShowWelcomeRewards();
}

Task<> ShowExchangeItem(Json entry) {
  for (const PopupEntries::Exchange& one : PopupEntries::Exchanges(entry))
    co_await Show<ExchangeItemWindow>([&](auto& window, auto done) {
      window.Init(one.beforeItemCount, one.afterItemCount, one.beforeItemId, one.afterItemId, one.isSendToPresentBox,
                  done);
    });
}

Task<> ShowCompensation() {
  MainScenarioCompensationInfo& gift = *Store().main_cenario_compensation_info;
  if (!gift.IsShow()) co_return;
  co_await Show<MainScenarioCompensationConfirmWindow>(
      [&](auto& window, auto done) { window.Init(gift.event_key_num, gift.free_mana_num, done); }, OwnCanvas);
  // Reset only after the wait, because the lambda reads the amounts through the reference gift.
  gift = {};
}

Task<> ShowDailyPasses() {
  // A copy, as the passes are still needed between windows. The window also gets the position of
  // its pass, counted from 0.
  const std::vector<PassDailyLoginBonusInfo> passes = Store().login_bonus_info->GetPassDailyLoginBonusInfo();
  if (passes.empty()) co_return;
  for (size_t i = 0; i < passes.size(); ++i) {
    co_await Show<Home::PassDailyLoginBonus>(
        [&](auto& window, auto done) { window.Init(true, passes[i].product_name, done, int(i)); }, OwnCanvas);
    SeenReplies::Note(passes[i].notice);
  }
  Store().login_bonus_info = LoginBonusInfo();
}

// ShowRaisedRankCap must stay before ShowNewRank, since it updates last_rank. The exploration
// rewards come before ShowNewRank because they bring rank experience, and the packs that a rank
// unlocks follow it. Spot must stay before Story, or TakeSpots couldn't leave its spots to the
// story window. Rows with showStored have no type, as no reply triggers them.
constexpr PopupStep steps[] = {
    {.showStored = ShowDedoIdNews},
    {.showStored = ShowRaisedRankCap},
    {Type::CaulisExploreReward, ShowCaulisExploreRewardPop, PopupEntries::TakeAllReplies},
    {.showStored = ShowNewRank},
    {Type::RankPack, ShowRankPacks, PopupEntries::TakeAll},
    {Type::Highscore, ShowHighscore},
    {Type::Spot, ShowSpots, TakeSpots},
    {Type::Story, ShowStory, PopupEntries::TakeStories},
    {Type::TaskCaulisReceived, ShowReceivedCaulisTasks, PopupEntries::TakeByTab},
    {Type::EventVoteResult, ShowEventVoteResult},
    {Type::Title, ShowTitle},
    {.showStored = ShowNewsImages},
    {Type::OldMissionSageClass, ShowOldMisionSageClass},
    {Type::SageLeague, ShowSageLeagueClass},
    {Type::PracticeWinner, ShowPracticeWinnerLeagueClass},
    {Type::LastEventLeague, ShowEventLeagueClass},
    {.showStored = ShowWelcomeRewardsAtHome},
    {Type::ExchangeItem, ShowExchangeItem},
    {.showStored = ShowCompensation},
    {.showStored = ShowDailyPasses},
    {Type::Task, StoreTaskProgress, PopupEntries::TakeAllReplies},
    {Type::TrainingAuto, ShowReleasedAutoTraining},
};

void ReadCaulisStory(int id) {
  // Must be complete before the scene "Story" is loaded, since this is how the scene learns what
  // to play.
  Store().story_to_read = {.story_type = StoryType::Caulis,
                           .story_id = id,
                           .script_name = Store().caulis_scenario_table->GetCaulisScriptName(id),
                           .is_voice = true};
  Home::StoryBookmark().SetBookmark(StoryType::Caulis, id);
  Store().homeScreenDisplayInfo->ResetScreenName();
  SceneManager::Instance()->LoadScene("Story");
}

}  // namespace

std::span<const PopupStep> PopupSteps() { return steps; }
// Takes the same replies as the RankPack row of the table, but stores the packs without showing
// them.
PopupStep SilentPackStep() { return {Type::RankPack, NotePacks, PopupEntries::TakeAll}; }
PopupStep WelcomeStep() { return {.showStored = ShowWelcomeRewards}; }
// Kept out of the table so that it can run after all of its steps, once no other popup is waiting.
PopupStep ReadingStep() { return {.showStored = GoOnReading}; }

// ---- Home's own notices

Task<> PopupManager::OpenHasCharaUpWin() {
  co_await Show<AnnounceHasCharaUpController>([](auto& window, auto done) { window.Init(done); }, OwnCanvas);
  // The flag stays set while the window is open, so the notice isn't lost if the player leaves
  // before closing it.
  Store().main_info->max_chara_slot.is_show = false;
  SeenReplies::NoteNotice("user/params/max_chara_slot_present");
}

Task<> PopupManager::ShowRankPackNotification() {
  // This list is the method's own, so clearing notifications inside the loop doesn't disturb it.
  const auto packs = PopupEntries::PacksInOrder(Store().ManaShopPackInfo->GetNotificationInfo());
  if (packs.empty()) co_return;
  // Leaves out packs that have ended while other popups were shown.
  const auto isOnSale = [](const auto& pack) { return pack.EndTime > ServerNow(); };
  for (auto pack = packs.begin(); pack != packs.end(); ++pack) {
    // Looks only at later packs that are still on sale. If the second of three has ended, the
    // first still announces a next one because of the third, and the third announces none.
    const bool hasNext = std::any_of(pack + 1, packs.end(), isOnSale);
    if (isOnSale(*pack))
      co_await Show<Home::RankPackNotificationPopup>(
          [&](auto& window, auto done) { window.Init(pack->Id, hasNext, done); });
    // Packs that have ended are cleared and noted too, although they had no window. Otherwise they
    // would come up again each time.
    Store().ManaShopPackInfo->ClearNotification(pack->Id);
    SeenReplies::Note(pack->notice);
  }
  // PopupStage saves before its windows, so what was cleared after the last window still has to be
  // saved here.
  Util::Save();
}

Task<> PopupManager::ShowCaulisEpilogueNotification() {
  // A copy, because the stored ids are cleared below, before the first of them is used to open the
  // story.
  const std::vector<int> ids = Store().caulis_epilogue_ids;
  // On another tab the ids stay stored, so the question can still come up later on Home.
  if (ids.empty() || Features::HomeScreenName() != "Home") co_return;
  std::string names;
  for (const int id : ids) names += Store().caulis_scenario_table->GetSingleCaulisScenario(id).sub_title + "\n";
  const Dialog question =
      Announcement("ストーリー開放",
                   fmt::format("【カウリスストーリー】\n{}\n\n上記のストーリーが開放されました", names))
          .Button(StringExtension::ToBlack("<size=21>ストーリーを\n読む</size>"), Dialog::orange)
          .Sound(CommonSE::enter)
          .DottedLine(12 - 22 * float(ids.size()));  // puts the line into the gap below the names
  // The answer 2 stands for the button added above, after the dialog's own one.
  const bool wantsToRead = co_await PopupStage::Ask(question) == 2;
  // Done for either answer, so the question is asked once. Declining doesn't bring it back.
  Store().caulis_epilogue_ids.clear();
  SeenReplies::NoteNotice("user/caulis_epilogue_ids");
  if (!wantsToRead) co_return;
  // Several stories may have opened, but only the first one is started.
  ReadCaulisStory(ids.front());
  throw Cancelled();  // ends the opening of Home, since the story's scene is loading
}

Task<> PopupManager::ShowCollectItemGetReward(double count, RewardGroup rewardGroup) {
  co_await Show<CollectItemCpGetRewardController>(
      [&](auto& window, auto done) { window.Init(count, rewardGroup, done); });
  SeenReplies::NoteNotice("collect_item_cp_info");
}

}  // namespace Manager
