// What a player is told once is shown once, whatever happens on the way. A prepared player plays random steps: the real
// server and the client's own store, popup queue and list of what has been seen, but no windows. Meanwhile the game is
// killed, and replies are lost. A sequence after which something is missing, or came twice, is shortened and printed.
//
//   TEST_SECONDS=600 build/tests --gtest_filter='*ToldOnce*'               plays ten minutes with each seed
//   TEST_STEPS='Run:5 Device:0' build/tests --gtest_filter='*ToldOnce*/0'  plays this sequence
#include "core/text.h"
#include "data/data_manager.h"
#include "data/home/login_bonus_info.h"
#include "data/player/player_main_info.h"
#include "data/player/rank_table.h"
#include "data/player/shown_rank.h"
#include "data/player/tutorial_util.h"
#include "data/shops/mana_shop.h"
#include "net/account_api.h"
#include "net/home_api.h"
#include "popup/popup_steps.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "server/base/players.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/tasks/titles.h"
#include "tests/caulis/dungeon_run.h"
#include "tests/resources/built_content.h"
#include "util/storage/files.h"
#include "util/storage/user_data.h"

namespace {

using namespace Server;
using CaulisEvent::DungeonRunTest;
using Manager::PopupManager, Manager::Store;
namespace SeenReplies = Manager::SeenReplies;
using Type = PopupManager::PopupType;

// ---- what can happen

enum class Act {
  Title,
  Run,
  Exploration,
  Ordeal,
  Draw,
  Notice,
  Home,
  OtherTab,
  Presents,
  NextDay,
  EventEnd,
  Device,
  GiveUp
};
// In the order of Act: ToText uses the act as an index here, and ReadSteps turns the position of a
// name back into an act. A new act needs its name at the same place.
constexpr std::string_view names[] = {"Title",    "Run",      "Exploration", "Ordeal",   "Draw",   "Notice", "Home",
                                      "OtherTab", "Presents", "NextDay",     "EventEnd", "Device", "GiveUp"};

struct Step {
  Act act{};
  int fate = 0;  // what goes wrong, and when: see Fault. 0: nothing
};
using Steps = std::vector<Step>;

// After so many requests and windows the game is killed, or a reply is lost and the title comes. The new start may fail
// in the same way.
struct Fault {
  // One fate for no fault, and 10 moments * 2 kinds of end * 6 choices for the new start. Fate 35,
  // for example, gives 34: moments is 34 % 10 = 4, isOnlyLost is 3 % 2 = 1, and again is 34 / 20 -
  // 1 = 0, so the new start is struck at its very first moment.
  static constexpr int kinds = 1 + 10 * 2 * 6;
  // Not explicit, so that a step's fate can be assigned to a Fault as it is. A negative value of
  // moments or again means that nothing happens.
  Fault(int fate = 0) : moments((fate - 1) % 10), isOnlyLost((fate - 1) / 10 % 2), again((fate - 1) / 20 - 1) {
    if (fate == 0) moments = again = -1;
  }
  // Counts down with each request or window: with moments at 4, four calls return false and the
  // fifth returns true. Then moments is -1 and it does not strike again until it is set anew.
  bool Strikes() { return moments >= 0 && moments-- == 0; }
  int moments;
  bool isOnlyLost;
  int again;
};

// Writes the form that TEST_STEPS takes, such as "Run:5 Device:0 ".
std::string ToText(const Steps& steps) {
  std::string text;
  for (const Step& step : steps) text += fmt::format("{}:{} ", names[size_t(step.act)], step.fate);
  return text;
}

Steps ReadSteps(std::string_view text) {
  Steps steps;
  for (const std::string_view word : Strings::Split(text, " ")) {
    const std::vector<std::string_view> parts = Strings::Split(word, ":");
    // Skips whatever is not a pair, such as an empty piece after the last space.
    if (parts.size() == 2)
      steps.push_back({Act(std::ranges::find(names, parts[0]) - names), Strings::ToInt(parts[1]).value()});
  }
  return steps;
}

// Has no base class on purpose: the catch for std::exception in ViolationIn must not take it, as
// Play has to catch it and start the game again.
struct GameEnds {};  // it was killed, or has gone to the title
// Passes through Play, which catches GameEnds alone, and ends the sequence in ViolationIn. The
// first word of its message is the kind that Shortened compares.
struct Violation : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// ---- what there is to tell

std::string TextOf(Json item) {  // the same each time that it is told
  // Things are counted by their text, so a part that differs between two tellings would make one
  // thing look like two.
  if (item.IsObject()) item.Set("notice", nullptr);
  return item.Write();
}

// Names the things that one popup tells of. Both sides use it, replies for what is owed and
// windows for what was shown, so the names match. A story part of {"main":[5]} becomes "main 5",
// and a list of another type gives its number and the item.
std::vector<std::string> ThingsIn(Type type, const Json& told) {
  std::vector<std::string> things;
  if (type == Type::Story || type == Type::Highscore) {
    for (const auto& [kind, list] : told.Members())
      for (const Json& item : list.Items()) things.push_back(fmt::format("{} {}", kind, TextOf(item)));
  } else if (type == Type::EventVoteResult) {
    things.push_back("vote " + told["event_id"].Write());
  } else if (type == Type::TrainingAuto) {
    // A mere flag, so it has one fixed name and may be shown once in a whole sequence.
    things.push_back("automatic training");
  } else if (type != Type::Task && type != Type::RankPack && told.IsList()) {
    for (const Json& item : told.Items()) things.push_back(fmt::format("{} {}", int(type), TextOf(item)));
  }
  return things;
}

// Gathers what a reply obliges the client to show. Paths that the reply lacks are passed over.
std::vector<std::string> ThingsIn(const Json& reply) {
  std::vector<std::string> things;
  for (const auto& [type, path] : {std::pair(Type::Highscore, "highscore_rewards"),
                                   {Type::Spot, "spot"},
                                   {Type::Story, "story"},
                                   {Type::Title, "!title"},
                                   {Type::ExchangeItem, "user/exchange_item_info"},
                                   {Type::TaskCaulisReceived, "!taskCaulisReceived"},
                                   {Type::TrainingAuto, "training_auto_released_flag"}})
    if (const Json* told = FindAt(reply, path)) std::ranges::copy(ThingsIn(type, *told), std::back_inserter(things));
  // Both lists give the same name to the same pack, so a pack that is in both is owed once.
  // ShowHomesNotices uses this name too.
  for (const char* packs : {"rankup_packs", "user/first_time_purchasable_packs"})
    if (const Json* told = FindAt(reply, packs))
      for (const Json& pack : told->Items()) things.push_back("pack " + pack["shop_pack_id"].Write());
  return things;
}

// The place is where home's reply holds the bonus, and the notice is the name under which it is
// noted as seen.
struct Bonus {
  std::string_view place, notice;
};
constexpr Bonus dailyBonuses[] = {{"login_bonus/daily", "login_bonus"},
                                  {"login_bonus/limited_pass", "login_bonus/limited_pass/0"}};

// ---- the player

class ToldOnceTest : public DungeonRunTest, public testing::WithParamInterface<int> {
 protected:
  ToldOnceTest() {
    // The path has to be set before the managers are made, so that they find this test's own
    // folder.
    Util::SetDataPath(folder);
    Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
    Object& managers = Object::Create("Managers");
    managers.Add<Manager::ErrorManager>();
    managers.Add<Manager::SceneManager>();
    managers.Add<Manager::ResourceManager>();
    managers.Add<Manager::DataManager>();
    popups = managers.Add<PopupManager>();
    // Show is static and reaches the test through this pointer.
    current = this;
  }
  ~ToldOnceTest() override {
    (void)Files::Delete(folder);
    Util::SetDataPath("");
  }

