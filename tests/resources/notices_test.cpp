/*
 * Checks the notices that interrupt the player: the question before a download, the ends of
 * campaigns and events, and the log lines for developers. The tests set up the server's answers or
 * the tables and the server time, trigger a check, press a button of the dialog and look at which
 * scene or screen comes next.
 */
#include "data/events/event_tables.h"
#include "data/forging/stage_tables.h"
#include "data/home/home_screen_display_info.h"
#include "framework/windows/error_log.h"
#include "resources/event_end_window.h"
#include "tests/core/scripted_transport.h"
#include "tests/data/sheets.h"
#include "tests/net/api_test.h"

using namespace Manager;
using testing::ContainsRegex;

namespace {

class NoticesTest : public ApiTest {
 protected:
  // The day is the last one of the campaign and the event below, so hour and second alone decide
  // whether they are over.
  void SetTime(int hour, int second = 0) { store.SetServerTime(DateTime(2024, 4, 1, hour, 0, second)); }

  ScriptedTransport server;
};

TEST_F(NoticesTest, AsksBeforeItDownloads) {
  AllowError("error set server time");
  server.On("game/title", {.body = R"({"status":0,"master_ver":1,"master_name":"master"})"});
  server.On("Z8FileAssetList.z8dedo", {.body = List({{.filename = "song", .ver = 1, .size = 12.3456f}})});
  errors.CheckApiStatusCode(Status::NewFiles);
  ASSERT_TRUE(Reach([this] { return OpenDialog(); }));
  const std::string question = TextOf("Text");
  // The listed file has 12.35 MB and the sum must lie from 15.00 to 19.99, so a question that left
  // out the master data would fail.
  EXPECT_THAT(question, ContainsRegex(">1[5-9]\\.[0-9][0-9]</color>MB")) << "with some master data";
  EXPECT_EQ(TextOf("Title/Text"), "初回ダウンロード");
  // Button 0 declines. Asking again must give the same sum, not one that has grown by the first
  // question. Button 1 goes on to the download.
  Press(0);
  ASSERT_TRUE(Reach([this] { return !OpenDialog(); }));
  errors.CheckApiStatusCode(Status::NewFiles);
  ASSERT_TRUE(Reach([this] { return OpenDialog(); }));
  EXPECT_EQ(TextOf("Text"), question);
  Press(1);
  EXPECT_EQ(scenes.actualScene, "Download");
}

TEST_F(NoticesTest, DoesNotAskANewPlayerWhoseDeviceHasAllFiles) {
  AllowError("error set server time");
  server.On("game/title", {.body = R"({"status":0,"master_ver":1,"master_name":"master"})"});
  server.On("Z8FileAssetList.z8dedo", {.body = List({})});
  // The stored version equals the server's master_ver, the master file exists and the list is
  // empty, so nothing is left to ask about. No button is pressed here: a dialog would keep the
  // scene from changing.
  Util::SetMasterDataVer(1);
  ResourceManager::Instance()->WriteAllText("master", "tables");
  errors.OpenDownloadWin();
  EXPECT_TRUE(Reach([this] { return scenes.actualScene == "Download"; }));
}

TEST_F(NoticesTest, LimitedCampaignsEnd) {
  Fill(store.forgingLimitedCampaignTable, {{"5", "1", "1", "2024/3/1", "2024/4/1 15:00"}});
  store.homeScreenDisplayInfo->screen_name = "MissionLimitedStage";
  SetTime(15);
  // The end time itself still belongs to the campaign: 15:00:00 is open, 15:00:01 is over.
  EXPECT_FALSE(errors.CheckLimitStageEndWin(5)) << "not before its last second is over";
  SetTime(15, 1);
  EXPECT_FALSE(errors.CheckLimitStageEndWinIngredientPlace(0)) << "there is no such campaign";
  EXPECT_TRUE(errors.CheckLimitStageEndWin(5));
  Press(0);
  EXPECT_EQ(store.homeScreenDisplayInfo->screen_name, "Home");
}

TEST_F(NoticesTest, EventsEnd) {
  Fill(store.eventTable, {{"7", "1", "霧の港", "2024/3/1", "2024/3/1", "2024/4/1 15:00"}});
  SetTime(15);
  EXPECT_FALSE(EventEndWindow::OpenCheck(EventId(7)));
  SetTime(15, 1);
  bool isSaved = false;
  EXPECT_TRUE(EventEndWindow::OpenCheck(EventId(7), Unowned{[&] { isSaved = true; }}));
  Press(0);
  // Press leaves time for the dialog to close, these frames are for the change of scene that
  // follows it.
  Step(0.1, 4);
  EXPECT_TRUE(isSaved);
  EXPECT_EQ(scenes.actualScene, "Home");
}

TEST_F(NoticesTest, LinesForDevelopersMoveUp) {
  for (const char* text : {"first", "second"}) errors.DisplayLog(text, 1);
  const auto lines = world.Overlay().GetAllInChildren<ErrorLog>();
  ASSERT_EQ(lines.size(), 2);
  // The newest line stands at 0 and pushes the older one up by 60. Three seconds later both are
  // gone.
  EXPECT_EQ(lines[0]->object.LocalPosition().y, 60);
  EXPECT_EQ(lines[1]->object.LocalPosition().y, 0);
  Step(0.1, 30);
  EXPECT_FALSE(world.Overlay().GetInChildren<ErrorLog>());
}

}  // namespace
