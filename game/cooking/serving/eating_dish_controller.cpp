/*
 * Plays the scene at the table, from the finished dish to the return to the kitchen. Init prepares
 * the room and the guest, and Begin then starts one of two courses: the player eats alone, or a
 * character is served. When serving, BehaveCharacter runs the steps in order, while OnUpdate
 * handles the dragging. The two meet in two flags: isWaiting allows the dish to be dragged, and
 * isFinishBehave, set when the serving animation ends, lets the course continue.
 */
#include "cooking/serving/eating_dish_controller.h"

#include "cooking/common/announcements.h"
#include "cooking/common/cooking_layered2d_controller.h"
#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "cooking/serving/cooking_chat_controller.h"
#include "cooking/serving/dish_shine.h"
#include "cooking/serving/familiarity_gauge.h"
#include "data/characters/love_tables.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/background_table.h"
#include "data/player/story_texts.h"
#include "data/stories/character_story_tables.h"
#include "data/voices/voice_tables.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/input/pointer.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "storyselect/story_launch.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"
#include "util/platform/screen.h"

using namespace Manager;

namespace Cooking {

using Table = EatingDishController;
using Type = CookingLayered2DController::Layered2DType;

static const KnownComponent<Table> knownTable;

namespace {

// What a guest says and what is told about it. The voice and the number pick both the sound file
// and the written line, so the two always belong together.
struct Reaction {
  VoiceType voice;
  int number;
  std::string_view narration;  // {} stands for the character and the dish
};

Reaction ReactionOf(const Serving& served) {
  using enum VoiceType;
  switch (served.reaction) {
    case EatResultType::Favorite:
      return {cooking_big_satisfaction, 1, "{0}の大好物だったようだ。\n幸せそうな顔をしている。"};
    case EatResultType::Feeling:
      return {cooking_big_satisfaction, 2, "{0}が食べたいものだったようだ。\n嬉しそうな顔をしている。"};
    case EatResultType::Hungry:
      return {cooking_big_satisfaction, 3, "{0}はお腹を空かせていたようだ。\nすごい勢いで食べている。"};
    case EatResultType::Satisfaction:
      return {cooking_satisfaction, 1, "{0}の好物だったようだ。\n満足そうに食べている。"};
    case EatResultType::Displeasure:
      return {cooking_displeasure, 1, "{0}の苦手な食べ物だったようだ。\nなんとも言えない顔をしている。"};
    case EatResultType::Event:
      // For an event, the dish itself is the number of the voice, so each event dish can have its
      // own line.
      return {cooking_event, int(served.food), "{0}が{1}を受け取ってくれた。"};
    default:
      return {cooking_gratitude, 1, "{1}を気に入ったようだ。\n美味しそうに食べている。"};
  }
}

// Builds the name from the character, the voice type and the number. For character 12 and a dish
// that was longed for, it starts with voice_12_ and ends with _2. AwaitServing loads the voice
// under this name and CommentOnDish plays it.
std::string VoiceOf(const Serving& served) {
  const Reaction reaction = ReactionOf(served);
  return fmt::format("voice_{}_{}_{}", int(served.chara), int(reaction.voice), reaction.number);
}

std::string NarrationOfOwnMeal(const Serving& served) {
  // Zero means that nothing was recovered, and the text then leaves out the TP instead of
  // reporting 0.
  const int tp = Store().eat_cooked_food_info->recovered_tp;
  if (served.birthday != CharaId())
    return tp ? fmt::format("味見だけしようと思ったが、全部食べてしまった。\nTPが{}回復した。", tp)
              : "味見だけしようと思ったが、全部食べてしまった。\n最初から作らないと…";
  return tp ? fmt::format("自分で食べることにした。\nTPが{}回復した。", tp)
            : "自分で食べることにした。\n残さず全部食べた。";
}

std::string DiningRoomOf(CharaId chara) {
  const BackgroundId own = Store().cooking_background_table->GetBackgroundId(chara);
  // A character without a room of their own eats in the shared dining room, and so does everyone
  // in the tutorial.
  if (own == BackgroundId() || Kitchen().cooking_data.NeedTutorial()) return "housedining_bg";
  return Store().background_table->GetInfo(own).image_name;
}

void BackCookingTop() { SceneManager::Instance()->LoadScene("Cooking"); }

}  // namespace

// Returns false if the guest can't be brought in; Begin relies on everything that is set up here.
Task<bool> Table::Init(Serving serving) {
  served = serving;
  // The place to which a dropped dish returns, and from which the guest's gaze is measured. It has
  // to be read before anything moves the dish.
  dishPos = dishImage->object.AnchoredPosition();
  ShowFood(*dishImage, served.food);
  starImage->SetSprite(BadgeOf(served.result));
  touchScreen->SetActive(false);
  chatController->Init();
  const bool isAlone = served.chara == CharaId();
  // The dish lies above the narration.
  if (isAlone) dishImage->object.SetAnchoredPosition({0, Util::IfTall(-270, -190)});
  const std::string room = isAlone ? std::string(Util::kitchen_bg) : DiningRoomOf(served.chara);
  co_await ShowSpriteOfHour(bgImage, room);
  if (isAlone) co_return true;
  // Popups are held back only when a guest is served. BehaveCharacter lifts the pause after the
  // affection has been shown.
  popupPause.emplace();
  if (!co_await layered2dParent->Invite(served.chara, CharaModelScene::cooking)) co_return false;
  chatController->SetSpeaker(layered2dParent->Guest());
  co_return true;
}

void Table::Begin() { StartTask(served.chara == CharaId() ? EatingYourself() : BehaveCharacter()); }

void Table::StartDishAnimation() {
  shine->Show(served.food, served.taste, served.result);
  AudioManager::Instance()->PlaySe("cooking_shine_se");
}

void Table::TouchScreen() { chatController->Tap(); }

// ---- eating alone

Task<> Table::EatingYourself() {
  StartDishAnimation();
  co_await Seconds(0.3);
  // The screen takes taps only from here on, so a tap during the first moments doesn't complete
  // the text early.
  touchScreen->SetActive(true);
  co_await chatController->PlayWaitChat({}, NarrationOfOwnMeal(served), "");
  BackCookingTop();
}

// ---- serving

Task<> Table::BehaveCharacter() {
  // Read once, so that the beginning and the end of the course agree on whether this is the
  // tutorial.
  const bool isTutorial = Kitchen().cooking_data.NeedTutorial();
  co_await AwaitServing(isTutorial);
  co_await CommentOnDish();
  co_await ShowFamiliarity();
  // The pause must end before the popups are asked for, or it would still hold them back.
  popupPause.reset();
  PopupManager::Instance()->PushPopup();
  // Picks the rewards by the levels before and after the meal, so the list is empty when no level
  // was gained.
  const auto rewards = Store().love_reward_tabel->GetInfoList(served.chara, LoveLevelOf(served.beforeAffection),
                                                              LoveLevelOf(served.afterAffection));
  // The story that the player has chosen takes over from here, so this course must not load the
  // kitchen as well.
  if (!co_await ShowRewards(rewards)) co_return;
  if (isTutorial) co_return OpenTutorial2();
  // Without rewards there is no window to close, so a tap is needed before leaving. With rewards,
  // closing the last window is enough.
  if (rewards.empty()) {
    touchScreen->SetActive(true);
    ShowHint("タップで戻る");
    co_await chatController->AwaitTap();
  }
  BackCookingTop();
}

Task<> Table::AwaitServing(bool isTutorial) {
  // The voice is requested now, so that it can load while the player is still dragging the dish.
  ResourceManager::Instance()->PrefetchObjects({VoiceOf(served)});
  StartDishAnimation();
  layered2dParent->PlayLayered2D(Type::Show);
  layered2dParent->PlayLayered2D(Type::LookOn);
  isWaiting = true;
  // In the tutorial, the hint has to wait: OpenTutorial1 shows it when its guide closes.
  isTutorial ? OpenTutorial1() : ShowHowToServe();
  while (!isFinishBehave) co_await NextFrame();
  hint->SetActive(false);
  MiniTutorialController::SkipIfRunning();
  layered2dParent->PlayLayered2D(Type::LookOff);
}

Task<> Table::CommentOnDish() {
  const Reaction reaction = ReactionOf(served);
  const std::string voice = VoiceOf(served);
  // The touch screen is on only while there is talk to tap through. It was off during the dragging
  // and goes off again before the gauge appears.
  touchScreen->SetActive(true);
  // The chat keeps the sound source, so that a replay can stop this voice before it starts
  // another.
  co_await layered2dParent->PlayVoiceAndAnimation(
      voice, {*this, [this](AudioSource& source) { chatController->SetAudioSource(source); }});
  const auto& line = Store().character_voice_table->GetInfo(served.chara, reaction.voice, reaction.number, false);
  co_await chatController->PlayWaitChat(served.chara, Util::SelfNameTransForm(line.text), voice);
  const std::string& dish = Store().cookingFoodTable->GetInfo(served.food, served.taste).name;
  // The guest's name fills {0} and the dish fills {1}. Narrations that use only one of them are
  // fine, as unused arguments are ignored.
  co_await chatController->PlayWaitChat({}, fmt::format(fmt::runtime(reaction.narration), NameOf(served.chara), dish),
                                        "");
  co_await chatController->UnShowChat();
  touchScreen->SetActive(false);
}

void Table::ShowHowToServe() {
  // The tutorial can close after the dish has been served, since AwaitServing skips it. The check
  // keeps the hint from coming back then.
  if (isWaiting) ShowHint(fmt::format("料理を{}のほうへスライドしてください", NameOf(served.chara)));
}

void Table::ShowHint(std::string text) {
  hintText->SetText(std::move(text));
  hint->SetActive(true);
}

Task<> Table::ShowFamiliarity() {
  auto& gauge = Instantiate<CookingFamiliarityGaugeController>(gaugeParent.Get());
  gauge.SetGauge(served.beforeAffection);
  // Each reward belongs to the step from one level to the next, so there is one level more than
  // rewards: 4 rewards make 5 levels.
  const int levels = int(Store().love_reward_tabel->GetInfoListByChara(served.chara).size()) + 1;
  co_await gauge.UpGauge(served.beforeAffection, served.afterAffection, levels);
  co_await Seconds(0.8);
}

// Returns false if the player chooses to read an unlocked story, which then leads back to the kitchen by itself.
Task<bool> Table::ShowRewards(std::vector<LoveRewardTable::Info> rewards) {
  // The rewards are shown one at a time. The list is passed by value, so it stays intact while the
  // coroutine waits for the windows.
  for (const LoveRewardTable::Info& reward : rewards) {
    auto& window = Instantiate<CookingItemGetWindow>(windows.Get());
    window.GetItemInit(reward);
    // False means that the player just closed the window, so the next reward follows. True opens
    // the story, and any rewards left are not shown.
    if (!co_await window.Show()) continue;
    const auto& story = Store().love_scenario_table->GetSingleScenario(reward.story_id);
    Instantiate<::Home::VoiceConfirmWindow>(windows.Get())
        .Init(StoryType::Love, story.id,
              fmt::format(fmt::runtime(Util::love_story_script_name), int(story.key_chara_id), story.no), false);
    co_return false;
  }
  co_return true;
}

// ---- dragging the dish

void Table::OnUpdate() {
  if (!isWaiting) return;
  const Object& table = *dishImage->object.Parent();
  if (Pointer::WentDown()) {
    // The bad mood starts with any press, even beside the dish, and LetGo stops it. A run still in
    // progress is not started twice.
    if (!sulking.IsRunning()) sulking = layered2dParent->PlayLayered2D(Type::BadMood);
    // Uses the press position, since a quick finger has already moved on.
    const Pointer::Touch finger = Pointer::Touches().front();
    Grab(Pointer::PointOn(table, finger.position - finger.delta));
  }
  // The frame in which the finger lifts counts too, so the last movement reaches the dish before
  // LetGo looks at where it is.
  if (grabbedAt && (Pointer::IsHeld() || Pointer::WentUp())) {
    constexpr float following = 0.8f;
    const Vec2 at = Pointer::PointOn(table, Pointer::Position());
    const Vec2 dish = dishImage->object.AnchoredPosition();
    // Covers 80% of the remaining way in each frame, so the dish trails the finger a little. With
    // 100 units to go, it moves 80 and then 16, leaving 4.
    dishImage->object.SetAnchoredPosition(dish + (at - *grabbedAt - dish) * following);
    layered2dParent->SetLookFunctionPos(dish - dishPos);
  }
  if (Pointer::WentUp()) LetGo();
}

// Takes hold only if the press lies on the dish: one 200 wide at x 50 can be grabbed from -50 to
// 150. A miss leaves grabbedAt empty, and the dish stays where it is.
void Table::Grab(Vec2 at) {
  const Vec2 dish = dishImage->object.AnchoredPosition(), half = dishImage->object.Size() / 2;
  if (std::abs(at.x - dish.x) > half.x || std::abs(at.y - dish.y) > half.y) return;
  // A dish still gliding back would otherwise be pulled by the animation and the finger at once.
  dishAnimationTweener.Kill();
  // Keeps the distance from the dish's centre to the finger, so the dish doesn't jump to centre
  // itself under it.
  grabbedAt = at - dish;
}

// Judges by the centre of the dish, so it isn't enough for its edge to touch the character.
bool Table::IsOverCharacter() const {
  const Vec2 way = dishImage->object.AnchoredPosition() - behaveRect->AnchoredPosition(), half = behaveRect->Size() / 2;
  return std::abs(way.x) < half.x && std::abs(way.y) < half.y;
}

void Table::LetGo() {
  // The mood and the gaze are reset before the check, since a press beside the dish has started
  // the bad mood too.
  sulking.Stop();
  layered2dParent->SetLookFunctionPos({});
  if (!grabbedAt) return;
  grabbedAt.reset();
  if (IsOverCharacter()) return Serve();
  dishAnimationTweener = MoveAnchoredTo(dishImage->object, dishPos, 0.3).SetEase(Ease::InSine);
}

void Table::Serve() {
  // Clearing the flag stops the dragging in OnUpdate and makes a second call do nothing, so the
  // animation and its sound start only once.
  if (!std::exchange(isWaiting, false)) return;
  AudioManager::Instance()->PlaySe("cooking_treat_se");
  Sequence(*this)
      .Append(MoveAnchoredTo(dishImage->object, behaveRect->AnchoredPosition(), 0.5))
      .Join(ScaleTo(dishImage->object, 0, 0.5))
      .Call([this] { isFinishBehave = true; });
}

// ---- the tutorial

void Table::OpenTutorial1() {
  // The text stays up while the player drags the dish, and AwaitServing removes it after the
  // serving. There is no curtain, so the dish and the guest remain in view.
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = fmt::format("コールスローに触れたらそのまま\n{}の方にすい～っと移動させるのじゃ。\n"
                              "はい、召し上がれ。",
                              NameOf(served.chara)),
        .show_curtain = false,
        .mini_pos = {-244, -547},
        .serifu_pos_ref = PosRef::down,
        .leave_last_serifu = true,
        .close_callback = {*this, [this] { ShowHowToServe(); }}}},
      object.Parent());
}

