#include "engine/particles/particles.h"

#include "engine/draw/image.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "tests/engine/picture.h"

namespace {

using testing::IsEmpty;

class ParticlesTest : public WorldTest {};

TEST_F(ParticlesTest, Looks) {
  const TemplateFile file("looks.ui", R"(
template Looks 720x1280
  + Canvas
  Back  image @fill colour=#f3e6cf
  Dark  image @wb 0x560 colour=#2f3b58
  Shine use:Sparkles 0,330
  Start btn.pink "はじめる" 0,330
  Burst use:GlowBurst 0,-360
  Fall  use:Petals @t 0,40
)");
  Object& looks = Instantiate(*FindTemplate("Looks"));
  looks.SetLocalScale(10.f / 1280);
  Step(1.0 / 60, 400);
  for (Particles* one : looks.Find("Burst")->GetAllInChildren<Particles>()) one->Play();
  Step(1.0 / 60, 16);
  EXPECT_THAT(log, IsEmpty());
  Render(world);
}

}  // namespace
