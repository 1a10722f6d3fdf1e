/*
 * Takes the player from a chosen kind of training to the formation. Three HintTalkStart objects,
 * one for each start type, turn the data in the store into a Stage and either open the formation
 * at once or present the stage first. When it is presented, OpenStageSelect keeps the stage,
 * FadeIn reveals the view once its background is ready, and Close hands the kept stage to the
 * formation.
 */
#include "forging/practice/hint_talk_stage_select_view.h"

#include "battle/hint_talk/hint_talk_start.h"
#include "battle/stage_weather.h"
#include "data/data_manager.h"
#include "data/forging/forging_tables.h"
#include "data/forging/picks.h"
#include "data/forging/stage_tables.h"
#include "data/forging/stored_stages.h"
#include "data/player/tutorial_util.h"
#include "forging/formation/formation_screens.h"
#include "forging/header/environment_texts.h"
#include "forging/header/forging_common_header_view.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"

namespace Forging {

using namespace Manager;

// ---- the ways into the formation

static void Present(Object& parent, const Stage& stage) {
  Instantiate<HintTalkStageSelectView>(&parent).OpenStageSelect(stage);
}

// The pick is read when the function runs, so it has to be in the store by then. Practice stages
// are presented in every case.
static const HintTalkStart practice(MissionStartType::none, [](Object& parent) {
  const ForgingPracticeStagePick& pick = *Store().forging_practice_stage_pick;
  Present(parent, PracticeStage(pick.stage, pick.forging_drop_group_id, *Store().forging_global_table));
});

// A trial's stage is fixed by its id in the table, so the formation opens directly.
static const HintTalkStart trial(MissionStartType::challenge, [](Object& parent) {
  const int id = int(Store().story_to_read->miss_info.mission_stage_id);
  OpenFormation(parent, StageOf(Store().forging_trial_stage_table->GetInfo(id)));
});

// Without a choice of environments there was nothing to draw, so the stage isn't presented.
static const HintTalkStart limited(MissionStartType::forginglimit, [](Object& parent) {
  // The row is looked up by campaign and stage together. The drawn values are passed along with
  // it, because the row may list several candidates and doesn't tell which of them was drawn.
  const ForgingLimitedStageInfo drawn = *Store().forging_limited_stage_info;
  const auto& row = Store().forgingLimitedStageTable->GetStageInfo(drawn.campaign_id, drawn.stage_id);
  Candidates::Of(row).HasOneOfEach() ? OpenFormation(parent, StageOf(row, drawn))
                                     : Present(parent, StageOf(row, drawn));
});

// ---- the stage

void HintTalkStageSelectView::OpenStageSelect(Stage shown) {
  stage = std::move(shown);
  AudioManager::Instance()->PlayBgm(CommonBGM::kunren);
  weather->Show(*backgroundImage, stage.environment.weather_id);
  forgingCommonHeaderView->SetupHeaderInfo(stage.environment);
  // The prompt starts almost transparent and then pulses between an alpha of 0.15 and 0.9 for as
  // long as the view is there.
  tap_to_start->SetColour(Colour(1, 1, 1, 0.15f));
  FadeTo(*tap_to_start, 0.9f, 1).SetLoops(-1, Loop::BackAndForth);
  StartTask(FadeIn());
}

Task<> HintTalkStageSelectView::FadeIn() {
  // The fade waits for the background, which would otherwise pop in after the rest had become
  // visible.
  co_await ShowAwaitedSprite(backgroundImage, fmt::format("forging_place_{}", stage.environment.place_id));
  FadeTo(*canvasGroup, 1, 0.6);
  // Only practice stages have this tutorial. The fade above isn't awaited, so the tutorial may
  // begin while the view is still appearing.
  if (stage.mode == Mode::practice && TutorialUtil::IsEndPracticeTutorial()) TutorialAction();
}

void HintTalkStageSelectView::Close() {
  // The formation goes under the parent because this object is about to be destroyed. The callback
  // reads object and stage, so it has to run while the view still exists.
  CloseAndDestroy(*window, object, [this] { OpenFormation(*object.Parent(), stage); });
}

void HintTalkStageSelectView::TutorialAction() {
  // Makes a callback, bound to this view, that switches the tap prompt. The first step hides the
  // prompt when it starts and the last one brings it back when it goes, so a step added at either
  // end has to take over that callback.
  const auto showPrompt = [this](bool isShown) {
    return Callback<>(*this, [=, this] { tap_to_start->object.SetActive(isShown); });
  };
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "……さて、此度の訓練の舞台が決まったな。",
        .show_curtain = false,
        .mini_pos = {-177, -410},
        .serifu_pos_ref = PosRef::up,
        .pass_start_callback = showPrompt(false)},
       {.serifu = "ほほほ。実は訓練をするごとに、\n我らの魔法で舞台の場所や天気が\n変わるようになっておる。",
        .show_curtain = false},
       {.serifu = "いじわるでこんな事をしているわけではない。\n我らの愛しい魔法使いたちがどんな状況も\n"
                  "乗り越えられるように愛あってのことじゃ！",
        .show_curtain = false},
       {.serifu = "……賢者よ。\nその目、我らの純粋な優しさを疑っておるな。\nならばヒントを与えてしんぜよう。",
        .show_curtain = false},
       {.serifu = "これは訓練が有利になるための\nヒントじゃ。覚醒キャラを選ぶ際に\nとても参考になるぞ。",
        .highlight_images = missionTutorialPass1},
       {.serifu = "舞台に合わせて有利なパラメータを持つ\n魔法使いたちを編成するよう心がけるのじゃ。",
        .destroy_callback = showPrompt(true)}},
      object.Parent());
  MiniTutorialController::Instance()->SetLayerName("Top");
}

void HintTalkStageSelectView::Describe(Description& d) {
  using T = HintTalkStageSelectView;
  d.Members<&T::canvasGroup, &T::window, &T::forgingCommonHeaderView, &T::backgroundImage, &T::weather,
            &T::tap_to_start, &T::missionTutorialPass1, &T::Close>();
}

}  // namespace Forging
