#include "battle/lane/UnitBaseManager.h"

#include "battle/UnitBaseData.h"

#if __has_include("battle/units/UnitBaseDamage.h")
#include "battle/units/UnitBaseDamage.h"
#else
class UnitBaseDamage
{
};
#endif

Lane::Lane(Component& host, eManagerType type, std::string root) : host_(host), type_(type), root_(std::move(root)) {}
Lane::~Lane() = default;
UnitBaseManager::UnitBaseManager() : Lane(*this, eManagerType::none, "Scene/Hero") {}
void Lane::SetPAUSE(bool) { NotBuilt("Lane::SetPAUSE"); }
bool Lane::GAMEPAUSE() const
{
    NotBuilt("Lane::GAMEPAUSE");
    return {};
}
void Lane::SetGAMEPAUSE(bool) { NotBuilt("Lane::SetGAMEPAUSE"); }
void Lane::CaculationStartPosition() { NotBuilt("Lane::CaculationStartPosition"); }
Vector3 Lane::GetPosRate(int, int, float) const
{
    NotBuilt("Lane::GetPosRate");
    return {};
}
Vector3 Lane::ClipArea(Vector3) const
{
    NotBuilt("Lane::ClipArea");
    return {};
}
float Lane::PosYToScale(float) const
{
    NotBuilt("Lane::PosYToScale");
    return {};
}
void Lane::ResetLayer() { NotBuilt("Lane::ResetLayer"); }
UnitBaseObject* Lane::CreateObjectHero(const Hero&)
{
    NotBuilt("Lane::CreateObjectHero");
    return {};
}
UnitBaseObject* Lane::CreateObjectHero(std::string_view)
{
    NotBuilt("Lane::CreateObjectHero");
    return {};
}
UnitBaseObject* Lane::CreateObjectHeroSub(const Hero&)
{
    NotBuilt("Lane::CreateObjectHeroSub");
    return {};
}
UnitBaseObject* Lane::PopPoolObjectHero(const Hero&)
{
    NotBuilt("Lane::PopPoolObjectHero");
    return {};
}
bool Lane::PushPoolObjectHero(UnitBaseObject*)
{
    NotBuilt("Lane::PushPoolObjectHero");
    return {};
}
void Lane::AddObjectHero(GridKey, UnitBaseObject*) { NotBuilt("Lane::AddObjectHero"); }
void Lane::RemoveObjectHero(GridKey, UnitBaseObject*) { NotBuilt("Lane::RemoveObjectHero"); }
void Lane::EraseHeroData(UnitBaseObject*) { NotBuilt("Lane::EraseHeroData"); }
void Lane::SetBattleShow(bool) { NotBuilt("Lane::SetBattleShow"); }
UnitBase* Lane::Unit(int, int) const
{
    NotBuilt("Lane::Unit");
    return {};
}
UnitBase* Lane::CreateHeroData(int, int, const Hero&, UnitBaseObject*, Vector3, Vector3)
{
    NotBuilt("Lane::CreateHeroData");
    return {};
}
UnitBase* Lane::CreateHeroData(int, int, int, const Hero&, UnitBaseObject*)
{
    NotBuilt("Lane::CreateHeroData");
    return {};
}
UnitBase* Lane::ChangeHeroData(int, int, const Hero&, UnitBaseObject*, Vector3, Vector3)
{
    NotBuilt("Lane::ChangeHeroData");
    return {};
}
UnitBase* Lane::ChangeHeroData(int, int, const Hero&, UnitBaseObject*)
{
    NotBuilt("Lane::ChangeHeroData");
    return {};
}
void Lane::ChangeHeroData(UnitBase*, std::string_view) { NotBuilt("Lane::ChangeHeroData"); }
void Lane::SetStartPosition(int, int, Vector3, Vector3) { NotBuilt("Lane::SetStartPosition"); }
void Lane::SetDataHero(int, int, const Hero&) { NotBuilt("Lane::SetDataHero"); }
void Lane::SetDataHero(int, int, int64_t, int, int) { NotBuilt("Lane::SetDataHero"); }
void Lane::SetObjectHero(int, int, UnitBaseObject*) { NotBuilt("Lane::SetObjectHero"); }
void Lane::ChangeObjectHero(int, int, UnitBaseObject*) { NotBuilt("Lane::ChangeObjectHero"); }
void Lane::SwapHeroData(int, int, int) { NotBuilt("Lane::SwapHeroData"); }
bool Lane::AddZOrnaDeckHeroData(const Card&)
{
    NotBuilt("Lane::AddZOrnaDeckHeroData");
    return {};
}
bool Lane::SetZOrnaDeckHeroData(int, const Card&)
{
    NotBuilt("Lane::SetZOrnaDeckHeroData");
    return {};
}
void Lane::ChangeZOrnaDeckHeroData(int, const Card&) { NotBuilt("Lane::ChangeZOrnaDeckHeroData"); }
void Lane::SwapZOrnaDeckHeroData(int, int) { NotBuilt("Lane::SwapZOrnaDeckHeroData"); }
void Lane::RemoveZOrnaDeckHeroData(const Card&) { NotBuilt("Lane::RemoveZOrnaDeckHeroData"); }
void Lane::RemoveZOrnaDeckHeroData() { NotBuilt("Lane::RemoveZOrnaDeckHeroData"); }
void Lane::SetMoonWalkTime(float) { NotBuilt("Lane::SetMoonWalkTime"); }
void Lane::SetBGMoveTime(float) { NotBuilt("Lane::SetBGMoveTime"); }
void Lane::AddDamageHero(const UnitBaseDamage&) { NotBuilt("Lane::AddDamageHero"); }
void Lane::DeadHeroDamageClear(UnitBase*) { NotBuilt("Lane::DeadHeroDamageClear"); }
void Lane::DeadHeroData(UnitBase*) { NotBuilt("Lane::DeadHeroData"); }
void Lane::RemoveDamageHero(UnitBase*) { NotBuilt("Lane::RemoveDamageHero"); }
Lane::GridKey Lane::RemoveHeroData(UnitBaseObject*)
{
    NotBuilt("Lane::RemoveHeroData");
    return {};
}
void Lane::RemoveHeroData(int, int) { NotBuilt("Lane::RemoveHeroData"); }
void Lane::RemoveHero(int, int) { NotBuilt("Lane::RemoveHero"); }
void Lane::ClearHeroData(int) { NotBuilt("Lane::ClearHeroData"); }
void Lane::ClearHeroData() { NotBuilt("Lane::ClearHeroData"); }
void Lane::SetPlayEnd() { NotBuilt("Lane::SetPlayEnd"); }
void Lane::SetAllDead(int) { NotBuilt("Lane::SetAllDead"); }
bool Lane::IsAlive(int) const
{
    NotBuilt("Lane::IsAlive");
    return {};
}
bool Lane::IsStateNone(int) const
{
    NotBuilt("Lane::IsStateNone");
    return {};
}
bool Lane::IsPlayNone(int) const
{
    NotBuilt("Lane::IsPlayNone");
    return {};
}
bool Lane::IsState(int, eState) const
{
    NotBuilt("Lane::IsState");
    return {};
}
int Lane::FindAliveCnt(int) const
{
    NotBuilt("Lane::FindAliveCnt");
    return {};
}
float Lane::CurHealth(int) const
{
    NotBuilt("Lane::CurHealth");
    return {};
}
float Lane::RateHealth(int) const
{
    NotBuilt("Lane::RateHealth");
    return {};
}
std::vector<int> Lane::FindEmpty(int) const
{
    NotBuilt("Lane::FindEmpty");
    return {};
}
Lane::GridKey Lane::FindObjectHero(const UnitBase*) const
{
    NotBuilt("Lane::FindObjectHero");
    return {};
}
Lane::GridKey Lane::FindObjectHero(const UnitBaseObject*) const
{
    NotBuilt("Lane::FindObjectHero");
    return {};
}
UnitBase* Lane::FindUnitBase(int64_t) const
{
    NotBuilt("Lane::FindUnitBase");
    return {};
}
UnitBase* Lane::FindMonster(int) const
{
    NotBuilt("Lane::FindMonster");
    return {};
}
UnitBase* Lane::FindZOrnaHeroData(const Card&) const
{
    NotBuilt("Lane::FindZOrnaHeroData");
    return {};
}
bool Lane::IsSkillArouse(const UnitBase*) const
{
    NotBuilt("Lane::IsSkillArouse");
    return {};
}
int Lane::FindApplySkillTimeArouse(int) const
{
    NotBuilt("Lane::FindApplySkillTimeArouse");
    return {};
}
void Lane::SetApplySkillTimeArouse(int) { NotBuilt("Lane::SetApplySkillTimeArouse"); }
void Lane::SetApplySkillTimeArouse(int, int) { NotBuilt("Lane::SetApplySkillTimeArouse"); }
bool Lane::IsSkillCoolingTime(int) const
{
    NotBuilt("Lane::IsSkillCoolingTime");
    return {};
}
void Lane::FixedUpdateZOrna(float, float) { NotBuilt("Lane::FixedUpdateZOrna"); }
void Lane::UpdateZOrna(float) { NotBuilt("Lane::UpdateZOrna"); }
void Lane::UpdateField() {}
bool Lane::StepSides(float)
{
    NotBuilt("Lane::StepSides");
    return {};
}
bool Lane::StepMonsters(float)
{
    NotBuilt("Lane::StepMonsters");
    return {};
}
void Lane::EndStep(float) { NotBuilt("Lane::EndStep"); }
void Lane::UpdateSkillArouse() { NotBuilt("Lane::UpdateSkillArouse"); }
bool Lane::RunsOut(float&, float&, float)
{
    NotBuilt("Lane::RunsOut");
    return {};
}
void Lane::MakeUnits() { NotBuilt("Lane::MakeUnits"); }
void Lane::Init() { NotBuilt("Lane::Init"); }
void Lane::MakePoints() { NotBuilt("Lane::MakePoints"); }
void Lane::PlaceHeroes(eState) { NotBuilt("Lane::PlaceHeroes"); }
void Lane::PlaceEnemies() { NotBuilt("Lane::PlaceEnemies"); }
void Lane::WalkHeroesIn(std::function<void()>) { NotBuilt("Lane::WalkHeroesIn"); }
float Lane::StartEnemies(eState)
{
    NotBuilt("Lane::StartEnemies");
    return {};
}
void Lane::MoonWalkHeroes(bool) { NotBuilt("Lane::MoonWalkHeroes"); }
void Lane::StandDeck() { NotBuilt("Lane::StandDeck"); }
void Lane::BeginPlay() { NotBuilt("Lane::BeginPlay"); }
bool Lane::SpawnHero(int)
{
    NotBuilt("Lane::SpawnHero");
    return {};
}
bool Lane::RespawnHero(int)
{
    NotBuilt("Lane::RespawnHero");
    return {};
}
void Lane::DismissHero(int) { NotBuilt("Lane::DismissHero"); }
void Lane::ShowSpeed() { NotBuilt("Lane::ShowSpeed"); }
std::vector<UnitBase*> Lane::Present(int) const
{
    NotBuilt("Lane::Present");
    return {};
}
int Lane::Total(int) const
{
    NotBuilt("Lane::Total");
    return {};
}
bool Lane::IsWaiting(int) const
{
    NotBuilt("Lane::IsWaiting");
    return {};
}
void Lane::UpdateHits(float) { NotBuilt("Lane::UpdateHits"); }
void Lane::UpdateFades(float) { NotBuilt("Lane::UpdateFades"); }
void Lane::BandLayers() { NotBuilt("Lane::BandLayers"); }
void Lane::SetWalkSpeed(UnitBase&) const { NotBuilt("Lane::SetWalkSpeed"); }
void Lane::ShowAppear(UnitBase&) { NotBuilt("Lane::ShowAppear"); }
void UnitBaseManager::Create_Obj() {}
void UnitBaseManager::OnFixedStep() {}
void UnitBaseManager::SetStart(eBattleType) { NotBuilt("UnitBaseManager::SetStart"); }
void UnitBaseManager::ResetStart() { NotBuilt("UnitBaseManager::ResetStart"); }
void UnitBaseManager::ResetZOrnaStart() { NotBuilt("UnitBaseManager::ResetZOrnaStart"); }
void UnitBaseManager::SetDeckSetting(eBattleType) { NotBuilt("UnitBaseManager::SetDeckSetting"); }
void UnitBaseManager::BeginChangeScene() { UnitBaseData::Instance().BeginChangeScene(); }
void UnitBaseManager::EndChangeScene() { UnitBaseData::Instance().EndChangeScene(); }
void UnitBaseManager::SetPlayEnd() { NotBuilt("UnitBaseManager::SetPlayEnd"); }
void UnitBaseManager::ClearZOrna() { NotBuilt("UnitBaseManager::ClearZOrna"); }
void UnitBaseManager::SetDeckSettingManagerType(eBattleType) { NotBuilt("UnitBaseManager::SetDeckSettingManagerType"); }
void UnitBaseManager::SetStartManagerType(eBattleType) { NotBuilt("UnitBaseManager::SetStartManagerType"); }
void UnitBaseManager::ClearBattleStage() { NotBuilt("UnitBaseManager::ClearBattleStage"); }
bool UnitBaseManager::IsZOrna_Catacomb() const
{
    NotBuilt("UnitBaseManager::IsZOrna_Catacomb");
    return {};
}
bool UnitBaseManager::IsZOrna_DarkCrack() const
{
    NotBuilt("UnitBaseManager::IsZOrna_DarkCrack");
    return {};
}
Lane& UnitBaseManager::ShownLane() { return *this; }
float UnitBaseManager::DamageCurDarkCrack() const
{
    NotBuilt("UnitBaseManager::DamageCurDarkCrack");
    return {};
}
void UnitBaseManager::SetSpeed(float speed) { UnitBaseData::Instance().SetSpeed(speed); }
void UnitBaseManager::ResetSpeed() { UnitBaseData::Instance().ResetSpeed(); }
float UnitBaseManager::TimeScale() const { return UnitBaseData::Instance().TIMESCALE(); }
float UnitBaseManager::DivideTimeScale() const { return UnitBaseData::Instance().DIVIDETIMESCALE(); }
float UnitBaseManager::RateLimitTime() const
{
    NotBuilt("UnitBaseManager::RateLimitTime");
    return {};
}
bool UnitBaseManager::IsSetZOrnaHeroData() const
{
    NotBuilt("UnitBaseManager::IsSetZOrnaHeroData");
    return {};
}
bool UnitBaseManager::AddZOrnaHeroData(const Card&)
{
    NotBuilt("UnitBaseManager::AddZOrnaHeroData");
    return {};
}
bool UnitBaseManager::SetZOrnaHeroData(int, const Card&)
{
    NotBuilt("UnitBaseManager::SetZOrnaHeroData");
    return {};
}
bool UnitBaseManager::SetChangeZOrnaHeroData(int, const Card&, const Card&)
{
    NotBuilt("UnitBaseManager::SetChangeZOrnaHeroData");
    return {};
}
bool UnitBaseManager::ChangeZOrnaHeroData(int, const Card&)
{
    NotBuilt("UnitBaseManager::ChangeZOrnaHeroData");
    return {};
}
bool UnitBaseManager::SwapZOrnaHeroData(int, int)
{
    NotBuilt("UnitBaseManager::SwapZOrnaHeroData");
    return {};
}
void UnitBaseManager::RemoveZOrnaHeroData(const Card&) { NotBuilt("UnitBaseManager::RemoveZOrnaHeroData"); }
void UnitBaseManager::RemoveZOrnaHeroData(int) { NotBuilt("UnitBaseManager::RemoveZOrnaHeroData"); }
int UnitBaseManager::TotalEmptyZOrnaHeroData() const
{
    NotBuilt("UnitBaseManager::TotalEmptyZOrnaHeroData");
    return {};
}
void UnitBaseManager::ResetZOrnaHeroData() { NotBuilt("UnitBaseManager::ResetZOrnaHeroData"); }
bool UnitBaseManager::IsMoonWalk() const
{
    NotBuilt("UnitBaseManager::IsMoonWalk");
    return {};
}
void UnitBaseManager::NextWaveZOrnaData() { NotBuilt("UnitBaseManager::NextWaveZOrnaData"); }
void UnitBaseManager::NextWaveZOrnaDataWait() { NotBuilt("UnitBaseManager::NextWaveZOrnaDataWait"); }
void UnitBaseManager::ResetZOrnaData() { NotBuilt("UnitBaseManager::ResetZOrnaData"); }
void UnitBaseManager::FailResetZOrnaData() { NotBuilt("UnitBaseManager::FailResetZOrnaData"); }
void UnitBaseManager::ReturnZOrnaData(bool, bool) { NotBuilt("UnitBaseManager::ReturnZOrnaData"); }
void UnitBaseManager::SetTribeEndReturnResetZOrnaData(eTribeType)
{
    NotBuilt("UnitBaseManager::SetTribeEndReturnResetZOrnaData");
}
eState UnitBaseManager::EnemyState() const
{
    NotBuilt("UnitBaseManager::EnemyState");
    return {};
}
float UnitBaseManager::SpawnTime() const
{
    NotBuilt("UnitBaseManager::SpawnTime");
    return {};
}
Lane* UnitBaseManager::LaneOf(const UnitBase*)
{
    NotBuilt("UnitBaseManager::LaneOf");
    return {};
}
float UnitBaseManager::TimeScales(const UnitBase*) { return TimeScale(); }
float UnitBaseManager::DivideTimeScales(const UnitBase*) { return DivideTimeScale(); }
bool UnitBaseManager::IsClipAreas(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsClipAreas");
    return {};
}
Vector3 UnitBaseManager::ClipAreas(const UnitBase*, Vector3 position) { return position; }
bool UnitBaseManager::IsScreenArea(Vector3)
{
    NotBuilt("UnitBaseManager::IsScreenArea");
    return {};
}
bool UnitBaseManager::IsMoonWalkTimes(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsMoonWalkTimes");
    return {};
}
bool UnitBaseManager::IsBGMoveTimes(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsBGMoveTimes");
    return {};
}
bool UnitBaseManager::IsGameEnds(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsGameEnds");
    return {};
}
bool UnitBaseManager::IsGamePauses(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsGamePauses");
    return {};
}
void UnitBaseManager::SetGamePauses(UnitBase*, float) { NotBuilt("UnitBaseManager::SetGamePauses"); }
bool UnitBaseManager::IsSkillArouses(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsSkillArouses");
    return {};
}
void UnitBaseManager::AddDamageHeros(const UnitBase*, const UnitBaseDamage&) { NotBuilt("UnitBaseManager::AddDamageHeros"); }
void UnitBaseManager::DeadHeroDamageClears(UnitBase*) { NotBuilt("UnitBaseManager::DeadHeroDamageClears"); }
void UnitBaseManager::DeadHeroDatas(UnitBase*) { NotBuilt("UnitBaseManager::DeadHeroDatas"); }
Lane::GridKey UnitBaseManager::RemoveHeroDatas(UnitBase*)
{
    NotBuilt("UnitBaseManager::RemoveHeroDatas");
    return {};
}
Lane::GridKey UnitBaseManager::FindObjectHeros(const UnitBase*)
{
    NotBuilt("UnitBaseManager::FindObjectHeros");
    return {};
}
bool UnitBaseManager::IsAliveEnemy(const UnitBase*)
{
    NotBuilt("UnitBaseManager::IsAliveEnemy");
    return {};
}
void UnitBaseManager::SetGamePause(UnitBase*, float) { NotBuilt("UnitBaseManager::SetGamePause"); }
void UnitBaseManager::SetGameResume(UnitBase*) { NotBuilt("UnitBaseManager::SetGameResume"); }
bool UnitBaseManager::IsSkillPause(const UnitBase*) const
{
    NotBuilt("UnitBaseManager::IsSkillPause");
    return {};
}
void UnitBaseManager::SetGamePause() { NotBuilt("UnitBaseManager::SetGamePause"); }
void UnitBaseManager::SetGameResume() { NotBuilt("UnitBaseManager::SetGameResume"); }
void UnitBaseManager::SetPause(UnitBase*, float, bool) { NotBuilt("UnitBaseManager::SetPause"); }
void UnitBaseManager::AddSkillArouse(UnitBase*) { NotBuilt("UnitBaseManager::AddSkillArouse"); }
std::string UnitBaseManager::MakeBattleTimeString() const
{
    NotBuilt("UnitBaseManager::MakeBattleTimeString");
    return {};
}
bool UnitBaseManager::SetTimer(float)
{
    NotBuilt("UnitBaseManager::SetTimer");
    return {};
}
void UnitBaseManager::SetTimeEnd() { NotBuilt("UnitBaseManager::SetTimeEnd"); }
void UnitBaseManager::GameEnd(int) { NotBuilt("UnitBaseManager::GameEnd"); }
void UnitBaseManager::SetWin(int) { NotBuilt("UnitBaseManager::SetWin"); }
void UnitBaseManager::SetWinState(int) { NotBuilt("UnitBaseManager::SetWinState"); }
void UnitBaseManager::SetAllDead(int) { NotBuilt("UnitBaseManager::SetAllDead"); }
void UnitBaseManager::SetResult() { NotBuilt("UnitBaseManager::SetResult"); }
void UnitBaseManager::DeadHeroDamageClear(UnitBase*) { NotBuilt("UnitBaseManager::DeadHeroDamageClear"); }
void UnitBaseManager::DeadHeroData(UnitBase*) { NotBuilt("UnitBaseManager::DeadHeroData"); }
eManagerType UnitBaseManager::Formation() const
{
    NotBuilt("UnitBaseManager::Formation");
    return {};
}
const Rect& UnitBaseManager::Area() const { return mAreaZOrna; }
bool UnitBaseManager::JudgeSide(int, bool)
{
    NotBuilt("UnitBaseManager::JudgeSide");
    return {};
}
void UnitBaseManager::FixedUpdateZOrna(float, float) { NotBuilt("UnitBaseManager::FixedUpdateZOrna"); }
void UnitBaseManager::UpdateZOrna(float) { NotBuilt("UnitBaseManager::UpdateZOrna"); }
bool UnitBaseManager::IsLayerKept(const UnitBaseObject&) const
{
    NotBuilt("UnitBaseManager::IsLayerKept");
    return {};
}
void UnitBaseManager::Init() { NotBuilt("UnitBaseManager::Init"); }
void UnitBaseManager::StartPosition() { NotBuilt("UnitBaseManager::StartPosition"); }
void UnitBaseManager::Begin() { NotBuilt("UnitBaseManager::Begin"); }
ModeLane* UnitBaseManager::ShowLane(eBattleType)
{
    NotBuilt("UnitBaseManager::ShowLane");
    return {};
}
void UnitBaseManager::Zoom(float) { NotBuilt("UnitBaseManager::Zoom"); }
void UnitBaseManager::SetZOrnaStart() { NotBuilt("UnitBaseManager::SetZOrnaStart"); }
void UnitBaseManager::SetZOrnaStartDelay() { NotBuilt("UnitBaseManager::SetZOrnaStartDelay"); }
void UnitBaseManager::CreateZOrnaHeroData() { NotBuilt("UnitBaseManager::CreateZOrnaHeroData"); }
void UnitBaseManager::CreateZOrnaEnemyData() { NotBuilt("UnitBaseManager::CreateZOrnaEnemyData"); }
bool UnitBaseManager::EnterHero(int)
{
    NotBuilt("UnitBaseManager::EnterHero");
    return {};
}
bool UnitBaseManager::IsWipedOut() const
{
    NotBuilt("UnitBaseManager::IsWipedOut");
    return {};
}
void UnitBaseManager::PayWave() { NotBuilt("UnitBaseManager::PayWave"); }
void UnitBaseManager::PayBoss(float) { NotBuilt("UnitBaseManager::PayBoss"); }
void UnitBaseManager::ShowGold(int64_t) { NotBuilt("UnitBaseManager::ShowGold"); }
void UnitBaseManager::ShowStage() { NotBuilt("UnitBaseManager::ShowStage"); }
void UnitBaseManager::BringWave(bool) { NotBuilt("UnitBaseManager::BringWave"); }
void UnitBaseManager::SetChange(bool, bool) { NotBuilt("UnitBaseManager::SetChange"); }
void UnitBaseManager::ClearScreen() { NotBuilt("UnitBaseManager::ClearScreen"); }
void UnitBaseManager::BuildStage() { NotBuilt("UnitBaseManager::BuildStage"); }
void UnitBaseManager::MiddleFailResetZOrnaData() { NotBuilt("UnitBaseManager::MiddleFailResetZOrnaData"); }
void UnitBaseManager::EndFailResetZOrnaData() { NotBuilt("UnitBaseManager::EndFailResetZOrnaData"); }
void UnitBaseManager::EndFailResetZOrnaDataMove() { NotBuilt("UnitBaseManager::EndFailResetZOrnaDataMove"); }
float UnitBaseManager::SendEnemiesOff()
{
    NotBuilt("UnitBaseManager::SendEnemiesOff");
    return {};
}
void UnitBaseManager::ReturnResetZOrnaData() { NotBuilt("UnitBaseManager::ReturnResetZOrnaData"); }
void UnitBaseManager::PlayReturn() { NotBuilt("UnitBaseManager::PlayReturn"); }
void UnitBaseManager::PlayRush() { NotBuilt("UnitBaseManager::PlayRush"); }
void UnitBaseManager::MoveChapter() { NotBuilt("UnitBaseManager::MoveChapter"); }
void UnitBaseManager::StartReturnResetZOrnaData() { NotBuilt("UnitBaseManager::StartReturnResetZOrnaData"); }
void UnitBaseManager::MiddleReturnResetZOrnaData() { NotBuilt("UnitBaseManager::MiddleReturnResetZOrnaData"); }
void UnitBaseManager::PrevMiddleReturnResetZOrnaData() { NotBuilt("UnitBaseManager::PrevMiddleReturnResetZOrnaData"); }
void UnitBaseManager::NextMiddleReturnResetZOrnaData() { NotBuilt("UnitBaseManager::NextMiddleReturnResetZOrnaData"); }
void UnitBaseManager::EndReturnResetZOrnaData() { NotBuilt("UnitBaseManager::EndReturnResetZOrnaData"); }
void UnitBaseManager::StepPausedField(float) { NotBuilt("UnitBaseManager::StepPausedField"); }
void UnitBaseManager::HoldField() { NotBuilt("UnitBaseManager::HoldField"); }
void UnitBaseManager::StartOtherBattle() { NotBuilt("UnitBaseManager::StartOtherBattle"); }
bool UnitBaseManager::JudgeOtherBattle(int, bool)
{
    NotBuilt("UnitBaseManager::JudgeOtherBattle");
    return {};
}
void UnitBaseManager::StepOtherBattle(float, bool) { NotBuilt("UnitBaseManager::StepOtherBattle"); }
int UnitBaseManager::CountMarks(const Marks&, int, const UnitBase*)
{
    NotBuilt("UnitBaseManager::CountMarks");
    return {};
}
