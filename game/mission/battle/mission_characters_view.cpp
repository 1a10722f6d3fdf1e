/*
 * Moves the leader, at place 0, and the members through camp, field and outcome by scheduling
 * calls on the shared Playback. Initialize makes the figures over several frames, and they must
 * all exist before the other methods run, because some of these index fighters without a check.
 * PlayAnimation queues the camp and the field if the schedule asks for them, and the result in
 * every case; SkipToResult queues the result alone. Cut-ins and the leaders' battle hide and show
 * figures in between.
 */
#include "mission/battle/mission_characters_view.h"

#include "mission/battle/mission_mini_chara.h"

namespace Mission {

static const KnownComponent<MissionCharactersView> knownMissionCharactersView;

// Indexed by place; the leader doesn't go to the field.
static constexpr Vec2 campPlaces[] = {{184, -270},  {-250, -108}, {-152, -43},  {-49, -99},   {-216, -316},
                                      {-125, -232}, {-5, -312},   {-249, -507}, {-168, -438}, {-67, -503}};
static constexpr Vec2 beforeFieldPlaces[] = {{},           {-652, 160},  {-548, 219},  {-444, 154},  {-660, -168},
                                             {-563, -100}, {-455, -179}, {-636, -487}, {-551, -418}, {-451, -493}};
static constexpr Vec2 fieldPlaces[] = {{},           {-276, 274}, {-172, 333},  {-68, 268},   {-276, -168},
                                       {-179, -100}, {-71, -179}, {-273, -586}, {-188, -517}, {-88, -592}};

static Vec2 OutsideCamp(int place) {
  // Each figure waits 600 to the left of its spot in the camp: the leader's x of 184 becomes -416.
  constexpr Vec2 moveInWidth{600, 0};
  return campPlaces[place] - moveInWidth;
}

static void PlayStep() { PlaySE("mission_step_se"); }

// The third of a position stands in front, the second behind.
static int SortOrderOf(int place) {
  // Positions lie 300 apart and the shifts stay within 100, so their figures don't mix: a position
  // of value 1 gives its first, second and third 300, 200 and 400, one of value 2 gives 600, 500
  // and 700.
  constexpr int shifts[] = {0, 0, -100, 100};
  return place == 0 ? 100 : int(PositionOf(place)) * 300 + shifts[OrderOf(place)];
}

Task<> MissionCharactersView::Initialize(const Playback& shown) {
  playback = &shown;
  return MakeFighters();
}

Task<> MissionCharactersView::MakeFighters() {
  for (int place = 0; place < places; ++place) {
    auto& fighter = Instantiate<MissionMiniChara>(miniCharaParent.Get());
    fighter.Initialize(*playback, place, OutsideCamp(place), SortOrderOf(place));
    // The particle gets the x distance to the third of the same position: place 1 at -276 gets
    // 208, as its third stands at -68, and the third itself gets 0.
    const int third = FirstPlaceOf(PositionOf(place)) + 2;
    if (place > 0) fighter.InitAttackParticle(fieldPlaces[third].x - fieldPlaces[place].x);
    fighters.emplace_back(fighter);
    co_await NextFrame();
  }
}

void MissionCharactersView::ForAll(const auto& action, int from) const {
  for (size_t place = size_t(from); place < fighters.size(); ++place) action(*fighters[place], int(place));
}

void MissionCharactersView::PlayAnimation() {
  const Schedule& schedule = playback->schedule;
  if (schedule.playBaseCamp)
    PlayBaseCamp();
  else
    fighters[0]->object.SetActive(false);  // the leader stays in the camp
  if (schedule.playBattleField) PlayBattlefield();
  AnimateResult(schedule.result + 944 * filmFrame);
}

void MissionCharactersView::PlayBattlefield() {
  const Schedule& schedule = playback->schedule;
  playback->At(schedule.camp + 265 * filmFrame, [this] {
    ForAll(
        [](MissionMiniChara& member, int place) {
          member.MoveInBattlefield(beforeFieldPlaces[place], fieldPlaces[place]);
          member.SetEnableSerif(true);
        },
        1);
    PlayStep();
  });
  ForAll(
      [this, &schedule](MissionMiniChara& member, int place) {
        // The scheduled call keeps a reference to the figure, which therefore has to live until
        // the playback is over.
        for (const auto& [time, action, phase] : playback->battle.own[place].actionList)
          playback->At(schedule.camp + time, [&member, action] { member.ActionBattle(action); });
      },
      1);
  for (int phase = 1; phase <= playback->battle.lastCutInPhase; ++phase) PlayPhase(phase);
}

void MissionCharactersView::PlayBaseCamp() {
  const double camp = playback->schedule.camp;
  playback->At(0, [this] {
    ForAll([](MissionMiniChara& fighter, int) { fighter.MoveInBaseCamp(); });
    PlayStep();
  });
  playback->At(camp + 2, [this] { fighters[0]->ActionLeaderSkill(); });
  playback->At(camp + 194 * filmFrame, [this] {
    ForAll([this](MissionMiniChara& fighter, int place) {
      // Slot 0 belongs to the camp; PlayPhase takes the slots from 1 on.
      fighter.PlaySkillBuffParticle(playback->battle.own[place].buffParticle[0]);
    });
  });
  playback->At(camp + 227 * filmFrame, [this] { fighters[0]->MoveOutBaseCamp(); });
  playback->At(camp + 231 * filmFrame, [this] {
    ForAll([](MissionMiniChara& member, int) { member.MoveOutBaseCamp(); }, 1);
    PlayStep();
  });
}

void MissionCharactersView::PlayPhase(int phase) {
  const auto active = playback->battle.GetActivateSkillCharaInfoList(phase);
  const double start = playback->schedule.Phase(phase);
  if (!active.empty()) {
    // The speaker is drawn while scheduling, and the draw needs a list that isn't empty. The call
    // below copies the list, because this local one is gone when the phase starts.
    const CharaId speaker = active[size_t(Random::Shared().Int(0, int(active.size())))]->charaId;
    playback->At(start, [this, active, speaker] {
      for (const MissionCharacterInfo* member : active) fighters[size_t(member->place)]->PlaySkillBeforehandParticle();
      PlayVoice(speaker, "mission_skill_1");
    });
  }
  // Stands outside the check for an empty list: the effects of a phase go to all members, not just
  // to those whose skill it was.
  playback->At(start + 3.4, [this, phase] {
    ForAll([this, phase](MissionMiniChara& member,
                         int place) { member.PlaySkillBuffParticle(playback->battle.own[place].buffParticle[phase]); },
           1);
  });
}

void MissionCharactersView::AnimateResult(double delayedTime) {
  const bool isWin = playback->battle.isWin;
  playback->At(delayedTime, [this] {
    ForAll([](MissionMiniChara& fighter, int place) {
      // Puts the figure back outside the camp, wherever the battle or a skip has left it, so that
      // the walk-in starts from there.
      fighter.SkipToResult(OutsideCamp(place));
      fighter.MoveInBaseCamp();
    });
    PlayStep();
  });
  // After a skip delayedTime is 0, so the leader reacts at frame 82 and the members at 91, with
  // the same spacing as in a full playback.
  playback->At(delayedTime + 82 * filmFrame, [this, isWin] { fighters[0]->Finish(isWin); });
  playback->At(delayedTime + 91 * filmFrame,
               [this, isWin] { ForAll([isWin](MissionMiniChara& member, int) { member.Finish(isWin); }, 1); });
}

void MissionCharactersView::SkipToResult() {
  ForAll([](MissionMiniChara& fighter, int place) { fighter.SkipToResult(OutsideCamp(place)); });
  AnimateResult(0);
}

void MissionCharactersView::ShowAllCharacter(bool isShown) {
  ForAll([isShown](MissionMiniChara& fighter, int place) {
    fighter.SetFigureShown(isShown);
    // Returning members get a new idle motion; the leader's motion is left alone.
    if (isShown && place > 0) fighter.SetRandomIdle();
  });
}

void MissionCharactersView::ShowCharacter(PositionType position, bool isShown) {
  for (int order = 0; order < 3; ++order) fighters[size_t(FirstPlaceOf(position) + order)]->SetFigureShown(isShown);
}

void MissionCharactersView::StopContinuationParticle() {
  ForAll([](MissionMiniChara& member, int) { member.StopEffects(); }, 1);
}

void MissionCharactersView::Describe(Description& d) {
  using T = MissionCharactersView;
  d.Members<&T::miniCharaParent>();
}

}  // namespace Mission
