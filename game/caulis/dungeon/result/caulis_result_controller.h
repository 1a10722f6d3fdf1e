// CaulisResultController: what a finished run has brought, and the notices that follow. It reads the store, into which
// the server's reply has gone.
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

// The beast's blessing has brought keys back.
class KeyBackWindow : public PassingWindow {
 public:
  Signal Open(std::string description);  // given when it has been closed
  static void Describe(Description& d);

 private:
  void OnClosed() override { closed.Give(); }

  Ref<Text> descriptionText;
  Ref<Object> beastMiniKyaraParent;
  Signal closed;
};

class CaulisResultController : public Component {
 public:
  Task<> OpenResult(DungeonRun run);  // ends when it is filled
  Task<> Play(int beforeEventPoint);  // what the run has brought, and what it leads to
  void OpenBattles();                 // the run's disasters, one by one
  void OnTouchScreen();
  void ChangeScene();  // to the ordeal rooms on Home
  static void Describe(Description& d);

 private:
  void ShowJewels();
  void ShowBeast();
  void MakeBoxes();
  Task<> ShowAnim();
  Task<> OpenReturnKeyCount();
  Task<> DropSpecial(size_t index);  // the special rewards are the first boxes
  Task<> ShowCard(Manager::CardId card);

  Ref<Text> keySettingText, jewelText, jewelBeastBonusText, jewelTokkouBonusText, jewelAmountText, beastSympathyText,
      beastBlessText;
  Ref<Object> beastObj, itemParent, effectSkipButton, sceneChangeWindowButton, windows;
  Ref<Image> jewelIcon, beastImage;
  Ref<LeagueGauge> sageLeagueRank;
  Ref<Home::CaulisEventSympathyPresenter> sympathyView;
  std::vector<Ref<Ikusei::ResultItem>> boxes;
  std::optional<const DungeonRun> run;
  CancelSource skip;  // shows all that counts up at once
};

}  // namespace CaulisEvent
