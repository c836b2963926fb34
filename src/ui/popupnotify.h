// The dialog for every confirmation, error and question.
#pragma once

#include "ui/popupbehaviour.h"

class PopupNotify : public PopupBehaviour
{
public:
    enum eNotifyType { none, confirm, packetconfirm, packetappretry, select, appexit, leaveok, leavecancel, showad, dialack, diapay };
};
