/*
 * Turns names into frames, and frames into textures of a fitting size. A name goes through get()
 * to make(), which tries an update's file, the index, a loose file and at last a placeholder. The
 * frame holds a page, whose bitmaps are made on worker threads and put on the card when texture()
 * first asks for them. The tables hold frames and pages weakly, while s_recent keeps some pages
 * for a while longer. Only s_cut has a lock, since workers use it; the other tables must stay with
 * one thread.
 */
#include "engine/Pictures.h"

#include "engine/Files.h"
#include "engine/Halved.h"
#include "engine/Log.h"
#include "engine/PictureIndex.h"
#include "engine/PicturesInPassing.h"
#include "engine/Png.h"
#include "engine/Workers.h"

#include <SDL_image.h>
#include <simdjson.h>

#include <list>
#include <mutex>

// --- Pages ---

class Frame::Page {
public:
    static constexpr size_t copies = 3;  // Each half as wide and high as the one before.

    // Pictures of shrunk pixels a point, drawn by so many, both squared. What is shrunk to half or less loses
    // pixels. What is a little larger may come from the same copy, so that things that breathe don't change
    // it all the time, and neighbours are drawn together.
    static size_t copyFor(float shrunk, float drawn)
    {
        // The limits are 1.7 and 3.4 in length, squared here as both arguments are. A page of two
        // pixels a point gives 4: drawn at 1.3 it is below 2.89 * 1.69 = 4.88, so copy 0; drawn at
        // 1 it lies between 2.89 and 11.56, so copy 1; drawn at 0.5 it is above 2.89, so copy 2.
        constexpr float half = 1.7f * 1.7f, quarter = half * 4;
        return shrunk < half * drawn ? 0 : shrunk < quarter * drawn ? 1 : 2;
    }

    using Pixels = std::shared_ptr<const Bitmap>;

