/*
 * Feeds text into a web view through an input method context of its own. ComposeText stores the
 * unfinished text and emits signals, and GetComposition hands that text to the engine. TypeText
 * ends the composition before it commits the final text, and focus changes are reported through
 * tellFocus.
 */
#include "web/text_input.h"

namespace {

std::function<void(bool)> tellFocus;  // there is one page in this process
std::string composition;

struct TextInput {
  WebKitInputMethodContext parent;
};
struct TextInputClass {
  WebKitInputMethodContextClass parent;
};
G_DEFINE_TYPE(TextInput, text_input, WEBKIT_TYPE_INPUT_METHOD_CONTEXT)

void text_input_init(TextInput*) {}

// Lengths count characters, not bytes: "né" takes 3 bytes but gives a length and caret of 2. The
// text is copied because the caller frees it.
void GetComposition(WebKitInputMethodContext*, char** text, GList** underlines, unsigned* caret) {
  const auto length = unsigned(g_utf8_strlen(composition.c_str(), -1));
  if (text) *text = g_strdup(composition.c_str());
  if (underlines) *underlines = length ? g_list_append(nullptr, webkit_input_method_underline_new(0, length)) : nullptr;
  if (caret) *caret = length;
}

void text_input_class_init(TextInputClass* type) {
  type->parent.notify_focus_in = [](WebKitInputMethodContext*) { tellFocus(true); };
  type->parent.notify_focus_out = [](WebKitInputMethodContext*) { tellFocus(false); };
  type->parent.get_preedit = GetComposition;
}

}  // namespace

void TakeTextInput(WebKitWebView* view, std::function<void(bool)> onFocus) {
  tellFocus = std::move(onFocus);
  composition.clear();
  webkit_web_view_set_input_method_context(view,
                                           WEBKIT_INPUT_METHOD_CONTEXT(g_object_new(text_input_get_type(), nullptr)));
}

void TypeText(WebKitWebView* view, const std::string& text) {
  ComposeText(view, "");
  g_signal_emit_by_name(webkit_web_view_get_input_method_context(view), "committed", text.c_str());
}

void ComposeText(WebKitWebView* view, const std::string& text) {
  if (text == composition) return;
  const bool isFirst = composition.empty();
  // Stored before the signals, since their handlers may ask for it. Going from "n" to "ni" to
  // empty emits started and changed, then changed, then changed and finished.
  composition = text;
  WebKitInputMethodContext* input = webkit_web_view_get_input_method_context(view);
  if (isFirst) g_signal_emit_by_name(input, "preedit-started");
  g_signal_emit_by_name(input, "preedit-changed");
  if (text.empty()) g_signal_emit_by_name(input, "preedit-finished");
}
