/*
 * Shows a page of dialogue as groups of speech bubbles and moves on at each tap. Initialize builds
 * one bubble per character, SetPage supplies the lines, and TalkAsync takes group after group: it
 * places the bubbles, shows them, logs them, waits for a touch, fades them and changes the
 * background if a line asks for it. Placement is a separate calculation from the number of
 * characters and the speaking slots. notLoggedIndex is the shared progress mark: whatever lies
 * before it has been logged, so talking and AddRemainingLog continue from the same point.
 */
#include "story/duo_dialogue/duo_dialogue_talk.h"

#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "story/duo_dialogue/duo_dialogue_log_window.h"
#include "story/duo_dialogue/touch_screen.h"
#include "util/debug.h"

using namespace Manager;

namespace DuoDialogue {

static const KnownComponent<DuoDialogueTalk> knownDuoDialogueTalk;

static constexpr double fadeSeconds = 0.2;

// ---- places

namespace {

constexpr float wideBalloonWidth = 286, narrowBalloonWidth = 226;

// Every second figure stands in the back row, starting with the second one.
struct BalloonLayout {
  // NarrowPositionsX: for two or more bubbles in a crowded front row.
  std::vector<float> WidePositionsX, NarrowPositionsX;
  float FrontPositionY, BackPositionY, RaisedBackPositionY;
};

// Covers two to five characters. For fewer than two, the subtraction turns negative and the cast
// makes it a huge index, so the same bounds check rejects both ends. Callers must handle null.
const BalloonLayout* GetBalloonLayout(int charaCount) {
  static const BalloonLayout layouts[] = {
      {{-157, 157}, {}, -70, -10, 70},
      {{-199, 0, 199}, {}, -70, -6, 74},
      {{-207, -87, 87, 207}, {}, -88, -24, 56},
      {{-207, -151, 0, 151, 207}, {-237, -151, 0, 151, 237}, -106, -40, 40},
  };
  const size_t index = size_t(charaCount - 2);
  return index < std::size(layouts) ? &layouts[index] : nullptr;
}

bool IsBackRow(int slot) { return slot % 2 == 1; }

}  // namespace

std::vector<BalloonPlace> PlaceBalloons(int charaCount, const std::vector<int>& slots) {
  const BalloonLayout* layout = GetBalloonLayout(charaCount);
  if (!layout) return {};
  // Only the layout for five has narrow positions. If slots 0 and 2 speak there, wide bubbles of
  // 286 would stand 207 apart and overlap; narrow ones of 226 stand 237 apart and leave a gap of
  // 11.
  const bool isNarrow = !layout->NarrowPositionsX.empty() && std::ranges::count_if(slots, std::not_fn(IsBackRow)) > 1;
  const std::vector<float>& positionsX = isNarrow ? layout->NarrowPositionsX : layout->WidePositionsX;
  const float frontWidth = isNarrow ? narrowBalloonWidth : wideBalloonWidth;

  std::vector<BalloonPlace> places;
  for (const int slot : slots) {
    const float x = positionsX.at(size_t(slot));
    // Two bubbles collide if their centres are closer than half the sum of their widths. With four
    // characters, slots 0 and 1 are 120 apart, less than 286, so the back bubble rises from -24 to
    // 56. Slots 0 and 3 are 414 apart, so it stays at -24. Back row slots don't count, which also
    // keeps a slot from colliding with itself.
    const auto overlaps = [&](int other) {
      return !IsBackRow(other) && std::abs(positionsX.at(size_t(other)) - x) < (frontWidth + wideBalloonWidth) / 2;
    };
    if (!IsBackRow(slot))
      places.push_back({slot, {x, layout->FrontPositionY}, frontWidth});
    else
      places.push_back({slot,
                        {x, std::ranges::any_of(slots, overlaps) ? layout->RaisedBackPositionY : layout->BackPositionY},
                        wideBalloonWidth});
  }
  return places;
}

// ---- a bubble

void DuoDialogueBalloon::PlaceAt(Vec2 position, float width, float speakerX) {
  constexpr float cornerWidth = 40;
  // The tail stays 40 away from both ends of the bubble. At a width of 226 it can move 73 to
  // either side of the centre, however far away the speaker stands.
  const float reach = width / 2 - cornerWidth;
  object.SetAnchoredPosition(position);
  object.SetSize({width, object.Size().y});
  tail->SetAnchoredPosition({std::clamp(speakerX - position.x, -reach, reach), tail->AnchoredPosition().y});
}

void DuoDialogueBalloon::Show(const std::string& text) {
  quoteContent->SetText(text);
  // A fade-out from the previous group may still be running and would work against the new
  // fade-in.
  KillTweensOf(*canvasGroup);
  FadeTo(*canvasGroup, 1, fadeSeconds);
}

void DuoDialogueBalloon::Fade() {
  KillTweensOf(*canvasGroup);
  FadeTo(*canvasGroup, 0, fadeSeconds);
}

void DuoDialogueBalloon::Hide() {
  KillTweensOf(*canvasGroup);
  canvasGroup->SetAlpha(0);
}

void DuoDialogueBalloon::Describe(Description& d) {
  using T = DuoDialogueBalloon;
  d.Members<&T::canvasGroup, &T::quoteContent, &T::tail>();
}

// ---- a conversation

void DuoDialogueTalk::Initialize(const DuoDialogueData& data, DuoDialogueCharacters& characters,
                                 DuoDialogueLogWindow* log, ChangeBackground changeBackground) {
  // HideBalloons at the end already uses the characters, so they must be set first. Everything
  // from a former dialogue is dropped here: the page, the progress mark and the bubble objects.
  duoDialogueCharacters = characters;
  duoDialogueLogWindow = log;
  changeBackgroundAsync = std::move(changeBackground);
  object.SetAnchoredPosition({0, data.IsGroundVisible ? 0 : GroundHiddenOffsetY});
  // Lines of the player have a bubble only if the data is multi and the scene contains the
  // optional playerBalloon. GetBalloon relies on this flag.
  canUsePlayerBalloon = data.IsMulti() && playerBalloon;
  SetPage({});
  DestroyChildren(*balloonParent);
  balloons.assign(data.Charas.size(), nullptr);
  for (Ref<DuoDialogueBalloon>& balloon : balloons) {
    balloon = Instantiate<DuoDialogueBalloon>(balloonParent.Get());
    balloon->object.SetAsFirst();  // the first figure's bubble is in front of all others
  }
  HideBalloons(&DuoDialogueBalloon::Hide);
}

void DuoDialogueTalk::SetPage(Lines lines) {
  pageLines = std::move(lines);
  notLoggedIndex = 0;
}

// A group is a run of neighbouring lines with the same No: the numbers 1, 1, 2 give two lines
// first, then one. The result is a view into pageLines, so it must not be used after SetPage. If
// nothing is left, it is empty.
DuoDialogueTalk::Group DuoDialogueTalk::NextGroup() const {
  const Group rest = Group(pageLines).subspan(notLoggedIndex);
  const auto end = std::ranges::find_if(rest, [&](const auto& line) { return line.No != rest.front().No; });
  return rest.first(size_t(end - rest.begin()));
}

void DuoDialogueTalk::Log(Group group) {
  if (duoDialogueLogWindow) duoDialogueLogWindow->AddLog(group);
  // Advances even without a log window, because the loops over the page end only through this
  // index.
  notLoggedIndex += group.size();
}

void DuoDialogueTalk::AddRemainingLog() {
  while (notLoggedIndex < pageLines.size()) Log(NextGroup());
}

// ---- groups of lines

DuoDialogueBalloon* DuoDialogueTalk::GetBalloon(const DuoDialogueLineData& line) const {
  if (line.IsPlayer()) {
    if (!canUsePlayerBalloon) Debug::LogError("[DuoDialogue] ユーザーの吹き出しが設定されていません");
    return canUsePlayerBalloon ? playerBalloon.Get() : nullptr;
  }
  // PositionNo counts from 1. A value of 0 becomes a huge slot through the cast and ends up at the
  // error below.
  const size_t slot = size_t(line.PositionNo - 1);
  if (slot < balloons.size()) return balloons[slot].Get();
  Debug::LogErrorFormat("[DuoDialogue] 話者に対応する吹き出しがありません positionNo:{}", line.PositionNo);
  return nullptr;
}

void DuoDialogueTalk::PlaceGroup(Group group) {
  std::vector<int> slots;
  // Lines without a position, which have no slot among the characters' bubbles, are left out.
  for (const DuoDialogueLineData& line : group)
    if (line.PositionNo > 0) slots.push_back(line.PositionNo - 1);
  for (const auto& [slot, position, width] : PlaceBalloons(int(balloons.size()), slots)) {
    // Without a figure, the bubble's own x is passed, which puts the tail in the middle.
    const DuoDialogueFigure* speaker = duoDialogueCharacters->Find(slot + 1);
    balloons[size_t(slot)]->PlaceAt(position, width, speaker ? speaker->Home().x : position.x);
  }
}

void DuoDialogueTalk::ShowGroup(Group group) {
  PlaceGroup(group);
  bool hasSe = false;
  for (const DuoDialogueLineData& line : group) {
    hasSe = hasSe || !line.SeName.empty();
    DuoDialogueBalloon* balloon = GetBalloon(line);
    if (!balloon) continue;
    balloon->Show(line.Text);
    if (!line.SeName.empty()) AudioManager::Instance()->PlaySe(line.SeName);
    if (DuoDialogueFigure* speaker = duoDialogueCharacters->Find(line.PositionNo)) {
      speaker->Jump();
      speaker->PlayReaction(line.Reaction);
    }
  }
  // The common sound plays once for the whole group, and only if no line in it names a sound of
  // its own.
  if (!hasSe) AudioManager::Instance()->PlaySe(talkSeName);
}

Task<> DuoDialogueTalk::TalkAsync() {
  try {
    co_await TalkThrough();
  } catch (const Cancelled&) {
    // A cancelled talk stops in the middle of a wait, so nothing else would remove its bubbles.
    // The exception is passed on so that the awaiting code still learns of the cancellation.
    HideBalloons(&DuoDialogueBalloon::Hide);
    throw;
  }
}

Task<> DuoDialogueTalk::TalkThrough() {
  while (notLoggedIndex < pageLines.size()) {
    const Group group = NextGroup();
    ShowGroup(group);
    // Logged before the wait: if the talk is cancelled during it, this group is already in the
    // log, and AddRemainingLog starts with the next one.
    Log(group);
    co_await touchScreen->AwaitTouch();
    HideBalloons(&DuoDialogueBalloon::Fade);
    // Lets the fade finish before the background changes or the next group reuses the bubbles.
    co_await Seconds(fadeSeconds);
    // The first line of the group that names a background decides; further names in the same group
    // have no effect.
    const auto change =
        std::ranges::find_if(group, [](const auto& line) { return !line.ChangeBackgroundName.empty(); });
    if (change != group.end() && changeBackgroundAsync) co_await changeBackgroundAsync(change->ChangeBackgroundName);
  }
}

// Takes Fade or Hide as a member pointer, so both ways of removing the bubbles reach the same set,
// including the player's bubble, and clear the reactions too.
void DuoDialogueTalk::HideBalloons(void (DuoDialogueBalloon::*hide)()) {
  duoDialogueCharacters->HideReactions();
  for (const Ref<DuoDialogueBalloon>& balloon : balloons) std::invoke(hide, *balloon);
  if (playerBalloon) std::invoke(hide, *playerBalloon);
}

void DuoDialogueTalk::Describe(Description& d) {
  using T = DuoDialogueTalk;
  d.Members<&T::balloonParent, &T::touchScreen>();
  d.OptionalMembers<&T::playerBalloon>();
}

}  // namespace DuoDialogue
