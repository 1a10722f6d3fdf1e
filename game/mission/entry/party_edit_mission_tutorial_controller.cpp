/*
 * Shows the guide's pages on the party screen, built from texts, positions, highlighted objects
 * and arrows. OpenPreMissionTutorial explains the party and, from its last page, starts
 * NextMissionTutorial, where another guide points at the hint. EndHintTutorial goes on to the
 * leader's slot, and AddPreMissionFinalTutorial ends with rank, items and the way on.
 * OpenDisasterTutorial stands apart with two pages. Arrows are placed from the first object of a
 * list named in Describe, so those lists must not be empty.
 */
#include "mission/entry/party_edit_mission_tutorial_controller.h"

#include "cards/training/list/ikusei_card_list_view.h"
#include "data/data_manager.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"

using Manager::MissionCharaId;

static const KnownComponent<PartyEditMissionTutorialController> knownPartyEditMissionTutorialController;

// Places in the window layer, where a larger y is higher. above and below are added to the middle
// of a highlighted object: with the middle at (50, 200) the arrow stands at (50, 310) or (50, 90).
constexpr Vec2 atFoot{-222, -446}, besideHint{90, -446}, above{0, 110}, below{0, -110};

void PartyEditMissionTutorialController::OpenPreMissionTutorial() {
  Manager::Store().InitTutorialController(
      elderGuide,
      {{.serifu = "ここはミッション準備画面と呼ばれる、\n魔法使いたちのパーティを編成する場所じゃ。",
        .mini_pos = atFoot,
        .serifu_pos_ref = PosRef::up},
       {.serifu = "まず、ミッションのパーティは\n1人のリーダーと9人のメンバー\nで編成される。",
        .serifu_pos_ref = PosRef::down,
        .highlight_images = missionTutorialPass4},
       {.serifu = "訓練は「スカイ」「ランド」\n「マリン」のポジションに\n分かれて戦うチーム戦となるのじゃ。",
        .mini_pos = {-222, 261},
        .copy_highlight_images = missionTutorialPass2,
        .return_all_images = true},
       {.serifu = "尚、各覚醒キャラには「適性ポジション」\nと呼ばれるものがある。\nこちらも覚えておくが良い。"},
       {.serifu = "『スカイ』のみに適性のある覚醒キャラは、\n『マリン』に編成することはできない\nということじゃ。"},
       {.serifu = "じゃが、リーダーだけは\n適性ポジションに関係なく\n好きな魔法使いを任命することが可能じゃ。",
        .mini_pos = atFoot,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = missionTutorialPass3,
        .return_all_images = true},
       {.return_all_images = true, .click_callback = {*this, [this] { NextMissionTutorial(); }}}},
      &party::WindowLayer(object));
}

// Runs from the click callback of the page without text that ends OpenPreMissionTutorial. The
// controller is set up anew because the speaker changes from elderGuide to youngerGuide.
void PartyEditMissionTutorialController::NextMissionTutorial() {
  Object& layer = party::WindowLayer(object);
  Manager::Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "……ところで、賢者よ。\n先程のヒントを覚えておるか。",
        .mini_pos = besideHint,
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = "忘れてしまったとしても\n気にすることはない。ここを押せば\nすぐに確認ができるからのう。",
        .arrow_pos = MiddleOf(*missionTutorialPass1[0], layer) + above,
        .arrow_pos_ref = PosRef::down,
        .highlight_images = missionTutorialPass1,
        .restrict_tap_highlight = true}},
      &layer);
}

// Passes pages alone, with no guide or layer, so it depends on a tutorial that
// InitTutorialController has already begun.
void PartyEditMissionTutorialController::EndHintTutorial() {
  MiniTutorialController::GoOnWith(
      {{.serifu = "さて、ヒントを使ってみるとしよう。\nここからリーダーを決めるのじゃ。",
        .mini_pos = atFoot,
        .arrow_pos = MiddleOf(*missionTutorialPass3[0], party::WindowLayer(object)) + below,
        .arrow_pos_ref = PosRef::up,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = missionTutorialPass3,
        .return_all_images = true,
        .restrict_tap_highlight = true}});
}

void PartyEditMissionTutorialController::AddPreMissionFinalTutorial() {
  Object& layer = party::WindowLayer(object);
  Manager::Store().InitTutorialController(
      elderGuide,
      {{.serifu = "これがそなたが編成したパーティの強さを\n示すランクと総合力じゃ。",
        .mini_pos = {-222, -320},
        .highlight_images = missionTutorialFinalPass1,
        .return_all_images = true},
       {.serifu =
            "訓練をより有利に運びたいときは、\n必要に応じて、魔法使いたちにアイテムを\n持たせてみると良いじゃろう。",
        .highlight_images = missionTutorialFinalPass2,
        .return_all_images = true},
       {.serifu = "さて、次はそなたの訓練相手、\nライバルを選びに行くとしよう。",
        .arrow_pos = MiddleOf(*missionTutorialFinalPass3[0], layer) + above,
        .arrow_pos_ref = PosRef::down,
        .highlight_images = missionTutorialFinalPass3,
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      &layer);
}

// The first page talks without a curtain. The second has no text and just points at
// missionTutorialFinalPass3, the same objects that end AddPreMissionFinalTutorial.
void PartyEditMissionTutorialController::OpenDisasterTutorial() {
  Object& layer = party::WindowLayer(object);
  Manager::Store().InitTutorialController(
      homeGuide,
      {{.serifu =
            "ここでは厄災の討伐に参加する\n魔法使いを選ぶことができるが、\n詳しく説明している暇がなさそうだな……。",
        .show_curtain = false,
        .mini_pos = {-138.8f, 0}},
       {.arrow_pos = MiddleOf(*missionTutorialFinalPass3[0], layer) + above,
        .arrow_pos_ref = PosRef::down,
        .highlight_images = missionTutorialFinalPass3,
        .restrict_tap_highlight = true}},
      &layer);
}

void PartyEditMissionTutorialController::Describe(Description& d) {
  using T = PartyEditMissionTutorialController;
  d.Members<&T::missionTutorialPass1, &T::missionTutorialPass2, &T::missionTutorialPass3, &T::missionTutorialPass4,
            &T::missionTutorialFinalPass1, &T::missionTutorialFinalPass2, &T::missionTutorialFinalPass3>();
}
