// An orb takes others in: as many as its owner touches, or all of some qualities. What it would become shows
// before they are gone.
#include "data/data_item_item.h"
#include "data/data_jingyuantype_jingyuantype.h"
#include "game/BaseLayer.h"
#include "game/Game.h"
#include "game/Spirit/OrbGrid.h"
#include "game/Spirit/Spirit.h"
#include "game/owned/SpiritModel.h"
#include "game/popups/FoodPicker.h"
#include "network/messages/yuan.h"
#include "rules/OrbRules.h"
#include "utility/Effects.h"
#include "utility/ExactValue.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ScrollArrows.h"
#include "utility/ShadeLayer.h"
#include "utility/SpiritIcon.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "constant/SfxName.h"

#include "layouts/spirit/spirit_quick_select.h"
#include "layouts/spirit/spirit_upgrade_scene.h"
#include "layouts/spirit/spirit_upgrade_sub_top.h"

namespace {

using Qualities = std::array<bool, 4>;  // 1 to 4: the best is chosen by hand alone.

// The choice stays inside this dialog until confirmBtn hands over all four flags at once;
// tag_close drops it. Confirming with no quality ticked is allowed and hands over four times
// false, which makes chooseAll() below clear whatever was chosen by hand.
class QuickSelect final : public ShadeLayer {
public:
    explicit QuickSelect(std::function<void(const Qualities&)> chosen)
    {
        for (size_t i = 0; i < m_qualities.size(); i++) {
            m_layout.grade[i]->show(int(i) + 1);
            m_layout.chooseStarBtn[i]->onTap([this, i] { choose(i, !m_qualities[i]); });
        }
        m_layout.chooseAllBtn.onTap([this] {
            for (size_t i = 0; i < m_qualities.size(); i++)
                choose(i, true);
        });
        m_layout.confirmBtn.onTap([this, chosen = std::move(chosen)] {
            // Both are copied before close(), since the callback and the flags belong to the
            // dialog being closed, and tell() must not depend on it any more.
            const auto tell = chosen;
            const Qualities qualities = m_qualities;
            close();
            tell(qualities);
        });
        m_layout.tag_close.onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    void choose(size_t place, bool chosen)
    {
        m_qualities[place] = chosen;
        m_layout.chooseStarBtn[place]->setSelected(chosen);
    }

    Qualities m_qualities{};
    Node& m_frame = addFrame({480, 440});
    SpiritSpiritQuickSelectLayout m_layout{m_frame};
};

// Shows one orb and a list of food, and keeps the choice as ids. Changes run one way: the model's
// changed signal leads to refresh(), this to choose(), and this to showGrowth(); taps on food or
// qualities join in at choose(). Feeding only sends a message and waits for the model to change.
class SpiritUpgrade final : public ShadeLayer {
public:
    SpiritUpgrade(Game& game, const SpiritRecord& orb)
        : ShadeLayer({0, 0, 0, 0})
        , m_game(game)
        , m_orb(orb)
        , m_kind(table<data_item_item>().get(orb.resId))
        , m_frame(add<BaseLayer>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}))
    {
        showWho();
        promise(m_layout.tmpExpBar);
        showArrows(m_grid.list(), m_layout.upArrow, m_layout.downArrow);
        m_layout.quickBtn.onTap([this] {
            openPopup(std::make_unique<QuickSelect>(
                life().bind([this](const Qualities& qualities) { chooseAll(qualities); })));
        });
        m_layout.cancelBtn.onTap([this] { choose({}); });
        m_layout.confirmBtn.onTap([this] { feed(); });
        m_head.backBtn.onTap([this] { close(); });
        m_orbs.changed.connect(*this, [this] { refresh(); });
        refresh();
        fadeUp(m_frame);
        screenReady();
    }

private:
    // --- Who grows, and what it may take in ---

