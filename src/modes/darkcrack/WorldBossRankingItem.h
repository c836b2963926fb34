// A player in the raid's ranking, with damage and a comment for the others. In the player's own row a touch on the comment opens
// the keyboard.
#pragma once

#include "features/account/RankingListItem.h"
#include "rules/account/PlayerText.h"

class Button;
struct DarkCrackRanking;
struct MyDarkCrackRanking;

class WorldBossRankingItem : public RankingRow
{
public:
    static constexpr int characterLimit = PlayerText::LongestComment;

    void InitRankingItem(int iCnt, const DarkCrackRanking& rankingData, int total); // `iCnt`: the place, from 0
    void InitRankingItem(const MyDarkCrackRanking& rankingData);                    // the player's own row
    void MarkAsOwn();

    void OnClickComment();
    void DelayTextFieldBtn(); // the comment can be changed again
    void OnLateFrame() override;
    void OnDisabled() override;

    Ref<TextTable> damage_;
    Ref<Text> textField_;
    Ref<Button> textFieldBtn_;
    FIELDS_OF(RankingRow, damage_, textField_, textFieldBtn_)
    CALLS_OF(RankingRow, OnClickComment)

private:
    void Show(int rank, int total, const DarkCrackRanking& ranker);
    void SendComment(std::string comment);

    bool isWriting_ = false; // the keyboard is open for this row
};
