// StoryRallySageBookPage: any page of a story rally's record book. Each of the last pages shows three dishes.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/component.h"
#include "engine/event.h"

class Image;
class Text;

namespace StoryRally {

enum BookPage { Journey, CollectionItem, Food, FoodLineup };  // the index of the first page of each kind
int PageCountOf(Manager::EventId event);

// The dish that was served most often; -1 if none was served. Chooses at random among equals.
int PickMaxCountFood(const std::vector<Manager::StoryRallySageBookInfo::FoodInfo>& foods);

class StoryRallySageBookPage : public Component {
 public:
  // favourite: the dish that was served most often; -1: none.
  void Show(Manager::EventId event, int page, int favourite);
  Event<int> foodTapped;
  Event<int, int, int> commentChosen;  // the dish, the position of the blank in its comment, and the chosen phrase

  static void Describe(Description& d);

 private:
  void ShowJourney(Manager::EventId event);
  void ShowItems(Manager::EventId event);
  void ShowFood(int favourite);
  void ShowLineup(Manager::EventId event, int first);

  std::vector<Ref<Object>> pages;  // one for each kind of page
  Ref<Object> journeyRows, itemRows, foodRows, traveled, unTraveled, fedGuest, fedNobody, eatenDish, eatenNothing;
  Ref<Image> companionImage, guestImage, dishImage;
  Ref<Text> companionText, itemTitle, servedText, guestText, dishText;
};

}  // namespace StoryRally
