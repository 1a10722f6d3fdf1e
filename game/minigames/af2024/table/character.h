// The character who plays the house: their figure, and what they say in the course of a hand.
#pragma once

#include "engine/sound/audio_source.h"
#include "minigames/af2024/af2024_character_view.h"
#include "minigames/af2024/table/ui_element.h"

class CanvasGroup;
class Text;

namespace Af2024::InGame {

class Af2024InGameCharacter : public UIElement {
 public:
  void SetPose(CharacterViewType pose) { characterView->SetViewType(pose); }

  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  static void Describe(Description& d);

 private:
  Task<> CharacterInit();
  TextTable::TextInfo GetInfo(AF2024TextType type) const;
  Task<> Say(AF2024TextType type);        // until they have finished
  Task<> SayOrSkip(AF2024TextType type);  // or the player goes on
  Task<> ShowMessage(TextTable::TextInfo line);
  Task<> PlayVoice(std::string name);
  Task<> CharacterTurn();
  Task<> ShowResult();
  Task<> UserAFK();

  Ref<Af2024CharacterView> characterView;
  Ref<CanvasGroup> balloon;
  Ref<Text> message;

  bool isInit = false;
  bool isCharacterEnd = false;  // they take no more cards
  bool hasNewCard = false;      // and haven't spoken of it
  Ref<AudioSource> source;      // of the latest voice
  Work speaking, waiting;
};

}  // namespace Af2024::InGame
