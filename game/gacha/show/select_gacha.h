// The draw of which the player keeps one card: an envelope opens, its cards are turned, and the player chooses.
#pragma once

#include "engine/callback.h"
#include "engine/motion/tween.h"
#include "framework/windows/passing_window.h"
#include "gacha/gacha_widgets.h"

class CanvasGroup;
class Z8Button;

// A whole card in its frame, with its character's name.
class SelectGachaCardFace : public Component {
 public:
  void Show(Manager::CardId card);  // its illustration must have been loaded
  static void Describe(Description& d);

 private:
  Ref<Image> cardImage, cardRarityFrameImage, cardNameImage;
};

// One candidate.
class SelectGachaCardController : public Component {
 public:
  void Init(Callback<Manager::CardId> callback, Manager::CardId card, size_t num);
  Tween PlayAnimation();  // it comes down to its place
  void Offer();           // from now on it can be chosen
  static void Describe(Description& d);

 private:
  Ref<SelectGachaCardFace> face;
  Ref<Z8Button> button;
  Ref<CanvasGroup> canvasGroup;
  Ref<Object> newObj, rarityEffect;
  size_t cardNum = 0;
  bool isSSr = false;
};

// A card comes out of the envelope and turns over; the template's clip moves it.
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
  void Init(Manager::CardId card, Callback<> callBack);  // called once the server has the choice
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
  // Until the server has the player's choice. False: they had chosen before, and go on without the show.
  Task<bool> Choose();
  void OnTapButton() { isTapped = true; }
  void OnSkipButton() { isSkip = true; }
  static void Describe(Description& d);

 private:
  struct Cue {
    double after;  // seconds since the one before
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

// Shows the kept card to a player who has chosen it at the game's start, before Home.
class SelectGachaResultControlle : public Component {
 public:
  void Init();
  void OnOkButton();
  static void Describe(Description& d);

 private:
  Ref<Object> getCharaParent;
};
