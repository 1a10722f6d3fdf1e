// The animation that reveals a drawn card. Cards of the rarities N and R zoom in, an SR also flashes, and an SSR is
// introduced by two close-ups.
#pragma once

#include "data/cards/character_card_table.h"
#include "engine/asset.h"
#include "gacha/show/gacha_stage.h"

class RawImage;
class Sprite;
class Text;
class VideoPlayer;
class Visual;

class GachaCardAnimation : public GachaPresentation {
 public:
  // Call it early, so that the card's film has time to load.
  void PreInitOfCard(const Manager::CharacterCardTable::Info& card);
  Object* TryInstantiateEffectObject();  // null if the card has no effect
  // Starts below the white cover. Returns false if the player has skipped the animation; they then needn't tap to
  // continue.
  Task<bool> StartCardAnimation(bool isNew);
  void AllStopSe();
  static void Describe(Description& d);

 private:
  struct Reveal;
  struct CutIn;
  void PrepareMovie();
  void ShowNames(bool isNew);
  Task<> PlayCutIns();
  Task<> PlayCutIn(CutIn cut, Ref<Object> effect);
  Tween RevealTimeline(const Reveal& reveal);
  Visual& Picture() const;  // the film if it is playing, otherwise the card's picture

  Ref<Image> cardImage, cardNameBgImage, rarityImage;
  Ref<VideoPlayer> cardVideoPlayer;
  Ref<RawImage> outputImage;
  Ref<Text> cardNameText, charaNameText;
  Ref<Object> namePlate, newImageObj;
  std::array<Ref<Object>, 4> illustRarityParticles;
  std::array<Ref<Object>, 2> ssrCutinParticles;
  std::array<Asset<Sprite>, 4> raritySprites;
  std::array<Asset<Sprite>, 5> nameFrameSprites;

  Manager::CharacterCardTable::Info card;
  bool playsMovie = false;
  StoppableSe cardSe, cutinSe;
};

// The names of a card's film and effect. Not every card has these files.
std::string MovieOf(Manager::CardId card);
std::string EffectOf(Manager::CardId card);
