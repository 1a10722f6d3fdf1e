/*
 * Builds a bingo card from either the stored game or a table row, and runs the taps and motions of
 * its squares. Init and Show both end in Build, which replaces the old squares and line rewards,
 * so pointers from MassWith or MassesOf must not be kept across it. A new card ignores taps until
 * StartSelecting lifts the curtain; StopSelecting lowers it again. The store is read here but not
 * written.
 */
#include "events/bingo/bingo_card.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/rewards.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/bingo/bingo_rules.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Events {

EventId BingoEvent() { return Store().event_info->GetEventId(); }
const EventBingoInfo::Info& PlayedBingo() { return Store().bingoInfo->GetCurrentInfo(); }

static const KnownComponent<BingoNumSelectController> knownBingoNumSelectController;

// ---- a square

void BingoMass::Init(const EventBingoInfo::BingoCardData& panel, float size) {
  // The template is drawn for 100 units, so a square of 123 gets the scale 1.23.
  constexpr float templateSize = 100;
  number = panel.panel_num;
  isOpen = panel.selected_flag;
  object.SetLocalScale(size / templateSize);
  for (const Ref<Text>& text : {bingoDefText, bingoGetText}) text->SetText(number > 0 ? std::to_string(number) : "");
  ShowOpen();
}

// Turns on exactly one of the three looks. A negative number wins over isOpen, so the free square
// keeps its look whether or not it counts as open.
void BingoMass::ShowOpen() {
  freeLook->SetActive(number < 0);
  openLook->SetActive(isOpen && number >= 0);
  closedLook->SetActive(!isOpen && number >= 0);
}

void BingoMass::OnTap() {
  if (isOpen || !onChosen) return;
  AudioManager::Instance()->PlaySe(CommonSE::tap);
  onChosen(*this);
}

void BingoMass::Highlight(bool isOn) { selectedImage->SetActive(isOn); }
void BingoMass::ClearPanel() { whiteImage->SetActive(true); }

Task<> BingoMass::GetPanel() {
  constexpr double quarter = 0.2;
  shine->SetActive(true);
  // At 90 degrees the square is edge-on, so the look is switched there unseen and the turn back
  // reveals the open one. The shine lasts 2 seconds: two turns of 0.2 and a pause of 1.6.
  co_await RotateTo(object, Vec3(0, 90, 0), quarter, Turn::Full);
  isOpen = true;
  ShowOpen();
  co_await RotateTo(object, Vec3(0, 0, 0), quarter, Turn::Full);
  co_await Seconds(1.6);
  shine->SetActive(false);
}

Task<> BingoMass::BingoPanelRotate() {
  constexpr double seconds = 0.6;
  shine->SetActive(true);
  co_await RotateTo(object, Vec3(0, 720, 0), seconds, Turn::Full).SetEase(Ease::InOutSine);
  object.SetLocalRotation({0, 0, 0});
  shine->SetActive(false);
}

void BingoMass::Describe(Description& d) {
  using T = BingoMass;
  d.Members<&T::closedLook, &T::openLook, &T::freeLook, &T::selectedImage, &T::whiteImage, &T::shine, &T::bingoDefText,
            &T::bingoGetText, &T::OnTap>();
}

// ---- the reward of a line

void BingoLineRewardItem::Init(RewardGroupId rewards, float size, bool isObtained) {
  constexpr float iconSize = 128;
  object.SetLocalScale(size / iconSize);
  const auto& group = Store().reward_group_table->GetInfo(rewards).info;
  // Only the first reward of the group gets an icon; an empty group leaves itemParent without one.
  if (!group.empty()) Store().GetSingleRewardItem(group.front(), itemParent.Get(), {});
  getStamp->SetActive(isObtained);
}

Task<> BingoLineRewardItem::StampGetAnim(bool isSkip) {
  getStamp->SetActive(true);
  if (isSkip) co_return;
  getStamp->SetLocalScale(1.5f);
  // The effect comes on 0.2 seconds after the stamping begins, so the tween is kept in a variable
  // and awaited last.
  const Tween stamping = ScaleTo(*getStamp, 1, 0.5).SetEase(Ease::OutBack);
  co_await Seconds(0.2);
  effect->SetActive(true);
  co_await stamping;
}

void BingoLineRewardItem::Describe(Description& d) {
  using T = BingoLineRewardItem;
  d.Members<&T::itemParent, &T::getStamp, &T::effect>();
}

// ---- the card

namespace {
struct Layout {  // for a card with a given number of squares per side
  float square = 0, width = 0;
  Vec2 start;  // the position of the first square

  // The distance from one square to the next. The width left over by the squares is split into
  // size + 1 gaps: for 4 squares of 123 in 525, that is 33 / 5 = 6.6, so the step is 129.6.
  float Step(int size) const { return square + (width - square * float(size)) / float(size + 1); }
};
}  // namespace

static const Layout& LayoutOf(int size) {
  static const std::array<Layout, 3> layouts{{{123, 525, {-260, 85}}, {102, 540, {-270, 95}}, {88, 555, {-275, 100}}}};
  constexpr int smallest = 4;
  // Sizes 4, 5 and 6 have a layout. For others at() throws, also below 4, where the cast turns the
  // negative index into a huge one.
  return layouts.at(size_t(size - smallest));
}

