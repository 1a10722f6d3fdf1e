// What the operators publish: the news and the campaign window. Both are dated from the server's clock.
#include "core/text.h"
#include "data/campaigns/campaign_types.h"
#include "data/gacha/gacha_tables.h"
#include "data/home/news_types.h"
#include "data/shops/item_shop_tables.h"
#include "server/base/sheet_rows.h"
#include "server/daily/login_bonuses.h"
#include "server/endpoint.h"
#include "server/events/collection.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

// ---- news

struct Article {
  static constexpr int sheet = 331;
  static Article Read(const Row& row) {
    return {row[0], row[2], row[3], row[4], row[5], row[6], row[7].IfFilled(), row[8]};
  }

  int id = 0;
  NewsTag tag{};
  int daysAgo = 0;  // counted from the start of the week
  std::string title, thumbnail;
  std::string page;                 // empty: "news_content_ID"
  std::optional<int> externalLink;  // clients report when a link of its page is followed
  std::string banner;               // above the list
};

Json ArticleReply(const Article& article, DateTime now) {
  Json entry = Json::Object({{"id", article.id},
                             {"tag_code", article.tag},
                             {"title", article.title},
                             {"start_time", WeekOf(now).AddDays(-article.daysAgo).ToText("yyyy-MM-dd HH:mm")},
                             {"thumbnail", article.thumbnail},
                             {"html_name", article.page}});
  if (article.externalLink) entry.Set("external_link_id", *article.externalLink);
  return entry;
}

// Newcomers find what is written for them or linked from the shop of stones, and no headline, which would open the news
// by itself.
bool IsForNewcomers(const Article& article) { return article.tag == NewsTag::New || article.tag == NewsTag::Goods; }

std::pair<int, int> AgeOf(const Article& article) { return {article.daysAgo, -article.id}; }

const Hook news(When::Home, [](Call& call) {
  const bool isForNewcomer = IsFirstDayOfNewcomer(call);
  std::vector<Article> articles = RowsOf<Article>(call);
  std::ranges::sort(articles, {}, AgeOf);  // so do clients sort the list; of the banners the highest "no" comes first
  Json::ItemList listed, banners;
  for (const Article& article : articles) {
    if (isForNewcomer && !IsForNewcomers(article)) continue;
    listed.push_back(ArticleReply(article, call.now));
    if (!article.banner.empty())
      banners.push_back(Json::Object({{"id", article.id},
                                      {"no", int(articles.size() - banners.size())},
                                      {"link", article.id},
                                      {"banner_name", article.banner}}));
  }
  call.Reply("news", std::move(listed));
  call.Reply("news_banners", std::move(banners));
});

// Replies the newest headline, so that a walk's player can have seen it before.
const Endpoint headline("walk/headline", By::Walk, [](Call& call) {
  std::vector<Article> headlines = RowsOf<Article>(call);
  std::erase_if(headlines, [](const Article& article) { return !IsHeadline(article.tag); });
  call.Reply("id", headlines.empty() ? 0 : std::ranges::min(headlines, {}, AgeOf).id);
});

// A device shows each picture once, so each month begins with its own; not on its first day, which has the leagues'
// ends to tell.
const Hook picture(When::Home, [](Call& call) {
  constexpr int firstDay = 2, lastDay = 4;
  const DateTime today = DayOf(call.now);
  if (today.Day() < firstDay || today.Day() > lastDay || IsFirstDayOfNewcomer(call)) return;
  const std::string name = fmt::format("news_picture_campaign_{}", today.Month());
  call.ReplyAdd("home_news_images", Json::Object({{"id", 1}, {"no", 1}, {"name", name}, {"type", 1}}));
});

// ---- the campaign, which begins anew each month

using Campaign::LinkId;

struct Page {
  static constexpr int sheet = 337;
  static Page Read(const Row& row) { return {row[0], row[2], row[3], row[4], row[5].Or(31)}; }

  LinkId link;
  std::string option, picture, button;
  int lastDay;
};

DateTime OrNever(DateTime end) { return end == DateTime::Min ? DateTime::Max : end; }

DateTime EndOfShop(const Call& call, int shop) {
  DateTime end = DateTime::Min;
  for (const auto& [id, set] : call.Master<ItemShopTable>().AllRows())
    if (set.shop_id == shop && set.startTime <= call.now) end = std::max(end, OrNever(set.endTime));
  return OrNever(end);
}

// The end of the draw, shop or collection to which a page leads.
DateTime EndOfPlace(const Call& call, const Page& page) {
  if (page.link == LinkId::CollectItem) return OrNever(EndOfCollection(call));
  const std::optional<int> id = Strings::ToInt(page.option);
  if (id && page.link == LinkId::ItemShop) return EndOfShop(call, *id);
  if (id && page.link == LinkId::Gacha)
    return OrNever(call.Master<GachaData::GachaTable>().GetInfo(GachaId(*id)).end_date);
  return DateTime::Max;
}

const Hook campaign(When::Home, [](Call& call) {
  const DateTime month = MonthOf(call.now);
  const int days = DateTime::DaysInMonth(month.Year(), month.Month());
  const auto endOf = [&](int day) { return month.AddDays(std::min(day, days)).AddSeconds(-1); };
  Json::ItemList listed;
  for (const Page& page : RowsOf<Page>(call)) {
    if (page.link == LinkId::Task && HasOnlyBeginnersTasks(call)) continue;  // its tasks are in another tab
    const DateTime end = std::min(endOf(page.lastDay), EndOfPlace(call, page));
    if (end < month) continue;
    listed.push_back(Json::Object({{"no", int(listed.size()) + 1},
                                   {"type", page.link},
                                   {"value", page.option},
                                   {"banner_image", page.picture},
                                   {"button_text", page.button},
                                   {"start_time", ToJson(month)},
                                   {"end_time", ToJson(end)}}));
  }
  call.ReplyAdd("campaign_page_titles", Json::Object({{"campaign_page_title_id", 1},
                                                      {"start_time", ToJson(month)},
                                                      {"end_time", ToJson(endOf(days))},
                                                      {"button_image", "campaign_button_1"},
                                                      {"background_image", "campaign_bg_1"},
                                                      {"logo_image", "campaign_logo_1"},
                                                      {"campaign_pages", std::move(listed)}}));
});

}  // namespace

}  // namespace Server
