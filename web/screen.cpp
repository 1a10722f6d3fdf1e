/*
 * Keeps a shared picture up to date with what GTK draws offscreen, and feeds input to the widgets
 * that are drawn. A damage event makes OnDamage paint the whole overlay into the picture and
 * publish it. Tap and Scroll ask Find for a button or scrolled list under the point, and send
 * events to the view if there is none. Those events go to view_, so Show has to run first.
 */
#include "web/screen.h"

#include <fmt/core.h>
#include <cmath>

#include "web/signals.h"

namespace {

// Doubled braces are fmt's escape for literal ones, so just the {} is replaced. The em lengths
// follow the font size: a zoom of 1.5 makes it 21px, and 0.8em is then 16.8px.
constexpr char kStyle[] = R"(
  window {{ font-size: {}px; }}
  .curtain {{ background: rgba(0, 0, 0, 0.5); border: none; border-radius: 0; box-shadow: none; }}
  .choices {{ background: white; border-radius: 0.6em; }}
  .choices button {{ border: none; border-radius: 0; box-shadow: none; padding: 0.8em 1.4em; }}
)";
constexpr float kFontSize = 14;

template <class Fill>
void Send(GtkWidget* widget, GdkEventType type, GdkDevice* device, Fill fill) {
  GdkEvent* event = gdk_event_new(type);
  // gdk_event_free drops a reference to the window, so the event needs one of its own.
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
  // Microseconds become milliseconds, and the cast lets them wrap around after about 49.7 days.
  event.time = guint32(g_get_monotonic_time() / 1000);
  event.x = event.x_root = at.x;
  event.y = event.y_root = at.y;
}

void SendButton(GtkWidget* view, GdkEventType type, Vec2 at) {
  Send(view, type, gdk_seat_get_pointer(Seat()), [&](GdkEvent& event) {
    Place(event.button, at);
    event.button.button = GDK_BUTTON_PRIMARY;
    // GDK's state tells what was held just before the event: nothing at the press, the primary
    // button at the release.
    if (type == GDK_BUTTON_RELEASE) event.button.state = GDK_BUTTON1_MASK;
  });
}

struct Search {
  GType type;
  GtkWidget* top;
  Vec2 at;
  GtkWidget* found = nullptr;
};

void Look(GtkWidget* widget, void* data) {
  Search& search = *static_cast<Search*>(data);
  int x, y;
  if (!gtk_widget_get_mapped(widget)) return;
  if (!gtk_widget_translate_coordinates(search.top, widget, int(search.at.x), int(search.at.y), &x, &y)) return;
  // The far edges are outside: a width of 100 takes x from 0 to 99.
  if (x < 0 || y < 0 || x >= gtk_widget_get_allocated_width(widget) || y >= gtk_widget_get_allocated_height(widget))
    return;
  if (g_type_is_a(G_OBJECT_TYPE(widget), search.type)) search.found = widget;
  if (GTK_IS_CONTAINER(widget)) gtk_container_forall(GTK_CONTAINER(widget), Look, data);
}

}  // namespace

Screen::Screen(SharedPicture& picture)
    : picture_(picture),
      window_(gtk_offscreen_window_new()),
      layers_(gtk_overlay_new()),
      style_(gtk_css_provider_new()) {
  gtk_style_context_add_provider_for_screen(gdk_screen_get_default(), GTK_STYLE_PROVIDER(style_),
                                            GTK_STYLE_PROVIDER_PRIORITY_APPLICATION);
  gtk_container_add(GTK_CONTAINER(window_), layers_);
  Connect<&Screen::OnDamage>(window_, "damage-event", this);
}

void Screen::Show(GtkWidget* view) {
  view_ = view;
  gtk_container_add(GTK_CONTAINER(layers_), view);
  // Showing comes before the focus event, because Send needs the GDK window that the view gets
  // when it is realized.
  gtk_widget_show_all(window_);
  gtk_widget_grab_focus(view);
  Send(view, GDK_FOCUS_CHANGE, gdk_seat_get_keyboard(Seat()), [](GdkEvent& event) { event.focus_change.in = TRUE; });
}

void Screen::ShowAbove(GtkWidget* widget) {
  gtk_overlay_add_overlay(GTK_OVERLAY(layers_), widget);
  gtk_widget_show_all(widget);
}