  void SetUp() override {
    DungeonRunTest::SetUp();
    BuiltContent::LoadTables(server->MasterData());
    SetParty(700, true);
    Start(1);
    PlayToTheEnd();
    // Kept as text, because EndOrdeal reports this same ordeal each time that it is played.
    ordeal = ReportBody();
    Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
    Ask("game/standInPurchase", R"({"shop_item_id":22,"price":300})");  // a pass, which gives something every day
    Arrange([&](Call& call) {
      if (GetParam() % 2) {  // just before the ranks that bring packs
        call.State<Params>().rank = 23;
        call.State<Params>().rankExp = call.Master<Manager::RankTable>().GetInfoByRank(23).sum_exp;
      }
      // Plenty of everything, since a step that the server refuses for want of something would
      // count as a violation.
      call.State<Params>().tp.points = 900;
      call.State<Params>().maxCards = 900;
      call.State<Items>().counts[freeStones] = 9000;
      call.Edit("login_bonus/isOff", false);
      // Comes last, so that it holds all the changes above. Each sequence starts from a copy of
      // this state.
      prepared = call.player.Saved();
    });
  }

  // ---- the client

  Json Ask(const std::string& path, const std::string& body = "{}") {
    // The key names this reply in the lists of what has been seen. It goes on counting through all
    // sequences, so no key comes twice. The x-seen header tells the server which earlier replies
    // the player has seen.
    const std::string key = fmt::format("k{}", ++lastKey), seen = SeenReplies::Lately();
    const Json reply =
        Json::Parse(
            server
                ->Answer(
                    {path, {{"x-did", did}, {"x-uid", uid}, {"idempotency-key", key}, {"x-seen", seen}}, Bytes(body)})
                .body)
            .value();
    if (reply.Int("status") != 0) throw Violation(fmt::format("refused: {} {}", path, reply["debug"].Write()));
    // Comes before the loss is decided: what the server told in a lost reply is still owed, and
    // has to come again later.
    Owe(reply);
    const bool isLost = fault.Strikes();
    Trace(fmt::format("{} {}{}, seen: {}", key, path, isLost ? ", lost" : "", seen));
    if (isLost) throw GameEnds();
    // Reached only if the reply arrived, which proves that the server got the list. After a loss
    // the list stays, and goes out again with the next request.
    SeenReplies::ForgetTold(seen);
    if (path == "game/login") Manager::LogInApi().SetResponse(reply);
    (path == "game/home" ? SeenReplies::ofHome : SeenReplies::arrived)->push_back(key);
    for (const char* params : {"user/params", "user_params"})
      if (const Json* told = FindAt(reply, params); told && path != "game/home")
        Store().main_info->UpdateParamData(*told);
    popups->SetPopup(reply, false, key);
    return reply;
  }

