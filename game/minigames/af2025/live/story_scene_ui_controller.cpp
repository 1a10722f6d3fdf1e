/*
 * Runs the interface around a live stream and gathers what the player does in it. Chosen answers
 * and given gifts pile up in liveData until PostLiveApi sends them to the server in one report.
 * Initialize must finish first, since the later handlers rely on what it loads and connects. Each
 * question is enclosed by DoBeforeSelectProcessing and DoAfterSelectProcessing, and the stream
 * ends through OnEndStream or one of the ways to leave. The handlers for leaving and sharing look
 * at the shared task in request before they start another, so a second tap does no double work.
 */
#include "minigames/af2025/live/story_scene_ui_controller.h"

#include "data/april/af_util.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/live/comment_controller.h"
#include "minigames/af2025/live/debug_controller.h"
#include "minigames/af2025/live/gift_confirm_window.h"
#include "minigames/af2025/live/heart_effect.h"
#include "minigames/af2025/loading_animation.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "resources/resource_manager.h"
#include "resources/sharing.h"
#include "resources/show_sprite.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;

static const KnownComponent<StorySceneUIController> knownStorySceneUIController;

// The gifts' effects, by the gifts' ids.
static const std::map<int, std::pair<std::string_view, float>> giftEffects{
    {1, {EFFECT_GIFT_CRACKER, 22}}, {2, {EFFECT_GIFT_FIREWORKS, 82}}, {3, {EFFECT_GIFT_CHERRYBLOSSOMS, 0}}};

// ---- the screen

Task<> StorySceneUIController::Initialize() {
  using enum ResourceManager::FileType;
  ResourceManager& resources = *ResourceManager::Instance();
  ResourceManager::Resources files;
  for (const auto& [gift, effect] : giftEffects) files.emplace_back(effect.first, Object);
  for (const std::string_view sound : {SE_GIFT_SELECT, SE_CANCEL, SE_ENTER, SE_TAP}) files.emplace_back(sound, Object);
  // ShowGiftEffect later fetches an effect without waiting and shows nothing if it gets none, so
  // the effects have to be loaded here in advance.
  co_await resources.LoadMultipleByListAsync(std::move(files));
  co_await resources.LoadSpritesFromSpriteAtlasAsync(std::string(AF2025_TEXTURES));
  co_await resources.LoadSpritesFromSpriteAtlasAsync(std::string(AF2025_SHARE));

  ShowCast();
  giftWindow->Init(liveData, [this](int chara, const LiveGift& gift) { OnGiftClick(chara, gift); });
  // The result may be null, which is why the other uses of debugController test it first.
  debugController = DebugController::CreateDebugUI(*debugParent, *commentController);
}

// A guest id of 0 means that the place is free. With the guests 0 and 7, the triangle and the
// second icon appear, while the first stays hidden and no sprite is looked up for it.
void StorySceneUIController::ShowCast() {
  const auto& live = FanClub().LiveDataInfoTable->GetInfoList(liveData.playingId);
  const auto show = [](Image& icon, int chara) {
    ShowSprite(icon, fmt::format("{}{}", AF2025_LIVE_COMMENT_ICON, chara));
  };
  show(*mainCharaIcon, live.streaming_char_id);
  mainCharaName->SetText(Store().chara_info_table->GetCharaInfo(CharaId(live.streaming_char_id)).chara_name);
  triangle->SetActive(live.guest_char_id_1 != 0 || live.guest_char_id_2 != 0);
  subChara1->SetActive(live.guest_char_id_1 != 0);
  subChara2->SetActive(live.guest_char_id_2 != 0);
  if (live.guest_char_id_1 != 0) show(*subCharaIcon1, live.guest_char_id_1);
  if (live.guest_char_id_2 != 0) show(*subCharaIcon2, live.guest_char_id_2);
}

void StorySceneUIController::HideWindows() {
  giftConfirmWindow->Hide();
  backConfirmWindow->SetActive(false);
}

// ---- the player's answers

void StorySceneUIController::DoBeforeSelectProcessing() {
  if (debugController) debugController->ShowChoiceTime();
  commentController->Stream().CheckCommentLagAndDoSelectProcessing();
  commentController->StopComment();
  // A gift or leave confirmation may still be open when the question comes, and would otherwise
  // stay on the screen with it.
  HideWindows();
  bottomUI->SetActive(false);
}

// Adds the answer to choiceData, so the report lists the answers in the order in which they were
// given. ShowAnswer runs as a task of its own, so the caller doesn't wait for it.
void StorySceneUIController::DoAfterSelectProcessing(int index, const std::string& text) {
  liveData.choiceData.push_back(index);
  commentController->Stream().Select();
  if (debugController) debugController->ShowChoiceIndexMemo(index);
  bottomUI->SetActive(true);
  StartTask(ShowAnswer(text));
}

