// Explains a screen in a text that scrolls:
//     SplitDescLayer::open(HelpText::Quench);
//     SplitDescLayer::open(reply.rules, "@chongshengsm");
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/lianhualu/lianhualu_desc.h"

// Who has no entry of his own here names a row of data_message_message.
enum class HelpText {
    Melting = 1,
    Rebirth = 2,
    TreasureHunt = 3,
    TreasureDigging = 4,
    Escort = 5,
    Quench = 6,
    GroupPurchase = 7,
    FineGroupPurchase = 8,
    PetSummons = 9,
    PointsMall = 11,
    HeroPool = 12,
    PetPool = 13,
    Fishing = 37,
};

class SplitDescLayer final : public ShadeLayer {
public:
    static constexpr auto usualTitle = "@ActivityHelpTitle";

    explicit SplitDescLayer(HelpText);
    explicit SplitDescLayer(const std::string& text, const std::string& title = usualTitle);

    static void open(HelpText);
    static void open(const std::string& text, const std::string& title = usualTitle);

private:
    Node& m_frame;
    LianhualuLianhualuDescLayout m_layout;
};
