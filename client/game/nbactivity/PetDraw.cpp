// At night lamps come down from the sky: each brings a pet, or something for one.
#include "network/messages/activity/petDraw.h"
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "data/data_pet_pet.h"
#include "game/Marquee.h"
#include "game/Pet/Pet.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/PrizePreview.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "rules/PetDrawRules.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/TipLabel.h"

#include "layouts/huodong/Petcard_normal.h"
#include "layouts/huodong/Petcard_ten.h"

namespace {

using common::getLanguageString;

constexpr int s_pool = 100;  // What can come, as data_daojuku_daojuku lists it.

// Joins the count between two texts, for the page and for the pet layer alike.
std::string freeTimes(int count)
{
    return getLanguageString("@mianfei") + std::to_string(count) + getLanguageString("@Next");
}

// The light of a lamp, and in it a pet. A touch hurries it.
class PetLayer final : public ShadeLayer {
public:
    struct Params {
        int pet = 0;
        bool isOneOfMany = false;
        int free = 0;
        std::function<void()> again = {};
    };
    PetLayer(Game& game, const Params& params)
        : m_pet(table<data_pet_pet>().get(params.pet))
    {
        auto ground = std::make_unique<Image>("ui/jpg_bg/zhaojiang_bg.jpg");
        ground->cover(size());
        add(std::move(ground), -1);
        m_layout.picture.show(ITEM_TYPE::chongwu, params.pet);
        m_layout.nameLbl.setText(m_pet.name);
        m_layout.nameLbl.setColor(ResMgr::getNameColor(m_pet.star, ResMgr::Ground::Dark));
        m_layout.describeLabel.setText(ResMgr::getItemDescribe(ITEM_TYPE::chongwu, params.pet));
        // Stars up to the pet's own number are shown: with 3, indices 0 to 2 are visible and the
        // rest are hidden.
        for (size_t i = 0; i < m_layout.star.size(); i++)
            m_layout.star[i]->setVisible(int(i) < m_pet.star);

        // A pet from a larger draw offers just a button to go on, while a single one offers
        // leaving or drawing again.
        m_layout.continue_tag.setVisible(!params.isOneOfMany);
        m_layout.exitBtn.setVisible(!params.isOneOfMany);
        m_layout.DetermineBtn.setVisible(params.isOneOfMany);
        // The number of free draws and the price exclude each other: above 0 the former is
        // visible, otherwise the latter.
        m_layout.free_times.setVisible(params.free > 0);
        m_layout.free_times.setText(freeTimes(params.free));
        m_layout.coin_tag.setVisible(params.free <= 0);
        m_layout.coinNumLbl01.setText(std::to_string(PetDrawRules::price(1, 0)));
        m_layout.exitBtn.onTap([this] { close(); });
        m_layout.DetermineBtn.onTap([this] { close(); });
        m_layout.chakanBtn.onTap([&game, pet = params.pet] { openPetInfo(game, pet); });
        // The new draw is requested first and the layer closes in any case, even when draw()
        // merely shows a tip for lack of gold.
        m_layout.zaichouBtn.onTap([this, again = params.again] {
            again();
            close();
        });

        for (Node* later : std::initializer_list<Node*>{&m_layout.light, &m_layout.icon_tag, &m_layout.stars,
                 &m_layout.about, &m_layout.acts})  // His name would tell it.
            later->hide();
        ResMgr::playSfx(SFX_NAME::u_zhaomu);
        m_layout.effect_tag.add(
            ResMgr::createArma({.armaName = "petcard_anim_1", .frameFunc = [this] { reveal(); }}));
        setTouchFunc([this] { reveal(); });
    }

private:
    void reveal()
    {
        // Both the animation and a touch can call this, and touches can repeat. The exchange sets
        // the flag and returns its old value, so the parts enter once.
        if (std::exchange(m_isRevealed, true))
            return;
        m_layout.effect_tag.add(ResMgr::createArma({.armaName = "petcard_anim_2", .isRetain = true}));
        for (Node* part : std::initializer_list<Node*>{&m_layout.light, &m_layout.about, &m_layout.acts}) {
            part->show();
            fadeUp(*part);
        }
        m_layout.icon_tag.show();
        // The picture starts at half size and grows to full size in 200 ms, overshooting slightly
        // because of the BackOut ease.
        m_layout.icon_tag.setScale(0.5f);
        m_layout.icon_tag.run(scaleTo(1, 200ms).ease(Ease::BackOut));
        m_layout.stars.show();
        m_layout.play("land");
    }

