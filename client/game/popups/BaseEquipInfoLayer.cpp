#include "game/popups/BaseEquipInfoLayer.h"

#include "data/data_item_item.h"
#include "data/data_taozhuang_taozhuang.h"
#include "engine/Row.h"
#include "game/common.h"

#include "layouts/equip/suit_info.h"
#include "layouts/equip/suit_item.h"

namespace {

std::string titleOf(ITEM_TYPE type)
{
    return type == ITEM_TYPE::wuxue ? "@KungfuInfo" : type == ITEM_TYPE::zhenqi ? "@zhenqixx" : "@EquitInfo";
}

// --- Its set ---

// Two a line, behind the number of pieces that have to be worn.
void addBonuses(InfoWindow::Section& section, int worn, const Values<int>& natures, const Values<int>& values)
{
    const auto bonus = [&](size_t i) {
        return i < natures.size()
            ? ResMgr::getNatureName(natures[i]) + "+" + ResMgr::getNatureValue(natures[i], values[i])
            : "";
    };
    for (size_t i = 0; i < natures.size(); i += 2) {
        auto line = std::make_unique<Row>();
        const EquipSuitItemLayout layout(*line);
        layout.titleLabel.setText(i == 0 ? common::getLanguageString("@EquitNumber", worn) : "");
        layout.nature[0]->setText(bonus(i));
        layout.nature[1]->setText(bonus(i + 1));
        section.rows.push_back(std::move(line));
    }
}

// Grey, since nobody wears them here.
std::unique_ptr<Node> pieces(const Values<int>& members)
{
    auto row = std::make_unique<Row>();
    const EquipSuitInfoLayout layout(*row);
    for (size_t i = 0; i < layout.member.size(); i++)
        layout.member[i]->refresh(Icon::Look{.type = ITEM_TYPE::zhuangbei, .id = members[i], .isGray = true});
    return row;
}

InfoWindow::Section suit(const data_taozhuang_taozhuang& suit)
{
    InfoWindow::Section section{suit.name};
    addBonuses(section, 2, suit.nature1, suit.num1);
    addBonuses(section, 3, suit.nature2, suit.num2);
    addBonuses(section, 4, suit.nature3, suit.num3);
    section.rows.push_back(pieces(suit.member));
    return section;
}

InfoWindow::Params contents(const data_item_item& item, ItemInformation::Counter counter)
{
    const ITEM_TYPE type = ITEM_TYPE(item.type);
    InfoWindow::Params all{.title = titleOf(type),
        .type = type,
        .id = item.id,
        .name = item.name,
        .level = "0",
        .counter = counter};
    InfoWindow::Facts natures{1};
    for (size_t i = 0; i < item.arr_nature.size(); i++)
        natures.facts.push_back({ResMgr::getNatureName(item.arr_nature[i]),
            "+" + ResMgr::getNatureValue(item.arr_nature[i], item.arr_value[i])});
    if (!natures.facts.empty())
        all.facts.push_back(std::move(natures));
    all.sections.push_back(InfoWindow::text("@Abstract", item.describe));
    if (item.Suit)
        all.sections.push_back(suit(table<data_taozhuang_taozhuang>()[*item.Suit]));
    return all;
}

}

BaseEquipInfoLayer::BaseEquipInfoLayer(const data_item_item& item, ItemInformation::Counter counter)
    : InfoWindow(contents(item, counter))
{
}
