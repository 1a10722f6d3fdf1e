// The page with the favourite stories. It lists the favourites that the server has stored, so a story stays in its
// place when the player removes its star.
#include "data/characters/character_info_table.h"
#include "storyselect/store.h"
#include "storyselect/story_list.h"
#include "storyselect/story_select_screen.h"
#include "util/colours.h"

using namespace Manager;

namespace Home {

namespace {

using Favorite = HomeData::ScenarioFavoritesInfo::Favorite;
constexpr int pageSize = 100;

// Without those that have been withdrawn.
std::vector<Favorite> Favorites() {
  // An empty title marks a withdrawn story. The filter runs anew on each call, so page counts and
  // positions refer to the filtered list, not to the server's rows.
  return RowsWhere(Store().scenario_favorites_info->GetFavoriteList(),
                   [](Favorite story) { return !story::KindOf(story.type).Name(story.id).title.empty(); });
}
// Rounds up: 100 stories give one page, 101 give two, and an empty list gives 0.
int PageCount() { return (int(Favorites().size()) + pageSize - 1) / pageSize; }

// Returns the number of the page with this story, from 1. Returns 0 if the list doesn't contain it.
int GetLastViewPager(StoryType type, int id) {
  // The position found here counts from 0, so position 99 is still on page 1 and position 100 is
  // the first on page 2.
  const std::vector<Favorite> all = Favorites();
  const auto found = std::ranges::find(all, Favorite{type, id});
  return found == all.end() ? 0 : int(found - all.begin()) / pageSize + 1;
}

// The fixed labels come first, then the exception for Ikusei stories. What remains gets the
// character's name, or "その他" if the story has no character.
std::pair<std::string, int> LabelOf(Favorite story) {
  using enum StoryType;
  constexpr int blue = 0x22adf8, orange = 0xfca622, pink = 0xf673ba, green = 0x90c73b, purple = 0x977cd7;
  constexpr std::tuple<StoryType, const char*, int> labels[] = {
      {MainStory, "メイン", blue},          {Event, "イベスト", pink},
      {LoginStory, "ログスト", purple},     {Caulis, "カウリス", pink},
      {MiniConversation, "カウリス", pink}, {DevereruDuoDialogue, "ソナチネ", pink},
      {StoryRally, "旅スト", pink}};
  for (const auto& [type, label, colour] : labels)
    if (type == story.type) return {label, colour};
  if (story.type == Ikusei && story::ListOf(story.type, story.id) != StoryScreenName::IkuseiStory)
    return {"限定エピ", green};
  const CharaId chara = story::CharacterOf(story.type, story.id);
  return {chara == CharaId{} ? "その他" : Store().chara_info_table->GetCharaInfo(chara).chara_name, orange};
}

StorySlot SlotOf(Favorite story) {
  StorySlot slot = StorySlot::Of(story.type, story.id);
  const auto [label, colour] = LabelOf(story);
  // Overrides what StorySlot::Of worked out: each story on this page can be tapped and none is
  // marked as new.
  slot.isUnlock = true;
  slot.isNew = false;
  slot.label = label;
  slot.labelColour = Util::ConvertHexColorToColor(colour);
  return slot;
}

}  // namespace

class FavoriteStorySelectController : public StorySelectScreenView {
 public:
  Task<> Init() {
    constexpr float pagerHeight = 64;
    Screen().SetTitleText("お気に入りストーリー");
    Screen().SetBackground({"library_bg_1"});
    noStoryText->SetActive(Favorites().empty());
    pager->SetActive(PageCount() > 1);
    contentLoop->object.Fill(0, PageCount() > 1 ? pagerHeight : 0, 0, 0);

    // Page 0 means that the player doesn't come back from a favourite, or that it has left the
    // list. Page 1 then opens at its start, because a remembered scroll position would belong to
    // another page.
    const int page = GetLastViewPager(Store().story_to_read->story_type, RememberedStory(StoryScreenName::Favorite));
    ShowPage(std::max(page, 1));
    if (page > 0) contentLoop->RestoreScroll();
    co_return;
  }

  static void Describe(Description& d) {
    using T = FavoriteStorySelectController;
    d.Members<&T::contentLoop, &T::noStoryText, &T::pager, &T::pagerText, &T::OnArrow>();
  }

 private:
  // Wraps at both ends. With 3 pages, a step of 1 from page 3 gives (2 + 1 + 3) % 3 + 1 = 1, and
  // -1 from page 1 gives 3. Adding the page count keeps the left side of % from going negative.
  // The count must be above 0; Init shows the pager only from two pages up.
  void OnArrow(int step) { ShowPage((showPageCount - 1 + step + PageCount()) % PageCount() + 1); }

  void ShowPage(int page) {
    showPageCount = page;
    pagerText->SetText(Format("{0} / {1}", page, PageCount()));
    std::vector<StorySlot> slots;
    // Page 2 skips the first 100 rows and takes up to 100 more. A short last page or an empty list
    // needs no special case.
    for (const Favorite story : Favorites() | std::views::drop((page - 1) * pageSize) | std::views::take(pageSize))
      slots.push_back(SlotOf(story));
    // Favorite is also the name with which Init asks for the remembered story, so the two must
    // stay the same.
    contentLoop->Show(std::move(slots),
                      [this](const StorySlot& slot) { Screen().Play(slot.type, slot.id, StoryScreenName::Favorite); });
  }

  Ref<StoryList> contentLoop;
  Ref<Object> noStoryText, pager;
  Ref<Text> pagerText;
  int showPageCount = 1;
};

void OpenFavoriteStories(StorySelectScreenController& screen) { screen.Open<FavoriteStorySelectController>(); }

}  // namespace Home
