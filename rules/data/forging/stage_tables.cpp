/*
 * Loads the stages and computer parties of trials and limited campaigns, and converts them to the
 * common Stage and Rival values. A stage row passes through StageOf, which maps absent groups to
 * Stage::none; its npc_party_id then leads to a party table, whose GetRival resolves the members
 * into fighters. Trial rows are kept as the sheet has them, and the drop group in force is put
 * into a copy at lookup. StageOf uses the drop group of the row it is given, so a row from GetInfo
 * carries the override and one from FindRow doesn't.
 */
#include "data/forging/stage_tables.h"

#include "core/text.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/master/override_table.h"
#include "data/master/surroundings.h"

using namespace Manager;

namespace Forging {

static const SheetOf<&MasterTables::forging_trial_stage_table> trialSheet(196);

// ---- trials

ForgingTrialStageTable::ForgingTrialStageTable(const Sheet& sheet) {
  // Cells are taken by column number, so a column inserted into the sheet shifts the ones after
  // it. Column 1 isn't read here.
  for (const Row& row : sheet.EnabledRows())
    infos.push_back({.trial_stage_id = row[0],
                     .stage_name = row[2],
                     .country_id = row[3],
                     .trial_level = row[4],
                     .npc_party_id = row[5],
                     .weather_id = row[6],
                     .place_id = row[7],
                     .constraint_group_id = row[8],
                     .position_constraint = PositionsIn(row[9]),
                     .param_group_id = row[10],
                     .forging_drop_group_id = row[11],
                     .drop_min = row[12],
                     .drop_max = row[13],
                     .en_min = row[14],
                     .en_max = row[15],
                     .first_reward_group_id = row[16],
                     .mp_cost = row[17]});
}

const ForgingTrialStageTable::Info* ForgingTrialStageTable::FindRow(int stageId) const {
  // The qualifier is needed: inside the class, the plain name would find this member function and
  // not the free one.
  return Manager::FindRow(infos, &Info::trial_stage_id, stageId);
}

const ForgingTrialStageTable::Info* ForgingTrialStageTable::FindPrevious(const Info& stage) const {
  // For level 5 this looks for level 4 of the same country. The lowest level finds no row, and
  // neither does a level that follows a gap, so both give null.
  return Manager::FindRow(infos, &Info::country_id, stage.country_id, &Info::trial_level, stage.trial_level - 1);
}

// Takes the row by value, so the change lands in a copy and infos keeps the sheet's drop group.
static ForgingTrialStageTable::Info Overridden(ForgingTrialStageTable::Info stage) {
  stage.forging_drop_group_id =
      ForgingTrialStageTable::GetOverrideDropGroup(stage.trial_stage_id, stage.forging_drop_group_id);
  return stage;
}

ForgingTrialStageTable::Info ForgingTrialStageTable::GetInfo(int stageId) const {
  // The override is looked up again on each call, so a result that is kept for long can hold a
  // drop group no longer in force.
  return Overridden(OrEmpty(FindRow(stageId)));
}

ForgingTrialStageTable::Info ForgingTrialStageTable::GetPreStageInfo(int stageId) const {
  const Info* stage = FindRow(stageId);
  // FindPrevious needs a real row, hence the check. An unknown stage and a stage without a
  // predecessor both end as an empty Info.
  return Overridden(OrEmpty(stage ? FindPrevious(*stage) : nullptr));
}

int ForgingTrialStageTable::GetOverrideDropGroup(int trial_stage_id, int drop_group_id) {
  std::string value;
  const bool isOverridden = Overrides().TryOverrideValue(TableName, {trial_stage_id}, "forging_drop_group_id", value);
  // An override whose text isn't a number counts as none. With own group 300, the text "812" gives
  // 812, while "abc" leaves 300.
  return isOverridden ? Strings::ToInt(value).value_or(drop_group_id) : drop_group_id;
}

std::vector<int> ForgingTrialStageTable::GetPlaceIds() const {
  std::vector<int> places;
  // Several stages can share a place, and each place is listed once.
  for (const Info& stage : infos) AddIfMissing(places, stage.place_id);
  return places;
}

std::vector<int> ForgingTrialStageTable::GetStageIdsInCountry(KuniType country) const {
  // The level decides and the id breaks ties, both descending: stages 10 and 12 of level 3 and
  // stage 15 of level 2 come out as 12, 10, 15.
  const auto rank = [](const Info& stage) { return std::pair(stage.trial_level, stage.trial_stage_id); };
  return ColumnOf(SortedBy(RowsWith(infos, &Info::country_id, country), rank, std::greater()), &Info::trial_stage_id);
}

Stage StageOf(const ForgingTrialStageTable::Info& info, const ForgingParamGroupTable& paramGroups) {
  // With an unknown parameter group both parameter ids become 0, which differs from
  // Environment::notDrawn, -1.
  const ForgingParamGroupTable::Info& params = OrEmpty(paramGroups.GetInfo(info.param_group_id));
  return {.mode = Mode::trial,
          .id = info.trial_stage_id,
          .name = info.stage_name,
          .environment = {.country_id = int(info.country_id),
                          .weather_id = info.weather_id,
                          .place_id = info.place_id,
                          .positive_param_id = params.PositiveParamId,
                          .negative_param_id = params.NegativeParamId},
          .positions = info.position_constraint,
          .constraint_group_id = info.constraint_group_id,
          .npc_party_id = info.npc_party_id,
          .drop_group_id = info.forging_drop_group_id,
          .first_reward_group_id = info.first_reward_group_id,
          .mp_cost = info.mp_cost};
}

// The fields not set here keep their defaults: all three positions fight, no constraint applies,
// and npc_party_id stays none, which makes other players the rivals.
Stage PracticeStage(const Environment& environment, int dropGroup, const ForgingGlobalTable& numbers) {
  // The id of a row in the global table, not the cost itself. The cost is that row's Value1, or 0
  // if the row is missing.
  constexpr int practiceMpCost = 7;
  return {.mode = Mode::practice,
          .environment = environment,
          .drop_group_id = dropGroup,
          .mp_cost = OrEmpty(numbers.GetInfo(practiceMpCost)).Value1};
}

// The environment is passed in because the row holds just the numbers of lottery groups. With the
// default argument it stays undrawn, so IsDrawn is false. A row without an NpcPartyId gets none,
// which means other players as rivals.
Stage StageOf(const ForgingLimitedStageTable::Info& info, const Environment& environment) {
  return {.mode = Mode::limited,
          .campaign_id = info.CampaignId,
          .id = info.StageId,
          .name = info.StageName,
          .environment = environment,
          .positions = info.PositionConstraint,
          .constraint_group_id = info.ConstraintGroupId.value_or(Stage::none),
          .npc_party_id = info.NpcPartyId.value_or(Stage::none),
          .drop_group_id = info.ForgingDropGroupId,
          .first_reward_group_id = info.FirstRewardGroupId,
          .mp_cost = info.MpCost};
}

}  // namespace Forging

