// CardTutorialController: leads the player through their first growth, from the party tab and back to Home. The screens
// on the way hand it their controls.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class KobetsuTutorialNotice;
struct MiniTutorialStep;

namespace party {

class IkuseiCardContentLoopVertical;

class CardTutorialController : public Component {
 public:
  enum class CardTutorialState : int32_t { BeforeStart, Run, GrowWait, Finish };
  struct GrowControls {
    // The controls of the item may be empty.
    Ref<Object> itemTab, itemRow, plusButton, selectCount, selectCardUI, seichoButton;
  };

  static CardTutorialController& TutorialStart(Object& instanceWinParent);  // adds the controller to that object
  static const Ref<CardTutorialController>& Instance() { return instance; }
  static bool IsRunCardTutorial();
  static bool IsWaitCardTutorial();  // the guide waits for the growth's result
  void ChangeTutorialState(CardTutorialState state) { cardTutorialState = state; }

  // ---- the steps, in their order
  void TutorialPartyToGrowth1(Object& growthButton);
  void ContinueTutorial1(const IkuseiCardContentLoopVertical& cards);
  void TutorialGrowthCard2(const GrowControls& controls);
  void OnItemTab();
  void OnItemCount(int count, bool canAddMore);
  void TutorialGrowthCardDecision4(Object& okButton);
  void TutorialGrowthResult5(Object& closeButton);
  void TutorialBackHome6();
  static void Next();  // puts back lifted controls, and moves the guide on

 private:
  enum class Awaited { nothing, itemTab, itemCount };

  static void Continue(const MiniTutorialStep& step);
  Vec2 Beside(const Object& control, float side) const;
  Callback<> Awaits(Awaited what);

  inline static Ref<CardTutorialController> instance;
  CardTutorialState cardTutorialState = CardTutorialState::BeforeStart;
  Awaited awaited = Awaited::nothing;
  Ref<KobetsuTutorialNotice> request;  // tells how many items the player shall choose
};

}  // namespace party
