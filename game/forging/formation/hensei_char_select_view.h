// HenseiCharSelectView: chooses the characters of one position of a party in the training ground.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"
#include "forging/formation/forging_party_info.h"

class Image;

namespace party {
class FigureStand;
class ParameterStrip;
}  // namespace party

namespace Forging {

class MemberTile;

class HenseiCharSelectView : public Component {
 public:
  // selectPos: the place that a tap fills; with NineSlots::bulk taps fill and empty the position's places in turn.
  // closed gets the party's members.
  void Init(const ForgingPartyInfo& info, MissionCharaPosition position, int selectPos,
            Callback<Awakened::NineSlots> closed);
  static void Describe(Description& d);

 private:
  void SetUpModel();
  void NormalClick(int rowId);
  void AskToMove(int rowId);
  void UpdatePartyMember(int rowId);
  void SelectPlace(int slot);
  void Show(int rowId);
  void Close();

  ForgingPartyInfo info;
  MissionCharaPosition missionCharaPos{};
  int selectPos = 0;
  Callback<Awakened::NineSlots> closed;

  Ref<party::PartyMiniCharaBaseWindow> baseWindow;
  Ref<Image> positionBackImage, positionMark;
  Ref<Text> missionPositionLabelText, charaNameText, powerRankText, scoreRankText;
  Ref<party::FigureStand> figure;
  Ref<party::ParameterStrip> parameters;
  std::vector<Ref<MemberTile>> places;
  std::vector<Ref<Object>> selectPositionLabels;
};

}  // namespace Forging
