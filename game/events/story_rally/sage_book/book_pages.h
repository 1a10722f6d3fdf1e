// StoryRallySageBookPage: one page of a rally's record book, whichever. The last pages hold three dishes each.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/component.h"
#include "engine/event.h"

class Image;
class Text;

namespace StoryRally {

enum BookPage { Journey, CollectionItem, Food, FoodLineup };  // where each kind begins
int PageCountOf(Manager::EventId event);

// The one that was served most; -1: none was. Several share the place by chance.
int PickMaxCountFood(const std::vector<Manager::StoryRallySageBookInfo::FoodInfo>& foods);

class StoryRallySageBookPage : public Component {
 public:
  void Show(Manager::EventId event, int page, int favourite);  // the dish that was eaten most; -1: none
  Event<int> foodTapped;
  Event<int, int, int> commentChosen;  // the dish, the place on its page and the phrase

  static void Describe(Description& d);

 private:
  void ShowJourney(Manager::EventId event);
  void ShowItems(Manager::EventId event);
  void ShowFood(int favourite);
  void ShowLineup(Manager::EventId event, int first);

  std::vector<Ref<Object>> pages;  // by kind
  Ref<Object> journeyRows, itemRows, foodRows, traveled, unTraveled, fedGuest, fedNobody, eatenDish, eatenNothing;
  Ref<Image> companionImage, guestImage, dishImage;
  Ref<Text> companionText, itemTitle, servedText, guestText, dishText;
};

}  // namespace StoryRally
