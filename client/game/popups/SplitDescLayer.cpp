/*
 * Fills a window with a title and a help text, and lets the text scroll if it is too tall. A
 * HelpText is first turned into both strings by helpOf(), which reads one of two tables; a caller
 * with a text of his own skips that step. Both ways meet in the second constructor, which lays out
 * the text.
 */
#include "game/popups/SplitDescLayer.h"

#include "data/Texts.h"
#include "data/data_message_message.h"
#include "data/data_ui_ui.h"

namespace {

struct Help {
    std::string title, text;
};

Help message(int row, const std::string& title = SplitDescLayer::usualTitle)
{
    return {title, table<data_message_message>().get(row).text};
}

// The numbers of the kinds are mostly not rows: Melting is 1 but reads row 11. A kind that breaks
// out of the switch uses its own number, as Fishing does with row 37. Without a default, compilers
// can warn of a kind that was forgotten.
Help helpOf(HelpText kind)
{
    constexpr int escort = 9;  // Of data_ui_ui.
    switch (kind) {
    case HelpText::Melting:
        return message(11, "@lianhuasm");
    case HelpText::Rebirth:
        return message(12, "@chongshengsm");
    case HelpText::TreasureHunt:
        return message(21);
    case HelpText::TreasureDigging:
        return message(23);
    case HelpText::Escort:
        return {"@yabiaosm", table<data_ui_ui>().get(escort).content};
    case HelpText::Quench:
        return message(25, "@cuiliansm");
    case HelpText::GroupPurchase:
        return message(26, "@changxiaotg");
    case HelpText::FineGroupPurchase:
        return message(27, "@haohuatg");
    case HelpText::PetSummons:
        return message(31);
    case HelpText::PointsMall:
        return message(32);
    case HelpText::HeroPool:
        return message(35);
    case HelpText::PetPool:
        return message(36);
    case HelpText::Fishing:
        break;
    }
    return message(int(kind));
}

}

// The two temporaries live until the other constructor has finished, so its references stay valid.
SplitDescLayer::SplitDescLayer(HelpText kind)
    : SplitDescLayer(helpOf(kind).text, helpOf(kind).title)
{
}

SplitDescLayer::SplitDescLayer(const std::string& text, const std::string& title)
    : m_frame(addFrame({540, 420}))
    , m_layout(m_frame)
{
    // The title is a key to be looked up, while the text is passed on as it is.
    m_layout.title.setText(common::wordsOf(title));
    m_layout.descLabel.setText(text);
    m_layout.closeBtn.onTap([this] { close(); });

    Scroll& view = m_layout.scrollView;
    // Measured after setText, as the height depends on the text.
    const float height = m_layout.descLabel.size().height;
    const bool scrolls = height > view.size().height;
    const float below = scrolls ? m_layout.fade.size().height : 0;  // The last line comes out of the shadow.
    // The content is never lower than the view. With a view of 300 and a fade of 40, a text of 500
    // makes 540, and one of 280 makes 300 without a fade.
    view.setContentSize({view.size().width, std::max(height + below, view.size().height)});
    // Hung from its top edge at the top of the content, so a short text begins at the top and
    // leaves its gap below.
    m_layout.descLabel.setAnchor(0, 1);
    m_layout.descLabel.setPosition(0, view.contentSize().height);
    view.toTop();
    m_layout.fade.setVisible(scrolls);
}

void SplitDescLayer::open(HelpText kind)
{
    openPopup(std::make_unique<SplitDescLayer>(kind));
}

void SplitDescLayer::open(const std::string& text, const std::string& title)
{
    openPopup(std::make_unique<SplitDescLayer>(text, title));
}
