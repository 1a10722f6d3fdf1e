// Where the page is drawn and touched: a window that no display shows, copied into the shared picture.
#pragma once

#include <gtk/gtk.h>

#include "core/geometry.h"
#include "engine/input/keyboard.h"
#include "engine/web/shared_picture.h"

class OffscreenWindow {
 public:
  static constexpr char font[] = "M PLUS 1";

  explicit OffscreenWindow(SharedPicture& picture);

  void Show(GtkWidget* view);         // replaces everything that it showed
  void ShowAbove(GtkWidget* widget);  // on top of the view, until it is destroyed
  void Resize(Vec2 size, float zoom);
  void Draw();  // now, instead of with GTK's next frame

  void Tap(Vec2 at);
  void Scroll(Vec2 at, Vec2 distance);
  void PressKey(Key key);

 private:
  gboolean OnDamage(GdkEvent*);
  GtkWidget* Find(GType type, Vec2 at) const;

  SharedPicture& picture_;
  GtkWidget* window_;
  GtkWidget* layers_;  // the view, and above it the open drop-down list or JavaScript dialog
  GtkWidget* view_ = nullptr;
  GtkCssProvider* style_;
  Vec2 unscrolled_;  // the part of a pixel that is left to scroll
};
