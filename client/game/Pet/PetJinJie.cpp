// A pet reaches its next class: the decision, and the show.
#include "data/Texts.h"
#include "data/data_pet_pet.h"
#include "data/data_petskill_petskill.h"
#include "game/Pet/Pet.h"
#include "game/owned/Dear.h"
#include "game/owned/PetModel.h"
#include "game/popups/Advance.h"
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/pet/pet_jinjie.h"
#include "layouts/pet/pet_jinjie_end.h"

namespace {

constexpr int s_highestClass = 3385001, s_tooLittleMaterial = 200018, s_tooLittleSilver = 100005;

std::array<int64_t, 4> valuesOf(const PetRecord& pet)
{
    return PetRules::values(pet.baseRate, pet.addBaseRate);
}

// --- What has become of it ---

class PetJinJieEnd final : public ShadeLayer {
public:
    // Needs both records, as each row shows a rise from one to the other: row 0 the level, rows 1
    // to 4 the values. A touch closes it.
    PetJinJieEnd(const PetRecord& before, const PetRecord& after)
        : ShadeLayer(Color::hex(0x000000, 200))
    {
        m_layout.card.show(ITEM_TYPE::chongwu, after.resId);
        m_layout.star.show(after.star);
        showRise(m_layout, 0, before.level, after.level);
        for (size_t i = 0; i < 4; i++)
            showRise(m_layout, i + 1, valuesOf(before)[i], valuesOf(after)[i]);
        setTouchFunc([this] { close(); });
        Node::after(0ms, [] { screenReady(); });
    }

private:
    PetPetJinjieEndLayout m_layout{addFrame(Stage::get().size())};
};

// --- What it takes ---

class PetJinJie final : public ShadeLayer {
public:
    // Takes the first answer of the server ready-made, so the window opens with its costs filled
    // in. Later answers go through the same show().
    PetJinJie(Game& game, ObjectId pet, const PetAdvance& first)
        : m_game(game)
        , m_id(pet)
        , m_frame(addFrame({616, std::min(800.f, Stage::get().size().height - 60)}))
        , m_layout(m_frame)
    {
        for (Button* leave : {&m_layout.backBtn, &m_layout.closeBtn})
            leave->onTap([this] { close(); });
        m_layout.jingLianBtn.onTap([this] { advance(); });
        show(first);
        popUp(m_frame);
        after(0ms, [] { screenReady(); });
    }

private:
    // The nodes of one half of the window, so that one function can fill both the present pet and
    // the next. It holds references only and is made for the length of a call.
    struct Side {
        LargeCard& card;
        Stars& star;
        Label &name, &cls, &level, &fate;
        const std::array<Label*, 4>& values;
    };
    static void show(const Side& side, const PetRecord& pet)
    {
        side.card.show(ITEM_TYPE::chongwu, pet.resId);
        side.star.show(pet.star);
        side.name.setText(table<data_pet_pet>().get(pet.resId).name);
        side.name.setColor(ResMgr::getNameColor(pet.star));
        side.cls.setText(pet.cls ? "+" + std::to_string(pet.cls) : "");
        side.level.setText(std::to_string(pet.level));
        side.fate.setText(PetModel::getPetYuanFenStrByTabId(pet.resId, pet.cls));
        for (size_t i = 0; i < side.values.size(); i++)
            side.values[i]->setText(std::to_string(valuesOf(pet)[i]));
    }
    // Replaces all that depends on the answer, including the costs that advance() tests later. The
    // pet is looked up each time, and the window closes if it has gone.
    void show(const PetAdvance& reply)
    {
        const PetRecord* pet = m_game.get<PetModel>().find(m_id);
        if (!pet)
            return close();
        m_silver = reply.silver;
        m_consumed = reply.consumed;
        m_costs.clear();
        for (const auto& [place, cost] : reply.costs)
            m_costs.push_back({cost.id, cost.type, cost.number, cost.currentNumber});
        showAdvanceCosts(m_game, m_layout.scrow_node, m_costs);
        show({m_layout.card_left, m_layout.leftStar, m_layout.leftName, m_layout.leftCls, m_layout.lvl,
                 m_layout.yuanfen, m_layout.baseState},
            *pet);
        // At the highest class there is no next pet to work out, so everything about it is hidden,
        // the button too, and the function returns before it builds one.
        const bool goesOn = reply.showType != PetAdvance::Highest;
        for (Node* part : std::initializer_list<Node*>{&m_layout.after, &m_layout.arrow, &m_layout.right_info,
                 &m_layout.fates, &m_layout.jingLianBtn, &m_layout.costNode})
            part->setVisible(goesOn);
        m_layout.highest.setVisible(!goesOn);
        if (!goesOn)
            return ResMgr::showErr(s_highestClass);
        // A forecast made on a copy; the model keeps its record. With class 2, an added rate of 10
        // and a reply.add of 5, the right half shows class 3 with 15 in that rate. Level and base
        // rate stay as they are.
        PetRecord next = *pet;
        next.cls++;
        std::ranges::transform(next.addBaseRate, reply.add, next.addBaseRate.begin(), std::plus());
        show({m_layout.card_right, m_layout.rightStar, m_layout.rightName, m_layout.rightCls,
                 m_layout.rightLv, m_layout.right_yuanfen, m_layout.right_state},
            next);
        m_layout.right_lock.setText(learned(next));
        m_layout.cost_silver.setText(std::to_string(m_silver));
    }
    // skillAdd and skills run side by side: if skillAdd is 3, 6, 9 and the next class is 6, the
    // match is at index 1 and skills[1] is named. A class that opens no skill gives an empty text,
    // which also clears an earlier one.
    static std::string learned(const PetRecord& next)
    {
        const data_pet_pet& kind = table<data_pet_pet>().get(next.resId);
        const auto opened = std::ranges::find(kind.skillAdd, next.cls);
        if (opened == kind.skillAdd.end())
            return {};
        const int skill = kind.skills[size_t(opened - kind.skillAdd.begin())];
        return common::getLanguageString("@petgetskill") + table<data_petskill_petskill>().get(skill).name;
    }

