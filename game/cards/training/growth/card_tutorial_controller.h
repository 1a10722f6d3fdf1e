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
    Ref<Object> itemTab, itemRow, plusButton, selectCount, selectCardUI, seichoButton;  // the item's may be empty
  };

  static CardTutorialController& TutorialStart(Object& instanceWinParent);  // it lives on that object
  static const Ref<CardTutorialController>& Instance() { return instance; }
  static bool IsRunCardTutorial();
  static bool IsWaitCardTutorial();  // for the growth's result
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
  static void Next();  // puts back what is lifted, and goes on

 private:
  enum class Awaited { nothing, itemTab, itemCount };

  static void Continue(const MiniTutorialStep& step);
  Vec2 Beside(const Object& control, float side) const;
  Callback<> Awaits(Awaited what);

  inline static Ref<CardTutorialController> instance;
  CardTutorialState cardTutorialState = CardTutorialState::BeforeStart;
  Awaited awaited = Awaited::nothing;
  Ref<KobetsuTutorialNotice> request;  // says how many items the guide waits for
};

}  // namespace party
