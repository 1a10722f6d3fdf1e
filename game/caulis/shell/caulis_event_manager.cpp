/*
 * Keeps the event's screens as children of one hierarchy object, whose child order is the stack.
 * Entering posts for the player's data first, then either leaves for the prologue scene or opens
 * the starting screens. OpenScreen turns a screen value into a template, and may redirect or
 * refuse it; mini conversations skip that path and are put on the stack directly. Going back runs
 * as a task in goingBack, and OpenScreen, CloseScreen and GoToTopScreen give up while that task
 * runs.
 */
#include "caulis/shell/caulis_event_manager.h"

#include <map>

#include "caulis/contact/countdowns.h"
#include "caulis/shell/caulis_util.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/story_to_read_info.h"
#include "engine/answer.h"
#include "engine/templates/templates.h"
#include "events/top/event_tops.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "net/seen_replies.h"
#include "resources/scene_manager.h"
#include "story/talk/mini_conversation_presenter.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

static const KnownComponent<CaulisEventManager> knownCaulisEventManager;
static const EventTop<CaulisEventManager> top({EventType::CaulisEvent, EventType::ReplayCaulisEvent});

namespace {

using enum CaulisEventScreen;

// The templates of the screens. The top screen opens the missing ones itself.
const std::map<CaulisEventScreen, std::string_view> presenters{
    {Top, "Home::CaulisEventTopPresenter"},
    {OrdealRoomSelect, "Home::CaulisEventRoomSelectPresenter"},
    {OrdealRoomInfo, "Home::OrdealRoomChallengePreparationPresenter"},
    {Contact, "Home::CaulisEventContactPresenter"},
    {ExploreTower, "Home::ExploreTopPresenter"},
    {RewardListFromTop, "Home::CaulisEventTaskRewardPresenter"},
    {RewardListFromOrdeal, "Home::CaulisEventTaskRewardPresenter"},
    {KeyExchange, "Home::CaulisEventKeyExchangePresenter"},
    {MiniConversation, "story::MiniConversationPresenter"},
    {TopEndEvent, "Home::CaulisEventEndPresenter"},
};

void Reveal(Object& screen) {
  screen.SetActive(true);
  if (auto* presenter = screen.Get<IUpdateScreen>()) presenter->UpdateScreen();
}

}  // namespace

// ---- entering

void CaulisEventManager::Initialize() {
  // After the event's end no request is posted, so the countdown, the prologue and ForceOpenScreen
  // stay untouched.
  if (Store().event_info->IsEndEvent()) return OpenScreen(TopEndEvent);
  ApiManager::Instance()->Post(CaulisInfoApi(), {*this, [this] { Enter(); }});
}

void CaulisEventManager::Enter() {
  CaulisEvent::CountdownRecoveryTimeKeeperManager::Instance()->StartCountDown();
  const CaulisInfo& player = *Store().caulis_info;
  // The prologue leaves for another scene, so the rest is skipped: no screen opens, and
  // ForceOpenScreen keeps its value for a later entry.
  if (player.prologue_id) return ShowCaulisPrologue(*player.prologue_id);
  if (player.transfer_dialog_flag) TransferDialog();
  for (const CaulisEventScreen screen : GetOpenScreenListToForceOpenScreen()) OpenScreen(screen);
  ForceOpenScreen = None;
}

// Only OrdealRoomSelect is honoured as a forced screen. With Contact, for example, the list is
// still just Top.
std::vector<CaulisEventScreen> CaulisEventManager::GetOpenScreenListToForceOpenScreen() {
  if (ForceOpenScreen == OrdealRoomSelect) return {Top, OrdealRoomSelect};
  return {Top};
}

void CaulisEventManager::ShowCaulisPrologue(int prologue_id) {
  const std::string script = Store().caulis_scenario_table->GetCaulisScriptName(prologue_id);
  // The story is handed over through the store, because LoadScene gets nothing but the name of the
  // scene.
  Store().story_to_read = {
      .story_type = StoryType::Caulis, .story_id = prologue_id, .script_name = script, .is_voice = true};
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Story");
}

