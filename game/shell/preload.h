// The names of pictures that are loaded before Home's tabs show them.
#pragma once

#include "util/ids.h"

namespace Manager {
class DataManager;
struct EventInfo;
}  // namespace Manager

namespace Home {

// The name of the background's picture for this hour, or of the one that replaces it today.
std::string BackgroundName(const Manager::DataManager& store, Manager::BackgroundId id);
std::string EventButtonName(const Manager::EventInfo& events);

// SceneSprites are unloaded when the player leaves Home; the others stay loaded.
std::vector<std::string> SceneSprites(const Manager::DataManager& store, const std::string& background);
std::vector<std::string> PermanentSprites();
std::vector<std::string> PermanentAtlases(const Manager::DataManager& store);

}  // namespace Home
