/*
 * Works through the steps of the guide by turning each button name into a method. follow asks due
 * for the step that fits his progress and level, press runs the button's method and then the
 * step's own actions, which save progress or press a further step. Many buttons merely open or
 * close something. Others choose a place, a slot or food and leave it in m_pos, m_subpos and
 * m_food, where a later button picks it up, so the steps depend on their order.
 */
#include "Lessons.h"

#include "constant/OpenCheckType.h"
#include "data/data_card_card.h"
#include "network/messages/activity/petDraw.h"
#include "network/messages/battle.h"
#include "network/messages/card.h"
#include "network/messages/equip.h"
#include "network/messages/fmt.h"
#include "network/messages/gift.h"
#include "network/messages/shop.h"
#include "network/messages/snatch.h"
#include "network/messages/yuan.h"
#include "rules/HeroRules.h"
#include "rules/LessonRules.h"
#include "server/game/battle/Campaign.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

namespace {

// These numbers go into formation::quickEquip as they are, so their order matters.
enum { Items, TrueQi, Pet };  // That are put on at once.

}

Lessons::Lessons(Account& he, std::function<bool()> fight)
    : m_he(he)
    , m_fight(std::move(fight))
{
    // The results are dropped. What counts is the lookup, which throws for a button without an
    // entry before any lesson starts.
    for (const Step& step : table<Step>())
        pressOf(step);
}

Lessons::Press Lessons::pressOf(const Step& step)
{
    // Built once, at the first call, and shared by all accounts. The language guards that first
    // call, even when several players start side by side.
    static const std::map<std::string_view, Press> s_buttons{
        // These open and close what the others stand in.
        {"juqingzhandoujieshu_btn_quedinganniu", &Lessons::goOn},
        {"zhandoushengli1_btn_quedinganniu1", &Lessons::goOn},
        {"gongnengkaifang_btn_confirm", &Lessons::goOn},
        {"zhujiemian_btn_shangcheng", &Lessons::goOn},
        {"zhujiemian_xiake_btn", &Lessons::goOn},
        {"zhujiemian_btn_huodong", &Lessons::goOn},
        {"zhujiemian_tiaozhan_btn", &Lessons::goOn},
        {"zhujiemian_btn_zhenqi", &Lessons::goOn},
        {"zhujiemian_btn_jingcai", &Lessons::goOn},
        {"main_scene_qiandao_btn", &Lessons::goOn},
        {"zhenrong_btn_fuben", &Lessons::goOn},
        {"putongfuben_btn_niujiacun1", &Lessons::goOn},
        {"putongfuben_btn_niujiacunliebiao1", &Lessons::goOn},
        {"bigmap_second_lvl", &Lessons::goOn},
        {"bigmap_zuijin_lvl", &Lessons::goOn},
        {"submap_zuijin_lvl", &Lessons::goOn},
        {"submap_back_btn", &Lessons::goOn},
        {"submap_baoxiang_box", &Lessons::goOn},
        {"lingqu_confirm", &Lessons::goOn},
        {"equip_info_qianghua_btn", &Lessons::goOn},
        {"equip_qianghua_close_btn", &Lessons::goOn},
        {"zhenrong_hero_image", &Lessons::goOn},
        {"hero_info_qianghua_btn", &Lessons::goOn},
        {"zhaojiang_result_exit", &Lessons::goOn},
        {"herolist_zhujue_jinjie_btn", &Lessons::goOn},
        {"jinjie_end_layer_shentong_name", &Lessons::goOn},
        {"herojinjielayer_back_btn", &Lessons::goOn},
        {"qiandao_page_close_btn", &Lessons::goOn},
        {"duobao_board", &Lessons::goOn},
        {"duobao_item", &Lessons::goOn},
        {"qiangduo_info_btn", &Lessons::goOn},
        {"jiesuan_confirm_btn", &Lessons::goOn},
        {"hecheng_congfirm_btn", &Lessons::goOn},
        {"jingjichang_board", &Lessons::goOn},
        {"jingying_fuben_chuchumaolu", &Lessons::goOn},
        {"btn_zhenqi", &Lessons::goOn},
        {"zhenrong_zhenqi_wei", &Lessons::goOn},
        {"heroinfo_shentong_num", &Lessons::goOn},
        {"heroinfo_close_btn", &Lessons::goOn},
        {"huodongfuben_tab", &Lessons::goOn},
        {"chongwuchouka_btn_exit", &Lessons::goOn},
        {"btn_pet", &Lessons::goOn},
        {"zhenrong_chongwu_wei", &Lessons::goOn},

        {"niujiacunliebiao1_btn_guankaxinxi1", &Lessons::fightNext},
        {"guankaxinxi_btn_lianzhan", &Lessons::sweep},
        {"guankajiangli_lingqu", &Lessons::takeBox},

        {"zhujiemian_btn_zhenrong", &Lessons::openLineUp},
        {"zhenrongzhujiemian_btn_erhaowei", &Lessons::chooseLastPlace},
        {"zhenrong_anniu_yinying", &Lessons::chooseFreePlace},
        {"zhenrong_xiahun_xiake", &Lessons::chooseWhoeverWaits},
        {"zhenrong_btn_xuanzexiake_shangzhen", &Lessons::seat},
        {"equip_weapon_btn", &Lessons::chooseWeapon},
        {"equip_list_equipon_btn", &Lessons::putOn},
        {"equip_qianghua_once_btn", &Lessons::strengthen},
        {"equip_waigong_btn", &Lessons::chooseBook},
        {"zhuangbei_wuxue_btn", &Lessons::putOn},
        {"quickEquipBtn", &Lessons::equipQuickly},
        {"qianghua_btn_autoadd", &Lessons::chooseFood},
        {"qianghua_btn_qianghua", &Lessons::feed},
        {"xiahun_btn_wuji", &Lessons::teach},
        {"zhenrong_btn_xuanzezhenqi", &Lessons::putOnOrb},
        {"zhenrong_btn_xuanzechongwu", &Lessons::putOnPet},

        {"shangcheng_zhaomu", &Lessons::recruit},
        {"shangcheng_haojie", &Lessons::goOn},
        {"shangcheng_haojie_yici", &Lessons::recruitGreat},
        {"herojinjielayer_kaishijinjie_btn", &Lessons::advanceLead},
        {"qiandao_page_lingqu_btn", &Lessons::signIn},
        {"qiangduo_board_btn", &Lessons::snatch},
        {"duobao_hecheng_btn", &Lessons::bind},
        {"jingjichang_challenge_btn", &Lessons::fightInArena},
        {"jingying_infobox_zhandou", &Lessons::fightElite},
        {"zhenqi_btn_juqi", &Lessons::gatherOrb},
        {"heroinfo_shentong_plus", &Lessons::learnTalent},
        {"chongwuchouka_btn_one", &Lessons::drawPet},
    };
    const auto button = s_buttons.find(step.btn);
    if (button == s_buttons.end())
        throw std::logic_error("tools/climb/Lessons.cpp lacks what " + step.btn + " does");
    return button->second;
}

