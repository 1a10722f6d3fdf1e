#pragma once

#include "engine/draw/visual.h"

// Shows where the next letter will stand, and underlines what an input method is still at.
class Caret : public Visual {
 public:
  Caret() { SetTakesTaps(false); }
  void Put(Rect bar, Rect underline);

  void OnEnable() override;

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Task<> Blink();
  Rect bar_, underline_;
  bool isShown_ = true;
};
