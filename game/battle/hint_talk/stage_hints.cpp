/*
 * Turns a stage's data into hints: place, weather, marks for each parameter and the leading
 * characteristic. StageHints::Show gets the number of marks from ParameterMarks and passes each to
 * a StageBuffMarkView, which shows them steadily or, through ShowAnim, lights them in turn.
 */
#include "battle/hint_talk/stage_hints.h"

#include "battle/stage_names.h"
#include "data/mission/yakusai_info.h"
#include "framework/objects.h"
#include "resources/show_sprite.h"

static const KnownComponent<StageBuffMarkView> knownMarks;
static const KnownComponent<StageHints> knownStageHints;

std::vector<int> ParameterMarks(const std::vector<int>& magnification) {
  // Taking the maximum of an empty range is undefined, so that case is handled apart and yields no
  // marks. {0, 3, 5, 5} yields {0, 1, 2, 2}.
  const int best = magnification.empty() ? 0 : std::ranges::max(magnification);
  std::vector<int> marks;
  for (const int value : magnification) marks.push_back(value == best ? 2 : value > 0 ? 1 : 0);
  return marks;
}

// ---- the marks of a parameter

void StageBuffMarkView::ShowMark(int showMarkCount) { ShowFirst(marks, showMarkCount); }

void StageBuffMarkView::ShowAnim(int showMarkCount) {
  ShowMark(showMarkCount);
  for (int i = 0; i < std::min(showMarkCount, int(marks.size())); ++i) marks[size_t(i)]->StartRoutine(Anim(i));
}

// Each cycle begins dark, then one more mark is lit in each step.
Task<> StageBuffMarkView::Anim(int index) {
  // The last step darkens the marks, so there must be more steps than marks. At 0.4 seconds a
  // step, mark 0 lights at 0.4, mark 1 at 0.8, and both go dark at 1.2. A third mark would be lit
  // and darkened within the same step.
  constexpr int steps = 3;
  Image& mark = *marks[size_t(index)];
  mark.SetAlpha(0);
  for (int step = 0;; step = (step + 1) % steps) {
    co_await Seconds(interval);
    if (step == index) mark.SetAlpha(1);
    if (step == steps - 1) mark.SetAlpha(0);
  }
}

void StageBuffMarkView::Describe(Description& d) {
  d.Members<&StageBuffMarkView::marks, &StageBuffMarkView::interval>();
}

// ---- all hints

void StageHints::Show(const Manager::HomeData::MissionStagePickInfo& stage) {
  areaNameText->SetText(std::string(NameOfPlace(stage.place)));
  weatherNameText->SetText(fmt::format("{} {}", IconOfWeather(stage.weather), NameOfWeather(stage.weather)));
  const std::vector<int> marks = ParameterMarks(stage.magnification);
  // The bound covers the marks' views but not the icons, so parameterIcon needs at least as many
  // entries as parameterUpMarks.
  for (size_t i = 0; i < std::min(marks.size(), parameterUpMarks.size()); ++i) {
    parameterUpMarks[i]->ShowMark(marks[i]);
    parameterIcon[i]->SetColour(stage.magnification[i] > 0 ? Colour() : Colour(0.6f, 0.6f, 0.65f, 0.6f));
  }
  // A value of 3 picks "tokusei_icon_3"; 0 means that no characteristic leads, and no icon is
  // named.
  const int leading = int(stage.GetHighScoreCharacteristic(stage.evaluationCharacteristics));
  ShowSprite(*characteristic, leading > 0 ? fmt::format("tokusei_icon_{}", leading) : "");
}

void StageHints::Describe(Description& d) {
  using T = StageHints;
  d.Members<&T::areaNameText, &T::weatherNameText, &T::parameterUpMarks, &T::parameterIcon, &T::characteristic>();
}
