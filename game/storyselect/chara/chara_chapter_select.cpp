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
#include "resources/show_sprite.h"
#include "storyselect/chara/chara_story_pages.h"
#include "storyselect/store.h"
#include "storyselect/story_select_screen.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

constexpr int countryCount = 5;
constexpr KuniType others = KuniType::none;

KuniType PageOf(CharaId chara) {
  return CharacterInfoTable::IsMainChara(chara) ? Store().chara_info_table->GetCharaInfo(chara).kuni : others;
}

bool IsSideways(Vec2 swipe) { return std::abs(swipe.x) > std::abs(swipe.y); }

bool IsSageWizardHas() {
  const ResinTable::Info& spot = Store().resin_table->GetInfo(courtyardSpot);
  return spot.IsStartRelease() && (!spot.resin_main_epi().empty() || !spot.resin_sub_epi.empty());
}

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

bool IsReadStoryChapter(CharaId chara) {
  return !HasUnreadStory(chara, StoryType::Kyara) && !HasUnreadStory(chara, StoryType::Manga) &&
         !HasUnreadStory(chara, StoryType::Love);
}

}  // namespace

std::string GetKuniBackgroundName(KuniType kuni) {
  constexpr const char* places[] = {"central", "central", "north", "east", "west", "south", "central", "courtyard"};
  return fmt::format("{}_bg_1", places[int(kuni)]);
}

std::string ChapterNameOf(CharaId chara) {
  return chara == sageWizard ? "魔法使い" : Store().chara_info_table->GetCharaInfo(chara).chara_name;
}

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

class CharaChapterController : public Component {
 public:
  void SetCharaChapter(CharaId chara, std::function<void()> onTap) {
    object.SetName(fmt::format("Chara{}", int(chara)));
    ShowSprite(*thisButton->TargetImage(), fmt::format("chara_story_banner_{}", int(chara)));
    nameText->SetText(ChapterNameOf(chara));
    SwitchNewMark(IsReadStoryChapter(chara));
    thisButton->OnClick.Add(*this, std::move(onTap));
  }
  void SwitchNewMark(bool is_read) { newImage->SetActive(!is_read); }

  static void Describe(Description& d) {
    using T = CharaChapterController;
    d.Members<&T::thisButton, &T::nameText, &T::newImage>();
  }

 private:
  Ref<Z8Button> thisButton;
  Ref<Text> nameText;
  Ref<Object> newImage;
};

class CharaStoryChapterSelectController : public StorySelectScreenView {
 public:
  Task<> Init(KuniType page) {
    Screen().SetTitleText("キャラストーリー");
    switchOtherButton->object.SetActive(!CharactersOn(others).empty());
    Show(page);
    co_return;
  }

  // Handles a swipe that begins on a character's button.
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent& event) override { SlideChapterScreen(event.pressPosition - event.position); }

  static void Describe(Description& d) {
    using T = CharaStoryChapterSelectController;
    d.Members<&T::chapterContent, &T::countryControls, &T::otherTitle, &T::switchOtherButton, &T::countryTabButtons,
              &T::OnKuniTab, &T::OnArrowButton, &T::OnSwitchOthreButton>();
  }

 private:
  void OnKuniTab(int kuni) {
    if (KuniType(kuni) != showKuniType) Show(KuniType(kuni));
  }

  void OnArrowButton(int num) { OnKuniTab((int(showKuniType) - 1 + num + countryCount) % countryCount + 1); }

  void SlideChapterScreen(Vec2 leftwards) {
    if (showKuniType == others || !IsSideways(leftwards)) return;
    AudioManager::Instance()->PlaySe("tab_change_se");
    OnArrowButton(leftwards.x > 0 ? 1 : -1);
  }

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

// Shows all characters on a single page. The screen that uses it sets the buttons' actions.
class CharaChapterScreenController : public Component {
 public:
  void OnStart() override {
    changeButton->object.SetActive(Filter::HasMetOtherCharacters());
    for (const auto& chapter : Store().chara_scenario_chapter_table->GetScenarioChapterList()) {
      const Ref<Object>& parent = PageOf(chapter.chara_id) == others ? otherContentParent : contentParent;
      auto& button = Instantiate<CharaChapterController>(parent.Get());
      button.SetCharaChapter(chapter.chara_id, [] {});
      charaChapterControllerList.emplace_back(chapter.chara_id, button);
    }
    CheckNewStory();
  }

  // Marks characters with unread stories. A character without card stories is never marked.
  void CheckNewStory() {
    for (const auto& [chara, button] : charaChapterControllerList)
      button->SwitchNewMark(!Store().chara_scenario_table->GetScenarioChapterList(chara).empty() &&
                            IsReadStoryChapter(chara));
  }

  // There is only one page, so a swipe only plays the sound of turning pages.
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent& event) override {
    if (IsSideways(event.position - event.pressPosition)) AudioManager::Instance()->PlaySe("tab_change_se");
  }

  static void Describe(Description& d) {
    using T = CharaChapterScreenController;
    d.Members<&T::contentParent, &T::otherContentParent, &T::changeButton, &T::OnChangeButton>();
  }

 private:
  void OnChangeButton() {
    const bool showsOthers = contentParent->IsActive();
    contentParent->Parent()->SetActive(!showsOthers);
    otherContentParent->Parent()->SetActive(showsOthers);
    changeButton->SetTab(showsOthers);
  }

  Ref<Object> contentParent, otherContentParent;
  Ref<Z8TabButton> changeButton;
  std::vector<std::pair<CharaId, Ref<CharaChapterController>>> charaChapterControllerList;
};
static const KnownComponent<CharaChapterScreenController> knownCharaChapterScreenController;

void OpenCharaChapters(StorySelectScreenController& screen, CharaId shown) {
  screen.Open<CharaStoryChapterSelectController>(PageOf(shown));
}

void OpenCharaStories(StorySelectScreenController& screen) {
  for (const StoryType type : {StoryType::Kyara, StoryType::Love, StoryType::Ikusei}) {
    const int id = RememberedStory(KindOf(type).screen);
    if (id == 0) continue;
    const CharaId chara = story::CharacterOf(type, id);
    if (chara != sageWizard || Store().iku_epi_table->IsSageWizardIkuEpiId(IkuseiData::IkuEpiId(id)))
      return OpenCharaScenarios(screen, chara);
  }
  screen.Open<CharaStoryChapterSelectController>(KuniType::central);
}

}  // namespace Home
