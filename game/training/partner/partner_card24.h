// PartnerCard24: the screen of one party of training cards. It is the last step before a run, or the party tab's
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
  // Windows whose opening advances the individual tutorial.
  OpenMultiEditWin,
  OpenAutoEdit,
  OpenCardSelectWin,
  OpenFriendWin,
  // What a tutorial can highlight.
  GetTransformsTrainingStartButton,
  GetTransformsKobetsuTutorialSelectPartnerPhase = 6,
  GetTransformsKobetsuTutorialSelectFriendPhase,
  GetTransformsKobetsuTutorialParamPhase,
};

// What all views of one open screen share.
struct PartnerCard24Data {
  enum class ScreenType : int32_t { Ready, ReadyTutorial = 2, PartyView = 4 };

  ScreenType screenType{};
  bool IsTutorial = false;                    // a guide leads through it
  Ref<Object> windowParent;                   // for screens, which lie between the bars of Home
  Ref<Object> popupParent;                    // covers the bars, too
  std::vector<Manager::MyCardInfo> Partners;  // by partner number; before a run the friend slot is the fifth
  std::vector<std::pair<TutorialPhase, Ref<Object>>> TutorialObjects;
  std::function<void(TutorialPhase)> onPhase;  // may be empty
  std::function<void()> Close;
  Event<> viewUpdate;

  bool IsTutorialSpot() const { return screenType == ScreenType::ReadyTutorial; }  // its party is the goal's, and fixed
  void ViewUpdate();                                                               // after each change
  std::vector<Ref<Object>> TutorialObjectsOf(TutorialPhase phase) const;
};

inline bool IsCard(const Manager::MyCardInfo& entry) { return entry.row_id != -1; }

class PartnerCard24 : public Component {
 public:
  void Init(Callback<> closeCallback);       // the editor
  void InitReady(Callback<> closeCallback);  // before a run, whose spot and goal are chosen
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
  std::shared_ptr<party::PartyIkuseiDataManager>
      model;  // kept until its changes are sent, also at the end of the scene
  bool isClosing = false;
  Manager::HeldEdits heldEdits{*this, [this] { SaveParty(); }};
};
