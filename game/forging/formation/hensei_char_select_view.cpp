#include "forging/formation/hensei_char_select_view.h"

#include "cards/awakened/character_views.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "forging/constraints/constraints_window.h"
#include "forging/formation/formation_edit_view.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;
using Awakened::NineSlots;
using Awakened::noRow;
using party::PartyMiniCharaDataManager;

static ForgingPartyViewMode ScreenFor(const Stage& stage) {
  if (!stage.environment.IsDrawn()) return ForgingPartyViewMode::PartyTraining;
  if (stage.mode == Mode::trial) return ForgingPartyViewMode::Challenge;
  return stage.mode == Mode::limited ? ForgingPartyViewMode::ForgingLimit : ForgingPartyViewMode::Training;
}

static MissionViewMode ViewFor(const Stage& stage) {
  if (stage.mode == Mode::trial) return MissionViewMode::ChallengeHensei;
  return stage.mode == Mode::limited ? MissionViewMode::ForgingLimitHensei : MissionViewMode::TrainingHensei;
}

// ---- opening

void HenseiCharSelectView::Init(const ForgingPartyInfo& party, MissionCharaPosition position, int slot,
                                Callback<NineSlots> onClosed) {
  info = party;
  missionCharaPos = position;
  selectPos = slot;
  closed = std::move(onClosed);
  party::PartyScreenManager::InitPartyKakuseiScreenData();
  SetUpModel();
  baseWindow->Init({*this, [this](int rowId) { NormalClick(rowId); }}, {*this, [this] { Close(); }});
  party::ShowMark(*positionMark, position);
  party::ShowMark(*positionBackImage, fmt::format("position_back_{}", int(position)));
  missionPositionLabelText->SetText(fmt::format("{}{}", Awakened::GetMissionCharaPositionName(position),
                                                slot == NineSlots::bulk ? "・まとめて編成" : ""));
  for (int i = 0; i < Awakened::slotsPerPosition; ++i)
    places[size_t(i)]->Button().OnClick.Add([this, i] { SelectPlace(i); });
  SelectPlace(slot);
  baseWindow->Open();
}

void HenseiCharSelectView::SetUpModel() {
  PartyMiniCharaDataManager& model = *party::MiniData();
  model.SetViewMode(ViewFor(info.stage));
  model.context.screen = ScreenFor(info.stage);
  model.context.evaluation = [environment = info.stage.environment](const MyMiniInfo& one) {
    return ForgingEvaluationPoints::Calculate(Fighter::Of(one), environment);
  };
  model.InitPartyCharaSelect(missionCharaPos, info.party.members, selectPos);
  model.rules.isInParty = [members = info.party.members](const MyMiniInfo& one) { return members.Holds(one.row_id); };
  model.rules.isInEventParty = party::MiniListRules::Never;
  model.rules.isNotAchieved = [constraints = info.GetConstraints()](const MyMiniInfo& one) {
    return !constraints.CheckConstraintInfo(Fighter::Of(one));
  };
}

// ---- choosing

void HenseiCharSelectView::SelectPlace(int slot) {
  if (selectPos != NineSlots::bulk) selectPos = slot;
  Show(slot == NineSlots::bulk ? info.party.members.At(missionCharaPos)[0]
                               : info.party.members.At(missionCharaPos)[size_t(slot)]);
}

void HenseiCharSelectView::NormalClick(int rowId) {
  const PartyMiniCharaDataManager& model = baseWindow->Model();
  if (rowId == noRow) return UpdatePartyMember(noRow);
  const MyMini::Card character = Awakened::Owned(rowId);
  if (model.rules.isMasked(*character)) return;
  if (model.rules.isNotAchieved(*character))
    return Instantiate<ConstraintsWindow>(&baseWindow->GetDetailsParent())
        .InitNotAchieved(info, Fighter::Of(*character));
  info.party.members.CheckDiffPos(missionCharaPos, selectPos, rowId) ? AskToMove(rowId) : UpdatePartyMember(rowId);
}

static std::string PlaceName(MissionCharaPosition position, int slot) {
  constexpr std::string_view places[] = {"リーダー", "2nd", "3rd"};
  return fmt::format("{} {}", Awakened::GetMissionCharaPositionName(position), places[std::clamp(slot, 0, 2)]);
}

void HenseiCharSelectView::AskToMove(int rowId) {
  std::string before;
  for (const MissionCharaPosition position : Stage::allPositions)
    for (int slot = 0; slot < Awakened::slotsPerPosition; ++slot)
      if (info.party.members.At(position)[size_t(slot)] == rowId) before = PlaceName(position, slot);
  const auto& edited = info.party.members.At(missionCharaPos);
  const int target = selectPos == NineSlots::bulk ? int(std::ranges::find(edited, noRow) - edited.begin()) : selectPos;
  Dialog::Confirm(
      "確認",
      fmt::format("「{}」は\n既に他ポジションにセットされています\n選択した覚醒キャラを編成しますか？\n\n"
                  "変更前：[{}]\n↓\n変更後：[{}]\n\n"
                  "<color=#ff1568>※覚醒キャラを編成すると、\n自動的に他ポジションから外されます</color>",
                  Awakened::FormOf(*Awakened::Owned(rowId)).name, before, PlaceName(missionCharaPos, target)),
      {*this, [this, rowId] { UpdatePartyMember(rowId); }})
      .Show();
}

void HenseiCharSelectView::UpdatePartyMember(int rowId) {
  info.party.members.UpdateRowId(missionCharaPos, selectPos, rowId);
  SetUpModel();
  baseWindow->RedrawCells();
  Show(info.party.members.Holds(missionCharaPos, rowId) ? rowId : noRow);
}

void HenseiCharSelectView::Show(int rowId) {
  const auto& members = info.party.members.At(missionCharaPos);
  for (size_t i = 0; i < members.size(); ++i) {
    places[i]->Show(members[i], info.stage.environment);
    selectPositionLabels[i]->SetActive(int(i) == selectPos);
  }
  const MyMini::Card character = Awakened::Owned(rowId);
  figure->Show(character->card_id);
  charaNameText->SetText(Awakened::FormOf(*character).name);
  parameters->Show(character->commu_bonus);
  const bool isThere = character->row_id != noRow;
  const int power = isThere ? ForgingEvaluationPoints::Calculate(Fighter::Of(*character), info.stage.environment) : 0;
  powerRankText->SetText("総合パワー " + IntExtension::ToSeparate(power));
  scoreRankText->SetText("スコア " + IntExtension::ToSeparate(character->score));
  baseWindow->SetChosenRow(rowId);
}

void HenseiCharSelectView::Close() {
  closed(info.party.members);
  baseWindow->Close();
}

void HenseiCharSelectView::Describe(Description& d) {
  using T = HenseiCharSelectView;
  d.Members<&T::baseWindow, &T::positionBackImage, &T::positionMark, &T::missionPositionLabelText, &T::charaNameText,
            &T::powerRankText, &T::scoreRankText, &T::figure, &T::parameters, &T::places, &T::selectPositionLabels>();
}

}  // namespace Forging
