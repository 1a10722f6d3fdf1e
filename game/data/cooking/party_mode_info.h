// Party cooking: a cauldron that cooks on the server's clock, and whose dish several characters share.
#pragma once

#include "core/date_time.h"
#include "data/cooking/cooking_info.h"

namespace Manager {

using Affections = OrderedMap<CharaId, int>;
// Reads the reply's member `key`; empty if it is missing.
Affections AffectionsOf(const Json& reply, std::string_view key);

struct PartyModeData {
  PartyModeData() = default;
  explicit PartyModeData(const Json& user);
  void UpdateIsCookwareAlreadyBought(bool value) { isCookwareAlreadyBought = value; }

  bool isPartyMode = false;              // party cooking is available to the player
  bool isCookwareAlreadyBought = false;  // the player has bought a cauldron before, even if it is used up
};

struct PartyModeCookingData {
  PartyModeCookingData() = default;
  explicit PartyModeCookingData(const Json& reply);  // reads the reply's "cooking_data_party_mode", if there is one

  PartyModeStatus status{};
  int cookwareId = 0;      // the ItemID of the cauldron
  int enduranceValue = 0;  // the servings that the cauldron can still make
  DateTime startTime = DateTime::Min, endTime = DateTime::Max;
};

struct PartyModeCookingResult {
  PartyModeCookingResult() = default;
  explicit PartyModeCookingResult(const Json& reply);

  Cooking::FoodId foodId{};
  Cooking::Taste foodTaste{};
  int foodCount = 0;  // servings
};

struct PartyModeCookwareInfo {
  PartyModeCookwareInfo() = default;
  explicit PartyModeCookwareInfo(const Json& reply);
  int GetBuyLimit(ItemID id) const { return dic.Get(id); }

  OrderedMap<ItemID, int> dic;  // the number of each cauldron item that can still be bought this month
};

struct PartyModeCookingInfo {
  PartyModeCookingInfo() = default;
  explicit PartyModeCookingInfo(const Json& reply);

  bool IsFinish() const;
  void UpdateCookingData(PartyModeCookingData data) { cookingData = data; }
  void UpdateCookingResult(PartyModeCookingResult data) { result = data; }
  void UpdateCookwareInfo(PartyModeCookwareInfo info) { cookwareInfo = std::move(info); }
  void UpdateCharAffectionDic(Affections affections) { charAffectionDic = std::move(affections); }

  PartyModeCookingData cookingData;
  PartyModeCookingResult result;
  PartyModeCookwareInfo cookwareInfo;
  Affections charAffectionDic;
  CookingInfo::MaxUpInfo maxUpInfo;
  bool helpFlag = false;  // whether the help opens automatically
};

struct PartyModeEatCookedFoodInfo {
  PartyModeEatCookedFoodInfo() = default;
  explicit PartyModeEatCookedFoodInfo(const Json& reply);

  Affections beforeAffectionsDic, afterAffectionsDic;
  OrderedMap<CharaId, std::vector<PhonographId>> unlockVoiceIds;
  std::vector<int> unlockedAffectionScenarioIds, unreadAffectionScenarioIds;
};

}  // namespace Manager
