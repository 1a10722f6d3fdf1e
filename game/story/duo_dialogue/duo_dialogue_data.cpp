/*
 * Turns rows of the master data into a DuoDialogueData, which the controller then plays. A duo
 * battle becomes three pages, one for each stage, with two figures; a story rally's dialogue
 * becomes a single page with its own motions, reactions, sounds and background changes. Both place
 * their figures with PlaceInOrder, and the lines refer to them by the positions it assigns.
 */
#include "story/duo_dialogue/duo_dialogue_data.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/master/lookups.h"
#include "data/mission/mission_character_table.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "util/debug.h"

using namespace Manager;

namespace DuoDialogue {

// Pairs the table's rows with the ids by index, so GetInfos must return one row for each id, in
// the same order. The third id gets position 3.
std::vector<DuoDialogueCharaPlacement> PlaceInOrder(const std::vector<Manager::MissionCharaId>& figures) {
  std::vector<DuoDialogueCharaPlacement> charas;
  for (const MissionCharacterTable::Info& form : Store().mission_character_table->GetInfos(figures)) {
    const int index = int(charas.size());
    charas.push_back({.PositionNo = index + 1, .MissionCharaId = figures[size_t(index)], .CharaId = form.chara_id});
  }
  return charas;
}

// ---- duo battles

Lines DevereruLines(EventId event, int dialogueGroup, int dialogueSet, int stage, Manager::CharaId left) {
  Lines lines;
  for (const auto& row : Store().devereruDuoDialogueTable->GetDialogueData(event, dialogueGroup, dialogueSet, stage)) {
    const auto speaker = Manager::CharaId(row.character_id);
    // Reaction and sound keep their defaults, so these lines use the common talk sound.
    lines.push_back({.No = row.no, .CharacterId = speaker, .PositionNo = speaker == left ? 1 : 2, .Text = row.text});
  }
  return lines;
}

std::optional<DuoDialogueData> CreateDevereruDuoDialogue(int scenarioId) {
  const auto* title = Store().devereruDuoDialogueTitleTable->GetInfo(scenarioId);
  if (!title) {
    Debug::LogErrorFormat("[DuoDialogue] 掛け合いのタイトル情報が取得できません scenarioId:{}", scenarioId);
    return {};
  }
  const DevereruDataTable::Info& event = Store().devereruDataTable->GetEventInfo(title->event_id);
  DuoDialogueData data{.Title = title->title_text,
                       .BgmName = fmt::format("event_bgm_{}", int(title->event_id)),
                       .Charas = PlaceInOrder({event.mission_character_id_1, event.mission_character_id_2})};
  // The stage number advances along with the backgrounds: the second image gets the lines of stage
  // 2. Charas[0] is the left figure, whose lines get position 1, so PlaceInOrder must have
  // returned at least one figure.
  for (int stage = 1;
       const std::string& background : {event.background_image_1, event.background_image_2, event.background_image_3})
    data.Pages.push_back({background, DevereruLines(title->event_id, title->duo_dialogue_group_id,
                                                    title->dialogue_set_group, stage++, data.Charas[0].CharaId)});
  return data;
}

// ---- the story rally

static int PositionOf(Manager::CharaId speaker, const DuoDialogueData& data) {
  // A speaker without a figure gives an empty placement, whose PositionNo is 0.
  return OrEmpty(FindRow(data.Charas, &DuoDialogueCharaPlacement::CharaId, speaker)).PositionNo;
}

static std::string ConvertText(const std::string& text, bool isSageLine) {
  const std::string named = Util::SelfNameTransForm(text);
  if (!isSageLine) return named;
  // In the player's own lines, the placeholder for "I" becomes 俺 for a man and 私 otherwise. Other
  // speakers' lines keep the text as it is after the name is filled in.
  return Strings::Replace(named, "【私】", Store().main_info->gender_id == GenderId::man ? "俺" : "私");
}

std::optional<DuoDialogueData> CreateStoryRallyDuoDialogue(int duoDialogueId) {
  const auto* row = Store().eventStoryRallyDuoDialogueDataTable->GetInfo(duoDialogueId);
  const auto lines = Store().eventStoryRallyDuoDialogueTable->GetInfos(duoDialogueId);
  // A dialogue without lines counts as missing, so a returned one has at least one line to play.
  if (!row || lines.empty()) return {};
  using enum EventStoryRallyDuoDialogueDataTable::GroundVisibleType;
  DuoDialogueData data{.Type = DuoDialogueType::Multi,
                       .BgmName = row->BgmName,
                       .IsGroundVisible = row->GroundVisible != Hidden,
                       .Charas = PlaceInOrder(row->MissionCharaIds)};
  // MotionOf takes the index of the figure in MissionCharaIds, which is PositionNo - 1.
  for (size_t i = 0; i < data.Charas.size(); ++i) data.Charas[i].MotionType = row->MotionOf(i);
  DuoDialoguePageData& page = data.Pages.emplace_back(row->BackgroundName);
  for (const auto& line : lines) {
    const auto speaker = Manager::CharaId(line.CharacterId);
    page.Lines.push_back({.No = line.No,
                          .CharacterId = speaker,
                          .PositionNo = line.IsSage() ? 0 : PositionOf(speaker, data),
                          .Text = ConvertText(line.Text, line.IsSage()),
                          .Reaction = line.Reaction,
                          .SeName = line.SeName,
                          .ChangeBackgroundName = line.ChangeBackgroundName});
  }
  return data;
}

}  // namespace DuoDialogue
