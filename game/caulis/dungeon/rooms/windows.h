// The small windows of a run: a room's description, the party's skills, the menu, the choice of a blessing, and a
// defeat.
#pragma once

#include "caulis/dungeon/rules/dungeon_run.h"
#include "engine/answer.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace CaulisEvent {

class RoomDetailWindow : public PassingWindow {
 public:
  void Open(const MapRow& room, const DungeonRun& run);
  static void Describe(Description& d);

 private:
  Ref<Image> iconImage;
  Ref<Text> roomTypeName, detailText;
};

class CaulisSkillDetailWindow : public PassingWindow {
 public:
  void Open(const DungeonRun& run);
  static void Describe(Description& d);

 private:
  Ref<Object> noSkillText;
  std::vector<Ref<Object>> skillPanels;
  std::vector<Ref<Text>> titleTexts, percentTexts, detailTexts;
};

struct CaulisDungeonMenuWindow : PassingWindow {
  void Open(std::string roomName);
  void Help() { onHelp(); }
  void Rest() { onRest(); }
  void GiveUp() { onGiveup(); }
  static void Describe(Description& d);

  Callback<> onHelp, onRest, onGiveup;
  Ref<Text> name;
};

// Lets the player choose between the beast's blessing that the party has and a newly offered one.
class BlessingChoice : public PassingWindow {
 public:
  using Type = Manager::CaulisBeastBlessingType;
  Task<> Choose(Type offered, DungeonRun run, std::function<void(Type chosen)> keep);
  void Select(int button);
  void Decide();
  static void Describe(Description& d);

 private:
  Ref<Text> beastSkill_text_a, beastSkill_text_b;
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Text>> names, details;
  std::vector<Ref<Object>> marks;
  Ref<Object> beastSkillokButton;
  std::array<Type, 2> types{};
  int selected = 0;
  Answer<int> chosen;
};

// Asks whether the player pays this many mana stones to continue after a defeat.
class HpRecoveryConfirmWindow : public PassingWindow {
 public:
  Task<bool> Ask(int cost);
  void OnOkButton() { Decide(true); }
  void OnCancelButton() { Decide(false); }
  void OnTransactionButton();
  static void Describe(Description& d);

 private:
  void Decide(bool isAgreed);

  Ref<Text> descriptionText, manaStoneText, useManaStoneText, infoManaStoneText, useInfoManaStoneText;
  Answer<bool> agreed;
};

// Shown when all members are defeated. OpenWaitClose ends when the player has paid to continue; the other buttons leave
// the scene.
class CaulisLoseWindow : public PassingWindow {
 public:
  Task<> OpenWaitClose(std::optional<DungeonRun::Disaster> disaster, int remainHp, DungeonRun run);
  void OpenContinueConfirmWindow() { StartTask(Continue()); }
  static void Describe(Description& d);

  Callback<> onRest, onGiveup, onOpened;
  void OnClickRest() { onRest(); }
  void OnClickGiveup() { onGiveup(); }

 private:
  Task<> Continue();

  Ref<Object> hpGauge, waysOut;
  Ref<Text> loseWindow_disasterName, loseWindow_disasterText;
  Ref<Image> loseWindow_disasterHpBar;
  std::vector<Ref<Object>> miniCharaParents;
  Signal continued;
  bool isPaid = false;  // the player had already paid when the game was closed, so continuing is free
};

}  // namespace CaulisEvent
