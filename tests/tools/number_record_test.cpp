/*
 * Plays short walks against a small recorded text and checks what counts as a change. `Show` feeds
 * screens to one `RecordedMoment` and lets it write, and `DifferencesOf` then compares the two
 * files. The moments of a walk share `shown_`, so a test shows them in the record's order.
 */
#include "tools/walk/number_record.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "core/files.h"

namespace Walks {

using testing::ElementsAre;
using testing::IsEmpty;

class NumberRecordTest : public testing::Test {
 protected:
  NumberRecordTest() { EXPECT_TRUE(Files::Write(record_, text_)); }
  ~NumberRecordTest() override { std::filesystem::remove_all(folder_); }

  // Shows one set of numbers after the other, as a walk does that waits for a moment.
  bool Show(const std::string& name, std::initializer_list<Numbers> screens) {
    RecordedMoment moment(name, record_, shown_);
    bool isAsRecorded = false;
    // Only the last answer is returned, yet earlier screens matter: a clock seen on the first of
    // two needn't be on the second.
    for (const Numbers& numbers : screens) isAsRecorded = moment.Compare(numbers);
    moment.Write();
    return isAsRecorded;
  }

  const std::string text_ =
      "shop\n  Price/Count 3,000 (to bought)\n  TP/Time あと04:50\nbought\n  En/Count 7,000\n(end)\n  items/1 7000\n";
  // Members are initialised in this order, so the folder has to stand before the paths made from
  // it.
  const std::string folder_ = testing::TempDir() + "numbers" + std::to_string(getpid());
  const std::string record_ = folder_ + "/record.txt", shown_ = folder_ + "/shown.txt";
};

TEST_F(NumberRecordTest, WaitsForWhatComesOrGoesLater) {
  EXPECT_FALSE(Show("shop", {{"TP/Time あと04:50"}}));
  // The failed try has written its moment too, and the walk has to start without it.
  EXPECT_TRUE(Files::Delete(shown_));
  EXPECT_TRUE(Show("shop", {{"TP/Time あと04:41", "Fading/Count 2"}, {"Price/Count 3,000", "Passing/Count 5"}}))
      << "a clock goes on, and numbers may pass";
  EXPECT_TRUE(Show("bought", {{"En/Count 7,000", "Price/Count 3,000"}}));
  EXPECT_TRUE(Show(endOfWalk, {{"items/1 7000"}}));
  EXPECT_THAT(DifferencesOf(record_, shown_), IsEmpty());
  EXPECT_EQ(Files::Read(shown_).value(), text_);
}

TEST_F(NumberRecordTest, TellsOnceWhatHasChanged) {
  EXPECT_FALSE(Show("shop", {{"TP/Time あと04:50", "Price/Count 3,100"}}));
  EXPECT_FALSE(Show("bought", {{"En/Count 6,000", "Price/Count 3,100", "Gift/Count 1"}}));
  EXPECT_TRUE(Show(endOfWalk, {{"items/1 7000"}}));
  EXPECT_THAT(DifferencesOf(record_, shown_),
              ElementsAre("shop: Price/Count 3,000 → Price/Count 3,100",
                          "bought: En/Count 7,000 → En/Count 6,000, Gift/Count 1, Price/Count 3,100"));
}

TEST_F(NumberRecordTest, TellsWhatIsMissingLaterAndWhatIsTooMuchInTheEnd) {
  EXPECT_TRUE(Show("shop", {{"TP/Time あと04:50", "Price/Count 3,000"}}));
  // The price is recorded up to `bought`, so it is missed here. Extra numbers alone may pass until
  // the end, where `items/2 1` is a fault.
  EXPECT_FALSE(Show("bought", {{"En/Count 7,000", "Gift/Count 1"}}));
  EXPECT_FALSE(Show(endOfWalk, {{"items/1 7000", "items/2 1"}}));
  EXPECT_THAT(DifferencesOf(record_, shown_),
              ElementsAre("bought: Price/Count 3,000 → Gift/Count 1", "(end):  → items/2 1"));
}

TEST_F(NumberRecordTest, LetsClocksTickInTheirUnit) {
  // The 18 steps from 49:59 to 49:41 pass, but the ten from 3:59 to 3:49 don't, so one allowance
  // for all clocks wouldn't do.
  const struct {
    std::string recorded, shown;
    bool isAlike;
  } cases[] = {
      {"Left/Time あと3:59", "Left/Time あと3:58", true},
      {"Left/Time あと3:59", "Left/Time あと3:49", false},
      {"MP/Time あと 49:59", "MP/Time あと 49:41", true},
      {"MP/Time あと 49:59", "MP/Time あと 48:59", false},
      {"Cook/Time 1:00:00", "Cook/Time 0:59:58", true},
      {"Cook/Time 1:00:00", "Cook/Time 0:30:00", false},
      {"Area/Until 1月9日 3:59", "Area/Until 1月8日 3:59", false},
  };
  for (const auto& [recorded, shown, isAlike] : cases) {
    EXPECT_TRUE(Files::Write(record_, "clock\n  " + recorded + "\n"));
    EXPECT_EQ(Show("clock", {{shown}}), isAlike) << recorded << ", " << shown;
  }
}

}  // namespace Walks
