/*
 * Writes small template files, builds objects from them and checks fields, places and bound
 * operations. Words, Push and Shop are components made for this: their Describe functions name the
 * members that a template line may set, and Shop writes down each operation called on it, so that
 * a test can compare order and arguments. Later tests feed in bad lines, a file that would grow
 * without bounds, and whole scenes.
 */
#include "engine/templates/templates.h"

#include <fmt/format.h>

#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/templates/template_file.h"
#include "tests/engine/world_test.h"

namespace Market {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Words : Component {
  std::string text = "?";
  float size = 20;
  static void Describe(Description& d) { d.Members<&Words::text, &Words::size>(); }
};

struct Push : Component {
  Event<> click;
  Event<int> changed;
  static void Describe(Description& d) { d.Members<&Push::click, &Push::changed>(); }
};

// Not a component but a part of one: its own Describe lets a line reach inside with a path such as
// gauge.max.
struct Gauge {
  Ref<Words> label;
  float max = 1;
  static void Describe(Description& d) { d.Members<&Gauge::label, &Gauge::max>(); }
};

struct Row;
// The string calls is the journal of the tests: hooks and operations append a word and a blank, so
// one comparison shows what ran, in which order and with what.
struct Shop : Component {
  Ref<Words> title;
  Ref<Object> frame;
  std::vector<Ref<Object>> rows;
  std::array<Ref<Words>, 2> stars;
  Gauge gauge;
  std::vector<int> prices;
  Ref<Row> rowTemplate;
  std::string calls;
  void Close() { calls += "close "; }
  void Choose(int number) { calls += fmt::format("choose {} ", number); }
  void Show(Ref<Object> what) { calls += "show " + what->Name() + " "; }
  // Reads title without a check, so it works only if the reference was filled before the hook ran.
  // That makes it a test of the order too.
  void OnCreate() override { calls += title->text + " "; }
  static void Describe(Description& d);
};

struct Row : Component {
  Ref<Shop> shop;
  static void Describe(Description& d) { d.OptionalMembers<&Row::shop>(); }
};

// Stands below Row because Shop and Row refer to each other; here both types are complete.
void Shop::Describe(Description& d) {
  using T = Shop;
  d.Members<&T::title, &T::prices>();
  d.OptionalMembers<&T::frame, &T::rows, &T::stars, &T::gauge, &T::rowTemplate>();
  d.Members<&T::Close, &T::Choose, &T::Show>();
}

const KnownComponent<Words> words;
const KnownComponent<Push> push;
const KnownComponent<Shop> shop;
const KnownComponent<Row> row;

const char* const styles = R"(
style words 100x20
  + Market::Words text=$text
style words.big words size=40
style button 200x80 pivot=c
  + Market::Push
  Label words $text @fill
)";

// The styles are loaded as a member, so they are known before a test adds its own file and stay
// until it ends.
class TemplatesTest : public WorldTest {
 protected:
  TemplateFile look{"look.ui", styles};
};

// One template uses most of the notation at once: repeated objects, paths to fields, lists filled
// by [], and operations with and without an argument.
TEST_F(TemplatesTest, MakesObjectsFillsFieldsAndBindsOperations) {
  const TemplateFile file("shop.ui", R"(
template Market::Shop 640x480            # a comment
  = prices 5 10 15
  = gauge.max 2.5
  Title    words.big "Fruit \"&\"\nnuts"   @tl 20,-10   -> title -> gauge.label
  Frame    words @c 10,5 300x40 z=-1 scale=2 active=0   -> frame
    Star*2 words                           -> stars[]
  Row*3    button "buy"  @b 0,50  !click=Choose(7)      -> rows[]
    Handle words
      + Market::Push !changed=Choose !click=Market::Shop.Close
  Own      button "me"   !click=Show(.)
)");
  Shop& shop = Instantiate<Shop>();
  EXPECT_THAT(log, IsEmpty());
  EXPECT_EQ(shop.object.Name(), "Market::Shop(Clone)");
  EXPECT_EQ(shop.object.Size(), (Vec2{640, 480}));
  EXPECT_THAT(shop.prices, ElementsAre(5, 10, 15));
  EXPECT_EQ(shop.title->text, "Fruit \"&\"\nnuts");
  EXPECT_EQ(shop.title->size, 40);
  EXPECT_EQ(shop.gauge.label, shop.title);
  EXPECT_EQ(shop.gauge.max, 2.5f);
  EXPECT_EQ(shop.calls, shop.title->text + " ");  // filled before its first hook, and never run in the template

  const Object& title = shop.title->object;
  EXPECT_EQ(title.Pivot(), (Vec2{0, 1}));
  // The anchor is the top left corner of a shop of 640x480 around its centre: -320 + 20 and 240 -
  // 10.
  EXPECT_EQ(title.LocalPosition(), (Vec3{-300, 230}));
  EXPECT_FALSE(shop.frame->IsActive());
  EXPECT_EQ(shop.frame->LocalPosition(), (Vec3{10, 5, -1}));
  EXPECT_EQ(shop.frame->LocalScale(), (Vec3{2, 2, 2}));
  EXPECT_EQ(shop.stars[1]->object.Name(), "Star2");
  ASSERT_EQ(shop.rows.size(), 3);
  // The lower edge lies at -240, and 50 above it is -190. The three copies share this place.
  EXPECT_EQ(shop.rows[2]->LocalPosition(), (Vec3{0, -190}));
  EXPECT_EQ(shop.rows[2]->GetInChildren<Words>()->text, "buy");

  // Drops what OnCreate wrote, so that just the events below are compared.
  shop.calls.clear();
  // The row's own Push comes first, then that of Handle. The first has nothing bound to changed,
  // so raising it adds no word; the second passes the raised 4 on, since its Choose was given no
  // argument.
  for (const Push* push : shop.rows[0]->GetAllInChildren<Push>()) {
    push->click.Raise();
    push->changed.Raise(4);
  }
  // The dot in Show(.) stands for the object on whose line it is written, here Own.
  shop.object.Find("Own")->Get<Push>()->click.Raise();
  EXPECT_EQ(shop.calls, "choose 7 close choose 4 show Own ");
}

