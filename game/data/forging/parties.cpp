/*
 * Keeps the player's line-ups for three kinds of battle, each stored in its own way. Practice
 * parties come from the server's replies and stay in memory. Trial parties are one dictionary in
 * the preferences, read again at each access. Limited campaigns have a file each; SetCampaigns
 * loads them into memory, and later changes go to memory and file together. A wipe of the cached
 * user data removes the trial and campaign line-ups.
 */
#include "data/forging/parties.h"

#include "core/contains.h"
#include "core/json.h"
#include "data/data_manager.h"
#include "data/forging/stage_tables.h"
#include "data/player/tutorial_util.h"
#include "data/reply.h"
#include "util/debug.h"
#include "util/storage/files.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"
#include "util/storage/user_data.h"

namespace Forging {

using Awakened::NineSlots;

// ---- practice

UserForgingPracticeParty::UserForgingPracticeParty(const Json& parties)
    : infos(Reply::ToList(parties.Items(), Party::Read)) {}

// Replaces the parties that the reply holds and keeps the others. A replaced party moves to the
// end, so the list isn't ordered by number.
void UserForgingPracticeParty::Update(const Json& parties) {
  for (const Party& party : Reply::ToList(parties.Items(), Party::Read)) {
    std::erase_if(infos, [&](const Party& former) { return former.party_no == party.party_no; });
    infos.push_back(party);
  }
}

// For an unknown number this returns a shared empty party. Don't keep the reference across an
// Update, which may move or erase the elements.
const Party& UserForgingPracticeParty::GetInfo(int party_no) const {
  static const Party none;
  const auto found = std::ranges::find(infos, party_no, &Party::party_no);
  return found == infos.end() ? none : *found;
}

bool UserForgingPracticeParty::Holds(int rowId) const {
  return std::ranges::any_of(infos, [=](const Party& party) { return party.members.Holds(rowId); });
}

// ---- trials

namespace TrialParties {

using Stored = OrderedMap<int, std::vector<int>>;  // from a stage's id to the row ids of its nine slots

static Stored LoadAll() { return Util::LoadDict<int, std::vector<int>>(Util::PPKeys::ForgingPartyInfo); }

std::optional<NineSlots> Load(int stageId) {
  const Stored parties = LoadAll();
  const std::vector<int>* stored = parties.Find(stageId);
  // No value means that nothing was saved for this stage, unlike a saved line-up with empty slots.
  if (!stored) return {};
  NineSlots members;
  // The list is flat, position after position. With three slots per position, index 5 would be
  // position 1, slot 2. A shorter list leaves the remaining slots at their default, and entries
  // after the ninth are ignored.
  for (size_t i = 0; i < stored->size() && i < 9; ++i)
    members.rows[i / Awakened::slotsPerPosition][i % Awakened::slotsPerPosition] = (*stored)[i];
  return members;
}

void Save(int stageId, const NineSlots& members) {
  std::vector<int> rows;
  for (const auto& position : members.rows) rows.insert(rows.end(), position.begin(), position.end());
  // The dictionary is saved as a whole, so the other stages must be read first or they would be
  // lost.
  Stored parties = LoadAll();
  parties[stageId] = std::move(rows);
  Util::SaveDict(Util::PPKeys::ForgingPartyInfo, parties);
  Util::Save();
}

// Leaves out empty slots. A row used in several stages appears several times.
std::vector<int> GetChallengeStagePartyAllMembers() {
  std::vector<int> members;
  for (const auto& [stage, rows] : LoadAll())
    std::ranges::remove_copy(rows, std::back_inserter(members), Awakened::noRow);
  return members;
}

}  // namespace TrialParties

}  // namespace Forging

