/*
 * Draws the strengthening window's pages for parameters, skills and unlocks, and turns taps into
 * changes of the shared growth plan. A tap changes the plan and then calls the changed callback;
 * the widgets get their new state only from Redraw, which reads everything back from the plan.
 * Bind must come first, since the pages reach the plan through a pointer that is null until then.
 * The unlock page also needs Build for each new plan, because its rows are matched to the plan's
 * unlocks by index.
 */
#include "cards/awakened/growth/growth_pages.h"

#include "cards/awakened/growth/radar_chart.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/repeat_button.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "resources/show_sprite.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/text.h"

namespace party {

using namespace Awakened;
using namespace Manager;
using Util::Get3DigitSring;

// Looks one rank above that of the planned value. With 480 planned, a price of 10, a border of 500
// and a working limit of 600, it gives that rank and 20 * 10 = 200 points. With a working limit of
// 490 the border is out of reach, so it gives no rank and the 100 points up to the limit.
NextTarget NextTargetOf(const GrowthPlan::Parameter& parameter, const GlobalInfo& constants) {
  // The difference is widened before the multiplication, so that a large gap times the price
  // doesn't overflow an int.
  const auto pointsTo = [&](int value) { return int64_t(value - parameter.Planned()) * parameter.price; };
  const int next = int(constants.GetMissionKyaraRankByParam(parameter.Planned())) + 1, last = int(MissionCharaRank::X);
  const int border =
      next == last ? constants.MissionCharacter_ParamBorder_X : constants.GetMissionChaaracterParamBorder(next);
  // The first test covers a value that already has rank X, the last one: only the limit remains as
  // a goal.
  if (next > last || parameter.WorkingLimit() < border) return {{}, pointsTo(parameter.WorkingLimit())};
  return {MissionCharaRank(next), pointsTo(border)};
}

std::string Pink(std::string_view text, bool isPink) {
  return isPink ? fmt::format("<color=#ff1568>{}</color>", text) : std::string(text);
}

// Equal values give just "120"; 120 and 150 give "120 ▶ 150" with the second number in pink.
static std::string Change(int before, int after) {
  return before == after ? std::to_string(before) : fmt::format("{} ▶ {}", before, Pink(std::to_string(after)));
}

// Changes only the button's look: the plan ignores changes that aren't possible.
static void Enable(const Object& button, bool isEnabled) { Dim(*button.Get<Image>(), !isEnabled); }

// Keeps only a pointer, so the window's plan must outlive the page's use of it.
void GrowthPage::Bind(GrowthPlan& windowsPlan, Callback<> onChanged) {
  plan = &windowsPlan;
  changed = std::move(onChanged);
  BindControls();
}

// Buttons for reset, minus, plus and max. Minus and plus repeat while they are held.
class GrowthStepper : public Component {
 public:
  void Bind(std::function<void(int steps)> step) {
    // Reset and max ask for the largest possible change and rely on the plan to stop at what can
    // be done.
    reset->OnClick.Add(*this, [=] { step(-GrowthPlan::all); });
    minus->step.Add(*this, [=] { step(-1); });
    plus->step.Add(*this, [=] { step(1); });
    max->OnClick.Add(*this, [=] { step(GrowthPlan::all); });
  }

  // Reset goes with minus and max with plus: if a single step is impossible in one direction, so
  // is the jump.
  void Show(bool canLower, bool canRaise) {
    for (Object* button : {&reset->object, &minus->object}) Enable(*button, canLower);
    for (Object* button : {&max->object, &plus->object}) Enable(*button, canRaise);
  }

  static void Describe(Description& d) {
    using T = GrowthStepper;
    d.Members<&T::reset, &T::minus, &T::plus, &T::max>();
  }

