// Runs inside the browser engine's process and adds the game's request headers there: only there are all requests seen,
// those of links, pictures and redirects too.
#include <webkit2/webkit-web-extension.h>

#include "core/core.h"

namespace {

struct Header {
  std::string host, name, value;
};
std::vector<Header> headers;

gboolean OnSendRequest(WebKitWebPage*, WebKitURIRequest* request, WebKitURIResponse*, void*) {
  SoupMessageHeaders* fields = webkit_uri_request_get_http_headers(request);
  g_autoptr(GUri) uri = g_uri_parse(webkit_uri_request_get_uri(request), G_URI_FLAGS_PARSE_RELAXED, nullptr);
  if (!fields || !uri) return FALSE;
  for (const Header& header : headers)
    soup_message_headers_remove(fields, header.name.c_str());  // a redirect keeps them
  for (const Header& header : headers)
    if (header.host == g_uri_get_host(uri))
      soup_message_headers_append(fields, header.name.c_str(), header.value.c_str());
  return FALSE;
}

void OnPageCreated(WebKitWebExtension*, WebKitWebPage* page, void*) {
  g_signal_connect(page, "send-request", G_CALLBACK(OnSendRequest), nullptr);
}

}  // namespace

// The data is an array of texts, three for each header.
extern "C" G_MODULE_EXPORT void webkit_web_extension_initialize_with_user_data(WebKitWebExtension* extension,
                                                                               GVariant* data) {
  size_t count;
  g_autofree const char** texts = g_variant_get_strv(data, &count);
  for (size_t i = 0; i + 2 < count; i += 3) headers.push_back({texts[i], texts[i + 1], texts[i + 2]});
  g_signal_connect(extension, "page-created", G_CALLBACK(OnPageCreated), nullptr);
}
