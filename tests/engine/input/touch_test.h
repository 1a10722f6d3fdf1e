// The fixture of everything that is touched.
#pragma once

#include "engine/draw/visual.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas.h"
#include "tests/engine/world_test.h"

struct Plate : Visual {
  void Draw(Mesh& mesh) override { mesh.AddRect(object.LocalRect()); }
};

class TouchTest : public WorldTest {
 protected:
  // Adds a plate. Place and size are in canvas units, with y upwards from the middle of the screen.
  Object& AddPlate(std::string_view name, Object* parent, Vec2 at, Vec2 size) {
    Object& plate = Object::Create(name, parent ? parent : &canvas);
    plate.SetAnchoredPosition(at);
    plate.SetSize(size);
    plate.Add<Plate>();
    return plate;
  }

  // frame: the length of the frame that sees the finger go down, in seconds.
  void Press(const Object& object, double frame = 0.02) {
    Pointer::Press(Pointer::ScreenPoint(object));
    Step(frame);
  }
  void Drag(Vec2 way) {
    Pointer::Move(Pointer::Position() + way);
    Step(0.02);
  }
  void Release() {
    Pointer::Release();
    Step(0.02);
  }
  void Tap(const Object& object, double frame = 0.02) {
    Press(object, frame);
    Release();
  }

  Object& canvas = Object::Create("Canvas").Add<Canvas>().object;
};
