/*
 * Fills one position of a party from the list of owned characters, working on its own copy of the
 * party. Init sets up the list's model, connects the list and the places, and shows the place
 * asked for. A tap goes through NormalClick, and through AskToMove if the character has to leave
 * another place, to UpdatePartyMember. That changes the copy, hands the members to the caller,
 * rebuilds the model's rules and redraws. Show sets shownRow, which the tabs and the favourite
 * mark then read.
 */
#include "forging/formation/hensei_char_select_view.h"

#include "cards/awakened/character_views.h"
#include "cards/awakened/editor/confirm_move.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/forging/stored_tables.h"
#include "data/mission/my_mini.h"
#include "forging/constraints/constraints_window.h"
#include "forging/members/member_tile.h"
#include "framework/controls/dropdown_extension.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/whole_screen.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;
using Awakened::NineSlots;
using Awakened::noRow;
using party::PartyMiniCharaDataManager;

// The environment is tested first because the editor of practice parties has no stage, so there
// the mode must not decide.
static ForgingPartyViewMode ScreenFor(const Stage& stage) {
  if (!stage.environment.IsDrawn()) return ForgingPartyViewMode::PartyTraining;
  if (stage.mode == Mode::trial) return ForgingPartyViewMode::Challenge;
  return stage.mode == Mode::limited ? ForgingPartyViewMode::ForgingLimit : ForgingPartyViewMode::Training;
}

// Looks at the mode alone, so an environment that isn't drawn makes no difference here, unlike in
// ScreenFor.
static MissionViewMode ViewFor(const Stage& stage) {
  if (stage.mode == Mode::trial) return MissionViewMode::ChallengeHensei;
  return stage.mode == Mode::limited ? MissionViewMode::ForgingLimitHensei : MissionViewMode::TrainingHensei;
}

// Slots count from 0, so 1 gives "2nd". The clamp keeps other numbers inside the array: 3 is named
// like 2.
static std::string_view NameOfSlot(int slot) {
  constexpr std::string_view names[] = {"リーダー", "2nd", "3rd"};
  return names[std::clamp(slot, 0, 2)];
}

// The mark on a member: the number of its slot if all members of the position are chosen at once, or the name of its
// position if that is another one.
static std::string_view PlaceSeenFrom(MissionCharaPosition edited, int selectPos, const NineSlots& members, int row) {
  for (const MissionCharaPosition position : Stage::allPositions) {
    if (!members.Holds(position, row)) continue;
    if (position != edited) return Awakened::GetMissionCharaPositionName(position);
    const auto& rows = members.At(position);
    // The index is the slot: with rows 41, 57 and 63, row 57 has index 1 and is marked "2nd".
    // Holds has already found the row in this position, so the search doesn't reach the end.
    if (selectPos == NineSlots::bulk) return NameOfSlot(int(std::ranges::find(rows, row) - rows.begin()));
  }
  // Reached by a member of the edited position while a single place is being filled. A row that no
  // position holds gets this text too, so the result only has a meaning for members.
  return "編成中";
}

// ---- opening

void HenseiCharSelectView::Init(const ForgingPartyInfo& party, MissionCharaPosition position, int slot,
                                Callback<NineSlots> onChosen, Callback<> onClosed) {
  info = party;
  missionCharaPos = position;
  selectPos = slot;
  chosen = std::move(onChosen);
  closed = std::move(onClosed);
  UseWholeScreen(*area);
  PartyMiniCharaDataManager& model = party::PartyScreenManager::InitPartyKakuseiScreenData();
  model.SetViewMode(ViewFor(info.stage));
  model.countsEventBonus = false;
  SetUpModel();
  baseWindow->Init({*this, [this](int rowId) { NormalClick(rowId); }}, {*this, [this] { Close(); }});
  party::ShowMark(*positionMark, position);
  party::ShowMark(*positionBackImage, fmt::format("position_back_{}", int(position)));
  missionPositionLabelText->SetText(fmt::format("{}{}", Awakened::GetMissionCharaPositionName(position),
                                                slot == NineSlots::bulk ? "・まとめて編成" : ""));
  for (int i = 0; i < Awakened::slotsPerPosition; ++i)
    places[size_t(i)]->Button().OnClick.Add(*this, [this, i] { SelectPlace(i); });
  // Show looks the character up again, so a change made in the details would appear here.
  baseWindow->onDetailsClosed = {*this, [this] { Show(shownRow); }};
  BindDisplayChoice();
  SelectPlace(slot);
  baseWindow->Open();
}

