// ContinuousBattleStartScreen: the choice of a dungeon in the event of battles in a row (see dungeons.h), shown as a
// ring of doors, and of the party that enters it.
#pragma once

#include "former/caulis/dungeons.h"
#include "framework/windows/passing_window.h"

class CaulisEventRoomScroll;
class Image;
class Text;
namespace party {
class FigureStand;
}

namespace CaulisEvent {

// Shows how many keys entering the dungeon will cost, and asks for confirmation. The dungeon's own keys are spent
// before bought ones.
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
  void OnChangeDungeon(int num);  // 1: the next dungeon, -1: the previous one
  void CharacterSelectOpen();
  void CheckEnableDungeon();  // enters the dungeon, or says what is missing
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

void OpenCaulisEventStories();  // opens the event's stories at Home, from where the player can return to the event

}  // namespace CaulisEvent
