/*
 * Shows a banner that opens a news page or a web address, and a popup that lists new purchases.
 * Setup can run repeatedly on one banner and hides it if there is nothing to show.
 */
#include "home/shop/mana/dedo_id_windows.h"

#include "data/home/news.h"
#include "framework/controls/z8_button.h"
#include "framework/web/web_pages.h"
#include "home/shop/shop_widgets.h"
#include "resources/help.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "util/text.h"

using namespace Manager;
using Shop::Store;

namespace Home {

static const KnownComponent<DedoIdBanner> knownDedoIdBanner;

static void OpenNews(int newsId, Object& parent) {
  const std::string named = Store().news_info->GetInfoById(NewsId(newsId)).html_name;
  // News 12 without a page name of its own opens "news_content_12".
  const std::string page = named.empty() ? fmt::format("news_content_{}", newsId) : named;
  Instantiate<DedoIDWebViewController>(&parent).Init(Util::GetURLFromHTMLName("oshirase/" + page),
                                                     BackKeyManager::PosType::OverScene);
}

void DedoIdBanner::Setup(DedoIdWindowType windowType, Object& parent) {
  const DedoIdBannerTable::Info* row = Store().dedoIdBannerTable->GetInfo(windowType);
  object.SetActive(row && row->DisplayFlag);
  // Also covers a missing row, so `row` isn't null below.
  if (!object.IsActiveSelf()) return;
  Image& picture = *button->TargetImage();
  // Hides the banner if no picture has been set by the time the callback runs.
  ShowSprite(picture, row->BannerName, {*this, [this, &picture] { object.SetActive(bool(picture.GetSprite())); }});

  // Otherwise a second Setup would add a second handler to the same tap.
  button->OnClick.Clear();
  button->SetOn(row->NewsId || !row->Url.empty());
  // News takes precedence over an address. `parent` is held by reference and must outlive this
  // handler.
  if (row->NewsId) return button->OnClick.Add(*this, [&parent, id = *row->NewsId] { OpenNews(id, parent); });
  button->SetClickSe(CommonSE::none);
  button->OnClick.Add(*this, [url = row->Url] { GoTo::WebAddress(url); });
}

void DedoIdBanner::Describe(Description& d) { d.Members<&DedoIdBanner::button>(); }

void DedoIdNewPurchaseWindow::Init(Callback<> closeCallback) {
  std::string lines;
  for (const auto& purchase : Store().dedoIdInfo->NewPurchaseList()) {
    lines += "・" + purchase.product_name;
    lines += purchase.purchase_date.empty() ? "\n" : "（" + purchase.purchase_date + "購入）\n";
    // An expired purchase gets a second line below its own.
    if (purchase.expired_flag) lines += StringExtension::ToPink("※購入したパス商品の有効期限は終了しています") + "\n";
  }
  text->SetText(lines);
  Open(std::move(closeCallback), CallsBack::WhenClosed);
}

void DedoIdNewPurchaseWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&DedoIdNewPurchaseWindow::text>();
}

}  // namespace Home
