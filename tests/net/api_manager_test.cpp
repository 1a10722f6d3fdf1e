/*
 * Runs ApiManager against a scripted server and compares Post with PostAsync: what is sent, what
 * is stored, which callback or result follows and which dialog opens. The request is a Probe,
 * which counts its attempts and notes when its reply is stored. Callbacks and awaited results
 * write into the same string, `events`, so one comparison shows both what happened and in which
 * order. Time passes only in the steps a test takes, so delays of many seconds cost no waiting.
 */
#include "net/api_manager.h"

#include "core/pending.h"
#include "data/account/title_info.h"
#include "data/items/owned_ids.h"
#include "data/player/tutorial_util.h"
#include "data/stories/scenario_select_info.h"
#include "data/voices/phonograph.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/picture.h"
#include "tests/net/api_test.h"
#include "tests/resources/game_test.h"

using namespace Manager;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {

using Answer = ScriptedTransport::Answer;
using Result = ApiManager::APIResult;

class ApiManagerTest : public ApiTest {
 protected:
  // As the real records of these paths say.
  static ApiManner MannersOf(std::string_view path) {
    // A path that is not listed gets the default manner. That holds for game/acceptServiceTerm
    // too, so where it behaves differently below, the manager goes by its path.
    static const std::map<std::string_view, ApiManner> manners{
        {"game/gachaRoll", dont_retry},
        {"game/externalLinkAccess", dont_retry_and_ignore_failure},
        {"game/signup", is_of_device},
        {"game/title", dont_resource_check},
        {"debug/getAuthToken", dont_resource_check | dont_wait_for_list}};
    const auto found = manners.find(path);
    return found == manners.end() ? ApiManner() : found->second;
  }

  // Counts its attempts, and notes that its reply is stored.
  struct Probe : IAPI {
    // The events are held by reference, so the fixture has to outlive every request, even one
    // whose caller has stopped waiting.
    Probe(std::string_view path, std::string& events) : IAPI(path, MannersOf(path)), events(events) {}
    // The number goes into the body, so a test can tell that a repeated request is the same record
    // asked again for its data, not the first body sent twice.
    std::string GetDataToSend() override { return Json::Object({{"attempt", ++attempts}}).Write(); }
    void SetResponse(const Json& api_data) override {
      // Thrown before the note, so a reply that the record can't use leaves no "stored " behind.
      if (api_data.Has("odd")) throw JsonError("an odd reply");
      events += "stored ";
    }
    std::string& events;
    int attempts = 0;
  };

  Callback<> Note(std::string text) {
    return Unowned{[this, text] { events += text; }};
  }
  // The last callback, "again ", belongs to requests that leave a new attempt to their screen; the
  // others are sent again by the manager and never call it.
  void Post(std::string_view path, bool before_title = false) {
    api.Post(Probe(path, events), Note("done "), Note("failed "), before_title, Note("again "));
  }
  // The lambda captures nothing and takes all it needs as parameters, because it is gone at the
  // end of this statement while its coroutine still runs. The path becomes a string for the same
  // reason: the caller's text may not last as long as the request.
  Work PostAsync(std::string_view path, bool before_title = false) {
    return StartGlobalTask([](ApiManagerTest& test, std::string path, bool before_title) -> Task<> {
      // Indexed by the number of the result, so the order has to be that of APIResult.
      constexpr const char* names[] = {"Failure ", "Success ", "Cancel ", "Retry "};
      test.events += names[int(co_await test.api.PostAsync(Probe(path, test.events), before_title))];
    }(*this, std::string(path), before_title));
  }

  // What the last request led to: its events, then the dialog that is open.
  std::string Outcome() {
    // "stored " alone is not the end, since a callback or a dialog still follows it.
    Reach([this] { return (!events.empty() && events != "stored ") || !Dialog().empty(); });
    const std::string outcome = std::exchange(events, "") + Dialog();
    CloseDialogs();
    return outcome;
  }
  // Closing a dialog may itself call "failed ", so the events are emptied only after the frames in
  // which that happens. This is why a lost connection gives just "1008" as its outcome.
  void CloseDialogs() {
    errors.CloseAllErrorWin();
    Step(0.1, 4);
    events.clear();
  }

  ScriptedTransport server;
  std::string events;
  // The manager sets the server's time from x-time. An answer without this header logs an error,
  // which a test has to allow.
  const Answer done{.headers = {{"x-time", "2024-04-01 12:00:00"}}, .body = R"({"status":0})"};
  const Answer offline{.status = 0, .networkError = "no route"};
};

// One answer of the server, with what is expected from Post and from PostAsync: the events, then
// the code in the dialog.
struct Case {
  const char* name;
  Answer answer;
  const char *post, *postAsync;
  const char* path = "game/any";
  bool before_title = false;
};

TEST_F(ApiManagerTest, EveryOutcomeHasItsDialogAndItsAction) {
  for (const char* error : {"error set server time", "bytes can't be read",
                            "APIクライアントエラー:game/any: an odd reply", "an odd reply", "Fatal Error"})
    AllowError(error);
  const Answer refusal{.body = R"({"status":12345})"};
  const Answer filesAreDue{.body = R"({"status":90002})"};
  // The two ways differ in places. With HTTP 500 Post shows 9376 whatever the body says, with 503
  // only if the body can't be read, while PostAsync goes by the body alone. A reply that is whole
  // although the connection broke is enough for Post but not for PostAsync. A connection lost
  // within 19 seconds is 1008, a later loss or no answer at all is 1007. Before the title a
  // refusal or a lost connection counts as done, so that the title can always be reached.
  const Case cases[] = {
      {"done", {.body = R"({"status":0})"}, "stored done ", "stored Success "},
      {"done, too", {.body = R"({"status":200008})"}, "stored done ", "stored Success "},
      {"refused", refusal, "failed 12345", "Failure 12345"},
      {"refused by HTTP 400", {400, {}, refusal.body}, "failed 12345", "Failure 12345"},
      {"refused by HTTP 500", {500, {}, refusal.body}, "failed 9376", "Failure 12345"},
      {"refused by HTTP 503", {503, {}, refusal.body}, "failed 12345", "Failure 12345"},
      {"a page with HTTP 503", {503, {}, "<html>"}, "failed 9376", "Failure 1003"},
      {"a page with HTTP 400", {400, {}, "<html>"}, "failed 1003", "Failure 1003"},
      {"a page with HTTP 500", {500, {}, "<html>"}, "failed 9376", "Failure 1003"},
      {"nothing", {}, "failed 1003", "Failure 1003"},
      {"a list", {.body = "[]"}, "failed 1003", "Failure 1003"},
      {"no status", {.body = R"({"uid":"u1"})"}, "failed 1003", "Failure 1003"},
      {"status as a text", {.body = R"({"status":"0"})"}, "failed 1003", "Failure 1003"},
      {"the record can't use it", {.body = R"({"status":0,"odd":1})"}, "1113", "Failure 1113"},
      {"cut off", {.body = R"({"sta)", .networkError = "closed"}, "1008", "1008"},
      {"cut off after its end", {.body = R"({"status":0})", .networkError = "closed"}, "stored done ", "1008"},
      {"offline", offline, "1008", "1008"},
      {"offline after 19 s", {0, {}, "", "lost", 19}, "1008", "1008"},
      {"offline after more", {0, {}, "", "lost", 19.1}, "1007", "1007"},
      {"no answer within 30 s", {.delay = 31}, "1007", "1007"},
      {"must not happen twice", offline, "failed 1101", "Failure 1101", "game/gachaRoll"},
      {"nobody misses it", offline, "failed ", "Failure ", "game/externalLinkAccess"},
      {"its screen tries again", offline, "failed 1008", "1008", "game/acceptServiceTerm"},
      {"title, refused", refusal, "stored done ", "stored Success ", "game/title", true},
      {"title, refused without a word", {.body = R"({"status":7,"odd":1})"}, "done ", "Success ", "game/title", true},
      {"title, offline", offline, "done ", "Success ", "game/title", true},
      {"files are due to whoever asks for them", filesAreDue, "failed 90002", "Failure 90002", "game/title"},
      {"and for the key to them", filesAreDue, "failed 90002", "Failure 90002", "debug/getAuthToken"},
  };
  for (const Case& one : cases) {
    // A script for each case, so that no answer of an earlier one is left. Its single answer
    // serves both requests, since the last answer for a path is repeated.
    ScriptedTransport script;
    script.On(one.path, one.answer);
    // In frames of 0.1 seconds and no more than the 30 seconds after which the manager gives up: a
    // delay of 31 gives 300 frames, one of 19 gives 190.
    const int framesOfWaiting = int(std::min(one.answer.delay, 30.) * 10);
    Post(one.path, one.before_title);
    Step(0.1, framesOfWaiting);
    EXPECT_EQ(Outcome(), one.post) << one.name;
    PostAsync(one.path, one.before_title);
    Step(0.1, framesOfWaiting);
    EXPECT_EQ(Outcome(), one.postAsync) << one.name << ", awaited";
    EXPECT_FALSE(api.IsAPIConnecting()) << one.name;
  }
}

// The first two calls and one of the repeated ones are offline. A single press sends both requests
// again: the posted one fails once more, the awaited one gets the fourth answer. After the second
// press the posted request succeeds with its third attempt, which makes five calls.
TEST_F(ApiManagerTest, ALostConnectionCanBeTriedAgain) {
  for (int i = 0; i < 3; ++i) server.On("game/any", offline);
  server.On("game/any", done);
  Post("game/any");
  PostAsync("game/any");
  EXPECT_TRUE(Reach([this] { return Dialog() == "1008"; }));
  Press(1);
  EXPECT_TRUE(Reach([this] { return events == "stored Success " && Dialog() == "1008"; })) << "both were sent again";
  Press(1);
  EXPECT_TRUE(Reach([this] { return events == "stored Success stored done "; }));
  EXPECT_EQ(server.calls.back().body, R"({"attempt":3})");
  EXPECT_EQ(server.calls.size(), 5);
  std::map<std::string, int> attempts;
  // All attempts of a request carry the same key, so the server can tell a repetition from a new
  // request: one key is seen twice, the other three times.
  for (HttpCall& call : server.calls) ++attempts[call.headers["Idempotency-Key"]];
  EXPECT_THAT(attempts, testing::UnorderedElementsAre(testing::Pair(testing::_, 2), testing::Pair(testing::_, 3)));
}

// No callback runs while the dialog asks. Giving up calls "failed ", and so does a dialog that is
// closed from elsewhere, so the caller is not left waiting.
TEST_F(ApiManagerTest, GivingUpLeadsToTheTitle) {
  server.On("game/any", offline);
  server.On("game/acceptServiceTerm", offline);
  Post("game/any");
  Reach([this] { return Dialog() == "1008"; });
  EXPECT_EQ(events, "");
  Press(0);
  EXPECT_EQ(events, "failed ");
  CloseDialogs();

  Post("game/any");
  Reach([this] { return Dialog() == "1008"; });
  errors.CloseAllErrorWin();
  Step(0.1, 4);
  EXPECT_EQ(std::exchange(events, ""), "failed ") << "the dialog was taken away";

  // This path is told of the failure at once, while the dialog is still open. Trying again then
  // calls only "again " and sends nothing by itself, so three posts make three calls.
  Post("game/acceptServiceTerm");
  Reach([this] { return Dialog() == "1008"; });
  Press(1);
  EXPECT_EQ(events, "failed again ");
  EXPECT_EQ(server.calls.size(), 3);
}

// Status 90005 switches the client to the review server and sends the request there once more,
// this time without the password. The caller notices nothing of it.
TEST_F(ApiManagerTest, TheServerMaySendTheClientToTheReviewServer) {
  const Answer other{.body = R"({"status":90005})"};
  server.On("game/any", other);
  server.On("game/any", done);
  Post("game/any");
  EXPECT_EQ(Outcome(), "stored done ");
  ASSERT_EQ(server.calls.size(), 2);
  EXPECT_TRUE(server.calls[0].headers.contains("Authorization"));
  EXPECT_FALSE(server.calls[1].headers.contains("Authorization"));
  EXPECT_TRUE(Util::isReview());

  // On the review server the same status is an ordinary failure. Otherwise the client would be
  // sent there again and again; so each of the two requests makes just one call.
  server.On("game/ever", other);
  for (const char* expected : {"failed 90005", "Failure 90005"}) {
    *expected == 'f' ? Post("game/ever") : void(PostAsync("game/ever"));
    EXPECT_EQ(Outcome(), expected) << "it is there already";
  }
  EXPECT_EQ(server.calls.size(), 4);
}

// The title is first sent to the review server and then refused there. Post still counts that as
// done, PostAsync reports the failure.
TEST_F(ApiManagerTest, OnlyPostKeepsTheTitleGoingOnTheReviewServer) {
  AllowError("error set server time");
  for (int i = 0; i < 2; ++i) {
    server.On("game/title", {.body = R"({"status":90005})"});
    server.On("game/title", {.body = R"({"status":12345})"});
  }
  Post("game/title", true);
  EXPECT_EQ(Outcome(), "stored done ");
  // The first round has left the client on the review server, where 90005 would not move it any
  // more.
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  PostAsync("game/title", true);
  EXPECT_EQ(Outcome(), "Failure 12345");
}

// When a new day has begun or new files are due, an ordinary request is held back and only the
// log-in goes out. Files don't hold anything back at tutorial step 1, before the first download.
// Each case asks four times: both paths, posted and awaited.
TEST_F(ApiManagerTest, ANewDayAndNewFilesComeFirst) {
  server.On("game/any", done);
  server.On("game/login", done);
  struct {
    const char* name;
    int daysSinceLogIn, tutorialStep;
    bool areFilesDue;
    const char* sent;
  } constexpr cases[] = {
      {"a usual day", 0, 11, false, "any any login login "},
      {"a new day", 1, 11, false, "login login "},
      {"new files", 0, 2, true, "login login "},
      {"new files before the first download", 0, 1, true, "any any login login "},
  };
  for (const auto& one : cases) {
    TutorialUtil::SetForceTutorialValue(one.tutorialStep);
    if (one.areFilesDue) ResourceManager::DeleteFile("resource_reservation.z8dedo");
    std::string sent;
    for (const char* path : {"game/any", "game/login"}) {
      for (const bool isAwaited : {false, true}) {
        // The day changes at four in the morning. It is set before every request, so that none
        // depends on what the one before has left.
        GameData::lastCheckTimeDay = DateTime(2024, 4, 1, 4).AddDays(-one.daysSinceLogIn);
        server.calls.clear();
        isAwaited ? void(PostAsync(path)) : Post(path);
        const bool isSent = !server.calls.empty() && server.calls[0].address.ends_with(path);
        // Skips the five letters of "game/".
        if (isSent) sent += fmt::format("{} ", path + 5);
        // A request that is held back gives "Cancel " at once if it is awaited, while a posted one
        // calls nothing. One that was sent has no events yet.
        EXPECT_EQ(events, isAwaited && !isSent ? "Cancel " : "") << one.name;
        events.clear();
        // Only a request that was sent has an outcome to wait for.
        if (isSent) Outcome();
        CloseDialogs();
      }
    }
    EXPECT_EQ(sent, one.sent) << one.name;
  }
}

// The second game/any is on its way when the day turns out to be over. The edit is still sent,
// which makes three calls, but neither reply is stored or calls anything, not even after the
// notice is closed.
TEST_F(ApiManagerTest, AnEditOfTheNightIsSentButNoReplyBeginsAnythingBelowTheNotice) {
  server.On("game/any", done);
  server.On("game/profileUpdate", done);
  Post("game/any");
  Outcome();  // later replies find the list of files read
  Post("game/any");
  GameData::lastCheckTimeDay = DateTime(2024, 3, 31, 4);
  Post("game/profileUpdate");
  Step(0.1, 20);
  EXPECT_EQ(server.calls.size(), 3u);
  EXPECT_EQ(events, "");
  CloseDialogs();
  Step(0.1, 20);
  EXPECT_EQ(events, "") << "nor does it at the title";
}

TEST_F(ApiManagerTest, TellsTheServerWhoAsks) {
  Util::SetDid("device7");
  Util::SetUid("u1");
  Util::SetFileVer(120);
  server.On("game/any", done);
  // Reads the call right after Post, which hands it over without a step. The key is left out
  // because it differs for each request.
  const auto headers = [this] {
    std::string all;
    Post("game/any");
    for (const auto& [name, value] : server.calls.back().headers)
      if (name != "Idempotency-Key") all += fmt::format("{}={} ", name, value);
    return all;
  };
  EXPECT_EQ(headers(),
            "x-did=device7 x-uid=u1 x-appver=1.0.0 x-filever=99999999 x-masterver=99999999 x-os=android "
            "Authorization= ");
  // From this step on the real version of the files is sent; before it, both versions are
  // 99999999.
  TutorialUtil::SetForceTutorialValue(11);
  EXPECT_THAT(headers(), HasSubstr("x-filever=120 x-masterver=0 "));
  EXPECT_THAT(log, Not(Contains(HasSubstr("device7"))));

  const auto hasPassword = [this] { return server.calls.back().headers.contains("Authorization"); };
  using enum Util::ServerEnvironment;
  // Only the review server tells the two ways apart: Post leaves the password out there, PostAsync
  // sends it. The product server gets it from neither.
  for (const auto& [environment, posted, awaited] :
       {std::tuple(Product, false, false), {Review, false, true}, {Develop, true, true}, {QA, true, true}}) {
    Util::InitializeUtilFlag(environment);
    Post("game/any");
    EXPECT_EQ(hasPassword(), posted) << Util::NameOf(environment);
    PostAsync("game/any");
    EXPECT_EQ(hasPassword(), awaited) << Util::NameOf(environment);
  }
}

TEST_F(ApiManagerTest, DevelopersMayLiveInAnotherTime) {
  // A request without data of its own; its body then holds nothing but the time that was set.
  struct Silent : IAPI {
    Silent() : IAPI("game/any", Json()) {}
  };
  server.On("game/any", done);
  // A jump from 2024 to 2030 is a new day, whose notice would hold the requests back.
  api.dev_ignore_date_change_window = true;
  api.SetDevSetTime(DateTime(2030, 5, 6, 7, 8, 9));
  Post("game/any");
  // The clock goes on from the time that was set, so the seconds are left out of the comparison.
  EXPECT_THAT(server.calls.back().body, StartsWith(R"({"attempt":1,"_setTime":"2030-05-06 07:08:)"));
  api.Post(Silent());
  EXPECT_THAT(server.calls.back().body, StartsWith(R"({"_setTime":"2030-05-06 07:08:)"));
  Outcome();
  EXPECT_EQ(store.GetAcutalServerTime().Year(), 2030);

  // The lowest date ends the other time: the body has no _setTime any more, and the next reply's
  // x-time brings back 2024.
  api.SetDevSetTime(DateTime::Min);
  Post("game/any");
  EXPECT_EQ(server.calls.back().body, R"({"attempt":1})");
  Outcome();
  EXPECT_EQ(store.GetAcutalServerTime().Year(), 2024);
}

// The overlay is shared and not counted by request. After 1.5 seconds the fast request has ended
// and the slow one has not, yet IsAPIConnecting is already false, so it does not tell whether all
// replies are in.
TEST_F(ApiManagerTest, TheFirstRequestThatEndsHidesTheOverlayOfAll) {
  AllowError("bytes can't be read");
  AllowError("Fatal Error   1003");
  server.On("game/slow", {.delay = 2});
  server.On("game/fast", {.delay = 1});
  EXPECT_FALSE(api.IsAPIConnecting());
  Post("game/slow");
  Post("game/fast");
  EXPECT_TRUE(api.IsAPIConnecting()) << "in the frame of the tap";
  EXPECT_TRUE(scenes.loading_win->IsActive());
  EXPECT_EQ(scenes.loading_text->GetText(), "Connecting...");
  Step(0.5, 3);
  EXPECT_FALSE(api.IsAPIConnecting());
  EXPECT_FALSE(scenes.loading_win->IsActive());
  EXPECT_EQ(scenes.loading_text->GetText(), "Now Loading...");
}

// The list of files is fetched with what this reply brings.
TEST_F(ApiManagerTest, TheKeyToTheFilesDoesNotWaitForTheirList) {
  // Without the list, which takes 100 seconds here, the three paths get differently far: an
  // ordinary reply is not even stored, the title's is stored but its callback waits, and the key's
  // goes through at once.
  ResourceManager::DeleteFile("Z8FileAssetList.z8dedo");
  server.On("Z8FileAssetList.z8dedo", {.delay = 100});
  server.On("debug/getAuthToken", done);
  server.On("game/title", done);
  server.On("game/any", done);
  for (const auto& [path, expected] :
       {std::pair("game/any", ""), {"game/title", "stored "}, {"debug/getAuthToken", "stored done "}}) {
    Post(path);
    Step(0.1, 5);
    EXPECT_EQ(std::exchange(events, ""), expected) << path;
  }
}

// The reply of the home is held back, unstored, until the master data are loaded. Their file takes
// 100 seconds here, so the test sets the flag itself.
TEST_F(ApiManagerTest, HomeNeedsTheMasterData) {
  server.On(store.title_info->master_name, {.delay = 100});
  server.On("game/home", done);
  Post("game/home");
  Step(0.1, 5);
  EXPECT_EQ(events, "");
  store.end_loadMasterData = true;
  Post("game/home");
  EXPECT_EQ(Outcome(), "stored done ");
}

// The Probe stores nothing of the body, so all that is found below was put there by the manager
// itself, before the callback. Each item type goes to a collection of its own, such as 7 to the
// backgrounds and 9 to the voices. Voice 6 was a favourite before and has to stay one when it is
// received again.
TEST_F(ApiManagerTest, WhatACallBringsIsThereAtOnceWhateverItsKind) {
  store.end_loadMasterData = true;
  store.phonographVoiceInfo->UpdateFavorite(Json::Parse(R"({"voices":[{"id":6,"favorite":true}]})").value());
  server.On("game/any", {.headers = done.headers, .body = R"({"status":0,
      "received_items":[{"type":7,"id":4,"count":1},{"type":8,"id":2,"count":1},{"type":9,"id":5,"count":1},
                        {"type":9,"id":6,"count":1},{"type":10,"id":3,"count":1},{"type":11,"id":8,"count":1}],
      "scenario_status":{"card":{"unlocked_ids":[11],"unread_ids":[11]}}})"});
  Post("game/any");
  EXPECT_EQ(Outcome(), "stored done ");
  EXPECT_TRUE(store.background_info->HasBackground(BackgroundId(4)));
  EXPECT_TRUE(store.shougou_info->HasTitle(ShougouId(2)));
  EXPECT_TRUE(store.phonographVoiceInfo->HasVoice(PhonographId(5)));
  EXPECT_TRUE(store.phonographVoiceInfo->IsFavorite(PhonographId(6)));  // they had it already
  EXPECT_TRUE(store.bgm_info->HasBgm(BgmId(3)));
  EXPECT_TRUE(store.special_illust_info->HasSpecialIllust(SpecialIllustId(8)));
  EXPECT_TRUE(store.scenario_select_info->CharaStoryIsUnlocked(11));
}

// Stopping the task ends only the waiting. The request was sent in the step before, and its reply
// is stored without a "Success " to follow.
TEST_F(ApiManagerTest, AReplyIsStoredEvenIfNobodyWaitsForItAnyMore) {
  AllowError("error set server time");
  server.On("game/any", {.body = done.body, .delay = 1});
  Work asking = PostAsync("game/any");
  Step();
  asking.Stop();
  EXPECT_TRUE(Reach([this] { return !events.empty(); }));
  EXPECT_EQ(events, "stored ");
}

// A scene that sends what the player has arranged as it goes.
struct Sender : Component {
  std::function<void()> send;
  // Runs while the scene is being left, so `send` has to be set by then: calling an empty function
  // throws.
  void OnDestroy() override { send(); }
};

// Four calls are made: two of game/any, the lost one whose dialog is open, and the edit that
// Sender posts as the scene goes. On the way to the title the dialog closes and none of the four
// reports anything, though replies are still to come.
TEST_F(ApiManagerTest, NothingThatWasAskedForBeforeReachesTheTitle) {
  Answer late = done;
  late.delay = 2;
  for (const char* path : {"game/any", "game/profileUpdate", "game/signup"}) server.On(path, late);
  server.On("game/lost", offline);
  GoTo("Home");
  Object::Create("Sender").Add<Sender>().send = [this] { Post("game/profileUpdate"); };
  Post("game/any");
  PostAsync("game/any");
  Post("game/lost");
  ASSERT_TRUE(Reach([this] { return Dialog() == "1008"; }));
  GoTo("Title");
  EXPECT_EQ(events, "");
  EXPECT_EQ(Dialog(), "");
  EXPECT_FALSE(api.IsAPIConnecting());
  EXPECT_EQ(server.calls.size(), 4);
  EXPECT_TRUE(Pending::Any()) << "what was sent still arrives";
  // A request of the device, such as the sign-up, is the exception: its reply is stored and its
  // callback runs although the scene has changed.
  Post("game/signup");
  Step();
  GoTo("Title");
  EXPECT_TRUE(Reach([this] { return events == "stored done "; })) << "whose game it is must be known";
  // Three seconds are more than the delay of two, so the older replies have come in by now and
  // have left nothing.
  Step(0.1, 30);
  EXPECT_EQ(events, "stored done ");
}

// The reply says 12:00 but is read only after a single frame of 10 hours and 1 minute. The time it
// waited has to be added, which gives 22:01; taking x-time as the present would give 12.
TEST_F(ApiManagerTest, AReplyThatWaitedForTheAppDoesNotSetTheClockBack) {
  constexpr double night = 36'060;
  server.On("game/any", done);
  Post("game/any");
  Step(night);
  Outcome();
  EXPECT_EQ(store.GetAcutalServerTime().ToText("d HH"), "1 22");
}

using ConnectingTest = GameTest;

// Requests and scenes share one overlay. The end of the connection comes one step into the loading
// of a scene, so it must not hide the overlay but only leave it to the scene, with the text of
// loading.
TEST_F(ConnectingTest, TheOverlayStaysWhileASceneLoads) {
  ApiManager& api = *ApiManager::Instance();
  api.ShowConnecting(true);
  Step(0.1, 5);
  Render(world, 720, 1280, "connecting");
  Render(world, 720, 1559, "connecting, tall screen");
  scenes.LoadScene("Title");
  Step();
  api.ShowConnecting(false);
  EXPECT_TRUE(scenes.loading_win->IsActive());
  EXPECT_EQ(scenes.loading_text->GetText(), "Now Loading...");
}

}  // namespace
