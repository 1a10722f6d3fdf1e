// The investigation mode on the screen: a button opens the map, from which partners are sent away.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/investigation/chousa_views.h"
#include "training/results/result_widgets.h"
#include "training/views/mode_partner_views.h"
#include "util/text.h"

namespace Ikusei::Investigation {

// Adds nothing to its base, but gives MakeActionButton a type of its own to create.
class ChousaActionButton : public BasicActionButton {};
class ChousaPartnerCharacter : public PartnerMark {};

// One band serves the departure and both kinds of return. They differ in the ending of the
// sentence, the mark beside it and the sound.
class ChousaCutIn : public PartnerBand {
 public:
  Task<> Animate(ChosuaNoticeType cutIn, const std::vector<PartnerFace>& partners) {
    const bool isFailed = cutIn == ChosuaNoticeType::FailedCutIn;
    // Both marks are set on each call, because the band is reused; a departure thus hides whatever
    // the last return showed.
    exclamationImage->SetActive(cutIn == ChosuaNoticeType::SuccessCutIn);
    sweatImage->SetActive(isFailed);
    // Any type but the two returns reads as a departure, so callers must pass only the three
    // cut-in types.
    const std::string ending = isFailed                                  ? "が浮かない顔で帰ってきた"
                               : cutIn == ChosuaNoticeType::SuccessCutIn ? "が元気に帰ってきた！"
                                                                         : "が調査地に出かけた！";
    return ShowPartners(
        partners, NamesOnTwoLines(partners, "#ff1568") + ending,
        isFailed ? IkuseiSoundManager::SENameSpecialCommandFailure : IkuseiSoundManager::SENameSpecialCommandSuccess);
  }
  static void Describe(Description& d) {
    PartnerBand::Describe(d);
    d.Members<&ChousaCutIn::exclamationImage, &ChousaCutIn::sweatImage>();
  }

 private:
  Ref<Object> exclamationImage, sweatImage;
};

namespace {

using IkuseiSoundManager::PlaySE;

// Clicks change the selection or run a command in ChousaDataManager, the terminal is redrawn from
// it, and the resulting notices come back through ExecSpecialCommandProcessOnNotice.
class ChousaPresenter : public ModePresenter<ChousaDataManager> {
 public:
  // The meaning of value2 and value3 depends on value1: the gauge before and after, the country,
  // or the partners as flags with the turns of a departure.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    using enum ChosuaNoticeType;
    // Indexed by the country's number less one, so the order must follow KuniType, whose values
    // run from 1 to 5.
    constexpr std::string_view orange = "#f09a2e", countries[] = {"中央", "北", "東", "西", "南"};
    // Indexed by the turns less one: a trip of two turns takes the second sentence. Sites must
    // take one to three turns.
    constexpr std::string_view absences[] = {"すぐに帰ってくるようだ。", "しばらく帰ってこないようだ。",
                                             "当分の間帰ってこないようだ。"};
    switch (const auto type = ChosuaNoticeType(info.value1)) {
      case ChousaGauge:
        // Says nothing when the gauge was already full. From 290 to 300 it announces 10, whatever
        // amount was added.
        if (const int rise = info.value3 - info.value2; rise > 0) co_await Say(fmt::format("調査 +{}%", rise), orange);
        break;
      case Discovery:
        co_await Say(std::string(countries[size_t(info.value2) - 1]) + "の国の調査地の情報を手に入れた", orange);
        break;
      case StartCutIn:
      case SuccessCutIn:
      case FailedCutIn:
        co_await cutIn->Animate(type, FacesOf(*data, IkuseiUtil::ConvertPartnerListFromFlag(info.value2)));
        // Follows once the band has finished. Returns carry no number of turns, so only a
        // departure may use the index.
        if (type == StartCutIn) co_await Say(std::string(absences[size_t(info.value3) - 1]), "");
        break;
    }
  }

