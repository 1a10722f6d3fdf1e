// ContinuousBattleStartScreen: the gates of the event of battles in a row, as a ring, and the party that goes in.
#pragma once

#include "caulis/continuous/dungeons.h"
#include "framework/windows/passing_window.h"

class CaulisEventRoomScroll;
class Image;
class Text;
namespace party {
class FigureStand;
}

namespace CaulisEvent {

// What entering costs: the dungeon's own keys first, then bought ones.
class ContinuousBattleUseKeyWindow : public PassingWindow {
 public:
  void InitOpen(const ContinuousBattlePreScreenData& data, Callback<> onOk);
  void Ok();
  static void Describe(Description& d);

 private:
  Ref<Text> descriptionText, paidKeyBeforeCountText, paidKeyAfterCountText, freeKeyBeforeCountText,
      freeKeyAfterCountText;
  Ref<Image> itemIconImage;
  Ref<Object> buyKeyObject;
  Callback<> agreed;
};

class ContinuousBattleStartScreen : public PassingWindow {
 public:
  void OpenInit(ContinuousBattlePreScreenData& data, Callback<> backAction);
  void OnChangeDungeon(int num);  // 1: the next one
  void CharacterSelectOpen();
  void CheckEnableDungeon();  // the way in, if nothing is missing
  void OnStoryCollection();
  void OnHelp();
  static void Describe(Description& d);

 private:
  void OnClosed() override { backAction(); }
  void ViewUpdate();
  void ShowGates();
  void ShowParty();
  void GoDungeon();

  Ref<CaulisEventRoomScroll> gateScroll;
  std::vector<Ref<Object>> doors;  // left, middle, right
  std::vector<Ref<Image>> doorImages, doorMasks;
  std::vector<Ref<party::FigureStand>> miniCharas;
  Ref<Text> dungeonTypeText, useKeyText, keyCountText, eventPointText, requiredCharacterText, ScenarioCollectText,
      powerText, hpText;
  Ref<Object> unlockObject, doorCharBubble, ScenarioCollectButton, partyView, partyEditButton, goContinuousBattleButton;

  ContinuousBattlePreScreenData* data = nullptr;
  Callback<> backAction;
};

void OpenCaulisEventStories();  // on Home; from there the player comes back to the event

}  // namespace CaulisEvent
