// Whether something waits behind each kind of marker, looked up in one go before the markers are drawn.
#pragma once

struct CheckValue
{
    bool isquestdaily = false;
    bool isquestachievment = false;
    bool ishero = false; // a special hero is new or can be graded up
    bool isimmediate = false;
    bool isreturn = false;
    bool isefficiency = false; // no booster runs
    bool isbuff = false;
    bool isenablebuff = false;
    bool isenablebuffcard = false;
    bool isenablebuffbattle = false;
    bool isadventure = false;
    bool isexploration = false;
    bool isherotaming = false;
    bool ismainbtn = false; // something waits in the side menu
    bool iscatacomb = false;
    bool isdarkcrack = false;
    bool isarena = false;
    bool isattendance = false;
    bool ismail = false;
    bool isshopvip = false;
    bool isbattlepass = false;

    void SetCheck();
};
