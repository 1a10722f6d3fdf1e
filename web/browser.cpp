/*
 * Drives one WebKit view on the game's orders and tells the game what comes of them. Do takes each
 * message; the first Load or Renew builds the context and a view, whose signals come back to the
 * On... methods, and these answer through Tell. Hosts and headers have to arrive before that,
 * because the context is made once and takes the headers then. Loads go one at a time: next_ holds
 * back an address while another load is starting, and loadFailed_ keeps a failed load from being
 * reported as a loaded page.
 */
#include "web/browser.h"

#include <fmt/core.h>

#include "web/choice_list.h"
#include "web/signals.h"
#include "web/text_input.h"

namespace {

// Where an address belongs: Here is opened in the view, Outside is handed to the game, and Nowhere
// is refused and reported.
enum class Place { Here, Outside, Nowhere };

Place PlaceOf(const char* address, const std::vector<std::string>& hosts) {
  g_autoptr(GUri) uri = g_uri_parse(address, G_URI_FLAGS_PARSE_RELAXED, nullptr);
  if (!uri) return Place::Nowhere;
  const std::string_view scheme = g_uri_get_scheme(uri);
  if (scheme == "about") return Place::Here;  // an empty frame
  if (scheme == "mailto") return Place::Outside;
  if (scheme != "http" && scheme != "https") return Place::Nowhere;
  return std::ranges::find(hosts, g_uri_get_host(uri)) != hosts.end() ? Place::Here : Place::Outside;
}

// Leaves out frames of other servers, so that only the page itself can ask to go elsewhere.
std::string FramePolicy(const std::vector<std::string>& hosts) {
  // Each host adds two sources, one for each scheme and both with any port. Without hosts, only
  // frames from the page's own origin remain.
  std::string policy = "frame-src 'self'";
  for (const std::string& host : hosts) policy += fmt::format(" http://{0}:* https://{0}:*", host);
  return policy;
}

std::string ExtensionFolder() {
  // The link leads to the running program, so the folder is found whatever the working directory
  // is.
  g_autofree char* program = g_file_read_link("/proc/self/exe", nullptr);
  g_autofree char* folder = g_path_get_dirname(program);
  return std::string(folder) + "/web-extension";
}

// The engine would end this process if its sandbox didn't start.
bool CanUseSandbox() {
  // Stays 1 if bwrap can't be started at all, since the call then leaves it alone; that counts as
  // no sandbox.
  int status = 1;
  g_autofree char* complaint = nullptr;  // not for the player: the game goes on without
  g_spawn_command_line_sync("bwrap --unshare-all --ro-bind / / true", nullptr, &complaint, &status, nullptr);
  return status == 0;
}

}  // namespace

void Browser::Do(const WebMessage& message) {
  switch (message.kind) {
    case WebMessage::AllowHost:
      return hosts_.push_back(message.text);
    case WebMessage::AddHeader:
      return headers_.push_back(message.text);
    case WebMessage::Renew:
      return Renew();
    case WebMessage::Load:
      return Load(message.text);
    case WebMessage::Resize:
      // Kept for views to come, too: a size that arrives before the first view takes effect in
      // CreateView.
      zoom_ = message.by.x;
      window_.Resize(message.at, zoom_);
      if (view_) webkit_web_view_set_zoom_level(view_, zoom_);
      return;
    default:
      // Everything else needs a page to act on and is dropped as long as there is no view.
      if (view_) Use(message);
  }
}

void Browser::Use(const WebMessage& message) {
  switch (message.kind) {
    case WebMessage::RunScript:
      return webkit_web_view_evaluate_javascript(view_, message.text.c_str(), -1, nullptr, nullptr, nullptr, nullptr,
                                                 nullptr);
    case WebMessage::ClearCache:
      return webkit_website_data_manager_clear(webkit_web_view_get_website_data_manager(view_), WEBKIT_WEBSITE_DATA_ALL,
                                               0, nullptr, nullptr, nullptr);
    case WebMessage::Tap:
      return window_.Tap(message.at);
    case WebMessage::Scroll:
      return window_.Scroll(message.at, message.by);
    case WebMessage::TypeText:
      return TypeText(view_, message.text);
    case WebMessage::ComposeText:
      return ComposeText(view_, message.text);
    case WebMessage::PressKey:
      return window_.PressKey(Key(message.at.x));
    default:
      g_warning("Unknown message %d", message.kind);
  }
}

// A script makes the engine start its process, and the text makes that read its fonts, all without loading a page.
void Browser::Renew() {
  CreateView();
  // Asking for offsetHeight forces a layout, and that needs the font of the new text. Ready
  // doesn't wait for the script to finish.
  webkit_web_view_evaluate_javascript(view_, "document.body.textContent = '栞'; document.body.offsetHeight", -1,
                                      nullptr, nullptr, nullptr, nullptr, nullptr);
  Tell({WebMessage::Ready});
}

