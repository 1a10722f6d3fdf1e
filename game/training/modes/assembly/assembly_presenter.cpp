// The assembly mode on the screen: parts are put together on the terminal until the machine runs, or breaks.
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/assembly/assembly_views.h"
#include "training/views/mode_partner_views.h"

namespace Ikusei::Assembly {

using IkuseiSoundManager::PlaySE, IkuseiSoundManager::SENameCommand, IkuseiSoundManager::SENameSpecialAccident,
    IkuseiSoundManager::SENameSpecialCommandFailure, IkuseiSoundManager::SENameSpecialCommandSuccess;

// Shows the turns the machine still runs; OnChangeBottomArea writes its text.
class AssemblyInOperationTurn : public ModeBadge {};

class AssemblyCutIn : public ModeBand {
 public:
  // The values begin at 1 and select the decoration: Disassembly is 3 and shows obj[2].
  enum class CutInType : int32_t { Good = 1, Bad, Disassembly, Success, Failed };

  Task<> Show(CutInType type, std::string words) {
    // Switches the other decorations off as well, since the same band is used for one announcement
    // after another.
    for (size_t i = 0; i < obj.size(); ++i) obj[i]->SetActive(i + 1 == size_t(type));
    return ModeBand::Show(std::move(words), type == CutInType::Bad      ? SENameSpecialAccident
                                            : type == CutInType::Failed ? SENameSpecialCommandFailure
                                                                        : SENameSpecialCommandSuccess);
  }
  static void Describe(Description& d) {
    ModeBand::Describe(d);
    d.Members<&AssemblyCutIn::obj>();
  }

 private:
  // In the order of CutInType; a new type needs its place here and a larger array.
  std::array<Ref<Object>, 5> obj;  // one decoration for each type
};

namespace {

using enum AssemblyCutIn::CutInType;

// Connects the terminal with the rules. A dropped part goes through PutIn to the data manager; a
// normal outcome is saved and shown, while a loss or a completion goes through EndAssembly, and
// the notices it yields are played by ExecSpecialCommandProcessOnNotice.
class AssemblyPresenter : public ModePresenter<AssemblyDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    // Touches stay blocked through the announcement; the terminal's next Show allows them again.
    terminal->SetBlocksRaycasts(false);
    switch (AssemblyNoticeType(info.value1)) {
      case AssemblyNoticeType::MalfunctionCutIn:
        // The part that broke the machine is already used up, so the stock is redrawn. The
        // terminal stays open, because the notice of the failure follows and closes it.
        terminal->ShowMyParts();
        return cutIn->Show(Bad, "機械が故障してしまった！");
      case AssemblyNoticeType::FailedCutIn:
        return ShowFailure();
      case AssemblyNoticeType::CompleteCutIn:
        CloseTerminal(*terminal);
        return cutIn->Show(Success, "機械の組み立てに成功した！");
    }
    // Reached by values outside AssemblyNoticeType, which are left to the common presenter.
    return IkuseiPresenter::ExecSpecialCommandProcessOnNotice(info);
  }

