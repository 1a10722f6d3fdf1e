/*
 * Fills the hall's windows and hands back the player's choice as an Answer. Choose and Open return
 * that answer as soon as the window is opening, and OnClosed gives it its value later. A
 * confirming step therefore only sets a field and calls Close; closing in another way leaves the
 * field as it was and yields -1 or false. The dish window opens the confirm window for an unlocked
 * dish and closes itself only if that one returns true.
 */
#include "events/story_rally/dining_hall/dining_windows.h"

#include "cooking/common/face_row.h"
#include "core/format.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/dining_hall/dining_hall.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/names.h"
#include "util/text.h"

using namespace Manager;

namespace StoryRally {

// ---- guests

Answer<int> StoryRallyDiningHallCharacterSelectWindow::Choose(int chosen) {
  for (int chara = 1; chara <= mainCharaCount; ++chara) {
    const auto& character = Store().chara_info_table->GetCharaInfo(CharaId(chara));
    // kuni counts from 1, so a character with kuni 3 goes under countries[2]. at() throws if the
    // list has no such entry.
    Object& cell = Instantiate(TemplateNamed("StoryRally::GuestFace"), countries.at(size_t(character.kuni) - 1).Get());
    cell.SetName(fmt::format("Guest{}", chara));
    ShowSprite(*cell.Find("Face")->Get<Image>(), fmt::format("common_icon_chara_{}", chara));
    // `chara` is captured by value, since the loop variable is gone by the time of the tap.
    cell.Get<Z8Button>()->OnClick.Add(*this, [this, chara] { Mark(chara); });
    marks.emplace_back(chara, *cell.Find("Mark"));
  }
  // Needs the finished list of marks. It also copies the parameter into the field of the same
  // name, so that confirming without a tap on a face returns this character.
  Mark(chosen);
  window->Open();
  return answer;
}

void StoryRallyDiningHallCharacterSelectWindow::Mark(int chara) {
  chosen = chara;
  for (const auto& [one, mark] : marks) mark->SetActive(one == chara);
}

void StoryRallyDiningHallCharacterSelectWindow::OnOk() {
  // Has to be set before Close, because OnClosed gives -1 without it.
  answers = true;
  Close();
}

void StoryRallyDiningHallCharacterSelectWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&StoryRallyDiningHallCharacterSelectWindow::countries, &StoryRallyDiningHallCharacterSelectWindow::OnOk>();
}

// ---- dishes

std::string UnlockCondition(int food) {
  // Follows the dish to its peek row, from there to the course and then to the country. If one
  // link is missing, the later lookups are skipped and the text is empty.
  const auto* peek = Store().eventStoryRallyPeekTable->GetInfoByFoodId(food);
  const auto* course = peek ? Store().eventStoryRallyCourseTable->GetInfo(peek->course_id) : nullptr;
  const auto* group = course ? Store().eventStoryRallyGroupTable->GetInfoByGroupId(course->story_group_id) : nullptr;
  return group ? fmt::format("{} {}で\n該当の「覗く」ストーリーを読む", group->name, course->course_name) : "";
}

Answer<int> StoryRallyDiningHallFoodSelectWindow::Choose(EventId event, std::shared_ptr<EventStoryRallyInfo> info) {
  // OnDish needs the event after this method has returned.
  this->event = event;
  for (const auto& dish : Store().eventStoryRallyFoodTable->GetInfosByEventId(event)) {
    // Is worked out once, as the window is filled; the tap handler keeps the same value.
    const bool isOpen = info && info->IsFoodOpen(dish.food_id);
    Object& cell = Instantiate(TemplateNamed("StoryRally::DishCell"), cells.Get());
    cell.SetName(fmt::format("Dish{}", dish.food_id));
    ShowSprite(*cell.Find("Icon")->Get<Image>(), Format(Util::story_rally_food_icon_prefix, dish.food_id));
    cell.Find("Name")->Get<Text>()->SetText(dish.food_name);
    cell.Find("Lock")->SetActive(!isOpen);
    cell.Get<Z8Button>()->OnClick.Add(*this, [this, isOpen, food = dish.food_id] {
      if (isOpen)
        StartTask(OnDish(food));
      else
        Dialog::Notice("この料理の解放条件", UnlockCondition(food)).OrTapBeside().Show();
    });
  }
  window->Open();
  return answer;
}

Task<> StoryRallyDiningHallFoodSelectWindow::OnDish(int food) {
  auto& details = Instantiate<StoryRallyDiningHallFoodConfirmWindow>(&object);
  // If the player declines, this window stays open and `food` is still -1, so another dish can be
  // chosen.
  if (!co_await details.Open(food, Held(HungerPointItem(event)))) co_return;
  // Set before Close, as OnClosed gives this field as the answer. Here `food` alone would mean the
  // parameter.
  this->food = food;
  Close();
}

void StoryRallyDiningHallFoodSelectWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&StoryRallyDiningHallFoodSelectWindow::cells>();
}

// ---- a single dish

Answer<bool> StoryRallyDiningHallFoodConfirmWindow::Open(int food, std::optional<int> points) {
  const auto& dish = OrEmpty(Store().eventStoryRallyFoodTable->GetInfo(food));
  nameText->SetText(DishName(food));
  ShowSprite(*icon, Format(Util::story_rally_food_icon_prefix, food));
  // The cooks' faces come from the dish's own row, while the comments below come from a table of
  // their own, with one line for each row.
  cooks->Show(Cooking::FacesOf(dish.cooking_character_ids));
  for (const auto& talk : Store().eventStoryRallyCookingFoodTalkTable->GetInfos(food)) {
    Object& row = Instantiate(TemplateNamed("StoryRally::DishTalk"), talks.Get());
    row.Find("Plate/Name")
        ->Get<Text>()
        ->SetText(Store().chara_info_table->GetCharaInfo(CharaId(talk.character_id)).chara_name);
    row.Find("Plate")->Get<Image>()->SetColour(Util::GetSkillNameOutlineColor(CharaId(talk.character_id)));
    row.Find("Words")->Get<Text>()->SetText(
        fmt::format("「<indent=1em><margin-right=1em>{}<margin-right=0>」", talk.comment));
  }
  for (const Ref<Image>& image : pointIcons)
    ShowSprite(*image, Format(Util::item_icon_prefix, int(HungerPointItem(dish.event_id))));
  // Without points there is no price and no button to decide, so the close button moves to the
  // middle axis and keeps its height.
  if (!points) closeButton->SetAnchoredPosition({0, closeButton->AnchoredPosition().y});
  price->SetActive(points.has_value());
  decideButton->object.SetActive(points.has_value());
  currentText->SetText(Util::Get3DigitSring(points.value_or(0)) + "pt");
  costText->SetText(fmt::format("-{}pt", dish.cost_count));
  // With 250 points a dish for 300 can't be ordered, while one for exactly 250 can. For a dish
  // that is only shown, the button is already hidden.
  SetUsable(*decideButton, points.value_or(0) >= dish.cost_count);
  window->Open();
  return answer;
}

void StoryRallyDiningHallFoodConfirmWindow::OnDecide() {
  // Set before Close, for OnClosed to give.
  isDecided = true;
  Close();
}

void StoryRallyDiningHallFoodConfirmWindow::Describe(Description& d) {
  using T = StoryRallyDiningHallFoodConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::nameText, &T::currentText, &T::costText, &T::icon, &T::pointIcons, &T::cooks, &T::talks, &T::price,
            &T::decideButton, &T::closeButton, &T::OnDecide>();
}

}  // namespace StoryRally
