// The pages of the sage book, and the window that shows the book outside a run.
#pragma once

#include "engine/callback.h"
#include "engine/draw/texture.h"
#include "training/views/marks.h"

class RawImage;
class Z8Button;
class Z8Window;
namespace Ikusei {
class CharacteristicList;
class ParamDiagram;
class ProphecyRequestDiagram;
}  // namespace Ikusei

namespace SageBookMissionCharacter {

using Manager::CharacteristicId, Manager::CharaId, Manager::MissionCharaId;
class SageBookSelectWindow;

// The terms of a form: a range for each parameter, and characteristics to have and to avoid.
class SageBookTerms : public Component {
 public:
  static void CheckMachCharacter(CharaId character);  // drops the stored target if it is a form of another character

  // `current` and `held` are a run's parameters and characteristics, to compare with the terms.
  void ViewUpdate(MissionCharaId id, std::optional<Ikusei::ParamValue> current = {},
                  const std::vector<CharacteristicId>& held = {});
  static void Describe(Description& d);

 private:
  Ref<Text> characterName;
  std::vector<Ref<Text>> requestScoreText;  // in the order of the chart's axes
  Ref<Ikusei::ProphecyRequestDiagram> requestDiagram;
  Ref<Ikusei::CharacteristicList> request, refusal;
};

class MissionCharacterSageBookWindowTabContent : public Component {
 public:
  virtual void SetActive(bool isActive) { object.SetActive(isActive); }
};

// The form as which the character would awaken now.
class SageBookCandidateTab : public MissionCharacterSageBookWindowTabContent {
 public:
  void Init(Asset<RenderTexture> miniCharacterTexture);
  void Open(MissionCharaId id);
  static void Describe(Description& d);

 private:
  Ref<Image> magicCircle;
  Ref<Text> charaName, description;
  std::vector<Ref<Object>> rarityStar;
  Ref<RawImage> miniCharaImage;
  Ref<Object> questionText;
};

class SageBookStatusTab : public MissionCharacterSageBookWindowTabContent {
 public:
  // total: the run's score; ofCharacteristics: the part of it that the characteristics bring.
  void Open(Ikusei::ParamValue values, int total, int ofCharacteristics, const std::vector<CharacteristicId>& held);
  void SetActive(bool isActive) override;  // also restarts the growth of the diagram
  static void Describe(Description& d);

 private:
  Ref<Ikusei::ParamDiagram> diagram;
  Ref<Ikusei::CharacteristicList> characteristics;
  Ref<Text> totalScore, characteristicScore;
  Ikusei::ParamValue param;
};

class SageBookTermsTab : public MissionCharacterSageBookWindowTabContent {
 public:
  void Init(CharaId trained, Ikusei::ParamValue values, std::vector<CharacteristicId> characteristics) {
    character = trained;
    param = values;
    held = std::move(characteristics);
  }
  void SetActive(bool isActive) override;

  Ref<Z8Button> selectButton;
  Ref<SageBookSelectWindow> sageBookSelectWindow;
  static void Describe(Description& d);

 private:
  void ViewUpdate();
  void OpenCharacterSelectWindow();

  Ref<SageBookTerms> termsView;
  Ref<Object> noSelected;
  CharaId character{};
  Ikusei::ParamValue param;
  std::vector<CharacteristicId> held;
};

// The sage book for screens that form a party: the terms of the stored target or, without one, the choice of a form.
class SageBookWindow : public Component {
 public:
  void Init(Callback<> closed) { closeCallBack = std::move(closed); }
  void Open();
  static void Describe(Description& d);

 private:
  void OpenMainWindow();
  void SelectMissionCharacter();
  void OnClickClose();
  void Close();

  Ref<Z8Window> mainWindow;
  Ref<SageBookTerms> content;
  Ref<SageBookSelectWindow> sageBookSelectWindow;
  CharaId character{};
  Callback<> closeCallBack;
};

}  // namespace SageBookMissionCharacter
