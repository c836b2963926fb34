// What was done on this device, by whichever account. It is kept in the stored preferences, field by field.
#pragma once

#include "base/Fields.h"
#include "rules/packets/Catacomb.h"

#include <cstdint>
#include <vector>

class CardCreateInformation;
struct CardInformation;

class Recorder
{
public:
    std::vector<int32_t> ArrCntNormalCard; // cards made: of levels 1 to 10, then the shining ones of level 10
    int32_t CntSpecialCard = 0;
    int32_t MergeCnt = 0;
    int32_t AutoMergeCnt = 0;
    int32_t MaxStage = 0;
    std::vector<int32_t> ArrCatacombCurStage; // of the run under way, by grade - 1
    std::vector<int32_t> ArrCatacombStage;    // of the last run
    std::vector<int32_t> ArrCatacombMaxStage;
    std::vector<int32_t> ArrCatacombCurKill;
    std::vector<int32_t> ArrCatacombKill;
    std::vector<int32_t> ArrCatacombMaxKill;
    std::vector<int32_t> IsPlayCatacomb; // 1: a run of the grade has ended on this device
    bool IsHighLight = false;

    Recorder() { LoadCheck(); }
    void LoadCheck(); // an older device may have kept fewer lists
    void Clear();     // all but the best stage

    void AddCard(const CardInformation* cardInfo);
    void AddCard(const CardCreateInformation* card);
    void AddMergeCnt(bool isauto) { (isauto ? AutoMergeCnt : MergeCnt)++; }
    int CntNormalCard(int level) const;      // 11 asks for the shining ones
    int CntNormalCardLevel(int level) const; // 10 and 11 ask for both kinds of level 10
    void SetMaxStage(int stage);

    // The catacomb. Stages are counted from 0 inside and from 1 in the answers; grades from 1.
    void SetCatacombMaxStage(int grade, int stage, int kill);
    void SetCatacombEndState(int grade, int stage, int kill);
    void SetCatacomb(const recv_catacomb_list::ccatacomb& catacomb);
    int CatacombStage(int grade) const;
    int CatacombMaxStage(int grade) const;
    int CatacombKill(int grade) const;
    int CatacombMaxKill(int grade) const;
    bool IsCatacombKill(int grade) const { return CatacombKill(grade) > 0; }
    bool IsCatacombStage(int grade) const;
    void ClearCatacombStage(int grade);
    void ClearCatacombKill(int grade);

    FIELDS(ArrCntNormalCard, CntSpecialCard, MergeCnt, AutoMergeCnt, MaxStage, ArrCatacombCurStage, ArrCatacombStage,
        ArrCatacombMaxStage, ArrCatacombCurKill, ArrCatacombKill, ArrCatacombMaxKill, IsPlayCatacomb, IsHighLight)
};
