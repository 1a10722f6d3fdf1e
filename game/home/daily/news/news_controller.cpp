/*
 * Shows the news in a window that slides over Home: a list of rows under tabs, banners, and a web
 * page for the chosen entry. OpenWin builds the rows once; afterwards Refresh updates them from
 * the shared news store, which holds what has been read. win1 holds the list and win2 the page,
 * and they take turns. is_busy is set while the window slides, and opening a page or closing the
 * window has to respect it. SlideOut saves the read entries, reports a followed link and destroys
 * the object.
 */
#include "home/daily/news/news_controller.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "engine/input/pointer.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/web/z8_web_view.h"
#include "home/banners/home_banners.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "shell/base_banner.h"
#include "util/text.h"

using namespace Manager;
using Entry = HomeData::NewsInfo::Info;

namespace Home {

namespace {

constexpr double anim_time = 0.4;

struct TagLook {
  std::string_view name;
  int red, green, blue;

  // The background of a tag's label: a lighter version of its colour, which would be too dark.
  Colour PlateColour() const {
    // Maps a part of 0 to 0.28 and one of 114 to about 0.78. The largest in the table, 161, gives
    // 0.98, so no colour exceeds 1.
    const auto lighter = [](int part) { return 0.28f + float(part) / 230; };
    return {lighter(red), lighter(green), lighter(blue), 1};
  }
};

const TagLook& LookOf(NewsTag tag) {
  static constexpr TagLook looks[] = {
      {"重要", 114, 9, 9},          {"不具合", 28, 32, 68}, {"イベント", 92, 48, 8},       {"キャンペーン", 7, 79, 5},
      {"アップデート", 107, 5, 46}, {"NEW", 9, 71, 135},    {"メンテナンス", 15, 29, 161}, {"グッズ", 2, 77, 78},
      {"メディア", 82, 5, 104},     {"その他", 47, 49, 58}};
  // Tags count from 1. Tag 0 wraps round to a huge index, so it falls back to the first look, just
  // as a tag beyond the table does.
  const size_t index = size_t(tag) - 1;
  return looks[index < std::size(looks) ? index : 0];
}

HomeData::NewsInfo& News() { return *Store().news_info; }
bool IsIn(NewsTab tab, const Entry& entry) { return tab == NewsTab::All || entry.tab == tab; }

void SaveWhatIsRead() {
  // Writes the list of read entries and then updates the flag for new news, which depends on them.
  Store().SaveReadNewsList();
  News().UpdateIsNew();
}

}  // namespace

// ---- a row

void SingleNews::Init(const Entry& entry, std::function<void()> action) {
  // Keeps the id rather than the entry, because Refresh must see the current is_read.
  id = entry.id;
  button->OnClick.Add(*this, action);
  tag_img->SetColour(LookOf(entry.tag).PlateColour());
  tagText->SetText(std::string(LookOf(entry.tag).name));
  title->SetText(entry.title);
  date->SetText(entry.date);

  const auto picture =
      entry.thumb_name.empty() ? Asset<Sprite>() : ResourceManager::Instance()->GetSpriteDirect(entry.thumb_name);
  banner->object.SetActive(bool(picture));
  if (picture) {
    banner->SetInit(int(id), "", entry.pickup_chara_id, entry.fukkoku_flag == 1, false, {*this, action}, picture);
    // Makes room for the banner before the lines are counted, because the width decides where the
    // title wraps.
    title->object.SetSize(title->object.Size() - Vec2{banner->object.Size().x, 0});
  }
  constexpr float lineHeight = 32;
  // The title gets 1 to 3 lines, and at least 2 beside a picture. With 3, the row grows by 64 and
  // the title is 32 * 3 + 8 = 104 high.
  const int lines = std::clamp(title->LineCount(), picture ? 2 : 1, 3);
  object.SetSize(object.Size() + Vec2{0, lineHeight * float(lines - 1)});
  title->object.SetSize({title->object.Size().x, lineHeight * float(lines) + 8});
  // Comes after the measuring; a title longer than three lines is kept within its box.
  title->SetOverflows(false);
}

void SingleNews::Refresh(NewsTab shownTab) {
  const Entry entry = News().GetInfoById(id);
  object.SetActive(IsIn(shownTab, entry));
  is_new->SetActive(!entry.is_read);
}

void SingleNews::Describe(Description& d) {
  using T = SingleNews;
  d.Members<&T::button, &T::tag_img, &T::tagText, &T::title, &T::date, &T::banner, &T::is_new>();
}

// ---- opening and closing

void NewsController::OpenWin() {
  News().HasNewNews();  // marks the headline on Home as seen
  for (const Entry& entry : News().GetList()) {
    rows.push_back(Instantiate<SingleNews>(NewsContentParent.Get()));
    rows.back()->Init(entry, [this, id = entry.id] { ShowNews(id); });
  }
  ShowBanners();
  // Needs the rows from above, since it refreshes them; it also sets the tab before the window
  // slides in.
  ClickTab(int(NewsTab::All));
  StartTask(SlideIn());
}

void NewsController::ShowBanners() {
  std::vector<BannerCarousel::Banner> list;
  for (const auto& banner : Store().news_banner_info->GetList()) {
    list.push_back({int(banner.id), banner.bannerName, banner.pickUpCharaId, banner.fukkokuFlag == 1,
                    [this, link = banner.link] { ShowNews(link); }});
    // Adds one dot per banner in the same order, so that a dot's sibling index matches the index
    // of the banner shown.
    Instantiate(*banner_pod, BannerPodsParent.Get()).SetActive(true);
  }
  if (list.empty()) listFrame->Fill();
  // The dot of the banner shown is opaque, and the others are dimmed to 0.3.
  banners->turned.Add(*this, [this](int shown) {
    for (const Object* pod : BannerPodsParent->Children())
      pod->Get<Image>()->SetAlpha(pod->SiblingIndex() == shown ? 1 : 0.3f);
  });
  banners->Show(std::move(list));
}

Task<> NewsController::SlideIn() {
  is_busy = true;
  // Starts one window height away from its place and slides to 0; SlideOut goes the same way back.
  main_win_rect->SetAnchoredPosition({0, main_win_rect->Size().y});
  co_await MoveAnchoredYTo(*main_win_rect, 0, anim_time);
  is_busy = false;
}

void NewsController::CloseWin() {
  // A request during a slide is dropped, whereas CloseOnceOpen waits for the slide to end and then
  // closes.
  if (!is_busy) StartTask(SlideOut());
}

Task<> NewsController::CloseOnceOpen() {
  while (is_busy) co_await NextFrame();
  co_await SlideOut();
}

Task<> NewsController::SlideOut() {
  // Never reset, because the object is destroyed at the end. Until then it keeps further drags and
  // taps from closing the window twice.
  is_busy = true;
  CloseWebView();
  co_await MoveAnchoredYTo(*main_win_rect, main_win_rect->Size().y, anim_time);
  SaveWhatIsRead();
  ReportFollowedLink();
  // Raised before the object is destroyed, while listeners can still be reached through it.
  closed.Raise();
  Destroy(object);
}

void NewsController::OnDrag(PointerEvent& event) {
  // Reacts only to a drag in positive y, the direction in which the window leaves. The check of
  // is_busy keeps later events of the same drag from repeating the sound.
  if (is_busy || event.delta.y <= 0) return;
  AudioManager::Instance()->PlaySe(CommonSE::cancel);
  CloseWin();
}

// ---- the list

void NewsController::ClickTab(int tab_id) {
  // Choosing a tab also leaves an open page, and returns the list to its start.
  CloseWebView();
  actual_tab = NewsTab(tab_id);
  NewsContentParent->SetAnchoredPosition({});
  Refresh();
}

void NewsController::Refresh() {
  const auto& entries = News().GetList();
  for (size_t i = 0; i < tab_imgs.size(); ++i) {
    // The images start at 0 and the tabs at 1. Each mark shows that its tab has at least one
    // unread entry, also for tabs that aren't selected.
    const auto tab = NewsTab(i + 1);
    tab_imgs[i]->SetTab(tab == actual_tab);
    tabs_bikkuri[i]->SetActive(
        std::ranges::any_of(entries, [tab](const Entry& one) { return !one.is_read && IsIn(tab, one); }));
  }
  for (const Ref<SingleNews>& row : rows) row->Refresh(actual_tab);
  noNewsText->SetActive(std::ranges::none_of(entries, [this](const Entry& one) { return IsIn(actual_tab, one); }));
}

void NewsController::ReadAllNews() {
  for (const Entry& entry : News().GetList()) News().SetInfoRead(entry.id);
  Refresh();
  // Saves at once, whereas entries read one by one are saved when the window closes.
  SaveWhatIsRead();
}

// ---- a page

void NewsController::ShowNews(NewsId id) {
  if (!PopupManager::Instance()->PopUpShowing) StartTask(ClickNews(id));
}

Task<> NewsController::ClickNews(NewsId id) {
  const Entry entry = News().GetInfoById(id);
  // Counts as read as soon as it is chosen, even if the page is never loaded. Refresh then updates
  // the marks behind the page.
  News().SetInfoRead(id);
  Refresh();
  ShowPageTitle(entry);
  win1->SetActive(false);
  win2->SetActive(true);
  while (is_busy) co_await NextFrame();
  // The player may have gone back to the list during the wait; the page must not open over it
  // then.
  if (!win2->IsActiveSelf()) co_return;

  WebPageSettings settings;
  if (!entry.x_pass_code.empty()) settings.addHeader = {{"x_pass_code", entry.x_pass_code}};
  // Only remembers that the link was followed. The report is sent when the app pauses or the
  // window closes.
  if (int(id) > 0 && entry.external_link_id)
    settings.beforeOpenExternalLink = {*this, [this, id] { externalLinkAcessNewsId = id; }};
  // An entry without a page name uses its id: 12 becomes "oshirase/news_content_12".
  const std::string page = entry.html_name.empty() ? fmt::format("news_content_{}", int(id)) : entry.html_name;
  web_view->Open(Util::GetURLFromHTMLName("oshirase/" + page), settings);
}

void NewsController::ShowPageTitle(const Entry& entry) {
  // The text wraps by itself after about 25 characters.
  web_view_title->SetText(Strings::Replace(entry.title, "\n", ""));
  web_view_title_date->SetText(entry.date);
  web_view_title_img->SetColour(LookOf(entry.tag).PlateColour());
}

void NewsController::CloseWebView() {
  web_view->Close();
  win2->SetActive(false);
  win1->SetActive(true);
}

void NewsController::OnAppPause(bool pause) {
  // An external link can take the player out of the app, so the report goes out on the pause
  // instead of waiting for the window to close.
  if (pause) ReportFollowedLink();
}

void NewsController::ReportFollowedLink() {
  if (!externalLinkAcessNewsId) return;
  ApiManager::Instance()->Post(ExternalLinkAccessAPI(int(*externalLinkAcessNewsId)));
  // Forgets the id after posting, so that a pause followed by closing the window reports the link
  // once.
  externalLinkAcessNewsId.reset();
}

void NewsController::Describe(Description& d) {
  using T = NewsController;
  d.Members<&T::main_win_rect, &T::win1, &T::win2, &T::listFrame, &T::NewsContentParent, &T::noNewsText,
            &T::BannerPodsParent, &T::banner_pod, &T::tab_imgs, &T::tabs_bikkuri, &T::banners, &T::web_view_title_img,
            &T::web_view_title, &T::web_view_title_date, &T::web_view>();
  // Registers the methods next to the members, so ClickTab keeps an int parameter and converts it
  // to a NewsTab itself.
  d.Members<&T::ClickTab, &T::ReadAllNews, &T::CloseWebView, &T::CloseWin>();
}

}  // namespace Home
