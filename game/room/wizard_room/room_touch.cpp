// Touching the character, zooming in on them, and their gaze.
#include "room/wizard_room/room_controller.h"

#include "core/random.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/slider.h"
#include "framework/controls/quick_taps.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/layered2d_position.h"
#include "resources/models/model_zoom.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using namespace House;
using Room = RoomController;

static const KnownComponent<NadenadeHundler> knownNadenadeHundler;

// ---- an area

void NadenadeHundler::OnPointerDown(PointerEvent& event) {
  event.dragsAtOnce = true;
  // Remembered until the finger is lifted, when OnPointerUp uses it to tell a real tap from a
  // stray one.
  isMeant = QuickTaps::Take(*this, event);
  room->Reset1minitus();
  // The gesture belongs to the room and not to the area, so one stroke can pass over several areas
  // and still be recognised as a whole.
  room->gesture.BeginNade(Util::OnPhone(event.position), Time::Real());
}

// A stroke belongs to the area under the finger, a tap to the area where the press began.
void NadenadeHundler::OnDrag(PointerEvent& event) {
  // Points outside the touch areas add nothing to the stroke.
  if (const auto* under = event.under ? event.under->Get<NadenadeHundler>() : nullptr)
    room->OnContact(room->gesture.AddNade(under->bodyType(), Util::OnPhone(event.position)));
}

// A quick second tap on something that has just closed isn't a tap on the character, but a stroke may begin there.
void NadenadeHundler::OnPointerUp(PointerEvent&) {
  room->OnContact(room->gesture.EndNade(isMeant ? bodyType() : BodyType::Other, Time::Real()));
}

// The room pointer isn't described here: AdjustKyaraTapArea sets it, and must have done so before
// the first touch, because the handlers use it unchecked.
void NadenadeHundler::Describe(Description& d) { d.Members<&NadenadeHundler::type>(); }

// ---- reactions

bool Room::IsChild() const { return IsTwin(charaId) && !isAdult; }

void Room::AdjustKyaraTapArea() {
  using namespace Layered2dPositionController;
  for (NadenadeHundler* area : layered2DTapArea->GetAllInChildren<NadenadeHundler>()) area->room = *this;
  PlaceTapAreas(*head_tap, hand_tap, body_tap, charaId, isAdult);
  SetLowerBodyTapSizePos(*lowerBody, charaId, isAdult);
  SetFootTapSizePos(*foot_tap, charaId, isAdult);
  const Vec2 upToShoes{0, IsChild() ? 0.f : 260};  // the area of the table begins below the shoes
  // Adds to the position that SetFootTapSizePos has just set. Without that call before it, each
  // further run would raise the area by another 260.
  foot_tap->SetAnchoredPosition(foot_tap->AnchoredPosition() + upToShoes);
}

void Room::OnContact(const Contact& contact) {
  Reset1minitus();
  // Must come before contact[0] is read; a touch that hasn't yet become a gesture ends here.
  if (contact.empty()) return;
  const bool isTap = contact[0] == AccessType::TapFoot || contact[0] == AccessType::TapOtherFoot;
  if (isTap) AudioManager::Instance()->PlaySe(CommonSE::tap);
  // While the zoom slider is shown, a tap leaves the zoom instead of reaching the character.
  if (isTap && views->IsSliderShown()) return ExpandHomeKyara(false);
  if (views->Current() != View::Zoom && !isSisenOn) React(contact);
}

// The contact must not be empty: OnContact filters that case, and the other callers pass one
// entry. It is taken by value because the tutorial narrows it.
void Room::React(Contact contact) {
  if (isTutorialTime) {
    // In the tutorial only a stroke on the head counts; this also silences the reactions to a long
    // pause and to full zoom.
    if (contact[0] != AccessType::NadeHead) return;
    contact = {AccessType::NadeHead};
    // The player has done what was asked, so the reminder mustn't appear any more.
    nudge.Stop();
    MiniTutorialController::SkipIfRunning();
  }
  const Reaction reaction = GetAccessData(charaId, isAdult, contact, Random::Shared());
  if (reaction.voice.empty()) return;
  // A pending return to the idle motion, left by PreviewFace, would interrupt the reaction.
  bodyReturn.Stop();
  Speak(reaction.voice);
  // One raise runs at a time. Further strokes during the request still get a spoken answer but
  // send no second request.
  if (reaction.isRikaidoUp && !raising.IsRunning()) raising = StartTask(AddRikaido(reaction.voice));
}

