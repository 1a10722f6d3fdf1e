// LayeredModel: a figure of rigid sprites that breathes, blinks and talks. Clips move only its parameters
// (model_parameter.h); its parts follow those (follows.h).
//
//   template mira_main
//     + LayeredModel
//     + Animator machine=cast_model
//     Parameters          group
//       ParamAngleX       group
//         + ModelParameter min=-30 max=30
//       ParamMouthOpenY   group
//         + ModelParameter
//     Head                group
//       + Follows parameter=ParamAngleX x=-0.02,0.02
//       Mouth             group
//         + SpriteRenderer
//         + Follows parameter=ParamMouthOpenY sprites=mouth_0,mouth_1,mouth_2
//
// Once a frame, after all late updates, it starts from the parameters' values, applies blinking, speech, swaying, gaze
// and springs, clamps, and places the parts. The values themselves stay as they are.
//
// It knows these parameters by name: ParamMouthOpenY, and all that contain ParamEyeLOpen or ParamEyeROpen.
#pragma once

#include "engine/component.h"
#include "engine/figures/model_inputs.h"

class ModelParameter;

class LayeredModel : public Component {
 public:
  LayeredModel();
  ~LayeredModel() override;

  Eyelids eyelids;
  Mouth mouth;
  Swaying swaying;
  Gaze gaze;

  std::span<const Ref<ModelParameter>> Parameters();
  ModelParameter* Find(std::string_view parameter);  // null if there is none
  std::span<const Ref<ModelParameter>> EyeParameters();
  bool HasMouth();

  void OnCreate() override;
  void OnPose() override;

 private:
  struct Rig;
  Rig& GetRig();  // collects the parts at the first call, so the tree must be complete by then
  void ApplyInputs(float seconds);

  std::unique_ptr<Rig> rig_;
};
