// A skeletal figure: cards, effects, particles and shows. Its file is res/figures/<name>.json.
#pragma once

#include "engine/Node.h"

#include <string>
#include <string_view>
#include <vector>

class FigureData;

class Figure : public Node {
public:
    explicit Figure(std::string_view name = {});
    ~Figure() override;

    // Starts a movement by name or place; the first one is the default. Loops when its file says so, or when
    // asked to.
    void play(std::string_view movement = {}, bool loop = false);
    void play(int movement, bool loop = false);
    void stop();  // Stands still where it is.
    bool playing() const { return m_playing; }
    void setPace(float pace) { m_pace = pace; }
    void showFrame(float frame);  // Any moment, without playing.
    std::string_view movement() const;
    float length() const;  // Of the movement, in seconds at pace 1.
    int count(std::string_view event) const;  // How often the movement reports it.

    // Goes along with a bone, drawn where the bone stands in the order. Owned by the figure.
    Node& hang(std::unique_ptr<Node>, std::string_view bone);

    static void forget();  // Data of figures that nobody shows.

    Signal<const std::string&> event;  // Every one that a frame passes, in order.
    Signal<> completed;  // The end, or each round of a loop.

protected:
    void update(float seconds) override;
    void paintInside(Canvas&, const Look&) override;

private:
    struct Bone;
    struct Hook;
    void pose();
    void report(float from, float to);
    void start(int movement, bool upsideDown, bool loop);

    std::shared_ptr<const FigureData> m_data;
    std::vector<Bone> m_bones;
    std::vector<Hook*> m_hooks;
    int m_movement = 0;
    float m_frame = 0, m_played = 0, m_pace = 1;  // The frame shown; frames since the start, for particles.
    bool m_playing = false, m_loop = false, m_upsideDown = false, m_posed = false;
};
