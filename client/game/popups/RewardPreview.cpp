/*
 * Lists titled rows of rewards in a popup. The layer owns the rows for as long as it is open, and
 * the list fills its PreviewRow cells from them by index. Each cell keeps a copy of its rewards,
 * so that a press on an icon finds the entry to open.
 */
#include "game/popups/RewardPreview.h"

#include "data/Texts.h"
#include "game/popups/ItemInformation.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/huashan/huashan_reward_item.h"
#include "layouts/reward/normal_reward_bg.h"

namespace {

class PreviewRow final : public Node {
public:
    explicit PreviewRow(Game& game)
    {
        for (size_t i = 0; i < m_layout.icon.size(); i++)
            addPressListener(
                *m_layout.icon[i], [this, &game, i] { ItemInformation::open(game, m_rewards.at(i)); });
    }
    void refresh(const RewardPreview::Row& row)
    {
        m_rewards = row.rewards;
        m_layout.titleLabel.setText(row.title);
        for (size_t i = 0; i < m_layout.icon.size(); i++) {
            // A cell may have shown a longer row before, so icons without a reward are hidden.
            // Rewards beyond the last icon aren't shown.
            m_layout.icon[i]->setVisible(i < m_rewards.size());
            if (i < m_rewards.size())
                m_layout.icon[i]->refresh(m_rewards[i]);
        }
    }

private:
    std::vector<RewardEntry> m_rewards;
    HuashanHuashanRewardItemLayout m_layout{*this};
};

class PreviewLayer final : public ShadeLayer {
public:
    PreviewLayer(Game& game, RewardPreview preview)
        : m_rows(std::move(preview.rows))
    {
        constexpr float captionHeight = 34;
        m_layout.titleLabel.setText(common::wordsOf(preview.title));
        m_layout.captionLabel.setVisible(!preview.caption.empty());
        m_layout.captionLabel.setText(common::wordsOf(preview.caption));
        // Makes room for the caption, and has to come before addRows, which is given the list's
        // view.
        if (!preview.caption.empty())
            m_layout.listView.setSize(
                m_layout.listView.size().width, m_layout.listView.size().height - captionHeight);
        addRows<PreviewRow>(
            m_layout.listView, int(m_rows.size()),
            [this](PreviewRow& row, int i) { row.refresh(m_rows[size_t(i)]); },
            [&game] { return std::make_unique<PreviewRow>(game); });
        m_layout.tag_close.onTap([this] { close(); });
        popUp(m_layout.window);
    }

private:
    const std::vector<RewardPreview::Row> m_rows;
    RewardNormalRewardBgLayout m_layout{*this};
};

}

void openRewardPreview(Game& game, RewardPreview preview)
{
    openPopup(std::make_unique<PreviewLayer>(game, std::move(preview)));
}
