/*
 * Popups around the snatching of book pages: a single page, the shield that is got for a token or
 * gold, and the outcome of ten tries. The functions at the end make the layers. PageLayer and
 * ShieldBox then ask the server themselves, and the answer decides whether they close; PageLayer
 * hands the holders it receives on to openHolders(). pageTitle() names a page by its place in its
 * book, for the page's own popup and for the ten tries.
 */
#include "game/Duobao/DuobaoPopups.h"

#include "constant/Coin.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "data/data_ui_ui.h"
#include "game/Game.h"
#include "rules/ShieldRules.h"
#include "utility/Guide.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/duobao/duobao_debris_info.h"
#include "layouts/duobao/duobao_mianzhan_bg.h"
#include "layouts/huodong/huodong_rob_10_result.h"
#include "layouts/huodong/huodong_rob_10_result_item.h"

using common::getLanguageString;

namespace {

// Text keys by place, for the pages of a book as well as for the tries. Both take the index modulo
// ten, so an eleventh starts again at @OneTxt.
constexpr std::array<std::string_view, 10> s_ordinals{"@OneTxt", "@TwoTxt", "@ThreeTxt", "@FourTxt",
    "@FiveTxt", "@SixTxt", "@SevenTxt", "@EightTxt", "@NineTxt", "@TenTxt"};

class PageLayer final : public ShadeLayer {
public:
    PageLayer(Game& game, int page, int held, Clock::Moment shieldedUntil)
    {
        const auto& item = table<data_item_item>().get(page);
        m_layout.itemIcon.refreshIcon({.type = ITEM_TYPE(item.type), .id = page});
        m_layout.titleLabel.setText(pageTitle(page));
        m_layout.titleLabel.setColor(ResMgr::getItemNameColor(page));
        m_layout.descLabel.setText(item.describe);
        m_layout.hintLabel.setText(table<data_ui_ui>()[3].content);
        // A page that is held shows its count, one that isn't shows the button, never both.
        m_layout.countNode.setVisible(held > 0);
        m_layout.countLabel.setText(getLanguageString("@CurrentNumber", held));
        m_layout.snatchBtn.setVisible(held <= 0);
        m_layout.snatchBtn.onTap([this, &game, page, shieldedUntil] {
            game.server.send(
                Duobao::getSnatchList{std::to_string(page)}, *this,
                [this, &game, page, shieldedUntil](const Duobao::Holders& holders) {
                    // Closed before the holders open, so that they take this popup's place. After
                    // a failure it stays.
                    close();
                    openHolders(game, page, shieldedUntil, holders);
                },
                [](const Failure& failure) { failure.tip(); });
        });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    void onEnter() override { screenReady(); }

    // Declared before m_layout, which is built inside it: members are made in the order of their
    // declaration.
    Node& m_window{addFrame({520, 400})};
    DuobaoDuobaoDebrisInfoLayout m_layout{m_window};
};

class ShieldBox final : public ShadeLayer {
public:
    ShieldBox(Game& game, int tokens)
        : m_game(game)
        , m_tokens(tokens)
    {
        const RewardEntry token{.id = m_terms.token};
        m_layout.itemIcon.refreshIcon(token);
        showName(m_layout.itemName, token);
        m_layout.countLabel.setText(std::to_string(tokens));
        m_layout.priceNum.setText(std::to_string(m_terms.price));
        m_layout.useBtn.onTap([this] {
            // The count is that of the opening. Without a token the server isn't asked.
            if (m_tokens <= 0)
                return show_tip_label("@PropNumberEnough");
            use("1");
        });
        m_layout.buyBtn.onTap([this] {
            // Gold equal to the price is enough.
            if (m_game.player.m_gold < m_terms.price)
                return show_tip_label("@PriceEnough");
            use("2");
        });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    // A "1" pays with a token, a "2" with gold.
    void use(std::string by)
    {
        m_game.server.send(
            Duobao::useMianzhan{std::move(by)}, *this,
            [this](const Duobao::ShieldUp& reply) {
                // A refusal comes as a regular reply, not as a failure, and leaves the box open.
                if (reply.refusal == Duobao::ShieldUp::Unneeded)
                    return show_tip_label("@NoFightTime");
                show_tip_label("@SuccessFourNoFight");
                close();
            },
            [this](const Failure& failure) {
                failure.tip();
                // After a lost answer nobody here knows whether the shield was paid for, so the
                // box doesn't stay to offer it again. Other failures keep it open for another try.
                if (failure.why == Failure::Lost)  // Below it is seen whether he has it.
                    close();
            });
    }

    Game& m_game;
    const int m_tokens;
    const ShieldRules& m_terms = rules<ShieldRules>();
    Node& m_window{addFrame({520, 400})};
    DuobaoDuobaoMianzhanBgLayout m_layout{m_window};
};

// --- Ten tries at once ---

class TryRow final : public Node {
public:
    void refresh(const Duobao::TenTries::Try& one, int index)
    {
        m_layout.titleLabel.setText(getLanguageString("@DI")
            + getLanguageString(s_ordinals[size_t(index) % s_ordinals.size()]) + getLanguageString("@Next"));
        // Set back first, since a row can be filled again for another try, and a try need not
        // bring all three.
        for (Label* number : {&m_layout.silverNum, &m_layout.expNum, &m_layout.enduranceNum})
            number->setText("0");
        m_layout.expRow.setVisible(  // From some level on a try brings none.
            std::ranges::any_of(one.coins,
                [](const RewardTriple& coin) { return coin.id == Coins::Experience && coin.num > 0; }));
        // What is neither silver nor experience goes to enduranceNum, without a plus. Two of a
        // kind aren't added up; the later one stands.
        for (const RewardTriple& coin : one.coins)
            if (coin.id == Coins::Silver)
                m_layout.silverNum.setText("+" + std::to_string(coin.num));
            else if (coin.id == Coins::Experience)
                m_layout.expNum.setText("+" + std::to_string(coin.num));
            else
                m_layout.enduranceNum.setText(std::to_string(coin.num));
        m_layout.item.setVisible(one.found.has_value());
        if (one.found)
            m_layout.item.refresh(
                RewardEntry{.type = one.found->type, .id = one.found->id, .num = one.found->num});
    }

private:
    HuodongHuodongRob10ResultItemLayout m_layout{*this};
};

class TenTriesLayer final : public ShadeLayer {
public:
    // The reply is moved into the layer before the rows are made, because they read it through
    // this and need it as long as the layer lives.
    TenTriesLayer(int page, Duobao::TenTries reply)
        : m_reply(std::move(reply))
        , m_window(addFrame({Stage::get().size().width, std::min(Stage::get().size().height, 960.f)}))
        , m_layout(m_window)
    {
        const bool got = m_reply.hasPage;
        // If the page came at the fourth try this is 4; without the page it is the number of tries
        // made.
        const std::string count = std::to_string(got ? m_reply.lastTry : int(m_reply.tries.size()));
        m_layout.first[0]->setText(getLanguageString(got ? "@DI" : "@Deprive2"));
        m_layout.first[1]->setText(count);
        m_layout.first[2]->setText(got ? getLanguageString("@Deprive")
                                       : getLanguageString("@CI") + getLanguageString("@NoFragment"));
        m_layout.first[3]->setText(got ? pageTitle(page) : "");
        m_layout.first[3]->setColor(ResMgr::getItemNameColor(page));
        m_layout.result[1]->setVisible(got);
        m_layout.second[0]->setText(getLanguageString("@TotalDeprive"));
        m_layout.second[1]->setText(count);
        m_layout.second[2]->setText(getLanguageString("@DepriveEnd"));
        addRows<TryRow>(m_layout.listView, int(m_reply.tries.size()),
            [this](TryRow& row, int index) { row.refresh(m_reply.tries[size_t(index)], index); });
        m_layout.confirmBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    void onEnter() override { screenReady(); }

    const Duobao::TenTries m_reply;
    Node& m_window;
    HuodongHuodongRob10ResultLayout m_layout;
};

}

std::string pageTitle(int page)
{
    const auto& item = table<data_item_item>().get(page);
    // The first entry of para3 names the book, whose para1 lists its pages in order: the third has
    // place 2 and gets @ThreeTxt. An item without such a book goes by its own name.
    const auto* book = item.para3 ? table<data_item_item>().find(item.para3->at(0)) : nullptr;
    if (!book || !book->para1)
        return item.name;
    const size_t place = size_t(std::ranges::find(*book->para1, page) - book->para1->begin());
    return getLanguageString(
        "@Fragment", book->name, getLanguageString(s_ordinals[place % s_ordinals.size()]));
}

void openPage(Game& game, int page, int held, Clock::Moment shieldedUntil)
{
    openPopup(std::make_unique<PageLayer>(game, page, held, shieldedUntil));
}

void openShield(Game& game, int tokens)
{
    openPopup(std::make_unique<ShieldBox>(game, tokens));
}

void openTenTries(Game&, int page, const Duobao::TenTries& reply, std::function<void(bool hasPage)> closed)
{
    // hasPage is copied out, because the reply belongs to the caller and may be gone when the
    // popup closes. closed must hold a function, as calling an empty one throws.
    openPopup(std::make_unique<TenTriesLayer>(page, reply),
        [closed = std::move(closed), hasPage = reply.hasPage] { closed(hasPage); });
}