    void showWho()
    {
        m_layout.nameLabel.setText(m_kind.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(m_kind.quality));
        m_layout.spiritTypeLabel.setText(table<data_jingyuantype_jingyuantype>().get(*m_kind.pos).name);
        m_layout.star.show(m_kind.quality);
        constexpr float nameHeight = 28;  // There is none below the bowl.
        m_layout.iconSprite
            .add<SpiritIcon>(SpiritIcon::Look{.resId = m_kind.id, .hasName = false, .hasNameBg = false})
            .setPosition(0, -nameHeight);
    }
    // Runs at the start and after each change of the model. The orb itself may have gone
    // meanwhile, and then there is nothing left to show.
    void refresh()
    {
        const SpiritRecord* orb = m_orbs.find(m_orb.id);
        if (!orb)
            return close();
        m_orb = *orb;
        m_food.clear();
        for (const SpiritRecord& other : m_orbs.all())
            if (other.id != m_orb.id && !other.pos && OrbRules::isFoodFor(other.resId, m_orb.resId))
                m_food.push_back(other);
        std::ranges::reverse(m_food);  // The weakest first.
        m_head.iconCountLabel.setText(std::to_string(m_food.size()));
        m_head.maxIconCountLabel.setText("/" + std::to_string(m_orbs.room().slots));
        m_grid.show(m_food);
        // Eaten orbs leave the choice here; otherwise their ids would stay in it and be sent with
        // the next feeding.
        std::erase_if(
            m_chosen, [this](ObjectId id) { return !std::ranges::count(m_food, id, &SpiritRecord::id); });
        // The set is copied into the parameter first, so choose() can move it back into m_chosen.
        choose(m_chosen);
    }

    // --- Choosing ---

    static int64_t expOf(const SpiritRecord& orb)
    {
        return OrbRules::foodExp(orb.resId, {orb.level, orb.curExp});
    }
    int64_t chosenExp() const
    {
        int64_t exp = 0;
        for (const SpiritRecord& orb : m_food)
            if (m_chosen.contains(orb.id))
                exp += expOf(orb);
        return exp;
    }
    Experience now() const { return {m_orb.level, m_orb.curExp}; }
    int64_t needed() const { return OrbRules::needed(m_orb.resId, now()); }

    // Taking one out is possible at any time. Adding is refused only when the sum has already
    // reached the need, so the last one may exceed it: with 100 needed and 90 chosen, an orb of 50
    // still goes in and makes 140, and the next is refused.
    void toggle(ObjectId id)
    {
        std::set<ObjectId> chosen = m_chosen;
        if (!chosen.erase(id)) {
            if (chosenExp() >= needed())
                return tellEnough(needed());
            chosen.insert(id);
        }
        choose(std::move(chosen));
    }
    void chooseAll(const Qualities& qualities)  // Up to the last level.
    {
        // Starts empty: the qualities replace a choice made by hand.
        std::set<ObjectId> chosen;
        int64_t exp = 0;
        // As the food is sorted from the weakest, the weak ones go first, and the loop passes over
        // the rest once the need is met. The one that meets it may exceed it, as in toggle().
        for (const SpiritRecord& orb : m_food) {
            // Quality 1 becomes place 0. Quality 5 becomes 4, beyond the array, and 0 would wrap
            // round to a huge number, so one comparison keeps out both.
            const size_t quality = size_t(table<data_item_item>().get(orb.resId).quality) - 1;
            if (quality >= qualities.size() || !qualities[quality] || exp >= needed())
                continue;
            chosen.insert(orb.id);
            exp += expOf(orb);
        }
        choose(std::move(chosen));
    }
    void choose(std::set<ObjectId> chosen)
    {
        m_chosen = std::move(chosen);
        m_grid.tick(m_chosen);
        showGrowth();
    }

    // --- What it is, and what it would become ---

