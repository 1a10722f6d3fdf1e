/*
 * Gathers the sprites of a figure into one mesh. Combine picks and sorts the parts once, takes
 * over their common material and mask and switches their own renderers off. From then on each pose
 * triggers a redraw, which reads the parts' current places, sprites and colours.
 */
#include "figures/mini/skinned_mesh_combiner.h"

#include "engine/description.h"
#include "engine/draw/sprite_renderer.h"

static const KnownComponent<SkinnedMeshCombiner> knownSkinnedMeshCombiner;

void SkinnedMeshCombiner::Describe(Description& d) {
  Visual::Describe(d);
  d.OptionalMembers<&SkinnedMeshCombiner::spriteMeshInstances>();
}

std::vector<Ref<SpriteRenderer>> SkinnedMeshCombiner::IsCombineData() const {
  std::vector<Ref<SpriteRenderer>> parts = spriteMeshInstances;
  if (parts.empty())
    for (SpriteRenderer* below : object.GetAllInChildren<SpriteRenderer>()) parts.emplace_back(below);
  // A renderer that is off now stays out of the mesh later too, since Combine keeps this list.
  std::erase_if(parts, [](const auto& part) { return !part || !part->IsOn(); });
  const auto differs = [&](const auto& part) {
    return part->GetMaterial() != parts[0]->GetMaterial() || part->GetMaskMode() != parts[0]->GetMaskMode();
  };
  if (std::ranges::any_of(parts, differs)) return {};
  // Parts with equal keys keep the order of the list.
  std::ranges::stable_sort(parts, {}, [](const auto& part) { return part->GetDrawKey(); });
  return parts;
}

void SkinnedMeshCombiner::Combine() {
  if (!combined.empty()) return;
  combined = IsCombineData();
  if (combined.empty()) return;
  SetMaterial(combined[0]->GetMaterial());
  SetMaskMode(combined[0]->GetMaskMode());
  for (const auto& part : combined) part->SetOn(false);
}

void SkinnedMeshCombiner::OnPose() {
  if (!combined.empty()) Redraw();
}

void SkinnedMeshCombiner::Draw(Mesh& mesh) {
  // The corners are stored relative to this object, so its own transform has to be taken out.
  const Affine fromWorld = object.ToWorld().Inverse();
  for (const auto& part : combined) {
    // IsOn can't be asked here, because Combine has switched the parts off.
    if (!part || !part->object.IsActive() || !part->GetSprite() || part->Alpha() == 0) continue;
    const Affine place = fromWorld * part->object.ToWorld();
    Quad quad = MakeQuad(part->SpriteRect(), part->GetSprite()->Uv(), part->GetColour());
    for (Vertex& corner : quad) corner.position = (place * Vec3(corner.position)).Flat();
    mesh.Use(part->GetSprite()->texture);
    mesh.Add(quad);
  }
}
