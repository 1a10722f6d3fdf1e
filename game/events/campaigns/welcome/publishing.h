// The windows of the welcome campaign in which a veteran recommends an event story and receives an invitation code.
#pragma once

#include "data/stories/event_scenario_shibori.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Text;

namespace Home {
class SelectStoryShortBanner;
}

namespace WelcomeCp {

// Lists the event stories to choose from. Closes itself once the code has been published.
class WelcomeCpCodeWindow : public PassingWindow {
 public:
  void Init(Callback<> publishSuccessCallback);
  static void Describe(Description& d);

 private:
  void OnBannerClickEvent(int chapterId);
  void RefineButtonEvent();
  void ScenarioRefine();
  void OnDecideButtonEvent();

  Ref<Object> content, noStoryText, okCover;
  std::vector<Ref<Home::SelectStoryShortBanner>> banners;
  Manager::StorySelectData::EventScenarioShibori eventScenarioShibori;
  int select_chapter_id = 0;
  Callback<> published;
};

// Shows the code, with buttons that copy and share it.
class WelcomeCodePanel : public Component {
 public:
  void Show(std::string welcomeCode);
  static void Describe(Description& d);

 private:
  void OnClickCopy();
  void OnClickShare();

  Ref<Text> codeText;
  std::string code;
};

class WelcomeCodeShareWindow : public PassingWindow {
 public:
  void Init(std::string welcomeCode);
  static void Describe(Description& d);

 private:
  Ref<WelcomeCodePanel> code;
};

}  // namespace WelcomeCp
