// NewsController: the news window, which slides down over Home. It shows banners, a list with tabs, and the page of a
// single entry.
#pragma once

#include "data/home/news.h"
#include "engine/component.h"
#include "engine/event.h"

class BannerCarousel;
class BaseBanner;
class Image;
class Text;
class Z8Button;
class Z8TabButton;
class Z8WebView;

namespace Home {

class SingleNews : public Component {
 public:
  void Init(const Manager::HomeData::NewsInfo::Info& entry, std::function<void()> action);
  void Refresh(Manager::NewsTab shownTab);  // updates whether the row belongs to this tab and is unread
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Image> tag_img;
  Ref<Text> tagText, title, date;
  Ref<BaseBanner> banner;
  Ref<Object> is_new;
  Manager::NewsId id{};
};

class NewsController : public Component {
 public:
  Event<> closed;
  void OpenWin();
  void ShowNews(Manager::NewsId id);
  void CloseWin();         // does nothing while the window is sliding
  Task<> CloseOnceOpen();  // for when the player leaves Home: waits until the window has opened, then closes it

  void OnDrag(PointerEvent& event) override;
  void OnAppPause(bool pause) override;
  static void Describe(Description& d);

 private:
  void ShowBanners();
  void ClickTab(int tab_id);
  void Refresh();
  void ReadAllNews();
  Task<> ClickNews(Manager::NewsId id);
  void ShowPageTitle(const Manager::HomeData::NewsInfo::Info& entry);
  void CloseWebView();
  void ReportFollowedLink();
  Task<> SlideIn();
  Task<> SlideOut();

  Ref<Object> main_win_rect, win1, win2, listFrame, NewsContentParent, noNewsText, BannerPodsParent, banner_pod;
  std::vector<Ref<Z8TabButton>> tab_imgs;
  std::vector<Ref<Object>> tabs_bikkuri;
  Ref<BannerCarousel> banners;
  Ref<Image> web_view_title_img;
  Ref<Text> web_view_title, web_view_title_date;
  Ref<Z8WebView> web_view;

  std::vector<Ref<SingleNews>> rows;
  Manager::NewsTab actual_tab{};
  bool is_busy = false;
  // The entry whose external link the player has followed, until the server has been told.
  std::optional<Manager::NewsId> externalLinkAcessNewsId;
};

}  // namespace Home
