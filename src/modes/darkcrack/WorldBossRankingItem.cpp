/*
 * Fills a row of the raid's ranking, and lets the player change the comment in their own row. Both
 * InitRankingItem overloads go through Show; the one for the player builds a ranker record from
 * local data first. A touch on the comment opens the keyboard, OnLateFrame waits for it to close,
 * and SendComment checks the text, sends it and shows what DataGlobal holds after the reply.
 */
#include "modes/darkcrack/WorldBossRankingItem.h"

#include "engine/Touches.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/account/ProfilePicture.h"
#include "merge/special/SpecialCardExchangeItem.h"
#include "modes/darkcrack/PageWorldBoss.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/account/PlayerLevel.h"
#include "rules/modes/DarkCrackRanking.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
#include "ui/main/OpenScreen.h"

COMPONENTS(WorldBossRankingItem)

namespace
{
// A comment that is too wide keeps half as many letters as the limit, or fewer when emoji make even those too wide.
std::string CutComment(const std::string& comment, int limit)
{
    if (GUtil::IsStringWithLengthOfByte(comment, limit)) return comment;
    size_t end = 0;
    // Whole code points are added one by one, so the cut never splits a letter's bytes. With a
    // limit of 20 at most 10 letters stay, and the loop ends sooner if the next one would make the
    // text too wide.
    for (int letters = 0; letters < limit / 2 && end < comment.size(); letters++)
    {
        size_t next = end;
        NextCodePoint(comment, next);
        if (!GUtil::IsStringWithLengthOfByte(comment.substr(0, next), limit)) break;
        end = next;
    }
    return comment.substr(0, end);
}
}

void WorldBossRankingItem::Show(int rank, int total, const DarkCrackRanking& ranker)
{
    constexpr int TextLittleDamage = 602065, TextMuchDamage = 602066;
    ShowRank(rank, total);
    rankingChName_->SetText(ShownName(ranker.name));
    userLevel->SetText(std::to_string(PlayerLevelAt(ranker.maxstage)));
    TextTable::SetText(damage_, ranker.damage < 999 ? TextLittleDamage : TextMuchDamage, {RoundToEven(ranker.damage)});
    textField_->SetText(ranker.comment);
    // Without an icon the picture stays as it is.
    if (!ranker.icon.empty()) ShowProfilePicture(user_image_, GUtil::StringToInt(ranker.icon));
    MakeRankerDeck(ranker.deck);
    ShowDeck(false);
}

void WorldBossRankingItem::InitRankingItem(int iCnt, const DarkCrackRanking& rankingData, int total)
{
    Show(iCnt + 1, total, rankingData);
    GUtil::SetActive(textFieldBtn_, false);
}

void WorldBossRankingItem::InitRankingItem(const MyDarkCrackRanking& rankingData)
{
    constexpr int TextLeaveAWord = 602070;
    const DataUserMgr& user = DataUserMgr::Instance();
    const bool hasComment = !rankingData.Comment.empty();
    // The invitation to leave a word is only for display. OnClickComment gives the keyboard the
    // stored comment, so a player without one starts from an empty text.
    Show(rankingData.Rank, rankingData.TotalCount,
        {.icon = std::to_string(user.DataTime.ProfileIndex),
            .name = user.DataUser.Name,
            .damage = rankingData.WeekDamage,
            .comment = hasComment ? rankingData.Comment : JsonTableMgr::Instance().GetString(TextLeaveAWord),
            .deck = UnitBaseData::Instance().MakeDarkCrackDeck()});
    // The record above has no maxstage, so the level that Show worked out from it isn't the
    // player's. This has to come after Show, which would write over it.
    userLevel->SetText(std::to_string(user.DataUser.Level));
    GUtil::SetActive(textFieldBtn_, true);
    MarkAsOwn();
}

void WorldBossRankingItem::MarkAsOwn() { Owner()->Get<Image>()->sprite = Sprites::Find("shapes", "entry-ready"); }

void WorldBossRankingItem::OnClickComment()
{
    TouchKeyboard::Show(DataGlobal::mMyDarkCrackRanking.Comment, characterLimit);
    isWriting_ = true;
}

void WorldBossRankingItem::OnLateFrame()
{
    // Any state but Open ends the writing, but only Done sends the text. After a cancel the old
    // comment stays.
    if (!isWriting_ || TouchKeyboard::GetStatus() == TouchKeyboard::Open) return;
    isWriting_ = false;
    if (TouchKeyboard::GetStatus() == TouchKeyboard::Done) SendComment(CutComment(TouchKeyboard::Text(), characterLimit));
}

void WorldBossRankingItem::OnDisabled()
{
    // The keyboard is shared, so a row hides it only if it was the one that opened it.
    if (std::exchange(isWriting_, false)) TouchKeyboard::Hide();
}

void WorldBossRankingItem::SendComment(std::string comment)
{
    constexpr int TextBannedWord = 210176;
    if (DataGlobal::IsBannaedString(comment)) return PopupManager::Instance().Remark(TextBannedWord);
    // A copy, because the reply arrives later and is judged by whether the stored comment differs
    // from this one.
    const std::string before = DataGlobal::mMyDarkCrackRanking.Comment;
    WebPacket::Instance().Send_worldboss_comment(comment, WhileAlive(this, [this, before](const std::string&) {
        // The button rests for a moment after each reply, also when the comment hasn't changed, as
        // this comes before the early return.
        textFieldBtn_->SetInteractable(false);
        CallLater("DelayTextFieldBtn", 1, [this] { DelayTextFieldBtn(); });
        if (DataGlobal::mMyDarkCrackRanking.Comment == before) return;
        textField_->SetText(DataGlobal::mMyDarkCrackRanking.Comment);
        if (auto* page = OpenScreen<PageWorldBoss>()) page->Reset();
    }));
}

void WorldBossRankingItem::DelayTextFieldBtn() { textFieldBtn_->SetInteractable(true); }
