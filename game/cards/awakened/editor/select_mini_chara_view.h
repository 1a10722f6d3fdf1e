// SelectMiniCharaView: chooses the members for one position of the draft's current party, or its leader.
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
  // selectPos: the place to fill within the position, from 0. callback runs as the view closes.
  void Init(int selectPos, Manager::MissionCharaPosition missionPos, Callback<> callback);
  void Open();
  Callback<> tutorial;         // runs when this view has closed, so that the guide goes on
  bool asksForDetails = true;  // the guide lets the player look at a character's details before the choice
  void MiniCharaClick(int pos);
  static void Describe(Description& d);

 private:
  MiniPartyDraft& Draft() const { return baseWindow->Model().draft; }
  int& RowAt(int pos) const;
  void BindDisplayChoice();
  void ShowParamMarkUi();  // marks what the coming mission's stage favours
  void NormalClick(int rowId);
  void Place(int rowId);
  void AskToMove(int rowId, Manager::MissionCharaPosition from);
  // Marks show how the parameters of the selected slot's character differ from those of comparedRow.
  void ShowSlots(int comparedRow);
  void Close();

  void PlayTutorial();      // the guide asks the player to look at a character
  void PlayNextTutorial();  // then it asks them to choose it
  std::vector<MiniTutorialStep> ChoiceSteps() const;
  void PutSuggestionFirst();

  Ref<PartyMiniCharaBaseWindow> baseWindow;
  std::vector<Ref<Object>> miniCharaParent;  // this and the next two are indexed by the place in the position
  std::vector<Ref<FigureStand>> figures;
  std::vector<Ref<PartyMiniBanner>> miniCharaBanners;
  std::vector<Ref<Text>> paramsText;
  std::vector<Ref<Image>> upOrDownImg;
  std::vector<Ref<StageBuffMarkView>> stageBuffMarks;
  std::vector<Ref<Object>> PreMissionTutorialPass2;  // the button that closes the view
  Ref<Text> positionAllParamVal, positionName;
  Ref<Image> positionBaggieImage, positionBackImage;
  Ref<Object> area, kirakiraObj;
  Ref<RichTextDropdownExtension> displayChangeDropDown;

  Manager::MissionCharaPosition missionCharaPos{};
  int selectPos = -1;
  int suggestedRow = Awakened::noRow;  // the character that the guide suggests
  bool isSkipToNextPass = false;       // the guide waits for a character to be placed
  Callback<> closeCallback;
};

}  // namespace party
