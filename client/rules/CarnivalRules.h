// The days of a carnival and what there is to do on them. Each kind has a table of its own, all of one shape.
#pragma once

#include "constant/Activities.h"
#include "data/data_kaifurenwu_kaifurenwu.h"
#include "data/data_missiondefine_missiondefine.h"

namespace CarnivalRules {

constexpr int days = 7;

using Task = data_kaifurenwu_kaifurenwu;
enum TaskType { Login = 1, LoginChoice, Feat, Goods, Payment, PaymentChoice };

inline bool isGift(const Task& task)  // For whoever comes.
{
    return task.type == Login || task.type == LoginChoice;
}
inline bool isChoice(const Task& task)  // One of its rewards.
{
    return task.type == LoginChoice || task.type == PaymentChoice;
}

inline const data_missiondefine_missiondefine& missionOf(const Task& task)  // Goods have none.
{
    return table<data_missiondefine_missiondefine>()[*task.achieve_id];
}

struct Tab {
    std::string label;
    std::vector<const Task*> tasks;

    bool sells() const { return !tasks.empty() && tasks[0]->type == Goods; }
};
std::vector<Tab> tabsOf(KUANGHUAN_TYPE, int day);  // A day that its table lacks has none.

const Task* goodsOf(KUANGHUAN_TYPE, int day);  // At half price. Nothing when the day has no such tab.

}
