// HoubokuResultWin: what the flocks bring at the end of a part. The white ones offer characteristics, which can be
// declined; the black ones give points to spread over the parameters. Any touch stops automatic results.
#pragma once

#include "engine/answer.h"
#include "training/modes/grazing/houboku_data_manager.h"
#include "training/views/marks.h"

class Z8Button;
class Z8Window;

namespace Ikusei {
class CharacteristicCell;
class CharacteristicList;
class ParamBonusDiagram;
}  // namespace Ikusei

namespace Ikusei::Grazing {

class HoubokuResultWin : public Component {
 public:
  Event<> onTouch, onSageBook;

  void Initialize(HoubokuDataManager& run);

  // Each returns a signal that is given when the player has finished with the window.
  Signal ShowWhiteWin();
  void HideWhiteWin();
  Signal ShowBlackWin();  // shows the points as they have been spread so far
  Signal ShowBonusDecideWin();
  bool GoesBack() const { return goesBack; }  // the player wants to return to the points
  void HideBonusDecideWin();

  void GoOn();
  void OnClickDecideBonusButton(bool agrees);
  void OnClickCalc(int action);  // action: a CalcAction
  void OnClickSageBook();
  static void Describe(Description& d);

 private:
  void ShowOtomo(Object& line, Text& text, SheepType type);
  void SelectParam(ParamType param);
  void ShowPoints();

  HoubokuDataManager* data = nullptr;
  ParamType selectParam = ParamType::Passion;
  Signal done;
  bool goesBack = false;

  Ref<Z8Window> whiteSheepWindow, blackSheepWindow, bonusDecideWindow;
  Ref<Object> whiteSheepNext, blackSheepNext;  // the sheep that stay for the next part
  Ref<Text> whiteOtomoText, blackOtomoText;

  Ref<Image> whiteHyoukaImage;
  Ref<CharacteristicList> characteristics;
  Ref<Object> bonusCharacteristicParent, cautionText, noHaveBonusCharacteristicText;
  std::vector<std::pair<CharacteristicId, bool>> offers;

  Ref<ParamBonusDiagram> paramBonusDiagram;
  Ref<Text> blackHuriwakeText, hukidashiPointText, bonusPlusResultPoint, nextRank, bonusDecideWindowText;
  Ref<Object> hukidashi, buttonObj, nextRankObj, limitRankText;
  Ref<Image> selectParamMark;
  std::array<Ref<Z8Button>, 5> paramButton;  // from Passion to Pride
  std::array<Ref<Object>, 5> paramFrame;
  Ref<Z8Button> plusButton, minusButton, plusTenButton, resetButton;
};

}  // namespace Ikusei::Grazing