  // A window that tells of them.
  void Open(const std::vector<std::string>& things) {
    // One window is one moment for the fault, however many things it tells of; with nothing to
    // tell, no window opens and no moment passes. If the game is killed in it, its things do not
    // count as shown and must come again. This only sets isKilled: the callers have to check it,
    // and throw.
    if (isKilled || things.empty()) return;
    Util::Save();
    isKilled = fault.Strikes();
    for (const std::string& thing : things) {
      Trace(thing + (isKilled ? ", killed" : ""));
      if (!isKilled) ++shown[thing];
    }
  }

  static void Trace(const std::string& event) {
    if (std::getenv("TEST_STEPS")) fmt::print("{}\n", event);
  }

  static Task<> Show(Json told) {
    std::vector<std::string> things = ThingsIn(current->type, told);
    if (current->type == Type::Story) {  // whose window tells of the spots, too
      const auto spots = current->popups->GetData(Type::Spot);
      for (const Json& entry : spots) std::ranges::copy(ThingsIn(Type::Spot, entry), std::back_inserter(things));
      current->Open(things);
      // The story's window has told of these, so they leave the queue; otherwise their own step
      // would show them a second time.
      for (const Json& entry : spots) current->popups->Close(Type::Spot, entry.Items().size());
    } else {
      current->Open(things);
    }
    co_return;
  }

