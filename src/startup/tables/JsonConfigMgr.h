// The start of every run: asks the configuration host which server, version and tables are right, and brings the tables up to
// date, each from the copy shipped with the app, from an earlier download, or anew.
#pragma once

#include "engine/system/Web.h"
#include "scene/Instance.h"
#include "startup/tables/JsonLoadData.h"
#include "startup/tables/Zorna_Config.h"

#include <functional>

class JsonConfigMgr : public GSingleton<JsonConfigMgr>
{
public:
    using Callback = std::function<void()>;
    using ErrorCallback = std::function<void(const std::string& error)>;

    bool mIsDqVersion = false;                 // this app plays on the test servers
    bool mIsByPass = false;                    // this device may play during a maintenance
    bool mIsProcess = false;                   // a run goes on, or its error has not been answered by CloseConfig
    std::optional<Zorna_Config> mZorna_Config; // of the last run

    // Once, before the first run: chooses between live and test servers. Without an answer it is the live ones.
    void CheckDqVersionDown(Callback acion);
    void CheckDqVersion(Callback acion); // the same by the game server's word, which the start-up does not ask for
    bool CheckDQVersion() const;         // true: the versions in the configuration ask for the test servers

    // `fail` hears that no answer came, `error` that it was of no use.
    void SendVersion(std::function<void(const recv_version&)> success, ErrorCallback fail, ErrorCallback error);

    // A run. While one goes on, another call does nothing. `end` comes once when all tables are there, `update` when the gauge
    // moves, `error` instead of `end`:
    //     webdisconnect, webversion, webparse, decrypt    the run is closed
    //     webinspect, webfail, the name of a web status   it is closed by CloseConfig
    void VerCheckDownLoadConfig(Callback end, Callback update, ErrorCallback error);
    void CloseConfig();

    // The gauge.
    float CurRate() const;           // 0 to 1
    std::string ToStringCnt() const; // "Down 1/3", "Save 2/3" or ""
    bool IsDownLoad() const;

    std::string StartInspect() const; // of the maintenance; "" when nothing is known of one
    std::string EndInspect() const;
    void OpenMarket() const; // the store's page of the app

    // After an error the game goes on with the tables shipped with the app.
    void LocalLoadResouceAll();
    bool CheckJsonFromResouce() const; // true: every table that was shipped is ready for use
    void AllDownLoad();                // forgets the tables at hand, and queues all that the configuration names; not in a run

    // The JSON of a table that the last run prepared; null when it left the table to the copies at hand.
    const std::string* FindJsonLoadData(std::string_view name) const;

    void AwakeSelf() override;
    void OnDestroyed() override;

private:
    enum class eState
    {
        none,
        download,
        save
    };

    std::string BaseAddress() const; // of the route's files
    void ReadConfig(const std::string& text);
    void CheckBuyPass();
    void CheckVersionAndTables();
    bool CheckLocalDownLoad(const Zorna_Config::WantedTable& table);
    const JsonLoadData* Find(std::string_view name) const;
    void DownLoadTables();
    Routine LocalSaveBinarys();
    void Fail(const std::string& error);
    void CloseAndFail(const std::string& error);

    std::vector<JsonLoadData> mLstJsonLoadData; // ready for use
    std::vector<std::string> mLstLoadTableData; // what is downloaded and then saved
    eState meState = eState::none;
    int mCur = 0;       // of the queue, in the present step
    float mCurRate = 0; // of the table on its way
    std::string mResponseDatas;
    bool mIsJsonDownLoad = false; // no other run may start
    WebCall call_;
    RoutineHandle saving_;
    Callback end_, update_;
    ErrorCallback error_;
};