 private:
  Ref<Z8Button> reset, max;
  Ref<RepeatButton> minus, plus;
};

// ---- parameters

void GrowUpParameterContent::Show(std::string value, int oldValue, int newValue, bool isAtLimit) {
  const Rank rank = ParameterRankOf(newValue);
  pointText->SetText(std::move(value));
  // Pink marks a change of rank, not of value: growth within the same rank leaves this text plain.
  rankText->SetText(Pink(DataManager::GetKyaraRankStr(rank), rank != ParameterRankOf(oldValue)));
  maxObject->SetActive(isAtLimit);
}

void GrowUpParameterContent::SetSelected(bool isSelected) {
  ShowMark(*buttonImage, isSelected ? "chip_on" : "chip_off");
}

void GrowUpParameterContent::Describe(Description& d) {
  using T = GrowUpParameterContent;
  d.Members<&T::buttonImage, &T::pointText, &T::rankText, &T::maxObject>();
}

// The base shape has the current values and the plus shape the planned ones, with the dots on the
// latter. The transforms don't check bounds, so the plan must not have more parameters than the
// chart has axes.
static RadarChartViewController::Shapes ShapesOf(const GrowthPlan& plan) {
  RadarChartViewController::Shapes shapes;
  std::ranges::transform(plan.Parameters(), shapes.base.begin(), &GrowthPlan::Parameter::value);
  std::ranges::transform(plan.Parameters(), shapes.plus.begin(), &GrowthPlan::Parameter::Planned);
  shapes.dots = shapes.plus;
  return shapes;
}

void KyokaParameterScreenController::BindControls() {
  stepper->Bind([this](int steps) {
    // While the chart animates, DrawChart doesn't update its shapes, so a step taken now would be
    // missing from it. The parameter id is read at each tap, so this one binding serves whichever
    // parameter is selected.
    if (chart->IsAnimating()) return;
    plan->Step(actualParameterId, steps);
    changed();
  });
}

void KyokaParameterScreenController::AnimationNowParameter() { chart->Animate({}, ShapesOf(*plan)); }

void KyokaParameterScreenController::OnGraphParameter(int parameter) {
  constexpr int happy = 1;
  // Stores the new selection and compares the old one with it, so a tap on the selected parameter
  // neither redraws nor moves the tutorial on.
  if (std::exchange(actualParameterId, parameter) == parameter) return;
  const auto& tutorial = TextTutorialController::Instance();
  if (parameter == happy && tutorial && TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::MiniKyouka))
    tutorial->SkipToNextPass();
  Redraw();
}

void KyokaParameterScreenController::OnLimitRelease(int count) {
  // Checked on each tap, also when items are given back; outside the period the plan stays as it
  // is.
  if (!Store().third_anniv_gacha_release_flag)
    return Dialog::Notice("確認",
                          "必要アイテムは公開期間外です。\nウインドウを閉じると\n覚醒キャラ成長画面へ戻ります。")
        .Show();
  plan->UseItems(actualParameterId, count);
  changed();
}

void KyokaParameterScreenController::Redraw() {
  for (int i = 0; const GrowthPlan::Parameter& one : plan->Parameters()) {
    // The contents must be in the same order as the plan's parameters, as one index serves both.
    // The limit here includes the items planned for use, so adding an item can take the limit mark
    // away again.
    parameterContents[i]->Show(Pink(std::to_string(one.Planned()), one.steps > 0), one.value, one.Planned(),
                               one.Planned() >= one.WorkingLimit());
    parameterContents[i]->SetSelected(i == actualParameterId);
    ++i;
  }
  DrawSelected(plan->Parameters()[actualParameterId]);
  DrawItems(plan->Parameters()[actualParameterId]);
  DrawChart();
}

