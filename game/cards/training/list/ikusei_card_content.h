// The cell of every list of training cards and of party slots (128 x 128), and the grid that fills such cells.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "engine/asset.h"
#include "framework/lists/content_loop_vertical.h"

class AlternatingMarks;
class CardFace;
class Image;
class Sprite;
class Text;
class Z8Button;

namespace party {

// Call SetInfo, then ShowCardIcon, then the functions for whatever else applies.
class IkuseiCardContent : public LoopContentBase<IkuseiCardInfo> {
 public:
  // The functions for a tap, which untouchable cells ignore, and for a long press.
  void Init(const FuncList& funcs) override;

  void ShowCardIcon();  // shows the icon with its attribute, or the empty entry, and hides all else
  void SetLv(bool isActive, int lv);
  void SetCardParamBonus(Manager::SortBonus bonus, int bonusValue);  // shown in place of the level; `none` hides it
  void SetMask(bool isActive);
  void SetCannotUseMask(bool isActive);  // true also shows the mask that greys out the cell
  void SetUnTouchableButton(bool value) { isUnTouchable = value; }
  void SetSingleSelectFrame(bool isSelect);
  // The frame of the home screen's card. Does nothing if the template has no such frame.
  void SetSeletFrame(bool isSelect);
  void SetMultiSelectFrame(bool isSelect, int no);  // no: the card's number in the selection, which the frame shows
  // isTraining: in the current run; isParty: in a party; isMask: greyed out.
  void SetCardStateIcon(bool isTraining, bool isParty, bool isMask);
  void ShowGuardMarks();                           // home, lent, favourite, locked, phonograph
  void ShowGuardMarks(std::array<bool, 5> marks);  // the same marks, chosen by the screen
  // The count is shown only if the entry's isLimitBreak is set. isEventMask: greys out an event bonus that doesn't
  // count.
  void ShowBonusMarks(int limitBreakCount, bool isEventMask = false);
  // Shows the owned card of the cell's entry: its level, or the bonus rate that the list is sorted by, a ban, and the
  // marks in both corners.
  void ShowOwnedCard(Manager::SortBonus bonus, bool isEventMask = false);

  Z8Button& Button() const;
  static void Describe(Description& d);

 private:
  Ref<Z8Button> cardButton;
  Ref<CardFace> face;
  Ref<AlternatingMarks> guardMarks;
  Asset<Sprite> removeSprite;
  Ref<Object> removeTextObj, mask, cannotUseIcon, trainingIcon, partyIcon, singleSelectFrame, multiSelectFrame;
  Ref<Object> selectFrame;  // may be absent
  Ref<Text> selectNo, paramBonusValueText;
  Ref<Image> cardParamBonusIcon;
  bool isUnTouchable = false;
};

// Fills its cells from the current model (IkuData(), see party_ikusei_data_manager.h).
class IkuseiCardContentLoopVertical : public ContentLoopVertical<IkuseiCardInfo, IkuseiCardContent> {
 public:
  void ContentSetInfo(IkuseiCardContent& cell, const IkuseiCardInfo& info) override;
};

}  // namespace party
