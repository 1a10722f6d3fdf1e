/*
 * Keeps the flags of special request paths in one table and looks them up by the whole path; a
 * path that isn't listed has no flags.
 */
#include "net/api_paths.h"

namespace Manager {

// Flags are bits and can be combined: dont_check | answers_refusal is 5.
constexpr PathFlags paths[] = {
    // before the game, and around it
    {"game/title", dont_check | answers_refusal},
    {"debug/getAuthToken", dont_check | answers_refusal},
    {"game/dedoIdPurchaseReflectDialogNotification", answers_refusal},
    {"game/signup", dont_check},
    {"game/login", dont_check},
    {"game/checkAppVersion", dont_check},
    {"game/acceptServiceTerm", dont_check},
    // training and stories
    {"game/tutorialTrainingEnd", dont_check},
    {"game/scenarioRead", dont_check},
    {"game/scenarioFavorites", is_edit},
    {"game/cookingEnd", dont_check},
    // what the player arranges
    {"game/trainingPartyUpdate", is_edit},
    {"game/disasterPartyUpdate", is_edit},
    {"game/forgingPracticePartyUpdate", is_edit},
    {"game/followUpdate", is_edit},
    {"game/profileUpdate", is_edit},
    {"game/phonographFavorites", is_edit},
    {"game/specialVoiceFavorites", is_edit},
    {"game/eventStoryRallySageBookSelect", is_edit},
    {"game/aF2025Blog", is_edit},
    {"game/missionCharacterSetMedal", is_edit},
    {"game/changeCostume", is_edit},
    {"game/caulisDungeonPartyUpdate", is_edit},
    {"game/caulisExplorePartyUpdate", is_edit},
    // events
    {"game/eventStoryRallyTurnClear", dont_check},
    {"game/aF2020Result", dont_check},
    {"game/aF2021Result", dont_check},
    {"game/aF2022Result", dont_check},
    {"game/aF2023Result", dont_check},
    {"game/aF2025Live", dont_check},
    {"game/aF2025Share", dont_check},
    {"game/aF2026Result", dont_check},
};

std::span<const PathFlags> AllPathFlags() { return paths; }

bool Is(std::string_view path, PathFlag flag) {
  const auto* found = std::ranges::find(paths, path, &PathFlags::path);
  // The end check comes first, because for an unlisted path found points past the table. An entry
  // with is_edit alone has the value 2, so asking it for dont_check gives 2 & 1 = 0, which is
  // false.
  return found != std::end(paths) && (found->flags & flag);
}

}  // namespace Manager
