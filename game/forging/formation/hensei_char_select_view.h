// HenseiCharSelectView: chooses the characters of one position of a party in the training ground.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"
#include "forging/formation/forging_party_info.h"

class Image;
class RichTextDropdownExtension;
class Z8TabButton;

namespace party {
class CharacteristicGrid;
class FigureStand;
class ParameterStrip;
class SkillPanel;
}  // namespace party

namespace Forging {

class MemberTile;

class HenseiCharSelectView : public Component {
 public:
  // selectPos: which of the position's places a tap fills, from 0; with NineSlots::bulk, a tap fills the first empty
  // place or removes the character. onChosen gets the party's members after each choice.
  void Init(const ForgingPartyInfo& info, MissionCharaPosition position, int selectPos,
            Callback<Awakened::NineSlots> onChosen, Callback<> onClosed);
  static void Describe(Description& d);

 private:
  void SetUpModel();
  void NormalClick(int rowId);
  void AskToMove(int rowId);
  void UpdatePartyMember(int rowId);
  void SelectPlace(int slot);
  void BindDisplayChoice();
  void Show(int rowId);
  void ShowDetails(const Manager::MyMiniInfo& character);
  void ShowFavorite();
  void UpdateFavorite();
  void OnTabButton(int tab);
  void Close();

  ForgingPartyInfo info;
  MissionCharaPosition missionCharaPos{};
  int selectPos = 0;
  Callback<Awakened::NineSlots> chosen;
  Callback<> closed;

  Ref<party::PartyMiniCharaBaseWindow> baseWindow;
  int shownRow = Awakened::noRow, saveTabId = 0;
  Ref<Image> positionBackImage, positionMark, favoriteIcon, powerRankIcon, scoreRankIcon;
  Ref<Text> missionPositionLabelText, charaNameText, powerRankText, scoreRankText;
  Ref<Object> area, rarityIcons, imageContaine;  // imageContaine: says that nobody is chosen
  Ref<party::FigureStand> figure;
  std::vector<Ref<Z8TabButton>> tabImgs;
  std::vector<Ref<Object>> tabObjects;
  Ref<party::ParameterStrip> parameters;
  std::vector<Ref<Image>> stageIcons;  // arrows at the parameters that the stage raises or lowers
  Ref<party::CharacteristicGrid> characteristics;
  Ref<party::SkillPanel> leaderSkill, memberSkill;
  Ref<Text> leaderSkillName, memberSkillName;
  Ref<RichTextDropdownExtension> displayChangeDropDown;
  std::vector<Ref<MemberTile>> places;
  std::vector<Ref<Object>> selectPositionLabels;
};

}  // namespace Forging
