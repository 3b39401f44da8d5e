// A book gains levels by what others that nobody reads have to teach.
#include "data/data_item_item.h"
#include "game/owned/BookModel.h"
#include "game/popups/FeedingLayer.h"
#include "game/skill/BookTexts.h"
#include "game/skill/skill.h"
#include "network/messages/gong.h"
#include "rules/BookRules.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

namespace {

constexpr int s_fullyRead = 1000002;

// Only the id of the fed book is kept. Level, experience and rates are read from BookModel each
// time, so the figures follow the model. The overrides tell FeedingLayer what can be eaten, what
// it would bring and how it is sent.
class BookEnhance final : public FeedingLayer {
public:
    BookEnhance(Game& game, ObjectId book)
        : FeedingLayer(game, game.get<BookModel>(),
            {.choose = "@SelectBook",
                .full = common::getLanguageString("@xuewx", 5),
                .nobody = "@meiyouwx",
                .backKeeps = false,
                .show = {.flying = "u_gongfaqianghua1",
                    .below = "u_gongfaqianghua2_diceng",
                    .above = "u_gongfaqianghua2_dingceng",
                    .sound = SFX_NAME::u_qianghua}})
        , m_id(book)
    {
        showWho(ITEM_TYPE::wuxue, record().resId);
        refresh();
        // record() needs the book to be in the model, so the window closes once it has gone. Other
        // changes are drawn only after a failed feeding; a successful one is shown by its own
        // answer.
        m_books.changed.connect(*this, [this] {
            if (!m_books.find(m_id))
                close();
            else if (m_isInDoubt)
                refresh();
        });
    }

private:
    const BookRecord& record() const { return m_books.get(m_id); }
    Experience read() const { return {record().level, record().curExp}; }

    // The book itself, books with a cid and books that have been refined are left out, and
    // BookRules must accept the kind. The list is built anew at each call, so preview and feed
    // count what the model holds then.
    std::vector<Food> foods() const override
    {
        std::vector<Food> foods;
        for (const BookRecord& book : m_books.all())
            if (book.id != m_id && !book.cid && !book.propsN
                && BookRules::isFoodFor(book.resId, record().resId))
                foods.push_back({.id = book.id,
                    .type = ITEM_TYPE::wuxue,
                    .resId = book.resId,
                    .level = book.level,
                    .exp = BookRules::foodExp(book.resId, {book.level, book.curExp}),
                    .isAutomatic = table<data_item_item>().get(book.resId).autoadd == 1,
                    .about = valuesOf(book)});
        std::ranges::reverse(foods);  // The weakest first.
        return foods;
    }
    // baseRate and BASE_PROP_MAPPPING share their index. Rates of zero are skipped, and two blanks
    // part the rest.
    static std::string valuesOf(const BookRecord& book)
    {
        std::string values;
        for (size_t i = 0; i < book.baseRate.size(); i++)
            if (book.baseRate[i] > 0)
                values += (values.empty() ? "" : "  ") + ResMgr::getNatureName(BASE_PROP_MAPPPING[i]) + "+"
                    + ResMgr::getNatureValue(BASE_PROP_MAPPPING[i], book.baseRate[i], 2);
        return values;
    }

    void preview(const std::vector<ObjectId>& chosen) override
    {
        const int64_t exp = expOf(foods(), chosen);
        show(
            growthTo(BookRules::fed(record().resId, read(), exp), BookRules::silverFor(record().resId, exp)));
    }
    // Serves before and after a feeding: preview passes the promised experience and its price,
    // while the answer to feed passes read() and 0, so that no further gain in experience is
    // promised.
    Growth growthTo(const Experience& then, int64_t silver)
    {
        const int item = record().resId;
        const bool ends = record().level >= limitOf(Limit::Book);
        const std::array now = record().baseRate, next = BookRules::baseRate(item, then.level);
        Growth growth{.now = read(),
            .then = then,
            .limit = BookRules::stepExp(item, record().level),
            .silver = silver,
            .end = ends ? "@LevelMax" : ""};
        for (size_t i = 0; i < now.size(); i++)
            if (now[i] > 0)
                growth.values.push_back(
                    {ResMgr::getNatureName(BASE_PROP_MAPPPING[i]), "+" + ResMgr::percent(now[i], 2),
                        next[i] > now[i] ? "+" + ResMgr::percent(next[i] - now[i], 2) : ""});
        // An open unlock shows its nature and value. A closed one puts the level it needs in the
        // first column and both of the others in the second.
        for (const Unlock& unlock : unlocksOf(item, record().level))
            growth.values.push_back(unlock.open
                    ? Growth::Value{unlock.nature, unlock.value}
                    : Growth::Value{
                        common::getLanguageString("@UnlockAt", unlock.level), unlock.nature + unlock.value});
        return growth;
    }

    void feed(const std::vector<ObjectId>& chosen) override
    {
        // A price equal to the player's silver still passes.
        if (BookRules::silverFor(record().resId, expOf(foods(), chosen)) > m_game.player.m_silver)
            return show_tip_label("@yinbibz");
        if (chosen.empty())
            return show_tip_label("@xiaohaowx");
        std::vector<ObjectId> ids = chosen;
        // The fed book leads the list: feeding 12 and 15 to book 7 gives the order 7, 12, 15.
        ids.insert(ids.begin(), m_id);
        // While the request runs, changes of the model don't redraw the window. After a failure it
        // may be unknown whether the food was eaten, so each change does, until the next feeding.
        m_isInDoubt = false;
        // The content of the answer isn't read. The new figures come from the record, which must
        // therefore be up to date when this handler runs.
        m_game.server.send(
            sendKongFuQiangHuaRes{sendKongFuQiangHuaRes::Feed, joined(ids)}, *this,
            [this](const BookFed&) { showFed(growthTo(read(), 0)); },
            [this](const Failure& failure) {
                failure.alert();
                m_isInDoubt = true;
                refresh();
            });
    }

    // An empty store stops only the automatic choice; the limit stops both.
    bool mayGrow(bool automatically) const override
    {
        if (record().level >= limitOf(Limit::Book)) {
            ResMgr::showErr(s_fullyRead);
            return false;
        }
        if (automatically && foods().empty()) {
            show_tip_label("@wuxueslbz");
            return false;
        }
        return true;
    }
    int64_t room() const override { return BookRules::needed(record().resId, read()); }

    const ObjectId m_id;
    BookModel& m_books = m_game.get<BookModel>();
    bool m_isInDoubt = false;  // What lies in the store, since a feeding has failed.
};

}

// The model is loaded first, then the server is asked, and only then is the window made. Where
// there is none to show, openPopup gets nullptr and still receives closed.
void openBookStrengthen(Game& game, ObjectId book, std::function<void()> closed)
{
    const auto open = [&game, book, closed] {
        game.server.send(
            sendKongFuQiangHuaRes{sendKongFuQiangHuaRes::Look, std::to_string(book)}, *Stage::get().scene(),
            [&game, book, closed](const BookFed&) {
                const bool there = game.get<BookModel>().find(book);  // It may go while the server is asked.
                openPopup(there ? std::make_unique<BookEnhance>(game, book) : nullptr, closed);
            },
            [closed](const Failure& failure) {
                failure.tip();
                openPopup(nullptr, closed);
            });
    };
    load<BookModel>(game, *Stage::get().scene(), open, [closed] { openPopup(nullptr, closed); });
}
