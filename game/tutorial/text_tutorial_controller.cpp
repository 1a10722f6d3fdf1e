/*
 * Plays steps made of labels, marks and copied controls, which share one fading group. Init queues
 * the steps and starts the sequence of the base class, which runs PlayStep for each index.
 * PlayStep fades the group out, clears it and fills it again, then waits for a tap, waits for a
 * lifted control's handler, or closes.
 */
#include "tutorial/text_tutorial_controller.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"

constexpr Vec3 arrow_down_size{1, -1, 1};

void Manager::DataManager::InitTutorialController(const std::vector<TextTutorialStep>& steps, Object* parent) {
  Instantiate<TextTutorialController>(parent).Init(steps);
}

void TextTutorialController::Init(const std::vector<Info>& steps) {
  // Without steps the overlay closes at once, and instance keeps its former value.
  if (steps.empty()) return InstantClose();
  instance = this;
  AddInfo(steps);
  StartTutorial();
}

// Steps added while the last one is showing still get played, as PrepareStep compares with the
// current size.
void TextTutorialController::AddInfo(const std::vector<Info>& steps) {
  info.insert(info.end(), steps.begin(), steps.end());
}

Task<> TextTutorialController::PlayStep(size_t number) {
  const Info& step = info[number];
  Arrow->SetActive(false);
  cant_touch_obj->SetActive(true);
  step.start_callback();
  // The callback may have closed the tutorial. This routine isn't stored in the base class yet, so
  // CloseWin couldn't stop it.
  if (status == Status::Closing) co_return;
  if (step.return_all_images) ReleaseAllHighlight();
  co_await MoveCurtain(step.show_curtain, 0.65f);
  FadeTo(*text_parent_group, 0, 0.2);
  // Slightly longer than the fade, so the old labels are invisible before they are destroyed.
  co_await Seconds(0.21);

  DestroyChildren(text_parent_group->object);
  Highlight(step);
  AddLabels(step);
  if (!step.text.empty()) {
    FadeTo(*text_parent_group, 1, 0.2);
    co_await Seconds(0.2);
  }

  cant_touch_obj->SetActive(!step.restrict_tap_highlight);
  if (step.arrow_pos != Vec2()) {
    BobArrow(step.arrow_pos);
    Arrow->SetLocalScale(step.arrow_pos_ref == PosRef::up ? Vec3(1, 1, 1) : arrow_down_size);
  }
  step.click_callback();
  // The callback may already have moved on: if step 2 skips, index is 3 here, and step 3 must not
  // become Ready too early. A restricted step stays Doing, so NextPass ignores taps.
  if (step.close_end)
    CloseWin();
  else if (status == Status::Doing && !step.restrict_tap_highlight && int(number) == index)
    status = Status::Ready;
}

void TextTutorialController::Highlight(const Info& step) {
  for (const Ref<Object>& target : step.highlight_images) {
    if (!target) continue;
    // The copy belongs to the group and goes when the next step clears it; a lifted control stays
    // up until it is released.
    if (step.highlight_image_copy)
      Instantiate(*target, target->Parent()).SetParent(text_parent_group->object, Object::Keep::WorldPlace);
    else
      Lift(*target);
  }
}

void TextTutorialController::AddLabels(const Info& step) {
  for (size_t i = 0; i < step.text.size(); ++i)
    if (!step.text[i].empty()) AddWords(step.text[i], i < step.text_pos.size() ? step.text_pos[i] : Vec2());
  for (size_t i = 0; i < step.point_pos.size(); ++i) {
    Text& mark = AddLabel("…", step.point_pos[i]);
    mark.SetFontSize(37);
    if (i < step.point_rotation.size()) mark.object.SetLocalRotation({0, 0, step.point_rotation[i]});
  }
}

// The plate separates the text from the screen's own texts, which shine through the curtain.
void TextTutorialController::AddWords(const std::string& words, Vec2 position) {
  constexpr Vec2 margins{32, 16};
  constexpr float room = 704;  // the width of the screen that is available
  Object& plate = Instantiate(*plateTemplate, &text_parent_group->object).object;
  Text& label = AddLabel(words, position);
  plate.SetSize(label.PreferredSize() + margins);
  // A label 400 wide gives a plate of 432 and a reach of 136, so x = 200 becomes 136. A plate
  // wider than the room is centred.
  const float reach = std::max(0.f, (room - plate.Size().x) / 2);
  const Vec2 place{std::clamp(position.x, -reach, reach), position.y};
  for (Object* part : {&plate, &label.object}) part->SetAnchoredPosition(place);
  plate.SetActive(true);
}

Text& TextTutorialController::AddLabel(std::string text, Vec2 position) {
  Text& label = Instantiate(*labelTemplate, &text_parent_group->object);
  label.SetText(std::move(text));
  label.object.SetAnchoredPosition(position);
  label.object.SetActive(true);
  return label;
}

void TextTutorialController::FadeAway() {
  Arrow->SetActive(false);
  // A fade-in of the stopped step may still be running and would work against this one.
  KillTweensOf(*text_parent_group);
  FadeTo(*text_parent_group, 0, 0.3);
  FadeTo(*black_cur, 0, 0.3).OnComplete([this] { Finish(); });
}

void TextTutorialController::Describe(Description& d) {
  using T = TextTutorialController;
  TutorialOverlay::Describe(d);
  d.Members<&T::text_parent_group, &T::plateTemplate, &T::labelTemplate, &T::NextPass>();
}
