/*
 * Plays the team picker through a simulated player: the fixture opens it over five fixed heroes,
 * taps by visible name and keeps what the picker hands back. The tests cover which members of an
 * earlier team are kept, where new ones go, and what leaving with unsaved changes leads to.
 */
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "game/form/form.h"

namespace {

// 1 leads; 2 and 3 are the same hero, 4 is dead.
struct TeamPickerTest : GameTest {
    void open(TeamChoice choice)
    {
        choice.heroes = {{.id = 1, .resId = 1}, {.id = 2, .resId = 151}, {.id = 3, .resId = 151},
            {.id = 4, .resId = 153, .life = 0, .fullLife = 10}, {.id = 5, .resId = 154}};
        choice.chosen = [this](const std::vector<TeamSlot>& team) { chosen = team; };
        chooseTeam(game, std::move(choice));
        player.pass(600ms);
    }
    void tapHero(std::string_view name)
    {
        player.tap(name);
        player.pass(600ms);
    }

    // Empty until the picker reports a team, which tells "not confirmed yet" from an empty team.
    std::optional<std::vector<TeamSlot>> chosen;
    Visitor player{stage};
};

}

TEST_F(TeamPickerTest, ATeamBeginsWithWhoCanFightAndTakesTheFreePlaces)
{
    // Only {1, 1} and {2, 4} survive: 9 is not among the heroes, 4 is dead, 3 is the same hero as
    // 2, and place 4 is taken when 5 asks for it. Tapping 5 afterwards gives it place 2, the
    // lowest free one.
    open({.team = {{1, 1}, {9, 2}, {4, 3}, {2, 4}, {3, 5}, {5, 4}}});
    EXPECT_TRUE(player.sees("2"));
    tapHero("蒯铁衣");
    tapHero("路当归");  // Dead.
    player.tap("@GoFight");
    player.pass(600ms);
    EXPECT_FALSE(chosen);
    player.tapNamed("confirmBtn");  // Three are fewer than six.
    EXPECT_EQ(chosen, (std::vector<TeamSlot>{{1, 1}, {2, 4}, {5, 2}}));
    EXPECT_EQ(stage.depth(), 2u);  // Whoever asked decides.
}

TEST_F(TeamPickerTest, WhoLeavesATeamUnsavedIsAsked)
{
    // Nothing was changed here, so going back closes the picker without a question.
    open({.team = {{1, 1}}, .keepsLead = true, .purpose = TeamChoice::For::Later});
    player.tap("@Back");
    player.pass(100ms);
    EXPECT_EQ(stage.depth(), 1u);

    open({.team = {{1, 1}}, .keepsLead = true, .purpose = TeamChoice::For::Later});
    tapHero("蒯铁衣");
    player.tap("@Back");
    player.pass(600ms);
    EXPECT_EQ(stage.depth(), 2u);
    player.tapNamed("confirm_btn");
    EXPECT_EQ(chosen, (std::vector<TeamSlot>{{1, 1}, {5, 2}}));
}
