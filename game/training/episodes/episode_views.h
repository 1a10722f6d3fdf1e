// The pictures of an episode, the plate with its title, and the buttons over a still.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class Image;
class Text;

namespace story {
class Command;
class StoryImage;
class Z8ImageController;
}  // namespace story

namespace Ikusei {

class FadingPanel;

class EpisodeImageView : public Component {
 public:
  std::function<void(bool isStill)> onStill;  // called when the script begins or ends to show only a still

  void PlayCommand(const story::Command& command, float playSpeed);  // playSpeed 0: shows the final state at once
  story::StoryImage* GetEpisodeImage(const std::string& name) const;
  void Clear();
  static void Describe(Description& d);

 private:
  Ref<story::Z8ImageController> images;
};

class EpisodeTitleView : public Component {
 public:
  void Show(const std::string& title, std::string_view type, std::string_view iconName);
  void Hide();
  void SetEnableSkipBanner(bool isEnable);
  static void Describe(Description& d);

 private:
  Ref<Object> frame;
  Ref<Image> icon;
  Ref<Text> episodeType, episodeTitle;
  Ref<FadingPanel> skipBanner;
};

class StillView : public Component {
 public:
  Event<bool> onShowOnlyStill;  // the player wants to hide everything else, or to see it again

  void SetShown(bool isShown);
  static void Describe(Description& d);

 private:
  void ShowOnlyStill(bool isOnly);

  Ref<Object> offButton, onButton;
};

}  // namespace Ikusei
