// The battle with SDL alone: everything is worked out in place, with one array of corners a texture. As fast
// as it can be without an engine.
#include "Assets.h"
#include "Battle.h"
#include "Bench.h"
#include "Show.h"

#include "engine/Utf8.h"

#include <SDL.h>
#include <SDL_image.h>

#include <fstream>
#include <unordered_map>

namespace {

// Width and height are those of the whole texture in pixels; put() needs them to turn pixels into
// fractions.
struct Picture {
    SDL_Texture* texture;
    float width, height;
};

// The first four are the letter's part of the font page. Left and top lead from the pen to its
// upper left corner, and advance moves the pen on to the next letter, all in pixels.
struct Letter {
    float x, y, width, height, left, top, advance;
};

// The constructor opens the window, load() must follow once, and then comes one call a frame. An
// object serves either draw() or drawLines(): the latter throws away the text that load() wrote
// and draw() relies on.
class ByHand {
public:
    ByHand()
    {
        // The hint counts only for renderers made after it.
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_Init(SDL_INIT_VIDEO);
        SDL_Window* window = SDL_CreateWindow("", 0, 0, Battle::width, Battle::height, SDL_WINDOW_OPENGL);
        m_renderer = SDL_CreateRenderer(window, -1, 0);
    }

    void load()
    {
        // SDL gives a texture the quality that is set when it is made, so this stands before the
        // first read().
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        for (int i = 0; i < Battle::backs; i++)
            m_backs.push_back(read("back" + std::to_string(i) + ".png"));
        m_atlas = read("atlas.png"), m_page = read("font.png"), m_dot = read("spark.png");
        // Sparks add their light to what is below them.
        SDL_SetTextureBlendMode(m_dot.texture, SDL_BLENDMODE_ADD);
        readLetters();
        // Two triangles for four corners: quad 2 gives 8, 9, 10 and 8, 10, 11. All textures share
        // this list. The longest text, 200 lines of five letters, needs just these 1000 quads; a
        // longer array of corners would need more here.
        for (int quad = 0; quad < 1000; quad++)
            for (const int corner : {0, 1, 2, 0, 2, 3})
                m_indices.push_back(quad * 4 + corner);
        // Labels that stay are written first, so that their corners form the front of m_text and
        // placeNumbers() can cut off what is behind.
        for (const Battle::Label& label : m_battle.labels)
            if (!label.counts)
                write(label.text, label.place);
        m_still = m_text.size();
        // These get their full size now, because placeCards() and placeSparks() write through a
        // pointer and never add a corner.
        m_cards.resize(m_battle.cards.size() * m_battle.cards[0].size() * 4);
        m_sparks.resize(m_battle.sparks.size() * 4);
    }

    void draw(int frame)
    {
        const float t = float(frame) / 60;
        // A frame stands for a sixtieth of a second, however long it really takes, so frame 300
        // shows the battle at 5 s on any machine.
        placeCards(t), placeNumbers(frame), placeSparks(t);
        SDL_RenderClear(m_renderer);
        const SDL_Rect clip{0, 0, Battle::width, Battle::height};
        SDL_RenderSetClipRect(m_renderer, &clip);
        for (const Picture& back : m_backs)
            SDL_RenderCopy(m_renderer, back.texture, nullptr, nullptr);
        // The order is what lies on top: letters over cards, sparks over both. Each texture takes
        // one call.
        draw(m_atlas, m_cards), draw(m_page, m_text), draw(m_dot, m_sparks);
        // SDL gathers its calls; flushing sends them on while showFrames still counts the time as
        // drawing.
        SDL_RenderFlush(m_renderer);
    }

    void drawLines(int frame)
    {
        // Nothing is kept from the frame before but the memory, as every line shows another text.
        m_text.clear();
        for (int i = 0; i < Battle::lines; i++)
            write(m_battle.line(i, frame), Battle::placeOfLine(i));
        SDL_RenderClear(m_renderer);
        draw(m_page, m_text);
        SDL_RenderFlush(m_renderer);
    }

private:
    Picture read(const std::string& name)
    {
        SDL_Texture* texture = IMG_LoadTexture(m_renderer, (assetFolder() / name).c_str());
        // If the query leaves them alone, put() divides by 1 and not by 0.
        int width = 1, height = 1;
        SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
        return {texture, float(width), float(height)};
    }

    // A letter is kept only when all eight numbers were found, which passes over the file's other
    // lines. Spaces in the form match any number of spaces in the line.
    void readLetters()
    {
        std::ifstream file(assetFolder() / "font.fnt");
        int id = 0;
        Letter l{};
        for (std::string line; std::getline(file, line);)
            if (std::sscanf(line.c_str(),
                    "char id=%d x=%f y=%f width=%f height=%f xoffset=%f yoffset=%f xadvance=%f", &id, &l.x,
                    &l.y, &l.width, &l.height, &l.left, &l.top, &l.advance)
                == 8)
                m_letters[char32_t(id)] = l;
    }

    void draw(const Picture& picture, const std::vector<SDL_Vertex>& corners)
    {
        // Four corners make six indices: the 1200 corners of 300 cards' pictures use the first
        // 1800.
        SDL_RenderGeometry(m_renderer, picture.texture, corners.data(), int(corners.size()), m_indices.data(),
            int(corners.size()) / 4 * 6);
    }

    // u and v come in pixels of the page and are stored as fractions of it, from 0 to 1.
    static void put(SDL_Vertex& to, float x, float y, SDL_Color color, float u, float v, const Picture& page)
    {
        to = {{x, y}, color, {u / page.width, v / page.height}};
    }

