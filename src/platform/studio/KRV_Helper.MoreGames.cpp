// The popup that advertises the publisher's other games. Its pictures are kept on the device until the list gives them a new
// date.
#include "platform/studio/KRV_Helper.Files.h"

#include "base/DateTime.h"
#include "base/Device.h"
#include "base/Log.h"
#include "base/Random.h"
#include "base/storage/Preferences.h"
#include "base/storage/Settings.h"
#include "engine/drawing/Image.h"
#include "engine/objects/Canvas.h"
#include "engine/system/Platform.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "foundation/storage/JsonUtil.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/publisher/VelmorPlusSettings.h"
#include "platform/studio/Fetch.h"

#include <nlohmann/json.hpp>

#include <cstring>

namespace MoreGame
{
constexpr float delay_retryMoreGameRequest = 5; // seconds
constexpr int MaxCount_RetryMoreGameRequest = 10;

struct MoreGameData // one game of the list
{
    int32_t app_id = 0, material_id = 0;
    std::string material_type, material_category;
    std::string material_link;              // the address of its picture
    std::string link_url_aos, link_url_ios; // its pages in the stores
    std::string thumbnail_url;
    std::string update_date; // of the picture
    FIELDS(app_id, material_id, material_type, material_category, material_link, link_url_aos, link_url_ios, thumbnail_url,
        update_date)

    std::string Key() const { return Format("MC_{0}", app_id); } // of the kept picture, and of its date
};

struct LoadedSpriteInfo
{
    Sprite sprite;
    MoreGameData game;
};

// The pixels are kept raw, without a header, so width and height must be stored beside them to
// give the picture its shape again.
struct ImageSaveInfo
{
    std::string saveImg; // the pixels, in Base64
    int32_t texWidth = 1, texHeight = 1;
    FIELDS(saveImg, texWidth, texHeight)
};

static std::string ServiceAddress()
{
    // Every target other than the live one reads the test list.
    const bool isLive = VelmorPlusSettings::TargetServer() == VelmorPlus::Constants::TargetServer::BRASK_LIVE;
    return Settings::Get(isLive ? "more_games_url" : "more_games_test_url");
}

// A bare file name means a file beside the list.
static std::string AddressOf(const std::string& link)
{
    const std::string list = ServiceAddress();
    // With a list at "games/list.json", the link "a.png" becomes "games/a.png", while a link with
    // a colon is taken as a full address and stays as it is. If the list's address had no slash,
    // rfind + 1 would wrap to 0 and the link would stand alone.
    return link.find(':') == std::string::npos ? list.substr(0, list.rfind('/') + 1) + link : link;
}

static void Keep(const MoreGameData& game, const Pixels& picture)
{
    // A view of the pixels' own memory, four bytes each: 10 x 20 pixels give 800 bytes. It is
    // valid only as long as the picture is.
    const std::string_view bytes(reinterpret_cast<const char*>(picture.data.data()), picture.data.size() * sizeof(uint32_t));
    KRV_Helper::SaveBinaryFile(ImageSaveInfo{Serializers::ToText(bytes), picture.width, picture.height}, game.Key());
    // The date follows the file. If the game stops between the two, the earlier date remains and
    // doesn't vouch for the new file.
    Preferences::Set(game.Key(), game.update_date);
}

static Pixels KeptPicture(const MoreGameData& game) // empty when there is none of that date
{
    // A game without a date is never served from the device, so its picture is fetched each time.
    if (game.update_date.empty() || Preferences::Text(game.Key()) != game.update_date) return {};
    const auto kept = KRV_Helper::LoadBinaryData<ImageSaveInfo>(game.Key());
    if (!kept || kept->texWidth < 1 || kept->texHeight < 1) return {};
    const std::string bytes = Serializers::FromText(kept->saveImg);
    // memcpy below trusts this size: 10 x 20 pixels must come with exactly 800 bytes, or the kept
    // picture counts as missing and is fetched again. The factors are widened first, so that the
    // product can't overflow an int.
    if (bytes.size() != size_t(kept->texWidth) * size_t(kept->texHeight) * sizeof(uint32_t)) return {};
    Pixels picture(kept->texWidth, kept->texHeight);
    std::memcpy(picture.data.data(), bytes.data(), bytes.size());
    return picture;
}

static SceneObject* CanvasOfScene() // not one of those that outlive it
{
    for (const SceneObject* top : Engine::TopObjects())
        if (const Canvas* canvas = top->IsKept() ? nullptr : top->GetBelow<Canvas>(false)) return canvas->Owner();
    return nullptr;
}
}

