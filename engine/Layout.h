// Builds what a layout file describes. The build makes a class for each layout, with a member for every named
// node:
//     FubenBuyTriesLayout m_layout{*this};   m_layout.confirm.onTap(...)
#pragma once

#include "engine/LayoutFile.h"
#include "engine/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

class Layout {
public:
    // Puts the nodes into the owner. Places that name an edge, the middle or a part count against its size,
    // or the stage's while it has none; an owner without a size takes the root's.
    Layout(Node& owner, std::string_view name);

    Node& root() const { return *m_root; }
    Node* find(std::string_view name) const;
    template <class T> T& node(std::string_view name)
    {
        if (T* found = dynamic_cast<T*>(find(name)))
            return *found;
        return replace<T>(name);
    }
    template <class T> T* optional(std::string_view name) const { return dynamic_cast<T*>(find(name)); }

    // Timelines of the file. A call at a key frame reaches the function given for its name; onCall stays,
    // whether a layout has such a frame today or not.
    void play(std::string_view timeline, std::function<void()> then = {});
    void onCall(std::string_view name, std::function<void()>);

    // Told of each node whose line has a "guided": guidance may point at it by that key.
    using Guide = void (*)(Node&, std::string_view key);
    static void guideWith(Guide);
    static void reload();  // Files anew; open layouts take over places, sizes, colours and pictures.

private:
    struct Live;
    Node& missing(std::string_view name);
    template <class T> T& replace(std::string_view name)
    {
        missing(name);
        T& made = m_root->add<T>();
        made.hide();
        return made;
    }

    Node* m_root = nullptr;
    std::shared_ptr<Live> m_live;
};

// A widget that layouts can hold besides the engine's own nodes. The theme gives it a name there:
//     icon = widget class Icon size 110x110
// and beside the widget stands:  const LayoutWidget<Icon> widget("Icon");
class AnyLayoutWidget {
public:
    using Make = std::unique_ptr<Node> (*)();
    AnyLayoutWidget(std::string_view type, Make);
};
template <class T> struct LayoutWidget : AnyLayoutWidget {
    explicit LayoutWidget(std::string_view type)
        : AnyLayoutWidget(type, [] { return std::unique_ptr<Node>(std::make_unique<T>()); })
    {
    }
};

// How text of the theme looks: textStyle("body").
struct TextStyle;
TextStyle textStyle(std::string_view look);
