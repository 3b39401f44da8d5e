#include "utility/Guide.h"

#include "constant/NoticeKey.h"
#include "engine/Button.h"
#include "engine/Layout.h"
#include "engine/Notices.h"
#include "utility/ResMgr.h"

namespace {

class Mark;
std::map<std::string, Mark*, std::less<>> s_marks;
std::function<bool()> s_guide;

// Comes and goes with the button that it stands in.
class Mark final : public Node {
public:
    explicit Mark(std::string_view key)
        : m_key(key)
    {
        hide();
    }

private:
    void onEnter() override
    {
        s_marks[m_key] = this;
        if (auto* button = dynamic_cast<Button*>(parent()); button && !std::exchange(m_hears, true))
            button->used.connect(*this, [] { Notices::post(NoticeKey::REMOVE_TUTOLAYER); });
    }
    void onExit() override
    {
        if (const auto mark = s_marks.find(m_key); mark != s_marks.end() && mark->second == this)
            s_marks.erase(mark);
    }

    const std::string m_key;
    bool m_hears = false;
};

const bool s_readsLayouts = (Layout::guideWith(guided), true);

}

void guided(Node& node, std::string_view key)
{
    Node* old = nullptr;
    node.eachChild([&old](Node& child) { old = dynamic_cast<Mark*>(&child) ? &child : old; });
    if (old)
        old->remove();
    if (!key.empty())
        node.add<Mark>(key);
}

Node* guidedNode(std::string_view key)
{
    const auto mark = s_marks.find(key);
    return mark == s_marks.end() ? nullptr : mark->second->parent();
}

void guideWith(std::function<bool()> show)
{
    s_guide = std::move(show);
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
    Notices::post(NoticeKey::UNLOCK_BOTTOM);
}