namespace Manager {

static const SheetOf<&MasterTables::forging_trial_npc_party_table> trialPartySheet(199);
static const SheetOf<&MasterTables::forgingLimitedCampaignTable> campaignSheet(232);
static const SheetOf<&MasterTables::forgingLimitedStageTable> limitedSheet(233);
static const SheetOf<&MasterTables::forgingLimitedNpcPartyTable> limitedPartySheet(238);

// ---- the computer's parties

static Awakened::NineSlots PartyIn(const Row& row) {
  Awakened::NineSlots party;
  for (size_t position = 0; position < party.rows.size(); ++position) {
    // One column per position, starting at column 2, with the member ids as a list.
    const std::vector<int> members = row[2 + int(position)];
    // The smaller of both sizes guards either side: a short list leaves the remaining slots as
    // they were created, and surplus ids are dropped. With three slots, the ids 11, 12 fill the
    // first two.
    std::ranges::copy_n(members.begin(), std::min(members.size(), party.rows[position].size()),
                        party.rows[position].begin());
  }
  return party;
}

ForgingTrialNpcPartyTable::ForgingTrialNpcPartyTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row[0], PartyIn(row));
}

ForgingLimitedNpcPartyTable::ForgingLimitedNpcPartyTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) AddOnce(dict, row[0], PartyIn(row));
}