    // Known: what make() would bring, when somebody has it already.
    explicit Page(std::function<Bitmap()> make, float dense = 0, const Pixels& known = {})
        : m_make(std::move(make))
    {
        s_all.push_back(this);
        // Larger copies than the screen is likely to need aren't begun here; texture() begins them
        // if they are asked for after all. Without a density the work starts at the full size.
        if (s_isReadAhead || known)
            begin(copyFor(dense * dense, s_pixelsPerPoint * s_pixelsPerPoint), known);
    }
    // Both lists hold bare pointers, so a page must leave them. A worker may still be busy for it:
    // that one holds the promises and a copy of m_make, not the page.
    ~Page()
    {
        std::erase(s_all, this);
        std::erase(s_young, this);
    }
    // Gives the copy from the card, or puts it there first. That may mean waiting for a worker,
    // except in passing, when another copy can stand in.
    Texture& texture(size_t copy)
    {
        Copy& wanted = m_copies[copy];
        if (wanted.texture)
            return *wanted.texture;
        if (!wanted.bitmap.valid())
            begin(copy);
        // The first copy that needs no waiting is taken: one that is on the card, or a smaller one
        // whose pixels are ready. The inner call can't come back to this point, since it finds a
        // texture or a finished bitmap. If there is none, the player waits after all.
        if (s_inPassing && !wanted.isReady())
            for (size_t other = 0; other < copies; other++)
                if (m_copies[other].texture || (other > copy && m_copies[other].isReady())) {
                    s_isLate = true;
                    return texture(other);
                }
        wanted.texture = std::make_unique<Texture>(*wanted.bitmap.get());
        // The pixels are on the card now and would only take memory twice. If the texture is lost,
        // m_make brings them again.
        wanted.bitmap = {};
        m_age = 0;
        return *wanted.texture;
    }
    // Copies that nobody has drawn while a screen opened go. Who draws one later has it made again. False as
    // long as some screen opens.
    static bool settle(float seconds, float pixelsPerPoint)
    {
        s_pixelsPerPoint = pixelsPerPoint;
        constexpr float opening = 0.5f, asking = 3;  // Some pages are asked for before the server is.
        bool isOver = true;
        // A page in s_young may hold bitmaps; one that has left it holds none. Its age grows only
        // while no copy is still being made, so that a slow reading isn't thrown away before it
        // could be drawn.
        std::erase_if(s_young, [&](Page* page) {
            if (std::ranges::all_of(
                    page->m_copies, [](const Copy& c) { return !c.bitmap.valid() || c.isReady(); }))
                page->m_age += seconds;
            isOver = isOver && page->m_age >= opening;
            // A page with nothing on the card has not been drawn yet and gets three seconds
            // instead of half a second. The result above doesn't wait for that: at an age of one
            // second such a page counts as over, but keeps its bitmaps.
            if (page->m_age < (page->bytes() ? opening : asking))
                return false;
            for (Copy& copy : page->m_copies)
                copy.bitmap = {};
            return true;
        });
        return isOver;
    }
    static void readAhead(bool ahead) { s_isReadAhead = ahead; }
    // What was on the card is made again on all threads at once, since much of it is drawn in the next frame.
    static void renewAll()
    {
        for (Page* page : s_all) {
            size_t first = copies;
            // Counts down, so that first ends as the largest copy that was on the card. begin()
            // then makes this one and the smaller ones that are missing. Pages that had no texture
            // are left as they are.
            for (size_t i = copies; i-- > 0;)
                if (std::exchange(page->m_copies[i].texture, nullptr))
                    first = i;
            if (first < copies)
                page->begin(first);
        }
    }
    static bool inPassing(const std::function<void()>& paint)
    {
        // Both flags are shared by all pages, because paint() reaches them through
        // Frame::texture() and can't hand anything on. A call within paint() would reset them.
        s_inPassing = true;
        s_isLate = false;
        paint();
        s_inPassing = false;
        return s_isLate;
    }
    size_t bytes() const
    {
        size_t bytes = 0;
        for (const Copy& copy : m_copies)
            if (copy.texture)
                bytes += size_t(copy.texture->width()) * size_t(copy.texture->height()) * 4;
        return bytes;
    }

private:
    // Is empty, or awaits or holds a bitmap, or has a texture; never the last two together.
    struct Copy {
        std::shared_future<Pixels> bitmap;  // Until it is on the card.
        std::unique_ptr<Texture> texture;

        bool isReady() const
        {
            // Waiting for zero seconds merely asks. An empty future must not be asked at all,
            // hence valid() first.
            return bitmap.valid() && bitmap.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
        }
    };
    // Those that are missing from this copy on, one after the other, so that nobody waits for smaller ones
    // than he draws.
    void begin(size_t first, const Pixels& known = {})
    {
        // Taken out first, so that a page that begins again stands in the list once.
        std::erase(s_young, this);
        s_young.push_back(this);
        m_age = 0;
        // Shared, because a promise can't be copied while the function that holds it may be. The
        // map is in ascending order, which the halving below relies on.
        auto promises = std::make_shared<std::map<size_t, std::promise<Pixels>>>();
        for (size_t i = first; i < copies; i++)
            if (!m_copies[i].texture && !m_copies[i].bitmap.valid())
                m_copies[i].bitmap = (*promises)[i].get_future().share();
        Workers::run([promises, make = m_make, known] {
            Pixels bitmap = known ? known : std::make_shared<const Bitmap>(make());
            size_t made = 0;
            // Each copy is halved from the one before and handed over at once. If copies 1 and 2
            // of a page 64 wide are missing, it is halved to 32 for the first promise and to 16
            // for the second. A copy that isn't missing is still passed through on the way to a
            // smaller one.
            for (auto& [copy, promise] : *promises) {
                for (; made < copy; made++)
                    bitmap = std::make_shared<const Bitmap>(halved(*bitmap));
                promise.set_value(bitmap);
            }
        });
    }

