/*
 * Shows a web page as a widget and passes it touches, scrolling and text. Each update polls the
 * page first, since its callbacks may close it, then sends size and scrolling, matches the
 * keyboard to the page's wish, and copies the newest frame into the texture. Drag events only
 * gather distance, which the next update sends as one scroll.
 */
#include "engine/web/web_view.h"

#include "engine/draw/raw_image.h"
#include "engine/draw/screen.h"
#include "engine/input/device.h"
#include "engine/input/pointer.h"
#include "engine/object.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/web/page_texture.h"
#include "engine/widgets/glide.h"

static const KnownComponent<WebView> knownWebView;

constexpr float unitsPerPagePixel = 2;  // pages are made for phones: the main canvas is 360 of their pixels wide

constexpr Colour paper{0.984f, 0.957f, 0.894f};  // the background of a text that is shown in place of a page

static float PixelsPerUnit() { return Screen::Size().x / Screen::CanvasSize().x; }

WebView::WebView() = default;
WebView::~WebView() = default;

// The returned page lives until Close or the next Open, which destroys it.
WebPage& WebView::Open(WebPage::Rules rules) {
  Close();
  page_ = std::make_unique<WebPage>(std::move(rules));
  pending_.emplace();
  image_ = Object::Create("Page", &object).Add<RawImage>();
  image_->object.Fill();
  image_->SetUv({0, 1, 1, -1});  // the picture's rows go downwards
  image_->SetOn(false);
  failure_ = Object::Create("Failure", &image_->object).Add<Text>();
  failure_->object.Fill(40, 40, 40, 40);
  failure_->SetColour({0.35f, 0.3f, 0.3f});
  FitPage();
  Select();  // takes the keyboard, because a page may open with a selected text field
  return *page_;
}

void WebView::Close() {
  if (!page_) return;
  SetTyping(false);
  // The failure text is a child of this object and goes with it.
  Destroy(image_->object);
  page_.reset();
  pending_.reset();
  texture_ = {};
  shown_ = 0;
  // With the size forgotten, FitPage reports it anew to the next page.
  pageSize_ = speed_ = {};
}

void WebView::OnUpdate() {
  if (page_) page_->Poll();
  if (!page_) return;  // a listener may have closed the page
  FitPage();
  Glide();
  SetTyping(IsSelected() && page_->TakesText());
  ShowPage();
}

void WebView::OnAppPause(bool paused) {
  // Cleared in either case, then set again only for an open page in a running app.
  pending_.reset();
  if (page_ && !paused) pending_.emplace();
}

// ---- what is seen

void WebView::FitPage() {
  const Vec2 size = object.Size() * PixelsPerUnit();
  if (size == pageSize_) return;
  pageSize_ = size;
  // On a screen 1080 pixels wide with a canvas of 720 units, a unit has 1.5 pixels and the zoom is
  // 3.
  page_->SetSize(int(size.x), int(size.y), PixelsPerUnit() * unitsPerPagePixel);
}

void WebView::ShowPage() {
  const WebPage::Picture picture = page_->Pixels();
  // While a new texture is filled in pieces, Take returns 0, so this holds again in the next frame
  // until a whole picture is there.
  if (picture.number != shown_ && picture.width > 0) {
    const bool fits = texture_ && texture_->Width() == picture.width && texture_->Height() == picture.height;
    if (!fits) texture_ = std::make_shared<PageTexture>(picture.width, picture.height);
    shown_ = texture_->Take(picture);
  }
  const bool hasFailed = !page_->Failure().empty();
  failure_->SetText(page_->Failure());
  // After a change of size the image is hidden until the new texture is whole, unless there is a
  // failure to show.
  image_->SetOn((page_->HasLoaded() && shown_ > 0) || hasFailed);
  const Asset<Texture> seen = hasFailed ? Asset<Texture>() : texture_;
  if (image_->GetTexture() != seen) image_->SetTexture(seen);
  image_->SetColour(hasFailed ? paper : Colour());
}

// ---- the finger and the wheel

Vec2 WebView::PointOnPage(Vec2 screenPoint) const {
  const Rect rect = object.LocalRect();
  const Vec2 point = Pointer::PointOn(object, screenPoint);
  // The rectangle's y goes up and the page's goes down. With the upper edge at 300, a point at 100
  // lies 200 units below it, which is 300 pixels at 1.5 pixels per unit.
  return Vec2{point.x - rect.x, rect.Max().y - point.y} * PixelsPerUnit();
}

void WebView::OnPointerClick(PointerEvent& event) {
  if (!page_ || event.isDragged) return;
  page_->Tap(PointOnPage(event.position));
  if (isTyping_) RestartKeyboard(object);  // the tap has made the page accept the text that was being composed
}

void WebView::OnBeginDrag(PointerEvent& event) {
  isHeld_ = true;
  // The whole drag, and the glide after it, scrolls at the point of the press, even when the
  // finger has moved on.
  heldAt_ = PointOnPage(event.pressPosition);
}

void WebView::OnDrag(PointerEvent& event) {
  // The old point minus the new one: a finger that moves from 200 up to 190 on the page adds 10,
  // which shows what lies further down. Several events in one frame add up.
  dragged_ += PointOnPage(event.position - event.delta) - PointOnPage(event.position);
}

void WebView::OnEndDrag(PointerEvent&) { isHeld_ = false; }

void WebView::OnScroll(PointerEvent& event) {
  const Vec2 way = Vec2{event.delta.x, -event.delta.y} * wheelStep * PixelsPerUnit();
  if (page_) page_->Scroll(PointOnPage(event.position), way);
}

void WebView::Glide() {
  const float seconds = Time::UnscaledDelta();
  if (isHeld_)
    speed_ = SpeedInDrag(speed_, dragged_, seconds);
  else
    speed_ = {SpeedInGlide(speed_.x, seconds), SpeedInGlide(speed_.y, seconds)};
  // A held page moves exactly as far as the finger. A released one moves by its speed: 600 pixels
  // per second make 12 in 0.02 seconds.
  const Vec2 way = isHeld_ ? std::exchange(dragged_, {}) : speed_ * seconds;
  if (way != Vec2()) page_->Scroll(heldAt_, way);
}

// ---- the keyboard

void WebView::SetTyping(bool isTyping) {
  // Acts only on a change, so OnUpdate can call it in each frame.
  if (std::exchange(isTyping_, isTyping) == isTyping) return;
  isTyping ? ShowKeyboard(object) : HideKeyboard();
}

void WebView::OnDeselect() { SetTyping(false); }

void WebView::OnText(std::string_view text) {
  if (page_) page_->TypeText(std::string(text));
}

void WebView::OnComposition(std::string_view text) {
  if (page_) page_->ComposeText(std::string(text));
}

void WebView::OnKey(Key key) {
  if (page_) page_->PressKey(key);
}
