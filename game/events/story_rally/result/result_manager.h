// ResultManager: reports a finished walk of the story rally to the server and shows its rewards, one window after
// another. Then it returns to the event's top screen.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/task.h"
#include "events/story_rally/scene/rally_scene.h"
#include "net/story_rally_api.h"

class PresentItem;
class Text;
class Z8Button;
class Z8Window;
namespace Cooking {
class FaceRow;
}

namespace StoryRally {

class EffectiveSelectCharacterController;

class ResultManager : public Component {
 public:
  Task<> Play(RallyRun run, std::shared_ptr<Manager::EventStoryRallyInfo> progress,
              Ref<EffectiveSelectCharacterController> companion);
  static void Describe(Description& d);

 private:
  using ResultInfo = Manager::EventStoryRallyTurnClearAPI::ResultInfo;
  void ShowRewards(const ResultInfo& result, int bonus);
  void AddReward(const Manager::RewardInfo& reward, std::string label);
  Task<> ShowFrontWindows(ResultInfo result, int group);
  Task<> ShowTreasure(int group, int item);
  Task<> ShowFood(int food);
  Task<> ShowPoints(int points);
  Task<> ShowNotice(std::string title, std::string picture, std::string text);
  void OnClose();

  Ref<Z8Window> resultWindow;
  Ref<Object> figureFrame, rewardParent, windowParent;
  Ref<Text> commentText;
  Ref<Z8Button> closeButton;
  Signal closed;
};

// Announces something new with a large picture.
class RallyNotice : public Component {
 public:
  // faces: the ids of characters whose faces appear below the text. The signal is given when the player closes it.
  Signal Open(std::string title, std::string picture, std::string text, const std::vector<int>& faces);
  static void Describe(Description& d);

 private:
  void OnClose();

  Ref<Z8Window> window;
  Ref<Text> titleText, messageText;
  Ref<Image> image;
  Ref<Cooking::FaceRow> cooks;
  Signal closed;
};

}  // namespace StoryRally