    // Runs on a worker, and again whenever copies have gone, so it must own all that it needs and
    // bear being called more than once.
    const std::function<Bitmap()> m_make;
    std::array<Copy, copies> m_copies;
    float m_age = 0;  // Since all were made, or one was first drawn.
    static inline std::vector<Page*> s_all, s_young;
    static inline bool s_inPassing = false, s_isLate = false, s_isReadAhead = true;
    static inline float s_pixelsPerPoint = 100;
};

Texture& Frame::texture(const Transform& place, float stretched) const
{
    // The squared length of what one point across becomes, in pixels. copyFor() takes squares, so
    // no root is needed.
    const float drawn = (place.a * place.a + place.b * place.b) * stretched * stretched;
    return page->texture(Page::copyFor(dense * dense, drawn));
}

Texture& Frame::texture() const
{
    return page->texture(0);
}

namespace Pictures {

namespace {

// The page is a number in s_pages. Position and width and height are in the page's pixels, the
// cuts in points, and dense leads from one to the other.
struct Place {
    int page = 0;
    float x = 0, y = 0, width = 0, height = 0, dense = 1;
    Frame::Cuts cuts;
};
struct PageFile {
    std::string file;
    float width = 1, height = 1;
    // Weak, so that the page goes with the last frame that shows it, unless s_recent keeps it.
    std::weak_ptr<Frame::Page> page;
};
// Together with equal_to<> this lets a table be searched by a string_view, without a string being
// made for each question.
struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
};
template <class Value> using ByName = std::unordered_map<std::string, Value, Hash, std::equal_to<>>;

constexpr float mostAcross = 8192;  // Pixels of a picture: what cards can hold.
constexpr size_t keptBytes = 8u << 20;  // Of pages that nothing shows any more: popups come back.

ByName<Place> s_places;
std::vector<PageFile> s_pages;
ByName<Files::Path> s_updated;
// Entries whose frame has gone stay as empty pointers until the name is asked for again or
// forgetAll() clears them.
ByName<std::weak_ptr<const Frame>> s_frames, s_greys;
std::list<std::shared_ptr<Frame::Page>> s_recent;
std::shared_ptr<const Frame> s_missing, s_white;
bool s_ready = false;
std::mutex s_cutMutex;
std::map<std::string, std::shared_ptr<const Bitmap>> s_cut;  // As long as a screen opens.

struct Pixels {
    uint32_t width = 0, height = 0;
};

// What a PNG or JPEG file says of itself before its pixels. The game has no other pictures.
Pixels sizeOf(std::string_view file)
{
    // Reads the highest byte first. It checks no bounds: the callers make sure that the bytes are
    // there.
    const auto number = [&](size_t at, int bytes) {
        uint32_t value = 0;
        for (int i = 0; i < bytes; i++)
            value = value << 8 | uint8_t(file[at + size_t(i)]);
        return value;
    };
    // Signature 8 bytes, length 4 and kind 4 come first, so the width stands at 16, the height at
    // 20, and both end at 24.
    if (file.starts_with("\x89PNG\r\n\x1a\n") && file.size() >= 24)
        return {number(16, 4), number(20, 4)};
    if (!file.starts_with("\xff\xd8"))
        return {};
    // Goes from one marker to the next until one describes the frame. With 4 as the length of the
    // part at 2, the next marker is at 2 + 2 + 4 = 8. The nine bytes asked for reach to the end of
    // the width at 7 and 8. The three kinds left out are in the same range but carry no size.
    for (size_t at = 2; at + 9 <= file.size() && number(at, 1) == 0xff;) {
        const uint32_t kind = number(at + 1, 1);
        if (kind == 0xff)  // Filling.
            at++;
        else if (kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc)
            return {number(at + 7, 2), number(at + 5, 2)};
        else
            at += 2 + number(at + 2, 2);
    }
    return {};
}

// An empty bitmap becomes nothing, which is how Files::load() learns that the file was refused.
std::optional<Bitmap> decoded(std::string_view bytes)
{
    Bitmap bitmap = decode(bytes);
    return bitmap.empty() ? std::nullopt : std::optional(std::move(bitmap));
}

Bitmap readPage(const std::string& file)
{
    std::optional<Bitmap> bitmap = Files::load(file, decoded);
    if (!bitmap)
        logOnce("no picture " + file);
    return bitmap ? *std::move(bitmap) : Bitmap();
}

// Puts the page in front and lets go of old ones. A use count of 1 means that this list alone
// holds it; pages in use stay and don't count. With unused pages of 4, 5 and 1 MB in this order,
// the first two stay, as 0 and 4 are below 8, and the third goes at 9. So the limit can be passed
// by one page.
void keep(const std::shared_ptr<Frame::Page>& page)
{
    s_recent.remove(page);
    s_recent.push_front(page);
    size_t bytes = 0;
    for (auto it = s_recent.begin(); it != s_recent.end();) {
        const bool isShown = it->use_count() > 1, stays = isShown || bytes < keptBytes;
        bytes += isShown ? 0 : (*it)->bytes();
        it = stays ? std::next(it) : s_recent.erase(it);
    }
}

std::shared_ptr<Frame::Page> pageOf(PageFile& entry, float dense)
{
    auto page = entry.page.lock();
    // The function takes the file's name and not the entry, since s_pages may have been replaced
    // by the time a worker runs it.
    if (!page)
        entry.page = page
            = std::make_shared<Frame::Page>([file = "res/" + entry.file] { return readPage(file); }, dense);
    keep(page);
    return page;
}

// Many grey pictures of a screen come from one page, which is read once for them.
std::shared_ptr<const Bitmap> pageToCut(const std::string& file)
{
    // Held while the file is read, so that a second worker waits for the page instead of reading
    // it too. Workers that want other files wait as well.
    const std::lock_guard lock(s_cutMutex);
    auto& page = s_cut[file];
    if (!page)
        page = std::make_shared<const Bitmap>(readPage(file));
    return page;
}

void ready()
{
    if (!s_ready)
        loadIndex();
}

std::shared_ptr<const Frame> missing()
{
    if (!s_missing) {
        Bitmap cross{32, 32, std::vector<uint8_t>(32 * 32 * 4, 255)};
        for (int i = 0; i < 32 * 32; i++) {
            const int x = i % 32, y = i / 32;
            const bool line
                = std::abs(x - y) < 2 || std::abs(31 - x - y) < 2 || x < 2 || y < 2 || x > 29 || y > 29;
            const Color color = line ? Color::hex(0xb8321f) : Color::hex(0xc9c7c0);
            const uint8_t rgb[] = {color.r, color.g, color.b};
            std::copy(rgb, rgb + 3, &cross.rgba[size_t(i) * 4]);
        }
        // At half a pixel a point, the 32 pixels become 64 points.
        s_missing = make(cross, 0.5f);
    }
    return s_missing;
}

std::string_view plain(std::string_view name)
{
    // One leading # goes, so that both spellings meet the same entries in the tables.
    return name.starts_with('#') ? name.substr(1) : name;
}

// Names may lack the extension; tables often do.
const Place* placeOf(std::string_view name)
{
    // "ui/seal" is tried as "ui/seal.png" too, but a dot anywhere in the name, even in a folder,
    // prevents it. The pointer holds until loadIndex() replaces the table.
    auto found = s_places.find(name);
    if (found == s_places.end() && name.find('.') == std::string_view::npos)
        found = s_places.find(std::string(name) + ".png");
    return found == s_places.end() ? nullptr : &found->second;
}

// Parts beyond the picture would be drawn from beside its page.
bool fit(const Frame::Cuts& cuts, Size size)
{
    return cuts.left + cuts.right <= size.width && cuts.top + cuts.bottom <= size.height;
}

// A picture in a file of its own: from an update, or on its way into the art build. What the index says of a
// picture of this name holds for it too.
std::shared_ptr<const Frame> loose(const Files::Path& file, const Place* place)
{
    const auto read = [file] { return decode(Files::readFile(file).value_or("")); };
    // Decoded here and now, because the size of the frame depends on it. The page gets this bitmap
    // as known and needn't read the file again; it keeps the function for when its copies have
    // gone.
    const auto bitmap = std::make_shared<const Bitmap>(read());
    if (bitmap->empty()) {
        logOnce(file.string() + " is damaged");
        return nullptr;
    }
    const float dense = place ? place->dense : 1;
    // An updated picture of 60 pixels whose place says two a point measures 30 points. Cuts from
    // the index are kept only if they still fit into that.
    const Size size{float(bitmap->width) / dense, float(bitmap->height) / dense};
    return std::make_shared<Frame>(Frame{std::make_shared<Frame::Page>(read, dense, bitmap), {}, size,
        place && fit(place->cuts, size) ? place->cuts : Frame::Cuts{}, dense});
}

std::shared_ptr<const Frame> make(std::string_view name)
{
    const Place* place = placeOf(name);
    // A damaged update gives no frame, and the search goes on with what the index has.
    if (const auto updated = s_updated.find(name); updated != s_updated.end())
        if (auto frame = loose(updated->second, place))
            return frame;
    if (place) {
        PageFile& page = s_pages[size_t(place->page)];
        // The part is told in shares of the page: 40 pixels from the edge of a page 64 wide reach
        // from 0 to 0.625. At two pixels a point the frame is 20 points wide.
        return std::make_shared<Frame>(Frame{pageOf(page, place->dense),
            {place->x / page.width, place->y / page.height, (place->x + place->width) / page.width,
                (place->y + place->height) / page.height},
            {place->width / place->dense, place->height / place->dense}, place->cuts, place->dense});
    }
    if (const auto file = Files::find(name))
        if (auto frame = loose(*file, nullptr))
            return frame;
    logOnce("no picture " + std::string(name));
    return missing();
}

// The page's size must not be below zero for any place to stand, so a page whose size was refused
// as -1 can hold none. The density is tested before it divides. That x and y aren't negative is
// for the caller to check.
bool stands(const Place& place, const PageFile& page)
{
    return place.width > 0 && place.height > 0 && place.x + place.width <= page.width
        && place.y + place.height <= page.height && place.dense >= 0.01f
        && fit(place.cuts, {place.width / place.dense, place.height / place.dense});
}

struct Index {
    ByName<Place> places;
    std::vector<PageFile> pages;
};

std::optional<Index> readIndex(const std::string& text)
{
    try {
        Index index;
        simdjson::dom::parser parser;
        const simdjson::dom::element all = parser.parse(text);
        // What is out of range, or not a number, becomes -1, so that one look at the smallest
        // value finds it. This also keeps the conversions to float and int within bounds.
        const auto pixels
            = [](double number) { return number >= 0 && number <= mostAcross ? float(number) : -1; };
        for (const simdjson::dom::array page : all["pages"].get_array())
            index.pages.push_back({std::string(page.at(0).get_string().value()), pixels(double(page.at(1))),
                pixels(double(page.at(2))), {}});
        for (const auto [name, value] : all["frames"].get_object()) {
            // In order: page, x, y, width, height, pixels a point, and the four cuts. What is left
            // out keeps its default, so five numbers mean one pixel a point and no cuts. Numbers
            // after the tenth are ignored.
            float n[10] = {0, 0, 0, 0, 0, 1};
            int count = 0;
            for (const double number : value.get_array())
                if (count < 10)
                    n[count++] = pixels(number);
            const Place place{int(n[0]), n[1], n[2], n[3], n[4], n[5], {n[6], n[7], n[8], n[9]}};
            // A wrong picture is left out alone, while text of the wrong structure throws and
            // costs the whole index. The test for negative values must come first, since the
            // page's number is used as an index right after it.
            if (*std::min_element(n, n + 10) >= 0 && size_t(place.page) < index.pages.size()
                && stands(place, index.pages[size_t(place.page)]))
                index.places[std::string(name)] = place;
            else
                logOnce("the index of pictures places " + std::string(name) + " wrongly");
        }
        return index;
    } catch (const simdjson::simdjson_error&) {
        return {};
    }
}

// Pictures that an update has put beside the index, under all names by which they can be found.
void findUpdated()
{
    std::error_code error;
    for (const Files::Path& folder : *Files::searchPaths()) {
        if (!folder.string().starts_with(Files::writableFolder().string()))
            continue;
        // With an error code, a folder that isn't there gives an empty loop instead of an
        // exception.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error)) {
            const Files::Path extension = entry.path().extension();
            if (extension == ".png" || extension == ".jpg")
                s_updated.try_emplace(entry.path().lexically_relative(folder).generic_string(), entry.path());
        }
    }
}

}

