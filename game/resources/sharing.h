// Posts to social media, events for the install attribution, and vibration.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "util/platform/device.h"

class Bitmap;
class Camera;
class Sprite;

namespace Util {

// Each opens the device's menu for sharing. Without a picture, only text and link are shared.
void ShareToSocialMedia(std::string_view text, std::string_view url, const Asset<Sprite>& sprite);
void ShareToSocialMedia(std::string_view text, std::string_view url, Bitmap picture);
Task<> ShareToSocialMedia(std::string text, std::string url, std::string fileName);  // fileName: a sprite's name
Task<> ShareToSocialMediaWithScreenShot(std::string text, int width, int height, Ref<Camera> targetCamera,
                                        Callback<> callback = {}, std::string url = "");

Bitmap Cut(const Bitmap& picture, const Rect& part);  // returns this part of the picture; `part` is in pixels
Bitmap CreateReadableTexture2DSameSizeAsSprite(const Sprite& sprite);
// Writes the sprite as a PNG file, without the rest of its texture.
Task<OrError<void>> WritePicture(Asset<Sprite> sprite, std::string path);

namespace AttributionEventName {
constexpr std::string_view tutorial_kyousei = "tutorial_kyousei", story = "story", story_main = "story_main",
                           story_main_1 = "story_main_1", story_main_1_5 = "story_main_1.5",
                           story_main_2 = "story_main_2", ikusei = "ikusei", kunren = "kunren", yakusai = "yakusai",
                           manashop_open = "manashop_open";
}
void SendAttributionEvent(std::string_view eventName, const DeviceServices::EventValues& eventValues = {});
// Reports a purchase at the maker's account service. The product has one of the two ids; the other one is 0.
void SendAttributionDedoIdPurchaseEvent(int shopId, int velkid_manaShopId, int price);

}  // namespace Util

namespace Dedo::Haptic::HapticEngine {
// intensity: from 0 to 1; duration: in seconds; sharpness: ignored.
bool Vibrate(float intensity, float duration, float sharpness);
}  // namespace Dedo::Haptic::HapticEngine

// Shares a picture of the screen when a button calls Share.
class ShareImage : public Component {
 public:
  void Share();
  static void Describe(Description& d);
};
