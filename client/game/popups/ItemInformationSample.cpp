/*
 * Sets up scenes for looking at the information popups by eye. Each constant registers a name and
 * a function that lays a background over the scene and opens one popup on it. A crowded hero card
 * goes straight to its layer; the rest pass a RewardEntry to ItemInformation::open, which picks
 * the popup itself.
 */
#include "data/data_card_card.h"
#include "engine/Image.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/popups/BaseHeroInfoLayer.h"

namespace {

// Works on a copy of card 101, so the table stays as it is while the name and the list of eight
// fates strain the layout.
data_card_card crowded()
{
    data_card_card card = ResMgr::getCardData(101);
    card.name = "十二个字的名字也要放得下";
    card.fate1 = {1001, 1002, 1003, 1004, 1005, 1021, 1022, 1031};
    return card;
}

const Sample fates("ItemInformation, a crowded hero", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    openPopup(
        std::make_unique<BaseHeroInfoLayer>(SampleGame::get(), crowded(), ItemInformation::Counter{12, 80}));
});

struct Page : Sample {
    // The lambda copies the entry and the counter, because the arguments are temporaries that are
    // gone when the scene is drawn. The name is appended as it comes, hence the leading commas
    // below.
    Page(const std::string& name, const RewardEntry& thing, ItemInformation::Counter counter = {})
        : Sample("ItemInformation" + name, [=](Scene& scene) {
            scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
            ItemInformation::open(SampleGame::get(), thing, counter);
        })
    {
    }
};

// Must stand above the pages: constants of one file are built from top to bottom, and one of them
// copies this text.
const std::string longText
    = "渡口的规矩，第一次来的客人，先挑一位同伴。锁眼是金的，里面不一定。打开可得一样：银币、进阶丹、"
      "淬炼石、精炼石、经书木匣、宝甲木匣。听说有人连开三年，只开出过一张写着「明日再来」的纸条。";

const Page prop("", {.id = 1});
const Page named(", a long story", {.id = 4901, .name = "十二个字的名字也要放得下", .describe = longText});
const Page unknown(", unknown", {.type = ITEM_TYPE::xiake, .id = 987654});
const Page gift(", a choice", {.id = 4010});
const Page equip(", equipment", {.type = ITEM_TYPE::zhuangbei, .id = 1001});
const Page piece(", a piece of a set", {.type = ITEM_TYPE::zhuangbei_suipian, .id = 2413}, {12, 80});
const Page book(", a book", {.type = ITEM_TYPE::neigong_suipian, .id = 50031});
const Page orb(", an orb", {.type = ITEM_TYPE::zhenqi, .id = 6004});
const Page pet(", a pet", {.type = ITEM_TYPE::chongwu, .id = 10001});
const Page hero(", a hero", {.type = ITEM_TYPE::xiake, .id = 101}, {12, 80});
const Page plain(", a hero without talents", {.type = ITEM_TYPE::xiake, .id = 3});

}
