// The character who deals the cards: their figure, and what they say during a game.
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
  Task<> Say(AF2024TextType type);        // ends when the line has been said
  Task<> SayOrSkip(AF2024TextType type);  // also ends if the player skips the line
  Task<> ShowMessage(TextTable::TextInfo line);
  Task<> PlayVoice(std::string name);
  Task<> CharacterTurn();
  Task<> ShowResult();
  Task<> UserAFK();

  Ref<Af2024CharacterView> characterView;
  Ref<CanvasGroup> balloon;
  Ref<Text> message;

  bool isInit = false;
  bool isCharacterEnd = false;  // the dealer takes no more cards
  bool hasNewCard = false;      // the dealer has taken a card and hasn't commented on it yet
  Ref<AudioSource> source;      // plays the latest voice
  Work speaking, waiting;
};

}  // namespace Af2024::InGame