// Runs again after each change of the party. The rules capture copies of the members, the
// constraints and the slot, so they go stale when the party changes and must be replaced before
// the cells are redrawn.
void HenseiCharSelectView::SetUpModel() {
  PartyMiniCharaDataManager& model = *party::MiniData();
  model.context.screen = ScreenFor(info.stage);
  // The same calculation as in ShowDetails, so the list and the details agree on a character's
  // power in this stage.
  model.context.evaluation = [environment = info.stage.environment](const MyMiniInfo& one) {
    return ForgingEvaluationPoints::Calculate(Fighter::Of(one), environment);
  };
  model.InitPartyCharaSelect(missionCharaPos, info.party.members, selectPos);
  model.rules.isInParty = [members = info.party.members](const MyMiniInfo& one) { return members.Holds(one.row_id); };
  model.rules.isInEventParty = party::MiniListRules::Never;
  model.rules.isNotAchieved = [constraints = info.GetConstraints()](const MyMiniInfo& one) {
    return !constraints.CheckConstraintInfo(Fighter::Of(one));
  };
  model.rules.place = [edited = missionCharaPos, slot = selectPos, members = info.party.members](
                          const MyMiniInfo& one) { return PlaceSeenFrom(edited, slot, members, one.row_id); };
  // Copies three rules as they are now, so it must come after they are set. An unmet condition is
  // named only for characters outside the party, and a lowered one takes precedence over it.
  model.rules.reason = [isLowered = model.rules.isLowered, isNotAchieved = model.rules.isNotAchieved,
                        isInParty = model.rules.isInParty](const MyMiniInfo& one) -> std::string_view {
    if (isLowered(one)) return "適性なし";
    return isNotAchieved(one) && !isInParty(one) ? "条件\n未達成" : "";
  };
}

void HenseiCharSelectView::BindDisplayChoice() {
  // The options follow IconDisplayType from TotalPower on, so TotalPower + 2 is option 2. The
  // clamp turns a type outside these four into the nearest option. The handler below does the
  // reverse sum, so a new option needs a matching enum value and a wider clamp.
  const auto shown = [] {
    return std::clamp(int(party::MiniFilter().display_type) - int(IconDisplayType::TotalPower), 0, 3);
  };
  displayChangeDropDown->SetOptions({info.stage.environment.IsDrawn() ? "総合パワー" : "パワーランク", "レアリティ",
                                     "リーダースキル", "メンバースキル"});
  displayChangeDropDown->SetQuietly(shown());
  displayChangeDropDown->changed.Add(*this, [this](int option) {
    PartyMiniCharaDataManager::SetIconDisplayType(IconDisplayType(int(IconDisplayType::TotalPower) + option));
    baseWindow->RedrawCells();
  });
  // A new order also resets what the icons show, so the dropdown has to be set again or it would
  // name the former choice.
  baseWindow->onOrderChanged = {*this, [this, shown] {
                                  baseWindow->Model().SetDefaultIconDisplayType();
                                  displayChangeDropDown->SetQuietly(shown());
                                }};
}

// ---- choosing

void HenseiCharSelectView::SelectPlace(int slot) {
  // In bulk mode selectPos stays as it is, so a tap on a place shows its member without changing
  // how the next choice is placed.
  if (selectPos != NineSlots::bulk) selectPos = slot;
  Show(slot == NineSlots::bulk ? info.party.members.At(missionCharaPos)[0]
                               : info.party.members.At(missionCharaPos)[size_t(slot)]);
}

void HenseiCharSelectView::NormalClick(int rowId) {
  const PartyMiniCharaDataManager& model = baseWindow->Model();
  // noRow stands for nobody. It goes on before the checks, which need a character to look at.
  if (rowId == noRow) return UpdatePartyMember(noRow);
  const MyMini::Card character = Awakened::Owned(rowId);
  if (model.rules.isMasked(*character)) return;
  if (model.rules.isNotAchieved(*character))
    return Instantiate<ConstraintsWindow>(&baseWindow->GetDetailsParent())
        .InitNotAchieved(info, Fighter::Of(*character));
  // For a move, UpdatePartyMember runs only from the callback of the confirmation, so until then
  // the party is unchanged.
  info.party.members.CheckDiffPos(missionCharaPos, selectPos, rowId) ? AskToMove(rowId) : UpdatePartyMember(rowId);
}

static std::string PlaceName(MissionCharaPosition position, int slot) {
  return fmt::format("{} {}", Awakened::GetMissionCharaPositionName(position), NameOfSlot(slot));
}

void HenseiCharSelectView::AskToMove(int rowId) {
  std::string before;
  for (const MissionCharaPosition position : Stage::allPositions)
    for (int slot = 0; slot < Awakened::slotsPerPosition; ++slot)
      if (info.party.members.At(position)[size_t(slot)] == rowId) before = PlaceName(position, slot);
  const auto& edited = info.party.members.At(missionCharaPos);
  // In bulk mode the window names the first empty place: rows 41, noRow and 63 give index 1,
  // "2nd".
  const int target = selectPos == NineSlots::bulk ? int(std::ranges::find(edited, noRow) - edited.begin()) : selectPos;
  Awakened::ConfirmMove(rowId, before, PlaceName(missionCharaPos, target),
                        {*this, [this, rowId] { UpdatePartyMember(rowId); }});
}

