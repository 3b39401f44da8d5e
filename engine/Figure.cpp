/*
 * Plays figures made of bones that hang on each other, each with a picture or a swarm of pictures.
 * FigureData is read once for a name, doesn't change afterwards and is shared; a Figure adds its
 * own movement, frame and pose. update() only moves time on, in frames, and reports events, and
 * marks the pose as outdated. paintInside() reckons the pose when it is needed and then draws
 * bones, what hangs on them, and the other children. Events and completed run listeners in the
 * middle of update(), so the code after each of them first checks whether the movement is still
 * the same.
 */
#include "engine/Figure.h"

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Keys.h"
#include "engine/Log.h"
#include "engine/Pictures.h"

#include <limits>
#include <numbers>

// --- What a file says, shared by all figures of its name ---

namespace {

struct Spark {  // One copy of a swarm's picture.
    // born and life are in frames, angle in degrees. turn is a factor from -1 to 1 for the swarm's
    // spin, and sway is where in its swing the spark begins, in radians.
    float born, life, x, y, reach, size, angle, turn, sway;
};

struct Swarm {
    std::vector<Spark> sparks;
    // The fades are parts of a life: with fadeIn 0.1 a spark is fully seen after a tenth of it.
    float from = 0, gap = 0, fall = 0, sway = 0, spin = 0, sizeFrom = 1, sizeTo = 1, fadeIn = 0.1f,
          fadeOut = 0.4f;
    bool steady = false, facing = false;
};

struct BoneData {
    std::string name;
    int parent = -1;
    std::shared_ptr<const Frame> picture;
    Vec2 pin{0.5f, 0.5f};
    // The bone at rest. Tracks add to x, y and turn and multiply the scales, while opacity and
    // color are only handed to their tracks as the value to fall back on.
    float x = 0, y = 0, turn = 0, scaleX = 1, scaleY = 1, opacity = 1;
    Color color;
    bool shining = false;
    int z = 0;
    std::unique_ptr<Swarm> swarm;
};

struct Tracks {
    // readMove() fills these by position, so their order must match the list there.
    Keys x, y, r, s, sx, sy, a, c;
};

struct Movement {
    std::string name;
    float length = 1, back = -1;  // Where a loop returns to; -1 for movements that end.
    std::vector<std::pair<float, std::string>> events;
    std::vector<Tracks> tracks;  // One a bone.
};

// A list gives two values and a single number stands for both: 20 is the same as [20, 20]. Without
// a value the given two hold.
std::pair<float, float> pair(const Json& value, float from, float to)
{
    if (value.kind() == Json::Kind::List)
        return {float(value[0].number(from)), float(value[1].number(to))};
    return value ? std::pair{float(value.number()), float(value.number())} : std::pair{from, to};
}

std::unique_ptr<Swarm> readSwarm(const Json& json)
{
    // The numbers depend on the seed alone, so a swarm looks the same each time it is read. One
    // more or one less call of random() changes all the sparks after it.
    uint32_t seed = uint32_t(json["seed"].integer(1)) * 2654435761u + 1;
    const auto random = [&seed](float from, float to) {
        seed ^= seed << 13, seed ^= seed >> 17, seed ^= seed << 5;
        // 24 bits of the seed make a part from 0 to just below 1.
        return from + (to - from) * float(seed >> 8) / float(1 << 24);
    };
    auto swarm = std::make_unique<Swarm>();
    swarm->from = float(json["from"].number());
    swarm->gap = float(json["gap"].number());
    swarm->fall = float(json["fall"].number());
    swarm->sway = float(json["sway"].number());
    swarm->spin = float(json["spin"].number());
    swarm->steady = json["steady"].truth(json["steady"].number() != 0);
    swarm->facing = json["face"].truth(json["face"].number() != 0);
    std::tie(swarm->sizeFrom, swarm->sizeTo) = pair(json["size"], 1, 1);
    std::tie(swarm->fadeIn, swarm->fadeOut) = pair(json["fade"], 0.1f, 0.4f);
    const auto [shortest, longest] = pair(json["life"], 10, 10);
    const auto [nearest, farthest] = pair(json["reach"], 0, 0);
    const auto [direction, spread] = pair(json["dir"], 0, 360);
    const auto [width, height] = pair(json["area"], 0, 0);
    const float vary = float(json["vary"].number(0.3)), over = float(json["over"].number());
    const bool inTurn = json["inTurn"].truth(json["inTurn"].number() != 0);
    // With 0 the loop doesn't run, so nothing is divided by it.
    const int count = int(std::clamp<int64_t>(json["n"].integer(1), 0, 500));
    for (int i = 0; i < count; i++) {
        Spark s{};
        const float part = float(i) / float(count);
        // In turn, births are evenly spaced: 4 sparks over 20 frames come at 0, 5, 10 and 15 after
        // from.
        s.born = swarm->from + over * (inTurn ? part : random(0, 1));
        // Never 0, because drawSwarm() divides by it.
        s.life = std::max(0.1f, random(shortest, longest));
        s.x = random(-0.5f, 0.5f) * width, s.y = random(-0.5f, 0.5f) * height;
        s.reach = random(nearest, farthest);
        s.size = random(1 - vary, 1 + vary);
        // Each spark gets its own slice of the spread and a random place in it, so they don't
        // crowd. With 4 sparks around 0 and a spread of 360, the first lies between -180 and -90.
        s.angle = direction + (part + random(0, 1) / float(count) - 0.5f) * spread;
        s.turn = random(-1, 1), s.sway = random(0, 2 * std::numbers::pi_v<float>);
        swarm->sparks.push_back(s);
    }
    return swarm;
}

// What is in over wins. Deep goes one level further down: a bone {x: 5, pic: a} under {x: 9} gives
// {x: 9, pic: a}, where otherwise the picture would be lost.
Json mergedMembers(const Json& under, const Json& over, bool deep)
{
    Json all = under;
    for (const auto& [name, value] : over.members())
        all.set(name, deep && under.has(name) ? mergedMembers(under[name], value, false) : value);
    return all;
}

// A figure may take over bones and movements of another: "like".
std::optional<Json> readFigure(std::string_view name, int depth = 0)
{
    auto json = Files::load("res/figures/" + std::string(name) + ".json", Json::parse);
    // The depth ends figures that are like each other in a ring; the last one read is then taken
    // as it stands.
    if (!json || !json->has("like") || depth > 8)
        return json;
    const auto other = readFigure((*json)["like"].text(), depth + 1);
    if (!other)
        return json;
    Json all = mergedMembers(*other, *json, false);
    // A bone can be changed in single values, while a movement of the same name is replaced as a
    // whole. Both must be set after the merge above, which put the figure's own lists in place of
    // the other's.
    all.set("bones", mergedMembers((*other)["bones"], (*json)["bones"], true));
    all.set("moves", mergedMembers((*other)["moves"], (*json)["moves"], false));
    return all;
}

Transform turned(float x, float y, float clockwise, float scaleX, float scaleY)
{
    // At 90 degrees c is 0 and s is 1, which gives {0, -scaleX, scaleY, 0, x, y}.
    const float radians = clockwise * std::numbers::pi_v<float> / 180, c = std::cos(radians),
                s = std::sin(radians);
    return {c * scaleX, -s * scaleX, s * scaleY, c * scaleY, x, y};
}

}

