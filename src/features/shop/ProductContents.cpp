/*
 * Draws what a product brings as reward cells, and draws them again when ToldStage gives another
 * stage.
 */
#include "features/shop/ProductContents.h"

#include "features/quests/QuestRewardItem.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/UnitBaseData.h"

COMPONENTS(ProductContents)

void ProductContents::Show(std::shared_ptr<const ShopProduct> product)
{
    product_ = std::move(product);
    Draw();
}

void ProductContents::OnFixedStep()
{
    // Nothing is drawn until Show has set a product, which Draw dereferences unchecked.
    if (product_ && countedFor_.Differs({UnitBaseData::Instance().ToldStage()})) Draw();
}

void ProductContents::Draw()
{
    // An ordinary product shows its own lists. Only a pass product goes on to gather the rewards
    // of the pass levels.
    if (!product_->IsPassProduct()) return QuestRewardItem::Show(cells_, this, product_->LstItem, product_->LstHero, cellPath);

    RewardList items, heroes;
    for (const auto& [id, level] : DataGlobal::LstShopBattlePass)
    {
        TableReward::AddMakeRewardItem(level->LstItemPass1, items);
        // Other heroes of the pass are left out of the row.
        for (const auto& [hero, count] : level->LstHeroPass1)
            if (DataHeroBase::GetIDToChar(hero) == eCharacterType::HeroSpecial) heroes.Add(hero, count);
    }
    QuestRewardItem::Show(cells_, this, items, heroes, cellPath);
}
