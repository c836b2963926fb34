// Links another sign-in to the account or takes it away. Its buttons close it with what the opener is to do.
#pragma once

#include "ui/PopupBehaviour.h"

class TextTable;

class PopupSettingAccountLink : public PopupBehaviour
{
public:
    Ref<Button> Btn_GoogleLogin, Btn_GoogleLogout, Btn_AppleLogin, Btn_AppleLogout, Btn_FacebookLogin, Btn_FacebookLogout,
        Btn_Guest;
    Ref<TextTable> Txt_Title;

    void Init();
    FIELDS_OF(PopupBehaviour, Btn_GoogleLogin, Btn_GoogleLogout, Btn_AppleLogin, Btn_AppleLogout, Btn_FacebookLogin,
        Btn_FacebookLogout, Btn_Guest, Txt_Title)
};
