/*
 * Builds the rows that tell of talents, skills, fates and sets from the data tables. Each function
 * fills a row through its layout and hands the row to the caller; the layout objects of skills,
 * fates and sets are only needed while filling. TalentRow keeps its layout instead, because offer,
 * lock or finish change the row after it was made. Widths are set before texts are measured, since
 * the wrapping decides the height.
 */
#include "game/popups/InfoRows.h"

#include "data/Texts.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "utility/Things.h"

#include "layouts/equip/suit_info.h"
#include "layouts/equip/suit_item.h"
#include "layouts/hero/hero_jiban_item.h"
#include "layouts/hero/hero_skill_item.h"

// --- Talents ---

TalentRow::TalentRow(int tree, int level, float width, For whom)
    : m_learned(level > 0)
    , m_layout(open(tree, level, width, whom))
{
}

// The row is as high as its text, and its layout counts from the upper edge: the text comes first.
HeroHeroShentongInfoLayout TalentRow::open(int tree, int level, float width, For whom)
{
    // One colour for each type from 1 to 4. A type outside of that is clamped below: 0 takes the
    // first colour, 7 the last.
    static const std::array colours{0x9a2010, 0x23702f, 0x1c5eab, 0xa8590c};
    const auto& row = table<data_shentong_shentong>().get(tree);
    // Level 1 stands at index 0. A talent not learned yet, level 0, shows the text of level 1,
    // while its name still says 0.
    const auto& talent = table<data_talent_talent>().get(row.arr_talent[size_t(std::max(level, 1) - 1)]);
    // The owner's row keeps 104 free instead of 36, so its text wraps earlier and the row may be
    // higher.
    const float room = width - (whom == For::Owner ? 104 : 36);
    // Only for measuring: it has the same text and wrap width as descLabel, which doesn't exist
    // until the row has its size.
    Label text(talent.type, textStyle("body"));
    text.setWrapWidth(room);
    setSize(width, text.size().height + 58);
    HeroHeroShentongInfoLayout layout(*this);
    layout.nameItemName.setText(
        talent.name + "(" + std::to_string(level) + "/" + std::to_string(row.arr_talent.size()) + ")");
    layout.nameItemName.setColor(Color::hex(unsigned(colours[size_t(std::clamp(row.type, 1, 4) - 1)])));
    layout.descLabel.setWrapWidth(room);
    layout.descLabel.setText(talent.type);
    return layout;
}

// Opens the part with the cost and the button, which lock uses for its own words. The button keeps
// the given function.
void TalentRow::offer(int points, std::function<void()> raise)
{
    m_layout.cost.show();
    m_layout.costNum.setText(std::to_string(points));
    m_layout.upBtn.show();
    m_layout.upBtn.onTap(std::move(raise));
}

void TalentRow::lock(int cls)
{
    const Color grey = textStyle("quiet").color;
    // Only a talent without a level turns grey; one that is learned is in force and keeps its
    // colours while its next level is locked.
    if (!m_learned)
        for (Label* label : {&m_layout.nameItemName, &m_layout.descLabel})
            label->setColor(grey);
    m_layout.cost.show();
    m_layout.costHead.setText(common::getLanguageString("@UpgradeToUnlock", cls));
    // The sentence about the class fills costHead alone, so the number and the words behind it
    // have to go.
    m_layout.costNum.setText("");
    m_layout.costTail.hide();
    m_layout.upBtn.show();
    m_layout.upBtn.disable();
}

void TalentRow::finish()
{
    // Takes over the arrangement of lock, with its disabled button, and then replaces the
    // sentence. The class 0 is therefore never read by the player.
    lock(0);
    m_layout.costHead.setText(common::wordsOf("@SuperSkillLevelMax"));
    m_layout.costHead.setColor(textStyle("accent").color);
}

// --- Skills ---

std::unique_ptr<Node> skillRow(int id, bool angry, float width)
{
    const auto& skill = table<data_battleskill_battleskill>().get(id);
    auto row = std::make_unique<Row>();
    const HeroHeroSkillItemLayout layout(*row);
    layout.badge.setPicture(angry ? "heroinfo_skill_2.png" : "heroinfo_skill_1.png");
    layout.nameLabel.setText(skill.name);
    // 52 of the width are not for the text. The wrap width is set before the text, as in the other
    // rows.
    layout.descLabel.setWrapWidth(width - 52);
    layout.descLabel.setText(skill.desc);
    return row;
}

// --- Fates ---

