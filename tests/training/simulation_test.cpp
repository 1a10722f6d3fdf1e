// Whole runs. RUNS=100000 plays that many instead of the usual few.
#include "data/mission/mission_character_table.h"
#include "tests/training/training_test.h"
#include "training/saves/ikusei_save_data.h"
#include "training/saves/save_files.h"

namespace Ikusei {
namespace {

using IkuseiUtil::ParamTypeList;

// RUNS replaces the usual count in each loop here, so RUNS=1000 turns a loop of 1 and one of 400
// alike into 1000.
int Runs(int usual) { return std::getenv("RUNS") ? std::atoi(std::getenv("RUNS")) : usual; }

// Throws instead of using an EXPECT, because it is called from callbacks deep inside a simulated
// run. The exception ends that run at the first breach.
void Require(bool holds, const char* what) {
  if (!holds) throw std::logic_error(what);
}

// What holds after every stage of a run.
class Invariants {
 public:
  // Takes the parameters as they are now for the start of the first part, so it has to be made
  // after StartRun and before the simulator plays.
  explicit Invariants(IkuseiDataManager& data) : data(data), partStart(data.GetCurrentParam()) {}

  void Check() {
    CheckCharacter();
    CheckPartners();
    CheckLimits();
  }

  std::set<IkuEffectType> effectsThatActed;

 private:
  static bool IsWithin(int value, int least, int most) { return value >= least && value <= most; }

  void CheckCharacter() {
    // The exchange yields the part number of the previous check. When it differs, the parameters
    // of that check become the new part's start, so this must come before lastParam is
    // overwritten. If a parameter stood at 120 then and the new part's history holds +10 and -3,
    // it must now be 127.
    if (std::exchange(partNo, data.CurrentPartNo()) != data.CurrentPartNo()) partStart = lastParam;
    lastParam = data.GetCurrentParam();
    for (const ParamType param : ParamTypeList) {
      int sum = partStart.GetVal(param);
      for (const auto& [source, changes] : run.paramHistoryDic.Get(param))
        for (const int change : changes) sum += change;
      Require(sum == lastParam.GetVal(param), "a part's history adds up");
      Require(IsWithin(sum, 0, IkuseiUtil::MaxParamValue()), "parameters are in range");
      Require(IsWithin(data.GetCommuLevel(param), 1, data.MaxCommuLevel()), "levels are in range");
    }
    Require(IsWithin(data.Stamina(), 0, data.MaxStamina), "stamina is in range");
    Require(IkuseiUtil::CheckConditionParamCode(int(data.Condition())), "there is a condition");

    const std::vector<CharacteristicId>& held = run.possessCharacteristicList;
    // Uniqueness and score are looked at only when the number of characteristics differs from that
    // of the previous check.
    if (std::exchange(heldCount, held.size()) == held.size()) return;
    Require(std::set(held.begin(), held.end()).size() == held.size(), "characteristics are unique");
    // Copied first, because run refers to the live state and the recalculation overwrites the
    // score there.
    const int score = run.characteristicScore;
    data.RecalculateCharacteristicScore();
    Require(score == run.characteristicScore, "their score is up to date");
  }

  void CheckPartners() {
    for (const int love : run.partnerCharacterLoveValues) Require(IsWithin(love, 0, 100), "love is in range");
    // Love is checked after each stage, but who joins only at the start of a turn.
    if (data.CurrentTiming() != IkuSkillTriggerTime::turn_start) return;
    for (const ParamType commu : ParamTypeList)
      for (const PartnerType partner : data.GetJoinedPartners(commu))
        Require(!data.HasPartnerCold(partner), "nobody joins with a cold");
  }

  void CheckLimits() {
    // A limit of 0 means that the skill may act without limit.
    for (const auto& [key, skill] : run.skillInfoDic)
      Require(skill.data.limit == 0 || skill.activationCount <= skill.data.limit, "skills keep their limits");
    // Gathers the effect types of the skills that acted, so that the test can count over all runs
    // which ones were met.
    for (const int key : run.activatedSkillIdxSet)
      for (const SkillEffect& effect : run.skillInfoDic.Get(key).effectList)
        effectsThatActed.insert(effect.effect_type);
    for (const auto& [id, count] : run.occurrenceEpiIdDic) {
      // A limit_num below 1 counts as 1, so a sub episode with 0 there may still occur once.
      const int limit = std::max(Manager::Store().iku_epi_table->GetInfo(id).limit_num, 1);
      Require(!data.IsSubEpi(id) || count <= limit, "sub episodes keep their limits");
    }
    // Items are remembered by key once they are seen as Used, and from then on another state is a
    // breach, even many stages later.
    for (const auto& [key, item] : run.itemInfoDic) {
      if (data.GetItemState(item) == ItemStateType::Used) usedItems.insert(key);
      Require(!usedItems.contains(key) || data.GetItemState(item) == ItemStateType::Used, "a used item stays used");
    }
  }

