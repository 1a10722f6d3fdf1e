// The links of the buttons on campaign pages. They open another tab of Home, which closes the page, or a window above
// it.
#pragma once

#include "data/campaigns/campaign_page_info.h"

namespace Home::Campaign::NextSceneLoadManger {

// linkOption: a number whose meaning depends on the link, such as the tab to open; anything else counts as no option.
// Unknown links do nothing.
void LoadScene(Manager::Campaign::LinkId linkId, const std::string& linkOption);

}  // namespace Home::Campaign::NextSceneLoadManger