// Changes are laid over each other: Special alters what Popup brought, and One alters what Special
// brought. Two uses Special as well and must keep the word icon, or a change would have leaked
// into the shared base.
TEST_F(TemplatesTest, ALineWithoutAKindChangesWhatItsBaseBrought) {
  const TemplateFile file("popup.ui", R"(
template Popup 600x400
  Frame words "frame" @fill
    Ok  button "OK" @b 0,50
template Special use:Popup 600x500
  Frame/Ok "Read" @b 0,80
    Label size=30
  Icon  words "icon"
template Two
  One use:Special
    Icon "one"
  Two use:Special
)");
  // Looks at the template itself, without making a copy.
  Object& two = TemplateNamed("Two");
  EXPECT_THAT(log, IsEmpty());
  const Object& ok = *two.Find("One/Frame/Ok");
  EXPECT_EQ(ok.GetAllInChildren<Words>()[0]->text, "Read");
  EXPECT_EQ(ok.GetAllInChildren<Words>()[0]->size, 30);
  EXPECT_EQ(ok.AnchoredPosition(), (Vec2{0, 80}));
  EXPECT_EQ(two.Find("One")->Size(), (Vec2{600, 500}));
  EXPECT_EQ(two.Find("One/Icon")->Get<Words>()->text, "one");
  EXPECT_EQ(two.Find("Two/Icon")->Get<Words>()->text, "icon");
}

// A field may point to a template that points back, unlike use:, where such a circle is an error
// because an object would contain itself.
TEST_F(TemplatesTest, TemplatesMayNameEachOther) {
  const TemplateFile file("shop.ui", R"(
template Market::Shop
  = rowTemplate Market::Row
  Title words "shop" -> title
template Market::Row
  = shop Market::Shop
)");
  const Shop& copy = Instantiate<Shop>();
  EXPECT_THAT(log, IsEmpty());
  EXPECT_EQ(copy.rowTemplate->shop->rowTemplate, copy.rowTemplate);
  // The copied shop still refers to the row template itself; no row was made along with it.
  EXPECT_EQ(&copy.rowTemplate->object, FindTemplate("Market::Row"));
}

// Words behind ?tall= replace the normal ones on a tall screen. The anchor and its offset are
// joined by commas there, as a blank would end the word.
TEST_F(TemplatesTest, TallScreensHaveWordsOfTheirOwn) {
  const TemplateFile file("digits.ui", R"(
template Digits
  One words @c 0,200 ?tall=@t,0,-60 ?tall=30x40 ?tall=size=50 
)");
  const Object& normal = *TemplateNamed("Digits").Children()[0];
  EXPECT_EQ(normal.AnchoredPosition(), (Vec2{0, 200}));
  EXPECT_EQ(normal.Size(), (Vec2{100, 20}));
  // The same name gives other values in a second world, so the template is built for the world
  // that asks. Its screen size therefore has to be set before TemplateNamed is called.
  World other;
  other.renderer->screen.size = {1125, 2436};
  const Object& tall = *TemplateNamed("Digits").Children()[0];
  EXPECT_EQ(tall.Pivot(), (Vec2{0.5f, 1}));
  EXPECT_EQ(tall.AnchoredPosition(), (Vec2{0, -60}));
  EXPECT_EQ(tall.Size(), (Vec2{30, 40}));
  EXPECT_EQ(tall.Get<Words>()->size, 50);
}

