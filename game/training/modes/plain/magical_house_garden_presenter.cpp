/*
 * Shows one of two hints by the basic info while the player chooses an action: to rest when
 * stamina is low, or the other one when it isn't. The presenter creates the bubble once and sets
 * it anew at each change of the bottom area, before the base class handles that change.
 */
#include "training/modes/plain/magical_house_garden_presenter.h"

#include "training/flow/ikusei_modes.h"
#include "training/views/panels/action_buttons_view.h"
#include "training/views/panels/basic_info_view.h"

namespace Ikusei {

static const IkuseiMode<MagicalHouseGardenPresenter> mode(SpecialCommandId::MagicalHouseGarden);

void MagicalHouseGardenPresenter::InitializeSpecialCommandViews() {
  hintBubble = Instantiate<MagicalHouseHintBubble>(&view->basicInfo->GetTransform());
  hintBubble->object.SetAsFirst();
  view->actionButtons->SetActiveSpecialInfoButton(false);
}

void MagicalHouseGardenPresenter::OnChangeBottomArea(BottomAreaType type) {
  constexpr int tiredUpTo = 30;
  const bool isChoosing = type == BottomAreaType::ActionButtons;
  // The limit is inclusive: 30 shows the hint to rest, 31 the other. Outside the choice of actions
  // both are off.
  const bool isTired = data->Stamina() <= tiredUpTo;
  hintBubble->SetActiveHintObj(isChoosing && isTired, isChoosing && !isTired);
  IkuseiPresenter::OnChangeBottomArea(type);
}

void MagicalHouseHintBubble::SetActiveHintObj(bool showRest, bool showCommu) {
  restHintObj->SetActive(showRest);
  commuHintObj->SetActive(showCommu);
}

void MagicalHouseHintBubble::Describe(Description& d) {
  d.Members<&MagicalHouseHintBubble::restHintObj, &MagicalHouseHintBubble::commuHintObj>();
}

}  // namespace Ikusei
