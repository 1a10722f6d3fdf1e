/*
 * Builds a widget that stands in for the menu of a drop-down list: a column of buttons, one for
 * each item, above a curtain that fills the rest. A click on a button activates its item and
 * closes the menu, and a click on the curtain only closes it. Either way the menu's close signal
 * destroys the widget, so it also goes when the page closes the menu.
 */
#include "web/choice_list.h"

namespace {

GtkWidget* WithClass(GtkWidget* widget, const char* name) {
  gtk_style_context_add_class(gtk_widget_get_style_context(widget), name);
  return widget;
}

void Choose(GtkButton* button, WebKitOptionMenu* menu) {
  // Before the close, which destroys the list together with this button.
  webkit_option_menu_activate_item(menu, GPOINTER_TO_UINT(g_object_get_data(G_OBJECT(button), "index")));
  webkit_option_menu_close(menu);
}

GtkWidget* CreateButton(WebKitOptionMenu* menu, unsigned index) {
  WebKitOptionMenuItem* item = webkit_option_menu_get_item(menu, index);
  GtkWidget* button = gtk_button_new_with_label(webkit_option_menu_item_get_label(item));
  const bool isTitle = webkit_option_menu_item_is_group_label(item);
  // The title of a group is an item like the others and keeps its index, but can't be clicked.
  gtk_widget_set_sensitive(button, !isTitle && webkit_option_menu_item_is_enabled(item));
  if (webkit_option_menu_item_is_selected(item)) WithClass(button, "suggested-action");
  // The number itself is stored in place of a pointer. Index 0 becomes null, which Choose reads
  // back as 0.
  g_object_set_data(G_OBJECT(button), "index", GUINT_TO_POINTER(index));
  g_signal_connect(button, "clicked", G_CALLBACK(Choose), menu);
  return button;
}

GtkWidget* CreateButtons(WebKitOptionMenu* menu) {
  GtkWidget* buttons = gtk_box_new(GTK_ORIENTATION_VERTICAL, 0);
  for (unsigned i = 0; i < webkit_option_menu_get_n_items(menu); ++i)
    gtk_container_add(GTK_CONTAINER(buttons), CreateButton(menu, i));
  GtkWidget* list = WithClass(gtk_scrolled_window_new(nullptr, nullptr), "choices");
  g_object_set(list, "propagate-natural-width", TRUE, "propagate-natural-height", TRUE, "halign", GTK_ALIGN_CENTER,
               "valign", GTK_ALIGN_CENTER, "margin", 24, nullptr);
  gtk_container_add(GTK_CONTAINER(list), buttons);
  return list;
}

}  // namespace

GtkWidget* CreateChoiceList(WebKitOptionMenu* menu) {
  GtkWidget* curtain = WithClass(gtk_button_new(), "curtain");
  g_signal_connect_swapped(curtain, "clicked", G_CALLBACK(webkit_option_menu_close), menu);

  GtkWidget* layers = gtk_overlay_new();
  gtk_container_add(GTK_CONTAINER(layers), curtain);
  gtk_overlay_add_overlay(GTK_OVERLAY(layers), CreateButtons(menu));
  // The handlers hold the menu as a bare pointer, so the widget keeps it alive until it is
  // destroyed itself.
  g_object_set_data_full(G_OBJECT(layers), "menu", g_object_ref(menu), g_object_unref);
  // Swapped, so that the call destroys the layers and not the menu; the connection ends if the
  // layers go first.
  g_signal_connect_object(menu, "close", G_CALLBACK(gtk_widget_destroy), layers, G_CONNECT_SWAPPED);
  return layers;
}
