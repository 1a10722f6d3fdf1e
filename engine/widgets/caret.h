#pragma once

#include "engine/draw/visual.h"

// Shows the caret, underlines the text that an input method is composing, and tints the selection.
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
