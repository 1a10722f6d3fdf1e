// Renderer: draws the world once in each frame.
#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/draw_list.h"
#include "engine/event.h"

class Renderer {
 public:
  explicit Renderer(Camera& standIn);  // shows the world while no other camera draws on the screen

  // What the player sees goes to the window, or into a texture; nothing is painted before one of them is chosen.
  // cutOut: how much a phone's notch and rounded corners cut off, in pixels.
  void ShowInWindow(Vec2 size, Edges cutOut = {});
  void ShowIn(Asset<RenderTexture> texture, Edges cutOut = {});

  // Draws what cameras film into textures that are visible, then the cameras on the screen, then the overlay.
  void DrawFrame();
  void DrawNow(Camera& camera);
  bool HasPicturesFor(Camera& camera);  // returns false while other threads unpack them; DrawNow would wait for that
  Camera& MainCamera();
  Bitmap ReadScreen();

  // For programs that look at few frames: the others are prepared as usual but not painted, unless the game itself
  // reads their pixels.
  bool paintsNothing = false;

  // For a player's window: pictures are unpacked on other threads, and a frame that lacks some isn't worth showing.
  bool isLive = false;
  bool LacksPictures() const { return lacksPictures_; }
  bool MayPaint(Texture* texture);  // false if the texture isn't ready, and is missing from this frame

  DrawList list;
  std::vector<Camera*> cameras;
  struct {
    Vec2 size{720, 1280};
    Edges cutOut;
    Event<> changed;
  } screen;

 private:
  void SetScreen(Vec2 size, Edges cutOut);

  Camera& standIn_;
  bool isShown_ = false, lacksPictures_ = false;
  Asset<RenderTexture> output_;  // if unset, the window
};
