// The stars and comments of the sage report, a page about what the player has done.
#pragma once

#include "core/ordered_map.h"

class Sheet;

namespace Manager {

enum class ReportCommentType : int32_t { Affection, Understanding, Character };  // for GetStarAndComment

class SageReportCommentTable {
 public:
  enum class CommentType : int32_t {  // the numbers in the sheet
    Affection = 1,
    Understanding,
    Character,
    OtherCharacterIkuseiCountComment,
    OtherCharacterMiniCharaComment,
  };
  using StarsAndComment = std::pair<int, std::string>;

  SageReportCommentTable() = default;
  explicit SageReportCommentTable(const Sheet& sheet);

  // The rating in stars and the comment. value: the total affection, the total understanding count, or the character's
  // id. Defined in game/, since it also needs the levels of affection.
  StarsAndComment GetStarAndComment(ReportCommentType commentType, int value) const;
  // For a character who can't be trained: the text in place of the value that commentType names.
  const std::string& GetOtherCharaComment(CommentType commentType, int charaId) const;

 private:
  struct OtherCharacterCommentInfo {
    CommentType Type{};
    int CharaId = 0;
    std::string Comment;
  };

  OrderedMap<int, StarsAndComment> affectionStringDic, understandingStringDic;  // by the value from which they apply
  OrderedMap<int, std::string> characterCommentStringDic;
  std::vector<OtherCharacterCommentInfo> otherCharacterCommentList;
};

}  // namespace Manager
