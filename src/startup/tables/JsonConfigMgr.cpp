/*
 * Brings the design tables up to date as a chain of web answers, each of which starts the next
 * step. A run goes from the configuration through a maintenance check, a version check and a look
 * at the copies on the device to the downloads, one by one, and the saving. call_ holds the
 * request on its way and saving_ the last step, so CloseConfig can stop a run at either point.
 * Deciphered tables gather in mLstJsonLoadData, which outlives the run, and TextOf hands them to
 * the table loader.
 */
#include "startup/tables/JsonConfigMgr.h"

#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/Resources.h"
#include "engine/system/Network.h"
#include "engine/system/Platform.h"
#include "foundation/GUtil.h"
#include "foundation/storage/JsonUtil.h"
#include "net/WebErrCode.h"
#include "net/WebPacket.h"
#include "startup/tables/PlainTable.h"
#include "tables/TableLoader.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <array>

COMPONENTS(JsonConfigMgr)

namespace
{
using Version = std::array<int, 3>;

// "1.2.0"; nothing for anything else.
std::optional<Version> ReadVersion(std::string_view text)
{
    // Exactly three parts are needed, so "1.2" gives nothing, and one part that is no number
    // spoils the whole version.
    const auto parts = Split(text, '.');
    if (parts.size() != 3) return std::nullopt;
    Version version;
    for (size_t i = 0; i < version.size(); i++)
    {
        const auto number = ReadInt(parts[i]);
        if (!number) return std::nullopt;
        version[i] = *number;
    }
    return version;
}

// Apps from the test version on play on the test servers, unless that is what the stores have.
bool IsOnTestServers(const Zorna_DqVersion& versions)
{
    // Versions compare part by part from the left. With 1.2.0 live and 1.3.0 on test, app 1.3.0
    // goes to the test servers and app 1.2.9 stays live; one unreadable version also means live.
    const auto app = ReadVersion(GUtil::Version()), live = ReadVersion(versions.version), test = ReadVersion(versions.dq_version);
    return app && live && test && *live != *test && *app >= *test;
}

// Whether the store has a newer app that is more than a small repair.
bool CheckVersion(const Zorna_Config& config)
{
    // The third part is left out of the comparison: app 1.2.0 passes when 1.2.5 is wanted, but not
    // when 1.3.0 is.
    const auto app = ReadVersion(GUtil::Version()), wanted = ReadVersion(config.version);
    return app && wanted && std::pair((*app)[0], (*app)[1]) < std::pair((*wanted)[0], (*wanted)[1]);
}

struct VersionReply
{
    std::string result, pg;
    recv_version data;
    FIELDS(result, pg, data)
};

struct recv_bypass
{
    std::string result; // 0: this device may play all the same
    FIELDS(result)
};

struct ByPassReply
{
    std::string result, pg;
    recv_bypass data;
    FIELDS(result, pg, data)
};
}

void JsonConfigMgr::AwakeSelf() { mIsByPass = mIsDqVersion = false; }

void JsonConfigMgr::OnDestroyed() { call_.Abort(); }

std::string JsonConfigMgr::BaseAddress() const
{
    return mIsDqVersion ? Settings::Get("config_test_url") + "/DQ/" : Settings::Get("config_url") + "/LIVE/";
}

void JsonConfigMgr::CheckDqVersionDown(Callback acion)
{
    // Reset before the request, because BaseAddress reads the flag: the question goes to the live
    // host whatever an earlier answer said.
    mIsDqVersion = false;
    call_ = Web::Send({.address = BaseAddress() + "AOS/zorna_version.json"}, [this, acion](const WebAnswer& answer) {
        Zorna_DqVersion versions;
        if (answer.IsSuccess()) JsonUtil::Parse(answer.text, versions);
        mIsDqVersion = IsOnTestServers(versions);
        acion();
    });
}

void JsonConfigMgr::CheckDqVersion(Callback acion)
{
    mIsDqVersion = false;
    const auto decide = [this, acion](const recv_version& versions) {
        mIsDqVersion = IsOnTestServers({versions.appversion, versions.dqversion});
        acion();
    };
    // Both kinds of failure end here. The flag is already false, so it is enough to let the caller
    // go on.
    const auto stayLive = [acion](const std::string&) { acion(); };
    SendVersion(decide, stayLive, stayLive);
}

