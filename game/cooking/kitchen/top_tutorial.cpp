// The tutorial with the first dish: what the guides say in the kitchen.
#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "cooking/kitchen/stuff_controller.h"
#include "framework/controls/z8_tab_button.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"

using namespace Manager;

namespace Cooking {

using Top = CookingTopController;
using Util::IfTall;

bool Top::NeedsTutorial() const { return Kitchen().cooking_data.NeedTutorial(); }

// Finds the icon of the tutorial's ingredient, or falls back to the first icon if no icon has it.
// At least one icon must exist, so CreateFoodstuffView has to have run with a list that isn't
// empty.
StuffController& Top::TutorialStuff() const {
  const auto found = std::ranges::find_if(stuffs, [](const auto& view) { return view->GetItemId() == tutorialStuff; });
  return found == stuffs.end() ? *stuffs.front() : **found;
}

// Begins the guided dish by pointing at the recipe button, the only thing that can be tapped in
// this step. The next part starts when SetFoodstuffList fills the slots.
void Top::OpenTutorial1() {
  // Any status but None also blocks the reset button, until SetFoodstuffList clears it.
  tutorialStatus = TutorialStatus::ShowRecipe;
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "では、さっそく料理の作り方を教えよう。\nなに、難しいことはないから安心せい。",
        .mini_pos = {78, IfTall(-655, -517)},
        .arrow_pos = PointOver(*recipeButtonTrans),
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {recipeButtonTrans},
        .restrict_tap_highlight = true}},
      &object);
}

// Has the player open a taste's tab and then hold an ingredient. It continues the guide that
// OpenTutorial1 started, adding steps to it, so it ends early if there is none.
void Top::OpenTutorial2() {
  // From here SetFoodstuff ignores taps, so the ingredients of the recipe stay as they are until
  // OpenTutorial3 changes the status.
  tutorialStatus = TutorialStatus::TasteChange;
  const auto& guide = MiniTutorialController::Instance();
  if (!guide) return;
  // Tastes count from 1 and the tabs in tasteTab from 0, hence the subtraction.
  Object& delicious = tasteTab[size_t(Taste::Delicious) - 1]->object;
  guide->AddInfo({{.serifu = "えっ、賢者ちゃん、実は味付けにも\nめちゃくちゃこだわりたいタイプ？",
                   .is_merry = true,
                   .mini_pos = {-224, -400},
                   .serifu_pos_ref = PosRef::up,
                   .return_all_images = true},
                  {.serifu = "ならば、玄人向けの\n味付けの方法も伝授してやろう。"},
                  {.serifu = "基本のレシピに材料を追加すると\n味を変えることができるのじゃ。\n"
                             "今回は旨めのコールスローにしてみようかの。"},
                  {.serifu = "そら、『旨味』に触れてみるのじゃ。",
                   .mini_pos = {-30, 80},
                   .arrow_pos = PointOver(delicious),
                   .arrow_pos_ref = PosRef::down,
                   .serifu_pos_ref = PosRef::up,
                   .copy_highlight_images = {delicious},
                   .restrict_tap_highlight = true},
                  {.serifu = "ここで材料を長押し！",
                   .arrow_pos_ref = PosRef::down,
                   .return_all_images = true,
                   .restrict_tap_highlight = true,
                   .pass_start_callback = {*this, [this] {
                                             // The target is looked up when the step begins, not
                                             // when the list of steps is built: the icons are
                                             // refilled by the tab tapped in the step before, and
                                             // until then the ingredient may be on none of them.
                                             auto& step = MiniTutorialController::Instance()->CurrentStep();
                                             step.copy_highlight_images = {TutorialStuff().object};
                                             step.arrow_pos = PointOver(TutorialStuff().object);
                                           }}}});
  // Leaves the step about the recipe button, now that the new steps follow it. The last of them is
  // left in turn by the description window, when the long tap opens it.
  MiniTutorialController::SkipIfRunning();
}

// Each tap on the ingredient leads to the next step.
void Top::OpenTutorial3() {
  // In this status SetFoodstuff moves the guide on at each tap, while emptying a slot, resetting
  // and opening the description are blocked. The two requested taps thus fill two slots and can't
  // be undone halfway.
  tutorialStatus = TutorialStatus::StuffSelect;
  // Both tapping steps use the same icon. It can be found right away, unlike in OpenTutorial2,
  // because this part starts when the description opened from that icon is closed.
  const Ref<Object> stuff = TutorialStuff().object;
  const Vec2 overStuff = PointOver(*stuff);
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu =
            "ここで我にバトンタッチじゃ！\n賢者ちゃんが美味しいコールスローを\n作れるようにきちんと導いてしんぜよう。",
        .animation = MiniKyaraAnimation::attack,
        .mini_pos = {-86, -395},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "さて、材料をふたつ入れてみようかの。\n材料に触れてみるのじゃ。",
        .mini_pos = {-30, 80},  // leaves both the ingredient and its slot visible
        .arrow_pos = overStuff,
        .arrow_pos_ref = PosRef::down,
        .copy_highlight_images = {stuff},
        .restrict_tap_highlight = true},
       {.serifu = "そら、もう一度！",
        .arrow_pos = overStuff,
        .arrow_pos_ref = PosRef::down,
        .restrict_tap_highlight = true},
       {.serifu = "賢者ちゃん今どきっとしなかった？\nコールスローに豚肉を入れるなんて……って\n"
                  "さすがにいかれてるって思わなかった？",
        .is_merry = true,
        .return_all_images = true},
       {.serifu = "心配は無用。\n何故ならこの調理器具は\n魔法の調理器具じゃからのう。"},
       {.serifu = "多少いかれた材料をぶっこんでも\n美味しく出来上がるはずじゃ。"},
       {.serifu = "だが、魔法の調理器具と言えど、\nひとつだけ気をつけねばならぬ。料理には\n"
                  "『拒否材料』というものがあってのう。"},
       {.serifu = "この『拒否材料』をぶっこんでしまうと、\n問答無用で料理が消し炭に\nなってしまうのじゃ……。"},
       {.serifu = "うう、悲しいのう、悲しいのう。", .animation = MiniKyaraAnimation::damage},
       {.serifu = "不安そうな顔をするでない。\n美味しいコールスローになるように\n我らも祈っておる。"},
       {.serifu = "そら『調理開始』に触れるのじゃ。",
        .mini_pos = {-141, IfTall(-625, -500)},
        .arrow_pos = PointOver(*startCookingButtonTrans),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {startCookingButtonTrans},
        .restrict_tap_highlight = true}},
      &object);
}

}  // namespace Cooking
