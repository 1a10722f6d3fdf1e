// Where the player chooses whom to fight, looks at the rival's party, and begins the battle.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "forging/formation/forging_party_info.h"

class MpMeter;
class Text;
class Z8Button;
class Z8Window;

namespace Forging {

class ForgingCommonHeaderView;
class RivalTile;

// The store's last pick has the rivals. closed: the player goes back to the formation.
void OpenRivalList(Object& parent, const ForgingPartyInfo& info, Callback<> closed);

class RivalRow : public Component {
 public:
  void Show(const Rival& rival, const ForgingPartyInfo& info, Callback<> tap);
  static void Describe(Description& d);

 private:
  void OnTap() { tap(); }

  Callback<> tap;
  Ref<RivalTile> leader;
  Ref<Text> playerName, power, winnerRank;
  Ref<Object> bonusMark;
};

class TrainingRivalListView : public Component {
 public:
  void Init(const ForgingPartyInfo& info, Callback<> closed);
  static void Describe(Description& d);

 private:
  void ShowRivals();
  Task<> PickAnew();
  void OnRefresh();
  void Close();

  ForgingPartyInfo info;
  Callback<> closed;
  Ref<Z8Window> window;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Text> ownPower;
  Ref<Object> list;
  Ref<Z8Button> refreshButton;
};

class TrainingRivalDecideView : public Component {
 public:
  void Init(const ForgingPartyInfo& info, const Rival& rival);
  static void Describe(Description& d);

 private:
  Task<> Fight();
  void Start();
  void Close();

  ForgingPartyInfo info;
  Rival rival;
  Ref<Z8Window> window;
  Ref<Text> playerName, ownPower, rivalPower;
  Ref<Object> members;
  Ref<MpMeter> mpMeter;
  Ref<Z8Button> startButton;
};

}  // namespace Forging