bool JsonConfigMgr::CheckDQVersion() const
{
    return mZorna_Config && IsOnTestServers({mZorna_Config->version, mZorna_Config->dq_version});
}

void JsonConfigMgr::SendVersion(std::function<void(const recv_version&)> success, ErrorCallback fail, ErrorCallback error)
{
    const Json question = {{"pg", "version"}, {"os", WebErrCode::APP_ANDORID}};
    // The answer comes after this method has returned, so the lambda holds its own copies of the
    // three callbacks.
    call_ = Web::Send({.address = Settings::Get("version_url"), .body = JsonText(question)}, [=](const WebAnswer& answer) {
        if (!answer.IsSuccess()) return fail(WebErrCode::ERR_FAIL);
        const Json json = ReadJson(answer.text);
        if (!json.is_object()) return error(WebErrCode::ERR_PARSE);
        VersionReply reply;
        JsonUtil::Parse<VersionReply, recv_version>(json, reply);
        if (reply.result != "success") return error(WebErrCode::ERR_ERROR);
        // The reply must name the same "pg" as the question; an answer to something else is
        // refused even when it reports success.
        if (reply.pg != "version") return error(WebErrCode::ERR_NOT_WEBCALL);
        success(reply.data);
    });
}

// ---- a run: configuration, maintenance, version, tables at hand, downloads, saving ----

void JsonConfigMgr::VerCheckDownLoadConfig(Callback end, Callback update, ErrorCallback error)
{
    if (mIsJsonDownLoad) return;
    // Clears what an earlier run left, and must come before the flags are set below, since it
    // resets them. It does not touch the prepared tables, which is why they are cleared
    // separately.
    CloseConfig();
    mLstJsonLoadData.clear();
    // Goes to the caller's own callback, because nothing is stored yet and no run has begun.
    if (!Network::IsReachable()) return error("webdisconnect");

    end_ = std::move(end);
    update_ = std::move(update);
    error_ = std::move(error);
    // The first flag keeps a second run out. The second tells the screens that a run, or its
    // unanswered error, is still there.
    mIsJsonDownLoad = mIsProcess = true;
    if (!mIsDqVersion) mIsByPass = false;
    call_ = Web::Send({.address = BaseAddress() + "AOS/zorna_config.json"}, [this](const WebAnswer& answer) {
        if (answer.IsSuccess()) ReadConfig(answer.text);
        else Fail(answer.StatusName());
    });
}

// Stops whatever is under way and empties the queue. The configuration, the prepared tables and
// the stored callbacks stay, so a closed run can still report its error and its tables can still
// be read.
void JsonConfigMgr::CloseConfig()
{
    call_.Abort();
    saving_.Stop();
    mLstLoadTableData.clear();
    meState = eState::none;
    mCur = 0;
    mIsJsonDownLoad = mIsProcess = false;
}

void JsonConfigMgr::Fail(const std::string& error)
{
    const ErrorCallback told = error_; // a copy, since the call may start another run
    told(error);
}

// Closes first, so that the error callback finds the manager idle and may start another run at
// once.
void JsonConfigMgr::CloseAndFail(const std::string& error)
{
    CloseConfig();
    Fail(error);
}

void JsonConfigMgr::ReadConfig(const std::string& text)
{
    const Json json = ReadJson(text);
    if (!json.is_object()) return CloseAndFail("webparse");
    if (!mZorna_Config) mZorna_Config.emplace();
    JsonUtil::Parse<Zorna_Config, Zorna_Config::cinspect_info, Zorna_Config::ccontent>(json, *mZorna_Config);

    // Set before the branch below, so the address is in place whichever way the run goes on.
    WebPacket::WEB_URI = mZorna_Config->api;
    if (mZorna_Config->INSPECT()) CheckBuyPass();
    else CheckVersionAndTables();
}

// The game is closed, but not for everybody.
void JsonConfigMgr::CheckBuyPass()
{
    const Json question = {{"pg", "bypass"}, {"id", GUtil::BypassID()}};
    call_ = Web::Send({.address = mZorna_Config->api, .body = JsonText(question)}, [this](const WebAnswer& answer) {
        ByPassReply reply;
        if (answer.IsSuccess()) JsonUtil::Parse<ByPassReply, recv_bypass>(answer.text, reply);
        // A failed request leaves the reply without "success", so a device gets in only by an
        // explicit answer.
        mIsByPass = reply.result == "success" && reply.pg == "bypass" && GUtil::StringToInt(reply.data.result) == 0;
        if (mIsByPass) return CheckVersionAndTables();
        // Lifts the lock, so that a new run may be tried while the maintenance lasts; mIsProcess
        // stays set until CloseConfig.
        mIsJsonDownLoad = false;
        Fail("webinspect");
    });
}

