/*
 * Reveals one drawn card, with its picture or movie, names, rarity and sounds. PreInitOfCard must
 * run first: it stores the card and decides through playsMovie which visual Picture returns, and
 * the later steps animate that one. StartCardAnimation then sets the names, plays two close-ups
 * for an SSR card and runs the timeline of the reveal. The stage is shared by these steps and
 * holds the view, the white cover, the particles and the skip flags, so each step has to leave it
 * ready for the next.
 */
#include "gacha/show/card_reveal.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/raw_image.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "engine/video/video_player.h"
#include "resources/resource_manager.h"
#include "util/colours.h"
#include "util/debug.h"
#include "util/servers/environment.h"

using namespace Manager;

static const KnownComponent<GachaCardAnimation> knownGachaCardAnimation;

// The material adds these colours to the picture.
constexpr Colour unchanged{0, 0, 0, 1}, additiveColor{0.68f, 0.68f, 0.68f, 1};
// The picture starts the reveal at this scale and shrinks to 1.
constexpr float cardScale = 1.25f;

struct GachaCardAnimation::Reveal {
  std::string_view sound, flashSound;  // flashSound: empty if the picture doesn't flash
  double zoom, names, flash, finish;   // the duration of the zoom, and the times at which the others start, in seconds
};

// The path of the view during a close-up, in the view's own coordinates; PlayCutIn multiplies them
// by GachaStage::unit to place particles.
struct GachaCardAnimation::CutIn {
  Vec2 from, to;
};

std::string MovieOf(CardId card) { return fmt::format("card_movie_{}.mp4", int(card)); }
std::string EffectOf(CardId card) { return fmt::format("card_eff_{}", int(card)); }

// ---- preparing

void GachaCardAnimation::PreInitOfCard(const CharacterCardTable::Info& info) {
  card = info;
  cardImage->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("card_illust_{}", int(card.id))));
  cardImage->SetNativeSize();
  PackedTexture::Prefetch(cardImage->GetSprite());
  cardVideoPlayer->Stop();
  cardVideoPlayer->SetTarget({});
  outputImage->SetTexture({});
  playsMovie = false;
  if (card.cardVisualType == CardVisualType::Animation && card.rarity == Rarity::ssr) PrepareMovie();
  cardImage->object.SetActive(!playsMovie);
  outputImage->SetOn(playsMovie);
}

// Sets playsMovie as its last step. If the file is missing, the flag stays false and the still
// picture is shown instead.
void GachaCardAnimation::PrepareMovie() {
  const std::string file = MovieOf(card.id);
  if (!ResourceManager::CheckFile(file)) return Debug::LogError("fileName is not found. fileName:" + file);
  const Vec2 size = cardImage->object.Size();
  cardVideoPlayer->SetTarget(BorrowRenderTexture(int(size.x), int(size.y)));
  outputImage->SetTexture(cardVideoPlayer->Target());
  outputImage->SetNativeSize();
  cardVideoPlayer->SetPath(Util::CACHE_PATH() + file);
  cardVideoPlayer->Play();
  playsMovie = true;
}

// Returns null if the card has no effect, its file is missing or it fails to load, so callers must
// check the result.
Object* GachaCardAnimation::TryInstantiateEffectObject() {
  if (card.cardVisualType != CardVisualType::Effect) return nullptr;
  const std::string name = EffectOf(card.id);
  if (!ResourceManager::CheckFile(name)) {
    Debug::LogError("fileName is not found. fileName : " + name);
    return nullptr;
  }
  const Asset<Object> original = ResourceManager::Instance()->GetObjectDirect(name);
  if (!original) {
    Debug::LogError("failed GetObjectDirect : " + name);
    return nullptr;
  }
  Object& effect = Instantiate(*original, &object);
  effect.SetLocalScale(original->LocalScale() * 100);
  effect.SetLocalPosition({});
  // Takes the name plate's place among the siblings, which keeps the effect behind the names.
  effect.SetSiblingIndex(namePlate->SiblingIndex());
  return &effect;
}

