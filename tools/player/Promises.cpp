/*
 * Matches the rewards that windows write with the growth of the server's account. NoteGains stores
 * each growth between two looks at the account in gains_, at every request and again before a
 * check. Watch runs once a frame: WhatIsTold reads the cells of one open window, and CheckReward
 * finds the oldest gain that reads the same and uses it up. Gains skipped on the way move to
 * passed_, where TakeLatePay can still find them for the monthly pack.
 */
#include "tools/player/Promises.h"

#include "base/Text.h"
#include "features/rewards/PopupReward.h"
#include "foundation/ConstClass.h"
#include "foundation/GUtil.h"
#include "modes/darkcrack/PopupWorldBossRewards.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardInformation.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tools/player/Player.h"
#include "ui/popups/PopupManager.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace
{
std::string IconOf(int item)
{
    const auto& row = DataGlobal::LstTableItem.FindKey(item);
    return row ? row->ResourceName : "";
}

std::string IconOf(const CardInformation& hero) { return hero.cardImgeSprite_ + "_"; } // the same at every grade

// Gold is left out: the lane earns it all the time.
std::map<std::string, int64_t> GoodsOf(const Json& account)
{
    using namespace ConstClass;
    std::map<std::string, int64_t> goods;
    for (const auto& [item, name] : {std::pair(ITEM_DIA, "dia"), {ITEM_STONE, "stone"}, {ITEM_REFRESHTICKET, "refresh_ticket"}})
        goods[IconOf(item)] = account[name];
    // Each of these items has four ids in a row, one for each tribe, and the account's array has
    // the same order: first + 2 goes with element 2.
    for (const auto& [first, name] : {std::pair(ITEM_HUSTONE, "tribe_stone"), {ITEM_HU_ENHANCE_STONE, "enhance_stone"},
             {ITEM_CATACOMB_HU_TIECKTE, "cata_ticket"}})
        for (int tribe = 0; tribe < 4; tribe++) goods[IconOf(first + tribe)] = account[name][size_t(tribe)];

    const DataUserMgr& user = DataUserMgr::Instance();
    // Heroes not owned yet stand at 0, so that goods_ knows their icons and WhatIsTold does not
    // pass over their cells. The next loop overwrites the owned ones.
    for (const auto& [family, hero] : user.GetSpecialCardInfomationNoGrade()) goods[IconOf(*hero)] = 0;
    for (const Json& hero : account["heroes"])
        if (const auto card = user.GetCardInformation(hero["tid"])) goods[IconOf(*card)] = hero["num"];
    return goods;
}

std::string TextOf(const std::map<std::string, std::string>& cells)
{
    std::string text;
    for (const auto& [icon, count] : cells) text += Format("{0}{1} x{2}", text.empty() ? "" : ", ", icon, count);
    return text.empty() ? "nothing" : text;
}

template<class Window = PopupBehaviour> const Window* FindShown(const std::string& name) // also when it lies under others
{
    const SceneObject* node = PopupManager::Instance().GetPopupObjectByName(name);
    const Window* window = node ? node->Get<Window>() : nullptr;
    return window && window->IsShow() ? window : nullptr;
}

template<class Window = PopupBehaviour> const Window* FindOpen(const std::string& name)
{
    const Window* window = FindShown<Window>(name);
    return window && !window->IsMoveHide() ? window : nullptr;
}
}

Promises::Promises(Player& player) : player_(player)
{
    player_.onRequest = [this] { NoteGains(player_.Account()); };
    player_.onFrame = [this] { Watch(); };
}

// Both callbacks hold this, so they must be emptied before the object goes; the player may run on
// without it.
Promises::~Promises() { player_.onFrame = player_.onRequest = {}; }

void Promises::Watch()
{
    if (!PopupManager::_isCreated()) return;
    const Told told = WhatIsTold();
    // A closed window is forgotten, so the same reward in a window opened later is checked again.
    // One that merely lies under others keeps its entry and is not checked twice.
    std::erase_if(told_, [](const auto& window) { return !FindShown(window.first); });
    if (!told_.contains("PopupDailyPackage")) late_.clear();
    // The exchange stores the cells and hands back the earlier ones: a window that shows x5 for
    // many frames is checked once, and again when it changes to x8.
    const bool isNew = !told.cells.empty() && told.cells != std::exchange(told_[told.window], told.cells);
    const bool isCatacomb = FindOpen("PopupCatacombRewards"), isRaid = FindOpen("PopupWorldBossRewards");
    if (!isNew && !isCatacomb && !isRaid) return;

    const Json account = player_.Account();
    // The answer behind the window may have come after the last request's note.
    NoteGains(account);
    if (isNew) CheckReward(told);
    const UnitBaseData& battle = UnitBaseData::Instance();
    const int grade = battle.mZOrnaCatacombMgr.mCatacombGrade;
    if (isCatacomb) CheckDeck(account["catacomb"][size_t(grade - 1)], battle.MakeCatacombDeck(grade));
    if (isRaid) CheckDeck(account["raid"], battle.MakeDarkCrackDeck());
}

