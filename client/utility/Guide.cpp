/*
 * Lets guidance find buttons by key. guided puts a hidden Mark into a button; the Mark enters
 * itself in s_marks when it comes on the stage and leaves when it goes, and guidedNode answers
 * with the parent of the latest. guideWith sets the two functions that screenReady and
 * guidanceLeadsTo ask; without them a ready screen is freed at once.
 */
#include "utility/Guide.h"

#include "constant/NoticeKey.h"
#include "engine/Button.h"
#include "engine/Layout.h"
#include "engine/Notices.h"
#include "utility/ResMgr.h"

namespace {

class Mark;
std::map<std::string, std::vector<Mark*>, std::less<>> s_marks;  // The latest last.
std::function<bool()> s_guide;
std::function<std::string()> s_next;

// Comes and goes with the button that it stands in.
class Mark final : public Node {
public:
    explicit Mark(std::string_view key)
        : m_key(key)
    {
        hide();
    }
    ~Mark() override { leave(); }  // The end of the stage lets nobody go out.

private:
    void onEnter() override
    {
        s_marks[m_key].push_back(this);
        // A button may enter the stage repeatedly. Connecting only the first time keeps one tap
        // from posting the notice several times.
        if (auto* button = dynamic_cast<Button*>(parent()); button && !std::exchange(m_hears, true))
            button->used.connect(*this, [this] { Notices::post(NoticeKey::REMOVE_TUTOLAYER, m_key); });
    }
    void onExit() override { leave(); }
    void leave() { std::erase(s_marks[m_key], this); }

    const std::string m_key;
    bool m_hears = false;
};

const bool s_readsLayouts = (Layout::guideWith(guided), true);

}

void guided(Node& node, std::string_view key)
{
    Node* old = nullptr;
    // Only noted here and removed after the walk, so the children don't change under it.
    node.eachChild([&old](Node& child) { old = dynamic_cast<Mark*>(&child) ? &child : old; });
    if (old)
        old->remove();
    if (!key.empty())
        node.add<Mark>(key);
}

Node* guidedNode(std::string_view key)
{
    const auto marks = s_marks.find(key);
    // The list stays in the map when its last mark leaves, so a known key can still have no
    // button.
    return marks == s_marks.end() || marks->second.empty() ? nullptr : marks->second.back()->parent();
}

bool guidanceLeadsTo(std::string_view key)
{
    return s_next && s_next() == key;
}

void guideWith(std::function<bool()> show, std::function<std::string()> next)
{
    s_guide = std::move(show);
    s_next = std::move(next);
}

void screenReady()
{
    if (!s_guide || !s_guide())
        freeScreen();
}

void freeScreen()
{
    Notices::post(NoticeKey::UNLOCK_TABLEVIEW);
    ResMgr::removeBefLayer();
    ResMgr::removeTutoMask();
    Notices::post(NoticeKey::UNLOCK_BOTTOM);
}
