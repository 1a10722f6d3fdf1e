#pragma once

namespace Manager {
enum class HomeBannerLink : int32_t;
}

namespace Home {

// Opens what the banner leads to. Only works in the Home scene. The meaning of linkID depends on the type.
void FollowBannerLink(Manager::HomeBannerLink type, const std::string& linkID);

}  // namespace Home
