/*
 * Keeps the lines of a talk in order of time and shows each as a row of a table. A row's index is
 * its line's index in m_lines, so each change to the vector must be followed by setCount or
 * reload. Lines from show are taken in the order given and must already be sorted, as later ones
 * are placed by binary search. The player's own words wait at the end with the greatest possible
 * time until settle puts the server's line in their place.
 */
#include "game/Chat/ChatView.h"

#include "game/Chat/ChatItem.h"
#include "game/Chat/ChatManageBox.h"

#include <algorithm>
#include <limits>

namespace {

constexpr size_t s_most = 100;
constexpr float s_gap = 10;
constexpr int64_t s_untold = std::numeric_limits<int64_t>::max();  // The time of what wasn't told back yet.

}

ChatView::ChatView(Game& game, Node& place)
    : m_game(game)
    , m_list(place.add<TableViewExt>(TableViewExt::Params{.size = place.size(),
          .direction = Scroll::Way::Down,
          .createFunc =
              [this](int index) {
                  auto row = std::make_unique<Node>();
                  fill(*row, index);
                  return row;
              },
          .refreshFunc = [this](Node& row, int index) { fill(row, index); },
          .gap = s_gap,
          .cellSizeFunc =
              [this, width = place.size().width](int index) {
                  return Size{width, ChatItem::sizeOf(m_lines[size_t(index)]).height};
              }}))
{
}

void ChatView::show(std::vector<chat::Line> lines)
{
    m_lines = std::move(lines);
    m_list.setCount(int(m_lines.size()));
    m_list.setOffset(m_list.mostOffset());
}

void ChatView::add(const chat::Line& line)
{
    // These three are taken before the insertion, which changes the size of the content and may
    // drop the first line.
    const bool follows = isAtEnd();
    const float above = m_list.offset().y - m_list.leastOffset().y;
    // When the list is full the first row goes, and everything moves up by its height and the gap.
    // With 300 above the view and a row of 90, 200 remain above it, and the same lines stay in
    // sight.
    const float gone = m_lines.size() < s_most ? 0 : ChatItem::sizeOf(m_lines.front()).height + s_gap;
    insert(line);
    if (follows)
        m_list.setOffset(m_list.mostOffset());
    else
        m_list.setOffset({0, m_list.leastOffset().y + above - gone});
}

void ChatView::addOwn(const std::string& text, bool isHeard)
{
    const Player& player = m_game.player;
    // Finds the first line not told back yet; the one before it has the last known time. With 5, 8
    // and one untold, a line that nobody heard gets 8 and stands between the 8 and the untold one.
    const auto untold = std::ranges::lower_bound(m_lines, s_untold, {}, &chat::Line::t);
    const int64_t last = untold == m_lines.begin() ? 0 : std::prev(untold)->t;
    insert({.name = player.m_name,
        .sex = player.m_gender,
        .msg = text,
        .account = player.m_uid,
        .t = isHeard ? s_untold : last});
    m_list.setOffset(m_list.mostOffset());
}

bool ChatView::settle(const chat::Line& line)
{
    // Untold lines are known by their text alone, so the same words said twice are settled one
    // after the other, the upper first.
    const auto untold = std::ranges::find_if(m_lines,
        [&](const chat::Line& shown) { return shown.t == s_untold && shown.msg == line.msg && isOwn(line); });
    if (untold == m_lines.end())
        return false;
    *untold = line;
    // Others' lines may have come in below the real time of this one, so it can have to move. The
    // count stays the same, and a reload is enough.
    std::ranges::stable_sort(m_lines, {}, &chat::Line::t);
    m_list.reload();
    return true;
}

void ChatView::insert(const chat::Line& line)
{
    // Lines of equal time stay in the order in which they came. If the list is full and the new
    // line is older than all others, it is itself the one dropped.
    m_lines.insert(std::ranges::upper_bound(m_lines, line.t, {}, &chat::Line::t), line);
    if (m_lines.size() > s_most)
        m_lines.erase(m_lines.begin());
    m_list.setCount(int(m_lines.size()));
}

void ChatView::fill(Node& row, int index)
{
    constexpr float s_margin = 15;
    const chat::Line& line = m_lines[size_t(index)];
    const Size size = ChatItem::sizeOf(line);
    // Rows are used again for other lines, so what they held before has to go.
    row.removeChildren();
    row.setSize(m_list.size().width, size.height);
    // Account and name are copied, because the line may have moved or been dropped when the name
    // is touched.
    auto& item = row.add<ChatItem>(line, isOwn(line), [this, account = line.account, name = line.name] {
        openPopup(std::make_unique<ChatManageBox>(m_game, account, name));
    });
    item.setPosition(isOwn(line) ? row.size().width - s_margin - size.width : s_margin, 0);
}
