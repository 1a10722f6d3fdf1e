#include "cards/awakened/editor/select_mini_chara_view.h"

#include <numeric>

#include "battle/hint_talk/stage_hints.h"
#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"
#include "engine/widgets/dropdown.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "util/not_yet.h"

namespace party {

using namespace Awakened;
using namespace Manager;

int& SelectMiniCharaView::RowAt(int pos) const {
  return Draft().Rows()[GetMissionCharaPositionSerialNum(missionCharaPos, pos)];
}

void SelectMiniCharaView::Init(int pos, MissionCharaPosition missionPos, Callback<> callback) {
  missionCharaPos = missionPos;
  closeCallback = std::move(callback);
  MiniData()->InitPartyCharaSelect(missionPos);
  baseWindow->Init({*this, [this](int rowId) { NormalClick(rowId); }}, {*this, [this] { Close(); }});
  baseWindow->onDetailsClosed = {*this, [this](int) { ShowSlots(RowAt(selectPos)); }};
  BindDisplayChoice();

  ShowMark(*positionBaggieImage, missionPos);
  ShowMark(*positionBackImage, fmt::format("position_back_{}", int(missionPos)));
  positionName->SetText(std::string(GetMissionCharaPositionName(missionPos)));
  for (int i = 0; i < slotsPerPosition; ++i) {
    miniCharaParent[i]->Parent()->SetActive(missionPos != MissionCharaPosition::leader || i == leaderSelectPos);
    miniCharaBanners[i]->Button().OnClick.Add([this, i] { MiniCharaClick(i); });
    miniCharaBanners[i]->Button().OnLongClick.Add([this, i] { baseWindow->ShowDetails(RowAt(i)); });
  }
  ShowParamMarkUi();
  MiniCharaClick(pos);
}

void SelectMiniCharaView::Open() {
  baseWindow->Open();
  NotYet("the tutorial before a mission");  // PlayTutorial once it is open; the details, a placing and closing go on
                                            // with it
}

void SelectMiniCharaView::ShowParamMarkUi() {
  const std::vector<int> marks = ParameterMarks(MiniData()->stageBuffs);
  for (size_t i = 0; i < stageBuffMarks.size(); ++i) stageBuffMarks[i]->ShowMark(i < marks.size() ? marks[i] : 0);
}

void SelectMiniCharaView::BindDisplayChoice() {
  displayChangeDropDown->SetOptions(  // by IconDisplayType
      {"レアリティ", "パラメータランク", "総合力", "パッション", "ハッピー", "リラックス", "クール", "プライド"});
  displayChangeDropDown->SetQuietly(int(MiniFilter().display_type));
  displayChangeDropDown->changed.Add([this](int option) {
    PartyMiniCharaDataManager::SetIconDisplayType(IconDisplayType(option));
    baseWindow->RedrawCells();
  });
  baseWindow->onOrderChanged = {*this, [this] {
                                  baseWindow->Model().SetDefaultIconDisplayType();
                                  displayChangeDropDown->SetQuietly(int(MiniFilter().display_type));
                                }};
}

void SelectMiniCharaView::MiniCharaClick(int pos) {
  if (std::exchange(selectPos, pos) == pos) return;
  for (int i = 0; i < slotsPerPosition; ++i) miniCharaParent[i]->SetLocalScale(i == pos ? 1 : 0.7f);
  kirakiraObj->SetParent(*miniCharaParent[pos]);
  ShowSlots(RowAt(pos));
}

void SelectMiniCharaView::NormalClick(int rowId) {
  if (rowId == RowAt(selectPos)) return;
  if (rowId == noRow) return Place(noRow);
  if (!MayTake(*Owned(rowId), missionCharaPos)) return;
  if (!Draft().Holds(rowId)) return Place(rowId);

  const auto slot = std::ranges::find(Draft().Rows(), rowId);
  const MissionCharaPosition from = GetMissionCharaPosition(int(slot - Draft().Rows().begin()));
  if (from != missionCharaPos) return AskToMove(rowId, from);
  *slot = RowAt(selectPos);  // the two swap
  Place(rowId);
}

void SelectMiniCharaView::AskToMove(int rowId, MissionCharaPosition from) {
  const auto move = [this, rowId] {
    std::ranges::replace(Draft().Rows(), rowId, noRow);
    Place(rowId);
  };
  Dialog::Confirm("確認",
                  fmt::format("「{}」は\n既に他ポジションにセットされています\n選択した覚醒キャラを編成しますか？\n\n"
                              "変更前：[{}]\n↓\n変更後：[{}]\n\n"
                              "<color=#ff1568>※覚醒キャラを編成すると、\n自動的に他ポジションから外されます</color>",
                              FormOf(*Owned(rowId)).name, GetMissionCharaPositionName(from),
                              GetMissionCharaPositionName(missionCharaPos)),
                  {*this, move})
      .Show();
}

void SelectMiniCharaView::Place(int rowId) { ShowSlots(std::exchange(RowAt(selectPos), rowId)); }

void SelectMiniCharaView::ShowSlots(int comparedRow) {
  const auto rows = RowsOf(Draft().Rows(), missionCharaPos);
  const int countedSlot = Draft().BestEventBonus().maxSpecialBonusCharaIndex;
  for (int i = 0; i < slotsPerPosition; ++i) {
    figures[i]->Show(Owned(rows[i])->card_id);
    miniCharaBanners[i]->Init(rows[i], GetIsShowTokkou(),
                              GetMissionCharaPositionSerialNum(missionCharaPos, i) == countedSlot);
  }
  const std::vector<int> sums = MiniPartyDraft::SumOf(rows);
  positionAllParamVal->SetText(fmt::format("総合力 {}", std::reduce(sums.begin(), sums.end())));

  const std::vector<int> before = Owned(comparedRow)->commu_bonus, after = Owned(rows[selectPos])->commu_bonus;
  for (int i = 0; i < parameterCount; ++i) {
    paramsText[i]->SetText(std::to_string(after[i]));
    upOrDownImg[i]->object.SetActive(after[i] != before[i]);
    ShowMark(*upOrDownImg[i], after[i] > before[i] ? "change_up" : "change_down");
  }
  baseWindow->SetChosenRow(rows[selectPos]);
}

// When the whole editor goes, that saves in its place.
void SelectMiniCharaView::Close() {
  closeCallback();
  Draft().CallPartyUpdateApi();
  baseWindow->Close();
}

void SelectMiniCharaView::Describe(Description& d) {
  using T = SelectMiniCharaView;
  d.Members<&T::baseWindow, &T::miniCharaParent, &T::figures, &T::miniCharaBanners, &T::paramsText, &T::upOrDownImg,
            &T::stageBuffMarks, &T::positionAllParamVal, &T::positionName, &T::positionBaggieImage,
            &T::positionBackImage, &T::kirakiraObj, &T::displayChangeDropDown, &T::MiniCharaClick>();
}

}  // namespace party
