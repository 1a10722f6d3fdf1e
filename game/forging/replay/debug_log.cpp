/*
 * Fills the developers' panel of a replay with lines made from the debug values in the battle log,
 * and runs its clock and buttons. The functions that add lines all end in AddLog, so its check for
 * the debug build covers them. A line takes the colour set by the last SetTextMaterial, which
 * therefore has to come before the position's lines. The time scale is shared with the rest of the
 * game, so it is read afresh instead of being remembered as a state.
 */
#include "forging/replay/debug_log.h"

#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/scroll_view.h"
#include "framework/objects.h"
#include "util/colours.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace Forging {

static const KnownComponent<ForgingBattleDebugLog> knownForgingBattleDebugLog;

static std::string_view NameOf(Side side) { return side == Side::Self ? "味方" : "敵"; }

void ForgingBattleDebugLog::Initialize() {
  object.SetActive(Util::IsDebug());
  timeScaleCache = Time::Scale();
}

void ForgingBattleDebugLog::SetTextMaterial(MissionCharaPosition position) {
  constexpr Colour sky = Util::ConvertHexColorToColor(0x2a6fb0), land = Util::ConvertHexColorToColor(0x8a5a1c),
                   marine = Util::ConvertHexColorToColor(0x14796b);
  // Whatever is neither marine nor land gets the colour of the sky.
  lineColour = position == MissionCharaPosition::marine ? marine : position == MissionCharaPosition::land ? land : sky;
}

void ForgingBattleDebugLog::AddLog(std::string logMessage) {
  if (!Util::IsDebug()) return;
  Text& line = *Instantiate(TemplateNamed("ForgingDebugLine"), logTextParent.Get()).Get<Text>();
  line.SetColour(lineColour);
  line.SetText(std::move(logMessage));
  StartTask(ScrollToNewest());
}

Task<> ForgingBattleDebugLog::ScrollToNewest() {
  co_await NextFrame();  // the new line is laid out by then
  logTextScroll->SetVerticalPosition(0);
}

void ForgingBattleDebugLog::AddLeaderSkillLog(Side side, const BattleLog::PositionLog& position, MissionCharaId form,
                                              int skillType) {
  constexpr std::string_view kinds[] = {"", "バフ", "デバフ", "特定グループアイテムドロップ倍率",
                                        "アイテムドロップ倍率"};
  constexpr std::string_view members[] = {"リーダー,", "2番手,", "3番手"};
  // The type is an index into kinds. Clamping keeps an unknown one within the table: below 0 it
  // gets the empty label, above 4 the last.
  const std::string_view kind = kinds[size_t(std::clamp(skillType, 0, 4))];
  AddLog(fmt::format("<color=red>{}リーダースキル</color> ID: {}\n{}効果量: {}", NameOf(side), int(form), kind,
                     position.DebugLeaderEffectAmount[side].value_or(0)));
  if (position.LeaderSkillTarget[side].empty()) return;
  std::string targets;
  // The commas are part of the names, so slots 0 and 2 give "リーダー,3番手".
  for (const int slot : position.LeaderSkillTarget[side]) targets += members[size_t(std::clamp(slot, 0, 2))];
  AddLog(fmt::format("{}対象: {}", kind, targets));
}

void ForgingBattleDebugLog::AddMemberLog(Side side, const BattleLog::MemberLog& member, MissionCharaId form) {
  // Indexed by the value of ActionType, so the order here must follow that enum.
  constexpr std::string_view kinds[] = {"通常攻撃", "スキル攻撃", "バフ", "デバフ", "ゲージ干渉"};
  std::string amount;
  if (member.DebugNormalAttackAmount) amount = std::to_string(*member.DebugNormalAttackAmount);
  // If both amounts are present, this one replaces that of the normal attack. If neither is, the
  // amount stays blank.
  if (member.DebugEffectAmount) amount = fmt::format("{}", *member.DebugEffectAmount);
  AddLog(fmt::format("<color=red>{}{}</color> ID: {}\n効果量: {}", NameOf(side), kinds[size_t(member.ActionType)],
                     int(form), amount));
  std::vector<int> points = member.DebugEvaluationPoints;
  // Fills up with zeros or cuts to exactly five, so that the indices below exist even if the
  // server sent fewer points.
  points.resize(5);
  AddLog(
      fmt::format("パラメータ評価点: {}\nスコア評価点: {}\nレアリティ評価点: {}\nリーダースキル評価点: {}\n"
                  "メンバースキル評価点: {}",
                  points[0], points[1], points[2], points[3], points[4]));
  AddLog(fmt::format("最終評価点(国係数を含まない): {}", member.DebugBaseEvaluationPoint));
  AddLog(fmt::format("最終評価点: {}", member.DebugFinalEvaluationPoint));
}

void ForgingBattleDebugLog::ActivateToggleLog() {
  const bool isShown = !logTextScroll->object.IsActiveSelf();
  logTextScroll->object.SetActive(isShown);
  logActivateButtonText->SetText(isShown ? "ログ非表示" : "ログ表示");
}

void ForgingBattleDebugLog::DeleteLog() { DestroyChildren(*logTextParent); }

// Swaps the current speed with the remembered one. Stopped at speed 2, the cache holds 2 and the
// clock 0; the next press restores 2. If something else has restarted the clock meanwhile, the
// press stops it again and remembers the new speed.
void ForgingBattleDebugLog::StopToggle() {
  const float current = Time::Scale();
  Time::SetScale(current == 0 ? timeScaleCache : 0);
  timeScaleCache = current;
}

void ForgingBattleDebugLog::OnUpdate() {
  stopButtonText->SetText(Time::Scale() == 0 ? "動かす" : "止める");  // the speed button also restarts the clock
  if (!elapsedTime) return;
  *elapsedTime += Time::Delta();
  // Whole seconds, then the rest in frames: 75.5 s is shown as "75 : 15". Seconds are not turned
  // into minutes.
  counterText->SetText(fmt::format("{:02} : {:02}", int(*elapsedTime), int(std::fmod(*elapsedTime, 1.f) * 30)));
}

void ForgingBattleDebugLog::Describe(Description& d) {
  using T = ForgingBattleDebugLog;
  d.Members<&T::logTextParent, &T::logTextScroll, &T::logActivateButtonText, &T::stopButtonText, &T::counterText,
            &T::ActivateToggleLog, &T::DeleteLog, &T::StopToggle>();
}

}  // namespace Forging
