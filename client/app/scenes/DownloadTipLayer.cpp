/*
 * Fills the update dialog with the size of the download and leaves it one button, moved to the
 * middle. A tap takes the layer away and then calls what the caller gave.
 */
#include "app/scenes/DownloadTipLayer.h"

#include "data/Texts.h"
#include "utility/Motion.h"
#include "utility/richtext/richText.h"

std::string sizeText(int64_t bytes)
{
    constexpr int64_t kilo = 1024, mega = kilo * kilo;
    char text[32];
    // Kilobytes are cut, not rounded: 1536 gives 1KB and 1048575 gives 1023KB. Negative sizes are
    // shown as 0B.
    if (bytes >= mega)
        std::snprintf(text, sizeof text, "%.2fM", double(bytes) / double(mega));
    else if (bytes >= kilo)
        std::snprintf(text, sizeof text, "%dKB", int(bytes / kilo));
    else
        std::snprintf(text, sizeof text, "%dB", int(std::max<int64_t>(0, bytes)));
    return text;
}

DownloadTipLayer::DownloadTipLayer(int64_t bytes, std::function<void()> accepted)
{
    Node& area = *m_layout.update_tip[1];
    m_layout.update_tip[0]->hide();
    area.show();
    auto words
        = getRichText(common::getLanguageString("@ToUpdateTips", sizeText(bytes)), area.size().width * 0.9f);
    words->setPosition(10, words->size().height);
    area.add(std::move(words));
    popUp(m_layout.tag_bg);
    m_layout.cancelBtn.hide();
    m_layout.confirmBtn.setPosition((m_layout.tag_bg.size().width - m_layout.confirmBtn.size().width) / 2,
        m_layout.confirmBtn.position().y);
    m_layout.confirmBtn.onTap([this, accepted = std::move(accepted)] {
        // A second tap must not start the update twice.
        m_layout.confirmBtn.disable();
        hide();
        // Waits until the tap has been dealt with, so the button isn't removed inside its own
        // handler.
        after(1ms, [this, accepted] {
            // remove() may destroy the layer and this function with it, so the copy on the stack
            // is what gets called.
            const auto go = accepted;
            remove();
            go();
        });
    });
}