void KyokaParameterScreenController::DrawSelected(const GrowthPlan::Parameter& parameter) {
  constexpr const char* names[] = {"パッション", "ハッピー", "リラックス", "クール", "プライド"};
  // isGrown looks at the current value, isAtLimit at the planned one. With a value of 480 and 500
  // planned at a limit of 500, only isAtLimit holds: the stepper stays so that the player can step
  // back, but plus and max are dimmed. With a value of 500 there is nothing to step, and it
  // disappears.
  const bool isGrown = parameter.value >= parameter.WorkingLimit();
  const bool isAtLimit = parameter.Planned() >= parameter.WorkingLimit(),
             isShort = plan->FreePoints() < parameter.price;
  // The marks are numbered from 1, the parameters from 0.
  ShowMark(*parameterImage, fmt::format("mark_param_{}", actualParameterId + 1));
  parameterName->SetText(names[actualParameterId]);
  needPointText->SetText(Change(parameter.value, parameter.Planned()));
  singlePointText->SetText(isGrown ? "" : fmt::format("{}ptで1UP", Get3DigitSring(parameter.price)));
  stepper->object.SetActive(!isGrown);
  stepper->Show(parameter.steps > 0, !isAtLimit && !isShort);
  // At the limit, points aren't what stops the growth, so their lack isn't reported.
  pointErrorObject->SetActive(isShort && !isAtLimit);

  upperLimitText->SetActive(isAtLimit);
  nextRankText->object.Parent()->SetActive(!isAtLimit);
  const NextTarget next = NextTargetOf(parameter, *Store().global_info);
  nextRankText->SetText(fmt::format("{}まで", next.rank ? DataManager::GetKyaraRankStr(*next.rank) : "成長上限"));
  netPointText->SetText(Pink(Get3DigitSring(double(next.missingPoints))) + " pt");
}

void KyokaParameterScreenController::DrawItems(const GrowthPlan::Parameter& parameter) {
  // Without any possible item use the release box is hidden, and the training points move to fill
  // the layout.
  const bool isOffered = parameter.MostItemUses() > 0;
  upperLimitReleaseObject->SetActive(isOffered);
  trainingPointsRect->SetAnchoredPosition({0, isOffered ? 0.f : -30.f});
  if (!isOffered) return;
  ShowSprite(*itemIcon, Store().GetItemSpriteFileName(parameter.item.id));
  // Shows what would remain: 5 held with 2 planned for use gives a pink 3.
  haveCountItem->SetText("所持 " +
                         Pink(std::to_string(parameter.item.held - parameter.itemUses), parameter.itemUses > 0));
  limitReleaseParameter->SetText(Change(parameter.limit, parameter.WorkingLimit()));
  Enable(*plusItemButton, parameter.itemUses < parameter.MostItemUses());
  Enable(*minusItemButton, parameter.itemUses > 0);
}

void KyokaParameterScreenController::DrawChart() {
  using Dot = RadarChartViewController::Dot;
  RadarChartViewController::Values limits, raised;
  for (int i = 0; const GrowthPlan::Parameter& one : plan->Parameters()) {
    limits[i] = float(one.limit);
    raised[i] = float(one.WorkingLimit());
    // The selection outranks the limit, so a marked dot doesn't tell whether its parameter is at
    // the limit. The other dots go by the current value: planning up to the limit doesn't change
    // them yet.
    chart->ShowDot(i, i == actualParameterId           ? Dot::Marked
                      : one.value < one.WorkingLimit() ? Dot::Normal
                                                       : Dot::AtLimit);
    ++i;
  }
  chart->ShowLimits(limits, raised);
  // A running animation keeps control of the shapes; only limits and dots are refreshed meanwhile.
  if (!chart->IsAnimating()) chart->Show(ShapesOf(*plan));
}

void KyokaParameterScreenController::Describe(Description& d) {
  using T = KyokaParameterScreenController;
  d.Members<&T::parameterContents, &T::chart, &T::box, &T::stepper, &T::parameterImage, &T::itemIcon,
            &T::plusItemButton, &T::minusItemButton, &T::parameterName, &T::singlePointText, &T::needPointText,
            &T::nextRankText, &T::netPointText, &T::haveCountItem, &T::limitReleaseParameter, &T::upperLimitText,
            &T::pointErrorObject, &T::upperLimitReleaseObject, &T::trainingPointsRect, &T::OnGraphParameter,
            &T::OnLimitRelease>();
}