struct BadLine {
  const char *line, *error;
};

// Each bad line stands third, between two good ones. That After is still bound to frame shows that
// reading went on behind the fault.
TEST_F(TemplatesTest, SkipsBadLinesAndTellsWhereTheyStand) {
  AllowError("shop.ui:");
  // Some lines are wrong only in this place: Choose without an argument is fine for changed, which
  // brings an int, but click brings nothing to pass on.
  const BadLine cases[] = {
      {"A words \"open", "a quote is not closed"},
      {"A words \"shut\"@t", "a space is missing after a quote"},
      {"\tA words", "indent with spaces"},
      {"A wordz", "there is no style wordz"},
      {"A use:Nothing", "there is no template Nothing"},
      {"A @c 0,0", "there is no A yet: a new object needs a kind"},
      {"A words colour=red", "no component here has a field colour"},
      {"A words size=big", "not a number: big"},
      {"A words @q", "no such anchor: q"},
      {"A words 12,x", "not a number"},
      {"A words coin", "words shows no picture: coin"},
      {"A words -> titel", "Market::Shop has no titel in its Describe"},
      {"A button -> title", "the object has no Market::Words"},
      {"A words -> stars[2]", "there are only 2"},
      {"A button !click=Shut", "Market::Shop has no Shut in its Describe"},
      {"A button !click=Choose", "Choose needs an argument"},
      {"A button !click=Choose(x)", "not a number: x"},
      {"A button !click=Close(1)", "Close takes no argument"},
      {"A button !press=Close", "no component here has a field press"},
      {"A*0 words", "repeats 1 to 1000 times"},
      {"+ Market::Stall", "there is no component Market::Stall"},
      {"+ Market::Words \"text\"", "a component takes"},
      {"= prices", "expected = FIELD VALUE"},
      {"= rowTemplate Market::Row", "there is no template Market::Row"},
      {"A use:Market::Shop", "Market::Shop contains itself"},
  };
  for (const BadLine& bad : cases) {
    World other;  // nothing is known of earlier cases
    log.clear();
    const TemplateFile file("shop.ui", fmt::format("template Market::Shop\n  Title words \"x\" -> title\n  {}\n"
                                                   "  After words \"y\" -> frame\n",
                                                   bad.line));
    EXPECT_EQ(FindTemplate("Market::Shop")->Get<Shop>()->frame->Name(), "After") << bad.line;
    // Exactly one message is allowed, so a fault must not cause others further down.
    EXPECT_THAT(log, ElementsAre(testing::AllOf(testing::StartsWith("shop.ui:3: "), HasSubstr(bad.error)))) << bad.line;
  }
}

// Each style holds a thousand of the one before, so s29 would come to 1000 to the power of 29
// objects. Deep tries the other way, with a line indented by 300 blanks. Both must end in a single
// message.
TEST_F(TemplatesTest, AHostileFileEnds) {
  AllowError("bomb.ui:");
  std::string text = "style s0 10x10\n";
  for (int i = 1; i < 30; ++i) text += fmt::format("style s{}\n  A*1000 s{}\n", i, i - 1);
  const TemplateFile file("bomb.ui", text + "template Bomb s29\n" + "template Deep\n" + std::string(300, ' ') + "x");
  FindTemplate("Bomb");
  FindTemplate("Deep");
  EXPECT_THAT(log, ElementsAre(HasSubstr("says too much"), HasSubstr("bomb.ui")));
}

// The name is taken by value because the caller's temporary string may be gone before the
// coroutine ends. The flag is a reference and must outlive the task.
Task<> Load(std::string name, bool& loaded) { loaded = co_await LoadScene(name); }

TEST_F(TemplatesTest, LoadsScenesAsAWhole) {
  AllowError("there is no scene City");
  const TemplateFile file("town.ui", R"(
template Market::Shop
  Title words "shop" -> title
scene Town
  Shop  use:Market::Shop
    Title "fruit"
  Sign  words "sign"
)");
  bool loaded = false;
  StartGlobalTask(Load("Town", loaded));
  Step();
  EXPECT_TRUE(loaded);
  // The hook ran once, and with the scene's own word: the change to Title was made before
  // OnCreate.
  EXPECT_EQ(world.Find<Shop>()->calls, "fruit ");
  StartGlobalTask(Load("City", loaded));
  Step();
  // The flag was still true from the first load, so the failed one must have written false. The
  // old scene stays.
  EXPECT_FALSE(loaded);
  EXPECT_TRUE(world.Find<Shop>());
  EXPECT_THAT(log, ElementsAre("there is no scene City"));
}

}  // namespace Market
