#include "battle/lane/UnitBaseManager.h"

#include "battle/UnitBaseData.h"

void UnitBaseManager::ResetZOrnaHeroData() { NotBuilt("UnitBaseManager::ResetZOrnaHeroData"); }
void UnitBaseManager::ChangeZOrnaHeroData(int, const std::shared_ptr<CardCreateInformation>&)
{
    NotBuilt("UnitBaseManager::ChangeZOrnaHeroData");
}
void UnitBaseManager::BeginChangeScene() { UnitBaseData::Instance().BeginChangeScene(); }
void UnitBaseManager::EndChangeScene() { UnitBaseData::Instance().EndChangeScene(); }
void UnitBaseManager::SetSpeed(float speed) { UnitBaseData::Instance().SetSpeed(speed); }
void UnitBaseManager::ResetSpeed() { UnitBaseData::Instance().ResetSpeed(); }
float UnitBaseManager::TimeScales(const UnitBase*) const { return UnitBaseData::Instance().TIMESCALE(); }
float UnitBaseManager::DivideTimeScales(const UnitBase*) const { return UnitBaseData::Instance().DIVIDETIMESCALE(); }
