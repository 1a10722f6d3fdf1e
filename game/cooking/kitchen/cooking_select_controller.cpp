/*
 * Offers the two ways to cook, and decides on opening whether the player stays here. Open
 * refreshes the party button, then either moves on to an unfinished first dish or starts the
 * tutorial if it is due and fades the screen in. The status of party cooking in the store drives
 * the button: while a dish cooks, a countdown task updates the text, and at the end it changes the
 * status and refreshes the button.
 */
#include "cooking/kitchen/cooking_select_controller.h"

#include "cooking/common/guide.h"
#include "core/text.h"
#include "data/cooking/cooking_tables.h"
#include "data/cooking/party_mode_info.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/input_field.h"
#include "net/api_manager.h"
#include "net/cheat_api.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "room/magicalhouse/house.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"
#include "util/servers/environment.h"
#include "util/time_texts.h"

using namespace Manager;

namespace Cooking {

using namespace House;
using Select = CookingSelectController;

static const HouseSubScreenOf<Select> kitchen(HouseScreen::Cooking);

// Returns a reference into the store, so the status that the countdown sets is kept there.
static PartyModeCookingData& Pot() { return Store().party_mode_cooking_info->cookingData; }

static void GoTo(std::string_view scene) {
  // Tells the kitchen that the player came from here. Its Init clears the flag, and plays a voice
  // line if no dish is pending.
  Store().cookingScreenDisplayInfo->MagicalHouseOpen = true;
  SceneManager::Instance()->LoadScene(scene);
}

Task<> Select::Prepare() { return ShowSpriteOfHour(backgroundImage, std::string(Util::kitchen_bg)); }

Task<> Select::Open() {
  debugObj->SetActive(Util::IsDebug());
  UpdatePartyCookingButton();
  const int tutorial = HouseInfo().cooking_tutorial_status;
  const bool hasServed = !TutorialServing().empty();
  // The first dish hasn't been served yet, or the player hasn't seen all of its serving.
  if ((tutorial == 1 && HouseInfo().cooking_status == 1) || (tutorial == 2 && hasServed))
    co_return SceneManager::Instance()->LoadScene("Cooking");
  // Status 1 without a stored serving gets here only if cooking_status isn't 1, and then the
  // tutorial opens again. With a stored serving, it doesn't.
  if (tutorial <= 1 && !hasServed) OpenTutorial();
  co_await FadeGroup(*canvasGroup, true);
  SetScreenName(HouseScreen::Cooking);
}

void Select::UpdatePartyCookingButton() {
  const PartyModeStatus status = Pot().status;
  partyCookingButtonImage->SetSprite(
      FindAsset<Sprite>(status == PartyModeStatus::NotCooking ? "kitchen_door_party" : "kitchen_door_busy"));
  cookingObj->SetActive(status == PartyModeStatus::NowCooking);
  endStampObj->SetActive(status == PartyModeStatus::EndCooking);
  if (status == PartyModeStatus::NowCooking) StartTask(CalcRemainingTime());
}

Task<> Select::CalcRemainingTime() {
  const DateTime end = Pot().endTime;
  // The time left is computed from the end time on each pass, so inexact waits don't add up. An
  // end time in the past skips the loop.
  for (TimeSpan left; (left = Store().GetTimeDifference(end)) > TimeSpan(); co_await Seconds(1))
    timeText->SetText(TimeText::Countdown(left));
  co_await Seconds(1);
  // Must change before the refresh, which would start another countdown if the status were still
  // NowCooking.
  Pot().status = PartyModeStatus::EndCooking;
  UpdatePartyCookingButton();
}

// ---- the buttons

void Select::OnCookingMiniGameButton() { GoTo("Cooking"); }

void Select::OnPartyCookingButton() {
  // A tap does nothing while the dish cooks. A finished dish passes, and leads to the same scene
  // as an empty pot.
  if (Pot().status == PartyModeStatus::NowCooking) return;
  if (Store().party_mode_data->isPartyMode) return GoTo("PartyCooking");
  Instantiate<ReleaseConditionWindow>(winParent.Get()).Init();
}

void Select::OnBackButton() {
  SetScreenName(HouseScreen::MagicalHouseTop);
  gameScreen->SwitchMagicalHouseTopScreen();
}

void Select::OnHomeButton() { ErrorManager::GoHomeAnew(); }

void Select::OnDebugButton() {
  // Both fields must hold a number, or nothing is posted.
  const auto tool = Strings::ToInt(cookwareIdInputField->GetText()), exp = Strings::ToInt(expInputField->GetText());
  if (tool && exp) ApiManager::Instance()->Post(AddCookwareExp(*tool, *exp));
}

// Four steps of talk lead to a last one without text, which points at the button for a single
// dish.
void Select::OpenTutorial() {
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "賢者よ、良いところに来てくれた！\n我らはお腹が空いておるのじゃ。\nそなた何か料理を作ってくれぬか？",
        .mini_pos = {-238, -392},
        .serifu_pos_ref = PosRef::down},
       {.serifu = "えっ、いいの！？\nわーい、やったー！賢者ちゃん、ありがとう！\nかわいい、格好いい、大好きー！",
        .is_merry = true,
        .animation = MiniKyaraAnimation::win},
       {.serifu = "このように、作った料理を魔法使いたちに\n振る舞うことで仲良くなることができる。\n"
                  "親愛度がアップする、というわけじゃな。"},
       {.serifu = "『パーティ料理』を作るのは\n今後の楽しみとして……まずは、\nひとりに振る舞う『料理』を選ぶのじゃ。"},
       {.arrow_pos = PointOver(*miniGameButton),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {miniGameButton},
        .restrict_tap_highlight = true}},
      object.Parent());
}

void Select::Describe(Description& d) {
  using T = Select;
  d.Members<&T::canvasGroup, &T::backgroundImage, &T::partyCookingButtonImage, &T::miniGameButton, &T::endStampObj,
            &T::cookingObj, &T::winParent, &T::debugObj, &T::timeText, &T::cookwareIdInputField, &T::expInputField,
            &T::OnCookingMiniGameButton, &T::OnPartyCookingButton, &T::OnBackButton, &T::OnHomeButton,
            &T::OnDebugButton>();
}

// ---- the note on what unlocks party cooking

void ReleaseConditionWindow::Init() {
  // The level comes from the table, but the three cookwares are named in the text itself, so a
  // change to them must be made here too.
  text->SetText(fmt::format("フライパン・なべ・オーブンをLv{}にする", Store().cooking_global_table->releaseLevel));
}

void ReleaseConditionWindow::Close() { Destroy(object); }

void ReleaseConditionWindow::Describe(Description& d) {
  d.Members<&ReleaseConditionWindow::text, &ReleaseConditionWindow::Close>();
}

}  // namespace Cooking