// The engine may lose an address that it gets before the load of another has started: it waits for that.
void Browser::Load(const std::string& address) {
  if (!view_) CreateView();
  // Only the latest address is kept. If A, B and C come at once, A starts, B waits, C takes its
  // place, and LoadNext then loads C.
  if (next_) return void(next_ = address);
  // An empty text marks a load that is starting with nothing waiting behind it.
  next_.emplace();
  webkit_web_view_load_uri(view_, address.c_str());
}

void Browser::LoadNext() {
  // Clears next_ before it calls Load, which would otherwise just store the address again. With
  // nothing waiting this does nothing, so several events of one load may call it.
  const std::string address = std::exchange(next_, {}).value_or("");
  if (!address.empty()) Load(address);
}

// Made at the first view and shared by the later ones. A header that is added afterwards doesn't
// reach the extension.
WebKitWebContext* Browser::Context() {
  if (context_) return context_;
  context_ = webkit_web_context_new_ephemeral();
  const std::string extension = ExtensionFolder();
  webkit_web_context_set_web_extensions_directory(context_, extension.c_str());
  std::vector<const char*> headers;
  for (const std::string& text : headers_) headers.push_back(text.c_str());
  // The variant copies the texts, so the pointers into headers_ need to last only for this call.
  webkit_web_context_set_web_extensions_initialization_user_data(context_,
                                                                 g_variant_new_strv(headers.data(), headers.size()));
  if (CanUseSandbox()) {
    // Inside the sandbox the engine's process sees only the paths it is given; without this one it
    // couldn't load the extension. TRUE makes it read-only.
    webkit_web_context_add_path_to_sandbox(context_, extension.c_str(), TRUE);
    webkit_web_context_set_sandbox_enabled(context_, TRUE);
  }
  return context_;
}

// Replaces the view of an earlier page.
void Browser::CreateView() {
  // The old view can still send signals while it goes away, and they would change next_ and
  // loadFailed_ under the new one.
  if (view_) g_signal_handlers_disconnect_by_data(view_, this);
  // A load that was starting in the old view no longer reports here; if its mark stayed, the next
  // Load would wait for it in vain.
  next_.reset();
  WebKitUserContentManager* scripts = webkit_user_content_manager_new();
  // Connected before the name is registered, so that no message of a page can come in between.
  // Both lines have to use the same name.
  Connect<&Browser::OnScriptMessage>(scripts, "script-message-received::game", this);
  webkit_user_content_manager_register_script_message_handler(scripts, "game");

  WebKitSettings* settings = webkit_settings_new();
  webkit_settings_set_hardware_acceleration_policy(settings, WEBKIT_HARDWARE_ACCELERATION_POLICY_NEVER);
  webkit_settings_set_enable_smooth_scrolling(settings, FALSE);  // the page follows the finger
  for (const char* use : {"default-font-family", "sans-serif-font-family", "serif-font-family"})
    g_object_set(settings, use, OffscreenWindow::font, nullptr);

  // The context and the security policy can be set only while the view is being made. A host
  // allowed later counts at once in PlaceOf, but frames from it have to wait for the next view.
  view_ = WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "web-context", Context(), "user-content-manager", scripts,
                                       "settings", settings, "default-content-security-policy",
                                       FramePolicy(hosts_).c_str(), "zoom-level", double(zoom_), nullptr));
  Connect<&Browser::OnDecidePolicy>(view_, "decide-policy", this);
  Connect<&Browser::OnLoadChanged>(view_, "load-changed", this);
  Connect<&Browser::OnIsLoading>(view_, "notify::is-loading", this);
  Connect<&Browser::OnLoadFailed>(view_, "load-failed", this);
  Connect<&Browser::OnProcessTerminated>(view_, "web-process-terminated", this);
  Connect<&Browser::OnShowOptionMenu>(view_, "show-option-menu", this);
  // Its TRUE tells WebKit that the menu has been dealt with.
  g_signal_connect(view_, "context-menu", G_CALLBACK(gtk_true), nullptr);  // none is shown
  // The game gets the focus as 1 or 0 in at.x.
  TakeTextInput(view_, [this](bool focused) { Tell({.kind = WebMessage::TextFocus, .at = {float(focused), 0}}); });
  window_.Show(GTK_WIDGET(view_));
}

