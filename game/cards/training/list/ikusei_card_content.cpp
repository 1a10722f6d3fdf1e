/*
 * Draws a card's cell and fills the cells of the grid from the current model. A cell can be filled
 * again for another entry, so ShowCardIcon first clears old state, and the later setters switch on
 * what applies. ShowOwnedCard adds what the store knows of the card, ContentSetInfo what the
 * screen knows, such as party and selection. Several setters share one mask, so their order
 * matters.
 */
#include "cards/training/list/ikusei_card_content.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/cards/card_abilities.h"
#include "data/data_manager.h"
#include "figures/icons/alternating_marks.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/fit_text.h"
#include "framework/controls/z8_button.h"

namespace party {

using namespace Manager;

static const KnownComponent<IkuseiCardContentLoopVertical> knownIkuseiCardContentLoopVertical;

void IkuseiCardContent::Init(const FuncList& funcs) {
  // The flag is read at the moment of the tap, so it can change long after Init. A long press
  // ignores it and still works on such cells.
  cardButton->OnClick.Add(*this, [this, tap = Calls(funcs, 0)] {
    if (!isUnTouchable) tap();
  });
  cardButton->OnLongClick.Add(Calls(funcs, 1));
}

Z8Button& IkuseiCardContent::Button() const { return *cardButton; }

void IkuseiCardContent::ShowCardIcon() {
  const bool isEmpty = Info().rowId == noCard;
  isEmpty ? face->ShowPicture(removeSprite) : face->ShowCard(Info().cardId);
  removeTextObj->SetActive(isEmpty);
  // Only the empty entry clears these marks; for an owned card ShowOwnedCard sets them anew. The
  // frame of SetSeletFrame isn't reset here either, so the caller has to set it.
  if (isEmpty) guardMarks->Show({});
  isUnTouchable = false;
  SetLv(false, 0);
  SetCardParamBonus(SortBonus::none, 0);
  SetCardStateIcon(false, false, false);
  SetCannotUseMask(false);
  SetSingleSelectFrame(false);
  SetMultiSelectFrame(false, 0);
}

void IkuseiCardContent::SetLv(bool isActive, int lv) { face->SetLv(isActive, lv); }

void IkuseiCardContent::SetCardParamBonus(SortBonus bonus, int bonusValue) {
  paramBonusValueText->object.Parent()->SetActive(bonus != SortBonus::none);
  if (bonus == SortBonus::none) return;
  const bool isSum = bonus == SortBonus::all;
  cardParamBonusIcon->object.SetActive(!isSum);
  // The bonus value doubles as the index of the attribute's sprite. `none` and `all` have no such
  // sprite and are dealt with before this line.
  if (!isSum) cardParamBonusIcon->SetSprite(face->AttributeSprite(size_t(bonus)));
  paramBonusValueText->SetAlign(isSum ? Align::Centre : Align::Right);
  paramBonusValueText->SetText(std::to_string(bonusValue));
}

void IkuseiCardContent::SetMask(bool isActive) { mask->SetActive(isActive); }

void IkuseiCardContent::SetCannotUseMask(bool isActive) {
  // False leaves the mask alone, since the cell may be grey for another reason.
  if (isActive) SetMask(true);
  cannotUseIcon->SetActive(isActive);
}

void IkuseiCardContent::SetSingleSelectFrame(bool isSelect) { singleSelectFrame->SetActive(isSelect); }

void IkuseiCardContent::SetSeletFrame(bool isSelect) {
  if (selectFrame) selectFrame->SetActive(isSelect);
}

void IkuseiCardContent::SetMultiSelectFrame(bool isSelect, int no) {
  multiSelectFrame->SetActive(isSelect);
  if (isSelect) ShowBadgeNumber(*selectNo, no);
}

void IkuseiCardContent::SetCardStateIcon(bool isTraining, bool isParty, bool isMask) {
  trainingIcon->SetActive(isTraining);
  // Training takes precedence: a card that is in a party and in training shows only the training
  // icon.
  partyIcon->SetActive(isParty && !isTraining);
  SetMask(isMask);
}

void IkuseiCardContent::ShowGuardMarks() {
  const int rowId = Info().rowId;
  const MyCardInfo& card = OwnedCard(rowId);
  guardMarks->Show({IsHomeCharacter(rowId), IsLendCharacter(rowId), card.favorite, card.lock_, IsPhonograph(rowId)});
}

void IkuseiCardContent::ShowGuardMarks(std::array<bool, 5> marks) {
  guardMarks->Show({marks[0], marks[1], marks[2], marks[3], marks[4]});
}

void IkuseiCardContent::ShowBonusMarks(int limitBreakCount, bool isEventMask) {
  face->ShowBonusMarks(Info().cardId, Info().isLimitBreak ? limitBreakCount : 0, isEventMask);
}

void IkuseiCardContent::ShowOwnedCard(SortBonus bonus, bool isEventMask) {
  const MyCardInfo& card = OwnedCard(Info().rowId);
  // Without an owned card, as for the empty entry, the cell stays as ShowCardIcon left it.
  if (card.row_id == noCard) return;
  SetLv(bonus == SortBonus::none, card.level);
  SetCardParamBonus(bonus, BonusRateOf(card, bonus));
  SetCannotUseMask(Info().isPartnerBan);
  ShowGuardMarks();
  ShowBonusMarks(card.limit_break_count, isEventMask);
}

void IkuseiCardContent::Describe(Description& d) {
  using T = IkuseiCardContent;
  LoopContent::Describe(d);
  d.Members<&T::cardButton, &T::face, &T::guardMarks, &T::removeSprite, &T::removeTextObj, &T::mask, &T::cannotUseIcon,
            &T::trainingIcon, &T::partyIcon, &T::singleSelectFrame, &T::multiSelectFrame, &T::selectNo,
            &T::paramBonusValueText, &T::cardParamBonusIcon>();
  d.OptionalMembers<&T::selectFrame>();
}

// ---- the grid

void IkuseiCardContentLoopVertical::ContentSetInfo(IkuseiCardContent& cell, const IkuseiCardInfo& info) {
  const PartyIkuseiDataManager& data = IkuData();
  // Has to come first, because it resets the touch flag, the icons and the frames set below.
  cell.ShowCardIcon();
  cell.SetUnTouchableButton(data.GetIsUnTouchable(info.rowId));
  // Has to precede ShowOwnedCard: it sets the mask either way and would otherwise clear the one
  // that a ban has put on.
  cell.SetCardStateIcon(info.isTraining, data.IsPartyMember(info.rowId), data.IsMask(info));
  cell.ShowOwnedCard(Store().shibori_info->bonus_sort);
  cell.SetSingleSelectFrame(data.IsPartyMemberOnSingleSelectView(info.rowId));
  cell.SetSeletFrame(IsHomeCharacter(info.rowId));
  // Places count from 1, and 0 means not selected: a place of 3 shows the frame with a 3, a place
  // of 0 hides it.
  const int place = data.GetMultiSelectState(info.rowId);
  cell.SetMultiSelectFrame(place > 0, place);
}

}  // namespace party
