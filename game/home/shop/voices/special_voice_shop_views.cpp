/*
 * Fills the rows and windows of the voice shop from product data and turns taps into the callbacks
 * they were given. The details and purchase windows set their own texts first and then call
 * OpenView, which fills the part they share and opens the window. Samples run through
 * TrialButtons, whose instances share one audio manager, so starting a sample in one place ends
 * the sample in another.
 */
#include "home/shop/voices/special_voice_shop_views.h"

#include "core/text.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/keep_current.h"
#include "home/shop/item_reward_table.h"
#include "home/shop/voices/special_voice_audio_manager.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;

namespace Shop {

static const KnownComponent<TrialButtons> knownTrialButtons;

// ---- trials

void TrialButtons::Init(SpecialVoiceAudioManager& audio, int voiceId) {
  this->audio = audio;
  this->voiceId = voiceId;
}

Task<> TrialButtons::PlayTrial() {
  // The buttons change before the wait and change back when PlayVoice ends for whatever reason.
  // Stop therefore only stops the audio: this task then resumes and restores the buttons. The same
  // happens when another voice's sample displaces this one.
  UpdateVoicePlayButtonActive(true);
  co_await audio->PlayVoice(Store().specialVoiceTable->GetInfo(voiceId)->trial_voice_file_names);
  UpdateVoicePlayButtonActive(false);
}

void TrialButtons::Stop() { audio->StopVoice(); }

void TrialButtons::UpdateVoicePlayButtonActive(bool isPlay) {
  voicePlayButton->SetActive(!isPlay);
  voiceStopButton->SetActive(isPlay);
}

void TrialButtons::Describe(Description& d) {
  using T = TrialButtons;
  d.Members<&T::voicePlayButton, &T::voiceStopButton, &T::Play, &T::Stop>();
}

// ---- rows

void SpecialVoiceShopContentView::Initialize(const VoiceContentData& data, SpecialVoiceAudioManager& audio,
                                             const Actions& actions) {
  const SpecialVoiceShopTable::Info& row = data.Info;
  // A set of three voices of which the player owns one is owned but not wholly owned, so it is
  // closed. A single voice can never be closed, because for it both tests agree.
  const bool isOwned = data.IsVoiceOwned(), isClosedSet = isOwned && !data.IsWhollyOwned();
  object.SetName(fmt::format("Voice{}", row.id));
  titleText->SetText(row.name);
  if (row.end_time && Strings::Length(row.name) > 16) titleText->SetFontSize(23);
  descriptionText->SetText(isClosedSet ? "" : row.mini_description);
  icon->Show(data.IconName);
  costText->SetText(Util::Get3DigitSring(row.cost_count));
  ShowItemIcon(*costIcon, ItemID(row.cost_item_id));
  paidMark->SetActive(ItemID(row.cost_item_id) == ItemIds::paidManaIshi);
  // Hides the whole area around the date, not just its text, when there is no end or the product
  // can't be bought anyway.
  expirationDateText->object.Parent()->SetActive(row.end_time && !isOwned);
  if (row.end_time)
    KeepCurrent(expirationDateText->object, [this, end = *row.end_time] {
      expirationDateText->SetText(VoiceTimeLeft(Store().GetTimeDifference(end)));
    });

  // A product has at least one voice, so the first always exists. For a set the trial is prepared
  // too but stays hidden, since its voices are played in the details window.
  trial->Init(audio, data.voices[0]);
  trial->object.SetActive(!data.IsSetProduct && !isOwned);
  buyButton->object.SetActive(!isOwned);
  dontTouchCurtainImage->SetActive(isOwned);
  // Of the stamp and the text for a closed set exactly one is active, so a partly owned set isn't
  // marked as owned.
  ownedStamp->SetActive(!isClosedSet);
  setClosedText->SetActive(isClosedSet);
  buyButton->OnClick.Add(actions.buy);
  iconButton->OnClick.Add(actions.showDetail);
  goToSpecialVoiceViewButton->OnClick.Add(actions.goToVoices);
}

void SpecialVoiceShopContentView::Describe(Description& d) {
  using T = SpecialVoiceShopContentView;
  d.Members<&T::icon, &T::titleText, &T::descriptionText, &T::expirationDateText, &T::costText, &T::costIcon,
            &T::iconButton, &T::buyButton, &T::goToSpecialVoiceViewButton, &T::paidMark, &T::dontTouchCurtainImage,
            &T::ownedStamp, &T::setClosedText, &T::trial>();
}

void SpecialVoiceShopSetContentView::Initialize(int voiceId, SpecialVoiceAudioManager& audio) {
  // Dereferenced without a check because the model accepts only voices that the table contains.
  const SpecialVoiceTable::Info& voice = *Store().specialVoiceTable->GetInfo(voiceId);
  icon->Show(voice.shop_icon_name);
  titleText->SetText(voice.name);
  descriptionText->SetText(voice.voice_text);
  trial->Init(audio, voiceId);
}

void SpecialVoiceShopSetContentView::Describe(Description& d) {
  using T = SpecialVoiceShopSetContentView;
  d.Members<&T::icon, &T::titleText, &T::descriptionText, &T::trial>();
}

// ---- windows

void SpecialVoiceProductView::OpenView(const VoiceContentData& data, SpecialVoiceAudioManager& audio, Callback<> ok) {
  this->ok = std::move(ok);
  titleText->SetText(data.Info.name);
  single->SetActive(!data.IsSetProduct);
  set->SetActive(data.IsSetProduct);
  // A set gets one row per voice, each with its own trial buttons; a single voice uses the icon
  // and the trial buttons of the window itself.
  if (data.IsSetProduct) {
    for (const int voice : data.voices)
      Instantiate<SpecialVoiceShopSetContentView>(contentRect.Get()).Initialize(voice, audio);
  } else {
    icon->Show(data.IconName);
    trial->Init(audio, data.voices[0]);
  }
  PopupWindow::Open({audio, [&audio] { audio.StopVoice(); }}, CallsBack::AtTap);
}

void SpecialVoiceProductView::OnOkButton() {
  // The callback is taken out of the field before it runs, so a second tap during closing can't
  // start the same action twice. It runs before the window closes, unlike the choices in
  // SpecialVoiceShopSetBuyCheckView.
  std::exchange(ok, {})();
  OnCloseButton();
}

void SpecialVoiceProductView::Describe(Description& d) {
  using T = SpecialVoiceProductView;
  // The description of the base class comes first, so that a derived window also has the members
  // it inherits; the windows below do the same.
  ChoiceWindow::Describe(d);
  d.Members<&T::titleText, &T::single, &T::set, &T::contentRect, &T::icon, &T::trial, &T::OnOkButton>();
}

void SpecialVoiceShopInfoView::Initialize(const VoiceContentData& data, SpecialVoiceAudioManager& audio,
                                          Callback<> buy) {
  descriptionText->SetText(data.Info.description);
  miniDescriptionText->SetText(data.Info.mini_description);
  OpenView(data, audio, std::move(buy));
}

void SpecialVoiceShopInfoView::Describe(Description& d) {
  SpecialVoiceProductView::Describe(d);
  d.Members<&SpecialVoiceShopInfoView::descriptionText, &SpecialVoiceShopInfoView::miniDescriptionText>();
}

static std::string PeriodOf(const SpecialVoiceShopTable::Info& row) {
  // The end decides whether there is a period at all: a row with only a start time gives an empty
  // text. With both times they stand on two lines, and with only an end the text says "until".
  if (!row.end_time) return "";
  return row.start_time ? TimeText::Minute(*row.start_time) + " ～ \n" + TimeText::Minute(*row.end_time)
                        : TimeText::Minute(*row.end_time) + " まで";
}

void SpecialVoiceShopBuyView::InitializeView(const VoiceContentData& data, SpecialVoiceAudioManager& audio,
                                             Callback<> buy) {
  const SpecialVoiceShopTable::Info& row = data.Info;
  const ItemID currency{row.cost_item_id};
  const int held = Spendable(currency);
  const bool isPaid = currency == ItemIds::paidManaIshi, isAffordable = held >= row.cost_count;
  costText->SetText(Util::Get3DigitSring(row.cost_count));
  ShowItemIcon(*costItemImage, currency);
  currencyChange->ShowIcon(currency);
  currencyChange->SetLabel(isPaid ? "有償分" : ItemName(currency));
  // With 800 held and a cost of 500 the change shows 800 and 300. With only 300 held the result
  // would be -200, so it is shown as 0.
  currencyChange->Show(held, std::max(0, held - row.cost_count));
  timeText->SetText(PeriodOf(row));
  timeText->object.Parent()->SetActive(row.end_time.has_value());
  // The same text either asks for confirmation or says in red which currency is short; the latter
  // explains why the button below is unusable.
  buyCheckText->SetText(
      isAffordable
          ? fmt::format("【{}】\nを消費して\n【{}】\nを購入しますがよろしいですか？", ItemName(currency), row.name)
          : StringExtension::ToRed((isPaid ? "有償" : "") + ItemName(currency) + "が足りません"));
  SetUsable(*okButton, isAffordable);
  OpenView(data, audio, std::move(buy));
}

void SpecialVoiceShopBuyView::Describe(Description& d) {
  using T = SpecialVoiceShopBuyView;
  SpecialVoiceProductView::Describe(d);
  d.Members<&T::costText, &T::timeText, &T::buyCheckText, &T::costItemImage, &T::currencyChange, &T::okButton>();
}

void SpecialVoiceShopSetBuyCheckView::Initialize(const VoiceContentData& set, Callback<> ok, Callback<> showSet,
                                                 Callback<> notAgain) {
  setInfoText->SetText("【" + set.Info.name + "】\nに含まれている商品です。");
  descriptionText->SetText("こちらの商品を購入した場合、\n【" + set.Info.name + "】\nは購入できなくなります。");
  // Makes a tap handler that closes this window before it runs the given step, which opens the
  // next window. The handler holds its own copy of the step, so it doesn't depend on the
  // parameters of Initialize.
  const auto closeAnd = [this](Callback<> next) {
    return [this, next] {
      OnCloseButton();
      next();
    };
  };
  okButton->OnClick.Add(*this, closeAnd(ok));
  showSetViewButton->OnClick.Add(*this, closeAnd(showSet));
  // Tied to the closing of the window, not to a button, so the checkbox counts whether the player
  // goes on with the voice, looks at the set or just closes the window.
  const auto closing = [this, notAgain] {
    if (checkButton->IsChecked()) notAgain();
  };
  PopupWindow::Open({*this, closing}, CallsBack::AtTap);
}

void SpecialVoiceShopSetBuyCheckView::Describe(Description& d) {
  using T = SpecialVoiceShopSetBuyCheckView;
  ChoiceWindow::Describe(d);
  d.Members<&T::setInfoText, &T::descriptionText, &T::okButton, &T::showSetViewButton, &T::checkButton>();
}

}  // namespace Shop
