// StoryRallyDiningHallController: the scene "StoryRallyDiningHall" of the story rally. The player invites a character
// to the table and serves them a dish, which costs hunger points. The player earns these points on
// walks.
#pragma once

#include "data/events/story_rally/dining_hall_tables.h"
#include "data/events/story_rally/rally_info.h"
#include "engine/answer.h"
#include "engine/motion/tween.h"
#include "events/story_rally/dining_hall/ambient_voices.h"
#include "resources/scene_manager.h"

class CharaModelControllerZ8;
class Image;
class Text;
class Z8Button;
namespace Cooking {
class CookingChatController;
}

namespace StoryRally {

struct StoryRallyDiningHallTransferData : Manager::ISceneTransferData {
  StoryRallyDiningHallTransferData(Manager::EventId event, std::shared_ptr<Manager::EventStoryRallyInfo> info)
      : EventId(event), StoryRallyInfo(std::move(info)) {}
  const Manager::EventId EventId;
  const std::shared_ptr<Manager::EventStoryRallyInfo> StoryRallyInfo;  // if null, every dish is locked
};

Manager::ItemID HungerPointItem(Manager::EventId event);  // the item that counts as hunger points

class StoryRallyDiningHallController : public Component {
 public:
  void OnStart() override { StartTask(StartAsync()); }
  void OnDestroy() override { ambience.Stop(); }
  static void Describe(Description& d);

 private:
  Task<> StartAsync();
  Task<> Load();
  Task<> Receive();  // receives one guest, from the choice to the farewell
  Task<bool> Serve(int guest, int food);
  Task<> ShowGuest(int guest);
  Task<> Speak(int guest, std::string voiceName, std::string text);  // ends at a tap; the voice continues
  Task<> SpeakOfDish(int guest, int food, Manager::EventStoryRallyCookingVoiceTable::CookingVoiceType when);
  Task<> Act(std::string voiceName);  // moves the guest to this voice
  void PlayAmbience();
  void FallSilent();
  void SendGuestAway();
  Task<> PlayReceiveAnimation();
  void UpdateTopView();
  void SetUiVisible(bool isVisible);
  Task<> AwaitTap();

  void OnCallButton();
  void OnBackButton();
  void OnHomeButton();
  void OnHelpButton();
  void OnScreenTap();

  Manager::EventId event{};
  std::shared_ptr<Manager::EventStoryRallyInfo> info;
  AmbientVoices ambience;
  Ref<Image> backgroundImage, hungerPointIconImage, dishImage;
  Ref<Text> hungerPointText;
  Ref<Object> uiRootObj, uiOnTapButton, screenTap, windowParent, callBalloon, characterModelParent, plate;
  Ref<Z8Button> callButton;
  Ref<CharaModelControllerZ8> model;  // the guest's model
  Ref<Cooking::CookingChatController> chat;
  Tween callButtonFloat;
  Signal tapped;
  Work visit, acting;
};

}  // namespace StoryRally
