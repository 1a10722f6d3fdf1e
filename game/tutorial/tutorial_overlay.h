// TutorialOverlay: what the guided and the text tutorial share: a curtain, an arrow, and controls that are lifted above
// the curtain. A lifted control is the real one, and keeps working.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class Image;

enum class PosRef : int32_t { up, down, none, topRight, lowRight, right, topLeft, lowLeft, left };

class TutorialOverlay : public Component {
 public:
  using PosRef = ::PosRef;
  enum class Status : int32_t {
    Ready = 2,  // the step waits for a tap anywhere
    Doing = 4,  // the step is being set up, or waits for its lifted control
    Closing = 8,
  };

  void StartTutorial();
  void NextPass();             // does nothing unless the status is Ready
  void SkipToNextPass();       // goes on whatever the status is: for the handler of a lifted control
  void CloseWin();             // fades the tutorial out. A second call does nothing
  void InstantClose();         // closes the tutorial without a fade
  void ReleaseAllHighlight();  // puts back all lifted controls

  Status GetStatus() const { return status; }
  Object& GetHighLightParentTransform() const { return *highlight_parent; }
  Object& GetArrowRect() const { return *Arrow; }

  static void Describe(Description& d);

 protected:
  virtual bool PrepareStep(size_t index) = 0;  // returns false if there is no such step
  virtual Task<> PlayStep(size_t index) = 0;
  virtual void FadeAway() = 0;  // ends with Finish
  virtual void Finish();

  bool IsCurtainShown() const;
  Task<> MoveCurtain(bool show, float opacity);
  void BobArrow(Vec2 position);

  void Lift(Object& target);
  void LiftAndLeaveCopy(Object& target);  // the copy keeps its place in a layout
  void PutBack(const Ref<Object>& target);

  Ref<Image> black_cur;
  Ref<Object> highlight_parent, cant_touch_obj, Arrow;
  Status status = Status::Doing;
  int index = -1;

 private:
  struct Lifted {
    Ref<Object> target, parent;
    Ref<Object> standIn;     // lies above the curtain exactly where the parent does, and follows its size
    Ref<Object> substitute;  // keeps the target's place in the parent
    int siblingIndex = 0;
    void Return() const;
  };
  bool IsLifted(const Object& target) const;
  void MoveUp(Object& target, Object* substitute);

  std::vector<Lifted> lifted;
  Work step;
};
