// TransferManager: moves an existing account to this device, either by its backup id and password or by the maker's
// account service.
#pragma once

#include "boot/title/title_dialog.h"

class InputField;
class Text;
namespace dedo {
class DedoIdHandOverWebView;
}

class TransferManager : public TitleDialog {
 public:
  void Open(std::function<void()> closeAction);

  void OnClickInputOKButton();
  void OnClickInputCancelButton() { Finish(); }
  void OnClickErrorOKButton() { ShowInput(); }
  void OnClickSuccessOKButton();
  void OpenDedoIdWebView();
  void OnOpenOfficialX();

  static void Describe(Description& d);

 private:
  void ShowInput();
  void ShowError(std::string_view attention);
  void TransferAPICallback(Z8Window& success);  // success: the window that confirms the transfer

  Ref<Z8Window> win, errorWin, successWin;
  Ref<InputField> idInput, passwordInput;
  Ref<Text> errorWin_attention;
  Ref<dedo::DedoIdHandOverWebView> dedoIdWebView;
};
