// Title::DebugWindow: a window of the title's debug menu, and what its cheats share.
#pragma once

#include "engine/component.h"
#include "net/iapi.h"

class InputField;
class Text;

namespace Title {

bool HasUser();  // on this device. If not, a line on the screen says so

// Runs the callback once the master data is loaded. Without an account it can't be, and the callback is dropped.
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
    std::string lead;  // says what was tried; the outcome follows it
  };

  static std::optional<int> NumberIn(const InputField& input);  // what is no whole number counts as empty

  // Shows the name that belongs to a typed id.
  void ReflectionToIDName(Text& refText, std::string_view id, NameOf nameOf);
  // Posts the cheat, and reports in the label how it went.
  void Post(Text& resultText, const Cheat& cheat);
  // The same for a cheat that is made for the name of this id. An id without a name posts nothing.
  void CheckIDAndPost(int id, Text& resultText, NameOf nameOf, std::function<Cheat(const std::string& name)> make);

  static constexpr auto emptyResult = "追加結果表示欄", pendingResult = "追加中";

 private:
  virtual void Clear() {}  // as it opens
};

}  // namespace Title
