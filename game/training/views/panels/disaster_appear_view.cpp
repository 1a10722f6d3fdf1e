/*
 * Presents a disaster as a filmed picture that opens out of a banner. The cameraman loads the
 * model and background and renders them into a texture, which rawImage shows. Show fills in the
 * texts and starts Appear, which waits for the loading and then lets CutInAnimation build the
 * opening; the player's answer leaves through the events, and Hide folds the picture up again.
 * Show and Hide share animationSeq and the task `appearing`, and each stops what is running there
 * before it starts its own.
 */
#include "training/views/panels/disaster_appear_view.h"

#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/texture.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/z8_button.h"
#include "mission/entry/disaster_stand.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "training/views/windows/run_dialogs.h"
#include "util/colours.h"
#include "util/time_texts.h"

namespace Ikusei {

using namespace IkuseiSoundManager;
using Manager::LoadingScreen, Manager::ResourceManager;

namespace {

constexpr double openTime = 1. / 3;
// The banner's height before it opens, and the height to which Hide folds the picture back.
constexpr float bannerY = 89.1f;

}  // namespace

// ---- the stage

void DisasterAppearCameraman::Initialize(RawImage& screen) {
  // One texture links the two: the camera draws into it, and the screen displays it.
  const Asset<RenderTexture> texture = std::make_shared<RenderTexture>(720, 626);
  cam->SetTarget(texture);
  screen.SetTexture(texture);
}

// Takes a copy of the info, because the coroutine is suspended while it loads, and the view may
// have moved on to another disaster by then.
Task<> DisasterAppearCameraman::Show(YakusaiInfo info) {
  const LoadingScreen untilThere;
  // Clears the former model and background first, so that neither stays in the picture or in
  // memory.
  Hide();
  object.SetActive(true);
  // The model has a second form for low HP: a share of 0.29 gives the suffix "_2", while 0.3 still
  // gives "_1".
  const std::string model =
      fmt::format("mission_yakusai_{}{}", info.yakusai_model_id, HpShare(info) < 0.3f ? "_2" : "_1");
  constexpr Vec3 scale{26.775f, 26.775f, 26.775f}, position{18.7f, -222.8f, 0};
  if (Z8MiniKyara* figure =
          co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(model, &object, scale, position, false))
    disaster = &figure->object;
  // Stored before the wait, so that Hide knows what to unload even if this task is stopped while
  // the sprite is loading.
  backgroundName = info.butai_info.GetBGName();
  baseImage->SetSprite(co_await ResourceManager::Instance()->GetSpriteAsync(backgroundName));
}

// Can be called repeatedly: the pointer is reset and the name emptied, so a second call neither
// destroys nor unloads anything again. The sprite leaves the image before its resource is
// unloaded.
void DisasterAppearCameraman::Hide() {
  if (disaster) Destroy(*disaster);
  disaster = nullptr;
  baseImage->SetSprite({});
  if (!backgroundName.empty()) ResourceManager::Instance()->UnloadResource(std::exchange(backgroundName, {}));
  object.SetActive(false);
}

void DisasterAppearCameraman::Describe(Description& d) {
  d.Members<&DisasterAppearCameraman::cam, &DisasterAppearCameraman::baseImage>();
}

// ---- appearing

void DisasterAppearView::Show(const YakusaiInfo& disaster, Showing showing) {
  // Without a disaster nothing opens, but onHide still runs, so a caller that waits for the end
  // can go on.
  if (!disaster.Exist()) return showing.onHide();
  // An earlier opening may still be loading or moving; left alone, it would go on working on the
  // same objects as the new one.
  animationSeq.Kill();
  appearing.Stop();
  info = disaster;
  onHide = showing.onHide;
  if (showing.isUseBackground) Manager::AudioManager::Instance()->PlayBgm(Manager::CommonBGM::mission);
  if (!cameraman) {
    cameraman = &Instantiate<DisasterAppearCameraman>(&object);
    cameraman->Initialize(*rawImage);
  }

  // The background of a super disaster is shown later.
  const bool hasBackground = showing.isUseBackground && !info.IsSuperDisaster();
  background->object.SetActive(hasBackground);
  background->SetAlpha(showing.isUseCutIn ? 0 : 1);
  // If a background of its own is going to fade in, the curtain stays away until the banner comes;
  // CutInAnimation then turns it on.
  curtain->SetActive(!(hasBackground && showing.isUseCutIn));
  unTapCurtain->SetActive(!showing.canTap);
  ShowBanner();
  ShowInfo();
  view->SetActive(true);
  appearing = StartTask(Appear(std::move(showing)));
}

// To blur takes more time than everything else on the screen, so the picture loses that material when it stands still.
static void Blur(RawImage& picture, float reach) {
  const auto blur = std::make_shared<Material>("blur");
  blur->Set("_Blur", reach);
  picture.SetMaterial(blur);
}

void DisasterAppearView::ShowBanner() {
  const bool isSuper = info.IsSuperDisaster(), isSeries = info.disaster_total_count.value_or(0) >= 2;
  bannerText->SetText(isSuper ? "強大な厄災が出現！" : isSeries ? "厄災が連続出現！" : "厄災出現！");
  bannerImage->SetColour(Util::ConvertHexColorToColor(isSuper ? 0x8e2448 : isSeries ? 0x2c4a86 : 0x4d3585));
  bannerText->object.SetActive(true);
  cutIn->SetAlpha(0);
  cutIn->object.SetAnchoredPosition({0, bannerY});
  cutIn->object.SetSize({725.4f, 203.36f});
  rawImage->object.SetActive(false);
  // The picture starts blurred, and CutInAnimation sharpens it from 30 to 0 while it opens.
  Blur(*rawImage, 30);
  canvasObject->SetActive(false);
}

void DisasterAppearView::ShowInfo() {
  classText->SetText(std::string(DisasterRankName(info)));
  nameAndLevelText->SetText(fmt::format("{}   Lv.{}", info.name, info.level));
  hpBar->SetFillAmount(HpShare(info));
  hpText->SetText(HpText(info));
  positionImage->object.SetActive(info.pos != Manager::MissionCharaPosition::none);
  if (positionImage->object.IsActiveSelf())
    positionImage->SetSprite(ViewSprite(fmt::format("run_position_{}", int(info.pos))));

  const int index = info.disaster_current_index.value_or(0), total = info.disaster_total_count.value_or(0);
  disasterIndexText->object.SetActive(info.disaster_current_index.has_value());
  // Totals of three digits get smaller type: 5 of 120 is set in size 24, 5 of 99 in the normal
  // size.
  disasterIndexText->SetText(total > 99 ? fmt::format("<size=24>{}/{}</size>体目", index, total)
                                        : fmt::format("{}/{}体目", index, total));
  countdown.Stop();
  countdown = StartTask(CountDown());
}

// Refreshes the time and the button once a second. The end is checked after both are updated, so
// the last pass leaves the final text and the grey button.
Task<> DisasterAppearView::CountDown() {
  while (true) {
    limitTimeText->SetText(TimeText::Countdown(info.GetEndTime()));
    IkuseiUtil::SetEnabledGrayscaleButton(*subjugationButton, !info.IsTimeOver());
    if (info.IsTimeOver()) co_return;
    co_await Seconds(1);
  }
}

Task<> DisasterAppearView::Appear(Showing showing) {
  co_await cameraman->Show(info);
  CutInAnimation(showing);
}

// With a background and a cut-in, the background takes 0.4 s and the banner 0.7 s, so the picture
// starts to open after 1.1 s. Without a cut-in it opens at once.
void DisasterAppearView::CutInAnimation(const Showing& showing) {
  const Sequence seq = animationSeq = Sequence(*this);
  if (showing.isUseCutIn) {
    if (background->object.IsActiveSelf()) seq.Append(FadeTo(*background, 1, 0.2)).Wait(0.2);
    seq.Call([this] {
      isCutInAnimationPlaying = true;
      curtain->SetActive(true);
      PlaySE(info.IsSuperDisaster() ? SENameDisasterSuperCutIn : SENameDisasterCutIn1);
    });
    seq.Append(FadeTo(*cutIn, 1, 0.2)).Wait(0.5);
  }
  // This step runs with or without a cut-in, so it sets the final alphas itself. It copies
  // isUseBackground, because the reference to `showing` doesn't last until the step runs. A super
  // disaster's background first becomes active here.
  seq.Call([this, hasBackground = showing.isUseBackground] {
    PlaySE(SENameDisasterCutIn2);
    cutIn->SetAlpha(1);
    background->SetAlpha(1);
    background->object.SetActive(hasBackground);
    bannerText->object.SetActive(false);
    rawImage->object.SetActive(true);
  });
  seq.Append(ResizeTo(cutIn->object, {720, 644}, openTime))
      .Join(MoveAnchoredYTo(cutIn->object, 166.5f, openTime))
      .Join(MaterialTo(*rawImage, "_Blur", 0.f, openTime))
      .Call([this] {
        rawImage->SetMaterial(nullptr);
        canvasObject->SetActive(true);
        isCutInAnimationPlaying = false;
        // Comes after the canvas is shown and the flag is cleared, so the callback finds the view
        // fully open. It runs without a cut-in, too.
        cutInEndCallBack();
      });
  if (showing.showFinish) seq.Wait(1).Call(showing.showFinish);
}

// The flag is set when the banner starts, so a skip during the background's fade does nothing. For
// a super disaster the background is inactive until the picture opens, and its banner can't be
// skipped either.
void DisasterAppearView::SkipCutInAnimation() {
  if (isCutInAnimationPlaying && background->object.IsActive()) Sequence(animationSeq).Complete();
}

// ---- the player's answer

// The disaster's time may have ended while the app was in the background, before the countdown greys out the button.
void DisasterAppearView::OnClickSubjugation() {
  if (!info.IsTimeOver()) onClickSubjugation.Raise();
}

void DisasterAppearView::ShowRefusalWindow() {
  if (info.IsTimeOver()) return onClickDiscontinue.Raise();  // costs nothing any more
  AskToConfirm("討伐拒否", "厄災討伐をあきらめますか？\n\n<color=#ff1568>※あきらめると厄災レベルが下がります</color>",
               {}, {*this, [this] { onClickDiscontinue.Raise(); }});
}

// Asks the stored mission data, not `info`, so the answer follows the present state of the store.
bool DisasterAppearView::CheckIsHaveNextDisaster() {
  return Manager::Store().mission_select_info->GetSingleYakusai().Exist();
}

void DisasterAppearView::Hide(bool isDiscontinue, Callback<> onFinish, bool transitionSceneAfterLastDisaster) {
  // Decided before the animation starts, and kept for its last step.
  const bool stays = isDiscontinue && transitionSceneAfterLastDisaster && !CheckIsHaveNextDisaster();
  appearing.Stop();
  countdown.Stop();
  canvasObject->SetActive(false);
  animationSeq.Kill();
  // The opening has removed the material, so the picture needs a new one before its blur can be
  // animated. It blurs up to 100 if the player gives up, and otherwise stays sharp.
  Blur(*rawImage, 0);
  // The last step holds its own copy of onHide, because onFinish runs first and may call Show,
  // which replaces the member.
  animationSeq = Sequence(*this)
                     .Append(ResizeTo(cutIn->object, {725.4f, 0}, openTime))
                     .Join(MoveAnchoredYTo(cutIn->object, bannerY, openTime))
                     .Join(MaterialTo(*rawImage, "_Blur", isDiscontinue ? 100.f : 0.f, openTime))
                     .Call([this, stays, onFinish, hidden = onHide] {
                       view->SetActive(stays);
                       if (cameraman) cameraman->Hide();
                       onFinish();
                       hidden();
                     });
}

void DisasterAppearView::Describe(Description& d) {
  using T = DisasterAppearView;
  // The cameraman isn't listed, because Show creates it when it is first needed.
  d.Members<&T::view, &T::curtain, &T::canvasObject, &T::unTapCurtain, &T::background, &T::bannerImage, &T::hpBar,
            &T::positionImage, &T::cutIn, &T::rawImage, &T::bannerText, &T::classText, &T::nameAndLevelText, &T::hpText,
            &T::limitTimeText, &T::disasterIndexText, &T::subjugationButton>();
  d.Members<&T::OnClickPostpone, &T::OnClickSubjugation, &T::ShowRefusalWindow>();
}
static const KnownComponent<DisasterAppearView> knownDisasterAppearView;

}  // namespace Ikusei