// The saved run is deleted by the button's callback, not when the dialog opens. The same callback
// notes the notice as seen.
void CaulisEventManager::TransferDialog() {
  const auto forgetRun = [] {
    Util::Delete(Util::PPKeys::CaulisDungeonSaveData);
    SeenReplies::NoteNotice("transfer_dialog_flag");
  };
  Dialog("確認",
         "データ引き継ぎを行なったため\nひと休み中の試練の間への挑戦を中止し\n挑戦中のデータを削除しました\n\n"
         "※カウリスの鍵は消費されません\n※試練の間挑戦中に獲得した報酬は削除されます")
      .Button("閉じる", Dialog::blue, forgetRun)
      .ClosesWith(1)
      .Show();
}

// ---- opening

void CaulisEventManager::OpenScreen(CaulisEventScreen screen) {
  // None is the last enumerator, so this rejects it and everything beyond it. Negative values fail
  // too: -1 becomes a huge number as size_t.
  if (size_t(screen) >= size_t(None))
    return Debug::LogWarningFormat("不正な値が入力されました。：{}",
                                   screen == None ? "None" : std::to_string(int(screen)));
  // This must come before the lookup, so that a request for the top screen finds the template of
  // the end screen.
  if (screen == Top && Store().event_info->IsEndEvent()) screen = TopEndEvent;
  // SpecialCard, Story and Rule have no entry in the map, so a request for them ends here without
  // a message.
  const auto presenter = presenters.find(screen);
  if (presenter == presenters.end() || goingBack.IsRunning()) return;
  // On a new day, rooms and counts have changed, so the player returns to the title.
  if (!Screens().empty() && SceneManager::Instance()->DateChangeCheck()) return;
  // The key check comes last because it may show a dialog, which should appear only if the screen
  // would otherwise open.
  if (screen == KeyExchange && !CheckKeyExchange()) return;

  Object& view = Instantiate(TemplateNamed(presenter->second), _viewsHierarchy.Get());
  // The data must be injected before Initialize, which chooses its first tab by it. Both reward
  // lists share one template, so this value alone tells them apart.
  if (auto* rewards = view.Get<IInjectionDataPack<TaskRewardDataPack>>()) rewards->InjectDataPack({screen});
  view.Get<CaulisEventPresenterBase>()->Initialize();
}

void CaulisEventManager::ResumeRunOrOpenRooms() {
  if (!Store().caulis_info->dungeon_data.start_flag) return OpenScreen(OrdealRoomSelect);
  Store().caulis_info->isDungeonNewStart = false;
  LoadDungeon();
}

void CaulisEventManager::LoadDungeon() { SceneManager::Instance()->LoadScene("CaulisDungeon"); }

// The whole gain of one exchange must fit. With a rate of 10 and a maximum of 99, holding 89 keys
// passes (99), but 90 fails (100).
bool CaulisEventManager::CheckKeyExchange() {
  const ItemID key{Store().caulisEventDataTable->GetCaulisKeyId(Store().event_info->GetEventId())};
  const int gain = Store().caulisGlobalTable->GetExchangeKeyRate();
  if (Held(key) + gain <= Store().item_table->GetInfo(key).max_num) return true;
  ShowItemMaxErrorWindow();
  return false;
}

void CaulisEventManager::ShowItemMaxErrorWindow() {
  Dialog::Notice("確認", "アイテムの所持数が上限に達しているため\nこれ以上の変換はできません").OrTapBeside().Show();
}

