/*
 * Draws the garden and turns strokes on its plants into a pruning or a harvest. The terminal's
 * picking state decides what a stroke does, and each plant remembers whether it still stands.
 * Strokes change only the picture; when the last one is done, an event goes to the presenter,
 * which runs the rules and has the result shown here. Initialize has to come before Show, since it
 * sets the data that the terminal reads.
 */
#include "training/modes/garden/garden_views.h"

#include "framework/controls/swipe_button.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei::Garden {

using namespace IkuseiSoundManager;

static const KnownComponent<GardenHerb> knownHerb;
static const KnownComponent<GardenHarvestWindow> knownWindow;
static const KnownComponent<GardenBand> knownBand;

void GardenActionButton::SetNum(int count) {
  frame->SetActive(count != 0);
  num->SetText(std::to_string(count));
}

void GardenActionButton::Describe(Description& d) {
  BasicActionButton::Describe(d);
  d.Members<&GardenActionButton::frame, &GardenActionButton::num>();
}

// ---- a herb

void GardenHerb::Show(Herb herb) {
  const auto [param, growth] = herb;
  isStanding = param != ParamType::None;
  // A rise or flight that is still running would go on moving the picture. It may also have left
  // it displaced and transparent, so position and alpha are restored below.
  KillTweensOf(*this);
  picture->object.SetActive(isStanding);
  picture->object.SetLocalPosition({0, 0, 0});
  picture->SetAlpha(1);
  if (isStanding)
    picture->SetSprite(
        ViewSprite(fmt::format("run_{}_{}", growth == HerbGrowthType::Big ? "herb" : "bud", int(param))));
}

Tween GardenHerb::Rise() {
  constexpr float height = 10;
  // Cleared at the start of the movement, not at its end: CountStanding is right immediately, and
  // a second stroke on the same plant is ignored.
  isStanding = false;
  return Sequence(*this)
      .Append(MoveYTo(picture->object, height, 0.5).SetEase(Ease::Linear))
      .Append(FadeTo(*picture, 0, 0.2));
}

Tween GardenHerb::FlyTo(const Object& basket) {
  isStanding = false;
  Object& flying = picture->object;
  // The picture is placed on the basket's centre for a moment only to read that point in local
  // coordinates, then put back to start the flight from its slot.
  flying.SetWorldPosition(basket.ToWorld() * Vec3(basket.LocalRect().Centre()));
  const Vec3 goal = flying.LocalPosition();
  flying.SetLocalPosition({0, 0, 0});
  // Even speed across and a growing speed vertically bend the path. Flight and fading take 0.7
  // seconds together.
  return Sequence(*this)
      .Append(MoveXTo(flying, goal.x, 0.5).SetEase(Ease::Linear))
      .Join(MoveYTo(flying, goal.y, 0.5).SetEase(Ease::InSine))
      .Append(FadeTo(*picture, 0, 0.2));
}

void GardenHerb::Describe(Description& d) { d.Members<&GardenHerb::button, &GardenHerb::picture>(); }

// ---- the harvest's window

void GardenHarvestWindow::Show(GardenDataManager& data) {
  const HerbNumDic harvest = data.GetHarvestNumCurrentPartDic();
  const ParamValue gains = data.GetAddParam();
  // The counts hold all parameters, so every text is overwritten and nothing remains from an
  // earlier part; what was not harvested reads ×0.
  for (const auto& [param, counts] : harvest) {
    budNumText[IndexOf(param)]->SetText(fmt::format("×{}", counts.Get(HerbGrowthType::Small)));
    herbNumText[IndexOf(param)]->SetText(fmt::format("×{}", counts.Get(HerbGrowthType::Big)));
    paramPlusText[IndexOf(param)]->SetText(fmt::format("+{}", gains.GetVal(param)));
  }
  window->Open();
}

// Press only raises onClose, so the listener decides when to call this. The terminal's list hides
// at once, while the presenter's window first ends its wait.
void GardenHarvestWindow::Hide() { window->Close(); }

