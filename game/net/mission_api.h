// Missions, and the awakened characters that fight them.
#pragma once

#include <array>
#include <map>

#include "data/mission/growth_order.h"
#include "engine/callback.h"
#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

// Asks which stage is the chance stage, on which each victory brings an item.
struct MissionStageChance : IAPI {
  explicit MissionStageChance(Callback<MissionStageId> callback)
      : IAPI("game/missionStageChance", dont_show_popup), chance_stage_callback(std::move(callback)) {}
  void SetResponse(const Json& api_data) override;

  Callback<MissionStageId> chance_stage_callback;  // may be empty
};

// ---- battles against other players

Json MissionItems(std::span<const ItemID> items);  // the items for a request's body, without empty slots

// Chooses a stage, and stores what the server has drawn for it, such as the weather.
struct MissionStagePick : IAPI {
  explicit MissionStagePick(MissionStageId stage_id);
  void SetResponse(const Json& api_data) override;
};

struct MissionRivalList : IAPI {
  // force_update_flag: draws new rivals.
  MissionRivalList(MissionStageId stage_id, int party_no, bool force_update_flag);
  void SetResponse(const Json& api_data) override;
};

// The reply has the whole battle, which becomes the store's mission_result_info.
struct MissionTrainingStart : IAPI {
  MissionTrainingStart(MissionStageId stage_id, int rival_no, int party_no, std::span<const ItemID> items);
  void SetResponse(const Json& api_data) override;

 private:
  int last_exp, rival_no, party_no;  // last_exp: the player's rank experience before the battle
};

// ---- characters

struct MissionCharacterSetMedal : IAPI {
  MissionCharacterSetMedal(int rowId, MedalId medalId);
};

struct MissionCharacterGrow : IAPI {
  explicit MissionCharacterGrow(const GrowthOrder& order);
  void SetResponse(const Json& api_data) override;
};

// Gives awakened characters away, for items.
struct MissionCharacterTrade : IAPI {
  explicit MissionCharacterTrade(int row_id);
  explicit MissionCharacterTrade(std::vector<int> _row_ids);
  void SetResponse(const Json& api_data) override;

  std::vector<int> row_ids;
};

}  // namespace Manager
