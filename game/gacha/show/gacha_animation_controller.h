// GachaAnimationController: the draw animation. It presents cards one after the other: those of the last draw, the one
// that the player keeps of several, or those that a purchase or an event has brought, which are handed to it.
//
// The scene "GachaAnimation" holds it, and takes them as CardsToPresent. It can also be laid over another scene:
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
  Signal PresentHere(std::vector<Manager::CardId> cards);  // at once after its creation; given at the end
  void OnSkipButton();
  void OnStart() override { StartTask(Run()); }
  static void Describe(Description& d);

  GachaShow::Plan plan;  // made when it starts; read once the resources are there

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
  void HandBack();

  Ref<GachaStage> stage;
  Ref<GachaElevatorAnimationController> gachaElevatorAnimationController;
  Ref<GachaRareAnimationController> gachaRareAnimationController;
  Ref<GachaTextController> gachaTextController;
  Ref<GachaCardAnimation> gachaCardAnimation;
  Ref<CanvasGroup> cardLayer;
  Ref<Object> gachaItemShopBuyAnimation, presentation;

  std::vector<Manager::CardId> gifts;  // bought, or a reward: there was no draw
  std::optional<Signal> presentedHere;
  std::vector<Manager::CardId> cardIdList;
  std::vector<std::string> cardMovieList, cardEffectList;  // fetched for this show alone
  Ref<AudioSource> playVoice;
};

// For developers: how long the show has run, in seconds and frames of a film.
class GachaFrameCounter : public Component {
 public:
  void OnUpdate() override;

 private:
  double elapsed = 0;
};