// Taking the list by value lets the coroutine own it while it is suspended. Each round sets
// story_to_read before it creates the presenter, then waits for the signal that the presenter's
// callback gives, so two talks never overlap. Event 12 and talk 3 give the script
// scenario_minitalk_12-3. An empty list ends at once.
Task<> CaulisEventManager::OpenMiniConversationScreen(std::vector<int> miniTalkIds) {
  for (const int id : miniTalkIds) {
    const std::string script = fmt::format("scenario_minitalk_{}-{}", int(Store().event_info->GetReplayEventId()), id);
    Store().story_to_read = {
        .story_type = StoryType::MiniConversation, .story_id = id, .script_name = script, .is_voice = true};
    const Signal finished;
    auto& talk = Instantiate<story::MiniConversationPresenter>(_viewsHierarchy.Get());
    talk.InjectDataPack({Unowned{[finished] { finished.Give(); }}});
    talk.Initialize();
    co_await finished;
  }
}

Task<> CaulisEventManager::OpenMiniConversationScreen(int beforeLevel, int currentLevel) {
  return OpenMiniConversationScreen(CaulisEvent::MiniTalksBetween(beforeLevel, currentLevel));
}

// ---- the stack

std::vector<Object*> CaulisEventManager::Screens() const { return _viewsHierarchy->Children(); }

// The order grows with the stack: one screen gives 51, three give 53.
int CaulisEventManager::ForemostViewersSortingOrder() const {
  constexpr int lowestOrder = 50;
  return int(Screens().size()) + lowestOrder;
}

// On an empty stack the loop body doesn't run, so back() isn't called on an empty list.
void CaulisEventManager::InActiveScreenWithoutForemostViewers() {
  for (Object* screen : Screens()) screen->SetActive(screen == Screens().back());
}

void CaulisEventManager::CloseScreen(Animator* closeScreenAnimator, Callback<> onFinishCallback) {
  if (goingBack.IsRunning()) return;
  // Pop reads the last two screens without checking, so it relies on this test for at least two.
  if (Screens().size() < 2)
    return Debug::Log(StringExtension::ToRed("CloseしようとしているスクリーンがRootなので中止します"));
  goingBack = StartTask(Pop(closeScreenAnimator, std::move(onFinishCallback)));
}

// The screen below is shown first, so that the closing one animates away over it. Both are held as
// Refs because either may be gone after the wait. The clean-up goes by name: if the stack is Top,
// Contact, KeyExchange, Contact, Rewards, closing Rewards reveals the upper Contact and destroys
// the lower one.
Task<> CaulisEventManager::Pop(Ref<Animator> animator, Callback<> onFinish) {
  const Ref<Object> closing = Screens().back(), revealed = Screens()[Screens().size() - 2];
  Reveal(*revealed);
  if (animator) co_await animator->HideScreenAnimation();
  if (closing) Destroy(*closing);
  for (Object* screen : Screens())  // also removes an older copy of the revealed screen
    if (revealed && screen != revealed.Get() && screen->Name() == revealed->Name()) Destroy(*screen);
  co_await NextFrame();
  InActiveScreenWithoutForemostViewers();
  onFinish();
}

// Unlike CloseScreen, this also accepts a stack of one; then the top screen is only refreshed.
void CaulisEventManager::GoToTopScreen(Animator* closeScreenAnimator) {
  if (!Screens().empty() && !goingBack.IsRunning()) goingBack = StartTask(PopAll(closeScreenAnimator));
}

Task<> CaulisEventManager::PopAll(Ref<Animator> animator) {
  // Screens in between stay hidden during the animation. They are then destroyed from the back, so
  // that index 0 survives.
  Reveal(*Screens()[0]);
  if (animator) co_await animator->HideScreenAnimation();
  while (Screens().size() > 1) Destroy(*Screens().back());
  InActiveScreenWithoutForemostViewers();  // a screen that was still fading in may have hidden the top screen
}

void CaulisEventManager::Describe(Description& d) {
  d.Members<&CaulisEventManager::_viewsHierarchy, &CaulisEventManager::_dontTouchCurtain>();
}

}  // namespace Home