// Only growth is kept: from 100 to 130 notes 30, from 130 to 90 notes nothing but makes 90 the new
// base. After a change of mGSN the goods belong to someone else, so they become the base without
// any gain.
void Promises::NoteGains(const Json& account)
{
    if (account.is_null()) return; // before a sign-in
    Amounts goods = GoodsOf(account), gain;
    if (std::exchange(owner_, WebPacket::Instance().mGSN) == WebPacket::Instance().mGSN)
        for (const auto& [icon, amount] : goods)
            if (amount > goods_[icon]) gain[icon] = amount - goods_[icon];
    goods_ = std::move(goods);
    if (!gain.empty()) gains_.push_back(std::move(gain));
}

Promises::Told Promises::WhatIsTold() const
{
    using namespace ConstClass;
    Told told;
    if (const auto* raid = FindOpen<PopupWorldBossRewards>("PopupWorldBossRewards"))
    {
        told.window = raid->Owner()->Name();
        told.write = [](int64_t amount) { return "x" + GUtil::NumberToCommaText(amount); };
        told.cells = {{IconOf(ITEM_DIA), raid->diaRewardText_->text},
            {raid->upgradeRewardImage_->sprite.Name(), raid->upgradeRewardText_->text}};
        // NoteGains never stores a zero, so a cell with x0 would keep the window from matching.
        std::erase_if(told.cells, [](const auto& cell) { return cell.second == "x0"; });
        return told;
    }

    const PopupReward* window = nullptr;
    for (const char* name : {"PopupDailyPackage", "PopupCatacombRewards", "PopupRewards"})
        if (!window) window = FindOpen<PopupReward>(name);
    if (!window) return told;
    told.window = window->Owner()->Name();
    told.isLate = told.window == "PopupDailyPackage";
    int64_t diamonds = 0; // those of the monthly pack have icons of their own
    for (const Ref<PopupRewardItem>& cell : window->rewardItemList_)
    {
        const std::string& icon = cell->rewardImage_->sprite.Name();
        if (!cell->Owner()->IsActive()) continue;
        if (icon == IconOf(ITEM_DIA_MONTH) || icon == IconOf(ITEM_DIA_DAY)) diamonds += ReadInt(cell->Count()).value_or(0);
        else if (goods_.contains(icon)) told.cells[icon] = cell->Count();
    }
    // With 300 and 90 under the pack's icons and 10 under the plain one, this writes 400. The
    // lookup adds an empty cell when there was none, which the next line removes.
    if (std::string& all = told.cells[IconOf(ITEM_DIA)]; diamonds > 0) all = std::to_string(diamonds + ReadInt(all).value_or(0));
    std::erase_if(told.cells, [](const auto& cell) { return cell.second.empty(); });
    return told;
}

void Promises::CheckReward(const Told& told)
{
    const auto written = [&told](const Amounts& gain) {
        Cells cells;
        for (const auto& [icon, amount] : gain) cells[icon] = told.write(amount);
        return cells;
    };
    // Amounts are compared as the window writes them, and the icons must be the same on both
    // sides: a followed item that was gained but not told is a mismatch too.
    const auto isMeant = [&](const Amounts& gain) { return written(gain) == told.cells; };
    // A single gain is among the sums tried there, so after a false the search below finds nothing
    // either and ends in the exception.
    if (told.isLate && TakeLatePay(isMeant)) return;
    const auto gain = std::ranges::find_if(gains_, isMeant);
    if (gain == gains_.end())
        throw std::runtime_error(Format("a window tells of {0}, and what the account got last is {1}", TextOf(told.cells),
            TextOf(gains_.empty() ? Cells() : written(gains_.back()))));
    // With gains A, B, C and a window that tells of B, A moves to passed_, B is used up and C
    // stays.
    passed_.insert(passed_.end(), gains_.begin(), gain);
    gains_.erase(gains_.begin(), gain + 1);
}

// What the monthly pack pays is told when the hands rest, and then that of several days at once. While its window stays open, the
// next day's is added.
bool Promises::TakeLatePay(const std::function<bool(const Amounts&)>& isMeant)
{
    // The days already told are put back first, because a window that has grown shows the sum of
    // old and new days.
    passed_.insert(passed_.begin(), late_.begin(), late_.end());
    late_.clear();
    // A copy, since the entries are erased from both lists below while day is still in use.
    std::vector<Amounts> days = passed_;
    days.insert(days.end(), gains_.begin(), gains_.end());
    for (const Amounts& day : days)
    {
        Amounts pay;
        // Only equal days are added up: three days of 90 are tried as 90, 180 and 270.
        for (ptrdiff_t count = 1; count <= std::ranges::count(days, day); count++)
        {
            for (const auto& [icon, amount] : day) pay[icon] += amount;
            if (!isMeant(pay)) continue;
            late_.assign(size_t(count), day);
            for (; count > 0; count--)
            {
                const auto passed = std::ranges::find(passed_, day);
                if (passed != passed_.end()) passed_.erase(passed);
                else gains_.erase(std::ranges::find(gains_, day));
            }
            return true;
        }
    }
    return false;
}

// The account gets a deck only when its run ends, and after the result the player may change it again.
void Promises::CheckDeck(const Json& mode, const std::string& deck)
{
    if (mode["deck"] != deck)
        throw std::runtime_error(Format("the deck of this run is {0}, and {1} at the server", deck, JsonText(mode["deck"])));
}