void GardenHarvestWindow::Describe(Description& d) {
  using T = GardenHarvestWindow;
  d.Members<&T::window, &T::budNumText, &T::herbNumText, &T::paramPlusText, &T::Press>();
}

// ---- the garden

void GardenTerminal::Initialize(GardenDataManager& run) {
  data = &run;
  harvestListWindow->onClose.Add(*this, [this] { harvestListWindow->Hide(); });
  // The slot is captured by value, as each handler must keep its own number after the loop.
  for (size_t slot = 0; slot < herbButton.size(); ++slot)
    herbButton[slot]->button->OnSwipe.Add(*this, [this, slot] { OnSwipe(slot); });
}

void GardenTerminal::Show() {
  SetBlocksRaycasts(true);  // after a harvest, the terminal was closed while it ignored touches
  for (const auto& [slot, herb] : data->GetGardenInfoDic()) herbButton.at(size_t(slot))->Show(herb);
  ShowGrowth(data->GrowthRate());
  SetDefaultBottomArea();
}

void GardenTerminal::ShowGrowth(int growthRate) {
  const int percent = data->GetShowGrowRatePercent(growthRate);
  ShowFirst(growRateGauge, data->GetGrowNum(growthRate));
  // The cast comes before the division: 30 percent fills 0.3 of the bar, where whole numbers would
  // give 0.
  growRateBarImage->SetFillAmount(float(percent) / GardenDataManager::growthRateGaugeMaxValue);
  growRatePercentText->SetText(fmt::format("{}%", percent));
}

void GardenTerminal::SetDefaultBottomArea() {
  // Until a new choice is made, OnSwipe ignores strokes.
  picking = Picking::None;
  for (const Ref<Object>& part : {basketImage, trolleyImage, messageBox}) part->SetActive(false);
  pruningFinishButton->object.SetActive(false);
  choices->SetActive(true);
  backButton->object.SetActive(true);
  pruningCost->SetText(StaminaCost(data->PruningCost(), data->Stamina()));
  harvestCost->SetText(StaminaCost(data->HarvestCost(), data->Stamina()));
  IkuseiUtil::SetEnabledGrayscaleButton(*harvestButton, data->CanHarvest());
  IkuseiUtil::SetEnabledGrayscaleButton(*pruningButton, data->CanPruning());
}

void GardenTerminal::Say(const std::string& message) {
  messageBox->SetActive(true);
  messageText->SetText(message);
}

int GardenTerminal::CountStanding() const {
  return int(std::ranges::count_if(herbButton, [](const auto& herb) { return herb->IsStanding(); }));
}

// ---- pruning and harvesting by hand

void GardenTerminal::Begin(Picking what, const std::string& message) {
  // The choices and the back button go away together, so neither is offered during the work.
  // SetDefaultBottomArea brings them back.
  picking = what;
  choices->SetActive(false);
  backButton->object.SetActive(false);
  (what == Picking::Harvest ? basketImage : trolleyImage)->SetActive(true);
  Say(message);
}

void GardenTerminal::OnClickPruningButton() {
  // The list is not emptied when it is handed over, so the slots of the last pruning are still in
  // it.
  pruningIdxList.clear();
  Begin(Picking::Pruning, "残り1つまで、\nタップして不要なハーブを\n取り除くことができます");
}

void GardenTerminal::OnClickHarvestButton() { Begin(Picking::Harvest, "スワイプしてください"); }

void GardenTerminal::OnSwipe(size_t slot) {
  // Outside a pruning or harvest, and on slots that are empty or already cleared, a stroke does
  // nothing.
  if (picking == Picking::None || !herbButton[slot]->IsStanding()) return;
  PlaySE(SENameGardenHarvest);
  picking == Picking::Pruning ? MoveHerbToHeaven(slot) : MoveHerbToBasket(slot);
}

