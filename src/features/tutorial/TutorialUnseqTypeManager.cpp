/*
 * Decides whether the one guide outside the order is due, and records its end in a saved string.
 * The constructor takes the saved state over into mFinish, which GetStartTutorial asks before
 * anything else. A guide whose lesson the player already knows is finished there without being
 * started, and FinishTutorial then writes both the string and the set.
 */
#include "features/tutorial/TutorialUnseqTypeManager.h"

#include "base/Log.h"
#include "features/tutorial/TutorialExceptionManager.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"

namespace
{
constexpr TutorialID GradeGuide = TutorialID::GradeupSpecialHero;

std::string EntryOf(TutorialID id) { return "," + std::to_string(int(id)); }

std::string FinishedGuides()
{
    std::string saved;
    RegistUtil::Read_String(PrefDefine::UNSEQ_GUIDE_TUTORIAL, saved);
    return saved;
}
}

TutorialUnseqTypeManager::TutorialUnseqTypeManager(TutorialExceptionManager& exMgr) : mExceptionManager(exMgr)
{
    if (IsFinish(GradeGuide)) mFinish.insert(GradeGuide);
}

TutorialID TutorialUnseqTypeManager::GetStartTutorial()
{
    if (mFinish.contains(GradeGuide) || !mExceptionManager.CanStart(GradeGuide)) return TutorialID::UnsequenceMax;
    if (!ForceFinishCheck(GradeGuide)) return GradeGuide;
    FinishTutorial(GradeGuide);
    return TutorialID::UnsequenceMax;
}

bool TutorialUnseqTypeManager::ForceFinishCheck(TutorialID id)
{
    return id == GradeGuide && TutorialExceptionManager::HasAlready(id);
}

void TutorialUnseqTypeManager::FinishTutorial(TutorialID id)
{
    // The test keeps an id from being appended twice; ids already in the string stay in front of
    // the new one.
    if (!IsFinish(id)) RegistUtil::Write_String(PrefDefine::UNSEQ_GUIDE_TUTORIAL, FinishedGuides() + EntryOf(id));
    mFinish.insert(id);
}

bool TutorialUnseqTypeManager::IsFinish(TutorialID id) { return GetIndexInSave(FinishedGuides(), EntryOf(id)) >= 0; }

int TutorialUnseqTypeManager::GetIndexInSave(std::string_view saveStr, std::string_view idWithToken)
{
    // An empty entry would become a lone "," below and match any text.
    if (idWithToken.empty()) return -1;
    // The closing comma on both sides lets only whole entries match: ",100" is found at 2 in
    // ",7,100", but not in ",1001".
    const size_t found = (std::string(saveStr) + ",").find(std::string(idWithToken) + ",");
    return found == std::string::npos ? -1 : int(found);
}

void TutorialUnseqTypeManager::RemoveSave() { RegistUtil::Write_String(PrefDefine::UNSEQ_GUIDE_TUTORIAL, ""); }
void TutorialUnseqTypeManager::PrintFinishedInfo() { LogInfo("saved info: UnSeqGuideTutorial : {0}", FinishedGuides()); }