// What figures of one name have in common. There is at least one movement after construction, even
// without a file, so Figure may fall back on number 0 without asking.
class FigureData {
public:
    explicit FigureData(std::string_view name)
    {
        const auto json = readFigure(name);
        if (!json)
            logOnce("no figure " + std::string(name));
        else
            read(*json);
        // Whoever waits for a figure that isn't there still hears of its blow and its end.
        if (moves.empty())
            moves.push_back({"", 18, -1, {{6.f, "atkEff"}}, std::vector<Tracks>(bones.size())});
    }

    // The -1 for an unknown name is used further on: as a parent it means none, and for a hook the
    // middle of the figure.
    int bone(std::string_view name) const
    {
        for (size_t i = 0; i < bones.size(); i++)
            if (bones[i].name == name)
                return int(i);
        return -1;
    }
    int move(std::string_view name) const
    {
        for (size_t i = 0; i < moves.size(); i++)
            if (moves[i].name == name)
                return int(i);
        return -1;
    }

    Size size{1, 1};
    std::vector<BoneData> bones;
    std::vector<Movement> moves;
    // The same indexes in two orders: for reckoning places, and for drawing.
    std::vector<int> parentsFirst, drawn;

private:
    // The order matters: all bones first, then their parents, which may stand later in the file,
    // and movements last, because their tracks are laid out by bone.
    void read(const Json& json)
    {
        size = {float(json["size"][0].number(1)), float(json["size"][1].number(1))};
        for (const auto& [name, value] : json["bones"].members()) {
            BoneData bone;
            bone.name = name;
            if (value.has("pic"))
                bone.picture = Pictures::get(value["pic"].text());
            bone.pin = {float(value["pin"][0].number(0.5)), float(value["pin"][1].number(0.5))};
            bone.x = float(value["x"].number()), bone.y = float(value["y"].number()),
            bone.turn = float(value["r"].number());
            // "s" scales both ways, and "sx" and "sy" come on top of it.
            const double scale = value["s"].number(1);
            bone.scaleX = float(scale * value["sx"].number(1)),
            bone.scaleY = float(scale * value["sy"].number(1));
            bone.opacity = float(value["a"].number(1));
            bone.color = Keys(value["c"]).colorAt(0, {});
            bone.shining = value["add"].truth(value["add"].number() != 0);
            bone.z = int(value["z"].integer());
            if (value.has("swarm"))
                bone.swarm = readSwarm(value["swarm"]);
            bones.push_back(std::move(bone));
        }
        for (const auto& [name, value] : json["bones"].members())
            bones[size_t(bone(name))].parent = value.has("in") ? bone(value["in"].text()) : -1;
        for (size_t i = 0; i < bones.size(); i++)
            addAfterParents(int(i), 0);
        for (size_t i = 0; i < bones.size(); i++)
            drawn.push_back(int(i));
        // Stable, so bones with the same z keep the order in which they were read.
        std::stable_sort(drawn.begin(), drawn.end(),
            [this](int a, int b) { return bones[size_t(a)].z < bones[size_t(b)].z; });
        for (const auto& [name, value] : json["moves"].members())
            readMove(name, value);
    }
    // Climbs to the topmost parent and adds bones on the way back, so pose() finds each parent
    // done before its children.
    void addAfterParents(int bone, int depth)
    {
        if (bone < 0 || std::count(parentsFirst.begin(), parentsFirst.end(), bone))
            return;
        // A chain longer than the number of bones must be a ring, and it is cut here. With A in B
        // and B in A the climb goes A, B, A, B; the last B loses its parent, and the order becomes
        // B, A.
        if (depth > int(bones.size()))
            bones[size_t(bone)].parent = -1;  // Bones that hang on each other in a ring.
        addAfterParents(bones[size_t(bone)].parent, depth + 1);
        // Asked again, because in a ring the same bone waits several times on the way back.
        if (!std::count(parentsFirst.begin(), parentsFirst.end(), bone))
            parentsFirst.push_back(bone);
    }
    void readMove(std::string_view name, const Json& json)
    {
        // At least one frame long, since update() has to get ahead in a loop and drawSwarm()
        // divides by the length.
        Movement move{std::string(name), std::max(1.f, float(json["len"].number(1))),
            float(json["back"].number(-1)), {}, {}};
        // An event has one frame or a list of them, and each becomes an entry of its own.
        for (const auto& [event, frames] : json["events"].members()) {
            if (frames.kind() != Json::Kind::List)
                move.events.emplace_back(float(frames.number()), event);
            for (const Json& frame : frames.items())
                move.events.emplace_back(float(frame.number()), event);
        }
        // report() goes through the list from the front, so this is the order in which listeners
        // hear of them.
        std::stable_sort(move.events.begin(), move.events.end(),
            [](const auto& a, const auto& b) { return a.first < b.first; });
        // Bones without keys keep empty tracks, so pose() can index by bone. Keys for a bone that
        // doesn't exist are left out.
        move.tracks.resize(bones.size());
        for (const auto& [boneName, keys] : json["keys"].members())
            if (const int at = bone(boneName); at >= 0)
                move.tracks[size_t(at)] = {Keys(keys["x"]), Keys(keys["y"]), Keys(keys["r"]), Keys(keys["s"]),
                    Keys(keys["sx"]), Keys(keys["sy"]), Keys(keys["a"]), Keys(keys["c"])};
        moves.push_back(std::move(move));
    }
};

