/*
 * Turns a reply into the figures of the sage report and loads the sheet with its comments. The
 * constructor of SageReportInfo hands each section of the reply to a Read function of its own.
 * SageReportCommentTable sorts its rows by type into maps and a list, and GetOtherCharaComment
 * searches that list.
 */
#include "data/sage/sage_report.h"

#include <numeric>

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/reply.h"

namespace Manager {

static const SheetOf<&MasterTables::sageReportCommentTable> sageReportSheet(248);

// ---- the figures

static std::string DayOf(const std::string& time) {
  if (const auto date = DateTime::Parse(time)) return date->ToText("yyyy/MM/dd");
  // A text that can't be parsed as a date is cut at its first space and gets slashes for its
  // dashes. Without a space, find returns npos and substr keeps the whole text.
  return Strings::Replace(time.substr(0, time.find(' ')), "-", "/");
}

static SageReportInfo::UserInfo ReadUser(const Json& data) {
  return {data.String("user_name"), data.Int("user_login_day"), data.Int("user_rank"),
          DayOf(data.String("created_time"))};
}

static SageReportInfo::TrainingInfo ReadTraining(const Json& data) {
  // A null section gives the default record, while a filled one starts with true.
  if (data.IsNull()) return {};
  return {true, data.Int("max_play_count_resin_id"), data.Int("max_play_count")};
}

static SageReportInfo::DisasterInfo ReadDisasters(const Json& data) {
  if (data.IsNull()) return {};
  const std::vector<int> wins = Reply::ToList(data["win_counts"]);
  // The last value is the total that the reply doesn't state: wins of 3, 0 and 5 give 8.
  return {true, data.Int("max_win_count_event_id"), data.Int("max_win_count"), wins,
          std::accumulate(wins.begin(), wins.end(), 0)};
}

static SageReportInfo::HomeCharacterInfo ReadCharacter(const Json& data) {
  constexpr int untrainable = 22;
  const int id = data.Int("character_id");
  // For this character just the id is filled in, and the other figures of the section aren't read.
  if (id == untrainable) return {id};
  return {id, data.Int("training_count"), data.Int("mission_char_id"), data.Int("affection"),
          data.Int("understanding_count")};
}

static SageReportInfo::ScenarioInfo ReadStories(const Json& data) {
  SageReportInfo::ScenarioInfo info;
  const auto take = [&](std::string_view kind, int& read, int& unlocked) {
    // The inner assignment runs first, so one read sets the figure of this kind and adds it to the
    // total.
    info.allReadCount += read = data[kind].Int("read_count");
    info.allUnlockedCount += unlocked = data[kind].Int("unlocked_count");
  };
  take("main", info.mainReadCount, info.mainUnlockedCount);
  take("event", info.eventReadCount, info.eventUnlockedCount);
  take("char", info.characterReadCount, info.characterUnlockedCount);
  return info;
}

SageReportInfo::SageReportInfo(const Json& data)
    : user_info(ReadUser(data["user_info"])),
      training_info(ReadTraining(data["training_info"])),
      disaster_info(ReadDisasters(data["disaster_info"])),
      home_character_info(ReadCharacter(data["home_character_info"])),
      scenario_info(ReadStories(data["scenario_info"])) {}

// ---- the comments

SageReportCommentTable::SageReportCommentTable(const Sheet& sheet) {
  using enum CommentType;
  // Types 1 and 2 are ratings if the row names no character: row[1] is the key, row[2] the stars.
  // If it names one, the row is that character's own text and joins types 4 and 5 in the list.
  for (const Row& row : sheet.Rows()) {
    const CommentType type = row[0];
    if (type < Affection || type > OtherCharacterMiniCharaComment) continue;
    if (type == Character)
      AddOnce(characterCommentStringDic, row[3], row[4]);
    else if (type < Character && row[3].IsEmpty())
      AddOnce(type == Affection ? affectionStringDic : understandingStringDic, row[1],
              {row[2].As<int>(), row[4].As<std::string>()});
    else
      otherCharacterCommentList.push_back({.Type = type, .CharaId = row[3], .Comment = row[4]});
  }
}

const std::string& SageReportCommentTable::GetOtherCharaComment(CommentType commentType, int charaId) const {
  using Info = OtherCharacterCommentInfo;
  // Without a matching row the comment is empty. The reference otherwise points into this table,
  // so don't keep it beyond the table's life.
  return OrEmpty(FindRow(otherCharacterCommentList, &Info::Type, commentType, &Info::CharaId, charaId)).Comment;
}

}  // namespace Manager