void Room::Speak(std::string voice) {
  layered2DController->PlayVoiceAndAnimation(std::move(voice), "", {}, Layered2DType::Animation);
}

void Room::StartIdleCounter() {
  Reset1minitus();
  // Two counters running together would reach the limit in half the time.
  idleCounter.Stop();
  idleCounter = StartTask(CountUp1Minites());
}

Task<> Room::CountUp1Minites() {
  constexpr int countUpBaseCount = 60;
  for (;;) {
    co_await UnscaledSeconds(1);
    // The equality makes the reaction happen once, at the 60th second; the count then climbs past
    // 60 and stays silent until it is set back.
    if (++countUpTime == countUpBaseCount) React({AccessType::NoTap5m});
  }
}

// ---- zoom

void Room::ExpandHomeKyara(bool isShowKakusyuku) {
  Reset1minitus();
  if (isShowKakusyuku) {
    if (views->IsSliderGone()) views->Show(View::Zoom, ViewSwitch::zoomFade);
    return;
  }
  AudioManager::Instance()->PlaySe(CommonSE::cancel);
  if (!views->IsSliderShown()) return;
  views->Show(View::Controls, ViewSwitch::zoomFade);
  // The size is saved on leaving the zoom and not at each movement of the slider. GetKakusyukuSize
  // reads it back.
  Util::SaveDictValue(Util::PPKeys::WizardRoom_charaSizeDict, charaId, resize_slider->Value());
  Util::Save();
}

void Room::OnValueChanged_KakusyukuSlider() {
  Reset1minitus();
  ResizeKyara();
  // Below the slider's upper end the model is resized and nothing more; the reaction belongs to
  // full zoom.
  if (resize_slider->Value() < 1) return;
  React({AccessType::MaxZoom});
  layered2DController->Speech().SetAlpha(1);
}

void Room::SetZoom(float value) {
  resize_slider->SetQuietly(value);
  ResizeKyara();
}

float Room::GetKakusyukuSize() const {
  return Util::LoadDictValue(Util::PPKeys::WizardRoom_charaSizeDict, charaId, defaultLayered2DSize);
}

// Squares the slider's value, so that a larger part of the slider shows the whole figure.
void Room::ResizeKyara() {
  constexpr float minLayered2DSize = 0.67f;
  if (!layered2DChara) return;
  const float value = resize_slider->Value();
  const float ofTwins = !IsTwin(charaId) ? 0 : isAdult ? 130 : -125;
  // The headroom runs from headroom[0] at slider value 0 to headroom[1] at defaultLayered2DSize
  // and stays there above it; halfway to the default, it is the mean of the two. The scale gets
  // the squared value instead: 0.5 becomes 0.25.
  Layered2dPositionController::ZoomModel(
      *layered2DChara, *layered2DTapArea, charaId, isAdult, value * value,
      {.scale = minLayered2DSize,
       .lowering = IfTall(120),
       .headroom = std::lerp(headroom[0], headroom[1], std::min(value / defaultLayered2DSize, 1.f)),
       .tapAreasY = IfTall(141, 200) + ofTwins});
}

Task<> Room::LowerBelowTitle() {
  const float zoom = resize_slider->Value(), title = IfTall(614, 524);  // title: the lower edge of the title
  // Starts from fixed values, so a second run doesn't add to the results of the first.
  headroom = {IsChild() ? 0 : IfTall(0, 40), IsChild() ? 0 : IfTall(0, 110)};
  // Measures at the two ends between which ResizeKyara interpolates. At slider value 0 only
  // headroom[0] has an effect, and at the default size only headroom[1], so each correction goes
  // into the entry that was in use.
  for (const size_t isUsual : {0, 1}) {
    SetZoom(isUsual ? defaultLayered2DSize : 0);
    headroom[isUsual] += co_await Layered2dPositionController::HeadroomBelow(title, layered2DChara);
  }
  SetZoom(zoom);
}

// ---- gaze

void Room::OnTapSisen(bool isLookOn) {
  Reset1minitus();
  // The motion plays only if the state changes, so other methods can call this with false without
  // checking first.
  if (std::exchange(isSisenOn, isLookOn) != isLookOn)
    layered2DController->PlayLayered2D(isLookOn ? Layered2DType::LookOn : Layered2DType::LookOff, false);
  layered2DLookOnButton->SetActive(!isLookOn);
  layered2DLookOffButton->SetActive(isLookOn);
}
