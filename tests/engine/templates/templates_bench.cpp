/*
 * Times two things on the same window: copying a finished template, and reading its text and
 * building the template anew.
 */
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

namespace {

// A window of 30 objects: ten rows of a picture with a frame and a label.
constexpr const char* window = R"(
style image 100x100
  + Image colour=#2f3549
template Window image 640x900
  Row*9 image @tl 20,-10 600x80
    Icon   image @l 10,0 60x60
    Frame  image @fill
  Title   image @t 0,-20 400x60
  Close   image @b 0,30 200x80
)";

const Bench instantiate("instantiate", [] {
  World world;
  const TemplateFile file("window.ui", window);
  const Object& original = TemplateNamed("Window");
  // The figure is per object: the window, nine rows of three objects and the two lines at the end
  // make 30. Destroying the copy and the empty step after it are measured as well.
  Measure(
      "instantiate", 30,
      [&] {
        Destroy(Instantiate(original));
        world.Step(0);
      },
      2000);
  Measure(
      "read-template", 30,
      [&] {
        const TemplateFile again("window.ui", window);
        // This destroys the template itself, not a copy, so the measure that copies original comes
        // first.
        Destroy(TemplateNamed("Window"));
        world.Step(0);
      },
      2000);
});

}  // namespace
