// The words and numbers of the publisher's platform.
#pragma once

#include "base/Enums.h"

namespace VelmorPlus::Constants
{
// Holds the fixed words and numbers that the publisher code shares. PropertyBuilder takes its keys
// from Properties and writes its enums as plain numbers, so for those the value of an enumerator
// is part of what is told. What a request tells is the name of an enumerator instead, so there the
// spelling counts. Each ENUM_NAMES repeats the names of its enum by hand, so a new enumerator has
// to be added in both places.
constexpr char VELMORPLUS_OBJECT[] = "VelmorPlus"; // the scene object that the platform's messages go to

// The numbers go out as they stand, so BRASK_LIVE is told as 4.
enum class TargetServer
{
    BRASK_QA = 3,
    BRASK_LIVE = 4
};
// Told by position: DEBUG is 0 and ERROR is 1. A level put between them would change the number
// for ERROR.
enum class LogLevel
{
    DEBUG,
    ERROR
};
// Starting at -1 makes KAKAO 0 and BAND 4. PropertyBuilder leaves out NONE alone, so 0 is told
// like any other code.
enum class PlatformCode
{
    NONE = -1,
    KAKAO,
    T_GAME_CENTER,
    DAUM,
    NAVER,
    BAND
};

// The numbers are written out and have gaps, 600 being followed by 900, so they can't be worked
// out from the position.
enum class ResponseCode
{
    SUCCESS = 0,
    TIMEOUT = 100,
    HTTP_STATUS_FAIL = 200,
    LOGIC_FAIL = 300,
    MARKET_FAIL = 400,
    USER_CANCEL = 500,
    UNKNOWN = 600,
    PERMISSION_REQUIRED = 900
};
ENUM_NAMES(ResponseCode, SUCCESS, TIMEOUT, HTTP_STATUS_FAIL, LOGIC_FAIL, MARKET_FAIL, USER_CANCEL, UNKNOWN, PERMISSION_REQUIRED)

// ---- what a request may tell, by these names ----

enum class DeviceCd
{
    IPHONE,
    IPAD,
    ANDROID,
    WEB,
    WP,
    WINDOWS,
    WINPC
};
// WINPC is the one name here that PlatformCd lacks. The two enums are otherwise alike, but one
// doesn't convert into the other.
ENUM_NAMES(DeviceCd, IPHONE, IPAD, ANDROID, WEB, WP, WINDOWS, WINPC)

enum class PlatformCd
{
    IPHONE,
    IPAD,
    ANDROID,
    WEB,
    WP,
    WINDOWS
};
ENUM_NAMES(PlatformCd, IPHONE, IPAD, ANDROID, WEB, WP, WINDOWS)

enum class LocalCd
{
    KOR,
    JPN,
    CHN,
    GLOBAL
};
// Not to be mixed up with Locale: what is KOR and JPN here is KR and JP there, and CHN and GLOBAL
// exist only here.
ENUM_NAMES(LocalCd, KOR, JPN, CHN, GLOBAL)

enum class Locale
{
    KR,
    EN,
    JP
};
ENUM_NAMES(Locale, KR, EN, JP)

enum class ServiceProvider
{
    facebook,
    google,
    naver,
    kakao,
    velmorplus,
    bbm,
    gamecenter
};
// The name itself is the word told, so a change of case here would tell another word.
ENUM_NAMES(ServiceProvider, facebook, google, naver, kakao, velmorplus, bbm, gamecenter)

// The kinds of social networks and partners that the publisher knows.
enum class SnsCd
{
    VELMOR,
    FRIENDS,
    MESSENGER,
    MICROBLOG,
    BLOG,
    PHOTOS,
    VIDEOS,
    MUSIC,
    FORUM,
    CLUBS,
    MAIL,
    CONTACTS,
    PORTAL,
    SEARCH,
    GAMES,
    CONSOLE,
    STORE,
    CARRIER,
    WORK,
    SCHOOL,
    PARTNER
};
ENUM_NAMES(SnsCd, VELMOR, FRIENDS, MESSENGER, MICROBLOG, BLOG, PHOTOS, VIDEOS, MUSIC, FORUM, CLUBS, MAIL, CONTACTS, PORTAL,
    SEARCH, GAMES, CONSOLE, STORE, CARRIER, WORK, SCHOOL, PARTNER)

// The properties that the platform starts with.
namespace Properties
{
constexpr char APP_ID[] = "app_id";
constexpr char APP_KEY[] = "app_key";
constexpr char APP_SECRET[] = "app_secret";
constexpr char DISPLAY_SDK_VERSION[] = "display_sdk_version";
constexpr char REQUEST_TIMEOUT[] = "request_timeout";
constexpr char REQUIRE_AGE_VERIFICATION[] = "require_age_verification";
constexpr char ENABLE_CAMERA_GALLERY_PROFILE[] = "enable_camera_gallery_profile";
// Constant and key differ here, as they do for DSA and ANDROID_USE_IMEI. When searching the JSON,
// look for the text and not for the constant's name.
constexpr char ALLOW_OLD_POLICY[] = "old_policy";
constexpr char SHARE_UDID[] = "share_udid";
constexpr char DSA[] = "is_dsa";
constexpr char USE_URLSESSION[] = "use_urlsession";
constexpr char USE_ANALYTICS[] = "use_analytics";
constexpr char TARGET_SERVER[] = "target_server";
constexpr char LOG_LEVEL[] = "log_level";
constexpr char USE_RETRY_UNFINISHED_PURCHASE_ONLOGIN[] = "use_retry_unfinished_purchase_onlogin";
constexpr char EXTRA_SESSION_INFO[] = "extra_session_info";
constexpr char EXTERNAL_PLATFORM_SESSION_ID[] = "external_platform_session_id";
constexpr char EXTERNAL_PLATFORM_CODE[] = "external_platform_code";
constexpr char EXTERNAL_ACCESS_TOKEN[] = "external_access_token";
constexpr char EXTERNAL_NICKNAME[] = "external_nickname";
constexpr char EXTERNAL_PROFILE_IMG_URL[] = "external_profile_img_url";
constexpr char ANDROID_TARGET_MARKET[] = "android_target_market";
constexpr char ANDROID_ONESTORE_APPLICATION_ID[] = "android_onestore_application_id";
constexpr char ANDROID_SCREEN_ORIENTATION[] = "android_screen_orientation";
constexpr char ANDROID_CSBOARD_ORIENTATION[] = "android_csboard_orientation";
constexpr char ANDROID_USE_IMEI[] = "use_imei";
constexpr char ANDROID_TARGET_COUNTRY[] = "android_target_country";
constexpr char ANDROID_TSTORE_APPLICATION_ID[] = "android_tstore_application_id";
constexpr char ANDROID_DISABLE_REFERRER_RECEIVER_CHECK[] = "android_disable_referrer_receiver_check";
constexpr char IOS_SUPPORTED_ORIENTATIONS[] = "ios_supported_orientations";
constexpr char IOS_CSBOARD_ORIENTATION[] = "ios_csboard_orientation";
constexpr char IOS_USE_QX_IN_APP_PURCHASE[] = "ios_use_qx_in_app_purchase";
constexpr char IOS_IN_APP_PURCHASE_VERSION[] = "ios_in_app_purchase_version";
constexpr char IOS_USE_NEW_PURCHASE[] = "ios_use_new_purchase";
constexpr char WINDOWS_STORE_APP_VERSION[] = "windows_store_app_version";
}

namespace Android
{
// Told by position. The four entries marked deprecate hold their places: without them ONESTORE
// would fall from 5 to 1.
enum class Market
{
    GOOGLEPLAY,
    TSTORE_deprecate,
    OLLEHMARKET_deprecate,
    OZSTORE_deprecate,
    NSTORE_deprecate,
    ONESTORE
};
// Told as 0 to 2, under one key for the screen and under another for the csboard.
enum class ScreenOrientation
{
    LANDSCAPE,
    PORTRAIT,
    SENSOR_LANDSCAPE
};
enum class Permission
{
    READ_CALENDAR,
    WRITE_CALENDAR,
    CAMERA,
    READ_CONTACTS,
    WRITE_CONTACTS,
    GET_ACCOUNTS,
    ACCESS_FINE_LOCATION,
    ACCESS_COARSE_LOCATION,
    RECORD_AUDIO,
    READ_PHONE_STATE,
    CALL_PHONE,
    READ_CALL_LOG,
    WRITE_CALL_LOG,
    ADD_VOICEMAIL,
    USE_SIP,
    PROCESS_OUTGOING_CALLS,
    BODY_SENSORS,
    SEND_SMS,
    RECEIVE_SMS,
    READ_SMS,
    RECEIVE_WAP_PUSH,
    RECEIVE_MMS,
    READ_EXTERNAL_STORAGE,
    WRITE_EXTERNAL_STORAGE
};
ENUM_NAMES(Permission, READ_CALENDAR, WRITE_CALENDAR, CAMERA, READ_CONTACTS, WRITE_CONTACTS, GET_ACCOUNTS, ACCESS_FINE_LOCATION,
    ACCESS_COARSE_LOCATION, RECORD_AUDIO, READ_PHONE_STATE, CALL_PHONE, READ_CALL_LOG, WRITE_CALL_LOG, ADD_VOICEMAIL, USE_SIP,
    PROCESS_OUTGOING_CALLS, BODY_SENSORS, SEND_SMS, RECEIVE_SMS, READ_SMS, RECEIVE_WAP_PUSH, RECEIVE_MMS, READ_EXTERNAL_STORAGE,
    WRITE_EXTERNAL_STORAGE)
}

namespace iOS
{
// Each way is one bit, so ALL is 1 + 2 + 4 + 8 = 15. Both landscapes together would be 4 + 8 = 12,
// which has no name here, and a scoped enum needs casts to combine its values.
enum class SupportedScreenOrientation
{
    PORTRAIT = 1,
    PORTRAITUPSIDEDOWN = 2,
    LANDSCAPELEFT = 4,
    LANDSCAPERIGHT = 8,
    ALL = 15
};
// Numbered by hand, so that V2 is 2 and not 0.
enum class PurchaseVersion
{
    V2 = 2,
    V3 = 3
};
}
}

namespace VelmorPlus::QXVersion // of the bridge to the platform
{
// Both are texts: as a number, a version that ends in 0 would lose that digit.
constexpr char VERSION[] = "1.8", RELEASE_DATE[] = "161220";
}
