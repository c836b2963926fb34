// The fixed numbers, names and paths of the game.
#pragma once

#include <cstdint>

namespace ConstClass
{
extern const bool ISNOTPACKET; // a build that plays without the server; set in src/Switches.cpp

constexpr float SCREEN_X = 1080;
constexpr float SCREEN_Y = 1920;
constexpr float CAMERADEFAULT = 9.6f; // half the height of what the camera sees

// ---- times of animations ----

constexpr float ANIFRAMEPERSEC = 16.666666f;
constexpr float AniFramePerSec = 1.6666666f;
float CalcAniFramePerSec(float time);    // behind the point stand frames of a sixtieth: 1.30 is 1.5 seconds
float CalcAniSkeletonPerSec(float time); // frames of a skeleton, rounded up to a tenth of a second: 31 is 1.1

// ---- heroes ----

constexpr int64_t HERO_NONE_UID = 0;
constexpr int HERO_NONE_ID = 0;
constexpr int HERO_LEVEL_MIN = 1;
constexpr int HERO_LEVEL_MAX = 1500;
constexpr int HERO_BATTLE_MAX = 5;
constexpr int HERO_NORMALLEVEL_MAX = 10;
constexpr int HERO_SHOW_LEVEL = 100;
constexpr int NORMAL_MERGE_SLOT_COUNT = 12;

// ---- items: HU, FI, AN and NA are the tribes: humans, fish, animals, nature ----

constexpr int ITEM_GOLD = 10001;
constexpr int ITEM_DIA = 10002;
constexpr int ITEM_STONE = 10003;
constexpr int ITEM_RETURNPOINT = 10004;
constexpr int ITEM_VIPPOINT = 10005;
constexpr int ITEM_REFRESHTICKET = 10006;
constexpr int ITEM_BATTLEPOINT = 10007;
constexpr int ITEM_HU_ENHANCE_STONE = 10008;
constexpr int ITEM_FI_ENHANCE_STONE = 10009;
constexpr int ITEM_AN_ENHANCE_STONE = 10010;
constexpr int ITEM_NA_ENHANCE_STONE = 10011;
constexpr int ITEM_CATACOMB_HU_TIECKTE = 10012;
constexpr int ITEM_CATACOMB_FI_TIECKTE = 10013;
constexpr int ITEM_CATACOMB_AN_TIECKTE = 10014;
constexpr int ITEM_CATACOMB_NA_TIECKTE = 10015;
constexpr int ITEM_HUSTONE = 10016;
constexpr int ITEM_FISTONE = 10017;
constexpr int ITEM_ANSTONE = 10018;
constexpr int ITEM_NASTONE = 10019;
constexpr int ITEM_AUTOPLAY_NOLIMIT = 10020;
constexpr int ITEM_CHARGESPEED_1 = 10021;
constexpr int ITEM_CARDMAX = 10022;
constexpr int ITEM_DIA_MONTH = 10023;
constexpr int ITEM_DIA_DAY = 10024;

constexpr int TribeStone(int tribe) { return ITEM_HUSTONE + tribe - 1; } // the tribes count from 1
constexpr bool IsTribeStone(int item) { return item >= ITEM_HUSTONE && item <= ITEM_NASTONE; }

// ---- names of list entries: the entry's index follows ----

constexpr char CARD_NORMAL_SLOT_TEMPLATE[] = "GridCardSlot_";
constexpr char SPECAIL_CARD_SLOT_TEMPLATE[] = "Special_Slot_";
constexpr char STAGE_SELECT_LIST_ITEM_TEMPLATE[] = "StageSelectListItem_";
constexpr char CARD_SPECIAL_SLOT_TEMPLATE[] = "GridSpecialCardSlot_";
constexpr char CARD_ITEM_TEMPLATE[] = "MergeCardItem_";
constexpr char SPECIAL_CARD_ITEM_TEMPLATE[] = "MergeSpecialCardItem_";
constexpr char UNITBASE_TEMPLATE[] = "UnitBase";
constexpr char BATTLEPASS_ITEM_TEMPLATE[] = "MergePassListItem_";
constexpr char SHOP_PACKAGE_ITEM_TEMPLATE[] = "ShopPackageListItem_";
constexpr char SHOP_PRODUCT_ITEM_TEMPLATE[] = "ShopProductItem_";
constexpr char SHOP_PRODUCT_LIST_ITEM_TEMPLATE[] = "ShopProductListItem_";
constexpr char SHOP_VIP_LIST_ITEM_TEMPLATE[] = "ShopVipListItem_";
constexpr char CARD_EXCHANGE_ITEM_TEMPLATE[] = "SpecialCardExchangeListItem_";
constexpr char BUFF_LIST_ITEM_TEMPLATE[] = "BuffListItem_";
constexpr char WORLDBOSS_REWARD_INFORMATION[] = "WorldBossRewardListItem_";
constexpr char WORLDBOSS_RANK_ITEM_TEMPLATE[] = "WorldBossCurrentListItem_";
constexpr char QUEST_REWARD_ITEM_TEMPLATE[] = "QuestRewardItem_";

// ---- sprite atlases and resource paths ----

constexpr char COMMON_COMPONENT_UI_ATLAS[] = "CommonComponentUI";
constexpr char NORMAL_CARD_ICON_ATLAS[] = "NormalHeroIcon";
constexpr char SPECIAL_CARD_ICON_ATLAS[] = "SpecialHeroIcon";
constexpr char REWARD_ITEM_ICON_ATLAS[] = "RewardItemIcon";
constexpr char HERO_DETAIL_ICON_ATLAS[] = "HeroDetailIcon";
constexpr char HERO_REWARD_ICON_ATLAS[] = "RewardHeroIcon";
constexpr char HERO_ALBUM_BACK_ATLAS[] = "HeroAlbumUI";
constexpr char HERO_TEMPLATE_PATH[] = "Prefabs/1_Character/hero/";
constexpr char BOSS_TEMPLATE_PATH[] = "Prefabs/1_Character/boss/";
constexpr char MOB_TEMPLATE_PATH[] = "Prefabs/1_Character/mob/";
constexpr char UI_HERO_PATH[] = "Prefabs/1_Character/uihero/";
constexpr char HERO_INFO_TEMPLATE_PATH[] = "Prefabs/2_UI/heroinfo/";
constexpr char NORMAL_CARD_ICON_REWARD[] = "mergeCard_reword";
constexpr char HOTDEAL_BUTTON_PATH[] = "HotdealButton";
}