// Prepares the names but leaves them transparent; RevealTimeline fades them in.
void GachaCardAnimation::ShowNames(bool isNew) {
  constexpr std::pair<int, int> nameColorList[] = {{0xFFFFFF, 0xFFFFFF}, {0xC89C14, 0xB97D0A}, {0xD966ED, 0x9742EF},
                                                   {0x3893F1, 0x1957E3}, {0xFA50A4, 0xE31982}, {0x95AA0A, 0x699513}};
  constexpr std::string_view titleEnd = "】";
  constexpr Vec2 defaultCardNamePos{0, -362};
  const auto& character = Store().chara_info_table->GetCharaInfo(card.chara_id);
  // A value outside the list becomes 0, and so does a negative one, because the cast makes it
  // huge. Entry 0 means white text without a frame.
  const size_t country = size_t(character.kuni) < std::size(nameColorList) ? size_t(character.kuni) : 0;
  for (const auto& text : {cardNameText, charaNameText}) {
    text->SetAlpha(0);
    text->object.Get<UITextGradient>()->SetFirstColour(Util::ConvertHexColorToColor(nameColorList[country].first));
    text->object.Get<UITextGradient>()->SetSecondColour(Util::ConvertHexColorToColor(nameColorList[country].second));
  }
  const size_t end = card.name.find(titleEnd);
  // "【夏】花" gives "【夏】". The end mark takes several bytes, so its whole size is added to avoid
  // cutting the character. A name without the mark leaves this text empty.
  cardNameText->SetText(end == std::string::npos ? "" : card.name.substr(0, end + titleEnd.size()));
  charaNameText->SetText(character.chara_name);
  cardNameBgImage->SetOn(country != 0);
  // The sprites have no entry for 0, so country 1 uses sprite 0.
  if (country != 0) cardNameBgImage->SetSprite(nameFrameSprites[country - 1]);
  // A position_y of 20 puts the plate at -342 instead of -362.
  namePlate->SetAnchoredPosition(defaultCardNamePos + Vec2{0, float(card.position_y)});
  rarityImage->SetSprite(raritySprites.at(size_t(card.rarity) - 1));
  newImageObj->SetActive(isNew);
}

Visual& GachaCardAnimation::Picture() const { return playsMovie ? static_cast<Visual&>(*outputImage) : *cardImage; }

void GachaCardAnimation::AllStopSe() {
  cardSe.Stop();
  cutinSe.Stop();
}

// ---- revealing

Task<bool> GachaCardAnimation::StartCardAnimation(bool isNew) {
  // Static, because the timeline keeps a reference to the chosen entry and reads flashSound from
  // it later.
  static constexpr Reveal plain{"nr_card_se", "", 0.5, 0.25, 0, 0.7},
      ofSr{"sr_card_se", "sr_cutin_se", 0.8, 0.4, 0.35, 1.1}, ofSsr{"ssr_card_se", "ssr_cutin2_se", 1.3, 0.7, 0.6, 1.8};
  // A skip applies to a single card and is cleared for the next, unless SuperSkip is set.
  if (!stage->SuperSkip) stage->isskip = false;
  AllStopSe();
  // A card without rarity has nothing to reveal. It must leave here, because the sprites and
  // particles are looked up by rarity - 1.
  if (card.rarity == Rarity::none) co_return true;
  const bool isSsr = card.rarity == Rarity::ssr;
  const Reveal& reveal = isSsr ? ofSsr : card.rarity == Rarity::sr ? ofSr : plain;
  ShowNames(isNew);
  if (isSsr) co_await PlayCutIns();
  Picture().object.SetLocalScale(cardScale);

  cardSe.Play(*this, reveal.sound);
  // A skip that is already in force, such as a second tap during the close-ups, leaves out the
  // timeline altogether.
  if (!stage->isSkip()) co_await stage->PlayOrSkip(RevealTimeline(reveal));
  stage->RemoveScreenButtonAction();
  if (isSsr && stage->isSkip()) AllStopSe();
  // True if the reveal ran to its end, false if it was skipped.
  co_return !stage->isSkip();
}

// The player can skip the animation only once the card is visible. Otherwise, quick taps would show nothing but white
// screens.
Tween GachaCardAnimation::RevealTimeline(const Reveal& reveal) {
  constexpr double unveiling = 0.35;
  const bool flashes = !reveal.flashSound.empty();
  // A flash starts 0.68 brighter in each colour channel and fades back to the plain picture while
  // it zooms.
  Picture().SetColour(flashes ? additiveColor : unchanged);
  stage->Emit(illustRarityParticles.at(size_t(card.rarity) - 1));
  rarityImage->object.SetLocalScale(0);
  const Sequence timeline =
      Sequence(*this)
          .Append(ScaleTo(Picture().object, 1, reveal.zoom).SetEase(Ease::OutCubic))
          .Join(ColourTo(Picture(), unchanged, reveal.zoom))
          .Join(FadeTo(stage->WhiteBg(), 0, unveiling))
          .Insert(reveal.names, FadeTo(*cardNameText, 1, 0.3))
          .Insert(reveal.names, FadeTo(*charaNameText, 1, 0.3))
          .Insert(reveal.names, ScaleTo(rarityImage->object, 1, 0.35).SetEase(Ease::OutBack))
          .CallAt(unveiling, [this] { stage->SetScreenButtonAction([this] { stage->isskip = true; }); })
          .CallAt(reveal.finish, [] {});
  // The empty call at `finish` above only lengthens the timeline. For an SSR card, the zoom ends
  // at 1.3 s and the names are complete by 1.05 s, but the timeline lasts until 1.8 s.
  if (flashes) timeline.CallAt(reveal.flash, [this, &reveal] { cutinSe.Play(*this, reveal.flashSound); });
  return timeline;
}

