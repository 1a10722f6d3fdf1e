/*
 * Draws a small ImGui window over a running dialogue, in which reaction offsets can be tried out
 * and copied. TryCreate attaches it to the launcher or points the existing one at the new
 * dialogue; Draw then runs as a developer GUI callback and turns button presses into the actions
 * above it. Offsets are kept per character id in DuoDialogueReactionPosition, and after each
 * change all figures place their reactions again. Replay is spread over frames: it only sets a
 * flag and takes away the launcher's onClosed, and OnUpdate does the skipping and restarting.
 */
#include "story/duo_dialogue/reaction_debug_window.h"

#include <imgui/imgui.h>

#include "engine/developer/developer_gui.h"
#include "engine/draw/screen.h"
#include "engine/time.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "story/duo_dialogue/duo_dialogue_controller.h"
#include "story/duo_dialogue/duo_dialogue_play_launcher.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"

namespace DuoDialogue {

using Window = DuoDialogueReactionDebugWindow;

namespace {

constexpr float offsetLimit = 30;
constexpr std::pair<ReactionType, const char*> previews[] = {
    {ReactionType::Surprise, "Surprise"}, {ReactionType::Question, "Question"},
    {ReactionType::Music, "Music"},       {ReactionType::Cloudy, "Cloudy"},
    {ReactionType::Heart, "Heart"},       {ReactionType::ManyHearts, "ManyHearts"},
    {ReactionType::NoComment, "..."},
};

// Outlives accounts: the developers'.
bool isPermanentlyClosed = false;

// Shows "<", a label and ">". Returns -1 or 1 if a button was pressed, else 0.
int Stepper(const char* name, const std::string& value) {
  int step = 0;
  // ImGui identifies buttons by their label. Without the pushed name, the "<" and ">" of the two
  // steppers would count as the same buttons.
  ImGui::PushID(name);
  ImGui::TextUnformatted(name);
  ImGui::SameLine();
  if (ImGui::Button("<")) step = -1;
  ImGui::SameLine();
  ImGui::TextUnformatted(value.c_str());
  ImGui::SameLine();
  if (ImGui::Button(">")) step = 1;
  ImGui::PopID();
  return step;
}

// Adding the count first keeps the remainder from turning negative: index 0 with step -1 of 7
// gives 6. The count must not be 0.
int Wrapped(int index, int step, size_t count) { return (index + step + int(count)) % int(count); }

}  // namespace

void Window::TryCreate(DuoDialoguePlayLauncher& launcher, DuoDialogueController& controller, int duoDialogueId) {
  if (!Util::IsDebug() || isPermanentlyClosed) return;
  // One window serves all dialogues of a launcher, so the fields are set again each time. The
  // target goes back to 0 because the new dialogue may have fewer figures. ShowAllReactions comes
  // last since it works on the new controller's characters.
  Window* window = launcher.object.Get<Window>();
  if (!window) window = &launcher.object.Add<Window>();
  window->launcher = launcher;
  window->dialogueController = controller;
  window->duoDialogueId = duoDialogueId;
  window->targetIndex = 0;
  window->ShowAllReactions(false);
}

void Window::OnCreate() {
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void Window::OnDestroy() {
  // If the window goes away during a replay, the launcher gets back the callback that Replay took
  // from it.
  if (savedOnClosed && launcher) launcher->onClosed = savedOnClosed;
  if (dialogueController) Characters().SetDebugReactionKeepVisible(false);
}

DuoDialogueCharacters& Window::Characters() const { return dialogueController->Characters(); }
// The index must fit the current figures, as at() throws otherwise. Draw returns early when there
// are none.
DuoDialogueFigure& Window::Target() const { return *Characters().Figures().at(size_t(targetIndex)); }

// ---- actions

void Window::Preview() const {
  const ReactionType reaction = previews[previewReactionIndex].first;
  if (!isShowingAllReactions) return Target().PlayReaction(reaction);
  for (const auto& figure : Characters().Figures()) figure->PlayReaction(reaction);
}

void Window::SelectTarget(int step) {
  targetIndex = Wrapped(targetIndex, step, Characters().Figures().size());
  Target().PlayReaction(previews[previewReactionIndex].first);
}

void Window::SelectPreview(int step) {
  previewReactionIndex = Wrapped(previewReactionIndex, step, std::size(previews));
  Preview();
}

void Window::ShowAllReactions(bool isShown) {
  isShowingAllReactions = isShown;
  Characters().SetDebugReactionKeepVisible(isShown);
  if (isShown) Preview();
}

void Window::PlaceReactions() const {
  for (const auto& figure : Characters().Figures()) figure->PlaceReaction();
}

// Skips the dialogue to its end, page by page, and restarts it. The dialogue's owner isn't told.
void Window::Replay() {
  // A second press must do nothing: it would overwrite the saved callback with the empty one left
  // in the launcher.
  if (std::exchange(isReplaying, true)) return;
  savedOnClosed = std::exchange(launcher->onClosed, {});
}

void Window::OnUpdate() {
  if (!isReplaying) return;
  // Presses skip once per frame for as long as the launcher is playing. Only then is the callback
  // put back, so the skipped run ends without calling it, while the end of the restarted dialogue
  // does.
  if (launcher->IsPlaying()) return dialogueController->OnPressSkip();
  isReplaying = false;
  launcher->onClosed = std::exchange(savedOnClosed, {});
  launcher->PlayStoryRallyDuoDialogue(duoDialogueId);
}

// ---- drawing the window

void Window::Draw() {
  if (!launcher->IsPlaying() || Characters().Figures().empty()) return;
  constexpr float width = 430, openHeight = 500, collapsedHeight = 92, margin = 12;
  // Sizes are given for a screen 720 wide and enlarged by 1.2. On a screen 1080 wide the scale is
  // 1.8, which makes the window 774 wide.
  const float scale = Screen::Size().x / 720 * 1.2f;
  // The height of the strip above the safe area. Screen coordinates grow upwards here, while ImGui
  // measures from the top.
  const float notch = Screen::Size().y - Screen::SafeArea().Max().y;
  ImGui::SetNextWindowPos({margin * scale, notch + 3 * margin * scale});
  ImGui::SetNextWindowSize({width * scale, (isCollapsed ? collapsedHeight : openHeight) * scale});
  ImGui::Begin("Reaction Position", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
  DrawHeader();
  if (!isCollapsed) {
    DrawTarget();
    DrawMasterValue();
    DrawPreview();
  }
  ImGui::End();
}

void Window::DrawHeader() {
  if (ImGui::Button(isCollapsed ? "Open" : "Close")) isCollapsed = !isCollapsed;
  if (isCollapsed) {
    ImGui::SameLine();
    if (ImGui::Button("Exit")) {
      // The flag is static, so TryCreate creates no window for later dialogues until the program
      // restarts.
      isPermanentlyClosed = true;
      Destroy(*this);
    }
  }
  ImGui::TextUnformatted("Reaction Position");
}

void Window::DrawTarget() {
  const DuoDialogueCharaPlacement& chara = Target().Placement();
  const int step = Stepper("Chara", fmt::format("{} Pos{} ({}/{})", int(chara.MissionCharaId), chara.PositionNo,
                                                targetIndex + 1, Characters().Figures().size()));
  if (step != 0) SelectTarget(step);
  // Read again from Target(), because the stepper may just have selected another figure; chara
  // still refers to the former one.
  const MissionCharaId id = Target().Placement().MissionCharaId;
  Vec2 offset = DuoDialogueReactionPosition::GetOffset(id);
  const bool isMovedX = DrawSlider("X", offset.x), isMovedY = DrawSlider("Y", offset.y);
  if (!isMovedX && !isMovedY) return;
  DuoDialogueReactionPosition::SetDebugOffset(id, offset);
  PlaceReactions();
}

bool Window::DrawSlider(const char* label, float& value) {
  const float former = value;
  // Both sliders have an empty label and the same button texts, so only this id keeps X and Y
  // apart.
  ImGui::PushID(label);
  ImGui::TextUnformatted(label);
  ImGui::SameLine();
  ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x / 2);
  ImGui::SliderFloat("", &value, -offsetLimit, offsetLimit, "%.0f");
  ImGui::SameLine();
  if (ImGui::Button(" - ")) --value;
  ImGui::SameLine();
  if (ImGui::Button(" + ")) ++value;
  ImGui::PopID();
  // Rounds to whole numbers and also limits the buttons: "+" at 30 gives 31, which becomes 30
  // again and counts as no change.
  value = std::clamp(std::nearbyint(value), -offsetLimit, offsetLimit);
  return value != former;
}

void Window::DrawMasterValue() {
  const MissionCharaId id = Target().Placement().MissionCharaId;
  const Vec2 offset = DuoDialogueReactionPosition::GetOffset(id);
  // In the order of the columns in the master data.
  const std::string row = fmt::format("{},{:.0f},{:.0f}", int(id), offset.y, offset.x);
  // copiedTime starts at minus the message's duration, so "Copied" doesn't appear before the first
  // copy.
  const bool isCopied = Time::Real() - copiedTime < copiedMessageSeconds;
  // ImGui doesn't display what follows "##"; the clipboard gets the row without it.
  if (ImGui::Button((isCopied ? "Copied" : row + "##row").c_str(), {-1, 0})) {
    Device().CopyToClipboard(row);
    copiedTime = Time::Real();
  }
  if (ImGui::Button("Reset to Master")) {
    DuoDialogueReactionPosition::ClearDebugOffset(id);
    PlaceReactions();
  }
}

void Window::DrawPreview() {
  if (const int step = Stepper("Icon", previews[previewReactionIndex].second); step != 0) SelectPreview(step);
  if (ImGui::Button(isShowingAllReactions ? "Hide All" : "Show All")) ShowAllReactions(!isShowingAllReactions);
  if (ImGui::Button("Replay", {-1, 0})) Replay();
}

}  // namespace DuoDialogue
