/*
 * Puts a retry button on a failed page, unless the page says that it can't be retried.
 */
#include "framework/web/page_retry.h"

#include "engine/object.h"
#include "engine/templates/templates.h"
#include "engine/web/web_view.h"
#include "framework/controls/z8_button.h"

void OfferRetry(WebView& view, std::function<void()> load) {
  if (!view.Page()->CanRetry()) return;
  Object& button = Instantiate(TemplateNamed("page_retry"), view.object.Find("Page"));  // destroyed with the page
  button.Get<Z8Button>()->OnClick.Add(button, [&button, load = std::move(load)] {
    // The old button goes before loading starts, since another failure may offer a new one.
    Destroy(button);
    load();
  });
}
