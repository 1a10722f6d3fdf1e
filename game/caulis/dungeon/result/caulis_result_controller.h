// CaulisResultController: shows what a finished run has brought, and the notices that follow. It reads the server's
// reply from the store.
#pragma once

#include "caulis/dungeon/rules/dungeon_run.h"
#include "engine/answer.h"
#include "engine/cancel.h"
#include "framework/windows/passing_window.h"

class Image;
class LeagueGauge;
class Text;
namespace Home {
class CaulisEventSympathyPresenter;
}
namespace Ikusei {
class ResultItem;
}

namespace CaulisEvent {

// Announces that the beast's blessing has returned some of the spent keys.
class KeyBackWindow : public PassingWindow {
 public:
  Signal Open(std::string description);  // the signal is given when the window has closed
  static void Describe(Description& d);

 private:
  void OnClosed() override { closed.Give(); }

  Ref<Text> descriptionText;
  Ref<Object> beastMiniKyaraParent;
  Signal closed;
};

class CaulisResultController : public Component {
 public:
  Task<> OpenResult(DungeonRun run);  // loads and fills the result; ends when it is ready to be shown
  // Presents the result, then everything that it leads to, such as reached event points.
  Task<> Play(int beforeEventPoint);
  void OpenBattles();  // opens the list of the disasters that the run has met
  void OnTouchScreen();
  void ChangeScene();  // returns to the choice of ordeal rooms at Home
  static void Describe(Description& d);

 private:
  void ShowJewels();
  void ShowBeast();
  void MakeBoxes();
  Task<> ShowAnim();
  Task<> OpenReturnKeyCount();
  Task<> DropSpecial(size_t index);  // opens the box at `index`; boxes of special rewards come first
  Task<> ShowCard(Manager::CardId card);

  Ref<Text> keySettingText, jewelText, jewelBeastBonusText, jewelTokkouBonusText, jewelAmountText, beastSympathyText,
      beastBlessText;
  Ref<Object> beastObj, itemParent, effectSkipButton, sceneChangeWindowButton, windows;
  Ref<Image> jewelIcon, beastImage;
  Ref<LeagueGauge> sageLeagueRank;
  Ref<Home::CaulisEventSympathyPresenter> sympathyView;
  std::vector<Ref<Ikusei::ResultItem>> boxes;
  std::optional<const DungeonRun> run;
  CancelSource skip;  // cancelled by a tap that shows all final numbers at once
};

}  // namespace CaulisEvent
