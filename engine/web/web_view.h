// WebView: a web page in its object's rectangle, drawn and touched like any other widget.
#pragma once

#include "core/pending.h"
#include "engine/asset.h"
#include "engine/input/selectable.h"
#include "engine/web/web_page.h"

class PageTexture;
class RawImage;
class Text;

class WebView : public Selectable {
 public:
  WebView();
  ~WebView() override;

  // Returns a new page for the caller to load. The view shows it once it has loaded, or a text that tells why it can't.
  WebPage& Open(WebPage::Rules rules);
  void Close();
  WebPage* Page() const { return page_.get(); }  // null while closed

  void OnUpdate() override;
  void OnAppPause(bool paused) override;
  void OnDeselect() override;
  void OnText(std::string_view text) override;
  void OnComposition(std::string_view text) override;
  void OnKey(Key key) override;
  void OnPointerDown(PointerEvent&) override { speed_ = {}; }
  void OnPointerClick(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 private:
  Vec2 PointOnPage(Vec2 screenPoint) const;
  void FitPage();
  void Glide();
  void SetTyping(bool isTyping);
  void ShowPage();

  std::unique_ptr<WebPage> page_;
  // Set while the page is visible, because its process may draw or send something at any time.
  std::optional<Pending> pending_;
  Ref<RawImage> image_;
  Ref<Text> failure_;
  Asset<PageTexture> texture_;
  uint64_t shown_ = 0;  // the number of the frame in the texture

  Vec2 pageSize_;
  bool isTyping_ = false, isHeld_ = false;
  Vec2 heldAt_, dragged_;  // where the finger went down, and how far it moved in this frame
  Vec2 speed_;             // the speed of scrolling in pixels per second
};
