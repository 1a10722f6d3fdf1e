// The instruction book on the screen: a button opens it, and the interactions show how the parameters are graded.
#include "data/mission/my_mini.h"
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/stage_views.h"
#include "training/flow/views.h"
#include "training/modes/instruct/instruct_views.h"

namespace Ikusei::Instruct {
namespace {

// Opening the book, choosing a form and using ink all start in the terminal's pages, whose events
// this class passes on to the rules. Writing and erasing go through Act, and their notices return
// here as the book's cut-in.
class InstructPresenter : public ModePresenter<InstructDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    return cutIn->ShowBook(InstructBookNoticeType(info.value1));
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<InstructActionButton>([this] {
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<InstructTerminal>();
    InitializeLeftPage(*terminal->leftPage);
    terminal->rightPage->onWrite.Add(scope, [this] { Act([this] { return specialData().WriteSpecialCommand(); }); });
    terminal->rightPage->deleteCharacteristicWindow->onDelete.Add(
        scope, [this](CharacteristicId id) { Act([this, id] { return specialData().DeleteSpecialCommand(id); }); });
    cutIn = Instantiate<InstructCutIn>(&view->cutIn->GetTransform());
    // The gauges follow ParamTypeList, the order in which the grades are computed too, so one
    // index serves both.
    for (size_t i = 0; i < gauges.size(); ++i)
      gauges[i] = Instantiate<InstructCommuGauge>(
          &view->commuButtonsRenovate->GetCommuButton(IkuseiUtil::ParamTypeList[i]).object);
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    InstructDataManager& run = specialData();
    // The button's sprite tells whether ink could be used now, be it for writing or for erasing.
    if (type == BottomAreaType::ActionButtons)
      specialButton->SetButtonSprite(run.CanWriteCharacteristic() || run.CanDeleteCharacteristic());
    if (type == BottomAreaType::CommuButtons) {
      view->commuButtonsRenovate->SetCommuButtonLine(run.TargetMissionCharaId() == MissionCharaId::none);
      const auto grades = run.GetHyoukaList();
      for (size_t i = 0; i < gauges.size(); ++i) {
        // Without a chosen form every grade is None, which hides the gauges.
        gauges[i]->object.SetActive(grades[i] != InstructHyouka::None);
        gauges[i]->SetGauge(grades[i]);
      }
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // The mark appears only if the form reached at the end is the one chosen in the book.
    if (finalInfo.mini_chara_card_id() == specialData().TargetMissionCharaId())
      Instantiate<FormReachedMark>(&view->scenarioResult->GetKakuseiKyaraWindowTransform())
          .Show("指南どおりに\n覚醒！");
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  void InitializeLeftPage(InstructLeftPage& page) {
    page.Initialize(view->miniChara->MiniCharaTexture());
    page.onShowMissionChara.Add(scope, [this](MissionCharaId id) { view->miniChara->Show(id); });
    page.onHideMissionChara.Add(scope, [this] { view->miniChara->Hide(); });
    page.onSetTarget.Add(scope, [this](MissionCharaId id) {
      // The order counts. CheckGetInk gives nothing without a target, so the form is set first;
      // the save follows both, so that it holds the choice along with its ink. Showing the
      // terminal again then fills the pages for the new form.
      specialData().SetTargetMissionChara(id);
      specialData().CheckGetInk();  // gives the ink for the initial parameters without announcing it
      data->SaveData(ComebackTimingType::OnTheWayActionSelect);
      view->miniChara->ClearMiniChara();
      terminal->Show(specialData());
    });
  }

  // Neither writing nor erasing triggers skills or items.
  void Act(std::function<Notices()> action) {
    // The action is copied into the inner lambda, since Act has returned by the time the terminal
    // is closed. Only then does it change the data, and EndAction gets its notices to make the
    // stage that is shown.
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
    CloseTerminal(*terminal, {scope, [this, action] { ShowStage(Stages::EndAction(*data, action())); }});
  }

  Ref<InstructActionButton> specialButton;
  Ref<InstructTerminal> terminal;
  Ref<InstructCutIn> cutIn;
  std::array<Ref<InstructCommuGauge>, 5> gauges;  // from Passion to Pride
};

// This object ties the presenter, which other files can't name, to the id of the instruction book.
const IkuseiMode<InstructPresenter> mode(SpecialCommandId::InstructBook);

}  // namespace
}  // namespace Ikusei::Instruct
