// CharaChapterScreenController: shows all characters on a single page. The screen that uses it sets the buttons'
// actions.
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/stories/character_story_tables.h"
#include "engine/input/pointer.h"
#include "engine/templates/templates.h"
#include "figures/filters/choices.h"
#include "framework/controls/z8_tab_button.h"
#include "resources/audio_manager.h"
#include "storyselect/chara/chara_chapter.h"

using namespace Manager;

namespace Home {

// Splits the characters into two lists, main ones and others, and shows one list at a time. The
// buttons are built once in OnStart and kept with their character's id, so CheckNewStory can
// refresh the marks later without rebuilding anything.
class CharaChapterScreenController : public Component {
 public:
  void OnStart() override {
    changeButton->object.SetActive(Filter::HasMetOtherCharacters());
    for (const auto& chapter : Store().chara_scenario_chapter_table->GetScenarioChapterList()) {
      const bool isMain = CharacterInfoTable::IsMainChara(chapter.chara_id);
      const Ref<Object>& parent = isMain ? contentParent : otherContentParent;
      auto& button = Instantiate<CharaChapterController>(parent.Get());
      button.SetCharaChapter(chapter.chara_id, [] {});
      charaChapterControllerList.emplace_back(chapter.chara_id, button);
    }
    // Has to follow the loop, because it walks the list that the loop fills.
    CheckNewStory();
  }

  // Marks characters with unread stories, and those without any card story.
  void CheckNewStory() {
    for (const auto& [chara, button] : charaChapterControllerList)
      button->SwitchNewMark(!Store().chara_scenario_table->GetScenarioChapterList(chara).empty() &&
                            IsReadStoryChapter(chara));
  }

  // There is only one page, so a swipe only plays the sound of turning pages.
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent& event) override {
    // Measured from where the press began. A swipe of 80 across and 30 down plays the sound; 30
    // across and 80 down, or equal distances, stay silent.
    const Vec2 swipe = event.position - event.pressPosition;
    if (std::abs(swipe.x) > std::abs(swipe.y)) AudioManager::Instance()->PlaySe("tab_change_se");
  }

  static void Describe(Description& d) {
    using T = CharaChapterScreenController;
    d.Members<&T::contentParent, &T::otherContentParent, &T::changeButton, &T::OnChangeButton>();
  }

 private:
  void OnChangeButton() {
    // No member stores which list is showing. The lists are switched through their parents, so
    // this relies on IsActive taking the parent's state into account. If the main list is visible
    // at the press, the others come next.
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

}  // namespace Home