// ---- skills

class GrowUpSkillContent : public Component {
 public:
  // An empty price list means that the skill had nothing to buy from the start: the max text
  // replaces the stepper. If there are prices but no next one, the stepper stays so that steps can
  // be taken back, plus and max are dimmed and the price reads "-".
  void UpdateItem(const GrowthPlan& plan, SkillType type) {
    const GrowthPlan::Skill& skill = plan.SkillOf(type);
    const std::optional<int> need = skill.NextPrice();
    const bool isShort = need && *need > plan.FreePoints();
    panel->Show(FormOf(plan.Before()), type, skill.Planned());
    panel->SetLevelText(skill.steps == 0
                            ? fmt::format("Lv.{}", skill.level)
                            : fmt::format("Lv.{} ▶ <color=#f65bb1>Lv.{}</color>", skill.level, skill.Planned()));
    maxTextObject->SetActive(skill.prices.empty());
    stepper->object.SetActive(!skill.prices.empty());
    stepper->Show(skill.steps > 0, need && !isShort);
    pointErrorObject->SetActive(isShort);
    needPointText->SetText(
        fmt::format("<size=20>次Lv必要pt : </size>{}pt", need ? Pink(Get3DigitSring(*need), isShort) : "-"));
  }

  static void Describe(Description& d) {
    using T = GrowUpSkillContent;
    d.Members<&T::stepper, &T::panel, &T::needPointText, &T::maxTextObject, &T::pointErrorObject>();
  }

  Ref<GrowthStepper> stepper;

 private:
  Ref<SkillPanel> panel;
  Ref<Text> needPointText;
  Ref<Object> maxTextObject, pointErrorObject;
};

void GrowUpSkillScreenController::BindControls() {
  // Each stepper captures its own type. The list is indexed by the type's number, so it needs an
  // entry for each of skillTypes.
  for (const SkillType type : skillTypes)
    growUpSkills[size_t(type)]->stepper->Bind([this, type](int steps) {
      plan->Step(type, steps);
      changed();
    });
}

void GrowUpSkillScreenController::Redraw() {
  skillText->SetText(
      fmt::format("この覚醒キャラのスキルは<color=#f65bb1>Lv.{}</color>まで成長できます", plan->Before().skill_lv_max));
  for (const SkillType type : skillTypes) growUpSkills[size_t(type)]->UpdateItem(*plan, type);
}

// Needs at least one skill row.
Object& GrowUpSkillScreenController::FirstRow() const { return growUpSkills.front()->object; }

void GrowUpSkillScreenController::Describe(Description& d) {
  d.Members<&GrowUpSkillScreenController::skillText, &GrowUpSkillScreenController::growUpSkills>();
}

// ---- characteristics and positions

void UnlockIcon::Show(const GrowthPlan::Unlock& unlock) {
  // An unlock is either a position or a characteristic; a position of none marks the latter, and
  // only then is an icon name looked up.
  const bool isPosition = unlock.position != MissionCharaPosition::none;
  ShowSprite(*tokuseiImage, isPosition ? "" : IconNameOf(unlock.characteristic));
  ShowMark(*positionIconImage, unlock.position);
  positionNameText->SetText(std::string(GetMissionCharaPositionName(unlock.position)));
}

void UnlockIcon::Describe(Description& d) {
  d.Members<&UnlockIcon::tokuseiImage, &UnlockIcon::positionIconImage, &UnlockIcon::positionNameText>();
}

