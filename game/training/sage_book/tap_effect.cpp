// SageBookTapEffect: a burst where a finger touches the screen, and a trail that follows it. Scenes that use it have it
// in their template.
#include "engine/input/pointer.h"

namespace SageBook {

class SageBookTapEffect : public Component {
 public:
  void OnUpdate() override {
    if (Pointer::WentDown()) RefreshPar();
    if (Pointer::IsHeld() && actual_par) actual_par->SetLocalPosition(GetActualScreenPos());
  }

  static void Describe(Description& d) { d.Members<&SageBookTapEffect::tap_par, &SageBookTapEffect::slide_par>(); }

 private:
  Vec3 GetActualScreenPos() const {
    const Vec2 point = Pointer::PointOn(object, Pointer::Position());
    return {point.x, point.y, 0};
  }

  Object& Spawn(const Object& original) {
    Object& effect = Instantiate(original, &object);
    effect.SetLocalPosition(GetActualScreenPos());
    effect.SetActive(true);
    return effect;
  }

  void RefreshPar() {
    if (actual_par) Destroy(*actual_par, 0.45);
    actual_par = &Spawn(*slide_par);
    Destroy(Spawn(*tap_par), 0.8);
  }

  Ref<Object> tap_par, slide_par;  // hidden templates, copied for each touch
  Ref<Object> actual_par;
};
static const KnownComponent<SageBookTapEffect> knownSageBookTapEffect;

}  // namespace SageBook
