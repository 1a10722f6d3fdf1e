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

// Call SetInfo, then ShowCardIcon, then add what applies.
class IkuseiCardContent : public LoopContentBase<IkuseiCardInfo> {
 public:
  void Init(const FuncList& funcs) override;  // a tap, which an untouchable cell ignores, and a long press

  void ShowCardIcon();  // the icon with its attribute, or the empty entry; all else is hidden
  void SetLv(bool isActive, int lv);
  void SetCardParamBonus(Manager::SortBonus bonus, int bonusValue);  // in the level's place; none hides it
  void SetMask(bool isActive);
  void SetCannotUseMask(bool isActive);  // true also greys it out
  void SetUnTouchableButton(bool value) { isUnTouchable = value; }
  void SetSingleSelectFrame(bool isSelect);
  void SetSeletFrame(bool isSelect);  // of the card on the home screen, where the template has such a frame
  void SetMultiSelectFrame(bool isSelect, int no);
  void SetCardStateIcon(bool isTraining, bool isParty, bool isMask);
  void ShowGuardMarks();                                               // home, lent, favourite, locked, phonograph
  void ShowGuardMarks(std::array<bool, 5> marks);                      // the same, as the screen says
  void ShowBonusMarks(int limitBreakCount, bool isEventMask = false);  // the count only if the entry says so
  // Shows the entry's owned card: its level or the rate that is sorted by, a ban, and both corners' marks.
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

// Fills its cells from the current PartyIkuseiDataManager.
class IkuseiCardContentLoopVertical : public ContentLoopVertical<IkuseiCardInfo, IkuseiCardContent> {
 public:
  void ContentSetInfo(IkuseiCardContent& cell, const IkuseiCardInfo& info) override;
};

}  // namespace party
