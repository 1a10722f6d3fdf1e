/*
 * Opens, switches and closes a character's room and connects its controls. Open serves both
 * Initialize and the twin button: it loads the data, the model and the background, activates the
 * room, sets up the model and starts the tutorial as a separate task. Its steps read charaId, so
 * both callers set it before starting Open and do nothing while `opening` is still running. Close
 * ends the visit and is also the way out if the data can't be loaded.
 */
#include "room/wizard_room/room_controller.h"

#include "core/random.h"
#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/master/rows.h"
#include "data/player/story_texts.h"
#include "engine/assets.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/slider.h"
#include "framework/controls/tap_block.h"
#include "framework/objects.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/help.h"
#include "resources/models/chara_model_controller.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "room/wizard_room/face_choice_panel.h"
#include "room/wizard_room/room_windows.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/debug.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace House;
using Room = RoomController;

namespace {

// The twins share kettra's background. The ids in the array have a single picture, such as
// "houseroom4_bg_1"; for the others the ending depends on the time of day. An id that isn't a main
// character is logged but still gets a name.
std::string GetBgName(CharaId chara) {
  if (!CharacterInfoTable::IsMainChara(chara)) {
    Debug::LogErrorFormat("異常な CharaId です。{}", int(chara));
    return fmt::format("houseroom{}_bg", int(chara));
  }
  const int id = int(chara == dorrin ? kettra : chara);
  const bool followsHours = !Contains(std::array{1, 4, 5, 7, 8, 9, 10, 14, 15, 17}, id);
  return fmt::format("houseroom{}_bg{}", id, followsHours ? Util::GetBGTimeString() : "_1");
}

std::string_view MusicOf(CharaId chara) {
  constexpr std::string_view byCountry[] = {"central_bgm", "central_bgm", "north_bgm",
                                            "east_bgm",    "west_bgm",    "south_bgm"};
  const size_t country = size_t(Store().chara_info_table->GetCharaInfo(chara).kuni);
  // The cast to size_t makes a negative value huge, so one comparison catches both ends of the
  // range and falls back to the first entry.
  return byCountry[country < std::size(byCountry) ? country : 0];
}

Asset<Sprite> FaceOf(CharaId chara) { return FindAsset<Sprite>(fmt::format("house_face_{}", int(chara))); }

}  // namespace

const RoomCharaInfo::Info& Room::roomCharaInfo() const { return RoomOf(charaId); }

// The twins' room opens with the one whom the player saw last.
void Room::Initialize(CharaId chara, Callback<> onShown, Callback<> onClose) {
  // The callbacks of a refused call are dropped, and those of the visit in progress stay in place.
  if (opening.IsRunning()) return;
  const bool wasDorrin = Util::LoadInt(Util::PPKeys::WizardRoom_isKettraRoom, 1) != 1;
  // Without a saved value the default of 1 leads to kettra. A request for dorrin is not
  // redirected.
  charaId = chara == kettra && wasDorrin ? dorrin : chara;
  shownCallback = std::move(onShown);
  closeCallback = std::move(onClose);
  opening = StartTask(Open());
}

Task<> Room::Open() {
  const TapBlock untilOpen(allUiCurtain);
  if (IsTwin(charaId)) Util::SaveInt(Util::PPKeys::WizardRoom_isKettraRoom, charaId == kettra);
  Util::Save();
  // The server is asked only while the table is empty. If that fails, Close runs closeCallback,
  // and shownCallback isn't called.
  if (Store().room_chara_info->dict.empty() && !co_await PostAndWait(WizardRoomInfoAPI())) co_return Close();
  // The model and the background are awaited before the room is activated, so the previous screen
  // stays until both waits are over.
  co_await ResourceManager::Instance()->GetObjectAsync(ModelOf(charaId));
  co_await ShowCurrentSprite(bgImage, [chara = charaId] { return GetBgName(chara); });
  object.SetActive(true);
  // Runs again whenever the player switches between the twins, so the callback must tolerate
  // repeated calls within one visit.
  shownCallback();
  ShowCharacter();
  co_await InitLayered2D();
  // Must follow InitLayered2D, which sets isAdult: the flag decides from which voices the greeting
  // is drawn and whether its name ends in "_adult".
  const std::string greeting = FirstVoice(VoiceType::house_login);
  Speak(greeting);
  NewRoomReward();
  tutorial = StartTask(CheckTutorial(greeting));
}

void Room::ShowCharacter() {
  charaNameText->SetText(NameOf(charaId) + "の部屋");
  hyoujouImage->SetSprite(FaceOf(charaId));
  twinButton->SetActive(IsTwin(charaId));
  // Shows the twin to whom the button leads. For other characters this yields kettra, but
  // twinButton is inactive then.
  kettraDorrinImage->SetSprite(FaceOf(charaId == kettra ? dorrin : kettra));
  AudioManager::Instance()->PlayBgm(MusicOf(charaId));
  OnTapSisen(false);
  resize_slider->SetQuietly(GetKakusyukuSize());
  UpdateRikaidImage();
  UpdateDropletText();
}