// Only weak pointers: the data lives as long as some figure uses it.
static std::map<std::string, std::weak_ptr<const FigureData>, std::less<>> s_shared;

// Reads the file only if no living figure has its data. The reference stays good meanwhile, as
// entries of a std::map don't move.
static std::shared_ptr<const FigureData> dataOf(std::string_view name)
{
    auto& kept = s_shared[std::string(name)];
    auto data = kept.lock();
    if (!data)
        kept = data = std::make_shared<const FigureData>(name);
    return data;
}

// Removes just the names whose data is already gone; figures that still exist don't notice.
void Figure::forget()
{
    std::erase_if(s_shared, [](const auto& entry) { return entry.second.expired(); });
}

// --- A figure on the screen ---

struct Figure::Bone {
    // Already combined with the parents. Written by pose() and good while m_posed is true.
    Transform place;
    float opacity = 1;
    Color color;
};

// Carries what hangs on a bone. pose() moves it along by setting place; with bone -1 it stays in
// the middle of the figure.
struct Figure::Hook : Node {
    int bone = -1;
    Transform place;
    Transform toParent() const override { return place; }
};

Figure::Figure(std::string_view name)
    : m_data(dataOf(name))
    , m_bones(m_data->bones.size())
{
    setSize(m_data->size);
    setAnchor(0.5f, 0.5f);
}

