// CommonWebViewButton: makes the button on its object open a help page.
#pragma once

#include "engine/component.h"
#include "engine/draw/draw_order.h"

class CommonHelpWebView;
class Z8Button;

class CommonWebViewButton : public Component {
 public:
  // The page's name is fileNameFormat, filled with the texts, or without a format the first text. The button does
  // nothing while checkRefuseClickAction(0) is true.
  void Init(const std::vector<std::string>& str = {}) { Init({}, str); }
  void Init(std::function<bool(int)> checkRefuseClickAction, const std::vector<std::string>& str = {});

  void SetOverrideLayer(DrawLayer layer, int order) { drawKey = {layer, order}; }  // where the page is drawn
  Object& Rect() const { return object; }

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void OpenPage();

  std::string fileNameFormat;  // if the template sets it, the button needs no Init
  Ref<CommonHelpWebView> helpTemplate;
  std::string fileName;
  std::optional<DrawKey> drawKey;
};