// FALSE leaves the decision to WebKit, which goes on with the load; TRUE says that it has been
// made here. A link to an own page that asks for a new window is ignored and loaded in this view
// instead.
gboolean Browser::OnDecidePolicy(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type) {
  // Has to come first: a response is another class of decision, and the cast below fits only
  // navigations and new windows.
  if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return RefuseError(WEBKIT_RESPONSE_POLICY_DECISION(decision));
  auto* action = webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
  const char* address = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
  const Place place = PlaceOf(address, hosts_);
  const bool needsWindow = type == WEBKIT_POLICY_DECISION_TYPE_NEW_WINDOW_ACTION;
  if (place == Place::Here && !needsWindow) return FALSE;
  webkit_policy_decision_ignore(decision);
  if (place == Place::Here) Load(address);
  if (place == Place::Outside) Tell({WebMessage::Outside, address});
  if (place == Place::Nowhere) Tell({WebMessage::Refused, address});
  return TRUE;
}

// For the log, which may not learn what follows the #: pages get secrets there.
static std::string FailureOf(std::string_view address, std::string_view reason) {
  // Without a # find gives npos, and substr then takes the whole address. "page#key" with status
  // 404 becomes "page: status 404".
  return fmt::format("{}: {}", address.substr(0, address.find('#')), reason);
}

// A server's error is no page, whatever it sends with it: mostly nothing.
gboolean Browser::RefuseError(WebKitResponsePolicyDecision* decision) {
  constexpr guint firstError = 400;
  WebKitURIResponse* const response = webkit_response_policy_decision_get_response(decision);
  const guint status = webkit_uri_response_get_status_code(response);
  // An error for a frame, a picture or a script leaves the page standing; only the page's own
  // response is refused.
  if (status < firstError || !webkit_response_policy_decision_is_main_frame_main_resource(decision)) return FALSE;
  webkit_policy_decision_ignore(WEBKIT_POLICY_DECISION(decision));
  // Ignoring the response ends the load with an error that OnLoadFailed takes for intended, so the
  // failure is told here, once.
  loadFailed_ = true;
  Tell({WebMessage::Failed, FailureOf(webkit_uri_response_get_uri(response), fmt::format("status {}", status))});
  return TRUE;
}

void Browser::OnLoadChanged(WebKitLoadEvent event) {
  if (event == WEBKIT_LOAD_STARTED) loadFailed_ = false;
  if (event == WEBKIT_LOAD_FINISHED && !loadFailed_) TellWhenPainted();
  // Runs at the start event already, so a waiting address replaces the load before it without
  // waiting for its end.
  LoadNext();
}

// A refused address, or a place on the same page, ends without an event of its load.
void Browser::OnIsLoading(GParamSpec*) {
  if (!webkit_web_view_is_loading(view_)) LoadNext();
}

// Tells the game that the page has loaded once it is painted: until then it is a white area.
void Browser::TellWhenPainted() {
  // A frame's callback runs before that frame is painted. The second one therefore shows that the
  // first has been painted, and the call ends only when the promise does.
  constexpr char twoFrames[] = "return new Promise(go => requestAnimationFrame(() => requestAnimationFrame(go)))";
  const auto tell = [](GObject* view, GAsyncResult* result, void* self) {
    Browser& browser = *static_cast<Browser*>(self);
    g_autoptr(JSCValue) painted =
        webkit_web_view_call_async_javascript_function_finish(WEBKIT_WEB_VIEW(view), result, nullptr);
    if (!painted || WEBKIT_WEB_VIEW(view) != browser.view_) return;  // another page follows it already
    browser.window_.Draw();  // the page has come, but on a busy machine GTK draws it later
    browser.Tell({WebMessage::Loaded});
  };
  webkit_web_view_call_async_javascript_function(view_, twoFrames, -1, nullptr, nullptr, nullptr, nullptr, tell, this);
}

gboolean Browser::OnLoadFailed(WebKitLoadEvent, const char* address, GError* error) {
  // Set for intended ends as well: the finish event that follows a cancelled load must not be told
  // as Loaded.
  loadFailed_ = true;
  // A new load cancels the one that is running, and OnDecidePolicy interrupts those it ignores;
  // neither is news to the game.
  const bool isIntended =
      g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED) ||
      g_error_matches(error, WEBKIT_POLICY_ERROR, WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE);
  if (!isIntended) Tell({WebMessage::Failed, FailureOf(address, error->message)});
  return TRUE;  // no error page
}

void Browser::OnProcessTerminated(WebKitWebProcessTerminationReason) {
  // The load that was starting died with the process, so the next Load must not wait for it. The
  // view stays and can load again.
  next_.reset();
  Tell({WebMessage::Crashed});
}

void Browser::OnScriptMessage(WebKitJavascriptResult* result) {
  // Converts as JavaScript's String() does: an object would arrive as "[object Object]", so pages
  // have to send texts.
  g_autofree char* text = jsc_value_to_string(webkit_javascript_result_get_js_value(result));
  Tell({WebMessage::FromPage, text});
}

gboolean Browser::OnShowOptionMenu(WebKitOptionMenu* menu, GdkEvent*, GdkRectangle*) {
  window_.ShowAbove(CreateChoiceList(menu));
  // Keeps WebKit from opening its own menu.
  return TRUE;
}
