// Z8TitleController: the title cards of stories.
#pragma once

#include "story/stage/story_single_controller.h"

class CanvasGroup;

namespace story {

class MissionHeaderObj;

std::string TitleText(std::string_view title);  // with line breaks for "<br>"

// The chapter, with the story's own name in large letters below it. A title without a subtitle is the story's own.
void ShowTitles(Text& chapter, Text& name, const std::string& title, const std::string& subTitle);

class StoryTitleObj : public Component {
 public:
  static void Describe(Description& d);

  Ref<Text> title_text, subtitle_text;
  Ref<CanvasGroup> canvas_group;
};

class Z8TitleController : public StorySingleController {
 public:
  void Init() override;
  Task<> PlayWaitCommand(Command command) override;
  void FadeMissionHeader();
  bool CheckMission() const { return isMission; }

  Ref<MissionHeaderObj> headerObj;
  bool isMission = false;

 private:
  Ref<StoryTitleObj> card;
};

}  // namespace story