// ---------- From step to step ----------

void Lessons::follow()
{
    // A pressed step moves m_plot on through its Save action. A failed one saves nothing, so its
    // part is skipped here, or due would bring back the same step.
    for (const Step* step = due(); step; step = due())
        if (!press(*step))
            m_plot = LessonRules::behindPart(*step);  // What it is about isn't there for him.
}

const Lessons::Step* Lessons::due()
{
    // His level sets a lower bound: progress that is already further stays as it is.
    m_plot = std::max(m_plot, LessonRules::plotOf(m_he.level()));
    return LessonRules::due(m_plot, m_he.level());
}

bool Lessons::press(const Step& step)
{
    enum { Save = 0, Follow = 1 };
    // When the button fails, none of the step's actions run, so it doesn't count as learned.
    if (!(this->*pressOf(step))())
        return false;
    for (const auto& action : step.arr_funcs) {
        // Progress is raised, never lowered: with m_plot at 30, an action that saves 20 changes
        // nothing.
        if (action[0] == Save)
            m_plot = std::max(m_plot, action[1]);
        // The further step is pressed at once, with its own actions, before the remaining ones of
        // this step. Whether it succeeds makes no difference here.
        if (action[0] == Follow)
            press(table<Step>()[action[1]]);
    }
    return true;
}

// ---------- The campaign ----------

// The newest that he has won.
bool Lessons::sweep()
{
    constexpr int s_atOnce = 10;
    // The last entry gives both the stage and the grade to repeat. Without a stage won there is
    // none, and the button fails.
    const auto& grades = m_he.role().get<Campaign>().grades;
    return !grades.empty()
        && m_he.tryTo(lianzhan::battle{grades.rbegin()->first, grades.rbegin()->second, s_atOnce});
}

bool Lessons::takeBox()
{
    // The first box of the field that holds the first stage, however far he has come.
    return bool(m_he.tryTo(getBattleReward{CampaignRules::fieldOf(CampaignRules::firstStage), 1}));
}

// ---------- The line-up ----------

ObjectId Lessons::heroHere()
{
    auto& team = m_he.role().get<Team>();
    // m_pos may lie one behind the last hero after chooseFreePlace. That gives 0 here instead of a
    // read beyond the team.
    return m_pos <= team.heroes() ? team.at(m_pos).hero : 0;
}

bool Lessons::openLineUp()
{
    m_pos = 1;
    return true;
}

bool Lessons::chooseLastPlace()  // That is open.
{
    // Counts open places, not heroes, so nobody may stand there yet.
    m_pos = openPlaces(m_he.role(), OPENCHECK_TYPE::ZhenRong);
    return true;
}

bool Lessons::chooseFreePlace()
{
    // With three heroes this is place 4, and the button works if at least four are open. m_pos is
    // set even when it fails.
    m_pos = m_he.role().get<Team>().heroes() + 1;
    return m_pos <= openPlaces(m_he.role(), OPENCHECK_TYPE::ZhenRong);
}

