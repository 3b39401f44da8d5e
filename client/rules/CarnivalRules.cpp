/*
 * Builds a carnival day's tabs from the table that belongs to its kind. The three row types share
 * their member names, so one template reads them all. The tabs are made anew at each call, but
 * their tasks are pointers into the task table, which therefore has to stay in place while they
 * are used.
 */
#include "rules/CarnivalRules.h"

#include "data/data_cjkuanghuan_cjkuanghuan.h"
#include "data/data_hefukuanghuan_hefukuanghuan.h"
#include "data/data_kaifukuanghuan_kaifukuanghuan.h"

#include <algorithm>

using namespace CarnivalRules;

namespace {

template <class Row> std::vector<Tab> tabsIn(int day)
{
    std::vector<Tab> tabs;
    const Row* found = table<Row>().find(day);
    if (!found)
        return tabs;
    const Row& row = *found;
    const auto add = [&tabs](const std::string& label, const std::vector<int>& ids) {
        Tab& tab = tabs.emplace_back(Tab{label, {}});
        for (const int id : ids)
            tab.tasks.push_back(&table<Task>()[id]);
    };
    add(row.label1, row.act_id1);
    // The second and third tabs are optional. A row that names one must also have its tasks.
    if (row.label2)
        add(*row.label2, *row.act_id2);
    if (row.label3)
        add(*row.label3, *row.act_id3);
    add(row.label4, row.act_id4);
    return tabs;
}

}

std::vector<Tab> CarnivalRules::tabsOf(KUANGHUAN_TYPE kind, int day)
{
    switch (kind) {
    case KUANGHUAN_TYPE::HEFU:
        return tabsIn<data_hefukuanghuan_hefukuanghuan>(day);
    case KUANGHUAN_TYPE::CHUNJIE:
        return tabsIn<data_cjkuanghuan_cjkuanghuan>(day);
    // Every other kind is read from this table, so a new one with its own table needs a case
    // above.
    default:
        return tabsIn<data_kaifukuanghuan_kaifukuanghuan>(day);
    }
}

const Task* CarnivalRules::goodsOf(KUANGHUAN_TYPE kind, int day)
{
    const auto tabs = tabsOf(kind, day);
    const auto selling = std::ranges::find_if(tabs, &Tab::sells);
    // The tabs go away here, but the task lies in the table and outlives them. A selling tab has
    // at least one task, so the first is there.
    return selling == tabs.end() ? nullptr : selling->tasks[0];
}
