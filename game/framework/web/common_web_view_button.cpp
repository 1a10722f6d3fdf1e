/*
 * Builds a page name from a format and texts, and opens that help page when the button is tapped.
 * Init runs from the screen or, if the template has a format, from OnCreate.
 */
#include "framework/web/common_web_view_button.h"

#include "core/format.h"
#include "engine/description.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/z8_button.h"
#include "framework/web/web_pages.h"

static const KnownComponent<CommonWebViewButton> knownCommonWebViewButton;

// Sets the button up by its template, unless the screen has called Init before.
void CommonWebViewButton::OnCreate() {
  if (!fileNameFormat.empty() && fileName.empty()) Init();
}

void CommonWebViewButton::Init(std::function<bool(int)> checkRefuseClickAction, const std::vector<std::string>& str) {
  const std::string& format = fileNameFormat.empty() ? "{0}" : fileNameFormat;
  // The format "help_common/{0}" with the text "grow" gives "help_common/grow". Without texts the
  // format is itself the name.
  fileName = str.empty() ? fileNameFormat : FormatValues(format, std::vector<FormatValue>(str.begin(), str.end()));
  auto& button = *Ref(object.Get<Z8Button>());
  // Another Init replaces the handler, or one tap would open several pages. This also removes
  // handlers that others added to the button.
  button.OnClick.Clear();
  button.OnClick.Add(*this, [this, checkRefuseClickAction] {
    // The refusal is asked for at each tap, so its answer may change after Init.
    if (!checkRefuseClickAction || !checkRefuseClickAction(0)) OpenPage();
  });
}

void CommonWebViewButton::OpenPage() {
  auto& page = Instantiate(*helpTemplate);
  if (drawKey) page.object.Get<Canvas>()->SetDrawKey(*drawKey);
  page.Open(fileName);
}

void CommonWebViewButton::Describe(Description& d) {
  d.Members<&CommonWebViewButton::fileNameFormat, &CommonWebViewButton::helpTemplate>();
}