// Replaces the usual return to the kitchen. The stored serving is forgotten with the tap on the
// last text and no sooner, and the kitchen loads when that text closes.
void Table::OpenTutorial2() {
  const std::string& name = NameOf(served.chara);
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = fmt::format(
            "ほっほっほっ、{0}もとても喜んでおる。\nその証拠にほれ……\n{0}の親愛度が上がったようじゃ！", name),
        .show_curtain = false,
        .animation = MiniKyaraAnimation::win,
        .mini_pos = {-230, -600},
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = "親愛度が上がると魔法使いたちとそなたの、\n特別なストーリーを読むことができたり、\n"
                  "報酬をもらえることができるからのう。",
        .show_curtain = false},
       {.serifu =
            "さて、キッチンに戻るとしよう。\n賢者よ、これからたくさんの料理を作って\n我らともっと仲良くするのじゃぞ。",
        .animation = MiniKyaraAnimation::win,
        .return_all_images = true,
        .click_callback = [] { Serving::Forget(); },
        .close_callback = [] { BackCookingTop(); }}},
      object.Parent());
}

void Table::Describe(Description& d) {
  using T = Table;
  d.Members<&T::bgImage, &T::dishImage, &T::starImage, &T::behaveRect, &T::hint, &T::hintText, &T::touchScreen,
            &T::gaugeParent, &T::windows, &T::shine, &T::layered2dParent, &T::chatController, &T::TouchScreen,
            &T::Serve>();
}

}  // namespace Cooking
