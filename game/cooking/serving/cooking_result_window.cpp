/*
 * Presents the finished dish and leads from there to the table. Init fills the window with the
 * values from before cooking, and once it is open, StartLevelGaugeAnimation moves the gauge to the
 * new experience, announces new recipes and starts the tutorial if one is due. Until that is done,
 * isAnnouncing blocks serving and the choice of another guest. Serve then sends the request and,
 * if it succeeds, changes to the eating scene; isTap keeps it from being sent twice.
 */
#include "cooking/serving/cooking_result_window.h"

#include "cooking/common/announcements.h"
#include "cooking/common/face_row.h"
#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "cooking/kitchen/character_select_window.h"
#include "cooking/kitchen/cooking_scene_controller.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "data/cooking/cooking_tables.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/z8_window.h"
#include "net/cooking_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"

using namespace Manager;

namespace Cooking {

using Window = CookingResultWindow;

static CookingTopController& Top() { return *CookingTopController::Instance(); }
static const CookwareLevelTable& Levels() { return *Store().cookware_level_table; }

void Window::Init(Cooktool tool, FoodId food, Taste taste, CookResult result) {
  saveTool = tool;
  saveFoodId = food;
  saveTaste = taste;
  saveResult = result;
  // A dish that is still waiting to be served is taken from the kitchen's data. A dish just cooked
  // comes from the reply that ended the cooking.
  const bool isResumed = Kitchen().cooking_data.IsWaiting();
  const CookingData dish = isResumed ? Kitchen().cooking_data : Store().cooking_end_info->cooking_data;
  // When a waiting dish is shown again, its guest and cookware have to be put back. This must
  // happen before saveFirstCharaId is read from the top controller below.
  if (isResumed) {
    Top().SetCharacter(dish.select_chara_id);
    Store().cookingScreenDisplayInfo->SetCooktool(tool);
  }
  beforeExp = dish.before_cookware_exp;
  afterExp = dish.after_cookware_exp;
  saveFoodIds = dish.cookware_recipe_ids;
  saveBirthdayCharaId = dish.birthday_chara_id;
  saveFirstCharaId = Top().SelectChara();

  cookToolIconImage->SetSprite(IconOf(tool));
  // The gauge and the level start from the old experience, so that the animation has something to
  // add.
  cookTookLevelGaugeImage->SetFillAmount(Levels().GetExpPercentual(beforeExp));
  ShowLevel(Levels().GetInfoByExp(beforeExp).level);
  recipeText->SetText(Store().cookingFoodTable->GetInfo(food, taste).name);
  recipeInfoText->SetText(Store().cookingFoodBasicTable->GetInfo(food).description);
  recipeFrameImage->SetSprite(PlateOf(taste));
  ShowFood(*recipeIconImage, food);
  // Lights as many stars as the value of the result: with 2, stars 0 and 1 are lit and the rest
  // stay dark.
  for (size_t i = 0; i < starImages.size(); ++i) starImages[i]->SetSprite(StarFor(int(i) < int(result)));
  faces->Show(FacesOf(food, taste));
  characterReselectButtonMask->SetActive(saveBirthdayCharaId != CharaId());
  SetReSelectCharaId(saveBirthdayCharaId != CharaId() ? saveBirthdayCharaId : saveFirstCharaId);
  // Set before the window opens, so that no button can serve the dish ahead of the announcements.
  isAnnouncing = !saveFoodIds.empty() || Kitchen().cooking_data.NeedTutorial();
  z8Window->Open([this] { StartTask(StartLevelGaugeAnimation()); });
  AudioManager::Instance()->PlaySe(Util::cooking_window_popup_se);
}

// ---- the cookware's experience

void Window::ShowLevel(int level) {
  // The level is capped for display, so a level beyond the table's maximum still shows the
  // maximum.
  cookToolLevelText->SetText(fmt::format("Lv. <size=26>{}</size>", std::min(level, Levels().GetMaxLevel())));
}

// Fills the gauge once for each level gained and then up to the remainder. From level 3 to 5, it
// fills up, shows 4 and empties, fills up, shows 5 and empties, and then stops at the share
// reached within level 5. Without a new level, it makes just the last move.
Task<> Window::StartLevelGaugeAnimation() {
  const int last = Levels().GetInfoByExp(afterExp).level;
  for (int level = Levels().GetInfoByExp(beforeExp).level; level <= last; ++level) {
    const bool isFilled = level < last;
    co_await FillTo(*cookTookLevelGaugeImage, isFilled ? 1 : Levels().GetExpPercentual(afterExp), 0.5);
    if (!isFilled) break;
    ShowLevel(level + 1);
    cookTookLevelGaugeImage->SetFillAmount(0);
  }
  // Each announcement is awaited, so the windows for several recipes appear one after the other.
  for (const FoodId food : saveFoodIds) {
    auto& news = Instantiate<CookingItemGetWindow>(&object);
    news.GetRecipeInit(food, saveTool, afterExp, 0);
    co_await news.Show();
  }
  // Serving has to be unlocked before the tutorial, which ends by asking the player to serve.
  isAnnouncing = false;
  OpenTutorials();
}

// ---- serving

void Window::SelectCharacter() {
  // A birthday dish is meant for one character, so its guest can't be changed. Nor can any guest
  // once the request is on its way.
  if (saveBirthdayCharaId != CharaId() || isAnnouncing || isTap) return;
  // This window closes while the player chooses. The first callback takes over the choice, and the
  // second opens the window again and, in the tutorial, points to the serve button only after it
  // has opened.
  Instantiate<CharacterSelectWindow>(object.Parent())
      .ReInit(Top().SelectChara(), saveFoodId, saveTaste, {*this, [this](CharaId chara) { SetReSelectCharaId(chara); }},
              {*this, [this] {
                 z8Window->Open([this] {
                   if (Kitchen().cooking_data.NeedTutorial()) OpenTutorial3();
                 });
               }});
  z8Window->Close();
}

void Window::SetReSelectCharaId(CharaId chara) {
  characterReSelectButton->SetTab(chara != saveFirstCharaId);
  receiverText->SetText(fmt::format("{}に振る舞う", NameOf(chara)));
  // The guest of a birthday dish is not remembered, so the player's own choice stays as it was.
  if (saveBirthdayCharaId == CharaId()) Top().RememberChara(chara);
}

void Window::OnBehaveButton() {
  if (isAnnouncing) return;
  MiniTutorialController::SkipIfRunning();
  StartTask(Serve(saveBirthdayCharaId != CharaId() ? saveBirthdayCharaId : Top().SelectChara()));
}

// Saves the tutorial's serving before sending it, so that it is shown to the end even if the reply never arrives.
Task<> Window::Serve(CharaId chara) {
  // The order matters: during the announcements, the function returns before isTap is set, so a
  // later tap still works. After a success isTap stays set, because the scene changes; only a
  // failed request clears it for another try.
  if (isAnnouncing || std::exchange(isTap, true)) co_return;
  if (Kitchen().cooking_data.NeedTutorial())
    Serving{.chara = chara,
            .food = saveFoodId,
            .taste = saveTaste,
            .result = saveResult,
            .beforeAffection = Kitchen().GetCookingCharaInfo(chara).affection}
        .Store();
  // Character 0 means that the player eats the dish, which the second argument tells the server.
  if (co_await PostAndWait(CookEatApi(chara, chara == CharaId())))
    CookingSceneController::Instance()->ChangeEatingDish(Serving::OfStore(chara, saveResult));
  else
    isTap = false;
}

// ---- the tutorial

void Window::OpenTutorials() {
  if (!Kitchen().cooking_data.NeedTutorial()) return;
  // The last entry has no text. It only restores the images and passes on to OpenTutorial2 when
  // the guide is destroyed, so the two guides never overlap.
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "おお！\nさすが賢者、美味しそうなコールスローじゃ。",
        .animation = MiniKyaraAnimation::win,
        .mini_pos = {-250, -440},  // below the name of the dish
        .serifu_pos_ref = PosRef::down},
       {.serifu = "ほっほっほ、\nどうやら調理器具の経験値が\nアップしたようじゃな。",
        .highlight_images = {cookwareGaugeTrans},
        .return_all_images = true},
       {.serifu = "料理を作ることで、調理器具の経験値が増え、\nレベルが上がる。レベルが上がると\n"
                  "新しいレシピが増えるようになっておる。"},
       {.serifu = "どんどん料理をしてレパートリーを増やし、\n我らにどんどん美味しい料理を振舞うのじゃ！",
        .animation = MiniKyaraAnimation::win},
       {.return_all_images = true,
        .end_auto_next_pass = true,
        .destroy_callback = {*this, [this] { OpenTutorial2(); }}}},
      object.Parent());
}

