/*
 * Fills the campaign page from the store's active campaign and sends taps on its buttons to their
 * destinations. Open keeps the page hidden while the background loads, then hands a filtered and
 * sorted copy of the campaign's pages to the loop list, whose rows are drawn by the banner class.
 * A tap comes back to LoadScene with the page of that row. Because the list may have been built a
 * while ago, LoadScene checks the time again before it follows the link.
 */
#include "events/campaigns/pages/campaign_window.h"

#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "engine/widgets/scroll_view.h"
#include "events/campaigns/pages/campaign_links.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/dialog.h"
#include "resources/dialogs.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/base_banner.h"
#include "shell/destinations.h"

using namespace Manager;
using Manager::Campaign::LinkId;
using Page = Manager::Campaign::CampaignPageInfo::ChildInfo;

namespace Home::Campaign {

static const auto& ActiveTitle() { return Store().CampaignPageInfo->GetActiveCampaignList(); }

// Works on a copy, so the store's own list keeps all pages in their order.
static std::vector<Page> SortedPages() {
  std::vector<Page> pages = ActiveTitle().CampaignPages;
  // A closed destination only removes a page that is running now. Pages that are yet to start or
  // already over stay in the list and show that state instead.
  std::erase_if(pages, [](const Page& page) {
    return IsNowWithin(page.StartTime, page.EndTime) && !GoTo::IsOpen(page.LinkId, page.LinkOption);
  });
  // False sorts before true, so ended pages go last, and OrderNo decides within each group. An
  // ended page with OrderNo 1 thus comes after a running one with OrderNo 2. The time is read
  // once, so that all comparisons of one sort agree.
  std::ranges::stable_sort(
      pages, {}, [now = ServerNow()](const Page& page) { return std::pair(page.EndTime < now, page.OrderNo); });
  return pages;
}

class CampaignChildBanner : public LoopContentBase<Page> {
 public:
  void Init(const FuncList& funcList) override { detailButton->OnClick.Add(Calls(funcList, 0)); }

  // Sets each part for both cases, on and off, so a banner can be shown again with another page.
  void Show(const Page& page) {
    constexpr std::string_view dateFormat = "yyyy/M/d\nHH:mm";
    const bool hasStarted = page.StartTime <= ServerNow(), hasEnded = page.EndTime < ServerNow();
    for (const Ref<Text>& label : {detailButtonText, maskText}) {
      label->SetText(page.ButtonText);
      // The count depends on the text set just before: 7 letters get size 22, 8 get size 18.
      label->SetFontSize(label->LetterCount() < 8 ? 22 : 18);
    }
    // The end has to be tested first, because an ended page has also started.
    campaignTermText->SetText(hasEnded     ? "終了しました"
                              : hasStarted ? page.EndTime.ToText(dateFormat) + "<size=15>まで</size>"
                                           : page.StartTime.ToText(dateFormat) + "～");
    banner->SetInit(page.OrderNo, page.BannerImageFileName, page.PickupCharaId, page.FukkokuFlag == 1, false, {});
    bannerMask->SetActive(hasEnded);
    detailButton->object.SetActive(page.LinkId != LinkId::None);
    detailButtonMask->SetActive(page.LinkId != LinkId::None && (!hasStarted || hasEnded));
  }

  static void Describe(Description& d) {
    using T = CampaignChildBanner;
    LoopContent::Describe(d);
    d.Members<&T::banner, &T::bannerMask, &T::detailButton, &T::detailButtonMask, &T::detailButtonText, &T::maskText,
              &T::campaignTermText>();
  }

 private:
  Ref<BaseBanner> banner;
  Ref<Object> bannerMask, detailButtonMask;
  Ref<Z8Button> detailButton;
  Ref<Text> detailButtonText, maskText, campaignTermText;
};

class CampaignBannerLoop : public ContentLoopVertical<Page, CampaignChildBanner> {};
static const KnownComponent<CampaignBannerLoop> knownCampaignBannerLoop;

Task<> CampaignWindow::Open() {
  object.SetActive(false);
  co_await ShowAwaitedSprite(parentBg, ActiveTitle().BgFileName);
  // The page may have begun to close while the background was loading.
  if (IsClosing()) co_return;
  logoIcon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(ActiveTitle().LogoFileName));
  logoIcon->SetNativeSize();
  campaignBannerLoop->Init(SortedPages(), {[this](Page page) { LoadScene(page); }});
  OpenPage();
}

// The campaign can disappear from the store while the page is open; then the only way on is the
// title screen.
static void ToCollectItemCampaign() {
  if (Store().campaign_info->GetCampaign(CampaignType::CollectItem).first) return GoTo::Tab("CollectItemCp");
  Dialog::Alert("確認", "データが更新されました\nタイトルへ戻ります", ToScene("Title")).Show();
}

// The end time itself still counts as running, as in Show. After the notice, the list is built
// anew, which moves the ended page to the end.
void CampaignWindow::LoadScene(const Page& page) {
  if (ServerNow() > page.EndTime)
    return CampaignConfirmWin::OpenCampaignEndWin(
        {*this, [this] { campaignBannerLoop->RefreshInfoList(SortedPages()); }});
  if (page.LinkId == LinkId::CollectItem) return ToCollectItemCampaign();
  NextSceneLoadManger::LoadScene(page.LinkId, page.LinkOption);
}

void CampaignWindow::Describe(Description& d) {
  using T = CampaignWindow;
  PassingWindow::Describe(d);
  d.Members<&T::parentBg, &T::logoIcon, &T::campaignBannerLoop>();
}

}  // namespace Home::Campaign
