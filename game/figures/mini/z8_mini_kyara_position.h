// Z8MiniKyaraPosition: where a mini character's head and body are, in its template's units whatever its scale is.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

namespace Z8MiniKyaraUtil {

class Z8MiniKyaraPosition : public Component {
 public:
  enum class Bone : int32_t { Head, CenterBody };

  Object* GetTransformBone(Bone bone) const;
  Vec3 GetPositionOfBone(Bone bone) const;  // from its root; zero and logged if the template names no such bone
  float GetPositionXOfBone(Bone bone) const { return GetPositionOfBone(bone).x; }
  float GetPositionYOfBone(Bone bone) const { return GetPositionOfBone(bone).y; }
  float GetDiffX(Bone bone1, Bone bone2) const;

  static void Describe(Description& d);

 private:
  Vec3 Offset(Bone bone, const Object* from) const;

  Ref<Object> _rootTransform, _headTransform, _centerBodyTransform;
};

}  // namespace Z8MiniKyaraUtil
