// Title::DebugWindow: the base class of the windows of the title's debug menu.
#pragma once

#include "engine/component.h"
#include "net/iapi.h"

class InputField;
class Text;

namespace Title {

bool HasUser();  // whether this device has an account; if not, shows a message saying so

// Runs the callback once the master data is loaded. Without an account it can't be loaded, and the callback is dropped.
void ActionCheckedMstData(Callback<> callback);

class DebugWindow : public Component {
 public:
  virtual void Open();
  virtual void Close();
  static void Describe(Description& d);

 protected:
  using NameOf = std::string (*)(int id);  // empty for an id that is unknown or not released yet
  struct Cheat {
    Manager::ApiRecord record;
    std::string lead;  // the beginning of the result text: says what was tried
  };

  static std::optional<int> NumberIn(const InputField& input);  // none if the text isn't a whole number

  // Shows the name that belongs to a typed id.
  void ReflectionToIDName(Text& refText, std::string_view id, NameOf nameOf);
  // Posts the cheat and shows in the label whether it has worked.
  void Post(Text& resultText, const Cheat& cheat);
  // Looks up the name of this id and posts the cheat that `make` returns for it. Posts nothing for an id without a
  // name.
  void CheckIDAndPost(int id, Text& resultText, NameOf nameOf, std::function<Cheat(const std::string& name)> make);

  static constexpr auto emptyResult = "追加結果表示欄", pendingResult = "追加中";

 private:
  virtual void Clear() {}  // called whenever the window opens, to empty its inputs
};

}  // namespace Title
