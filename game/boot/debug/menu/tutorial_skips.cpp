/*
 * Builds each skip as a coroutine out of smaller ones and sends its requests one after another
 * through Send, which throws Cancelled as soon as one fails and so ends the whole chain. A
 * feature's skip awaits the skips it depends on, down to the forced tutorial's, and most stages
 * first test the stored progress, so work already done is passed over. The client's tutorial value
 * moves on only after the requests before it have succeeded, which is what makes a rerun possible.
 * DebugTutorialWindow starts these coroutines by name.
 */
#include "boot/debug/menu/tutorial_skips.h"

#include "data/cooking/cooking_info.h"
#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "data/house/mahousha_info.h"
#include "data/player/kobetsu_types.h"
#include "data/player/tutorial_util.h"
#include "data/training/part_result_info.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "net/account_api.h"
#include "net/cheat_api.h"
#include "net/gacha_api.h"
#include "net/home_api.h"
#include "net/magical_house_api.h"
#include "net/party_api.h"
#include "net/training_api.h"
#include "shell/daily_parts.h"
#include "util/names.h"
#include "util/servers/environment.h"

using namespace Manager;
using namespace TutorialUtil;

namespace Title {

static const KnownComponent<DebugTutorialWindow> knownDebugTutorialWindow;

// Turns a failed request into an exception, so the callers need no checks between their steps:
// whatever follows a co_await Send(...) runs only after success.
static Task<> Send(ApiRecord record) {
  if (!co_await Manager::PostAndWait(record)) throw Cancelled();
}

// Reading Home's reply needs the master data, which the title hasn't loaded.
Task<> SendHome() {
  if (!HasUser()) throw Cancelled();
  // The flag prevents a second load. The download scene sets it back to false when it ends, so new
  // files lead to a fresh load here.
  if (!Store().end_loadMasterData) co_await Store().LoadMasterDataAsync();
  co_await Send(HomeApi());
}

namespace TutorialSkips {

// ---- the forced tutorial

static Task<> SkipDraw() {
  // Skipped if the draw is already behind the player. If either request throws, the client's value
  // stays where it was, and a rerun sends both again.
  if (TutorialValue() <= flag_gacha_result) {
    co_await Send(TutorialGachaRollApi({}, {}, false));
    co_await Send(TutorialGachaReflect());
    SetForceTutorialValue(flag_movie);  // the server has made the same step
  }
  // Stands outside the condition, so a result left over from a draw that was really played is
  // cleared too.
  Store().gacha_info->result.clear();
  Store().gacha_info->has_present = false;
  Store().gacha_info->result_gacha_itemId = ItemID(-1);
}

static Task<> SkipFirstRun() {
  constexpr int firstCardRow = 1;
  // SkipDraw must have run before this: it leaves the value at flag_movie if it has made the draw
  // itself. From flag_ikusei on, the run needs no skipping and nothing is sent.
  if (TutorialValue() >= flag_ikusei) co_return;
  co_await SendHome();  // the draw has chosen the partner at Home, which the next request sends back
  co_await Send(TrainingPartyUpdateApi({}, firstCardRow));
  co_await Send(TrainingStartApi(Util::MagicalHouseResinId, party::IkuseiPartyNo::Party1, IkuseiCardSlotType::None, -1,
                                 "", {}, ItemID(-1), {}));
  // The run ends at once with an empty result; only commu gets entries, five zeros.
  IkuseiData::PartResultInfo nothing;
  nothing.commu.assign(5, 0);
  co_await Send(TutorialTrainingEnd(nothing));
}

// UntilDraw merely sets the client's value and sends nothing. UntilTraining makes the draw and
// stops at flag_ikusei_spot. Whole also starts and ends the first training run, and sets the end
// value only once all of that has succeeded.
Task<> SkipKyouseiTutorial(ForcedStep step) {
  if (TutorialEnd()) co_return;
  if (step == UntilDraw) co_return SetForceTutorialValue(flag_gacha);
  co_await SendHome();
  co_await SkipDraw();
  if (step == UntilTraining) co_return SetForceTutorialValue(flag_ikusei_spot);
  co_await SkipFirstRun();
  SetForceTutorialValue(tutorial_end_value);
}

// ---- the features' tutorials; each skip first runs the skips that it depends on

static Task<> ClickSkipKobetsuGrow() {
  co_await SkipKyouseiTutorial(Whole);
  for (const KobetsuType type : {KobetsuType::PreCardSeichou, KobetsuType::CardSeichou}) EndKobetsuTutorial(type);
}

static Task<> ClickSkipKobetsuIkusei() {
  co_await ClickSkipKobetsuGrow();
  for (const KobetsuType type : {KobetsuType::IkuseiSpot, KobetsuType::Ikusei}) EndKobetsuTutorial(type);
}

static Task<> ClickSkipKobetsuMission() {
  co_await SkipKyouseiTutorial(Whole);
  co_await Send(TutorialDebugAPI(BeforePractice));
}

// Unlike the house, cooking and training room skips, this has no check of its own for finished
// work, so each call sends every request again. Home and the house are requested after the status
// has changed, so that their replies can reflect it.
static Task<> SkipForging(ServerTutorialForging status) {
  co_await SkipKyouseiTutorial(Whole);
  co_await Send(TutorialDebugAPI(status));
  co_await SendHome();
  co_await Send(MahoShaInfoAPI());
  co_await Send(FinishPracticeGroundTutorial());
}

static Task<> ClickMahousyaTutorialSkip() {
  // Tests the status held by the client before awaiting the two skips below, which would send
  // requests even for a finished house.
  if (Store().mahousha_info->tutorial_status == MagicalHouseTutorial::Finish) co_return;
  co_await ClickSkipKobetsuIkusei();
  co_await ClickSkipKobetsuMission();
  co_await Send(FinishMahoShaTutorialAPI());
}

static Task<> ClickCookingTutorialSkip() {
  if (!Store().cooking_info->cooking_data.NeedTutorial()) co_return;
  co_await ClickMahousyaTutorialSkip();
  co_await Send(FinishCookingTutorialAPI());
}

static Task<> ClickSkipKobetsuTraining() {
  if (Store().mahousha_info->indoor_training_tutorial_status == IndoorTrainingTutorialStatus::Finish) co_return;
  co_await ClickMahousyaTutorialSkip();
  co_await SkipForging(EndForging);
}

// Both skips lead through the house's skip; its status check can end the second pass early. The
// loop then covers all types, including those ended on the way.
Task<> ClickSkipKobetsuTutorial() {
  co_await ClickCookingTutorialSkip();
  co_await ClickSkipKobetsuTraining();
  for (const KobetsuType type : allKobetsuTypes) EndKobetsuTutorial(type);
}

}  // namespace TutorialSkips

// ---- the window

void DebugTutorialWindow::Skip(std::string name) {
  using namespace TutorialSkips;
  // The map holds plain function pointers, so skips that need an argument are wrapped in lambdas
  // without captures. A name that isn't listed makes at() throw std::out_of_range.
  static const std::map<std::string, Task<> (*)()> skips{
      {"UntilDraw", [] { return SkipKyouseiTutorial(UntilDraw); }},
      {"UntilTraining", [] { return SkipKyouseiTutorial(UntilTraining); }},
      {"Forced", [] { return SkipKyouseiTutorial(Whole); }},
      {"Grow", ClickSkipKobetsuGrow},
      {"Ikusei", ClickSkipKobetsuIkusei},
      {"Mission", ClickSkipKobetsuMission},
      {"Practice", [] { return SkipForging(AfterPractice); }},
      {"Trial", [] { return SkipForging(EndForging); }},
      {"House", ClickMahousyaTutorialSkip},
      {"Cooking", ClickCookingTutorialSkip},
      {"TrainingRoom", ClickSkipKobetsuTraining},
      {"All", ClickSkipKobetsuTutorial},
  };
  if (Util::IsDebug()) StartTask(skips.at(name)());
}

void DebugTutorialWindow::ClickNewComerTasksAllClear() {
  if (Util::IsDebug()) StartTask(ClearNewComerTasks());
}

Task<> DebugTutorialWindow::ClearNewComerTasks() {
  newcomer_tasks_result_text->SetText("処理中...時間がかかる場合があります。");
  try {
    co_await TutorialSkips::SkipKyouseiTutorial(TutorialSkips::Whole);
    co_await SendHome();
    co_await Send(FinishNewComerTasks());
  } catch (...) {
    // Catches Cancelled as well, since Send reports failures that way. Rethrowing lets the task
    // still end as failed or cancelled instead of reaching the success text.
    newcomer_tasks_result_text->SetText("処理に失敗しました");
    throw;
  }
  newcomer_tasks_result_text->SetText("解放完了しました。");
}

void DebugTutorialWindow::Describe(Description& d) {
  using T = DebugTutorialWindow;
  DebugWindow::Describe(d);
  d.Members<&T::newcomer_tasks_result_text, &T::Skip, &T::ClickNewComerTasksAllClear>();
}

}  // namespace Title
