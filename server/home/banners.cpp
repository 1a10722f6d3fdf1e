// The banners of Home's carousel. Their pictures lie in packages that Home preloads.
#include "data/home/news.h"
#include "server/daily/login_bonuses.h"
#include "server/endpoint.h"

namespace Server {

namespace {

struct Banner {
  int id, no;
  HomeBannerLink link_type;
  std::string link_id, banner_name;
  using Members = MemberList<&Banner::id, &Banner::no, &Banner::link_type, &Banner::link_id, &Banner::banner_name>;
};

const std::vector<Banner> banners{
    {1, 1, HomeBannerLink::Gacha, "101", "home_banner_draw"},
    {2, 2, HomeBannerLink::Party, "1", "home_banner_party"},
    {3, 3, HomeBannerLink::Item_shop, "1", "home_banner_shop"},
    {4, 4, HomeBannerLink::Oshirase, "2", "home_banner_news"},
};

const Hook home(When::Home, [](Call& call) {
  std::vector<Banner> shown = banners;
  if (IsFirstDayOfNewcomer(call))
    std::erase_if(shown, [](const Banner& banner) { return banner.link_type == HomeBannerLink::Oshirase; });
  call.Reply("home_banners", ToJson(shown));
});

}  // namespace

}  // namespace Server
