// Everything about one hero: what he is, what he can do, who stands by him. His owner spends his talent
// points here, and goes on from here to make him stronger.
#include "data/data_card_card.h"
#include "data/data_shentong_shentong.h"
#include "engine/Row.h"
#include "game/Game.h"
#include "game/Hero/Hero.h"
#include "game/OpenCheck.h"
#include "game/Refresher.h"
#include "game/owned/AdvanceModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/SoulModel.h"
#include "game/popups/BaseHeroInfoLayer.h"
#include "game/popups/InfoRows.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "utility/Attention.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include "layouts/hero/hero_info.h"
#include "layouts/hero/hero_info_detail.h"
#include "layouts/hero/hero_shentong_item.h"
#include "layouts/public/info_heading.h"

namespace {

// The width of all texts and rows in the scrolled part; they must agree for the lines to wrap
// alike.
constexpr float s_width = 556;
constexpr int s_locked = 13, s_unlocked = 14;  // Of data_message_message.
constexpr size_t s_mostFates = 6;

// All that is shown is drawn from m_hero, a copy of the server's last details. A reply about him
// passes through show(). Talents and the lock change m_hero only after the server has agreed, and
// then redraw just what they touch. HeroView decides which buttons there are.
class HeroInfo final : public ShadeLayer {
public:
    HeroInfo(Game& game, HeroView view, const HeroDetails& details)
        : m_game(game)
        , m_view(std::move(view))
        , m_frame(addFrame({Stage::get().size().width, Stage::get().size().height - 30}))
    {
        m_game.get<HeroModel>();  // It hears what is changed here.
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.qianghuaBtn.onTap([this] { openHeroEnhance(m_game, m_hero.id, askAfterwards()); });
        m_layout.jinjieBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::XiaKe_JinJie, m_game.player,
                [this] { openHeroAdvance(m_game, m_hero.id, askAfterwards()); });
        });
        m_layout.changeBtn.onTap([this] {
            // Copied first, because close() may take the window and m_view with it. Nothing of
            // this object may be used after that call. The button is visible only when change is
            // set, so the copy can be called.
            const auto change = m_view.change;
            close();
            change();
        });
        // For a hero who has only just come, this button gets the words for going back and closes
        // the window. show() therefore keeps it visible for him even if his card knows no advance.
        if (!isOwners()) {
            m_layout.jinjieBtn.setTitle(common::wordsOf("@Back1"));
            m_layout.jinjieBtn.onTap([this] { close(); });
        }
        m_detail.lock_btn.onTap([this] { lock(true); });
        m_detail.unlock_btn.onTap([this] { lock(false); });
        // This hears the answers to the refresher as well as other replies of the kind. Details of
        // another hero must not overwrite this one, hence the comparison.
        m_game.server.onReply<HeroDetails>(*this, [this](const HeroDetails& reply) {
            if (reply.hero.id == m_hero.id)
                show(reply);
        });
        m_game.get<HelpModel>().changed.connect(*this, [this] { showHelp(); });
        show(details);
        popUp(m_frame);
    }