  void ShowPopups() {
    // Fetched before any window opens, and noted as seen at the end. A kill in between throws past
    // that line, so the server learns nothing and tells it all again.
    const SeenReplies::Keys arrived = SeenReplies::arrived;
    Manager::PlayerMainInfo& player = *Store().main_info;
    if (player.rank != player.last_rank) {
      Open({fmt::format("rank {}", player.rank)});
      if (isKilled) throw GameEnds();
      // Saved after the window has closed. If the game is killed before, the ranks still differ at
      // the next start and the window comes again.
      Manager::ShownRank::Save(player.last_rank = player.rank);
    }
    for (Manager::PopupStep step : Manager::PopupSteps()) {
      if (!step.type) continue;
      // Show gets just the data, so it reads the type from this member.
      type = *step.type;
      if (type == Type::RankPack)
        step = Manager::SilentPackStep();
      else
        step.show = Show;
      StartGlobalTask(popups->Run(step));
      // Thrown here, after the task has been run, and not from within Show.
      if (isKilled) throw GameEnds();
    }
    SeenReplies::NoteAll(SeenReplies::arrived, arrived);
    Util::Save();
  }

  std::string TodaysThing(const Bonus& bonus) {
    // The date makes each day's bonus a thing of its own, as in "login_bonus/daily of 08/12".
    return fmt::format("{} of {}", bonus.place, server->Now().ToText("MM/dd"));
  }

  void ShowLoginBonuses() {
    for (const Bonus& bonus : dailyBonuses) {
      if (!FindAt(home, bonus.place)) continue;
      Open({TodaysThing(bonus)});
      if (isKilled) throw GameEnds();
      // Noted after the window, never before: a kill during the window must leave the bonus
      // untold.
      SeenReplies::NoteNotice(bonus.notice);
    }
  }

  void ShowHomesNotices() {
    for (const auto& pack : Store().ManaShopPackInfo->GetNotificationInfo()) {
      Open({fmt::format("pack {}", int(pack.Id))});
      if (isKilled) throw GameEnds();
      Store().ManaShopPackInfo->ClearNotification(pack.Id);
      SeenReplies::Note(pack.notice);
    }
    std::vector<std::string> epilogues;  // which share a window
    // Takes the list and leaves it empty, so a second visit home does not show the same epilogues
    // again.
    for (const int id : std::exchange(Store().caulis_epilogue_ids, {}))
      epilogues.push_back(fmt::format("epilogue {}", id));
    Open(epilogues);
    if (isKilled) throw GameEnds();
    SeenReplies::NoteNotice("user/caulis_epilogue_ids");
    if (Util::HasKey(Util::PPKeys::STAMP_REWARDS_TO_TELL)) Open({"stamps"});
    if (isKilled) throw GameEnds();
    // Follows the check for a kill, so that a note which nobody has read stays on the device.
    Util::Delete(Util::PPKeys::STAMP_REWARDS_TO_TELL);
    SeenReplies::NoteAll(SeenReplies::ofHome, SeenReplies::ofHome);
    Util::Save();
  }

  // On another tab, home's reply arrives and its popups are shown, but its notices wait. Its
  // replies then stay unnoted until a visit on home's own tab.
  void GoHome(bool isOnItsTab = true) {
    home = Ask("game/home", R"({"finish_ikusei_tutorial_flag":true})");
    Manager::HomeApi().SetResponse(home);
    ShowLoginBonuses();
    ShowPopups();
    if (isOnItsTab) ShowHomesNotices();
  }

  void Begin() {
    // The title starts with fresh data, so that nothing is left of the player from before the
    // restart.
    Store().main_info = Manager::PlayerMainInfo();
    Ask("game/login");
    GoHome();
  }

  void EmptyDevice() {
    Util::DeleteUserData();
    // The player has long finished the tutorial, but an empty device does not know that.
    TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
    Util::Save();
  }

  void Kill() {  // only what has been saved is left
    // /dev/null is no folder, so nothing can lie below it. Going there and back drops what is only
    // in memory, and the next look reads the saved files again.
    Util::SetDataPath("/dev/null/killed");
    std::ignore = Util::HasKey("");
    Util::SetDataPath(folder);
  }

  // Runs an act, and starts the game again if the act ends it. The second fault is armed before
  // the new start and used up by the exchange, so one step has at most two faults and this
  // recursion comes to an end.
  void Play(const std::function<void()>& act) try { act(); } catch (const GameEnds&) {
    // A lost reply alone leads to the title with the memory intact; a strike in a window kills the
    // game whichever kind was drawn.
    if (isKilled || !fault.isOnlyLost) Kill();
    isKilled = false;
    fault.moments = std::exchange(fault.again, -1);
    Play([&] { Begin(); });
  }

