// DownloadSceneController: the scene that downloads new files. Meanwhile it introduces the cast, one character at a
// time: a swipe or an arrow turns to the next, and the character answers a tap.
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

// One character's profile. Their picture and voice files are named by their position in the cast, counted from 1.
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
  int visualIndex = 1;                    // the character who is shown, counted from 1
  Ref<Image> kyara_image, message_text;   // message_text: the character's words, as a picture
  Ref<Image> tap_kyara;                   // a copy of kyara_image that flashes when the character is tapped
  std::array<Ref<Text>, 8> profile_text;  // epithet, name, voice, height, birthday, country, magic tool, profile
  Ref<CanvasGroup> profile_canvas_group;
  Ref<Image> country_icon;
  std::array<Asset<Sprite>, 5> country_icon_sprite;
  std::vector<Ref<Image>> load_point;           // one dot for each character
  std::array<Asset<Sprite>, 2> load_point_spr;  // the dot of a character who isn't shown, and of the one who is
  Ref<Object> left_cursor, right_cursor;
  Ref<AudioSource> audioSource;  // plays the voice of the character who is shown
  LatestRequest voiceRequest;

  Ref<Text> download_text;
  Ref<Image> total_bar, single_bar;  // the progress of all files, and of the current one
  Ref<Text> total_bar_point, single_bar_point;
  Ref<Object> iPhoneX_lower;  // the lower part of the interface, which moves to down_pos_iphoneX on tall screens
  Vec2 down_pos_iphoneX{0, -120};
  int newVer = 0;  // the version of the files that are downloaded

  bool move_flag = false;  // whether touches count
  double press_time = 0;
  // The longest duration of a tap or swipe, in seconds, and the shortest way of a swipe, in pixels of a phone's screen.
  float due_time = 0.3f, swipe_flag_length = 50;
  std::optional<Util::StayAwake> awake;
};
