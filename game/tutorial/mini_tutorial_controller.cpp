/*
 * Leads the player through a list of steps, in which a mini character walks up, speaks in a
 * balloon, points with an arrow and lifts controls above a curtain. PlayStep runs one step as a
 * coroutine, and AwaitPlayer then decides whether a tap, the highlighted control or nothing at all
 * is needed to go on. One controller at a time is the current instance, through which the static
 * functions let other screens move the tutorial on or end it. Callbacks in a step may close the
 * tutorial or change its steps, so the state is checked again after they ran.
 */
#include "tutorial/mini_tutorial_controller.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/reading_time.h"
#include "framework/typing.h"
#include "resources/resource_manager.h"
#include "util/platform/screen.h"

namespace {

constexpr int guideOrder = 151;
constexpr float entranceX = -560, walkSpeed = 300, leaveSpeed = 640;
constexpr double balloonFade = 0.25;

// Takes a copy, since the callback may rewrite the step that holds it.
void Run(Callback<> callback) { callback(); }

}  // namespace

void Manager::DataManager::InitTutorialController(MissionCharaId kyaraId, const std::vector<MiniTutorialStep>& steps,
                                                  Object* parent) {
  // The old guide has to give up its place as the instance before the new controller takes it in
  // Init.
  DestroyTutorialController();
  Instantiate<MiniTutorialController>(parent).Init(kyaraId, steps);
}

void Manager::DataManager::DestroyTutorialController() { MiniTutorialController::Dismiss(); }

void MiniTutorialController::SkipIfRunning() {
  if (instance) instance->SkipToNextPass();
}

void MiniTutorialController::GoOnWith(const std::vector<Info>& steps) {
  if (!instance) return;
  // The new steps must be in the list before the skip, or a tutorial at its last step would find
  // nothing to go on with.
  instance->AddInfo(steps);
  instance->SkipToNextPass();
}

bool MiniTutorialController::LeadsToFirstMission() {
  return instance && TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::PreMission);
}

// The guide still runs off, and the last callback still runs.
void MiniTutorialController::Dismiss() {
  // Clears the instance before closing, so that a callback run by CloseWin can start another
  // tutorial or call SkipIfRunning without reaching the one that is leaving. The object itself is
  // destroyed later, which leaves the guide time to run off.
  const Ref<MiniTutorialController> running = std::exchange(instance, nullptr);
  if (!running) return;
  running->CloseWin();
  Destroy(running->object, 2);
}

void MiniTutorialController::Init(Manager::MissionCharaId id, const std::vector<Info>& steps) {
  // Without steps the controller closes before it becomes the instance, so nobody can skip or
  // extend an empty tutorial.
  if (steps.empty()) return InstantClose();
  instance = this;
  chara_id = id;
  AddInfo(steps);
  if (id == Manager::MissionCharaId{}) return StartTutorial();  // without a guide
  // The steps start only when the guide's resources are loaded, since the first walk creates the
  // figure directly.
  Manager::ResourceManager::Instance()->LoadObjectbyList({fmt::format("mission_chara_{}", int(id))},
                                                         {*this, [this] { StartTutorial(); }});
}

void MiniTutorialController::AddInfo(const std::vector<Info>& steps) {
  info.insert(info.end(), steps.begin(), steps.end());
}

// These steps wait apart and are appended once the ordinary ones run out, so steps added in the
// meantime still come before them.
void MiniTutorialController::AddFinalInfo(const std::vector<Info>& steps) {
  final_info.insert(final_info.end(), steps.begin(), steps.end());
}

void MiniTutorialController::SetLayerName(std::string_view layerName) {
  BaseLayerName = layerName;
  canvas->SetLayer(LayerNamed(layerName));
  balloonCanvas->SetLayer(LayerNamed(layerName));
  // The figure may not exist yet; CreateGuide then uses the stored name.
  if (kyara) kyara->SetOrderInLayer(guideOrder, layerName);
}

// ---- a step

bool MiniTutorialController::PrepareStep(size_t next) {
  // The exchange empties final_info, so it is appended once. With 3 steps and 2 final ones, asking
  // for index 3 extends the list to 5; asking for index 5 finds nothing more and returns false.
  if (next >= info.size()) AddInfo(std::exchange(final_info, {}));
  return next < info.size();
}

