// The list of characters by country, with a separate group for those who belong to none.
#include "data/characters/character_info_table.h"
#include "data/stories/character_story_tables.h"
#include "data/training/episode_tables.h"
#include "data/training/resin_tables.h"
#include "engine/input/pointer.h"
#include "engine/widgets/layout.h"
#include "figures/filters/choices.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "storyselect/chara/chara_chapter.h"
#include "storyselect/chara/chara_story_pages.h"
#include "storyselect/store.h"
#include "storyselect/story_select_screen.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

constexpr int countryCount = 5;
constexpr KuniType others = KuniType::none;

// Main characters are on the page of their country; everyone else goes to `others` without a look
// at the table.
KuniType PageOf(CharaId chara) {
  return CharacterInfoTable::IsMainChara(chara) ? Store().chara_info_table->GetCharaInfo(chara).kuni : others;
}

// A swipe of equal width and height counts as vertical.
bool IsSideways(Vec2 swipe) { return std::abs(swipe.x) > std::abs(swipe.y); }

// The sage wizard is listed once the courtyard's release has started and it has at least one main
// or sub episode.
bool IsSageWizardHas() {
  const ResinTable::Info& spot = Store().resin_table->GetInfo(courtyardSpot);
  return spot.IsStartRelease() && (!spot.resin_main_epi().empty() || !spot.resin_sub_epi.empty());
}

// Keeps the order of the chapter table. The sage wizard has no row of their own here: they are put
// directly before the first guest, and appear even if the player hasn't met the other characters
// yet, which hides the guests themselves.
std::vector<CharaId> CharactersOn(KuniType page) {
  constexpr CharaId firstGuest{mainCharaCount + 1};
  std::vector<CharaId> charas;
  for (const auto& chapter : Store().chara_scenario_chapter_table->GetScenarioChapterList()) {
    if (PageOf(chapter.chara_id) != page) continue;
    if (chapter.chara_id == firstGuest && IsSageWizardHas()) charas.push_back(sageWizard);
    if (page != others || Filter::HasMetOtherCharacters()) charas.push_back(chapter.chara_id);
  }
  return charas;
}

}  // namespace

std::string GetKuniBackgroundName(KuniType kuni) {
  // Indexed by the value of KuniType, so the order must match the enum: value 2 gives
  // "north_bg_1", for example. A new value needs an entry here.
  constexpr const char* places[] = {"central", "central", "north", "east", "west", "south", "central", "courtyard"};
  return fmt::format("{}_bg_1", places[int(kuni)]);
}

// The sage wizard's name is fixed here, so the character table isn't asked for it.
std::string ChapterNameOf(CharaId chara) {
  return chara == sageWizard ? "魔法使い" : Store().chara_info_table->GetCharaInfo(chara).chara_name;
}

// Picks the table by type and asks the type's IsRead about each row's id until one is unread. Any
// type other than Kyara and Love is looked up as manga. A character without rows has nothing
// unread.
bool HasUnreadStory(CharaId chara, StoryType type) {
  const auto hasUnread = [type](const auto& rows, auto id) {
    return std::ranges::any_of(rows, [&](const auto& row) { return !KindOf(type).IsRead(int(row.*id)); });
  };
  if (type == StoryType::Kyara)
    return hasUnread(Store().chara_scenario_table->GetScenarioChapterList(chara), &CharaScenarioTable::Info::id);
  if (type == StoryType::Love)
    return hasUnread(Store().love_scenario_table->GetScenarioChapterList(chara), &LoveScenarioTable::Info::id);
  return hasUnread(Store().mission_character_manga_table->GetScenarioChapterList(chara),
                   &MissionCharacterMangaTable::Info::mission_chara_id);
}

// Shows one page at a time, either a country or the group of others. Tabs, arrows and swipes all
// lead to Show, which rebuilds the buttons and adjusts the controls around them; a tap on a button
// opens that character's stories.
class CharaStoryChapterSelectController : public StorySelectScreenView {
 public:
  Task<> Init(KuniType page) {
    Screen().SetTitleText("キャラストーリー");
    // Without this check, the button could lead to an empty page.
    switchOtherButton->object.SetActive(!CharactersOn(others).empty());
    Show(page);
    co_return;
  }