void GardenTerminal::MoveHerbToHeaven(size_t slot) {
  pruningIdxList.push_back(int(slot));
  messageBox->SetActive(false);
  pruningFinishButton->object.SetActive(true);
  herbButton[slot]->Rise();
  // One plant has to remain, so the pruning ends by itself there. CanPruning asks for at least
  // two: with exactly two, the first stroke already finishes. The slot was added above and so is
  // part of the list that is raised.
  if (CountStanding() == 1) OnClickPruningFinishButton();
}

void GardenTerminal::OnClickPruningFinishButton() {
  // The state is reset in the same step as it is tested, so a further click on the button cannot
  // raise the event twice.
  if (std::exchange(picking, Picking::None) == Picking::Pruning) onFinishPruning.Raise(pruningIdxList);
}

// The herb that is picked last also arrives last.
void GardenTerminal::MoveHerbToBasket(size_t slot) {
  const Tween flight = herbButton[slot]->FlyTo(*basketImage);
  // FlyTo has already marked this plant as gone, so 0 means that it was the last. The event
  // carries no slots, because a harvest takes the whole garden.
  if (CountStanding() > 0) return;
  picking = Picking::None;
  flight.OnComplete([this] { onFinishHarvest.Raise(); });
}

// ---- results

// Names herbs before buds, and leaves out what there is none of.
static std::string CountHerbs(int herbNum, int budNum) {
  std::string lines = herbNum > 0 ? fmt::format("大きなハーブを{}個", herbNum) : "";
  // With 2 herbs and no buds only the herbs are named; with neither, a line with 0 buds appears so
  // that the sentence keeps an object.
  if (herbNum == 0 || budNum > 0) lines += (lines.empty() ? "" : "\n") + fmt::format("小さなハーブを{}個", budNum);
  return lines;
}

Task<> GardenTerminal::ShowPruiningResult(int herbNum, int budNum, int beforeGrowRate, int afterGrowRate) {
  pruningFinishButton->object.SetActive(false);
  Say("");
  co_await pruningBand->Show(SENameSpecialCommandSuccess);
  // Taken from the limited rate, so it can be smaller than what the plants are worth. When the
  // rate was already at its limit it is 0 and the line is left out.
  const int rise = afterGrowRate - beforeGrowRate;
  Say(CountHerbs(herbNum, budNum) + "取り除いた\n" +
      (rise == 0 ? "" : fmt::format("<color=#f09a2e>成長速度 +{}%</color>", rise)));
  // Runs through the whole rates in between, so a gauge visibly fills and starts anew: from 80 to
  // 130 the bar climbs to 99, falls to 0 and ends at 30, unless the limit is reached.
  co_await TweenValue(*this, beforeGrowRate, afterGrowRate, 1, [this](int rate) {
    ShowGrowth(rate);
  }).SetEase(Ease::Linear);
}

void GardenTerminal::ShowNewGrowNum(int growNum) {
  Say(fmt::format("<color=#f09a2e>成長速度 100%</color>\nハーブが{}個ずつ\n発生するようになった！", growNum));
}

Task<> GardenTerminal::ShowHarvestResult(int herbNum, int budNum) {
  // Empties the message while the band plays; the counts appear only after it.
  Say("");
  co_await harvestBand->Show(SENameSpecialCommandSuccess);
  Say(CountHerbs(herbNum, budNum) + "収穫した");
}

void GardenTerminal::Describe(Description& d) {
  using T = GardenTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::harvestListWindow, &T::choices, &T::basketImage, &T::trolleyImage, &T::messageBox, &T::messageText,
            &T::growRatePercentText, &T::growRateBarImage, &T::growRateGauge, &T::herbButton, &T::pruningButton,
            &T::pruningFinishButton, &T::harvestButton, &T::pruningCost, &T::harvestCost, &T::pruningBand,
            &T::harvestBand, &T::OnClickPruningButton, &T::OnClickPruningFinishButton, &T::OnClickHarvestButton,
            &T::OnClickShowHarvestListButton>();
}

}  // namespace Ikusei::Garden