Forging::Rival ForgingNpcPartyTable::GetRival(int partyId, const ForgingNpcCharacterTable& characters) const {
  // The slots hold ids of NPC characters, which the lambda turns into fighters at each call. The
  // two party tables differ in their sheets but share this step.
  return {.team = Forging::Team::Of(dict.Get(partyId), [&](int npc) { return characters.GetFighter(npc); })};
}

// ---- limited campaigns

ForgingLimitedCampaignTable::ForgingLimitedCampaignTable(const Sheet& sheet) {
  // EventLeagueId stays unset for an empty cell, so a campaign without a league can be told from
  // one with an id.
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.No = row[2],
             .StartTime = row[3],
             .EndTime = row[4],
             .EventLeagueId = row[5].IfFilled(),
             .EventLeagueName = row[6].Optional(),
             .CampaignText = row[7].Optional()});
}

bool ForgingLimitedCampaignTable::IsEndEvent(int campaignId) const {
  const Info* campaign = dict.Find(campaignId);
  // At EndTime itself the campaign hasn't ended yet; the result turns true just after it. The null
  // check keeps an unknown campaign from counting as ended.
  return campaign && ServerNow() > campaign->EndTime;
}

std::vector<int> ForgingLimitedCampaignTable::GetSortCampaignIds(std::vector<int> campaignIds) const {
  // The list is taken by value, so the caller's own order is untouched. Campaigns 5 and 8 with No
  // 2 and 1 come back as 8, 5.
  return SortedBy(std::move(campaignIds), [this](int id) { return dict.Get(id).No; });
}

ForgingLimitedStageTable::ForgingLimitedStageTable(const Sheet& sheet) {
  // Two columns identify a row here, campaign and stage. The cells read with IfFilled keep "empty"
  // apart from a number until StageOf replaces it with Stage::none. Columns 2, 15, 16 and 18
  // aren't read.
  for (const Row& row : sheet.EnabledRows(2))
    list.push_back({.CampaignId = row[0],
                    .StageId = row[1],
                    .StageName = row[3],
                    .RequiredStage = row[4],
                    .NpcPartyId = row[5].IfFilled(),
                    .EnvironmentGroupId = row[6],
                    .ParamLotteryGroupId = row[7],
                    .ConstraintGroupId = row[8].IfFilled(),
                    .PositionConstraint = Forging::PositionsIn(row[9]),
                    .ForgingDropGroupId = row[10],
                    .DropMin = row[11].Lenient(),
                    .DropMax = row[12].Lenient(),
                    .EnMin = row[13].Lenient(),
                    .EnMax = row[14].Lenient(),
                    .EventLeaguePointWin = row[17].IfFilled(),
                    .FirstRewardGroupId = row[19].Optional(),
                    .MpCost = row[20]});
}

const ForgingLimitedStageTable::Info* ForgingLimitedStageTable::FindRow(int campaignId, int stageId) const {
  // Both keys are needed, since a stage id is unique just within its campaign.
  return Manager::FindRow(list, &Info::CampaignId, campaignId, &Info::StageId, stageId);
}

const ForgingLimitedStageTable::Info& ForgingLimitedStageTable::GetStageInfo(int campaignId, int stageId) const {
  // For a known stage the reference points into list, so it must not outlive the table.
  return OrEmpty(FindRow(campaignId, stageId));
}

std::vector<ForgingLimitedStageTable::Info> ForgingLimitedStageTable::GetStageInfosByCampaignId(
    int campaignId, bool isStageIdReverse) const {
  // These are copies of the rows, so sorting them leaves list in the order of the sheet.
  std::vector<Info> stages = RowsWith(list, &Info::CampaignId, campaignId);
  return isStageIdReverse ? SortedBy(std::move(stages), &Info::StageId, std::greater()) : stages;
}

}  // namespace Manager
