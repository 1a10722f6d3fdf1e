/*
 * Compares a character's record before and after a growth and fills a window with the differences.
 * Init passes both records through the parameter and skill sections, whose return values decide
 * whether they are shown, and then adds an icon for each unlock that received points. The window's
 * height is set last, because it depends on which sections remain.
 */
#include "cards/awakened/growth/mini_chara_kyouka_result_window.h"

#include "cards/awakened/growth/radar_chart.h"
#include "engine/widgets/layout.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "util/text.h"

namespace party {

using namespace Awakened;

// One unlock in the result. If points are still missing, the icon is half transparent and the text
// shows the points put in and needed, such as 120 of 300; otherwise the text is hidden.
class KyokaResultUnlock : public Component {
 public:
  void Show(const GrowthPlan::Unlock& unlock) {
    icon->Show(unlock);
    paramText->object.SetActive(unlock.Missing() > 0);
    if (unlock.Missing() == 0) return;
    icon->object.Add<CanvasGroup>().SetAlpha(0.5f);
    paramText->SetText(Pink(Util::Get3DigitSring(unlock.put)) + "/" + Util::Get3DigitSring(unlock.need));
  }
  static void Describe(Description& d) { d.Members<&KyokaResultUnlock::icon, &KyokaResultUnlock::paramText>(); }

 private:
  Ref<UnlockIcon> icon;
  Ref<Text> paramText;
};

void MiniCharaKyoukaResultWindow::Init(const GrowthPlan& before, const GrowthPlan& after) {
  parameterObj->SetActive(FillParameters(before.Before(), after.Before()));
  skillObj->SetActive(FillSkills(before.Before(), after.Before()));
  FillUnlocks(before, after);
  SetWindowSize();
  z8Window->Open();
}

// Fills all the parameters, changed or not, and returns whether a value or a limit differs.
bool MiniCharaKyoukaResultWindow::FillParameters(const CharacterInfoBase& before, const CharacterInfoBase& after) {
  using Dot = RadarChartViewController::Dot;
  RadarChartViewController::Values oldValues, newValues, oldLimits, newLimits;
  for (int i = 0; i < parameterCount; ++i) {
    const int was = before.commu_bonus[i], value = after.commu_bonus[i], limit = after.commu_limit[i];
    const int size = limit < 1000 ? 20 : 16;  // so that the limit fits beside the letters of the rank
    parameters[i]->Show(fmt::format("<size={}>{}/{}</size>", size, Pink(std::to_string(value), value != was),
                                    Pink(std::to_string(limit), limit != before.commu_limit[i])),
                        was, value, value >= limit);
    // Reaching the limit counts for more than having grown: from 900 to 1000 the dot is AtLimit
    // with a limit of 1000, but Marked with a limit of 1200.
    chart->ShowDot(i, value >= limit ? Dot::AtLimit : value > was ? Dot::Marked : Dot::Normal);
    std::tie(oldValues[i], newValues[i], oldLimits[i], newLimits[i]) =
        std::tuple(was, value, before.commu_limit[i], limit);
  }
  chart->ShowLimits(oldLimits, newLimits);
  // The order in each list is base, plus, dots. The plus area stands at the new values from the
  // start, while the base and the dots grow from the old ones until the base covers it.
  chart->Animate({oldValues, newValues, oldValues}, {newValues, newValues, newValues});
  return oldValues != newValues || oldLimits != newLimits;
}

bool MiniCharaKyoukaResultWindow::FillSkills(const CharacterInfoBase& before, const CharacterInfoBase& after) {
  bool hasChanged = false;
  for (const SkillType type : skillTypes) {
    const int level = LevelOf(after, type);
    const bool isGrowUp = level != LevelOf(before, type);
    levelTexts[size_t(type)]->SetText(isGrowUp ? fmt::format("<color=#f65bb1>Lv.{}</color>", level)
                                               : fmt::format("Lv.{}", level));
    // One maximum holds for every kind of skill, and the mark appears at that level even if the
    // skill didn't grow this time.
    levelMaxMarks[size_t(type)]->SetActive(level == after.skill_lv_max);
    hasChanged |= isGrowUp;
  }
  return hasChanged;
}

void MiniCharaKyoukaResultWindow::FillUnlocks(const GrowthPlan& before, const GrowthPlan& after) {
  for (const GrowthPlan::Unlock& now : after.Unlocks()) {
    // The same unlock is recognised by characteristic and position together. It is shown only if
    // it was already in the earlier plan and now has more points.
    const bool hasRisen = std::ranges::any_of(before.Unlocks(), [&](const GrowthPlan::Unlock& was) {
      return was.characteristic == now.characteristic && was.position == now.position && was.put < now.put;
    });
    const Ref<Object>& parent = now.position == MissionCharaPosition::none ? tokuseiListParent : positionParent;
    if (hasRisen) Instantiate<KyokaResultUnlock>(parent.Get()).Show(now);
  }
  // The parent is hidden along with an empty list, so no section is left without icons.
  for (const Ref<Object>& list : {tokuseiListParent, positionParent})
    list->Parent()->SetActive(!list->Children().empty());
}

void MiniCharaKyoukaResultWindow::SetWindowSize() {
  constexpr float frameAndButton = 250, lowest = 434, highest = 1150;
  // The content's height is only right once the hidden sections and new icons have been laid out.
  // A content of 600 then gives 850, while 100 is raised to 434 and 1000 is cut to 1150.
  LayoutNow();
  windowSize->SetSize({windowSize->Size().x, std::clamp(contentArea->Size().y + frameAndButton, lowest, highest)});
}

void MiniCharaKyoukaResultWindow::OnOKButton() { CloseAndDestroy(*z8Window, object); }

void MiniCharaKyoukaResultWindow::Describe(Description& d) {
  using T = MiniCharaKyoukaResultWindow;
  d.Members<&T::z8Window, &T::windowSize, &T::contentArea, &T::parameterObj, &T::skillObj, &T::tokuseiListParent,
            &T::positionParent, &T::chart, &T::parameters, &T::levelTexts, &T::levelMaxMarks, &T::OnOKButton>();
}

}  // namespace party
