// Everything that a marker on the screen may point at, looked up in one go before the markers are drawn.
#pragma once

struct CheckValue
{
    bool isquestdaily = false;
    bool isquestachievment = false;
    bool ishero = false; // a new one, or one who can rise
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
    bool ismainbtn = false; // something inside the main menu
    bool iscatacomb = false;
    bool isdarkcrack = false;
    bool isarena = false;
    bool isattendance = false;
    bool ismail = false;
    bool isshopvip = false;
    bool isbattlepass = false;

    void SetCheck();
};
