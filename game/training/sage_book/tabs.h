// The pages of the sage book, and the book as it is opened outside a run.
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

// What a form asks for: a range of each parameter, and characteristics to have and to avoid.
class SageBookTerms : public Component {
 public:
  static void CheckMachCharacter(CharaId character);  // forgets the target if it is a form of somebody else

  // A run's values and characteristics, if there is one, are shown against them.
  void ViewUpdate(MissionCharaId id, std::optional<Ikusei::ParamValue> current = {},
                  const std::vector<CharacteristicId>& held = {});
  static void Describe(Description& d);

 private:
  Ref<Text> characterName;
  std::vector<Ref<Text>> requestScoreText;  // in the order of the axes
  Ref<Ikusei::ProphecyRequestDiagram> requestDiagram;
  Ref<Ikusei::CharacteristicList> request, refusal;
};

class MissionCharacterSageBookWindowTabContent : public Component {
 public:
  virtual void SetActive(bool isActive) { object.SetActive(isActive); }
};

// The form in which the character would awaken now.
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
  void Open(Ikusei::ParamValue values, int total, int ofCharacteristics, const std::vector<CharacteristicId>& held);
  void SetActive(bool isActive) override;  // the diagram grows anew each time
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

// For the screens that form a party: the terms of the target, or the choice of one when there is none.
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
