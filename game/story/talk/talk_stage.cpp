/*
 * Loads the pictures of a conversation's place and speakers in one batch, then shows them side by
 * side. Show keeps the speakers in the order of the figures, so Speak can turn a speaker's number
 * into a figure by its position in that list.
 */
#include "story/talk/talk_stage.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/flourishes.h"
#include "engine/widgets/layout.h"
#include "framework/objects.h"
#include "resources/resource_manager.h"

using Manager::ResourceManager;

namespace story {

using Stage = MiniConversationStage;

static const KnownComponent<Stage> knownStage;

static std::string FigureName(int speaker) { return fmt::format("minitalk_figure_{}", speaker); }

Task<> Stage::Show(std::string place, std::vector<int> all) {
  speakers = std::move(all);
  // With five speakers and four figures, the fifth is dropped; otherwise the loop below would
  // index past the figures.
  speakers.resize(std::min(speakers.size(), figures.size()));
  ResourceManager& resources = *ResourceManager::Instance();
  ResourceManager::Names names{place};
  for (const int speaker : speakers) names.push_back(FigureName(speaker));
  co_await resources.LoadSpritesbyListAsync(std::move(names));
  backdrop->SetSprite(resources.GetSpriteDirect(place));
  ShowFirst(figures, int(speakers.size()));
  const float spacing = speakers.size() > 3 ? -100 : -70;  // so that four fit, too
  figures.front()->object.Parent()->Get<HorizontalLayout>()->SetSpacing(spacing);
  for (size_t i = 0; i < speakers.size(); ++i)
    figures[i]->SetSprite(resources.GetSpriteDirect(FigureName(speakers[i])));
}

void Stage::Speak(int speaker) {
  constexpr Vec3 stretch{-0.03f, 0.05f, 0};
  const auto found = std::ranges::find(speakers, speaker);
  // A speaker who was cut off or doesn't take part has no figure to move.
  if (found == speakers.end()) return;
  // Finishes a nod that is still running, so that two never stretch a figure at once.
  nod.Complete();
  nod =
      PunchScale(figures[size_t(found - speakers.begin())]->object, stretch, 0.5, {.perSecond = 6, .elasticity = 0.4f});
}

void Stage::Describe(Description& d) { d.Members<&Stage::backdrop, &Stage::figures>(); }

}  // namespace story