    void advance()
    {
        const PetRecord* pet = m_game.get<PetModel>().find(m_id);
        if (!pet)
            return close();
        // The tests go from material to level to silver, and the first that fails is the one
        // reported. The player is asked about the pets to be consumed after all have passed.
        if (!isEnough(m_costs))
            return ResMgr::showErr(s_tooLittleMaterial);
        // nextClass must hold a value here. The button that leads here is hidden once the server
        // has said Highest.
        const int level = PetRules::nextClass(pet->resId, pet->cls)->level;
        if (pet->level < level)
            return show_tip_label("@petJinjieLevelLimit", level);
        // Having exactly the price is enough: with a cost of 500, 500 passes and 499 does not.
        if (m_game.player.m_silver < m_silver)
            return ResMgr::showErr(s_tooLittleSilver);
        askIfTrained(
            m_game, *this, "@AdvanceTakes", {{ITEM_TYPE::chongwu, m_consumed}}, [this] { takeStep(); });
    }
    void takeStep()
    {
        // The old record is copied as the request is sent, since the model may hold the new one by
        // the time the answer and the animation are through. The pets sent are those of the costs
        // on show.
        m_game.server.send(
            getPetJinJieRes{getPetJinJieRes::Step, m_id, m_consumed}, *this,
            [this, before = m_game.get<PetModel>().get(m_id)](const PetAdvance& reply) {
                if (reply.curPet)
                    playAdvance(*this, [this, before, after = *reply.curPet] { celebrate(before, after); });
            },
            [this](const Failure& failure) {
                failure.tip();
                // After a refusal the step was not taken, so the costs are fetched again quietly
                // and a failure of that is ignored. After any other failure the outcome is
                // unknown, and ask() finds out or closes the window.
                if (failure.why != Failure::Refused)
                    return ask();  // It may have been done.
                m_game.server.poll(  // Another pet may have to go.
                    getPetJinJieRes{getPetJinJieRes::Look, m_id}, *this,
                    [this](const PetAdvance& reply) { show(reply); }, [](const Failure&) {});
            });
    }
    // The new costs are asked for at once, while the result is still on top, so this window can
    // already show the next step when the player returns to it.
    void celebrate(const PetRecord& before, const PetRecord& after)
    {
        openPopup(std::make_unique<PetJinJieEnd>(before, after), life().bind([] { screenReady(); }));
        ask();
    }
    void ask()
    {
        m_game.server.send(
            getPetJinJieRes{getPetJinJieRes::Look, m_id}, *this,
            [this](const PetAdvance& reply) { show(reply); },
            [this](const Failure& failure) {
                failure.tip();
                close();  // What is shown costs something else now.
            });
    }

    Game& m_game;
    const ObjectId m_id;
    // This and the next two come from the same answer and are replaced together in show(). What
    // advance() tests and takeStep() sends must belong to the same offer.
    std::vector<AdvanceCost> m_costs;
    std::vector<ObjectId> m_consumed;  // The pets among them.
    int64_t m_silver = 0;
    Node& m_frame;
    PetPetJinjieLayout m_layout;
};

}

void openPetAdvance(Game& game, ObjectId pet, std::function<void()> closed)
{
    // Loading may fail, the question may fail, or the window may be closed: each path ends here,
    // so the caller is told in every case. The check allows for an empty callback.
    const auto end = [closed] {
        if (closed)
            closed();
    };
    // Runs once the pets are loaded, as PetJinJie looks its pet up in the model while it is being
    // built. The id and the callback are captured by value because this function has returned by
    // then.
    const auto ask = [&game, pet, end] {
        game.server.send(
            getPetJinJieRes{getPetJinJieRes::Look, pet}, *Stage::get().scene(),
            [&game, pet, end](
                const PetAdvance& reply) { openPopup(std::make_unique<PetJinJie>(game, pet, reply), end); },
            [end](const Failure& failure) {
                failure.tip();
                end();
            });
    };
    load<PetModel>(game, *Stage::get().scene(), ask, end);
}
