#include "cards/awakened/editor/select_mini_chara_view.h"

#include <numeric>

#include "battle/hint_talk/stage_hints.h"
#include "cards/awakened/editor/confirm_move.h"
#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "core/contains.h"
#include "data/mission/stage_gains.h"
#include "framework/controls/dropdown_extension.h"
#include "framework/controls/z8_button.h"
#include "framework/whole_screen.h"
#include "shell/home_scene_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"

namespace party {

using namespace Awakened;
using namespace Manager;

int& SelectMiniCharaView::RowAt(int pos) const {
  return Draft().Rows()[GetMissionCharaPositionSerialNum(missionCharaPos, pos)];
}

void SelectMiniCharaView::Init(int pos, MissionCharaPosition missionPos, Callback<> callback) {
  missionCharaPos = missionPos;
  closeCallback = std::move(callback);
  if (!HomeSceneController::Instance()) UseWholeScreen(*area);
  MiniData()->InitPartyCharaSelect(missionPos);
  const bool isGuided = MiniTutorialController::LeadsToFirstMission();
  if (isGuided) PutSuggestionFirst();
  baseWindow->Init({*this, [this](int rowId) { NormalClick(rowId); }}, {*this, [this] { Close(); }});
  if (isGuided) baseWindow->detailsTutorial = {*this, [this] { PlayNextTutorial(); }};
  baseWindow->onDetailsClosed = {*this, [this] { ShowSlots(RowAt(selectPos)); }};
  BindDisplayChoice();

  ShowMark(*positionBaggieImage, missionPos);
  ShowMark(*positionBackImage, fmt::format("position_back_{}", int(missionPos)));
  positionName->SetText(std::string(GetMissionCharaPositionName(missionPos)));
  for (int i = 0; i < slotsPerPosition; ++i) {
    miniCharaParent[i]->Parent()->SetActive(missionPos != MissionCharaPosition::leader || i == leaderSelectPos);
    miniCharaBanners[i]->Button().OnClick.Add(*this, [this, i] { MiniCharaClick(i); });
    miniCharaBanners[i]->Button().OnLongClick.Add(*this, [this, i] { baseWindow->ShowDetails(RowAt(i)); });
  }
  ShowParamMarkUi();
  MiniCharaClick(pos);
}

void SelectMiniCharaView::Open() {
  baseWindow->Open({*this, [this] {
                      if (MiniTutorialController::LeadsToFirstMission()) PlayTutorial();
                    }});
}

void SelectMiniCharaView::ShowParamMarkUi() {
  const std::vector<int> marks = ParameterMarks(MiniData()->stageBuffs);
  for (size_t i = 0; i < stageBuffMarks.size(); ++i) stageBuffMarks[i]->ShowMark(i < marks.size() ? marks[i] : 0);
}

void SelectMiniCharaView::BindDisplayChoice() {
  displayChangeDropDown->SetOptions(  // indexed by IconDisplayType
      {"レアリティ", "パラメータランク", "総合力", "パッション", "ハッピー", "リラックス", "クール", "プライド"});
  displayChangeDropDown->SetQuietly(int(MiniFilter().display_type));
  // The bars stay usable while the list is open.
  displayChangeDropDown->SetBlockerRecttransform(area->AnchoredPosition(), area->Size());
  displayChangeDropDown->changed.Add(*this, [this](int option) {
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
  // The guide is waiting for a long press.
  if (MiniTutorialController::LeadsToFirstMission() && !isSkipToNextPass) return;
  if (rowId == RowAt(selectPos)) return;
  if (rowId == noRow) return Place(noRow);
  if (!MayTake(*Owned(rowId), missionCharaPos)) return;
  if (!Draft().Holds(rowId)) return Place(rowId);

  const auto slot = std::ranges::find(Draft().Rows(), rowId);
  const MissionCharaPosition from = GetMissionCharaPosition(int(slot - Draft().Rows().begin()));
  if (from != missionCharaPos) return AskToMove(rowId, from);
  *slot = RowAt(selectPos);  // the two characters change places
  Place(rowId);
}

void SelectMiniCharaView::AskToMove(int rowId, MissionCharaPosition from) {
  const auto move = [this, rowId] {
    std::ranges::replace(Draft().Rows(), rowId, noRow);
    Place(rowId);
  };
  ConfirmMove(rowId, GetMissionCharaPositionName(from), GetMissionCharaPositionName(missionCharaPos), {*this, move});
}

void SelectMiniCharaView::Place(int rowId) {
  ShowSlots(std::exchange(RowAt(selectPos), rowId));
  if (isSkipToNextPass) MiniTutorialController::SkipIfRunning();
}

void SelectMiniCharaView::ShowSlots(int comparedRow) {
  const auto rows = RowsOf(Draft().Rows(), missionCharaPos);
  const int countedSlot = Draft().BestEventBonus().maxSpecialBonusCharaIndex;
  for (int i = 0; i < slotsPerPosition; ++i) {
    figures[i]->Show(Owned(rows[i])->card_id);
    miniCharaBanners[i]->Init(rows[i], MiniData()->countsEventBonus,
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

// If the whole editor is destroyed, the editor saves instead.
void SelectMiniCharaView::Close() {
  closeCallback();
  Draft().CallPartyUpdateApi();
  baseWindow->Close();
  if (MiniTutorialController::LeadsToFirstMission()) tutorial();
}

// ---- the guide

constexpr Vec2 besideList{-222, -544};

// Suggests a character whom the stage favours, and whose choice leaves no slot empty.
void SelectMiniCharaView::PutSuggestionFirst() {
  constexpr CharacteristicId earnest{1};
  PartyMiniCharaDataManager& model = *MiniData();
  std::pair<bool, int> best;
  for (const MyMini::Card& one : AllOwned()) {
    const std::pair merits(Contains(one->tokusei, earnest), Sum(one->commu_bonus));
    if (model.draft.Holds(one->row_id) || merits < best) continue;
    best = merits;
    suggestedRow = one->row_id;
  }
  if (suggestedRow != noRow) model.rules.head.push_back(suggestedRow);
}

void SelectMiniCharaView::PlayTutorial() {
  const Ref<Object> cell = baseWindow->CellOf(suggestedRow);
  if (!cell) return MiniTutorialController::Dismiss();  // the player has no other character
  if (!asksForDetails) {
    isSkipToNextPass = true;
    return MiniTutorialController::GoOnWith(ChoiceSteps());
  }
  MiniTutorialController::GoOnWith({{.serifu = "どうやらこの中に、\n訓練を有利に戦える\n魔法使いがおるようじゃな。",
                                     .mini_pos = besideList,
                                     .serifu_pos_ref = PosRef::down,
                                     .return_all_images = true},
                                    {.serifu = "ポチッと長押しじゃ！！",
                                     .arrow_pos = MiddleOf(*cell, WindowLayer(object)) + Vec2{0, 120},
                                     .arrow_pos_ref = PosRef::down,
                                     .highlight_images = {cell},
                                     .restrict_tap_highlight = true}});
}

void SelectMiniCharaView::PlayNextTutorial() {
  if (std::exchange(isSkipToNextPass, true)) return;
  std::vector<MiniTutorialStep> steps{
      {.serifu = "さて、それでは\nリーダーはこやつに\n任せるとしよう。",
       .mini_pos = besideList,
       .serifu_pos_ref = PosRef::down,
       .return_all_images = true},
      {.serifu = "ちなみに能力が高く、\nたくさんの特性を持った覚醒キャラは\nより活躍がしやすくなるのじゃ。"}};
  std::ranges::move(ChoiceSteps(), std::back_inserter(steps));
  MiniTutorialController::GoOnWith(steps);
}

std::vector<MiniTutorialStep> SelectMiniCharaView::ChoiceSteps() const {
  const Ref<Object> cell = baseWindow->CellOf(suggestedRow), &close = PreMissionTutorialPass2[0];
  Object& layer = WindowLayer(object);
  return {{.arrow_pos = MiddleOf(*cell, layer) + Vec2{0, 120},
           .arrow_pos_ref = PosRef::down,
           .highlight_images = {cell},
           .return_all_images = true,
           .restrict_tap_highlight = true,
           .end_auto_next_pass = true},
          {.arrow_pos = MiddleOf(*close, layer) + Vec2{0, -90},
           .arrow_pos_ref = PosRef::up,
           .highlight_images = PreMissionTutorialPass2,
           .return_all_images = true,
           .restrict_tap_highlight = true}};
}

void SelectMiniCharaView::Describe(Description& d) {
  using T = SelectMiniCharaView;
  d.Members<&T::baseWindow, &T::miniCharaParent, &T::figures, &T::miniCharaBanners, &T::paramsText, &T::upOrDownImg,
            &T::stageBuffMarks, &T::positionAllParamVal, &T::positionName, &T::positionBaggieImage,
            &T::positionBackImage, &T::area, &T::kirakiraObj, &T::displayChangeDropDown, &T::PreMissionTutorialPass2,
            &T::MiniCharaClick>();
}

}  // namespace party
