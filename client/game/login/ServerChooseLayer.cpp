/*
 * Shows the game servers in two lists, those where the player has a role and all of them, and
 * reports the one picked. Entries are built once from the login lists and handed to rows of two
 * buttons each; a tap passes the server's idx, not its place, to choose, which removes the layer
 * before it reports.
 */
#include "game/login/ServerChooseLayer.h"

#include "utility/Motion.h"
#include "utility/TableViewExt.h"

#include "layouts/login/last_server_name.h"

// A row of two.
class ServerChooseLayer::ServerNameItem final : public Node {
public:
    ServerNameItem(std::string_view layout, std::function<void(int idx)> chosen)
        : m_layout(*this, layout)
        , m_chosen(std::move(chosen))
    {
    }

    void show(const std::vector<Entry>& entries, size_t first)
    {
        // A row can be shown again for other entries, so the unused half is hidden: with five
        // servers the third row starts at 4 and its second button has nothing.
        for (size_t half = 0; half < m_layout.nameNode.size(); half++) {
            Button& button = *m_layout.nameNode[half];
            const bool filled = first + half < entries.size();
            button.setVisible(filled);
            if (!filled)
                continue;
            const Entry& entry = entries[first + half];
            m_layout.serverStat[half]->setPicture(
                "login_state_" + std::to_string(int(entry.status)) + ".png");
            m_layout.serverNameLabel[half]->setText(entry.name);
            m_layout.roleNameLabel[half]->setText(entry.roleName);
            button.onTap([this, idx = entry.idx] { m_chosen(idx); });
        }
    }

private:
    LoginLastServerNameLayout m_layout;
    std::function<void(int)> m_chosen;
};

ServerChooseLayer::ServerChooseLayer(
    const login::Lists& lists, std::function<void(std::optional<int>)> chosen)
    : m_window(addFrame({604, std::min(760.f, size().height - 120)}))
    , m_layout(m_window)
    , m_chosen(std::move(chosen))
{
    popUp(m_window);
    m_layout.closeBtn.onTap([this] { close(); });

    std::vector<Entry> servers, played;
    for (const login::GameServer& server : lists.servers)
        servers.push_back({server.idx, server.name, {}, server.status});
    // A role whose server is not in the list is left out. This has to be done before servers is
    // moved away below.
    for (const login::LastLogin& role : lists.serverList)
        for (const Entry& server : servers)
            if (server.idx == role.idx)
                played.push_back({server.idx, server.name, role.roleName, server.status});
    m_layout.noRole.setVisible(played.empty());
    list(m_layout.lastLoginServerNode, "login/last_server_name", std::move(played));
    list(m_layout.serverNameNode, "login/login_server_name", std::move(servers));
}

void ServerChooseLayer::list(Node& place, std::string_view rowLayout, std::vector<Entry> entries)
{
    // Rounded up, so five entries give three rows; counted before the entries are moved into the
    // function.
    const int rows = int(entries.size() + 1) / 2;
    addRows<ServerNameItem>(
        place, rows,
        [entries = std::move(entries)](
            ServerNameItem& row, int index) { row.show(entries, size_t(index) * 2); },
        [this, rowLayout] {
            return std::make_unique<ServerNameItem>(rowLayout, [this](int idx) { choose(idx); });
        });
}

void ServerChooseLayer::choose(std::optional<int> idx)
{
    // Copied, because remove() may end this layer and its members with it.
    const auto chosen = m_chosen;
    remove();
    chosen(idx);
}
