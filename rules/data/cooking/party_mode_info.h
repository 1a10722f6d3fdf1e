// Party cooking: a cauldron that cooks on the server's clock, and whose dish several characters share.
#pragma once

#include "core/date_time.h"
#include "data/cooking/cooking_info.h"

namespace Manager {

enum class PartyModeStatus : int32_t { NotCooking, NowCooking, EndCooking, none };
using Affections = OrderedMap<CharaId, int>;
Affections AffectionsOf(const Json& reply, std::string_view key);  // none when it is missing

struct PartyModeData {
  PartyModeData() = default;
  explicit PartyModeData(const Json& user);
  void UpdateIsCookwareAlreadyBought(bool value) { isCookwareAlreadyBought = value; }

  bool isPartyMode = false;              // released
  bool isCookwareAlreadyBought = false;  // ever
};

struct PartyModeCookingData {
  PartyModeCookingData() = default;
  explicit PartyModeCookingData(const Json& reply);  // that has it as "cooking_data_party_mode", or lacks it

  PartyModeStatus status{};
  int cookwareId = 0;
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

  OrderedMap<ItemID, int> dic;  // how many can still be bought this month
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
  bool helpFlag = false;  // the help is to open by itself
};

struct PartyModeEatCookedFoodInfo {
  PartyModeEatCookedFoodInfo() = default;
  explicit PartyModeEatCookedFoodInfo(const Json& reply);

  Affections beforeAffectionsDic, afterAffectionsDic;
  OrderedMap<CharaId, std::vector<PhonographId>> unlockVoiceIds;
  std::vector<int> unlockedAffectionScenarioIds, unreadAffectionScenarioIds;
};

}  // namespace Manager
