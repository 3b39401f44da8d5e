// Moments of a fight, held still: stage 10 of a field in the third world, at level 42.
#include "data/data_card_card.h"
#include "engine/Figure.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/battle/battle_layer.h"
#include "layouts/battle/battle_win.h"
#include "layouts/battle/character_card.h"
#include "layouts/battle/lost.h"
#include "layouts/shengji/shengji_layer.h"

namespace {

enum Side { Own, Foe };

struct Fighter {
    int64_t id;
    float life = 1;
    int anger = 2;
    float scale = 1;
};

class Card final : public Node {
public:
    Card(const Fighter& whose, int star)
        : m_frame(add<Figure>("anim_card_kadi_st0" + std::to_string(star)))
    {
        const auto& card = ResMgr::getCardData(whose.id);
        m_frame.setScale(0.9f * whose.scale);
        m_hero = &static_cast<Figure&>(m_frame.hang(std::make_unique<Figure>(card.arr_image[0]), "hero"));
        Node& state = m_frame.hang(std::make_unique<Node>(), "tongyong");
        m_layout = std::make_unique<BattleCharacterCardLayout>(state);
        m_layout->name.setText(card.name);
        m_layout->name.hide();
        m_layout->lifeBar.setPart(whose.life);
        if (whose.life < 0.3f) {
            m_layout->lifeBar.setPictures("battle_bar_red.png", "battle_bar_low.png");
            m_layout->danger.show();
        }
        for (size_t i = 0; i < m_layout->anger.size(); i++)
            m_layout->anger[i]->setVisible(int(i) < whose.anger);
        m_layout->angerLabel.setVisible(whose.anger > 4);
        m_layout->angerLabel.setText("X" + std::to_string(whose.anger));
        pose("stop", 0);
    }

    void pose(std::string_view move, float frame)
    {
        for (Figure* part : {&m_frame, m_hero}) {
            part->play(move);
            part->stop();
            part->showFrame(frame);
        }
    }
    void buff(std::string_view special, float frame = 20)
    {
        auto effect = std::make_unique<Figure>(special);
        effect->stop();
        effect->showFrame(frame);
        m_frame.hang(std::move(effect), "tongyong");
    }
    // The name of the skill that he is using.
    void call(std::string_view skill, float frame)
    {
        auto band = std::make_unique<Figure>("nuqidonghua");
        auto name = std::make_unique<Label>(skill, textStyle("onpicture"));
        name->setAnchor(0, 0.5f);
        name->setPosition(13, 0);
        band->hang(std::move(name), "rage_bg");
        band->play();
        band->stop();
        band->showFrame(frame);
        band->setScale(1.4f);
        m_frame.hang(std::move(band), "tongyong");
    }
    void talent(const std::string& ground, const std::string& name)
    {
        auto& band = add<Image>("image_name/talent_image/" + ground + ".png");
        auto& word = band.add<Image>("image_name/talent_image/" + name + ".png");
        band.setAnchor(0.5f, 0.5f);
        band.setPosition(0, -90);
        word.setAnchor(0.5f, 0.5f);
        word.setPosition(band.size().width / 2, band.size().height / 2);
    }
    // The figure steps out of its frame, between clouds.
    void closeUp()
    {
        const auto put = [this](std::unique_ptr<Node> what, std::string_view bone, float scale) {
            what->setScale(scale);
            m_frame.hang(std::move(what), bone);
        };
        const auto cloud = [](std::string_view picture) {
            auto made = std::make_unique<Image>(picture);
            made->setAnchor(0.5f, 0.5f);
            return made;
        };
        put(cloud("hou.png"), "tongyong", 2);
        put(m_hero->take(), "tongyong", 2);
        put(cloud("qian.png"), "tongyong", 2);
    }
    // Where the card stands high, its name comes down to the band with the round.
    void showName(float top)
    {
        const float above = (top - position().y) / m_frame.scaleY() + 90;
        m_layout->name.setPosition(80, std::min(198.f, above - 10));
        m_layout->name.show();
    }

private:
    Figure& m_frame;
    Figure* m_hero;
    std::unique_ptr<BattleCharacterCardLayout> m_layout;
};

class Field : public Node {
public:
    Field(Scene& scene, std::string_view ground, const std::array<Fighter, 6>& own,
        const std::array<Fighter, 6>& foes)
        : m_size(scene.size())
    {
        setSize(m_size);
        m_layout = std::make_unique<BattleBattleLayerLayout>(*this);
        Layout bg(m_layout->moveBgNode, "battle_bg/" + std::string(ground));
        bg.root().setPosition(m_size.width / 2, m_size.height - bg.root().size().height);
        m_layout->battleCountTTF.setText("12/30");
        m_layout->speedBtn.setPicture("battle_spd_3.png");
        for (const Side side : {Own, Foe})
            for (int slot = 0; slot < 6; slot++)
                if (const Fighter& fighter = (side == Own ? own : foes)[size_t(slot)]; fighter.id) {
                    Card& card = m_layout->shakeNode.add(
                        std::make_unique<Card>(fighter, ResMgr::getItemStar(ITEM_TYPE::xiake, fighter.id, 0)),
                        100);
                    card.setPosition(place(side, slot + 1));
                    m_cards[side][size_t(slot)] = &card;
                }
    }