// Shows the character in the clothes that the server has stored.
Task<> Room::InitLayered2D() {
  const RoomCharaInfo::Info room = roomCharaInfo();
  const std::string model = ModelOf(charaId);
  // The test for none comes first, so the card table isn't searched when no card is worn; the
  // character then counts as a child.
  isAdult =
      room.wearing_card_id != CardId::none && Store().character_card_table->GetInfo(room.wearing_card_id).adult_flag;
  co_await ResourceManager::Instance()->GetObjectAsync(model);
  // Switching twins gets here without Close, so the other twin's model may still be present and
  // has to be cleared before the new one is created.
  layered2DController->ResetLayered2D();
  layered2DChara = layered2DController->InitLayered2D(charaId, model, layered2DController->Stage(), false);
  co_await LowerBelowTitle();
  // Comes after LowerBelowTitle, because that moves the character and the touch areas have to fit
  // the final position.
  AdjustKyaraTapArea();
  layered2DController->PlayLayered2D(Layered2DType::Show, false);
  layered2DController->PlayExpression(MagicalHouseLayered2DController::ChosenFace(charaId));
}

std::string Room::FirstVoice(VoiceType type) const {
  const int count = int(Store().character_voice_table->GetList(charaId, type, isAdult).size());
  // Voices are numbered from 1 and the upper bound is exclusive: with three voices, Int(1, 4)
  // gives 1, 2 or 3.
  return VoiceName(charaId, int(type), Random::Shared().Int(1, count + 1), isAdult);
}

void Room::Close() {
  MiniTutorialController::Dismiss();
  // `opening` is left out because Open itself calls Close when loading fails. countdown and
  // raising aren't stopped either and go on while the room is hidden.
  for (Work* work : {&tutorial, &nudge, &idleCounter, &gaugeAnimation, &bodyReturn}) work->Stop();
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  object.SetActive(false);
  bgImage->SetSprite({});
  DestroyChildren(*particleParent);
  SlideDropletTab(false, 0);
  layered2DController->ResetLayered2D();
  // Comes last, so that the caller finds the room already hidden and reset.
  closeCallback();
}

// ---- the controls

void Room::OnTapHelp() {
  Reset1minitus();
  Util::OpenHelpWindow(Util::HelpType::MagicalHouse);
}

void Room::OnTapHomeButton() { ErrorManager::GoHomeAnew(); }

// Sets charaId directly. Initialize would turn kettra back into dorrin here, because the saved
// setting still names dorrin until Open updates it.
void Room::OnTap_KettraDorrin() {
  if (opening.IsRunning()) return;
  charaId = charaId == kettra ? dorrin : kettra;
  opening = StartTask(Open());
}

void Room::OnStart() {
  views->changed.Add(*this, std::bind_front(&Room::OnViewChanged, this));
  views->tappedBeside.Add(*this, [this] { OnTapBeside(); });
}

// Shows and hides the speech bubble together with the controls.
void Room::OnViewChanged(View view, double seconds) {
  // A change of view counts as a touch and restarts the idle time.
  Reset1minitus();
  layered2DController->SetCanShowSerifu(view != View::Bare);
  // Stops a fade still under way, which would otherwise compete with the new one for the bubble's
  // opacity.
  KillTweensOf(layered2DController->Speech());
  FadeTo(layered2DController->Speech(), view == View::Controls ? 1 : 0, seconds);
}

// Allows speech again even if the Bare view has just forbidden it.
void Room::OnTapBeside() {
  Reset1minitus();
  layered2DController->SetCanShowSerifu(true);
}

void Room::Describe(Description& d) {
  using T = Room;
  d.Members<&T::layered2DController, &T::bgImage, &T::hyoujouImage, &T::kettraDorrinImage, &T::rikaidoImage,
            &T::dropletCursorImage, &T::charaNameText, &T::resetTimeText, &T::resetChanceCountText,
            &T::dropletCountText, &T::chatText, &T::views, &T::rikaido_canvas_group, &T::faceChoiceCg,
            &T::dropletFadaCanvas, &T::teaSet, &T::allUiCurtain, &T::backButton, &T::faceButton, &T::wardrobeButton,
            &T::twinButton, &T::windowParent, &T::layered2DTapArea, &T::head_tap, &T::foot_tap, &T::lowerBody,
            &T::layered2DLookOnButton, &T::layered2DLookOffButton, &T::rikaidoIcon, &T::rikaidoMaxIcon,
            &T::rikaidoSlidePar, &T::particleParent, &T::dropletTabButtonRect, &T::dropletPanel, &T::teaCup,
            &T::teaBottle, &T::teaDrop, &T::chatObj, &T::teaCurtain, &T::hand_tap, &T::body_tap, &T::rikaidoMiniIcons,
            &T::miniRikaidoOn, &T::miniRikaidoOff, &T::dropletCursorSprite, &T::resize_slider, &T::rikaidoWindow,
            &T::faceChoicePanel>();
  d.Members<&T::Close, &T::OnTapHelp, &T::OnTapHomeButton, &T::OnTap_KettraDorrin, &T::OnTapHideUi, &T::ExpandHomeKyara,
            &T::OnValueChanged_KakusyukuSlider, &T::OnTapSisen, &T::OnTapRikaido, &T::OpenFacePanel, &T::OnTapKisekae,
            &T::OnDropletTabButton, &T::OnDroplet, &T::OnChatBgButton>();
}
