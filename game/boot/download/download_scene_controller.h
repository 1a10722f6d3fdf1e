// DownloadSceneController: the scene in which new files are fetched. Meanwhile the cast introduces itself, one
// character at a time: the player turns to the next by a swipe or an arrow, and a tap makes the character answer.
#pragma once

#include <array>

#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "util/platform/screen.h"

class AudioSource;
class CanvasGroup;
class Image;
class Sprite;
class Text;

// What a character says about themselves. Their pictures and calls are named by their place in the row, from 1.
class CastMember : public Component {
 public:
  std::string catch_copy, chara_name, cv;
  int height = 0;  // centimetres
  std::string birthday, magic_tool, profile;

  static void Describe(Description& d);
};

class DownloadSceneController : public Component {
 public:
  void OnTapLeft() { Turn(-1); }
  void OnTapRight() { Turn(1); }

  void OnStart() override;
  void OnUpdate() override;
  void OnPointerDown(PointerEvent&) override;
  void OnPointerUp(PointerEvent& event) override;
  static void Describe(Description& d);

 private:
  Task<> StartDownloadProcess();
  void EndDownload();

  void Turn(int pages);
  void ChangeKyara();
  void ProfileChange();
  void FadeInAnimation();
  void Touch();
  void PlayVoice(const std::string& name);
  void SetAudioSource(const Ref<AudioSource>& source);

  std::vector<Ref<CastMember>> cast;
  int visualIndex = 1;  // who is shown, from 1
  Ref<Image> kyara_image, message_text;
  Ref<Image> tap_kyara;                   // a second picture of them, which flashes
  std::array<Ref<Text>, 8> profile_text;  // epithet, name, voice, height, birthday, country, magic tool, profile
  Ref<CanvasGroup> profile_canvas_group;
  Ref<Image> country_icon;
  std::array<Asset<Sprite>, 5> country_icon_sprite;
  std::vector<Ref<Image>> load_point;           // a dot for each of them
  std::array<Asset<Sprite>, 2> load_point_spr;  // others, the one that is shown
  Ref<Object> left_cursor, right_cursor;
  Ref<AudioSource> audioSource;  // plays the voice of the character who is shown
  LatestRequest voiceRequest;

  Ref<Text> download_text;
  Ref<Image> total_bar, single_bar;
  Ref<Text> total_bar_point, single_bar_point;
  Ref<Object> iPhoneX_lower;  // what lies in the lower part, and where it is on tall screens
  Vec2 down_pos_iphoneX{0, -120};
  int newVer = 0;  // of the files that are fetched

  bool move_flag = false;  // touches count
  double press_time = 0;
  float due_time = 0.3f, swipe_flag_length = 50;  // the longest and the shortest swipe: seconds, pixels on a phone
  std::optional<Util::StayAwake> awake;
};
