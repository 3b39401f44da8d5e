/*
 * Turns a mail entry into a visible row with title, age, coloured text and, for some letters, a
 * button to another screen. The entry's kind and number find its template, whose slots are filled
 * with the entry's values before the text is laid out and centred. One row object serves for
 * letters and for the offer of older ones, so each refresh switches between two nodes of the same
 * layout. Writing a letter also stores where its button leads, and a later tap reads that.
 */
#include "game/Mail/MailRow.h"

#include "data/Texts.h"
#include "data/data_mail_mail.h"
#include "game/GameStateManager.h"
#include "utility/Things.h"
#include "utility/richtext/richText.h"

#include <array>
#include <cstdio>

namespace {

struct Way {
    std::string_view title;
    GAME_STATE state;
};
// The order follows battleType counted from 1: 1 is the arena at index 0, and 3 is the last entry.
constexpr std::array s_ways{Way{"@Goarena", GAME_STATE::STATE_ARENA}, Way{"@Gorob", GAME_STATE::STATE_DUOBAO},
    Way{"@Gobiwu", GAME_STATE::STATE_BIWU}};

// Amounts show their count even when it is 1, and share one colour instead of that of an item.
bool isMoney(const Mail::Value& value)
{
    constexpr int last = 50;  // Of the rows of data_item_item that are amounts.
    return value.thing == ITEM_TYPE::daoju && value.id <= last;
}

// The count follows the name directly, so 200 of a currency reads as its name and "200". A single
// ordinary item shows just its name.
std::string nameOf(const Mail::Value& value)
{
    const std::string name = ResMgr::getItemNameByType(value.thing, value.id);
    return value.count > 1 || isMoney(value) ? name + std::to_string(value.count) : name;
}

Color colorOf(const Mail::Value& value)
{
    if (value.type == Mail::Value::Player)
        return ResMgr::getHeroNameColor(1, value.cls, ResMgr::Ground::Dark);
    if (isMoney(value))
        return Color::hex(0x4eff00);
    return ResMgr::getItemNameColorByType(value.thing, value.id, ResMgr::Ground::Dark);
}

std::string inColour(Color color, const std::string& text)
{
    // Seven characters such as "#4eff00" and the closing zero fill this exactly.
    char hex[8];
    std::snprintf(hex, sizeof hex, "#%02x%02x%02x", color.r, color.g, color.b);
    return "<font size=\"22\" font=\"fonts/FZCuYuan-M03.ttf\" color=\"" + std::string(hex) + "\">" + text
        + "</font>";
}

// The template's slots become numbered ones, so that what players are called is never read as markup.
std::vector<TextRun> filled(const data_mail_mail& letter, const std::vector<Mail::Value>& values)
{
    // With more values than this the template is shown with its slots unfilled. The limit also
    // keeps the slot numbers to one digit.
    constexpr size_t s_most = 8;
    if (values.size() > s_most)
        return readMarkup(letter.content);
    std::string markup = letter.content;
    size_t slots = 0;
    for (size_t at = 0; (at = markup.find("%s", at)) != std::string::npos; at++)
        slots++;
    // One slot and three values turn "%s" into "%s、%s、%s". A template without slots has to skip
    // this, because rfind would find no place to insert after.
    for (; slots && slots < values.size(); slots++)  // More things than expected follow the last.
        markup.insert(markup.rfind("%s") + 2, "、%s");
    std::vector<std::string> texts;
    for (const Mail::Value& value : values) {
        // Searching from the start is enough, as filled slots no longer contain %s. With fewer
        // values than slots, the rest stay as they are.
        const size_t place = markup.find("%s");
        if (place == std::string::npos)
            break;
        // Numbers start at 1, so #v1# stands for the first text. Each pass must add exactly one
        // text, or numbers and texts would drift apart.
        const std::string slot = "#v" + std::to_string(texts.size() + 1) + "#";
        // Values that are neither things nor players take the colour of the text around them.
        const bool isPlain = value.type != Mail::Value::Thing && value.type != Mail::Value::Player;
        markup.replace(place, 2, isPlain ? slot : inColour(colorOf(value), slot));
        texts.push_back(value.type == Mail::Value::Thing ? nameOf(value) : value.text);
    }
    return readMarkup(markup, texts);
}

}

// The result points into the table itself, so callers don't own it.
const data_mail_mail* templateOf(const Mail::Entry& mail)
{
    const auto& letters = table<data_mail_mail>();
    const auto found = std::ranges::find_if(
        letters, [&](const data_mail_mail& row) { return row.type == mail.kind && row.id == mail.letter; });
    return found == letters.end() ? nullptr : &*found;
}

MailRow::MailRow(Game& game)
    : m_game(game)
{
    m_layout.duobaoBtn.onTap([this] { go(); });
}

// For an unknown letter the row would keep its earlier contents, which is why the mailbox sorts
// such letters out before it lists them.
void MailRow::refresh(const Mail::Entry& mail)
{
    m_layout.normal_node.setVisible(true);
    m_layout.getMore_tag.setVisible(false);
    if (const data_mail_mail* letter = templateOf(mail))
        write(mail, *letter);
}

void MailRow::refreshAsMore()
{
    m_layout.normal_node.setVisible(false);
    m_layout.getMore_tag.setVisible(true);
}

void MailRow::write(const Mail::Entry& mail, const data_mail_mail& letter)
{
    m_layout.title_lbl.setText(letter.title);
    // Negative days leave the time blank.
    m_layout.time_lbl.setText(mail.daysAgo == 0 ? common::getLanguageString("@JinDay")
            : mail.daysAgo > 0                  ? common::getLanguageString("@XDay", mail.daysAgo)
                                                : "");
    // Kept for the tap. Numbers outside the known ways, 0 included, hide the button.
    m_way = letter.battleType;
    const bool leads = m_way >= 1 && size_t(m_way) <= s_ways.size();
    m_layout.duobaoBtn.setVisible(leads);
    if (leads)
        m_layout.duobaoBtn.setTitle(s_ways[size_t(m_way) - 1].title);

    constexpr float s_besideButton = 456, s_alone = 588, s_margins = 36;
    m_layout.content_bng.setSize(leads ? s_besideButton : s_alone, m_layout.content_bng.size().height);
    Node& place = m_layout.content_tag;
    // The width has to be set before the text is made, since the text is wrapped to it.
    place.setSize(m_layout.content_bng.size().width - s_margins, place.size().height);
    place.removeChildren();
    auto text = getRichText(filled(letter, mail.values), place.size().width);
    const float above = (place.size().height - text->size().height) / 2;
    text->setPosition(0, place.size().height - above - text->offset());
    place.add(std::move(text));
}

// Relies on the button being visible only while m_way is a valid number, as the index isn't
// checked here.
void MailRow::go()
{
    ChangeState(m_game, s_ways[size_t(m_way) - 1].state);
}
