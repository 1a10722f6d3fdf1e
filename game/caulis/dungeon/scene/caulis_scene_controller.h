// CaulisSceneController: the scene "CaulisDungeon", in which the party runs through an ordeal room. For a new run, it
// requests the map from the server; an unfinished run continues from its save.
#pragma once

#include "caulis/dungeon/rooms/room_play.h"

class CanvasGroup;
class Image;
class Text;

namespace CaulisEvent {

class CaulisResultController;
class CutinBanner;
class CaulisDisasterController;
class DungeonDoor;
class DungeonMapController;
class DungeonPartyCharaController;

class CaulisSceneController : public Component, public RoomStage {
 public:
  void OnStart() override { StartTask(Begin()); }

  // ---- the header and the footer
  void OpenMenu();
  void OpenHelpWindw();
  void OpenSkillWindow();
  void CreateBeastDetailWindow();
  void Rest();
  void OnClickGiveup();

  static void Describe(Description& d);

 private:
  Task<> Begin();
  Task<bool> StartOrResume();
  Task<bool> StartRun();
  Task<bool> DropUnreadableRun();
  Task<> Load();
  Task<> PlayOn(DungeonPlace target);
  // rests: the party is between rooms, and the player may choose the next one and use the menus.
  void SetResting(bool rests);
  void CommentOnWay();
  Task<> GiveUp();
  Task<> OpenResult();
  Task<> ShowSuperiorBattle();
  void OnClickRoom(DungeonPlace place);
  void OnLongClickRoom(DungeonPlace place);
  void CountTreasures(int normal, int rare);
  void ShowMember(int member);
  void ShowDamage(int member, int lost);
  std::string RoomName() const;

  // ---- RoomStage
  void Save() override;
  Task<> Walk(DungeonPlace place) override;
  Task<> PlayCutin(CutinData data, bool enableSkip) override;
  Task<> AnimateTreasure(std::vector<bool> isRareList) override;
  Task<> ShowTrap(int member, int lost) override;
  Task<> ShowBattle() override;
  Task<> Lose(std::optional<DungeonRun::Disaster> disaster, int remainHp) override;
  Task<> ChooseBlessing(Manager::CaulisBeastBlessingType offered, KeepBlessing keep) override;
  void Sound(DungeonSeType seType) override { PlaySe(seType); }
  void Voice(DungeonVoiceType type, std::vector<Manager::CharaId> charas) override { PlayVoice(type, charas); }
  void ShowHeal(DungeonRun::HpGain gain) override;
  void ShowDone(DungeonPlace place) override;
  void ShowParty() override;
  Task<> ShowSkill(Manager::CaulisSkillType type, bool isNew) override;
  void ShowBlessing() override;
  void ShowSympathy(int exp) override;

  Ref<Image> background;
  Ref<DungeonMapController> mapController;
  Ref<DungeonPartyCharaController> partyCharaController;
  Ref<CutinBanner> cutinController;
  Ref<CaulisDisasterController> disasterController;
  Ref<DungeonDoor> door;
  Ref<CaulisResultController> resultController;
  Ref<Object> ingameObject, windows, tresureboxN, tresureboxR;
  Ref<Text> dungeonNameText, tresureboxNCountText, tresureboxRCountText;
  std::vector<Ref<CanvasGroup>> restingButtons;

  std::optional<DungeonRun> run;
  std::optional<RoomPlay> play;
  bool isNew = false;  // the run has just started, and wasn't resumed from a save
  bool canMapMove = false;
  int tresureboxNCount = 0, tresureboxRCount = 0;  // the counts that are currently shown
};

}  // namespace CaulisEvent
