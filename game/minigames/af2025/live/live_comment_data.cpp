/*
 * Reads the plan of a live's comments and walks through its groups as time passes.
 * CurrentGroupData is the one place that enters a group; it records it in `entered` and extends
 * currentGroupTimeMax by its length. The other methods work out the group's start from that end,
 * to find due comments or the fans' excitement. Since calls can move the list on, their times
 * should not run backwards.
 */
#include "minigames/af2025/live/live_comment_data.h"

#include <cmath>

#include "data/reply.h"

namespace AF2025 {

// ---- the file

static std::vector<std::string> Texts(const Json& data, std::string_view key) {
  return Reply::ToList(Reply::ItemsOf(data, key), [](const Json& text) { return text.String(); });
}

static LiveCommentGroup ReadGroup(const Json& group) {
  return {.GroupId = group.Int("group"),
          .StorySelectId = group.Int("answer", 0),
          .TimeSec = group.Number("seconds"),
          .Raito = float(group.Number("own_lines")),
          .ExcitementS = float(group.Number("excitement")),
          .ExcitementE = float(group.Number("excitement_at_end")),
          .CharacterList = Reply::ToList(group["comments"].Items(),
                                         [](const Json& comment) {
                                           return LiveComment{comment.Number("second"), comment.Int("character"),
                                                              comment.String("text")};
                                         }),
          .NormalCommentList = Texts(group, "lines")};
}

LiveCommentPlan::LiveCommentPlan(const Json& data)
    : volume_BGM(data.Int("music")),
      volume_SE(data.Int("effects")),
      volume_VOICE(data.Int("voices")),
      GroupList(Reply::ToList(data["groups"].Items(), ReadGroup)),
      MobNameList(Texts(data, "names")),
      MobTempComList(Texts(data, "lines")) {}

// ---- groups

bool LiveCommentList::HasVariants(int groupId) const {
  return std::ranges::count(plan.GroupList, groupId, &LiveCommentGroup::GroupId) > 1;
}

// Moves on by at most one group per call. If the first two groups last 20 and 30 s, time 20 enters
// the second and the end becomes 50. If there is no matching group, the last one stays current, or
// null if none was entered.
const LiveCommentGroup* LiveCommentList::CurrentGroupData(double time, int choice) {
  const LiveCommentGroup* last = GetLastCacheGroup();
  if (last && time < currentGroupTimeMax) return last;
  const int wanted = last ? last->GroupId + 1 : 1;
  const bool isChosen = HasVariants(wanted);
  const auto next = std::ranges::find_if(plan.GroupList, [&](const LiveCommentGroup& group) {
    // The answer counts only if the group has several variants; a single one is taken whatever its
    // StorySelectId.
    return group.GroupId == wanted && (!isChosen || group.StorySelectId == choice);
  });
  if (next == plan.GroupList.end()) return last;
  // These pointers lead into plan.GroupList, which therefore must not change once a group has been
  // entered.
  entered.push_back(&*next);
  currentGroupTimeMax += next->TimeSec;
  return &*next;
}

std::vector<LiveComment> LiveCommentList::GetCharacterList(double oldTimeSec, double currentTimeSec, int choice) {
  std::vector<LiveComment> due;
  const LiveCommentGroup* group = CurrentGroupData(currentTimeSec, choice);
  if (!group) return due;
  const double start = currentGroupTimeMax - group->TimeSec;
  std::ranges::copy_if(group->CharacterList, std::back_inserter(due), [&](const LiveComment& comment) {
    // The window includes its start but not its end, so a comment on the border of two adjoining
    // windows is returned once.
    return oldTimeSec <= start + comment.Second && start + comment.Second < currentTimeSec;
  });
  return due;
}

// ---- the fans

float LiveCommentList::GetCommentVolume(double time) const {
  // Takes the group already entered, so asking for the volume doesn't move the list on.
  const LiveCommentGroup* group = GetLastCacheGroup();
  if (!group) return 0;
  const double start = currentGroupTimeMax - group->TimeSec;
  // In a group from 20 to 50, time 35 gives 0.5; excitement from 40 to 80 is then 60. Times
  // outside the group give its first or last value.
  const auto share = float(std::clamp((time - start) / group->TimeSec, 0., 1.));
  return std::lerp(group->ExcitementS, group->ExcitementE, share);
}

static std::string Pick(const std::vector<std::string>& texts, int rand) {
  // The size is unsigned, so a negative rand is converted before the division and the index stays
  // in range.
  return texts.empty() ? "" : texts[rand % texts.size()];
}

std::string LiveCommentList::GetRandomNormalName(int rand) const { return Pick(plan.MobNameList, rand); }

std::string LiveCommentList::GetRandomNormalComment(int rand, int randRaitoValue, double time, int choice) {
  const LiveCommentGroup* group = CurrentGroupData(time, choice);
  // Before the first group, the line comes from the general list.
  const bool isOwn = group && float(randRaitoValue) <= group->Raito;
  return Pick(isOwn ? group->NormalCommentList : plan.MobTempComList, rand);
}

}  // namespace AF2025
