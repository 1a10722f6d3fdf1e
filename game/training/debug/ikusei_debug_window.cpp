/*
 * Draws the developers' window with ImGui and writes the input straight into the IkuseiDebug that
 * Edit returns. ImGui keeps no widgets between frames, so Draw runs the whole form again each
 * time, and the small helpers turn optional numbers, enums and start positions into plain fields
 * and back. Only the text of the characteristic list is held by the window itself, since the
 * parsed list can't give back what was typed.
 */
#include "training/debug/ikusei_debug_window.h"

#include <imgui/imgui.h>

#include "core/text.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/developer/developer_gui.h"
#include "training/rules/ikusei_debug.h"

namespace Ikusei {

std::vector<CharacteristicId> ParseCharacteristicList(std::string_view text) {
  std::vector<CharacteristicId> ids;
  for (const std::string_view piece : Strings::Split(text, ","))
    if (const auto id = Strings::ToInt(piece)) ids.push_back(CharacteristicId(*id));
  return ids;
}

// An empty field means no value.
static void NumberField(const char* label, std::optional<int>& value) {
  // The buffer starts as zeros, so the text is terminated without further work: the longest int,
  // -2147483648, takes 11 of the 16 characters.
  std::array<char, 16> text{};
  if (value) fmt::format_to(text.data(), "{}", *value);
  if (ImGui::InputText(label, text.data(), text.size())) value = Strings::ToInt(text.data());
}

// The index in the list is the enum's value, so the names have to follow the enum's order from 0
// without gaps. Each name ends with \0, and the literal's own terminator adds the second one that
// ImGui needs to find the end.
template <class Enum>
static void Choice(const char* label, Enum& value, const char* names) {
  if (int index = int(value); ImGui::Combo(label, &index, names)) value = Enum(index);
}

// 0 means that the run starts as usual.
static void StartField(const char* label, int& start, bool& isSet, int most) {
  // Two values share one slider. Moving it to 3 gives isSet true and start 3; moving it to 0 gives
  // isSet false and start 1, so start never leaves here below 1.
  int shown = isSet ? start : 0;
  if (!ImGui::SliderInt(label, &shown, 0, most)) return;
  isSet = shown >= 1;
  start = std::max(shown, 1);
}

static void DrawOutcomes(IkuseiDebug& debug) {
  ImGui::Checkbox("エピソードをスキップ", &debug.SkipEpisode);
  ImGui::Checkbox("パートナー全員参加", &debug.AllPartnerJoin);
  ImGui::Checkbox("スキル発動率100%", &debug.SkillProbability100Percent);
  Choice("交流結果", debug.CommuResult, "None\0Success\0GreatSuccess\0Failed\0");
  Choice("体調", debug.Condition, "None\0Normal\0Good\0VeryGood\0Cold\0Injury\0");
  if (int id = int(debug.EpisodeId); ImGui::InputInt("エピソード", &id, 0)) debug.EpisodeId = IkuEpiId(id);
  StartField("開始パート", debug.StartPartNo, debug.SetStartPartNo, 4);
  StartField("開始ターン", debug.StartTurnNo, debug.SetStartTurnNo, 15);
}

static void DrawForm(std::optional<int>& id) {
  NumberField("覚醒キャラ", id);
  if (!id) return;
  const auto& form = Manager::Store().mission_character_table->GetInfo(MissionCharaId(*id));
  ImGui::TextUnformatted(form.name.c_str());
}

void IkuseiDebugWindow::DrawForcedValues() {
  constexpr const char* params[] = {"パッション", "ハッピー", "リラックス", "クール", "プライド"};
  IkuseiDebug& debug = IkuseiDebug::Edit();
  // Returns the state of the box, not Checkbox's own result, which is true just in the frame of a
  // click. The fields behind a box would otherwise vanish at once.
  const auto isOn = [](const char* label, bool& toggle) {
    ImGui::Checkbox(label, &toggle);
    return toggle;
  };
  if (isOn("パラメータ", debug.IsParamDebug))
    for (size_t i = 0; i < std::size(params); ++i) NumberField(params[i], debug.DebugParamValues[i]);
  if (isOn("特性", debug.IsCharacteristicDebug)) {
    ImGui::InputText("ID,ID,...", characteristicInputField.data(), characteristicInputField.size());
    // Parsed again on each draw while the box is checked, so the text in this window replaces
    // whatever list was there.
    debug.DebugCharacteristicsList = ParseCharacteristicList(characteristicInputField.data());
  }
  // ImGui hides a label from ## on but still uses it as the field's identity, so these fields need
  // different names.
  if (isOn("スタミナ", debug.IsStaminaDebug)) NumberField("##stamina", debug.DebugStaminaValue);
  if (isOn("親愛度", debug.IsLoveDebug))
    for (size_t i = 0; i < debug.DebugLoveValues.size(); ++i)
      NumberField(fmt::format("パートナー{}", i + 1).c_str(), debug.DebugLoveValues[i]);
  if (isOn("エピソード回数", debug.IsEpisodePlayCountDebug))
    NumberField("##episodes", debug.DebugEpisodePlayCountValue);
  if (isOn("ハプニング率", debug.IsHappeningDebug)) NumberField("##happening", debug.DebugHappeningValue);
  DrawForm(debug.DebugKakuseiCharacterIdValue);
}

void IkuseiDebugWindow::Draw() {
  if (!isOpen) return;
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  ImGui::SetNextWindowPos({screen.x * 0.05f, screen.y * 0.1f}, ImGuiCond_Appearing);
  ImGui::SetNextWindowSize({screen.x * 0.9f, screen.y * 0.7f}, ImGuiCond_Appearing);
  if (ImGui::Begin("育成デバッグ", &isOpen)) {
    DrawOutcomes(IkuseiDebug::Edit());
    ImGui::Separator();
    DrawForcedValues();
  }
  // ImGui requires End after each Begin, even when Begin returns false for a collapsed window.
  ImGui::End();
}

void IkuseiDebugWindow::OnCreate() {
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void IkuseiDebugWindow::Describe(Description& d) { d.Members<&IkuseiDebugWindow::Open>(); }

}  // namespace Ikusei
