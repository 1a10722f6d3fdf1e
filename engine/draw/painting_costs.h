// What painting costs without a graphics card, and from when a shortcut is worth its trouble. Measured with `./bench
// screens` and `build/walk --costs`.
#pragma once

namespace PaintingCosts {

// In quads. Those that can't be seen are cheaper than another call.
constexpr int shortGap = 64;

// Shares of the view's area.
constexpr float leastLayer = 0.01f;      // what is smaller hides too little to be looked at
constexpr float leastOccluder = 0.001f;  // the same for each quad of a layer
constexpr float leastPlate = 0.08f;      // painted around: all that lies below may need a call for each side
constexpr float leastCutOut = 0.04f;     // another call for each side costs as much as these pixels

// Times a picture's layer over the same area.
constexpr float flatColour = 0.2f;   // needn't read a picture
constexpr float hiddenLayer = 0.6f;  // what hiding one saves: many are partly clear
constexpr float depth = 0.2f;        // writing what hides it into the depth buffer
constexpr float leastBelow = 0.5f;   // layers below an occluder, for which that pays

// Times a picture that covers the view: what the depth buffer must save before it is cleared and tested.
constexpr float depthBuffer = 0.5f;

}  // namespace PaintingCosts
