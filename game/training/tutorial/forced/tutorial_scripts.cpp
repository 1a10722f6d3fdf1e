// The guide's lines in a new player's run.
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/z8_button.h"
#include "training/flow/views.h"
#include "training/results/param_diagram.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/sage_book/select_window.h"
#include "training/tutorial/forced/tutorial_guide.h"
#include "training/views/windows/characteristic_list.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"

namespace Ikusei {

using Course = TutorialCourse;
using IkuseiUtil::GetParamName;
using Step = MiniTutorialStep;
using Tab = SageBookMissionCharacterWindow::TabNumber;
using enum PosRef;

namespace {

// Builds the guide's scripts as lists of steps and hands them to the tutorial controller. Small
// helpers make the common kinds of step, tours return longer runs of steps to be joined into a
// script, and Play starts the result. Callbacks in the steps lead back to the run: they release a
// stage held for a turn, give the choice back to the player, or light parts of a result screen.
// Places, controls and lines are worked out when a script is built, so the views and the
// parameters must be ready by then.
constexpr auto win = MiniKyaraAnimation::win, lose = MiniKyaraAnimation::lose;
// The guide's usual place. Any higher, and the balloon would cover the stamina.
constexpr Vec2 bottom{-119, -541};
constexpr float arrowGap = 94;  // the distance from the middle of a button
constexpr Vec2 overAwakenButton{-40, -410.6f};

// On tall screens tallY is used, on others y; x is the same for both. At(-272, -765, -654) gives
// (-272, -765) on a tall screen and (-272, -654) elsewhere.
Vec2 At(float x, float tallY, float y) { return {x, Util::IfTall(tallY, y)}; }
// The lower left corner: there the balloon hangs beside the guide, and doesn't cover the numbers in windows.
Vec2 Corner() { return At(-272, -765, -654); }
Vec2 MiddleLeft() { return At(-208, -110, -50); }  // the balloon either ends below the garden's hint or hides it

// The place for an arrow that points down at the button of an action.
Vec2 Over(const IkuseiViewManager& view, CommandType command) {
  // Adding the parent's position covers one level of nesting, so a deeper layout would shift the
  // arrow. Half the height leads from the middle to the top edge, and 28 more leaves a gap: for a
  // button 100 high, the arrow is 78 above the middle.
  const Object& button = view.actionButtons->GetButton(command)->object;
  const Vec3 middle = button.Parent()->LocalPosition() + button.LocalPosition();
  return {middle.x, middle.y + button.Size().y / 2 + 28};
}

// The same for the OK button of a result.
Vec2 Over(const Object& button) {
  return (button.Parent()->LocalPosition() + button.LocalPosition()).Flat() + Vec2{0, arrowGap};
}

// A step with a line, over the undimmed screen.
Step Says(std::string line, Vec2 place = {}, MiniKyaraAnimation animation = {}) {
  return {.serifu = std::move(line), .show_curtain = false, .animation = animation, .mini_pos = place};
}

// A step that closes the guide, and keeps the last line in the balloon.
Step Ends(Callback<> onFinish = {}) {
  return {.show_curtain = false, .end_auto_next_pass = true, .leave_last_serifu = true, .destroy_callback = onFinish};
}

// A step that waits until the control is pressed.
Step Asks(Ref<Object> control, Vec2 arrow, PosRef direction, Step step = {.show_curtain = false}) {
  // The arrow, the highlight and the two flags replace those in step; its line, animation and
  // callbacks are kept. A caller that passes its own step loses the default that turns the curtain
  // off, and has to set show_curtain itself.
  step.arrow_pos = arrow;
  step.arrow_pos_ref = direction;
  step.highlight_images = {control};
  step.return_all_images = step.restrict_tap_highlight = true;
  return step;
}

// The same for the controls of the sage book, whose window is in the middle of the screen.
Step AsksInBook(Object& control, PosRef direction, Step step = {.show_curtain = false}) {
  // An arrow that points up stands below the control, one that points down stands above it. For a
  // control at y = 200 that is 106 with up and 294 with down.
  const Vec2 gap{0, direction == up ? -arrowGap : arrowGap};
  return Asks(control, control.LocalPosition().Flat() + gap, direction, std::move(step));
}

// Marks the last step that needs the lifted controls. A highlight may span several steps: in
// SetTutorial3 the stamina is lifted in one step and returned by a later one.
Step PutsBack(Step step) {
  step.return_all_images = true;
  return step;
}

void Append(std::vector<Step>& steps, const std::vector<Step>& more) {
  steps.insert(steps.end(), more.begin(), more.end());
}

}  // namespace

// ---- helpers for the steps

void TutorialGuide::Play(const Steps& steps, bool hasGuide) {
  // Without the guide an empty character id is passed, for scripts that consist of arrows and
  // highlights alone. The layer is set after the init, on the controller's instance.
  Manager::Store().InitTutorialController(hasGuide ? homeGuide : MissionCharaId{}, steps, &view.canvas->object);
  MiniTutorialController::Instance()->SetLayerName("Top");
}

// The turn is fixed when the script is built, not when the callback runs, so it must be the turn
// in which the stage will be held. The wait runs as a task, so the script may finish before the
// stage arrives.
Callback<> TutorialGuide::Releases(int turn) {
  return Calls([this, turn] { scope.StartTask(RunHeldStage(turn)); });
}

// Overwrites both callbacks, so the given step must not bring its own; SetTutorial5 therefore
// passes Ends() without one. Closing lifts the buttons for the player's choice, and destroying
// starts the wait for a tap.
Step TutorialGuide::LeavesChoice(Step step) {
  step.close_callback = Calls([this] { SetHighlightCommandButtons(); });
  step.destroy_callback = Calls([this] { StartTapWaitRoutine(); });
  return step;
}

Ref<Object> TutorialGuide::ActionButtons() const { return view.actionButtons->panel->object; }
Ref<Object> TutorialGuide::CommuSelection() const { return view.commuButtonsRenovate->GetTransform(); }

Ref<Object> TutorialGuide::ActionButton(CommandType command) const {
  return IsGarden() ? Ref<Object>(view.actionButtons->GetButton(command)->object) : ActionButtons();
}

// Lights up one part of the part's result from behind. While it isn't the diagram, the diagram is darkened.
Callback<> TutorialGuide::Lights(ResultPart part) {
  // Each call sets the whole state, so the parts can be shown in any order and nothing has to be
  // switched off first. With rank (1), image 1 goes on and 0, 2 and 3 go off. With none (4) no
  // index matches, and all four go off.
  return Calls([this, part] {
    for (int i = 0; i < int(ResultPart::none); ++i) view.partResult->SetActiveTutorialWhiteImage(i, i == int(part));
    if (part == ResultPart::params || part == ResultPart::none)
      view.partResult->diagram->HidePartResultDiagramMask();
    else
      view.partResult->diagram->ShowParamDiagramMask();
  });
}

Callback<> TutorialGuide::LightsInFinalResult(int part) {
  return Calls([this, part] {
    for (const int i : {0, 1}) view.scenarioResult->SetActiveTutorialWhiteImage(i, i == part);
  });
}

// ---- commus

constexpr auto partnersHelp =
    "パーティにいる魔法使いも\n気分次第で交流の手伝いをしてくれる。\n魔法使いはマイペースなやつが多いんだ。";
constexpr auto morePartnersHelpMore = "交流に参加する魔法使いが多いほど、\n育成にも有利になるからな。";
constexpr auto chooseOne = "まずはあんたが\n好きな交流を選んでくれ。";

void TutorialGuide::SetTutorial1() {
  Steps steps{
      Says("この育成スポットで俺たちはあんたと交流し、\n様々な体験をして心を成長させていく。\n"
           "心の強さが魔法使いの強さに繋がるんだ。",
           MiddleLeft()),
      Asks(ActionButton(CommandType::Commu), Over(view, CommandType::Commu), down,
           {.serifu = "まずは魔法使いと交流してみよう。\n『交流』ボタンを押してみてくれ。"}),
  };
  // The tour is part of the same script as the request to press the button, so it is built before
  // the player opens the commus; their controls must already exist in the view.
  Append(steps, IsGarden() ? TourOfCommusInGarden() : TourOfCommus());
  if (startsOver)
    steps.insert(steps.begin(),
                 Says("おかえり、賢者様。最初の育成は、\n途中で閉じるとはじめからになるんだ。", MiddleLeft()));
  Play(steps);
}

TutorialGuide::Steps TutorialGuide::TourOfCommus() {
  // One sentence is spread over the steps, so that each type is named while its own button is
  // lifted. The arrows are 140 apart around x = 0: -280, -140, 0, 140 and 280.
  const auto shows = [this](std::string line, ParamType param, Vec2 arrow) -> Step {
    return {.serifu = std::move(line),
            .arrow_pos = arrow,
            .arrow_pos_ref = down,
            .highlight_images = {view.commuButtonsRenovate->GetCommuButton(param).object},
            .return_all_images = true};
  };
  const Ref<Object> partners = view.partnerCharacter->GetTransform();
  return {
      PutsBack({.serifu = "交流は", .highlight_images = {CommuSelection()}}),
      shows("パッション", ParamType::Passion, At(-280, -389, -313)),
      shows("ハッピー", ParamType::Happy, At(-140, -389, -313)),
      shows("リラックス", ParamType::Relax, At(0, -389, -313)),
      shows("クール", ParamType::Cool, At(140, -389, -313)),
      shows("プライドの5つの種類がある。", ParamType::Pride, At(280, -389, -313)),
      PutsBack({.serifu = partnersHelp, .highlight_images = {partners}}),
      {.serifu = morePartnersHelpMore},
      PutsBack({.serifu = chooseOne, .highlight_images = {CommuSelection()}, .restrict_tap_highlight = true}),
  };
}

TutorialGuide::Steps TutorialGuide::TourOfCommusInGarden() {
  // These children are looked up by name, so the names must match the objects in the views.
  const Ref<Object> commus = CommuSelection()->Find("button"), risk = CommuSelection()->Find("plate_happening");
  Object& partners = view.partnerCharacter->GetTransform();
  const Ref<Object> plate = partners.Find("plate_ikusei_partnerchara");
  // The last step lifts the partners and would let a tap reach their plate. The plate's button is
  // therefore off from the start of that step until it closes; without the second call it would
  // stay off afterwards.
  const auto enablesPlate = [this, plate](bool isOn) {
    return Calls([plate, isOn] { plate->Get<Z8Button>()->SetOn(isOn); });
  };
  return {
      PutsBack({.serifu = "交流は、パッション、ハッピー、リラックス、\nクール、プライドの5つの種類がある。",
                .highlight_images = {commus}}),
      PutsBack({.serifu = partnersHelp, .highlight_images = {plate}}),
      {.serifu = morePartnersHelpMore},
      PutsBack({.serifu = chooseOne,
                .highlight_images = {partners, commus, risk},  // the highlight of "partners" lies below the others
                .restrict_tap_highlight = true,
                .pass_start_callback = enablesPlate(false),
                .close_callback = enablesPlate(true)}),
  };
}

// Two requests without the guide or a line: first the button, then a commu. The second has no
// arrow, since no particular commu is asked for.
void TutorialGuide::ShowArrowCommuButtonSelect() {
  Play({Asks(ActionButtons(), Over(view, CommandType::Commu), down), Asks(CommuSelection(), {}, none)}, false);
}

void TutorialGuide::SetTutorial2() {
  // The names come from the course, not from a comparison of the parameters before and after, so
  // the line is right as long as turn 1 raises these two.
  const auto [first, second] = course.GetParamsOfTurn1();
  Play({Says(fmt::format("『{}』と『{}』が\n成長したみたいだな{}", GetParamName(first), GetParamName(second),
                         IsGarden() ? "。" : ""),
             bottom, win),
        Says("こんな風に賢者様が\n魔法使いと交流を重ねることで、\n心が少しずつ育っていくんだ。"),
        {.serifu = "この調子で、\n交流を続けてみよう。", .show_curtain = false, .destroy_callback = Releases(1)}});
}

// ---- rest, characteristics and the sage book

void TutorialGuide::SetTutorial3() {
  const Vec2 underStamina = At(-65, 460, 390);
  // The script spans the rest itself: one step asks for the button, and the next speaks of the
  // recovered stamina. The stage of restTurn is released at the very end, when the guide closes.
  Play({Says("よし、順調だな。", bottom, win),
        {.serifu = "ん？　魔法使いの『スタミナ』が\n減ってきているみたいだ……。\nこれは心が疲れている状態に近い。",
         .arrow_pos = underStamina,
         .highlight_images = {view.basicInfo->stamina->object}},
        {.serifu = "このまま無理に交流を続けると\n失敗をすることがあるから注意してくれ。",
         .animation = lose,
         .arrow_pos = underStamina},
        Asks(ActionButton(CommandType::Rest), At(274, -530, -493), up,
             {.serifu = "少し魔法使いを休ませよう。\n『休む』を選んでくれ。", .mini_pos = MiddleLeft()}),
        PutsBack(Says("よし。スタミナが回復して、\n元気になったみたいだ。\nこのまま交流を続けられるぜ。", {}, win)),
        Ends(Releases(Course::restTurn))});
}

void TutorialGuide::SetTutorial4() {
  Play(
      {Says("『特性』を獲得したな。", bottom), Says("交流中にこんな風に\n『特性』を獲得することがある。"),
       Says("今回は交流に参加してくれた\n魔法使いがくれたものみたいだな。"),
       Says(
           "『特性』をたくさん持っていると、\n魔法使いが特別な姿に覚醒したり、\n厄災の討伐を有利に進めたりできるんだ。",
           {}, win),
       Ends(Releases(Course::partnerGiftTurn))});
}

// The sage book itself moves on through these steps.
void TutorialGuide::AddTutorialPass4() {
  // Worked out when the script starts, although the line is said later, inside the book. With
  // equal parameters there is no top or lowest to name, so the balanced line is chosen.
  const auto [areAllEqual, top, lowest] = Course::ExtremesOf(data.GetCurrentParam());
  const std::string verdict = areAllEqual
                                  ? "全体的にバランス良く\n交流をしてくれたみたいだな。"
                                  : fmt::format("……なるほど。\n『{}』が高いが『{}』\nが低めな魔法使いに育ちそうだ。",
                                                GetParamName(top), GetParamName(lowest));
  SageBookMissionCharacterWindow& book = *view.SageBook;
  Steps steps{
      Asks(ActionButton(CommandType::SageBook), Over(view, CommandType::SageBook), down,
           {.serifu = "魔法使いがどんな姿に\n覚醒するのかが気になるのか？\nなら、ここを押してみてくれ。",
            .mini_pos = MiddleLeft()}),
      PutsBack({.serifu = "どうだ、\n魔法使いの未来の姿が\n少し見えたんじゃないか。",
                .show_curtain = false,
                .animation = win,
                .mini_pos = Corner(),
                .serifu_pos_ref = right}),
      AsksInBook(
          book.GetTabButtonTransform(Tab::Status), up,
          {.serifu = "育成途中の覚醒キャラの\n詳細なステータスは\nここから確認できるぜ。", .show_curtain = IsGarden()}),
      PutsBack(Says(verdict)),
      Says("ひとつのパラメータを重点的に伸ばすのも\n均等に伸ばすのもあんた次第だ。\n"
           "好きなように魔法使いを育ててみてくれ。"),
  };
  if (IsGarden()) Append(steps, TourOfTerms());
  // From below, since the button that chooses a goal is above it.
  steps.push_back(AsksInBook(book.GetCloseButtonTransform(), up, {.mini_pos = IsGarden() ? Vec2() : MiddleLeft()}));
  Play(steps);
}

TutorialGuide::Steps TutorialGuide::TourOfTerms() {
  SageBookMissionCharacterWindow& book = *view.SageBook;
  SageBookMissionCharacter::SageBookSelectWindow& forms = book.GetSelectWindow();
  const Object& shown = *forms.miniCharaParent;
  // The arrow's x is fixed at 0, and its y is the top edge of the form: at y = 100 with a height
  // of 300, that is 250.
  Step choosesGoal = Asks(forms.miniCharaParent, {0, shown.LocalPosition().y + shown.Size().y / 2}, down, {});
  // OnceChosen moves the script on when a form has been chosen, so the request to confirm doesn't
  // come before there is something to confirm. The callback is bound to the window, not to the
  // guide's scope.
  choosesGoal.click_callback = {forms, [&forms] {
                                  forms.HideSkills();
                                  forms.OnceChosen(MiniTutorialController::SkipIfRunning);
                                }};
  Step confirms = AsksInBook(forms.okButton->object, down, {});
  // Must come after AsksInBook, which replaces the list of highlights with the OK button alone.
  confirms.highlight_images.push_back(forms.miniCharaParent);  // the player may still choose another form
  return {
      AsksInBook(book.GetTabButtonTransform(Tab::Terms), up, {.serifu = "次はここを見てみてくれ。"}),
      AsksInBook(book.GetSelectButtonTransform(), down, {}),
      PutsBack(Says("『賢者メモ』では、\n覚醒キャラの一覧が確認できるぞ。")),
      Says("それぞれの姿に覚醒させるのに必要な\nパラメータや特性が記録されてるんだが……。"),
      Says("ほら。\nまだこんなに見たことのない\n覚醒キャラがいるみたいだ。"),
      Says("賢者様、これからたくさん育成をして、\n俺たちをいろんな姿に覚醒させてくれ。"),
      Says("気になる姿を目標に選んで、\n「OK」を押してくれ。今回は届かなくても、\n次の育成の目印になるぜ。"),
      choosesGoal,
      confirms,
  };
}

// ---- the free turns

void TutorialGuide::SetTutorial5() {
  // The choice is given back in a separate last step, so the advice stays in the balloon while the
  // guide closes.
  Play({Says("育成の基本は、交流をして『パラメータ』や\n『特性』を手に入れる。\n『スタミナ』が減ったら休む、だ。",
             MiddleLeft()),
        Says("もし他にわからないことが\nあったら遠慮なく聞いてくれよな。\nさあ、この調子で交流を続けてみよう。", {},
             win),
        LeavesChoice(Ends())});
}

void TutorialGuide::SetTutorial6() {
  Play({Says("正解だ。あんたのおかげで\n魔法使いが元気になったようだ。", MiddleLeft(), win),
        LeavesChoice(Says("それじゃあ、交流を続けよう。"))});
}

void TutorialGuide::SetTutorial7() {
  // Nothing is released and no choice is given back here: the script ends with the request, and
  // the player's tap on the button carries the run on.
  Play({Says("おさらいになるが、\nスタミナが低い状態で交流を続けると、\n今のように交流に失敗することがある。",
             MiddleLeft(), lose),
        Asks(ActionButton(CommandType::Rest), At(274, -530, -493), up,
             {.serifu = "そんな時は『休む』を選んで\nスタミナを回復してやるといい。"})});
}

void TutorialGuide::SetHighlightCommandButtons() {
  isPlayerFree = true;
  // One step lifts both the action buttons and the commus, so the player can go back and forth
  // between them without a new script.
  Play({{.show_curtain = false,
         .highlight_images = {ActionButtons(), CommuSelection()},
         .restrict_tap_highlight = true}},
       false);
}

void TutorialGuide::ShowGuideMiniKyaraPass() {
  Play({LeavesChoice(
      Says("何を選べばいいかわからなくなった時は、\n『交流』を選ぶといいぞ。\nスタミナが減ってきたら『休む』だ。",
           {-119, -479}))});  // the guide's wrench ends above the button's name
}

// ---- episodes and the condition

void TutorialGuide::SetTutorial8() {
  Play({Says("育成を続けていると今のように\n途中で『エピソード』が\n発生することがある。", MiddleLeft()),
        Says("『エピソード』によって、\nパラメータや特性をもらったり、\n体調が変化することもあるんだ。"),
        Says("育成スポットや連れて行く魔法使いによって\n発生する『エピソード』は違うらしいぜ。"),
        {.serifu = "こうやって、あんたが俺たちのことを\n少しずつ知ってくれると嬉しいな。",
         .show_curtain = false,
         .destroy_callback = Releases(Course::episodeTurn)}});
}

void TutorialGuide::SetTutorial9() {
  const Step keepsLine{.show_curtain = false, .leave_last_serifu = true};
  // The first step lifts a list of objects without returning them; the second does that. There is
  // no release here, because the run goes on with the commu that the player chooses.
  Play({{.serifu = "今は『良好』の状態みたいだな。\n魔法使いの体調がいいときは\nいいことがたくさん起こるんだ。",
         .animation = win,
         .mini_pos = {-208, -124},
         .arrow_pos = At(15, 540, 470),
         .highlight_images = view.basicInfo->transformExceptForStaminaBar},
        PutsBack(Says("……少し想像しにくかったか？\nなら、実際に見てやってくれ。", MiddleLeft())),
        Asks(ActionButtons(), Over(view, CommandType::Commu), down, keepsLine),
        Asks(CommuSelection(), {}, none, keepsLine)});
}

// ---- the end

void TutorialGuide::SetTutorial10() {
  view.systemButtons->SetEnabledAutoButton(true);  // the guide is about to introduce it
  // One script covers the end of two turns and the part's result. The stages are therefore
  // released by click_callback in the middle of the list, as destroy_callback would wait for the
  // end of the whole script.
  Steps steps{
      Says("パラメータが大幅に\nアップしたみたいだな。", bottom),
      Says("体調は交流に大きく影響する。\nできるだけ、\n気にしてくれると嬉しいよ。"),
      {.show_curtain = false,
       .end_auto_next_pass = true,
       .leave_last_serifu = true,
       .click_callback = Releases(Course::greatSuccessTurn)},
      {.serifu = "……賢者様。\n俺の話を聞いてくれてありがとう。\n一旦、説明は以上だ。", .mini_pos = MiddleLeft()},
      {.serifu = "あんたと交流を重ねることで、\n心を繋げた魔法使いが成長していく。\nこれが育成の考え方だ。"},
      {.serifu = "オート機能もあるから、\n必要であれば活用してくれ。",
       .arrow_pos = At(79, -564.7f, -497.5f),
       .arrow_pos_ref = down,
       .highlight_images = {view.systemButtons->autoButton->object}},
      PutsBack(Says("それじゃあ、\n今回の育成はこれで終わりにしよう。", {}, win)),
      {.show_curtain = false,
       .mini_pos = Corner(),  // before the part's result appears
       .restrict_tap_highlight = true,
       .click_callback = Releases(Course::lastTurn)},
  };
  // The tour is built here too, before the result is shown. The presenter moves the script on
  // through SkipIfRunning when the part's result is due.
  Append(steps, TourOfPartResult());
  Play(steps);
}

TutorialGuide::Steps TutorialGuide::TourOfPartResult() {
  const PartResultView& result = *view.partResult;
  const auto shows = [this](std::string line, ResultPart part, Ref<Object> target, Step step = {}) {
    step.serifu = std::move(line);
    step.highlight_images = {target};
    step.pass_start_callback = Lights(part);
    return PutsBack(std::move(step));
  };
  // Read as SetTutorial10 starts, so the parameters must already be final by then: a later change
  // wouldn't reach the verdict.
  const Course::Extremes extremes = Course::ExtremesOf(data.GetCurrentParam());
  const std::string verdict =
      extremes.areAllEqual ? "全てのパラメータが\nバランスよく伸びているみたいだな。"
                           : fmt::format("『{}』が\n高い魔法使いに育ったみたいだな。", GetParamName(extremes.top));

  Steps steps{{.serifu = "育成にはパートが最大4つある。\nそれぞれのパートが終わるたびに、\n"
                         "このパートリザルトの画面が表示されるんだ。",
               .show_curtain = false,
               .serifu_pos_ref = right}};
  // The garden run explains the power rank before the score and adds a line on it. This order
  // differs from ResultPart, which does no harm because Lights resets the other images.
  if (IsGarden())
    Append(steps, {shows("ここにパワーランクが表示される。\n覚醒キャラのおおよその強さがわかるぞ。", ResultPart::rank,
                         result.powerRankTransform),
                   shows("ここではスコアが表示される。\n特性を沢山獲得すると高スコアが狙えるぜ。", ResultPart::score,
                         result.scoreObject),
                   {.serifu = "スコアが高いと\n覚醒キャラも強くなりやすいから、\n育成する時は気にかけてみてくれ。"}});
  else
    steps.push_back(shows("ここでは獲得スコアが表示される。", ResultPart::score, result.scoreObject));
  // The line about 『真面目』 is fixed text, so the run has to give the character that characteristic.
  // It sets no lights, and the characteristics stay lit from the step before. The final request
  // turns the lights off and uncovers the diagram.
  Append(steps,
         {shows("これがこいつのパラメータだ。\n" + verdict, ResultPart::params, result.diagram->object),
          shows("育成中に獲得した\n特性もここで確認ができる。", ResultPart::characteristics,
                result.characteristics->object),
          {.serifu = "……なるほど。この魔法使いは\n『真面目』の特性を\n持っているみたいだ。"},
          Asks(result.kakuseiButton, overAwakenButton, down,
               {.serifu = "育成をもう少し続けることもできるんだが、\n今回は『このまま覚醒』\nボタンを押してみてくれ。",
                .mini_pos = MiddleLeft(),
                .serifu_pos_ref = up,
                .pass_start_callback = Lights(ResultPart::none)})});
  return steps;
}

void TutorialGuide::SetHighlightKakuseiButton() {
  Play({Asks(view.partResult->kakuseiButton, overAwakenButton, down, {})}, false);
}

void TutorialGuide::SetTutorial12() {
  // Indexes of the two images in the final result; -1 equals neither, so the last step turns both
  // off.
  constexpr int rank = 0, cards = 1, nothing = -1;
  const ScenarioResultView& result = *view.scenarioResult;
  Play({Says("ここは『育成リザルト画面』だ。\n実は育成をすると俺たちだけでなく、\n賢者様も一緒に成長することができる。",
             {-188, -613}),
        {.serifu = "経験値が溜まると、\nあんたの賢者としてのレベルも\nどんどん上がっていくんだ。",
         .highlight_images = {result.userRankObject},
         .pass_start_callback = LightsInFinalResult(rank)},
        PutsBack(
            {.serifu = "あと、育成した魔法使いはもちろん、\nサポートとして連れて行ったやつらも\n経験値は貰えるからな。",
             .highlight_images = {result.cardExpObject},
             .pass_start_callback = LightsInFinalResult(cards)}),
        Asks(result.okButton, Over(*result.okButton), down,
             {.serifu = "それじゃあ、\n『OK』ボタンを押してくれ。",
              .pass_start_callback = LightsInFinalResult(nothing)})});
}

void TutorialGuide::SetTutorial13() {
  const Ref<Object> ok = view.scenarioResult->kakuseiCharaWindowOKButton;
  // The tutorial's progress is set on the tap before the last request, so it is already in place
  // when the OK button leads out of the run. That callback uses nothing of the guide, and so isn't
  // bound to its scope.
  Play({{.serifu = "よし、無事覚醒キャラになったな！\nここではあんたが育てた魔法使いの最終的な\n"
                   "ステータスや特性を確認することができる。",
         .show_curtain = false,
         .animation = win,
         .mini_pos = Corner(),
         .serifu_pos_ref = right},
        Says("ちなみに、同じ魔法使いを育成しても、\n育成中にあんたの行動によって、\n最終的な強さも姿も変化するんだ。"),
        Says("つまり、ひとりとして\n同じ覚醒キャラはいないし、\n作ることもできないってことさ。"),
        Says("育成スポットを変えたり、\n一緒に連れて行く魔法使いを変えたり、\nいろんな育成を試してみてくれ。"),
        {.serifu = "そうそう、一度育成した魔法使いの\nカードは覚醒してもなくなることは\nないから安心してくれよ。",
         .show_curtain = false,
         .click_callback = [] { TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_home2); }},
        Asks(ok, Over(*ok), down,
             {.serifu = "これで育成についての説明は以上だ。\nお疲れ、賢者様。\nさあ、元の場所に戻ろうぜ。",
              .animation = win,
              .mini_pos = {-230, -490},
              .serifu_pos_ref = up})});
}

}  // namespace Ikusei
