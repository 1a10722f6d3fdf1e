#include "net/api_paths.h"

namespace Manager {

namespace {
struct PathFlags {
  std::string_view path;
  int flags;
};
}  // namespace

constexpr PathFlags paths[] = {
    // before the game, and around it
    {"game/title", dont_resource_check | dont_check | dont_show_popup | answers_refusal},
    {"debug/getAuthToken",
     dont_resource_check | dont_wait_for_list | dont_check | dont_show_popup | is_of_device | answers_refusal},
    {"game/dedoIdPurchaseReflectDialogNotification", answers_refusal},
    {"game/signup", dont_check | is_of_device},
    {"game/login", dont_check | dont_show_popup},
    {"game/checkAppVersion", dont_check | dont_show_popup},
    {"game/acceptServiceTerm", dont_check | dont_show_popup},
    {"game/transferExec", is_of_device},
    {"game/accountDelete", is_of_device},
    {"game/home", dont_show_popup},
    {"game/externalLinkAccess", dont_retry_and_ignore_failure},
    // cards, draws and items
    {"game/trainingCardGrow", dont_retry | dont_show_popup},
    {"game/gachaRoll", dont_retry | dont_show_popup},
    {"game/itemSynthesisStart", dont_retry},
    {"game/upUnderstandingWithItem", dont_show_popup},
    // training, missions and stories
    {"game/trainingPartEnd", dont_show_popup},
    {"game/tutorialTrainingEnd", dont_check},
    {"game/trainingStop", dont_show_popup},
    {"game/trainingAutoResult", dont_show_popup},
    {"game/missionTrainingStart", dont_show_popup},
    {"game/missionStageChance", dont_show_popup},
    {"game/eventDisasterStart", dont_show_popup},
    {"game/forgingPracticeStart", dont_show_popup},
    {"game/forgingTrialStart", dont_show_popup},
    {"game/forgingLimitedStart", dont_show_popup},
    {"game/scenarioRead", dont_check},
    {"game/scenarioFavorites", dont_show_popup | is_edit},
    {"game/cookingEnd", dont_check},
    {"game/eatCookedFood", dont_show_popup},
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
    {"game/eventDevereruResult", dont_show_popup},
    {"game/caulisExploreEnd", dont_show_popup},
    {"game/caulisBeastInteractionCommand", dont_show_popup},
    {"game/caulisDungeonResult", dont_show_popup},
    {"game/eventStoryRallyTurnClear", dont_check | dont_show_popup},
    // the games of April
    {"game/aF2020Result", dont_check},
    {"game/aF2021Result", dont_check},
    {"game/aF2022Result", dont_check},
    {"game/aF2023Result", dont_check | dont_show_popup},
    {"game/aF2024GameStart", dont_show_popup},
    {"game/aF2024Result", dont_show_popup},
    {"game/aF2024Reset", dont_show_popup},
    {"game/aF2025Live", dont_check | dont_show_popup},
    {"game/aF2025Share", dont_check | dont_show_popup},
    {"game/aF2026Info", dont_show_popup},
    {"game/aF2026Result", dont_check | dont_show_popup},
};

bool Is(std::string_view path, PathFlag flag) {
  const auto* found = std::ranges::find(paths, path, &PathFlags::path);
  return found != std::end(paths) && (found->flags & flag);
}

}  // namespace Manager
