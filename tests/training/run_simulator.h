// RunSimulator: plays a run without a scene, through the stages that the presenter calls, for a player who rests when
// tired and otherwise goes where the partners are. Chance is drawn anew for each step from the seed and the run's
// place, so a run that is resumed meets the same rolls as one that never stopped.
#pragma once

#include "data/training/ikusei_util.h"
#include "data/training/random_manager.h"
#include "training/rules/episode_script.h"
#include "training/rules/ikusei_data_manager.h"

namespace Ikusei {

// Play is the loop: it draws the chance for a stage, lets Run carry it out and goes on with the
// stage that Run returns. Most stages end in Show, which saves and works off their notices. The
// caller keeps the data manager alive, and sets the functions below before Play.
class RunSimulator {
 public:
  RunSimulator(IkuseiDataManager& data, int seed) : data(data), seed(seed) {}

  std::function<const story::StoryInfo*(const std::string& fileName)> findScript;  // null: the episode is left out
  std::function<std::vector<IkuPartId>(bool endsRun)> report;                      // returns the parts that follow
  std::function<std::optional<StageResult>()> modesAction;  // nothing: the player takes a common action
  std::function<void()> afterStage;

  // For a manager that has been started or resumed. partsOnServer: the parts of which the server awaits one.
  void Play(std::vector<IkuPartId> partsOnServer) {
    serversParts = std::move(partsOnServer);
    Stages::Open(data);
    for (Stage stage = data.IsComeback ? Resume() : Stage::OnStartScenario; stage != Stage::None;) {
      // A stage can come again within a turn. The detail tells the visits apart: two unused items
      // and one special action give 12, and 11 after an item is used, so the second visit does not
      // repeat the rolls of the first.
      DrawChanceFor(int(stage), data.GetUnUseItemNum() + 10 * data.State().actionNumDic.Get(KeyActionType::Special));
      stage = Run(stage);
      if (afterStage) afterStage();
    }
  }

 private:
  using Stage = ComebackTimingType;

  Stage Resume() {
    // Either an episode was cut short, and the listed ones are played from there, or the run goes
    // on at a stage with the notices still queued.
    const auto [stage, isInEpisode] = Stages::OnComeback(data, serversParts, false);
    if (isInEpisode) return PlayEpisodes({data.GetElectionEpisodeList(), stage});
    if (stage == Stage::OnTheWayActionSelect) Stages::OnTheWayActionSelect(data);
    return Show({.next = stage});
  }

  // Returns the next stage; None at the end of the run.
  Stage Run(Stage stage) {
    switch (stage) {
      case Stage::OnStartScenario:
        return Show(Stages::OnStartScenario(data));
      case Stage::OnStartPart:
        return Show(Stages::OnStartPart(data));
      case Stage::OnStartTurn:
        return Show(Stages::OnStartTurn(data));
      case Stage::OnStartActionSelect:
        return Show(Stages::OnStartActionSelect(data));
      case Stage::OnTheWayActionSelect:
        return Show(Act());
      case Stage::OnEndActionSelect: {
        // Without a result here, the sub-turn's form of the stage supplies it.
        const std::optional<StageResult> result = Stages::OnEndActionSelect(data);
        return Show(result ? *result : Stages::OnEndActionSelectSubTurn(data));
      }
      case Stage::OnStartBeforeFrameEpisode:
        return PlayEpisodes(Stages::OnStartBeforeFrameEpisode(data));
      case Stage::OnEndBeforeFrameEpisode:
        Stages::OnEndBeforeFrameEpisode(data);
        return Stage::OnStartAfterFrameEpisode;
      case Stage::OnStartAfterFrameEpisode:
        return PlayEpisodes(Stages::OnStartAfterFrameEpisode(data));
      case Stage::OnEndAfterFrameEpisode:
        return Show(Stages::OnEndAfterFrameEpisode(data));
      case Stage::OnSubTurn:
        return Show(Stages::OnSubTurn(data));
      case Stage::OnEndTurn:
        return Show(Stages::OnEndTurn(data));
      case Stage::OnEndPart:
        return Show(Stages::OnEndPart(data));
      case Stage::OnEndScenario: {
        const Stage next = Show(Stages::OnEndScenario(data));
        Stages::ShowPartResult(data);
        return next;
      }
      case Stage::ShowPartResult:
        if (Stages::ShowPartResult(data).isEndSpot) return Stage::CallPartResultAPIAndEndFinish;
        // The report comes before the save, so a save that names ShowPartSelect means that the
        // report was made. The parts themselves are not in it; a resumed run gets them through
        // Play.
        serversParts = Report(false);
        data.SaveData(Stage::ShowPartSelect);
        return Stage::ShowPartSelect;
      case Stage::ShowPartSelect:
        Stages::ShowPartSelect(data, serversParts);
        return Stage::OnStartPart;
      case Stage::CallPartResultAPIAndEndFinish:
        Report(true);
        return Stage::None;
      case Stage::None:
        return Stage::None;
    }
  }

  // Without a report function the next part is the following number, such as 2302 after 2301.
  std::vector<IkuPartId> Report(bool endsRun) {
    Stages::StoreReport(data);
    return report ? report(endsRun) : std::vector{IkuPartId(int(data.CurrentPartID()) + 1)};
  }

