// The commands of a story script as C++ structs. The names of their fields are the keys in CommandInfo::prms;
// command_classes.cpp lists them.
#pragma once

#include <any>

#include "core/geometry.h"

namespace story {

// The values of CommandInfo::CommandType.
namespace MainCommandTypes {
constexpr std::string_view Title = "Title", Layered2D = "Layered2D", Chara = "Chara", Chat = "Chat", Image = "Image",
                           Other = "Other", Effect = "Effect", Music = "Music", Selection = "Selection",
                           Condition = "Condition";
}
namespace Z8MainCommandTypes {
constexpr std::string_view IkuCondition = "IkuCondition", IkuGoTurn = "IkuGoTurn", IkuGet = "IkuGet";
}

// Contains an object of any command class, or nothing.
class Command {
 public:
  Command() = default;
  template <class Class>  // also accepts a std::any that contains one
    requires(!std::is_same_v<Class, Command>)
  explicit Command(Class object) : object_(std::move(object)) {}

  explicit operator bool() const { return object_.has_value(); }
  const std::any& Object() const { return object_; }
  std::string_view TypeName() const;  // the full name of the object's class

  template <class Class>
  const Class* As() const {
    return std::any_cast<Class>(&object_);
  }

  // Calls `visit` with the object and returns true if the object belongs to one of these classes.
  template <class... Classes>
  bool Visit(auto visit) const {
    return ((As<Classes>() && (visit(*As<Classes>()), true)) || ...);
  }

  void LogUnregistered() const;  // logs the error of a player that can't play this class

 private:
  std::any object_;
};

// What most fields mean:
// - systemName: the name that the script gives to something when it is shown, and by which later commands refer to it;
//   charaSystemName: that of a character
// - pos: shares of the screen; (0.5, 0.5) is its centre
// - time: the duration in seconds; size: a factor of the original size
// - layer: the drawing order; higher layers are in front
//
// A type with the prefix Z8 adds this game's own commands to the type without it. Its Show, if any, replaces the
// general one.
//
// CloseExcept closes everything of its type but systemName; ShowFront puts systemName in front of the others.

struct TitleCommandType {
  struct Show {
    std::string title, subTitle;
  };
};
struct Z8TitleCommandType {
  struct MissionShow {};
};

// Animated character models.
struct Layered2DCommandType {
  struct Show {
    std::string filename, systemName;
    Vec2 pos;
    float time = 0;
    int layer = 0;
  };
  struct Move {
    std::string systemName;
    Vec2 pos;
    float time = 0;
  };
  struct Anim {
    std::string systemName, animationName;
  };
  struct Expression {
    std::string systemName, expressionName;
    std::string tere;  // the blush: "tere_off", "tere_mimi_on" (only the ears) or "tere_on"
  };
  struct Scale {
    std::string systemName;
    float size = 0, time = 0;
  };
  struct Layer {
    std::string systemName;
    int layer = 0;
  };
  struct ShowFront {
    std::string systemName;
  };
  struct Close {
    std::string systemName;
    float time = 0;
  };
  struct CloseExcept {
    std::string systemName;
    float time = 0;
  };
  struct AllClose {
    float time = 0;
  };
};

// Flat character pictures.
struct CharaCommandType {
  struct Show {
    std::string filename, systemName;
    Vec2 pos;
    float time = 0;
  };
  struct Move {
    std::string systemName;
    Vec2 pos;
    float time = 0;
  };
  struct Scale {
    std::string systemName;
    float size = 0, time = 0;
  };
  struct Change {
    std::string systemName, filename, newSystemName;
  };
  struct Close {
    std::string systemName;
    float time = 0;
    std::string showOption;  // one of show_option_str
  };
  struct ShowFront {
    std::string systemName;
  };
  struct CloseExcept {
    std::string systemName;
    float time = 0;
  };
  struct HightLight {
    std::vector<std::string> systemName;
  };
};
struct Z8CharaCommandType {
  struct Show {
    std::string filename, systemName;
    Vec2 pos;
    float time = 0;
    std::string showOption;  // one of show_option_str
  };
};

// The text window.
struct ChatCommandType {
  struct Show {
    std::string chatTitle, voiceName;
    std::vector<std::string> charaSystemName;
    std::string chat;
  };
  struct On {};
  struct Off {};
};
struct Z8ChatCommandType {
  struct Show {
    std::string chatTitle;          // the name plate
    std::vector<std::string> icon;  // icon numbers or display names
    std::string voiceName;
    std::vector<std::string> charaSystemName;  // the models whose mouths move
    std::string chat;
  };
};

// Backgrounds and still pictures.
struct ImageCommandType {
  struct Show {
    std::string filename, systemName;
    Vec2 pos;
    std::string fadeType;  // one of fade_type_str
    float time = 0;
    int layer = 0;
    std::string anchoredPos;  // anchoredInCentre or anchoredAtBottom
  };
  struct Move {
    std::string systemName;
    Vec2 pos;
    float time = 0;
  };
  struct Shadow {
    std::string systemName;
    float value = 0, time = 0;  // value: the brightness, from 0 to 1
  };
  struct Scale {
    std::string systemName;
    float size = 0, time = 0;
  };
  struct Change {
    std::string systemName, filename;
    int layer = 0;
  };
  struct Layer {
    std::string systemName;
    int layer = 0;
  };
  struct Close {
    std::string systemName, fadeType;
    float time = 0, delayTime = 0;
  };
  struct StillOn {};
  struct StillOff {};
};

struct OtherCommandType {
  struct Touch {};
  struct Wait {
    float time = 0;
  };
  struct EndScript {};
};

struct EffectCommandType {
  struct ScreenEffect {
    std::string filename, systemName;
  };
  struct Show {
    std::string filename, systemName;
    Vec2 pos;
    int layer = 0;
    std::string charaSystemName;
  };
  struct Stop {
    std::string systemName;
    bool immediateStop = false;
  };
  struct Shake {                        // shakes the whole scene
    float time = 0, shakeDistance = 0;  // shakeDistance: in world units; 0: the usual one
  };
  struct CharaShake {
    std::string charaSystemName;
    float time = 0, shakeDistance = 0;
  };
  struct CharaJump {
    std::string charaSystemName;
  };
  struct Vibration {};
  struct HeadEffect {
    std::string charaSystemName, filename;
  };
};
struct Z8EffectCommandType {
  struct ForceChangeLayer {
    std::string systemName;
    int addLayer = 0;  // is added to the effect's layer
  };
};

struct MusicCommandType {
  struct BGMPlay {
    std::string filename;
    float time = 0;
  };
  struct BGMStop {
    float time = 0;
  };
  struct SE {
    std::string filename;
  };
  struct Voice {
    std::string filename;
  };
  struct StopSE {
    float time = 0;
  };
};

struct SelectionCommandType {
  static constexpr size_t mostAnswers = 5;

