// Z8TitleController: shows the title cards of stories.
#pragma once

#include "story/stage/story_single_controller.h"

class CanvasGroup;

namespace story {

class MissionHeaderObj;

std::string TitleText(std::string_view title);  // replaces "<br>" by line breaks

// Shows the chapter, and below it the story's name in large letters. Without a subtitle, `title` is the story's name.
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
