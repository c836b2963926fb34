// The skills of all heroes, one row a level of a skill. The game reads them through the index in SkillIndex.h.
#pragma once

#include "tables/TableLoader.h"

struct hero_skill_tableData
{
    int id_ = -1;        // the hero without its grade
    std::string level_;  // three digits: skill 1 to 4, its level 1 to 4, a number
    int herolevel_ = -1; // the hero level that opens this row
    std::string effecttype_, skill_type_;
    int skill_name_id_ = -1, skill_info_id_ = -1;
    std::string skill_icon_, acttype_, objecttype_;
    std::string coolingtype_; // what makes the skill fire
    float coolingvalue_ = -1;
    std::string cooling_random_; // "none", or "minimum,maximum"
    std::string targettype_, nontarget_, atk_type_;
    float atk_range_ = -1, movepersec_ = -1;
    int targetcnt_ = -1;
    std::string effectrangetype_;
    float effectrange_ = -1;
    int effectmaxcnt_ = -1;
    float arousetime_ = -1, delaytime_ = -1, sceneend_ = -1, endtime_ = -1; // in frames of the animation
    int times_ = -1;
    std::string buff_1_, buff_2_; // effects shown on those who were hit
    float movepos_ = -1, g_movepos_ = -1;
    std::string g_movepos_type_;
    std::string sreserved_1_;
    float reserved_1_ = -1; // what the number means to the skill, and the number
    std::string sreserved_2_;
    float reserved_2_ = -1;
    std::string sreserved_3_;
    float reserved_3_ = -1;
    std::string sreserved_4_;
    float reserved_4_ = -1;
    std::string sreserved_5_;
    float reserved_5_ = -1;
    std::string sreserved_6_;
    float reserved_6_ = -1;
    std::string sreserved_7_;
    float reserved_7_ = -1;
    std::string sreserved_8_;
    float reserved_8_ = -1;
    std::string sreserved_9_;
    float reserved_9_ = -1; // 9 and 10 are read by no skill
    std::string sreserved_10_;
    float reserved_10_ = -1;

    COLUMNS(id, level, herolevel, effecttype, skill_type, skill_name_id, skill_info_id, skill_icon, acttype, objecttype,
        coolingtype, coolingvalue, cooling_random, targettype, nontarget, atk_type, atk_range, movepersec, targetcnt,
        effectrangetype, effectrange, effectmaxcnt, arousetime, delaytime, sceneend, endtime, times, buff_1, buff_2, movepos,
        g_movepos, g_movepos_type, sreserved_1, reserved_1, sreserved_2, reserved_2, sreserved_3, reserved_3, sreserved_4,
        reserved_4, sreserved_5, reserved_5, sreserved_6, reserved_6, sreserved_7, reserved_7, sreserved_8, reserved_8,
        sreserved_9, reserved_9, sreserved_10, reserved_10)
};
using hero_skill_tableLoader = TableLoader<hero_skill_tableData>;
