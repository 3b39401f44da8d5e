/*
 * Turns parsed layout files into live node trees, and keeps each open tree tied to its file so
 * that it can be animated, restyled and placed again. A Layout gets its file from fileOf(), which
 * caches it; OpenLayout::build() then makes one node per line and records it in built, depth
 * first. The later passes, applyAgain() and placeAgain(), walk the file in that order and pair
 * lines with records by index, so they need equal counts. Timelines run as actions on the root and
 * count from each node's recorded rest. reload() and placeAnew() find open layouts through the
 * weak list in OpenLayout::all().
 */
#include "engine/Layout.h"

#include "engine/Bar.h"
#include "engine/Button.h"
#include "engine/EditBox.h"
#include "engine/Figure.h"
#include "engine/Files.h"
#include "engine/Keys.h"
#include "engine/LayoutSuccessor.h"
#include "engine/Log.h"
#include "engine/PlaceAnew.h"
#include "engine/Row.h"
#include "engine/Scroll.h"
#include "engine/Stage.h"
#include "engine/TextKeys.h"
#include "engine/Unique.h"

#include <charconv>

namespace {

// Null until guideWith() is called; nodes built before that are not reported.
Layout::Guide s_guide = nullptr;
// Filled on first use. Parsed layouts hold copies of its looks, so reload() drops it together with
// s_files.
std::optional<Theme> s_theme;
// Holds a null pointer for a layout that failed to load, so that the name isn't tried again before
// reload(). std::less<> allows the look-up by string_view without making a string.
std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> s_files;

// Nothing when the text is faulty, so that the layout before the update stays.
template <class Parse>
auto parsed(const std::string& file, const std::string& text, Parse parse)
    -> std::optional<decltype(parse(text))>
{
    // LayoutFault alone is caught; other exceptions pass through to the caller.
    try {
        return parse(text);
    } catch (const LayoutFault& fault) {
        logLine(file + ":" + std::to_string(fault.line) + ": " + fault.what());
        return {};
    }
}

// An update may have been made for another client. Where it lacks what this one's code asks for, the client's
// own looks stay in use: the way to the next update leads through them.
template <class Parse, class Missing> auto load(const std::string& file, Parse parse, Missing missing)
{
    return Files::load("res/ccbi/" + file, [&](const std::string& text) {
        auto news = parsed(file, text, parse);
        const auto own = Files::readFile(Files::contentFolder() / "res/ccbi" / file);
        // There is nothing to compare when the text failed to parse, when the client has no such
        // file of its own, or when the text is that very file.
        if (!news || !own || *own == text)
            return news;
        // If the client's own file is faulty itself, lacks stays empty and the update is kept.
        const auto lacks
            = parsed(file, *own, [&](const std::string& builtIn) { return missing(builtIn, *news); });
        if (lacks && !lacks->empty()) {
            logLine("the updated " + file + " lacks " + *lacks);
            news.reset();
        }
        return news;
    });
}

const Theme& theme()
{
    if (!s_theme) {
        s_theme = load("theme.theme", Theme::parse, missingLook);
        // An empty theme is stored after a failure, so that later calls don't load it again.
        // Layouts can then still use the engine's kinds, but a line that names a look is a fault.
        if (!s_theme) {
            logOnce("no theme: res/ccbi/theme.theme");
            s_theme.emplace();
        }
    }
    return *s_theme;
}

std::shared_ptr<const LayoutFile> fileOf(std::string_view name)
{
    if (const auto found = s_files.find(name); found != s_files.end())
        return found->second;
    const std::string path = std::string(name) + ".layout";
    // Calling theme() in here makes sure that the theme is loaded before a layout is parsed
    // against it.
    const auto parse = [](const std::string& text) { return parseLayout(text, theme()); };
    auto layout = load(path, parse, [&](const std::string& builtIn, const LayoutFile& news) {
        return missingNode(parse(builtIn).root, news.root);
    });
    if (!layout)
        logOnce("no layout " + std::string(name));
    // Shared, so that an open layout keeps its file alive after reload() has emptied the cache.
    auto file = layout ? std::make_shared<const LayoutFile>(*std::move(layout)) : nullptr;
    s_files.emplace(name, file);
    return file;
}

// --- Values ---

float number(std::string_view text)
{
    // from_chars leaves the value alone when the text doesn't begin with a number, so such text
    // gives 0. It stops at the first character that it can't use: "100%" gives 100, which length()
    // relies on.
    float value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

std::pair<std::string_view, std::string_view> split(std::string_view text, char at)
{
    // Cuts at the first mark: "#2b1216,0,-2" gives the colour and "0,-2". Without a mark the
    // second part is empty, which outline, shadow and scale take as left out.
    const size_t place = text.find(at);
    return place == std::string_view::npos ? std::pair{text, std::string_view()}
                                           : std::pair{text.substr(0, place), text.substr(place + 1)};
}

// "right-14", "middle+20", "50%", "100%-24", "30": a length along a whole.
float length(std::string_view text, float whole)
{
    // Adds up signed terms. Along 640, "100%-24" gives 640 * 100 / 100 - 24 = 616, and "middle+20"
    // gives 320 + 20 = 340. An empty text gives 0.
    float sum = 0;
    while (!text.empty()) {
        float sign = 1;
        if (text.front() == '+' || text.front() == '-') {
            sign = text.front() == '-' ? -1.f : 1.f;
            text.remove_prefix(1);
        }
        // The leading sign is gone by now, so a sign found here begins the next term. Without one
        // the term runs to the end of the text.
        const size_t end = std::min(text.find_first_of("+-"), text.size());
        const std::string_view term = text.substr(0, end);
        text.remove_prefix(end);
        if (term.ends_with('%'))
            sum += sign * whole * number(term) / 100;
        else if (term == "middle")
            sum += sign * whole / 2;
        else if (term == "right" || term == "top")
            sum += sign * whole;
        else
            sum += sign * number(term);
    }
    return sum;
}

// As "top" is the whole height, y counts upwards: "middle,top-12" in 200x100 gives {100, 88}.
Vec2 point(std::string_view text, Size whole)
{
    const auto [x, y] = split(text, ',');
    return {length(x, whole.width), length(y, whole.height)};
}

// "100%-24x60" in 640x100 gives {616, 60}.
Size box(std::string_view text, Size whole)
{
    const auto [width, height] = split(text, 'x');
    return {length(width, whole.width), length(height, whole.height)};
}

// Reads six or eight digits, with or without the '#'. "#ff000080" gives the rgb 0xff0000 and the
// alpha 0x80, which is 128; with six digits alpha stays 255. Text that doesn't begin with a
// hexadecimal digit leaves the colour white.
Color color(std::string_view text)
{
    uint32_t rgb = 0xffffff;
    if (text.starts_with('#'))
        text.remove_prefix(1);
    std::from_chars(text.data(), text.data() + std::min<size_t>(6, text.size()), rgb, 16);
    uint32_t alpha = 255;
    if (text.size() == 8)
        std::from_chars(text.data() + 6, text.data() + 8, alpha, 16);
    return Color::hex(rgb, uint8_t(alpha));
}

TextStyle styleOf(const LayoutLine& line)
{
    TextStyle style;
    // The font comes first because it replaces the whole style; the properties below then change
    // single values of it.
    if (const auto* font = line.property("font"))
        style = TextStyle::named(*font);
    if (const auto* size = line.property("letters"))
        style.size = number(*size);
    if (const auto* own = line.property("colour"))
        style.color = color(*own);
    if (const auto* spacing = line.property("spacing"))
        style.spacing = number(*spacing);
    // "#2b1216,3" is an outline 3 wide; the colour alone gives a width of 2.
    if (const auto* outline = line.property("outline")) {
        const auto [shade, width] = split(*outline, ',');
        style.outlineColor = color(shade);
        style.outline = width.empty() ? 2 : number(width);
    }
    // The offset is a point of its own, as in "#2b1216,0,-2": {0, -2}, which is also what a colour
    // alone gets.
    if (const auto* shadow = line.property("shadow")) {
        const auto [shade, way] = split(*shadow, ',');
        style.shadowColor = color(shade);
        style.shadow = way.empty() ? Vec2{0, -2} : point(way, {});
    }
    return style;
}

// --- Nodes ---

std::map<std::string, AnyLayoutWidget::Make, std::less<>>& widgets()
{
    // A static inside the function is made at its first use, so widgets registered by static
    // objects in other sources find the map ready, whatever the order of their initialisation.
    static std::map<std::string, AnyLayoutWidget::Make, std::less<>> s_widgets;
    return s_widgets;
}

// Makes the bare node; apply() sets its properties once it stands in its parent. A kind added here
// must also be in the parser's list of kinds, or be reached through a look's "class".
std::unique_ptr<Node> make(const LayoutLine& line)
{
    const std::string& kind = line.kind;
    if (kind == "image")
        return std::make_unique<Image>();
    if (kind == "fill")
        return std::make_unique<Fill>(Color{});
    if (kind == "label")
        return std::make_unique<Label>();
    if (kind == "button")
        return std::make_unique<Button>();
    if (kind == "edit")
        return std::make_unique<EditBox>();
    if (kind == "scroll")
        return std::make_unique<Scroll>();
    if (kind == "bar")
        return std::make_unique<Bar>();
    // A figure takes its source when it is made, and applyKind() doesn't set it later, so applying
    // a changed file keeps the old one.
    if (kind == "figure")
        return std::make_unique<Figure>(line.property("source") ? *line.property("source") : "");
    if (kind == "row" || kind == "column")
        return std::make_unique<Row>(kind == "column");
    // A class that nobody registered gives a plain Node, so its children can still be built.
    if (const std::string* type = line.property("class"))
        if (const auto widget = widgets().find(*type); widget != widgets().end())
            return widget->second();
    return std::make_unique<Node>();
}

// Other words, and no word, mean the start.
Row::Align rowAlign(std::string_view word)
{
    return word == "middle"                                    ? Row::Align::Middle
        : word == "right" || word == "bottom" || word == "end" ? Row::Align::End
                                                               : Row::Align::Start;
}

// Goes by the node's real type and not by the line's kind, so a registered widget derived from
// Button or Label takes the same properties. It runs at the build and again on reload(), where
// most absent values leave the node as it is.
void applyKind(Node& node, const LayoutLine& line)
{
    const auto value = [&](std::string_view name) { return line.property(name); };
    if (auto* image = dynamic_cast<Image*>(&node)) {
        // Applying the file again doesn't set a picture that is already shown.
        if (value("source") && *value("source") != image->picture())
            image->setPicture(*value("source"));
        // A flag is a pointer turned into a bool: its presence switches the look on, its absence
        // switches it off again.
        image->setMirrored(value("mirrored"));
        image->setShining(value("shining"));
        image->setGrey(value("grey"));
    } else if (auto* fill = dynamic_cast<Fill*>(&node)) {
        fill->setColor(value("colour") ? color(*value("colour")) : Color{});
    } else if (auto* label = dynamic_cast<Label*>(&node)) {
        label->setStyle(styleOf(line));
        if (value("wrap"))
            label->setWrapWidth(number(*value("wrap")));
        if (value("most"))
            label->setMostWidth(number(*value("most")));
        label->setStruck(value("struck"));
        label->setCut(value("cut"));
        if (value("align")) {
            const auto [across, upright] = split(*value("align"), ',');
            label->setAlign(across == "middle" ? Across::Middle
                    : across == "right"        ? Across::Right
                                               : Across::Left,
                upright == "top"          ? Upright::Top
                    : upright == "bottom" ? Upright::Bottom
                                          : Upright::Middle);
        }
        if (value("text"))
            label->setText(TextKeys::read(*value("text")));
    } else if (auto* button = dynamic_cast<Button*>(&node)) {
        for (const auto& [name, look] :
            {std::pair{"source", Button::Look::Normal}, {"pressed", Button::Look::Pressed},
                {"disabled", Button::Look::Disabled}, {"selected", Button::Look::Selected}})
            if (value(name))
                button->setPicture(*value(name), look);
        button->title().setStyle(styleOf(line));
        if (value("selectedcolour"))  // A chosen tab may be disabled, so that it takes no touches.
            for (const auto look : {Button::Look::Selected, Button::Look::Disabled})
                button->setTitleColor(color(*value("selectedcolour")), look);
        if (value("text"))
            button->setTitle(*value("text"));
        if (value("titleat"))
            button->setTitleOffset(point(*value("titleat"), {}));
        if (value("sound"))
            button->setSound(*value("sound"));
    } else if (auto* edit = dynamic_cast<EditBox*>(&node)) {
        edit->setStyle(styleOf(line));
        if (value("hint"))
            edit->setPlaceholder(TextKeys::read(*value("hint")));
        if (value("limit"))
            edit->setLimit(size_t(number(*value("limit"))));
        edit->setSecret(value("secret"));
    } else if (auto* scroll = dynamic_cast<Scroll*>(&node)) {
        if (value("way"))
            scroll->setWay(*value("way") == "across" ? Scroll::Way::Across
                    : *value("way") == "both"        ? Scroll::Way::Both
                                                     : Scroll::Way::Down);
    } else if (auto* bar = dynamic_cast<Bar*>(&node)) {
        if (value("source"))
            bar->setPictures(*value("source"), value("selected") ? *value("selected") : *value("source"));
    } else if (auto* figure = dynamic_cast<Figure*>(&node)) {
        // A figure that already plays goes on with its move when the file is applied again.
        if (!value("still") && !figure->playing())
            figure->play(value("move") ? *value("move") : "");
    } else if (auto* row = dynamic_cast<Row*>(&node)) {
        if (value("gap"))
            row->setGap(number(*value("gap")));
        if (value("align"))
            row->setAlign(rowAlign(*value("align")));
    }
}

// Used for the build, for reload() and for placeAgain(), so it touches nothing but size, anchor
// and position. Without "size" the node keeps the size it has; without "at" it stands at {0, 0}.
void place(Node& node, const LayoutLine& line, Size parent)
{
    const auto value = [&](std::string_view name) { return line.property(name); };
    if (value("size")) {
        const Size size = box(*value("size"), parent);
        auto* row = dynamic_cast<Row*>(&node);
        auto* image = dynamic_cast<Image*>(&node);
        // A row needs its length along its own way, to know where "lines" puts the children: the
        // height for a column, the width otherwise.
        if (row)
            row->setLength(line.kind == "column" ? size.height : size.width,
                rowAlign(value("lines") ? *value("lines") : ""));
        if (image && value("cover"))
            image->cover(size);
        else
            node.setSize(size);
    }
    if (value("anchor"))
        node.setAnchor(point(*value("anchor"), {1, 1}));
    node.setPosition(value("at") ? point(*value("at"), parent) : Vec2{});
}

// The size is set after the kind's properties, so one given in the line has the last word over
// what a picture or text brought.
void apply(Node& node, const LayoutLine& line, Size parent)
{
    const auto value = [&](std::string_view name) { return line.property(name); };
    applyKind(node, line);
    place(node, line, parent);
    if (value("scale")) {
        // "0.8" scales both ways alike, "1,0.5" halves the height alone.
        const auto [x, y] = split(*value("scale"), ',');
        node.setScale(number(x), number(y.empty() ? x : y));
    }
    if (value("rotate"))
        node.setRotation(number(*value("rotate")));
    if (value("opacity"))
        node.setOpacity(number(*value("opacity")));
    if (value("tint"))
        node.setTint(color(*value("tint")));
    if (value("z"))
        node.setZ(int(number(*value("z"))));
    if (value("tag"))
        node.setTag(int(number(*value("tag"))));
    if (value("hidden"))
        node.hide();
    if (value("clipped"))
        node.setClipped(true);
}

// What timelines count from. Without it, each step would add to the result of the step before.
struct Rest {
    Vec2 position, scale;
    float rotation;
};

// --- An open layout ---

struct OpenLayout {
    struct Built {
        Node* node;
        // Expires with the node; ask it before using the pointer, since screens may remove nodes
        // while the layout is open.
        std::weak_ptr<const char> life;
        // The size that the line's lengths were counted against; applyAgain() uses it again.
        Size parent;
        Rest rest;
    };
    std::string name;
    std::vector<Built> built;  // In the file's order.
    // Indices into built, not pointers to nodes, so that life and rest are found as well.
    std::unordered_map<std::string, size_t> named;
    // Looked up when a key frame is reached, so a function may be given while its timeline already
    // runs.
    std::map<std::string, std::function<void()>, std::less<>> calls;
    std::shared_ptr<const LayoutFile> file;

    void build(Node& node, const LayoutLine& line, Size parent)
    {
        apply(node, line, parent);
        node.setName(line.name);
        // This is the index that the push_back below will fill. When a name comes twice, the later
        // node has it.
        if (!line.name.empty())
            named[line.name] = built.size();
        if (const std::string* key = line.property("guided"); key && s_guide)
            s_guide(node, *key);
        built.push_back({&node, node.life().watch(), parent, {}});
        // An index and not a reference, as the children's push_back may move the whole vector.
        const size_t own = built.size() - 1;
        auto* scroll = dynamic_cast<Scroll*>(&node);
        // Children of a scroll go into its moving content, but their lengths count against the
        // scroll's own size.
        Node& inside = scroll ? scroll->content() : node;
        for (const LayoutLine& child : line.children)
            build(inside.add(make(child)), child, node.size());
        arrange(node);
        built[own].rest = {node.position(), {node.scaleX(), node.scaleY()}, node.rotation()};
    }
    // Walks the lines in the order of build(). next moves on for a destroyed node too, or all
    // later lines would be applied to the wrong nodes. The caller has compared the counts.
    void applyAgain(const LayoutLine& line, size_t& next)
    {
        Built& here = built[next++];
        Node* const node = here.node;
        const auto life = here.life;
        if (!here.life.expired()) {
            apply(*here.node, line, here.parent);
            here.rest
                = {here.node->position(), {here.node->scaleX(), here.node->scaleY()}, here.node->rotation()};
        }
        for (const LayoutLine& child : line.children)
            applyAgain(child, next);
        if (!life.expired())
            arrange(*node);
    }
    static void arrange(Node& node)  // The children's own places have just been set.
    {
        if (auto* row = dynamic_cast<Row*>(&node))
            row->arrange();
    }
    // Sets the nodes to where the timeline has them at this frame. before is the frame of the last
    // step, needed for calls.
    void show(const LayoutTimeline& timeline, float frame, float before)
    {
        for (const LayoutTimeline::Track& track : timeline.tracks) {
            if (track.what == "call") {
                // A call fires in the one step that passes its frame. A call at 12 fires when a
                // step goes from 10 to 13, and not in the next, where before is 13. The first step
                // has before at -1, so a call at 0 fires too.
                const float at = number(track.keys);
                const auto call = calls.find(track.node);
                if (call != calls.end() && at > before && at <= frame)
                    call->second();
                continue;
            }
            // Asked for each track, since a call earlier in this loop may have removed the node.
            const auto found = named.find(track.node);
            if (found == named.end() || built[found->second].life.expired())
                continue;
            Node& node = *built[found->second].node;
            const Rest& rest = built[found->second].rest;
            const Keys keys = Keys::parse(track.keys);
            // Places and angles are added to the rest, scales multiply it: a key of 1.2 on a rest
            // scale of 0.5 gives 0.6. Opacity and tint replace what was there. "x" and "y", like
            // "sx" and "sy", keep the other axis as it is, so that two tracks can share a node.
            const float value = keys.at(frame, 0);
            if (track.what == "x")
                node.setPosition(rest.position.x + value, node.position().y);
            else if (track.what == "y")
                node.setPosition(node.position().x, rest.position.y + value);
            else if (track.what == "r")
                node.setRotation(rest.rotation + value);
            else if (track.what == "s")
                node.setScale(rest.scale.x * value, rest.scale.y * value);
            else if (track.what == "sx")
                node.setScale(rest.scale.x * value, node.scaleY());
            else if (track.what == "sy")
                node.setScale(node.scaleX(), rest.scale.y * value);
            else if (track.what == "a")
                node.setOpacity(value);
            else if (track.what == "c")
                node.setTint(keys.colorAt(frame, {}));
        }
    }

    // By the present size of what it stands in.
    void placeAgain(const LayoutLine& line, Size parent, size_t& next)
    {
        // Keeps step with build() as applyAgain() does, and notes the new parent size for a later
        // reload().
        Built& here = built[next++];
        here.parent = parent;
        const bool isThere = !here.life.expired();
        if (isThere) {
            place(*here.node, line, parent);
            // Scale and rotation stay out of this: place() doesn't set them, and a running
            // timeline may have turned them from their rest.
            here.rest.position = here.node->position();
        }
        // The children count against the size just set. For a destroyed node its parent's size
        // stands in, so that the walk can go on.
        const Size own = isThere ? here.node->size() : parent;
        for (const LayoutLine& child : line.children)
            placeAgain(child, own, next);
        if (isThere)
            arrange(*here.node);
    }

    // Weak, so that the list keeps no closed layout alive. The Layout constructor clears out the
    // expired ones.
    static std::vector<std::weak_ptr<OpenLayout>>& all()
    {
        static std::vector<std::weak_ptr<OpenLayout>> s_all;
        return s_all;
    }
};

}

// Live is private to Layout; the shared base lets the free function placeAnew() reach the same
// records.
struct Layout::Live : OpenLayout { };

// Counts the line itself and all below it, which is how many records build() makes for it.
static size_t countLines(const LayoutLine& line)
{
    size_t count = 1;
    for (const LayoutLine& child : line.children)
        count += countLines(child);
    return count;
}

Layout::Layout(Node& owner, std::string_view name)
    : m_live(std::make_shared<Live>())
{
    m_live->name = name;
    m_live->file = fileOf(name);
    // Such a layout stays out of the list of open ones, so reload() passes it by. find() gives
    // null for it, and play() sees no timelines.
    if (!m_live->file) {
        // The screen goes on with a mark in its place; its nodes are made when they are asked for.
        m_root = &owner.add<Image>("layout " + std::string(name));
        return;
    }
    // Asked before the build, because the owner gets a size below when it had none.
    const bool sized = owner.size() != Size{};
    const Size parent = sized || !Stage::exists() ? owner.size() : Stage::get().size();
    m_root = &owner.add(make(m_live->file->root));
    m_live->build(*m_root, m_live->file->root, parent);
    if (!sized)
        owner.Node::setSize(m_root->size());  // Its own way may need the members that this makes.
    for (const LayoutTimeline& timeline : m_live->file->timelines)
        if (timeline.runsAtOnce)
            play(timeline.name);
    auto& all = Live::all();
    std::erase_if(all, [](const auto& live) { return live.expired(); });
    all.push_back(m_live);
}

Node* Layout::find(std::string_view name) const
{
    const auto found = m_live->named.find(std::string(name));
    return found == m_live->named.end() ? nullptr : m_live->built[found->second].node;
}

// Just reports the gap. The header's replace() calls it and then adds a hidden node of the wanted
// type to the root, so that the calling code has something to work on.
Node& Layout::missing(std::string_view name)
{
    logOnce("layout " + m_live->name + " lacks the node " + std::string(name));
    return *m_root;
}

// A second function for the same name takes the place of the first.
void Layout::onCall(std::string_view name, std::function<void()> call)
{
    m_live->calls[std::string(name)] = std::move(call);
}

void Layout::play(std::string_view name, std::function<void()> then)
{
    const auto& timelines = m_live->file ? m_live->file->timelines : std::vector<LayoutTimeline>();
    const auto found
        = std::find_if(timelines.begin(), timelines.end(), [&](const auto& t) { return t.name == name; });
    // The follower runs even without a timeline, so that code waiting for the end isn't left
    // hanging.
    if (found == timelines.end()) {
        if (then)
            then();
        return logOnce("layout " + m_live->name + " has no timeline " + std::string(name));
    }
    // The action belongs to the root, which may outlive this Layout, so it holds the record weakly
    // and does nothing once that is gone. It copies the timeline, so a reload() in mid-run doesn't
    // disturb it. part runs from 0 to 1: half of 60 frames is frame 30.
    std::function<void(Node&, float)> step
        = [live = std::weak_ptr(m_live), timeline = *found, before = -1.f](Node&, float part) mutable {
              const auto now = live.lock();
              const float frame = part * float(timeline.frames);
              if (now)
                  now->show(timeline, frame, std::exchange(before, frame));
          };
    // Shows the first frame at once instead of at the next update. It must come before over()
    // copies step: the copy then has before at 0, and calls at frame 0 don't fire twice.
    step(*m_root, 0);
    Action action = over(Seconds(float(found->frames) / framesASecond), step);
    m_root->run(then ? std::move(action).then(call(std::move(then))) : std::move(action));
}

void Layout::guideWith(Guide guide)
{
    s_guide = guide;
}

void Layout::reload()
{
    // Both caches go before the first fileOf(), which loads the theme again and parses each layout
    // against it.
    s_theme.reset();
    s_files.clear();
    for (const auto& weak : Live::all()) {
        const auto live = weak.lock();
        // A layout that fails to load now keeps its former file and looks.
        const auto file = live ? fileOf(live->name) : nullptr;
        if (!file)
            continue;
        size_t next = 0;
        if (countLines(file->root) == live->built.size())
            live->applyAgain(file->root, next);
        else
            logLine("layout " + live->name + " has other nodes now: open its screen again");
        // Taken over even when the counts differ, so that play() finds the new timelines. For this
        // reason placeAnew() compares the counts again.
        live->file = file;
    }
}

// Lays out again what stands directly in the owner, against its present size: set that size before
// calling. Texts, colours and pictures stay as they are.
void placeAnew(Node& owner)
{
    for (const auto& weak : OpenLayout::all())
        if (const auto layout = weak.lock(); layout && !layout->built.empty()) {
            // The first record is the root's, as build() records a node before its children.
            const auto& root = layout->built.front();
            const bool isOwners = !root.life.expired() && root.node->parent() == &owner;
            size_t next = 0;
            if (isOwners && countLines(layout->file->root) == layout->built.size())
                layout->placeAgain(layout->file->root, owner.size(), next);
        }
}

// Meant for static objects beside the widgets, so the type is known before a layout with that
// "class" is built.
AnyLayoutWidget::AnyLayoutWidget(std::string_view type, Make make)
{
    addUnique(widgets(), type, make, "kinds of layout nodes called");
}

// Reads the text properties of a look and passes over the rest. An unknown look is logged and
// gives the default style.
TextStyle textStyle(std::string_view look)
{
    if (const LayoutLine* line = theme().find(look))
        return styleOf(*line);
    logOnce("the theme has no look " + std::string(look));
    return {};
}
