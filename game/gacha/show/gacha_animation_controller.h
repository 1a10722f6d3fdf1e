// GachaAnimationController: the draw animation. It reveals cards one after another: the cards of the last draw, the one
// card that the player keeps of several, or cards from a purchase or an event.
//
// The scene "GachaAnimation" contains it. For cards that don't come from a draw, pass them to the scene as
// CardsToPresent. The animation can also be shown on top of another scene:
//
//   const Ref<GachaAnimationController> show = Instantiate<GachaAnimationController>(canvas.Get());
//   co_await show->PresentHere({card});
//   Destroy(show->object);
#pragma once

#include "gacha/show/gacha_stage.h"
#include "gacha/show/show_plan.h"
#include "resources/scene_manager.h"
#include "util/ids.h"
#include "util/singleton_component.h"

class CanvasGroup;
class GachaCardAnimation;
class GachaElevatorAnimationController;
class GachaRareAnimationController;
class GachaTextController;
class SelectGachaController;
class Text;

struct CardsToPresent : Manager::ISceneTransferData {
  explicit CardsToPresent(std::vector<Manager::CardId> cards) : cards(std::move(cards)) {}
  std::vector<Manager::CardId> cards;
};

class GachaAnimationController : public SingletonComponent<GachaAnimationController> {
 public:
  // Call it right after creating the object. The signal is given when the animation ends.
  Signal PresentHere(std::vector<Manager::CardId> cards);
  void OnSkipButton();
  void OnStart() override { StartTask(Run()); }
  static void Describe(Description& d);

  GachaShow::Plan plan;  // decided at the start; valid once all files are loaded

 private:
  bool IsEffectOnly() const { return !gifts.empty(); }
  std::vector<Manager::CardId> GetCardList() const;
  Task<> Run();
  Task<> Init();
  Task<> Open();
  Task<> PlayPurchase();
  Task<> PresentCard(size_t index);
  bool IsNewCard(size_t index) const;
  Task<> StartSpecialRarityAnimation(Manager::CardId card, Manager::Rarity rarity);
  Task<> StartCardAnimation(bool is_new);
  void SetAudioSource(Ref<AudioSource> source);
  Task<> Close();
  void HandBack();  // gives the signal of PresentHere, or opens the next screen

  Ref<GachaStage> stage;
  Ref<GachaElevatorAnimationController> gachaElevatorAnimationController;
  Ref<GachaRareAnimationController> gachaRareAnimationController;
  Ref<GachaTextController> gachaTextController;
  Ref<GachaCardAnimation> gachaCardAnimation;
  Ref<CanvasGroup> cardLayer;
  Ref<Object> gachaItemShopBuyAnimation, presentation;

  std::vector<Manager::CardId> gifts;  // cards from a purchase or an event; empty after a draw
  std::optional<Signal> presentedHere;
  std::vector<Manager::CardId> cardIdList;
  std::vector<std::string> cardMovieList, cardEffectList;  // files that are unloaded after the animation
  Ref<AudioSource> playVoice;
};

// For developers: shows how long the animation has been running, in seconds and frames.
class GachaFrameCounter : public Component {
 public:
  void OnUpdate() override;

 private:
  double elapsed = 0;
};
