// The rows and windows of the shop for special voices. They report the player's taps to SpecialVoiceShopPresenter.
#pragma once

#include "home/shop/shop_widgets.h"
#include "home/shop/voices/special_voice_shop_model.h"

class ItemRewardTable;
class SpecialVoiceAudioManager;
class Toggle;

namespace Shop {

// The buttons that play and stop a voice's sample.
class TrialButtons : public Component {
 public:
  void Init(SpecialVoiceAudioManager& audio, int voiceId);
  static void Describe(Description& d);

 private:
  void Play() { StartTask(PlayTrial()); }
  Task<> PlayTrial();
  void Stop();
  void UpdateVoicePlayButtonActive(bool isPlay);

  Ref<Object> voicePlayButton, voiceStopButton;
  Ref<SpecialVoiceAudioManager> audio;
  int voiceId = 0;
};

// A row of the shop: a voice, or a set of voices.
class SpecialVoiceShopContentView : public Component {
 public:
  struct Actions {
    Callback<> buy, showDetail, goToVoices;
  };
  void Initialize(const VoiceContentData& data, SpecialVoiceAudioManager& audio, const Actions& actions);
  static void Describe(Description& d);

 private:
  Ref<ProductIcon> icon;
  Ref<Text> titleText, descriptionText, expirationDateText, costText;
  Ref<Image> costIcon;
  Ref<Z8Button> iconButton, buyButton, goToSpecialVoiceViewButton;
  // setClosedText: says that the set can't be bought, because the player owns one of its voices.
  Ref<Object> paidMark, dontTouchCurtainImage, ownedStamp, setClosedText;
  Ref<TrialButtons> trial;
};

// One voice of a set.
class SpecialVoiceShopSetContentView : public Component {
 public:
  void Initialize(int voiceId, SpecialVoiceAudioManager& audio);
  static void Describe(Description& d);

 private:
  Ref<ProductIcon> icon;
  Ref<Text> titleText, descriptionText;
  Ref<TrialButtons> trial;
};

// The base class of windows that show a single voice or the voices of a set. Closing the window stops the sample.
class SpecialVoiceProductView : public ChoiceWindow {
 public:
  static void Describe(Description& d);

 protected:
  void OpenView(const VoiceContentData& data, SpecialVoiceAudioManager& audio, Callback<> ok);

 private:
  void OnOkButton();

  Ref<Text> titleText;
  Ref<Object> single, set, contentRect;
  Ref<ProductIcon> icon;
  Ref<TrialButtons> trial;
  Callback<> ok;
};

class SpecialVoiceShopInfoView : public SpecialVoiceProductView {
 public:
  void Initialize(const VoiceContentData& data, SpecialVoiceAudioManager& audio, Callback<> buy);
  static void Describe(Description& d);

 private:
  Ref<Text> descriptionText, miniDescriptionText;
};

class SpecialVoiceShopBuyView : public SpecialVoiceProductView {
 public:
  void InitializeView(const VoiceContentData& data, SpecialVoiceAudioManager& audio, Callback<> buy);
  static void Describe(Description& d);

 private:
  Ref<Text> costText, timeText, buyCheckText;
  Ref<Image> costItemImage;
  Ref<ItemRewardTable> currencyChange;
  Ref<Z8Button> okButton;
};

// Warns the player that they can't buy a set once they own one of its voices.
class SpecialVoiceShopSetBuyCheckView : public ChoiceWindow {
 public:
  void Initialize(const VoiceContentData& set, Callback<> ok, Callback<> showSet, Callback<> notAgain);
  static void Describe(Description& d);

 private:
  Ref<Text> setInfoText, descriptionText;
  Ref<Z8Button> okButton, showSetViewButton;
  Ref<Toggle> checkButton;
};

}  // namespace Shop
