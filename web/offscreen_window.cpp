/*
 * Renders a GTK widget tree in an offscreen window into the shared picture, and turns taps,
 * scrolling and keys into synthetic GDK events. Show installs the view and must come before input,
 * since the events go to view_ and need its GDK window. Damage, or a direct call of Draw, paints
 * layers_ into the picture's pixels and publishes them. Tap and Scroll first look for a GTK button
 * or scrolled list at the point and fall back to the view.
 */
#include "web/offscreen_window.h"

#include <fmt/core.h>

#include <cmath>
#include <map>

#include "web/signals.h"

namespace {

constexpr char style[] = R"(
  window {{ font-size: {}px; }}
  .curtain {{ background: rgba(0, 0, 0, 0.5); border: none; border-radius: 0; box-shadow: none; }}
  .choices {{ background: white; border-radius: 0.6em; }}
  .choices button {{ border: none; border-radius: 0; box-shadow: none; padding: 0.8em 1.4em; }}
)";
constexpr float fontSize = 14;

// Delivers one event straight to the widget, before returning and without GDK's queue. The widget
// must be realized, or it has no window to refer to.
template <class Fill>
void Send(GtkWidget* widget, GdkEventType type, GdkDevice* device, Fill fill) {
  GdkEvent* event = gdk_event_new(type);
  event->any.window = GDK_WINDOW(g_object_ref(gtk_widget_get_window(widget)));
  gdk_event_set_device(event, device);
  fill(*event);
  gtk_widget_event(widget, event);
  gdk_event_free(event);
}

GdkSeat* Seat() { return gdk_display_get_default_seat(gdk_display_get_default()); }

// Motion, button and scroll events keep these fields in structures of their own.
template <class Event>
void Place(Event& event, Vec2 at) {
  event.time = guint32(g_get_monotonic_time() / 1000);
  event.x = event.x_root = at.x;
  event.y = event.y_root = at.y;
}

void SendButton(GtkWidget* view, GdkEventType type, Vec2 at) {
  Send(view, type, gdk_seat_get_pointer(Seat()), [&](GdkEvent& event) {
    Place(event.button, at);
    event.button.button = GDK_BUTTON_PRIMARY;
    if (type == GDK_BUTTON_RELEASE) event.button.state = GDK_BUTTON1_MASK;
  });
}

struct Search {
  GType type;
  GtkWidget* top;
  Vec2 at;
  GtkWidget* found = nullptr;
};

// Walks the tree depth first, and each later match replaces the earlier one. Children come after
// their parent and overlays after the main child, so the last match is the topmost. A widget that
// is unmapped or doesn't contain the point ends its branch.
void Look(GtkWidget* widget, void* data) {
  Search& search = *static_cast<Search*>(data);
  int x, y;
  if (!gtk_widget_get_mapped(widget)) return;
  if (!gtk_widget_translate_coordinates(search.top, widget, int(search.at.x), int(search.at.y), &x, &y)) return;
  if (x < 0 || y < 0 || x >= gtk_widget_get_allocated_width(widget) || y >= gtk_widget_get_allocated_height(widget))
    return;
  if (g_type_is_a(G_OBJECT_TYPE(widget), search.type)) search.found = widget;
  if (GTK_IS_CONTAINER(widget)) gtk_container_forall(GTK_CONTAINER(widget), Look, data);
}

}  // namespace

OffscreenWindow::OffscreenWindow(SharedPicture& picture)
    : picture_(picture),
      window_(gtk_offscreen_window_new()),
      layers_(gtk_overlay_new()),
      style_(gtk_css_provider_new()) {
  gtk_style_context_add_provider_for_screen(gdk_screen_get_default(), GTK_STYLE_PROVIDER(style_),
                                            GTK_STYLE_PROVIDER_PRIORITY_APPLICATION);
  // Pango reads a trailing number as the size. The 10 keeps the 1 of "M PLUS 1" in the family
  // name.
  g_object_set(gtk_settings_get_default(), "gtk-font-name", fmt::format("{} 10", font).c_str(), nullptr);
  gtk_container_add(GTK_CONTAINER(window_), layers_);
  Connect<&OffscreenWindow::OnDamage>(window_, "damage-event", this);
}

void OffscreenWindow::Show(GtkWidget* view) {
  view_ = view;
  // An overlay has one main child, so the old view must go before the new one is added.
  gtk_container_foreach(GTK_CONTAINER(layers_), [](GtkWidget* child, void*) { gtk_widget_destroy(child); }, nullptr);
  gtk_container_add(GTK_CONTAINER(layers_), view);
  gtk_widget_show_all(window_);
  gtk_widget_grab_focus(view);
  // No display gives this window the focus, so the view is told by hand that it has it.
  Send(view, GDK_FOCUS_CHANGE, gdk_seat_get_keyboard(Seat()), [](GdkEvent& event) { event.focus_change.in = TRUE; });
}

void OffscreenWindow::ShowAbove(GtkWidget* widget) {
  gtk_overlay_add_overlay(GTK_OVERLAY(layers_), widget);
  gtk_widget_show_all(widget);
}

void OffscreenWindow::Resize(Vec2 size, float zoom) {
  const int width = std::clamp(int(size.x), 1, SharedPicture::maxSide);
  const int height = std::clamp(int(size.y), 1, SharedPicture::maxSide);
  gtk_widget_set_size_request(window_, width, height);
  gtk_window_set_default_size(GTK_WINDOW(window_), width, height);  // without it the window only grows
  gtk_css_provider_load_from_data(style_, fmt::format(style, fontSize * zoom).c_str(), -1, nullptr);
}

