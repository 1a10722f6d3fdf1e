// The commands with which a walk arranges its servers and its player.
#include "core/files.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/items/rewards.h"
#include "data/player/tutorial_util.h"
#include "server/base/players.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "tools/walk/device.h"
#include "tools/walk/ledger.h"
#include "tools/walk/session.h"
#include "tools/walk/snapshot.h"
#include "training/rules/ikusei_debug.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

namespace Walks {

using Manager::RewardType;

// Text stays a string even when it looks like a number: 12 as text is the string "12", while a
// bare 12 goes through the JSON parser and becomes a number. What doesn't parse throws the
// parser's message.
static Json ToValue(const Target& word) {
  if (word.isText) return word.name;
  OrError<Json> value = Json::Parse(word.name);
  return value ? std::move(*value) : throw std::runtime_error(value.error());
}

// The developers' switches of a training run. 0 switches one off.
static void Force(const std::string& what, int value) {
  if (Util::IsBundleIdProduct())
    throw std::runtime_error("this needs a developers' build: write `developer` before the game is opened");
  Ikusei::IkuseiDebug& debug = Ikusei::IkuseiDebug::Edit();
  if (what == "episode") {
    // One number serves two switches: -1 sets SkipEpisode and leaves the id at 0, 5 clears it and
    // sets id 5, and 0 clears both.
    debug.SkipEpisode = value < 0;
    debug.EpisodeId = Ikusei::IkuEpiId(std::max(value, 0));
  } else if (what == "result") {
    debug.CommuResult = Ikusei::CommuResultType(value);
  } else if (what == "turn") {
    debug.SetStartTurnNo = value > 0;
    debug.StartTurnNo = value;
  } else if (what == "params") {
    debug.IsParamDebug = value > 0;
    debug.DebugParamValues.fill(value);
  } else if (what == "condition") {
    debug.Condition = Ikusei::ConditionType(value);
  } else if (what == "stamina") {
    debug.IsStaminaDebug = value > 0;
    debug.DebugStaminaValue = value;
  } else if (what == "greeting") {
    Manager::DataManager::Instance()->mahousha_debug->SetDebugGreeting(value > 0);
  } else {
    throw std::runtime_error(fmt::format("a run has no switch {}", what));
  }
}

// Each command is registered with the number of words that may follow it, or with the least and
// the most; the handlers index words on the strength of that. Those that go through Arrange, such
// as give, state and call, need running servers and a player.
void Session::AddArrangements() {
  walk_.Add("force", 2, [](Words words) { Force(words[0].name, int(ToNumber(words[1].name))); });
  walk_.Add("server", 1, Walk::anyNumber, [this](Words words) { TellServers(words); });
  walk_.Add("player", 1, 3, [this](Words words) { AddPlayer(words); });
  walk_.Add("give", 2, 3, [this](Words words) { Give(words); });
  walk_.Add("snapshot", 0, [this](Words) { WriteSnapshot(); });
  walk_.Add("setting", 2, [](Words words) {
    const std::optional<int> number = Strings::ToInt(words[1].name);
    number ? Util::SaveInt(words[0].name, *number) : Util::SaveString(words[0].name, words[1].name);
    Util::Save();
  });
  walk_.Add("tutorial", 1, [](Words words) {
    TutorialUtil::DeleteKobetsuTutorial(TutorialUtil::KobetsuType(Strings::ToInt(words[0].name).value()));
  });
  walk_.Add("notice", 2, [this](Words words) {
    Arrange([&](Server::Call& call) { call.Notify(words[0].name, ToValue(words[1])); });
  });
  walk_.Add("state", 2,
            [this](Words words) { Arrange([&](Server::Call& call) { call.Edit(words[0].name, ToValue(words[1])); }); });
  walk_.Add("ledger", 0, Walk::anyNumber,
            [this](Words words) { Arrange([&](Server::Call& call) { Log::Info("{}", CheckLedger(call, words)); }); });
  walk_.Add("call", 1, 2, [this](Words words) {
    const Server::Endpoint* endpoint = Server::FindEndpoint(words[0].name);
    if (!endpoint) throw std::runtime_error("there is no such endpoint");
    Arrange([&](Server::Call& call) { endpoint->Answer(call); }, words.size() > 1 ? ToValue(words[1]) : Json::Object());
  });
}

// ---- the servers

// Another walk may have the port: process numbers come again soon on some machines.
void Session::StartServers() {
  // With port_ at 8000 the ports 8000 to 8009 are tried, and the tenth failure is thrown on. port_
  // keeps the one that worked, so a later `server up` begins with it. Every runtime_error counts
  // as a failed attempt, not just a port in use.
  constexpr int mostAttempts = 10;
  const std::filesystem::path network = BuildFolder() / "content/network", given = place_.home / "given_files";
  for (int attempt = 1; !servers_; ++attempt) {
    try {
      servers_.emplace(place_.home / "players.sqlite", network, port_);
    } catch (const std::runtime_error&) {
      if (attempt == mostAttempts) throw;
      ++port_;
    }
  }
  // A prepared device has the files as they were built.
  copy_file(network / "Tables/Z8FileAssetList.z8dedo", given, std::filesystem::copy_options::skip_existing);
  // Because skip_existing keeps the first copy, a second start with the same home still takes the
  // versions from the list as it was at the first, even if a build has replaced it meanwhile.
  servers_->Game().KeepFileVersions(given);
  setenv("SERVERS", fmt::format("http://127.0.0.1:{}", port_).c_str(), 1);
  servers_->Game().SetNow(Now());
  servers_->Game().Seed(memory_.seed);
}

// Every other request finds nothing, as on a server that somebody else has just begun to write.
static void KnowOnly(const std::string& file, Server::FaultyServer& server) {
  constexpr int always = std::numeric_limits<int>::max();
  const Json replies = Json::Parse(Files::Read(file).value()).value();
  for (const auto& [path, reply] : replies.Members())
    server.AnswerBadly({.path = path, .times = always, .body = reply.Write()});
  server.AnswerBadly({.times = always, .httpStatus = 404});
}

// `down` and `up` come before the test for running servers, as they must work without them. A
// first word that is none of the commands is the path of a request to be answered badly, and
// NAME=VALUE words give the details.
void Session::TellServers(Words words) {
  if (words[0].name == "down") return servers_.reset();
  if (words[0].name == "up") return StartServers();
  if (!servers_) throw std::runtime_error("the servers are down");
  if (words[0].name == "replies") return KnowOnly(words.back().name, servers_->Game());
  if (words[0].name == "prompt") return servers_->Game().EndDelays();
  if (words[0].name == "time") return MoveClock(words.back().name);
  if (words[0].name == "release") return servers_->Game().Release();
  if (words[0].name == "event") {
    servers_->Game().TurnOnEvents(words.size() > 1 ? words[1].name : "");
    // TurnOnEvents has to come first, so that the device gets the master data as it is with the
    // events on.
    return InstallMasterData(servers_->Game().MasterData(), servers_->Game().MasterVersion());
  }
  Json answer = Json::Object({{"path", words[0].name == "next" ? "" : words[0].name}});
  for (const Target& word : words.subspan(1)) {
    // Only the first = divides, so a value may hold more of them. `httpStatus=500` sets the number
    // 500, while a value that isn't JSON, such as `body=oops`, is kept as a string.
    const size_t middle = word.name.find('=');
    if (middle == word.name.npos) throw std::runtime_error(fmt::format("{} is not NAME=VALUE", word.name));
    const std::string value = word.name.substr(middle + 1);
    answer.Set(word.name.substr(0, middle), Json::Parse(value).value_or(Json(value)));
  }
  servers_->Game().AnswerBadly(Server::BadAnswer::FromJson(answer));
}

void Session::MoveClock(const std::string& to) {
  const std::optional<DateTime> date = to.starts_with('+') || to.starts_with('-') ? std::nullopt : DateTime::Parse(to);
  // Both forms end as a shift of memory_.now. A date is turned into its distance from Now(): at
  // 10:00, a date of 12:30 that day adds 2:30. Text that has a sign or isn't a date is read by
  // ToSpan.
  memory_.now = memory_.now + (date ? *date - Now() : ToSpan(to));
  servers_->Game().SetNow(Now());
}

// ---- the player

void Session::Arrange(const std::function<void(Server::Call&)>& rule, const Json& body) {
  // The rules catch their callers' locals by reference, and ReadPossessions uses the result right
  // after the call, so a rule has to have run when this returns.
  if (!servers_ || Util::Uid().empty()) throw std::runtime_error("this needs a player and running servers");
  servers_->Game().SetNow(Now());  // until the game is opened, no frame does so
  servers_->Game().Arrange(Util::Uid(), rule, body);
}

// Adds a player who has accepted the terms, and owns nothing but the cards of the first draw.
static std::string AddNewcomer(Server::GameServer& server, const std::string& name, const std::string& did) {
  std::string uid;
  // The first call has no uid, since the player doesn't exist yet; the next one runs as that
  // player. The three endpoints are answered in this order and share one body.
  server.Arrange("", [&](Server::Call& call) { uid = Server::AddNewPlayer(call, did).uid; });
  const auto begin = [&](Server::Call& call) {
    call.State<Server::Profile>().player_name = name;
    for (const char* path : {"game/acceptServiceTerm", "game/tutorialGachaRoll", "game/tutorialGachaReflect"})
      Server::FindEndpoint(path)->Answer(call);
  };
  server.Arrange(uid, begin, Json::Object({{"service_term_id", 1}, {"save_data_flag", false}}));
  return uid;
}

// With a backup id and its password the player has another device, and can move from there to this one.
void Session::AddPlayer(Words words) {
  // Three words are a name, a backup id and a password. With two, the last may be `newcomer` or
  // `without-files`; a prepared player otherwise gets the news marked as seen and the files
  // linked.
  const bool isElsewhere = words.size() > 2;
  const std::string did = isElsewhere ? "their other device" : "this device";
  const bool isNew = words.back().name == "newcomer";
  const std::string uid = isNew ? AddNewcomer(servers_->Game(), words[0].name, did)
                                : servers_->Game().AddPreparedPlayer(words[0].name, did);
  if (isElsewhere) {
    const auto setPassword = [&](Server::Call& call) { call.players.SetPassword(uid, words[1].name, words[2].name); };
    // This returns before SignIn, so the device keeps whatever identity it has.
    return void(servers_->Game().Arrange(uid, setPassword));
  }
  SignIn(uid, did);
  if (!isNew) SeeNews(servers_->Game());
  if (words.back().name != "without-files") LinkFiles(BuildFolder() / "content/network");
}

void Session::Give(Words words) {
  static const OrderedMap<std::string, RewardType> kinds = {
      {"item", RewardType::item},
      {"card", RewardType::partnerKyara},
      {"character", RewardType::missionKyara},
      {"exp", RewardType::exp},
      {"background", RewardType::background},
      {"title", RewardType::title},
      {"voice", RewardType::phonograph_voice},
      {"music", RewardType::bgm},
      {"illustration", RewardType::special_illust},
      {"special-voice", RewardType::special_voice},
  };
  Manager::RewardInfo reward{.type = kinds.at(words[0].name), .id = ToValue(words[1]).Int(), .count = 1};
  if (words.size() > 2) reward.count = ToValue(words[2]).Int();
  // Exp has no id, so its amount is given in the id's place: `give exp 500` is read as id 500 and
  // count 1, and becomes id 0 and count 500. A third word is overwritten here.
  if (reward.type == RewardType::exp) reward.count = std::exchange(reward.id, 0);
  Arrange([&](Server::Call& call) { call.Grant(reward); });
}

void Session::WriteSnapshot() {
  Arrange(
      [this](Server::Call& call) { (void)Files::Write(walk_.Results() + ".snapshot.txt", SnapshotOf(call.player)); });
}

// Records what the player owns at the walk's end, less what every prepared player has.
void Session::ReadPossessions() {
  if (!servers_ || Util::Uid().empty() || memory_.hasMetChance) return;
  Numbers owned, usual;
  Arrange([&](Server::Call& call) { owned = PossessionsOf(call); });
  // The baseline is a fresh prepared player on the same server. SignIn isn't called for it, so the
  // device stays with the walk's own player.
  const std::string other = servers_->Game().AddPreparedPlayer("ソラ", "another device");
  servers_->Game().Arrange(other, [&](Server::Call& call) { usual = PossessionsOf(call); });
  for (const std::string& possession : usual) owned.erase(possession);
  RecordedMoment end = Moment(endOfWalk);
  end.Compare(owned);
  end.Write();
}

}  // namespace Walks
