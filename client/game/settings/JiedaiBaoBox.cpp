/*
 * Fills a scrolling window from two table rows, one with the words and one with the gifts, and has
 * a button that opens the partner's page. All of it happens in the constructor, and the text comes
 * first because its height sets the size of what scrolls.
 */
#include "game/settings/JiedaiBaoBox.h"

#include "data/data_daojuku_daojuku.h"
#include "data/data_message_message.h"
#include "data/data_url.h"
#include "engine/Device.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"

JiedaiBaoBox::JiedaiBaoBox(Game& game)
    : m_frame(addFrame({600, 470}))
    , m_layout(m_frame)
{
    constexpr int description = 33, gifts = 11;
    Label& text = m_layout.descLabel;
    text.setText(table<data_message_message>()[description].text);
    // With a view 520 wide and a text 800 high the content is 520 by 800, and contentView goes to
    // (260, 800), the middle of its upper edge.
    const Size content{m_layout.scrollView.size().width, text.size().height};
    m_layout.scrollView.setContentSize(content);
    m_layout.scrollView.toTop();
    m_layout.descView.setSize(content);
    m_layout.contentView.setPosition(content.width / 2, content.height);

    const auto& row = table<data_daojuku_daojuku>()[gifts];
    std::vector<RewardEntry> entries;
    // The three arrays run in parallel: one index gives type, id and amount of a gift.
    for (size_t i = 0; i < row.arr_item.size(); i++)
        entries.push_back({.type = ITEM_TYPE(row.arr_type[i]), .id = row.arr_item[i], .num = row.arr_num[i]});
    m_layout.rewardInfoNode.add<RewardItemGroup>(game, m_layout.rewardInfoNode.size()).refresh(entries);

    // SettingLayer hides the button to this box while the address is empty.
    m_layout.gotoBtn.onTap([] { Device::open(settings<data_url>().PROMOTION_URL); });
    m_layout.closeBtn.onTap([this] { close(); });
    popUp(m_frame);
}
