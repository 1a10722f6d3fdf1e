// Comments on dishes in the record book. They contain blanks for which the player chooses phrases: "#1" stands for the
// first blank.
#pragma once

#include "data/events/story_rally/dining_hall_tables.h"
#include "data/events/story_rally/rally_info.h"
#include "engine/component.h"

class RichTextDropdownExtension;
class Text;

namespace StoryRally {

struct CommentSegment {
  std::string text;      // empty for a blank
  int selectAreaNo = 0;  // the number of the blank; 0 for a piece of text
  std::vector<Manager::EventStoryRallyFoodCommentTable::Info> options;  // the phrases for the blank
  int selectedIndex = 0;
};
std::vector<CommentSegment> ReadComment(std::string_view comment, const Manager::StoryRallySageBookInfo::FoodInfo& food,
                                        const Manager::EventStoryRallyFoodCommentTable& phrases);

// The part of a segment that fits into one line.
struct CommentPiece {
  size_t segment = 0;  // the index of the segment
  std::string text;
  int line = 0;
  float x = 0, width = 0;
};
using WidthOf = std::function<float(std::string_view text)>;
// Breaks a comment into lines. A line can break between any two letters, but not within a blank. `letters` measures
// plain text, `blank` a blank that contains the given phrase.
std::vector<CommentPiece> LayOutComment(const std::vector<CommentSegment>& segments, float width,
                                        const WidthOf& letters, const WidthOf& blank);

class StoryRallySageBookCommentView : public Component {
 public:
  using OnSelect = std::function<void(int selectAreaNo, int commentId)>;
  void SetComment(std::vector<CommentSegment> segments, OnSelect onSelect);
  static void Describe(Description& d);

 private:
  void AddBlank(const CommentPiece& piece, float top);

  Ref<Text> measureText;
  std::vector<CommentSegment> segments;
  OnSelect onSelect;
};

}  // namespace StoryRally
