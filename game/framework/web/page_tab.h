// PageTab: a page of another service over the whole game, under a bar that names the service. Such pages answer by a
// deep link. DeviceServices opens it.
#pragma once

#include "engine/component.h"

class Text;
class WebView;

class PageTab : public Component {
 public:
  void Open(const std::string& address, std::function<void(const std::string& link)> onDeepLink,
            std::function<void()> onFinished);
  void Close();
  static void Describe(Description& d);

 private:
  Ref<WebView> page;
  Ref<Text> host;
  Ref<Object> loading;
  std::function<void()> onFinished;
};