void JsonConfigMgr::CheckVersionAndTables()
{
    // Test servers and admitted devices skip the store check. The others must update before any
    // table is fetched.
    if (!mIsDqVersion && !mIsByPass && CheckVersion(*mZorna_Config)) return CloseAndFail("webversion");
    for (const Zorna_Config::WantedTable& table : mZorna_Config->Tables())
        if (!CheckLocalDownLoad(table)) mLstLoadTableData.push_back(table.name);
    DownLoadTables();
}

// The shipped copy when it is new enough, even over a newer one from an earlier download.
bool JsonConfigMgr::CheckLocalDownLoad(const Zorna_Config::WantedTable& table)
{
    // Shipped first, then downloaded. If version 3 is wanted, a shipped 2 and a downloaded 3 give
    // the downloaded one; a shipped 3 wins over a downloaded 4.
    for (const auto copy : {&JsonLoadData::Load_To_Resource, &JsonLoadData::Load_To_Binary})
    {
        JsonLoadData data = copy(table.name);
        if (data.mEncrypt.empty() || data.VERSION() < table.version) continue;
        if (data.DecryptData())
        {
            mLstJsonLoadData.push_back(std::move(data));
            return true;
        }
        LogWarning("a copy of {0} on this device cannot be deciphered; the next one is tried", table.name);
    }
    return table.version <= 0; // any will do, also the plain one that is read when none is prepared
}

// Fetches one table per call, and the answer calls it again for the next. With three tables
// queued, mCur runs through 0, 1 and 2, and the call that finds it at 3 starts the saving. An
// empty queue goes there directly.
void JsonConfigMgr::DownLoadTables()
{
    if (mCur == int(mLstLoadTableData.size()))
    {
        saving_ = Start(LocalSaveBinarys());
        return;
    }
    meState = eState::download;
    // The parts are appended as they arrive, so the buffer has to be empty before each table or
    // two texts would run together.
    mResponseDatas.clear();
    mCurRate = 0;
    const auto keep = [this](const WebPart& part) {
        mResponseDatas += part.bytes;
        mCurRate = part.percent / 100;
        update_();
    };
    call_ = Web::Send(
        {.address = BaseAddress() + mLstLoadTableData[size_t(mCur)] + ".txt", .onPart = keep}, [this](const WebAnswer& answer) {
            // The run stays locked after this error: VerCheckDownLoadConfig returns without a word
            // until CloseConfig is called.
            if (!answer.IsSuccess()) return Fail("webfail");
            JsonLoadData table = JsonLoadData::Downloaded(mLstLoadTableData[size_t(mCur)], std::move(mResponseDatas));
            // Checked before the table is kept. Since saving waits for the whole queue, one
            // damaged download means that none of this run's downloads is written to the device.
            if (!table.DecryptData()) return CloseAndFail("decrypt");
            mLstJsonLoadData.push_back(std::move(table));
            mCur++;
            DownLoadTables();
        });
}

// A pause after each table keeps the gauge moving.
Routine JsonConfigMgr::LocalSaveBinarys()
{
    // Without downloads the state stays none, so the gauge reads full and CurRate never divides by
    // an empty queue.
    if (!mLstLoadTableData.empty()) meState = eState::save;
    // mCur starts over here and now counts the tables already saved.
    for (mCur = 0; mCur < int(mLstLoadTableData.size());)
    {
        if (const JsonLoadData* table = Find(mLstLoadTableData[size_t(mCur)])) table->Save_To_Binary();
        mCur++;
        update_();
        co_await RealSeconds(0.01);
    }
    const Callback end = end_; // a copy, since the call may start another run
    // Must come before end(), which may start another run that closing afterwards would cut off.
    CloseConfig();
    end();
}

// ---- asked by the screens ----