// State of the popup, made by the first Init_MoreGame. Until then the pointer is null, which is
// why the methods that may be called earlier test it first.
struct KRV_Helper::MoreGames
{
    float width_moreGame = 680;
    // The games named by the last list; List_ImageMoreGame holds those whose picture could be had,
    // and only they can be shown.
    std::vector<MoreGame::MoreGameData> List_MoreGame;
    std::vector<MoreGame::LoadedSpriteInfo> List_ImageMoreGame;
    int nowIndex_showMoreGame = -1; // among the pictures; -1: none was shown
    int Cnt_RetryMoreGameRequest = 0;
    Ref<SceneObject> Trans_PopupMoreGame;
    Ref<Image> img_popupMoreGame;

    void MakePopup(KRV_Helper& helper);
};

void KRV_Helper::MoreGames::MakePopup(KRV_Helper& helper)
{
    Trans_PopupMoreGame = Templates::Load("Prefabs/4_Platform/krv_helper_moregame", helper.Owner());
    if (!Trans_PopupMoreGame) return;
    Trans_PopupMoreGame->SetActive(false);
    SceneObject& picture = *Trans_PopupMoreGame->FindBelow("img_MoreGame");
    img_popupMoreGame = picture.Get<Image>();
    // The buttons hold the helper by reference, so it must live as long as they can be clicked.
    picture.Get<Button>()->clicked.Add([&helper] { helper.ClickOpen_MoreGame(); });
    Trans_PopupMoreGame->FindBelow("btn_close")->Get<Button>()->clicked.Add([&helper] { helper.Close_MoreGame(); });
}

// ---- the list and its pictures ----

void KRV_Helper::Init_MoreGame(float _moreGameImage_Width)
{
    if (!mMoreGames) mMoreGames = std::make_shared<MoreGames>();
    if (!mMoreGames->Trans_PopupMoreGame) mMoreGames->MakePopup(*this);
    mMoreGames->width_moreGame = _moreGameImage_Width;
    mMoreGames->List_MoreGame.clear();

    const std::string query =
        Format("app_id={0}&locale={1}&adset_type=MC", VelmorPlusSettings::VelmorAppId(), EscapeURL(QX_Locale));
    NetRequestUrl(MoreGame::ServiceAddress() + "?" + query, {}, [this](bool isGood, const Json& reply) {
        if (!isGood)
        {
            // The first failure finds a count of 0 and plans a retry, which raises it to 1. After
            // ten retries the count is 10, and the next failure gives up; the waits alone then add
            // up to 50 seconds.
            if (mMoreGames->Cnt_RetryMoreGameRequest >= MoreGame::MaxCount_RetryMoreGameRequest) return NetRequestRetry(false);
            return CallLater("Retry_MoreGameRequest", MoreGame::delay_retryMoreGameRequest, [this] { Retry_MoreGameRequest(); });
        }
        const auto list = reply.find("content_list");
        // A good reply without an array of games ends here: nothing is retried and no picture is
        // loaded.
        if (list == reply.end() || !list->is_array()) return;
        for (const Json& entry : *list) JsonUtil::Parse<MoreGame::MoreGameData>(entry, mMoreGames->List_MoreGame.emplace_back());
        Start(LoadImage_MoreGame());
    });
}

void KRV_Helper::Retry_MoreGameRequest()
{
    if (mMoreGames) mMoreGames->Cnt_RetryMoreGameRequest++;
    NetRequestRetry(true);
}

