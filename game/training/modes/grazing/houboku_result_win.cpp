/*
 * Asks the player about the flocks' gifts in three windows: the characteristics, the points and a
 * last confirmation. Each of the three calls that open a window returns a fresh `done`, and the
 * caller waits until a button gives it. Ticks on characteristics stay in `offers` until
 * HideWhiteWin hands them over, while points go to the data manager at each press. Initialize must
 * come first, as the other steps read `data`.
 */
#include "training/modes/grazing/houboku_result_win.h"

#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/results/param_diagram.h"
#include "training/views/form_pages.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/ikusei_view_util.h"
#include "training/views/windows/characteristic_list.h"

namespace Ikusei::Grazing {

// Call this once for a window: a second call would add the button handlers again.
void HoubokuResultWin::Initialize(HoubokuDataManager& run) {
  data = &run;
  Forward(characteristics->onShowInfo, onTouch);
  for (const ParamType param : IkuseiUtil::ParamTypeList)
    paramButton[IndexOf(param)]->OnClick.Add(*this, [this, param] {
      onTouch.Raise();
      SelectParam(param);
    });
}

void HoubokuResultWin::ShowOtomo(Object& line, Text& text, SheepType type) {
  line.SetActive(!data->IsLastPart());
  text.SetText(fmt::format("{} <size=20>頭</size>", data->NextPartOtomo(type)));
}

void HoubokuResultWin::OnClickSageBook() {
  onTouch.Raise();
  onSageBook.Raise();
}

// ---- the white flock

Signal HoubokuResultWin::ShowWhiteWin() {
  // Reset here and not in ShowBlackWin, so a player who goes back finds the parameter that was
  // selected last.
  selectParam = ParamType::Passion;
  ShowOtomo(*whiteSheepNext, *whiteOtomoText, SheepType::White);
  whiteHyoukaImage->SetSprite(ViewSprite(fmt::format("run_flock_{}", int(data->CurrentWhiteHyouka()))));
  characteristics->Show(data->GetPossessCharacteristicIdList());
  offers = data->BonusCharacteristics();
  cautionText->SetActive(!offers.empty());
  noHaveBonusCharacteristicText->SetActive(offers.empty());
  DestroyChildren(*bonusCharacteristicParent);
  for (size_t i = 0; i < offers.size(); ++i) {
    auto& cell = Instantiate<CharacteristicCell>(&*bonusCharacteristicParent);
    cell.Show(offers[i].first);
    cell.SetActiveCheck(offers[i].second);
    // The handler keeps an index into `offers`, so the list must not shrink while these cells can
    // be tapped.
    cell.button->OnClick.Add(*this, [this, i, &cell] {
      onTouch.Raise();
      IkuseiSoundManager::PlaySE("tap_se");
      cell.SetActiveCheck(offers[i].second = !offers[i].second);
    });
  }
  whiteSheepWindow->Open();
  // Each showing needs a new signal, as the old one may already have been given.
  return done = Signal();
}

// Answers the window that set `done` last.
void HoubokuResultWin::GoOn() {
  onTouch.Raise();
  done.Give();
}

void HoubokuResultWin::HideWhiteWin() {
  std::vector<CharacteristicId> wanted;
  for (const auto& [id, isWanted] : offers)
    if (isWanted) wanted.push_back(id);
  data->ChangeSelectBonusCharacteristic(wanted);
  whiteSheepWindow->Close();
}

// ---- the black flock

Signal HoubokuResultWin::ShowBlackWin() {
  ShowOtomo(*blackSheepNext, *blackOtomoText, SheepType::Black);
  // The diagram gets the values before the bonus here. SelectParam then leads to ShowPoints, which
  // adds the result, so the order matters.
  paramBonusDiagram->Show(data->GetCurrentParam());
  SelectParam(selectParam);
  blackSheepWindow->Open();
  return done = Signal();
}

void HoubokuResultWin::OnClickCalc(int action) {
  onTouch.Raise();
  // The number is the enum's own value: -1 takes a point back, 0 resets, 1 and 10 add. Only the
  // selected parameter is passed on.
  data->BonusCalcParamByAction(selectParam, CalcAction(action));
  ShowPoints();
}

void HoubokuResultWin::SelectParam(ParamType param) {
  selectParam = param;
  for (const ParamType one : IkuseiUtil::ParamTypeList) paramFrame[IndexOf(one)]->SetActive(one == param);
  selectParamMark->SetSprite(ParamSprite(param));
  ShowPoints();
}

static std::string TellNextRank(int value) {
  const ParamRankType rank = IkuseiUtil::GetParamRank(value);
  const bool isHighest = rank == IkuseiUtil::MaxParamRankType();
  // At a value of 570 with the next border at 600, 30 are missing. In the highest rank the count
  // runs to the maximum value, as no border is left.
  const int need = (isHighest ? IkuseiUtil::MaxParamValue() : IkuseiUtil::GetNextRankBorder(rank)) - value;
  const std::string next = isHighest ? "上限"
                                     : "ランク" + (rank == ParamRankType::SPlus
                                                       ? "S++"
                                                       : IkuseiUtil::GetParamRankText(ParamRankType(int(rank) + 1)));
  return fmt::format("{}まで あと <color=#ff1568>{}</color>", next, need);
}

void HoubokuResultWin::ShowPoints() {
  const int current = data->GetCurrentParam(selectParam), result = data->GetBonusParamValue().GetVal(selectParam);
  // Judged by the value before the bonus. A parameter that the points have lifted to the maximum
  // keeps its buttons, so that the points can be taken back.
  const bool isFull = current == IkuseiUtil::MaxParamValue();
  limitRankText->SetActive(isFull);
  nextRankObj->SetActive(!isFull);
  buttonObj->SetActive(!isFull);
  nextRank->SetText(TellNextRank(result));
  bonusPlusResultPoint->SetText(result == current ? std::to_string(current)
                                                  : fmt::format("{} ▶<color=#f363b3> {}</color>", current, result));
  const bool canPlus = data->CanPlusParamActionButton(selectParam),
             canMinus = data->CanMinusParamActionButton(selectParam);
  for (Z8Button* button : {&*plusButton, &*plusTenButton}) IkuseiUtil::SetEnabledGrayscaleButton(*button, canPlus);
  for (Z8Button* button : {&*minusButton, &*resetButton}) IkuseiUtil::SetEnabledGrayscaleButton(*button, canMinus);

  const Huriwake& points = data->Points();
  // Of 12 points with 5 spread, 7 are shown here and 5 in the text below, which is hidden at 0.
  blackHuriwakeText->SetText(std::to_string(points.UnUsedBonus()));
  hukidashiPointText->SetText(std::to_string(points.usedBonus));
  hukidashi->SetActive(points.usedBonus != 0);
  paramBonusDiagram->SetResultParam(data->GetBonusParamValue());
}

// ---- the question at the end

Signal HoubokuResultWin::ShowBonusDecideWin() {
  goesBack = false;
  // The points window has no Hide method and closes here; on going back ShowBlackWin opens it
  // again.
  blackSheepWindow->Close();
  bonusDecideWindowText->SetText(std::to_string(data->Points().UnUsedBonus()));
  bonusDecideWindow->Open();
  return done = Signal();
}

void HoubokuResultWin::OnClickDecideBonusButton(bool agrees) {
  onTouch.Raise();
  // Set before the signal, since the waiting task reads GoesBack when it goes on.
  goesBack = !agrees;
  done.Give();
}

// Leaves `goesBack` alone, because the caller asks for it afterwards.
void HoubokuResultWin::HideBonusDecideWin() { bonusDecideWindow->Close(); }

// The Refs are set nowhere else in this class, so a new one has to be listed here. The last group
// holds the handlers.
void HoubokuResultWin::Describe(Description& d) {
  using T = HoubokuResultWin;
  d.Members<&T::whiteSheepWindow, &T::blackSheepWindow, &T::bonusDecideWindow, &T::whiteSheepNext, &T::blackSheepNext,
            &T::whiteOtomoText, &T::blackOtomoText, &T::whiteHyoukaImage, &T::characteristics,
            &T::bonusCharacteristicParent, &T::cautionText, &T::noHaveBonusCharacteristicText>();
  d.Members<&T::paramBonusDiagram, &T::blackHuriwakeText, &T::hukidashiPointText, &T::bonusPlusResultPoint,
            &T::nextRank, &T::bonusDecideWindowText, &T::hukidashi, &T::buttonObj, &T::nextRankObj, &T::limitRankText,
            &T::selectParamMark, &T::paramButton, &T::paramFrame, &T::plusButton, &T::minusButton, &T::plusTenButton,
            &T::resetButton>();
  d.Members<&T::GoOn, &T::OnClickDecideBonusButton, &T::OnClickCalc, &T::OnClickSageBook>();
}

}  // namespace Ikusei::Grazing
