// The banners of Home's carousel. Their pictures lie in packages that Home preloads.
#include "data/home/news_types.h"
#include "server/base/sheet_rows.h"
#include "server/daily/login_bonuses.h"
#include "server/endpoint.h"

namespace Server {

namespace {

// Lists the carousel's banners whenever the hooks of a home reply run: each row of one sheet is
// read as a Banner, some are left out for newcomers, and the rest go into the reply in the order
// of the rows.
struct Banner {
  static constexpr int sheet = 338;
  // Column 1 is skipped. The values fill the members in the order of their declaration.
  static Banner Read(const Row& row) { return {row[0], row[2], row[3], row[4]}; }

  int id;
  HomeBannerLink type;
  std::string link, picture;
};

const Hook home(When::Home, [](Call& call) {
  Json::ItemList shown;
  for (const Banner& banner : RowsOf<Banner>(call)) {
    if (banner.type == HomeBannerLink::Oshirase && IsFirstDayOfNewcomer(call)) continue;
    // Numbers count only what is shown: if the second of three is left out, the others get 1 and
    // 2.
    shown.push_back(Json::Object({{"id", banner.id},
                                  {"no", int(shown.size()) + 1},
                                  {"link_type", banner.type},
                                  {"link_id", banner.link},
                                  {"banner_name", banner.picture}}));
  }
  call.Reply("home_banners", std::move(shown));
});

}  // namespace

}  // namespace Server