  // Saves the whole result before the first notice is applied, and again after each one. A run
  // stopped in between thus finds only the notices that are still to be applied.
  Stage Show(const StageResult& result) {
    Stages::Save(data, result);
    while (data.RemainingNoticeNum() > 0) {
      const NoticeInfo notice = data.DequeueRemainigNotice();
      data.CountGain(notice);
      if (const auto episode = Stages::ApplyNotice(data, notice)) PlayEpisode(*episode, Stage::OnEndActionSelect);
      data.SaveData(result.next);
    }
    return result.next;
  }

  // ---- the player

  StageResult Act() {
    // The roll stands last, so it uses up a number only for an unused item while stamina is below
    // its maximum. Another order would change all later rolls of the step.
    for (const auto& [key, item] : data.State().itemInfoDic)
      if (data.GetItemState(item) == ItemStateType::UnUsed && data.Stamina() < data.MaxStamina &&
          RandomManager::Judge(8))
        return Stages::UseItem(data, key);
    // The roll gives 0 to 34, so the limit lies between 20 and 54: below 20 the player rests in
    // any case, from 54 on not at all.
    if (data.Stamina() < 20 + RandomManager::RollDice(35)) return Stages::ExecRest(data, Stages::PrepareRest(data));
    if (auto stage = modesAction ? modesAction() : std::nullopt) return *std::move(stage);
    return Stages::ExecCommu(data, ChooseCommu());
  }

  // Two points for each partner, and an odd bonus of 1, 3, 5 or 7 for the seed's favourite, which
  // therefore never ties with another. Seed 7 favours index 2 with a bonus of 3: that outweighs
  // one partner more elsewhere, but not two. Among equals the first in the list wins.
  ParamType ChooseCommu() {
    const ParamType favourite = IkuseiUtil::ParamTypeList[size_t(seed % 5)];
    return std::ranges::max(IkuseiUtil::ParamTypeList, {}, [&](ParamType commu) {
      return 2 * data.GetJoinedPartners(commu).size() + (commu == favourite ? size_t(1 + seed / 5 % 4 * 2) : 0);
    });
  }

  // ---- episodes

  Stage PlayEpisodes(const FrameEpisodes& frame) {
    // A jump to turn 1 drops the frame's remaining episodes and its next stage.
    for (const IkuEpiId id : frame.episodes)
      if (PlayEpisode(id, frame.next)) return Stage::OnStartTurn;
    return frame.next;
  }

  // Returns whether it has sent the run back to turn 1.
  bool PlayEpisode(IkuEpiId id, Stage timing) {
    const story::StoryInfo* story = findScript ? findScript(data.GetEpisodeFileName(id)) : nullptr;
    // An episode without a script is cleared as if it had been played, so it does not stay queued.
    if (!story) {
      data.ClearCurrentEpisodeData(id);
      return false;
    }
    // The last argument is true when the save already names this episode as current, which means
    // it is being resumed.
    EpisodeScript script(data, id, *story, timing, data.CurrentEpisodeId() == id);
    while (script.Step()) {
      // Drawn for each command by its Id, so an episode resumed in its middle rolls as if it had
      // been played from the start.
      DrawChanceFor(int(id), script.Current().Id);
      PlayCommand(script);
    }
    DrawChanceFor(int(id), story::noCommand);
    script.Finish();
    data.ClearCurrentEpisodeState();
    return script.GoesToTurnStart();
  }

  void PlayCommand(EpisodeScript& script) {
    using Selection = story::SelectionCommandType;
    if (script.IsGain()) {
      if (const auto skills = script.Gain().skills) Show(*skills);
    } else if (const auto* choice = script.Command().As<Selection::Show>()) {
      const auto answers = choice->Messages();
      // Empty answers are not offered and are expected behind the filled ones: 右, 左 and an empty
      // one leave two, so the roll is 0 or 1 and Select gets 1 or 2.
      const int chosen = RandomManager::RollDice(int(answers.size()) - int(std::ranges::count(answers, "")));
      script.Select(std::stoi(choice->paramName), chosen + 1, answers[size_t(chosen)]);
    } else if (const auto* bet = script.Command().As<Selection::Probability>()) {
      script.Select(std::stoi(bet->paramName), RandomManager::Judge(bet->prob1) ? 2 : 1, bet->message1);
    } else if (script.Command().As<story::OtherCommandType::EndScript>()) {
      script.Stop();
    }
  }

  // ---- chance

  void DrawChanceFor(int step, int detail) {
    // Starts from zero, so nothing depends on how many numbers earlier steps used. Each value is
    // mixed before the next joins, so swapped values give another result; the cast keeps a
    // negative one from filling the upper half with ones.
    chance = 0;
    for (const int value : {seed, data.GetCurrentTurnSerialNumber(), int(data.InSubTurn()), step, detail})
      chance = Next() ^ uint32_t(value);
  }

  // The splitmix64 generator: the state moves on by a constant, wrapping at 64 bits, and the
  // result is a scrambled copy of it.
  uint64_t Next() {
    uint64_t bits = chance += 0x9e3779b97f4a7c15;
    bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
    bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
    return bits ^ bits >> 31;
  }

  IkuseiDataManager& data;
  const int seed;
  std::vector<IkuPartId> serversParts;
  uint64_t chance = 0;
  // Gives 0 to sides - 1, so sides may not be zero. It holds this, so a simulator has to stay
  // where it was built.
  const RandomManager::Source dice{[this](int sides) { return int(Next() % uint64_t(sides)); }};
};

}  // namespace Ikusei
