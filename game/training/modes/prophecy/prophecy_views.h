// The views of the prophecy mode: a book with a list of the character's forms, and a page for each of them.
#pragma once

#include "training/modes/prophecy/prophecy_data_manager.h"
#include "training/results/param_diagram.h"
#include "training/views/form_pages.h"
#include "training/views/mode_views.h"

namespace Ikusei::Prophecy {

class ProphecyActionButton : public BasicActionButton {};
class ProphecyCutIn : public ModePlate {};

class ProphecyLeftPage : public FormPages {
 public:
  void Show(ProphecyDataManager& data);
  void FadeInCheat(ProphecyDataManager& data);  // marks the form that has become certain

 protected:
  std::string BadgeOf(MissionCharaId id) const override;

 private:
  MissionCharaId cheatId{};
  int cheatPercent = 0;
};

class ProphecyRightPage : public Component {
 public:
  Event<MissionCharaId> onRead;
  Event<> onBack;

  void Show(MissionCharaId form, ProphecyDataManager& data);
  void AddDisclosureParam(ParamType param, const ParamValue& current);
  void AddDisclosureCharacteristic(CharacteristicId characteristic, bool isRequest);
  void Read() { onRead.Raise(id); }
  void GoBack() { onBack.Raise(); }

  Ref<FadingPanel> panel;
  Ref<Object> backButton, readControls;
  static void Describe(Description& d);

 private:
  using Cells = std::map<CharacteristicId, Ref<CharacteristicCell>>;
  void ShowTerms();
  void ShowCharacteristics(ProphecyDataManager& data);

  Ref<Text> titleText, staminaText;
  Ref<Z8Button> readButton;
  Ref<ProphecyRequestDiagram> requestDiagram;
  std::vector<Ref<Text>> requestScoreText;  // this and the next list are in the order of the diagram
  std::vector<Ref<Object>> checkImage;
  Ref<Object> requestParent, refusalParent, nothingRefused;
  Cells requestCharacteristicDic, refusalCharacteristicDic;

  MissionCharaId id{};
  ParamValue currentParam;
  std::vector<ParamType> disclosed;
};

class ProphecyTerminal : public ModeTerminal {
 public:
  Ref<ProphecyLeftPage> leftPage;
  Ref<ProphecyRightPage> rightPage;

  void OnCreate() override;
  void ShowList(ProphecyDataManager& data);
  void ShowForm(MissionCharaId id, ProphecyDataManager& data);
  // While the outcome of a reading is shown, the book has a message instead of its buttons.
  void ShowOutcome(const std::string& message);
  void ShowCheatChara(ProphecyDataManager& data, const std::string& message);
  static void Describe(Description& d);

 private:
  void MoveLeftPageAtRightPage();
  void SetMessage(const std::string& message);

  Ref<Object> messageBox;
  Ref<Text> messageText;
};

}  // namespace Ikusei::Prophecy
