/*
 * Keeps the counts of cards made and the stages and kills of the catacomb in lists of fixed
 * length. The constructor sizes them through LoadCheck, and the methods then reach them through
 * At, Put and Raise, which turn a level or grade outside the list into a 0 or into no change.
 * Levels and grades start at 1, so callers subtract 1 to get the place.
 */
#include "rules/Recorder.h"

#include "foundation/GUtil.h"
#include "rules/merge/CardCreateInformation.h"

#include <algorithm>

namespace
{
using Counts = std::vector<int32_t>;

int32_t At(const Counts& counts, int place) { return place >= 0 && place < int(counts.size()) ? counts[size_t(place)] : 0; }

void Put(Counts& counts, int place, int32_t value)
{
    if (place >= 0 && place < int(counts.size())) counts[size_t(place)] = value;
}
// A missing place reads as 0 and is then not written, so a bad grade passes without effect.
void Raise(Counts& counts, int place, int32_t value) { Put(counts, place, std::max(value, At(counts, place))); }
}

void Recorder::LoadCheck()
{
    // Resizing keeps the stored counts and adds zeros. Places 0 to 9 are levels 1 to 10, place 10
    // the shining cards.
    ArrCntNormalCard.resize(11);
    for (Counts* counts : {&ArrCatacombCurStage, &ArrCatacombStage, &ArrCatacombMaxStage, &ArrCatacombCurKill, &ArrCatacombKill,
             &ArrCatacombMaxKill, &IsPlayCatacomb})
        counts->resize(4);
}

void Recorder::Clear()
{
    // The assignment builds a fresh Recorder, whose constructor sizes the lists again, so the best
    // stage has to be saved first.
    const int beststage = MaxStage;
    *this = {};
    MaxStage = beststage;
}

void Recorder::AddCard(const CardInformation* cardInfo)
{
    if (!cardInfo) return;
    if (cardInfo->cardGrade_ != CardInformation::NORMAL) CntSpecialCard++;
    else
    {
        // A card of level 3 counts at place 2, a highlighted one at place 10 whatever its level.
        const int place = cardInfo->isHighLight ? 10 : cardInfo->cardLevel_ - 1;
        Put(ArrCntNormalCard, place, At(ArrCntNormalCard, place) + 1);
    }
}

void Recorder::AddCard(const CardCreateInformation* card)
{
    if (card) AddCard(card->cardInfo_.get());
}

int Recorder::CntNormalCard(int level) const { return At(ArrCntNormalCard, level - 1); }
int Recorder::CntNormalCardLevel(int level) const
{
    // With 4 plain and 2 shining cards of level 10, both 10 and 11 answer 6.
    return level == 10 || level == 11 ? CntNormalCard(10) + CntNormalCard(11) : CntNormalCard(level);
}

void Recorder::SetMaxStage(int stage) { MaxStage = std::max(MaxStage, stage); }

// Overwrites the values of the run under way; the best ones are left alone.
void Recorder::SetCatacombMaxStage(int grade, int stage, int kill)
{
    Put(ArrCatacombCurStage, grade - 1, stage);
    Put(ArrCatacombCurKill, grade - 1, kill);
}

// A run of grade 2 that ends at stage 4 stores 4 at place 1, and CatacombStage(2) then answers 5.
void Recorder::SetCatacombEndState(int grade, int stage, int kill)
{
    Put(IsPlayCatacomb, grade - 1, 1);
    Put(ArrCatacombStage, grade - 1, stage);
    Put(ArrCatacombKill, grade - 1, kill);
    Raise(ArrCatacombMaxStage, grade - 1, stage);
    Raise(ArrCatacombMaxKill, grade - 1, kill);
}

void Recorder::SetCatacomb(const recv_catacomb_list::ccatacomb& catacomb)
{
    // The tribe text serves as the grade here. Only kills are taken over, and they replace the
    // device's values even when lower.
    const int grade = GUtil::StringToInt(catacomb.tribe);
    Put(ArrCatacombMaxKill, grade - 1, GUtil::StringToInt(catacomb.best));
    Put(ArrCatacombKill, grade - 1, GUtil::StringToInt(catacomb.last));
}

int Recorder::CatacombStage(int grade) const { return At(IsPlayCatacomb, grade - 1) ? At(ArrCatacombStage, grade - 1) + 1 : 0; }
int Recorder::CatacombMaxStage(int grade) const
{
    return At(IsPlayCatacomb, grade - 1) ? At(ArrCatacombMaxStage, grade - 1) + 1 : 0;
}
int Recorder::CatacombKill(int grade) const { return At(ArrCatacombKill, grade - 1); }
int Recorder::CatacombMaxKill(int grade) const { return At(ArrCatacombMaxKill, grade - 1); }
bool Recorder::IsCatacombStage(int grade) const { return At(ArrCatacombStage, grade - 1) > 0; }

void Recorder::ClearCatacombStage(int grade)
{
    Put(ArrCatacombStage, grade - 1, 0);
    Put(ArrCatacombMaxStage, grade - 1, 0);
}

void Recorder::ClearCatacombKill(int grade)
{
    Put(ArrCatacombKill, grade - 1, 0);
    Put(ArrCatacombMaxKill, grade - 1, 0);
}
