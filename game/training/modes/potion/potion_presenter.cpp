// The potion mode on the screen: a button with three marks, which brews.
#include "engine/draw/material.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/potion/potion_data_manager.h"
#include "training/results/result_widgets.h"
#include "training/views/mode_views.h"
#include "util/text.h"

namespace Ikusei::Potion {

class PotionActionButton : public BasicActionButton {
 public:
  // Call it after the button's colour is set. If the next potion is a great one, the button glows.
  void SetGaugeNum(int num, bool isUsable) {
    // One short of the maximum, because ExecMakePotion() raises the gauge before it compares: the
    // potion brewed at this count is the great one.
    constexpr int ready = makeGaugeMaximum - 1;
    ShowFirst(gaugeImage, num);
    Image& picture = *GetSpecialButton().TargetImage();
    picture.SetSprite(specialButtonSprite[num == ready]);
    shine->SetActive(num == ready && isUsable);
    // The sprite for a great potion shows even when the button can't be used; the shine and the
    // glow need both conditions.
    if (num != ready || !isUsable) return;
    // The glow gets a new material, so setting its factor doesn't alter one that another picture
    // uses.
    const auto glow = std::make_shared<Material>("brighten");
    glow->Set("_Factor", 1.1f);
    picture.SetMaterial(glow);
  }

  static void Describe(Description& d) {
    using T = PotionActionButton;
    BasicActionButton::Describe(d);
    d.Members<&T::gaugeImage, &T::specialButtonSprite, &T::shine>();
  }

 private:
  std::array<Ref<Object>, 3> gaugeImage;
  std::array<Asset<Sprite>, 2> specialButtonSprite;  // the second one is for when the next potion is a great one
  Ref<Object> shine;
};

// Adds nothing to ModePlate, but gives Instantiate() a type of its own to create.
class PotionCutIn : public ModePlate {};

namespace {

// This mode has no terminal: the button brews at once, and the notice that comes back is played as
// a cut-in followed by a message.
class PotionPresenter : public ModePresenter<PotionDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    const bool isGreat = info.value1 == int(PotionNoticeType::GreatSuccess);
    co_await view->ShowCommuResultCutIn(isGreat ? CommuResultType::GreatSuccess : CommuResultType::Success, cutIn);
    co_await view->ShowSystemMessage({.text = isGreat ? "魔法薬作り大成功" : "魔法薬作り成功", .color = "#f09a2e"});
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // Whether a turn is used up is read at the press, while the brewing itself is handed over as a
    // function for ExecSpecial() to run.
    specialButton = MakeActionButton<PotionActionButton>(
        [this] { ExecSpecial(specialData().IsConsumeTurn(), [this] { return specialData().ExecMakePotion(); }); });
    cutIn = Instantiate<PotionCutIn>(&view->cutIn->GetTransform());
    resultBonus = Instantiate<ResultBonus>(&view->scenarioResult->GetInfoTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      // Usability comes first, since the next line reads it back through IsOn() to decide on the
      // glow.
      SetSpecialUsable(specialData().CanExec());
      specialButton->SetGaugeNum(specialData().PotionMakeGaugeNum(), specialButton->GetSpecialButton().IsOn());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // The result comes in as const, so the potions' items are added to a copy and the base class
    // shows that.
    FinalInfo shown = finalInfo;
    // Both names are references into the copy, not values. The items are a separate list from
    // rare_items, so the insertion below doesn't disturb its own source.
    const auto& [exp, items] = std::tie(shown.specialCommandResult.magic_potion_card_exp_bonus,
                                        shown.specialCommandResult.magic_potion_get_items);
    // Without bonus experience the line is left out, but the items are still added.
    if (exp != 0) resultBonus->ShowScenarioCardBonus("魔法薬ボーナス", "+" + Util::Get3DigitSring(exp));
    shown.rare_items.insert(shown.rare_items.end(), items.begin(), items.end());
    IkuseiPresenter::ShowScenarioResult(shown);
  }

 private:
  Ref<PotionActionButton> specialButton;
  Ref<PotionCutIn> cutIn;
  Ref<ResultBonus> resultBonus;
};

// Ties the presenter to the command by being constructed; it isn't used by name.
const IkuseiMode<PotionPresenter> mode(SpecialCommandId::Potion);

}  // namespace
}  // namespace Ikusei::Potion
