/*
 * Connects the rows and windows of the voice shop with its model, the purchase request and the
 * sample player. A tap on a row leads to the details or, for a purchase, through an optional
 * warning about the set to the confirmation window, then to the server and the completion dialog.
 * Each step passes the product on inside a callback made by Calls. All views share one audio
 * manager, which is stopped before most steps so that no sample plays on behind them.
 */
#include "home/shop/voices/special_voice_shop_presenter.h"

#include "data/home/home_screen_display_info.h"
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "home/shop/voices/special_voice_audio_manager.h"
#include "home/shop/voices/special_voice_shop_views.h"
#include "net/api_manager.h"
#include "net/shop_api.h"
#include "resources/dialogs.h"
#include "resources/scene_manager.h"
#include "shell/destinations.h"

using namespace Manager;

namespace Shop {

using Presenter = SpecialVoiceShopPresenter;
using House = HomeScreenDisplayInfo::MagicalHouseScreenStatus;

// If the player can't listen to voices yet, shows a notice or leads to the magical house's tutorial, and returns false.
static bool CheckGoToMagicalHouseScreen() {
  if (!TutorialUtil::CanMahousha()) {
    ReleaseConditionWin::OpenMagicalHouseConfirmWin();
    return false;
  }
  // The player may listen only once the tutorial is finished; until then the visit to the house
  // takes the place of the requested screen.
  if (Store().mahousha_info->tutorial_status == MagicalHouseTutorial::Finish) return true;
  Home::GoTo::House(House::MagicalHouseTop);
  return false;
}

Callback<> Presenter::Calls(Handler handler, const VoiceContentData& product) {
  // The lambda captures the product by copy, so the callback still works after the list or the row
  // it came from has been destroyed.
  return {*this, [=, this] { (this->*handler)(product); }};
}

void Presenter::Initialize(Callback<ItemID> buyCallback, Object& contentParent, Object& viewParent, int seriesId) {
  this->buyCallback = std::move(buyCallback);
  this->contentParent = contentParent;
  this->viewParent = viewParent;
  // Created before ShowRows, which hands it to each row.
  audioManager = object.Add<SpecialVoiceAudioManager>();
  model.Initialize(seriesId);
  ShowRows();
  HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
  // Needs the rows, so it follows ShowRows. The exchange clears the requested voice, so a later
  // opening doesn't scroll to it again.
  ScrollToVoice(int(std::exchange(display.specialVoiceId, {})));
  display.specialVoiceSeriesId = {};
  SceneManager::Instance()->FadeCurtainOut();  // the list of voices has been opened behind the curtain
}

void Presenter::ShowRows() {
  DestroyChildren(*contentParent);
  for (const VoiceContentData& product : model.GetDataList())
    Instantiate<SpecialVoiceShopContentView>(contentParent.Get())
        .Initialize(product, *audioManager,
                    {.buy = Calls(&Presenter::OnContentViewBuyButton, product),
                     .showDetail = Calls(&Presenter::OnContentViewIconButton, product),
                     .goToVoices = {*this, [this] { GoToSpecialVoiceView(); }}});
}

void Presenter::ScrollToVoice(int voiceId) {
  // The position in this list is used as the index of the child object, so the order must equal
  // the one in which ShowRows created the rows.
  const std::vector<VoiceContentData> products = model.GetDataList();
  const auto sells = [=](const VoiceContentData& product) { return product.Contains(voiceId); };
  // Prefers the voice's own row; a set that contains the voice is only the second choice.
  auto found = std::ranges::find_if(products, [=](const auto& one) { return !one.IsSetProduct && sells(one); });
  if (found == products.end()) found = std::ranges::find_if(products, sells);
  if (found == products.end()) return;
  // The new rows have no final positions or sizes until the layout has run, and the calculation
  // below reads both.
  LayoutNow();
  const Object& row = *contentParent->Children()[size_t(found - products.begin())];
  // The distance from the top of the content to the row's upper edge. With y = -300, height 200
  // and pivot 0.5 it is 300 - 100 = 200.
  const float top = -row.LocalPosition().y - row.Size().y * (1 - row.Pivot().y);
  const float hidden = contentParent->Size().y - contentParent->Parent()->Size().y;
  // Position 1 is the top of the list and 0 the bottom. With content of 1400 in a parent of 600,
  // hidden is 800, and a top of 200 gives 0.75. Rows near the end would give a negative value and
  // are clamped to 0. If everything fits, there is nothing to scroll, and the division by zero is
  // avoided.
  if (hidden > 0)
    contentParent->GetInParents<ScrollView>()->SetVerticalPosition(std::clamp(1 - top / hidden, 0.f, 1.f));
}

// ---- buying

void Presenter::OnContentViewIconButton(const VoiceContentData& product) {
  audioManager->StopVoice();
  Instantiate<SpecialVoiceShopInfoView>(viewParent.Get())
      .Initialize(product, *audioManager, Calls(&Presenter::OnContentViewBuyButton, product));
}

void Presenter::OnContentViewBuyButton(const VoiceContentData& product) {
  audioManager->StopVoice();
  const VoiceContentData* set = product.IsSetProduct ? nullptr : model.GetProductFromSetIfExists(product);
  // The warning is pointless if the product is itself a set, belongs to none, or belongs to one
  // that an owned voice has already closed.
  if (!set || set->IsVoiceOwned() || !model.IsShouldCheck()) return InstantiateBuyView(product);
  // The first callback continues with the single voice, the second switches to the purchase of the
  // set.
  Instantiate<SpecialVoiceShopSetBuyCheckView>(viewParent.Get())
      .Initialize(*set, Calls(&Presenter::InstantiateBuyView, product), Calls(&Presenter::InstantiateBuyView, *set),
                  {*this, [this] { model.StopChecking(); }});
}

void Presenter::InstantiateBuyView(const VoiceContentData& product) {
  Instantiate<SpecialVoiceShopBuyView>(viewParent.Get())
      .InitializeView(product, *audioManager, Calls(&Presenter::OnBuyButton, product));
}

void Presenter::OnBuyButton(const VoiceContentData& product) {
  audioManager->StopVoice();
  ApiManager::Instance()->Post(SpecialVoiceBuyAPI(product.Info.id),
                               Calls(&Presenter::ShowPurchaseCompleteView, product));
}

void Presenter::ShowPurchaseCompleteView(const VoiceContentData& product) {
  buyCallback(ItemID(product.Info.cost_item_id));
  // Ownership affects both the order and the buttons, so the rows are built anew. The product is
  // the callback's copy and outlives the old rows.
  ShowRows();
  Dialog("購入完了", "購入完了しました")
      .Button("閉じる", Dialog::white)
      .Sound(CommonSE::cancel)
      .Button("ボイスを聴く", Dialog::orange, Calls(&Presenter::Listen, product))
      .ClosesWith(1)
      .Show();
}

// ---- listening

void Presenter::Listen(const VoiceContentData& product) {
  // A set has no single voice to select, so it leads to the general player; a single voice is
  // stored as the selection before its scene loads.
  if (product.IsSetProduct) return GoToSpecialVoiceView();
  if (!CheckGoToMagicalHouseScreen()) return;
  Store().selectSpecialVoiceId = SpecialVoiceId(product.voices[0]);
  SceneManager::Instance()->LoadScene("SpecialVoice");
}

void Presenter::GoToSpecialVoiceView() {
  audioManager->StopVoice();
  if (CheckGoToMagicalHouseScreen()) Home::GoTo::House(House::SpecialVoicePlayer);
}

}  // namespace Shop