 protected:
  void InitializeSpecialCommandViews() override {
    MakeActionButton<AssemblyActionButton>([this] { Open(); });
    turnNum = Instantiate<AssemblyInOperationTurn>(&view->actionButtons->panel->object);
    terminal = MakeTerminal<AssemblyTerminal>();
    // Has to come before the first Show, which reads the run through the pointer stored here.
    terminal->Initialize(specialData());
    terminal->onPartsAssembly.Add(scope, [this](PartsType parts, Vec2 position) { PutIn(parts, position); });
    terminal->completeButton->OnClick.Add(scope, [this] {
      PlaySE(SENameCommand);
      EndAssembly([this] { return specialData().ExecComplate(); });
    });
    terminal->disassemblyButton->OnClick.Add(scope, [this] { scope.StartTask(AskToDisassemble()); });
    cutIn = Instantiate<AssemblyCutIn>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      const int turns = specialData().OperationRemainingTurnNum();
      // An empty text stands for a machine that isn't running; with 3 turns left the badge reads
      // あと3ターン.
      turnNum->SetText(turns == 0 ? "" : fmt::format("あと{}ターン", turns));
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  // A run that was interrupted during an assembly continues there.
  void PlayComeback(ComebackTimingType timing) override {
    IkuseiPresenter::PlayComeback(timing);
    // PutIn and AskToDisassemble save with this same timing. After a disassembly nothing is being
    // assembled, so the terminal stays closed then.
    if (timing != ComebackTimingType::OnTheWayActionSelect || !specialData().IsAssembling()) return;
    view->ClearBottomArea();
    Open();
  }

 private:
  void Open() {
    // Brings the terminal up to date without motion before it is opened.
    terminal->Show(false);
    OpenTerminal(*terminal);
  }

  void PutIn(PartsType parts, Vec2 position) {
    // Places are kept as whole tenths, cut towards zero: 12.37 becomes 123, and the terminal draws
    // the part at 12.3.
    const PartsAssemblyType result = specialData().ExecPartsAssembly(parts, int(position.x * 10), int(position.y * 10));
    const bool hasBroken = result == PartsAssemblyType::Malfunction;
    if (hasBroken || result == PartsAssemblyType::Failed)
      return EndAssembly([this, hasBroken] { return specialData().ExecFailed(hasBroken); });
    // Saved before anything is shown, so an interruption during the animation doesn't take back
    // the outcome.
    data->SaveData(ComebackTimingType::OnTheWayActionSelect);
    terminal->Show(true);
    // The terminal was just opened to touches by Show; Announce blocks them again, so it has to
    // come second.
    if (result == PartsAssemblyType::Favorable)
      Announce(Good, fmt::format("機械の調子がいい！\nあと<color=#ff1568>{}個</color>は部品を追加出来そうだ",
                                 specialData().FavorableTurn()));
  }

  void EndAssembly(const std::function<Notices()>& end) {
    // Keeps further parts and taps out while the end of the assembly is carried out.
    terminal->SetBlocksRaycasts(false);
    ExecSpecial(true, end);
  }

  Task<> ShowFailure() {
    constexpr double atTheEnd = 0.3;
    // After a malfunction the rate can be well below 100; the pointer still moves to the end. The
    // pause matches the 0.3 seconds of that motion, so the terminal closes when it has arrived.
    terminal->ShowAccident(100, true);
    co_await Seconds(atTheEnd);
    CloseTerminal(*terminal);
    co_await cutIn->Show(Failed, "機械の組み立てに失敗した！");
  }

  Task<> AskToDisassemble() {
    PlaySE(SENameCommand);
    const Dialog question =
        Dialog::Confirm(
            "解体確認",
            "解体を行うと、現在組み立てている\n機械とアクシデント率がリセットされます。\n\n解体しますか？\n\n"
            "<color=#ff1568>※解体してもターンは進行しません</color>")
            .BlueTitle();
    // Answer 2 goes on with the disassembly; with another answer nothing is changed or saved.
    if (co_await question.Ask() != 2) co_return;
    specialData().ExecDisassembly();
    data->SaveData(ComebackTimingType::OnTheWayActionSelect);
    Announce(Disassembly, "機械を解体した！");
  }

  // Shows a band over the terminal, which ignores touches meanwhile.
  void Announce(AssemblyCutIn::CutInType type, std::string words) {
    terminal->SetBlocksRaycasts(false);
    scope.StartTask(ShowAndGoOn(type, std::move(words)));
  }
  Task<> ShowAndGoOn(AssemblyCutIn::CutInType type, std::string words) {
    co_await cutIn->Show(type, std::move(words));
    // Redraws the terminal, which empties the table after a disassembly, and lets touches through
    // again.
    terminal->Show(true);
  }

  Ref<AssemblyTerminal> terminal;
  Ref<AssemblyInOperationTurn> turnNum;
  Ref<AssemblyCutIn> cutIn;
};

// Constructed at program start, which ties the presenter to the command without a call from
// elsewhere.
const IkuseiMode<AssemblyPresenter> mode(SpecialCommandId::Assembly);

}  // namespace
}  // namespace Ikusei::Assembly
