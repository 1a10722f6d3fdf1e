// The talk mode on the screen: a button with five pips opens a terminal, in which a partner is chosen.
#include "engine/motion/tween.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/talk/talk_data_manager.h"
#include "training/results/result_widgets.h"
#include "training/views/ikusei_view_util.h"
#include "training/views/mode_partner_views.h"
#include "util/colours.h"
#include "util/text.h"

namespace Ikusei::Talk {

// Shows the gauge as pips. The presenter passes the friend value, one pip for each mark.
class TalkActionButton : public BasicActionButton {
 public:
  void SetNum(int num) { ShowFirst(gaugeImage, num); }
  static void Describe(Description& d) {
    BasicActionButton::Describe(d);
    d.Members<&TalkActionButton::gaugeImage>();
  }

 private:
  std::array<Ref<Object>, 5> gaugeImage;
};

// One partner in the terminal, with the parameter that a talk with them raises.
class TalkPartner : public PartnerChoice {
 public:
  void SetAttribute(ParamType attribute) { paramIcon->SetSprite(ParamSprite(attribute)); }
  void Show(TalkDataManager& data) {
    PartnerChoice::Show(data);
    // A partner who can't be chosen has the parameter icon greyed as well.
    paramIcon->SetColour(CanBeChosen() ? Colour{1, 1, 1, 1} : Util::gray_color);
  }
  static void Describe(Description& d) {
    PartnerChoice::Describe(d);
    d.Members<&TalkPartner::paramIcon>();
  }

 private:
  Ref<Image> paramIcon;
};

// The level of one interaction. The level that a talk would bring blinks over it.
class TalkCommuLevel : public Component {
 public:
  // Shows the real state and removes any preview. The blinking is stopped first, so that no old
  // tween goes on changing the image that is being reset.
  void SetGeuge(int level, int percent) {
    StopTweener();
    // Kept so that SetResultInfo can tell whether the talk would bring a new level.
    showLevel = level;
    SetLevel(level, Util::black_color);
    gaugeImage->SetFillAmount(float(percent) / 100);
    flashingImage->SetFillAmount(0);
    levelUpImage->SetActive(false);
  }

  // Lays the preview over what SetGeuge has shown, so SetGeuge must come first. From level 4 at 80
  // percent to level 5 at 10 percent, the text turns to a pink Lv5, the solid gauge empties and 10
  // percent blinks. Within one level, from 40 to 60 percent, the solid part stays and the blinking
  // one reaches beyond it.
  void SetResultInfo(int level, int percent) {
    if (level != showLevel) {
      SetLevel(level, Util::pink_color);
      // The old progress belongs to the level before and would cover the new, shorter one.
      gaugeImage->SetFillAmount(0);
      levelUpImage->SetActive(true);
    }
    flashingImage->SetFillAmount(float(percent) / 100);
    // A fade that was stopped midway can leave the image at any transparency, so it starts again
    // from full.
    flashingImage->SetAlpha(1);
    // The loop has no end of its own and runs until StopTweener. Starting another without stopping
    // this one would lose the handle to it.
    flashTweener = FadeTo(*flashingImage, 0, 0.3).SetEase(Ease::Linear).SetLoops(-1, Loop::BackAndForth);
  }

  void StopTweener() { flashTweener.Kill(); }

  static void Describe(Description& d) {
    using T = TalkCommuLevel;
    d.Members<&T::gaugeImage, &T::flashingImage, &T::levelText, &T::levelUpImage>();
  }

 private:
  void SetLevel(int level, Colour colour) {
    levelText->SetText(fmt::format("Lv{}", level));
    levelText->SetColour(colour);
  }

  Ref<Image> gaugeImage, flashingImage;
  Ref<Text> levelText;
  Ref<Object> levelUpImage;
  Tween flashTweener;
  int showLevel = 0;
};

// As with the type's only other use in this file, the Ref fields of the terminal, no code here
// instantiates TalkCommuLevel itself.
static const KnownComponent<TalkCommuLevel> knownLevel;

// Lists the partners and previews what a talk would bring. It only reports: onSelect and onExec go
// to the presenter, which calls SetSelectedPartner or runs the talk.
class TalkTerminal : public ModeTerminal {
 public:
  Event<PartnerType> onSelect, onExec;

  // Meant to run once, since each call adds another view for every partner and another handler to
  // the button.
  void Initialize(const TalkDataManager& data) {
    for (const auto& [slot, partner] : data.Partners()) {
      auto& view = Instantiate<TalkPartner>(partnerParent.Get());
      // The slot is captured by value, so each view reports its own partner after the loop has
      // moved on.
      view.Initialize(data, slot, {*this, [this, slot] { onSelect.Raise(slot); }});
      view.SetAttribute(data.GetPartnerCardAttribute(slot));
      talkPartnerList.Add(slot, view);
    }
    // Reads selectedPartner at the tap, so the latest choice is sent.
    execButton->OnClick.Add(*this, [this] { onExec.Raise(selectedPartner); });
  }