private:
    bool isOwners() const { return !m_view.isNew; }
    // Enhancing and advancing open their own windows over this one. When they close, his values
    // are asked for again. The callback is bound to this window's life, since it may be called
    // when this window is gone.
    std::function<void()> askAfterwards()
    {
        return life().bind([this] { m_refresher.askSeen(); });
    }
    // Call it after m_hero has been changed: the texts are redrawn from it at once, while his
    // values wait for the server.
    void talentsChanged()
    {
        showTexts(ResMgr::getCardData(m_hero.resId));
        m_refresher.askSeen();  // What they add to his values.
    }

    // --- What he is ---

    void show(const HeroDetails& details)
    {
        // The old state is kept for the comparison below. On the first call it is an empty hero
        // with another id, so the texts are sure to be built.
        const HeroDetails::Hero before = std::exchange(m_hero, details.hero);
        const data_card_card& card = ResMgr::getCardData(m_hero.resId);
        // The lock is offered to the owner only, not for the lead, and not where the window was
        // opened to change who holds a place.
        const bool mayLock = isOwners() && !m_view.change && !HeroRules::isLead(m_hero.resId);
        m_layout.changeBtn.setVisible(bool(m_view.change));
        m_layout.jinjieBtn.setVisible(!isOwners() || card.advance);
        m_layout.qianghuaBtn.setVisible(isOwners() && HeroRules::isRaisedInLineUp(m_hero.resId));
        showHelp();

        m_detail.lock_node.setVisible(mayLock);
        m_detail.lock_btn.setVisible(!m_hero.lock);
        m_detail.unlock_btn.setVisible(m_hero.lock);
        m_detail.picture.show(ITEM_TYPE::xiake, m_hero.resId, m_hero.cls);
        m_detail.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        m_detail.heroName.setText(m_game.player.getHeroName(m_hero.resId));
        m_detail.heroName.setColor(ResMgr::getNameColor(m_hero.star));
        // The lock stands beside the name, so the name gets 150 with it and 260 without.
        m_detail.heroName.setMostWidth(mayLock ? 150 : 260);
        m_detail.clsLabel.setText(m_hero.cls ? "+" + std::to_string(m_hero.cls) : "");
        m_detail.star.show(m_hero.star);
        m_detail.lvLabel.setText(std::to_string(m_hero.level));
        m_detail.lvLimit.setText(
            "/" + std::to_string(details.levelLimit.value_or(limitOf(Limit::Player))));  // The lead's own.
        for (size_t i = 0; i < m_detail.base.size(); i++)
            m_detail.base[i]->setText(std::to_string(m_hero.base[i]));
        for (size_t i = 0; i < m_detail.lead.size(); i++) {
            constexpr int firstLead = 11;  // Of data_item_nature.
            m_detail.leadName[i]->setText(ResMgr::getNatureName(firstLead + int(i)));
            // He may have fewer lead values than there are labels. The rest are emptied, so that
            // nothing stays from an earlier reply.
            m_detail.lead[i]->setText(i < m_hero.lead.size() ? std::to_string(m_hero.lead[i]) : "");
        }
        // Just the fields that showTexts() draws. If none has changed, the rows are left alone and
        // the reader keeps his place. A new field used there must be added here, or its change
        // will not be seen.
        const auto texts = [](const HeroDetails::Hero& hero) {
            return std::tie(hero.id, hero.cls, hero.relation, hero.shenLvAry, hero.shenPt);
        };
        if (texts(before) != texts(m_hero))
            showTexts(card);
        screenReady();
    }

    // Called by show() and whenever HelpModel changes. The dots tell that something waits for him;
    // the pointers appear only if he is the next to be helped. The close button is pointed at when
    // HelpModel says that the way leads back.
    void showHelp()
    {
        const auto& souls = m_game.get<SoulModel>();
        const auto& classes = m_game.get<AdvanceModel>();
        m_layout.soulDot.setVisible(isOwners() && souls.waits(m_hero.id));
        m_layout.classDot.setVisible(isOwners() && classes.waits(m_hero.id));
        const auto& help = m_game.get<HelpModel>();
        const bool bySouls = isOwners() && help.isNext(Helps::Souls, m_hero.id),
                   byClass = isOwners() && help.isNext(Helps::NextClass, m_hero.id);
        pointAt(m_layout.qianghuaBtn, bySouls);
        pointAt(m_layout.jinjieBtn, byClass);
        pointAt(m_layout.closeBtn, isOwners() && help.leadsBack(bySouls || byClass));
    }

    // Builds the whole column anew. The old rows are destroyed, so no reference to one may be kept
    // beyond this call.
    void showTexts(const data_card_card& card)
    {
        Scroll& view = m_detail.scrollView;
        view.content().removeChildren();
        Row& all = view.content().add<Row>(true, 16.f, Row::Align::Start);
        if (!card.talent.empty())
            addTalents(all, card);
        addSkills(all, card);
        addFates(all, card);
        Row& about = addSection(all, "@Abstract");
        about.add<Label>(card.describe, textStyle("body")).setWrapWidth(s_width);
        // At least as high as the view, so that a short column still starts at its top. In a view
        // of 500, rows of 300 give 500 and rows of 600 give 624.
        view.setContentSize({s_width, std::max(all.size().height + 24, view.size().height)});
        // Positions count upwards, so the column is hung by its upper left corner from the top of
        // the content.
        all.setAnchor(0, 1);
        all.setPosition(0, view.contentSize().height);
    }
    static Row& addSection(Row& all, std::string_view title)
    {
        Row& section = all.add<Row>(true, 8.f, Row::Align::Start);
        const PublicInfoHeadingLayout heading(section.add<Row>());
        heading.titleLabel.setText(common::wordsOf(title));
        // The line begins after the title and takes what is left of the width.
        heading.line.setSize(s_width - heading.line.position().x, 2);
        return section;
    }
    void addSkills(Row& all, const data_card_card& card)
    {
        Row& section = addSection(all, "@Skills");
        // Skills are listed by class, so the card needs an entry for the class he has. 0 means
        // that there is none, and the row is left out.
        if (const int skill = card.skill[size_t(m_hero.cls)])
            section.add(skillRow(skill, false, s_width));
        if (const int skill = card.angerSkill[size_t(m_hero.cls)])
            section.add(skillRow(skill, true, s_width));
    }
    void addFates(Row& all, const data_card_card& card)
    {
        if (card.fate1.empty())
            return;
        Row& section = addSection(all, "@Fates");
        // A fate that is also in his relation is marked as fulfilled. No more than six are shown,
        // however many the card has.
        for (size_t i = 0; i < std::min(s_mostFates, card.fate1.size()); i++)
            section.add(
                fateRow(card.fate1[i], std::ranges::count(m_hero.relation, card.fate1[i]) > 0, s_width));
    }

    // --- Talents ---

    void addTalents(Row& all, const data_card_card& card)
    {
        Row& section = all.add<Row>(true, 8.f, Row::Align::Start);
        const HeroHeroShentongItemLayout head(section.add<Row>());
        head.stPointLabel.setText(std::to_string(m_hero.shenPt));
        head.resetBtn.setVisible(isOwners());
        head.resetBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::ShenTong, m_game.player, [this] { reset(); });
        });
        // The card lists the trees and the server their levels. Only places that both have are
        // shown, so neither list is read past its end.
        for (size_t i = 0; i < std::min(card.talent.size(), m_hero.shenLvAry.size()); i++) {
            const int tree = card.talent[i], level = m_hero.shenLvAry[i];
            TalentRow& row = section.add<TalentRow>(tree, level, s_width, TalentRow::For::Owner);
            // A tree at level 0 is offered as if at level 1, because prices are looked up at level
            // - 1. offer() reads the true level again for the condition.
            offer(row, int(i), table<data_shentong_shentong>().get(tree), std::max(level, 1));
            if (!isOwners())
                row.upBtn().disable();
        }
    }
    void offer(TalentRow& row, int place, const data_shentong_shentong& tree, int level)
    {
        // A finished tree must be turned away first: the lookup below uses his level as an index,
        // and a finished one has no next step.
        if (level >= int(tree.arr_talent.size()))
            return row.finish();
        // The condition is the class needed for the next step. At level 2 it is arr_cond[2], while
        // the price is arr_point[1]. A hero of class 0 is locked whatever the condition says.
        const int needed = tree.arr_cond[size_t(m_hero.shenLvAry[size_t(place)])];
        if (needed > m_hero.cls || m_hero.cls == 0)
            return row.lock(needed);
        // The press keeps the place and not the row, since the rows are rebuilt after each change.
        row.offer(tree.arr_point[size_t(level) - 1], [this, place] {
            OpenCheck::runFuncByOpenCheck(
                OPENCHECK_TYPE::ShenTong, m_game.player, [this, place] { raise(size_t(place)); });
        });
        // The lesson needs one button only, so the first talent carries it.
        if (place == 0)
            guided(row.upBtn(), "heroinfo_shentong_plus");
    }
    void raise(size_t place)
    {
        const auto& tree
            = table<data_shentong_shentong>().get(ResMgr::getCardData(m_hero.resId).talent[place]);
        const int level = m_hero.shenLvAry[place];
        // The level is read when pressed, not when the row was drawn. Level 0 skips this check, as
        // level - 1 would wrap round to a huge index.
        if (level > 0 && m_hero.shenPt < tree.arr_point[size_t(level) - 1])
            return show_tip_label("@shenPt");
        m_game.server.send(
            hero::shentongUpgrade{m_hero.id, int(place)}, *this,
            [this, place](const hero::TalentRaised& raised) {
                // Talent, level and points left all come from the reply, so a refused request
                // leaves m_hero as it was.
                m_hero.shenIDAry[place] = raised.talent;
                m_hero.shenLvAry[place] = raised.level;
                m_hero.shenPt = raised.points;
                talentsChanged();
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void reset()
    {
        // Decides whether a reset would give anything back. With points left, some tree must be
        // above level 1; with none left, above 0 is enough. Levels 1, 1, 0 are refused with 2
        // points in hand, but may be reset with 0.
        const int kept = m_hero.shenPt > 0 ? 1 : 0;
        if (std::ranges::none_of(m_hero.shenLvAry, [kept](int level) { return level > kept; }))
            return show_tip_label("@ResetSuperSkillFail");
        // The request goes out only from the box's callback, after the price has been shown.
        CostTipMsgBox::open(
            HeroRules::talentResetGold, common::wordsOf("@ResetSuperSkillConfirm"), *this, [this] {
                m_game.server.send(
                    hero::shentongReset{m_hero.id}, *this,
                    [this](const hero::TalentsReset& now) {
                        m_hero.shenIDAry = now.talents;
                        m_hero.shenLvAry = now.levels;
                        m_hero.shenPt = now.points;
                        talentsChanged();
                    },
                    [](const Failure& failure) { failure.tip(); });
            });
    }

    // --- Locked, nobody sells him or feeds him to another ---

    void lock(bool on)
    {
        // The buttons are swapped when the server has agreed, not at the press, so they show the
        // state that holds.
        m_game.server.send(
            lockHero{m_hero.id, on}, *this,
            [this, on](const lockHero::Reply&) {
                m_hero.lock = on;
                m_detail.lock_btn.setVisible(!on);
                m_detail.unlock_btn.setVisible(on);
                ResMgr::showMsg(on ? s_locked : s_unlocked);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    const HeroView m_view;
    HeroDetails::Hero m_hero;
    // The request is made anew each time and reads m_hero.id then, so it does not matter that
    // m_hero is still empty when this member is built.
    Refresher& m_refresher = add<Refresher>(m_game, [this] { return hero::info{m_hero.id}; });
    // The frame holds the layout, and the layout holds the place for the details. Members are
    // built in the order of declaration, so these three must stay in this one.
    Node& m_frame;
    HeroHeroInfoLayout m_layout{m_frame};
    HeroHeroInfoDetailLayout m_detail{m_layout.detail};
};

}

void openHeroInfo(Game& game, const HeroView& view, std::function<void()> closed)
{
    // Without an owner there is nothing to ask the server, and the card window opens at once.
    if (!view.objId)
        return openPopup(
            std::make_unique<BaseHeroInfoLayer>(game, ResMgr::getCardData(view.resId)), std::move(closed));
    // The window opens only when the details are there. Until then no window can own the request,
    // so the scene does. The view is copied, as the caller's may be gone by the time of the reply.
    game.server.send(
        hero::info{view.objId}, *Stage::get().scene(),
        [&game, view, closed](const HeroDetails& details) {
            openPopup(std::make_unique<HeroInfo>(game, view, details), closed);
        },
        [closed](const Failure& failure) {
            failure.tip();
            // No window opens after a failure, but the caller is still told that it is over, so
            // whatever waits for the closing can go on.
            if (closed)
                closed();
        });
}