// A tap ends both close-ups, but nothing else. A second tap, while the cover closes, also skips the reveal.
Task<> GachaCardAnimation::PlayCutIns() {
  static constexpr CutIn alongTheDress{{-1.91f, -1.38f}, {0.96f, -2.99f}}, toTheFace{{2.54f, 1.67f}, {0.31f, -0.01f}};
  constexpr Vec2 faceInTheMiddle{20, -170};
  constexpr float cutInScale = 0.86f;
  const auto skipStep = [this] { stage->isskip = true; };
  // The button and the name plate are hidden during the close-ups; the last lines of this method
  // bring them back, whether or not the player tapped.
  stage->skipButtonObj->SetActive(false);
  namePlate->SetActive(false);
  Picture().SetColour(unchanged);
  Picture().object.SetAnchoredPosition(faceInTheMiddle);
  Picture().object.SetLocalScale(cutInScale);
  stage->SetScreenButtonAction(skipStep);
  co_await PlayCutIn(alongTheDress, ssrCutinParticles[0]);
  // Whitens the screen so that the view can jump to the face unseen. After a tap this is left out,
  // and the next PlayCutIn returns at once.
  if (!stage->isSkip()) co_await stage->PlayOrSkip(FadeTo(stage->WhiteBg(), 1, 0.15));
  co_await PlayCutIn(toTheFace, ssrCutinParticles[1]);

  // Forgets the tap that ended the close-ups, so that the reveal still plays.
  if (!stage->SuperSkip) stage->isskip = false;
  stage->SetScreenButtonAction(skipStep);
  // Awaited without PlayOrSkip, so even a tap can't cut it short. The picture and the view jump
  // back below, which must happen behind a closed cover. RevealTimeline opens it again.
  co_await FadeTo(stage->WhiteBg(), 1, 0.25);
  cutinSe.Stop();
  stage->DeleteParticles();
  Picture().object.SetAnchoredPosition({});
  stage->SetView(GachaStage::WholeView());
  namePlate->SetActive(true);
  stage->skipButtonObj->SetActive(true);
}

Task<> GachaCardAnimation::PlayCutIn(CutIn cut, Ref<Object> effect) {
  constexpr float cutinParticleScale = 0.41279f;
  constexpr double seconds = 1.3;
  const float closeUp = 0.4f * GachaStage::WholeView().size;  // the same width on all screens
  if (stage->isSkip()) co_return;
  // Removes the sparks of the previous close-up before the new ones are emitted.
  stage->DeleteParticles();
  stage->SetView({cut.from, closeUp});
  cutinSe.Play(*this, "ssr_cutin1_se");
  Object& sparks = stage->Emit(effect, cut.from * GachaStage::unit);
  sparks.SetLocalScale(cutinParticleScale);
  // The view and the sparks share path, duration and easing, so the sparks stay in the middle of
  // the screen while the picture glides past. The cover opens during the first 0.2 s.
  co_await stage->PlayOrSkip(
      Sequence(*this)
          .Append(stage->ViewTo({cut.to, closeUp}, seconds).SetEase(Ease::OutCubic))
          .Join(MoveAnchoredTo(sparks, cut.to * GachaStage::unit, seconds).SetEase(Ease::OutCubic))
          .Join(FadeTo(stage->WhiteBg(), 0, 0.2)));
}

void GachaCardAnimation::Describe(Description& d) {
  using T = GachaCardAnimation;
  d.Members<&T::cardImage, &T::cardNameBgImage, &T::rarityImage, &T::cardVideoPlayer, &T::outputImage, &T::cardNameText,
            &T::charaNameText, &T::namePlate, &T::newImageObj, &T::illustRarityParticles, &T::ssrCutinParticles,
            &T::raritySprites, &T::nameFrameSprites>();
}