// Takes the text by value, because the task is still running after the caller's string may be
// gone.
Task<> StorySceneUIController::ShowAnswer(std::string text) {
  constexpr double waitSelfCommentTime = 0.5;
  commentController->AddSelfComment(text);
  co_await Seconds(waitSelfCommentTime);
  // The stream can end during the wait. Without this test the comments would start again after
  // OnEndStream had stopped them.
  if (!IsEndStream) commentController->StartComment();
}

// ---- the end

void StorySceneUIController::OnEndStream() {
  // From here on, the back key leaves at once instead of asking, and a waiting ShowAnswer no
  // longer restarts the comments.
  IsEndStream = true;
  commentController->StopComment();
  HideWindows();
  bottomUI->SetActive(false);
  castBand->SetActive(false);
  endStreamWindow->SetActive(true);
  backKey->SetSprite(backKeySprites.at(1));
  giftWindow->SaveAnchoredPositionX(liveData.playingId);
  // The back key does nothing while request is running, so the player can't leave the ended stream
  // before this report is finished.
  if (!AfUtil::EventEndTimeCheck()) request = StartTask(ReportEnd());
}

Task<> StorySceneUIController::ReportEnd() { (void)co_await PostLiveApi(); }

Task<bool> StorySceneUIController::PostLiveApi() {
  const bool isTaken = co_await PostAndWait(Af2025LiveAPI(liveData));
  // Cleared only on success: the same gifts and answers are then not sent twice, and after a
  // failure they are still there for another attempt.
  if (isTaken) liveData.giftData.clear(), liveData.choiceData.clear();
  co_return isTaken;
}

void StorySceneUIController::TouchBackkey() {
  PlaySe(SE_CANCEL);
  if (request.IsRunning()) return;
  // The change of day is tested before IsEndStream, so it takes precedence even when the stream is
  // already over.
  if (AfUtil::DateChangeCheck()) {
    EndForNewDay();
  } else if (IsEndStream) {
    closeScene();
  } else {
    backConfirmWindow->SetActive(true);
  }
}

void StorySceneUIController::TouchCancelLeaving() {
  PlaySe(SE_CANCEL);
  backConfirmWindow->SetActive(false);
}

void StorySceneUIController::TouchLeave() {
  PlaySe(SE_ENTER);
  if (!request.IsRunning()) request = StartTask(Leave());
}

// The part that leaving and a new day have in common. It neither reports nor changes the scene,
// which is up to the caller. storyCancelCallBack must be set, as calling an empty std::function
// throws.
void StorySceneUIController::EndEarly() {
  commentController->StopComment();
  giftWindow->SaveAnchoredPositionX(liveData.playingId);
  storyCancelCallBack();
}

void StorySceneUIController::EndForNewDay() {
  if (request.IsRunning()) return;
  EndEarly();
  if (!AfUtil::IsEventOver()) request = StartTask(ReportEnd());
}

Task<> StorySceneUIController::Leave() {
  EndEarly();
  if (AfUtil::EventEndTimeCheck()) co_return;
  const bool isUneventful = liveData.giftData.empty() && liveData.choiceData.empty();
  // If the player gave no gift and no answer, the server isn't asked at all. Otherwise the scene
  // closes only once the report is taken. After a failure it stays open, and TouchLeave can send
  // the kept data again.
  if (isUneventful || co_await PostLiveApi()) closeScene();
}

void StorySceneUIController::CancelStoryOnlyAndCloseScene() {
  commentController->StopComment();
  storyCancelCallBack();
  closeScene();
}

void StorySceneUIController::closeScene() {
  const bool isHome = FanClub().Info.TopType == TopType::Home;
  SceneManager::Instance()->LoadScene<LoadingAnimation>(isHome ? "Home" : "Title");
}

// ---- sharing and hearts

void StorySceneUIController::TouchShareButton() {
  PlaySe(SE_TAP);
  if (request.IsRunning() || AfUtil::EventEndTimeCheck()) return;
  if (SceneManager::Instance()->DateChangeCheck()) return EndForNewDay();
  request = StartTask(Share());
}

Task<> StorySceneUIController::Share() {
  // The server has to accept the share first; if it doesn't, the sharing dialog never opens.
  if (!co_await PostAndWait(AF2025ShareAPI(AF2025Share::Live))) co_return;
  const int id = FanClub().LiveDataInfoTable->GetInfoList(liveData.playingId).share_id;
  const auto& [_, message, image] = FanClub().ShareDataTable->GetInfoList(id);
  co_await Util::ShareToSocialMedia(message, Util::StoreURL(), image);
}

