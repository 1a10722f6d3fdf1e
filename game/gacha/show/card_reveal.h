// Reveals a card: N and R zoom in, an SR flashes, and an SSR is first seen in two close cuts.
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
  void PreInitOfCard(const Manager::CharacterCardTable::Info& card);  // early, so that its film is ready in time
  Object* TryInstantiateEffectObject();                               // null for a card without one
  // From under a white cover. False: the player has skipped it, and needn't tap to go on.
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
  Visual& Picture() const;  // the film, where it plays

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

std::string MovieOf(Manager::CardId card);
std::string EffectOf(Manager::CardId card);