Task<> MiniTutorialController::PlayStep(size_t number) {
  const Info& step = info[number];
  BeginStep(step);
  // The step's start callback may have closed the tutorial. Going on would bring back the curtain
  // and the balloon while they fade away; the checks further down have the same reason.
  if (status == Status::Closing) co_return;
  co_await MoveCurtain(step.show_curtain, 0.5f);
  // The old balloon is gone before the guide walks, unless the step keeps it.
  if (SefiruGroup->Alpha() > 0 && !step.leave_last_serifu) {
    KillTweensOf(*SefiruGroup);
    FadeTo(*SefiruGroup, 0, balloonFade);
    co_await Seconds(balloonFade);
  }

  // A position of zero means that the guide stays where it is, so no step can send it to exactly
  // that point.
  if (step.mini_pos != Vec2()) co_await WalkTo(step.mini_pos);
  Run(step.mini_chara_move_callback);
  if (status == Status::Closing) co_return;
  if (!step.serifu.empty()) {
    Say(step);
    co_await Seconds(balloonFade);
  }

  ShowArrow(step);
  for (const Ref<Object>& target : step.highlight_images)
    if (target) Lift(*target);
  for (const Ref<Object>& target : step.copy_highlight_images)
    if (target) LiftAndLeaveCopy(*target);
  Run(step.click_callback);
  if (status == Status::Closing) co_return;

  if (step.show_curtain_late && !IsCurtainShown()) FadeTo(*black_cur, 0.4f, 0.4);
  if (step.animation != MiniKyaraAnimation::none) {
    if (kyara) kyara->PlayAnimation(step.animation);
    co_await Seconds(0.6);
  }
  // Taps stay blocked a little longer, so that a hasty tap doesn't hit the lifted control before
  // the player has seen it. AwaitPlayer then opens the way.
  if (step.restrict_tap_highlight) co_await Seconds(secondsToNotice);
  if (int(number) == index) AwaitPlayer(step);  // unless a callback has moved on to the next step
}

// Clears what the last step left behind and blocks taps until AwaitPlayer.
void MiniTutorialController::BeginStep(const Info& step) {
  typing.Stop();
  Serifu->SetVisibleLetters(-1);
  Arrow->SetActive(false);
  KillTweensOf(*more);
  more->object.SetActive(false);
  // Catches the taps that hurry a line along, so it is needed only if there is one.
  message_skip_curtain_obj->SetActive(!step.serifu.empty());
  cant_touch_obj->SetActive(true);
  // Both are replaced at each step, so the ones that run at the end belong to the step begun last.
  // They are set before the start callback, which may already close the tutorial.
  close_callback = step.close_callback;
  destroy_callback = step.destroy_callback;
  Run(step.pass_start_callback);
  for (const Ref<Object>& target : step.return_images) PutBack(target);
  if (step.return_all_images) ReleaseAllHighlight();
}

void MiniTutorialController::AwaitPlayer(const Info& step) {
  cant_touch_obj->SetActive(!step.restrict_tap_highlight);
  // With a restricted step the status doesn't become Ready: the player has to use the highlighted
  // control, whose own handler moves the tutorial on, for instance through SkipIfRunning.
  if (status != Status::Doing || step.restrict_tap_highlight) return;
  status = Status::Ready;
  if (step.end_auto_next_pass) return NextPass();
  // While the line is still being typed, ShowMessage shows the mark when it ends. Whichever of the
  // two is later does it.
  if (!typing.IsRunning()) ShowMore();
}

void MiniTutorialController::ShowMore() {
  more->object.SetActive(true);
  // A fade stopped by BeginStep may have left the mark half transparent, so its colour is reset
  // before the blinking starts.
  more->SetColour({});
  FadeTo(*more, 0, 0.5).SetEase(Ease::InQuad).SetLoops(-1, Loop::BackAndForth);
}

// ---- the guide

Task<> MiniTutorialController::WalkTo(Vec2 position) {
  co_await NextFrame();
  // The figure is created at its first walk, at the left and at the height of its goal, so it
  // enters on a level line.
  if (!kyara) CreateGuide(position.y);
  if (!kyara) co_return;
  // The time follows from the distance to keep an even pace: from x = -560 to 40 are 600 units,
  // which take 2 seconds at 300 per second.
  const float distance = (position - kyara->object.LocalPosition().Flat()).Length();
  if (distance < 0.01f) co_return;
  StartRunning();
  co_await Seconds(0.15);
  co_await MoveTo(kyara->object, position, distance / walkSpeed).SetEase(Ease::Linear);
  kyara->StopAnimation(MiniKyaraAnimation::run);
}

void MiniTutorialController::CreateGuide(float y) {
  if (chara_id == Manager::MissionCharaId::none) return;
  const float scale = Util::IsIphoneX() ? 23 : 22;
  kyara = Manager::ResourceManager::Instance()->InstantiateMiniKyaraDirect(
      chara_id, highlight_parent.Get(), {scale, scale, scale}, {entranceX, y}, false);
  if (kyara) kyara->SetOrderInLayer(guideOrder, BaseLayerName);
}