    Vec2 place(Side side, int slot) const
    {
        static constexpr float across[] = {0.2f, 0.5f, 0.8f}, high[2][2] = {{0.3f, 0.11f}, {0.66f, 0.86f}};
        return {across[(slot - 1) % 3] * m_size.width, high[side][(slot - 1) / 3] * m_size.height};
    }
    Card& card(Side side, int slot) { return *m_cards[side][size_t(slot - 1)]; }
    Node& stage() { return m_layout->shakeNode; }

    // Brings the acting card before the other, as a blow does.
    void strike(Side side, int slot, int target, std::string_view move = "chop", float frame = 8)
    {
        Card& actor = card(side, slot);
        const float way = side == Own ? 1 : -1;
        actor.setPosition(place(side == Own ? Foe : Own, target) - Vec2{0, way * 180});
        actor.setZ(200);
        actor.pose(std::string(move) + (side == Own ? "" : "Up"), frame);
    }
    Figure& effect(std::string_view name, Vec2 at, float frame, int z = 3000)
    {
        auto made = std::make_unique<Figure>(name);
        made->stop();
        made->showFrame(frame);
        made->setPosition(at);
        return m_layout->shakeNode.add(std::move(made), z);
    }
    void number(std::string_view text, std::string_view font, Vec2 at, float scale)
    {
        auto label = std::make_unique<Label>(text);
        label->setFont("fonts/" + std::string(font) + ".fnt");
        label->setAnchor(0.5f, 0.5f);
        label->setPosition(at);
        label->setScale(scale);
        m_layout->shakeNode.add(std::move(label), 10000);
    }
    void damage(int value, Vec2 at) { number("-" + std::to_string(value), "font_red", at, 1.65f); }
    void critical(int value, Vec2 at) { number("-" + std::to_string(value), "font_baoji", at, 1.98f); }
    void heal(int value, Vec2 at) { number("+" + std::to_string(value), "font_green", at, 1.65f); }
    void word(std::string_view picture, Vec2 at, float scale = 1.5f, float up = 0.7f)
    {
        auto sign = std::make_unique<Image>(picture);
        sign->setAnchor(0.5f, up > 0 ? 0 : 0.5f);
        sign->setPosition(at + Vec2{0, up * sign->size().height});
        sign->setScale(scale);
        m_layout->shakeNode.add(std::move(sign), 10000);
    }

    void sign(std::string_view picture, Vec2 at, float up) { word(picture, at + Vec2{0, up}, 1, 0); }
    void total(int value)
    {
        auto number = std::make_unique<Label>("-" + std::to_string(value));
        number->setFont("fonts/font_red.fnt");
        number->setFontSize(30);
        number->setAnchor(0.5f, 0.5f);
        Figure& band = effect("zongshanghai", {m_size.width * 0.8f, m_size.height / 2}, 20);
        band.setScale(1.4f);
        band.hang(std::move(number), "gunbai");
    }