    // `place` is a copy and serves as the pen. A character that the font lacks gets an empty
    // Letter from the map: four corners on one point, and the pen stays where it is.
    void write(std::string_view text, Vec2 place)
    {
        const SDL_Color white{255, 255, 255, 255};
        for (size_t at = 0; at < text.size();) {
            const Letter& l = m_letters[Utf8::next(text, at)];
            const float left = place.x + l.left, top = place.y + l.top, right = left + l.width,
                        bottom = top + l.height;
            const size_t first = m_text.size();
            m_text.resize(first + 4);
            put(m_text[first], left, top, white, l.x, l.y, m_page);
            put(m_text[first + 1], right, top, white, l.x + l.width, l.y, m_page);
            put(m_text[first + 2], right, bottom, white, l.x + l.width, l.y + l.height, m_page);
            put(m_text[first + 3], left, bottom, white, l.x, l.y + l.height, m_page);
            place.x += l.advance;
        }
    }

    // Goes back to the still labels and writes the numbers anew behind them. A number stays below
    // 100000, so it has five digits at most.
    void placeNumbers(int frame)
    {
        m_text.resize(m_still);
        for (size_t i = 0; i < m_battle.labels.size(); i++)
            if (m_battle.labels[i].counts) {
                char digits[12];
                const int length
                    = std::snprintf(digits, sizeof digits, "%d", Battle::Label::number(int(i), frame));
                write({digits, size_t(length)}, m_battle.labels[i].place);
            }
    }

    // One pass is enough, since a parent comes before its children in the card. `places` is used
    // again for every card, as parents are never of another one.
    void placeCards(float t)
    {
        struct Place {  // Scaled alike both ways: x' = a x - b y, y' = b x + a y.
            float a, b, x, y, opacity;
        };
        std::array<Place, 25> places;
        SDL_Vertex* corner = m_cards.data();
        for (const auto& card : m_battle.cards)
            for (size_t n = 0; n < card.size(); n++, corner += 4) {
                const Battle::Sprite& s = card[n];
                const float angle = s.angle(s.turning(t)), scale = s.scale(s.scaling(t));
                // Turning and scaling in one: a and b are the cosine and sine times the scale.
                const float a = std::cos(angle) * scale, b = std::sin(angle) * scale;
                Place p{a, b, s.place.x, s.place.y, s.opacity(s.fading(t))};
                if (s.parent >= 0) {
                    const Place& o = places[size_t(s.parent)];
                    // The child's turn and scale are multiplied with the parent's, and its place
                    // is turned and scaled by the parent before the parent's place is added. With
                    // a parent of a = 0, b = 1 at (120, 150), a child at (28, -40) comes to (160,
                    // 178).
                    p = {o.a * a - o.b * b, o.b * a + o.a * b, o.a * p.x - o.b * p.y + o.x,
                        o.b * p.x + o.a * p.y + o.y, o.opacity * p.opacity};
                }
                places[n] = p;
                const float width = s.place.width, height = s.place.height, u = s.cell.x, v = s.cell.y;
                // Half the width and half the height, each as a turned arrow: (ax, bx) leads to
                // the right edge, (-by, ay) to the lower one. The four corners are their sums and
                // differences.
                const float ax = p.a * width / 2, bx = p.b * width / 2, ay = p.a * height / 2,
                            by = p.b * height / 2;
                // Every opacity is between 0.6 and 1, so the product with the parent's stays in
                // the range of a byte.
                const SDL_Color color{255, 255, 255, uint8_t(p.opacity * 255)};
                put(corner[0], p.x - ax + by, p.y - bx - ay, color, u, v, m_atlas);
                put(corner[1], p.x + ax + by, p.y + bx - ay, color, u + width, v, m_atlas);
                put(corner[2], p.x + ax - by, p.y + bx + ay, color, u + width, v + height, m_atlas);
                put(corner[3], p.x - ax - by, p.y - bx + ay, color, u, v + height, m_atlas);
            }
    }

    // Each spark is worked out from the time alone, with nothing kept between frames. Its corners
    // take the whole picture, so their fractions are plain 0 and 1 and put() isn't needed.
    void placeSparks(float t)
    {
        SDL_Vertex* corner = m_sparks.data();
        for (const Battle::Spark& spark : m_battle.sparks) {
            const auto [middle, opacity] = spark.at(t);
            const float half = spark.size / 2;
            const SDL_Color color{255, uint8_t(spark.green * 255), 76, uint8_t(opacity * 255)};
            corner[0] = {{middle.x - half, middle.y - half}, color, {0, 0}};
            corner[1] = {{middle.x + half, middle.y - half}, color, {1, 0}};
            corner[2] = {{middle.x + half, middle.y + half}, color, {1, 1}};
            corner[3] = {{middle.x - half, middle.y + half}, color, {0, 1}};
            corner += 4;
        }
    }

    const Battle m_battle;
    SDL_Renderer* m_renderer = nullptr;
    std::vector<Picture> m_backs;
    Picture m_atlas{}, m_page{}, m_dot{};
    std::unordered_map<char32_t, Letter> m_letters;
    std::vector<SDL_Vertex> m_cards, m_text, m_sparks;
    std::vector<int> m_indices;
    size_t m_still = 0;  // Text before here never changes.
};

const Bench byHand(
    "scene-by-hand",
    [] {
        // Made and loaded before showFrames, which needs the window. Loading therefore counts for
        // the first picture, but not for the cost of a frame.
        ByHand battle;
        battle.load();
        showFrames([&](int frame) { battle.draw(frame); });
    },
    Bench::Only);

const Bench linesByHand(
    "lines-by-hand",
    [] {
        ByHand page;
        page.load();
        showFrames([&](int frame) { page.drawLines(frame); });
    },
    Bench::Only);

}
