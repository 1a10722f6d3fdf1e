/*
 * Runs the resource download while the player browses introductions of the cast. OnStart picks a
 * member and starts StartDownloadProcess, which opens parallel downloads in steps, waits until no
 * file is left and calls EndDownload to store the new versions and leave the scene. Meanwhile taps
 * and swipes change the picture, words, profile and voice, all derived from visualIndex, which
 * counts from 1. move_flag blocks further touches while the effect of a tap is fading.
 */
#include "boot/download/download_scene_controller.h"

#include "core/random.h"
#include "data/account/title_info.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/input/hits.h"
#include "engine/input/pointer.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/pictures.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/platform/device.h"
#include "util/platform/screen.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<DownloadSceneController> knownDownloadSceneController;
static const KnownComponent<CastMember> knownMember;
static const BuiltInPictures pictures("download");

static ResourceManager& Resources() { return *ResourceManager::Instance(); }

// ---- the download

static void Sway(Object& arrow, float way) {
  MoveAnchoredXTo(arrow, arrow.AnchoredPosition().x + way, 0.5).SetLoops(-1, Loop::BackAndForth);
}

void DownloadSceneController::OnStart() {
  if (Util::IsIphoneX()) iPhoneX_lower->SetAnchoredPosition(down_pos_iphoneX);
  // The resource manager gets the bars and their texts because the downloads run there; this class
  // only animates the "Download" text itself.
  Resources().download_total_bar = total_bar;
  Resources().download_total_bar_text = total_bar_point;
  Resources().download_single_bar = single_bar;
  Resources().download_single_bar_text = single_bar_point;
  Sway(*left_cursor, -10);
  Sway(*right_cursor, 10);
  const bool isFirstDownload = TutorialUtil::TutorialValue() < 2;
  // visualIndex must stay within 1 and cast.size(), as it is used less one as an index into cast.
  // The upper bound given to Int is exclusive, hence the + 1.
  visualIndex = isFirstDownload ? 1 : Random::Shared().Int(1, int(cast.size()) + 1);
  StartTask(StartDownloadProcess());
}

// The number of parallel downloads beyond the first three, limited by the device's memory.
static int MoreChains() {
  const int megabytes = Device().MemoryMegabytes();
  // An iOS device that fails this test falls through to the next one and gets 0. With 2000 MB, an
  // iOS device adds 4 downloads and another device none; with 4096 MB, the other device adds 2.
  if (Util::isIOS && megabytes > 1800) return 4;
  return megabytes >= 3101 ? 2 : 0;
}

static void AddChains(int count) {
  for (int i = 0; i < count; ++i) Resources().TsuikaDoujiDownload();
}

Task<> DownloadSceneController::StartDownloadProcess() {
  co_await NextFrame();
  const int count = Resources().GetDownloadFileCount();
  // Read before the early return below, because EndDownload stores this version even if there was
  // nothing to download.
  newVer = Resources().GetDownlaodVar();
  Debug::LogWarningFormat("download system ready, need to download {}", count);
  if (count == 0) {
    Debug::LogWarning("ダウンロードリスト空、ダウンロードシーンにいるべきではない");
    co_return EndDownload();
  }
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  ChangeKyara();
  awake.emplace();

  Resources().StartDownloadResources();
  co_await Seconds(0.3);
  // Together with the download started above, this makes three; a short wait separates each
  // increase, up to seven in parallel on iOS.
  AddChains(2);
  co_await Seconds(0.3);
  AddChains(MoreChains());
  // There is no time limit: the scene stays as long as any file is still counted.
  co_await Until([] { return Resources().GetDownloadFileCount() == 0; });
  co_await Seconds(1.5);
  EndDownload();
}

