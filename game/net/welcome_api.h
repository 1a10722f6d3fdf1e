// The welcome campaign, which pairs beginners with veterans through a code.
#pragma once

#include "data/social/friend_info.h"
#include "net/iapi.h"

namespace Manager {

struct WelcomeInfoAPI : IAPI {
  WelcomeInfoAPI() : IAPI("game/welcomeInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct WelcomeCodePublishAPI : IAPI {
  explicit WelcomeCodePublishAPI(int recommend_chapter_id);  // the event whose story the veteran recommends
  void SetResponse(const Json& api_data) override;
};

struct WelcomeCodeSearchAPI : IAPI {
  explicit WelcomeCodeSearchAPI(std::string_view welcome_code);
  void SetResponse(const Json& api_data) override;

  HomeData::FriendInfo::Info searchVeteranUser;  // the veteran who has this code
};

// Accepts the code that was searched last.
struct WelcomeAcceptAPI : IAPI {
  WelcomeAcceptAPI() : IAPI("game/welcomeAccept") {}
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
