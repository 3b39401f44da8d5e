/*
 * Leads two rings through their states: the one that leads elsewhere is seen alone, yields to the
 * other, and comes back when that is gone. A lesson puts out the other one in between.
 */
#include "utility/Attention.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "engine/StageTest.h"

namespace {

struct AttentionTest : StageTest { };

}

TEST_F(AttentionTest, TheWayToTheCampaignIsShownToWhoIsLedNowhereElse)
{
    Node &campaign = stage.scene()->add<Node>(), &help = stage.scene()->add<Node>();
    // A frame has to pass first, since a ring settles whether it is visible in its update.
    const auto lit = [this](const Node& button) {
        stage.frame(16ms);
        return !button.children().empty() && button.children()[0]->seen();
    };
    pointAt(campaign, true, Goal::Elsewhere);
    EXPECT_TRUE(lit(campaign));
    pointAt(help, true);
    EXPECT_FALSE(lit(campaign));
    EXPECT_TRUE(lit(help));
    Notices::post(NoticeKey::LOCK_TABLEVIEW);
    EXPECT_FALSE(lit(help));
    Notices::post(NoticeKey::UNLOCK_TABLEVIEW);
    pointAt(help, false);
    EXPECT_TRUE(lit(campaign));
}