void readAhead(bool ahead)
{
    Frame::Page::readAhead(ahead);
}

// Frames that somebody still holds go on working, as they hold their pages themselves. The next
// question for a name reads the index again.
void forgetAll()
{
    s_updated.clear(), s_frames.clear(), s_greys.clear();
    s_recent.clear(), s_missing.reset(), s_white.reset();
    s_ready = false;
}

void loadIndex()
{
    forgetAll();
    // Also set when no index is found, or each picture would look for it again.
    s_ready = true;
    auto index = Files::load("res/frames.json", readIndex);
    if (!index)
        logOnce("no index of pictures: res/frames.json");
    s_places = index ? std::move(index->places) : ByName<Place>();
    s_pages = index ? std::move(index->pages) : std::vector<PageFile>();
    findUpdated();
}

void settle(float seconds, float pixelsPerPoint)
{
    if (!Frame::Page::settle(seconds, pixelsPerPoint))
        return;
    // By now no page is still being made for an opening screen. A worker that cuts from a page
    // nevertheless holds it by itself.
    const std::lock_guard lock(s_cutMutex);
    s_cut.clear();
}

void renew()
{
    // Pages that nobody shows are dropped first; otherwise renewAll() would read them again for
    // nothing.
    std::erase_if(s_recent, [](const auto& page) { return page.use_count() == 1; });
    Frame::Page::renewAll();
}

