#include "gacha/show/gacha_animation_controller.h"

#include "core/random.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "data/gacha/select_gacha_info.h"
#include "data/master/master_data_file.h"
#include "data/voices/voice_tables.h"
#include "engine/answer.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "gacha/show/card_reveal.h"
#include "gacha/show/elevator.h"
#include "gacha/show/rarity.h"
#include "gacha/show/select_gacha.h"
#include "gacha/show/voice_line.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;
using GachaData::SelectGachaInfo;

static const KnownComponent<GachaAnimationController> knownGachaAnimationController;

constexpr std::string_view seFileList[] = {
    "gacha_tap_se",      "sparkle_in_se",    "lithograph_white_se", "lithograph_gold_se", "lithograph_rainbow_se",
    "elevator_shine_se", "elevator_bell_se", "elevator_open_se",    "n_emblem_se",        "r_emblem_se",
    "nr_card_se",        "sr_emblem_se",     "sr_card_se",          "sr_cutin_se",        "ssr_emblem_se",
    "ssr_card_se",       "ssr_cutin1_se",    "ssr_cutin2_se",       "gacha_change_se",    "change_r-ssr_se",
    "change_sr-ssr_se",  "flying_wizard_se", "sd_awakening3_se"};

// The state of the draw of which the player keeps one card.
static const SelectGachaInfo& Selection() { return *Store().select_gacha_info; }
static bool IsBeforeHome() { return Selection().scene == SelectGachaInfo::Scene::Title; }

std::vector<CardId> GachaAnimationController::GetCardList() const {
  std::vector<CardId> cards = IsEffectOnly()              ? gifts
                              : Selection().isSelectGacha ? Selection().cardIdList
                                                          : Store().gacha_info->result;
  if (!cards.empty()) return cards;
  // A developer has opened the scene directly.
  const std::vector<CardId> all = Store().character_card_table->GetInfoList();
  while (cards.size() < 10 && !all.empty()) cards.push_back(all[size_t(Random::Shared().Int(0, int(all.size())))]);
  return cards;
}

// ---- the course

Signal GachaAnimationController::PresentHere(std::vector<CardId> cards) {
  gifts = std::move(cards);
  return presentedHere.emplace();
}

Task<> GachaAnimationController::Run() {
  if (!presentedHere)
    if (const auto handed = SceneManager::Instance()->GetTransferData<CardsToPresent>()) gifts = handed->cards;
  if (!Selection().isSelectGacha) AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  if (IsBeforeHome() && Selection().selectCardId == CardId::none) {
    DeleteMasterDataFile();
    co_await Store().LoadMasterDataAsync();
  }
  co_await Init();
  if (Selection().isSelectGacha) {
    const Ref<SelectGachaController> chooser = Instantiate<SelectGachaController>(&object);
    if (!co_await chooser->Choose()) co_return;
    Destroy(chooser->object);
    cardIdList = {Selection().selectCardId};
  } else {
    SceneManager::Instance()->FadeCurtainOut();
  }
  if (Util::IsDebug()) Instantiate<GachaFrameCounter>(presentation.Get());
  presentation->SetActive(true);
  co_await Open();
  for (size_t i = 0; i < cardIdList.size(); ++i) co_await PresentCard(i);
  // Done last, because the animation marks cards that aren't in the album yet as new.
  if (IsEffectOnly()) Store().my_card->UpdateCardAlbum();
  co_await Close();
  HandBack();
}

// Loads all files for the animation at once.
Task<> GachaAnimationController::Init() {
  using enum ResourceManager::FileType;
  cardIdList = GetCardList();
  std::vector<Rarity> rarities;
  ResourceManager::Resources needed;
  for (const CardId id : cardIdList) {
    const CharacterCardTable::Info& card = Store().character_card_table->GetInfo(id);
    const CardVisualType type = card.cardVisualType;
    rarities.push_back(card.rarity);
    needed.emplace_back(fmt::format("card_illust_{}", int(id)), Sprite);
    if (type == CardVisualType::Animation && !ResourceManager::CheckFile(MovieOf(id)))
      cardMovieList.push_back(MovieOf(id));
    if (type == CardVisualType::Effect && !ResourceManager::Instance()->CheckObjectIsLoad(EffectOf(id)))
      cardEffectList.push_back(EffectOf(id));
  }
  plan = GachaShow::PlanShow(rarities, !IsEffectOnly() && !Selection().isSelectGacha, Random::Shared());
  for (const std::string_view sound : seFileList) needed.emplace_back(sound, Object);
  for (const std::string& movie : cardMovieList) needed.emplace_back(movie, Script);
  for (const std::string& effect : cardEffectList) needed.emplace_back(effect, Object);
  const Signal loaded;  // the awaitable function doesn't download films
  ResourceManager::Instance()->LoadMultipleByList(std::move(needed), Unowned{[loaded] { loaded.Give(); }});
  co_await loaded;
}

Task<> GachaAnimationController::Open() {
  stage->Cover();
  stage->SetView(GachaStage::WholeView());
  if (IsEffectOnly()) {
    const CharacterCardTable& cards = *Store().character_card_table;
    if (std::ranges::any_of(cardIdList, [&](CardId id) { return cards.GetInfo(id).rarity == Rarity::ssr; }))
      co_await PlayPurchase();
  } else if (!Selection().isSelectGacha) {
    gachaElevatorAnimationController->object.SetActive(true);
    co_await gachaElevatorAnimationController->Play(plan.isNight, plan.board);
    gachaElevatorAnimationController->object.SetActive(false);
  }
  stage->Cover();
  stage->SetView(GachaStage::WholeView());
  stage->skipButtonObj->SetActive(true);
}

