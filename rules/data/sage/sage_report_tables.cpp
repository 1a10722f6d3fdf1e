/*
 * Loads the comments of the sage report and files them by the type in the first column: ratings
 * and the characters' comments in maps, the replacement texts in a list that GetOtherCharaComment
 * searches.
 */
#include "data/sage/sage_report_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::sageReportCommentTable> sageReportSheet(248);

SageReportCommentTable::SageReportCommentTable(const Sheet& sheet) {
  using enum CommentType;
  for (const Row& row : sheet.Rows()) {
    const CommentType type = row[0];
    if (type < Affection || type > OtherCharacterMiniCharaComment) continue;
    // The order of the tests matters, since the second relies on type 3 being handled. A row of
    // type 1 without a character goes to affectionStringDic, one with character 22 to the list.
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
  return OrEmpty(FindRow(otherCharacterCommentList, &Info::Type, commentType, &Info::CharaId, charaId)).Comment;
}

}  // namespace Manager
