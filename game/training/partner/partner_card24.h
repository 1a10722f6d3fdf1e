// PartnerCard24: the screen for one party of training cards. It is the last step before a run, and also the party tab's
// editor:
//
//   auto& screen = Instantiate<PartnerCard24>(&parent);
//   screen.Init({*this, [this] { ShowMyself(); }});
//   screen.Open({*this, [this] { HideMyself(); }});
//
// The party itself lives in party::IkuData(); the screen redraws from there after each change.
#pragma once

#include "data/cards/my_card.h"
#include "engine/component.h"
#include "engine/event.h"
#include "resources/held_edits.h"

class PartnerCard24Screen;
namespace party {
class PartyIkuseiDataManager;
}

enum class TutorialPhase : int32_t {
  // Windows that have opened. PartnerCard24Data::onPhase gets them, so that a tutorial can go on.
  OpenMultiEditWin,
  OpenAutoEdit,
  OpenCardSelectWin,
  OpenFriendWin,
  // Controls that a tutorial can highlight.
  GetTransformsTrainingStartButton,
  GetTransformsKobetsuTutorialSelectPartnerPhase = 6,
  GetTransformsKobetsuTutorialSelectFriendPhase,
  GetTransformsKobetsuTutorialParamPhase,
};

// The data that all views of the open screen share.
struct PartnerCard24Data {
  // Ready: before a run; ReadyTutorial: before a run for a goal of the courtyard; PartyView: the party tab.
  enum class ScreenType : int32_t { Ready, ReadyTutorial = 2, PartyView = 4 };

  ScreenType screenType{};
  bool IsTutorial = false;                    // a guide leads the player through the screen
  Ref<Object> windowParent;                   // for screens, between the bars of Home
  Ref<Object> popupParent;                    // for popups, which cover the bars, too
  std::vector<Manager::MyCardInfo> Partners;  // indexed by partner number; before a run, the fifth is the friend slot
  std::vector<std::pair<TutorialPhase, Ref<Object>>> TutorialObjects;
  std::function<void(TutorialPhase)> onPhase;  // may be empty
  std::function<void()> Close;
  Event<> viewUpdate;

  // The party is given by the goal, and can't be changed.
  bool IsTutorialSpot() const { return screenType == ScreenType::ReadyTutorial; }
  void ViewUpdate();  // call it after each change
  std::vector<Ref<Object>> TutorialObjectsOf(TutorialPhase phase) const;
};

inline bool IsCard(const Manager::MyCardInfo& entry) { return entry.row_id != -1; }

class PartnerCard24 : public Component {
 public:
  // Call one of these two before Open.
  void Init(Callback<> closeCallback);       // for the party tab's editor
  void InitReady(Callback<> closeCallback);  // for the last step before a run; its spot and goal must be chosen
  void Open(Callback<> openComplete);
  void Close();
  const PartnerCard24Data& Data() const { return data; }

  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  void Build(PartnerCard24Screen& screen, PartnerCard24Data::ScreenType type, Callback<> onClose);
  Task<> LoadAndOpen(Callback<> openComplete);
  void SaveParty() const;

  Ref<Object> popups;
  PartnerCard24Data data;
  Callback<> closeCallback;
  Ref<PartnerCard24Screen> instanceScreen;
  // Kept until its changes have been sent, even if the scene ends.
  std::shared_ptr<party::PartyIkuseiDataManager> model;
  bool isClosing = false;
  Manager::HeldEdits heldEdits{*this, [this] { SaveParty(); }};
};