class GrowthUnlockRow : public Component {
 public:
  void UpdateItem(const GrowthPlan::Unlock& unlock, int freePoints) {
    // A chosen unlock isn't short, however few points are left, so it stays unmasked while it is
    // chosen. An unchosen one that needs 300 points is masked at 299 free points but not at 300.
    const bool isGained = unlock.Missing() == 0, isShort = !unlock.isChosen && unlock.Missing() > freePoints;
    icon->Show(unlock);
    markText->SetText(unlock.position == MissionCharaPosition::none ? "特性" : "適性ポジション");
    needText->SetText(
        isGained ? "獲得済み"
                 : fmt::format("<size=20>必要pt:</size>{}pt", Pink(Get3DigitSring(unlock.Missing()), isShort)));
    // The parent is hidden too, so a gained unlock has no check box at all, not just an empty one.
    checkOnObject->Parent()->SetActive(!isGained);
    checkOnObject->SetActive(unlock.isChosen);
    maskObject->SetActive(isShort);
  }

  static void Describe(Description& d) {
    using T = GrowthUnlockRow;
    d.Members<&T::itemButton, &T::icon, &T::markText, &T::needText, &T::checkOnObject, &T::maskObject>();
  }

  Ref<Z8Button> itemButton;

 private:
  Ref<UnlockIcon> icon;
  Ref<Text> markText, needText;
  Ref<Object> checkOnObject, maskObject;
};

// Replaces all rows, so it must run before Redraw whenever the plan's unlocks have changed.
void KyokaOtherScreenController::Build() {
  for (const Ref<GrowthUnlockRow>& row : std::exchange(rows, {})) Destroy(row->object);
  for (int ungained = 0; const GrowthPlan::Unlock& unlock : plan->Unlocks()) {
    auto& row = Instantiate<GrowthUnlockRow>(contentTransform.Get());
    row.object.SetName(fmt::format("Unlock{}", rows.size() + 1));
    // The row is added to the list only at the end of the pass, so the size is still this row's
    // index. It is captured by value and stays equal to the unlock's index in the plan.
    row.itemButton->OnClick.Add(*this, [this, index = rows.size()] {
      plan->Toggle(index);
      changed();
    });
    // Moves ungained unlocks to the front on screen and keeps their order. If A is gained and B
    // and C aren't, the player sees B, C, A, while rows stays A, B, C to match the plan.
    if (unlock.Missing() > 0) row.object.SetSiblingIndex(ungained++);
    rows.emplace_back(row);
  }
  contentTransform->SetAnchoredPosition({});
  nothing->SetActive(rows.empty());
}

void KyokaOtherScreenController::Redraw() {
  for (size_t i = 0; i < rows.size(); ++i) rows[i]->UpdateItem(plan->Unlocks()[i], plan->FreePoints());
}

Object* KyokaOtherScreenController::UnmaskFirstUngainedRow() {
  // Missing serves as the test: any number of points other than zero counts as ungained.
  const auto ungained = std::ranges::find_if(plan->Unlocks(), &GrowthPlan::Unlock::Missing);
  if (ungained == plan->Unlocks().end()) return nullptr;
  GrowthUnlockRow& row = *rows[ungained - plan->Unlocks().begin()];
  // Passing the unlock's own price as the free points makes it just affordable, which removes the
  // mask and the pink without touching the plan.
  row.UpdateItem(*ungained, ungained->Missing());
  return &row.object;
}

void KyokaOtherScreenController::Describe(Description& d) {
  d.Members<&KyokaOtherScreenController::contentTransform, &KyokaOtherScreenController::nothing>();
}

static const KnownComponent<GrowthStepper> knownStepper;
static const KnownComponent<GrowUpParameterContent> knownParameter;
static const KnownComponent<KyokaParameterScreenController> knownParameters;
static const KnownComponent<GrowUpSkillContent> knownSkill;
static const KnownComponent<GrowUpSkillScreenController> knownSkills;
static const KnownComponent<UnlockIcon> knownIcon;
static const KnownComponent<KyokaOtherScreenController> knownOthers;

}  // namespace party
