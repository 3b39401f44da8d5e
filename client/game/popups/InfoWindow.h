// A window about one thing: its picture, its facts beside it, and below what there is to read. It is as high
// as what it holds, up to the screen; then the texts scroll.
#pragma once

#include "game/popups/ItemInformation.h"
#include "utility/ShadeLayer.h"

#include "layouts/public/info_window.h"

// Puts texts into their view. When there are more than fit, they scroll and fade out at its foot. Who was
// reading goes on where he was.
void showTexts(Scroll&, Node& texts, Node& fade);

class InfoWindow : public ShadeLayer {
public:
    struct Fact {
        std::string caption, value;
    };
    struct Facts {
        int across;  // So many beside each other.
        std::vector<Fact> facts;
    };
    struct Section {
        std::string heading;
        std::vector<std::unique_ptr<Node>> rows;
    };
    struct Params {
        std::string title;
        ITEM_TYPE type;
        int64_t id;  // Decides picture and stars.
        std::string name;
        std::string level;
        ItemInformation::Counter counter = {};
        std::vector<Facts> facts = {};
        std::vector<Section> sections = {};
        std::function<void()> change = {};  // With it a button leads to others for its place.
    };
    explicit InfoWindow(Params);

    static constexpr float rowWidth = 528;  // Of what stands in a section.
    static Section text(std::string_view heading, std::string_view text);

private:
    void showPicture(const Params&);
    void showName(const Params&);
    void addFacts(const Facts&);

    std::unique_ptr<Node> m_texts;  // Until the window, which is made for them, has taken them in.
    Node& m_frame;
    PublicInfoWindowLayout m_layout;
    float m_factsWidth = 0;
};