void DownloadSceneController::EndDownload() {
  DataManager& store = Store();
  // Stored only now that no file is left, so an interrupted download never passes for the new
  // version.
  Util::SetFileVer(newVer);
  Util::SetMasterDataVer(store.title_info->master_version);
  // Moves the tutorial on only from its download step; downloads at other times leave the progress
  // alone.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_download)
    TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_story2);
  Util::Save();
  Resources().SaveNextReservationDate();
  // Lists the finished files, so that an interrupted download can resume.
  ResourceManager::DeleteFile("notend_download.sasa");
  Resources().Initialize();
  // Makes the next user of the master data load it again from the new files, as Title::SendHome
  // does when it finds this flag unset.
  store.end_loadMasterData = false;
  const bool isBeforeLogIn = !*GameData::hasLoggedIn;  // the title, too, opens this scene when there are new files
  isBeforeLogIn ? SceneManager::Instance()->LoadScene("Title") : TutorialUtil::LoadNextTutorial();
  SetAudioSource({});
}

void DownloadSceneController::OnUpdate() {
  constexpr double secondsPerDot = 0.6;
  // Goes through one, two and three dots and starts again: at 0.7 s int gives 1, so two dots; at
  // 1.3 s three; at 1.9 s int gives 3, 3 % 3 is 0, and one dot is left.
  const int dots = 1 + int(Time::Now() / secondsPerDot) % 3;
  download_text->SetText("Download" + std::string(size_t(dots), '.'));
}

// ---- touches; arrows and dots handle their own

void DownloadSceneController::OnPointerDown(PointerEvent&) { press_time = Time::Now(); }

void DownloadSceneController::OnPointerUp(PointerEvent& event) {
  // Ignores touches during a tap's fade, and presses held for due_time or longer.
  if (!move_flag || Time::Now() - press_time >= due_time) return;
  const Vec2 way = event.position - event.pressPosition;
  if (way.Length() <= DragStart()) return Touch();
  // A drag counts as a swipe only if it is more horizontal than vertical and longer than
  // swipe_flag_length after conversion by OnPhone. Any other drag does nothing.
  const bool isSwipe = std::abs(way.x) > std::abs(way.y) && std::abs(Util::OnPhone(way).x) > swipe_flag_length;
  // Swiping to the right brings back the previous member, swiping to the left shows the next one.
  if (isSwipe) Turn(way.x > 0 ? -1 : 1);
}

void DownloadSceneController::Touch() {
  // Stays false until the fade below completes or ChangeKyara sets it again, so quick taps can't
  // restart the effect.
  move_flag = false;
  const int n = Random::Shared().Int(1, 4);
  PlayVoice(fmt::format("voice_{}_dl_touch_{}", visualIndex, n));
  // Lays a half transparent copy of the current figure over it, which then fades out.
  tap_kyara->SetSprite(kyara_image->GetSprite());
  tap_kyara->SetNativeSize();
  tap_kyara->SetAlpha(0.5f);
  tap_kyara->object.SetActive(true);
  FadeTo(*tap_kyara, 0, 0.6).OnComplete([this] {
    tap_kyara->object.SetActive(false);
    move_flag = true;
  });
}

// ---- the cast

void DownloadSceneController::Turn(int pages) {
  const int count = int(cast.size());
  // Wraps around at both ends; adding count keeps the left side of % from going negative. With 20
  // members, one page on from 20 gives (19 + 1 + 20) % 20 + 1 = 1, and one page back from 1 gives
  // (0 - 1 + 20) % 20 + 1 = 20.
  visualIndex = (visualIndex - 1 + pages + count) % count + 1;
  ChangeKyara();
}

static void Show(Image& image, std::string_view picture, int number) {
  image.SetSprite(Resources().GetSpriteDirect(fmt::format("download_{}_{}", picture, number)));
  image.SetNativeSize();
}

void DownloadSceneController::ChangeKyara() {
  // Ends a tap's fade first, so that the copy of the old figure doesn't linger over the new one.
  CompleteTweensOf(*tap_kyara);
  Show(*kyara_image, "figure", visualIndex);
  Show(*message_text, "words", visualIndex);
  PlayVoice(fmt::format("voice_{}_dl", visualIndex));
  ProfileChange();
  FadeInAnimation();
  // The comparison serves as the index: load_point_spr[1] marks the current member's dot,
  // load_point_spr[0] the others.
  for (size_t i = 0; i < load_point.size(); ++i) load_point[i]->SetSprite(load_point_spr[int(i) + 1 == visualIndex]);
}

