// The list of stories that all pages of the story tab use, and its cells.
#pragma once

#include "data/stories/story_to_read_info.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;
class Z8Button;

namespace Home {

// The content of a cell.
struct StorySlot {
  Manager::StoryType type{};
  int id = 0;
  std::string title;
  int number = 0;         // 0: no number is shown
  bool isUnlock = false;  // the player can read it at any time; only then can it be a favourite
  bool isNew = false;
  bool isPickUp = false;    // a campaign offers it, so the cell isn't darkened although the story is locked
  bool isCampaign = false;  // a campaign has unlocked it, and the player hasn't read it yet
  bool isTimed = false;     // it becomes available at a later time
  std::string icon;         // shown instead of the number
  std::string label;        // names the type of the story, in a list with several types
  Colour labelColour;

  static StorySlot Of(Manager::StoryType type, int id);  // fills in what is known for all stories of this type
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
  // Starts at the top. A tap also stores the scroll position, so that RestoreScroll can restore it after the story.
  void Show(std::vector<StorySlot> slots, std::function<void(const StorySlot&)> onTap);
  void RestoreScroll();

 private:
  std::function<void(const StorySlot&)> onTap;
};

}  // namespace Home