  // Starts without a choice, even if one was made the last time, and keeps the button grey until a
  // partner is selected.
  void Show(TalkDataManager& data) {
    selectedPartner = PartnerType::None;
    IkuseiUtil::SetEnabledGrayscaleButton(*execButton, false);
    for (const auto& [slot, view] : talkPartnerList) view->Show(data);
    // Tells how many marks are still missing: with 3 marks out of 5 the text says 2. It is empty
    // once the gauge is full.
    missingText->SetText(data.CanTalk() ? "" : fmt::format("印があと{}つで、お話しできます", data.MissingMarks()));
    ShowLevels(data);
  }

  void SetSelectedPartner(PartnerType partner, TalkDataManager& data) {
    selectedPartner = partner;
    for (const auto& [slot, view] : talkPartnerList) view->SetSelected(slot == partner);
    // Has to come before SetResultInfo: it wipes the preview of the partner chosen before and
    // stores the level that the new preview is compared with.
    ShowLevels(data);
    // A talk adds love to this partner alone, so only the interaction of their card's attribute
    // can change its level.
    commuLevel[IndexOf(data.GetPartnerCardAttribute(partner))]->SetResultInfo(
        data.GetChangedCommuLevel(partner), data.GetChangedCommuGaugePercent(partner));
    // Partners can be selected with a gauge that isn't full, to look at the preview, but the talk
    // can't be started then.
    if (data.CanTalk()) IkuseiUtil::SetEnabledGrayscaleButton(*execButton, true);
  }

  static void Describe(Description& d) {
    using T = TalkTerminal;
    ModeTerminal::Describe(d);
    d.Members<&T::partnerParent, &T::commuLevel, &T::execButton, &T::missingText>();
  }

 private:
  void ShowLevels(TalkDataManager& data) {
    for (const ParamType param : IkuseiUtil::ParamTypeList)
      commuLevel[IndexOf(param)]->SetGeuge(data.GetCommuLevel(param), data.GetCommuPercent(param));
  }

  Ref<Object> partnerParent;
  std::array<Ref<TalkCommuLevel>, 5> commuLevel;  // Passion to Pride
  Ref<Z8Button> execButton;
  Ref<Text> missingText;
  OrderedMap<PartnerType, Ref<TalkPartner>> talkPartnerList;
  PartnerType selectedPartner{};
};

class TalkCutIn : public ModeBand {
 public:
  // Sets the face before the band starts, and hands the band's task on for the caller to await.
  Task<> ShowTalk(Asset<Sprite> face, std::string charaName) {
    faceIcon->SetSprite(face);
    return Show("<color=#f0333c>" + charaName + "</color>とお話しした！",
                IkuseiSoundManager::SENameSpecialCommandSuccess);
  }
  static void Describe(Description& d) {
    ModeBand::Describe(d);
    d.Members<&TalkCutIn::faceIcon>();
  }

 private:
  Ref<Image> faceIcon;
};

namespace {

class TalkPresenter : public ModePresenter<TalkDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    // ExecTalk puts the partner into the notice, from which the name and face are looked up again.
    // The face also depends on whether the partner has a cold and is an adult.
    const auto partner = PartnerType(info.value2);
    view->ClearBottomArea();
    return cutIn->ShowTalk(
        IkuseiUtil::GetFaceIcon(data->GetPartnerCharacterCharaId(partner), data->HasPartnerCold(partner),
                                data->GetPartnerCharacterIsAdult(partner)),
        data->GetPartnerCharacterName(partner));
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The terminal is brought up to date before it opens. The handler may refer to it although it
    // is made further down, because it runs only at a tap.
    specialButton = MakeActionButton<TalkActionButton>([this] {
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<TalkTerminal>();
    terminal->Initialize(specialData());
    terminal->onSelect.Add(scope, [this](PartnerType partner) {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      terminal->SetSelectedPartner(partner, specialData());
    });
    terminal->onExec.Add(scope, [this](PartnerType partner) {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      CloseTerminal(*terminal);
      // The talk is passed as a function, so ExecSpecial runs it within its own sequence. The
      // partner is copied, as the event's parameter may be gone by then.
      ExecSpecial(specialData().IsConsumeTurn(), [this, partner] { return specialData().ExecTalk(partner); });
    });
    cutIn = Instantiate<TalkCutIn>(&view->cutIn->GetTransform());
    resultBonus = Instantiate<ResultBonus>(&view->scenarioResult->GetInfoTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      specialButton->SetNum(specialData().FriendValue());
      SetSpecialUsable(specialData().CanExecSpecialButton());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // A bonus of 0 leaves the lines out. Otherwise the scenario card and the partner cards show
    // the same amount.
    if (const int bonus = finalInfo.specialCommandResult.chat_card_exp_bonus; bonus != 0) {
      const std::string value = "+" + Util::Get3DigitSring(bonus);
      resultBonus->ShowScenarioCardBonus("談話ボーナス", value);
      resultBonus->ShowPartnerCardBonus("談話ボーナス", value);
    }
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  Ref<TalkActionButton> specialButton;
  Ref<TalkTerminal> terminal;
  Ref<TalkCutIn> cutIn;
  Ref<ResultBonus> resultBonus;
};

// Pairs the presenter with the Talk command through its construction alone.
const IkuseiMode<TalkPresenter> mode(SpecialCommandId::Talk);

}  // namespace
}  // namespace Ikusei::Talk
