// TextTutorialController: the tutorial without a guide. Each step lays labels and dotted marks over the darkened
// screen.
//
//   const TextTutorialStep step{.text = {"ここで受け取れます"}, .text_pos = {{0, 200}}, .highlight_images = {row}};
//   store->InitTutorialController({step}, &object);
#pragma once

#include <deque>

#include "tutorial/tutorial_overlay.h"

class CanvasGroup;
class Image;
class Text;

struct TextTutorialStep {
  std::vector<std::string> text;  // without any text, marks and copies aren't shown either
  std::vector<Vec2> text_pos;
  std::vector<Vec2> point_pos;  // the places of "…" marks
  std::vector<float> point_rotation;
  bool show_curtain = true;
  Vec2 arrow_pos;                     // (0, 0): no arrow
  PosRef arrow_pos_ref = PosRef::up;  // up; anything else points down
  std::vector<Ref<Object>> highlight_images;
  bool highlight_image_copy = false;    // shows copies instead of lifting them, for this step only
  bool return_all_images = false;       // first puts back the controls that earlier steps have lifted
  bool restrict_tap_highlight = false;  // only lifted controls take taps; their handlers call SkipToNextPass
  bool close_end = false;               // closes the tutorial after this step, without a tap
  Callback<> click_callback;            // runs when the step is fully shown, not on a tap
  Callback<> start_callback;            // runs before anything of the step is shown
};

class TextTutorialController : public TutorialOverlay {
 public:
  using Info = TextTutorialStep;

  static const Ref<TextTutorialController>& Instance() { return instance; }  // the newest; empty while none runs

  void Init(const std::vector<Info>& steps);
  void AddInfo(const std::vector<Info>& steps);

  static void Describe(Description& d);

 private:
  bool PrepareStep(size_t next) override { return next < info.size(); }
  Task<> PlayStep(size_t index) override;
  void FadeAway() override;

  void Highlight(const Info& step);
  void AddLabels(const Info& step);
  void AddWords(const std::string& words, Vec2 position);
  Text& AddLabel(std::string text, Vec2 position);

  inline static Ref<TextTutorialController> instance;

  Ref<CanvasGroup> text_parent_group;
  Ref<Image> plateTemplate;
  Ref<Text> labelTemplate;
  std::deque<Info> info;  // a step stays where it is while callbacks append others
};