 protected:
  void InitializeSpecialCommandViews() override {
    MakeActionButton<ChousaActionButton>([this] {
      // The map is filled on each opening, before it is seen, which also lets the next action
      // clear the marks for news.
      terminal->ShowCountrySelect(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<ChousaTerminal>();
    terminal->Initialize(specialData());
    // Needs the terminal to exist, since it subscribes to its buttons.
    BindTerminal();
    cutIn = Instantiate<ChousaCutIn>(&view->cutIn->GetTransform());
    partner.Make<ChousaPartnerCharacter>(*view->partnerCharacter);
    resultBonus = Instantiate<ResultBonus>(&view->scenarioResult->GetInfoTransform());
  }

  void OnShowPartner() override { partner.Show(specialData().GetChousachuuPartner()); }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // A bonus of zero gets no line in the result.
    if (const int bonus = finalInfo.specialCommandResult.research_en_bonus; bonus != 0)
      resultBonus->ShowYenBonus("調査ボーナス", "+" + Util::Get3DigitSring(bonus));
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  void BindTerminal() {
    const auto backToMap = [this] { terminal->ShowCountrySelect(specialData()); };
    terminal->onClickCountry.Add(scope, [this](KuniType kuni) {
      PlaySE(IkuseiSoundManager::SENameCommand);
      // Must precede ShowDetail, which shows the selection that this call resets for the country.
      specialData().SetShownCountry(kuni);
      terminal->ShowDetail(specialData());
    });
    terminal->shisatsuButton->OnClick.Add(scope, [this] {
      PlaySE(IkuseiSoundManager::SENameCommand);
      terminal->ShowShisatsu(specialData());
    });
    terminal->detail->onClickPartner.Add(scope, [this](PartnerType partner) {
      PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      // The choice is kept in the data manager, and the view is redrawn from it.
      specialData().selection.ChangePartnerSelected(partner);
      terminal->detail->ShowSelection(specialData());
    });
    terminal->detail->okButton->OnClick.Add(scope, [this] { Dispatch(); });
    terminal->detail->backButton->OnClick.Add(scope, backToMap);
    terminal->shisatsu->execButton->OnClick.Add(scope, [this] {
      PlaySE(IkuseiSoundManager::SENameCommand);
      // Unlike Dispatch, an inspection closes the terminal before its command runs.
      CloseTerminal(*terminal);
      ExecSpecial(true, [this] { return specialData().ExecShisatsu(); });
    });
    terminal->shisatsu->backButton->OnClick.Add(scope, backToMap);
  }

  // The terminal stays open, so that the player can send others.
  void Dispatch() {
    PlaySE(IkuseiSoundManager::SENameCommand);
    // Blocks further clicks while the cut-in plays. A second press of the button would run
    // ExecChousa for a country whose site is already gone, and that throws.
    terminal->SetBlocksRaycasts(false);
    ShowCutInAndNotice(Stages::ExecSpecial(*data, false, [this] { return specialData().ExecChousa(); }),
                       {scope, [this] {
                          view->ClearBottomArea();
                          // Redrawn because the country now has partners in it; clicks are
                          // accepted again only after that.
                          terminal->ShowCountrySelect(specialData());
                          terminal->SetBlocksRaycasts(true);
                        }});
  }

  // Takes the text by value, so callers can pass a temporary although the message is shown over
  // time.
  Task<> Say(std::string text, std::string_view color) {
    return view->ShowSystemMessage({.text = std::move(text), .color = std::string(color)});
  }

  Ref<ChousaTerminal> terminal;
  Ref<ChousaCutIn> cutIn;
  PartnerMarks partner;
  Ref<ResultBonus> resultBonus;
};

// Constructed at program start; it ties the presenter to its SpecialCommandId, and nothing here
// refers to it by name.
const IkuseiMode<ChousaPresenter> mode(SpecialCommandId::Chousa);

}  // namespace
}  // namespace Ikusei::Investigation
