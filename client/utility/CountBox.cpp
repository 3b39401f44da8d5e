/*
 * Lets the player step a count up and down and hands it over when he confirms. Fixed params are
 * wrapped into an offer that returns them unchanged, so there is one path for both: the offer is
 * asked at the start, every second and again before the answer. Each change clamps the count and
 * then redraws the labels from m_params and m_count.
 */
#include "utility/CountBox.h"

#include "data/Texts.h"
#include "utility/Motion.h"
#include "utility/TipLabel.h"

void CountBox::open(Params params, const Node& owner, Chosen chosen)
{
    open([params = std::move(params)] { return params; }, owner, std::move(chosen));
}

void CountBox::open(Offer offer, const Node& owner, Chosen chosen)
{
    openPopup(std::make_unique<CountBox>(owner, std::move(offer), std::move(chosen)));
}

// The order of the members counts: m_offer is called to fill m_params, whose cost then decides the
// height of the frame.
CountBox::CountBox(const Node& owner, Offer offer, Chosen chosen)
    : m_owner(owner.life().watch())
    , m_offer(std::move(offer))
    , m_params(m_offer())
    , m_chosen(std::move(chosen))
    , m_frame(addFrame({500, m_params.cost ? 410.f : 360.f}))
    , m_layout(m_frame)
{
    m_layout.costNode.setVisible(bool(m_params.cost));
    const std::pair<Button*, int> steps[]{{&m_layout.add1Btn, 1}, {&m_layout.add10Btn, 10},
        {&m_layout.reduce1Btn, -1}, {&m_layout.reduce10Btn, -10}};
    for (const auto& [button, step] : steps) {
        button->setInterval({});
        button->onTap([this, by = step] { change(by); });
    }
    m_layout.confirmBtn.onTap([this] { confirm(); });
    for (Button* refuse : {&m_layout.cancelBtn, &m_layout.closeBtn})
        refuse->onTap([this] { close(); });
    // The count starts at 0, and this makes it 1. Where most is 0 it stays 0 and the tip appears
    // at once.
    change(1);
    every(1s, [this] { look(); });
    popUp(m_frame);
}

bool CountBox::look()
{
    // Before the offer is asked, as it may use the owner.
    if (m_owner.expired()) {
        close();
        return false;
    }
    m_params = m_offer();
    // First up to 1, then down to most: a count of 20 becomes 10 when most falls to 10, and a
    // count of 0 becomes 1 when there is something again.
    if (m_params.most != 0)
        m_count = std::max(m_count, 1);
    if (m_params.most >= 0)
        m_count = std::min(m_count, m_params.most);
    show();
    return true;
}

void CountBox::change(int by)
{
    // Only for who is at the limit already: from 21 of 25, ten more give 25 without a tip. A most
    // of -1 never equals the count.
    if (by > 0 && m_count == m_params.most)
        show_tip_label(m_params.beyond);
    m_count += by;
    if (by < 0)
        m_count = std::max(m_count, 1);
    if (m_params.most >= 0)
        m_count = std::min(m_count, m_params.most);
    show();
}

void CountBox::show()
{
    m_layout.nameLabel.setText(common::wordsOf(m_params.name));
    m_layout.haveLabel.setText(common::wordsOf(m_params.have));
    m_layout.haveLabel.setVisible(!m_params.have.empty());
    m_layout.coin.setPicture(m_params.coin);
    if (constexpr float s_side = 40;
        m_layout.coin.size().height > s_side)  // Some money has no small picture.
        m_layout.coin.setSize(s_side, s_side);
    m_layout.countLabel.setText(std::to_string(m_count));
    if (m_params.cost)
        m_layout.costLabel.setText(std::to_string(m_params.cost(m_count)));
}

void CountBox::confirm()
{
    // Limit, price and money are renewed here, so the answer goes by what holds now and not a
    // second ago.
    if (!look())
        return;
    if (m_count == 0)
        return show_tip_label(m_params.beyond);
    if (m_params.cost && m_params.cost(m_count) > m_params.money)
        return show_tip_label(m_params.tooDear);
    // m_chosen and m_count are read after this, so the box must live on until confirm() returns.
    close();
    m_chosen(m_count);
}