// Stands here because Bone is complete only from its definition above.
Figure::~Figure() = default;

void Figure::play(std::string_view name, bool loop)
{
    if (name.empty())
        return start(0, false, loop);
    // The exact name goes first, so a figure with a "chopUp" of its own plays that.
    if (const int move = m_data->move(name); move >= 0)
        return start(move, false, loop);
    // "chopUp" is "chop" turned to the other side.
    if (name.ends_with("Up"))
        if (const int move = m_data->move(name.substr(0, name.size() - 2)); move >= 0)
            return start(move, true, loop);
    // The first movement plays instead, so whoever waits for the end still hears of it.
    logOnce("a figure has no movement " + std::string(name));
    start(0, false, loop);
}

void Figure::play(int movement, bool loop)
{
    start(movement >= 0 && size_t(movement) < m_data->moves.size() ? movement : 0, false, loop);
}

// All state is set before report(), because a listener may start the next movement from there.
// m_played going back to 0 is also how update() notices a new start.
void Figure::start(int movement, bool upsideDown, bool loop)
{
    m_movement = movement;
    m_upsideDown = upsideDown;
    m_loop = loop;
    m_frame = m_played = 0;
    m_playing = true;
    m_posed = false;
    setUpdating(true);
    // Events of frame 0 are due at once. From -1, because report() leaves out the frame it starts
    // from.
    report(-1, 0);
}

// The frame stays, so the figure keeps standing in its last pose.
void Figure::stop()
{
    m_playing = false;
    setUpdating(false);
}

void Figure::showFrame(float frame)
{
    // Sets both times, so swarms fit the frame too. No events are reported for what is skipped.
    m_frame = m_played = frame;
    m_posed = false;
    changed();
}

std::string_view Figure::movement() const
{
    return m_data->moves[size_t(m_movement)].name;
}
float Figure::length() const
{
    return m_data->moves[size_t(m_movement)].length / framesASecond;
}
int Figure::count(std::string_view name) const
{
    const auto& events = m_data->moves[size_t(m_movement)].events;
    return int(std::count_if(events.begin(), events.end(), [&](const auto& e) { return e.second == name; }));
}

// Listeners may start another movement or remove the figure.
void Figure::report(float from, float to)
{
    // A copy, so that the loop doesn't depend on what listeners do.
    const auto events = m_data->moves[size_t(m_movement)].events;
    const int movement = m_movement;
    // From is left out and to is included, so an event on the border of two steps is heard once.
    // The conditions are asked anew before each event.
    for (const auto& [frame, name] : events)
        if (frame > from && frame <= to && !gone() && m_playing && m_movement == movement)
            event.emit(name);
}

