#pragma once

namespace Manager {
enum class HomeBannerLink : int32_t;
}

namespace Home {

// Opens what the banner leads to. Call it only in the Home scene. The meaning of linkID depends on the type: for a
// draw, it is the draw's id.
void FollowBannerLink(Manager::HomeBannerLink type, const std::string& linkID);

}  // namespace Home
