// The player's parties for the training ground. The server keeps the practice parties; the others are stored on this
// device.
#pragma once

#include "core/ordered_map.h"
#include "data/forging/party.h"

class Json;

namespace Forging {

// The parties for practice. Their numbers begin at 1.
struct UserForgingPracticeParty {
  UserForgingPracticeParty() = default;
  explicit UserForgingPracticeParty(const Json& parties);
  void Update(const Json& parties);          // replaces those that it names, and keeps the others
  const Party& GetInfo(int party_no) const;  // an empty party if there is none with this number
  bool Holds(int rowId) const;

  std::vector<Party> infos;
};

// The parties for trials: one for each stage.
namespace TrialParties {
std::optional<Awakened::NineSlots> Load(int stageId);  // nothing if none was saved for the stage
void Save(int stageId, const Awakened::NineSlots& members);
std::vector<int> GetChallengeStagePartyAllMembers();  // the row ids in the parties of all stages
}  // namespace TrialParties

}  // namespace Forging

namespace Manager {

// The parties for the stages of limited campaigns. Each campaign that the server lists has a file, which also holds the
// stage that was played last, and whether Home still marks the campaign as new.
struct ForgingLimitPartyInfos {
  // Loads these campaigns and forgets all others, whose files remain.
  void SetCampaigns(const std::vector<int>& campaigns);
  void ClearInfoAndDeleteFiles();

  Forging::Party GetPartyInfo(int campaign, int stage, int partyNo) const;  // an empty one if it was never saved
  void SetPartyInfo(int campaign, int stage, const Forging::Party& party);  // ignored once the campaign is over
  std::vector<int> GetAllActiveCampaignMemberIds() const;  // row ids in the parties of campaigns that haven't ended

  void SaveCampaignLastPlayedStageId(int campaign, int stage);
  int GetCampaignLastPlayedStageId(int campaign) const { return campaigns.Get(campaign).lastPlayedStageId; }  // or 0

  bool IsShowHomeNewFlag() const;  // whether any campaign is new; false before trials are open
  void SaveHomeNewFlagOff();

  struct Campaign {
    OrderedMap<int, OrderedMap<int, Forging::Party>> stages;  // by stage, the parties by number
    int lastPlayedStageId = 0;
    bool homeNewFlag = true;
  };
  OrderedMap<int, Campaign> campaigns;
};

}  // namespace Manager