Task<> GachaAnimationController::PlayPurchase() {
  gachaItemShopBuyAnimation->SetActive(true);
  co_await Sequence(*this)
      .Append(FadeTo(stage->WhiteBg(), 0, 0.3))
      .CallAt(2, [] { AudioManager::Instance()->PlaySe("flying_wizard_se"); })
      .CallAt(2.5333333, [] { AudioManager::Instance()->PlaySe("sd_awakening3_se"); })
      .Insert(3.3, FadeTo(stage->WhiteBg(), 1, 0.4));
  gachaItemShopBuyAnimation->SetActive(false);
}

// ---- one card

bool GachaAnimationController::IsNewCard(size_t index) const {
  if (!IsEffectOnly() && !IsBeforeHome()) return Store().gacha_info->IsNewInResult(index);
  const auto card = cardIdList.begin() + ptrdiff_t(index);
  return !Store().user_card_album->HasKyara(*card) && std::find(cardIdList.begin(), card, *card) == card;
}

Task<> GachaAnimationController::PresentCard(size_t index) {
  const CharacterCardTable::Info card = Store().character_card_table->GetInfo(cardIdList[index]);
  const bool isNew = IsNewCard(index), speaks = card.rarity >= Rarity::sr;
  stage->isskip = false;
  stage->IsNew = isNew && speaks;
  SetAudioSource({});
  if (stage->IsNew) stage->SuperSkip = false;
  if (stage->SuperSkip) co_return;

  cardLayer->SetAlpha(0);
  gachaCardAnimation->PreInitOfCard(card);
  gachaRareAnimationController->object.SetActive(true);
  co_await gachaRareAnimationController->StartRareAnimation(card.kuni, card.rarity, plan.promotions[index]);
  gachaRareAnimationController->object.SetActive(false);

  if (!stage->SuperSkip) stage->isskip = false;
  if (speaks && !stage->isSkip()) co_await StartSpecialRarityAnimation(card.id, card.rarity);
  co_await StartCardAnimation(isNew);
}

Task<> GachaAnimationController::StartSpecialRarityAnimation(CardId card, Rarity rarity) {
  const CardVoiceTextTable::Info line = Store().card_voice_text_table->GetInfo(card, CardVoiceType::gacha);
  if (line.text.empty()) co_return;
  gachaTextController->object.SetActive(true);
  co_await NextFrame();  // by then, the text's letters have moved off the stage
  gachaTextController->Init(rarity, line.text);
  stage->SetScreenButtonAction([this] { stage->isskip = true; });
  AudioManager::Instance()->PlayVoice(fmt::format("card_voice_{}_{}_{}", int(card), 1, line.num),
                                      {*this, [this](AudioSource& source) { SetAudioSource(source); }});
  co_await stage->PlayOrSkip(Sequence(*this).Append(gachaTextController->StartGachTextAnimation()).Wait(0.46666667));
  stage->RemoveScreenButtonAction();
  stage->Cover();
  stage->DeleteParticles();
  gachaTextController->object.SetActive(false);
}

Task<> GachaAnimationController::StartCardAnimation(bool is_new) {
  cardLayer->SetAlpha(1);
  const Ref<Object> effect = gachaCardAnimation->TryInstantiateEffectObject();
  if (co_await gachaCardAnimation->StartCardAnimation(is_new)) {
    stage->SetScreenButtonAction([this] { stage->isskip = true; });
    co_await Until([this] { return stage->isSkip(); });
    stage->RemoveScreenButtonAction();
  }
  stage->DeleteParticles();
  if (effect) Destroy(*effect);
}

void GachaAnimationController::SetAudioSource(Ref<AudioSource> source) {
  if (playVoice) playVoice->Stop();
  playVoice = std::move(source);
}

void GachaAnimationController::OnSkipButton() {
  stage->SuperSkip = true;
  stage->IsNew = false;
  gachaCardAnimation->AllStopSe();
  gachaRareAnimationController->AllStopSe();
}

// ---- the end

Task<> GachaAnimationController::Close() {
  stage->skipButtonObj->SetActive(false);
  stage->Cover({0, 0, 0, 0});
  co_await FadeTo(stage->WhiteBg(), 1, 0.53);
  for (const std::string& movie : cardMovieList) ResourceManager::DeleteFile(movie);
  ResourceManager::Instance()->UnloadResource(cardEffectList);
}

void GachaAnimationController::HandBack() {
  if (presentedHere) {
    presentedHere->Give();
  } else if (IsBeforeHome()) {
    Instantiate<SelectGachaResultControlle>(&object).Init();
  } else {
    SceneManager::Instance()->LoadScene("Home");
  }
}

void GachaAnimationController::Describe(Description& d) {
  using T = GachaAnimationController;
  d.Members<&T::stage, &T::gachaElevatorAnimationController, &T::gachaRareAnimationController, &T::gachaTextController,
            &T::gachaCardAnimation, &T::cardLayer, &T::gachaItemShopBuyAnimation, &T::presentation, &T::OnSkipButton>();
}

void GachaFrameCounter::OnUpdate() {
  constexpr int framesASecond = 30;
  const int frames = int((elapsed += Time::Delta()) * framesASecond);
  object.Get<Text>()->SetText(fmt::format("{:02} : {:02}", frames / framesASecond, frames % framesASecond));
}