Routine KRV_Helper::LoadImage_MoreGame()
{
    // A copy, because this routine pauses between frames and another Init_MoreGame may clear the
    // member meanwhile, which would leave the loop on freed entries.
    const std::vector<MoreGame::MoreGameData> games = mMoreGames->List_MoreGame;
    co_await NextFrame();
    for (const MoreGame::MoreGameData& game : games)
    {
        Pixels picture = MoreGame::KeptPicture(game);
        if (picture.IsEmpty())
        {
            const Fetch fetch({.address = MoreGame::AddressOf(game.material_link)});
            while (!fetch.IsDone()) co_await NextFrame();
            if (fetch.Error().empty()) picture = ReadPicture(std::as_bytes(std::span(fetch.Bytes())));
            // A picture that can't be fetched or read costs only its own game; the loop goes on
            // with the next.
            if (picture.IsEmpty()) LogWarning("Net Img Load Err : {0}", game.material_link);
            else MoreGame::Keep(game, picture);
        }
        // The picture is moved away here, so Keep must have read it before.
        if (!picture.IsEmpty()) mMoreGames->List_ImageMoreGame.push_back({Sprites::Make(game.Key(), std::move(picture)), game});
    }
}

// ---- the popup ----

bool KRV_Helper::isLoadedMoreGame() const
{
    // The test for an empty list also protects ShowPopup_MoreGame, which draws an index from that
    // list and needs at least one entry.
    return mMoreGames && mMoreGames->Trans_PopupMoreGame && !mMoreGames->List_ImageMoreGame.empty();
}

bool KRV_Helper::isShowMoreGame() const { return isLoadedMoreGame() && mMoreGames->Trans_PopupMoreGame->IsActive(); }

void KRV_Helper::ShowPopup_MoreGame()
{
    SceneObject* canvas = MoreGame::CanvasOfScene();
    if (!isLoadedMoreGame() || !canvas) return;
    if (IsPhone()) QXPlugController::Instance().LogTrackingEvent("MOREGAME_C", "IMP");

    MoreGames& page = *mMoreGames;
    page.nowIndex_showMoreGame = Random::Shared().Below(int(page.List_ImageMoreGame.size()));
    const Sprite& picture = page.List_ImageMoreGame[size_t(page.nowIndex_showMoreGame)].sprite;
    page.img_popupMoreGame->sprite = picture;
    // Scales to the wanted width and keeps the proportions: at a width of 680, a picture of 340 x
    // 200 is doubled to 680 x 400.
    page.img_popupMoreGame->Owner()->SetSize(picture.Size() * (page.width_moreGame / picture.Size().x));
    page.Trans_PopupMoreGame->SetParent(canvas);
    page.Trans_PopupMoreGame->SetActive(true);
}

void KRV_Helper::ClickOpen_MoreGame()
{
    // The index is -1 until a popup has been shown. After that it stays valid, since pictures are
    // only added to the list, never removed.
    if (!mMoreGames || mMoreGames->nowIndex_showMoreGame < 0) return;
    const MoreGame::MoreGameData& game = mMoreGames->List_ImageMoreGame[size_t(mMoreGames->nowIndex_showMoreGame)].game;
    if (IsPhone())
        QXPlugController::Instance().LogTrackingEvent(Format("MOREGAME_C_{0}_{1}", game.app_id, game.material_id), "DOWNLOAD");
    const bool isIPhone = Device::Current().phone == Device::Phone::IPhone;
    // Only an iPhone gets the iOS page; every other device gets the Android one.
    Platform::OpenAddress(MoreGame::AddressOf(isIPhone ? game.link_url_ios : game.link_url_aos));
}

void KRV_Helper::Close_MoreGame()
{
    if (!mMoreGames || !mMoreGames->Trans_PopupMoreGame) return;
    mMoreGames->Trans_PopupMoreGame->SetActive(false);
    // Back below the helper's own object, so that the popup no longer hangs on the canvas of the
    // scene and can be moved to that of a later one.
    mMoreGames->Trans_PopupMoreGame->SetParent(Owner());
}
