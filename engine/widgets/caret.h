#pragma once

#include "engine/draw/visual.h"

// Shows where the next letter will stand, underlines what an input method is still at, and tints what is marked.
class Caret : public Visual {
 public:
  Caret() { SetTakesTaps(false); }
  void Put(Rect bar, Rect underline, Rect marked);

  void OnEnable() override;

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Task<> Blink();
  Rect bar_, underline_, marked_;
  bool isShown_ = true;
};
