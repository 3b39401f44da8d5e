/*
 * Builds the notice board from the version server's notices. Each item has a headline of fixed
 * height and a text that hangs below it and is shown when the item is open. A tap goes through
 * toggle(), which opens or closes items, lets arrange() stack them anew and scrolls to the tapped
 * one. Closing removes the board before it calls whoever waits for that.
 */
#include "app/scenes/GameNote.h"

#include "engine/Device.h"
#include "utility/Motion.h"
#include "utility/TouchListener.h"
#include "utility/richtext/richText.h"

#include "layouts/ccbi/gamenote/noteItem_sys.h"

#include <charconv>

// A notice that names no colour has white, which nobody reads on this ground.
static Color titleColor(const std::string& digits)
{
    // Wants exactly six hexadecimal digits: 7a1b12 is used, while an empty text, #7a1b12 or ffffff
    // falls back to the heading's colour.
    uint32_t rgb = 0;
    const auto [end, fault] = std::from_chars(digits.data(), digits.data() + digits.size(), rgb, 16);
    const bool whole = digits.size() == 6 && fault == std::errc() && end == digits.data() + 6;
    return whole && rgb != 0xffffff ? Color::hex(rgb) : textStyle("heading").color;
}

// --- One notice ---

class GameNote::Item : public Node {
public:
    // A status other than hot or new leaves the badge empty, so no picture's name is ever made
    // from an unknown word.
    Item(const VersionNotice& notice, std::function<void()> tapped)
        : m_badge(notice.status == "hot" || notice.status == "new" ? notice.status : "")
    {
        addTouchListener(m_layout.item_bg, [tapped = std::move(tapped)](Node&, EventType type) {
            if (type == EventType::ended)
                tapped();
        });
        m_layout.timeLabel.setText(notice.showtime);
        m_layout.timeLabel.setVisible(notice.status == "normal");
        m_layout.stateSprite.setVisible(!m_badge.empty());
        setOpen(false);
        // entitle() asks which neighbour is visible to find the room for the title, so the
        // visibility must be set before.
        if (!notice.title.empty())
            entitle(notice);
        if (!notice.description.empty())
            describe(notice.description);
    }

    void setOpen(bool open)
    {
        m_open = open;
        m_layout.contentLabel.setVisible(open);
        // An open notice with the status hot shows gamenote_hot01.png, a closed one
        // gamenote_hot02.png.
        if (!m_badge.empty())
            m_layout.stateSprite.setPicture("gamenote_" + m_badge + (open ? "01.png" : "02.png"));
    }
    bool open() const { return m_open; }
    // The text isn't part of the item's own size, so arrange() has to add its height.
    float openHeight() const { return m_open ? m_layout.contentLabel.size().height : 0; }

private:
    void entitle(const VersionNotice& notice)
    {
        const Size area = m_layout.text_node.size();
        // A notice with neither badge nor date finds the time label hidden here, and its title
        // gets the whole width.
        const Node& beside = m_badge.empty() ? static_cast<Node&>(m_layout.timeLabel) : m_layout.stateSprite;
        const float room = area.width - (beside.visible() ? beside.size().width + 14 : 0);
        auto& title = m_layout.text_node.add<Label>(
            notice.title, TextStyle(float(std::clamp(notice.tsize, 12, 40)), titleColor(notice.tcolor)));
        title.setAnchor(0, 0.5f);
        title.setPosition(0, area.height / 2);
        title.setAlign(Across::Left);
        // A shorter title keeps its natural size; just one that is too long is held to the room.
        if (title.size().width > room)
            title.setSize(room, area.height);
    }
    // Sizes the text's area to its words, which openHeight() later reports: words 100 high make an
    // area of 115.
    void describe(const std::string& text)
    {
        constexpr float margin = 10, lineGap = 10, foot = 15;
        Node& area = m_layout.contentLabel;
        auto words = getRichText(
            readMarkup(text, {}, textStyle("body").color), area.size().width - margin,
            [](const std::string& link) { Device::open(link); }, lineGap);
        area.setSize(area.size().width, words->size().height + foot);
        words->setPosition(margin, words->size().height + foot - words->offset());
        area.add(std::move(words));
    }

    std::string m_badge;
    bool m_open = false;
    CcbiGamenoteNoteItemSysLayout m_layout{*this};
};

// --- The board ---

GameNote::~GameNote() = default;

GameNote::GameNote(const std::vector<VersionNotice>& notices)
    : m_layout(addFrame({size().width, std::min(size().height, 1100.f)}))
{
    m_layout.titleSprite.setPicture("gamenote_title02.png");
    m_layout.btn_know.onTap([this] { close(); });
    for (size_t i = 0; i < notices.size(); i++) {
        // The tap carries the index, which must stay the item's place in m_items.
        Item& item = m_layout.contentView.add<Item>(notices[i], [this, i] { toggle(i); });
        item.setAnchor(0.5f, 1);
        item.setOpen(i == 0);
        m_items.push_back(&item);
    }
    arrange();
    // Must follow arrange(), which gives the list the height that its top depends on.
    m_layout.scrollView.toTop();
    popUp(m_layout.note_bg);
}

// Items are placed downwards from 0 and the whole is then lifted by the total height. With
// headlines of 60 and the first of two open with a text of 100, they stand at 0 and -160, and the
// content is 220 high.
void GameNote::arrange()
{
    float height = 0;
    for (Item* item : m_items) {
        item->setPosition(m_layout.contentView.size().width / 2, -height);
        height += item->size().height + item->openHeight();
    }
    const Size content{m_layout.contentView.size().width, height};
    m_layout.scrollView.setContentSize(content);
    m_layout.descView.setSize(content);
    m_layout.contentView.setPosition(content.width / 2, height);
}

void GameNote::toggle(size_t index)
{
    // A tap on the open notice closes it and leaves none open.
    for (size_t i = 0; i < m_items.size(); i++)
        m_items[i]->setOpen(i == index && !m_items[i]->open());
    arrange();
    // The tapped notice comes to about the middle of the view.
    Scroll& list = m_layout.scrollView;
    // Headlines are taken to be of equal height, and no text above the tapped one is open by now.
    // For the 15th with headlines of 60 and a view of 800, before is 900, so the list moves 500
    // from its top.
    const float before = float(index + 1) * m_items[index]->size().height, half = list.size().height / 2;
    // A list shorter than its view could have its end before its top; most is then the top, and
    // the list stays there.
    const float top = list.leastOffset().y, most = std::max(top, list.mostOffset().y);
    list.setOffset({0, std::min(most, top + std::max(0.f, before - half))});
}

void GameNote::close()
{
    // The copy outlives the board, which remove() may destroy together with m_closed. The call
    // comes last, as it may change the scene.
    const auto closed = m_closed;
    remove();
    if (closed)
        closed();
}