  struct Show {
    // paramName: the name under which the answer is stored, for later conditions. The messages are the answers.
    std::string paramName, message1, message2, message3, message4, message5;

    std::array<std::string, mostAnswers> Messages() const { return {message1, message2, message3, message4, message5}; }
  };
  struct Probability {  // the player chooses an answer, which succeeds with its chance
    std::string paramName, message1, message2, message3, message4, message5;
    float prob1 = 0, prob2 = 0, prob3 = 0, prob4 = 0, prob5 = 0;  // the chances, in per cent
    std::string paramCode, coefficient;  // training runs multiply the chances by this parameter and this factor

    std::array<std::string, mostAnswers> Messages() const { return {message1, message2, message3, message4, message5}; }
    std::array<float, mostAnswers> Chances() const { return {prob1, prob2, prob3, prob4, prob5}; }
  };
};

struct ConditionCommandType {
  struct Param {  // branches by the answer to the choice with this name
    static constexpr int unasked = SelectionCommandType::mostAnswers;  // the branch of who hasn't met that choice

    std::string paramName;
  };
};

// The remaining commands only have an effect in training runs.

struct IkuConditionCommandType {
  struct EpiRead {
    int epiId = 0;
  };
  struct Status {
    std::string paramType, paramCode, minVal, maxVal;
  };
};

struct IkuGetCommandType {
  static constexpr std::string_view Parameter = "基礎パラ", Feeling = "気分", Condition = "体調", Stamina = "スタミナ",
                                    Characteristic = "特性";
  static constexpr std::string_view OldParamTypeOrder[] = {Parameter, Feeling, Condition, Stamina, Characteristic};

  struct Status {
    std::string paramType, paramCode, value;
  };
};

struct IkuGoTurnCommandType {
  struct Turn {
    int turnNum = 0;
  };
};

}  // namespace story
