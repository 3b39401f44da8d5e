/*
 * Registers samples that show the reward popups and the bare item list over a background picture.
 * The samples are constructed during static initialisation; their functions call things() for as
 * many entries as the case needs and hand them to the box under test. The counts go from a single
 * entry to 40, so both a nearly empty and an overfull box can be looked at.
 */
#include "engine/Image.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/popups/ItemList.h"
#include "game/popups/JifenRewordBox.h"
#include "game/popups/RewardInfoMsgBox.h"
#include "game/popups/RewardMsgBox.h"

namespace {

// One of every kind, then what strains the box: long names, large counts, things without a picture.
std::vector<RewardEntry> things(size_t count)
{
    // Built on the first call, so it doesn't depend on the order in which static objects of other
    // files are initialised.
    static const std::vector<RewardEntry> some{
        {.id = 1, .num = 500},
        {.type = ITEM_TYPE::xiake, .id = 101},
        {.type = ITEM_TYPE::canhun, .id = 101, .num = 20},
        {.type = ITEM_TYPE::zhuangbei, .id = 1201},
        {.id = 2, .num = 999999},
        {.type = ITEM_TYPE::zhenqi, .id = 6303, .num = 3},
        {.id = 987654, .num = 3, .name = "一直亮到雪山的十二盏灯"},
        {.type = ITEM_TYPE::chongwu, .id = 10002},
        {.type = ITEM_TYPE::waigong_suipian, .id = 50011, .num = 12},
        {.type = ITEM_TYPE::zhuangbei, .id = 1001},
        {.type = ITEM_TYPE::chongwu_suipian, .id = 10001, .num = 80},
        {.type = ITEM_TYPE::zhuangbei_suipian, .id = 2301, .num = 5},
        {.type = ITEM_TYPE::wuxue, .id = 5001},
    };
    std::vector<RewardEntry> chosen;
    // Starts again from the first entry when the thirteen are used up: things(40) goes round three
    // times and ends with entry 0 once more.
    for (size_t i = 0; i < count; i++)
        chosen.push_back(some[i % some.size()]);
    return chosen;
}

// Loops can't stand at namespace scope, so a lambda runs them while this constant is initialised.
// The value itself says nothing.
const bool boxes = [] {
    for (const int count : {1, 5, 6, 11, 40})
        Sample("RewardMsgBox, " + std::to_string(count), [count](Scene& scene) {
            scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
            RewardMsgBox::open(SampleGame::get(), {.cellDatas = things(count)});
        });
    for (const int count : {1, 12})
        Sample("RewardInfoMsgBox, " + std::to_string(count), [count](Scene& scene) {
            scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
            RewardInfoMsgBox::open(SampleGame::get(), {.cellDatas = things(count), .num = 2});
        });
    // With .num at 60, the points lie exactly on it, one below it, and above it with the reward
    // already taken.
    for (const auto& [name, count, points, taken] :
        {std::tuple("", 3, 60, false), {", not yet", 8, 59, false}, {", taken", 1, 90, true}})
        Sample(std::string("JifenRewordBox") + name, [=](Scene& scene) {
            scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
            JifenRewordBox::open(SampleGame::get(),
                {.cellDatas = things(size_t(count)), .num = 60, .jifen = points, .taken = taken});
        });
    Sample("ItemList", [](Scene& scene) {
        scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
        scene.add<ItemList>(SampleGame::get(), 480.f, things(11)).setPosition(80, 500);
    });
    return true;
}();

}