// The order matters: the members change, the caller gets the whole new set, and SetUpModel builds
// the rules from it before the cells are redrawn. A character that was taken out is no longer held
// here, so the display then turns to nobody.
void HenseiCharSelectView::UpdatePartyMember(int rowId) {
  info.party.members.UpdateRowId(missionCharaPos, selectPos, rowId);
  chosen(info.party.members);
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
  // Must be set before ShowFavorite and OnTabButton, which read it.
  shownRow = rowId;
  const MyMini::Card character = Awakened::Owned(rowId);
  figure->Show(character->card_id);
  // The card from Owned is read even for noRow, so its row_id tells whether anybody is there, not
  // a null pointer.
  const bool isThere = character->row_id != noRow;
  imageContaine->SetActive(!isThere);
  charaNameText->object.SetActive(isThere);
  ShowFirst(rarityIcons->Children(), isThere ? int(Awakened::FormOf(*character).rarity) : 0);
  ShowFavorite();
  if (isThere) ShowDetails(*character);
  // The tab stays the same, but its page has to disappear with the character and come back with
  // the next one.
  OnTabButton(saveTabId);
  baseWindow->SetChosenRow(rowId);
}

void HenseiCharSelectView::ShowDetails(const MyMiniInfo& character) {
  const Environment& stage = info.stage.environment;
  const auto& form = Awakened::FormOf(character);
  charaNameText->SetText(form.name);
  parameters->Show(character.commu_bonus);
  for (int i = 0; i < int(stageIcons.size()); ++i) {
    // Parameter ids start at 1 and icons at 0: a positive_param_id of 3 puts the upward arrow on
    // stageIcons[2]. An icon whose parameter is neither raised nor lowered is hidden, so its
    // picture doesn't matter.
    const bool isPositive = i + 1 == stage.positive_param_id, isNegative = i + 1 == stage.negative_param_id;
    stageIcons[size_t(i)]->object.SetActive(isPositive || isNegative);
    party::ShowMark(*stageIcons[size_t(i)], isPositive ? "change_up" : "change_down");
  }
  powerRankText->SetText(IntExtension::ToSeparate(ForgingEvaluationPoints::Calculate(Fighter::Of(character), stage)));
  party::ShowMark(*powerRankIcon, Awakened::PowerRankOf(character));
  scoreRankText->SetText(IntExtension::ToSeparate(character.score));
  party::ShowMark(*scoreRankIcon, Awakened::ScoreRankOf(character.score));
  characteristics->SetTokusei(Awakened::GetOrderTokusei(character.tokusei), party::WindowLayer(object));
  const auto show = [&](party::SkillPanel& panel, Text& name, Awakened::SkillType type, int level) {
    name.SetText(Awakened::LookOfSkill(form, type, level).name);
    panel.Show(form, type, level);
  };
  show(*leaderSkill, *leaderSkillName, Awakened::SkillType::ForgingLeader, character.forging_leader_skill_lv);
  show(*memberSkill, *memberSkillName, Awakened::SkillType::ForgingMember, character.forging_member_skill_lv);
}

void HenseiCharSelectView::OnTabButton(int tab) {
  saveTabId = tab;
  SelectTab(tabImgs, tab);
  // Without a character ShowDetails doesn't run, so the pages may still hold the former one's
  // values and are all hidden.
  for (size_t i = 0; i < tabObjects.size(); ++i) tabObjects[i]->SetActive(shownRow != noRow && int(i) == tab);
}

void HenseiCharSelectView::ShowFavorite() {
  party::ShowMark(*favoriteIcon, Awakened::Owned(shownRow)->favorite ? "flag_favorite_on" : "flag_favorite_off");
}

void HenseiCharSelectView::UpdateFavorite() {
  if (shownRow == noRow) return;
  const MyMini::Card character = Awakened::Owned(shownRow);
  // Flips the favourite flag and passes the lock on as it was. ShowFavorite reads the stored card
  // again, so it has to follow this call.
  Store().my_mini->UpdateFavoriteLock(shownRow, !character->favorite, character->lock_);
  ShowFavorite();
  baseWindow->RedrawCells();
}

void HenseiCharSelectView::Close() {
  // Posts only if the store lists changed rows, so closing without any sends no request.
  if (!Store().my_mini->changed_card_rowids.empty()) ApiManager::Instance()->Post(DisaseterPartyUpdateApi());
  closed();
  baseWindow->Close();
}

void HenseiCharSelectView::Describe(Description& d) {
  using T = HenseiCharSelectView;
  // Nothing else in this class refers to UpdateFavorite, so its entry here is what connects it.
  d.Members<&T::baseWindow, &T::area, &T::positionBackImage, &T::positionMark, &T::favoriteIcon, &T::powerRankIcon,
            &T::scoreRankIcon, &T::missionPositionLabelText, &T::charaNameText, &T::powerRankText, &T::scoreRankText,
            &T::rarityIcons, &T::imageContaine, &T::figure, &T::tabImgs, &T::tabObjects, &T::parameters, &T::stageIcons,
            &T::characteristics, &T::leaderSkill, &T::memberSkill, &T::leaderSkillName, &T::memberSkillName,
            &T::displayChangeDropDown, &T::places, &T::selectPositionLabels, &T::OnTabButton, &T::UpdateFavorite>();
}

}  // namespace Forging