void Screen::Resize(Vec2 size, float zoom) {
  // Fractions are cut and the result is kept in range: 800.7 becomes 800, and 0 becomes 1.
  const int width = std::clamp(int(size.x), 1, SharedPicture::kMaxSide);
  const int height = std::clamp(int(size.y), 1, SharedPicture::kMaxSide);
  gtk_widget_set_size_request(window_, width, height);
  gtk_window_set_default_size(GTK_WINDOW(window_), width, height);  // without it the window only grows
  gtk_css_provider_load_from_data(style_, fmt::format(kStyle, kFontSize * zoom).c_str(), -1, nullptr);
}

gboolean Screen::OnDamage(GdkEvent*) {
  const auto [width, height, pixels] =
      picture_.Begin(gtk_widget_get_allocated_width(layers_), gtk_widget_get_allocated_height(layers_));
  cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels),
                                                                 CAIRO_FORMAT_RGB24, width, height, width * 4);
  cairo_t* canvas = cairo_create(surface);
  gtk_widget_draw(layers_, canvas);
  cairo_destroy(canvas);
  // Cairo doesn't own the pixels, so they outlive the surface. Destroying it completes the
  // drawing, which is why Publish comes after.
  cairo_surface_destroy(surface);
  picture_.Publish();
  return FALSE;
}

// The topmost widget of this type at a point.
GtkWidget* Screen::Find(GType type, Vec2 at) const {
  Search search{type, layers_, at};
  Look(layers_, &search);
  return search.found;
}

void Screen::Tap(Vec2 at) {
  // The button is clicked without pointer events, and the page gets nothing of the tap.
  if (GtkWidget* button = Find(GTK_TYPE_BUTTON, at)) return gtk_button_clicked(GTK_BUTTON(button));
  Send(view_, GDK_MOTION_NOTIFY, gdk_seat_get_pointer(Seat()), [&](GdkEvent& event) { Place(event.motion, at); });
  SendButton(view_, GDK_BUTTON_PRESS, at);
  SendButton(view_, GDK_BUTTON_RELEASE, at);
}

void Screen::Scroll(Vec2 at, Vec2 distance) {
  if (GtkWidget* list = Find(GTK_TYPE_SCROLLED_WINDOW, at)) {
    GtkAdjustment* place = gtk_scrolled_window_get_vadjustment(GTK_SCROLLED_WINDOW(list));
    // GTK clamps the value to the adjustment's range, so the list stops at its ends.
    return gtk_adjustment_set_value(place, gtk_adjustment_get_value(place) + distance.y);
  }
  const double step = std::pow(gtk_widget_get_allocated_height(view_), 2.0 / 3);  // pixels that a delta of 1 scrolls
  Send(view_, GDK_SCROLL, gdk_seat_get_pointer(Seat()), [&](GdkEvent& event) {
    Place(event.scroll, at);
    event.scroll.direction = GDK_SCROLL_SMOOTH;
    // At a view height of 1000 the step is 100, so a distance of 50 makes a delta of 0.5.
    event.scroll.delta_x = distance.x / step;
    event.scroll.delta_y = distance.y / step;
  });
}

static unsigned SymbolOf(Key key) {
  switch (key) {
    case Key::Backspace:
      return GDK_KEY_BackSpace;
    case Key::Delete:
      return GDK_KEY_Delete;
    case Key::Left:
      return GDK_KEY_Left;
    case Key::Right:
      return GDK_KEY_Right;
    case Key::Home:
      return GDK_KEY_Home;
    case Key::End:
      return GDK_KEY_End;
    case Key::Enter:
      return GDK_KEY_Return;
  }
}

void Screen::PressKey(Key key) {
  const unsigned symbol = SymbolOf(key);
  g_autofree GdkKeymapKey* keys = nullptr;
  int count = 0;
  GdkKeymap* keymap = gdk_keymap_get_for_display(gdk_display_get_default());
  // The events carry a hardware keycode besides the symbol, so a symbol that no key in the keymap
  // makes is dropped.
  if (!gdk_keymap_get_entries_for_keyval(keymap, symbol, &keys, &count)) return;
  for (const GdkEventType type : {GDK_KEY_PRESS, GDK_KEY_RELEASE})
    Send(view_, type, gdk_seat_get_keyboard(Seat()), [&](GdkEvent& event) {
      event.key.time = guint32(g_get_monotonic_time() / 1000);
      event.key.keyval = symbol;
      event.key.hardware_keycode = guint16(keys[0].keycode);
    });
}
