/*
 * Turns the server's replies into the articles and banners that the screens list. Each constructor
 * reads and sorts its list once, and the getters hand it out in that order. Whether an article has
 * been read doesn't come from the reply but from the ids in Store().readNewsList, which
 * SetInfoRead extends. The first headline of the sorted articles gives the id that HasNewNews
 * compares with the one saved on the device.
 */
#include "data/home/news.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "util/storage/settings.h"

namespace Manager::HomeData {

// ---- articles

static NewsTab TabOf(NewsTag tag) {
  // Tags without a case here, such as Important, end up in other. No article gets All as its tab.
  if (tag == NewsTag::Bug) return NewsTab::Bug;
  return tag == NewsTag::Event || tag == NewsTag::Campaign ? NewsTab::Event : NewsTab::other;
}

static bool IsRead(NewsId id) { return Contains(Store().readNewsList, int(id)); }

static NewsInfo::Info ReadArticle(const Json& data) {
  const auto id = NewsId(data.Int("id"));
  // A null tag_code counts as Important, so such an article is also a candidate for other code
  // that looks for that tag.
  const NewsTag tag = data["tag_code"].IsNull() ? NewsTag::Important : NewsTag(data.Int("tag_code"));
  return {
      .id = id,
      .tab = TabOf(tag),
      .tag = tag,
      .title = Strings::Replace(data.String("title"), "<br>", "\n"),
      .date = data.String("start_time"),
      .thumb_name = data["thumbnail"].IsNull() ? "" : data.String("thumbnail"),
      .x_pass_code = data.String("x_pass_code", ""),
      .html_name = data.String("html_name", ""),
      .is_read = IsRead(id),
      .pickup_chara_id = PickUpCharaId(data.Int("pickup_chara_id", 0)),
      .fukkoku_flag = data.Int("fukkoku_flag", 0),
      .order = data.Int("order", 0),
      .external_link_id = data.Has("external_link_id") ? std::optional(data.Int("external_link_id")) : std::nullopt};
}

NewsInfo::NewsInfo(const Json& reply) : info_list(Reply::ToList(reply["news"].Items(), ReadArticle)) {
  // The tuple compares order first, then date, then id. An article with order 1 from May stands
  // above one with order 0 from June, and the date decides only between equal orders.
  std::ranges::stable_sort(info_list, std::ranges::greater(),
                           [](const Info& one) { return std::tie(one.order, one.date, one.id); });
  // Relies on the sort above: the first match is the headline that ranks highest. Without a match,
  // actual_last_news stays 0.
  if (const auto headline = std::ranges::find_if(info_list, IsHeadline, &Info::tag); headline != info_list.end())
    actual_last_news = int(headline->id);
  UpdateIsNew();
}

NewsInfo::Info NewsInfo::GetInfoById(NewsId id) const {
  if (const Info* article = FindRow(info_list, &Info::id, id)) return *article;
  // The read state is looked up even for the placeholder, so an article that has left the list
  // still counts as read. external_link_id stays unset, which makes HasExternalLinkId false.
  return {.id = id,
          .tab = NewsTab::other,
          .tag = NewsTag::Other,
          .title = "お知らせ",
          .date = "2018-12-12 0:00:00",
          .is_read = IsRead(id)};
}

void NewsInfo::SetInfoRead(NewsId id) {
  const auto article = std::ranges::find(info_list, id, &Info::id);
  // Leaving early for an article that is already read keeps its id from entering the saved list
  // twice. An unknown id isn't saved either.
  if (article == info_list.end() || article->is_read) return;
  article->is_read = true;
  Store().readNewsList.push_back(int(id));
}

int NewsInfo::CountUnreadNews() const { return int(std::ranges::count(info_list, false, &Info::is_read)); }

bool NewsInfo::HasNewNews() const {
  // Asking has a side effect, although the method is const. With 12 saved and 15 as the headline,
  // the first call saves 15 and returns true, and the next one returns false.
  if (Util::LoadInt(Util::PPKeys::HOME_LAST_NEWS, 0) == actual_last_news) return false;
  Util::SaveInt(Util::PPKeys::HOME_LAST_NEWS, actual_last_news);
  Util::Save();
  return true;
}

// ---- banners

template <class Banner>
static Banner WithPicture(Banner banner, const Json& data) {
  // The template relies on both Info types giving these three members the same names. The caller
  // has already filled in the others.
  banner.bannerName = data.String("banner_name", "");
  banner.pickUpCharaId = PickUpCharaId(data.Int("pickup_chara_id", 0));
  banner.fukkokuFlag = data.Int("fukkoku_flag", 0);
  return banner;
}

NewsBannerInfo::NewsBannerInfo(const Json& reply) {
  for (const Json& data : reply["news_banners"].Items())
    info_list.push_back(
        WithPicture<Info>({NewsBannerId(data.Int("id")), NewsId(data.Int("link")), data.Int("no")}, data));
  // Equal numbers are ordered by ascending id: banners 8 and 5 with number 3, and 9 with number 4,
  // become 9, 5, 8.
  std::ranges::stable_sort(info_list,
                           [](const Info& a, const Info& b) { return a.no != b.no ? a.no > b.no : a.id < b.id; });
}

NewsBannerInfo::Info NewsBannerInfo::GetInfoById(NewsBannerId id) const {
  const Info* banner = FindRow(info_list, &Info::id, id);
  return banner ? *banner : Info{.id = id, .link = NewsId(1), .no = 1};
}

HomeBannerInfo::HomeBannerInfo(const Json& reply) {
  for (const Json& data : Reply::ItemsOf(reply, "home_banners"))
    info_list.push_back(WithPicture<Info>(
        {data.Int("id"), data.Int("no"), HomeBannerLink(data.Int("link_type")), data.String("link_id")}, data));
  // The sort is stable, so banners with the same number keep the order of the reply.
  std::ranges::stable_sort(info_list, {}, &Info::no);
}

HomeBannerInfo::Info HomeBannerInfo::GetInfoById(int id) const { return OrEmpty(FindRow(info_list, &Info::id, id)); }

}  // namespace Manager::HomeData
