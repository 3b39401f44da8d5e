// Quenching equipment, and the enhance master.
#pragma once

#include "network/Message.h"

namespace qianghuaDashi {

struct getBaseData {
    static constexpr auto route = "quench/master";
    int order = 0;  // A slot of the line-up.
    void fields(auto& field) { field("order", order); }
};

}

namespace zhuangbeiculian {

struct getBaseInfo {
    static constexpr auto route = "quench/view";
    int order = 0;
    void fields(auto& field) { field("order", order); }
};

struct startCulian {
    static constexpr auto route = "quench/quench";
    int order = 0;
    int pos = 0;
    int qnum = 0;  // How often.
    int cnum = 0;  // How many of them were critical.
    int minExp = 0;  // What they brought together.

    void fields(auto& field)
    {
        field("order", order);
        field("pos", pos);
        field("qnum", qnum);
        field("cnum", cnum);
        field("minExp", minExp);
    }
};

}