// Reuses hearts instead of creating one for each tap. heartCount is the number in flight and
// idleHearts holds the finished ones. A new heart is made only when none is idle, so there are
// never more than ten. Taps beyond that still vibrate but show nothing.
void StorySceneUIController::OnHeartClick() {
  constexpr int maxHearts = 10;
  VibrationHeartTouch();
  if (heartCount >= maxHearts) return;
  ++heartCount;
  if (idleHearts.empty()) idleHearts.emplace_back(Instantiate<HeartEffect>(&*heartEffectParent));
  const Ref<HeartEffect> heart = idleHearts.back();
  idleHearts.pop_back();
  heart->object.SetActive(true);
  heart->object.SetAnchoredPosition({});
  // This callback has to run once for each heart. A heart that never reported back would use up
  // one of the ten places for good.
  heart->StartHeartEffect([this, heart] {
    --heartCount;
    heart->object.SetActive(false);
    idleHearts.push_back(heart);
  });
}

// ---- gifts, which are paid when the live stream is reported

void StorySceneUIController::OnGiftClick(int charaId, const LiveGift& gift) {
  // Compares with the local balance: with 30 coins, a gift for 50 only brings up the shortage bar.
  // Further taps don't restart the bar while it is showing.
  if (liveData.hasCoin < gift.cost_num) {
    if (!shortage.IsRunning()) shortage = StartTask(ShowGiftShortageBar());
    return;
  }
  PlaySe(SE_GIFT_SELECT);
  // The capture by value copies the gift, so the callback doesn't depend on the caller's reference
  // when the player confirms later.
  giftConfirmWindow->SetUpView(charaId, gift, liveData.hasCoin, [=, this] { OnGiftConfirm(charaId, gift); });
  giftConfirmWindow->Show();
}

void StorySceneUIController::OnGiftConfirm(int charaId, const LiveGift& gift) {
  // Comes before any change, so a gift confirmed after the change of day is neither deducted nor
  // added to the report.
  if (AfUtil::DateChangeCheck()) return EndForNewDay();
  liveData.hasCoin -= gift.cost_num;
  liveData.giftData.push_back({charaId, gift.id});
  ShowGiftEffect(gift.id);
  giftWindow->UpdateGiftIconsAndCoinNum(liveData.hasCoin);
}

Task<> StorySceneUIController::ShowGiftShortageBar() {
  constexpr double shortageBarFadeTime = 0.5, shortageBarShowTime = 1;
  giftShortageText->SetText(GetCostItemName() + "が不足しています");
  // Made transparent before it is activated, so that the bar doesn't flash up at full strength
  // before the fade.
  giftShortageBar->SetAlpha(0);
  giftShortageBar->object.SetActive(true);
  co_await FadeTo(*giftShortageBar, 1, shortageBarFadeTime);
  co_await Seconds(shortageBarShowTime);
  co_await FadeTo(*giftShortageBar, 0, shortageBarFadeTime);
  giftShortageBar->object.SetActive(false);
}

// Shows at most three effects at a time: a further one replaces the latest.
void StorySceneUIController::ShowGiftEffect(int giftId) {
  constexpr int giftEffectPerMaxNum = 3;
  const auto found = giftEffects.find(giftId);
  if (found == giftEffects.end()) return;
  const auto& [name, misalignmentY] = found->second;
  const Asset<Object> effect = ResourceManager::Instance()->GetObjectDirect(name);
  if (!effect) return;
  // Effects that are already gone leave null references behind. They are removed first, so that
  // only living effects count towards the limit.
  std::erase_if(playingEffects, [](const Ref<Object>& one) { return !one; });
  // Removes from the back: if A, B and C are playing and D comes, C is destroyed and A, B and D
  // remain.
  for (; std::ssize(playingEffects) >= giftEffectPerMaxNum; playingEffects.pop_back()) Destroy(*playingEffects.back());
  Object& shown = Instantiate(*effect, &*giftEffectParent);
  shown.SetAnchoredPosition({0, misalignmentY});
  playingEffects.emplace_back(shown);
}

void StorySceneUIController::Describe(Description& d) {
  using T = StorySceneUIController;
  d.Members<&T::castBand, &T::triangle, &T::subChara1, &T::subChara2, &T::backKey, &T::mainCharaIcon, &T::subCharaIcon1,
            &T::subCharaIcon2, &T::mainCharaName, &T::backKeySprites, &T::bottomUI, &T::commentController,
            &T::giftWindow, &T::heartEffectParent, &T::giftConfirmWindow, &T::backConfirmWindow, &T::endStreamWindow,
            &T::giftEffectParent, &T::giftShortageBar, &T::giftShortageText, &T::debugParent>();
  d.Members<&T::TouchBackkey, &T::TouchCancelLeaving, &T::TouchLeave, &T::TouchShareButton, &T::OnHeartClick>();
}

}  // namespace AF2025