    const data_pet_pet& m_pet;
    bool m_isRevealed = false;
    HuodongPetcardNormalLayout m_layout{addFrame(size())};
};

// The page of lamps. draw() sends the request, its reply updates the free count through show(),
// showPrizes() sorts what came, and reveal() presents the pets one after another.
class PetDrawPage final : public HallPage {
public:
    static auto asks() { return std::tuple(chongwuChouKa::getBaseInfo()); }

    explicit PetDrawPage(const HallPlace& place)
        : HallPage(place)
    {
        // Both labels give the full price, with no free draws counted; draw() passes the real
        // number of them to price().
        m_layout.coinNumLbl1.setText(std::to_string(PetDrawRules::price(1, 0)));
        m_layout.coinNumLbl2.setText(std::to_string(PetDrawRules::price(10, 0)));
        m_layout.reward_show.onTap([this] { openPrizePool(m_game, s_pool); });
        m_layout.act_desc.onTap([] { SplitDescLayer::open(HelpText::PetSummons); });
        m_layout.buyOneBtn.onTap([this] { draw(1); });
        m_layout.buyTenBtn.onTap([this] { draw(10); });
    }
    // Runs for the first reply and again after each successful draw, so m_free, the dot and the
    // price label stay in step.
    void show(const chongwuChouKa::Lamps& lamps)
    {
        m_free = lamps.lastTimes;
        m_layout.free_times.setText(freeTimes(m_free));
        m_layout.free_times.setVisible(m_free > 0);
        m_layout.freeDot.setVisible(m_free > 0);
        m_layout.goldOneLabel.setVisible(m_free <= 0);
        guided(m_layout.buyOneBtn, m_free > 0 ? "chongwuchouka_btn_one" : "");
    }

private:
    void draw(int count)
    {
        // The price takes the free draws into account, so the gold needed can differ from what the
        // button says.
        if (m_game.player.m_gold < PetDrawRules::price(count, m_free))
            return show_tip_label("@PriceEnough");
        send(chongwuChouKa::qifu{count}, [this](const chongwuChouKa::Drawn& drawn) {
            outdateThings(m_game);
            // Must come before showPrizes(): reveal() hands m_free to the pet layer, which would
            // otherwise show the count from before this draw.
            show({drawn.lastFreeTimes});
            if (drawn.addLuckValue > 0)
                show_tip_label(getLanguageString("@LuckyPlus") + std::to_string(drawn.addLuckValue));
            showPrizes(drawn.list);
        });
    }
    // Splits the prizes into pets, which each get a layer of their own, and all others, which
    // share one reward box.
    void showPrizes(const std::vector<RewardTriple>& prizes)
    {
        std::vector<int> pets;
        std::vector<RewardTriple> others;
        for (const RewardTriple& prize : prizes) {
            // find() is used because its result may be null; a pet id missing from the table is
            // then listed with the other prizes instead of being revealed.
            const data_pet_pet* pet
                = prize.type == ITEM_TYPE::chongwu ? table<data_pet_pet>().find(prize.id) : nullptr;
            // A pet whose row is marked isItem is also shown as a plain thing.
            if (!pet || pet->isItem == 1) {
                others.push_back(prize);
                continue;
            }
            pets.push_back(prize.id);
            // Pets of 5 stars or more are also announced in the marquee, before their layer opens.
            if (constexpr int rare = 5; pet->star >= rare)
                m_game.get<Marquee>().showPlayerGetPet(pet->name, pet->star);
        }
        // Without any pet there is nothing to reveal, and the others go straight into the burst.
        if (pets.empty())
            return RewardMsgBox::burst(m_game, {.cellDatas = rewardEntries(others)});
        if (!others.empty())
            RewardMsgBox::open(m_game, others);  // Seen when the pets have gone.
        // All prizes count here, not just pets: a draw of ten with a single pet still gets the
        // layer for one of many.
        reveal(pets, prizes.size() > 1);
    }
    // Opens a layer for the first pet and passes the rest on to the callback given to openPopup().
    // With pets A, B and C, A opens while B and C are kept, then B with C kept, then C with an
    // empty list, which ends the chain. The list is taken by value because each step shortens its
    // own copy.
    void reveal(std::vector<int> pets, bool isOneOfMany)
    {
        if (pets.empty())
            return;
        const int pet = pets.front();
        pets.erase(pets.begin());
        openPopup(std::make_unique<PetLayer>(m_game,
                      PetLayer::Params{.pet = pet,
                          .isOneOfMany = isOneOfMany,
                          .free = m_free,
                          .again = life().bind([this] { draw(1); })}),
            life().bind([this, pets, isOneOfMany] { reveal(pets, isOneOfMany); }));
    }

    int m_free = 0;
    HuodongPetcardTenLayout m_layout{*this};
};

const HallEntry<PetDrawPage> entry({nbActivityShowType::chongwuchouka, OPENCHECK_TYPE::TianJiangMengChong});

}
