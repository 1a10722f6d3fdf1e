// Pictures by name. On a slow line they come seconds later, and then
//
// - a screen waits for the picture of its place and of the character whom it is about. The former picture stays until
//   then, and the loading window says that more is coming: ShowAwaitedSprite and its like, or LoadingScreen
//   (resources/loading_screen.h);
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

// Shows a picture when it is loaded, and ends then. Until then, or if there is no such picture, the former one stays.
Task<> ShowAwaitedSprite(Ref<Image> image, std::string name);

// For backgrounds that depend on the time of day: when the app comes back hours later, they change. Both tasks end when
// the first picture is shown.
Task<> ShowCurrentSprite(Ref<Image> image, std::function<std::string()> nameNow);
// `name` is the picture's name without its ending for the time of day (Util::GetBGTimeString).
Task<> ShowSpriteOfHour(Ref<Image> image, std::string name);
