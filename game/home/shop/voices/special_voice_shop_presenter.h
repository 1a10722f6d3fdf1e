// SpecialVoiceShopPresenter: the shop for one series of special voices, inside the shop window.
#pragma once

#include "engine/component.h"
#include "home/shop/voices/special_voice_shop_model.h"

class SpecialVoiceAudioManager;

namespace Shop {

class SpecialVoiceShopPresenter : public Component {
 public:
  // buyCallback receives the currency that a purchase has spent. contentParent contains the rows, viewParent the
  // windows.
  void Initialize(Callback<Manager::ItemID> buyCallback, Object& contentParent, Object& viewParent, int seriesId);

 private:
  void ShowRows();
  void ScrollToVoice(int voiceId);
  void OnContentViewIconButton(const VoiceContentData& product);
  void OnContentViewBuyButton(const VoiceContentData& product);
  void InstantiateBuyView(const VoiceContentData& product);
  void OnBuyButton(const VoiceContentData& product);
  void ShowPurchaseCompleteView(const VoiceContentData& product);
  void Listen(const VoiceContentData& product);
  void GoToSpecialVoiceView();

  using Handler = void (SpecialVoiceShopPresenter::*)(const VoiceContentData&);
  Callback<> Calls(Handler handler, const VoiceContentData& product);

  SpecialVoiceShopModel model;
  Ref<SpecialVoiceAudioManager> audioManager;
  Ref<Object> contentParent, viewParent;
  Callback<Manager::ItemID> buyCallback;
};

}  // namespace Shop
