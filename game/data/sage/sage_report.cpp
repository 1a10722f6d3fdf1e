/*
 * Turns a reply into the figures of the sage report, and picks the stars and comment that go with
 * a figure. The constructor hands each section to its own reader; training and disasters may be
 * null, which leaves isHaveData false. The readers fill most structs by position, so the order of
 * the values here must match the order of the fields in the header. GetStarAndComment works apart
 * from this, on one value and the table's own steps.
 */
#include "data/sage/sage_report.h"

#include <numeric>

#include "core/text.h"
#include "data/characters/love_tables.h"
#include "data/data_manager.h"
#include "data/reply.h"

namespace Manager {

// ---- the figures

static std::string DayOf(const std::string& time) {
  if (const auto date = DateTime::Parse(time)) return date->ToText("yyyy/MM/dd");
  // For text that DateTime cannot parse: "2021-04-05 10h" is cut at the space and becomes
  // "2021/04/05". Without a space the whole text is kept.
  return Strings::Replace(time.substr(0, time.find(' ')), "-", "/");
}

static SageReportInfo::UserInfo ReadUser(const Json& data) {
  return {data.String("user_name"), data.Int("user_login_day"), data.Int("user_rank"),
          DayOf(data.String("created_time"))};
}

static SageReportInfo::TrainingInfo ReadTraining(const Json& data) {
  if (data.IsNull()) return {};
  return {true, data.Int("max_play_count_resin_id"), data.Int("max_play_count")};
}

static SageReportInfo::DisasterInfo ReadDisasters(const Json& data) {
  if (data.IsNull()) return {};
  const std::vector<int> wins = Reply::ToList(data["win_counts"]);
  // The total is summed here: wins of 5, 3, 2 and 1 give 11.
  return {true, data.Int("max_win_count_event_id"), data.Int("max_win_count"), wins,
          std::accumulate(wins.begin(), wins.end(), 0)};
}

static SageReportInfo::HomeCharacterInfo ReadCharacter(const Json& data) {
  constexpr int untrainable = 22;
  const int id = data.Int("character_id");
  // Keeps the id alone: the other figures stay 0 and their members are not read.
  if (id == untrainable) return {id};
  return {id, data.Int("training_count"), data.Int("mission_char_id"), data.Int("affection"),
          data.Int("understanding_count")};
}

static SageReportInfo::ScenarioInfo ReadStories(const Json& data) {
  SageReportInfo::ScenarioInfo info;
  const auto take = [&](std::string_view kind, int& read, int& unlocked) {
    // Stores the count and adds it to the total in one go: 10 main, 5 event and 3 character
    // stories make allReadCount 18.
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

using StarsAndComment = SageReportCommentTable::StarsAndComment;

// Returns the last step whose threshold is not above value, so the steps must come in rising
// order. With thresholds 1, 5 and 10, a value of 7 gives the step of 5; a value of 0 reaches none
// and gives a default StarsAndComment.
static StarsAndComment LastReached(const OrderedMap<int, StarsAndComment>& steps, int value) {
  StarsAndComment reached;
  for (const auto& [threshold, step] : steps)
    if (threshold <= value) reached = step;
  return reached;
}

StarsAndComment SageReportCommentTable::GetStarAndComment(ReportCommentType commentType, int value) const {
  switch (commentType) {
    case ReportCommentType::Affection:
      // These steps go by level, so the love value is turned into its level first.
      return LastReached(affectionStringDic, Store().loveLevelTable->GetInfoByLove(value).level);
    case ReportCommentType::Understanding:
      return LastReached(understandingStringDic, value);
    case ReportCommentType::Character:
      // Here value is the key itself, not a figure to compare with thresholds, and there are no
      // stars.
      return {0, characterCommentStringDic.Get(value)};
  }
  return {};
}

}  // namespace Manager