    void showGrowth()
    {
        const Experience then = OrbRules::fed(m_orb.resId, now(), chosenExp());
        const bool rises = then.level > m_orb.level, ends = m_orb.level >= limitOf(Limit::Orb);
        const int64_t step = OrbRules::stepExp(m_orb.resId, m_orb.level);
        // Cut at a full bar: with a step of 1020, 600 fills 0.59 of it and 1500 fills it all.
        const auto part = [step](int64_t exp) { return std::min(float(exp) / float(step), 1.f); };
        m_layout.spiritLevelLabel.setText(std::to_string(m_orb.level));
        m_layout.nextLevelLabel.setText(std::to_string(then.level));
        // Full at the limit. When a level is gained the present part is emptied, and only the
        // promised bar shows how far it gets.
        m_layout.expBar.setPart(ends ? 1 : rises ? 0 : part(m_orb.curExp));
        m_layout.highest.setVisible(ends);
        m_layout.expRow.setVisible(!ends);
        m_layout.confirmBtn.setEnabled(!ends);
        m_layout.tmpExpBar.setPart(part(then.exp));
        m_layout.curExpLabel.setText(std::to_string(then.exp));
        m_layout.maxExp.setText(std::to_string(step));
        for (Node* promised : std::initializer_list<Node*>{&m_layout.lvArrowSprite, &m_layout.nextLevelLabel})
            promised->setVisible(rises);

        const Attributes values = OrbRules::attributes(m_orb.resId, m_orb.level);
        const Attributes gained = OrbRules::attributes(m_orb.resId, then.level);
        // Moves on with the labels: those beyond the last attribute are hidden, and attributes
        // beyond the last label aren't shown.
        auto value = values.begin();
        for (size_t i = 0; i < m_layout.propNameLabel.size(); i++) {
            const bool is = value != values.end();
            m_layout.propNameLabel[i]->setVisible(is);
            m_layout.propArrow[i]->setVisible(is && rises);
            m_layout.propValueLabel[i]->setVisible(is && rises);
            if (!is)
                continue;
            const auto& [nature, amount] = *value++;
            m_layout.propNameLabel[i]->setText(
                ResMgr::getNatureName(nature) + "：" + ResMgr::getExactValue(nature, amount));
            // Looked up by nature, so an orb must have the same natures at both levels.
            m_layout.propValueLabel[i]->setText(ResMgr::getExactValue(nature, gained.at(nature)));
        }
    }

    void feed()
    {
        if (m_chosen.empty())
            return show_tip_label("@xuanzezq");
        // The food isn't removed here; it goes when the model reports the change. The level is
        // kept from before sending, because refresh() may already have put the new one into m_orb
        // when the reply comes.
        m_game.server.send(
            spirit::upgrade{m_orb.id, {m_chosen.begin(), m_chosen.end()}}, *this,
            [this, before = m_orb.level](
                const spirit::OrbFed& reply) { celebrate(reply.orb.level > before); },
            [](const Failure& failure) { failure.tip(); });
    }
    void celebrate(bool levelUp)
    {
        const auto play = [](std::string figure, Node& place) {
            place.add(ResMgr::createArma({.armaName = std::move(figure)}))
                .setPosition(place.size().width / 2, place.size().height / 2);
        };
        play("zhuangbeiqianghua", m_layout.iconSprite);
        ResMgr::playSfx(SFX_NAME::u_xiakeqianghua);
        if (levelUp)
            play("shengji", m_layout.topInfoView);  // It is as wide as the screen.
    }

    // The order matters: the model comes from the game, both layouts are built in the frame, and
    // the grid in the layout's list.
    Game& m_game;
    SpiritModel& m_orbs = m_game.get<SpiritModel>();
    SpiritRecord m_orb;
    const data_item_item& m_kind;
    std::vector<SpiritRecord> m_food;
    std::set<ObjectId> m_chosen;
    BaseLayer& m_frame;
    SpiritSpiritUpgradeSubTopLayout m_head{m_frame.subTop()};
    SpiritSpiritUpgradeSceneLayout m_layout{m_frame.content()};
    OrbGrid m_grid{m_layout.spiritListView, [this](ObjectId orb) { toggle(orb); }};
};

}

void openSpiritUpgrade(Game& game, ObjectId orb, std::function<void()> closed)
{
    // The orb is looked for when this runs and not before, and it may be missing; then no screen
    // is made.
    const auto make = [&game, orb] {
        const SpiritRecord* record = game.get<SpiritModel>().find(orb);
        return record ? std::make_unique<SpiritUpgrade>(game, *record) : nullptr;
    };
    openLoaded<SpiritModel>(game, make, closed);
}
