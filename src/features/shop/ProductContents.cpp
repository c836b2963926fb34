#include "features/shop/ProductContents.h"

#include "features/quests/QuestRewardItem.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"

COMPONENTS(ProductContents)

void ProductContents::Show(const ShopProduct& product)
{
    if (!product.IsPassProduct()) return QuestRewardItem::Show(cells_, this, product.LstItem, product.LstHero, cellPath);

    RewardList items, heroes;
    for (const auto& [id, level] : DataGlobal::LstShopBattlePass)
    {
        TableReward::AddMakeRewardItem(level->LstItemPass1, items);
        for (const auto& [hero, count] : level->LstHeroPass1)
            if (DataHeroBase::GetIDToChar(hero) == eCharacterType::HeroSpecial) heroes.Add(hero, count);
    }
    QuestRewardItem::Show(cells_, this, items, heroes, cellPath);
}