void Figure::update(float seconds)
{
    if (!m_playing)
        return;
    const Movement& move = m_data->moves[size_t(m_movement)];
    const bool loops = move.back >= 0 || m_loop;
    // At most one frame before the end, so that each round of a loop uses up time. A looped
    // movement with back -1 returns to 0.
    const float back = std::clamp(move.back, 0.f, move.length - 1);
    float left = seconds * framesASecond * m_pace;
    m_posed = false;
    changed();
    while (left > 0 && m_playing && !gone()) {
        // Stops at the end first, so that events up to there are heard before the return. With
        // length 18, back 6, frame 16 and 5 frames left, it goes 2 to 18, jumps to 6 and goes on
        // to 9.
        const float before = m_frame, step = std::min(left, move.length - before);
        const float to = m_frame + step;
        // m_frame jumps back in a loop while m_played runs on, which the swarms need.
        m_frame = to, m_played += step, left -= step;
        const float started = m_played;
        report(before, to);
        if (m_played < started || !m_playing || gone())  // A listener has started another movement.
            return;
        if (m_frame < move.length)
            return;
        if (!loops) {
            // Stopped before the signal, so a listener can start another movement without having
            // it stopped afterwards.
            stop();
            completed.emit();
            return;
        }
        // Also before the signal, or it would overwrite the frame of a movement started by a
        // listener.
        m_frame = back;
        completed.emit();
        if (m_played < started)
            return;
    }
}

// Goes through parentsFirst, so the place, opacity and color of a parent are ready when a child
// builds on them. A parent and a child at half opacity give a quarter.
void Figure::pose()
{
    const FigureData& data = *m_data;
    const Movement& move = data.moves[size_t(m_movement)];
    // Turning to the other side negates what the movement adds in y and turn; the resting pose
    // stays as it is.
    const float side = m_upsideDown ? -1 : 1, f = m_frame;
    const Transform middle{1, 0, 0, 1, size().width / 2, size().height / 2};
    for (const int i : data.parentsFirst) {
        const BoneData& b = data.bones[size_t(i)];
        const Tracks& t = move.tracks[size_t(i)];
        const float s = t.s.at(f, 1);
        const Transform own = turned(b.x + t.x.at(f, 0), b.y + side * t.y.at(f, 0),
            b.turn + side * t.r.at(f, 0), s * t.sx.at(f, 1) * b.scaleX, s * t.sy.at(f, 1) * b.scaleY);
        Bone& out = m_bones[size_t(i)];
        out.opacity = std::max(0.f, t.a.at(f, b.opacity));
        out.color = t.c.colorAt(f, b.color);
        if (b.parent < 0) {
            out.place = middle * own;
        } else {
            const Bone& parent = m_bones[size_t(b.parent)];
            out.place = parent.place * own;
            out.opacity *= parent.opacity;
            out.color = out.color.times(parent.color);
        }
    }
    // Hooks take over the finished place of their bone, so this has to come after the loop above.
    for (Hook* hook : m_hooks) {
        hook->place = hook->bone >= 0 ? m_bones[size_t(hook->bone)].place : middle;
        hook->setOpacity(hook->bone >= 0 ? m_bones[size_t(hook->bone)].opacity : 1);
    }
    m_posed = true;
}

static void drawPicture(Canvas& canvas, Texture& texture, const Frame& frame, Vec2 pin, const Transform& t,
    Color color, bool shining)
{
    const Size size = frame.size;
    // The pin is a part of the size and lies on the bone's origin: at 0.5 a picture 40 wide begins
    // at -20.
    canvas.quad(texture, shining ? Blend::Add : Blend::Normal, t,
        {-pin.x * size.width, -pin.y * size.height, size.width, size.height}, color, frame.part);
}

