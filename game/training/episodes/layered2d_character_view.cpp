/*
 * Drives the models by tweens: the trained character and the partners each have a stored fade,
 * which is completed before a new one is started or the model is tested for being active. Models
 * start inactive in the middle, and FadeIn is the way they become visible. Partners and guests
 * then stand at the place kept in their Actor, while the trained character moves between the
 * middle and leftPos. Episode characters belong to a separate controller and are looked up by
 * name; those who speak are remembered, with the audio source, until the voice is stopped.
 */
#include "training/episodes/layered2d_character_view.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/sound/audio_source.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/resource_manager.h"
#include "story/stage/z8_layered2d_story_controller.h"
#include "training/views/ikusei_sound_manager.h"
#include "util/conversions.h"

namespace Ikusei {

static const KnownComponent<Layered2dCharacterView> knownLayered2dCharacterView;

namespace {

using Model = Layered2dCharacterView::Model;
using Card = Manager::CharacterCardTable::Info;

constexpr double fadeTime = 0.2;
// rightPos is for partners and guests who have no entry in rightPosDic. Cut-ins start at
// offScreen: the trained character enters from -750, a partner from 750.
constexpr float rightPos = 170, offScreen = 750;
// Partners and guests appear with this motion, as the functions that show them take none.
const MotionInfo calm{"exp_normal01", "idle_basic", ""};

// Indexed by character, for those who need more or less room than others.
const std::map<int, float> leftPosDic = {{3, -160},   {4, -210.9}, {5, -197.4}, {8, -227.9},
                                         {9, -228.1}, {10, -140},  {15, -160},  {21, -216}};
const std::map<int, float> rightPosDic = {{1, 250},  {2, 200},  {6, 262},  {9, 197},
                                          {11, 180}, {16, 198}, {19, 210}, {20, 244}};

Vec2 At(float x) { return {x, -100}; }  // low enough that the header doesn't cover faces

const Card& CardOf(CardId id) { return Manager::Store().character_card_table->GetInfo(id); }

// Falls back to the third argument for a character without an entry: character 3 stands at -160 on
// the left, but on the right gets the general 170.
float PlaceOf(const std::map<int, float>& places, const Card& card, float otherwise) {
  const auto found = places.find(int(card.chara_id));
  return found == places.end() ? otherwise : found->second;
}

// An adult card of character 6 stands at 180, while the character's other cards get 262 from the
// table.
float RightPlaceOf(const Card& card) {
  const bool isAdultTwin = card.adult_flag && card.chara_id == CharaId{6};
  return isAdultTwin ? 180 : PlaceOf(rightPosDic, card, rightPos);
}

void Act(Model& model, const MotionInfo& info) {
  model.PlayExpression(info.expression, 0.35);
  model.PlayAnimation(info.motion, 0.75);
  model.PlayTere(info.tere);
}

// Activates the model before it acts and fades. The tween is returned because callers differ: some
// store it, some complete it at once to skip the fade, and ShowNonPartyCharacter awaits it.
Tween FadeIn(Model& model, const MotionInfo& info, double seconds) {
  model.object.SetActive(true);
  model.ResetAlpha();
  Act(model, info);
  return model.Fade(1, seconds, Ease::Linear);
}

// An empty file name means that there is no voice to play.
void Say(Model& model, std::string_view fileName) {
  if (!fileName.empty()) model.PlayVoice(fileName, &IkuseiSoundManager::SetVoiceAudioSource);
}

}  // namespace

Layered2dCharacterView::Actor Layered2dCharacterView::MakeActor(CardId cardId) {
  const Card& card = CardOf(cardId);
  Model* const model = Manager::CharaModelManager::Instance()->GenerateCharaModel(
      card.model_name, *parent, At(0), Manager::CharaModelScene::ikusei, true);
  if (model) {
    model->object.SetActive(false);
    model->SetSortingLayer("UI");
    model->SetLayer(1);
  }
  // The place is filled in even if the model is null, so callers must test the model and not the
  // Actor.
  return {model, RightPlaceOf(card)};
}

void Layered2dCharacterView::Initialize(CardId mainCharaCardId, const std::vector<CardId>& partnerCharaCardIds) {
  main = MakeActor(mainCharaCardId);
  // The member's initial value, -170, is the fallback here, so it is read before it is
  // overwritten.
  leftPos = PlaceOf(leftPosDic, CardOf(mainCharaCardId), leftPos);
  // Partner types count from 1 in the order of the list: the first card becomes PartnerType(1).
  for (size_t i = 0; i < partnerCharaCardIds.size(); ++i)
    partnerCharacterDic[PartnerType(i + 1)] = MakeActor(partnerCharaCardIds[i]);
}

// ---- the main character

bool Layered2dCharacterView::IsMianCharacterShown() const { return main.model && main.model->object.IsActiveSelf(); }

void Layered2dCharacterView::ShowMainCharacter(bool canShow, const MotionInfo& info) {
  if (!main.model || !canShow) return;
  // A fade that is still running, perhaps one that hides the character, has to end before the test
  // below, which would otherwise judge a state that is about to change.
  main.fade.Complete();
  if (!IsMianCharacterShown()) main.fade = FadeIn(*main.model, info, fadeTime);
}

void Layered2dCharacterView::HideMainCharacter(double duration) {
  main.fade.Complete();
  if (IsMianCharacterShown()) main.fade = main.model->Fade(0, duration, Ease::Linear);
}

void Layered2dCharacterView::SetMainCharaMotion(const MotionInfo& info) {
  if (IsMianCharacterShown()) Act(*main.model, info);
}

void Layered2dCharacterView::SlideMain(float x) {
  // Completing the former slide puts the model at that slide's goal, so two slides never pull at
  // its position together.
  mainCharaSlideTweener.Complete();
  if (main.model) mainCharaSlideTweener = main.model->Move(At(x), fadeTime);
}

void Layered2dCharacterView::PlayVoiceMainCharacter(std::string_view fileName) {
  if (main.model) Say(*main.model, fileName);
}

void Layered2dCharacterView::ShowCommuResultCutIn(const MotionInfo& motion) {
  if (!main.model) return;
  // Both tweens must end before the alpha and the position are set below, or they would go on
  // changing them.
  main.fade.Complete();
  mainCharaSlideTweener.Complete();
  FadeIn(*main.model, motion, 0).Complete();
  main.model->SetPos(At(-offScreen));
  mainCharaSlideTweener = main.model->Move(At(leftPos), 1. / 3);
}

void Layered2dCharacterView::HideCommuResultCutIn() {
  main.fade.Complete();
  if (!IsMianCharacterShown()) return;
  // Left to the callback given to the fade, since a jump to the middle would be seen while the
  // character is still visible. The slide is killed, as it could otherwise move the model again
  // after SetPos.
  const auto putBack = [this] {
    mainCharaSlideTweener.Kill();
    main.model->SetPos(At(0));
  };
  main.fade = main.model->Fade(0, fadeTime, Ease::Linear, {*this, putBack});
}

Task<> Layered2dCharacterView::AnimateKakusei(MotionInfo info) {
  if (!main.model) co_return;
  main.model->SetLayer(10);
  // If the character is shown already, this changes nothing, and info has no effect.
  ShowMainCharacter(true, info);
  co_await Seconds(1);
  main.model->SetScale(1.2, 1);
  co_await Seconds(1. / 6);
  // Set only now, since this material takes more time than everything else.
  main.model->SetMaterial(std::make_shared<Material>("glow"));
  MaterialTo(main.model->Picture(), "_Factor", 0.87f, 1);
  MaterialTo(main.model->Picture(), "_GlowWidth", 0.0765f, 1);
  // With the waits above, the model is hidden 1 + 1/6 + 7/6 seconds after the start, about 2.3 in
  // all.
  co_await Seconds(7. / 6);
  main.model->object.SetActive(false);
}

// ---- partners and guests

// Also completes the partner's running fade.
Layered2dCharacterView::Actor* Layered2dCharacterView::FindPartner(PartnerType type) {
  const auto found = partnerCharacterDic.find(type);
  // Null stands for an unknown type as well as for a model that wasn't created, so callers need a
  // single check.
  if (found == partnerCharacterDic.end() || !found->second.model) return nullptr;
  found->second.fade.Complete();
  return &found->second;
}

void Layered2dCharacterView::ShowPartnerCharacter(PartnerType type) {
  Actor* const partner = FindPartner(type);
  if (!partner) return;
  // Set each time, because a skill cut-in leaves the partner in the middle.
  partner->model->SetPos(At(partner->x));
  partner->fade = FadeIn(*partner->model, calm, fadeTime);
}

void Layered2dCharacterView::HidePartnerCharacter(PartnerType type) { HidePartner(type, fadeTime); }

void Layered2dCharacterView::HidePartner(PartnerType type, double seconds) {
  Actor* const partner = FindPartner(type);
  if (partner && partner->model->object.IsActiveSelf()) partner->fade = partner->model->Fade(0, seconds, Ease::Linear);
}

void Layered2dCharacterView::PlayVoicePartnerCharacter(PartnerType partner, std::string_view fileName) {
  // Doesn't use FindPartner, which would complete the running fade: a voice may start while the
  // partner is still appearing.
  const auto found = partnerCharacterDic.find(partner);
  if (found == partnerCharacterDic.end() || !found->second.model) return Debug::LogError("あとでかくにん");
  Say(*found->second.model, fileName);
}

void Layered2dCharacterView::ShowSkillCutIn(PartnerType partner) {
  Actor* const actor = FindPartner(partner);
  if (!actor) return;
  // The partner is fully visible before it enters, so the cut-in is purely a slide from 750 to 0.
  FadeIn(*actor->model, calm, 0).Complete();
  actor->model->SetPos(At(offScreen));
  actor->model->Move(At(0), 4. / 15);
}

void Layered2dCharacterView::HideSkillCutIn(PartnerType partner, bool isSkip) {
  HidePartner(partner, isSkip ? 0 : 2. / 15);
}

Task<> Layered2dCharacterView::ShowNonPartyCharacter(CardId cardId) {
  if (!nonPartyCharacterDic.contains(cardId)) {
    // The model's file must be loaded before MakeActor can create the model. The entry is kept
    // until the guest is hidden, so showing the same guest again loads nothing.
    co_await Manager::ResourceManager::Instance()->GetObjectAsync(CardOf(cardId).model_name);
    nonPartyCharacterDic[cardId] = MakeActor(cardId);
  }
  // A copy, because HideNonPartyCharacter may take the entry out of the dictionary while this task
  // waits for the fade.
  const Actor guest = nonPartyCharacterDic[cardId];
  if (!guest.model) co_return;
  guest.model->SetPos(At(guest.x));
  co_await FadeIn(*guest.model, calm, fadeTime);
}

Task<> Layered2dCharacterView::HideNonPartyCharacter(CardId cardId) {
  // Taking the entry out before the fade means that a call to show the same card meanwhile creates
  // a new model, not one about to be destroyed. An unknown card gives an empty node.
  const auto guest = nonPartyCharacterDic.extract(cardId);
  if (!guest || !guest.mapped().model) co_return;
  co_await guest.mapped().model->Fade(0, fadeTime, Ease::Linear);
  Destroy(guest.mapped().model->object);
}

// ---- the characters of an episode

// Plays commands like a story does, with three differences: Move spans a tall screen, Scale takes no time, and a
// missing character is no error.
void Layered2dCharacterView::PlayCommand(const story::Command& command, float playSpeed) {
  using C = story::Layered2DCommandType;
  if (const auto* move = command.As<C::Move>()) {
    const Vec3 place = Util::GetPosbyString(move->pos);
    // The time is multiplied by playSpeed, so a move of 2 seconds takes 1 at 0.5 and none at 0.
    if (Model* model = GetEpisodeCharacter(move->systemName)) model->Move({place.x, place.y}, move->time * playSpeed);
  } else if (const auto* anim = command.As<C::Anim>(); !anim || !anim->animationName.empty()) {
    // Reached by commands other than Move, except an Anim without a name, which is dropped.
    episodeModels->PlayAtSpeed(command, command.As<C::Scale>() ? 0 : playSpeed);
  }
}

Model* Layered2dCharacterView::GetEpisodeCharacter(const std::string& name) const { return episodeModels->Find(name); }
Object& Layered2dCharacterView::GetEpisodeCharacterTransform() const { return episodeModels->object; }
void Layered2dCharacterView::ClearEpisodeCharacter() { episodeModels->ClearLayered2D(0); }

void Layered2dCharacterView::SetEpisodeAlpha(float alpha) {
  for (const std::string& name : episodeModels->Names()) {
    RawImage& picture = GetEpisodeCharacter(name)->Picture();
    // A running fade would overwrite the alpha set next.
    KillTweensOf(picture);
    picture.SetAlpha(alpha);
  }
}

void Layered2dCharacterView::PlayVoiceEpisodeCharacter(std::string_view chatText,
                                                       const std::vector<std::string>& layered2dSystemName,
                                                       bool hasVoice) {
  // Also empties the list of speakers, so that it holds just those of the new line. With a voice,
  // they wait there for SetAudioSource.
  StopVoiceEpisodeCharacter();
  for (const std::string& name : layered2dSystemName) {
    Model* const speaker = GetEpisodeCharacter(name);
    if (!speaker) continue;
    kuchipaku_layered2ds.emplace_back(speaker);
    if (!hasVoice) speaker->ReadText(chatText);
  }
}

void Layered2dCharacterView::SetAudioSource(AudioSource& source) {
  audioSource = source;
  for (const Ref<Model>& speaker : kuchipaku_layered2ds)
    if (speaker) speaker->SetLipsAudioSource(source);
}

bool Layered2dCharacterView::IsVoicePlaying() const { return audioSource && audioSource->IsPlaying(); }

void Layered2dCharacterView::StopVoiceEpisodeCharacter() {
  // Both members are emptied before their old contents are used, so a second call finds nothing to
  // stop.
  if (const Ref<AudioSource> voice = std::exchange(audioSource, nullptr)) voice->Stop();
  for (const Ref<Model>& speaker : std::exchange(kuchipaku_layered2ds, {}))
    if (speaker) speaker->StopReadText();
}

void Layered2dCharacterView::Describe(Description& d) {
  d.Members<&Layered2dCharacterView::parent, &Layered2dCharacterView::episodeModels>();
}

}  // namespace Ikusei
