// News that runs over the main screen: notices of the operator, and heroes that other players got.
#pragma once

#include "base/DateTime.h"

#include <cstdint>
#include <string>

struct cchero;
struct cnotice;

struct Notice
{
    int32_t ID = 0;
    int32_t OS = 0;
    bool IsRepeat = false;
    int32_t RepeatTime = 0;
    int32_t Pos = 0;
    std::string Content;
    int32_t State = 0; // 1: withdrawn
    DateTime StartTime;
    DateTime EndTime;
    DateTime UpdateTime;
    int32_t CurRepeatTime = 0; // how often it was shown
    bool IsShow = false;       // in this round

    Notice() = default;
    explicit Notice(const cnotice& notice);
    void CheckNotice(const cnotice& notice); // takes over a newer version of this notice
    bool IsErase() const;
    bool IsShowCheck() const;
    void SetShow();
    void Update() {}

private:
    void Take(const cnotice& notice);
};

struct NoticeHero
{
    enum class eGetType
    {
        merge,
        upgrade
    };

    std::string NickName;
    int32_t Hero_id = 0;
    eGetType eGet = eGetType::merge;

    NoticeHero() = default;
    explicit NoticeHero(const cchero& hero);
    bool IsEnableShow() const; // the hero is rare enough to be announced
    int FindID() const;        // the id of the text
    std::string HeroName() const;
    std::string MakeString() const;
};
