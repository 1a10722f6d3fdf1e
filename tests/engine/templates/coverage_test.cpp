/*
 * Records in a file which templates were visible while the world stepped, reads the names back and
 * asks for the remaining blocks. The test then shows one more part and checks that it leaves the
 * list of the unseen.
 */
#include "engine/templates/coverage.h"

#include <filesystem>

#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "tests/engine/world_test.h"

using TemplateCoverageTest = WorldTest;

// Bell is inactive, Ribbon has an alpha of 0 and Balloon is switched off before the first step,
// which leaves three names.
TEST_F(TemplateCoverageTest, CountsWhatWasVisibleWithItsPartsAndBases) {
  const TemplateFile file("kites.ui", R"(
template Frame
template Tail
template Bell
template Ribbon
template Kite use:Frame
  Tail    use:Tail
  Bell    use:Bell    active=0
  Ribbon  use:Ribbon
    + CanvasGroup alpha=0
template Balloon
)");
  // The process number keeps runs at the same time out of each other's record.
  const std::string record = testing::TempDir() + fmt::format("kites{}", getpid());
  TemplateCoverage::RecordIn(record);
  Object& kite = Instantiate(TemplateNamed("Kite"));
  Instantiate(TemplateNamed("Balloon")).SetActive(false);
  Step(0.1, 2);
  EXPECT_THAT(TemplateCoverage::Read(record), testing::ElementsAre("Frame", "Kite", "Tail"));

  kite.Find("Bell")->SetActive(true);
  Step(0.1, 2);
  const auto unseen = TemplateCoverage::AllButThose(TemplateCoverage::Read(record));
  EXPECT_EQ(std::ranges::count(unseen, "Bell", &TemplateBlock::name), 0);
  EXPECT_EQ(std::ranges::count(unseen, "Balloon", &TemplateBlock::name), 1);
  std::filesystem::remove(record);
}