namespace Manager {

namespace {

using Forging::Party;
using Campaign = ForgingLimitPartyInfos::Campaign;

constexpr std::string_view folder = "forginglimitedparty";
constexpr const char* PartyParam = "forging_limited_parties";
constexpr const char* LastPlayedStageParam = "last_played_stage_id";
constexpr const char* HomeNewFlagParam = "home_new_flag";

std::string FolderPath() { return fmt::format("{}/{}", Util::DataPath(), folder); }
std::string PathOf(int campaign) { return fmt::format("{}/partydata_{}.sh", FolderPath(), campaign); }

Campaign Read(const Json& file) {
  Campaign campaign{.lastPlayedStageId = file.Int(LastPlayedStageParam),
                    .homeNewFlag = file.Int(HomeNewFlagParam) == 1};
  // JSON keys are text, so stage and party numbers are converted here; Save does the reverse.
  for (const auto& [stage, parties] : file[PartyParam].Members())
    for (const auto& [number, party] : parties.Members())
      campaign.stages[Reply::ToId<int>(stage)][Reply::ToId<int>(number)] = Party::Read(party);
  return campaign;
}

// A missing file and a damaged one both give an empty campaign. The damaged file stays on disk
// until the next Save for this id overwrites it.
Campaign Load(int id) {
  const std::optional<std::string> text = Util::LoadText(PathOf(id));
  if (!text) return {};
  try {
    const OrError<Json> file = Json::Parse(*text);
    // Throwing sends a syntax error through the same handler as a JsonError from Read.
    if (!file) throw JsonError(file.error());
    return Read(*file);
  } catch (const JsonError& error) {
    Debug::LogErrorFormat("{} is damaged: {}", PathOf(id), error.what());
    return {};
  }
}

void Save(int id, const Campaign& campaign) {
  Json stages = Json::Object();
  for (const auto& [stage, parties] : campaign.stages) {
    Json written = Json::Object();
    for (const auto& [number, party] : parties) written.Set(std::to_string(number), party.Write());
    stages.Set(std::to_string(stage), written);
  }
  Util::SaveText(PathOf(id), Json::Object({{PartyParam, stages},
                                           {LastPlayedStageParam, campaign.lastPlayedStageId},
                                           {HomeNewFlagParam, int(campaign.homeNewFlag)}})
                                 .Write());
}

}  // namespace

// Loads newly listed campaigns and forgets those no longer listed, without deleting their files.
// If 1 and 2 are held and 2 and 3 are listed, 3 is loaded, 1 is dropped and 2 stays as it is in
// memory.
void ForgingLimitPartyInfos::SetCampaigns(const std::vector<int>& listed) {
  for (const int id : listed)
    if (!campaigns.contains(id)) campaigns[id] = Load(id);
  // erase returns the next element, so the loop header must not advance the iterator itself.
  for (auto campaign = campaigns.begin(); campaign != campaigns.end();)
    campaign = Contains(listed, campaign->first) ? std::next(campaign) : campaigns.erase(campaign);
}

void ForgingLimitPartyInfos::ClearInfoAndDeleteFiles() {
  Util::DeleteDirectory(FolderPath());
  // Memory must be emptied too, or the next Save would write the old parties back to disk.
  campaigns.clear();
}

Party ForgingLimitPartyInfos::GetPartyInfo(int campaign, int stage, int partyNo) const {
  const Party* saved = campaigns.Get(campaign).stages.Get(stage).Find(partyNo);
  // A party that was never saved gets its number and a default name, for example "パーティ2" for
  // number 2.
  return saved ? *saved : Party{.party_no = partyNo, .name = fmt::format("パーティ{}", partyNo)};
}

void ForgingLimitPartyInfos::SetPartyInfo(int id, int stage, const Party& party) {
  Campaign* campaign = campaigns.Find(id);
  // A campaign that SetCampaigns hasn't loaded is ignored, and nothing is written.
  if (!campaign) return;
  campaign->stages[stage][party.party_no] = party;
  Save(id, *campaign);
}

// Campaigns that have ended no longer count. Rows used in several parties are repeated.
std::vector<int> ForgingLimitPartyInfos::GetAllActiveCampaignMemberIds() const {
  std::vector<int> members;
  for (const auto& [id, campaign] : campaigns)
    if (!Store().forgingLimitedCampaignTable->IsEndEvent(id))
      for (const auto& [stage, parties] : campaign.stages)
        for (const auto& [number, party] : parties)
          std::ranges::copy(party.members.Members(), std::back_inserter(members));
  return members;
}

void ForgingLimitPartyInfos::SaveCampaignLastPlayedStageId(int id, int stage) {
  Campaign* campaign = campaigns.Find(id);
  if (!campaign) return;
  campaign->lastPlayedStageId = stage;
  Save(id, *campaign);
}

// One campaign with the flag is enough, but the player must have got far enough in the tutorial.
bool ForgingLimitPartyInfos::IsShowHomeNewFlag() const {
  return !TutorialUtil::IsLessForgingTutorialState(TutorialUtil::BeforeTrial) &&
         std::ranges::any_of(campaigns, [](const auto& campaign) { return campaign.second.homeNewFlag; });
}

void ForgingLimitPartyInfos::SaveHomeNewFlagOff() {
  for (auto& [id, campaign] : campaigns) {
    campaign.homeNewFlag = false;
    // The flag is part of the campaign's file, so each loaded campaign is written again, whatever
    // its flag was.
    Save(id, campaign);
  }
}

}  // namespace Manager

// Registered at start-up and run at the wipe. Practice parties aren't touched here, as this file
// stores them nowhere on the device.
static const Util::OnUserDataWipe forget(Util::UserData::Cache, [] {
  Manager::Store().forgingLimitedPartyData->ClearInfoAndDeleteFiles();
  Util::Delete(Util::PPKeys::ForgingPartyInfo);
});
