// The operators' news: articles, the banners of the news window, and the banners of Home's carousel.
#pragma once

#include "data/home/news_types.h"
#include "util/ids.h"

class Json;

namespace Manager {

enum class NewsBannerId : int32_t {};
enum class NewsTab : int32_t { All = 1, Event, Bug, other };

}  // namespace Manager

namespace Manager::HomeData {

class NewsInfo {
 public:
  struct Info {
    NewsId id{};
    NewsTab tab{};
    NewsTag tag{};
    std::string title;
    std::string date;                                // shown and sorted as text
    std::string thumb_name, x_pass_code, html_name;  // x_pass_code: a header that the request for the page needs
    bool is_read = false;
    PickUpCharaId pickup_chara_id{};
    int fukkoku_flag = 0;  // 1: about an event or draw that is repeated
    int order = 0;
    std::optional<int> external_link_id;  // if set, the server is told when the player follows a link in the article
  };

  NewsInfo() = default;
  explicit NewsInfo(const Json& reply);

  const std::vector<Info>& GetList() const { return info_list; }  // by order, date and id, all descending
  Info GetInfoById(NewsId id) const;                              // a placeholder for an unknown id
  bool HasExternalLinkId(NewsId id) const { return GetInfoById(id).external_link_id.has_value(); }

  // Marks the article as read. The caller must then call UpdateIsNew and DataManager::SaveReadNewsList.
  void SetInfoRead(NewsId id);
  int CountUnreadNews() const;
  bool HasNewNews() const;  // true once for each new headline on this device

  void UpdateIsNew() { isNew = CountUnreadNews() > 0; }
  bool is_new() const { return isNew; }

 private:
  std::vector<Info> info_list;
  int actual_last_news = 0;  // the id of the newest headline
  bool isNew = false;
};

class NewsBannerInfo {
 public:
  struct Info {
    NewsBannerId id{};
    NewsId link{};  // the article that it opens
    int no = 0;
    std::string bannerName;
    PickUpCharaId pickUpCharaId{};
    int fukkokuFlag = 0;
  };

  NewsBannerInfo() = default;
  explicit NewsBannerInfo(const Json& reply);
  const std::vector<Info>& GetList() const { return info_list; }  // the highest number first
  Info GetInfoById(NewsBannerId id) const;                        // a placeholder for an unknown id

 private:
  std::vector<Info> info_list;
};

class HomeBannerInfo {
 public:
  struct Info {
    int id = 0;
    int no = 0;
    HomeBannerLink type{};
    std::string linkID;  // what the banner opens; the meaning depends on the type
    std::string bannerName;
    PickUpCharaId pickUpCharaId{};
    int fukkokuFlag = 0;
  };

  HomeBannerInfo() = default;
  explicit HomeBannerInfo(const Json& reply);
  const std::vector<Info>& GetList() const { return info_list; }  // the lowest number first
  Info GetInfoById(int id) const;

 private:
  std::vector<Info> info_list;
};

}  // namespace Manager::HomeData
