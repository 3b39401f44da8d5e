// Somebody who plays half an hour a day and pays nothing. What he gets on roads other than the campaign
// stands in content/world/rules/income.json.
#pragma once

#include "Account.h"
#include "Roads.h"
#include "network/messages/BattleRecord.h"
#include "server/game/owned/Owned.h"

struct data_battle_battle;

class Player : public Account {
public:
    struct Way {  // In which he plays. Others than the typical player are there to be compared.
        double income = 1;
        int visits = 2;  // A day.
        bool campaignAlone = false;  // And signing in.
        bool weakest = false;  // He likes the heroes of fewest stars best.
        int leaves = 0, returns = 0;  // On which days.
    };
    Player(uint32_t seed, const Way&);

    // Fights as long as his stamina lasts. The clock stands where it shall.
    void visit();

    struct Day {  // Since the last visit began on another day.
        int stages = 0, stars = 0, lost = 0;
    };
    const Day& today() const { return m_today; }
    const Way& way() const { return m_way; }
    std::vector<Fighter> team();

    // What somebody wants to hear of: each fight for a stage or a star, and each new level.
    std::function<void(const data_battle_battle&, int grade, const BattleRecord&)> fought;
    std::function<void()> risen;

private:
    void collect();
    void recruit();

    bool fight();
    bool tryToWin(const data_battle_battle&, int grade);
    void won(const data_battle_battle&, int grade);

    void train();  // Several times a visit.
    void chooseTeam();
    void arrange();
    void wear();
    void strengthen();
    void teach();
    void advance();
    void makeRoom();

    void melt(std::string kind, ObjectId);
    int64_t silver();

    const Way m_way;
    int m_day = 0, m_days = 0;
    Day m_today;
    std::map<std::pair<int, int>, int> m_tries;  // Lost today, by stage and grade.
    std::map<std::pair<int, int>, double> m_needed;  // The power that he guesses where he has lost.
    int64_t m_strengthened = 0, m_spent = 0;  // Silver.
    Roads m_roads;
};