void BingoNumSelectController::Init() {
  const EventBingoInfo::Info& info = Store().bingoInfo->GetCurrentInfo();
  std::vector<int> fullLines;
  for (const auto& [line, reward] : info.acquired_line_rewards) fullLines.push_back(line);
  Build(Store().eventBingoCardTable->GetBingoInfo(BingoEvent(), info.bingo_stage, info.bingo_card_id),
        info.bingo_card_data, info.not_selected_num_count, fullLines);
}

void BingoNumSelectController::Show(const CardRow& card) {
  std::vector<EventBingoInfo::BingoCardData> panels;
  // Places count from 1. Free ones get -1 and the rest 0, which shows as a closed square without a
  // number.
  for (int panel = 1; panel <= card.card_size * card.card_size; ++panel)
    panels.push_back({panel, std::ranges::count(card.free_panel_pos, panel) > 0 ? -1 : 0});
  Build(card, panels, card.card_max_value, {});
}

void BingoNumSelectController::Build(const CardRow& card, const std::vector<EventBingoInfo::BingoCardData>& panels,
                                     int numbersLeft, const std::vector<int>& fullLines) {
  DestroyChildren(*fieldParent);
  masses.clear();
  lineRewards.clear();
  selectedMass = nullptr;
  // Must be set before the lines are added, because AddLine reads it.
  size = card.card_size;
  stageText->SetText(fmt::format("ステージ{}", card.bingo_stage) +
                     (card.bingo_stage == Bingo::lastStage ? "" : fmt::format("  カード{}", card.bingo_card_id)));
  nokoriPlayText->SetText(fmt::format("{}/{}回", numbersLeft, card.card_max_value));

  const Layout& layout = LayoutOf(size);
  const float step = layout.Step(size), end = float(size) * step;
  for (const EventBingoInfo::BingoCardData& panel : panels) {
    BingoMass& mass = Instantiate<BingoMass>(fieldParent.Get());
    // Places run row by row, and y falls with each row. With size 4, panel 6 has column 1 and row
    // 1 counted from zero, so it lies at (-260 + 129.6, 85 - 129.6).
    mass.object.SetAnchoredPosition({layout.start.x + float((panel.panel_id - 1) % size) * step,
                                     layout.start.y - float((panel.panel_id - 1) / size) * step});
    mass.Init(panel, layout.square);
    masses[panel.panel_id] = mass;
  }
  const auto add = [&](int line, float x, float y) {
    AddLine(card, line, {layout.start.x + x, layout.start.y + y}, std::ranges::count(fullLines, line) > 0);
  };
  for (int i = 0; i < size; ++i) {
    add(i + 1, end, -float(i) * step);
    add(size + i + 1, float(i) * step, -end);
  }
  add(2 * size + 1, end, -end);
  add(2 * size + 2, end, step);
  massDontTouchCurtain->SetActive(true);
}

void BingoNumSelectController::AddLine(const CardRow& card, int line, Vec2 place, bool isFull) {
  const auto reward = Store().eventBingoLineRewardTable->GetBingoLineRewardInfo(BingoEvent(), card.bingo_stage,
                                                                                card.bingo_card_id, line);
  BingoLineRewardItem& item = Instantiate<BingoLineRewardItem>(fieldParent.Get());
  item.object.SetAnchoredPosition(place);
  item.Init(reward.line_reward_id, LayoutOf(size).square, isFull);
  lineRewards[line] = item;
}

void BingoNumSelectController::StartSelecting(std::function<void()> chosen) {
  selectedMass = nullptr;
  onChosen = std::move(chosen);
  massDontTouchCurtain->SetActive(false);
  // The handlers stay on the squares after StopSelecting; it is the curtain that then keeps taps
  // away. Taking the old highlight off first also works when the same square is tapped twice.
  for (const auto& [panel, mass] : masses)
    mass->onChosen = [this](BingoMass& tapped) {
      if (selectedMass) selectedMass->Highlight(false);
      selectedMass = tapped;
      tapped.Highlight(true);
      onChosen();
    };
}

// Without forgets the highlight goes, but GetSelectedNum still returns the number.
void BingoNumSelectController::StopSelecting(bool forgets) {
  massDontTouchCurtain->SetActive(true);
  if (selectedMass) selectedMass->Highlight(false);
  if (forgets) selectedMass = nullptr;
}

int BingoNumSelectController::GetSelectedNum() const { return selectedMass ? selectedMass->Number() : -1; }

BingoMass* BingoNumSelectController::MassWith(int number) const {
  for (const auto& [panel, mass] : masses)
    if (mass->Number() == number) return mass.Get();
  return nullptr;
}

std::vector<BingoMass*> BingoNumSelectController::MassesOf(int line) const {
  std::vector<BingoMass*> found;
  for (const int panel : Bingo::PanelsOf(line, size)) found.push_back(masses.at(panel).Get());
  return found;
}

void BingoNumSelectController::ClearPanels() {
  for (const auto& [panel, mass] : masses) mass->ClearPanel();
}

void BingoNumSelectController::Describe(Description& d) {
  using T = BingoNumSelectController;
  d.Members<&T::fieldParent, &T::massDontTouchCurtain, &T::stageText, &T::nokoriPlayText>();
}

}  // namespace Events
