// MiniPartyMissionWin: the window with the editor of disaster parties, as it was shown before a mission. It names the
// stage, takes items and starts the mission with a full party; a guide of its own explains that to newcomers.
//
// MiniCharaMissionPartyEditView has replaced it; only developers can switch back to this one.
#pragma once

#include "cards/awakened/editor/mini_party_edit_win.h"

class ItemSelectSet;

namespace party {

class MiniPartyMissionWin : public MiniPartyEditWin {
 public:
  // Outlives accounts: the program's choice of windows.
  static inline bool isUsed = false;

  static void Open(Object& parent, Callback<> callback);  // for the mission that the store's mission start names
  static void Describe(Description& d);

 private:
  void Prepare(MiniPartyDraft& draft) override;
  void OnStartButton();
  void OnHintButton();

  // The guide, in four parts.
  void OpenPreMissionTutorial();
  void LetChooseLeader();
  void LetLookAtLeader();
  void ShowWayOn();

  Ref<Text> stageText;
  Ref<ItemSelectSet> itemSelectSet;
  std::array<Manager::ItemID, 3> useItemIds{};
  // What the guide points at, in its order.
  std::vector<Ref<Object>> PreMissionTutorialPass1, PreMissionTutorialPass2, PreMissionTutorialPass3,
      PreMissionTutorialFinalPass1, PreMissionTutorialFinalPass2,
      PreMissionTutorialFinalPass3;  // the stage, the positions, the leader; the party's rank, the items, the start
};

}  // namespace party
