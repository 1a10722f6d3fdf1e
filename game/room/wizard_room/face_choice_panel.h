// The list in which the player chooses a character's facial expression for their room.
#pragma once

#include "data/house/room_tables.h"

class ScrollView;

void AddNewFaceId(Manager::CharaId chara, int face);  // marks a newly unlocked face until the player has seen the panel

class WizardRoomFaceChoiceElement : public Component {
 public:
  void Initialize(bool isReleased, bool isNew, Manager::RoomRewardMotionTable::Info face, std::function<void()> onTap);
  void SetColor(bool isChoiced);
  static void Describe(Description& d);

  Manager::RoomRewardMotionTable::Info info;

 private:
  Ref<Image> image;
  Ref<Text> faceNameText;
  Ref<Object> newIcon, lockIcon, chosenMark;
  Asset<Sprite> choiceSpr, notChoiceSpr;
};

class WizardRoomFaceChoicePanel : public Component {
 public:
  using FaceAndBody = Callback<const std::string&, const std::string&>;  // receives the names of a face and a motion
  // faceSprite: the character's icon. playngExpName: the face that the character is showing. onPreview runs after each
  // choice, onClose with the last one when the player closes the panel.
  void Init(Manager::CharaId chara, bool isAdult, const Asset<Sprite>& faceSprite, std::string playngExpName,
            FaceAndBody onPreview, FaceAndBody onClose);
  static void Describe(Description& d);

 private:
  void AddElement(const Manager::RoomRewardMotionTable::Info& face, int needed);
  void ChangeEleColor();
  void OnTapCloseButton();
  void OnTapUnderButton();

  Ref<Image> charaFaceIcon;
  Ref<Text> charaCountText, countText, descText;
  Ref<ScrollView> scrollRect;
  std::vector<Ref<WizardRoomFaceChoiceElement>> eleList;
  Manager::CharaId charaId{};
  std::string playingFaceName, playingBodyName = "idle_basic";
  FaceAndBody callback, callback_close;
};
