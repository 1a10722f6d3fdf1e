/*
 * Builds the content of story cells and shows them in a scrolling list. StorySlot::Of gathers what
 * the story's kind knows about it, and StoryList passes the finished slots to its cells. A tap on
 * a cell goes back through the list, which notes the scroll position before it calls the page's
 * handler. Favourite marks aren't part of a slot: cells read and toggle them in the shared
 * scenario_favorites_info.
 */
#include "storyselect/story_list.h"

#include "framework/controls/z8_button.h"
#include "resources/show_sprite.h"
#include "storyselect/store.h"
#include "storyselect/story_select_screen.h"

using namespace Manager;

namespace Home {

// Shows a mark while the scroll view on the same object has more content below the visible part.
class MoreBelowMark : public Component {
 public:
  void OnLateUpdate() override {
    const ScrollView& view = *object.Get<ScrollView>();
    // The position is 0 at the lower end. The tolerances keep rounding from showing the mark:
    // content of 800.5 in a view of 800 counts as fitting.
    mark->SetActive(view.content->Size().y > object.Size().y + 1 && view.VerticalPosition() > 0.01f);
  }
  static void Describe(Description& d) { d.Members<&MoreBelowMark::mark>(); }

 private:
  Ref<Object> mark;
};
static const KnownComponent<MoreBelowMark> knownMark;
static const KnownComponent<StoryList> knownList;

StorySlot StorySlot::Of(StoryType type, int id) {
  const story::StoryKind& kind = KindOf(type);
  story::StoryName name = kind.Name(id);
  // Titles can contain line breaks, which are taken out for the cell.
  std::erase(name.title, '\n');
  const bool isUnlock = kind.IsUnlocked(id);
  // A locked story is never new, even though the player hasn't read it.
  return {type, id, std::move(name.title), name.number, isUnlock, isUnlock && !kind.IsRead(id)};
}

// ---- the cell

void ScenarioSlotController::Init(const FuncList& funcList) { scenarioButton->OnClick.Add(Calls(funcList, 0)); }

// Sets each part for both cases, present and absent, so that nothing remains from a slot that the
// cell showed before.
void ScenarioSlotController::Show(const StorySlot& slot) {
  constexpr float margin = 24, marginBesideNumber = 100, marginBesideStar = 70;
  object.SetName(fmt::format("Slot{}", slot.id));
  titleText->SetText(slot.title);
  // The title starts at 100 beside a number or an icon, otherwise at 24. The space for the star is
  // kept in either case.
  titleText->object.Fill(slot.number > 0 || !slot.icon.empty() ? marginBesideNumber : margin, 0, marginBesideStar);
  numberPlate->SetActive(slot.number > 0);
  storyNumberText->SetText(Format("{0}話", slot.number));
  ShowSprite(*icon, slot.icon);
  labelImg->object.SetActive(!slot.label.empty());
  labelImg->SetColour(slot.labelColour);
  labelText->SetText(slot.label);

  newObj->SetActive(slot.isNew);
  maskObj->SetActive(!slot.isUnlock && !slot.isPickUp);
  lockObj->SetActive(slot.isTimed);
  campaignMarkObj->SetActive(slot.isCampaign);
  pickupCampaignMarkObj->SetActive(slot.isPickUp);
  starOutline->SetAlpha(slot.TakesStar() ? 1 : 0.3f);
  // The bool serves as the alpha: 1 shows the filled star, 0 hides it.
  favoriteSelectImg->SetAlpha(Store().scenario_favorites_info->IsActualFavorite(slot.type, slot.id));
}

// Toggle gives no value if there is no room for another favourite; the star then stays as it was.
// A new mark is animated, a removed one disappears at once.
void ScenarioSlotController::OnFavoriteButton() {
  if (!Info().TakesStar()) return;
  auto& favorites = *Store().scenario_favorites_info;
  const std::optional<bool> isFavorite = favorites.Toggle(Info().type, Info().id);
  if (!isFavorite) return ShowStoryNotice(favorites.noRoomText);
  if (*isFavorite) return void(StartTask(AnimateFavorite()));
  favoriteSelectImg->SetAlpha(0);
}

Task<> ScenarioSlotController::AnimateFavorite() {
  // Blocks taps until the coroutine ends. Otherwise a second tap could remove the mark while the
  // running fade still brings the star back.
  const TapBlock untilShown = StorySelectScreenController::Above(*this).BlockTaps();
  storyFavEffect->SetAlpha(1);
  storyFavEffect->object.SetLocalScale(0.3f);
  // The effect grows until 0.6 and fades from 0.2 to 0.7, while the star appears beneath it from
  // 0.1 to 0.3.
  co_await Sequence(*this)
      .Insert(0, ScaleTo(storyFavEffect->object, 1.6f, 0.6))
      .Insert(0.1, FadeTo(*favoriteSelectImg, 1, 0.2))
      .Insert(0.2, FadeTo(*storyFavEffect, 0, 0.5));
}

void ScenarioSlotController::Describe(Description& d) {
  using T = ScenarioSlotController;
  LoopContent::Describe(d);
  d.Members<&T::scenarioButton, &T::titleText, &T::storyNumberText, &T::labelText, &T::icon, &T::favoriteSelectImg,
            &T::starOutline, &T::labelImg, &T::storyFavEffect, &T::numberPlate, &T::newObj, &T::maskObj, &T::lockObj,
            &T::campaignMarkObj, &T::pickupCampaignMarkObj, &T::OnFavoriteButton>();
}

// ---- the list

void StoryList::Show(std::vector<StorySlot> slots, std::function<void(const StorySlot&)> onTap) {
  // Replaced before the early return: the cells are connected only once, and their handler looks
  // up this member at each tap. A refreshed list thus uses the new handler.
  this->onTap = std::move(onTap);
  if (!GetContentsList().empty()) return RefreshInfoList(std::move(slots));
  Init(std::move(slots), {[this](const StorySlot& slot) {
         // Has to come first, because the handler may lead away from this page.
         Remembered().SetScrollValue(GetScrollRect().VerticalPosition());
         this->onTap(slot);
       }});
}

void StoryList::RestoreScroll() { GetScrollRect().SetVerticalPosition(Remembered().scroll_value); }

}  // namespace Home
