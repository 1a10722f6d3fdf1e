// SkinnedMeshCombiner: draws the parts of a figure as one mesh. They go on moving with their bones, and clips may still
// hide them or change their sprites and colours, now without the draw order being rebuilt.
//
//   Body  group
//     + SortingGroup
//     + SkinnedMeshCombiner
//
// Parts join with `-> SkinnedMeshCombiner.spriteMeshInstances[]`. If none does, all parts below its object are joined.
#pragma once

#include "engine/draw/visual.h"

class SpriteRenderer;

class SkinnedMeshCombiner : public Visual {
 public:
  SkinnedMeshCombiner() { SetTakesTaps(false); }

  std::vector<Ref<SpriteRenderer>> spriteMeshInstances;

  void Combine();  // does nothing if the parts have different materials or masks

  void OnPose() override;
  static void Describe(Description& d);

 private:
  // The parts from back to front; none if they can't be combined.
  std::vector<Ref<SpriteRenderer>> IsCombineData() const;
  void Draw(Mesh& mesh) override;

  std::vector<Ref<SpriteRenderer>> combined;
};