bool inPassing(const std::function<void()>& paint)
{
    return Frame::Page::inPassing(paint);
}

bool isIndex(const std::string& text)
{
    const std::optional<Index> index = readIndex(text);
    return index && !index->places.empty();
}

std::shared_ptr<const Frame> get(std::string_view asked)
{
    ready();
    const std::string_view name = plain(asked);
    // As long as somebody holds the frame, all who ask get the same one. After that it is made
    // anew, though its page may still be found in s_recent.
    auto& kept = s_frames[std::string(name)];
    auto frame = kept.lock();
    if (!frame)
        kept = frame = make(name);
    return frame;
}

// Goes by names and places alone; no picture is opened for it.
bool exists(std::string_view asked)
{
    ready();
    const std::string_view name = plain(asked);
    return placeOf(name) || s_updated.contains(name) || Files::find(name);
}

std::shared_ptr<const Frame> make(const Bitmap& bitmap, float dense)
{
    // The function holds a copy of the pixels, since there is no file to read them from when the
    // card has lost them.
    return std::make_shared<Frame>(Frame{std::make_shared<Frame::Page>([bitmap] { return bitmap; }), {},
        {float(bitmap.width) / dense, float(bitmap.height) / dense}, {}, dense});
}

std::shared_ptr<const Frame> grey(std::string_view asked)
{
    ready();
    const std::string_view name = plain(asked);
    auto& kept = s_greys[std::string(name)];
    if (auto frame = kept.lock())
        return frame;
    const Place* place = placeOf(name);
    if (!place)
        return get(name);
    // Runs later on a worker, so the place and the file's name are copied: the tables may be
    // others by then.
    const auto cut = [at = *place, file = "res/" + s_pages[size_t(place->page)].file] {
        const auto whole = pageToCut(file);
        const Bitmap& page = *whole;
        Bitmap part{int(at.width), int(at.height), {}};
        // The file may be smaller than the index says. Without this, the loop would read beyond
        // its pixels.
        if (page.empty() || at.x + at.width > float(page.width) || at.y + at.height > float(page.height))
            return Bitmap{};
        part.rgba.reserve(size_t(part.width) * size_t(part.height) * 4);
        for (int y = 0; y < part.height; y++)
            for (int x = 0; x < part.width; x++) {
                const uint8_t* p
                    = &page.rgba[(size_t(int(at.y) + y) * size_t(page.width) + size_t(int(at.x) + x)) * 4];
                // The weights add up to 256, so white stays 255, and full green becomes 255 * 150
                // / 256 = 149. Transparency is kept.
                const auto light = uint8_t((p[0] * 77 + p[1] * 150 + p[2] * 29) >> 8);
                part.rgba.insert(part.rgba.end(), {light, light, light, p[3]});
            }
        return part;
    };
    auto frame = std::make_shared<const Frame>(Frame{std::make_shared<Frame::Page>(cut), {},
        {place->width / place->dense, place->height / place->dense}, place->cuts, place->dense});
    kept = frame;
    return frame;
}