float JsonConfigMgr::CurRate() const
{
    if (meState == eState::download) return mCurRate;
    // Two of three tables saved give about 0.67. While downloading, the rate is that of the single
    // table on its way, so it starts again at 0 for each.
    if (meState == eState::save) return float(mCur) / float(mLstLoadTableData.size());
    return 1;
}

std::string JsonConfigMgr::ToStringCnt() const
{
    // A download counts the table on its way, hence the 1 added; saving counts finished ones.
    // Three tables go from "Down 1/3" to "Down 3/3", then from "Save 0/3" to "Save 3/3".
    if (meState == eState::download) return Format("Down {0}/{1}", mCur + 1, mLstLoadTableData.size());
    if (meState == eState::save) return Format("Save {0}/{1}", mCur, mLstLoadTableData.size());
    return "";
}

// False until the configuration has been read and has found a table to fetch, because the queue is
// empty before that.
bool JsonConfigMgr::IsDownLoad() const { return mIsProcess && !mLstLoadTableData.empty(); }

std::string JsonConfigMgr::StartInspect() const
{
    return mZorna_Config && mZorna_Config->inspect_info ? mZorna_Config->inspect_info->STARTTIME() : "";
}

std::string JsonConfigMgr::EndInspect() const
{
    return mZorna_Config && mZorna_Config->inspect_info ? mZorna_Config->inspect_info->ENDTIME() : "";
}

void JsonConfigMgr::OpenMarket() const
{
    if (mZorna_Config) Platform::OpenAddress(mZorna_Config->install);
}

// ---- the tables ----

void JsonConfigMgr::LocalLoadResouceAll()
{
    mLstJsonLoadData.clear();
    for (const std::string& path : Resources::TextsBelow("JsonTableAES"))
    {
        // Keeps what follows the last slash: "JsonTableAES/JSONhero_table" becomes
        // "JSONhero_table". A path without a slash is taken whole, because npos + 1 is 0.
        JsonLoadData table = JsonLoadData::Load_To_Resource(path.substr(path.rfind('/') + 1));
        if (table.DecryptData()) mLstJsonLoadData.push_back(std::move(table));
    }
}

bool JsonConfigMgr::CheckJsonFromResouce() const
{
    // Also true when no such table was shipped, as all_of holds for an empty list.
    return std::ranges::all_of(Resources::TextsBelow("JsonTableAES"),
        [this](const std::string& path) { return FindJsonLoadData(path.substr(path.rfind('/') + 1)) != nullptr; });
}

void JsonConfigMgr::AllDownLoad()
{
    if (mIsJsonDownLoad || !mZorna_Config || mZorna_Config->Tables().empty()) return;
    mLstJsonLoadData.clear();
    mLstLoadTableData.clear();
    for (const Zorna_Config::WantedTable& table : mZorna_Config->Tables()) mLstLoadTableData.push_back(table.name);
}

// The pointer leads into the vector, so it must not be kept across anything that adds to the list
// or clears it.
const JsonLoadData* JsonConfigMgr::Find(std::string_view name) const
{
    const auto found = std::ranges::find(mLstJsonLoadData, name, &JsonLoadData::mName);
    return found == mLstJsonLoadData.end() ? nullptr : &*found;
}

const std::string* JsonConfigMgr::FindJsonLoadData(std::string_view name) const
{
    const JsonLoadData* table = Find(name);
    return table ? &table->mData : nullptr;
}

namespace
{
// Where the game's tables come from: what the last run prepared, a plain copy in the user's folder, the one shipped with the app.
std::optional<std::string> TextOf(const JSONLoader& table)
{
    // The order decides which copy wins. The switch comes first and overrides even the prepared
    // tables; the user's copy counts only for tables that the manager does not hold.
    if (PlainTable::ISJSONRESOURCE) return PlainTable::LoadJsonText(table);
    // Asks whether the manager exists before using it, so that reading a table does not depend on
    // it.
    if (JsonConfigMgr::_isCreated())
        if (const std::string* json = JsonConfigMgr::Instance().FindJsonLoadData(table.TableFileName())) return *json;
    if (auto plain = PlainTable::LoadBinaryData(table)) return plain;
    return PlainTable::LoadJsonText(table);
}
// The constant exists for its initialiser, which registers TextOf with the loader without a call
// from elsewhere.
[[maybe_unused]] const bool isSource = (JSONLoader::SetTextSource(&TextOf), true);
}
