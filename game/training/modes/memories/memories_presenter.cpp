// The memories mode on the screen: a button with the gauge and its level, which starts a talk about the last
// interaction.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/memories/memories_data_manager.h"

namespace Ikusei::Memories {

class MemoriesActionButton : public GaugeActionButton {
 public:
  // Updates the button's picture, gauge and mark together. Gauge and cost share a scale on which
  // 100 is the full bar.
  void SetNum(bool isSpecial, int cost, int gauge) {
    constexpr float barStart = 3, barLength = 134;
    // The flag serves as the index: false picks the first sprite, true the second.
    GetSpecialButton().TargetImage()->SetSprite(buttonSprites[isSpecial]);
    SetGauge(float(gauge) / 100, fmt::format("{}%", gauge));
    // The mark moves along the bar and keeps its height. A cost of 50 puts it at 3 + 134 * 0.5 =
    // 70.
    costMark->SetAnchoredPosition({barStart + barLength * float(cost) / 100, costMark->AnchoredPosition().y});
  }
  static void Describe(Description& d) {
    GaugeActionButton::Describe(d);
    d.Members<&MemoriesActionButton::buttonSprites, &MemoriesActionButton::costMark>();
  }

 private:
  std::array<Asset<Sprite>, 2> buttonSprites;  // the second one is for a repeated talk
  Ref<Object> costMark;                        // marks how far the gauge must be filled for a talk
};

class MemoriesCutIn : public ModeBand {
 public:
  // The decoration is switched in both directions, because the same cut-in is used for ordinary
  // and repeated talks.
  Task<> ShowTalk(CutInType type) {
    const bool isExcited = type == CutInType::Excite;
    bookDeco->SetActive(isExcited);
    return Show(isExcited ? "思い出話が盛り上がった！" : "思い出話をした！",
                IkuseiSoundManager::SENameSpecialCommandSuccess);
  }
  static void Describe(Description& d) {
    ModeBand::Describe(d);
    d.Members<&MemoriesCutIn::bookDeco>();
  }

 private:
  Ref<Object> bookDeco;
};

namespace {

class MemoriesPresenter : public ModePresenter<MemoriesDataManager> {
 public:
  // value1 isn't examined, as this mode has a single type of notice. value2 tells an ordinary talk
  // from a repeated one.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override { return cutIn->ShowTalk(CutInType(info.value2)); }

 protected:
  void InitializeSpecialCommandViews() override {
    // ExecMemories changes the run, so it is called on the click and its result goes straight to
    // ShowStage.
    specialButton = MakeActionButton<MemoriesActionButton>([this] { ShowStage(specialData().ExecMemories()); });
    cutIn = Instantiate<MemoriesCutIn>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      // CanExec is also true for a repeat, so the button can be usable while the gauge is still
      // below the mark.
      SetSpecialUsable(specialData().CanExec());
      specialButton->SetNum(specialData().IsSpecial(), specialData().GetBorderNum(), specialData().MemoryGauge());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  Ref<MemoriesActionButton> specialButton;
  Ref<MemoriesCutIn> cutIn;
};

const IkuseiMode<MemoriesPresenter> mode(SpecialCommandId::Memories);

}  // namespace
}  // namespace Ikusei::Memories
