/*
 * Fills a draw's banner from its table row and opens web pages about draws. ShowLong and ShowShort
 * differ only in the picture name that they pass to Show, which sets the marks in the same way for
 * both.
 */
#include "gacha/gacha_widgets.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "framework/pictures.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "util/colours.h"

using namespace Manager;

static const BuiltInPictures pictures("gacha");
static const KnownComponent<GachaBannerPicture> knownBanner;

static const GachaData::GachaTable::Info& RowOf(GachaId id) { return Store().gacha_table->GetInfo(id); }

// ---- GachaBannerPicture

void GachaBannerPicture::ShowLong(GachaId id) { Show(id, RowOf(id).mini_banner_name); }
void GachaBannerPicture::ShowShort(GachaId id) { Show(id, RowOf(id).short_banner_name); }

// The sprite is fetched without waiting, so the caller must have loaded it.
void GachaBannerPicture::Show(GachaId id, std::string_view picture) {
  bannerImage->SetSprite(ResourceManager::Instance()->GetSpriteDirect(picture));
  reprintObj->SetActive(RowOf(id).IsReprint());
  freeMark->SetActive(Store().gacha_info->IsFree(id));
  freeMark->SetAsLast();  // in front of a frame that the screen may have added
  pickupCharacter->SetInit(int(RowOf(id).pickup_chara_id));
}

// Call this after ShowLong or ShowShort, because Show sets the mark again from the table.
void GachaBannerPicture::HideReprint() { reprintObj->SetActive(false); }

void GachaBannerPicture::Describe(Description& d) {
  using T = GachaBannerPicture;
  d.Members<&T::bannerImage, &T::reprintObj, &T::freeMark, &T::pickupCharacter>();
}

// ---- GachaWebView

void GachaWebView::OpenWebView(const std::string& htmlName) { webViewWindow->Open(Util::GetURLFromHTMLName(htmlName)); }

// The page's path is "gacha/" plus the row's html_name, so a name "a" opens "gacha/a". The window
// is created under parent.
void GachaWebView::OpenDetails(GachaId id, Object& parent) {
  Instantiate<GachaWebView>(&parent).OpenWebView("gacha/" + RowOf(id).html_name);
}
