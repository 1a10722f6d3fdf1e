// The client's data of the April game of 2024. It exists only while the game is on.
#pragma once

#include "data/april/af2024_tables.h"
#include "data/record.h"

class Json;

namespace Af2024 {

enum class InGameOpenFrom : int32_t { Title, Home };

struct Af2024Info {
  InGameOpenFrom fromType = InGameOpenFrom::Title;
  GameStatus game_status = GameStatus::Null;
  int currentCoinCount = 0;
  int totalEarnedCoinCount = 0;  // decides the member's rank
  Manager::CharaId lastSelectCharaId{};
};

struct MemberCardInfo {
  struct PlayRecord {
    Manager::CharaId char_id{};  // 0: the player hasn't played yet
    ResultType result_type{};
    int coin_count_diff = 0;  // the coins won; negative: lost
  };

  MemberCardInfo(const Json& data, const GlobalTable& constants);

  std::string UserName;
  // All coins that the player has ever received; the coins won beyond the stakes, which decide the rank.
  int TotalAccumulatedCoinCount, TotalEarnedCoinCount;
  PlayRecord LatestPlayRecord;
  int TotalWinNum = 0, TotalLoseNum = 0, TotalDrawNum = 0;
  MemberRank UserMemberRank;
};

struct Data {
  void SetFromAf2024InfoAPI(const Json& data);
  void SetFromAf2024ResultAPI(const Json& data);

  Af2024Info Info;
  // These tables are filled only if this object exists when the master data is loaded.
  Table<GlobalTable> Global;
  Table<InGame::HitProbTable> HitProb;
  Table<HelpTable> Help;
  Table<TextTable> Text;
  Table<InGame::ReturnRate> ReturnRate;

  bool InitialFlag = false;               // it is the player's first visit
  bool InitialCoinGetWindowFlag = false;  // the player has got the first coins
  bool TransferFlag = false;              // the player moved to this device during a hand, which is lost
  std::optional<MemberCardInfo> MemberCard;
};

}  // namespace Af2024