static KuniType CountryOf(int member) {
  constexpr int last[] = {4, 9, 13, 17};  // the last cast member of each country; those after them belong to the fifth
  // Finds the first country whose last member isn't before this one: member 4 gives 1, member 5
  // gives 2, and member 18 lies past the end of the list and gives 5.
  return KuniType(std::ranges::lower_bound(last, member) - last + 1);
}

void DownloadSceneController::ProfileChange() {
  const CastMember& member = *cast[size_t(visualIndex - 1)];
  const KuniType country = CountryOf(visualIndex);
  const std::string lines[] = {member.catch_copy,
                               member.chara_name,
                               member.cv.empty() ? "" : "CV." + member.cv,
                               fmt::format("{}cm", member.height),
                               member.birthday,
                               std::string(DataManager::GetCountryName(country)),
                               member.magic_tool,
                               member.profile};
  // The texts must be set up in the order of `lines`, and there may be no more than eight of them.
  for (size_t i = 0; i < profile_text.size(); ++i) profile_text[i]->SetText(lines[i]);
  // Countries count from 1, the icons from 0.
  country_icon->SetSprite(country_icon_sprite[size_t(country) - 1]);
}

void DownloadSceneController::FadeInAnimation() {
  constexpr double seconds = 0.5;
  constexpr float wordsFrom = 330, wordsTo = 300;
  const auto fadeIn = [](auto& target) {
    // Without this, a fade still running from the previous member would go on changing the alpha
    // alongside the new one.
    KillTweensOf(target);
    target.SetAlpha(0);
    FadeTo(target, 1, seconds);
  };
  fadeIn(*kyara_image);
  fadeIn(*message_text);
  fadeIn(*profile_canvas_group);
  Object& words = message_text->object;
  KillTweensOf(words);
  // Only the height is reset, from which the words glide 30 units to their final place; x is kept.
  words.SetAnchoredPosition({words.AnchoredPosition().x, wordsFrom});
  MoveAnchoredYTo(words, wordsTo, seconds);
  // Allows touches again even if the page was turned during a tap's fade.
  move_flag = true;
}

// Plays the voice once it is loaded, unless another one has been requested meanwhile.
void DownloadSceneController::PlayVoice(const std::string& name) {
  const auto play = [this](const Asset<AudioClip>& clip) {
    AudioManager::Instance()->PlayVoice(clip, {*this, [this](AudioSource& source) { SetAudioSource(source); }});
  };
  Resources().GetObject(name, {voiceRequest.Renew(), play});
}

// Stops the previous voice, so that only one is heard.
void DownloadSceneController::SetAudioSource(const Ref<AudioSource>& source) {
  // The old source may be unset or finished already. Passing an empty source, as EndDownload does,
  // just silences the current voice.
  if (audioSource && audioSource->IsPlaying()) audioSource->Stop();
  audioSource = source;
}

void CastMember::Describe(Description& d) {
  using T = CastMember;
  d.Members<&T::catch_copy, &T::chara_name, &T::cv, &T::height, &T::birthday, &T::magic_tool, &T::profile>();
}

void DownloadSceneController::Describe(Description& d) {
  using T = DownloadSceneController;
  d.Members<&T::cast, &T::kyara_image, &T::message_text, &T::tap_kyara, &T::profile_text, &T::profile_canvas_group,
            &T::country_icon, &T::country_icon_sprite, &T::load_point, &T::load_point_spr, &T::left_cursor,
            &T::right_cursor, &T::download_text, &T::total_bar, &T::total_bar_point, &T::single_bar,
            &T::single_bar_point, &T::iPhoneX_lower, &T::down_pos_iphoneX, &T::due_time, &T::swipe_flag_length>();
  d.Members<&T::OnTapLeft, &T::OnTapRight>();
}
