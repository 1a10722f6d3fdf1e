#pragma once

namespace Manager {
enum class HomeBannerLink : int32_t;
}

namespace Home {

// Goes where a banner leads, from within the Home scene. What linkID means depends on the type.
void FollowBannerLink(Manager::HomeBannerLink type, const std::string& linkID);

void OpenWebAddress(const std::string& address);  // in the browser; only http and https

}  // namespace Home