// Taps are limited to the button that changes the guest, so the player goes through
// SelectCharacter, whose closing callback leads on to OpenTutorial3.
void Window::OpenTutorial2() {
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "さて、さっそく料理をいただくとしよう。\nちなみに、ここから料理を振る舞う魔法使いを\n"
                  "選び直すことができる。覚えておくと良いぞ。",
        .mini_pos = {-250, -440},
        .arrow_pos = PointOver(characterReSelectButton->object),
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {characterReSelectButton->object},
        .restrict_tap_highlight = true}},
      object.Parent());
}

void Window::OpenTutorial3() {
  const auto& guide = MiniTutorialController::Instance();
  if (!guide) return;
  // The step is added to the running guide before the skip below, so that the guide has this step
  // to move on to.
  guide->AddInfo({{.arrow_pos = PointOver(*behaveButtonTrans),
                   .arrow_pos_ref = PosRef::down,
                   .highlight_images = {behaveButtonTrans},
                   .return_all_images = true,
                   .restrict_tap_highlight = true}});
  MiniTutorialController::SkipIfRunning();
}

void Window::Describe(Description& d) {
  using T = Window;
  d.Members<&T::z8Window, &T::cookwareGaugeTrans, &T::characterReselectButtonMask, &T::behaveButtonTrans,
            &T::cookToolIconImage, &T::cookTookLevelGaugeImage, &T::recipeFrameImage, &T::recipeIconImage,
            &T::cookToolLevelText, &T::recipeText, &T::recipeInfoText, &T::receiverText, &T::faces,
            &T::characterReSelectButton, &T::starImages, &T::SelectCharacter, &T::OnEatYourselfButton,
            &T::OnBehaveButton>();
}

}  // namespace Cooking
