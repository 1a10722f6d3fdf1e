/*
 * Fills and opens the log. Initialize empties it and stores a name and icon for each position on
 * the stage; AddLog then looks up the speakers of a group of lines there and adds one row for the
 * group. In a duo battle, Initialize sets the titles but leaves the log switched off, and AddLog
 * returns at once.
 */
#include "story/duo_dialogue/duo_dialogue_log_window.h"

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "engine/text/markup.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/resource_manager.h"
#include "story/backlog/log_block_controller.h"
#include "util/debug.h"

using namespace Manager;

namespace DuoDialogue {

static const KnownComponent<DuoDialogueLogWindow> knownDuoDialogueLogWindow;

static Asset<Sprite> IconOf(Manager::CharaId id) {
  return ResourceManager::Instance()->GetSpriteDirect(fmt::format("log_icon_{}", int(id)));
}

// Hides the text object if there is no title.
static void SetTitleText(const Ref<Text>& text, const std::string& value) {
  text->SetText(Strings::Replace(value, "<br>", "\n"));
  text->object.SetActive(!value.empty());
}

std::string JoinSpeakerNames(const std::vector<std::string>& names) {
  constexpr size_t nameLineLength = 21;
  std::string joined;
  size_t lineLength = 0;
  for (const std::string& name : names) {
    const std::string piece = joined.empty() ? name : "・" + name;
    const size_t length = Strings::Length(piece);
    // The separator counts towards the 21. Names of 10, 10 and 5 characters give 10 + 11 = 21,
    // which still fits, then 6 more, which start a new line with the separator in front. A name
    // longer than a line isn't split, and the check for 0 avoids an empty line before it.
    if (lineLength > 0 && lineLength + length > nameLineLength) {
      joined += '\n';
      lineLength = 0;
    }
    joined += piece;
    lineLength += length;
  }
  return joined;
}

void DuoDialogueLogWindow::Initialize(const DuoDialogueData& data) {
  canUseLog = data.IsMulti();
  speakerDic.clear();
  DestroyChildren(*logParent);
  SetTitleText(titleText, data.Title);
  SetTitleText(subTitleText, data.SubTitle);
  if (!canUseLog) return;
  for (const DuoDialogueCharaPlacement& chara : data.Charas)
    speakerDic[chara.PositionNo] = {Store().chara_info_table->GetCharaInfo(chara.CharaId).chara_name,
                                    IconOf(chara.CharaId)};
}

void DuoDialogueLogWindow::AddLog(std::span<const DuoDialogueLineData> lines) {
  constexpr size_t maxIconSpeakerCount = 2;
  constexpr Manager::CharaId defaultIcon{0};
  if (!canUseLog || lines.empty()) return;
  // Escaped so that tags in a name the player has chosen appear as plain text.
  const std::string playerName = EscapeTags(Store().main_info->FirstName);
  auto& row = story::LogBlockController::Add(story::LogRow::normal, *logParent);
  if (lines.size() == 1 && lines.front().IsPlayer()) return row.InitPlayerLog(playerName, lines.front().Text);

  std::vector<std::string> names;
  std::vector<Asset<Sprite>> icons;
  bool playerSpeaks = false, charaSpeaks = false;
  for (const DuoDialogueLineData& line : lines) {
    const auto speaker = speakerDic.find(line.PositionNo);
    // Checked before the lookup result, because the player has position 0 and speakerDic starts at
    // 1. Another speaker at position 0 logs an error and adds no name, but the row still appears.
    if (line.IsPlayer()) {
      names.push_back(playerName);
      playerSpeaks = true;
    } else if (speaker != speakerDic.end()) {
      names.push_back(speaker->second.Name);
      if (speaker->second.Icon) icons.push_back(speaker->second.Icon);
      charaSpeaks = true;
    } else {
      Debug::LogErrorFormat("[DuoDialogue] 話者情報が取得できません positionNo:{}", line.PositionNo);
    }
  }
  // Two speakers show their own icons; from three lines on, the common icon with id 0 replaces
  // them all.
  if (lines.size() > maxIconSpeakerCount) {
    icons.clear();
    if (const Asset<Sprite> icon = IconOf(defaultIcon)) icons.push_back(icon);
  }
  // Lines spoken together appear with the text of the first one.
  row.InitDuoDialogueLog(JoinSpeakerNames(names), icons, lines.front().Text, playerSpeaks, charaSpeaks);
}

void DuoDialogueLogWindow::OnPressOpen() {
  constexpr double scrollSeconds = 0.2;
  // Ends a scroll that is still running from an earlier opening, so that two tweens don't move the
  // view at once.
  scrolling.Kill();
  scrolling = TweenTo(*logScroll, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, 0, scrollSeconds);
  thisWindow->Open();
}

void DuoDialogueLogWindow::OnPressClose() { thisWindow->Close(); }

void DuoDialogueLogWindow::Describe(Description& d) {
  using T = DuoDialogueLogWindow;
  d.Members<&T::thisWindow, &T::logScroll, &T::logParent, &T::titleText, &T::subTitleText, &T::OnPressClose>();
}

}  // namespace DuoDialogue
