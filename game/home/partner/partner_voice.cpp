/*
 * Picks a line for the partner, plays its sound and shows its text, with motions alongside. Init
 * must come first, as it sets the partner and subscribes to its taps. A tap goes through Answer to
 * PlayVoice, LookUp finds the text and the sound file, and Say waits for Sound before it starts
 * the motion and opens the bubble. The line runs in speaking and the motion in kyara_motion_cor,
 * two separate tasks that must each be stopped.
 */
#include "home/partner/partner_voice.h"

#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_tables.h"
#include "data/home/news.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "data/player/tutorial_util.h"
#include "data/tasks/irai_info.h"
#include "data/training/user_training_data.h"
#include "data/voices/voice_tables.h"
#include "engine/particles/particles.h"
#include "engine/sound/audio_clip.h"
#include "engine/widgets/canvas_group.h"
#include "framework/reading_time.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/layered2d_motion.h"
#include "resources/resource_manager.h"

using namespace Manager;

static const KnownComponent<PartnerVoice> knownPartnerVoice;
static const KnownComponent<SpeechBubble> knownBubble;

double SpeechBubble::Show(const std::string& speaker, const std::string& line) {
  CharaName->SetText(speaker);
  CharaSerifu->SetText(line);
  // The text must be set before this, as it is what gets measured. With the default values, a text
  // 30 units high gets the least height of 128.2, and one 100 units high gets 182.
  object.SetSize({object.Size().x, std::max(CharaSerifu->PreferredSize().y + padding, leastHeight)});
  group->SetAlpha(1);
  return SecondsToRead(*CharaSerifu);
}

void SpeechBubble::Describe(Description& d) {
  using T = SpeechBubble;
  d.Members<&T::group, &T::CharaName, &T::CharaSerifu, &T::padding, &T::leastHeight>();
}

// ---- choosing

void PartnerVoice::Init(HomePartner& speaker) {
  using enum VoiceType;
  partner = speaker;
  speaker.touched.Add(*this, [this](HomePartner::Touch touch) { Answer(touch); });
  can_play_adult_voice_type = Store().heroine_birthday_date_table->GetAdultVoiceType();
  // These give an adult partner something to say at any hour. Situation passes the list on as the
  // only types allowed, and LookUp uses a line of the card for types outside it.
  can_play_adult_voice_type.insert(can_play_adult_voice_type.end(),
                                   {Home, morning, noon, evening, night, midnight, card_voice});
}

void PartnerVoice::AddVoiceType(VoiceType type) {
  // Nothing here removes a greeting again. GetVoiceType records it as played, which holds it back
  // while there are unplayed lines, and ForgetPlayed makes it due once more.
  if (!std::ranges::count(addVoices, type)) addVoices.push_back(type);
}

Home::VoiceSituation PartnerVoice::Situation() const {
  const DataManager& store = Store();
  const Home::Partner& speaker = partner->Shown();
  // The card's own lines are left out under a special illustration: speaker.card still names the
  // home card then, while the picture may show someone else.
  return {.now = store.GetAcutalServerTime(),
          .calendar = store.voice_play_list_date_table->GetActualVoiceList(),
          .birthDay = store.main_info->birth_day,
          .birthMonth = store.main_info->birth_month,
          .birthdayVoice = store.heroine_birthday_date_table->GetCurrentVoiceType(),
          .playStart = store.main_info->play_start_day,
          .hasOpenEventTasks = store.irai_info->HasUnachievedEventTask(),
          .cardHasLines = speaker.status != HomeCardStatus::SpecialIllust &&
                          store.card_voice_text_table->CardHasVoice(speaker.card, CardVoiceType::home),
          .greetings = addVoices,
          .unreadNews = store.news_info->CountUnreadNews(),
          .only = speaker.isAdult ? std::optional(can_play_adult_voice_type) : std::nullopt};
}

VoiceType PartnerVoice::GetVoiceType() {
  const VoiceType type =
      Home::ChooseVoice(Home::GetPossibleVoiceList(Situation()), played_voice_list, Random::Shared());
  if (!std::ranges::count(played_voice_list, type)) played_voice_list.push_back(type);
  return type;
}

void PartnerVoice::Answer(HomePartner::Touch touch) {
  // Each tap counts, wherever it lands, and a complaint takes the place of the usual answer.
  if (const std::optional<VoiceType> complaint = taps.AddTap(Time::Now())) return PlayVoice(*complaint);
  if (touch == HomePartner::Touch::body) return PlayVoice(GetVoiceType());
  PlayVoice(touch == HomePartner::Touch::head ? VoiceType::touch_head : VoiceType::touch_hand);
}

