// Keys of stored preferences that several parts of the game share. Each is read as the kind of value it was written as.
#pragma once

namespace PrefDefine
{
// ---- start-up ----
constexpr char APP_START[] = "AppStart";                    // number
constexpr char APP_START_DATETIME[] = "AppStartDateTime";   // text
constexpr char OPENINGSHOW[] = "OpeningShow";               // bool
constexpr char PROVISIONAGREEMENT[] = "ProvisionAgreement"; // bool
constexpr char AUTHORITYAGREEMENT[] = "AuthorityAgreement";
constexpr char NEWCREATEACCOUNT[] = "NewCreateAccount";   // bool
constexpr char NEWACCOUNTCHECK[] = "NewAccountCheck";     // bool
constexpr char NEWLOADINGSUCCESS[] = "NewLoadingSuccess"; // bool

// ---- settings of the player ----
constexpr char LANGUAGE[] = "Language";                         // text, the language's name
constexpr char VOLUMEEFFECT[] = "VolumeEffect";                 // float
constexpr char VOLUMEBGM[] = "VolumeBGM";                       // float
constexpr char SCREENSAVERBOOL[] = "ScreenSaverBool";           // number, 1 or 0
constexpr char SCREENSAVERIDX[] = "ScreenSaverIdx";             // number
constexpr char ISADVERTISETERM[] = "IsAdvertiseTerm";           // bool
constexpr char ISADVERTISENIGHTTERM[] = "IsAdvertiseNightTerm"; // bool

// ---- what was shown and done ----
constexpr char RECORDER[] = "Recorder";                             // object
constexpr char DONTSHOWNOTICETODAY[] = "DontShowNotice";            // bool
constexpr char LASTSHOWNOTICETIME[] = "LastShowNoticeTime";         // long
constexpr char LASTSHOWATTENDANCETIME[] = "LastShowAttendanceTime"; // long
constexpr char LASTINAPPREVIEWINITDAY[] = "LastInAppReviewInitDay"; // number
constexpr char OFFLINE_REWARD_DAY[] = "OfflineRewardDay";           // number
constexpr char UNSEQ_GUIDE_TUTORIAL[] = "UnSeqGuideTutorial";       // text
constexpr char EVENTCARD_FIRST_USE[] = "EventCardFirstUse";
constexpr char AD_FIRST[] = "AdFirst";              // number
constexpr char AD_REWARD_COUNT[] = "AdRewardCount"; // number

// ---- sign-in ----
constexpr char HELPERINFO[] = "HelperInfo";                                       // text
constexpr char FACEBOOK_ID_CREDENTIAL_USERID[] = "Facebook_id_credential_userid"; // text
constexpr char APPLE_ID_CREDENTIAL_USERID[] = "Apple_id_credential_userid";       // text
constexpr char APPLE_ID_CREDENTIAL_TOKEN[] = "Apple_id_credential_Token";         // text
}
