// CaulisEventManager: manages the screens of the Caulis event at Home. They form a stack, and only the topmost one is
// active.
#pragma once

#include "story/talk/presenter.h"
#include "util/singleton_component.h"
#include "util/storage/of_account.h"

namespace Home {

enum class CaulisEventScreen : int32_t {
  Top,
  SpecialCard,
  OrdealRoomSelect,
  OrdealRoomInfo,
  Contact,
  ExploreTower,
  Story,
  RewardListFromTop,
  RewardListFromOrdeal,
  KeyExchange,
  Rule,
  MiniConversation,
  TopEndEvent,
  None,
};

struct TaskRewardDataPack {
  CaulisEventScreen FromScreen{};
};

class CaulisEventManager : public SingletonComponent<CaulisEventManager>, public CaulisScreenStack {
 public:
  using Animator = CaulisEvent::CaulisEventScreenAnimator;
  // The screen to open above the top screen the next time the player enters the event.
  inline static Util::OfAccount<CaulisEventScreen> ForceOpenScreen;

  void Initialize();
  void OpenScreen(CaulisEventScreen caulisEventScreen);
  // Does nothing for the bottommost screen.
  void CloseScreen(Animator* closeScreenAnimator, Callback<> onFinishCallback) override;
  void GoToTopScreen(Animator* closeScreenAnimator);
  void ResetScreen() { Destroy(object); }
  void ResumeRunOrOpenRooms();
  static void LoadDungeon();

  const Ref<Object>& TapShield() const override { return _dontTouchCurtain; }
  int ForemostViewersSortingOrder() const override;
  void InActiveScreenWithoutForemostViewers() override;

  // Plays these talks one after another, and ends when the player has closed the last one.
  Task<> OpenMiniConversationScreen(std::vector<int> miniTalkIds);
  // Plays the talks that the player has unlocked by raising the sympathy with the beast between these levels.
  Task<> OpenMiniConversationScreen(int beforeLevel, int currentLevel);

  static bool CheckKeyExchange();  // false if the player can't hold more of the event's keys; a dialog says so
  static void ShowItemMaxErrorWindow();
  static void ShowCaulisPrologue(int prologue_id);  // plays the story that introduces the event
  static void TransferDialog();  // tells the player that moving to another device has ended their run
  // The screens that open as the player enters the event, from the bottom of the stack.
  static std::vector<CaulisEventScreen> GetOpenScreenListToForceOpenScreen();

  static void Describe(Description& d);

 private:
  void Enter();
  std::vector<Object*> Screens() const;  // from the bottom of the stack
  Task<> Pop(Ref<Animator> animator, Callback<> onFinish);
  Task<> PopAll(Ref<Animator> animator);

  Ref<Object> _viewsHierarchy, _dontTouchCurtain;
  Work goingBack;  // while it runs, no screen opens or closes
};

}  // namespace Home
