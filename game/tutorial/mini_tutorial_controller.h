// MiniTutorialController: the guided tutorial. In each step a mini character walks to a place, says a line and points
// at a control, which is lifted above the curtain.
//
//   store->InitTutorialController(youngerGuide,
//                                 {{.serifu = "ようこそ！", .mini_pos = {150, -450}},
//                                  {.arrow_pos = {0, 80}, .arrow_pos_ref = PosRef::down,
//                                   .highlight_images = {button}, .restrict_tap_highlight = true}},
//                                 &object);
//   MiniTutorialController::SkipIfRunning();  // in the handler of that button
//
// Positions count from the middle of the overlay's parent, which should be the middle of the screen.
#pragma once

#include <deque>

#include "tutorial/tutorial_overlay.h"
#include "util/ids.h"

class Canvas;
class CanvasGroup;
class Text;
class Z8MiniKyara;

struct MiniTutorialStep {
  std::string serifu;     // empty: no balloon
  bool is_merry = false;  // the balloon's plate shows that the guide is in high spirits
  bool show_curtain = true;
  bool show_curtain_late = false;  // only when the step has been set up
  MiniKyaraAnimation animation{};
  Vec2 mini_pos;                         // where the guide's feet go; (0, 0): the guide stays
  Vec2 arrow_pos;                        // the place of a bobbing arrow; (0, 0): none
  std::pair<Vec2, Vec2> arrow_pos_move;  // instead, an arrow that sweeps from one place to the other
  PosRef arrow_pos_ref = PosRef::up;     // the direction in which the arrow points
  bool arrow_setpos_after = false;       // a callback places it, with SetArrowAfter
  // The balloon's place beside the guide: up, down or right; none: as in the step before.
  PosRef serifu_pos_ref = PosRef::none;
  std::vector<Ref<Object>> highlight_images;       // lifted above the curtain
  std::vector<Ref<Object>> copy_highlight_images;  // lifted, too, while a copy keeps their place in a layout
  std::vector<Ref<Object>> return_images;          // put back below the curtain as the step begins
  bool return_all_images = false;                  // first puts back all controls that earlier steps have lifted
  bool restrict_tap_highlight = false;             // only what is lifted takes taps; its handler calls SkipToNextPass
  bool end_auto_next_pass = false;                 // goes on to the next step without a tap
  bool leave_last_serifu = false;                  // keeps the balloon of the step before
  Callback<> click_callback;                       // runs when the step has been set up, not on a tap
  Callback<> mini_chara_move_callback;             // runs when the guide has arrived
  Callback<> pass_start_callback;                  // runs before anything of the step is shown
  Callback<> close_callback, destroy_callback;  // when the overlay begins to close in this step, and when it has gone
};

class MiniTutorialController : public TutorialOverlay {
 public:
  using Info = MiniTutorialStep;

  static const Ref<MiniTutorialController>& Instance() { return instance; }  // empty while none runs
  static void SkipIfRunning();
  // Appends steps to the running tutorial, and moves it on to its next step.
  static void GoOnWith(const std::vector<Info>& steps);
  // Whether the running guide leads the player through the first mission against a rival. Only the screens on that way
  // need to ask: elsewhere another feature's guide may be running.
  static bool LeadsToFirstMission();
  static void Dismiss();  // closes the running tutorial. Instance() is empty at once

  void Init(Manager::MissionCharaId chara_id, const std::vector<Info>& steps);
  void AddInfo(const std::vector<Info>& steps);       // appends steps
  void AddFinalInfo(const std::vector<Info>& steps);  // these steps follow when all others have been played
  // Callbacks may still change the parts of the step that haven't been carried out.
  Info& CurrentStep() { return info.at(index); }
  std::deque<Info>& Steps() { return info; }  // callbacks may change any later step

  void SetLayerName(std::string_view layerName);                      // "Top" for screens that lie above "UI"
  void SetArrowAfter(float pos_x, float pos_y, PosRef arro_pos_ref);  // for steps with arrow_setpos_after
  static Vec3 GetEulerVector3(PosRef direction);  // the rotation of an arrow that points in this direction

  // Taps of the player: the first leads to the next step, the second completes the guide's walk and line.
  void OnCantTouchObj() { NextPass(); }
  void OnMessageSkipCurtain();

  static void Describe(Description& d);

 private:
  bool PrepareStep(size_t index) override;
  Task<> PlayStep(size_t index) override;
  void FadeAway() override;
  void Finish() override;

  void BeginStep(const Info& step);
  Task<> WalkTo(Vec2 position);
  void CreateGuide(float y);
  void StartRunning();
  void Say(const Info& step);
  void PlaceBalloon();
  Task<> ShowMessage();
  void ShowArrow(const Info& step);
  void AwaitPlayer(const Info& step);
  void ShowMore();

  inline static Ref<MiniTutorialController> instance;

  Ref<Canvas> canvas, balloonCanvas;
  Ref<Object> message_skip_curtain_obj;
  Ref<CanvasGroup> SefiruGroup;
  Ref<Text> Serifu;
  Ref<Image> more;      // blinks while a tap anywhere leads on
  Ref<Object> speaker;  // a plate with the guide's name
  Ref<Text> speakerName;
  std::array<Ref<Object>, 2> SerifuPos;  // the balloon's tails, for when it is above and below the guide

  float mini_close_x_pos = 600;
  float serifu_size_offset = 67.15563f;
  Vec2 serifu_size{536.32f, 0};
  float serifu_kyara_x_offset = 135, up_serifu_kyara_y_offset = 435;
  float serifu_x_limit = 65, serifu_y_limit = 568;
  float serifu_speed = 0.01f;  // seconds a letter
  std::string BaseLayerName = "UI";

  Manager::MissionCharaId chara_id{};
  Ref<Z8MiniKyara> kyara;
  std::deque<Info> info;  // a step stays where it is while callbacks append others
  std::vector<Info> final_info;
  Callback<> close_callback, destroy_callback;
  PosRef last_serifu_pos = PosRef::up;
  bool serifu_click = false;  // the player has tapped to see the rest of the line at once
  Work typing;
};
