// CaulisEventManager: the shell of the Caulis event on Home. Its screens are a stack, of which the foremost is active.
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
  inline static Util::OfAccount<CaulisEventScreen> ForceOpenScreen;  // over the top, at the next entry

  void Initialize();
  void OpenScreen(CaulisEventScreen caulisEventScreen);
  void CloseScreen(Animator* closeScreenAnimator, Callback<> onFinishCallback) override;  // the root stays
  void GoToTopScreen(Animator* closeScreenAnimator);
  void ResetScreen() { Destroy(object); }
  void ResumeRunOrOpenRooms();
  static void LoadDungeon();

  const Ref<Object>& TapShield() const override { return _dontTouchCurtain; }
  int ForemostViewersSortingOrder() const override;
  void InActiveScreenWithoutForemostViewers() override;

  // One after the other; each ends when the player has closed it.
  Task<> OpenMiniConversationScreen(std::vector<int> miniTalkIds);
  Task<> OpenMiniConversationScreen(int beforeLevel, int currentLevel);

  static bool CheckKeyExchange();
  static void ShowItemMaxErrorWindow();
  static void ShowCaulisPrologue(int prologue_id);
  static void TransferDialog();
  static std::vector<CaulisEventScreen> GetOpenScreenListToForceOpenScreen();

  static void Describe(Description& d);

 private:
  void Enter();
  std::vector<Object*> Screens() const;  // the root first
  Task<> Pop(Ref<Animator> animator, Callback<> onFinish);
  Task<> PopAll(Ref<Animator> animator);

  Ref<Object> _viewsHierarchy, _dontTouchCurtain;
  Work goingBack;  // meanwhile nothing opens or closes
};

}  // namespace Home
