/*
 * Shows what the operators tell everybody in two ways. Announcements become items, each measuring
 * its own height, which a board then stacks in a scroll view and sizes its frame by. Urgent texts
 * run across a band that lives in home: once a second it looks for work while idle, takes a text
 * from UrgentNews, moves it every frame and takes the next when it has left. While home is covered
 * the band neither starts nor moves a text.
 */
#include "game/news/news.h"

#include "game/Game.h"
#include "game/UrgentNews.h"
#include "game/news/JumpTag.h"
#include "utility/Covered.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/ccbi/gamenote/gamenote.h"
#include "layouts/ccbi/gamenote/noteItem.h"
#include "layouts/public/urgency_broadcast.h"

#include <charconv>

namespace {

Color colorOf(std::string_view digits)  // "7a1b12"; what is no number counts as none.
{
    const auto part = [digits](size_t at) {
        int value = 0;
        // A pair that lies beyond the end stays 0: "7a1b12" gives 122, 27, 18, and "7a1b" gives
        // 122, 27, 0.
        if (at + 2 <= digits.size())
            std::from_chars(digits.data() + at, digits.data() + at + 2, value, 16);
        // A minus sign is accepted in parsing, so "-5" would come out below 0 without the clamp.
        return uint8_t(std::clamp(value, 0, 255));
    };
    return {part(0), part(2), part(4)};
}

float letters(int size)
{
    return float(std::clamp(size, 12, 40));
}

// --- The announcements ---

class Item final : public Node {
public:
    // Only the title lies within the item's own size. Text and button hang below it at negative y,
    // so whoever stacks items must go by height and not by size().
    Item(Game& game, const Announcement& note)
    {
        const Size place = m_layout.text_node.size();
        const float middle = size().width / 2;
        auto& title
            = m_layout.text_node.add<Label>(note.title, TextStyle(letters(note.tfont), colorOf(note.tcolor)));
        title.setOutline(note.teffect == 1 ? FONT_COLOR::NOTE_TITLE_OUTLINE : FONT_COLOR::BLACK, 2);
        title.setAnchor(0.5f, 0.5f);
        title.setPosition(place.width / 2, place.height / 2);
        if (title.size().width > place.width) {
            title.setSize(place);
            title.setAlign(Across::Middle);
        }

        auto [words, tag] = readJumpTag(note.content);
        std::erase(words, '\r');
        auto& text = add<Label>(words, TextStyle(letters(note.cfont), colorOf(note.ccolor)));
        // Wrapping comes before the height is read, since the number of lines depends on it.
        text.setWrapWidth(place.width);
        text.setAlign(Across::Left, Upright::Top);
        text.setSize(place.width, text.size().height);
        text.setAnchor(0.5f, 1);
        text.setPosition(middle, -s_gap);
        height = size().height + s_gap + text.size().height;
        if (!tag)
            return;
        auto& go = add<Button>("btn_go.png");
        go.setAnchor(0.5f, 0.5f);
        // The button's middle lies 45 below the text. One that is 60 high begins 15 below it, and
        // the 30 + 60 added to height leave another 15 underneath.
        go.setPosition(middle, -s_gap - text.size().height - 45);
        go.onTap([&game, tag = *tag] { JumpTo(game, tag); });
        height += 30 + go.size().height;
    }
    float height;

private:
    static constexpr float s_gap = 8;
    CcbiGamenoteNoteItemLayout m_layout{*this};
};

using Items = std::vector<std::unique_ptr<Item>>;

Items itemsOf(Game& game)
{
    Items items;
    for (const Announcement& note : game.player.m_gamenote)
        items.push_back(std::make_unique<Item>(game, note));
    return items;
}

// As high as they need, up to the whole screen.
class AnnouncementBoard final : public ShadeLayer {
public:
    explicit AnnouncementBoard(Items items)
        : m_layout(addFrame(roomFor(items)))
    {
        m_layout.titleSprite.setPicture("gamenote_title02.png");
        m_layout.content_bg.hide();
        m_layout.btn_know.hide();
        m_layout.note_bg_2.show();
        m_layout.btn_ok.show();
        m_layout.btn_ok.onTap([this] { close(); });
        // Measured before the loop moves the items out, as heightOf() looks into each of them.
        const Size content{m_layout.contentView.size().width, heightOf(items)};
        float height = 0;
        // Items hang downwards from 0: heights of 100 and 200 put them at 0 and -118, and the
        // content is 336 high. Setting contentView at the content's top edge afterwards brings
        // them into view.
        for (std::unique_ptr<Item>& item : items) {
            item->setAnchor(0.5f, 1);
            item->setPosition(content.width / 2, -height);
            // Read before the item is handed over, because the pointer is empty after the move.
            height += item->height + s_gap;
            m_layout.contentView.add(std::move(item));
        }
        m_layout.scrollView.setContentSize(content);
        m_layout.descView.setSize(content);
        m_layout.contentView.setPosition(content.width / 2, content.height);
        m_layout.scrollView.toTop();
        popUp(m_layout.note_bg);
    }

private:
    static constexpr float s_gap = 18;
    static float heightOf(const Items& items)
    {
        float height = 0;
        for (const auto& item : items)
            height += item->height + s_gap;
        return height;
    }
    // 290 + 184 is 474, so the frame is at least 714 high. Items of 500 need 974; on a screen of
    // 960 the frame stops there and the rest is scrolled to.
    static Size roomFor(const Items& items)
    {
        constexpr float around = 290 + 184, least = 240;  // What the layout keeps free.
        const Size screen = Stage::get().size();
        return {screen.width, std::min(screen.height, around + std::max(least, heightOf(items)))};
    }