  IkuseiDataManager& data;
  // Bound to the live state, so checks see changes without fetching it again. It must stay
  // declared after data, which its initializer reads.
  const IkuseiDataStorage& run = data.State();
  ParamValue partStart, lastParam;
  int partNo = 1;
  size_t heldCount = 0;
  std::set<int> usedItems;
};

class SimulationTest : public TrainingTest {
 protected:
  struct Killed {};

  // Plays from the start or from a save, and returns the last state.
  static Bytes Play(const RunSetup& setup, int seed, const Bytes& save, const std::function<void(Bytes)>& onSave) {
    IkuseiDataManager data;
    // An empty save means a new run.
    save.empty() ? data.StartRun(setup) : data.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(save), setup);
    // Set after the start or resume, so the callback hears only of saves made while the simulator
    // plays.
    data.onSave = onSave;
    RunSimulator simulator(data, seed);
    simulator.findScript = SampleScript;
    // A save made at ShowPartSelect belongs to a part whose result is already reported, so play
    // goes on with the next part. With current part 2 that is 3, and with other timings it is 2
    // itself.
    const bool hasReported = data.ComebackTiming == ComebackTimingType::ShowPartSelect;
    simulator.Play({IkuPartId(int(data.CurrentPartID()) + hasReported)});
    return data.Encode({}, false);
  }
};

TEST_F(SimulationTest, RunsKeepTheirInvariantsAndMeetEverything) {
  std::set<IkuEffectType> effects;
  std::set<IkuEpiId> episodes;
  std::vector<int> best, scores;
  for (int seed = 0; seed < Runs(400); ++seed) {
    IkuseiDataManager data;
    data.StartRun(SampleSetup(seed));
    Invariants invariants(data);
    RunSimulator simulator(data, seed);
    simulator.findScript = SampleScript;
    simulator.afterStage = [&] { invariants.Check(); };
    ASSERT_NO_THROW(simulator.Play({})) << "seed " << seed << ", turn " << data.GetCurrentTurnSerialNumber();

    ASSERT_EQ(data.State().elapsedTurnSerialNoList.size(), 48) << "seed " << seed;
    // Moves over only the types that are not in the set yet, so its size counts distinct effects
    // over all seeds.
    effects.merge(invariants.effectsThatActed);
    for (const auto& [id, count] : data.State().occurrenceEpiIdDic) episodes.insert(id);
    best.push_back(std::ranges::max(data.GetCurrentParam().ToList()));
    scores.push_back(data.GetTotalScore());
  }
  EXPECT_EQ(effects.size(), 21);
  EXPECT_GT(episodes.size(), 150);

  std::ranges::sort(best);
  std::ranges::sort(scores);
  // After sorting, the indices pick the lower tenth, the median and the upper tenth: 40, 200 and
  // 360 for 400 runs.
  const size_t n = best.size();
  fmt::print("{} runs: best parameter {} / {} / {}, score {} / {} / {}, {} episodes\n", n, best[n / 10], best[n / 2],
             best[n * 9 / 10], scores[n / 10], scores[n / 2], scores[n * 9 / 10], episodes.size());
}

TEST_F(SimulationTest, LongerRunsAwakenRarerFormsAndEveryFormCanBeHad) {
  constexpr int parts = 4, formsOfACharacter = 10;
  const int runs = Runs(400);
  std::array<int, parts> rarities{}, commonForms{};  // after each part
  std::set<int> forms;
  for (int seed = 0; seed < runs; ++seed) {
    IkuseiDataManager data;
    data.StartRun(SampleSetup(seed));
    RunSimulator simulator(data, seed);
    simulator.findScript = SampleScript;
    // Called at the end of a part. It records the form the character would have now, and answers
    // with the following part as the sole candidate. Part numbers begin at 1, hence the
    // subtraction for the index.
    simulator.report = [&](bool) {
      const auto& form = store.mission_character_table->GetInfo(data.GetCurrentKakuseiId());
      const size_t part = size_t(data.CurrentPartNo() - 1);
      rarities[part] += int(form.rarity);
      commonForms[part] += form.rarity == Manager::Rarity::n;
      // The last digit tells the forms of one character apart, so 23 and 33 count as the same form
      // of two characters.
      forms.insert(int(form.id) % formsOfACharacter);
      return std::vector{IkuPartId(int(data.CurrentPartID()) + 1)};
    };
    simulator.Play({});
  }
  EXPECT_EQ(forms.size(), formsOfACharacter);
  // With less_equal as the order, equal neighbours count as unsorted, so the sums must rise
  // strictly from part to part.
  EXPECT_TRUE(std::ranges::is_sorted(rarities, std::less_equal())) << fmt::format("{}", fmt::join(rarities, " "));
  // For 400 runs the bounds are more than 80 common forms after the first part, fewer than 16
  // after the second, and fewer than 4 after the last two together.
  EXPECT_GT(commonForms[0], runs / 5);
  EXPECT_LT(commonForms[1], runs * 4 / 100);
  EXPECT_LT(commonForms[2] + commonForms[3], runs / 100);
}

TEST_F(SimulationTest, EverySaveIsSafeAndEncodesAsItWas) {
  for (int seed = 0; seed < Runs(1); ++seed) {
    const RunSetup setup = SampleSetup(seed);
    // Keeps the store's items in step with the setup of this seed while its saves are checked.
    store.user_training_data->use_items = setup.use_items;
    Play(setup, seed, "", [&](const Bytes& save) {
      const auto record = IkuseiSaveData::GetRootAsIkuseiSaveData(save);
      IkuseiDataManager resumed;
      resumed.ResumeRun(record, setup);
      Require(IkuseiUtil::IsSafe(record), "the save is safe");
      // Compares byte for byte, so a field that is lost or altered by decoding and resuming shows
      // up.
      Require(resumed.Encode(record.save_timing, true) == save, "it encodes as it was");
    });
  }
}

// The same rolls lead to the same end only if nothing was lost or doubled on the way.
TEST_F(SimulationTest, ARunThatIsKilledAgainAndAgainEndsAsOneThatWasNot) {
  for (int seed = 0; seed < Runs(7); ++seed) {
    const RunSetup setup = SampleSetup(seed);
    Random chance(seed);
    Bytes save, end;
    // Each pass goes on from the last save and is killed at a later one, until a pass reaches the
    // end and returns a state that is not empty.
    while (end.empty()) try {
        // Play gets a copy, because the callback replaces save while Play still holds its
        // reference. The countdown is drawn anew for each pass.
        end = Play(setup, seed, Bytes(save), [&, saves = chance.Int(3, 12)](Bytes bytes) mutable {
          // Stored before the throw, so the next pass begins further on. With a countdown of 3,
          // two saves pass and the third is kept and kills the run.
          save = std::move(bytes);
          if (--saves == 0) throw Killed();
        });
      } catch (const Killed&) {
      }
    const auto outcome = [](const Bytes& bytes) {
      const IkuseiDataStorage run = IkuseiSaveData::GetRootAsIkuseiSaveData(bytes).state;
      return std::tuple(run.currentParam.ToList(), run.stamina, run.possessCharacteristicList, run.dropItemList,
                        run.partnerCharacterLoveValues);
    };
    EXPECT_EQ(outcome(end), outcome(Play(setup, seed, "", nullptr))) << "seed " << seed;
  }
}

TEST_F(SimulationTest, TheServerTakesEveryReportAndAwakensAFormThatTheHintsRankBest) {
  Connect();
  for (int seed = 0; seed < Runs(10); ++seed) {
    SCOPED_TRACE(seed);
    server->SetNow(server->Now().AddDays(1));
    // Ten seeds go through the seven spots and then repeat the first three.
    StartOnServer(std::array{3, 4, 5, 6, 7, 23, 30}[size_t(seed % 7)]);
    IkuseiDataManager data;
    // Reads the setup from the store, so the reply to the start must have been stored before.
    data.StartRun(RunSetup::FromStore());
    RunSimulator simulator(data, seed);
    simulator.findScript = SampleScript;
    Json reply;
    // Posts each part's result and plays on with the candidates the server offers, or with none at
    // the end. The last reply stays in the outer variable for the checks below.
    simulator.report = [&](bool endsRun) {
      reply = Post(Manager::TrainingPartEndApi(data.GetPartResultInfo(), endsRun));
      return endsRun ? std::vector<IkuPartId>() : Server::FromJson<std::vector<IkuPartId>>(reply["part_id_candidates"]);
    };
    simulator.Play({});

    const Json& character = reply["mission_character"];
    // Compares scores instead of ids, because several forms may share the best score.
    EXPECT_EQ(data.CalcKakuseiScore(MissionCharaId(character.Int("mission_char_id"))),
              data.CalcKakuseiScore(data.GetKakuseiHintInfo().at(0).id));
    EXPECT_EQ(character.Int("score"), data.GetTotalScore());
    EXPECT_EQ(std::ssize(reply["normal_items"].Items()), data.GetDropNum(DropItemType::Normal));
  }
}

}  // namespace
}  // namespace Ikusei
