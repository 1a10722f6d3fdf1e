// Pictures by name. On a slow line they come seconds later, and then
//
// - a screen waits for its place and for whom it is about. What was there stays until then, and the loading window says
//   that more is coming: ShowAwaitedSprite and its like, or LoadingScreen (resources/loading_screen.h);
// - all else may come late, and the screen can be used meanwhile: ShowSprite. Nothing is seen in its place but, for a
//   button that is a picture, a plain plate that takes its taps.
#pragma once

#include "engine/callback.h"
#include "engine/task.h"

class Image;

// Loads a picture and shows it in the image. The newest request for an image wins, so a recycled list cell never gets
// the late picture of an earlier element. The image stays off when the name is empty or there is no such picture.
// onLoaded runs when the load has ended, perhaps inside this call.
void ShowSprite(Image& image, std::string_view name, Callback<> onLoaded = {});

// Ends when the picture is shown. If there is none, the former one stays.
Task<> ShowAwaitedSprite(Ref<Image> image, std::string name);

// For places that follow the hour of day: an app that comes back hours later shows the new one. Both end when the first
// is shown.
Task<> ShowCurrentSprite(Ref<Image> image, std::function<std::string()> nameNow);
Task<> ShowSpriteOfHour(Ref<Image> image, std::string name);  // without Util::GetBGTimeString, its ending
