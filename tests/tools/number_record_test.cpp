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
  NumberRecordTest() {
    EXPECT_TRUE(Files::Write(record_, "shop\n  Left/Time あと04:50\n  Price/Count 3,000\nbought\n  En/Count 7,000\n"));
  }
  ~NumberRecordTest() override { std::filesystem::remove_all(folder_); }

  // Shows one set of numbers after the other, as a walk does that waits for a moment.
  bool Show(const std::string& name, std::initializer_list<Numbers> screens) {
    RecordedMoment moment(name, record_, shown_);
    bool isAsRecorded = false;
    for (const Numbers& numbers : screens) isAsRecorded = moment.Compare(numbers);
    moment.Write();
    return isAsRecorded;
  }

  const std::string folder_ = testing::TempDir() + "numbers" + std::to_string(getpid());
  const std::string record_ = folder_ + "/record.txt", shown_ = folder_ + "/shown.txt";
};

TEST_F(NumberRecordTest, WaitsForWhatComesOrGoesLater) {
  EXPECT_FALSE(Show("shop", {{"Left/Time あと04:50"}}));
  EXPECT_THAT(DifferencesOf(record_, shown_), ElementsAre("shop: Price/Count 3,000 → ", "bought: En/Count 7,000 → "));
  EXPECT_TRUE(Files::Delete(shown_));
  EXPECT_TRUE(Show("shop", {{"Left/Time あと04:41", "Fading/Count 2"}, {"Price/Count 3,000", "Passing/Count 5"}}))
      << "a clock goes on, and numbers may pass";
  EXPECT_TRUE(Show("bought", {{"En/Count 7,000", "Price/Count 3,000"}})) << "shown before";
  EXPECT_THAT(DifferencesOf(record_, shown_), IsEmpty());
}

TEST_F(NumberRecordTest, TellsWhatHasChanged) {
  EXPECT_FALSE(Show("shop", {{"Left/Time あと14:50", "Price/Count 3,000"}, {"Left/Time あと14:50"}}));
  EXPECT_FALSE(Show("bought", {{"En/Count 6,000", "Gift/Count 1"}}));
  EXPECT_THAT(DifferencesOf(record_, shown_), ElementsAre("shop: Left/Time あと04:50 → Left/Time あと14:50",
                                                          "bought: En/Count 7,000 → En/Count 6,000, Gift/Count 1"));
}

}  // namespace Walks