  // ---- what they do

  void ReachNextRank() {
    Arrange([](Call& call) {
      Params& player = call.State<Params>();
      // One point below the next rank, so that whatever experience comes next raises it.
      player.rankExp = call.Master<Manager::RankTable>().GetInfoByRank(player.rank + 1).sum_exp - 1;
    });
  }

  void Report(const std::string& path, const std::string& body) {
    Ask(path, body);
    ShowPopups();
    GoHome();
  }

  // Judges by the last reply from home, so a step that opens or closes a run has to end with a new
  // one.
  bool IsRunOpen() const { return home["user"]["training_data"].Int("status") != 0; }
  // Starts a run if none is open, then reports it. A run that is still open, because a fault came
  // before its report, is reported from the save on the device.
  void EndRun() {
    if (IsRunOpen() && !Util::HasKey("run")) return GiveUp();  // its save is on another device
    if (!IsRunOpen()) {
      Ask("game/trainingStart", R"({"resin_id":23,"party_no":1,"friend_slot_type":-1,"items":[]})");
      // Goes from 110 up to 250 and back to 100, so that neighbouring runs have different results.
      const int param = 100 + 10 * (++runs % 16);
      Util::SaveString("run", fmt::format(R"({{"resin_id":23,"part_id":2301,"param":[{0},{0},{0},{0},{0}],"tokusei":[1],
          "drop_n":0,"drop_r":0,"read_episodes":[],"actions":{{}},"special_command":{{}},"kakusei_flag":true}})",
                                          param));
      // Saved before the report goes out, so a kill from here on leaves a run that can still be
      // reported.
      Util::Save();
      ReachNextRank();
    }
    Report("game/trainingPartEnd", Util::LoadString("run"));
  }

  bool IsEventOn() const { return home.Has("event") && home["event"].Int("event_type", 0) == 16; }
  bool IsOrdealOpen() const { return IsEventOn() && home["event"].Bool("caulis_dungeon_start_flag"); }
  void EndOrdeal() {
    if (!IsEventOn()) return;
    if (!IsOrdealOpen())
      Arrange([&](Call& call) {
        // Puts the run back as it was when the ordeal's report was written, since that report fits
        // no other. The device has to be the present one, as the player may have moved since.
        call.State<Caulis>().run = FromJson<Caulis>(prepared["caulis"]).run;
        call.State<Caulis>().run->device = did;
      });
    Report("game/caulisDungeonResult", ordeal);
  }

  void Explore() {
    if (!IsEventOn()) return;
    const auto& open = home["event"]["caulis_explore_slot_finish_time"].Items();
    if (open.empty()) {
      ReachNextRank();
      // An exploration whose time is already up, so it can be ended at once in slot 1.
      Arrange([](Call& call) { call.State<Caulis>().explorations = {{1, 1, false, call.now}}; });
    }
    Report("game/caulisExploreEnd", R"({"slot_id":1})");
  }

  void GiveUp() {
    if (IsRunOpen()) Ask("game/trainingStop");
    if (IsOrdealOpen()) Ask("game/caulisDungeonStop");
    GoHome();
  }

  void EarnTitles() {
    Arrange([](Call& call) {
      TitleTallies& tallies = call.State<TitleTallies>();
      tallies.isOff = false;
      for (const IraiType type : {IraiType::ikusei, IraiType::yakusai, IraiType::login}) tallies.counts[type] += 5;
    });
    // Any request would do: the server gets its chance to count the titles and to tell of them.
    Ask("game/externalLinkAccess", R"({"news_id":1})");
    ShowPopups();
  }

  void Draw() {
    Ask("game/gachaRoll", R"({"id":12})");
    ShowPopups();
  }

  // Of an epilogue and keys, of a vote, or of stamps.
  void GetNotice() {
    ++notices;
    // Takes turns by the remainder: 90001 is a vote, 90002 an epilogue with keys, 90003 stamps.
    Arrange([&](Call& call) {
      if (notices % 3 == 0) return call.Notify("user/stamp_rally_present_flag", true);
      if (notices % 3 == 1) return call.Notify("event_vote_result", Json::Object({{"event_id", notices}}));
      call.Notify("user/caulis_epilogue_ids", Json::ItemList{notices});
      call.Notify("user/exchange_item_info", Json::ItemList{notices});
    });
    // Owed from here on and not from a reply, so a notice that the server never passes on is found
    // as well.
    if (notices % 3 == 0) owed.insert("stamps");
    if (notices % 3 == 1) {  // the next one takes the place of a vote that nobody has asked about
      // A vote that has been shown stays owed, which does no harm, since it has its count.
      std::erase_if(owed, [&](const std::string& thing) { return thing.starts_with("vote") && shown[thing] == 0; });
      owed.insert(fmt::format("vote {}", notices));
    }
    if (notices % 3 == 2)
      owed.insert({fmt::format("epilogue {}", notices), fmt::format("{} {}", int(Type::ExchangeItem), notices)});
  }

  void MoveToOtherDevice() {
    // What this reply tells is not shown on the old device, so the new one has to show it.
    Ask("game/home");  // the player has got a password there
    // Each move makes an id that was not used before in the sequence.
    did += "'";
    Arrange([&](Call& call) { call.players.Find(uid)->did = did; });
    EmptyDevice();
    Begin();
  }

  void Wait(int days) {
    Pass(TimeSpan::FromDays(days));
    Begin();
  }

  void Do(Act act) {
    switch (act) {
      case Act::Title:
        return EarnTitles();
      case Act::Run:
        return EndRun();
      case Act::Exploration:
        return Explore();
      case Act::Ordeal:
        return EndOrdeal();
      case Act::Draw:
        return Draw();
      case Act::Notice:
        return GetNotice();
      case Act::Home:
        return GoHome();
      case Act::OtherTab:
        return GoHome(false);
      case Act::Presents:
        // Home is asked for, but nothing is shown, so its news has to come again.
        return void(Ask("game/home"));
      case Act::NextDay:
        return Wait(1);
      case Act::EventEnd:
        return Wait(5);
      case Act::Device:
        return MoveToOtherDevice();
      case Act::GiveUp:
        return GiveUp();
    }
  }

  // ---- what must hold

  void Owe(const Json& reply) {
    for (const std::string& thing : ThingsIn(reply)) owed.insert(thing);
    for (const Bonus& bonus : dailyBonuses)
      if (FindAt(reply, bonus.place)) owed.insert(TodaysThing(bonus));
    // Taken from the player's state, so a title that no reply mentions is missed, too.
    for (const int title : State<Collections>().titles)
      if (!titlesBefore.contains(title)) owed.insert(fmt::format("{} {}", int(Type::Title), title));
  }

  void Check() {
    // Only the final rank is owed, since several ranks gained at once share a window.
    if (const int rank = State<Params>().rank; rank > rankBefore) owed.insert(fmt::format("rank {}", rank));
    for (const std::string& thing : owed)
      if (shown[thing] == 0) throw Violation("missing: " + thing);
    for (const auto& [thing, count] : shown)
      if (count > 1 && thing != "stamps") throw Violation("twice: " + thing);
    Arrange([](Call& call) {
      const Json states = call.player.Saved();
      // Reads each saved part back in, so a state that cannot be read comes to light as well.
      for (const auto& [name, saved] : states.Members()) FindSavedState(name)->read(saved);
      // After the last logins the server must know that all was seen, and keep nothing more to
      // tell.
      if (!states["notices"]["list"].Items().empty()) throw Violation("kept: " + states["notices"].Write());
      if (!states["results"]["last"].Members().empty()) throw Violation("kept: a result");
    });
  }

  void BeginSequence() {
    // The same time and seed for each sequence, so that the same steps give the same result.
    // Shortened and TEST_STEPS rely on this.
    server->SetNow(start);
    server->Seed(1);
    did = "phone";
    server->Arrange("", [&](Call& call) {
      call.players.Delete(uid);
      Player& player = call.players.Add(uid, did);
      for (const auto& [name, saved] : prepared.Members()) player.Edit(name, saved);
    });
    EmptyDevice();
    runs = 0;
    notices = 90'000;  // no real story or vote has such a number
    // Cleared before Begin, so that no fault from the sequence before strikes the first login.
    fault = {};
    isKilled = false;
    owed.clear();
    shown.clear();
    titlesBefore = State<Collections>().titles;
    rankBefore = State<Params>().rank;
    Begin();
  }

  // Plays the steps from a fresh start and returns what went wrong, or an empty text. Any standard
  // exception counts, not just a Violation.
  std::string ViolationIn(const Steps& steps) try {
    BeginSequence();
    for (const Step& step : steps) {
      // Replaces what is left of the step before: a fault whose moment never came is dropped.
      fault = step.fate;
      Play([&] { Do(step.act); });
    }
    // The end runs without faults, so that everything still owed has a fair chance to be shown.
    fault = {};
    if (IsRunOpen()) EndRun();
    if (IsOrdealOpen()) EndOrdeal();
    // What was seen goes to the server with the next request, so the last windows need further
    // logins before the server can forget them.
    for (const int days : {5, 0, 0}) Wait(days);
    Check();
    return "";
  } catch (const std::exception& violation) {
    return violation.what();
  }

  // Leaves out steps, then faults, as long as the same kind of violation remains. The kind is the
  // first word, such as "missing:", so the shorter sequence may lack a different thing than the
  // first did.
  Steps Shortened(Steps steps) {
    const auto kindIn = [&](const Steps& some) {
      const std::string violation = ViolationIn(some);
      return violation.substr(0, violation.find(' '));
    };
    const std::string kind = kindIn(steps);
    // Goes backwards, so that removing a step does not move those still to be tried.
    for (size_t i = steps.size(); i-- > 0;) {
      Steps fewer = steps;
      fewer.erase(fewer.begin() + std::ptrdiff_t(i));
      if (kindIn(fewer) == kind) steps = std::move(fewer);
    }
    // Tries each step without its fault, and puts the fault back if the violation goes away or
    // changes its kind.
    for (Step& step : steps)
      if (const int fate = std::exchange(step.fate, 0); fate != 0 && kindIn(steps) != kind) step.fate = fate;
    return steps;
  }

  // The process number keeps tests that run side by side out of each other's files.
  const std::string folder = fmt::format("/dev/shm/told_once_{}", getpid());  // each save would await a disk
  Ref<PopupManager> popups;
  std::string did = "phone", ordeal;
  Json prepared, home;
  Fault fault;
  bool isKilled = false;  // while a window was open
  Type type{};            // of the popups that are being shown
  int rankBefore = 0, lastKey = 0, runs = 0, notices = 0;
  std::set<int> titlesBefore;
  std::set<std::string> owed;
  std::map<std::string, int> shown;
  static inline ToldOnceTest* current = nullptr;
};

