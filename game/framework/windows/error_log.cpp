/*
 * Shows a line of text for a while and then removes its object. The text grows and fades in over
 * 0.3 seconds, stays for the given time and fades out over 1 second, so a time of 2 takes 3.3
 * seconds in all.
 */
#include "framework/windows/error_log.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "resources/error_manager.h"

static const KnownComponent<ErrorLog> knownErrorLog;

constexpr double comesIn = 0.3, goesIn = 1;

void ErrorLog::SetWindow(const std::string& description, float time) {
  if (description.empty()) return;
  LogDescription->SetText(description);
  object.SetActive(true);
  Sequence(*this)
      .Append(ScaleTo(object, 1, comesIn))
      .Join(FadeTo(*winImage, 1, comesIn))
      .Join(FadeTo(*LogDescription, 1, comesIn))
      .Wait(time)
      .Append(FadeTo(*winImage, 0, goesIn))
      .Join(FadeTo(*LogDescription, 0, goesIn))
      .Call([this] {
        // Comes before Destroy, so that the manager is told while this log still exists.
        if (const auto& errors = Manager::ErrorManager::Instance()) errors->DeleteLog(*this);
        Destroy(object);
      });
}

void ErrorLog::Describe(Description& d) { d.Members<&ErrorLog::winImage, &ErrorLog::LogDescription>(); }
