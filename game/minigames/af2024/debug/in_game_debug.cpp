/*
 * Draws two developer windows with ImGui, which are built anew on every call of Draw. The one on
 * the table shows the state of the running game, while the one on the top screen edits settings
 * and stores them. Each component holds its own settings, loaded when it is created, so a change
 * made on the top screen reaches the table through the device's storage.
 */
#include "minigames/af2024/debug/in_game_debug.h"

#include <imgui/imgui.h>

#include "core/type_name.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/developer/developer_gui.h"
#include "minigames/af2024/af2024_character_view.h"
#include "minigames/af2024/rules/cards.h"
#include "minigames/af2024/table/af2024_in_game.h"
#include "resources/scene_manager.h"

namespace Af2024::InGame {

static void Begin(const char* title, bool* isOpen = nullptr) {
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  // Position and size are set only when the window appears, so a developer can move and resize it
  // afterwards.
  ImGui::SetNextWindowPos({screen.x * 0.05f, screen.y * 0.1f}, ImGuiCond_Appearing);
  ImGui::SetNextWindowSize({screen.x * 0.9f, screen.y * 0.4f}, ImGuiCond_Appearing);
  ImGui::Begin(title, isOpen);
}

// Prints the text as it is, so a percent sign in it isn't taken for a format.
static void Line(const std::string& text) { ImGui::TextUnformatted(text.c_str()); }

// ---- on the table

void Af2024InGameDebug::OnCreate() {
  table = object.Get<Af2024InGame>();
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void Af2024InGameDebug::Draw() const {
  constexpr size_t shownLines = 40;
  const InGameInfo& info = table->Info();
  Begin("Af2024");
  Line(fmt::format("Status: {}  State: {}", int(table->GetData().gameStatus), int(table->State())));
  if (settings.IsDebugCharCardView && info.hands) {
    Line("User: " + info.hands->user.ToString());
    Line("Char: " + info.hands->character.ToString());
  }
  if (ImGui::Button("Go Home")) Manager::SceneManager::Instance()->LoadScene("Home");
  ImGui::Separator();
  // Shows the last 40 lines: with 100 in the log it starts at 60. The min keeps the unsigned
  // difference from going below zero, so a log of 10 lines starts at 0.
  const size_t first = info.log.size() - std::min(info.log.size(), shownLines);
  for (size_t i = first; i < info.log.size(); ++i) Line(info.log[i]);
  ImGui::End();
}

// ---- on the top

void Af2024InGameStartDebug::Init(Af2024CharacterView& view) {
  characterView = view;
  // Leaves the last byte zero, because ImGui needs a terminated text; of a longer override only 63
  // bytes fit.
  settings.CardOverride.copy(cards.data(), cards.size() - 1);
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void Af2024InGameStartDebug::Draw() {
  if (!isOpen) return;
  Begin("Af2024 Start", &isOpen);
  std::vector<const char*> names;
  for (int id = 1; id <= Manager::mainCharaCount; ++id)
    names.push_back(Manager::Store().chara_info_table->GetCharaInfo(Manager::CharaId(id)).chara_name.c_str());
  if (ImGui::Combo("ミニキャラ", &shownCharacter, names.data(), int(names.size())))
    characterView->StartTask(characterView->Init(Manager::CharaId(shownCharacter + 1), CharacterViewType::AFTop));
  bool isChanged = ImGui::Checkbox("デバッグモード", &settings.IsDebugMode);
  // The |= draws each control even after an earlier one has changed; with || the later ones would
  // be skipped for that frame.
  isChanged |= ImGui::Checkbox("手札を表示", &settings.IsDebugCharCardView);
  isChanged |= ImGui::Checkbox("サーバー通信しない", &settings.IsLocalMode);
  isChanged |= ImGui::InputText("山札上書", cards.data(), cards.size());
  isChanged |= ImGui::SliderInt("キャラが引く確率", &settings.CharaDrawRate, -1, 100);
  settings.CardOverride = cards.data();
  if (!settings.CardOverride.empty()) {
    const Hands hands = GenerateTestHand(settings.CardOverride);
    const auto describe = [](std::string_view who, const CardHand& hand) {
      Line(fmt::format("{} : {}, NB : {}", who, hand.ToString(), hand.Sum(2) == Blackjack));
    };
    describe("ユーザ", hands.user);
    describe("キャラ", hands.character);
  }
  if (isChanged) settings.Save();
  ImGui::End();
}

void Af2024InGameStartDebug::Describe(Description& d) { d.Members<&Af2024InGameStartDebug::Open>(); }

}  // namespace Af2024::InGame
