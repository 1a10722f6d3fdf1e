/*
 * Compares the complaints that CheckTemplates returns with an exact list: empty for the templates
 * at hand, six for a small file full of faults. Door gives that file a component with both
 * required and optional members to misuse.
 */
#include "engine/templates/check.h"

#include "engine/description.h"
#include "engine/templates/template_file.h"
#include "popup/popup_manager.h"
#include "tests/engine/world_test.h"
#include "util/platform/screen.h"

namespace Checked {

using testing::ElementsAre;
using testing::IsEmpty;

// Handle is required and sign optional, so leaving both empty brings a complaint about handle
// alone.
struct Door : Component {
  Ref<Object> handle, sign;
  Event<> opened;
  void Open() {}
  void Shut() {}
  static void Describe(Description& d) {
    using T = Door;
    d.Members<&T::handle, &T::opened>();
    d.OptionalMembers<&T::sign>();
    d.Members<&T::Open, &T::Shut>();
  }
};
const KnownComponent<Door> door;

using CheckTest = WorldTest;

// Here a fault in any template of the client shows up.
TEST_F(CheckTest, AllTemplatesAreSound) {
  EXPECT_THAT(CheckTemplates(), IsEmpty());
  // Their prototypes stay, and so would what these ask for.
  EXPECT_EQ(Manager::PopupPause::count, 0);
  // Reading the templates must not leave the screen awake, multi-touch on or popups paused, or
  // later tests would start from a changed state.
  EXPECT_EQ(Util::ScreenSleepTimeout(), Util::SleepAsSystem);
  EXPECT_FALSE(Util::MultiTouchEnabled());
}

TEST_F(CheckTest, FindsWhatOnlyThePlayerWouldNotice) {
  AllowError("door.ui:");
  const TemplateFile file("door.ui", R"(
template Checked::Door
  + Checked::Door !opened=Checked::Door.Open
template Wall
template Wall
tenplate Roof
animator lamp
  state on clip=glow
style pane
  + Image
template House
  Window pane
    + Image
)");
  EXPECT_THAT(CheckTemplates(),
              ElementsAre("door.ui:7: no Clip is called glow", "door.ui:2: Checked::Door.handle leads nowhere",
                          "door.ui:13: Image is there already: the object's own line can set it up",
                          "door.ui:4: there is another Wall", "door.ui:6: there is no such thing as a tenplate",
                          "door.ui:2: nothing calls Checked::Door.Shut"));
}

}  // namespace Checked
