/*
 * Introduces the stage of a mission and then leads to the party screen. Two static HintTalkStart
 * objects tie the disaster and rival missions to this view. Init fills the view from the store and
 * starts a task that fades in the hints and sets the stamp. The task then opens the party screen
 * and destroys this view, except in a newcomer's first rival mission, where the last step of a
 * guide's talk does so.
 */
#include "mission/entry/disaster_stage_view.h"

#include "battle/hint_talk/hint_talk_start.h"
#include "battle/hint_talk/stage_hints.h"
#include "battle/stage_weather.h"
#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/player/tutorial_util.h"
#include "engine/motion/tween.h"
#include "engine/widgets/canvas_group.h"
#include "mission/entry/mission_party_edit_view.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

static const KnownComponent<DisasterStageView> knownDisasterStageView;

static void Present(Object& parent) { Instantiate<DisasterStageView>(&parent).Init(); }

// A disaster that the player has fought already isn't introduced again.
static const HintTalkStart disaster(MissionStartType::yakusai, [](Object& parent) {
  const bool isKnown = Store().mission_select_info->GetSingleYakusai().IsFighting();
  isKnown ? party::MiniCharaMissionPartyEditView::Open(parent) : Present(parent);
});

static const HintTalkStart rival(MissionStartType::rival, Present);

void DisasterStageView::Init() {
  const MissionStartInfo& start = Store().story_to_read->miss_info;
  const bool isDisaster = start.mission_type == MissionStartType::yakusai;
  // A disaster carries its own stage, while a rival mission takes the one picked in the store. The
  // icon and the name below depend on the same flag, so the three always belong together.
  const HomeData::MissionStagePickInfo& stage =
      isDisaster ? Store().mission_select_info->GetSingleYakusai().butai_info : *Store().mission_stage_pick_info;
  AudioManager::Instance()->StopBgm(0.7f);
  weather->Show(*placeImage, stage.weather);
  // A disaster has one fixed icon; a rival mission with stage id 3 uses
  // "mission_hint_talk_stage_icon_3".
  ShowSprite(*stageIcon, "mission_hint_talk_stage_icon_" +
                             (isDisaster ? std::string("yakusai") : std::to_string(int(start.mission_stage_id))));
  stageNameText->SetText(isDisaster ? Store().mission_select_info->GetSingleYakusai().name
                                    : Store().mission_stage_table->GetInfo(start.mission_stage_id).name);
  hints->Show(stage);
  StartTask(AnimationAction(stage.GetBGName()));
}

// The name is taken by value because the task goes on after Init has returned.
Task<> DisasterStageView::AnimationAction(std::string place) {
  // The window fades in only after the wait for the place's picture, so the hints don't come up
  // before their stage.
  co_await ShowAwaitedSprite(placeImage, std::move(place));
  co_await FadeTo(*hintTalkWindow, 1, 0.6);
  co_await Seconds(0.6);
  stampImage->SetActive(true);
  stampImage->SetLocalScale(1.2f);
  // The shrinking from 1.2 to 1 isn't awaited, so the sound starts along with it. The pause of 1.5
  // s covers its 0.7 s and leaves the stamp at rest for 0.8 s.
  ScaleTo(*stampImage, 1, 0.7);
  AudioManager::Instance()->PlaySe("mission_stamp_se");
  co_await Seconds(1.5);
  const bool isFirstMission = Store().story_to_read->miss_info.mission_type == MissionStartType::rival &&
                              TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::PreMission);
  // The task ends here, and the view stays open behind the talk until its last step is clicked.
  if (isFirstMission) co_return TutorialAction();
  co_await OpenMissionPartyEditView();
}

Task<> DisasterStageView::OpenMissionPartyEditView() {
  co_await FadeTo(*blackCurtain, 1, 0.8);
  // The party screen goes into this view's parent, not into the view itself, because the view is
  // destroyed right after. The curtain is fully drawn by then and hides the change.
  party::MiniCharaMissionPartyEditView::Open(*object.Parent());
  Destroy(object);
}

void DisasterStageView::TutorialAction() {
  // The lines name one place, one weather and the favoured traits literally, so they fit only
  // while a newcomer's first mission is given that stage. The first five steps leave the curtain
  // off, and the sixth highlights the hints. The last step has no text: its click callback opens
  // the party screen, so a new step must go before it.
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "……さて、此度の訓練の舞台が決まったな。\n場所は『遺跡』、天気は『快晴』のようじゃ。",
        .show_curtain = false,
        .mini_pos = {-222, -570}},
       {.serifu = "ほほほ。実は訓練をするごとに、\n我らの魔法で舞台の場所や天気が\n変わるようになっておる。",
        .show_curtain = false},
       {.serifu = "もし次に中央の国を選んだとしても\nまったく別の場所に行くことになるじゃろう。\n"
                  "豪雨の墓場で訓練……もあり得るからの。",
        .show_curtain = false},
       {.serifu = "いじわるでこんな事をしているわけではない。\n我らの愛しい魔法使いたちがどんな状況も\n"
                  "乗り越えられるように愛あってのことじゃ！",
        .show_curtain = false},
       {.serifu = "……賢者よ。\nその目、我らの純粋な優しさを疑っておるな。\nならばヒントを与えてしんぜよう。",
        .show_curtain = false},
       {.serifu = "これは訓練が有利になるための\nヒントじゃ。覚醒キャラを選ぶ際に\nとても参考になるぞ。",
        .highlight_images = {hints->object}},
       {.serifu = "この舞台では『パッション』があって\n『真面目』な魔法使いが有利なようじゃ！\n"
                  "ヒントを参考にチームを組んでみるが良い。"},
       {.serifu = "国、天気、場所ごとに、\n有利なパラメータと特性が異なる。"},
       {.serifu = "舞台に合わせて有利なパラメータと特性を持つ\n魔法使いたちを編成するよう心がけるのじゃ。"},
       {.end_auto_next_pass = true, .click_callback = {*this, [this] { StartTask(OpenMissionPartyEditView()); }}}},
      object.Parent());
  MiniTutorialController::Instance()->SetLayerName("Top");
}

void DisasterStageView::Describe(Description& d) {
  using T = DisasterStageView;
  d.Members<&T::hintTalkWindow, &T::placeImage, &T::weather, &T::stageIcon, &T::blackCurtain, &T::stageNameText,
            &T::hints, &T::stampImage>();
}