bool Lessons::chooseWhoeverWaits()
{
    // 0 means that nobody waits, and the button fails.
    m_pos = m_he.whoWaitsForSoul();
    return m_pos > 0;
}

bool Lessons::teach()
{
    // Checked again, since another button may have moved m_pos in the meantime.
    return m_he.waitsForSoul(m_pos) && m_he.teach(m_pos);
}

bool Lessons::seat()
{
    return m_he.seat(m_pos);
}

bool Lessons::chooseWeapon()
{
    // Only remembers the slot: putOn and strengthen act on it later. It fails where no hero
    // stands.
    m_subpos = Team::FirstEquipment + 1;
    return heroHere();
}

bool Lessons::chooseBook()
{
    m_subpos = Team::FirstBook;
    return heroHere();
}

bool Lessons::putOn()
{
    // Serves weapons and books alike, whichever slot was chosen last. 0 means there is nothing
    // better, and then no request goes out.
    const ObjectId best = betterFor(m_he.role(), m_pos, m_subpos);
    return best && m_he.tryTo(formation::putOnEquip(m_pos, m_subpos, best));
}

bool Lessons::strengthen()
{
    const auto& worn = m_he.role().get<Team>().at(m_pos).worn;
    // An empty slot makes the button fail without a request.
    const auto piece = worn.find(m_subpos);
    return piece != worn.end() && m_he.tryTo(sendEquipQianghuaRes{piece->second});
}

// Those of few stars teach him. Where there is nobody to spare, soul does.
bool Lessons::chooseFood()
{
    constexpr size_t s_most = 5;
    const Wearers wearers(m_he.role());
    m_food.clear();
    // Up to five heroes of class 0 who stand in no place and whose card allows it, in the order in
    // which he owns them.
    for (const auto& [id, hero] : m_he.role().get<Heroes>().all)
        if (table<data_card_card>()[hero.card].autoadd && hero.cls == 0 && !wearers.of(id).pos
            && m_food.size() < s_most)
            m_food.push_back(id);
    // With nobody to spare, one level is bought with soul already here, and feed then asks for
    // five more.
    return !m_food.empty() || spendSoul(1);
}

bool Lessons::feed()
{
    if (m_food.empty())
        return spendSoul(5);
    // The pupil must come first in the list, those who teach him after. chooseFood empties the
    // list before it is filled again.
    m_food.insert(m_food.begin(), heroHere());
    return bool(m_he.tryTo(getCardQianghuaRes{getCardQianghuaRes::Feed, joined(m_food)}));
}

bool Lessons::spendSoul(int levels)
{
    return bool(m_he.tryTo(getXiaHunQianghuaRes{getXiaHunQianghuaRes::Raise, heroHere(), levels}));
}

bool Lessons::putOnBest(int kind)
{
    // The request wants the card of the hero, not his id, so he is looked up first. An empty place
    // has no card and fails.
    return heroHere()
        && m_he.tryTo(formation::quickEquip{m_pos, own<Heroes>(m_he.role(), heroHere()).card, kind});
}

bool Lessons::equipQuickly()
{
    return putOnBest(Items);
}

bool Lessons::putOnOrb()
{
    return putOnBest(TrueQi);
}

bool Lessons::putOnPet()
{
    return putOnBest(Pet);
}

// ---------- Elsewhere ----------

bool Lessons::recruit()
{
    // Recruits only when the clock for this kind stands at 0. Otherwise the button fails and
    // nothing is requested.
    return m_he.ask(getPubStat()).clocks.small == 0 && m_he.tryTo(recrute{Recruiting::Small});
}

bool Lessons::recruitGreat()
{
    return m_he.ask(getPubStat()).clocks.great == 0 && m_he.tryTo(recrute{Recruiting::Great});
}

bool Lessons::advanceLead()
{
    // Place 1 is meant whatever m_pos says.
    return bool(m_he.tryTo(getJinJieRes{getJinJieRes::Step, m_he.role().get<Team>().at(1).hero}));
}

bool Lessons::signIn()
{
    // The request has to name the day, so today's number is fetched first.
    return bool(m_he.tryTo(dailyLoginReward::getReward{m_he.ask(dailyLoginReward::getInfo()).today}));
}

bool Lessons::snatch()
{
    return m_he.snatch();
}

bool Lessons::bind()
{
    return m_he.bind();
}

bool Lessons::fightInArena()
{
    return m_he.fightInArena();
}

bool Lessons::fightElite()
{
    // The result is ignored: a lost fight must not make the guide skip this part.
    m_he.fightElite(1);
    return true;
}

bool Lessons::gatherOrb()
{
    return bool(m_he.tryTo(spirit::start{spirit::start::Once}));
}

bool Lessons::learnTalent()
{
    // The 0 is the index of the talent, so it is the first one of the hero at m_pos.
    return bool(m_he.tryTo(hero::shentongUpgrade{heroHere(), 0}));
}

bool Lessons::drawPet()
{
    return bool(m_he.tryTo(chongwuChouKa::qifu()));
}