// Needs an existing figure; both callers test for one first.
void MiniTutorialController::StartRunning() {
  kyara->PlayAnimation(MiniKyaraAnimation::run);
  kyara->ForceReset();
  kyara->SetMotionTime(Z8MiniKyara::anim_run, 0);
}

// ---- the balloon

static std::string NameOf(Manager::MissionCharaId guide) {
  const Manager::CharaId character = Manager::Store().mission_character_table->AllRows().Get(guide).chara_id;
  return Manager::Store().chara_info_table->AllRows().Get(character).chara_name;
}

void MiniTutorialController::Say(const Info& step) {
  // A step without a place of its own keeps the balloon on the side used last.
  if (step.serifu_pos_ref != PosRef::none) last_serifu_pos = step.serifu_pos_ref;
  Serifu->SetText(step.serifu);
  speakerName->SetText((step.is_merry ? "はしゃぐ" : "") + NameOf(chara_id));
  // The plate follows the name but has a least width: a name 100 wide gives 140, one 60 wide gives
  // 124.
  speaker->SetSize({std::max(124.f, speakerName->PreferredSize().x + 40), speaker->Size().y});
  // Depends on the text set above and must come before PlaceBalloon, which calculates with the new
  // height.
  serifu_size.y = Serifu->PreferredSize().y + serifu_size_offset;
  SefiruGroup->object.SetSize(serifu_size);
  PlaceBalloon();
  typing.Stop();
  typing = StartRoutine(ShowMessage());
  FadeTo(*SefiruGroup, 1, balloonFade);
}

// Below the guide, the balloon hangs at the guide's feet as far as the screen has room. To the right, it stands beside
// them.
void MiniTutorialController::PlaceBalloon() {
  // Any place other than up or right counts as below. The first tail serves above and beside, the
  // second below.
  const bool isAbove = last_serifu_pos == PosRef::up, isBeside = last_serifu_pos == PosRef::right;
  SerifuPos[0]->SetActive(!!kyara && (isAbove || isBeside));
  SerifuPos[1]->SetActive(!!kyara && !isAbove && !isBeside);
  speaker->SetActive(!!kyara);
  speaker->SetAnchoredPosition({isAbove || isBeside ? -170.0f : 170.0f, 17});  // leaves room for the balloon's tail
  // Without a guide there is nobody to point at: tails and plate are hidden, and the balloon stays
  // where it is.
  if (!kyara) return;
  const Vec2 feet = kyara->object.LocalPosition().Flat();
  if (isBeside) {
    // On a canvas 1334 high the limit is -655, so a guide with its feet at -700 gets a balloon
    // whose lower edge is at -655.
    const float lowest = 12 - Screen::CanvasSize().y / 2;  // the guide may stand below the screen's edge
    SefiruGroup->object.SetLocalPosition(
        {feet.x + 72 + serifu_size.x / 2, std::max(feet.y, lowest) + serifu_size.y / 2});
    SerifuPos[0]->SetAnchoredPosition({4 - serifu_size.x / 2, serifu_size.y - 44});
    return SerifuPos[0]->SetLocalRotation({0, 0, -90});
  }
  const float x = std::clamp(feet.x + serifu_kyara_x_offset, -serifu_x_limit, serifu_x_limit);
  const float edge = (Screen::CanvasSize().y - serifu_size.y) / 2;
  constexpr float plate = 35;  // the height of the speaker's plate above the balloon
  // The lower edge of a balloon with three lines; shorter balloons keep it, to stay near the guide's head.
  constexpr float threeLines = 150;
  // The position is the balloon's centre, so half of any extra height is added: at a height of 210
  // the centre rises by 30 and the lower edge stays as it was at 150. Below the guide, the upper
  // edge starts at the feet.
  const float y = feet.y + (isAbove ? up_serifu_kyara_y_offset + (serifu_size.y - threeLines) / 2 : -serifu_size.y / 2);
  // The upper limit is 35 lower than the lower one is high, to keep the speaker's plate on the
  // screen. For 1334 and 150, edge is 592 and the centre may rise to 557 at most, or less if
  // serifu_y_limit is smaller.
  SefiruGroup->object.SetLocalPosition(
      {x, std::clamp(y, -std::min(serifu_y_limit, edge), std::min(serifu_y_limit, edge - plate))});

  Object& tail = *SerifuPos[isAbove ? 0 : 1];
  const float reach = serifu_size.x / 2 - 80;
  // The balloon may have been pushed sideways by its limit, so the tail moves back towards the
  // feet but stays 80 from the corners. A balloon 560 wide lets it move 200 either way; the width
  // must be at least 160, as clamp needs ordered bounds.
  tail.SetAnchoredPosition({std::clamp(feet.x - x, -reach, reach), isAbove ? -4.0f : 4.0f});
  tail.SetLocalRotation({0, 0, isAbove ? 0.0f : 180.0f});
}

