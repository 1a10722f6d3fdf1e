// SelectMiniCharaView: fills the slots of one position of the draft's current party, or its leader's slot.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"

class Image;
class RichTextDropdownExtension;
class StageBuffMarkView;
struct MiniTutorialStep;

namespace party {

class FigureStand;
class PartyMiniBanner;

class SelectMiniCharaView : public Component {
 public:
  void Init(int selectPos, Manager::MissionCharaPosition missionPos, Callback<> callback);  // callback: it closes
  void Open();
  Callback<> tutorial;         // the guide goes on once this has closed
  bool asksForDetails = true;  // it wants the player to look at a character before the choice
  void MiniCharaClick(int pos);
  static void Describe(Description& d);

 private:
  MiniPartyDraft& Draft() const { return baseWindow->Model().draft; }
  int& RowAt(int pos) const;
  void BindDisplayChoice();
  void ShowParamMarkUi();  // what the coming mission's stage favours
  void NormalClick(int rowId);
  void Place(int rowId);
  void AskToMove(int rowId, Manager::MissionCharaPosition from);
  void ShowSlots(int comparedRow);  // the marks show how the selected slot's character differs from that one
  void Close();

  void PlayTutorial();      // the guide lets the player look at a character
  void PlayNextTutorial();  // and then choose it
  std::vector<MiniTutorialStep> ChoiceSteps() const;
  void PutSuggestionFirst();

  Ref<PartyMiniCharaBaseWindow> baseWindow;
  std::vector<Ref<Object>> miniCharaParent;  // these three by select position
  std::vector<Ref<FigureStand>> figures;
  std::vector<Ref<PartyMiniBanner>> miniCharaBanners;
  std::vector<Ref<Text>> paramsText;
  std::vector<Ref<Image>> upOrDownImg;
  std::vector<Ref<StageBuffMarkView>> stageBuffMarks;
  std::vector<Ref<Object>> PreMissionTutorialPass2;  // what closes the view
  Ref<Text> positionAllParamVal, positionName;
  Ref<Image> positionBaggieImage, positionBackImage;
  Ref<Object> area, kirakiraObj;
  Ref<RichTextDropdownExtension> displayChangeDropDown;

  Manager::MissionCharaPosition missionCharaPos{};
  int selectPos = -1;
  int suggestedRow = Awakened::noRow;  // by the guide
  bool isSkipToNextPass = false;       // the guide waits for a character to be placed
  Callback<> closeCallback;
};

}  // namespace party
