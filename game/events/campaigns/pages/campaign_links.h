// Where the buttons of campaign pages lead: to another tab, which closes the page, or to a window above it.
#pragma once

#include "data/campaigns/campaign_page_info.h"

namespace Home::Campaign::NextSceneLoadManger {

// What linkOption means depends on the link; a number that isn't one counts as none. An unknown link leads nowhere.
void LoadScene(Manager::Campaign::LinkId linkId, const std::string& linkOption);

}  // namespace Home::Campaign::NextSceneLoadManger