PartnerVoice::Line PartnerVoice::LookUp(VoiceType type) const {
  const DataManager& store = Store();
  const Home::Partner& speaker = partner->Shown();
  // An adult partner also answers with a random line of the card if the type asked for isn't in
  // the adult list.
  if (type == VoiceType::card_voice || (speaker.isAdult && !std::ranges::count(can_play_adult_voice_type, type))) {
    const auto row = store.card_voice_text_table->GetInfoRandom(speaker.card, CardVoiceType::home);
    return {row.text, fmt::format("card_voice_{0}_{1}_{2}", int(speaker.card), int(CardVoiceType::home), row.num)};
  }
  constexpr CharaId guide{22};  // has only one line
  const CharacterVoiceTable& table = *store.character_voice_table;
  const int number = store.voice_play_list_date_table->GetVoiceNum(type);
  const auto row = speaker.chara == guide ? table.GetInfo(guide, VoiceType::Home, 1, speaker.isAdult)
                   : number == -1         ? table.GetInfo(speaker.chara, type, speaker.isAdult)
                                          : table.GetInfo(speaker.chara, type, number, speaker.isAdult);
  // Built from the row that was found, not from the type asked for, so the sound matches the text.
  return {row.text,
          fmt::format("voice_{}_{}_{}{}", int(row.id), int(row.type), row.num, speaker.isAdult ? "_adult" : "")};
}

// ---- speaking

void PartnerVoice::PlayVoice(VoiceType voice_type) {
  asked.Raise();
  const int step = TutorialUtil::TutorialValue();
  if (step == TutorialUtil::flag_home1 || step == TutorialUtil::flag_home2) return;
  Line line = LookUp(voice_type);
  // Returns before the previous line is stopped, so a type without text doesn't cut that line off.
  if (line.text.empty()) return;
  speaking.Stop();
  speaking = StartTask(Say(std::move(line)));
}

void PartnerVoice::PlayLoginGreeting() {
  if (partner->Shown().chara == CharaId{}) return;
  Stop();
  speaking = StartTask(Sound(fmt::format("voice_{}_login", int(partner->Shown().chara)), false));
}

Task<> PartnerVoice::Sound(std::string file, bool movesLips) {
  const Asset<AudioClip> clip = co_await ResourceManager::Instance()->GetObjectAsync(file);
  co_await partner->UntilLoaded();
  // The previous sound plays on until the new one has loaded, and ends even if the new file is
  // missing.
  if (const auto last = std::exchange(kyara_source, nullptr)) last->Stop();
  if (!clip) co_return;
  AudioManager::Instance()->PlayVoice(clip, {*this, [this](AudioSource& source) { kyara_source = source; }});
  if (movesLips && kyara_source && partner->Model()) partner->Model()->SetLipsAudioSource(*kyara_source);
}

Task<> PartnerVoice::Say(Line line) {
  co_await Sound(line.file, true);
  // The motion is a task of its own, so the end of the previous line hasn't stopped it.
  kyara_motion_cor.Stop();
  if (magic_par) Destroy(*magic_par);
  kyara_motion_cor = StartTask(Act(line.file));
  HideBubble();
  if (!canShowSerifu) co_return;

  const Home::Partner& speaker = partner->Shown();
  const Ref<SpeechBubble> bubble = speaker.hasUpperBubble ? upperBubble : lowerBubble;
  const double toRead = bubble->Show(Store().chara_info_table->GetCharaInfo(speaker.chara).chara_name,
                                     Util::SelfNameTransForm(line.text));
  // For a clip of 4 seconds and a text that takes 6 to read, the bubble stays for 6 seconds and
  // fades out in 0.3; the motion is ended 5.2 seconds after that.
  co_await Seconds(std::max(kyara_source ? kyara_source->Clip()->Length() : 0, toRead));
  co_await FadeTo(*bubble->group, 0, 0.3);
  co_await Seconds(5.2);
  StopActing();
}

Task<> PartnerVoice::Act(std::string file) {
  // The flag for a vanished model is kept in this class rather than in the motion, so StopActing
  // can still bring the model back if the motion is cut short.
  return Layered2DMotion::PlayMotion(std::move(file), partner->Model(), partner->Shown().card,
                                     {.isFadedOut = [this] { return layered2d_fade; },
                                      .setFadedOut = [this](bool isFaded) { layered2d_fade = isFaded; },
                                      .on_kieru = [this] { Emit(kieru_particel); },
                                      .on_magic = [this] { magic_par = Emit(anniv_magic_particle); }});
}

Object* PartnerVoice::Emit(const Ref<Object>& particles) const {
  Object& copy = Instantiate(*particles, &partner->ModelParent());
  // No reference to the copy of kieru_particel is kept, so it has to remove itself when it stops.
  copy.Get<Particles>()->onStop = OnStop::Destroy;
  return &copy;
}

void PartnerVoice::HideBubble() {
  for (const Ref<SpeechBubble>& bubble : {lowerBubble, upperBubble}) {
    KillTweensOf(*bubble->group);
    bubble->group->SetAlpha(0);
  }
}

void PartnerVoice::StopActing() {
  // The motion ends first, or it could hide the model again after it has been shown.
  kyara_motion_cor.Stop();
  const Ref<CharaModelControllerZ8>& model = partner->Model();
  if (std::exchange(layered2d_fade, false) && model) model->object.SetActive(true);
  Layered2DMotion::PlayIdleMotion(model);
}

void PartnerVoice::Stop() {
  speaking.Stop();
  StopActing();
  if (const auto source = std::exchange(kyara_source, nullptr)) source->Stop();
  if (magic_par) Destroy(*magic_par);
  HideBubble();
}

void PartnerVoice::Describe(Description& d) {
  using T = PartnerVoice;
  d.Members<&T::lowerBubble, &T::upperBubble, &T::kieru_particel, &T::anniv_magic_particle>();
}
