/*
 * Fills a dropdown with the motion names of all reactions plus "out", and passes the chosen name
 * on through onPlay. TestInitialize has to run first, as it supplies the options that
 * TestPlayAnimation indexes with the dropdown's value.
 */
#include "caulis/contact/debug_reactions.h"

#include "caulis/contact/reactions.h"
#include "engine/widgets/dropdown.h"

namespace CaulisEvent {

using View = DebugBeastResponseAnimationView;

static const KnownComponent<View> knownView;

void View::TestInitialize() {
  std::vector<std::string> motions;
  for (const BeastReaction& reaction : BeastResponseConstantData::Reactions())
    motions.emplace_back(reaction.motionName);
  motions.emplace_back("out");
  _motionDropdown->SetOptions(motions);
  // The view itself becomes visible with its panel closed; Toggle opens it.
  panel->SetActive(false);
  object.SetActive(true);
}

void View::Toggle() { panel->SetActive(!panel->IsActiveSelf()); }

void View::TestPlayAnimation() { onPlay.Raise(_motionDropdown->Options().at(size_t(_motionDropdown->Value()))); }

void View::Describe(Description& d) {
  d.Members<&View::panel, &View::_motionDropdown, &View::Toggle, &View::TestPlayAnimation>();
}

}  // namespace CaulisEvent
