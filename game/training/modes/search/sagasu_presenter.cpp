// The search mode on the screen: whoever gets lost is announced, and a button with their number finds them.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/search/sagasu_data_manager.h"
#include "training/results/result_widgets.h"
#include "training/views/ikusei_texts.h"
#include "training/views/mode_partner_views.h"
#include "util/text.h"

namespace Ikusei::Search {

class SagasuActionButton : public BasicActionButton {
 public:
  void SetNum(int count) {
    badge->SetActive(count != 0);
    num->SetText(std::to_string(count));
  }
  static void Describe(Description& d) {
    BasicActionButton::Describe(d);
    d.Members<&SagasuActionButton::badge, &SagasuActionButton::num>();
  }

 private:
  Ref<Object> badge;
  Ref<Text> num;
};

class LostMark : public PartnerMark {};

class SagasuCutIn : public PartnerBand {
 public:
  Task<> ShowLostChara(const std::vector<PartnerFace>& partner) {
    SetMarks(true);
    return ShowPartners(partner,
                        fmt::format("<color={}>{}</color>が迷子になりました。", nameColour, JoinNames(partner)),
                        IkuseiSoundManager::SENameSpecialCommandFailure);
  }
  Task<> ShowFindChara(const std::vector<PartnerFace>& partners) {
    SetMarks(false);
    return ShowPartners(partners, NamesOnTwoLines(partners, nameColour) + "が見つかりました！",
                        IkuseiSoundManager::SENameSpecialCommandSuccess);
  }
  static void Describe(Description& d) {
    PartnerBand::Describe(d);
    d.Members<&SagasuCutIn::lostMark, &SagasuCutIn::heart>();
  }

 private:
  static constexpr std::string_view nameColour = "#EE396C";

  void SetMarks(bool isLost) {
    lostMark->SetActive(isLost);
    heart->SetActive(!isLost);
  }

  Ref<Object> lostMark, heart;
};

namespace {

class SagasuPresenter : public ModePresenter<SagasuDataManager> {
 public:
  void CallOnStartActionSelect() override { scope.StartTask(StartChoice(specialData().ApplyLostCharacterData())); }

  void OnClickRestButton() override {
    view->partnerCharacter->Hide();
    IkuseiPresenter::OnClickRestButton();
  }

  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    if (info.value1 == int(SagasuNoticeType::MainCharaFind)) {
      using enum ComebackTimingType;
      co_await PlayOwnEpisode(SagasuDataManager::backEpisode,
                              specialData().IsConsumeTurn() ? OnEndActionSelect : OnTheWayActionSelect);
      co_return view->ShowMainCharacter();
    }
    co_await view->ShowSystemMessage({.text = "迷子を探した。"});
    co_await cutIn->ShowFindChara(FacesOf(*data, IkuseiUtil::ConvertPartnerListFromFlag(info.value2)));
    co_await view->ShowSystemMessage({.text = "パートナーたちともっと仲良くなった。"});
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<SagasuActionButton>([this] {
      view->partnerCharacter->Hide();
      ExecSpecial(specialData().IsConsumeTurn(), [this] { return specialData().ExecSagasuCommand(); });
    });
    cutIn = Instantiate<SagasuCutIn>(&view->cutIn->GetTransform());
    partner.Make<LostMark>(*view->partnerCharacter);
    resultBonus = Instantiate<ResultBonus>(&view->scenarioResult->GetInfoTransform());
  }

  void OnShowPartner() override { partner.Show(specialData().GetLostPartnerCharacterList()); }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      SetSpecialUsable(specialData().GetLostCount() > 0);
      if (specialData().IsLostMainCharacter())
        for (const CommandType command : {CommandType::Commu, CommandType::Rest})
          view->actionButtons->SetUnableButton(command);
      specialButton->SetNum(specialData().GetLostCount());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  Task<> ProcessAuto() override {
    Z8Button& button = specialButton->GetSpecialButton();
    if (!button.IsOn()) co_return co_await IkuseiPresenter::ProcessAuto();
    co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
    button.OnClick.Raise();
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    if (const int bonus = finalInfo.specialCommandResult.search_card_exp_bonus; bonus != 0)
      resultBonus->ShowScenarioCardBonus("集合ボーナス", "+" + Util::Get3DigitSring(bonus));
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  Task<> StartChoice(int lost) {
    view->ClearBottomArea();
    if (lost == SagasuDataManager::mainCharacter)
      co_await PlayOwnEpisode(SagasuDataManager::lostEpisode, ComebackTimingType::OnStartActionSelect);
    else if (lost != SagasuDataManager::nobody)
      co_await cutIn->ShowLostChara(FacesOf(*data, {PartnerType(lost)}));
    IkuseiPresenter::CallOnStartActionSelect();
  }

  // Noted as an elected episode, so that a resumed run plays it to its end.
  Task<> PlayOwnEpisode(IkuEpiId id, ComebackTimingType timing) {
    data->SetElectionEpisode({id});
    data->SaveData(timing);
    view->HideBasicInfoView();
    co_await StartEpisodes({id}, timing, {.fillBlackBG = true});
    view->ClearMessage();
    view->basicInfo->Show(true);
  }

  Ref<SagasuActionButton> specialButton;
  Ref<SagasuCutIn> cutIn;
  PartnerMarks partner;
  Ref<ResultBonus> resultBonus;
};

const IkuseiMode<SagasuPresenter> mode(SpecialCommandId::Sagasu);

}  // namespace
}  // namespace Ikusei::Search
