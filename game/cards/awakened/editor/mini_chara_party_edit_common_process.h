// MiniCharaPartyEditCommonProcess: what all editors of ten-slot parties share: tabs, slots, the leader's figure, sums,
// automatic formation and the skill check. Call PartyMiniCharaDataManager::InitPartyEdit first, which prepares the
// model. There is no cancel: every exit saves.
#pragma once

#include "cards/awakened/character_views.h"
#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "resources/held_edits.h"

class ChipGroup;
class Z8Window;

namespace party {

// One slot of a party; its template has the style "awakened.slot".
class PartyMiniBanner : public Component {
 public:
  // isCounted: it is this member's event bonus that counts for the party.
  void Init(int row_id, bool show_tokkou, bool isCounted);
  void RivalInit(const MyMiniInfo& info);  // for any player's character; shows no event bonus
  Z8Button& Button() const;
};

class MiniCharaPartyEditCommonProcess : public Component {
 public:
  // callback runs when all is saved and the editor closes, onRedrawn when another party is shown or this one has
  // changed. tokkouActiveFlag: shows event bonuses.
  void Init(Callback<> callback, bool tokkouActiveFlag, Callback<> onRedrawn);
  void Open(Callback<> callback = {});  // callback: runs when the window has opened
  void RefreshBunnerCard();             // shows the party anew; call it after a change of the draft
  MiniPartyDraft& Draft() const { return dataManager->draft; }

  Callback<> tutorial;  // runs when a slot has been filled, so that the guide goes on
  // Runs when the player has looked at a member's details, as the guide has asked. If it is empty, the guide asks them
  // to do so while they choose a member.
  Callback<> detailsTutorial;

  void SkillInfo();
  void SetAutoParty();
  void Close();
  void OnDisable() override { SaveParties(); }
  static void Describe(Description& d);

 private:
  void OpenParty(int partyNum);  // partyNum: from 0
  void SetLeader();
  void NormalClick(int pos);
  void LongClick(int pos);
  void SaveParties() const;

  Ref<Z8Window> window;
  Ref<ChipGroup> partyTab;
  std::vector<Ref<PartyMiniBanner>> miniCharaBanners;  // indexed by slot
  Ref<FigureStand> leaderCharaParent;
  Ref<Image> teamRankImage;
  Ref<Text> teamRankNameText, allParamText, tokkouText;
  std::vector<Ref<Text>> paramsText;

  std::shared_ptr<PartyMiniCharaDataManager> dataManager;
  Callback<> closeCallback, onRedrawn;
  bool showTokkou = false;
  Manager::HeldEdits heldEdits{*this, [this] { SaveParties(); }};
};

}  // namespace party
