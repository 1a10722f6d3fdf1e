/*
 * Draws the developers' windows with Dear ImGui and drives automatic play. Both components
 * register their Draw with DeveloperGui when they are created. In the game, OnUpdate compares the
 * pot's jewels with those of the previous frame to write a log, then drops a jewel if automatic
 * play is on. The widgets work on local copies of the game's values and pass changes on through
 * the game's own methods.
 */
#include "minigames/af2026/debug/debug_manager.h"

#include <imgui/imgui.h>

#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "engine/developer/developer_gui.h"
#include "engine/time.h"
#include "minigames/af2026/play/character_voice_player.h"
#include "minigames/af2026/play/main_game_manager.h"
#include "minigames/shell/april_game.h"

namespace AF2026 {

static const KnownComponent<TopDebugManager> knownTop;
static const KnownComponent<DebugManager> knownGame;

// Begins a wide window, which shrinks to a small bar when it is folded.
static bool Begin(const char* title, float place) {
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  // Place and folding are set only when the window appears, so a developer can move and unfold it
  // afterwards. The size is set again on each call: on a screen 1000 wide, 720 when open and 260
  // when folded.
  ImGui::SetNextWindowPos({screen.x * 0.02f, screen.y * place}, ImGuiCond_Appearing);
  ImGui::SetNextWindowCollapsed(true, ImGuiCond_Appearing);
  // ImGui needs a matching End() even if this returns false for a folded window, so callers must
  // call End() whatever Begin returns.
  const bool isOpen = ImGui::Begin(title);
  ImGui::SetWindowSize({screen.x * (isOpen ? 0.72f : 0.26f), screen.y * 0.5f});
  return isOpen;
}

// ---- on the top screen

void TopDebugManager::OnCreate() {
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void TopDebugManager::Draw() {
  Begin("AF2026 Top", 0.12f);
  ImGui::Checkbox("キャラ指定", &isForced);
  // The slider holds an index from 0 but shows the character's number: index 0 is shown as 1,
  // which is also what charaId() returns for it.
  ImGui::SliderInt("キャラ", &chosen, 0, Manager::mainCharaCount - 1, std::to_string(chosen + 1).c_str());
  ImGui::End();
}

// ---- in the game

void DebugManager::OnCreate() {
  manager = object.Get<MainGameManager>();
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void DebugManager::OnDisable() {
  autoFallState = 0;
  // The time scale outlives this component, so it has to go back to normal here, or the next
  // screen would run at the automatic play's speed.
  Time::SetScale(1);
}

void DebugManager::TouchAutoFallButton() {
  constexpr float autoFallSpeeds[] = {1, 1, 3, 5};  // the first entry is for "off"
  // Goes through 0, 1, 2, 3 and back to 0. State 1 drops jewels at normal speed, and states 2 and
  // 3 do so at 3 and 5 times that speed.
  autoFallState = (autoFallState + 1) % int(std::size(autoFallSpeeds));
  Time::SetScale(autoFallSpeeds[autoFallState]);
}

void DebugManager::OnUpdate() {
  // Comes before the early return so that jewels are logged without automatic play too.
  LogJewels();
  if (!IsAutoFallEnabled() || !manager->CanUseCrane() || Time::Now() < nextFall) return;
  manager->DropNowJewel();
  nextFall = Time::Now() + 1;
}

void DebugManager::LogJewels() {
  constexpr size_t maxLogLines = 40;
  const std::map<int, Pot::Jewel>& now = manager->Game().pot.Jewels();
  for (const auto& [id, jewel] : known) {
    if (now.contains(id)) continue;
    // The jewel has already left the pot, so the reason is read from its state in the previous
    // frame. A jewel that vanishes after the start without having been seen merging counts as
    // deleted by the skill.
    const std::string_view reason = !manager->HasStarted()                 ? "Init"
                                    : jewel.state == Pot::MoveState::Merge ? "Merge"
                                                                           : "DeleteSkill";
    log.push_back(fmt::format("収納: Type{}, ID: {}, 理由: {}", jewel.type, id, reason));
  }
  for (const auto& [id, jewel] : now)
    if (!known.contains(id)) log.push_back(fmt::format("生成: Type{}, ID: {}", jewel.type, id));
  // Drops the oldest lines: of 43, the first 3 go and the newest 40 stay.
  if (log.size() > maxLogLines) log.erase(log.begin(), log.end() - maxLogLines);
  known = now;
}

void DebugManager::Draw() {
  isWindowOpen = Begin("AF2026", 0.19f);
  if (ImGui::Button(autoFallState ? fmt::format("Auto x{}", Time::Scale()).c_str() : "Auto")) TouchAutoFallButton();
  ImGui::SameLine();
  if (ImGui::Button("リセット")) manager->RestartGame();
  ImGui::SameLine();
  // UpdateSkillPoint takes a change, not a total, so this adds a whole gauge's worth to what is
  // there.
  if (ImGui::Button("ゲージMAX")) manager->Game().UpdateSkillPoint(manager->Game().SkillPointToActivate());
  constexpr float labels = 6;  // the width of the labels, in letters
  // A negative width makes ImGui leave that much room at the right edge, here for the labels.
  ImGui::PushItemWidth(-labels * ImGui::GetFontSize());
  DrawLog();
  DrawGame();
  DrawPhysics();
  ImGui::PopItemWidth();
  ImGui::End();
  // The ids go to the foreground, not into this window, so they stay visible while it is folded.
  if (isShowingIds) DrawJewelIds();
}

void DebugManager::DrawGame() {
  JewelGame& game = manager->Game();
  int score = game.NowScore(), points = game.SkillPoint(), jewel = game.NowJewel(), skill = int(game.Skill());
  // UpdateScore takes the difference: with a score of 300, entering 1300 passes 1000, and entering
  // -50 counts as 0 and passes -300.
  if (ImGui::InputInt("スコア", &score, 1000)) game.UpdateScore(std::max(score, 0) - game.NowScore());
  if (ImGui::SliderInt("ポイント", &points, 0, game.SkillPointToActivate()))
    game.UpdateSkillPoint(points - game.SkillPoint());
  if (ImGui::SliderInt("スキル", &skill, 1, Tables().Character.GetMaxSkillType()))
    game.ChangeSkillType(SkillType(skill));
  // The slider appears only while NowJewel() is above 0, as there is otherwise no jewel to
  // replace.
  if (jewel > 0 && ImGui::SliderInt("玉", &jewel, 1, Tables().Jewel.GetMaxType())) game.SpawnJewelAtCraneBySkill(jewel);
}

void DebugManager::DrawPhysics() {
  PhysicsInfo physics = manager->Physics();
  bool isChanged = ImGui::SliderFloat("摩擦", &physics.friction, 0, 1);
  // With |= each slider is still drawn after an earlier one has changed. A short-circuiting ||
  // would skip the rest for that frame.
  isChanged |= ImGui::SliderFloat("反発", &physics.bounce, 0, 1);
  isChanged |= ImGui::SliderFloat("重力", &physics.gravityScale, 0, 3);
  isChanged |= ImGui::SliderFloat("シェイク秒", &physics.shakeDuration, 0, 3);
  isChanged |= ImGui::SliderFloat("シェイク幅", &physics.shakeMagnitude, 0, 100);
  if (isChanged) manager->SetPhysics(physics);
  // The voice player gets the value only when the slider moves; until then it keeps its own.
  if (ImGui::SliderFloat("放置ボイス秒", &noMoveVoiceInterval, -1, 60))
    manager->Voices()->debugNoMoveVoiceInterval = noMoveVoiceInterval;
}

void DebugManager::DrawLog() {
  ImGui::Checkbox("玉のID", &isShowingIds);
  if (!ImGui::CollapsingHeader("ログ")) return;
  if (ImGui::Button("消去")) log.clear();
  for (const std::string& line : log) ImGui::TextWrapped("%s", line.c_str());
}

void DebugManager::DrawJewelIds() const {
  const float height = ImGui::GetIO().DisplaySize.y;
  for (const auto& [id, jewel] : manager->Game().pot.Jewels()) {
    const Vec2 place = manager->OnScreen(jewel.position);
    const std::string text = std::to_string(id);
    const ImVec2 size = ImGui::CalcTextSize(text.c_str());
    // ImGui measures y from the top, OnScreen from the bottom. On a screen 1000 high, a jewel at y
    // 300 with text 20 high gives 690, which centres the text on the jewel.
    ImGui::GetForegroundDrawList()->AddText({place.x - size.x / 2, height - place.y - size.y / 2}, IM_COL32_BLACK,
                                            text.c_str());
  }
}

}  // namespace AF2026
