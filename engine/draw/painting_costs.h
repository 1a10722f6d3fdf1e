// What painting costs without a graphics card, and from when a shortcut is worth its trouble. Measured with `./bench
// screens` and `build/walk --costs`.
#pragma once

namespace PaintingCosts {

// In quads. Painting so many invisible quads is cheaper than another call.
constexpr int shortGap = 64;

// Shares of the view's area.
constexpr float leastLayer = 0.01f;      // smaller layers are ignored: they hide too little
constexpr float leastOccluder = 0.001f;  // the same limit for each quad of a layer
constexpr float leastPlate = 0.08f;      // smaller plates (see Occluder) hide too little for the calls that they cost
constexpr float leastCutOut = 0.04f;     // a plate that hides less of a batch isn't left out when that is painted

// Multiples of what it costs to paint a picture over the same area.
constexpr float flatColour = 0.2f;   // a plain colour, for which no picture is read
constexpr float hiddenLayer = 0.6f;  // saved by hiding a layer; less than 1, since many are partly clear
constexpr float depth = 0.2f;        // writing an occluder into the depth buffer
constexpr float leastBelow = 0.5f;   // with fewer layers below it, an occluder isn't written

// A multiple of what a picture over the whole view costs: the depth buffer is used only if it saves more than this.
constexpr float depthBuffer = 0.5f;

}  // namespace PaintingCosts
