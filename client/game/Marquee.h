// The line of news along the top of most screens: what players have done, what the operators say, and tips
// when nothing happens. There is one for the whole run; each screen shows it where the one before left off.
#pragma once

#include "engine/Row.h"
#include "network/messages/broad.h"
#include "network/messages/usr.h"

#include <deque>

class Game;
class MarqueeView;

class Marquee {
public:
    explicit Marquee(Game&);

    // What the player himself has just done is told next.
    void showPlayerGetHero(const std::string& hero, int star);
    void showHeroLevelUp(const std::string& hero, int star, int cls);
    void showPlayerGetPet(const std::string& pet, int star);
    void showPlayerGetSkill(const std::string& book, int star);

    const Life& life() const { return m_life; }

private:
    friend MarqueeView;
    using Template = Broadcast::LineTemplate;
    using Value = HeartReply::Line::Value;
    struct Piece {
        std::string text;
        Color color;
        bool operator==(const Piece&) const = default;
    };
    using Line = std::vector<Piece>;
    struct Repeated {
        Line line;
        int rate, weight;
        int64_t left;  // Seconds.
    };

    void load();
    void take(std::vector<Template>);
    void askOperators();
    void tell(int id, std::vector<Value>);
    void queueDue();
    void queueRepeated();
    static Line build(const Template&, const std::vector<Value>&, const HeartReply::Colour&);

    void advance(float seconds, float width, float room);
    void tick();
    void next();

    Game& m_game;
    Life m_life;
    std::vector<Template> m_templates;
    std::vector<Line> m_idle;
    std::deque<Line> m_queue;
    std::vector<Repeated> m_urgent;  // Before the queue, the lowest weight first.
    std::vector<HeartReply::Line> m_waiting;
    std::vector<Repeated> m_operators;

    const MarqueeView* m_shownBy = nullptr;
    Line m_line;  // That runs now.
    int m_number = 0;  // How many have run.
    float m_x = 0;  // Its left end, counted from the left.
    float m_second = 0;
    int m_seconds = 0;
};

// Shows it; time passes for the marquee only while somebody does.
class MarqueeView final : public Node {
public:
    MarqueeView(Marquee&, Size, Node& band);  // What it runs on is there as long as something runs.

protected:
    void onEnter() override;
    void onExit() override;
    void update(float seconds) override;

private:
    void show();

    Marquee& m_marquee;
    Node& m_band;
    Row& m_pieces;
    int m_shown = -1;
};
