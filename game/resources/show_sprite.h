#pragma once

#include "engine/callback.h"
#include "engine/task.h"

class Image;

// Loads a picture by name and shows it in the image. The newest request for an image wins, so a recycled list cell
// never gets the late picture of an earlier element. The image is off while it loads, and stays off when the name is
// empty or there is no such picture. onLoaded runs when the load has ended, perhaps inside this call.
void ShowSprite(Image& image, std::string_view name, Callback<> onLoaded = {});

// For pictures that follow the hour of day: an app that comes back hours later shows the new one. Both end when the
// first is there.
Task<> ShowCurrentSprite(Ref<Image> image, std::function<std::string()> nameNow);
Task<> ShowSpriteOfHour(Ref<Image> image, std::string name);  // without Util::GetBGTimeString, its ending
