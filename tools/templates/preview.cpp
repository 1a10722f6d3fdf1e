/*
 * Draws a template or scene on a normal and on a tall screen and puts both into one picture. Each
 * drawing has a World of its own, whose renderer shows into a texture; the world runs for a few
 * steps before the texture is read.
 */
#include "tools/templates/preview.h"

#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas.h"
#include "engine/world.h"

constexpr int width = 720, normal = 1280, tall = 1559, gap = 20;

// Takes the name by value, as the coroutine may go on after its caller's string has gone.
static Task<> ShowScene(std::string name) { co_await LoadScene(name); }

static void ShowTemplate(std::string_view name) {
  Object& canvas = Object::Create("Canvas");
  canvas.Add<Canvas>();
  Object& behind = Object::Create("Behind", &canvas);
  behind.Fill();
  behind.Add<Image>().SetColour({0.55f, 0.65f, 0.72f});
  // An unknown name leaves just the background.
  if (const Object* original = FindTemplate(name)) Instantiate(*original, &canvas);
  for (Text* text : canvas.GetAllInChildren<Text>())
    if (text->GetText().empty()) text->SetText(text->object.Name());  // code would fill it
}

static Bitmap Draw(std::string_view name, int height) {
  World world;
  const auto screen = std::make_shared<RenderTexture>(width, height);
  world.renderer->ShowIn(screen);
  FindTemplateBlock("scene", name) ? void(StartGlobalTask(ShowScene(std::string(name)))) : ShowTemplate(name);
  for (int second = 0; second < 4; ++second) world.Step(1);  // what opens is open then
  return screen->Read();
}

// The part has to fit into the whole, as nothing is cut off.
static void Paste(const Bitmap& part, Bitmap& whole, int x) {
  for (int y = 0; y < part.Height(); ++y)
    std::copy_n(part.Pixels() + y * part.Width(), part.Width(), whole.Pixels() + y * whole.Width() + x);
}

Bitmap DrawOnBothScreens(std::string_view templateOrScene) {
  // The picture is 2 * 720 + 20 = 1460 wide, and the tall screen begins at 740.
  Bitmap both(2 * width + gap, tall);
  Paste(Draw(templateOrScene, normal), both, 0);
  Paste(Draw(templateOrScene, tall), both, width + gap);
  return both;
}
