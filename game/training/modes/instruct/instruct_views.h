// The views of the instruction book: the choice of the form to aim for, the page about it, the window in which a
// characteristic is erased, and the gauges that grade the parameters.
#pragma once

#include "training/modes/instruct/instruct_data_manager.h"
#include "training/views/form_pages.h"
#include "training/views/mode_views.h"

class Z8Window;
namespace SageBookMissionCharacter {
class SageBookCandidateTab;
}

namespace Ikusei::Instruct {

class InstructActionButton : public BasicActionButton {
 public:
  void SetButtonSprite(bool canExec);
  static void Describe(Description& d);

 private:
  std::array<Asset<Sprite>, 2> buttonSprites;  // the second one if the player can write or erase something
};

// Shows how close a parameter is to the form's range: the bar turns pink within the range, and purple beyond it.
class InstructGauge : public Component {
 public:
  void SetGauge(InstructHyouka hyouka);
  static void Describe(Description& d);

 private:
  Ref<Image> yellowGauge, pinkGauge, purpleGauge;
  Ref<Object> dot;
  float dotStep = 20;
};

class InstructCommuGauge : public InstructGauge {};  // the gauge below an interaction's button

class InstructLeftPage : public FormPages {
 public:
  Event<MissionCharaId> onShowMissionChara, onSetTarget;
  Event<> onHideMissionChara;

  void Initialize(Asset<RenderTexture> miniCharaTexture);
  void CloseDetail();
  void ChooseTarget();
  static void Describe(Description& d);

 private:
  void ShowCheckMissionCharaWindow(MissionCharaId id);

  Ref<Z8Window> characterDetailWin;
  Ref<SageBookMissionCharacter::SageBookCandidateTab> detail;
  MissionCharaId asked{};
};

class InstructDeleteCharacteristicWin : public Component {
 public:
  Event<CharacteristicId> onDelete;

  void Show(InstructDataManager& data);
  void Hide();
  void Delete();
  static void Describe(Description& d);

 private:
  void Fill(size_t section, const std::vector<CharacteristicId>& ids);
  void OnClickCheckCharacteristic(CharacteristicId id);

  Ref<Z8Window> window;
  Ref<Z8Button> deleteCharacteristicButton;
  std::vector<Ref<Object>> sections, noHaveTexts;  // for characteristics that the form wants, refuses, or ignores
  std::map<CharacteristicId, Ref<CharacteristicCell>> characteristicDic;
  CharacteristicId selectCharacteristicId{};
};

class InstructRightPage : public Component {
 public:
  Event<> onWrite;
  Ref<FadingPanel> panel;
  Ref<InstructDeleteCharacteristicWin> deleteCharacteristicWindow;

  void Show(InstructDataManager& data);
  void Write() { onWrite.Raise(); }
  void ShowCharacteristicWin();
  static void Describe(Description& d);

 private:
  Ref<FormButton> target;
  Ref<Text> hyoukaRankText, writeCost, hint;
  std::vector<Ref<Object>> hyoukaRankCheckMark, inkCountList;
  std::vector<Ref<InstructGauge>> gauges;  // from Passion to Pride
  Ref<Object> nessaryCharacteristicParent, unnessaryCharacteristicParent, nothingRefused;
  Ref<Z8Button> writeButton, deleteButton;
  InstructDataManager* data = nullptr;
};

class InstructTerminal : public ModeTerminal {
 public:
  Ref<InstructLeftPage> leftPage;
  Ref<InstructRightPage> rightPage;

  void Show(InstructDataManager& data);  // shows the choice of a form, or the page about the chosen one
  static void Describe(Description& d);
};

class InstructCutIn : public ModeBand {
 public:
  Task<> ShowBook(InstructBookNoticeType type);
  static void Describe(Description& d);

 private:
  Ref<Image> mainIcon;
  std::array<Asset<Sprite>, 2> mainIconSprites;  // indexed by the notice's type
};

}  // namespace Ikusei::Instruct
