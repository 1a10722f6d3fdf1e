// The draw of which the player keeps only one card: an envelope opens, the cards are turned over, and the player
// chooses one.
#pragma once

#include "engine/callback.h"
#include "engine/motion/tween.h"
#include "framework/windows/passing_window.h"
#include "gacha/gacha_widgets.h"

class CanvasGroup;
class Z8Button;

// A card's illustration in its frame, with the character's name.
class SelectGachaCardFace : public Component {
 public:
  void Show(Manager::CardId card);  // the illustration must already be loaded
  static void Describe(Description& d);

 private:
  Ref<Image> cardImage, cardRarityFrameImage, cardNameImage;
};

// One of the cards to choose from.
class SelectGachaCardController : public Component {
 public:
  void Init(Callback<Manager::CardId> callback, Manager::CardId card, size_t num, Vec2 at);  // num: from 0
  Tween PlayAnimation();  // moves the card down to its place
  void Offer();           // makes the card selectable
  static void Describe(Description& d);

 private:
  Ref<SelectGachaCardFace> face;
  Ref<Z8Button> button;
  Ref<CanvasGroup> canvasGroup;
  Ref<Object> newObj, rarityEffect;
  size_t cardNum = 0;
  Vec2 place;
  bool isSSr = false;
};

// A card that comes out of the envelope and turns over. The template's animation clip moves it.
class SelectGachaOpenCardController : public Component {
 public:
  void Init(Manager::CardId card);
  static void Describe(Description& d);

 private:
  Ref<SelectGachaCardFace> face;
  Ref<Image> cardBackImage;
};

class SelectGachaConfirmWin : public PassingWindow {
 public:
  void Init(Manager::CardId card, Callback<> callBack);  // callBack runs when the server has received the choice
  void OnOkButton();
  static void Describe(Description& d);

 private:
  Ref<Text> cardNameText;
  Ref<Image> cardIcon;
  Manager::CardId card{};
  Callback<> callBack;
};

class SelectGachaController : public Component {
 public:
  // Ends when the server has received the player's choice. Returns false if the player had already chosen earlier; the
  // animation is then left out.
  Task<bool> Choose();
  void OnTapButton() { isTapped = true; }
  void OnSkipButton() { isSkip = true; }
  static void Describe(Description& d);

 private:
  struct Cue {
    double after;  // seconds since the previous sound
    std::string_view sound;
  };
  static void ComeBack();
  Task<> LayOutCandidates();
  Task<> OpenEnvelope();
  Task<> PlayAnimationCor(Ref<Object> animation, std::vector<Cue> sounds);
  static Task<> PlaySounds(std::vector<Cue> sounds);
  Task<> PlayViewCardAnim();

  Ref<Image> bgImage;
  Ref<Object> animParent, cardViewObj, cardViewTextObj, tapButton, skipButton;
  Ref<Object> tapAnim, cutAnim, ssrCardController, othersCardController;
  std::vector<Ref<SelectGachaCardController>> selectGachaCardControllerList;
  bool isTapped = false, isSkip = false, isChosen = false;
};

// Shows the kept card to a new player, who chooses it before they first see Home.
class SelectGachaResultControlle : public Component {
 public:
  void Init();
  void OnOkButton();
  static void Describe(Description& d);

 private:
  Ref<Object> getCharaParent;
};
