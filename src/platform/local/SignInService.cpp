/*
 * Plays the sign-in of two phone services. SignIn shows a sheet and turns its answer into an error
 * number or a user; Prove then makes the tokens, hands them to LocalPlatform::Issue and saves the
 * user. name_ is the root of the file name, the plan names and the icon name, so "games" gives
 * games.json, gamesStart and service_games.
 */
#include "platform/local/SignInService.h"

#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"
#include "engine/sprites/Sprite.h"
#include "engine/system/Network.h"
#include "foundation/ConstClass.h"
#include "platform/local/Behaviour.h"
#include "platform/local/Ledger.h"
#include "platform/local/PlatformSheet.h"
#include "platform/studio/KRVLogin.h"

#include <nlohmann/json.hpp>

namespace
{
constexpr int TextCancelled = 250027, TextNoAnswer = 250028;
}

SignInService& SignInService::Network()
{
    static Ref<SignInService> service;
    return Get(service, "network", KRVErrCode::FACEBOOK, 250021);
}

SignInService& SignInService::Games()
{
    static Ref<SignInService> service;
    return Get(service, "games", KRVErrCode::PLAYGAMES, 250022);
}

// When `service` is already set, the other arguments don't matter. Otherwise the saved user is
// read here, so IsSignedIn can be true before Start. name_ must be set before that, as it names
// the file.
SignInService& SignInService::Get(Ref<SignInService>& service, const char* name, const char* memberType, int title)
{
    if (service) return *service;
    auto* object = new SceneObject(name);
    object->KeepAcrossScenes();
    service = object->Add<SignInService>();
    service->name_ = name;
    service->memberType_ = memberType;
    service->title_ = title;
    LoadRecord(ReadJson(ReadWholeFile(LocalPlatform::PathOf(service->name_ + ".json")).value_or("")), service->user_);
    return *service;
}

void SignInService::Save() const
{
    const std::string path = LocalPlatform::PathOf(name_ + ".json");
    if (!path.empty()) ReplaceFile(path, RecordText(user_));
}

void SignInService::Start(std::function<void(bool)> done, std::function<void(bool)> covered)
{
    covered_ = std::move(covered);
    const Behaviour behaviour = LocalPlatform::Next(name_ + "Start");
    const Ref<SignInService> self = this;
    LocalPlatform::AnswerLater(behaviour.seconds, [self, done, isGood = !behaviour.isFailing] {
        self->isStarted_ = isGood;
        done(isGood);
    });
}

void SignInService::SignIn(Done done)
{
    const Ref<SignInService> self = this;
    if (covered_) covered_(false);
    PlatformSheet* sheet =
        PlatformSheet::Show("PlatformSignIn", [self, done](const std::string& person, const std::set<std::string>&) {
            if (self->covered_) self->covered_(true);
            const Behaviour behaviour = LocalPlatform::Next(self->name_);
            int error = 0;
            // A cancel wins over a planned failure, and that one over a missing network.
            if (person.empty()) error = TextCancelled;
            else if (behaviour.isFailing) error = TextNoAnswer;
            else if (!Network::IsReachable()) error = TextNoNetwork;
            // The user is set before `done` runs, so `done` can call GetUser.
            LocalPlatform::AnswerLater(behaviour.seconds, [self, done, person, error] {
                if (error == 0) self->Prove({self->name_ + "-" + person, person, "", ""});
                done(error);
            });
        });
    // Without a sheet the callback above still runs, with an empty word, so `done` gets its
    // answer.
    if (!sheet) return;
    sheet->SetText("Title", title_);
    sheet->SetPicture("Icon", Sprites::Find(ConstClass::COMMON_COMPONENT_UI_ATLAS, "service_" + name_));
}

// user_ changes at once, but is saved only together with its tokens. The lambda copies `user`,
// since a delayed call comes when the caller's temporary is gone.
void SignInService::Prove(const User& user)
{
    user_ = user;
    const Ref<SignInService> self = this;
    const auto prove = [self, user] {
        if (self->user_.id != user.id) return; // the user has signed out meanwhile
        self->user_.token = LocalPlatform::NewToken();
        self->user_.authCode = LocalPlatform::NewToken();
        LocalPlatform::Issue({{"kind", "social"}, {"member_type", self->memberType_}, {"user_id", user.id},
            {"access_token", self->user_.token}, {"auth_code", self->user_.authCode}});
        self->Save();
    };
    const float seconds = LocalPlatform::Next(name_ + "Token").seconds;
    // Without a delay the tokens are there before SignIn calls `done`.
    if (seconds > 0) LocalPlatform::AnswerLater(seconds, prove);
    else prove();
}

void SignInService::SignOut()
{
    // The empty id also makes a delayed `prove` give up.
    user_ = {};
    Save();
}
