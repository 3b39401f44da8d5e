// Quenching equipment, and the enhance master.
#pragma once

#include "network/Place.h"
#include "network/messages/Ids.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/fmt.h"

#include <tuple>

// How far the masters of a place in the line-up have come, and what counts for them.
struct MasterLevels {
    using Form = ReturnReply;
    struct Piece {
        int pos = 0;  // 1 to 4.
        int resId = 0;
        int cls = 0;  // How well its place is quenched.

        void fields(auto& field)
        {
            field("pos", pos);
            field("resId", resId);
            field("cls", cls);
        }
    };
    struct Book {
        ObjectId id = 0;
        int resId = 0;
        int level = 0;
        int refLevel = 0;

        void fields(auto& field)
        {
            field("id", id);
            field("resId", resId);
            field("level", level);
            field("refLevel", refLevel);
        }
    };
    std::vector<Piece> equipList;
    std::vector<Book> gongList;
    int quenchLevel = 0, gongLVLevel = 0, gongPropLevel = 0;

    void fields(auto& field)
    {
        field("equipList", equipList);
        field("gongList", gongList);
        field("quenchLevel", quenchLevel);
        field("gongLVLevel", gongLVLevel);
        field("gongPropLevel", gongPropLevel);
    }
};

namespace qianghuaDashi {

struct getBaseData {
    static constexpr auto route = "quench/master";
    using Reply = MasterLevels;
    int order = 0;  // A slot of the line-up.
    void fields(auto& field) { field("order", order); }
};

}

namespace zhuangbeiculian {

struct QuenchRecord {
    Message::Place<1, 4> pos;  // Of the equipment.
    ObjectId id = 0;  // The piece that is worn there.
    int resId = 0;
    int cls = 0;
    int exp = 0;  // Since the last class.

    void fields(auto& field)
    {
        field("pos", pos);
        field("id", id);
        field("resId", resId);
        field("cls", cls);
        field("exp", exp);
    }
};

struct QuenchView {
    using Form = ReturnReply;
    std::array<QuenchRecord, 4> pieces;
    int stones = 0;  // What the player has.

    void fields(auto& field)
    {
        field("equipList", pieces);
        field("quench", stones);
    }
};

struct getBaseInfo {
    static constexpr auto route = "quench/view";
    using Reply = QuenchView;
    int order = 0;  // A slot of the line-up.
    void fields(auto& field) { field("order", order); }
};

struct QuenchResult {
    using Form = ReturnReply;
    QuenchRecord piece;
    int stones = 0;
    int64_t silver = 0;  // What the player has now.

    void fields(auto& field)
    {
        field("equip", piece);
        field("quench", stones);
        field("sliver", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

// Many clicks at once: as soon as the button is let go, or the class has risen.
struct startCulian {
    static constexpr auto route = "quench/quench";
    using Reply = QuenchResult;
    int order = 0;
    int pos = 0;
    int qnum = 0;  // Clicks,
    int cnum = 0;  // and 1 for another one that was lucky.
    int minExp = 0;  // What the piece has after them.

    void fields(auto& field)
    {
        field("order", order);
        field("pos", pos);
        field("qnum", qnum);
        field("cnum", cnum);
        field("minExp", minExp);
    }
    auto touches() const { return std::tuple(getBaseInfo{order}, formation::list()); }
};

}