std::shared_ptr<const Frame> white()
{
    if (!s_white)
        s_white = make({2, 2, std::vector<uint8_t>(16, 255)}, 1);
    return s_white;
}

Bitmap decode(std::string_view bytes)
{
    // The size is taken from the header before anything is unpacked, so that a huge picture costs
    // no memory.
    const Pixels size = sizeOf(bytes);
    if (!size.width || !size.height || float(std::max(size.width, size.height)) > mostAcross)
        return {};
    // Brings nothing for kinds of PNG that it doesn't read, and for JPEG; SDL_image gets those.
    if (auto png = readPng(bytes))
        return *std::move(png);
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    // The 1 makes SDL_image close the source, even when it fails.
    SDL_Surface* read = source ? IMG_Load_RW(source, 1) : nullptr;
    SDL_Surface* surface = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(read);
    if (!surface)
        return {};
    Bitmap bitmap{surface->w, surface->h, std::vector<uint8_t>(size_t(surface->w) * size_t(surface->h) * 4)};
    // Row by row, since a surface's rows may be longer than their pixels.
    for (int y = 0; y < surface->h; y++)
        std::copy_n(static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch, surface->w * 4,
            &bitmap.rgba[size_t(y) * size_t(surface->w) * 4]);
    SDL_FreeSurface(surface);
    return bitmap;
}

std::string encodePng(const Bitmap& bitmap)
{
    // The surface borrows the bitmap's pixels, which are only read here, so the bitmap must
    // outlive it.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(bitmap.rgba.data()),
        bitmap.width, bitmap.height, 32, bitmap.width * 4, SDL_PIXELFORMAT_RGBA32);
    // The stream can't grow. This has room for the bare pixels and 64 KB more; what doesn't fit
    // makes the saving fail, and the result is empty.
    std::vector<char> room(size_t(bitmap.width) * size_t(bitmap.height) * 4 + 65536);
    SDL_RWops* out = SDL_RWFromMem(room.data(), int(room.size()));
    std::string png;
    // The 0 leaves the stream open, because its position afterwards is the length of the file.
    if (surface && out && IMG_SavePNG_RW(surface, out, 0) == 0)
        png.assign(room.data(), size_t(SDL_RWtell(out)));
    if (out)
        SDL_RWclose(out);
    SDL_FreeSurface(surface);
    return png;
}

}
