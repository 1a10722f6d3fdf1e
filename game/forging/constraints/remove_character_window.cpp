/*
 * Shows the members who no longer fit and runs a callback if the player agrees to take them out.
 * OnOk just sets a flag and closes the window; the callback runs from OnClosed, so closing without
 * OK leaves the party as it was.
 */
#include "forging/constraints/remove_character_window.h"

#include "cards/awakened/characters.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "forging/constraints/constraint_texts.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

namespace Forging {

void ForgingRemoveCharacterWindow::Init(const ForgingPartyInfo& info, const std::vector<int>& rows,
                                        Callback<> onRemove) {
  remove = std::move(onRemove);
  // The loop runs over the icons, not the ids, so that spare icons are hidden: with two ids, icons
  // 0 and 1 show and the others don't.
  for (size_t i = 0; i < miniCharaIcons.size(); ++i) {
    miniCharaIcons[i]->object.SetActive(i < rows.size());
    if (i < rows.size()) ShowSprite(*miniCharaIcons[i], Awakened::IconNameOf(Awakened::Owned(rows[i])->card_id));
  }
  const Constraints constraints = info.GetConstraints();
  if (const auto* row = constraints.Find(ConstraintGroupType::FinalScoreConstraint))
    totalPowerText->SetText("総合パワー " + TextOf(*row, info.stage.GetMaxMemberCount()));
  window->Open();
}

void ForgingRemoveCharacterWindow::OnOk() {
  removes = true;
  Close();
}

void ForgingRemoveCharacterWindow::OnClosed() {
  if (removes) remove();
}

void ForgingRemoveCharacterWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = ForgingRemoveCharacterWindow;
  d.Members<&T::totalPowerText, &T::miniCharaIcons, &T::OnOk>();
}

}  // namespace Forging
