// What a chest holds and how many points open it, for everything that collects points. The opener claims it:
//     JifenRewordBox::open(m_game,
//         {.cellDatas = rewardEntries(chest.item), .num = chest.jifen, .jifen = m_points,
//             .taken = chest.taken, .confirmFunc = [this] { claim(); }});
#pragma once

#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"

#include "layouts/huodong/huodong_jifenjiangli.h"

class Game;

class JifenRewordBox final : public ShadeLayer {
public:
    struct Params {
        std::string titleDis = {};  // Words or a key; otherwise the layout's own title.
        std::vector<RewardEntry> cellDatas;
        int64_t num = 0;  // The points it needs,
        int64_t jifen = 0;  // and those that there are.
        bool taken = false;
        std::function<void()> confirmFunc = {};
    };
    JifenRewordBox(Game&, Params);

    static void open(Game&, Params);

private:
    void fillList(Game&);

    const Params m_params;
    Node& m_frame{addFrame({560, 400})};
    HuodongHuodongJifenjiangliLayout m_layout{m_frame};
};
