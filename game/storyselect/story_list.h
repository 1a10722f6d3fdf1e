// The list of stories that every page of the story tab uses, and its cell.
#pragma once

#include "data/stories/story_to_read_info.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;
class Z8Button;

namespace Home {

// What a cell shows.
struct StorySlot {
  Manager::StoryType type{};
  int id = 0;
  std::string title;
  int number = 0;         // 0: none is shown
  bool isUnlock = false;  // for good, or as if; only such a story can become a favourite
  bool isNew = false;
  bool isPickUp = false;    // a campaign offers it, so it isn't veiled though it is locked
  bool isCampaign = false;  // a campaign has opened it, and it is still unread
  bool isTimed = false;     // its time is still to come
  std::string icon;         // in the number's place
  std::string label;        // of its kind, in a list of several
  Colour labelColour;

  static StorySlot Of(Manager::StoryType type, int id);  // with what the table of kinds knows
  bool TakesStar() const { return isUnlock && !isCampaign && !isTimed; }
};

class ScenarioSlotController : public LoopContentBase<StorySlot> {
 public:
  void Init(const FuncList& funcList) override;
  void Show(const StorySlot& slot);

  static void Describe(Description& d);

 private:
  void OnFavoriteButton();
  Task<> AnimateFavorite();

  Ref<Z8Button> scenarioButton;
  Ref<Text> titleText, storyNumberText, labelText;
  Ref<Image> icon, favoriteSelectImg, starOutline, labelImg, storyFavEffect;
  Ref<Object> numberPlate, newObj, maskObj, lockObj, campaignMarkObj, pickupCampaignMarkObj;
};

class StoryList : public ContentLoopVertical<StorySlot, ScenarioSlotController> {
 public:
  // From the top. A tap also remembers how far the list is scrolled, for the return from the story.
  void Show(std::vector<StorySlot> slots, std::function<void(const StorySlot&)> onTap);
  void RestoreScroll();

 private:
  std::function<void(const StorySlot&)> onTap;
};

}  // namespace Home