TEST_P(ToldOnceTest, WhateverHappens) {
  if (const char* steps = std::getenv("TEST_STEPS")) {
    EXPECT_EQ(ViolationIn(ReadSteps(steps)), "");
    return;
  }
  const char* const wished = std::getenv("TEST_SECONDS");
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(wished ? std::atoi(wished) : 3);
  Random chance(GetParam() + 1);
  int played = 0;
  // The time is checked between sequences, so the last one may run past the end.
  for (; std::chrono::steady_clock::now() < end; ++played) {
    Steps steps(size_t(chance.Int(2, 10)));
    for (Step& step : steps)
      step = {Act(chance.Int(0, int(std::size(names)))), std::max(0, chance.Int(-60, Fault::kinds))};
    const std::string violation = ViolationIn(steps);
    if (violation.empty()) continue;
    fmt::print("{}\n  TEST_STEPS='{}'\n", violation, ToText(steps));
    const Steps fewer = Shortened(steps);
    // Played once more for its message, which may differ from the one printed above.
    ADD_FAILURE() << ViolationIn(fewer) << "\n  TEST_STEPS='" << ToText(fewer) << "'";
    break;
  }
  fmt::print("{} sequences\n", played);
}

// Seeds 0 to 3; the odd ones start just before the ranks with packs, so TEST_STEPS needs a seed of
// the same parity to repeat a failure.
INSTANTIATE_TEST_SUITE_P(Seeds, ToldOnceTest, testing::Range(0, 4));

}  // namespace