Task<> MiniTutorialController::ShowMessage() {
  // Forgets the tap that hurried the previous line. The speed is passed as a function so that a
  // tap in the middle of the typing can still change it.
  serifu_click = false;
  co_await TypeLetters(Serifu, [this] { return serifu_click ? 0 : serifu_speed; });
  message_skip_curtain_obj->SetActive(false);
  // If the step isn't Ready yet, AwaitPlayer shows the mark later.
  if (status == Status::Ready) ShowMore();
}

void MiniTutorialController::OnMessageSkipCurtain() {
  if (kyara) CompleteTweensOf(kyara->object);  // the guide arrives at once
  if (!typing.IsRunning()) return;
  serifu_click = true;
  message_skip_curtain_obj->SetActive(false);
}

// ---- the arrow

Vec3 MiniTutorialController::GetEulerVector3(PosRef direction) {
  // Indexed by the value of PosRef, in degrees about z: 1 gives 180, 8 gives 90. A value outside
  // the table, negative ones included, is logged and leaves the arrow unrotated.
  constexpr float degrees[] = {0, 180, 0, -45, -135, -90, 45, 135, 90};
  if (size_t(direction) < std::size(degrees)) return {0, 0, degrees[size_t(direction)]};
  Debug::LogErrorFormat("異常な値です。{}", int(direction));
  return {};
}

void MiniTutorialController::SetArrowAfter(float pos_x, float pos_y, PosRef arro_pos_ref) {
  BobArrow({pos_x, pos_y});
  Arrow->SetLocalRotation(GetEulerVector3(arro_pos_ref));
}

void MiniTutorialController::ShowArrow(const Info& step) {
  const auto [from, to] = step.arrow_pos_move;
  const bool bobs = step.arrow_pos != Vec2();
  // Zero vectors mean that the step has no arrow. A fixed position takes precedence over a
  // movement between two points.
  if (!bobs && from == Vec2() && to == Vec2()) return;
  KillTweensOf(*Arrow);
  Arrow->SetActive(true);
  // The arrow is visible now but gets its place later through SetArrowAfter, for a target whose
  // position isn't known when the step is written.
  if (step.arrow_setpos_after) return;
  if (bobs) return SetArrowAfter(step.arrow_pos.x, step.arrow_pos.y, step.arrow_pos_ref);
  Arrow->SetLocalPosition(from);
  Arrow->SetLocalRotation(GetEulerVector3(step.arrow_pos_ref));
  MoveTo(*Arrow, to, 0.95).SetEase(Ease::InOutSine).SetLoops(-1, Loop::BackAndForth);
}

// ---- the end

// The curtain still catches taps. The other tap catchers would cover the controls of an overlay that follows.
void MiniTutorialController::FadeAway() {
  ReleaseAllHighlight();
  for (const Ref<Object>& part : {Arrow, cant_touch_obj, message_skip_curtain_obj}) part->SetActive(false);
  KillTweensOf(*SefiruGroup);
  FadeTo(*SefiruGroup, 0, balloonFade);
  const Tween curtain = FadeTo(*black_cur, 0, 0.3);
  if (kyara) {
    // Stops a walk under way, which would otherwise pull against the run to the exit.
    KillTweensOf(kyara->object);
    StartRunning();
    const float distance = std::abs(mini_close_x_pos - kyara->object.LocalPosition().x);
    MoveXTo(kyara->object, mini_close_x_pos, distance / leaveSpeed).SetEase(Ease::Linear).OnComplete([this] {
      Finish();
    });
  } else if (black_cur->Alpha() > 0) {
    // Finish has to wait for the slowest visible thing: the guide if there is one, else the
    // curtain, else nothing. Exactly one of the three branches calls it.
    curtain.OnComplete([this] { Finish(); });
  } else {
    Finish();
  }
  Run(close_callback);
}

void MiniTutorialController::Finish() {
  // After Dismiss another controller may already be the instance, and its place must not be
  // cleared.
  if (instance == this) instance = nullptr;
  TutorialOverlay::Finish();
  // Runs last, when the instance is free, so the callback can start the next tutorial. The
  // exchange keeps it from running again if Finish is called twice.
  Run(std::exchange(destroy_callback, {}));
}

void MiniTutorialController::Describe(Description& d) {
  using T = MiniTutorialController;
  TutorialOverlay::Describe(d);
  d.Members<&T::canvas, &T::balloonCanvas, &T::message_skip_curtain_obj, &T::SefiruGroup, &T::Serifu, &T::speaker,
            &T::speakerName, &T::SerifuPos, &T::more, &T::OnCantTouchObj, &T::OnMessageSkipCurtain>();
}
