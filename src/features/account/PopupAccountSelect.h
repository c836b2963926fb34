// The sign-in that is to be linked has an account of its own already: the player chooses which of the two goes on. Closes
// with "convert" for the one on this device, "continue" for the other, and in no other way.
#pragma once

#include "ui/PopupBehaviour.h"

class Image;
class TextTable;

class PopupAccountSelect : public PopupBehaviour
{
public:
    std::vector<Ref<Image>> mImgSelect1, mImgSelect2; // marks of the sign-in: games service, Apple, social network, guest
    Ref<TextTable> mTxtTableSelect1, mTxtTableSelect2;

    void Init(int max); // the best stage of the other account
    bool IsClosePopup() override { return false; }
    FIELDS_OF(PopupBehaviour, mImgSelect1, mImgSelect2, mTxtTableSelect1, mTxtTableSelect2)
};