std::string gainsText(const std::vector<std::pair<int, int64_t>>& gains)
{
    // When natures 33 and 34 both occur, 34 is left out and 33 appears under the common name with
    // its own value. {33, 500} and {34, 500} give one entry; either of them alone keeps its own
    // name.
    constexpr int defence = 33, magicDefence = 34;
    const auto has = [&](int nature) {
        return std::ranges::any_of(gains, [&](const auto& each) { return each.first == nature; });
    };
    const bool both = has(defence) && has(magicDefence);
    std::string text;
    for (const auto& [nature, value] : gains) {
        // Nature 0 marks an unused place: fateText passes three pairs even when a fate has fewer
        // gains.
        if (nature == 0 || (both && nature == magicDefence))
            continue;
        const bool forBoth = both && nature == defence;
        // Each gain brings its comma in front, the first one too, because the text is put behind a
        // description. Without gains it stays empty.
        text += "，" + (forBoth ? common::getLanguageString("@Defence") : ResMgr::getNatureName(nature)) + "+"
            + ResMgr::getNatureValue(nature, double(value));
    }
    return text;
}

std::string fateText(const data_jiban_jiban& fate)
{
    return fate.describe
        + gainsText({{fate.nature1, fate.value1}, {fate.nature2, fate.value2}, {fate.nature3, fate.value3}});
}

std::unique_ptr<Node> fateRow(int id, bool active, float width)
{
    const auto& fate = table<data_jiban_jiban>().get(id);
    auto row = std::make_unique<Row>();
    const HeroHeroJibanItemLayout layout(*row);
    layout.nameLabel.setText(fate.name);
    // The name has to be set before this, as the description gets the width which the name leaves
    // over, less a gap of 14.
    layout.descLabel.setWrapWidth(width - layout.nameLabel.size().width - 14);
    layout.descLabel.setText(fateText(fate));
    if (!active)
        for (Label* label : {&layout.nameLabel, &layout.descLabel})
            label->setColor(ResMgr::getNameColor(1));
    return row;
}

// --- Sets ---

// Two a line, behind the number of pieces that have to be worn.
static void addBonuses(std::vector<std::unique_ptr<Node>>& rows, int needed, int worn,
    const Values<int>& natures, const Values<int>& values)
{
    // Past the end it gives an empty text, which an odd number of natures needs: with three, the
    // second line asks for indexes 2 and 3. Values must be as long as natures.
    const auto bonus = [&](size_t i) {
        return i < natures.size()
            ? ResMgr::getNatureName(natures[i]) + "+" + ResMgr::getNatureValue(natures[i], values[i])
            : "";
    };
    for (size_t i = 0; i < natures.size(); i += 2) {
        auto line = std::make_unique<Row>();
        const EquipSuitItemLayout layout(*line);
        // Only the first line names the number of pieces; the lines after it belong to the same
        // step.
        layout.titleLabel.setText(i == 0 ? common::getLanguageString("@EquitNumber", needed) : "");
        layout.nature[0]->setText(bonus(i));
        layout.nature[1]->setText(bonus(i + 1));
        // Steps add up: with three pieces worn, the lines for 2 and for 3 are coloured and those
        // for 4 are not.
        if (worn >= needed)
            for (Label* label : {&layout.titleLabel, layout.nature[0], layout.nature[1]})
                label->setColor(textStyle("accent").color);
        rows.push_back(std::move(line));
    }
}

std::vector<std::unique_ptr<Node>> suitRows(
    const data_taozhuang_taozhuang& suit, const std::vector<int>& wornItems)
{
    const auto isWorn = [&](int item) { return std::ranges::count(wornItems, item) > 0; };
    // Counts members of the set, not worn things: a piece that stands twice in wornItems counts
    // once, and things from outside the set don't count.
    const int worn = int(std::ranges::count_if(suit.member, isWorn));
    std::vector<std::unique_ptr<Node>> rows;
    addBonuses(rows, 2, worn, suit.nature1, suit.num1);
    addBonuses(rows, 3, worn, suit.nature2, suit.num2);
    addBonuses(rows, 4, worn, suit.nature3, suit.num3);
    auto pieces = std::make_unique<Row>();
    const EquipSuitInfoLayout layout(*pieces);
    // Goes by the places in the layout, so suit.member needs an entry for each of them.
    for (size_t i = 0; i < layout.member.size(); i++)
        layout.member[i]->refresh(Icon::Look{
            .type = ITEM_TYPE::zhuangbei, .id = suit.member[i], .isGray = !isWorn(suit.member[i])});
    rows.push_back(std::move(pieces));
    return rows;
}
