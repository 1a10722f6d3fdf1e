#include "data/sage/sage_report.h"

#include "data/characters/love_tables.h"
#include "data/data_manager.h"

namespace Manager {

// ---- the comments

using StarsAndComment = SageReportCommentTable::StarsAndComment;

static StarsAndComment LastReached(const OrderedMap<int, StarsAndComment>& steps, int value) {
  StarsAndComment reached;
  for (const auto& [threshold, step] : steps)
    if (threshold <= value) reached = step;
  return reached;
}

StarsAndComment SageReportCommentTable::GetStarAndComment(ReportCommentType commentType, int value) const {
  switch (commentType) {
    case ReportCommentType::Affection:
      return LastReached(affectionStringDic, Store().loveLevelTable->GetInfoByLove(value).level);
    case ReportCommentType::Understanding:
      return LastReached(understandingStringDic, value);
    case ReportCommentType::Character:
      return {0, characterCommentStringDic.Get(value)};
  }
  return {};
}

}  // namespace Manager