    CcbiGamenoteGamenoteLayout m_layout;
};

// --- Urgent texts ---

class UrgentBand final : public Node {
public:
    explicit UrgentBand(UrgentNews& news)
        : m_news(news)
        , m_text(m_layout.view_node.add<Label>("", TextStyle(26, FONT_COLOR::WHITE)))
    {
        m_text.setOutline(FONT_COLOR::BLACK, 2);
        m_text.setAnchor(0, 0.5f);
        setAnchor(0.5f, 0.5f);
        setPosition(Stage::get().size().width / 2, Stage::get().size().height / 2);
        hide();
        every(1s, [this] { begin(); });
    }

protected:
    // The emptied text also lets begin() start afresh if the band enters a stage again.
    void onExit() override  // What was cut off doesn't go on.
    {
        m_news.cutOff();
        m_text.setText("");
        setUpdating(false);
        hide();
    }
    // The text's left edge starts at the band's right end. On a band of 600 a text of 200 runs
    // from 600 to -200, which takes 8 seconds. The check uses the place before this frame's step.
    void update(float seconds) override
    {
        if (isHomeCovered())  // It goes on when it can be read.
            return;
        constexpr float speed = 100;
        const Vec2 at = m_text.position();
        m_text.setPosition(at.x - speed * seconds, at.y);
        if (at.x < -m_text.size().width)
            next();
    }

private:
    // Some windows lie below the band, but nobody reads both.
    bool isHomeCovered() const { return isCovered(*parent()->children().front()); }
    // Nothing is taken while home is covered, so a text isn't spent where nobody can read it.
    void begin()
    {
        if (m_text.text().empty() && !isHomeCovered())
            next();
    }
    void next()
    {
        // Remembered before the text is replaced. begin() comes here every second while idle, and
        // without this an empty take() would start a fade-out each time.
        const bool shown = !m_text.text().empty();
        m_text.setText(m_news.take());
        m_text.setPosition(m_layout.view_node.size().width, m_layout.view_node.size().height / 2);
        setUpdating(!m_text.text().empty());
        if (!m_text.text().empty()) {
            // A text may come within the 300 ms of the fade-out, whose last step would hide the
            // band again.
            stopActions();
            setOpacity(1);
            show();
        } else if (shown) {
            run(fadeOut(300ms).then(call([this] { hide(); })));
        }
    }

    UrgentNews& m_news;
    // Must stay declared before m_text, whose label is created inside this layout.
    PublicUrgencyBroadcastLayout m_layout{*this};
    Label& m_text;
};

}

void openAnnouncements(Game& game)
{
    if (game.player.m_gamenote.empty())
        return;
    Stage::get().scene()->add(std::make_unique<AnnouncementBoard>(itemsOf(game)), GAMENOTE_ZORDER);
}

std::unique_ptr<Node> urgentNews(Game& game)
{
    return std::make_unique<UrgentBand>(game.get<UrgentNews>());
}
