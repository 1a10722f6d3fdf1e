/*
 * Fills whichever page of the record book is asked for, from the player's record and the master
 * tables. Show turns the page number into one of four layouts; the pages from FoodLineup on share
 * the last one and differ in the dishes they list. Rows are destroyed and built anew at each call,
 * so one page object can serve for different pages. Taps on dishes and chosen phrases leave as
 * events. PickMaxCountFood breaks ties at random, so the favourite is picked outside Show and
 * handed in.
 */
#include "events/story_rally/sage_book/book_pages.h"

#include "core/format.h"
#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/story_rally/dining_hall_tables.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/items/item_tables.h"
#include "data/master/rows.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/sage_book/comment.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<StoryRallySageBookPage> knownStoryRallySageBookPage;

using Page = StoryRallySageBookPage;
using FoodInfo = StoryRallySageBookInfo::FoodInfo;

constexpr int foodsPerPage = 3;

static const StoryRallySageBookInfo& Record() { return *Store().storyRallySageBookInfo; }
static void Write(Object& row, std::string_view path, std::string text) {
  row.Find(path)->Get<Text>()->SetText(std::move(text));
}
static Object& AddRow(std::string_view name, const Ref<Object>& parent) {
  return Instantiate(TemplateNamed(name), parent.Get());
}

int PageCountOf(EventId event) {
  const int foods = int(Store().eventStoryRallyFoodTable->GetInfosByEventId(event).size());
  // Rounds up: 7 dishes need (7 + 2) / 3 = 3 pages, which makes 6 with the three pages before
  // them. An event without dishes still gets one empty lineup page, so the count is at least 4.
  return FoodLineup + std::max(1, (foods + foodsPerPage - 1) / foodsPerPage);
}

void Page::Show(EventId event, int page, int favourite) {
  // Numbers beyond FoodLineup keep that kind: page 5 is the third lineup page and starts at dish
  // (5 - 3) * 3 = 6.
  const int kind = std::min<int>(page, FoodLineup);
  ShowOnly(pages, kind);
  if (kind == Journey) ShowJourney(event);
  if (kind == CollectionItem) ShowItems(event);
  if (kind == Food) ShowFood(favourite);
  if (kind == FoodLineup) ShowLineup(event, (page - FoodLineup) * foodsPerPage);
}

// ---- the walks and their companions

void Page::ShowJourney(EventId event) {
  DestroyChildren(*journeyRows);
  for (const auto& group : Store().eventStoryRallyGroupTable->GetInfosByEventId(int(event))) {
    Object& row = AddRow("StoryRally::BookCountry", journeyRows);
    row.Find("Country")->Get<Image>()->SetSprite(FindAsset<Sprite>(fmt::format("mark_country_{}", group.groupId)));
    std::string courses;
    int sum = 0;
    for (const auto& course : Store().eventStoryRallyCourseTable->GetInfosByStoryGroupId(group.groupId)) {
      // A course without a row in the record counts as 0 but is still listed by name.
      const int count =
          OrEmpty(FindRow(Record().play_info, &StoryRallySageBookInfo::CoursePlayInfo::course_id, course.course_id))
              .count;
      courses += fmt::format("{}{}　{}回", courses.empty() ? "" : "\n", course.course_name, count);
      sum += count;
    }
    Write(row, "Name", group.name);
    Write(row, "Courses", courses);
    Write(row, "Sum", fmt::format("{}回", sum));
  }
  // Without a top companion the id becomes -1, which stands for no row, so the panel for a player
  // who has not travelled appears. The same happens if the table has no such companion for this
  // event.
  const int top = Record().top_effective_select_id.value_or(-1);
  const auto* companion = Store().eventStoryRallyEffectiveSelectTable->GetInfo(event, top);
  traveled->SetActive(companion != nullptr);
  unTraveled->SetActive(!companion);
  if (!companion) return;
  companionText->SetText(fmt::format("{}:{}回", companion->name, Record().top_effective_select_count.value_or(0)));
  ShowSprite(*companionImage, fmt::format("common_chara_7th_broomride_{}", top));
}

// ---- the treasures

void Page::ShowItems(EventId event) {
  const auto& constants = *Store().eventStoryRallyGlobalTable;
  if (const std::string title = constants.GetEpilogueUnlockItemName(event); !title.empty()) itemTitle->SetText(title);
  DestroyChildren(*itemRows);
  for (const auto& [id, isHeld] : Record().item_info) {
    const auto& item = Store().item_table->GetInfo(ItemID(id));
    Object& row = AddRow("StoryRally::BookItem", itemRows);
    Image& icon = *row.Find("Icon")->Get<Image>();
    ShowSprite(icon, Icons::OfItem(ItemID(id)));
    ShowSprite(*row.Find("Frame")->Get<Image>(), Icons::Frame(item.rarity));
    // A treasure not yet held appears as a dark shape, and the hint on how to unlock it replaces
    // its description.
    icon.SetColour(isHeld ? Colour{1, 1, 1, 1} : Colour{0.2f, 0.2f, 0.25f, 0.5f});
    Write(row, "Name", item.name);
    Write(row, "Text", isHeld ? item.description : constants.GetCollectionItemUnlockConditionText(event, id));
  }
}

