// ScenarioCardSelectWindow: the choice of the card that a run will train. A tap previews a card; only OK stores it.
#pragma once

#include "data/cards/character_card_table.h"
#include "engine/asset.h"
#include "framework/controls/z8_button.h"

class CharaModelControllerZ8;
class Image;
class Outline;
class Sprite;
class Text;

namespace party {
class IkuseiCardListView;
struct IkuseiCardInfo;
}  // namespace party

class ScenarioCardSelectWindow : public Component {
 public:
  // okCallback runs when the choice is saved. doCloseCallbackWithoutCloseWin: the back button runs backCallback, but
  // doesn't close the window.
  void Init(Callback<> okCallback, Callback<> backCallback, bool doCloseCallbackWithoutCloseWin);
  void Open(Callback<> callback);  // callback: the window has opened

  // ---- for tutorials
  Object& GetScrollArea() const;
  Object& GetPreviewedCard() const;
  Z8Button& GetOkButton() const { return *okButton; }
  // An invisible button over the whole screen, on which the player taps while a tutorial lets characters walk by.
  Z8Button& GetCharacterMoveScreen() const { return *charaMoveScreenCurtain; }
  Task<> UntilCharacterMoveScreenIsTapped();  // also switches this button on, until the tap
  Callback<> onChoice;  // runs when a card is chosen, and at once for the card that is shown already

  static void Describe(Description& d);

 private:
  void ClickCard(const party::IkuseiCardInfo& info);
  void LongClickCard(const party::IkuseiCardInfo& info);
  void SetDummyScenarioCard(int rowId);  // previews the card in this row of the player's
  void ShowParameters(const std::vector<int>& values);
  void ShowModel(const Manager::CharacterCardTable::Info& card);
  void HideCharacterMoveScreen();
  Callback<> Redraw();

  Ref<party::IkuseiCardListView> cardAllView;
  std::array<Ref<Text>, 5> parameterTexts;
  Ref<Text> cardTextName, characterTextName;
  Ref<Outline> cardTextOutline;
  Ref<Image> room, cardRarityBack;
  std::array<Asset<Sprite>, 4> cardRarityBackSprites;
  Ref<Object> modelParent, tapCancelCurtain;
  Ref<Z8Button> okButton, charaMoveScreenCurtain;

  Ref<CharaModelControllerZ8> model;
  LatestRequest modelRequest;
};