gboolean OffscreenWindow::OnDamage(GdkEvent*) {
  Draw();
  return FALSE;
}

void OffscreenWindow::Draw() {
  gtk_container_check_resize(GTK_CONTAINER(window_));  // GTK draws nothing while a new size is pending
  const auto [width, height, pixels] =
      picture_.Begin(gtk_widget_get_allocated_width(layers_), gtk_widget_get_allocated_height(layers_));
  // Cairo draws straight into the picture's pixels, at 4 bytes each: a width of 800 makes rows of
  // 3200 bytes. The surface is gone before Publish, so that no drawing is still pending.
  cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels),
                                                                 CAIRO_FORMAT_RGB24, width, height, width * 4);
  cairo_t* canvas = cairo_create(surface);
  gtk_widget_draw(layers_, canvas);
  cairo_destroy(canvas);
  cairo_surface_destroy(surface);
  picture_.Publish();
}

// The topmost widget of this type at a point.
GtkWidget* OffscreenWindow::Find(GType type, Vec2 at) const {
  Search search{type, layers_, at};
  Look(layers_, &search);
  return search.found;
}

void OffscreenWindow::Tap(Vec2 at) {
  if (GtkWidget* button = Find(GTK_TYPE_BUTTON, at)) {
    // An insensitive button still swallows the tap, so that it doesn't reach the page behind it.
    if (gtk_widget_is_sensitive(button)) gtk_button_clicked(GTK_BUTTON(button));
    return;
  }
  Send(view_, GDK_MOTION_NOTIFY, gdk_seat_get_pointer(Seat()), [&](GdkEvent& event) { Place(event.motion, at); });
  SendButton(view_, GDK_BUTTON_PRESS, at);
  SendButton(view_, GDK_BUTTON_RELEASE, at);
}

void OffscreenWindow::Scroll(Vec2 at, Vec2 distance) {
  if (GtkWidget* list = Find(GTK_TYPE_SCROLLED_WINDOW, at)) {
    GtkAdjustment* place = gtk_scrolled_window_get_vadjustment(GTK_SCROLLED_WINDOW(list));
    return gtk_adjustment_set_value(place, gtk_adjustment_get_value(place) + distance.y);
  }
  // The engine scrolls by whole pixels and would forget the rest: the page would lag behind the finger.
  unscrolled_ += distance;
  // Truncation works in both directions: two moves of 0.6 give nothing, then 1 pixel with 0.2
  // left, while -1.2 gives -1 and leaves -0.2.
  const Vec2 whole{std::trunc(unscrolled_.x), std::trunc(unscrolled_.y)};
  if (whole == Vec2()) return;
  unscrolled_ = unscrolled_ - whole;
  const double pixelsPerDelta = std::pow(gtk_widget_get_allocated_height(view_), 2.0 / 3);
  // The extra 0.2 keeps rounding from losing a pixel. At a height of 1000 a delta of 1 is 100
  // pixels, so 3 pixels become 0.032, which makes 3.2 in the engine and is cut to 3. Zero stays
  // zero, or an axis that didn't move would get a delta too.
  const auto deltaOf = [&](float pixels) {
    return pixels ? (pixels + std::copysign(0.2, pixels)) / pixelsPerDelta : 0;
  };
  Send(view_, GDK_SCROLL, gdk_seat_get_pointer(Seat()), [&](GdkEvent& event) {
    Place(event.scroll, at);
    event.scroll.direction = GDK_SCROLL_SMOOTH;
    event.scroll.delta_x = deltaOf(whole.x);
    event.scroll.delta_y = deltaOf(whole.y);
  });
}

void OffscreenWindow::PressKey(Key key) {
  static const std::map<Key, unsigned> symbols = {
      {Key::Backspace, GDK_KEY_BackSpace}, {Key::Delete, GDK_KEY_Delete}, {Key::Left, GDK_KEY_Left},
      {Key::Right, GDK_KEY_Right},         {Key::Home, GDK_KEY_Home},     {Key::End, GDK_KEY_End},
      {Key::Enter, GDK_KEY_Return},        {Key::Tab, GDK_KEY_Tab},       {Key::BackTab, GDK_KEY_ISO_Left_Tab},
      {Key::SelectAll, GDK_KEY_a}};
  const unsigned symbol = symbols.at(key);
  g_autofree GdkKeymapKey* keys = nullptr;
  int count = 0;
  GdkKeymap* keymap = gdk_keymap_get_for_display(gdk_display_get_default());
  if (!gdk_keymap_get_entries_for_keyval(keymap, symbol, &keys, &count)) return;
  for (const GdkEventType type : {GDK_KEY_PRESS, GDK_KEY_RELEASE})
    Send(view_, type, gdk_seat_get_keyboard(Seat()), [&](GdkEvent& event) {
      event.key.time = guint32(g_get_monotonic_time() / 1000);
      event.key.keyval = symbol;
      event.key.hardware_keycode = guint16(keys[0].keycode);
      // A level above 0 means that the first key found needs Shift for this symbol, as Tab does
      // for ISO_Left_Tab on usual layouts.
      event.key.state = key == Key::SelectAll ? GDK_CONTROL_MASK : keys[0].level > 0 ? GDK_SHIFT_MASK : 0;
    });
}