// ---- the meals

int PickMaxCountFood(const std::vector<FoodInfo>& foods) {
  // Starting at 1 leaves out dishes that were never served. With counts of 2, 5 and 5, the first 5
  // clears the list and the second joins it, so the draw is between those two.
  int most = 1;
  std::vector<int> ids;
  for (const FoodInfo& food : foods) {
    if (food.count < most) continue;
    if (food.count > most) ids.clear();
    most = food.count;
    ids.push_back(food.food_id);
  }
  return ids.empty() ? -1 : ids[size_t(SecureInt(0, int(ids.size())))];
}

static std::string NameInBook(int food) {
  const auto& dish = OrEmpty(Store().eventStoryRallyFoodTable->GetInfo(food));
  // The table can hold a separate name for the book; the ordinary name is used where that one is
  // empty.
  return dish.food_name_sage_book.empty() ? dish.food_name : dish.food_name_sage_book;
}

void Page::ShowFood(int favourite) {
  const auto& cooking = Record().cooking_info;
  servedText->SetText(fmt::format("{}<size=30><color=#615358>回</color></size>", cooking.sum_count));
  const auto guest = cooking.top_cooking_character_id;
  fedGuest->SetActive(guest.has_value());
  fedNobody->SetActive(!guest);
  if (guest) {
    guestText->SetText(fmt::format("{}　{}<size=26>回</size>",
                                   Store().chara_info_table->GetCharaInfo(CharaId(*guest)).chara_name,
                                   cooking.top_cooking_character_count.value_or(0)));
    ShowSprite(*guestImage, fmt::format("common_chara_7th_stand_{}", *guest));
  }
  eatenDish->SetActive(favourite != -1);
  eatenNothing->SetActive(favourite == -1);
  if (favourite == -1) return;
  // The result of FindRow is used directly, so a favourite other than -1 must have a row in this
  // same food_info. PickMaxCountFood meets this when it is given that list.
  dishText->SetText(fmt::format("{}\n{}<size=26><color=#615358>回食べた</color></size>", NameInBook(favourite),
                                FindRow(cooking.food_info, &FoodInfo::food_id, favourite)->count));
  ShowSprite(*dishImage, Format(Util::story_rally_food_icon_prefix, favourite));
}

void Page::ShowLineup(EventId event, int first) {
  DestroyChildren(*foodRows);
  const auto dishes = Store().eventStoryRallyFoodTable->GetInfosByEventId(event);
  // The last page may be partly filled: with 7 dishes and first = 6 the loop ends after a single
  // row.
  for (int i = first; i < std::min(first + foodsPerPage, int(dishes.size())); ++i) {
    const auto& dish = dishes[size_t(i)];
    const FoodInfo* served = FindRow(Record().cooking_info.food_info, &FoodInfo::food_id, dish.food_id);
    // Three states result: no row darkens the icon, a row with count 0 keeps its colours but still
    // shows the dish as missing, and a count above 0 adds the number and the comment.
    const bool wasEaten = served && served->count > 0;
    Object& row = AddRow("StoryRally::BookDish", foodRows);
    row.SetName(fmt::format("Dish{}", dish.food_id));
    Image& icon = *row.Find("Icon")->Get<Image>();
    ShowSprite(icon, Format(Util::story_rally_food_icon_prefix, dish.food_id));
    if (!served) icon.SetColour({0.2f, 0.2f, 0.25f, 0.5f});
    // The id is copied into the callback, because `dishes` is gone by the time of a tap. Dishes
    // not yet eaten can be tapped too.
    row.Find("Icon")->Get<Z8Button>()->OnClick.Add(*this, [this, id = dish.food_id] { foodTapped.Raise(id); });
    Write(row, "Name", NameInBook(dish.food_id));
    Write(row, "Count",
          wasEaten ? fmt::format("{}<size=19>回<color=#3779a7>食べた</color></size>", served->count) : "");
    row.Find("Missing")->SetActive(!wasEaten);
    if (!wasEaten) continue;
    // The comment view reports only the blank and the phrase, so the dish id is added here before
    // the event is raised.
    row.Find("Comment")->Get<StoryRallySageBookCommentView>()->SetComment(
        ReadComment(dish.comment, *served, *Store().eventStoryRallyFoodCommentTable),
        [this, id = dish.food_id](int area, int comment) { commentChosen.Raise(id, area, comment); });
  }
}

void Page::Describe(Description& d) {
  using T = Page;
  d.Members<&T::pages, &T::journeyRows, &T::itemRows, &T::foodRows, &T::traveled, &T::unTraveled, &T::fedGuest,
            &T::fedNobody, &T::eatenDish, &T::eatenNothing, &T::companionImage, &T::guestImage, &T::dishImage,
            &T::companionText, &T::itemTitle, &T::servedText, &T::guestText, &T::dishText>();
}

}  // namespace StoryRally
