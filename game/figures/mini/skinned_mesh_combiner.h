// SkinnedMeshCombiner: draws the parts of a figure as one mesh. They go on moving with their bones, and clips may still
// hide them or change their sprites and colours, now without the draw order being rebuilt.
//
//   Body  group
//     + SortingGroup
//     + SkinnedMeshCombiner        parts join by `-> SkinnedMeshCombiner.spriteMeshInstances[]`; without any, all below
#pragma once

#include "engine/draw/visual.h"

class SpriteRenderer;

class SkinnedMeshCombiner : public Visual {
 public:
  SkinnedMeshCombiner() { SetTakesTaps(false); }

  std::vector<Ref<SpriteRenderer>> spriteMeshInstances;

  void Combine();  // leaves them as they are if they have different materials or masks

  void OnPose() override;
  static void Describe(Description& d);

 private:
  std::vector<Ref<SpriteRenderer>> IsCombineData() const;  // the parts from back to front; none if they don't suit
  void Draw(Mesh& mesh) override;

  std::vector<Ref<SpriteRenderer>> combined;
};
