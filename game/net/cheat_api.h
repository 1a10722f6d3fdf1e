// The cheats that development servers accept. The client sees their effects with the next home reply. Those of the
// magical house are in magical_house_api.h.
#pragma once

#include "data/mission/character_order.h"
#include "net/iapi.h"

namespace Manager {

// A string literal can't be a template argument itself, so its characters are carried in an object
// that can. The array has to stay public for that. The size is deduced and includes the closing
// zero: "debug/addAllItem" has 16 characters and gives 17.
template <size_t size>
struct ApiPath {
  // Not explicit, so that BareCheat<"..."> can convert the literal. Copying all `size` characters
  // brings the closing zero along, which makes text usable as a C string.
  constexpr ApiPath(const char (&path)[size]) { std::copy_n(path, size, text); }
  char text[size];
};

// A request without a body.
template <ApiPath endpoint>
struct BareCheat : IAPI {
  // A template argument of class type lives as long as the program, so the pointer to its text
  // can't dangle.
  BareCheat() : IAPI(endpoint.text) {}
};

using CheatItem = BareCheat<"debug/addAllItem">;
using CheatAllUnlock = BareCheat<"debug/scenarioDebug">;
using CheatCharaSubEpiAll = BareCheat<"debug/openCharEpiAll">;
using CheatStageChance = BareCheat<"debug/cheatStageChance">;
using OpenAffectionScenarioAPI = BareCheat<"debug/openAffectionScenario">;
using ChangeCharHungryAPI = BareCheat<"debug/changeCharHungry">;
using MaximizeUnderstandingResetAPI = BareCheat<"debug/maximizeUnderstandingReset">;
using MaximizeCardAndCharSlotApi = BareCheat<"debug/maximizeCardAndCharSlot">;
using FinishNewComerTasks = BareCheat<"debug/finishNewComerTasks">;
using FinishMahoShaTutorialAPI = BareCheat<"debug/finishMahoShaTutorial">;
using FinishCookingTutorialAPI = BareCheat<"debug/finishCookingTutorial">;

// Deriving from the bare request keeps its constructor and path, and adds only a handler for the
// reply.
struct FinishPracticeGroundTutorial : BareCheat<"debug/finishPracticeGroundTutorial"> {
  void SetResponse(const Json& api_data) override;
};

struct DebugResetScenarioFavoritesAPI : BareCheat<"debug/resetScenarioFavorites"> {
  void SetResponse(const Json& api_data) override;
};

// Has a body, so it derives from IAPI directly; BareCheat has no way to pass one.
struct DebugAddScenarioFavoritesAPI : IAPI {
  explicit DebugAddScenarioFavoritesAPI(int add);
  void SetResponse(const Json& api_data) override;
};

struct CheatCard : IAPI {
  explicit CheatCard(int id);
};

struct CheatAddAnyItem : IAPI {
  CheatAddAnyItem(int id, int count);
};

struct CheatBackground : IAPI {
  explicit CheatBackground(std::optional<int> id);  // no id: all backgrounds
};

struct CheatAddRankExp : IAPI {
  explicit CheatAddRankExp(int exp);
};

struct AddCookwareExp : IAPI {
  AddCookwareExp(int cookwareId, int exp);
};

}  // namespace Manager

namespace Z8::API {

struct debug_AddMissionCharAPI : Manager::IAPI {
  explicit debug_AddMissionCharAPI(const std::vector<MissionCharOrder>& orders);
};

struct debug_FinishForgingTrialAPI : Manager::IAPI {
  debug_FinishForgingTrialAPI();
  void SetResponse(const Json& api_data) override;  // only logs the reply
};

}  // namespace Z8::API