  // Handles a swipe that begins on a character's button.
  void OnDrag(PointerEvent&) override {}
  // Pressed at x = 300 and released at x = 100 gives 200, a swipe to the left, which moves on to
  // the next country.
  void OnEndDrag(PointerEvent& event) override { SlideChapterScreen(event.pressPosition - event.position); }

  static void Describe(Description& d) {
    using T = CharaStoryChapterSelectController;
    d.Members<&T::chapterContent, &T::countryControls, &T::otherTitle, &T::switchOtherButton, &T::countryTabButtons,
              &T::OnKuniTab, &T::OnArrowButton, &T::OnSwitchOthreButton>();
  }

 private:
  void OnKuniTab(int kuni) {
    // The page on display isn't rebuilt when its own tab is tapped.
    if (KuniType(kuni) != showKuniType) Show(KuniType(kuni));
  }

  // Countries count from 1 to 5 and wrap around: from 5, one step forward gives (4 + 1 + 5) % 5 +
  // 1 = 1, and from 1, one step back gives (0 - 1 + 5) % 5 + 1 = 5. Adding countryCount keeps the
  // remainder from being negative.
  void OnArrowButton(int num) { OnKuniTab((int(showKuniType) - 1 + num + countryCount) % countryCount + 1); }

  void SlideChapterScreen(Vec2 leftwards) {
    // The others aren't part of the ring of countries, so a swipe doesn't leave their page.
    if (showKuniType == others || !IsSideways(leftwards)) return;
    AudioManager::Instance()->PlaySe("tab_change_se");
    OnArrowButton(leftwards.x > 0 ? 1 : -1);
  }

  // Returns to the central country, not to the one shown before.
  void OnSwitchOthreButton() { Show(showKuniType == others ? KuniType::central : others); }

  void Show(KuniType page) {
    showKuniType = page;
    Screen().SetBackground({GetKuniBackgroundName(page)});
    switchOtherButton->SetTab(page == others);
    otherTitle->SetActive(page == others);
    countryControls->SetActive(page != others);
    chapterContent->Get<VerticalLayout>()->SetAlign(page == others ? Align::Top : Align::Centre);
    SelectTab(countryTabButtons, int(page) - 1);

    DestroyChildren(*chapterContent);
    for (const CharaId chara : CharactersOn(page))
      Instantiate<CharaChapterController>(chapterContent.Get()).SetCharaChapter(chara, [this, chara] {
        OpenCharaScenarios(Screen(), chara);
      });
  }

  Ref<Object> chapterContent, countryControls, otherTitle;
  Ref<Z8TabButton> switchOtherButton;
  std::array<Ref<Z8TabButton>, countryCount> countryTabButtons;
  KuniType showKuniType = others;
};

void OpenCharaChapters(StorySelectScreenController& screen, CharaId shown) {
  screen.Open<CharaStoryChapterSelectController>(PageOf(shown));
}

// Goes straight to the character of a remembered story, if there is one. Card stories come first,
// then love stories, then training episodes; 0 means that none of that kind is remembered.
void OpenCharaStories(StorySelectScreenController& screen) {
  for (const StoryType type : {StoryType::Kyara, StoryType::Love, StoryType::Ikusei}) {
    const int id = RememberedStory(KindOf(type).screen);
    if (id == 0) continue;
    const CharaId chara = story::CharacterOf(type, id);
    // An id that leads to the sage wizard counts only if the episode table confirms it as one of
    // the wizard's; otherwise the search goes on with the next kind.
    if (chara != sageWizard || Store().iku_epi_table->IsSageWizardIkuEpiId(IkuseiData::IkuEpiId(id)))
      return OpenCharaScenarios(screen, chara);
  }
  screen.Open<CharaStoryChapterSelectController>(KuniType::central);
}

}  // namespace Home
