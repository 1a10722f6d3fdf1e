// Screens on which developers try the device's push messages and the web view by hand. Nothing in the game opens them.
#include "core/log.h"
#include "engine/widgets/toggle.h"
#include "framework/web/z8_web_view_window.h"
#include "util/platform/device.h"

namespace Ikusei {

// Ties two toggles to two message topics. A handler reads the toggle's present state instead of
// counting touches, so the request matches what the screen shows.
class PushTopicTest : public Component {
 public:
  static void Describe(Description& d) {
    using T = PushTopicTest;
    d.Members<&T::t1, &T::t2, &T::OnValueChangedTopic1, &T::OnValueChangedTopic2>();
  }

 private:
  void OnValueChangedTopic1() { Subscribe("topic1", t1->IsChecked()); }
  void OnValueChangedTopic2() { Subscribe("topic2", t2->IsChecked()); }

  static void Subscribe(std::string_view topic, bool isOn) {
    if (isOn)
      Device().SubscribeToMessages(topic);
    else
      Device().UnsubscribeFromMessages(topic);
    // Logs what was asked for; no result is read from the device.
    Log::Info("{} {}", isOn ? "subscribe" : "unsubscribe", topic);
  }

  Ref<Toggle> t1, t2;
};

// Opens a page over a curtain. The curtain goes on before the page opens and comes off in the
// callback of Close, not at the touch itself.
class HomeWebViewTest : public Component {
 public:
  static void Describe(Description& d) {
    using T = HomeWebViewTest;
    d.Members<&T::curtain, &T::webView, &T::url, &T::OnClickOpen, &T::OnClickClose>();
  }

 private:
  void OnClickOpen() {
    curtain->SetActive(true);
    webView->Open(url);
  }
  void OnClickClose() {
    webView->Close([this] { curtain->SetActive(false); });
  }

  Ref<Object> curtain;
  Ref<Z8WebViewWindow> webView;
  // Not assigned by the class's own methods; Describe lists it beside the object references.
  std::string url;
};

static const KnownComponent<PushTopicTest> knownTopics;
static const KnownComponent<HomeWebViewTest> knownWebView;

}  // namespace Ikusei