// Reckons each spark from its age alone and keeps nothing between frames, so a swarm can be drawn
// at whatever time is asked for.
static void drawSwarm(Canvas& canvas, const BoneData& bone, const Frame& picture, const Movement& move,
    float played, const Transform& place, float opacity, const Look& look, Color color)
{
    const Swarm& swarm = *bone.swarm;
    // One texture for all sparks, chosen for the larger of the two sizes.
    Texture& texture = picture.texture(place, std::max(swarm.sizeFrom, swarm.sizeTo));
    for (const Spark& s : swarm.sparks) {
        float age = played - s.born;
        // In a loop back to 0 the age wraps, also below 0, so sparks of the round before are there
        // from the start: with length 20, a spark born at 15 has the age 8 at frame 3. If the loop
        // returns later and the swarm starts in the repeated part, sparks are born again every
        // length - back frames. Otherwise they live once.
        if (move.back == 0)
            age = age - std::floor(age / move.length) * move.length;
        else if (move.back > 0 && swarm.from >= move.back && age > 0)
            age = std::fmod(age, move.length - move.back);
        if (age < 0 || age >= s.life)
            continue;
        // Steady sparks move evenly; the others start fast and slow down, with about 82 % of the
        // way done at half their life.
        const float t = age / s.life, way = swarm.steady ? t : 1 - std::pow(1 - t, 2.5f);
        const float angle = s.angle * std::numbers::pi_v<float> / 180, far = swarm.gap + s.reach * way;
        const float x = s.x + std::sin(angle) * far + swarm.sway * std::sin(s.sway + t * 6);
        const float y = s.y + std::cos(angle) * far - swarm.fall * t * t;
        // Rises at the start of the life and sinks at its end. With fadeIn 0.1 a spark is half
        // seen at t = 0.05. The small minimum keeps a fade of 0 from dividing by 0.
        const float seen = std::min(1.f, t / std::max(swarm.fadeIn, 0.001f))
            * std::min(1.f, (1 - t) / std::max(swarm.fadeOut, 0.001f));
        const float size = (swarm.sizeFrom + (swarm.sizeTo - swarm.sizeFrom) * t) * s.size;
        // Without facing, a spark starts at a random turn and adds as much again: with spin 90 and
        // turn 0.5 it goes from 45 to 90 degrees.
        const Transform own
            = turned(x, y, swarm.facing ? s.angle : swarm.spin * (s.turn * t + s.turn), size, size);
        drawPicture(
            canvas, texture, picture, bone.pin, place * own, look.color(color, opacity * seen), bone.shining);
    }
}

void Figure::paintInside(Canvas& canvas, const Look& look)
{
    if (!m_posed)
        pose();
    const FigureData& data = *m_data;
    const Movement& move = data.moves[size_t(m_movement)];
    for (const int i : data.drawn) {
        const BoneData& bone = data.bones[size_t(i)];
        const Bone& now = m_bones[size_t(i)];
        const Frame* picture = bone.picture.get();
        if (picture && now.opacity > 0.004f) {
            // Swarms get m_played and not m_frame, so their sparks don't jump when the movement
            // returns.
            if (bone.swarm)
                drawSwarm(canvas, bone, *picture, move, m_played, look.place * now.place, now.opacity, look,
                    now.color);
            else if (const Transform place = look.place * now.place; true)
                drawPicture(canvas, picture->texture(place), *picture, bone.pin, place,
                    look.color(now.color, now.opacity), bone.shining);
        }
        // Right after its bone, so bones drawn later cover what hangs here. This happens even if
        // the bone itself has no picture or can't be seen.
        for (Hook* hook : m_hooks)
            if (hook->bone == i)
                hook->paint(canvas, look);
    }
    for (Hook* hook : m_hooks)
        if (hook->bone < 0)
            hook->paint(canvas, look);
    // Hooks are children as well but are already painted.
    eachChild([&](Node& child) {
        if (!dynamic_cast<Hook*>(&child))
            child.paint(canvas, look);
    });
}

// Takes over the node and returns it for further use. Each bone has one hook, which all its nodes
// share, and an unknown bone gives the hook in the middle.
Node& Figure::hang(std::unique_ptr<Node> node, std::string_view bone)
{
    const int index = m_data->bone(bone);
    if (index < 0)
        logOnce("a figure has no bone " + std::string(bone));
    Hook* hook = nullptr;
    for (Hook* other : m_hooks)
        if (other->bone == index)
            hook = other;
    if (!hook) {
        hook = &add<Hook>();
        hook->bone = index;
        m_hooks.push_back(hook);
    }
    // A new hook has no place until the next pose().
    m_posed = false;
    return hook->add(std::move(node));
}
