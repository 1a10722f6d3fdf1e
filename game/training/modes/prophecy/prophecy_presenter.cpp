// The prophecy mode on the screen: a button opens the book, and what a reading discloses is written into it.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/prophecy/prophecy_views.h"
#include "training/views/ikusei_texts.h"

namespace Ikusei::Prophecy {
namespace {

constexpr std::string_view orange = "#f09a2e";

// Shared by both successes; the number comes from the notice and can be 0.
std::string OutcomeText(bool isBigSuccess, int addNum) {
  return fmt::format("<color={}>{}</color>\n予言書に{}つの導きが書き記された。", orange,
                     isBigSuccess ? "予言大成功" : "予言成功", addNum);
}

// Plays the notices of a reading in the order in which they arrive. The book is hidden for the
// reading, returns with the result on success, takes the disclosed terms on its right page and
// closes at the Hide notice.
class ProphecyPresenter : public ModePresenter<ProphecyDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    using enum ProphecyNoticeType;
    switch (ProphecyNoticeType(info.value1)) {
      case DisclosureParam:
        terminal->rightPage->AddDisclosureParam(ParamType(info.value2), data->GetCurrentParam());
        break;
      case DisclosureCharacteristic:
        // The order differs from that of a parameter: value2 says whether the form wants the
        // characteristic, and value3 is its id.
        terminal->rightPage->AddDisclosureCharacteristic(CharacteristicId(info.value3), info.value2 == 1);
        break;
      case Failed:
        co_await ShowResult(CommuResultType::Failed);
        // No Hide notice follows a failure, so TellFailure() does the waiting and leaves the
        // terminal's area.
        co_await TellFailure();
        break;
      case Success:
        // Awaited before the outcome is written, so the words come after the cut-in.
        co_await ShowSuccess(CommuResultType::Success);
        terminal->ShowOutcome(OutcomeText(false, info.value2));
        break;
      case BigSuccess:
        co_await ShowSuccess(CommuResultType::GreatSuccess);
        terminal->ShowOutcome(OutcomeText(true, info.value2));
        break;
      case BigSuccessAndCheat:
        co_await ShowSuccess(CommuResultType::GreatSuccess);
        terminal->ShowCheatChara(
            specialData(),
            fmt::format("<color={}>予言大成功</color>\n予言書が光り輝いた。\n{}は{}に覚醒できそうだ。", orange,
                        data->MainCharacterName, IkuseiUtil::GetMissionName(MissionCharaId(info.value2))));
        break;
      case Hide:
        // The short pause comes before the wait, so the last entry stays in view a moment even if
        // a touch or auto mode would go on at once.
        co_await Seconds(0.4);
        co_await view->WaitTouchOrAuto();
        CloseTerminal(*terminal);
        break;
    }
  }

 protected:
  void InitializeSpecialCommandViews() override {
    MakeActionButton<ProphecyActionButton>([this] {
      // The list is filled at each opening, since a reading can change the order of the forms.
      terminal->ShowList(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<ProphecyTerminal>();
    // The left page chooses a form and the right page reads it; both only raise events, and the
    // rules are reached from here.
    terminal->leftPage->onOpen.Add(scope, [this](MissionCharaId id) { terminal->ShowForm(id, specialData()); });
    terminal->rightPage->onRead.Add(scope, [this](MissionCharaId id) { Read(id); });
    cutIn = Instantiate<ProphecyCutIn>(&view->cutIn->GetTransform());
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // The mark is created only when the result's flag is set; the common result is shown either
    // way.
    if (finalInfo.specialCommandResult.prophecy_flag)
      Instantiate<FormReachedMark>(&view->scenarioResult->GetKakuseiKyaraWindowTransform()).Show("予言が\n的中した！");
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  // Hides the book while the words of the result are shown.
  void Read(MissionCharaId id) {
    // Passed to Hide() as its callback instead of being run beside it. The id is captured by
    // value, because the callback can outlive this call.
    const auto read = [this, id] {
      ExecSpecial(specialData().IsConsumeTurn(), [this, id] { return specialData().ExecRead(id); });
    };
    terminal->panel->Hide(true, {scope, read});
  }

  // Hands on the view's task as it is, so the caller awaits the cut-in itself.
  Task<> ShowResult(CommuResultType result) { return view->ShowCommuResultCutIn(result, cutIn); }

  // The book returns, and the character is hidden again.
  Task<> ShowSuccess(CommuResultType result) {
    co_await ShowResult(result);
    view->layered2dCharacter->HideMainCharacter();
  }

  Task<> TellFailure() {
    co_await view->ShowSystemMessage({.text = "予言失敗", .color = std::string(orange)});
    co_await view->ShowSystemMessage(
        {.text = "予言書に導きは書き記されなかったが、\n" + data->MainCharacterName + "は元気になった！"});
    co_await view->WaitTouchOrAuto();
    // The book is already hidden at this point, so only the area is switched back, where a success
    // closes the terminal.
    ChangeTerminalAreaSpecialCommand(false);
  }

  Ref<ProphecyTerminal> terminal;
  Ref<ProphecyCutIn> cutIn;
};

// Its construction ties the presenter to the command's id.
const IkuseiMode<ProphecyPresenter> mode(SpecialCommandId::Prophecy);

}  // namespace
}  // namespace Ikusei::Prophecy
