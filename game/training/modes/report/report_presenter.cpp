// The report mode on the screen.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/report/report_views.h"
#include "training/results/result_widgets.h"
#include "training/views/ikusei_texts.h"
#include "util/text.h"

namespace Ikusei::Report {
namespace {

constexpr std::string_view orange = "#f09a2e";

// Joins the rules to the views. A tap on a flower opens the window, its confirmation starts
// UseFlower, and the notices that the rules return come back through
// ExecSpecialCommandProcessOnNotice as messages.
class ReportPresenter : public ModePresenter<ReportDataManager> {
 public:
  // On the turn the chance starts, the common action selection is held back until the band has
  // played; AnnounceReportChance makes the base call at its end. Without that call the turn would
  // not go on to the selection.
  void CallOnStartActionSelect() override {
    if (!specialData().DoesReportChanceStart()) return IkuseiPresenter::CallOnStartActionSelect();
    scope.StartTask(AnnounceReportChance());
  }

  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    // For a flower, value2 is the flower. Any other kind is treated as a report, where value2 is
    // the condition, value3 the result, and value4 is 1 if the chance was matched.
    if (info.value1 == int(ReportNoticeType::GetFlower))
      co_return co_await view->ShowSystemMessage(
          {.text = GetFlowerName(ReportFlowerType(info.value2)) + "を1つ獲得した。", .color = std::string(orange)});
    if (info.value4 == 1)
      co_await view->ShowSystemMessage({.text = "レポートチャンス成功！", .color = std::string(orange)});
    co_await view->ShowSystemMessage({.text = fmt::format("体調：{}　行動結果：{} を記録した。",
                                                          IkuseiUtil::GetConditionName(ConditionType(info.value2)),
                                                          GetCommuResultName(CommuResultType(info.value3)))});
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The button is made before the terminal, which works because the lambda looks at `terminal`
    // only when it is pressed. Show runs before opening so that the table has the current counts.
    MakeActionButton<ReportActionButton>([this] {
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<ReportTerminal>();
    // Adds listeners to the cells and flower buttons, so it belongs here, where the terminal is
    // made, and not with each Show; repeating it would make one tap count several times.
    terminal->Initialize(specialData());
    terminal->onClickFlower.Add(
        scope, [this](ReportFlowerType flower) { terminal->itemUseWindow->Show(flower, specialData()); });
    terminal->itemUseWindow->onUse.Add(scope, [this](ReportFlowerType flower) { scope.StartTask(UseFlower(flower)); });
    infoAtActionButton = Instantiate<ReportInfo>(&view->actionButtons->panel->object);
    infoAtCommuButton = Instantiate<ReportInfo>(&view->commuButtonsRenovate->InfoPlace());
    cutIn = Instantiate<ReportCutIn>(&view->cutIn->GetTransform());
    resultBonus = Instantiate<ResultBonus>(&view->scenarioResult->GetInfoTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    // A flower or the chance may have changed since the area was last up, so its note is filled
    // anew each time.
    if (type == BottomAreaType::ActionButtons) infoAtActionButton->SetInfo(specialData());
    if (type == BottomAreaType::CommuButtons) infoAtCommuButton->SetInfo(specialData());
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    const auto show = [this](const std::vector<int>& bonus,
                             void (ResultBonus::*line)(const std::string&, const std::string&)) {
      // The first number is the percentage and the second the amount. A list with fewer than two
      // numbers, or with two zeros, gives no line; {5, 0} still gives one.
      if (bonus.size() < 2 || (bonus[0] == 0 && bonus[1] == 0)) return;
      ((*resultBonus).*line)("レポートボーナス",
                             fmt::format("+{}%(+{})", Util::Get3DigitSring(bonus[0]), Util::Get3DigitSring(bonus[1])));
    };
    const auto& result = finalInfo.specialCommandResult;
    show(result.report_exp_bonus, &ResultBonus::ShowUserBonus);
    show(result.report_card_exp_bonus, &ResultBonus::ShowScenarioCardBonus);
    show(result.report_en_bonus, &ResultBonus::ShowYenBonus);
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  Task<> AnnounceReportChance() {
    co_await cutIn->ShowReportChance(specialData().ReportChanceCondition(), specialData().ReportChanceCommuResult());
    IkuseiPresenter::CallOnStartActionSelect();
  }

  // The terminal stays open, and ignores touches until the player has read the messages.
  Task<> UseFlower(ReportFlowerType flower) {
    terminal->itemUseWindow->Hide();
    terminal->SetBlocksRaycasts(false);
    // The rules change the flower count and stamina here, before anything is played. The terminal
    // keeps showing the old numbers until its Show below.
    StageResult use = Stages::ExecSpecial(*data, false, [&] { return specialData().UseFlower(flower); });
    co_await cutIn->ShowUseFlower(flower);
    co_await PlayCutInAndNotice(std::move(use));
    view->ClearBottomArea();
    terminal->Show(specialData());
    // Comes last, after the table and buttons have been updated, so that a second flower can't be
    // chosen from outdated buttons.
    terminal->SetBlocksRaycasts(true);
  }

  Ref<ReportTerminal> terminal;
  Ref<ReportInfo> infoAtActionButton, infoAtCommuButton;
  Ref<ReportCutIn> cutIn;
  Ref<ResultBonus> resultBonus;
};

// The presenter's class is in an unnamed namespace and can't be named elsewhere; this object pairs
// it with the mode's id.
const IkuseiMode<ReportPresenter> mode(SpecialCommandId::Report);

}  // namespace
}  // namespace Ikusei::Report
