// The Caulis event: its state, the party, runs through the ordeal rooms, the exchange of keys, and the beast.
#pragma once

#include "data/caulis/caulis_info.h"
#include "data/caulis/dungeon_run.h"
#include "net/iapi.h"

namespace Manager {

struct CaulisInfoApi : IAPI {
  CaulisInfoApi() : IAPI("game/caulisInfo") {}
  void SetResponse(const Json& reply) override;
};

struct CaulisDungeonPartyUpdateApi : IAPI {
  explicit CaulisDungeonPartyUpdateApi(const std::vector<int>& dungeonParty);  // row ids, by place
  void SetResponse(const Json& reply) override;
};

// Sends the party like CaulisDungeonPartyUpdateApi, and also stores the values with which a run starts. Use it right
// before a run.
struct CaulisDungeonPartyUpdate : IAPI {
  explicit CaulisDungeonPartyUpdate(const std::vector<int>& dungeon_party);
  void SetResponse(const Json& reply) override;
};

struct CaulisKeyExchangeApi : IAPI {
  explicit CaulisKeyExchangeApi(int changeKeyCount);  // the number of keys to exchange
  void SetResponse(const Json& reply) override;
};

// ---- runs

struct CaulisDungeonStart : IAPI {
  // key_rate_id: id of the chosen factor on the run's keys and gains. Sets the store's number of continues back to 0 at
  // once.
  CaulisDungeonStart(DungeonId dungeon_id, int key_rate_id);
  void SetResponse(const Json& reply) override;
};

struct CaulisDungeonStop : IAPI {
  explicit CaulisDungeonStop(MapId last_played_map_id);  // MapId{-1} if no map has been played
  void SetResponse(const Json& reply) override;
};

// Pays with an item for going on after a defeat. retry_count: how often the player has already done so in this run.
struct CaulisDungeonContinue : IAPI {
  CaulisDungeonContinue(int item_id, int retry_count, int floor_id);
  void SetResponse(const Json& reply) override;
};

struct CaulisDungeonReport {
  OrderedMap<int, CaulisDungeonProcessData::FloorData> floorData;  // by the floor's number
  std::vector<int> last_party_hps;                                 // by place in the party
  std::vector<int> first_attack_counts;                            // how often each character attacked first, by place
  int beast_blessing_type = -1;                                    // the blessing that the beast gave last; -1: none
  OrderedMap<CaulisEvent::CaulisResonanceEffectType, int> beast_sympathy_skills;  // how often the beast used each
  int party_power = 0, skill_bonus_power = 0, damage_from_party = 0;
  std::vector<CaulisEvent::BattleReport> battle_report;
};

struct CaulisDungeonResult : IAPI {
  explicit CaulisDungeonResult(const CaulisDungeonReport& report);
  void SetResponse(const Json& reply) override;
};

// ---- the beast

struct CaulisBeastInteractionDoCommandApi : IAPI {
  CaulisBeastInteractionDoCommandApi(int command_id, ItemID item_id);  // ItemID::none for a contact without food
  void SetResponse(const Json& reply) override;
};

struct CaulisBeastInteractionRecoverApi : IAPI {  // restores contact points, which looking after the beast costs
  CaulisBeastInteractionRecoverApi(ItemID item_id, int count);
  void SetResponse(const Json& reply) override;
};

struct CaulisBeastInteractionResetApi : IAPI {  // resets the beast's satiety
  CaulisBeastInteractionResetApi(ItemID item_id, int count);
  void SetResponse(const Json& reply) override;
};

// ---- explorations

struct CaulisExplorePartyUpdateAPI : IAPI {
  CaulisExplorePartyUpdateAPI(int slot_id, std::vector<int> explore_party);  // row ids, by place
  void SetResponse(const Json& reply) override;

 private:
  int slotId;
  std::vector<int> exploreParty;
};

struct CaulisExploreStartAPI : IAPI {
  // slot_time_no: the exploration's length, a row of CaulisExploreSlotTimeTable. mp_boost_flag: pays MP for more gains.
  CaulisExploreStartAPI(const std::vector<int>& explore_party, int slot_id, int slot_time_no, bool mp_boost_flag);
  void SetResponse(const Json& reply) override;

 private:
  int slotId, slotTimeNo;
  bool mpBoostFlag;
};

struct CaulisExploreEndAPI : IAPI {
  explicit CaulisExploreEndAPI(int slot_id);
  void SetResponse(const Json& reply) override;
};

struct CaulisExploreStopAPI : IAPI {  // gives a running exploration up
  explicit CaulisExploreStopAPI(int slotId);
  void SetResponse(const Json& reply) override;

 private:
  int slot_id;
};

}  // namespace Manager
