/*
 * Lets the player spread growth points over three pages that work on one shared plan, then posts
 * that plan and shows what changed. A change on a page calls Redraw, which brings the totals, the
 * confirm button and all the pages in line with the plan. Both the back button and the home tab
 * bar go through Leave, so a plan that isn't empty leads to a question before it is given up.
 * After a confirmed request, StartPlan builds a new plan from the character's current record. The
 * tutorial begins on the first tab and is continued by AddTutorial as the player changes tabs.
 */
#include "cards/awakened/growth/mini_chara_kyoka_window.h"

#include "cards/awakened/growth/mini_chara_kyouka_result_window.h"
#include "cards/awakened/growth/radar_chart.h"
#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/mission_api.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"
#include "tutorial/pointing.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/text.h"

namespace party {

using namespace Awakened;
using namespace Manager;

constexpr auto tutorial = TutorialUtil::KobetsuType::MiniKyouka;

// The order must match GrowUpType and screenTabs, because OnScreenTabButton uses the position in
// this array as the tab id.
std::array<GrowthPage*, 3> MiniCharaKyokaWindow::Pages() const {
  return {parameterScreenController.Get(), skillScreenController.Get(), otherScreenController.Get()};
}

void MiniCharaKyokaWindow::InitMiniCharaKyokaWindow(int chara_row_id, Callback<> closeAction) {
  saveCloseAction = std::move(closeAction);
  ShowSprite(*pointIcon, Store().GetItemSpriteFileName(ItemIds::growthPoint));
  // The pages are bound once. StartPlan later assigns a new plan to the same member and only calls
  // Build, so the pages must be bound before it runs.
  for (GrowthPage* page : Pages()) page->Bind(plan, {*this, [this] { Redraw(); }});
  StartPlan(chara_row_id);
  // actualTabId starts at -1, so choosing tab 0 counts as a change and sets the state of all three
  // tabs and pages.
  OnScreenTabButton(Parameter);
  // The tab bar hands over the step that opens the other screen, and Leave runs it at once or
  // after the player has decided about the plan.
  if (const auto& home = HomeSceneController::Instance())
    home->tabBar->beforeChange = {*this, [this](const Callback<>& open) { Leave(open); }};
  // OpenTutorial measures where the parts of the window are, so it waits for the callback of the
  // opening.
  z8Window->Open([this] {
    if (TutorialUtil::NeedKobetsuTutorial(tutorial)) OpenTutorial();
  });
  parameterScreenController->AnimationNowParameter();
}

// Runs at the start and again after each growth that ends in ShowResult. The plan is replaced
// before Build and Redraw, since both show its contents.
void MiniCharaKyokaWindow::StartPlan(int rowId) {
  const MyMini::Card character = Owned(rowId);
  plan = PartyMiniCharaDataManager::PlanFor(*character);
  charaIcon->Init(*character, &WindowLayer(object));
  charaNameText->SetText(FormOf(*character).name);
  ShowFirst(stars->Children(), int(FormOf(*character).rarity));
  for (GrowthPage* page : Pages()) page->Build();
  Redraw();
}

void MiniCharaKyokaWindow::Redraw() {
  const auto marked = [](int points) { return fmt::format("<color=#F363B3>{}</color>", Util::Get3DigitSring(points)); };
  // The free points are coloured only while the plan costs something; at a cost of 0 they are
  // plain and the bubble with the cost is hidden.
  userMissionPointText->SetText(plan.Cost() > 0 ? marked(plan.FreePoints()) : Util::Get3DigitSring(plan.FreePoints()));
  fukidashiText->object.Parent()->SetActive(plan.Cost() > 0);
  fukidashiText->SetText(marked(plan.Cost()) + "pt");
  // This concerns the look of the button; OnDecideButton tests for an empty plan itself.
  Dim(*decideButton, plan.IsEmpty());
  for (GrowthPage* page : Pages()) page->Redraw();
}

// ---- controls

void MiniCharaKyokaWindow::OnScreenTabButton(int tabId) {
  // Stores the new tab and compares it with the former one in a single step, so tapping the open
  // tab neither switches pages nor starts AddTutorial again.
  if (std::exchange(actualTabId, tabId) == tabId) return;
  for (int i = 0; GrowthPage * page : Pages()) {
    screenTabs[i]->SetTab(i == tabId);
    // The index moves on here, after its last use for this page. With tabId 1 the pages get false,
    // true, false, and so do the tab buttons.
    page->object.SetActive(i++ == tabId);
  }
  if (tabId != Parameter && TutorialUtil::NeedKobetsuTutorial(tutorial)) StartTask(AddTutorial(tabId));
}

void MiniCharaKyokaWindow::OnClearButton() {
  plan.Clear();
  Redraw();
}

void MiniCharaKyokaWindow::OnDecideButton() {
  if (plan.IsEmpty()) return;
  Dialog::Confirm(
      "振り分け確認",
      "振り分けた内容を確定させます\n\n<size=20>※確定させると振り分けた\n"
      "<color=#FF1568>成長ポイント・成長上限アップアイテム</color>が\n手元から引かれ、ステータスに反映されます</size>",
      {*this, [this] { SendExpendMissionPoint({*this, [this] { ShowResult(); }}); }})
      .BlueTitle()
      .Show();
}

void MiniCharaKyokaWindow::OnBackButton() {
  Leave({*this, [this] { CloseWindow(); }});
}

// Runs `then` at once if nothing is planned. Otherwise the player can stay, drop the plan and go
// on, or send it and then go on.
void MiniCharaKyokaWindow::Leave(const Callback<>& then) {
  if (plan.IsEmpty()) return then();
  // The lambda copies `then`, because the dialog is answered after this function has returned and
  // the reference may have ended. The plan is cleared before `then` runs, so a further call of
  // Leave finds nothing to ask about.
  const Callback<> leave{*this, [=, this] {
                           OnClearButton();
                           then();
                         }};
  Dialog("確認", "振り分けた内容がまだ確定されていません\n確定してから戻りますか？")
      .Button("キャンセル", Dialog::white)
      .Button("リセット", Dialog::blue, leave)
      .Button("確定する", Dialog::pink, {*this, [=, this] { SendExpendMissionPoint(leave); }})
      .ClosesWith(1)
      .Show();
}

// Both ways to confirm end here and differ in the action that follows: OnDecideButton passes
// ShowResult, while Leave clears the plan and moves on without a result window.
void MiniCharaKyokaWindow::SendExpendMissionPoint(Callback<> action) {
  ApiManager::Instance()->Post(MissionCharacterGrow(plan.Order()), std::move(action));
}

void MiniCharaKyokaWindow::ShowResult() {
  // A copy is needed because StartPlan overwrites the plan. The copy keeps the record from before
  // the request, and the new plan holds the one from after it; the result window compares the two.
  const GrowthPlan before = plan;
  StartPlan(before.Before().row_id);
  Instantiate<MiniCharaKyoukaResultWindow>(&WindowLayer(object)).Init(before, plan);
}

void MiniCharaKyokaWindow::CloseWindow() {
  // Runs before the window goes, so the list behind it can already update itself.
  saveCloseAction();
  CloseAndDestroy(*z8Window, object);
}

// ---- the tutorial

void MiniCharaKyokaWindow::OpenTutorial() {
  // All the positions below are worked out in this layer, which is also the one handed to the
  // tutorial controller.
  Object& layer = WindowLayer(object);
  const auto near = [&](const Object& part, float x, float y) { return MiddleOf(part, layer) + Vec2{x, y}; };
  Object& points = *userMissionPointText->object.Parent();
  Object& happy = parameterScreenController->parameterContents[1]->object;
  Object& box = *parameterScreenController->box;
  Object& chart = parameterScreenController->chart->object;
  Object& skillTab = screenTabs[Skill]->object;
  // The last of these steps points at the Skill tab. Tapping it calls OnScreenTabButton, which
  // starts AddTutorial to supply the steps that follow.
  Store().InitTutorialController(
      std::vector<TextTutorialStep>{
          {.text = {"覚醒キャラの成長に必要なポイント\n育成や鍛錬場で獲得できる"},
           .text_pos = {near(points, -130, -110)},
           .point_pos = {near(points, 0, -48)},
           .point_rotation = {90},
           .highlight_images = {points}},
          {.text = {"①成長させたい\nパラメータをタップ"},
           .text_pos = {near(happy, 50, 125)},
           .point_pos = {near(happy, 0, 62)},
           .point_rotation = {90},
           .arrow_pos = near(happy, 0, -100),
           .highlight_images = {happy},
           .return_all_images = true,
           .restrict_tap_highlight = true},
          {.text = {"②ボックスで成長ポイントを\n振り分ける"},
           .text_pos = {near(box, 0, 200)},
           .point_pos = {near(box, 0, 138)},
           .point_rotation = {90},
           .highlight_images = {box},
           .return_all_images = true},
          {.text = {"オレンジ色の点線：成長上限\n育成の結果によって決まる\n覚醒キャラの成長できる上限値"},
           .text_pos = {near(chart, 0, 260)},
           .point_pos = {near(chart, 0, 180)},
           .point_rotation = {90},
           .highlight_images = {chart},
           .return_all_images = true},
          {.arrow_pos = near(skillTab, 0, -95),
           .highlight_images = {skillTab},
           .return_all_images = true,
           .restrict_tap_highlight = true}},
      &layer);
}

// Adds the steps for the tab just opened to the running tutorial. The Skill tab's steps end by
// pointing at the Other tab, whose steps end the tutorial.
Task<> MiniCharaKyokaWindow::AddTutorial(int tabId) {
  co_await NextFrame();  // the page is laid out in the second frame
  co_await NextFrame();
  const Ref<TextTutorialController> overlay = TextTutorialController::Instance();
  // Checked again after the wait, since the overlay may have gone or the tutorial ended within
  // those two frames.
  if (!overlay || !TutorialUtil::NeedKobetsuTutorial(tutorial)) co_return;
  const auto near = [this](const Object& part, float y) { return MiddleOf(part, WindowLayer(object)) + Vec2{0, y}; };
  if (tabId == Skill) {
    Object& note = *skillScreenController->skillText->object.Parent();
    Object& row = skillScreenController->FirstRow();
    Object& otherTab = screenTabs[Other]->object;
    overlay->AddInfo({{.text = {"育成の結果によって\n成長できる最大のスキルレベルが決まる",
                                "成長ポイントを消費して\nスキルレベルをアップできる"},
                       .text_pos = {near(note, 110), near(row, -192)},
                       .point_pos = {near(note, 48), near(row, -130)},
                       .point_rotation = {90, 90},
                       .highlight_images = {note, row},
                       .highlight_image_copy = true,
                       .return_all_images = true},
                      {.arrow_pos = near(otherTab, -95),
                       .highlight_images = {otherTab},
                       .return_all_images = true,
                       .restrict_tap_highlight = true}});
  } else {
    // This window records the tutorial as finished only here, in the last step of the Other tab.
    const auto finish = [this] {
      TutorialUtil::EndKobetsuTutorial(tutorial);
      Redraw();
    };
    // When there is no such row the explanation is left out, but the closing step below is still
    // added, so the tutorial can end.
    if (Object* row = otherScreenController->UnmaskFirstUngainedRow())
      overlay->AddInfo({{.text = {"成長ポイントを消費して\n特性や適性ポジションを追加で獲得できる"},
                         .text_pos = {near(*row, -145)},
                         .point_pos = {near(*row, -82)},
                         .point_rotation = {90},
                         .highlight_images = {*row},
                         .highlight_image_copy = true,
                         .return_all_images = true}});
    overlay->AddInfo({{.return_all_images = true, .close_end = true, .click_callback = {*this, finish}}});
  }
  // Comes after AddInfo, so that the added steps are there to move on to.
  overlay->SkipToNextPass();
}

void MiniCharaKyokaWindow::Describe(Description& d) {
  using T = MiniCharaKyokaWindow;
  d.Members<&T::z8Window, &T::parameterScreenController, &T::skillScreenController, &T::otherScreenController,
            &T::screenTabs, &T::charaIcon, &T::charaNameText, &T::userMissionPointText, &T::fukidashiText, &T::stars,
            &T::decideButton, &T::pointIcon, &T::OnScreenTabButton, &T::OnBackButton, &T::OnClearButton,
            &T::OnDecideButton>();
}

}  // namespace party
