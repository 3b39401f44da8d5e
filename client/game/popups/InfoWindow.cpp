/*
 * Builds a window whose height follows from its texts. The sections are first put into one column,
 * the frame is made to that column's size, and only then does the column move into the scroll
 * view. Picture, name and facts share m_factsWidth, which showPicture sets for the others.
 * showTexts can be used by other windows as well and decides whether there is anything to scroll.
 */
#include "game/popups/InfoWindow.h"

#include "data/Texts.h"
#include "engine/Row.h"
#include "engine/Stage.h"
#include "utility/Motion.h"

#include "layouts/public/info_heading.h"

namespace {

// What the window needs in height besides its texts; sizeFor adds it to theirs.
constexpr float besideTexts = 400 + 26;  // Of the window's height.

class Heading final : public Node {
public:
    explicit Heading(std::string_view text)
    {
        m_layout.titleLabel.setText(common::wordsOf(text));
        m_layout.line.setSize(InfoWindow::rowWidth - m_layout.line.position().x, 2);
    }

private:
    PublicInfoHeadingLayout m_layout{*this};
};

// Moves the rows out of the sections, which are left with empty pointers and can't be used for a
// second column.
std::unique_ptr<Node> column(std::vector<InfoWindow::Section>& sections)
{
    auto all = std::make_unique<Row>(true, 16.f, Row::Align::Start);
    for (InfoWindow::Section& section : sections) {
        Row& rows = all->add<Row>(true, 8.f, Row::Align::Start);
        rows.add<Heading>(section.heading);
        for (auto& row : section.rows)
            rows.add(std::move(row));
    }
    return all;
}

Size sizeFor(const Node& texts)
{
    // Leaves 60 of the screen's height free. On a screen of 960 texts of 300 give a window of 726,
    // while texts of 600 would need 1026 and get 900.
    const float room = Stage::get().size().height - 60;
    return {616, std::min(room, texts.size().height + besideTexts)};
}

}

void showTexts(Scroll& view, Node& texts, Node& fade)
{
    const float height = texts.size().height;
    const bool scrolls = height > view.size().height;
    // The content is never lower than the view, so short texts begin at its upper edge too. Longer
    // ones get 24 more, so that their end can be scrolled clear of the foot.
    view.setContentSize({view.size().width, scrolls ? height + 24 : view.size().height});
    view.setEnabled(scrolls);
    // Heights count from below, so this is the upper edge. The texts must be anchored at their
    // upper left corner, as the constructor does before it calls this.
    texts.setPosition(0, view.contentSize().height);
    fade.setVisible(scrolls);
}

// The order of the members carries this: the texts must exist before the frame can be measured,
// and the frame before the layout can fill it.
InfoWindow::InfoWindow(Params params)
    : m_texts(column(params.sections))
    , m_frame(addFrame(sizeFor(*m_texts)))
    , m_layout(m_frame)
{
    m_layout.titleLabel.setText(common::wordsOf(params.title));
    // Comes before the name and the facts, because it sets the width that both of them use.
    showPicture(params);
    showName(params);
    for (const Facts& facts : params.facts)
        addFacts(facts);

    m_texts->setAnchor(0, 1);
    // Taken before the move, after which m_texts is empty; showTexts still needs the node, which
    // now belongs to the scroll view.
    Node& texts = *m_texts;
    m_layout.scrollView.content().add(std::move(m_texts));
    showTexts(m_layout.scrollView, texts, m_layout.fade);

    m_layout.closeBtn.onTap([this] { close(); });
    // Has to be asked before the next statement moves the function away.
    m_layout.changeBtn.setVisible(bool(params.change));
    m_layout.changeBtn.onTap([this, toOthers = std::move(params.change)] {
        // The captured function belongs to the button of this window. A copy of its own lets it be
        // called after close(), whatever becomes of the button.
        const auto change = toOthers;
        close();
        change();
    });
    popUp(m_frame);
}

void InfoWindow::showPicture(const Params& thing)
{
    const float width = ResMgr::getResType(thing.type) == ResMgr::HERO ? 214 : 240;
    m_layout.picture.setSize(width, 300);
    m_layout.picture.show(thing.type, thing.id);
    // What is left beside the picture: 560 - 214 - 22 = 324 for a hero, 298 for other things.
    m_factsWidth = 560 - width - 22;
}

void InfoWindow::showName(const Params& thing)
{
    const auto [owned, needed] = thing.counter;
    m_layout.progressNode.setVisible(needed > 0);
    m_layout.curNum.setText(std::to_string(owned));
    m_layout.maxNum.setText("/" + std::to_string(needed));

    Label& name = m_layout.nameLabel;
    name.setText(thing.name);
    name.setColor(ResMgr::getItemNameColorByType(thing.type, thing.id));
    // The name gives way to the counter and a gap of 10, but only when the counter is shown, which
    // takes a needed number above 0.
    name.setMostWidth(m_factsWidth - (needed > 0 ? m_layout.progressNode.size().width + 10 : 0));
    m_layout.grade.show(ResMgr::getItemStar(thing.type, thing.id));
    m_layout.levelLabel.setText(thing.level);
}

void InfoWindow::addFacts(const Facts& group)
{
    constexpr float line = 38;
    // Rounded up, so that a last line which isn't full still counts: 5 facts, 2 across, make 3
    // lines. across must not be 0.
    const int lines = (int(group.facts.size()) + group.across - 1) / group.across;
    m_layout.facts.add<Image>("theme/line.png").setSize(m_factsWidth, 2);
    Node& grid = m_layout.facts.add<Node>();
    grid.setSize(m_factsWidth, line * float(lines));
    for (int i = 0; i < int(group.facts.size()); i++) {
        Row& fact = grid.add<Row>(false, 8.f);
        fact.add<Label>(group.facts[size_t(i)].caption, textStyle("quiet"));
        fact.add<Label>(group.facts[size_t(i)].value, textStyle("value"));
        fact.setAnchor(0, 0.5f);
        // Fills line by line from the top, while heights count from below. With 5 facts, 2 across,
        // the one at index 3 stands in the second column at 38 * (3 - 1 - 0.5) = 57, the middle of
        // a grid 114 high.
        fact.setPosition(float(i % group.across) * m_factsWidth / float(group.across),
            line * (float(lines - i / group.across) - 0.5f));
    }
}

// Makes a section of a single wrapped text. The heading is kept as given; its words are looked up
// when the column is built.
InfoWindow::Section InfoWindow::text(std::string_view heading, std::string_view text)
{
    auto label = std::make_unique<Label>(text, textStyle("body"));
    label->setWrapWidth(rowWidth);
    Section section{std::string(heading)};
    section.rows.push_back(std::move(label));
    return section;
}
