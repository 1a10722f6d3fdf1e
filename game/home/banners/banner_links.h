#pragma once

namespace Manager {
enum class HomeBannerLink : int32_t;
}

namespace Home {

// Goes where a banner leads, from within the Home scene. What linkID means depends on the type.
void FollowBannerLink(Manager::HomeBannerLink type, const std::string& linkID);

}  // namespace Home
