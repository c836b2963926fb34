/*
 * Signs in a fresh player, loads and starts his game, and checks the values he begins with.
 */
#include "smallworld.h"

using Login = SmallWorld;

TEST_F(Login, ANewPlayerStartsWithNothingAndIsKnownNextTime)
{
    EXPECT_TRUE(Holds(SignIn(), J("{'result':'0','gsn':'1','member_status':'0','link_member_type':['1']}")));
    EXPECT_TRUE(Holds(Ask("game_loadall"), J("{'result':'0','attendanceday':'1','isattendance':'0','savedata':{'current_count':'7'},'savecheck':{'isfirstapp':'0'}}")));
    EXPECT_TRUE(Holds(Ask("game_start"), J("{'result':'0','stage':{'current':'1','tribe':'1','maxhu':'0'},'asset':{'gold':'0'},'tutorial_id':'28','first_change_nickname':'0'}")));
    // The same phone finds its account again, while another phone gets the next number.
    EXPECT_EQ(SignIn()["gsn"], "1");
    EXPECT_EQ(SignIn("another phone")["gsn"], "2");
}