    Size m_size;
    std::unique_ptr<BattleBattleLayerLayout> m_layout;
    std::array<std::array<Card*, 6>, 2> m_cards{};
};

constexpr std::array<Fighter, 6> own{
    {{2, 0.84f, 3}, {101, 0.62f, 4}, {405, 0.22f, 2}, {155, 0.9f, 1}, {452, 1, 2}, {707, 0.55f, 7}}},
    foes{{{31312, 0.76f, 2}, {31314, 0.16f, 1}, {31311, 0.58f, 3}, {31313, 1, 2}, {31315, 0.92f, 4, 1.3f},
        {31313, 0.41f, 0}}};

const Sample blow("look: fight, a blow", [](Scene& scene) {
    auto& field = scene.add<Field>(scene, "world13_day", own, foes);
    const Vec2 at = field.place(Foe, 2);
    field.strike(Own, 1, 2);
    field.card(Own, 1).call("平削", 14);
    field.card(Foe, 2).pose("hit", 2);
    field.effect("slash_frost", at, 9);
    field.critical(12860, at);
    field.word("battle_baoji.png", at, 1.44f);
});

const Sample struck("look: fight, struck", [](Scene& scene) {
    auto& field = scene.add<Field>(scene, "world12_night", own, foes);
    const Vec2 at = field.place(Own, 3);
    field.strike(Foe, 3, 3, "thrust", 7);
    field.card(Own, 3).pose("hit", 2);
    field.card(Own, 2).buff("aura_guard");
    field.card(Own, 5).buff("aura_poison");
    field.card(Foe, 5).buff("aura_stun");
    field.effect("stab_blood", at, 11).setScale(1, -1);
    field.damage(3140, at);
    field.word("battle_gedang.png", at);
});

const Sample rage("look: fight, rage", [](Scene& scene) {
    auto& field = scene.add<Field>(scene, "world13_day", own, foes);
    const Vec2 middle{field.m_size.width / 2, field.m_size.height / 2},
        at = middle - Vec2{0, field.m_size.height / 10};
    field.m_layout->maskLayer.show();
    field.m_layout->maskLayer.setOpacity(250.f / 255);
    Card& actor = field.card(Own, 2);
    actor.closeUp();
    actor.setZ(200);
    actor.setPosition(middle.x, field.m_size.height / 6);
    field.effect("dazhaoshifang", actor.position(), 14, 201);
    field.effect("nuqiji_zi", at, 14, 3010);
    field.word("da_nuqi_bg.png", at + Vec2{30, 0}, 1.5f, 0);
    field.word("image_name/rage_image/rage_2120.png", at, 1.5f, 0);
});

const Sample row("look: fight, a row", [](Scene& scene) {
    auto& field = scene.add<Field>(scene, "world13_dusk", own, foes);
    field.strike(Own, 2, 2, "sweep", 9);
    field.effect("slash_heavy_row_frost", field.place(Foe, 2), 11);
    const int lost[] = {4210, 0, 8896};
    for (int slot = 1; slot <= 3; slot++) {
        const Vec2 at = field.place(Foe, slot);
        if (slot == 2) {
            field.card(Foe, slot).pose("dodge", 6);
            field.word("battle_shanbi.png", at, 1.5f, 0);
        } else {
            field.card(Foe, slot).pose("hit", 2);
            field.damage(lost[slot - 1], at);
        }
    }
    field.total(13106);
});

const Sample care("look: fight, care", [](Scene& scene) {
    auto& field = scene.add<Field>(scene, "sujia_normal", own, foes);
    Card& actor = field.card(Own, 4);
    actor.setZ(200);
    actor.pose("trick", 8);
    actor.talent("bg_heal", "talent_1001");
    const int won[] = {1530, 1530, 1530, 1530, 0, 1530};
    for (int slot = 1; slot <= 6; slot++) {
        const Vec2 at = field.place(Own, slot);
        if (slot != 4)
            field.card(Own, slot).pose("heal", 10);
        field.effect("bloom_petals_gold", at, 10);
        if (won[slot - 1])
            field.heal(won[slot - 1], at);
    }
    field.sign("battle_nuqi_up.png", field.place(Own, 5), 30);
});

const Sample names("look: fight, names", [](Scene& scene) {
    auto& field = scene.add<Field>(scene, "world12_day", own, foes);
    for (const Side side : {Own, Foe})
        for (int slot = 1; slot <= 6; slot++)
            field.card(side, slot).showName(field.m_size.height - 30);
    field.m_layout->jumpBtn.setPicture("battle_jump_off.png");
    field.m_layout->jumpLock.show();
    field.m_layout->speedBtn.setPicture("battle_spd_1.png");
    field.m_layout->speedLock.show();
});

// What follows stands over the field on which the fight has ended: the losing side has gone.
ShadeLayer& ended(Scene& scene, Side winner)
{
    auto mine = own, theirs = foes;
    for (Fighter& gone : winner == Own ? theirs : mine)
        gone.id = 0;
    scene.add<Field>(scene, "world13_day", mine, theirs);
    return scene.add<ShadeLayer>();
}

template <class T> class Popup final : public Node {
public:
    Popup(Size size, Vec2 middle)
    {
        setSize(size);
        setAnchor(0.5f, 0.5f);
        setPosition(middle);
        layout = std::make_unique<T>(*this);
    }
    std::unique_ptr<T> layout;
};

const std::vector<RewardEntry> loot{{.type = ITEM_TYPE::zhuangbei, .id = 1201}, {.id = 4012, .num = 4},
    {.type = ITEM_TYPE::canhun, .id = 405, .num = 2}, {.id = 4407, .num = 3},
    {.type = ITEM_TYPE::zhuangbei_suipian, .id = 2301, .num = 5},
    {.type = ITEM_TYPE::waigong_suipian, .id = 50011}};

void win(Scene& scene, size_t things, int grade)
{
    const bool two = things > 4;  // Rows in the box.
    const Size room = scene.size();
    auto& it = *ended(scene, Own)
                    .add<Popup<BattleBattleWinLayout>>(
                        Size{640, two ? 960.f : 850.f}, Vec2{room.width / 2, room.height * 0.58f})
                    .layout;
    for (const std::string_view name : {"zhandoushengli", "zhandoushengli_zi"}) {
        auto& figure = it.tag_title_anim.add<Figure>(name);
        figure.setPosition(it.tag_title_anim.size().width / 2, it.tag_title_anim.size().height);
        figure.stop();
        figure.showFrame(60);
    }
    it.tag_level_name.setText("10-正午");
    it.tag_star_title.setPicture(grade == 2 ? "bw_normal.png" : "bw_hard.png");
    for (int i = 0; i < 3; i++)
        it.star[size_t(i)]->setVisible(i < grade);
    it.tag_lv.setText("42");
    it.tag_zhanli.setText("186520");
    it.tag_silver.setText("1746");
    it.tag_xiahun.setText("3291");
    it.tag_exp.setText("50");
    it.bw_exp_gray.setPart(0.66f);
    it.expNumber.setText("13200/20000");
    it.rewardBox.setSize(450, two ? 268 : 154);
    for (size_t i = 0; i < it.reward.size(); i++) {
        it.reward[i]->setVisible(i < things);
        if (i < things)
            it.reward[i]->refresh(loot[i]);
    }
}

const Sample won("look: fight, won", [](Scene& scene) { win(scene, 3, 2); });
const Sample wonMuch("look: fight, won much", [](Scene& scene) { win(scene, 6, 3); });

const Sample lost("look: fight, lost", [](Scene& scene) {
    const Size room = scene.size();
    auto& it
        = *ended(scene, Foe).add<Popup<BattleLostLayout>>(room, Vec2{room.width / 2, room.height / 2}).layout;
    it.title.stop();
    it.title.showFrame(58);
    it.tag_level_name.setText("10-正午");
    it.tag_star_title.setPicture("bw_hard.png");
    it.tag_zhanli.setText("186520");
    for (int i = 0; i < 3; i++)
        it.star[size_t(i)]->setVisible(i < 1);
});

const Sample risen("look: level up", [](Scene& scene) {
    win(scene, 6, 3);
    const Size room = scene.size();
    auto& it
        = *scene.add<ShadeLayer>()
               .add<Popup<ShengjiShengjiLayerLayout>>(Size{520, 440}, Vec2{room.width / 2, room.height / 2})
               .layout;
    it.beforeLevel.setText("LV 42");
    it.curLevel.setText("LV 43");
    it.beforeNaili.setText("24");
    it.curNaili.setText("44");
    it.addNaili.setText("+20");
    it.heroNum.setText("6");
    it.addGold.setText("+10");
});

}
