// Tables of the shop: products, the merge pass, VIP levels.
#pragma once

#include "tables/TableLoader.h"

struct shop_products_tableData
{
    int tab_category_ = -1;
    int category_ = -1; // the product's id; its category is the id without the last two digits
    std::string active_;
    std::string resourcename_bg_, resourcename_, resource_more_, resource_content_; // sprites of RewardItemIcon
    std::string aos_product_id_, ios_product_id_;
    int product_label_ = -1, product_des_ = -1;
    std::string reward_, purchase_type_, default_price_;
    int purchase_price_ = -1;
    int active_type_ = -1; // the kind of offer, 0 to 5
    int limit_count_ = -1, repeat_purchase_ = -1;
    int limit_time_ = -1; // hours

    COLUMNS(tab_category, category, active, resourcename_bg, resourcename, resource_more, resource_content, aos_product_id,
        ios_product_id, product_label, product_des, reward, purchase_type, default_price, purchase_price, active_type,
        limit_count, repeat_purchase, limit_time)
};
using shop_products_tableLoader = TableLoader<shop_products_tableData>;

// A level of the merge pass, reached at so many battle points in all.
struct shop_battlepass_tableData
{
    int id_ = -1, exp_point_ = -1;
    std::string free_reward_, pass1_reward_, pass2_reward_;

    COLUMNS(id, exp_point, free_reward, pass1_reward, pass2_reward)
};
using shop_battlepass_tableLoader = TableLoader<shop_battlepass_tableData>;

// A VIP level: the points from the level before to this one, and its shares on top of other rewards.
struct shop_vip_tableData
{
    int id_ = -1, vip_exp_ = -1;
    std::string vip_reward_, vip_icon_;
    int vip_description_ = -1;
    float battle_gold_ = -1, battle_upgradestone_ = -1;
    float offline_gold_ = -1, offline_upgradestone_ = -1;
    float returnpoint_ = -1;
    std::string description_;

    COLUMNS(id, vip_exp, vip_reward, vip_icon, vip_description, battle_gold, battle_upgradestone, offline_gold,
        offline_upgradestone, returnpoint, description)
};
using shop_vip_tableLoader = TableLoader<shop_vip_tableData>;
