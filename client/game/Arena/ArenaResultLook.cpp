// The end of a fight against another player: won, with three cards to pick from, and lost.
#include "engine/Figure.h"
#include "game/Arena/ArenaLook.h"
#include "game/popups/ItemList.h"

#include "layouts/arena/arena_lost.h"
#include "layouts/arena/arena_win.h"
#include "layouts/arena/prize_card.h"
#include "layouts/huodong/yabiao_win.h"

namespace {

// The field on which the fight has ended: only the winner's heroes stand.
void field(Scene& scene, bool won)
{
    const Size room = scene.size();
    Layout ground(scene.add<Node>(), "battle_bg/jingjichang");
    ground.root().setPosition(room.width / 2, room.height - ground.root().size().height);
    const int heroes[]{2, 101, 405, 155, 452, 707};
    for (int slot = 0; slot < 6; slot++) {
        const data_card_card& hero = ResMgr::getCardData(heroes[slot]);
        // The frame is chosen by the first star value of the card, so a hero of 5 stars stands in
        // anim_card_kadi_st05.
        auto& frame = scene.add<Figure>("anim_card_kadi_st0" + std::to_string(hero.star[0]));
        frame.setScale(0.9f);
        // The cast holds because hang() is given a Figure on this very line. The body hangs in its
        // frame and so follows its scale and place.
        auto& body = static_cast<Figure&>(frame.hang(std::make_unique<Figure>(hero.arr_image[0]), "hero"));
        // play() chooses the animation that is called "stop", and stop() then halts it, for a
        // still picture.
        for (Figure* part : {&frame, &body}) {
            part->play("stop");
            part->stop();
        }
        // The first index is won, the second the row of three. Slot 4 of a won fight stands at 0.5
        // of the width and 0.11 of the height, in a lost one at 0.86.
        const float high[2][2] = {{0.66f, 0.86f}, {0.3f, 0.11f}};
        frame.setPosition(room.width * (0.2f + 0.3f * float(slot % 3)), room.height * high[won][slot / 3]);
    }
}

// Lays the two figures over each other in the middle of the upper edge of the place and holds both
// at frame 60, so the title is seen without its motion.
void showTitle(Node& place)
{
    for (const std::string_view name : {"zhandoushengli", "zhandoushengli_zi"}) {
        auto& figure = place.add<Figure>(name);
        figure.setPosition(place.size().width / 2, place.size().height);
        figure.stop();
        figure.showFrame(60);
    }
}

// A template because the layouts for won and lost are different types with the same labels.
template <class Result> void showFight(Result& result, const std::string& rival)
{
    result.fighters.show({"燕归来", 186520}, {rival, 201300});
    result.nailiLbl.setText("-2");
    result.yinbiLbl.setText("+12000");
    result.expLbl.setText("+100");
    // Not all the layout files have this label, so it may be missing.
    if (result.shengwangLbl)
        result.shengwangLbl->setText("+120");
}

// One layout class serves several files, which differ in their look. picked is the index of the
// card that was turned, from 0 to 2; -1 means that the player has yet to choose. The layout is
// returned so that a sample can fill what its file has besides.
ArenaArenaWinLayout win(Scene& scene, std::string_view file, const std::string& rival, int picked = -1)
{
    field(scene, true);
    ArenaArenaWinLayout it(scene.add<ShadeLayer>().add<Node>(), file);
    showTitle(it.tag_title_anim);
    showFight(it, rival);
    const std::vector<RewardEntry> prizes{
        {.id = 4012, .num = 2}, {.type = ITEM_TYPE::canhun, .id = 405, .num = 3}, {.id = 2, .num = 20000}};
    for (int i = 0; i < 3; i++) {
        ArenaPrizeCardLayout card(*it.baoxiang[size_t(i)]);
        if (picked < 0)
            continue;
        card.back.hide();
        card.face.show();
        // The picked card gets the first prize, and card 0 takes the prize whose place was used.
        // With picked 1 the cards show prizes 1, 0, 2; with picked 2 they show 2, 1, 0. So each
        // prize is seen once.
        card.icon.refresh(prizes[size_t(i == picked ? 0 : i ? i : picked)]);
        if (i == picked)
            card.glow.add<Figure>("baoxiangdakaiguangxiao_xunhuan");
    }
    // Before a card is picked there is no way on: both buttons wait for it.
    it.replayBtn.setEnabled(picked >= 0);
    it.confirmBtn.setEnabled(picked >= 0);
    if (picked >= 0)
        it.cardTip.setText(common::getLanguageString("@GetRewards"));
    return it;
}

// Like win(), but without cards, and with the title of the layout itself held at frame 58.
void lose(Scene& scene, std::string_view file, const std::string& rival)
{
    field(scene, false);
    ArenaArenaLostLayout it(scene.add<ShadeLayer>().add<Node>(), file);
    it.title.stop();
    it.title.showFrame(58);
    showFight(it, rival);
}

const Sample won("look: arena won", [](Scene& scene) { win(scene, "arena/arena_win", "沈青崖"); });
const Sample picked("look: arena won, picked",
    [](Scene& scene) { win(scene, "arena/arena_win", "南来北往不问归期的摆渡人", 1); });
const Sample lost("look: arena lost", [](Scene& scene) { lose(scene, "arena/arena_lost", "沈青崖"); });
const Sample wonDuel("look: tournament won", [](Scene& scene) { win(scene, "arena/biwu_win", "顾长河"); });
const Sample lostDuel(
    "look: tournament lost", [](Scene& scene) { lose(scene, "arena/biwu_lost", "顾长河"); });

const Sample robbed("look: snatch won", [](Scene& scene) { win(scene, "duobao/duobao_win", "白露", 2); });
const Sample piece("look: snatch won, a piece", [](Scene& scene) {
    const ArenaArenaWinLayout it = win(scene, "duobao/duobao_win_debris", "白露");
    // The label is optional in the layout class and is used here unchecked, so duobao_win_debris
    // must have it.
    auto& name = *it.optional<Label>("debrisLabel");
    name.setText(ResMgr::getItemNameByType(ITEM_TYPE::waigong_suipian, 50011));
    name.setColor(ResMgr::getItemNameColor(50011));
});
const Sample failed("look: snatch lost", [](Scene& scene) { lose(scene, "duobao/duobao_lost", "白露"); });

const Sample defended(
    "look: cart defended", [](Scene& scene) { lose(scene, "huodong/yabiao_lost", "顾长河"); });

// This file has a layout class of its own, with no fighters and no cards. It therefore shares just
// the field and the title with win() and sets its labels itself.
const Sample cart("look: cart robbed", [](Scene& scene) {
    field(scene, true);
    HuodongYabiaoWinLayout it(scene.add<ShadeLayer>().add<Node>());
    showTitle(it.tag_title_anim);
    it.yinbiLbl.setText("+80");
    it.expLbl.setText("+100");
    // The list takes its width from the view it is put into.
    it.listView.add<ItemList>(SampleGame::get(), it.listView.size().width,
        std::vector<RewardEntry>{{.id = 13, .num = 80}, {.id = 2, .num = 86400}, {.id = 6, .num = 100}});
});

}
