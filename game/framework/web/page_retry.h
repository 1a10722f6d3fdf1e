// Offers to load a page again that couldn't be loaded: a button below the words that tell why.
#pragma once

#include <functional>

class WebView;

void OfferRetry(WebView& view, std::function<void()> load);
